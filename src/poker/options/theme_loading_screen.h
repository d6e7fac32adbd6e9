#pragma once
#include "kit/loading_screen.h"
#include "poker/table_files.h"

// Covers the table while the art of another theme loads.
class ThemeLoadingScreen final : public LoadingScreen {
public:
    ThemeLoadingScreen(Resources& resources, const TableFiles& files)
        : LoadingScreen(resources)
        , m_files(files)
    {
    }

private:
    void build() override;
    void close() override { } // the Back key does nothing: the screen closes by itself

    const TableFiles& m_files;
};
