#include "game/quests/kinds/Missing.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/orders/ICollectable.h"
#include "game/save/tables/BuildingDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/world/Here.h"

namespace quests {

std::vector<std::string> SpellEach(const std::vector<player::Ingredient>& things)
{
    std::vector<std::string> names;
    for (const player::Ingredient& thing : things)
        names.push_back(ui::SpellAmount(thing.Item->GetNameKey(), thing.Count));
    return names;
}

// So many of a thing that benches make or have made.
struct Ordered { config::CraftPlaceTypes Place{}; int Done = 0, Left = 0; };
static void Add(Ordered& found, config::CraftPlaceTypes place, int total, int done)
{
    if (done > 0 && found.Done == 0)
        found.Place = place;                             // one goes where there is something to take
    else if (found.Done + found.Left == 0)
        found.Place = place;
    if (place != found.Place)
        return;
    found.Done += done;
    found.Left += total - done;
}
// At home one looks at them; far from there one knows how they were left.
static Ordered FindOrdered(const player::ItemAsset& thing)
{
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    Ordered found;
    if (world::IsIn(world::StageType::Home))
    {
        for (const Ref<interaction::BenchInteractionController>& bench : FindAll<interaction::BenchInteractionController>())
            for (const player::CraftQueue::Order& order : bench->Queue() ? bench->Queue()->GetAllList() : player::CraftQueue::Orders())
                if (&order->Blueprint.GetTarget() == &thing)
                    Add(found, bench->CraftPlace(), order->ItemsAmount, order->CraftedCount);
        return found;
    }
    for (const save::SavedBrick& saved : save::MachineDb().Load())
        if (const std::optional<Guid> uuid = Guid::TryParse(saved.Params.front().ToText()))
            for (const player::QueueItem& order : player::CraftQueue::Saved(*uuid))
                if (recipes.contains(order.item) && &recipes.at(order.item)->GetTarget() == &thing)
                    Add(found, recipes.at(order.item)->GetCraftPlace(), order.total, order.count);
    return found;
}
std::string LineAbout(const std::vector<player::Ingredient>& things)
{
    for (const player::Ingredient& thing : things)
        if (const Ordered ordered = FindOrdered(*thing.Item); ordered.Done + ordered.Left > 0)
        {
            const std::string amount = ui::SpellAmount(thing.Item->GetNameKey(), ordered.Done > 0 ? ordered.Done : ordered.Left);
            return ".\n" + Format(ui::Localization::Get(ordered.Done > 0 ? "quest.fetch" : "quest.fetch_soon"), ui::Localization::Get(Format("window.craft.at.{0}", ordered.Place)), amount);
        }
    const auto rarest = std::ranges::max_element(things, {}, [](const player::Ingredient& thing) { return thing.Item->GetLevel(); });
    return rarest == things.end() ? "" : ".\n" + ui::Localization::Get(rarest->Item->GetElementName() + ".from");
}
bool IsAnyMade(const std::vector<player::Ingredient>& things)
{
    return std::ranges::any_of(things, [](const player::Ingredient& thing) { return FindOrdered(*thing.Item).Done > 0; });
}
std::string SpellMissing(const std::vector<player::Ingredient>& things) { return ui::SpellList(SpellEach(things)) + LineAbout(things); }
std::vector<player::Ingredient> MissingFor(const ICollectable& order)
{
    std::vector<player::Ingredient> missing;
    int cell = 0;
    for (const auto& [item, count] : order.GetModel().GetReceipt())
        if (const int left = count - order.GetContainer().GetContainer()[cell++]->Amount() - player::CountOwned(item->GetId()); left > 0)
            missing.push_back({item, left});
    return missing;
}
const ICollectable& OrderOf(const player::BunkerManager& lift)
{
    return *lift.BunkerModel()->GetElement<interaction::BunkerCollectableInteractionModelElement>()->Collectable();
}

}
