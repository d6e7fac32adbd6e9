#pragma once
#include "kit/opened.h"
#include <functional>

// The layer above all windows. It shows one popup at a time. The others wait off the stage, so that none of their touches, keys
// or timers acts unseen. The queue owns the popups that are opened here. When one raises CLOSE, the queue removes it, after
// everybody else has heard the event.
class PopupQueue final : public Node {
public:
    template <class T> Opened<T> open(std::unique_ptr<T> popup)
    {
        const Opened<T> opened(*popup);
        enqueue(std::move(popup), false);
        return opened;
    }
    template <class T> Opened<T> openNext(std::unique_ptr<T> popup) // comes before those that wait
    {
        const Opened<T> opened(*popup);
        enqueue(std::move(popup), true);
        return opened;
    }
    // Opens a popup with news that a hand has brought, such as a new level. The popup may have to wait until the player has read
    // how the hand has ended: see holdNews().
    template <class T> Opened<T> openNews(std::unique_ptr<T> popup)
    {
        m_news.emplace_back(*popup);
        return open(std::move(popup));
    }
    void closeAll();

    Node* shown() const { return children().empty() ? nullptr : children().front().get(); }
    // The next one comes first; some may close while the caller goes through the list.
    std::vector<Opened<Node>> waiting() const;
    bool isEmpty() const { return !shown() && m_waiting->children().empty(); }

    // No further popup is shown while a Hold exists. For example, a balance has one while it is counted up.
    class Hold;
    [[nodiscard]] std::unique_ptr<Hold> hold();
    bool isHeld() const { return m_holds > 0; }
    // Keeps back the popups of openNews(), and those that wait behind them. What openNext() puts ahead of them is shown.
    [[nodiscard]] std::unique_ptr<Hold> holdNews();
    bool isNewsHeld() const { return m_newsHolds > 0; }
    static constexpr EventType<> NEWS_FREED{"newsFreed"};

private:
    void measure() override;
    void enqueue(std::unique_ptr<Node> popup, bool first);
    void showNext();
    void changeHolds(int difference);
    bool isHeldBack(const Node& popup) const;

    std::unique_ptr<Node> m_waiting = make<Node>(); // never on the stage
    std::vector<Opened<Node>> m_news; // some of these popups may have closed
    int m_holds = 0, m_newsHolds = 0;
};

class PopupQueue::Hold {
public:
    explicit Hold(std::function<void()> end)
        : m_end(std::move(end))
    {
    }
    ~Hold() { m_end(); }
    Hold(const Hold&) = delete;
    Hold& operator=(const Hold&) = delete;

private:
    std::function<void()> m_end; // does nothing if the queue has ended
};
