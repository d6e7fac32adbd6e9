#pragma once
#include "core/result.h"
#include "shelf/social/facebook_users.h"
#include <variant>

// What the social network's own dialogs are opened with. The keys in fields() are the names of the dialogs' parameters.

namespace FacebookDialogDisplay {
inline constexpr auto PAGE = "page", POPUP = "popup", IFRAME = "iframe", TOUCH = "touch";
}
struct FacebookFeedProperty { // a further line of a story
    std::string key;
    std::variant<std::string, std::int64_t, double, bool> value;
};
struct FacebookFeedAction { // a link below the story
    std::string name, link;
    template <class M = FacebookFeedAction> static constexpr auto fields()
    {
        return std::tuple{field("name", &M::name), field("link", &M::link)};
    }
};
// A story to share: FacebookFeedDialog{.name = "Royal flush", .to = addressOf(ann), .actions = actionsText({…})}.
struct FacebookFeedDialog {
    std::string name, caption, description;
    std::optional<std::string> from = {}, to = {}; // addressOf()
    std::optional<std::string> link = {}, picture = {}, source = {}; // `source` is a film, `picture` its preview
    std::optional<std::string> properties = {}, actions = {}; // propertiesText(), actionsText()
    std::optional<std::string> ref = {}; // by this word the network's statistics tell stories apart
    std::string method = "feed", display = FacebookDialogDisplay::IFRAME;
    template <class M = FacebookFeedDialog> static constexpr auto fields()
    {
        constexpr auto IfSet = Written::WhenSet;
        return std::tuple{field("method", &M::method), field("display", &M::display), field("from", &M::from, IfSet),
            field("to", &M::to, IfSet), field("link", &M::link, IfSet), field("picture", &M::picture, IfSet),
            field("source", &M::source, IfSet), field("name", &M::name), field("caption", &M::caption),
            field("description", &M::description), field("properties", &M::properties, IfSet),
            field("actions", &M::actions, IfSet), field("ref", &M::ref, IfSet)};
    }
};
std::string addressOf(const SimpleFacebookUser& user); // the user's id, or the name if there is no id
std::optional<std::string> propertiesText(const std::vector<FacebookFeedProperty>& properties); // the last of equal keys counts
std::optional<std::string> actionsText(const std::vector<FacebookFeedAction>& actions);

// A group of people among whom the player may choose.
class FacebookUserFilter final {
public:
    // The network's own groups have no name. In place of users they hold the network's word for the group, such as "all".
    static const FacebookUserFilter ALL_USERS, APP_USERS, APP_NONUSERS;
    // Makes a group with a name of its own. It fails if the name is a word of the network's.
    static Result<FacebookUserFilter> make(std::string name, FacebookUsers users);
    const std::string& name() const { return m_name; } // empty: a group of the network's
    const FacebookUsers& users() const { return m_users; }

private:
    FacebookUserFilter(std::string name, FacebookUsers users)
        : m_name(std::move(name))
        , m_users(std::move(users))
    {
    }
    std::string m_name;
    FacebookUsers m_users;
};
void writeJson(Json& json, const std::vector<FacebookUserFilter>& filters);

// Asks the player's friends to play. The player chooses the friends in the dialog, unless `to` names them.
struct FacebookAppRequestDialog {
    std::string message;
    std::optional<std::string> title = {};
    std::optional<std::string> to = {}; // FacebookUsers::toArrayString()
    std::vector<FacebookUserFilter> filters = {};
    std::vector<std::string> excludeIds = {}; // FacebookUsers::toArray()
    int maxRecipients = 50;
    std::string data = {}; // comes back with the request
    std::string method = "apprequests", display = FacebookDialogDisplay::IFRAME;
    template <class M = FacebookAppRequestDialog> static constexpr auto fields()
    {
        return std::tuple{field("method", &M::method), field("display", &M::display), field("title", &M::title, Written::WhenSet),
            field("message", &M::message), field("to", &M::to, Written::WhenSet), field("filters", &M::filters),
            field("exclude_ids", &M::excludeIds), field("max_recipients", &M::maxRecipients), field("data", &M::data)};
    }
};
