#pragma once
#include "platform/sdl_device.h"

extern "C" {
bool web_can_vibrate();
void web_vibrate(int milliseconds);
void web_open(const char* address);
void web_load_anew();
}

class WebDevice final : public SdlDevice {
public:
    using SdlDevice::SdlDevice;
    std::string systemName() const override { return "Web"; }
    std::string systemVersion() const override; // the browser, as it names itself
    std::uint64_t memoryUsed() const override;
    std::uint64_t memoryTotal() const override;
    bool canVibrate() const override { return web_can_vibrate(); }
    void vibrate(int milliseconds) override { web_vibrate(milliseconds); }
    bool loadAnew() override { return web_load_anew(), true; }

private:
    bool launch(const std::string& address) override
    {
        web_open(address.c_str());
        return true; // a page cannot know whether the address was opened
    }
};
