#pragma once
#include "platform/native/installed_apps.h"
#include "platform/sdl_device.h"

class NativeDevice : public SdlDevice {
public:
    using SdlDevice::SdlDevice;
    std::string systemName() const override;
    std::string systemVersion() const override;
    std::uint64_t memoryUsed() const override;
    std::uint64_t memoryTotal() const override;

private:
    bool hasApp(const std::string& scheme) const override { return hasAppFor(scheme); }
    bool launch(const std::string& address) override;
};
