#pragma once
#include <string>
#include <string_view>

// What an app may ask a player to allow when he logs in to the social network.
namespace FacebookUserPermissions {
inline constexpr std::string_view USER_ABOUT_ME
    = "user_about_me",
    USER_ACTIVITIES = "user_activities", USER_BIRTHDAY = "user_birthday", USER_CHECKINS = "user_checkins",
    USER_EDUCATION_HISTORY = "user_education_history", USER_EVENTS = "user_events", USER_GROUPS = "user_groups",
    USER_HOMETOWN = "user_hometown", USER_INTERESTS = "user_interests", USER_LIKES = "user_likes",
    USER_LOCATION = "user_location", USER_NOTES = "user_notes", USER_PHOTOS = "user_photos", USER_QUESTIONS = "user_questions",
    USER_RELATIONSHIPS = "user_relationships", USER_RELATIONSHIP_DETAILS = "user_relationship_details",
    USER_RELIGION_POLITICS = "user_religion_politics", USER_STATUS = "user_status", USER_VIDEOS = "user_videos",
    USER_WEBSITE = "user_website", USER_WORK_HISTORY = "user_work_history", EMAIL = "email";
}
namespace FacebookFriendPermissions {
inline constexpr std::string_view FRIENDS_ABOUT_ME
    = "friends_about_me",
    FRIENDS_ACTIVITIES = "friends_activities", FRIENDS_BIRTHDAY = "friends_birthday", FRIENDS_CHECKINS = "friends_checkins",
    FRIENDS_EDUCATION_HISTORY = "friends_education_history", FRIENDS_EVENTS = "friends_events", FRIENDS_GROUPS = "friends_groups",
    FRIENDS_HOMETOWN = "friends_hometown", FRIENDS_INTERESTS = "friends_interests", FRIENDS_LIKES = "friends_likes",
    FRIENDS_LOCATION = "friends_location", FRIENDS_NOTES = "friends_notes", FRIENDS_PHOTOS = "friends_photos",
    FRIENDS_QUESTIONS = "friends_questions", FRIENDS_RELATIONSHIPS = "friends_relationships",
    FRIENDS_RELATIONSHIP_DETAILS = "friends_relationship_details", FRIENDS_RELIGION_POLITICS = "friends_religion_politics",
    FRIENDS_STATUS = "friends_status", FRIENDS_VIDEOS = "friends_videos", FRIENDS_WEBSITE = "friends_website",
    FRIENDS_WORK_HISTORY = "friends_work_history";
}
// Apps already use the name FRIENDS_ONLINE_PRESCENCE with this spelling.
namespace FacebookExtendedPermissions {
inline constexpr std::string_view READ_FRIENDLISTS = "read_friendlists", READ_INSIGHTS = "read_insights",
                                  READ_MAILBOX = "read_mailbox", READ_REQUESTS = "read_requests", READ_STREAM = "read_stream",
                                  XMPP_LOGIN = "xmpp_login", ADS_MANAGEMENT = "ads_management", CREATE_EVENT = "create_event",
                                  MANAGE_FRIENDLISTS = "manage_friendlists", MANAGE_NOTIFICATIONS = "manage_notifications",
                                  USER_ONLINE_PRESENCE = "user_online_presence",
                                  FRIENDS_ONLINE_PRESCENCE = "friends_online_presence", PUBLISH_CHECKINS = "publish_checkins",
                                  PUBLISH_STREAM = "publish_stream", RSVP_EVENT = "rsvp_event";
}
namespace FacebookUserOpenGraphPermissions {
inline constexpr std::string_view PUBLISH_ACTIONS = "publish_actions", MUSIC_ACTIONS = "user_actions.music",
                                  NEWS_ACTIONS = "user_actions.news", VIDEO_ACTIONS = "user_actions.video";
inline std::string applicationActionsFor(const std::string& applicationNamespace)
{
    return "user_actions:" + applicationNamespace;
}
}
namespace FacebookFriendOpenGraphPermissions {
inline constexpr std::string_view MUSIC_ACTIONS = "friends_actions.music", NEWS_ACTIONS = "friends_actions.news",
                                  VIDEO_ACTIONS = "friends_actions.video";
inline std::string applicationActionsFor(const std::string& applicationNamespace)
{
    return "friends_actions:" + applicationNamespace;
}
}

// What the social network keeps for a user.
namespace FacebookGraphTypes {
inline constexpr std::string_view FRIENDS = "friends", FEED = "feed", LIKES = "likes", MOVIES = "movies", MUSIC = "music",
                                  BOOKS = "books", NOTES = "notes", PERMISSIONS = "permissions", PHOTOS = "photos",
                                  PICTURE = "picture", ALBUMS = "albums", TAGGED_VIDEOS = "videos",
                                  UPLOADED_VIDEOS = "videos/uploaded", EVENTS = "events", GROUPS = "groups",
                                  CHECKINS = "checkins", LOCATIONS = "locations";
}
