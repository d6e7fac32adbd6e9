#include "platform/web/web_host_page.h"
#include "platform/web/web_text.h"
#include <emscripten.h>

extern "C" {
int web_page_has(const char* name);
char* web_page_call(const char* function, const char* arguments);
void web_page_expose(WebHostPage* self, const char* name);
void web_page_withdraw(const char* name);
void web_page_prepare(WebHostPage* self);
int web_screen_can_fill();
int web_screen_fills();
void web_screen_fill(WebHostPage* self, int fill);
EMSCRIPTEN_KEEPALIVE void web_screen_changed(WebHostPage* self)
{
    self->screenChanged();
}
EMSCRIPTEN_KEEPALIVE void web_page_called(WebHostPage* self, const char* name, const char* arguments)
{
    self->called(name, arguments);
}
}

WebHostPage::WebHostPage(Loop& loop)
    : m_loop(loop)
{
    web_page_prepare(this);
}

bool WebHostPage::has(const std::string& name) const
{
    return web_page_has(name.c_str()) != 0;
}

Result<std::string> WebHostPage::call(const std::string& function, const std::string& arguments)
{
    auto answer = taken(web_page_call(function.c_str(), arguments.c_str()));
    if (answer[0] == '!') // this marks an error, since no JSON begins with it
        return Failure{answer.substr(1)};
    return answer;
}

void WebHostPage::expose(const std::string& name, Function function)
{
    m_exposed[name] = std::make_shared<const Function>(std::move(function));
    web_page_expose(this, name.c_str());
}

void WebHostPage::withdraw(const std::string& name)
{
    if (m_exposed.erase(name) > 0)
        web_page_withdraw(name.c_str());
}

void WebHostPage::called(const std::string& name, const std::string& arguments)
{
    if (const auto found = m_exposed.find(name); found != m_exposed.end())
        (*std::shared_ptr(found->second))(arguments); // a copy, since the function may withdraw itself
}

bool WebHostPage::canFillScreen() const
{
    return web_screen_can_fill() != 0;
}
bool WebHostPage::fillsScreen() const
{
    return web_screen_fills() != 0;
}
void WebHostPage::fillScreen(bool fill)
{
    web_screen_fill(this, fill);
}
void WebHostPage::screenChanged()
{
    m_loop.post(m_lifetime.bind([this] { dispatch(FULL_SCREEN); }));
}
