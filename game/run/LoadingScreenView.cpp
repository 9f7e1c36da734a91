/*
 * Fades the loading screen in and out, with a picture and a piece of advice picked anew for each
 * showing. Show and Hide start an animation and return at once; its last step sets the flags, and
 * callers poll IsComplete. As the visible flag changes only when a fade has ended, a Hide during
 * the fade of Show would do nothing: wait for one before calling the other.
 */
#include "game/run/LoadingScreenView.h"
#include "engine/base/Random.h"
#include "game/core/Dependency.h"
#include "game/core/tools/Tools.h"
#include "game/player/PlayerManager.h"
#include "game/save/PlayerDataDb.h"

namespace run {

COMPONENT(LoadingScreenView, group, loadBar, labelAdvice, image, adviceList, textureQueue)

size_t LoadingScreenView::ChoosePicture()
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    // An index out of range becomes 0: with four pictures, 4 and -1 both give the first one.
    auto known = [&](int index) { return index >= 0 && index < int(textureQueue.size()) ? size_t(index) : 0; };
    // 0 means that no special picture is asked for. The entry is cleared on use, and the turn of
    // the usual two stays as it was.
    if (int special = player.GetInt(save::PP::LOADING_SPEC_ID))
    {
        player.SetInt(save::PP::LOADING_SPEC_ID, 0);
        return known(special);
    }
    size_t index = known(player.GetInt(save::PP::LOADING_SCREEN_ID));
    // Stores 1 after picture 0, and 0 after any other.
    player.SetInt(save::PP::LOADING_SCREEN_ID, index == 0);
    return index;
}

void LoadingScreenView::Show(float time)
{
    isComplete = _isVisible;
    if (_isVisible)
        return;
    if (!textureQueue.empty())
        image->SetPictureNamed(textureQueue[ChoosePicture()]);
    loadBar->SetFill(0.1f);

    std::vector<const LoadingScreenAdvice*> fitting;
    int level = The<player::PlayerManager>().LevelAttribute().CurrentValue();
    for (const LoadingScreenAdvice& advice : adviceList)
        if (advice.level <= level)
            fitting.push_back(&advice);
    // A random element can't be drawn from an empty list.
    if (fitting.empty())
        labelAdvice->SetText("");
    else
        labelAdvice->Say(core::Tools::GetRandomElement(fitting, SharedRandom())->key);

    Object().SetActive(true);
    group->SetOpacity(0);
    Animate(group, &Rect::SetOpacity, 0, 1, time).Then(this, &LoadingScreenView::OnShown);
}
void LoadingScreenView::OnShown() { isComplete = _isVisible = true; }

// Fades fast at first, since nothing behind the screen can be touched until the end.
void LoadingScreenView::Hide(float time)
{
    isComplete = !_isVisible;
    if (!_isVisible)
        return;
    group->SetOpacity(1);
    Animate(group, &Rect::SetOpacity, 1, 0, time).SetEase(Ease::In).Then(this, &LoadingScreenView::OnHidden);
}
void LoadingScreenView::OnHidden()
{
    Object().SetActive(false);
    labelAdvice->SetText("");
    image->SetPicture(nullptr);
    isComplete = true;
    _isVisible = false;
}

void LoadingScreenView::SetProgress(float value) { Animate(loadBar, &Bar::SetFill, loadBar->Fill(), value, 0.2f); }

}
