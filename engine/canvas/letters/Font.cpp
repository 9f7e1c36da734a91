/*
 * Turns text into positioned glyphs with HarfBuzz and draws single glyphs with FreeType into the
 * shared atlas. Both open the same font file, so a glyph id from SetLetters is also the index that
 * Draw loads. Runs are kept by text and weight, pictures by their whole LetterLook. The caches,
 * the shaping buffer and the stroker are statics used without locks, so calls must not overlap
 * between threads.
 */
#include "engine/canvas/letters/Font.h"
#include "engine/base/Log.h"
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb.h>

namespace engine {

namespace {
std::string folder = "build/made/fonts";

struct Font
{
    hb_font_t* setting = nullptr;
    FT_Face face = nullptr;
    float units = 1000;                          // font units per letter size
};
FT_Library Library()
{
    static FT_Library library = [] { FT_Library l = nullptr; FT_Init_FreeType(&l); return l; }();
    return library;
}
Font ReadFont(const char* name)
{
    Font font;
    std::string file = folder + "/" + name;
    if (FT_New_Face(Library(), file.c_str(), 0, &font.face))
    {
        LogError("No letters: " + file + " can't be read");
        font.face = nullptr;
        return font;
    }
    // Each HarfBuzz object holds a reference to the one it was made from, so face and blob can be
    // released here while the font lives on. A new font's scale equals its units per em, so shaped
    // positions come out in `units`.
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, 0);
    font.setting = hb_font_create(face);
    font.units = float(hb_face_get_upem(face));
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    return font;
}
const Font& FontOf(bool bold)
{
    // Both files are read at the first call, whichever weight is asked for, and not again, so
    // SetFontFolder has to come before any text is set or drawn.
    static const Font regular = ReadFont("regular.ttf"), strong = ReadFont("bold.ttf");
    return bold ? strong : regular;
}

struct TextHash
{
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
using RunIndex = std::unordered_map<std::string, std::shared_ptr<const GlyphRun>, TextHash, std::equal_to<>>;
}

void SetFontFolder(const std::string& value) { folder = value; }

std::shared_ptr<const GlyphRun> SetLetters(std::string_view text, bool bold)
{
    static RunIndex runs[2];
    RunIndex& known = runs[bold];
    if (auto found = known.find(text); found != known.end()) return found->second;
    if (known.size() > 1500) known.clear();      // counters and timers make many different texts

    auto run = std::make_shared<GlyphRun>();
    const Font& font = FontOf(bold);
    if (font.setting)
    {
        static hb_buffer_t* buffer = hb_buffer_create();
        hb_buffer_reset(buffer);
        hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, int(text.size()));
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(font.setting, buffer, nullptr, 0);
        unsigned count = 0;
        const hb_glyph_info_t* info = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* place = hb_buffer_get_glyph_positions(buffer, nullptr);
        run->glyphs.reserve(count);
        for (unsigned i = 0; i < count; i++)
        {
            // With 1000 units, advances of 600 and 500 put the second glyph at 0.6 and make the
            // width 1.1. The cluster is a byte index because the buffer was filled from UTF-8.
            run->glyphs.push_back({info[i].codepoint, run->width + float(place[i].x_offset) / font.units, info[i].cluster});
            run->width += float(place[i].x_advance) / font.units;
        }
    }
    return known.emplace(std::string(text), std::move(run)).first->second;
}

static LetterPicture Draw(const LetterLook& letter)
{
    FT_Face face = FontOf(letter.bold).face;
    // At 72 dpi a point is a pixel, so a size of 640 in 1/64 units means 10 pixels.
    if (!face || FT_Set_Char_Size(face, 0, letter.size, 72, 72) || FT_Load_Glyph(face, letter.glyph, FT_LOAD_NO_HINTING)) return {};
    // Outlines are in 1/64 pixel, too: quarter 3 moves it by 48, which is 0.75 pixel.
    FT_Outline_Translate(&face->glyph->outline, letter.quarter * 16, 0);
    FT_Glyph glyph;
    if (FT_Get_Glyph(face->glyph, &glyph)) return {};
    if (letter.outline)
    {
        static FT_Stroker stroker = [] { FT_Stroker s = nullptr; FT_Stroker_New(Library(), &s); return s; }();
        FT_Stroker_Set(stroker, letter.outline, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes the outer border only, a filled shape larger than the letter, and replaces
        // `glyph`, freeing the old one.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    }
    LetterPicture picture;
    // On success `glyph` becomes the bitmap and the outline is freed; on failure it stays, so one
    // FT_Done_Glyph below suits both.
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true))
    {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bits = drawn->bitmap;
        std::vector<uint32_t> texels(size_t(bits.width) * bits.rows);
        // Rows may be padded, hence `pitch`; a coverage of 128 becomes 0x80808080, the same in all
        // four bytes.
        for (unsigned y = 0; y < bits.rows; y++)
            for (unsigned x = 0; x < bits.width; x++) texels[y * bits.width + x] = bits.buffer[int(y) * bits.pitch + int(x)] * 0x01010101u;
        picture = {Atlas::Shared().Add(int(bits.width), int(bits.rows), texels.data()), int16_t(drawn->left), int16_t(drawn->top)};
    }
    FT_Done_Glyph(glyph);
    return picture;
}
const LetterPicture& PictureOf(const LetterLook& letter)
{
    static AtlasIndex<LetterLook, LetterPicture> known;
    const LetterPicture* found = known.Find(letter);
    return found ? *found : known.Keep(letter, Draw(letter));
}

}
