/*
 * Feeds a bar and a percentage text from the start-up progress event, which the view hears only
 * while it is enabled, until a failure text takes their place.
 */
#include "game/ui/windowing/SplashScreenWindow.h"
#include "engine/base/Numbers.h"
#include "game/core/Dependency.h"
#include "game/ui/languages/Localization.h"

namespace ui {

COMPONENT(SplashScreenWindowView, screenId, imageProgress, labelProgress)
WINDOW(SplashScreenWindowController)

void SplashScreenWindowView::Enabled() { core::Dependency::OnProgressChange.Add(this, &SplashScreenWindowView::FillProgress); }
void SplashScreenWindowView::Disabled() { core::Dependency::OnProgressChange.Remove(this, &SplashScreenWindowView::FillProgress); }
void SplashScreenWindowView::FillProgress(float value)
{
    imageProgress->SetFill(value);
    if (Localization::Controller())                      // Localization isn't the first service that starts
        labelProgress->SetText(Format(Localization::Get("number.percent"), RoundToInt(value * 100)));
}
// The reason goes into the same label as the percentage, so the view stops listening first: a
// later progress event would write over it.
void SplashScreenWindowView::ShowFailure(const std::string& key)
{
    Disabled();                                          // the progress no longer matters
    imageProgress.Object().SetActive(false);
    labelProgress->Say(key);
}

}
