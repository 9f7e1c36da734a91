#pragma once
#include <string>

namespace engine {

// The settings that the device keeps for this game. Other companies' services store values there, too.
struct IDevicePreferences
{
    virtual ~IDevicePreferences() = default;
    // Give 0 and an empty text for an unknown key.
    virtual int GetInt(const std::string& key) const = 0;
    virtual std::string GetString(const std::string& key) const = 0;
    virtual void SetInt(const std::string& key, int value) = 0;
    virtual void SetString(const std::string& key, const std::string& value) = 0;
};

}
