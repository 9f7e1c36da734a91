/*
 * Turns a text with tags into coloured pieces, arranges them in lines and draws them. A text that
 * differs goes through Changed, which marks the words as stale; Width and Height then have Cut
 * split it, and Height has Break make the lines, which are kept until the text or the width
 * changes. Lengths are measured for letters of size 1 and multiplied later, so another size needs
 * no new measuring. Break also chooses `size`, so `size`, `lines` and `shown` are right only after
 * Height was called with the current width, which Draw and Words do first.
 */
#include "engine/canvas/widgets/Label.h"
#include "engine/base/ColorNames.h"
#include "engine/canvas/widgets/Look.h"
#include <charconv>

namespace engine {

COMPONENT(Label, _text, _color, _outline, _size, _outlineWidth, _bold, _wraps, _shrinks, _highest, _align, _signs)

static constexpr float smallest = 22;            // size of the smallest letters, in units
static constexpr float signSize = 28;
// The height goes in steps: size 26 gives 32, size 27 already 36, and everything above 34 gives
// 56.
static float LineHeight(float size) { return size <= 22 ? 24 : size <= 26 ? 32 : size <= 34 ? 36 : 56; }

// ---- its text
void Label::Created()
{
    Graphic::Created();
    if (isSet || _text.empty()) return;
    SayOrShow(std::string(_text));
}
void Label::SayOrShow(const std::string& keyOrText)
{
    if (IsTextKey(keyOrText)) Say(keyOrText);
    else SetText(keyOrText);
}
void Label::Enabled()
{
    Graphic::Enabled();
    // Texts may have been replaced since the last lookup, for instance while this label was
    // disabled.
    if (saidAt != TextsAge()) SayAgain();
}
void Label::SayAgain()
{
    saidAt = TextsAge();
    if (key.empty()) return;
    // SetText clears the key, so it is held here and put back; without that, the next change of
    // language would find nothing to look up.
    std::string pattern = Translated(key), held = key;
    SetText(said ? said(pattern) : pattern);
    key = held;
}
void Label::SetText(std::string value)
{
    key.clear();
    // Set before the comparison, so that content can't replace a text that code has set, even if
    // both are equal.
    isSet = true;
    if (value == _text) return;
    _text = std::move(value);
    Changed();
}
// Draws the new text. Only when it needs another size, the canvas is laid out again.
void Label::Changed()
{
    // The old words and lines still exist here, so the old sizes must be read before `cut` is
    // cleared. The last Height(width) then breaks the new text for the same width. A width of -1
    // means that there are no lines to compare with, and the label counts as resized.
    float width = brokenFor, height = width >= 0 ? Height(width) : -1;
    NeededWidth before = cut ? Width() : NeededWidth{-1, -1};
    cut = false;
    NeededWidth now = Width();
    if (now.least != before.least || now.want != before.want || width < 0 || Height(width) != height) Resized();
    else Redraw();
}
// Drops whatever stands between < and >, known tag or not. Soft hyphens vanish and no-break spaces
// become spaces; both have two bytes, hence the extra step of i. Spaces at the ends go too:
// "<sword> 16" gives "16".
std::string Label::PlainText() const
{
    std::string plain;
    for (size_t i = 0; i < _text.size(); i++)
    {
        size_t close = _text[i] == '<' ? _text.find('>', i) : _text.npos;
        if (close != _text.npos) i = close;
        else if (_text.compare(i, 2, "\u00AD") == 0) i++;
        else if (_text.compare(i, 2, "\u00A0") == 0) plain += ' ', i++;
        else plain += _text[i];
    }
    size_t first = plain.find_first_not_of(' ');
    return first == plain.npos ? "" : plain.substr(first, plain.find_last_not_of(' ') - first + 1);
}

// ---- words
// Reads a tag. A colour is added to `colors`, or removed at its end; a sign is put into `piece`. False when it is no tag.
bool Label::ReadTag(std::string_view tag, Piece& piece, std::vector<Color>& colors) const
{
    std::string_view name = tag.substr(0, tag.find(' '));
    std::optional<Color> color;
    // The colour may stand behind another name: in "sprite=2 color=#A7B0B3" it is found at 9 and
    // read from 15. Without a space after it, the length is far too large and substr stops at the
    // end of the tag.
    if (size_t at = tag.find("color="); at != tag.npos) color = FindColor(tag.substr(at + 6, tag.find(' ', at) - at - 6));
    if (tag.starts_with('/'))
    {
        // The name after the slash doesn't matter: an end tag closes the colour that was opened
        // last.
        if (!colors.empty()) colors.pop_back();
        return true;
    }
    if (name.starts_with("color=")) return color ? colors.push_back(*color), true : false;
    if (name.starts_with("sprite="))
    {
        name.remove_prefix(7);
        size_t number = 0;
        auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
        // It is a number only if every character was read; otherwise it is the name of a sprite. A
        // number beyond the list gives no sprite, so the tag is shown as letters.
        if (error == std::errc() && end == name.data() + name.size()) piece.sprite = number < _signs.size() ? _signs[number] : Sprite{};
        else piece.sprite = SpriteOf(name);
    }
    else if (std::optional<Color> named = FindColor(name)) return colors.push_back(*named), true;
    else piece.sprite = SpriteOf(name);
    if (!piece.sprite) return false;
    piece.color = color.value_or(Look()._signs);
    piece.width = signSize / 26;
    return true;
}
// Whether two words must stay in the same line: when there is no space between them, such as before the full stop after a coloured number,
// and in amounts such as "× 3".
static bool IsJoined(const std::string& text, size_t end, size_t begin)
{
    constexpr std::string_view times = "×";
    const bool isAmount = end + 1 == begin && text[end] == ' ' && begin < text.size() && text[begin] >= '0' && text[begin] <= '9' && std::string_view(text).substr(0, end).ends_with(times);
    // Tags may stand between the words: in "12</>." the first word ends at 2, the full stop begins
    // at 5, and there is no space from 2 on. When nothing is found, npos is larger than any
    // position.
    return isAmount || text.find_first_of(" \n", end) >= begin;
}
// Gives words their place as if the text was one line; a line break counts as a space there and is
// remembered in `breaks` until the next word or sign, past colour tags. Several line breaks in a
// row therefore make one new line and no empty ones.
void Label::Cut()
{
    words.clear();
    whole = longest = 0;
    float joined = 0;                            // the width of joined words up to here
    float space = SetLetters(" ", _bold)->width;
    std::vector<Color> colors;                   // of the tags that are open
    bool breaks = false;
    for (size_t i = 0; i < _text.size();)
    {
        if (_text[i] == ' ' || _text[i] == '\n')
        {
            if (!words.empty()) whole += space;
            breaks = breaks || _text[i] == '\n';
            i++;
            continue;
        }
        Piece word;
        word.begin = uint32_t(i);
        word.x = whole;
        size_t close = _text[i] == '<' ? _text.find('>', i) : _text.npos;
        if (close != _text.npos && ReadTag(std::string_view(_text).substr(i + 1, close - i - 1), word, colors))
        {
            i = close + 1;
            if (!word.sprite) continue;
        }
        else
        {
            // The search starts after the first byte, so a "<" that begins no tag is taken as a
            // letter and the loop still moves on.
            size_t end = std::min(_text.find_first_of(" <\n", i + 1), _text.size());
            word.run = SetLetters(std::string_view(_text).substr(i, end - i), _bold);
            word.to = uint32_t(word.run->glyphs.size());
            word.width = word.run->width;
            if (!colors.empty()) word.color = colors.back();
            i = end;
        }
        word.end = uint32_t(i);
        word.breaks = std::exchange(breaks, false);
        whole += word.width;
        bool joins = !words.empty() && IsJoined(_text, words.back().end, word.begin);
        joined = (joins ? joined : 0) + LongestPart(word);
        longest = std::max(longest, joined);
        words.push_back(std::move(word));
    }
    cut = true;
    // Makes the next Height arrange the new words, even for the same width as before.
    brokenFor = -1;
}

// The width of the longest part of a word that can't be broken, which is the part between two soft hyphens.
float Label::LongestPart(const Piece& word) const
{
    if (!word.run || _text.find("\u00AD", word.begin) >= word.end) return word.width;
    // Each part but the last needs room for a hyphen. With soft hyphens at 3 and 5, a width of 9
    // and a hyphen of 0.3, the parts are 3.3, 2.3 and 4, so the result is 4.
    float start = 0, most = 0, hyphen = SetLetters("-", _bold)->width;
    for (const Glyph& glyph : word.run->glyphs)
        if (_text.compare(word.begin + glyph.at, 2, "\u00AD") == 0)
        {
            most = std::max(most, glyph.x - start + hyphen);
            start = glyph.x;
        }
    return std::max(most, word.width - start);
}

// ---- lines
NeededWidth Label::Width()
{
    if (!cut) Cut();
    float start = 0, widest = 0;                 // for texts that contain line breaks
    for (const Piece& word : words)
    {
        if (word.breaks) start = word.x;
        widest = std::max(widest, word.x + word.width - start);
    }
    float full = std::ceil((start > 0 ? widest : whole) * _size);
    // Without wrapping, the least width is that of the smallest letters: 260 units at size 26
    // become 260 * 22 / 26 = 220.
    if (!_wraps) return {_shrinks && _size > smallest ? std::ceil(full * smallest / _size) : full, full};
    // A little more than half of the text: it rather takes two lines than a wider button, but rather a wider button than three lines.
    if (_shrinks) return {std::ceil(std::max(longest, whole * 0.55f) * std::min(_size, smallest)), full};
    return {std::ceil(longest * _size), full};
}
void Label::EndLine(uint32_t& first, float start)
{
    if (shown.size() == first) return;
    lines.push_back({first, uint32_t(shown.size()), shown.back().x + shown.back().width - start});
    first = uint32_t(shown.size());
}
// Breaks a word that is longer than the line, at a soft hyphen if it has one.
void Label::BreakWord(Piece& word, float most, uint32_t& first, float& start)
{
    float hyphen = SetLetters("-", _bold)->width;
    // With letters 1 wide, a hyphen of 0.5 and room for 4.6, a word of 10 letters becomes 4, 4 and
    // 2. A head takes at least one letter even if that is too wide, so the loop ends, and at least
    // two letters are left over.
    while (word.run && word.width > most && word.to - word.from > 3)
    {
        const std::vector<Glyph>& glyphs = word.run->glyphs;
        float left = glyphs[word.from].x;
        uint32_t end = word.from + 1;
        while (end + 2 < word.to && glyphs[end + 1].x - left + hyphen <= most) end++;
        bool soft = false;
        // Goes back from the last letter that fits to the nearest soft hyphen, which stays in the
        // head.
        for (uint32_t k = end; k > word.from + 1 && !soft; k--)
            if (_text.compare(word.begin + glyphs[k - 1].at, 2, "\u00AD") == 0) end = k, soft = true;
        Piece head = word;
        head.to = end;
        head.width = glyphs[end].x - left + hyphen;
        head.hyphen = true;
        head.soft = soft;
        shown.push_back(head);
        EndLine(first, start);
        word.x += glyphs[end].x - left;
        word.width -= glyphs[end].x - left;
        word.from = end;
        // The rest begins a new line, so the line's start moves with it; otherwise the rest would
        // be measured from the old line.
        start = word.x;
    }
}
void Label::Break(float width)
{
    brokenFor = width;
    size = _size;
    if (_shrinks && whole * size > width + 0.5f) size = std::min(size, smallest);
    BreakAtSize();
    // With `_highest` 60, two lines at size 26 need 64, so the text is broken again at size 22,
    // where two lines need 48.
    if (_highest <= 0 || size <= smallest || float(lines.size()) * LineHeight(size) <= _highest) return;
    size = smallest;
    BreakAtSize();
}
void Label::BreakAtSize()
{
    lines.clear();
    shown.clear();
    // The half unit keeps rounding from breaking a text that just fits.
    float most = (brokenFor + 0.5f) / size, start = 0;
    uint32_t first = 0;
    for (size_t i = 0; i < words.size(); i++)
    {
        Piece word = words[i];
        size_t last = i;
        // The first of several joined words looks ahead to the last, so that they move to the next
        // line together. The later ones check only themselves, so a group that is longer than a
        // line can still be divided.
        if (i == 0 || !IsJoined(_text, words[i - 1].end, word.begin))
            while (last + 1 < words.size() && IsJoined(_text, words[last].end, words[last + 1].begin)) last++;
        if (shown.size() == first) start = word.x;
        else if (word.breaks || (_wraps && words[last].x + words[last].width - start > most))
        {
            EndLine(first, start);
            start = word.x;
        }
        if (_wraps) BreakWord(word, most, first, start);
        shown.push_back(std::move(word));
    }
    EndLine(first, start);
}
float Label::Height(float width)
{
    if (!cut) Cut();
    if (brokenFor != width) Break(width);
    return float(std::max<size_t>(1, lines.size())) * LineHeight(size);
}
bool Label::IsBroken() const
{
    // Looks at the lines made last, so it is false before Height has been called.
    return std::any_of(shown.begin(), shown.end(), [](const Piece& piece) { return piece.hyphen && !piece.soft; });
}

// ---- drawing
void Label::DrawPiece(Painter& to, const Piece& piece, Vector2 place, Color ink, float outline)
{
    if (piece.sprite)
    {
        // Signs have no outline, so they are left out of the first turn. Subtracting what Draw
        // added for the baseline puts them in the middle of the line.
        if (outline == 0) to.Picture({place.x, place.y - size * 0.3555f - signSize / 2, signSize, signSize}, piece.sprite, piece.color);
        return;
    }
    to.Letters(*piece.run, piece.from, piece.to, place.x, place.y, size, _bold, ink, outline);
    if (!piece.hyphen) return;
    std::shared_ptr<const GlyphRun> hyphen = SetLetters("-", _bold);
    // The width of a broken piece includes its hyphen, which therefore ends where the piece ends.
    to.Letters(*hyphen, 0, hyphen->glyphs.size(), place.x + (piece.width - hyphen->width) * size, place.y, size, _bold, ink, outline);
}
Area Label::Room(Area whole) const
{
    const Sides& pad = Rect().Where().pad;
    return {whole.x + pad.left, whole.y + pad.top, whole.width - pad.left - pad.right, whole.height - pad.top - pad.bottom};
}
float Label::LeftOf(const Line& line, const Area& room) const
{
    const float free = room.width - line.width * size;
    return room.x + (_align == Edge::Middle ? free / 2 : _align == Edge::End ? free : 0);
}
Area Label::Words()
{
    const Area room = Room(Rect().OnCanvas());
    const float high = Height(room.width);
    float left = room.Right(), right = room.x;
    for (const Line& line : lines)
    {
        left = std::min(left, LeftOf(line, room));
        right = std::max(right, LeftOf(line, room) + line.width * size);
    }
    return {left, room.y + (room.height - high) / 2, std::max(0.f, right - left), high};
}
void Label::Draw(Painter& to, Area area)
{
    area = Room(area);
    // Called for its effect: it makes the lines and `size` for this width.
    Height(area.width);
    Color ink = _color.a > 0 ? _color : to.Holds().ink;
    // An empty text counts as one line, so that the caret has a height. Two lines of 32 in an area
    // of 80 begin 8 below its top.
    float step = LineHeight(size), top = area.y + (area.height - step * float(std::max<size_t>(1, lines.size()))) / 2;
    for (int turn = _outline.a > 0 ? 0 : 1; turn < 2; turn++)    // first all outlines, then all letters over them
        for (size_t i = 0; i < lines.size(); i++)
        {
            const Line& line = lines[i];
            const float left = LeftOf(line, area);
            // Capital letters are in the middle of the line's height.
            float baseline = top + step * (float(i) + 0.5f) + size * 0.3555f;
            for (uint32_t k = line.first; k < line.last; k++)
            {
                const Piece& piece = shown[k];
                Color own = piece.color.a > 0 ? piece.color : ink;
                // Places count from the start of the whole text, so that of the line's first piece
                // is subtracted.
                DrawPiece(to, piece, {left + (piece.x - shown[line.first].x) * size, baseline}, turn ? own : _outline, turn ? 0 : _outlineWidth);
            }
        }
    if (caret < 0) return;
    float at = area.x + SetLetters(std::string_view(_text).substr(0, size_t(caret)), _bold)->width * size + 1;
    to.Box({at, top + 2, 2, step - 4}, ink);
}

}
