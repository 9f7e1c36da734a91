/*
 * Paints a set of soft white shapes side by side into one texture, and finds the part of it that
 * belongs to a name. The shapes differ in opacity alone, so a colour can be given when they are
 * drawn. The sheet is painted at the first call of FindSpot and shared by all later ones.
 */
#include "engine/picture/Flats.h"

namespace engine {

// The built-in soft shapes are calculated: each function gives the opacity at a point, with x and y from -1 to 1.
namespace {

// Also works with `from` above `to`, and then falls as x grows: Smooth(0.95, 0.15, 0.55) is
// halfway and gives 0.5.
float Smooth(float from, float to, float x)
{
    x = Clamp01((x - from) / (to - from));
    return x * x * (3 - 2 * x);
}

struct Shape { std::string_view name; float (*opacity)(float x, float y); };
constexpr Shape shapes[] = {
    {"disc", [](float x, float y) { return std::pow(std::max(1 - std::hypot(x, y), 0.0f), 1.8f); }},
    {"puff", [](float x, float y) {
        // Whole multiples of the angle make the wavy edge close without a seam where atan2 jumps
        // from pi to -pi.
        float angle = std::atan2(y, x), edge = std::hypot(x, y) + 0.07f * std::sin(angle * 3 + 1) + 0.05f * std::sin(angle * 5 + 2) + 0.03f * std::sin(angle * 9);
        return Smooth(0.95f, 0.15f, edge);
    }},
    {"shaft", [](float x, float y) { return Smooth(1, 0.1f, std::abs(x)) * Smooth(-1, -0.5f, y) * Smooth(1, -0.4f, y); }},
    {"ring", [](float x, float y) { return Smooth(0.14f, 0.05f, std::abs(std::hypot(x, y) - 0.84f)); }},
    {"rim", [](float x, float y) { return Smooth(0.07f, 0.01f, std::abs(std::hypot(x, y) - 0.9f)); }},   // the edge of a large circle
    {"round", [](float x, float y) { return Smooth(0.93f, 0.88f, std::hypot(x, y)); }},                 // the inside of that circle
    {"spark", [](float x, float y) { return Smooth(1, 0, std::abs(y)) * Smooth(0.35f, 0, std::abs(x)); }},
    {"leaf", [](float x, float y) { return Smooth(0.05f, 0, std::abs(x) - 0.55f * (1 - y * y)); }},
    {"chevron", [](float x, float y) { return Smooth(0.34f, 0.26f, std::abs(y + 0.45f - std::abs(x))) * Smooth(0.86f, 0.76f, std::abs(x)); }},  // points up
    {"inward", [](float x, float y) {                                                                    // four chevrons that point to the middle
        // Folding the square along its axes and diagonals lets one formula draw four chevrons. The
        // line runs from 0.7 in the middle to 0.9 at 0.2 aside, so the tips point inward.
        float along = std::max(std::abs(x), std::abs(y)), aside = std::min(std::abs(x), std::abs(y));
        return Smooth(0.12f, 0.07f, std::abs(along - 0.7f - aside)) * Smooth(0.22f, 0.17f, aside);
    }},
    {"drop", [](float x, float y) { return Smooth(0.55f, 0.35f, std::hypot(x, y)); }},
    {"blot", [](float x, float y) {
        float angle = std::atan2(y, x), edge = std::hypot(x, y) * (1 + 0.16f * std::sin(angle * 3 + 1) + 0.14f * std::sin(angle * 5) + 0.1f * std::sin(angle * 8 + 2));
        float drops = std::min({std::hypot(x - 0.72f, y - 0.2f), std::hypot(x + 0.55f, y - 0.6f) * 1.5f, std::hypot(x - 0.1f, y + 0.8f) * 1.2f});
        return std::max(Smooth(0.6f, 0.5f, edge), Smooth(0.13f, 0.07f, drops));
    }},
    {"white", [](float x, float y) { return float(std::max(std::abs(x), std::abs(y)) < 0.85f); }},        // last: when drawn small, it would be visible in the next one
};
constexpr int Side = 64, Count = int(std::size(shapes));

std::shared_ptr<Texture> Paint()
{
    // Clear texels are white, too, so that filtering between texels doesn't darken the edges.
    auto sheet = std::make_shared<Texture>(Side * Count, Side, Color{1, 1, 1, 0});
    for (int i = 0; i < Count; i++)
        for (int y = 0; y < Side; y++)
            for (int x = 0; x < Side; x++)
                sheet->Set(i * Side + x, y, {1, 1, 1, Clamp01(shapes[i].opacity((float(x) + 0.5f) / (Side / 2) - 1, (float(y) + 0.5f) / (Side / 2) - 1))});
    return sheet;
}

}

Spot FindSpot(std::string_view name)
{
    static const std::shared_ptr<Texture> sheet = Paint();
    // A name that isn't found gives the last shape, the white one.
    int found = Count - 1;
    for (int i = 0; i < Count; i++)
        if (shapes[i].name == name) found = i;
    float gap = found == Count - 1 ? 0.2f : 0.02f;               // so that neighbours can't be seen at the edges
    // White is opaque up to 0.85, which is 0.075 to 0.925 of its cell; a gap of 0.2 stays well
    // inside that.
    return {sheet.get(), (float(found) + gap) / Count, gap, (float(found) + 1 - gap) / Count, 1 - gap};
}

}
