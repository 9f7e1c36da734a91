#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Label.h"

namespace engine {

enum class TypedKey { Back, Delete, Left, Right, Start, End, Enter };

// A field for one line of text. A touch starts typing, and Enter or a touch elsewhere ends it.
class InputField : public Component, public IClick
{
public:
    Event<const std::string&> OnChange;          // after each change by the player
    Event<const std::string&> OnSubmit;          // when typing ends
    const std::string& Text() const { return text; }
    void SetText(const std::string& value);
    // Sets a function that is called for each typed letter, with the text and the position of the letter. It returns the letter to insert, or 0 for none.
    void SetFilter(Handler<char32_t(const std::string& text, int at, char32_t letter)> value) { filter = value; }
    void SetInteractable(bool value);
    void Focus();
    bool IsFocused() const;

    void Created() override { Show(); }
    void Disabled() override;
    void OnPointerClick(Pointer&) override { if (_interactable) Focus(); }

private:
    Ref<Label> _label;
    std::string _hint;                           // the key of the text that is shown while it is empty
    int _longest = 0;                            // the most letters that it takes; 0: any number
    bool _interactable = true;
    friend void TypeText(std::string_view letters);
    friend void TypeKey(TypedKey key);
    friend void EndTyping();
    void Show();
    void Insert(std::string_view letters);
    void Change(std::string value, size_t newCaret);
    void Submit();
    std::string text;
    size_t caret = 0;                            // its position, as a byte of the text
    Handler<char32_t(const std::string& text, int at, char32_t letter)> filter;
};

// Send letters and keys to the focused field. Without one they do nothing.
void TypeText(std::string_view letters);
void TypeKey(TypedKey key);
// The field in which the player is typing, or none.
Ref<InputField> FocusedField();
void EndTyping();

}
