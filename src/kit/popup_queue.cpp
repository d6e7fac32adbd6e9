#include "kit/popup_queue.h"
#include "controls/control.h"
#include "core/log.h"
#include "kit/fade.h"

namespace {
const Logger logger{"PopupManager"};

std::string_view nameOf(const Node& popup)
{
    // Compilers put the name's length before it, and an "N" and an "E" around a name from an unnamed namespace.
    std::string_view name = typeid(popup).name();
    name.remove_suffix(name.starts_with('N'));
    return name.substr(name.find_last_of("0123456789") + 1);
}
}

void PopupQueue::enqueue(std::unique_ptr<Node> popup, bool first)
{
    logger.info(
        first ? "Add pop-up to front of queue: {popup}" : "Add pop-up to back of queue: {popup}", {{"popup", nameOf(*popup)}});
    m_waiting->insert(std::move(popup), first ? 0 : m_waiting->children().size());
    showNext();
}

// Called after a popup has left the stage.
void PopupQueue::measure()
{
    showNext();
}

void PopupQueue::showNext()
{
    const auto& waiting = m_waiting->children();
    // The loop goes on if a popup closes as soon as it is shown.
    while (!isHeld() && !shown() && !waiting.empty() && !isHeldBack(*waiting.front())) {
        auto next = waiting.front()->take();
        Node& popup = *next;
        logger.info("Open pop-up: {popup}", {{"popup", nameOf(popup)}});
        // This listener comes last: if the owner answers CLOSE with openNext(), that popup is shown before those that wait.
        popup.on(
            CLOSE, popup.lifetime(),
            [this, &popup] {
                popup.remove();
                showNext();
            },
            AFTER_OTHERS);
        popup.on(REMOVED_FROM_STAGE, lifetime(), [this, name = nameOf(popup)] {
            logger.info("Close pop-up: {popup}", {{"popup", name}});
            stage()->dissolve(FADE_OUT);
            invalidate(); // so that the next popup follows, however this one was closed
        });
        fadeInOver(*stage(), popup);
        add(std::move(next));
    }
}

void PopupQueue::closeAll()
{
    m_waiting->removeChildren();
    removeChildren();
}

std::vector<Opened<Node>> PopupQueue::waiting() const
{
    std::vector<Opened<Node>> popups;
    for (const auto& popup : m_waiting->children())
        popups.emplace_back(*popup);
    return popups;
}

void PopupQueue::changeHolds(int difference)
{
    m_holds += difference;
    logger.info("set allowPopups: {val}", {{"val", !isHeld()}});
    showNext();
}

std::unique_ptr<PopupQueue::Hold> PopupQueue::hold()
{
    changeHolds(1);
    return std::make_unique<Hold>(lifetime().bind([this] { changeHolds(-1); }));
}

bool PopupQueue::isHeldBack(const Node& popup) const
{
    const auto isIt = [&popup](const Opened<Node>& news) { return news && &*news == &popup; };
    return m_newsHolds > 0 && std::any_of(m_news.begin(), m_news.end(), isIt);
}

std::unique_ptr<PopupQueue::Hold> PopupQueue::holdNews()
{
    std::erase_if(m_news, [](const Opened<Node>& news) { return !news; });
    ++m_newsHolds;
    return std::make_unique<Hold>(lifetime().bind([this] {
        if (--m_newsHolds == 0)
            dispatch(NEWS_FREED);
        showNext();
    }));
}
