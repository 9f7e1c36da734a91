/*
 * Follows the things of a dead player from a container to the body he leaves. The container is
 * filled and its UUID saved, then the pool gives out a body for that UUID, whose lid must offer
 * this very container. Swapping, looting and the return of the body to the pool come after that,
 * as each step builds on what the one before has left.
 */
#include "game/actors/body/AnimatorController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/core/pools/PoolsManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/containers/IItemsRepository.h"
#include "tests/game/player/Held.h"
#include "tests/game/player/Life.h"

namespace actors {

using player::ContainerModel;
using player::ContainerType;

// The body that a dead player leaves.
class PlayerBody : public player::Life
{
protected:
    static Ref<core::PoolableObject> Take(const core::IPoolIdentifier& id) { return The<core::PoolsManager>().GetPool<core::CompositeObjectPool>()->Pop(id, {2, 0, 0}, {}); }
    static const core::PrefabPresets& Presets() { return *core::Game().Presets().PrefabPresets; }
};

TEST_F(PlayerBody, KeepsWhatHeHadUntilSomebodyTakesItAll)
{
    constexpr int Log = 20040, Axe = 30010;
    Embody().PObject()->Release();
    ContainerModel &things = Player().Inventory().PermanentRepository().AddContainer<ContainerModel>(3, ContainerType::Corp), &pockets = Player().Inventory().Pockets();
    // Whatever the pockets held before would upset the contents compared below.
    for (int cell = 0; cell < pockets.Size(); cell++)
        pockets.DestroyItem(cell);
    auto put = [](ContainerModel& into, int cell, int item, int count) { into.InstantiateItem(cell, *Items().Items().at(item), count); };
    put(things, 0, Log, 7);
    put(things, 1, Axe, 1);
    put(pockets, 0, Log, 2);
    put(pockets, 1, Axe, 1);
    Data().SetString(PP::PLAYER_CORP_UUID, things.UUID().ToText());

    Ref<core::PoolableObject> body = Take(Presets().GetPlayerCorpPoolId(core::Game().PlayerGender(), things.UUID().ToText()));
    EXPECT_TRUE(body.Object().GetInChildren<AnimatorController>()->IsDead());
    Ref<ContainerInteractionControllerBase> lid = body.Object().GetInChildren<ContainerInteractionControllerBase>();
    ASSERT_TRUE(lid && lid->IsSelectable());
    EXPECT_EQ(lid->Container(), Ref<ContainerModel>(things));

    // The 2 logs join the 7 to make 9 and leave pocket 0 empty. The two axes don't add up, so both
    // cells keep one, and the empty cell 2 mustn't accept the axe from the pocket.
    things.Swap(0, pockets, 0);
    things.Swap(1, pockets, 1);
    things.Swap(2, pockets, 1);
    EXPECT_EQ(Held(things), "20040x9 30010x1 ") << "only a stack comes back onto its rest";
    EXPECT_EQ(Held(pockets), "- 30010x1 ");

    // Finishing with loot left keeps the lid there. The same event after the last item is gone
    // must hide it and clear the saved UUID.
    lid->OnLootFinishEvent.Raise(things);
    EXPECT_TRUE(lid.Object().IsActive());
    things.DestroyItem(0);
    things.DestroyItem(1);
    lid->OnLootFinishEvent.Raise(things);
    EXPECT_FALSE(lid.Object().IsActive());
    EXPECT_EQ(Data().GetString(PP::PLAYER_CORP_UUID), "");

    body->Release();
    // The pool gives these looks to somebody alive next.
    Ref<core::PoolableObject> next = Take(Presets().GetMainPlayerPoolId(core::Game().PlayerGender()));
    EXPECT_FALSE(next.Object().GetInChildren<AnimatorController>()->IsDead());
}

}
