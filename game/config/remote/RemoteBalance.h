#pragma once
#include "game/config/remote/RemoteParam.h"

namespace config {

// The balance document that the game uses.
struct BalanceModel
{
    double Version = 0;
    std::string Config;                     // the document's address; in the default, the name of a resource
    std::shared_ptr<config::DataBase> DataBase; // its contents

    // False for another major version, whose documents this game can't use.
    bool Apply(const BalanceModel& source);
    bool operator==(const BalanceModel& other) const { return Version == other.Version && Config == other.Config; }
};
RECORD(BalanceModel, Version, Config)

// Also stores the balance document itself on the device.
class RemoteBalance : public BaseData<BalanceModel>
{
public:
    using BaseData::BaseData;
    void Initialize(KeyTypes keyType, const std::string& value) override;
    void Apply(const std::string& value, const BalanceModel& data) override;
    // Loads the document, too.
    void Process(ConfigHandler onComplete) override;
    void Clear(ConfigHandler onComplete) override;

private:
    // Reads the document that the game was shipped with.
    static std::shared_ptr<DataBase> LoadDefaultDataBase(const std::string& path);
    void InitializeDefault() override;
    void OnBalanceLoad(const std::shared_ptr<DataBase>& data, const std::string& source, const ConfigResult& result, const ConfigHandler& onComplete);

    Uid _cachedBalanceUid{"balance.cfg"};
};

}
