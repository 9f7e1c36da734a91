#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/canvas/widgets/Gauge.h"
#include "game/Game.h"

namespace ui {

// What can't be had yet steps back, above all its picture; what is written there is still read with ease.
inline void SetPale(Rect& all, Image& picture, bool isPale)
{
    constexpr float Words = 0.8f, Pictures = 0.6f;
    all.SetOpacity(isPale ? Words : 1);
    picture.Rect().SetOpacity(isPale ? Pictures : 1);
}

}
