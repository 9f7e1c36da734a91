/*
 * Posts the sound key of a component when its widget is used or dragged. The dropdown and the
 * slider take OnUsed from the button, and differ from it at most in the key.
 */
#include "game/ui/widgets/SimpleSounds.h"
#include "engine/canvas/widgets/Toggle.h"
#include "game/core/tools/SrvLogger.h"

namespace ui {

COMPONENT(SimpleSoundButton, soundKey)
COMPONENT(SimpleSoundDropdown)
COMPONENT(SimpleSoundSlider)
COMPONENT(SimpleSoundToggle, soundKeyOn, soundKeyOff)
COMPONENT(SimpleSoundDragDrop, soundKeyUp, soundKeyDown)

void SimpleSoundButton::OnUsed() { core::SrvLogger::PostSoundEventGlobal(soundKey); }
void SimpleSoundToggle::OnUsed()
{
    // Keeps a toggle silent that changes without a finger, for example when SimpleToggle switches
    // it off.
    if (const Toggle& toggle = *Object().Get<Toggle>(); toggle.IsTouched())
        core::SrvLogger::PostSoundEventGlobal(toggle.IsOn() ? soundKeyOn : soundKeyOff);
}
void SimpleSoundDragDrop::OnBeginDrag(Pointer&) { core::SrvLogger::PostSoundEventGlobal(soundKeyUp); }
void SimpleSoundDragDrop::OnEndDrag(Pointer&) { core::SrvLogger::PostSoundEventGlobal(soundKeyDown); }

}
