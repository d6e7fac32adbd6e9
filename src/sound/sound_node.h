#pragma once
#include "core/events.h"
#include <cstdint>
#include <memory>
#include <vector>

inline constexpr EventType<> SOUND_MUTED{"soundNodeEventMuted"};
inline constexpr EventType<> SOUND_UNMUTED{"soundNodeEventUnmuted"};
inline constexpr EventType<> SOUND_PAN_CHANGED{"soundNodeEventPanChanged"};
inline constexpr EventType<> SOUND_VOLUME_CHANGED{"soundNodeEventVolumeChanged"};
inline constexpr EventType<> SOUND_TRANSFORM_CHANGED{"soundNodeEventTransformChanged"}; // comes with each event above

// The volume and pan of a node together with those of all nodes above it.
struct SoundTransform {
    double volume = 1, pan = 0;
};

// All sounds, a group of them, or one sound. Each node has its own volume, pan and mute; the game sets only volumes. What is
// heard is the product of the volumes and the sum of the pans up to the root, as of the last update.
class SoundNode : public EventDispatcher {
public:
    virtual ~SoundNode() = default;
    double volume() const { return m_volume; } // 0 to 1
    double pan() const { return m_pan; } // -1 left, 1 right
    bool isMuted() const { return m_muted; }
    void setVolume(double volume);
    void setPan(double pan);
    void setMuted(bool muted);

    const SoundTransform& globalTransform() const { return m_global; }
    // The child is removed by itself when its owner destroys it.
    void addChild(std::weak_ptr<SoundNode> child) { m_children.push_back(std::move(child)); }
    // Brings the node and all below it up to date. Returns true if something below still changes by itself.
    virtual bool update(std::int64_t elapsed, const SoundTransform& parent);

private:
    double m_volume = 1, m_pan = 0;
    bool m_muted = false;
    SoundTransform m_global;
    std::vector<std::weak_ptr<SoundNode>> m_children;
};
