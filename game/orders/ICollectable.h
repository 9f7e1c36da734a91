#pragma once
#include "engine/base/DateTime.h"
#include "game/core/pools/PoolableObject.h"
#include "game/core/timers/ITimerManager.h"
#include "game/player/items/Ingredient.h"

namespace config { class CollectableModel; }
namespace player { class ContainerModel; }

// Orders: something in the world asks for goods, may need time to work with them, and gives something for them: a trader who swaps, a broken radio, the
// lift before each night. What players are led to are tasks, see quests/.
// CollectableManager has them all. Windows and things use the interfaces in this file.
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
    // Its number in its family.
    virtual int GetLevel() const = 0;
    // The family of orders to which it belongs.
    virtual int GetBase() const = 0;
    // How often it can be filled.
    virtual int RepeatCount() const = 0;
    // Its weight when the next one is drawn.
    virtual int Mass() const = 0;
    // Whether more can be put in than it asks for.
    virtual bool IsOverflow() const = 0;
    // Whether items can be taken out, until the work begins.
    virtual bool IsTake() const = 0;
    // How long it is offered; 0: for ever.
    virtual TimeSpan GetLifeTime() const = 0;
    // How long the work takes; 0: there is none, and it can be completed at once.
    virtual TimeSpan GetProcessTime() const = 0;
    virtual const std::vector<std::unique_ptr<ICollectableAction>>& GetActions() const = 0;
    // What the order asks for. Cell i of its container takes line i.
    virtual const std::vector<player::Ingredient>& GetReceipt() const = 0;
    // Its entry in the game's data, with its texts and its picture.
    virtual const config::CollectableModel& GetData() const = 0;
};

// The items that an order has got. CollectableContainer implements it, with the rules of the cells.
struct ICollectableContainer
{
    virtual ~ICollectableContainer() = default;
    virtual const Guid& GetUuid() const = 0;
    virtual player::ContainerModel& GetContainer() = 0;
    // Whether it has all that the order asks for.
    virtual bool IsComplete() const = 0;
    // Whether it is empty.
    virtual bool IsClear() const = 0;
    // Destroys all items in it.
    virtual void Clear() = 0;
    // Removes what the order asked for.
    virtual void SpendReceipt() = 0;
};

// Who asks, for the order's window. It is set by whoever opens that.
class CollectableView
{
public:
    // The pool id of the model that turns in the window; may be empty.
    std::string PrewiewPrefabName;
    const Ref<core::PoolableObject>& GetPoolableObject() const { return _pollObject; }
    void SetPoolableObject(Ref<core::PoolableObject> value) { _pollObject = value; }

private:
    Ref<core::PoolableObject> _pollObject;
};

// One order. When another takes its place, that one has the same Guid and container, and references to the former one become none.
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
    // How long the work takes, and how long the order is offered. None when there is no limit, and when the time is over.
    virtual Ref<core::ITimer> GetProcessTimer() const = 0;
    virtual Ref<core::ITimer> GetLifeTimer() const = 0;

    // Offers the order. Does nothing when it was offered before.
    virtual void Start() = 0;
    // Begins the work.
    virtual void Process() = 0;
    // Gives the player the rewards, and removes what the order asked for. It can be filled again when repeats are left.
    virtual void Complete() = 0;
};

// The argument of the order's window.
struct CollectableConfig
{
    Ref<ICollectable> Collectable;
    int BaseId = 0;                                      // the family of the order
};

// What the order still needs.
std::vector<player::Ingredient> MissingItems(const ICollectable& order);

}
