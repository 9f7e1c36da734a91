#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Label.h"

namespace engine {

enum class TypedKey { Back, Delete, Left, Right, Start, End, Enter };

// One line of text. A touch begins writing; Enter, or a touch elsewhere, ends it.
class InputField : public Component, public IClick
{
public:
    Event<const std::string&> OnChange;          // while it is written
    Event<const std::string&> OnSubmit;          // when writing ends
    const std::string& Text() const { return text; }
    void SetText(const std::string& value);
    // Answers what becomes of a letter that is typed: itself, another one, or 0 for none. Gets the text and the letter's place.
    void SetFilter(Handler<char32_t(const std::string& text, int at, char32_t letter)> value) { filter = value; }
    void SetInteractable(bool value);
    void Focus();
    bool IsFocused() const;

    void Created() override { Show(); }
    void Disabled() override;
    void OnPointerClick(Pointer&) override { if (_interactable) Focus(); }

private:
    Ref<Label> _label;
    std::string _hint;                           // the key of what an empty one says
    int _longest = 0;                            // letters; 0: any number
    bool _interactable = true;
    friend void TypeText(std::string_view letters);
    friend void TypeKey(TypedKey key);
    friend void EndTyping();
    void Show();
    void Insert(std::string_view letters);
    void Change(std::string value, size_t newCaret);
    void Submit();
    std::string text;
    size_t caret = 0;                            // bytes before it
    Handler<char32_t(const std::string& text, int at, char32_t letter)> filter;
};

// What the keyboard sends to the field that is written in. Nothing happens without one.
void TypeText(std::string_view letters);
void TypeKey(TypedKey key);
// The field that wants a keyboard, or none.
Ref<InputField> FocusedField();
void EndTyping();

}
