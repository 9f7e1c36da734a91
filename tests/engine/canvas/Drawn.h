#pragma once
#include "engine/canvas/Canvas.h"

// Draws a canvas without a graphics card, as the card does: to look at, and to compare.
std::shared_ptr<engine::Texture> Drawn(engine::Canvas& canvas, engine::Color ground = {0, 0, 0, 1});
// Writes such a picture to the folder that the environment variable PICTURES names. Does nothing without it.
void KeepPicture(engine::Canvas& canvas, const std::string& name, engine::Color ground = {0, 0, 0, 1});
