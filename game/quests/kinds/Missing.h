#pragma once
#include "game/Game.h"
#include "game/core/StageIDs.h"
#include "game/interaction/BenchOrders.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/player/items/Ingredient.h"
#include "game/quests/orders/ICollectable.h"
#include "game/ui/languages/Spelling.h"

namespace config { enum class CraftPlaceTypes; }
namespace player { class BunkerManager; class CraftBlueprintAsset; class ToolItemAsset; }

// What tasks say is still missing.
namespace quests {

using interaction::AllOrdered;
using interaction::CountOrdered;
using interaction::IsBenchSaved;
using interaction::Ordered;
using interaction::OrderOf;
using ui::SpellEach;

class QuestBehaviour;

// Without what only has to be fetched there. Of what that is too little for he reads all that he needs, and how much of it he can fetch.
std::vector<player::Ingredient> WithoutReady(std::vector<player::Ingredient> things);
// "12 logs and 7 planks (in the making)": what he still lacks. Where all is in the making he reads at which bench instead.
std::vector<std::string> SpellLeft(const std::vector<player::Ingredient>& things);
// What helps to get things: one of them lies in the mail, at a bench or is made there; the bags are full; or else where the rarest comes from that can be had now. Nothing when none is missing.
struct Advice
{
    std::string Line;
    bool IsReady = false;                                // to be fetched or made at once
    core::StageIDs Place{};                              // that it leads to; Main: none
    bool IsNow = true;                                   // else it has to wait
    Ref<SceneObject> Bench;                              // that it names, at home
    bool AreBagsFull = false;
    bool IsInTheMaking = false;                          // there is nothing to do for it until then
};
Advice AdviceOn(std::vector<player::Ingredient> things);
// The same for whoever only asks where that is to be had, also with full bags.
std::string SayWhereFrom(const player::Ingredient& thing);
// At which bench some of that lies ready, and what he does first when his bags are full. Empty: at none.
std::string SayReady(const std::vector<player::Ingredient>& missing);
// The weakest tool that gets that out. None when he carries one, or needs none.
const player::ToolItemAsset* MissingToolFor(const player::ItemAsset& thing);
// The tool that gets that out: where it lies at home, or how he comes by one. Nothing when he carries one, or needs none.
// Not named: he has just read which one he needs.
Advice ToolFor(const player::ItemAsset& thing, bool isNamed = true);
// Whoever sets out for so much of that with a tool that is nearly broken: where another one lies at home, or can be had at once. Nothing when his lasts, or there is none.
Advice NewToolFor(const player::Ingredient& thing);
// What an order has neither got nor would get at home, from the player's bags and boxes.
std::vector<player::Ingredient> MissingFor(const ICollectable& order);
// What helps to get that for the lift. Whoever carries some of it makes room by loading it.
Advice AdviceOnLift(const ICollectable& order);
// It asks for a night, and so for what the lift wants.
bool IsForLift(const QuestBehaviour& task);
// In minutes.
std::string SayTimeToWhole(const player::BunkerManager& lift);
// At home, while another task speaks: the lift is loaded, and when the night can begin. Else empty.
std::string SayReadyLift(const QuestBehaviour& speaker);
// Whether some of it is in, or waits in his bags and boxes.
bool HasSomeOf(const ICollectable& order);
// Whether the player has something at hand that it still lacks. All of it is in: that needs him, too.
bool CanAddTo(const ICollectable& order);

}
