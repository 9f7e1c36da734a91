#pragma once
#include "game/core/IInitializable.h"
#include "game/core/Singleton.h"
#include "game/core/data/IDataService.h"
#include "game/core/tools/FastFormat.h"
#include "game/save/PP.h"

namespace save {

// The player's values: progress, flags, counters, dates. Reading costs a look into memory; what is written reaches the save
// with the frame. The keys stand in PP.
//     PlayerDataDb::Instance().SetInt(PP::RUN_COUNT, PlayerDataDb::Instance().GetInt(PP::RUN_COUNT) + 1);
class PlayerDataDb : public core::Singleton<PlayerDataDb>, public Mortal, public core::IInitializable, public core::IDataService
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    std::string GetString(const std::string& key, const std::string& defaultValue = "") override;
    void SetString(const std::string& key, const std::string& value) override { Set(key, value); }
    int GetInt(const std::string& key, int defaultValue = 0) override;
    void SetInt(const std::string& key, int value) override { Set(key, ToText(value)); }
    int64_t GetLong(const std::string& key, int64_t defaultValue = 0) override;
    void SetLong(const std::string& key, int64_t value) override { Set(key, ToText(value)); }
    float GetFloat(const std::string& key, float defaultValue = 0) override;
    void SetFloat(const std::string& key, float value) override { Set(key, ToText(value)); }
    bool GetBool(const std::string& key, bool defaultValue = false) override;
    void SetBool(const std::string& key, bool value) override { Set(key, ToText(value)); }
    DateTime GetDateTime(const std::string& key, DateTime defaultValue = {}) override;
    void SetDateTime(const std::string& key, DateTime value) override { SetLong(key, value.ToBinary()); }
    // With two decimals.
    Vector3 GetVector3(const std::string& key, Vector3 defaultValue = {});
    void SetVector3(const std::string& key, Vector3 value);

    bool Has(const std::string& key) override;
    void Delete(const std::string& key) override;
    void Save() override {}
    void Load() override;
    // Forgets what is in memory, because another save has taken the place of this one.
    void Clear() override;

private:
    // The stored text; none when the key is absent.
    const std::string* Find(const std::string& key);
    void Set(const std::string& key, std::string value);
    void VersionFix();

    core::FastFormat setRecordFF{"UPDATE 'Player' SET Value = '{1}' WHERE Key = '{0}'; INSERT INTO 'Player' SELECT '{0}', '{1}' WHERE changes() = 0;"};
    core::FastFormat deleteRecordFF{"DELETE FROM 'Player' WHERE Key = '{0}';"};
    std::unordered_map<std::string, std::string> dictionary;
    bool isLoaded = false;
};

}
