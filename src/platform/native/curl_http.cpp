#include "platform/native/curl_http.h"
#include "platform/native/curl_transfers.h"

namespace {
class CurlCall final : public HttpCall {
public:
    CurlCall(
        std::shared_ptr<CurlTransfers> transfers, std::shared_ptr<CurlTransfer> transfer, std::shared_ptr<HttpReports> reports)
        : m_transfers(std::move(transfers))
        , m_transfer(std::move(transfer))
        , m_reports(std::move(reports))
    {
    }
    ~CurlCall() override { m_transfers->drop(std::move(m_transfer)); }

private:
    std::shared_ptr<CurlTransfers> m_transfers;
    std::shared_ptr<CurlTransfer> m_transfer;
    std::shared_ptr<HttpReports> m_reports; // nothing is reported once they are gone
};
}

CurlHttp::~CurlHttp()
{
    if (!m_transfers)
        return;
    m_transfers->end();
    m_thread.join();
}

std::unique_ptr<HttpCall> CurlHttp::send(HttpRequest request, Done done, Progress progress)
{
    if (!m_transfers) {
        m_transfers = std::make_shared<CurlTransfers>();
        m_thread = std::thread([transfers = m_transfers] { transfers->run(); });
    }
    auto reports = std::make_shared<HttpReports>(HttpReports{std::move(done), std::move(progress)});
    auto transfer = std::make_shared<CurlTransfer>(m_loop, std::move(request), reports);
    m_transfers->add(transfer);
    return std::make_unique<CurlCall>(m_transfers, std::move(transfer), std::move(reports));
}
