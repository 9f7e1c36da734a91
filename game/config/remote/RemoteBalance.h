#pragma once
#include "game/config/remote/RemoteParam.h"

namespace config {

// Which balance document is in force.
struct BalanceModel
{
    double Version = 0;
    std::string Config;                     // the document's address; in the default, the name of a resource
    std::shared_ptr<config::DataBase> DataBase; // what it holds

    // Refuses another major version: its documents are made for another game.
    bool Apply(const BalanceModel& source);
    bool operator==(const BalanceModel& other) const { return Version == other.Version && Config == other.Config; }
};
RECORD(BalanceModel, Version, Config)

// Besides the model it keeps the balance document itself on the device.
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
    // The document that the game was shipped with.
    static std::shared_ptr<DataBase> LoadDefaultDataBase(const std::string& path);
    void InitializeDefault() override;
    void OnBalanceLoad(const std::shared_ptr<DataBase>& data, const std::string& source, const ConfigResult& result, const ConfigHandler& onComplete);

    Uid _cachedBalanceUid{"balance.cfg"};
};

}
