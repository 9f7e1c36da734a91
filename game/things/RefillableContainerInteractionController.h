#pragma once
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/core/timers/ITimerManager.h"
#include "game/interaction/ThingElements.h"

namespace player { struct Loot; }

namespace things {

// What is to be said about the trolley, and what comes up in it. Its container grows cell by cell.
struct OldMineCartInteractionModelElement : interaction::ContainerInteractionModelElement
{
    static constexpr int OLD_MINE_CONTAINER_INIT_SIZE = 1;
    OldMineCartInteractionModelElement(const Guid& uuid, int maxSize, const std::string& titleKey, std::string timerKey, std::string timerStopKey, std::string lootAlias);

    const int ContainerMaxSize;
    const std::string DescriptionTimerKey, DescriptionTimerStop, RefillableLootAlias;
};

// What the trolley tells.
struct RefillableLootEvents : Mortal
{
    Event<bool> TimerUpdated;                            // its timer started, or stopped
};

struct RefillableLootConfig
{
    Ref<core::ITimer> Timer;                             // until it is full again; may be none
    Ref<RefillableLootEvents> Events;
    Handler<> OnLootFinish = {};                                 // each time when the window hides, first of all
    Ref<player::ContainerModel> Container;
    std::string Name, Description;                               // keys, as the next ones
    std::string TimerDescription, DescriptionTimerStop;          // beside the timer, while it runs and while it stands
    std::string RefillableLootAlias;                             // the loot list from which it is filled
};

// The trolley of the mine. From its first opening on it fills by itself, by the time of a server, also while nobody is there. Until
// one has told the time, and once it is full, it waits. One can put back only what lies there already.
class RefillableContainerInteractionController : public actors::ContainerInteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

    int ItemsAmountInContainer() const;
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

    float _fillPercent = 0;                              // when it was opened
    bool isSorting = false;                              // or being filled: no moment in between counts
    Ref<core::ITimer> _timerRefill;
    std::unique_ptr<RefillableLootEvents> _events;
};

}
