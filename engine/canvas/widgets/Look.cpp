/*
 * Looks up the widgets' colours at the first call and keeps them, so the file's name must be set
 * before; otherwise the defaults serve.
 */
#include "engine/canvas/widgets/Look.h"
#include "engine/object/Content.h"
#include "engine/object/ContentFiles.h"

namespace engine {

ASSET(WidgetLook, _letters, _darkLetters, _offLetters, _signs, _offFill, _frame, _base, _track, _filled, _offFilled, _rim)

const WidgetLook& Look()
{
    static const WidgetLook plain;
    static const Ref<WidgetLook> look = TheContentFiles().look.empty() ? nullptr : Settings<WidgetLook>(TheContentFiles().look);
    return look ? *look : plain;
}

}
