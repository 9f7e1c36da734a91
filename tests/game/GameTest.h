#pragma once
#include "engine/frame/Task.h"
#include "engine/input/Device.h"
#include "engine/input/Input.h"
#include "engine/window/Fingers.h"
#include "game/config/files/FileLoader.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/input/InputManager.h"
#include "game/core/times/TimeManager.h"
#include "game/home/HomeStageManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/StageManager.h"
#include "tests/game/save/SaveTest.h"
#include <chrono>
#include <thread>

// The whole game, from its first scene on, with a save of its own.
class GameTest : public SaveTest
{
protected:
    using PP = save::PP;

    SceneObject* game = nullptr;
    std::vector<int> loaded, unloaded, activated;                // numbers of places (StageIDs), in the order of the events
    Mortal listener;
    int threshold = DragThreshold();

    // Starts the game, and waits for the start window.
    void Launch()
    {
        game = LoadObjects("/main");
        Wait([] { return bool(Runner()); });
        Runner()->StageLoadedEvent.Add({&listener, [&](core::StageIDs stage) { loaded.push_back(int(stage)); }});
        Runner()->StageUnloadedEvent.Add({&listener, [&](int stage) { unloaded.push_back(stage); }});
        Runner()->StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager> stage) { activated.push_back(stage->StageID()); }});
        Wait([&] { return !Runner()->IsRunning() && bool(ui::WindowsManager::GetCurrentWindow()); });
    }
    // Goes on from the start window into the first place.
    void Enter()
    {
        ui::WindowsManager::Unload();
        Runner()->StartGame();
        Arrive(activated.size() + 1);
        // A new player comes up with the lift, and can't act before.
        Wait([] { return !core::Game().GetStage<home::HomeStageManagerBase>() || core::Game().InputManager->IsGameInputEnable(); });
    }
    void End()
    {
        ui::WindowsManager::Unload();
        for (const Ref<SceneObject>& root : Roots())
            if (root) DestroyNow(*root);
        RunFrame(0.02f);
        run::GameEngine::SetInstance(nullptr);
        player::ItemsDatabase::SetInstance(nullptr);
        core::TimeManager::SetInstance(nullptr);
        core::ConnectionManager::SetInstance(nullptr);
        ui::NotificationManager::SetInstance(nullptr);
        config::LoadQueue::SetInstance(nullptr);
        core::Dependency::CreateDependencies({}, [] {});
        SetDragThreshold(threshold);
        SetTouchesOn(true);
        ThisDevice() = {};
        Save().Wake();
        Player().Clear();
        loaded.clear(), unloaded.clear(), activated.clear();
    }
    void SetUp() override
    {
        SaveTest::SetUp();
        End(); // removes what other tests have left behind
    }
    void TearDown() override
    {
        End();
        SaveTest::TearDown();
    }

    static run::GameEngine& Engine() { return The<run::GameEngine>(); }
    static Ref<run::Runner> Runner() { return core::Dependency::Get<run::Runner>(); }
    static save::PlayerDataDb& Player() { return The<save::PlayerDataDb>(); }
    // The window on top if it is of that type, else none.
    template<class View> static Ref<View> Top()
    {
        Ref<ui::IWindowController> top = ui::WindowsManager::GetCurrentWindow();
        return top ? top->GetView().Get<View>() : nullptr;
    }

    static void Pass(float seconds) { for (float t = 0; t < seconds; t += 0.05f) RunFrame(0.05f); }
    // Runs frames until the condition is true. Game time mustn't run far ahead of other threads, which read files and find ways, nor of the network: so it waits for them.
    template<class F> static void Wait(F condition)
    {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        for (int frame = 0; !condition(); frame++)
        {
            ASSERT_LT(std::chrono::steady_clock::now(), end);
            RunFrame(0.05f);
            WaitForWorkers();
            if (frame > 400)
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    // Waits until `number` places have been activated since Launch.
    void Arrive(size_t number) { Wait([&] { return activated.size() >= number; }); RunFrame(0.05f); }
    // Waits until another run has begun and shows its start window.
    static void NewRun()
    {
        Wait([] { return Runner()->IsRunning(); });
        Wait([] { return !Runner()->IsRunning(); });
    }

private:
    static std::vector<Ref<SceneObject>> Roots()
    {
        std::vector<Ref<SceneObject>> roots;
        for (const Ref<Component>& each : FindAll<Component>())
        {
            SceneObject* root = &each.Object();
            while (root->Parent()) root = root->Parent();
            roots.push_back(*root);
        }
        return roots;
    }
};

// A new player who has just come home. It is morning, so that no new day begins during the test: home's plants would grow again.
class HomeTest : public GameTest
{
protected:
    void SetUp() override
    {
        GameTest::SetUp();
        SetDeviceTime(DateTime::Of(2031, 4, 5, 10));
        Launch();
        Enter();
    }
    void TearDown() override
    {
        SetDeviceTime({});
        GameTest::TearDown();
    }
};
