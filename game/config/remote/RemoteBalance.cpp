/*
 * Keeps a small model with version and address together with the document it points to, which has
 * its own file on the device. A new model goes through Apply first. Process then loads the
 * document, and OnBalanceLoad puts it into Current and stores its text for the next start.
 */
#include "game/config/remote/RemoteBalance.h"

namespace config {

bool BalanceModel::Apply(const BalanceModel& source)
{
    // Just the whole part counts: with 3.00 here, 3.75 is taken over, while 4.00 is refused and
    // changes nothing.
    if (std::floor(source.Version) != std::floor(Version))
        return false;
    Version = source.Version;
    Config = source.Config;
    return true;
}

std::shared_ptr<DataBase> RemoteBalance::LoadDefaultDataBase(const std::string& path)
{
    return RemoteConfigHelper::TryConvert<DataBase>(RemoteConfigHelper::DefaultText(path));
}

void RemoteBalance::InitializeDefault()
{
    BaseData::InitializeDefault();
    Current->DataBase = LoadDefaultDataBase(Current->Config);
}
void RemoteBalance::Initialize(KeyTypes keyType, const std::string& value)
{
    // Comes first because a stored model of another major version ends in Clear, which also
    // deletes the cached document read below.
    BaseData::Initialize(keyType, value);
    if (std::optional<std::string> cached = SyncFileProvider().Load(_cachedBalanceUid))
        if (auto data = RemoteConfigHelper::TryConvert<DataBase>(*cached))
            Current->DataBase = data;
}

void RemoteBalance::Apply(const std::string& value, const BalanceModel& data)
{
    if (Current->Apply(data))
        BaseData::Apply(value, data);
    else
        Clear({});
}

void RemoteBalance::Clear(ConfigHandler onComplete)
{
    SyncFileProvider().Delete(_cachedBalanceUid);
    BaseData::Clear(onComplete);
}

void RemoteBalance::Process(ConfigHandler onComplete)
{
    BaseData::Process({});
    // A newer model changes Current in place and Clear replaces it, so both the fields and the
    // pointer are compared.
    RemoteConfigHelper::TryLoad<DataBase>({Current->Config}, {this, [this, onComplete, asked = *Current, from = Current](
        const std::shared_ptr<DataBase>& data, const std::string& source, const ConfigResult& result) {
        // The parameter may have changed while the document was loading.
        if (from == Current && asked == *Current)
            OnBalanceLoad(data, source, result, onComplete);
        else
            onComplete(result);
    }});
}
void RemoteBalance::OnBalanceLoad(const std::shared_ptr<DataBase>& data, const std::string& source, const ConfigResult& result, const ConfigHandler& onComplete)
{
    if (!data)
        return onComplete(result);
    Current->DataBase = data;
    SyncFileProvider().Save(_cachedBalanceUid, source);
    onComplete({ConfigStatus::Success, "Save success"});
}

}
