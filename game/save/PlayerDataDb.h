#pragma once
#include "game/core/Dependency.h"
#include "game/core/IInitializable.h"
#include "game/core/Singleton.h"
#include "game/core/data/TextDataService.h"
#include "game/core/tools/FastFormat.h"
#include "game/save/PP.h"

namespace save {

// The player's values: progress, flags, counters, dates. They are read from memory, and written into the save at the end of the frame.
// The keys are in PP.
//     The<PlayerDataDb>().SetInt(PP::RUN_COUNT, The<PlayerDataDb>().GetInt(PP::RUN_COUNT) + 1);
class PlayerDataDb : public core::Singleton<PlayerDataDb>, public Mortal, public core::IInitializable, public core::TextDataService
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    // Vectors are stored with two decimals.
    Vector3 GetVector3(const std::string& key, Vector3 defaultValue = {});
    void SetVector3(const std::string& key, Vector3 value);

    void Delete(const std::string& key) override;
    void Save() override {}
    void Load() override;
    // Forgets the values in memory, because another save has taken the place of this one.
    void Clear() override;
    // Raised by Clear, for others who hold something of the former save.
    Event<> OnClear;

private:
    const std::string* Find(const std::string& key) override;
    void Set(const std::string& key, std::string value) override;
    void VersionFix();

    core::FastFormat setRecordFF{"UPDATE 'Player' SET Value = '{1}' WHERE Key = '{0}'; INSERT INTO 'Player' (Key, Value) SELECT '{0}', '{1}' WHERE changes() = 0;"};
    core::FastFormat deleteRecordFF{"DELETE FROM 'Player' WHERE Key = '{0}';"};
    std::unordered_map<std::string, std::string> dictionary;
    bool isLoaded = false;
};

}
