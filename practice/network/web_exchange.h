#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace practice {
struct IncomingRequest {
    std::string client; // its address, without the port
    std::string method; // PUT or DELETE, if a POST stands for one of them
    std::string host, port; // the address at which the client has asked this server
    std::string path; // decoded
    std::map<std::string, std::string> query;
    std::string body, type; // `type` is that of the body, as the client names it
    std::string knownTags; // the tags of those replies that the client has kept
    std::string packings; // the packings that the client can unpack

    void setAddress(std::string_view server, std::string_view target); // as "127.0.0.1:8080" and "/path?name=value"
};
struct WebReply {
    int status = 200;
    std::string body;
    std::string type = "application/json";
    std::string tag = {}; // the client may keep it, and ask next time whether it still has this tag
    std::string packing = {}; // of the body: "gzip", "br" or none
    bool mayBeFramed = true; // a page of another site may show it inside
};
using WebAnswer = std::function<void(WebReply)>; // to be called once, now or later
using WebHandler = std::function<void(IncomingRequest, WebAnswer)>;
}
