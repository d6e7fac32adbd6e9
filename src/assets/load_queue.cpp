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

bool LoadQueue::has(LoadRequest::Kind kind) const
{
    return std::any_of(m_requests.begin(), m_requests.end(), [kind](const auto& request) { return request.kind == kind; });
}
