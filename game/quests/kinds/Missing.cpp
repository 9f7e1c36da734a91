#include "game/quests/kinds/Missing.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/ItemAsset.h"
#include "game/quests/orders/ICollectable.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"

namespace quests {

std::vector<std::string> SpellEach(const std::vector<player::Ingredient>& things)
{
    std::vector<std::string> names;
    for (const player::Ingredient& thing : things)
        names.push_back(ui::SpellAmount(thing.Item->GetNameKey(), thing.Count));
    return names;
}
std::string LineAbout(const std::vector<player::Ingredient>& things)
{
    const auto rarest = std::ranges::max_element(things, {}, [](const player::Ingredient& thing) { return thing.Item->GetLevel(); });
    return rarest == things.end() ? "" : ".\n" + ui::Localization::Get(rarest->Item->GetElementName() + ".from");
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
