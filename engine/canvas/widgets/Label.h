#pragma once
#include "engine/base/Text.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/letters/Texts.h"

namespace engine {

// Shows a text. Tags in it set colours, by name or as a number, and small signs: "<sword> 16", "<good-text>34</> of 12",
// "<color=#8FCC7B>34</color>", "<sprite=2 color=#A7B0B3> 16". At a soft hyphen, a long word can be broken.
class Label : public Graphic
{
public:
    // Shows this text as it is, without looking it up.
    void SetText(std::string value);
    const std::string& Text() const { return _text; }
    // The text without tags.
    std::string PlainText() const;
    // Shows the text of a key in the current language, with these values in its placeholders. It is updated when the language changes.
    template<class... Values> void Say(const std::string& newKey, const Values&... values)
    {
        key = newKey;
        if constexpr (sizeof...(values) == 0) said = nullptr;
        else said = [... given = Kept(values)](const std::string& pattern) { return FormatShown(pattern, given...); };
        SayAgain();
    }
    // Like Say for a key; any other text is shown as it is.
    void SayOrShow(const std::string& keyOrText);
    void SayAgain();
    const std::string& Key() const { return key; }
    // A transparent colour means that of the texts round it (Rect::SetInk).
    void SetColor(Color value) { Set(_color, value); }
    // Shows the caret of a text field before that byte of the text; -1: none.
    void SetCaret(int at) { Set(caret, at); }

    // Whether a word had to be broken where it has no soft hyphen.
    bool IsBroken() const;
    // The area that its letters cover, on the canvas.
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
    bool _shrinks = false;                       // a text that doesn't fit in one line gets the smallest letters, and two lines if it wraps
    float _highest = 0;                          // units: a text that would be higher gets the smallest letters, too; 0: any height
    Edge _align = Edge::Start;
    std::vector<Sprite> _signs;                  // for tags with a number: "<sprite=2>" is the third one

    // A part of the text that is drawn at once: letters of one word, or a sign. Lengths are for letters of size 1, as in Line, `whole` and `longest`.
    struct Piece
    {
        std::shared_ptr<const GlyphRun> run;
        uint32_t from = 0, to = 0;               // glyphs
        uint32_t begin = 0, end = 0;             // bytes of the text
        float x = 0, width = 0;                  // as if the whole text was one line
        Sprite sprite;
        Color color{0, 0, 0, 0};
        bool hyphen = false, soft = false, breaks = false; // hyphen: it is drawn with one at its end; soft: the text allows that; breaks: it begins a new line
    };
    struct Line { uint32_t first, last; float width; };
    template<class V> static auto Kept(const V& value)
    {
        if constexpr (std::is_convertible_v<V, std::string_view>) return std::string(std::string_view(value));
        else return value;
    }
    void Changed();
    void Cut();                                  // splits the text into words
    bool ReadTag(std::string_view tag, Piece& piece, std::vector<Color>& colors) const;
    float LongestPart(const Piece& word) const;
    void Break(float width);                     // arranges the words in lines
    void BreakAtSize();
    Area Room(Area whole) const;                 // without the pad
    float LeftOf(const Line& line, const Area& room) const;
    void BreakWord(Piece& word, float most, uint32_t& first, float& start);
    void EndLine(uint32_t& first, float start);
    void DrawPiece(Painter& to, const Piece& piece, Vector2 place, Color ink, float outline);

    std::string key;
    std::function<std::string(const std::string& pattern)> said;
    std::vector<Piece> words, shown;             // words: from the text; shown: after words were broken for the lines
    std::vector<Line> lines;
    float brokenFor = -1, size = 26, whole = 0, longest = 0;
    int caret = -1, saidAt = 0;                  // saidAt: TextsAge() when the text was looked up
    bool cut = false, isSet = false;             // isSet: code has set the text, so that content doesn't
};

}
