#include "services/launch_request.h"
#include "platform/push_service.h"
#include "services/rest/json_fields.h"
#include <nlohmann/json.hpp>

namespace {
struct PushData {
    std::string gameId, pid; // `pid` is a promo code
    static constexpr auto fields() { return std::tuple{field("gameId", &PushData::gameId), field("pid", &PushData::pid)}; }
};
}

LaunchRequest::LaunchRequest(Device& device)
{
    PushData data;
    if (const auto* push = device.push())
        readJson(Json::parse(push->startMessage(), nullptr, false), data);
    game = device.launchParameter("gameId").value_or(data.gameId);
    promoCode = device.launchParameter("pid").value_or(data.pid);
}
