#pragma once
#include "core/loop.h"
#include "platform/host_page.h"
#include <map>
#include <memory>

// The page calls what is exposed to it as a function of the canvas: `canvas.someName(1, 2)`.
class WebHostPage final : public HostPage {
public:
    explicit WebHostPage(Loop& loop);
    bool has(const std::string& name) const override;
    Result<std::string> call(const std::string& function, const std::string& arguments) override;
    void expose(const std::string& name, Function function) override;
    void withdraw(const std::string& name) override;

    bool canFillScreen() const override;
    bool fillsScreen() const override;
    void fillScreen(bool fill) override;

    void called(const std::string& name, const std::string& arguments);

    void screenChanged();

private:
    Loop& m_loop;
    Lifetime m_lifetime;
    std::map<std::string, std::shared_ptr<const Function>> m_exposed;
};
