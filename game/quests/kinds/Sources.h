#pragma once
#include "game/Game.h"
#include "game/core/StageIDs.h"
#include "game/core/pools/IPoolIdentifier.h"
#include "game/player/items/Ingredient.h"
#include <string>
#include <vector>

namespace player { class ContainerModel; }

// Where things come from, as far as the player can get there now.
namespace quests {

struct Source
{
    std::string Line;                                    // "The stone waste has alloy ore and coal for that"
    bool IsNow = false;                                  // else it opens later, or is new again in a while
    bool IsReady = false;                                // all parts are there: it only has to be made
    core::StageIDs Place{};                              // Main: no certain one
    Ref<SceneObject> Bench;                              // that makes it, at home
};
// It doesn't lie everywhere, nor is it hunted.
bool HasCertainPlace(const player::ItemAsset& item);
// Of that, a place has this the most. None: it has only what lies everywhere.
const player::ItemAsset* KnownFor(core::StageIDs place);
// Where whoever is elsewhere has to go for what is at home. Main: he is there.
core::StageIDs AtHome();
// What gives one of them here, or whoever is hunted for it; or else a box that wasn't searched yet, if boxes have some (first one that has), or whoever has some, too.
// Only what he can take: with his tools, and into his bags.
std::vector<Ref<SceneObject>> AllWith(std::vector<player::Ingredient> things);
// `former`: what an arrow leads to already; see NearestOnFoot.
Ref<SceneObject> NearestOf(const std::vector<player::Ingredient>& things, const Ref<SceneObject>& former = nullptr);
// Whatever can be gathered here.
Ref<SceneObject> NearestToGather(const Ref<SceneObject>& former = nullptr);
// Who is hunted for one of them.
std::vector<core::IPoolIdentifier> HuntedFor(const std::vector<player::Ingredient>& things);
// The nearest one of them here, or whoever has fallen and wasn't searched yet. None also when the bags are full.
Ref<SceneObject> PreyFor(const std::vector<player::Ingredient>& things, const Ref<SceneObject>& former = nullptr);
// Whether the bags take one more.
bool HasRoomFor(const player::ItemAsset& item);
// One of his boxes, where he sees them.
Ref<SceneObject> OwnBox(const std::function<bool(const player::ContainerModel&)>& isWanted);
// Of the rarest that can be had now, or else of the rarest. At least one is asked for. `areOthersTold`: he reads of more that he lacks, so "it" wouldn't be clear.
Source SourceOf(std::vector<player::Ingredient> things, bool areOthersTold = false);
// Where those of them are gathered or hunted that he has none of, and may never have seen. Without what is said already.
std::string SayUnknown(const std::vector<player::Ingredient>& things, const std::string& said);
// What has to be gathered for a thing that is made, without what the player owns already or benches make; of others, the thing itself.
std::vector<player::Ingredient> GatheredFor(const player::Ingredient& thing);
// The same for each of several, which share what he has.
std::vector<std::vector<player::Ingredient>> GatheredForEach(const std::vector<player::Ingredient>& things);
// What they are made of in the end, owned or not; the rarest first.
std::vector<const player::ItemAsset*> MaterialsOf(const std::vector<player::Ingredient>& things);
// That thing, and all that has to be made or gathered for it and isn't owned yet.
std::vector<player::Ingredient> NeededFor(const player::Ingredient& thing);
// How much of a part goes into that on the way, owned or not.
int UsedUp(const player::ItemAsset& part, const player::Ingredient& made);
// Of all that something takes: what he still lacks. Smelting iron for an axe burns the logs for its shaft first.
std::vector<player::Ingredient> StillNeeded(const std::vector<player::Ingredient>& needed, const std::function<int(const player::ItemAsset&)>& count);

}
