#pragma once
#include "kit/text_box.h"

// Tells in a form what went wrong. Without a text it cannot be seen, but keeps its place.
class ErrorBar final : public Node {
public:
    explicit ErrorBar(Resources& resources)
        : m_resources(resources)
    {
    }
    void show(const std::string& text);
    void hint(const std::string& text); // the same, but an empty one hides only another hint

private:
    void build() override;

    Resources& m_resources;
    TextBox* m_text = nullptr;
    bool m_isHint = false;
};
