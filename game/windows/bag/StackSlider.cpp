/*
 * Draws the slider as a track of bars, one for each piece of a small stack, with a round knob on
 * the border between two colours.
 */
#include "game/windows/bag/StackSlider.h"
#include "engine/base/ColorNames.h"

namespace windows {

COMPONENT(StackSlider)

void StackSlider::Draw(Painter& to, Area area)
{
    constexpr float Track = 32, Gap = 4, Knob = 24, Rim = 4;
    float middle = area.Middle().y, top = middle - Track / 2;
    // Most is one less than the stack. With Most 9 and value 3 there are 10 pieces, and 10 - 3 = 7
    // lie left of the knob. At a width of 324 a step is 32, and the border lies 2 + 7 * 32 = 226
    // from the left edge.
    int pieces = int(Most()) + 1, going = pieces - int(Value());
    float step = (area.width - Gap) / float(pieces), border = area.x + Gap / 2 + step * float(going);
    Color goes = ColorOf("news"), stays = ColorOf("stays");

    to.Rounded({area.x, top, area.width, Track}, 6, ColorOf("track"));
    auto bar = [&](float from, float end, Color color) { to.Rounded({from + Gap / 2, top + Gap, end - from - Gap, Track - 2 * Gap}, 3, color); };
    if (pieces > MostPieces)
    {
        bar(area.x + Gap / 2, border, goes);
        bar(border, area.Right() - Gap / 2, stays);
    }
    else
        for (int i = 0; i < pieces; i++)
            bar(area.x + Gap / 2 + step * float(i), area.x + Gap / 2 + step * float(i + 1), i < going ? goes : stays);

    // Drawn after the bars, so that this larger disc cuts a rim around the knob.
    to.Rounded({border - Knob - Rim, middle - Knob - Rim, 2 * (Knob + Rim), 2 * (Knob + Rim)}, Knob + Rim, ColorOf("ground"));
    to.Rounded({border - Knob, middle - Knob, 2 * Knob, 2 * Knob}, Knob, ColorOf("text"));
    for (float way : {-1.f, 1.f})                                // it goes both ways
    {
        Vector2 tip{border + way * 14, middle};
        to.Line(std::array{tip + Vector2{-way * 9, -10}, tip, tip + Vector2{-way * 9, 10}}, 4, ColorOf("button"));
    }
}

}
