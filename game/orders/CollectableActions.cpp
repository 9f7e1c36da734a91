/*
 * Turns the rewards in the game's data into effects. ActionProvider makes the action for a type,
 * Initialize reads the reward's text into Data through one of the Read overloads, and Complete
 * gives the reward. Money and experience are given directly and items go by mail, while the world
 * actions put another object where the thing stood, so they need a `thing`.
 */
#include "game/orders/CollectableActions.h"
#include "engine/base/Text.h"
#include "game/building/BuildingManager.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/shop/Store.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/world/land/EnviropmentManager.h"

namespace orders {

using config::SpecialTypes;
using core::Game;
using player::Ingredient;

void Read(const std::string& reward, std::string& data) { data = reward; }
void Read(const std::string& reward, int& data) { data = ParseInt(reward).value_or(0); }
void Read(const std::string& reward, const config::ReceiptModel*& data)
{
    // The first recipe with the id wins. A text that is no number equals no id and leaves `data`
    // as it was. The pointer leads into the database's own list, which must outlive the action.
    for (const config::ReceiptModel& receipt : The<player::ItemsDatabase>().Source().Receipts)
        if (!data && receipt.id == ParseInt(reward))
            data = &receipt;
}

// ---- for the player
static void GiveMoney(int count) { The<shop::Store>().GiveCurrency("reward", "collectable", count); }
void MoneyAction::Complete(Ref<core::PoolableObject>) { GiveMoney(Data); }
void ExpAction::Complete(Ref<core::PoolableObject>) { The<player::PlayerManager>().IssueExperience(Data); }

std::vector<Ingredient> ItemAction::GetResult() const { return The<player::ItemsDatabase>().IngredientsOf(Data); }
void ItemAction::Complete(Ref<core::PoolableObject>)
{
    if (!Data)
        return LogError("an order gives things, but the game's data doesn't say which");
    player::Mail& mail = Game().Inventory->Mail();
    bool isMailed = false;
    for (const auto& [asset, count] : GetResult())
    {
        auto* special = dynamic_cast<const config::SpecialModel*>(asset->GetModel());
        const SpecialTypes type = special ? special->specialType : SpecialTypes::None;
        // Money skips the mail and doesn't set `isMailed`. A list of 50 money and 2 planks gives
        // the money, mails the planks and shows one notice, while money alone shows none.
        if (type == SpecialTypes::Money)
        {
            GiveMoney(count);
            continue;
        }
        // The cast to void gives both branches the same type, as ?: demands.
        type == SpecialTypes::Lootbox ? void(mail.AddLootbox(*asset, count)) : mail.AddResources(*asset, count);
        isMailed = true;
    }
    if (isMailed)
        ui::NotificationHelper::PushNewsUI("notify.ui.export_to_mail");
}

// ---- for the world
void HomeBuildAction::Complete(Ref<core::PoolableObject> thing)
{
    // The thing must stand below a BuildingManager and carry a BrickBase.
    thing.Object().GetInParents<building::BuildingManager>()->ReplacePrefab(*thing.Object().Get<building::BrickBase>(), Data);
}
void BuildAction::Complete(Ref<core::PoolableObject> thing)
{
    // Placed before the release, while the thing still holds its position and rotation.
    Game().Enviropment->PlacePrefabSimple(core::StringPoolIdentifier(Data), thing.Object().Position(), thing.Object().Rotation());
    thing->Release();
}

template<class T> static std::unique_ptr<ICollectableAction> Make() { return std::make_unique<T>(); }
std::unique_ptr<ICollectableAction> ActionProvider::GetAction(config::ActionType type) const
{
    // An action knows its own type, so one of each is made and asked until a type matches. For
    // Money, five are thrown away and the sixth is returned. A new kind of action must be added
    // here to be found.
    static constexpr std::unique_ptr<ICollectableAction> (*kinds[])() = {Make<EmptyAction>, Make<HomeBuildAction>, Make<ItemAction>, Make<UpgradeAction>,
                                                                         Make<SkillAction>, Make<MoneyAction>, Make<ExpAction>, Make<BuildAction>};
    for (auto make : kinds)
        if (auto action = make(); action->GetActionType() == type)
            return action;
    return nullptr;
}

}
