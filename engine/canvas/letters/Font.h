#pragma once
#include "engine/canvas/drawing/Atlas.h"
#include <memory>
#include <string_view>
#include <vector>

// The interface's letters. Widths are shares of the letters' size, so that lines break alike on every screen;
// pictures are drawn for the very size in pixels, unhinted, at four places within a pixel.
namespace engine {

struct Glyph
{
    uint32_t id;
    float x;                                     // from the start of its run
    uint32_t at;                                 // the byte of the text that it begins with
};
// Letters set beside each other, kerned and joined.
struct GlyphRun
{
    std::vector<Glyph> glyphs;
    float width = 0;
};
std::shared_ptr<const GlyphRun> SetLetters(std::string_view text, bool bold);

struct LetterPicture
{
    AtlasSpot spot;
    int16_t left = 0, top = 0;                   // from the pen's place to the picture's upper left corner, y up
};
struct LetterLook
{
    uint32_t glyph;
    uint16_t size;                               // 1/64 pixel
    uint16_t outline;                            // of the line round it, on each side, in 1/64 pixel; 0: the letter itself
    uint8_t quarter;                             // of a pixel to the right
    bool bold;
    bool operator==(const LetterLook&) const = default;
};
const LetterPicture& PictureOf(const LetterLook& letter);

// Where the files "regular.ttf" and "bold.ttf" lie.
void SetFontFolder(const std::string& folder);

}
template<> struct std::hash<engine::LetterLook>
{
    size_t operator()(const engine::LetterLook& l) const
    {
        return std::hash<uint64_t>()(uint64_t(l.glyph) << 40 ^ uint64_t(l.size) << 20 ^ uint64_t(l.outline) << 4 ^ uint64_t(l.quarter) << 1 ^ uint64_t(l.bold));
    }
};
