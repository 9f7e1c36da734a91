/*
 * Counts what a running quest allocates and searches for in quiet frames, and times the question
 * whether a quest can begin, put to the whole chain. The steps depend on their order: the wood is
 * planted, the game window opened, and then a quest is started that finds its tree there. Only
 * after that are there arrows and marks to count. The functions share the quests through
 * core::Game(), and these are let go before the wood is destroyed.
 */
#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/picture/Camera.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/places/GeneralStageManager.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/widgets/UIArrowTargert.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/world/land/PrefabScatterer.h"
#include "tests/game/player/Living.h"

using namespace quests;

static constexpr int Nodes = 500;
static void Frame() { RunFrame(1 / 60.f); }
// Goes through core::Game().Quests, so it can be called only after Follow() has made the quests
// and before they are set to null at the end.
static QuestsManager& Manager() { return *core::Game().Quests->Quests; }

// Makes a wood full of everything that tasks lead to. The nearest thing is a tree.
static SceneObject& Plant()
{
    SceneObject& wood = *LoadObjectsFrom(R"({ "name": "Wood", "EnviropmentManager": {}, "AutoWorkStageComponent": {}, "GeneralStageManager": { "_stageType": "Forest" }, "children": [
        { "name": "Camera", "position": [0, 10, -20], "angles": [25, 0, 0], "Camera": {} }, { "like": "/marks" },
        { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": { "EnviropmentPoolObjectList": { "_objectMap": ["/wood:log-tree", "/wood:branch", "/wood:stones", "/wood:berries", "/wood:boulder"] } } }, "PoolMonitor": {},
          "EnviropmentPoolWatchdog": {}, "PrefabScatterer": {} } ] })", "bench");
    const char* kinds[] = {"log-tree", "branch", "stones", "berries", "boulder"};
    // The things lie on a spiral, one radian apart and 0.06 further out each time. Number 0 is a
    // log-tree at distance 2, number 1 a branch at 2.06, and number 499 a boulder at about 31.9.
    // There are 100 of each kind.
    for (int i = 0; i < Nodes; i++)
        core::Game().Scatterer->Pool()->Pop(core::StringPoolIdentifier(kinds[i % 5]), Vector3{std::sin(float(i)), 0, std::cos(float(i))} * (2 + float(i) * 0.06f), {});
    return wood;
}
// Starts the task that leads to a tree, with the player before that.
static void Follow(actors::PlayerController& person)
{
    // Written before the next line makes the quests, so that they find it when they start.
    The<save::PlayerDataDb>().SetString(save::PP::QUESTS, "1");
    core::Game().Quests = std::make_shared<quests::QuestsProxy>(core::Game().Presets().PrefabPresets->QuestsManager());
    player::Living::Player().Inventory().InstantiateItem(*player::Living::Items().Items().at(30010), 1, 1, true);
    Manager().SetVisible(true);
    for (int i = 0; i < 60; i++) Frame();
    // The cast to a reference throws if the current quest is of another kind, so a wrong start
    // ends the benchmark here. The pointer cast below would give null instead for a target that
    // can't be worked on.
    auto& task = dynamic_cast<TrackPlayerTargetQBehaviour&>(*Manager().CurrentQuest->Behaviour());
    person.SetWorkSelection(dynamic_cast<actors::IWorkTarget*>(task.PlayerTrackingTarget.Get()));
    Frame();
}

static void CountPerFrame()
{
    // Four are expected: with three found this gives 1, with all of them 0. Without this check,
    // the zeros below could simply mean that nothing was shown.
    size_t marks = The<core::PoolsManager>().GetMonitor<core::DecalsPool>()->GetActiveObjects<core::Decal>().Copy().size();
    bench::Measure("arrows and marks that are missing", 0, "", 4 - double(marks + FindAll<QuestArrow>().size()));
    for (int i = 0; i < 600; i++) Frame();                       // until the text of the task has disappeared
    // Hiding and showing the quests brings on a new search at a known moment, so the 20 counted
    // frames start just after one.
    Manager().SetVisible(false);
    Manager().SetVisible(true);
    for (int i = 0; i < 4; i++) Frame();                         // until the search for the next task is over
    size_t before = bench::Allocations();
    // The counter goes on through the whole program, so only its growth during the 20 frames
    // matters.
    int searches = ui::UIArrowTargert::Searches();
    for (int i = 0; i < 20; i++) Frame();
    bench::Measure("20 frames between two walks", 0, "allocations", double(bench::Allocations() - before));
    bench::Measure("20 frames between two walks", 0, "searches for marked buttons", ui::UIArrowTargert::Searches() - searches);
}
// Measures the search for the next task when none can begin, since it otherwise ends at the first one that can.
static void MeasureWalk()
{
    // Gathered beforehand, inactive quests included, so that only the CanBegin calls are timed.
    std::vector<Ref<QuestBehaviour>> tasks = Manager().Object().GetAllInChildren<QuestBehaviour>(true);
    bench::Measure("a walk over the whole chain, 500 trees and stones around", 0.5, "ms", bench::Milliseconds([&] {
        for (const Ref<QuestBehaviour>& task : tasks)
            if (task) task->CanBegin();
    }, 51));
}

BENCH(quests)
{
    // Declared outside the block of the game, so the data folder is deleted after the game has
    // ended.
    bench::OwnSave save("quests");
    SetContentFolders({"content", "build/made", "benches/content"});
    SetDeviceTime(DateTime::Of(2031, 4, 5));
    {
        player::Living living;
        ui::Localization().Initialize({});
        living.hasInterface = true;
        living.Begin();
        actors::PlayerController& person = living.Embody();
        SceneObject& wood = Plant();
        ui::WindowsManager::Open<windows::GameWindowController>();
        Follow(person);
        CountPerFrame();
        MeasureWalk();
        // The windows go first, then the quests, and last the wood that holds their targets. The
        // game itself is still there during all of this.
        ui::WindowsManager::Unload();
        core::Game().Quests = nullptr;
        DestroyNow(wood);
    }
    SetDeviceTime({});
}
