#pragma once
#include "engine/canvas/drawing/Atlas.h"
#include <memory>
#include <string_view>
#include <vector>

// The letters of the interface. Widths are given for letters of size 1, so that lines break at the same place on every screen.
// Pictures of letters are made for each size in pixels and for four positions within a pixel, without hinting.
namespace engine {

struct Glyph
{
    uint32_t id;
    float x;                                     // from the start of the run
    uint32_t at;                                 // the index of its first byte in the text
};
// The glyphs of a text and their positions, with kerning and ligatures.
struct GlyphRun
{
    std::vector<Glyph> glyphs;
    float width = 0;
};
std::shared_ptr<const GlyphRun> SetLetters(std::string_view text, bool bold);

struct LetterPicture
{
    AtlasSpot spot;
    int16_t left = 0, top = 0;                   // pixels from the start of the letter on its baseline to the upper left corner of the picture; `top` counts upwards
};
struct LetterLook
{
    uint32_t glyph;
    uint16_t size;                               // 1/64 pixel
    uint16_t outline;                            // width of the outline in 1/64 pixel; 0: the letter itself
    uint8_t quarter;                             // how many quarters of a pixel it is moved to the right
    bool bold;
    bool operator==(const LetterLook&) const = default;
};
const LetterPicture& PictureOf(const LetterLook& letter);

// Sets the folder of the files "regular.ttf" and "bold.ttf".
void SetFontFolder(const std::string& folder);

}
template<> struct std::hash<engine::LetterLook>
{
    size_t operator()(const engine::LetterLook& l) const
    {
        return std::hash<uint64_t>()(uint64_t(l.glyph) << 40 ^ uint64_t(l.size) << 20 ^ uint64_t(l.outline) << 4 ^ uint64_t(l.quarter) << 1 ^ uint64_t(l.bold));
    }
};
