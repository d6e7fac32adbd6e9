#pragma once
#include "platform/sdl_device.h"

extern "C" bool web_can_vibrate();
extern "C" void web_vibrate(int milliseconds);

class WebDevice final : public SdlDevice {
public:
    using SdlDevice::SdlDevice;
    std::string systemName() const override { return "Web"; }
    std::string systemVersion() const override; // the browser, as it names itself
    std::uint64_t memoryUsed() const override;
    std::uint64_t memoryTotal() const override;
    bool canVibrate() const override { return web_can_vibrate(); }
    void vibrate(int milliseconds) override { web_vibrate(milliseconds); }
};
