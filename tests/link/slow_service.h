#pragma once
#include "model/desk.h"
#include "services/fake_http.h"
#include <map>
#include <nlohmann/json.hpp>

// The account service, the router and the game server, which do one thing at a time, when they are told to.
struct SlowService {
    struct Account {
        std::string password;
        std::int64_t userId = 0;
    };
    std::map<std::string, Account> accounts; // by what they log in with
    std::int64_t lastUser = 100;
    FakeHttp http;
    FakeNetwork network;
    std::size_t frames = 0; // that have been read

    enum class Way { Answer, Fail, LoseAnswer };
    // False: nobody has asked anything.
    bool serveNext(Way way = Way::Answer)
    {
        if (http.answered < http.calls.size()) {
            const auto [status, body]
                = way == Way::Fail ? std::pair<int, Json>{500, {}} : carryOut(http.calls[http.answered].request);
            way == Way::LoseAnswer ? void(++http.answered) : http.answer(status, body.dump());
            return true;
        }
        if (frames == network.sent.size() || network.lines == 0)
            return openLine(way);
        const auto frame = network.sent[frames++];
        if (way == Way::Fail)
            std::exchange(network.reports, {}).closed();
        else if (std::holds_alternative<PingFrame>(frame))
            network.reports.received(encodeFrame(PingAnswerFrame{}));
        else if (std::holds_alternative<LoginFrame>(frame) && way == Way::Answer)
            network.reports.received(encodeFrame(PluginMessageFrame{std::string(CASINO_PLUGIN), encodeEvent(Desk::accepted())}));
        return true;
    }

private:
    bool openLine(Way way)
    {
        if (network.lines == 0 || !network.reports.opened)
            return false;
        const auto opened = std::exchange(network.reports.opened, {});
        if (way != Way::LoseAnswer)
            opened(way == Way::Answer);
        return true;
    }

    std::pair<int, Json> carryOut(const HttpRequest& request)
    {
        const auto asks = [&](const char* path) { return request.url.find(path) != std::string::npos; };
        const auto body = Json::parse(request.body, nullptr, false);
        if (asks("/gameserver/"))
            return {200, {{"host", "127.0.0.1"}}};
        if (asks("/login")) {
            const auto account = accounts.find(body["identifier"]);
            if (account == accounts.end() || body["context"] != account->second.password)
                return {404, {{"message", "refused"}}};
            return {200,
                {{"applicationToken", {{"encryptedToken", "token"}, {"timeToLive", 3'600'000}}},
                    {"loginUser", {{"userId", account->second.userId}}}}};
        }
        if (asks("/passwords")) {
            for (auto& [name, account] : accounts)
                if (body["currentPassword"] == account.password) {
                    account.password = body["newPassword"];
                    return {200, Json::object()};
                }
            return {403, {{"message", "wrong"}}};
        }
        const std::string name = asks("/external/1/0") ? body["extId"] : body["externalId"];
        if (accounts.contains(name))
            return {409, {{"message", "taken"}}};
        if (!asks("/external/1/0")) {
            accounts[name] = {body["externalPassword"], ++lastUser};
            return {200, {{"userId", lastUser}}};
        }
        for (auto& [identifier, account] : accounts)
            if (asks(("/accounts/" + std::to_string(account.userId) + "/").c_str())) {
                const auto userId = account.userId;
                accounts.erase(identifier);
                accounts[name] = {body["password"], userId};
                return {200, {{"userId", userId}}};
            }
        return {403, {{"message", "no such account"}}};
    }
};
