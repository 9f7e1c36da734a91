#pragma once
#include "engine/base/Color.h"
#include "engine/object/Component.h"

namespace engine {

// The colours in which widgets show their state. The game sets them in the file that ContentFiles::look names.
class WidgetLook : public Asset
{
public:
    Color _letters{1, 1, 1}, _darkLetters{0, 0, 0};      // on dark and on bright backgrounds
    Color _offLetters{0.6f, 0.6f, 0.6f};                 // letters of widgets that can't be used now
    Color _signs{0.8f, 0.8f, 0.8f};                      // between letters
    Color _offFill{0.2f, 0.2f, 0.2f};                    // of a button that can't be used now
    Color _frame{0.4f, 0.4f, 0.4f};                      // of a text field; the focused one has the colour of letters
    Color _base{0.1f, 0.1f, 0.1f};                       // under the stick
    Color _track{0, 0, 0}, _filled{0.7f, 0.7f, 0.7f}, _offFilled{0.3f, 0.3f, 0.3f}, _rim{0, 0, 0};  // of a slider; _rim: round its knob
};
const WidgetLook& Look();

}
