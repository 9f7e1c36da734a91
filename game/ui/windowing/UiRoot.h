#pragma once
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

// Which file holds the window of a view: { "CraftWindowView": "/windows/craft" }. Each is read when its window is first opened.
class UISceneSettings : public Asset
{
public:
    std::map<std::string, std::string> windows;
};

// Parent of all windows and popups. Each view is made at its first opening, or when somebody prepares it; closing only hides it. One that
// is needed at once can lie ready in the UIPool, under its name.
class UiRoot : public Component
{
public:
    // The one view of exactly that class; none, with a line in the log, when it can't be made.
    Ref<AbstractWindowView> GetWindow(const ClassInfo& viewType);
    // Reads the files of all windows on other threads.
    void ReadAhead();
    // Makes a view that may be opened soon, in this frame.
    void Prepare(const std::string& viewName);

    Ref<UISceneSettings> settings;

private:
    void Created() override;
    void Update() override;
    Ref<AbstractWindowView> FindPrepared(std::string_view viewName) const;
    Ref<AbstractWindowView> TakeReady(const ClassInfo& viewType);
    Ref<AbstractWindowView> MakeWindow(std::string_view viewName, SceneObject& parent);

    std::vector<Ref<AbstractWindowView>> _childrenWindow;
    Ref<SceneObject> _prepared;                          // switched off; those below it were never opened
};

}
