/*
 * Switches toggles and keeps their groups consistent. Clicks and setters meet in Change, which
 * asks the group for its other toggles that are on, refuses or accepts the change, updates the
 * looks and then switches the others off. The group stores no list: it searches its children at
 * each call.
 */
#include "engine/canvas/widgets/Toggle.h"
#include "engine/canvas/widgets/Button.h"

namespace engine {

COMPONENT(Toggle, _on, _interactable, _onLook, _offLook)
COMPONENT(ToggleGroup, _allOff)

Ref<ToggleGroup> Toggle::Group() const
{
    // The search begins at the parent, so a group on the toggle's own object doesn't count.
    return Object().Parent() ? Object().Parent()->GetInParents<ToggleGroup>() : nullptr;
}
std::vector<Ref<Toggle>> ToggleGroup::Toggles() const
{
    std::vector<Ref<Toggle>> mine;
    // The search can also find toggles of a group nested in this one; the comparison leaves them
    // out.
    for (const Ref<Toggle>& toggle : Object().GetAllInChildren<Toggle>(true))
        if (toggle->Group().Get() == this) mine.push_back(toggle);
    return mine;
}
Ref<Toggle> ToggleGroup::Chosen() const
{
    for (const Ref<Toggle>& toggle : Toggles())
        if (toggle->IsOn()) return toggle;
    return nullptr;
}

void Toggle::OnPointerClick(Pointer&)
{
    if (!_interactable) return;
    // A listener may destroy the toggle during SetOn, and then its flag must not be written.
    Ref<Toggle> me = this;
    isTouched = true;
    SetOn(!_on);
    if (me) isTouched = false;
}
void Toggle::SetInteractable(bool value)
{
    _interactable = value;
    Show();
}
void Toggle::Change(bool value, bool tell)
{
    if (value == _on) return;
    Ref<ToggleGroup> mine = Group();
    std::vector<Ref<Toggle>> others;
    if (mine)
        for (const Ref<Toggle>& other : mine->Toggles())
            if (other.Get() != this && other->_on) others.push_back(other);
    if (mine && !value && !mine->AllowsAllOff() && others.empty() && Object().IsActive()) return; // the last visible one stays on
    // This must be set before the others go off: when B replaces A, A's own Change finds B on and
    // so isn't refused as the last one.
    _on = value;
    Show();
    Ref<Toggle> me = this;
    if (value)
        for (const Ref<Toggle>& other : others)
            if (other) other->Change(false, tell);
    if (!tell || !me) return;
    TellUsed(Object());
    if (me) OnChange.Raise(value);
}
void Toggle::Show()
{
    if (_onLook) _onLook->SetActive(_on);
    if (_offLook) _offLook->SetActive(!_on);
    if (Rect* rect = Part<Rect>(Object())) rect->SetOpacity(_interactable ? 1 : 0.5f);
}

}
