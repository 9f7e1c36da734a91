#pragma once
#include "game/config/remote/MapModel.h"
#include "game/core/StageIDs.h"
#include "game/core/pools/IPoolIdentifier.h"

namespace player { class ItemAsset; }

// Who is hunted, and where.
namespace quests {

using Place = config::MapModel::StageModel;
using Creatures = std::vector<core::IPoolIdentifier>;    // "boar-2"

// Whoever always leaves that when he dies.
Creatures WhoHas(const player::ItemAsset& thing);
// Those here that are alive.
std::vector<Ref<SceneObject>> AllOf(const Creatures& creatures);
// Whether one of them lives where he is; on the map, in the place that he has just left: it stays as it was until he walks on.
bool IsAnyAround(const Creatures& creatures);
// How many of them one meets there in a visit, on average; or how many the player has left there.
float CountIn(const Place& place, const Creatures& creatures);
// How much of that all of them together carry there.
float CountCarriedIn(const Place& place, const player::ItemAsset& thing);
// Where the player can go now and gets there soonest, as `count` says how much of it is there; one is enough, and less is worth less. What he stands before comes first, passing places last,
// and the one where he is, or that he has just left, only when no other has any. The one that he was told before stays as long as it has any. Main: none has.
core::StageIDs BestPlace(const std::function<float(const Place&)>& count, core::StageIDs told = core::StageIDs::Main);
bool IsHere(core::StageIDs place);
// A certain place, and he isn't there.
bool IsElsewhere(core::StageIDs place);
// Five minutes from home and more.
bool IsFar(core::StageIDs place);
// Whether he rests beside it on the map, and hasn't come out of it.
bool IsBefore(core::StageIDs place);
// Whether he stands on the map and has just come out of it.
bool IsJustLeft(core::StageIDs place);
// And hasn't walked on since: he would find it as he left it.
bool IsAsItWas(core::StageIDs place);
// He has brought down all of them there: until he has been elsewhere, no others come.
bool IsEmptyOf(core::StageIDs place, const Creatures& creatures);
// "On the map: Dark forest"; or, when nothing is left there, that there is more when he comes back.
std::string SayPlace(core::StageIDs place, bool isEmpty = false);

}
