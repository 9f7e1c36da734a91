#pragma once
#include "engine/base/DateTime.h"
#include "game/core/pools/PoolableObject.h"
#include "game/core/timers/ITimerManager.h"
#include "game/player/items/Ingredient.h"

namespace config { class CollectableModel; }
namespace player { class ContainerModel; }

// Orders: something in the world asks for goods, may need time to work with them, and gives something for them: a trader who swaps, a broken radio, the
// lift before each night. What players are led to are tasks, see quests/.
// CollectableManager knows them all; windows and things see them as what stands in this file.
namespace orders {

struct ICollectableAction;

enum class CollectableStatus
{
    None,               // not offered yet
    Started,            // its cells can be filled
    Processed,          // the work goes on
    PendingComplete,    // the work is done; the player has to come for it
    Completed           // nothing more can be handed in
};

// What an order asks for and gives, as the game's data has it. All orders of a kind share one.
struct ICollectableModel
{
    virtual ~ICollectableModel() = default;
    virtual int GetId() const = 0;
    virtual int GetTier() const = 0;
    // Its place in its family.
    virtual int GetLevel() const = 0;
    // The family whose orders follow each other.
    virtual int GetBase() const = 0;
    // How often it can be filled.
    virtual int RepeatCount() const = 0;
    // Its weight when the next one is drawn.
    virtual int Mass() const = 0;
    // More than it asks for can be put in.
    virtual bool IsOverflow() const = 0;
    // What was put in can be taken out, until the work begins.
    virtual bool IsTake() const = 0;
    // How long it is offered; 0: for ever.
    virtual TimeSpan GetLifeTime() const = 0;
    // How long the work takes; 0: there is none, and it can be completed at once.
    virtual TimeSpan GetProcessTime() const = 0;
    virtual const std::vector<std::unique_ptr<ICollectableAction>>& GetActions() const = 0;
    // What it asks for. Line i is handed in through cell i.
    virtual const std::vector<player::Ingredient>& GetReceipt() const = 0;
    // Its texts and its picture.
    virtual const config::CollectableModel& GetData() const = 0;
};

// What an order has got so far. The container that it is, CollectableContainer, has the rules of its cells.
struct ICollectableContainer
{
    virtual ~ICollectableContainer() = default;
    virtual const Guid& GetUuid() const = 0;
    virtual player::ContainerModel& GetContainer() = 0;
    // All that it asks for.
    virtual bool IsComplete() const = 0;
    // Nothing is in it.
    virtual bool IsClear() const = 0;
    // Destroys whatever is in it.
    virtual void Clear() = 0;
    // Takes what the order asked for.
    virtual void SpendReceipt() = 0;
};

// Who asks, as its window shows them. Whoever opens the window says so.
class CollectableView
{
public:
    // The pool id of what turns in the window; may be empty.
    std::string PrewiewPrefabName;
    const Ref<core::PoolableObject>& GetPoolableObject() const { return _pollObject; }
    void SetPoolableObject(Ref<core::PoolableObject> value) { _pollObject = value; }

private:
    Ref<core::PoolableObject> _pollObject;
};

// One order. It keeps its identity, and its container, when another takes its place; references to the former one are none from then on.
struct ICollectable
{
    virtual ~ICollectable() = default;
    virtual const Guid& GetUuid() const = 0;
    virtual CollectableStatus GetStatus() const = 0;
    // How often it can still be filled.
    virtual int GetRepeats() const = 0;
    virtual const ICollectableModel& GetModel() const = 0;
    virtual ICollectableContainer& GetContainer() const = 0;
    virtual CollectableView& GetView() = 0;
    // Both are none while there is nothing to wait for, and once it is over.
    virtual Ref<core::ITimer> GetProcessTimer() const = 0;
    virtual Ref<core::ITimer> GetLifeTimer() const = 0;

    // It is offered from now on. Does nothing when it was already.
    virtual void Start() = 0;
    // The work begins.
    virtual void Process() = 0;
    // The player gets what it gives, and it takes what it asked for. It can be filled again when repeats are left.
    virtual void Complete() = 0;
};

// Its window is opened with it.
struct CollectableConfig
{
    Ref<ICollectable> Collectable;
    int BaseId = 0;                                      // the family of the order
};

// What it has yet to get.
std::vector<player::Ingredient> StillTaken(const ICollectable& order);

}
