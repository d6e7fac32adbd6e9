#pragma once
#include "platform/native/native_device.h"
#include "platform/push_service.h"
#include <algorithm>
#include <random>

// The test raises the events of this service.
struct HeadlessPush final : PushService {
    void enlist(const std::string& senderId) override { sender = senderId; }
    void withdraw() override { sender.clear(); }
    std::string startMessage() const override { return message; }

    std::string sender; // empty: the app is not enlisted
    std::string message; // the message that the person touched to start the app
};

// The test sets what this device can do, and sees which addresses were opened.
struct HeadlessDevice final : NativeDevice {
    using NativeDevice::NativeDevice;
    bool canVibrate() const override { return vibrates; }
    PushService* push() override { return &pushes; }
    void randomBytes(std::span<std::uint8_t> bytes) override
    {
        std::generate(bytes.begin(), bytes.end(), [this] { return std::uint8_t(random()); });
    }

    bool vibrates = true;
    HeadlessPush pushes;
    std::mt19937 random{std::random_device()()};
    std::vector<std::string> opened; // addresses

private:
    bool launch(const std::string& address) override
    {
        opened.push_back(address);
        return true;
    }
};
