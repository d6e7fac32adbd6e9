#include "services/rest/http_calls.h"

void HttpCalls::send(HttpRequest request, const Lifetime& owner, Http::Done done, Http::Progress progress)
{
    const auto call = m_calls.emplace(m_calls.end());
    *call = m_http.send(
        std::move(request),
        [this, call, done = owner.bind(std::move(done))](HttpResponse response) mutable {
            m_calls.erase(call); // a call may be destroyed while it answers, and this function lasts until it has returned
            done(std::move(response));
        },
        progress ? owner.bind(std::move(progress)) : Http::Progress());
}
