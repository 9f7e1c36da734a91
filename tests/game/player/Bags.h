/*
 * Sets up a data folder of its own, loads the item data and engine objects, and keeps an inventory
 * over a real save. The items must be loaded before the first inventory, and the save must be
 * connected before an inventory reads it. The destructor goes the other way and puts the former
 * data folder back.
 */
#pragma once
#include "engine/storage/Files.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include <filesystem>

// The player's things over a real save and the game's own data, without the rest of the game. Benchmarks use them, too.
class Bags
{
public:
    explicit Bags(const std::string& folder) : folder(folder), former(DataFolder().Path())
    {
        // Leftovers of a run that broke off would otherwise be loaded as a saved game.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        SetDataFolder(folder);
        scene = LoadObjectsFrom(R"({ "name": "Game", "ItemsDatabase": { "source": "/data" }, "GameEngine": {} })", "bags");
        Restart();
    }
    ~Bags()
    {
        // The inventory goes first, while the items and the save that it uses are still there.
        inventory = nullptr;
        DestroyNow(*scene);
        player::ItemsDatabase::SetInstance(nullptr);
        run::GameEngine::SetInstance(nullptr);
        CloseSave();
        SetDataFolder(former);
        std::filesystem::remove_all(folder);
    }

    player::Inventory& Inventory() { return *inventory; }
    player::ContainerModel& Pockets() { return inventory->Pockets(); }
    player::Equipment& Equipment() { return inventory->Equipment(); }
    save::DataBaseManager& Save() { return The<save::DataBaseManager>(); }
    static const player::ItemAsset& Asset(int id) { return *The<player::ItemsDatabase>().Items().at(id); }

    // Starts another run with the saved game.
    void Continue()
    {
        // Pending changes have to be in the save before the new inventory reads it.
        Save().OnLateUpdate();
        inventory = std::make_unique<player::Inventory>();
        inventory->Init();
    }
    // Ends the game, and starts it again.
    void Restart()
    {
        inventory = nullptr;
        CloseSave();
        Save().DBConnection();
        Continue();
    }

private:
    static void CloseSave()
    {
        // Replacing the instances lets go of the old ones. The new manager isn't connected until
        // Restart asks for it.
        save::DataBaseManager::SetInstance(std::make_unique<save::DataBaseManager>());
        save::PlayerDataDb::SetInstance(std::make_unique<save::PlayerDataDb>());
    }

    std::string folder, former;
    SceneObject* scene;
    std::unique_ptr<player::Inventory> inventory;
};
