#pragma once
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/core/timers/ITimerManager.h"
#include "game/interaction/ThingElements.h"

namespace player { struct Loot; }

namespace things {

// The trolley's container, its texts, and the loot list from which it is refilled. The container grows by single cells.
struct OldMineCartInteractionModelElement : interaction::ContainerInteractionModelElement
{
    static constexpr int OLD_MINE_CONTAINER_INIT_SIZE = 1;
    OldMineCartInteractionModelElement(const Guid& uuid, int maxSize, const std::string& titleKey, std::string timerKey, std::string timerStopKey, std::string lootAlias);

    const int ContainerMaxSize;
    const std::string DescriptionTimerKey, DescriptionTimerStop, RefillableLootAlias;
};

// The trolley's events, for its window.
struct RefillableLootEvents : Mortal
{
    Event<bool> TimerUpdated;                            // its timer started, or stopped
};

struct RefillableLootConfig
{
    Ref<core::ITimer> Timer;                             // until something is added; may be none
    Ref<RefillableLootEvents> Events;
    Handler<> OnLootFinish = {};                                 // called first when the window is hidden
    Ref<player::ContainerModel> Container;
    std::string Name, Description;                               // keys of texts, as are the next two
    std::string TimerDescription, DescriptionTimerStop;          // shown beside the timer, while it runs and while it doesn't
    std::string RefillableLootAlias;                             // the loot list from which it is filled
};

// The trolley of the mine. From its first opening on it is refilled, by a server's time, also while the player is away. It isn't refilled while it is full,
// nor until a server has told the time. The player can only put back items that are in it already.
class RefillableContainerInteractionController : public actors::ContainerInteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

    int ItemsAmountInContainer() const;
    float FilledShare() const;                           // 0…1
    bool HaveSpaceForItems() const;

protected:
    void OnLootingFinish() override;
    void Destroyed() override { Clear(); }

private:
    OldMineCartInteractionModelElement* Cart() const;
    std::string TimerName() const;
    void RunTimer(bool createTimerIfNull);
    void OnTimeSync();
    void SetupTimer(bool force);
    void StopTimer();
    void GenerateResources(int loops);
    std::vector<player::Loot> GetLoot(int rolls) const;
    void InstantiateResources(player::ContainerModel& container, const std::vector<player::Loot>& loot);
    void UpdateContainer();
    void KeepTime();
    void Clear();

    // ---- what may be put in
    void SetOpen(player::ContainerModel& container, bool value);
    bool RefuseContainer(player::ContainerModel&) { return false; }
    bool CanPutItemInCellCallback(const player::ItemAsset& item, int cell);

    float _fillPercent = 0;                              // how full it was when it was opened, 0…1
    bool isSorting = false;                              // it is being sorted or filled, and its changes don't count
    Ref<core::ITimer> _timerRefill;
    std::unique_ptr<RefillableLootEvents> _events;
};

}
