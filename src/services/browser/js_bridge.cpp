#include "services/browser/js_bridge.h"
#include <nlohmann/json.hpp>

namespace {
constexpr auto NO_VALUES = "[]";

std::string fullNameOf(const PageFunction<>& function)
{
    const std::string name(function.name);
    return function.space.empty() ? name : std::string(function.space) + '.' + name;
}

// What counts as true in JavaScript.
bool isTrue(const std::string& json)
{
    return json != "null" && json != "false" && json != "0" && json != "-0" && json != "\"\"";
}
}

void JSBridge::queue(const PageFunction<>& function, const Lifetime& owner, const Writer& write, Answer answer)
{
    auto call = std::make_shared<Call>(Call{std::string(function.name), fullNameOf(function), std::string(function.name)});
    // The page answers by calling the game under this id, so it holds only what a function's name may hold.
    std::erase_if(call->id, [](char c) { return c == '.' || c == '(' || c == ')'; });
    call->id += '_' + std::to_string(++m_lastId);
    call->arguments = jsonFields::text([&](Json& list) {
        write(list);
        list.push_back(call->id);
    });
    call->owner = owner.watch();
    call->answer = std::move(answer);

    auto& queue = m_queues[call->name];
    queue.waiting.push_back(std::move(call));
    if (function.isConcurrent || freeUp(queue))
        startNext(queue);
}

void JSBridge::tell(const PageFunction<>& function, const Writer& write)
{
    const auto name = fullNameOf(function);
    m_log.info("call: {name}", {{"name", name}});
    if (!m_page)
        return;
    if (const auto value = m_page->call(name, jsonFields::text(write)); !value)
        m_log.error("Cannot call: {name} - {error}", {{"name", name}, {"error", value.error()}});
}

bool JSBridge::freeUp(Queue& queue)
{
    if (queue.open && queue.open->owner.expired()) {
        if (m_page)
            m_page->withdraw(queue.open->id);
        queue.open.reset();
    }
    return !queue.open;
}

void JSBridge::startNext(Queue& queue)
{
    while (!queue.waiting.empty()) {
        const auto call = std::move(queue.waiting.front());
        queue.waiting.pop_front();
        if (!call->owner.expired()) {
            queue.open = call;
            return start(call);
        }
    }
}

void JSBridge::start(const CallPtr& call)
{
    if (!m_page)
        return finish(call, NO_VALUES);
    m_page->expose(call->id, m_lifetime.bind([this, call](const std::string& values) { finish(call, values); }));
    m_log.debug("Executing Javascript: {name}", {{"name", call->fullName}});
    const auto value = m_page->call(call->fullName, call->arguments);
    if (value && isTrue(*value))
        return finish(call, '[' + *value + ']');
    if (!value) {
        m_log.error("Cannot call: {name} - {error}", {{"name", call->fullName}, {"error", value.error()}});
        finish(call, NO_VALUES);
    }
}

// The first answer counts: the page may call back before its function returns, and then return something, too, or throw.
void JSBridge::finish(const CallPtr& call, const std::string& values)
{
    if (std::exchange(call->isAnswered, true))
        return;
    if (m_page)
        m_page->withdraw(call->id);
    m_loop.post(m_lifetime.bind([this, call, values] {
        const auto list = Json::parse(values, nullptr, false);
        m_log.debug("Response: {count} values", {{"count", list.size()}});
        if (!call->owner.expired())
            call->answer(list);
        auto& queue = m_queues[call->name];
        if (queue.open == call) {
            queue.open.reset();
            startNext(queue);
        }
    }));
}
