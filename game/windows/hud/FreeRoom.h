#pragma once
#include "engine/canvas/drawing/Area.h"
#include "game/Game.h"

namespace engine { class Rect; }

// Room on the canvas for what stands over the world. What is asked for in each frame keeps its room, and stays as it is until somebody asks again.
namespace windows {

// The buttons and bars of the running game.
const std::vector<Area>& WhereButtonsAre();
// All but the stick, through which one sees the tips of signs.
std::vector<Area> WhatHidesTips();
// A box in the world, on the canvas.
Area WhereSeen(const Box& box);
// Whether one of them lies over that place in the world.
bool IsUnderButtons(Vector3 there);
// Those near enough to matter, as they stood when somebody first asked in this frame.
const std::vector<Area>& WhereFoesAre();
// What is under a thumb or a panel and shouldn't be: the player and foes; in peace also what he is about to work on, and boxes that he hasn't looked into.
// As it was when somebody first asked in this frame.
const std::vector<Area>& WhatMatters();
// The signs over benches and the like; only those that take their places before that one, if one is named.
std::vector<Area> WhereSignsAre(const SceneObject* before = nullptr);
// What the task says; empty while one doesn't see it.
Area WhereTaskIs();
// The cards on the screen.
const std::vector<Area>& WhereMessagesAre();
// How whole things are, over them.
const std::vector<Area>& WhereBarsAre();
// All that one reads or touches while one plays or builds: buttons, signs, messages, what works on the player, and what is said.
const std::vector<Area>& WhereWordsAre();
// The words, buttons and cells of a window, as far as they are seen.
std::vector<Area> WhereReadIn(SceneObject& window);
// The edges of its panels: what lies across two of them belongs to neither.
std::vector<Area> WhereEdgesIn(SceneObject& window);
bool IsCovering(const Area& area, const std::vector<Area>& kept);
// The nearest place on the screen for the middle of a box of that size where it covers none of them; nothing when there is none. Rather higher than lower,
// and not far from where it is now.
std::optional<Vector2> FindRoom(const std::vector<Area>& kept, Vector2 wanted, Vector2 now, Vector2 half);

}
