#pragma once
#include "platform/device.h"
#include "platform/files.h"
#include <vector>

// "--name=value" gives the value, "--name" an empty one.
std::optional<std::string> launchParameter(const std::vector<std::string>& arguments, std::string_view name);

// The part of the device that is the same on every machine or that SDL knows.
class SdlDevice : public Device {
public:
    SdlDevice(Files& files, std::vector<std::string> arguments);

    std::string id() override;
    std::string language() const override;
    std::string locale() const override;
    std::optional<std::string> launchParameter(std::string_view name) const override
    {
        return ::launchParameter(m_arguments, name);
    }
    void randomBytes(std::span<std::uint8_t> bytes) override;
    bool openAddress(const std::string& address) override;
    void allowScheme(std::string scheme) override;

protected:
    // Tells whether there is an app for a scheme such as "kvbslots". A page cannot know, so it says no.
    virtual bool hasApp(const std::string&) const { return false; }
    virtual bool launch(const std::string& address) = 0; // openAddress() has checked it

private:
    Files& m_files;
    std::vector<std::string> m_arguments;
    std::vector<std::string> m_schemes; // the allowed schemes of single apps
    std::string m_id;
};
