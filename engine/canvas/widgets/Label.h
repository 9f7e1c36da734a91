#pragma once
#include "engine/base/Text.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/letters/Texts.h"

namespace engine {

// Words, with colours and small signs between them: "<sword> 16", "<good-text>34</> of 12", "<color=#8FCC7B>34</color>",
// "<sprite=2 color=#A7B0B3> 16". Long words may hold soft hyphens.
class Label : public Graphic
{
public:
    // As it stands.
    void SetText(std::string value);
    const std::string& Text() const { return _text; }
    // Without colours and signs, as a player reads it.
    std::string PlainText() const;
    // A text of the current language with its values; said again when the language changes.
    template<class... Values> void Say(const std::string& newKey, const Values&... values)
    {
        key = newKey;
        if constexpr (sizeof...(values) == 0) said = nullptr;
        else said = [... given = Kept(values)](const std::string& pattern) { return FormatShown(pattern, given...); };
        SayAgain();
    }
    // What content gives: a key, or the text itself.
    void SayOrShow(const std::string& keyOrText);
    void SayAgain();
    const std::string& Key() const { return key; }
    // Clear: the ink of what it stands on.
    void SetColor(Color value) { Set(_color, value); }
    void SetAlign(Edge value) { Set(_align, value); }
    // A mark for the next letter, behind that byte of the text; -1: none.
    void SetCaret(int at) { Set(caret, at); }

    // A word was broken where no soft hyphen allows it.
    bool IsBroken() const;
    // Where its letters lie, on the canvas.
    Area Words();

    void Created() override;
    void Enabled() override;
    void Draw(Painter& to, Area area) override;
    NeededWidth Width() override;
    float Height(float width) override;
    size_t SpareQuads(size_t count) const override { return (count + 2 + 7) / 8 * 8 - count; }

private:
    std::string _text;                           // in content: the key of a text, or the text itself
    Color _color{0, 0, 0, 0}, _outline{0, 0, 0, 0};
    float _size = 26, _outlineWidth = 3;
    bool _bold = false, _wraps = true;
    bool _shrinks = false;                       // what doesn't fit in one line takes two of the smallest letters, or one that doesn't wrap
    float _highest = 0;                          // what would be higher takes them, too; 0: nothing
    Edge _align = Edge::Start;
    std::vector<Sprite> _signs;                  // that texts name by number: "<sprite=2>" is the third

    // Letters of one word, or a sign.
    struct Piece
    {
        std::shared_ptr<const GlyphRun> run;
        uint32_t from = 0, to = 0;               // glyphs
        uint32_t begin = 0, end = 0;             // bytes of the text
        float x = 0, width = 0;                  // as if all stood in one line; in shares of the size, as all here
        Sprite sprite;
        Color color{0, 0, 0, 0};
        bool hyphen = false, soft = false, breaks = false; // ends with a hyphen; the text allows it there; begins a new line
    };
    struct Line { uint32_t first, last; float width; };
    template<class V> static auto Kept(const V& value)
    {
        if constexpr (std::is_convertible_v<V, std::string_view>) return std::string(std::string_view(value));
        else return value;
    }
    void Changed();
    void Cut();                                  // the text into words
    bool ReadTag(std::string_view tag, Piece& piece, std::vector<Color>& colors) const;
    float LongestPart(const Piece& word) const;
    void Break(float width);                     // the words into lines
    void BreakAtSize();
    Area Room(Area whole) const;                 // within its pad
    float LeftOf(const Line& line, const Area& room) const;
    void BreakWord(Piece& word, float most, uint32_t& first, float& start);
    void EndLine(uint32_t& first, float start);
    void DrawPiece(Painter& to, const Piece& piece, Vector2 place, Color ink, float outline);

    std::string key;
    std::function<std::string(const std::string& pattern)> said;
    std::vector<Piece> words, shown;             // as written; as broken into lines
    std::vector<Line> lines;
    float brokenFor = -1, size = 26, whole = 0, longest = 0;
    int caret = -1, saidAt = 0;                  // the age of the texts
    bool cut = false, isSet = false;             // isSet: code has said what it shows
};

}
