#pragma once
#include "platform/device.h"
#include <random>

struct FakeDevice : Device {
    explicit FakeDevice(std::string name_ = "0123456789abcdef0123456789abcdef")
        : name(std::move(name_))
    {
    }
    std::string name;
    std::string id() override { return name; }
    std::string language() const override { return "en"; }
    std::string locale() const override { return "en-US"; }
    std::string systemName() const override { return "Test"; }
    std::string systemVersion() const override { return "1"; }
    std::uint64_t memoryUsed() const override { return 0; }
    std::uint64_t memoryTotal() const override { return 0; }
    std::optional<std::string> launchParameter(std::string_view) const override { return "1.2.3.4"; } // for "ip"
    void randomBytes(std::span<std::uint8_t> bytes) override
    {
        for (auto& byte : bytes)
            byte = std::uint8_t(random());
    }
    static inline std::mt19937 random; // static, so that a restarted game gets other bytes
    bool openAddress(const std::string&) override { return false; }
    void allowScheme(std::string) override { }
};
