#pragma once
#include "game/core/IInitializable.h"
#include "game/save/SaveProviders.h"

namespace save {

// Starts the first run, with the save of the device or with one from elsewhere that has come further.
class SaveManager : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    void DeleteSave() {}

private:
    void OnSaveEnable(bool) {}
    void OnReadComplete(const GameSaveInfo& cloud);
    void CompareAtStart(const GameSaveInfo& local, const GameSaveInfo& cloud);
    void CompareInPlay(const GameSaveInfo& local, const GameSaveInfo& cloud);
    void Choose(const GameSaveInfo& local, const GameSaveInfo& cloud, Handler<bool> onSelect);
    void StartWith(bool localSelected);
    void GoOnWith(bool localSelected);
    bool TakeOver();

    Handler<> _onInitialize;
    GameSaveInfo chosen;                                 // from elsewhere, while the player decides
};

}
