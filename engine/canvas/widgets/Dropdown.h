#pragma once
#include "engine/canvas/lists/VirtualGrid.h"
#include "engine/canvas/widgets/Label.h"

namespace engine {

class DropdownList;

// Lets the player choose one of several texts. A touch opens a list over everything else, and a touch beside that closes it.
class Dropdown : public Component, public IClick
{
public:
    Event<int> OnChange;
    const std::vector<std::string>& Options() const { return options; }
    // The selected index stays the same; when there are fewer options now, it is the last one.
    void SetOptions(std::vector<std::string> value);
    int Value() const { return value; }
    void SetValue(int index) { Change(index, true); }
    void SetValueQuietly(int index) { Change(index, false); }
    void SetInteractable(bool value) { _interactable = value; }
    bool IsOpen() const { return bool(list); }
    void Open();
    void Close();

    void Created() override;
    void Disabled() override { Close(); }
    void OnPointerClick(Pointer&) override;

private:
    std::vector<std::string> _options;           // its first options: keys of texts, or the texts themselves
    Ref<Label> _label;
    Ref<DropdownList> _list;                     // the template of the list
    bool _interactable = true;
    void Change(int index, bool tell);
    void Show();
    std::vector<std::string> options;
    int value = 0;
    Ref<DropdownList> list;
};

// The open list of a dropdown. It fills the whole canvas, to notice touches beside its rows, which are below or above the dropdown.
class DropdownList : public Component, public IClick
{
public:
    void Open(Dropdown& dropdown);
    void Close() { if (owner) owner->Close(); }
    void OnPointerClick(Pointer&) override { Close(); }
private:
    Ref<Rect> _panel;
    Ref<class DropdownRows> _rows;
    Ref<Dropdown> owner;
};

class DropdownRow : public Component, public IClick
{
public:
    void Bind(Dropdown& dropdown, int index);
    void OnPointerClick(Pointer&) override;
private:
    Ref<Label> _label;
    Ref<SceneObject> _chosen;
    Ref<Dropdown> owner;
    int index = 0;
};
class DropdownRows : public VirtualGrid
{
public:
    Ref<Dropdown> owner;
    // The height of so many rows, in units.
    float Needs(int rows) const { return float(rows) * (Part<Rect>(*_cell)->Where().height + _gap) - _gap; }
protected:
    void Bind(SceneObject& cell, int index) override { cell.Get<DropdownRow>()->Bind(*owner, index); }
};

}
