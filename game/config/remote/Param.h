#pragma once
#include "game/Game.h"
#include <string>

// Values that can be changed in the cloud, without a new version of the game. RemoteConfig lists them, RemoteManager fetches them.
namespace config {

enum class ConfigStatus { Error, Success };
// Whether one step of a parameter has worked, and the reason, for developers.
struct ConfigResult
{
    ConfigStatus Status = ConfigStatus::Error;
    std::string Reason;
};
using ConfigHandler = Handler<const ConfigResult&>;

// What a parameter's text contains.
enum class KeyTypes
{
    Value, // the value itself
    Json,  // the JSON of a model
    Url,   // the address of a JSON file; the default names a resource of the game
};

// One parameter. Each step calls back exactly once, at once or after a download.
struct IParam
{
    virtual ~IParam() = default;
    virtual const std::string& Key() const = 0;
    virtual const std::string& Default() const = 0;
    // Takes over a fetched text.
    virtual void Set(const std::string& source, ConfigHandler onComplete) = 0;
    // Stores the present value on the device.
    virtual void Apply(ConfigHandler onComplete) = 0;
    // Returns to the default.
    virtual void Clear(ConfigHandler onComplete) = 0;
    // The text that was taken over last.
    virtual const std::string& Actual() const = 0;
};

class BaseParam : public Mortal, public IParam
{
public:
    const std::string& Key() const override { return _key; }
    const std::string& Default() const override { return _default; }
    const std::string& Actual() const override { return _actual; }

protected:
    BaseParam(std::string key, KeyTypes type, std::string value) : keyType(type), _key(std::move(key)), _default(std::move(value)), _actual(_default) {}
    ConfigResult Converted(const std::string& source, bool isFine) const;

    KeyTypes keyType;
    std::string _key, _default, _actual;
};

}
