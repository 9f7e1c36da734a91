#pragma once
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Plate.h"
#include "game/debug/cells/DebugConfigs.h"
#include "game/ui/widgets/SimpleButton.h"

namespace debug {

// A row of a panel. Call Show and Subscribe, in that order, and at the end Unsubscribe, Hide and Release. A handler of the row's config may rebuild the
// whole panel: then the row has no config any more, and is destroyed at the end of the frame.
class BaseDebug : public View
{
public:
    using SetClick = Handler<BaseDebug&>;

    // `onSetClick` is called after a touch on btnSet, but not by all kinds of rows.
    virtual void Subscribe(SetClick onSetClick);
    virtual void Unsubscribe();
    virtual void Show(std::shared_ptr<BaseDebugCellConfig> config);
    virtual void Hide();
    virtual void Release();

    debug::CellTypes CellTypes{};                                // the type of the configs that it can show
    Ref<Label> labelName;
    Ref<ui::SimpleButton> btnSet;                                // can be none
    Ref<Plate> imageBackground;                                  // can be none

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
    // Empty while the row shows nothing.
    std::shared_ptr<T> Config() const { return std::dynamic_pointer_cast<T>(_config); }
};

}
