/*
 * Pushes the message for _words at each click.
 */
#include "game/ui/widgets/Explains.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace ui {

COMPONENT(Explains, _words)

void Explains::OnPointerClick(Pointer&) { NotificationHelper::PushInfoUI(_words); }

}
