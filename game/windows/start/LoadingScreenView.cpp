/*
 * Covers the game with a picture, a piece of advice and a progress bar while something loads. Show
 * picks the picture and the advice, then fades the group in; Hide fades it out and OnHidden clears
 * what was shown. `isComplete` is false while a fade runs and true once it ended, or at once when
 * there is nothing to do. `_isVisible` changes only at the end of a fade. What was shown before is
 * kept in the player's save, so the choice goes on from there after a restart.
 */
#include "game/windows/start/LoadingScreenView.h"
#include "engine/base/Random.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/tools/Tools.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/save/PlayerDataDb.h"

namespace windows {

COMPONENT(LoadingScreenView, group, loadBar, labelAdvice, image, adviceList, textureQueue)

size_t LoadingScreenView::ChoosePicture()
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    // An index outside the queue falls back to the first picture, so a saved number may outlive a
    // shorter list.
    auto known = [&](int index) { return index >= 0 && index < int(textureQueue.size()) ? size_t(index) : 0; };
    // A special picture is asked for by a number other than 0. It is set back to 0 here, so it
    // comes once and leaves the usual alternation as it was.
    if (int special = player.GetInt(save::PP::LOADING_SPEC_ID))
    {
        player.SetInt(save::PP::LOADING_SPEC_ID, 0);
        return known(special);
    }
    size_t index = known(player.GetInt(save::PP::LOADING_SCREEN_ID));
    // Saves 1 after picture 0 and 0 after any other, so the first two pictures take turns: 0, 1,
    // 0, 1.
    player.SetInt(save::PP::LOADING_SCREEN_ID, index == 0);
    return index;
}

// Each comes once before any comes again, also after a restart.
static const std::string& ChooseAdvice(const std::vector<std::string>& fitting)
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    auto seen = player.GetObject<std::vector<std::string>>(save::PP::LOADING_ADVICE);
    std::vector<std::string> left;
    auto leave = [&](auto isLeft) { std::ranges::copy_if(fitting, std::back_inserter(left), isLeft); };
    leave([&](const std::string& key) { return std::ranges::find(seen, key) == seen.end(); });
    // All that fits was seen, so a new round begins without the last one shown. With a, b, c
    // fitting and c seen last, a or b is chosen, and the seen list restarts with just that one.
    // `seen.back()` has to be read before the clearing.
    if (left.empty())
    {
        leave([&](const std::string& key) { return fitting.size() == 1 || key != seen.back(); });
        seen.clear();
    }
    seen.push_back(core::Tools::GetRandomElement(left, SharedRandom()));
    player.SetObject(save::PP::LOADING_ADVICE, seen);
    // Returns the string inside `fitting`, since `seen` is gone after the return. `fitting` must
    // not be empty.
    return *std::ranges::find(fitting, seen.back());
}

void LoadingScreenView::Show(float time)
{
    isComplete = _isVisible;
    if (_isVisible)
        return;
    if (!textureQueue.empty())
        image->SetPictureNamed(textureQueue[ChoosePicture()]);
    loadBar->SetFill(0.1f);

    std::vector<std::string> fitting;
    int level = The<player::PlayerManager>().LevelAttribute().CurrentValue();
    const auto& tasks = core::Game().Quests;
    // Without quests their advice is left out, just as when all are completed.
    const bool areTasksOver = !tasks || tasks->IsAllQuestsCompleted();
    const bool hasNights = !player::BunkerManager::AreNightsOver();
    for (const LoadingScreenAdvice& advice : adviceList)
        if (advice.level <= level && (!advice.isOfNights || hasNights) && !(advice.isOfTasks && areTasksOver))
            fitting.push_back(advice.key);
    if (fitting.empty())
        labelAdvice->SetText("");
    else
        labelAdvice->Say(ChooseAdvice(fitting));

    Object().SetActive(true);
    group->SetOpacity(0);
    Animate(group, &Rect::SetOpacity, 0, 1, time).Then(this, &LoadingScreenView::OnShown);
}
void LoadingScreenView::OnShown() { isComplete = _isVisible = true; }

// Its end is quick: until then nothing behind it can be touched.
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
