#pragma once
#include "engine/base/Text.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/things/BenchInteractionController.h"

namespace things {

// As players have built it, with room for so many orders. It is always the same one.
inline BenchInteractionController& PutBench(int machine, int places, SceneObject* home = nullptr)
{
    SceneObject& bench = *LoadObjectsFrom(Format(R"({{ "name": "Bench", "BrickBase": {{}}, "BenchInteractionController": {{}}, "BenchWatchdogClient": {{ "_brick": ".", "_benchConfigId": {0}, "_queueSize": {1} }} }})",
                                                 machine, places), "bench", home);
    bench.Get<interaction::WatchdogClientComponent>()->DefaultWithParams({"11111111-2222-3333-4444-555555555555"});
    return *bench.Get<BenchInteractionController>();
}

}
