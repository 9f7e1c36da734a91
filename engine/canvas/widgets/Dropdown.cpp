/*
 * Shows the chosen text in a label and opens a copy of the list template on the canvas.
 * DropdownList places the panel and resets the rows, which bind each cell to the dropdown; a click
 * on a row closes the list and sets the value through the dropdown. The dropdown owns the state,
 * and the list and rows only refer back to it.
 */
#include "engine/canvas/widgets/Dropdown.h"
#include "engine/canvas/widgets/Button.h"

namespace engine {

COMPONENT(Dropdown, _options, _label, _list, _interactable)
COMPONENT(DropdownList, _panel, _rows)
COMPONENT(DropdownRow, _label, _chosen)
COMPONENT(DropdownRows)

void Dropdown::Created()
{
    // Options set before this call are kept.
    if (options.empty()) options = _options;
    Show();
}
void Dropdown::SetOptions(std::vector<std::string> newOptions)
{
    options = std::move(newOptions);
    // Value 4 with three options left becomes 2, and 0 with none. OnChange isn't raised for this.
    value = std::clamp(value, 0, std::max(0, int(options.size()) - 1));
    // The rows of an open list were made for the old options.
    Close();
    Show();
}
void Dropdown::Change(int index, bool tell)
{
    index = std::clamp(index, 0, std::max(0, int(options.size()) - 1));
    if (index == value) return;
    value = index;
    Show();
    if (!tell) return;
    // A listener may destroy the dropdown, so it is checked again before the event is raised.
    Ref<Dropdown> me = this;
    TellUsed(Object());
    if (me) OnChange.Raise(index);
}
void Dropdown::Show()
{
    if (!_label) return;
    if (options.empty()) _label->SetText("");
    else _label->SayOrShow(options[size_t(value)]);
}

void Dropdown::OnPointerClick(Pointer&) { if (_interactable) IsOpen() ? Close() : Open(); }
void Dropdown::Open()
{
    Rect* rect = Part<Rect>(Object());
    if (IsOpen() || options.empty() || !_list || !rect || !rect->Canvas()) return;
    list = Copy(_list, &rect->Canvas()->Object());
    list->Open(*this);
}
void Dropdown::Close()
{
    // The reference is emptied first, so a nested Close finds nothing more to do.
    if (Ref<DropdownList> open = std::exchange(list, nullptr)) Destroy(open.Object()), open.Object().SetActive(false);
}

// Places the rows below the dropdown if there is room for all of them, otherwise where there is more room.
void DropdownList::Open(Dropdown& dropdown)
{
    owner = dropdown;
    constexpr float edge = 16, gap = 4, pad = 8;
    Rect& from = *Part<Rect>(dropdown.Object());
    Canvas& canvas = *from.Canvas();
    Part<Rect>(Object())->PlaceAt({0, 0, canvas.Size().x, canvas.Size().y});
    Area box = from.Box();
    Vector2 corner = canvas.FromScreen(from.ToScreen({})), end = canvas.FromScreen(from.ToScreen({box.width, box.height}));
    float rows = _rows->Needs(int(dropdown.Options().size())) + 2 * pad;
    // On a canvas 800 high with the dropdown from 600 to 640, there are 140 units below and 580
    // above. Rows that need 300 go above, with the panel at 600 - 4 - 300 = 296.
    float below = canvas.Size().y - edge - end.y - gap, above = corner.y - gap - edge;
    bool down = rows <= below || below >= above;
    float height = std::min(rows, down ? below : above);
    _panel->PlaceAt({corner.x, down ? end.y + gap : corner.y - gap - height, end.x - corner.x, height});
    // Must come before Reset, which binds the visible cells, and Bind dereferences the owner.
    _rows->owner = owner;
    _rows->Reset(int(dropdown.Options().size()));
    _rows->Show(dropdown.Value());
}

void DropdownRow::Bind(Dropdown& dropdown, int newIndex)
{
    owner = dropdown;
    index = newIndex;
    _label->SayOrShow(dropdown.Options()[size_t(index)]);
    _chosen->SetActive(index == dropdown.Value());
}
void DropdownRow::OnPointerClick(Pointer&)
{
    if (!owner) return;
    Ref<Dropdown> mine = owner;
    // Closed before the value changes, so handlers of OnChange find the dropdown closed.
    mine->Close();
    mine->SetValue(index);
}

}
