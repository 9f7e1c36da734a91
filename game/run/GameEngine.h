#pragma once
#include "game/core/CurrentGame.h"
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"

namespace home { class BunkerManager; }

namespace run {

class RemoteFixDatabase;

// The game's centre: what lives as long as the game, what is there once at a time, and where a run begins and ends.
// A run lasts from the start, or from a new game, to the next one; its session begins when the player enters a place.
class GameEngine : public core::MBSingleton<GameEngine>, public core::CurrentGame, public core::IInitializable
{
public:
    ~GameEngine() override;
    void Initialize(Handler<> onInitialize) override;

    // ---- a run
    // Counts it, and says whether it is the first of this save. `clearData`: another save lies there now.
    bool OnRun(bool clearData);
    void OnFirstRun();
    void InitGlobals();
    void BeginGameSession();
    void EndGameSession();
    // The lift of this run; none before its first session.
    Ref<home::BunkerManager> BunkerManager() const;
    // Ends this run, and begins another one with whatever save is there.
    void StartNewGame();

    // ---- the save
    // Takes a save made elsewhere, and begins anew with it. When it can't be read, all goes on as it is, and this gives false.
    bool OnLoadGameData(std::string_view data);
    // Forgets the player, as on a new device. A new game has to follow.
    void ClearDataBase();
    // The save and the preferences. What was fetched from afar stays.
    static void DeleteSavedData();

    // ---- what else others may call
    static std::string_view ApplicationVersion();
    MainDependencyProvider& Dependency() { return *this; }

private:
    void Quitting() override;
    void InitGame();

    std::unique_ptr<RemoteFixDatabase> _fixDatabase;
    std::unique_ptr<home::BunkerManager> bunkerManager;
    bool _isGameInited = false;
};

}
