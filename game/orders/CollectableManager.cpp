/*
 * Keeps the orders in a map by Guid and mirrors them in the save table. Looking up by Guid may
 * create an order or replace the present one; moving on to the next tier or drawing by weight also
 * ends in Replace. Orders are built by Make, which gives them OnCollectableUpdate as their way to
 * report changes, and from there listeners are told before the record is written. Initialize or
 * Reset has to run before an order is made or restored, because only Forget sets up the model
 * provider.
 */
#include "game/orders/CollectableManager.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/orders/Collectable.h"
#include "game/orders/ModelProvider.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/Ingredient.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/tables/CollectableDb.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace orders {

using save::CollectableDb;

CollectableManager::CollectableManager() = default;
// Defined here and not in the header, because unique_ptr needs the complete ModelProvider to
// destroy it.
CollectableManager::~CollectableManager() = default;

void CollectableManager::Initialize(Handler<> onInitialize)
{
    Forget();
    // At this point only the models are ready. The saved orders come with Restore or Reset.
    onInitialize();
}
void CollectableManager::Reset()
{
    Forget();
    Restore();
}
void CollectableManager::Forget()
{
    _collectables.clear();                               // before the models to which they refer
    _modelProvider = std::make_unique<ModelProvider>(The<player::ItemsDatabase>().Source().Collectables, ActionProvider());
}

// ---------------------------------------------------------------- the save

void CollectableManager::Restore()
{
    CollectableDb::GetRecords([this](const Guid& uuid, const Guid& container, int collectableId, int status, int repeats) {
        // An order already in memory wins over its record. The repeats come from the record and
        // not from the model, so those already used up stay used up.
        if (!_collectables.contains(uuid))
            _collectables[uuid] = Make(uuid, container, CollectableStatus(status), _modelProvider->GetAny(collectableId), repeats);
    });
}
// Adding and updating share this, so both pass the values in the same order: Guid, container, id,
// status, repeats. Restore reads them in that order too.
static void Write(void (*write)(const Guid&, const Guid&, int, int, int), const ICollectable& collectable)
{
    write(collectable.GetUuid(), collectable.GetContainer().GetUuid(), collectable.GetModel().GetId(), int(collectable.GetStatus()), collectable.GetRepeats());
}
void CollectableManager::OnCollectableUpdate(ICollectable& collectable)
{
    OnCollectableChange.Raise(collectable);
    // A listener may have put another order in its place.
    if (auto present = _collectables.find(collectable.GetUuid()); present == _collectables.end() || present->second.get() == &collectable)
        Write(CollectableDb::UpdateRecord, collectable);
}

// ---------------------------------------------------------------- new orders

std::shared_ptr<ICollectable> CollectableManager::Make(const Guid& uuid, const Guid& container, CollectableStatus status, const ICollectableModel& model, int repeats)
{
    return std::make_shared<Collectable>(uuid, container, status, model, repeats, Collectable::OnUpdate(this, &CollectableManager::OnCollectableUpdate));
}
// Sends the items to the player by mail, and tells him.
static void GiveBack(ICollectableContainer& container)
{
    // The list is taken before Clear, since the container can't name its items afterwards.
    const std::vector<player::ItemPtr> items = container.GetContainer().GetItems();
    container.Clear();
    std::vector<player::Ingredient> mailed;
    for (const player::ItemPtr& item : items)
    {
        core::Game().Inventory->Mail().AddResources(item->ItemAsset(), item->Amount());
        mailed.push_back({&item->ItemAsset(), item->Amount()});
    }
    // Replacing an order with nothing in it stays silent.
    if (!mailed.empty())
        ui::NotificationHelper::PushNewsUI("notify.ui.things_to_mail", ui::SpellList(player::SpellEach(mailed)));
}
Ref<ICollectable> CollectableManager::CreateCollectable(const Guid& guid, const ICollectableModel& model)
{
    // A new order gets a container Guid of its own and status None; starting it is left to the
    // caller.
    std::shared_ptr<ICollectable> made = Make(guid, Guid::New(), CollectableStatus::None, model, model.RepeatCount());
    _collectables[guid] = made;
    Write(CollectableDb::AddRecord, *made);
    return made.get();
}
Ref<ICollectable> CollectableManager::Replace(ICollectable& source, const ICollectableModel* target)
{
    if (!target)
        return source;
    // The replacement takes over the container's Guid, so what lies in it has to go to the player
    // first.
    GiveBack(source.GetContainer());
    std::shared_ptr<ICollectable> made = Make(source.GetUuid(), source.GetContainer().GetUuid(), CollectableStatus::None, *target, target->RepeatCount());
    Post([former = std::exchange(_collectables.at(made->GetUuid()), made)] {}); // keeps the former order for a while: one of its functions may be running
    // An update and not a new record, because the Guid stays the same.
    Write(CollectableDb::UpdateRecord, *made);
    // Callers have to go on with this order and let go of the source, which lives only until the
    // posted function is gone.
    return made.get();
}

// ---------------------------------------------------------------- finding orders

Ref<ICollectable> CollectableManager::GetCollectable(const Guid& guid, int collectableId)
{
    const ICollectableModel& model = _modelProvider->GetAny(collectableId);
    auto known = _collectables.find(guid);
    if (known == _collectables.end())
        return CreateCollectable(guid, model);
    // Say order 7 is present and 9 is asked for. If the data of 7 has a receipt, 7 is returned
    // unchanged; if not, 9 takes its place.
    return known->second->GetModel().GetData().receipt || known->second->GetModel().GetId() == collectableId ? known->second.get() : Replace(*known->second, &model);
}
Ref<ICollectable> CollectableManager::GetCollectable(int collectableId) const
{
    // Goes through the whole map, as the orders are keyed by Guid and not by id.
    for (const auto& [uuid, collectable] : _collectables)
        if (collectable->GetModel().GetId() == collectableId)
            return collectable.get();
    return nullptr;
}
Ref<ICollectable> CollectableManager::GetCollectable(const Guid& guid, int baseId, int level)
{
    // May be none when the family has no such level. Then baseId is used for the lookup, and the
    // order found is left as it is.
    const ICollectableModel* model = _modelProvider->GetByLevel(_modelProvider->GetAny(baseId), level);
    Ref<ICollectable> present = GetCollectable(guid, model ? model->GetId() : baseId);
    // Comparing addresses is enough, because all orders of a kind share one model. An order just
    // made above already has the right one and isn't replaced again.
    return !model || &present->GetModel() == model ? present : Replace(*present, model);
}
CollectableStatus CollectableManager::GetCollectableStatus(int collectableId) const
{
    Ref<ICollectable> collectable = GetCollectable(collectableId);
    return collectable ? collectable->GetStatus() : CollectableStatus::None;
}
// After the last tier there is no target, and Replace returns the same order untouched.
Ref<ICollectable> CollectableManager::GetNext(ICollectable& collectable) { return Replace(collectable, _modelProvider->GetNextTier(collectable.GetModel())); }
bool CollectableManager::HasOther(const ICollectable& collectable, int baseCollectable) const
{
    // Only asks whether there is a candidate; the order itself is not replaced.
    return _modelProvider->GetNextByMass(collectable.GetModel(), baseCollectable);
}
Ref<ICollectable> CollectableManager::GetNextByMass(ICollectable& collectable, int baseCollectable)
{
    const ICollectableModel* next = _modelProvider->GetNextByMass(collectable.GetModel(), baseCollectable);
    // Falling back to the own model is still a full replacement: the items go to the mail, the
    // status returns to None and the repeats are counted from the start.
    return Replace(collectable, next ? next : &collectable.GetModel());
}

}
