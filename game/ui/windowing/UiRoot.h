#pragma once
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

// Which file holds the window of a view: { "CraftWindowView": "/windows/craft" }. Each is read when its window is first opened.
class UISceneSettings : public Asset
{
public:
    std::map<std::string, std::string> windows;
};

// Parent of all windows and popups. Each view is made at its first opening; closing only hides it. One that takes long to make can lie
// ready in the UIPool, under its name.
class UiRoot : public Component
{
public:
    // The one view of exactly that class; none, with a line in the log, when it can't be made.
    Ref<AbstractWindowView> GetWindow(const ClassInfo& viewType);

    Ref<UISceneSettings> settings;

private:
    void Created() override;
    void Update() override;
    Ref<AbstractWindowView> MakeWindow(const ClassInfo& viewType);

    std::vector<Ref<AbstractWindowView>> _childrenWindow;
};

}
