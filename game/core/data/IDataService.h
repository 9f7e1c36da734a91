#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/Json.h"
#include "game/core/data/StoredText.h"

namespace core {

// Small values under text keys. An absent key gives the default, and so does a value that can't be read, with a line in the log.
class IDataService
{
public:
    virtual ~IDataService() = default;

    virtual std::string GetString(const std::string& key, const std::string& defaultValue = "") = 0;
    virtual void SetString(const std::string& key, const std::string& value) = 0;
    virtual int GetInt(const std::string& key, int defaultValue = 0) = 0;
    virtual void SetInt(const std::string& key, int value) = 0;
    virtual int64_t GetLong(const std::string& key, int64_t defaultValue = 0) = 0;
    virtual void SetLong(const std::string& key, int64_t value) = 0;
    virtual float GetFloat(const std::string& key, float defaultValue = 0) = 0;
    virtual void SetFloat(const std::string& key, float value) = 0;
    virtual bool GetBool(const std::string& key, bool defaultValue = false) = 0;
    virtual void SetBool(const std::string& key, bool value) = 0;
    virtual DateTime GetDateTime(const std::string& key, DateTime defaultValue = {}) = 0;
    virtual void SetDateTime(const std::string& key, DateTime value) = 0;
    // Any record, list or map, kept as JSON.
    template<class T> T GetObject(const std::string& key, T defaultValue = {});
    template<class T> void SetObject(const std::string& key, const T& value) { SetString(key, WriteJson(value)); }

    virtual bool Has(const std::string& key) = 0;
    virtual void Delete(const std::string& key) = 0;
    // Writes changes that aren't stored yet.
    virtual void Save() = 0;
    virtual void Load() = 0;
    virtual void Clear() = 0;
};

template<class T> T IDataService::GetObject(const std::string& key, T defaultValue)
{
    std::string text = GetString(key);
    if (text.empty())
        return defaultValue;
    std::optional<T> value = ReadJson<T>(text);
    if (!value)
        LogUnreadable(key, text, TypeName<T>());
    return value ? *std::move(value) : defaultValue;
}

}
