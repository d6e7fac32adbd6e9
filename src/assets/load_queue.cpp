#include "assets/load_queue.h"
#include <algorithm>

void LoadQueue::add(LoadRequest request)
{
    const auto lessUrgent
        = std::find_if(m_requests.begin(), m_requests.end(), [&request](const auto& other) { return other.kind > request.kind; });
    m_requests.insert(lessUrgent, std::move(request));
}

void LoadQueue::addFirst(LoadRequest request)
{
    const auto notMoreUrgent = std::find_if(
        m_requests.begin(), m_requests.end(), [&request](const auto& other) { return other.kind >= request.kind; });
    m_requests.insert(notMoreUrgent, std::move(request));
}

std::optional<LoadRequest> LoadQueue::takeNext()
{
    if (m_requests.empty())
        return std::nullopt;
    auto next = std::move(m_requests.front());
    m_requests.pop_front();
    return next;
}

void LoadQueue::dropSound(std::string_view name)
{
    std::erase_if(m_requests, [name](const auto& request) {
        const auto& sounds = request.list.sounds;
        return std::any_of(sounds.begin(), sounds.end(), [name](const auto& sound) { return sound.name == name; });
    });
}

bool LoadQueue::has(LoadRequest::Kind kind) const
{
    return std::any_of(m_requests.begin(), m_requests.end(), [kind](const auto& request) { return request.kind == kind; });
}
