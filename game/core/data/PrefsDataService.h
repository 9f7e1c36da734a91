#pragma once
#include "game/core/IInitializable.h"
#include "game/core/data/IDataService.h"

namespace core {

// Keeps values in the device's stored preferences, which outlast every save. All are stored as texts, which are the same in every language.
class PrefsDataService : public Mortal, public IInitializable, public IDataService
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    std::string GetString(const std::string& key, const std::string& defaultValue = "") override;
    void SetString(const std::string& key, const std::string& value) override;
    int GetInt(const std::string& key, int defaultValue = 0) override;
    void SetInt(const std::string& key, int value) override { SetString(key, ToText(value)); }
    // Gives 0 for a text that is no number.
    int64_t GetLong(const std::string& key, int64_t defaultValue = 0) override;
    void SetLong(const std::string& key, int64_t value) override { SetString(key, ToText(value)); }
    float GetFloat(const std::string& key, float defaultValue = 0) override;
    void SetFloat(const std::string& key, float value) override { SetString(key, ToText(value)); }
    bool GetBool(const std::string& key, bool defaultValue = false) override { return Has(key) ? GetInt(key, 0) == 1 : defaultValue; }
    void SetBool(const std::string& key, bool value) override { SetInt(key, value); }
    // Only the ticks are stored, not whether the time is local or UTC.
    DateTime GetDateTime(const std::string& key, DateTime defaultValue = {}) override { return DateTime(GetLong(key, defaultValue.Ticks())); }
    void SetDateTime(const std::string& key, DateTime value) override { SetLong(key, value.Ticks()); }

    bool Has(const std::string& key) override;
    void Delete(const std::string& key) override;
    void Save() override;
    void Load() override {}
    // Deletes all preferences, also those that others have written.
    void Clear() override;
};

}
