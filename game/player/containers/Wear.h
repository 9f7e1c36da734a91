#pragma once

namespace player {

// What is left of gear that breaks soon, as a share of the whole.
inline constexpr float NearlyBroken = 0.15f;

}
