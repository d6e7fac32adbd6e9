#include "shelf/loading/packaged_http.h"
#include <fmt/format.h>

std::unique_ptr<HttpCall> PackagedHttp::send(HttpRequest request, Done done, Progress progress)
{
    const auto packageAddress = m_files.packageAddress(); // where a page finds the files that did not come with it; else empty
    const bool isRemote = request.url.starts_with("http");
    if (!isRemote && !packageAddress.empty() && !m_files.exists(Place::Package, request.url))
        request.url = packageAddress + request.url;
    else if (!isRemote) {
        struct FileCall final : HttpCall {
            Lifetime lifetime;
        };
        auto call = std::make_unique<FileCall>();
        m_loop.nextFrame(call->lifetime,
            [&files = m_files, alive = call->lifetime.watch(), request = std::move(request), done = std::move(done),
                progress = std::move(progress)] {
                auto bytes = files.read(Place::Package, request.url, request.sizeLimit);
                if (!bytes)
                    return done({.error = bytes.error()});
                if (progress)
                    progress(bytes->size(), bytes->size());
                if (!alive.expired()) // progress() may have called it off
                    done({.status = 200, .body = std::move(*bytes)});
            });
        return call;
    }
    return m_http.send(std::move(request), std::move(done), std::move(progress));
}

Result<Bytes> bodyOf(HttpResponse response)
{
    if (response.status == 0)
        return Failure{response.error};
    if (response.status >= 400)
        return Failure{fmt::format("HTTP {}", response.status)};
    return std::move(response.body);
}
