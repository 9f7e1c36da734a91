#pragma once
#include "engine/canvas/widgets/Plate.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/craft/PerkFace.h"

namespace windows {

// The card of an offered perk.
class SkillItem : public PerkFace, public ui::IUnsubscribe
{
public:
    void Show(const std::shared_ptr<player::Perquisite>& perquisite);
    void Subscribe(Handler<SkillItem&> onSelect);
    void UnsubscribeAll() override { btnClick->UnsubscribeAll(); }
    void SetSelected(bool value) { selected->SetActive(value); }

    std::shared_ptr<player::Perquisite> Perquisite;
    Ref<ui::SimpleButton> btnClick;
    Ref<SceneObject> selected;
    Ref<Plate> ring;                                             // around the icon
    Ref<Image> shine, mark;
    std::vector<Sprite> _marks;                                  // by rarity
    std::vector<Ref<Plate>> ranks;                               // a mark for each rank that a perk can have

private:
    void OnClick() { _onSelect(*this); }
    void ShowRanks(int tier, int last, Color color);

    Handler<SkillItem&> _onSelect;
};

class SkillGetPopupView : public ui::AbstractWindowView
{
public:
    // Cards that aren't needed are hidden.
    void Show(const std::vector<std::shared_ptr<player::Perquisite>>& perquisites, int points, int refreshCost);
    void Select(Ref<SkillItem> item);
    using AbstractWindowView::Show;

    Ref<Label> labelSkillPointCount, labelRefresh;
    Ref<ui::SimpleButton> btnClose, btnConfirm, btnRefresh;
    std::vector<Ref<SkillItem>> items;

private:
    Ref<SkillItem> _selected;
};

// Offers three perks, of which the player gets one for a point. The offer stays the same until he takes one, or pays for another offer.
// Can be opened with a handler, which gets whether the popup closed because the last point was spent.
class SkillGetPopupController : public ui::AbstractWindowController<SkillGetPopupView>, public ui::IOpen<Handler<bool>>
{
public:
    void Open(const Handler<bool>& value) override { _onClose = value; }
    void Subscribe() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    core::ParameterMap GetCloseParams() const override { return {{"skill_get", _isPointSpend ? "spended" : "saved"}}; }

private:
    using AbstractWindowController::Open;
    void Fill(bool isNew);
    void OnSelect(SkillItem& item);
    void OnConfirmClick();
    void OnConfirmDisableClick();
    void OnRefreshClick();
    void OnRefreshDisableClick();
    void OnCloseClick() { End(false); }
    void End(bool isSpent);

    std::shared_ptr<player::Perquisite> _selected;
    Handler<bool> _onClose;
    bool _isPointSpend = false;
};

}
