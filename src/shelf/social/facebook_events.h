#pragma once
#include "core/events.h"
#include <string>

// Events of the social network's script in a page. Whoever passes them on needs only an EventDispatcher. XFBML is the language in
// which a page names the network's buttons, and XFBML_RENDER says that they are drawn.
namespace FacebookEvents {
inline constexpr EventType<> AUTH_LOGOUT{"auth.logout"}, AUTH_PROMPT{"auth.prompt"}, XFBML_RENDER{"xfbml.render"},
    MESSAGE_SEND{"message.send"};

struct Comment {
    std::string url, commentId;
};
inline constexpr EventType<Comment> COMMENT_CREATE{"comment.create"}, COMMENT_REMOVE{"comment.remove"};

struct Like {
    std::string url;
};
inline constexpr EventType<Like> LIKE{"edge.create"}, UNLIKE{"edge.remove"};
}
