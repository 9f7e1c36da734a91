#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

// Shows windows above each other, questions, a long list, two languages, short messages, and numbers over somebody.
namespace playground {

// Starts the services that the interface needs, and opens the first window.
class WindowsShow : public Component
{
public:
    // Shows many numbers over the person who walks there.
    void Hit();
private:
    Ref<SceneObject> _walker;
    void Started() override;
    Routine Hits();
};

// Buttons over the world, which open the other windows.
class TrialHudView : public ui::AbstractWindowView
{
public:
    Ref<ui::SimpleButton> btnWindow, btnAsk, btnTell, btnToasts, btnHits, btnLanguage;
};
class TrialHudController : public ui::AbstractWindowController<TrialHudView>
{
public:
    void Subscribe() override;
private:
    void OnWindowClick();
    void OnToastsClick();
    void OnHitsClick();
    void OnLanguageClick();
};

struct TrialRow { int number; };
class TrialRowView : public Component, public ui::IViewHolder<TrialRow>
{
public:
    void SetModel(TrialRow& model) override;
    Ref<Label> _label;
};
class TrialList : public ui::SimpleScrollAdapter<TrialRow> {};

// A full window that can be opened above itself.
class TrialWindowView : public ui::AbstractWindowView
{
public:
    Ref<Label> labelOpened;
    Ref<ui::SimpleButton> btnClose, btnAgain, btnAsk;
    Ref<TrialList> list;
};
class TrialWindowController : public ui::AbstractWindowController<TrialWindowView>, public ui::IOpen<int>
{
public:
    void Open(const int& rows) override { _rows = rows, _opened++; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
private:
    std::shared_ptr<TrialRow> RowOf(int index) { return std::make_shared<TrialRow>(index + 1); }
    void OnAgainClick();
    int _rows = 0, _opened = 0;
};

}
