#pragma once
#include "core/lifetime.h"
#include "core/log.h"
#include "core/loop.h"
#include "platform/host_page.h"
#include "services/rest/json_fields.h"
#include <deque>
#include <map>

// A function of the page, with the types of the values that it answers. Those in use stand in page_functions.h.
template <class... Answers> struct PageFunction {
    std::string_view space; // the object that holds the function in the page's script; empty: none
    std::string_view name;
    bool isConcurrent = false; // true: a call does not wait for the answer to the one before
};

// The way to the script of the page around the game. Calls of one name wait for each other; an open one whose owner has ended
// holds up nobody, so whoever lost his patience ends that owner and asks anew. Names and counts are logged, never values.
class JSBridge final {
public:
    JSBridge(HostPage* page, Loop& loop)
        : m_page(page)
        , m_loop(loop)
    {
    }
    bool isAvailable() const { return m_page != nullptr; }
    bool has(std::string_view space) const { return m_page && m_page->has(std::string(space)); } // asks the page each time

    // If no call of that name is open, the page gets this one at once: it may open a window only during the person's click.
    // The last argument is the name of a function of the game. The page answers by returning one true value, or by calling that
    // function later. `done` hears the answer between frames. A value of another type is left empty, and all are if their number
    // is wrong.
    template <class... Answers, class... Arguments>
    void call(const PageFunction<Answers...>& function, const Lifetime& owner,
        std::type_identity_t<std::function<void(const std::optional<Answers>&...)>> done, const Arguments&... arguments)
    {
        queue({function.space, function.name, function.isConcurrent}, owner, writer(arguments...),
            reader<Answers...>(std::move(done), std::index_sequence_for<Answers...>()));
    }
    // Calls a function that answers nothing, at once.
    template <class... Arguments> void tell(const PageFunction<>& function, const Arguments&... arguments)
    {
        tell({function.space, function.name}, writer(arguments...));
    }

private:
    using Writer = std::function<void(Json&)>; // refers to the arguments, and must not outlast call() or tell()
    using Answer = std::function<void(const Json& values)>;
    struct Call {
        std::string name, fullName, id; // `id` names the function that hears the answer
        std::string arguments; // a JSON list, the id last
        Lifetime::Watch owner;
        Answer answer;
        bool isAnswered = false;
    };
    using CallPtr = std::shared_ptr<Call>;
    struct Queue {
        std::deque<CallPtr> waiting;
        CallPtr open;
    };

    template <class... Arguments> static Writer writer(const Arguments&... arguments)
    {
        return [&](Json& list) {
            jsonFields::makeList(list);
            const auto write = [&list](const auto& argument) {
                if constexpr (std::is_convertible_v<decltype(argument), std::string_view>)
                    writeJson(jsonFields::add(list), std::string(argument));
                else
                    writeJson(jsonFields::add(list), argument);
            };
            (write(arguments), ...);
        };
    }
    template <class... Answers, std::size_t... I>
    static Answer reader(std::function<void(const std::optional<Answers>&...)> done, std::index_sequence<I...>)
    {
        return [done = std::move(done)](const Json& values) {
            done(jsonFields::readIfFits<Answers>(jsonFields::at(values, I, sizeof...(Answers)))...);
        };
    }
    void queue(const PageFunction<>& function, const Lifetime& owner, const Writer& write, Answer answer);
    void tell(const PageFunction<>& function, const Writer& write);
    bool freeUp(Queue& queue); // drops an open call whose owner has ended; false: another one is still open
    void startNext(Queue& queue);
    void start(const CallPtr& call);
    void finish(const CallPtr& call, const std::string& values);

    Logger m_log{"JSBridge"};
    Lifetime m_lifetime;
    HostPage* m_page;
    Loop& m_loop;
    std::map<std::string, Queue, std::less<>> m_queues; // by Call::name
    int m_lastId = 0;
};
