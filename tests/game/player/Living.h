/*
 * Starts and ends a whole game around one player, without a place to walk in. Begin loads the
 * managers under one scene object, binds them as dependencies, and then starts the player and the
 * session; Embody can add a body afterwards. End closes the session, writes the save, destroys the
 * scene and replaces the save managers, so that the next Begin reads the player anew. Begin and
 * End must alternate, since just one scene is remembered.
 */
#pragma once
#include "engine/window/Fingers.h"
#include "game/actors/PlayerController.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/core/settings/QualityManager.h"
#include "game/core/times/TimeManager.h"
#include "game/orders/CollectableManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/TimerManager.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Store.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationManager.h"
#include "tests/game/services/Told.h"

namespace player {

// A player with the game's own data and the save that lies in the data folder, but without places and windows. Benchmarks use it, too.
class Living
{
public:
    // Ends the game for users who haven't done so themselves; after an explicit End this does
    // nothing.
    ~Living() { End(); }

    static PlayerManager& Player() { return The<PlayerManager>(); }
    static ItemsDatabase& Items() { return The<ItemsDatabase>(); }
    static core::ITimerManager& Timers() { return The<core::ITimerManager>(); }

    // Sets up the game's layers, pools and messages, but no window.
    bool hasInterface = false;
    // Also sets up a purse, a market and offers.
    bool hasPurse = false;

    // Set hasInterface and hasPurse before calling this, as they are read just here.
    void Begin()
    {
        Forget();                                        // removes what other tests have left behind
        scene = LoadObjectsFrom(R"({ "name": "Game", "ItemsDatabase": { "source": "/data" },
            "GameEngine": { "presets": { "ColorPresets": "/presets/colors", "StringPresets": "/presets/strings", "MeshPresets": "/presets/meshes", "PrefabPresets": "/presets/templates", "ActionPresets": "/presets/actions" } },
            "QualityManager": {}, "Runner": {}, "PlayerManager": {}, "InputManager": {} })", "living");
        // Loaded beneath the scene, like the purse below, so that End destroys them together with
        // it.
        if (hasInterface)
            LoadObjectsFrom(R"({ "like": "/interface" })", "interface", scene);
        if (hasPurse)
            for (const char* part : {"/shop/store", "/shop/offers"})
                LoadObjects(part, scene);
        run::GameEngine::SetInstance(scene->Get<run::GameEngine>()); // another one may exist, made by The<GameEngine>()
        core::Dependency::CreateDependencies({scene->Get<run::GameEngine>(), scene->Get<core::QualityManager>(), scene->Get<ItemsDatabase>(), scene->Get<PlayerManager>(),
                                              scene->Get<core::InputManager>(), scene->GetInChildren<ui::UIManager>(), scene->GetInChildren<shop::Store>(), scene->GetInChildren<shop::OfferManager>()}, [] {
            core::Dependency::Bind<services::ToldService>("told");
            core::Dependency::Bind<core::TimeManager>("clock");
            core::Dependency::Bind<core::PrefsDataService>("preferences");
            // The shop, the offers and the interface are bound only if they were loaded above, so
            // a bare player has no such dependencies.
            if (Find<shop::Store>())
                core::Dependency::Bind<shop::Store>("purse");
            core::Dependency::Bind<core::QualityManager>("quality");
            core::Dependency::Bind<ItemsDatabase>("items");
            core::Dependency::Bind<save::TimerManager>("timers");
            core::Dependency::Bind<ResourceTrackingService>("resources");
            core::Dependency::Bind<run::GameEngine>("game");
            core::Dependency::Bind<PlayerManager>("player");
            core::Dependency::Bind<orders::CollectableManager>("orders");
            core::Dependency::Bind<core::InputManager>("input");
            if (Find<shop::OfferManager>())
                core::Dependency::Bind<shop::OfferManager>("offers");
            if (Find<ui::UIManager>())
                core::Dependency::Bind<ui::UIManager>("interface");
        });
        core::Dependency::Initialize();
        core::Game().SelfRegisterRunner(scene->Get<run::Runner>());
        // Comes after Initialize, when the dependencies are bound, and before the orders are
        // restored and the session begins.
        Player().InitPlayerData();
        Player().OnRun();
        The<orders::CollectableManager>().Restore();
        The<run::GameEngine>().BeginGameSession();
    }
    // Makes the player's body, outside of any place.
    actors::PlayerController& Embody()
    {
        // Needs a running game: both the presets and the gender are taken from it, and the copies
        // are placed under its scene.
        const core::PrefabPresets& presets = *core::Game().Presets().PrefabPresets;
        Copy(presets.PropsPoolPrefab(), scene);
        core::CompositeObjectPool& people = *Copy(presets.CharacterPoolPrefab(), scene).Object().Get<core::CompositeObjectPool>();
        // The gender picks the pool, so it must be settled before this call.
        people.Pop(presets.GetMainPlayerPoolId(core::Game().PlayerGender()), {}, {}, true, scene);
        // The pointer is followed without a check, so the body taken from the pool must have given
        // the player its controller by now.
        return *Player().Controller();
    }
    void End()
    {
        // Lets End be called twice, or before the first Begin, as fixtures and the destructor do.
        if (!scene)
            return;
        Player().OnGameSessionEnd();
        // Writes what is still waiting to be saved, including what the end of the session has
        // changed. It has to happen before the managers are replaced below.
        The<save::DataBaseManager>().OnLateUpdate();
        // The member is cleared before the destruction starts, so nothing that runs meanwhile
        // finds a half-destroyed scene here.
        DestroyNow(*std::exchange(scene, nullptr));
        SetDragThreshold(threshold);                     // since the input has changed it
        RunFrame(0);
        Forget();
        // New managers hold nothing of the old game, so what a later Begin finds must come from
        // the save itself.
        save::DataBaseManager::SetInstance(std::make_unique<save::DataBaseManager>());
        save::PlayerDataDb::SetInstance(std::make_unique<save::PlayerDataDb>());
    }

private:
    // Clears global instances that may point into a destroyed scene. It leaves the save managers
    // alone, so Begin keeps using the save that was opened before it.
    static void Forget()
    {
        core::Dependency::CreateDependencies({}, [] {});
        ItemsDatabase::SetInstance(nullptr);
        run::GameEngine::SetInstance(nullptr);
        core::TimeManager::SetInstance(nullptr);
        ui::NotificationManager::SetInstance(nullptr);
    }

    // The root of all that Begin loads, and the sign that a game is running: null before Begin and
    // after End.
    SceneObject* scene = nullptr;
    // Read when the object is made, before Begin can load the input that changes it.
    int threshold = DragThreshold();
};

}
