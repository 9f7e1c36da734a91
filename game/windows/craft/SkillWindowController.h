#pragma once
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/craft/PerkFace.h"

namespace player { class PerquisiteContainer; }

namespace windows {

struct SkillModel
{
    std::shared_ptr<player::Perquisite> Perquisite;
    bool active = false;                                         // whether the player has it
};

class SkillView : public PerkFace, public ui::IViewHolder<SkillModel>
{
public:
    void SetModel(SkillModel& model) override { Show(*model.Perquisite, model.active); }

    Ref<Rect> canvasGroup, rectLock;

private:
    void Show(const player::Perquisite& perquisite, bool active);
};

class SkillScrollAdapter : public ui::GridScrollAdapter<SkillModel> {};

class SkillWindowView : public ui::AbstractWindowView
{
public:
    // Lists the player's perks, the rarest first, and then all others.
    void Show(const player::PerquisiteContainer& container, int refreshCost);
    void Hide() { scroll->ResetData(0); }
    using AbstractWindowView::Hide, AbstractWindowView::Show;

    Ref<ui::SimpleButton> btnClose, btnReset, btnGet;
    Ref<SkillScrollAdapter> scroll;
    Ref<Label> labelRefresh, labelPoints;

private:
    std::shared_ptr<SkillModel> GenerateModel(int index) { return std::make_shared<SkillModel>(_perquisites[size_t(index)]); }
    std::vector<SkillModel> _perquisites;
};

// All perks: those that the player has, and those that he can get.
class SkillWindowController : public ui::AbstractWindowController<SkillWindowView>
{
public:
    // Called again after SkillGetPopupController has closed, so it also fills the list.
    void Subscribe() override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    void Fill();
    void OnGetClick();
    void OnGetDisableClick();
    void OnResetClick();
    void OnResetDisableClick();
};

}
