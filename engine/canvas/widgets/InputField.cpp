/*
 * Edits one line of UTF-8 text. At most one field has the focus, held in a variable for the whole
 * program, and TypeText and TypeKey go to that field. The caret is an offset in bytes that must
 * stay at the start of a letter, so it moves only by Before and After. Typing goes through Change,
 * which raises OnChange, and the end of typing through Submit; SetText raises neither.
 */
#include "engine/canvas/widgets/InputField.h"
#include "engine/canvas/widgets/Look.h"
#include "engine/canvas/widgets/Plate.h"

namespace engine {

COMPONENT(InputField, _label, _hint, _longest, _interactable)

static Ref<InputField> focused;
Ref<InputField> FocusedField() { return focused; }

// ---- UTF-8
static size_t Before(const std::string& text, size_t at)
{
    // Goes back over the continuation bytes to the first byte of the letter: behind a letter of
    // two bytes, 2 becomes 0. At the start it stays 0.
    if (at) at--;
    while (at && (text[at] & 0xC0) == 0x80) at--;
    return at;
}
static size_t After(const std::string& text, size_t at)
{
    std::string_view rest = std::string_view(text).substr(at);
    // TakeLetter shortens the view by one letter, so what is left tells where the next one begins.
    if (!rest.empty()) TakeLetter(rest);
    return text.size() - rest.size();
}
static int CountLetters(std::string_view text)
{
    return int(std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xC0) != 0x80; }));
}

// ---- the field
void InputField::SetText(const std::string& value)
{
    text = value;
    caret = text.size();
    Show();
}
void InputField::SetInteractable(bool value)
{
    _interactable = value;
    // This also raises OnSubmit with the text so far.
    if (!value && IsFocused()) EndTyping();
    Show();
}
bool InputField::IsFocused() const { return focused.Get() == this; }
void InputField::Focus()
{
    if (IsFocused()) return;
    // The previous field submits before this one takes the focus.
    EndTyping();
    focused = this;
    caret = text.size();
    Show();
}
// Unlike EndTyping, this drops the focus without raising OnSubmit.
void InputField::Disabled() { if (IsFocused()) focused = nullptr, Show(); }
void InputField::Show()
{
    if (!_label) return;
    bool hint = text.empty() && !IsFocused() && !_hint.empty();
    if (hint) _label->SayOrShow(_hint);
    else _label->SetText(text);
    _label->SetColor(hint || !_interactable ? Look()._offLetters : Look()._letters);
    _label->SetCaret(IsFocused() ? int(caret) : -1);
    if (auto* plate = Part<Plate>(Object())) plate->SetLine(IsFocused() ? Look()._letters : Look()._frame);
}
void InputField::Change(std::string value, size_t newCaret)
{
    text = std::move(value);
    caret = newCaret;
    Show();
    OnChange.Raise(std::string(text));           // a copy, since a handler may change the text
}
void InputField::Insert(std::string_view letters)
{
    std::string next = text;
    size_t at = caret;
    while (!letters.empty())
    {
        char32_t letter = TakeLetter(letters);
        // Skips control characters, line breaks among them. The limit counts letters, not bytes,
        // and 0 means none.
        if (letter < ' ' || letter == 0x7F || (_longest && CountLetters(next) >= _longest)) continue;
        // The filter sees the text as built so far and the position in letters. It may return
        // another letter, or 0 to refuse this one.
        if (filter) letter = filter(next, CountLetters(std::string_view(next).substr(0, at)), letter);
        if (!letter) continue;
        std::string bytes;
        AppendLetter(bytes, letter);
        next.insert(at, bytes);
        at += bytes.size();
    }
    // However many letters came in, OnChange is raised once, and not at all if none was accepted.
    if (next != text) Change(next, at);
}
void InputField::Submit()
{
    Show();
    OnSubmit.Raise(std::string(text));
}

// ---- the keyboard
void EndTyping()
{
    // The focus is cleared first, so Submit draws the field without a caret, and a handler of
    // OnSubmit can focus a field without losing it again here.
    Ref<InputField> ended = std::exchange(focused, nullptr);
    if (ended) ended->Submit();
}
void TypeText(std::string_view letters) { if (focused) focused->Insert(letters); }
void TypeKey(TypedKey key)
{
    if (!focused) return;
    InputField& field = *focused;
    const std::string& text = field.text;
    size_t at = std::min(field.caret, text.size()), before = Before(text, at), after = After(text, at);
    switch (key)
    {
    case TypedKey::Enter: return EndTyping();
    // With three bytes in two letters and the caret at 3, Before gives 1: one byte stays, and the
    // caret goes there. It returns instead of going on to Show, as Change has already done that
    // and a handler may have removed the field.
    case TypedKey::Back: if (at) field.Change(text.substr(0, before) + text.substr(at), before); return;
    case TypedKey::Delete: if (after > at) field.Change(text.substr(0, at) + text.substr(after), at); return;
    case TypedKey::Left: field.caret = before; break;
    case TypedKey::Right: field.caret = after; break;
    case TypedKey::Start: field.caret = 0; break;
    case TypedKey::End: field.caret = text.size(); break;
    }
    field.Show();
}

}
