#pragma once

// The layers of objects, which decide what rays, ways and cameras meet. Content writes the names in small letters: "layer": "solid".
namespace core::Layers {

inline constexpr int Ground = 0;         // the ground, and all scenery that nobody bumps into
inline constexpr int Solid = 1;          // obstacles
inline constexpr int Gate = 8;           // obstacles that open for whoever comes, such as doors
inline constexpr int Body = 9;           // people and creatures
inline constexpr int Noise = 10;         // the reach of somebody's noise; meets only Ear
inline constexpr int Person = 11;        // the part of a person that creatures can see
inline constexpr int Ear = 12;           // the reach of a creature's ears; meets only Noise
inline constexpr int Limb = 13;          // limbs of the dead; meet only the ground
inline constexpr int Brick = 16;         // pieces that the player has built
inline constexpr int Prey = 17;          // where creatures strike a thing, such as a door or the lift
inline constexpr int Unbuilt = 18;       // ground where nothing may be built
inline constexpr int Attention = 19;     // the area in which somebody notices the player; meets only Person
inline constexpr int Hand = 20;          // where the player reaches a thing that he can use; meets only Person

}
