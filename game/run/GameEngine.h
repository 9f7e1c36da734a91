#pragma once
#include "game/core/CurrentGame.h"
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"

namespace home { class BunkerManager; }

namespace run {

class RemoteFixDatabase;

// The game's centre: it has what lives as long as the game, knows the objects of which there is one at a time, and begins and ends runs.
// A run lasts from the start, or from a new game, to the next one. Its session begins when the player enters the first place.
class GameEngine : public core::MBSingleton<GameEngine>, public core::CurrentGame, public core::IInitializable
{
public:
    ~GameEngine() override;
    void Initialize(Handler<> onInitialize) override;

    // ---- a run
    // Counts the run, and returns whether it is the first one of this save. `clearData`: another save has taken the place of the former one.
    bool OnRun(bool clearData);
    void OnFirstRun();
    void InitGlobals();
    void BeginGameSession();
    void EndGameSession();
    // The lift in this run; none before the first session.
    Ref<home::BunkerManager> BunkerManager() const;
    // Ends this run, and begins another one with the save that is there then.
    void StartNewGame();

    // ---- the save
    // Replaces the save by one that was made elsewhere, and begins a new run with it. False when that can't be read: then nothing happens.
    bool OnLoadGameData(std::string_view data);
    // Deletes all that the game knows of the player. A new game has to follow. Stands ready: nothing in the game uses it yet.
    void ClearDataBase();
    // Deletes the save and the preferences, but not the files that were downloaded.
    static void DeleteSavedData();

    // ---- others
    static std::string_view ApplicationVersion();
    MainDependencyProvider& Dependency() { return *this; }

private:
    void Quitting() override;
    void InitGame();

    std::unique_ptr<RemoteFixDatabase> _fixDatabase;
    std::unique_ptr<home::BunkerManager> bunkerManager;
};

}
