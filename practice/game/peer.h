#pragma once
#include "core/loop.h"
#include "practice/network/game_link.h"
#include "wire/frame.h"

namespace practice {
// The other end of a link to the game port.
struct Peer {
    Peer(std::shared_ptr<GameLink> link_, Loop& loop)
        : link(std::move(link_))
        , silence(loop)
        , login(loop)
    {
    }

    void send(const Frame& frame)
    {
        if (!isMuted)
            link->send(encodeFrame(frame));
    }
    void tell(Record message) { send(PluginMessageFrame{std::string(CASINO_PLUGIN), std::move(message)}); }

    std::shared_ptr<GameLink> link;
    FrameReader reader{16384}; // no client sends longer frames, which would keep other players waiting
    Timer silence; // rings when the client has been silent for too long
    Timer login; // rings when a login that has to wait may be tried again
    std::int64_t openedAt = 0;
    std::int64_t heardAt = 0;
    std::int64_t usedAt = 0; // when something other than a ping has come
    std::string session; // the key of its session; empty before an accepted login
    bool isMuted = false; // a test wants the client to hear nothing more
};
}
