#pragma once
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

// The content file of each window, by the class of its view: { "CraftWindowView": "/windows/craft" }. A file is read when its window is first opened.
class UISceneSettings : public Asset
{
public:
    std::map<std::string, std::string> windows;
};

// The parent of all windows and popups. Makes a view when its window is first opened, or when Prepare is called; closed windows are only hidden. A window that
// must open without delay can also have a template in the UIPool.
class UiRoot : public Component
{
public:
    // The only view of exactly this class. None, with an error in the log, when it can't be made.
    Ref<AbstractWindowView> GetWindow(const ClassInfo& viewType);
    // Reads the files of all windows in other threads.
    void ReadAhead();
    // Makes the view of a window that may soon be opened, so that it then opens without delay.
    void Prepare(const std::string& viewName);

    Ref<UISceneSettings> settings;

private:
    void Created() override;
    void Update() override;
    Ref<AbstractWindowView> FindPrepared(std::string_view viewName) const;
    Ref<AbstractWindowView> TakeReady(const ClassInfo& viewType);
    Ref<AbstractWindowView> MakeWindow(std::string_view viewName, SceneObject& parent);

    std::vector<Ref<AbstractWindowView>> _childrenWindow;
    Ref<SceneObject> _prepared;                          // inactive; holds the views of Prepare until they are opened
};

}
