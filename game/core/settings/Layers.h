#pragma once

// What lies on which layer, for rays, ways and cameras. Content writes the same names in small letters: "layer": "solid".
namespace core::Layers {

inline constexpr int Ground = 0;         // what one walks on, and everything that only looks good
inline constexpr int Solid = 1;          // stands in the way
inline constexpr int Gate = 8;           // opens for whoever comes
inline constexpr int Body = 9;           // people and animals
inline constexpr int Noise = 10;         // what can be heard of them; it meets ears alone
inline constexpr int Person = 11;        // people, where creatures are to see them
inline constexpr int Ear = 12;           // it meets noises alone
inline constexpr int Limb = 13;          // of the dead: only the ground holds them up
inline constexpr int Brick = 16;         // what the player has built
inline constexpr int Prey = 17;          // where creatures strike what stands open
inline constexpr int Unbuilt = 18;       // where nothing may be built; nobody sees it
inline constexpr int Attention = 19;     // where somebody notices the player; it meets people alone
inline constexpr int Hand = 20;          // where the player uses what stands open

}
