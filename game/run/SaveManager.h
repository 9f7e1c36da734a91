#pragma once
#include "game/core/IInitializable.h"
#include "game/run/SaveProviders.h"

namespace run {

// Starts the first run, with the device's own save, or with one from elsewhere that has more experience. The game itself sets no provider.
class SaveManager : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    void DeleteSave() {}
    // From now on saves are kept there, too. When there is one already, it may replace the present one.
    void SetProvider(std::unique_ptr<ISaveProvider> provider);

private:
    void OnSaveEnable(bool) {}
    void OnProviderReady(bool success);
    void OnReadComplete(const GameSaveInfo& cloud);
    void OnReadConflict(const GameSaveInfo& local, const GameSaveInfo& cloud, Handler<bool> onSelect);
    void Write(const std::string& dump);
    void OnWriteComplete(const GameSaveInfo& written);
    void OnWriteConflict(const GameSaveInfo& local, const GameSaveInfo& cloud, Handler<bool> onSelect);
    void CallBack() { std::exchange(_onInitialize, nullptr)(); }
    void CompareAtStart(const GameSaveInfo& local, const GameSaveInfo& cloud);
    void CompareInPlay(const GameSaveInfo& local, const GameSaveInfo& cloud);
    void Choose(const GameSaveInfo& local, const GameSaveInfo& cloud, Handler<bool> onSelect);
    void StartWith(bool localSelected);
    void GoOnWith(bool localSelected);
    bool TakeOver();

    Handler<> _onInitialize;
    std::unique_ptr<ISaveProvider> _provider;
    GameSaveInfo chosen;                                 // the save from elsewhere, while the player decides
};

}
