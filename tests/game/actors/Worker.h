/*
 * A fixture that puts a living player with a body on a flat piece of ground, for tests about
 * gathering and interacting. SetUp loads the ground, the pools and the navigation surface under
 * one object, and only then makes the body. Some helpers fill, count and empty the player's
 * inventory, and others put things around him and take them away. Strike sends a blow to a target
 * through its interaction controller, and Left reads what health remains.
 */
#pragma once
#include "engine/navigation/NavigationSurface.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/equipment/Equipment.h"
#include "tests/game/player/Life.h"

namespace actors {

// The player on level ground. He looks north. Things to gather can be put around him.
class Worker : public player::Life
{
protected:
    // Item ids, which Asset looks up with at(), so an id that the item table lacks fails there.
    static constexpr int Branch = 20010, Log = 20040, Axe = 30010, Pick = 30060, Cudgel = 30110, Bow = 30220, Arrow = 80001;

    Ref<PlayerController> body;

    void SetUp() override
    {
        Life::SetUp();
        // The ground box is centred at -0.5 and 1 high, so its top lies at height 0, and it
        // reaches 20 to each side of the middle.
        place = LoadObjectsFrom(R"({ "name": "Place", "StageManager": {}, "AutoWorkStageComponent": {}, "NavigationSurface": { "_layers": ["ground"] }, "children": [
            { "name": "Ground", "BoxCollider": { "_center": [0, -0.5, 0], "_size": [40, 1, 40] } }, { "like": "/effects" },
            { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": { "EnviropmentPoolObjectList": { "_objectMap": [ "/places/bunker:branch", "/places/bunker:log-tree", "/wilds/old-wood:iron-ore" ] } } }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {} } ] })", "work");
        // The surface can only be built once the ground is loaded, so this stays between loading
        // the place and making the body.
        place->Get<NavigationSurface>()->BuildNow();
        body = Embody();
    }
    void TearDown() override
    {
        // GiveButtons points the game at an object beneath the place. The pointer is cleared while
        // that object still exists, before the base fixture tears down.
        core::Game().InputManager = nullptr;
        Pass(0.1f);
        Life::TearDown();
    }
    static void Pass(float seconds) { Life::Pass(seconds, 0.02f); }
    // Adds the buttons of the screen.
    core::InputManager& GiveButtons()
    {
        core::Game().InputManager = LoadObjectsFrom(R"({ "name": "Input", "InputManager": {} })", "input", place)->Get<core::InputManager>();
        return *core::Game().InputManager;
    }

    // ---- the player's things
    static player::Inventory& Things() { return Player().Inventory(); }
    static const player::ItemAsset& Asset(int id) { return *Items().Items().at(id); }
    static std::vector<player::ItemPtr> Carried(int id)
    {
        return Things().FindItems([id](const player::InventoryItem& item) { return item.ItemAsset().GetId() == id; }, std::array{save::ContainerType::PlayerProperty});
    }
    // Room is required: the call must answer 0, the same answer on which FillBags goes on. The
    // item returned is the first one carried with this id, which may be a stack he had before.
    static player::ItemPtr Give(int id, int count = 1)
    {
        EXPECT_EQ(Things().InstantiateItem(Asset(id), count, 1, false), 0);
        return Carried(id).front();
    }
    // Gives him a weapon into his hand; 0: empty hands.
    static void Arm(int weapon)
    {
        // The slot can hold an empty item, so emptiness is what is asked. The former weapon is
        // emptied before the new one is created.
        if (player::ItemPtr former = Things().Equipment()[player::EquipmentSlot::Weapon]; !former->IsEmpty())
            former->SetAmount(0);
        if (weapon)
            Things().InstantiateItem(Asset(weapon), 1, 1, true);
    }
    // Adds up the amounts of all stacks, not their number: stacks of 20 and 5 give 25.
    static int Count(int id)
    {
        int count = 0;
        for (const player::ItemPtr& item : Carried(id))
            count += item->Amount();
        return count;
    }
    static void FillBags()
    {
        while (Things().InstantiateItem(Asset(20060), 20, 1, false) == 0) {}
    }

    // ---- things around him
    struct Thing { const char* name; Vector3 at; };
    // Puts a thing there that Worker.cpp knows by its name, or a plant. "Nothing" puts none.
    Ref<SceneObject> Put(const Thing& thing);
    // What came from a pool goes back to it, and anything else is destroyed. A null thing, such as
    // Put returns for "Nothing", is ignored.
    static void TakeAway(const Ref<SceneObject>& thing)
    {
        if (const Ref<core::PoolableObject> plant = thing ? thing->Get<core::PoolableObject>() : nullptr)
            plant->Release();
        else if (thing)
            DestroyNow(*thing);
    }

    Ref<PlayerTargetResource> Plant(const std::string& name, Vector3 at)
    {
        auto copy = The<core::PoolsManager>().GetPool<core::EnviropmentPool>()->Pop(core::StringPoolIdentifier(name), at, {});
        // The plant gets one frame after leaving the pool before its target is looked up.
        RunFrame(0.02f);
        return copy.Object().GetInChildren<PlayerTargetResource>(true);
    }
    static core::PoolableObject& NodeOf(const Ref<PlayerTargetResource>& target) { return *target->PObject(); }
    static int Left(const Ref<PlayerTargetResource>& target) { return target->DamageableInteractionController()->DamageableElement()->Health().CurrentValue(); }
    // The tool type is Axe whatever he has in his hand. A crit element is added when a value is
    // given, even 0; without a value there is none at all.
    void Strike(const Ref<PlayerTargetResource>& target, int power, std::optional<float> crit = {}, interaction::ActorType who = interaction::ActorType::MainPlayer)
    {
        interaction::BaseInteractionInfo info(body, "", target);
        info.AddElement(interaction::WorkInteractionInfoElement{power, player::ToolType::Axe});
        info.AddElement(interaction::ActorTypeInfoElement{.Type = who, .ActorController = body});
        if (crit)
            info.AddElement(interaction::CritInfoElement{*crit});
        target->InteractionController()->Interact(info);
    }
};

}
