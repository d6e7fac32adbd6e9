#pragma once
#include "core/lifetime.h"
#include "display/texture.h"
#include <functional>
#include <string>

// Brings the player's pictures to his friends in the social network. Each question is answered once, between frames, unless its
// owner has ended.
class PictureSender {
public:
    using Done = std::function<void(bool isDone)>;
    virtual ~PictureSender() = default;
    virtual void askPermission(const Lifetime& owner, Done done) = 0; // of the player, who may refuse it
    virtual void send(const Bitmap& picture, const std::string& comment, const Lifetime& owner, Done done) = 0;
};
