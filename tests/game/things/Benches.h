#pragma once
#include "engine/base/Text.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/things/BenchInteractionController.h"

namespace things {

// Makes a bench as if players had built it, with room for `places` orders. Its identity is always the same.
inline BenchInteractionController& PutBench(int machine, int places, SceneObject* home = nullptr)
{
    SceneObject& bench = *LoadObjectsFrom(Format(R"({{ "name": "Bench", "BrickBase": {{}}, "BenchInteractionController": {{}}, "BenchWatchdogClient": {{ "_brick": ".", "_benchConfigId": {0}, "_queueSize": {1} }} }})",
                                                 machine, places), "bench", home);
    bench.Get<interaction::WatchdogClientComponent>()->DefaultWithParams({"11111111-2222-3333-4444-555555555555"});
    return *bench.Get<BenchInteractionController>();
}

}
