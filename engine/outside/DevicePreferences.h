#pragma once
#include <string>

namespace engine {

// The device's own settings for this game, in which services of others leave theirs.
struct IDevicePreferences
{
    virtual ~IDevicePreferences() = default;
    // 0 and empty when there is none.
    virtual int GetInt(const std::string& key) const = 0;
    virtual std::string GetString(const std::string& key) const = 0;
    virtual void SetInt(const std::string& key, int value) = 0;
    virtual void SetString(const std::string& key, const std::string& value) = 0;
};

}
