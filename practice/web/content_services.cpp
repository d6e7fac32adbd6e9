#include "practice/web/content_services.h"
#include "core/text.h"
#include <fstream>

namespace practice {
namespace {
constexpr Long PROMO_CREDITS = 25'000;
}

ContentServices::ContentServices(Casino& casino, Notices& notices)
    : m_casino(casino)
    , m_notices(notices)
{
    casino.data.makeTable<InvitationRow>();
    casino.data.run("CREATE INDEX IF NOT EXISTS invitationsOfMember ON invitations (identifier)");
    casino.data.makeTable<UsedCode>();
}

Json ContentServices::textsIn(const std::string& language) const
{
    const bool isCode
        = language.size() == 2 && std::all_of(language.begin(), language.end(), [](char c) { return c >= 'a' && c <= 'z'; });
    std::ifstream file;
    if (isCode)
        file.open(m_casino.settings.texts + "/" + language + ".json");
    if (!file.is_open())
        throw CallFailure{404, "There are no texts in this language."};
    return Json::parse(file);
}

Json ContentServices::texts(const Call& call)
{
    const auto languages = call.body.value("languages", Json());
    if (!languages.is_array() || languages.size() != 1 || !languages[0].is_string())
        throw CallFailure{400, "languages must hold one code."};
    auto texts = textsIn(languages[0].get<std::string>());
    if (m_casino.settings.isLiteral) // Other services lack the texts that only this game has, such as these.
        std::erase_if(texts.get_ref<Json::object_t&>(), [](const auto& text) { return text.first.starts_with("Login.Own."); });
    return texts;
}

// This server has no overlays, which would change texts.
Json ContentServices::textsWithOverlays(const Call& call)
{
    if (!call.body.value("overlays", Json()).is_array())
        throw CallFailure{400, "overlays must be a list."};
    return texts(call);
}

// Nobody evaluates these actions here.
Json ContentServices::logAction(const Call& call)
{
    if (!call.body.contains("actionCode"))
        throw CallFailure{400, "actionCode is missing."};
    return Json::object();
}

Json ContentServices::redeemPromoCode(const Call& call)
{
    const auto& code = m_casino.settings.promoCode;
    const auto answer = [&](bool isRedeemed, const char* message) {
        return Json{{"promoCode", call.text("promoCode")}, {"accountId", call.user}, {"isRedeemSuccessful", isRedeemed},
            {"message", message}};
    };
    // Only the words count: phones like to write small letters, and a blank behind a word.
    if (splitList(lowerCase(call.text("promoCode"))) != splitList(lowerCase(code)))
        return answer(false, "There is no such promo code.");
    if (m_casino.data.one<UsedCode>("user = ? AND code = ?", call.user, code))
        return answer(false, "You have used this promo code already.");
    m_casino.data.save(UsedCode{call.user, code});
    m_notices.giveCredits(call.user, PROMO_CREDITS);
    return answer(true, "The credits are yours.");
}

Json ContentServices::inviteFriends(const Call& call)
{
    const auto friends = call.body.value("friendsExternalId", Json::array());
    if (!friends.is_array() || !std::all_of(friends.begin(), friends.end(), [](const Json& each) { return each.is_string(); }))
        throw CallFailure{400, "friendsExternalId must be a list of texts."};
    for (const auto& each : friends)
        m_casino.data.save(InvitationRow{call.user, each.get<std::string>()});
    return {{"accountId", call.user}, {"friendsExtId", friends}, {"isInviteFriendsSuccessful", true},
        {"message", "Your friends are invited."}};
}

Json ContentServices::tickers(const Call& call)
{
    const auto language = call.request.query.find("languages");
    const auto texts = textsIn(language == call.request.query.end() ? "en" : language->second);
    auto news = Json::array();
    for (const auto* const key : {"News.Own.RoyalFlush", "News.Own.Spins", "Store.Own.BannerTop", "News.Own.Tip"})
        news.push_back(texts.at(key));
    return news;
}
}
