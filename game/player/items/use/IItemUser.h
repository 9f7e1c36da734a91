#pragma once
#include "game/actors/ActorActionInfo.h"
#include "game/player/items/ItemKinds.h"
#include "game/player/numbers/ActorModels.h"

namespace actors { class ActorAction; }

namespace player {

class InventoryItem;
class ItemAsset;

// What somebody does while using a thing.
enum class UseKind { Consume, Install, Transmute };
struct UseRequest
{
    UseKind Kind;
    actors::ActorActionInfo Info;
    WorkAnimationType Animation;
    InventoryItem& Item;
    const ItemAsset* Target = nullptr;                      // what a bottle turns into
};

// Who uses items, and what their use asks of rooms that know more. The service that is one is the player; tests bind their own.
// What it doesn't override isn't there yet: nobody moves while using things, stands in water, or follows what is used.
struct IItemUser : IActorAttributesProvider, IActorPropertiesProvider
{
    // ---- the stack, and the bags
    virtual void TakeOne(InventoryItem& item) = 0;
    // A new and whole one; lost when there is no room for it.
    virtual void Give(const ItemAsset& item) = 0;

    // ---- the body
    virtual void Heal(int amount, InventoryItem&) { Attributes().GetAttribute<HealthAttributive>(ActorAttributeType::Health)->ChangeCurrentValue(amount); }
    // Of a place where bottles can be filled.
    virtual bool IsInWater() const { return false; }
    // Nothing would get better by it.
    virtual void OnItemNotNeeded() {}
    virtual std::shared_ptr<actors::ActorAction> MakeAction(const UseRequest&) { return nullptr; }
    virtual void StartAction(std::shared_ptr<actors::ActorAction>) {}

    // ---- the journal of quests
    virtual void OnItemUsed(int /*itemId*/) {}
};

}
