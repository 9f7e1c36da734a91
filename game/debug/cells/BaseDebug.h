#pragma once
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Plate.h"
#include "game/debug/cells/DebugConfigs.h"
#include "game/ui/widgets/SimpleButton.h"

namespace debug {

// A row on the screen. It is made, shown and subscribed, in that order, and goes the other way round. What its config calls may rebuild the
// whole panel: the cell then has no config any more, and is gone at the end of the frame.
class BaseDebug : public View
{
public:
    using SetClick = Handler<BaseDebug&>;

    // `onSetClick` hears of the row's own button, where the kind of the row cares.
    virtual void Subscribe(SetClick onSetClick);
    virtual void Unsubscribe();
    virtual void Show(std::shared_ptr<BaseDebugCellConfig> config);
    virtual void Hide();
    virtual void Release();

    debug::CellTypes CellTypes{};                                // which rows it shows
    Ref<Label> labelName;
    Ref<ui::SimpleButton> btnSet;                                // may be none
    Ref<Plate> imageBackground;                                  // may be none

protected:
    virtual void OnSet() { TellSet(); }
    void TellSet();

    std::shared_ptr<BaseDebugCellConfig> _config;

private:
    SetClick _onSetClick;
};

template<class T> class BaseDebugCell : public BaseDebug
{
public:
    // None while it shows nothing.
    std::shared_ptr<T> Config() const { return std::dynamic_pointer_cast<T>(_config); }
};

}
