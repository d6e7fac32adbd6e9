#pragma once
#include "platform/device.h"
#include "platform/files.h"
#include <vector>

// "--name=value" gives the value, "--name" an empty one.
std::optional<std::string> launchParameter(const std::vector<std::string>& arguments, std::string_view name);

// What is the same on every machine, or what SDL knows of it.
class SdlDevice : public Device {
public:
    SdlDevice(Files& files, std::vector<std::string> arguments);

    std::string id() override;
    std::string language() const override;
    std::string locale() const override;
    float contentScale() const override;
    std::optional<std::string> launchParameter(std::string_view name) const override
    {
        return ::launchParameter(m_arguments, name);
    }
    void randomBytes(std::span<std::uint8_t> bytes) override;
    bool openAddress(const std::string& address) override;
    void allowScheme(std::string scheme) override;

protected:
    // For addresses that belong to one app alone, such as "kvbslots://". A page cannot know, so it has none.
    virtual bool hasApp(const std::string&) const { return false; }
    virtual bool launch(const std::string& address); // one that is allowed

private:
    Files& m_files;
    std::vector<std::string> m_arguments;
    std::vector<std::string> m_schemes; // of single apps
    std::string m_id;
};
