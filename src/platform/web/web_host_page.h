#pragma once
#include "platform/host_page.h"
#include <map>
#include <memory>

// The page finds what is exposed to it on the canvas: `canvas.someName(1, 2)`.
class WebHostPage final : public HostPage {
public:
    Result<std::string> call(const std::string& function, const std::string& arguments) override;
    void expose(const std::string& name, Function function) override;
    void withdraw(const std::string& name) override;

    void called(const std::string& name, const std::string& arguments);

private:
    std::map<std::string, std::shared_ptr<const Function>> m_exposed;
};
