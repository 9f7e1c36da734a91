/*
 * Measures three things: how long the consent service delays the start, how fast the settings
 * open, and what an idle frame allocates while a countdown is in view. Consent is asked first, in
 * small scenes against a local server; the other two need the game's main scene and wait for its
 * start button. OwnSave is created before any of them.
 */
#include "benches/OpenWindow.h"
#include "benches/RealPlay.h"
#include "game/config/remote/Models.h"
#include "game/services/ads/AdManager.h"
#include "game/services/consent/ConsentManager.h"
#include "game/windows/questions/SimpleAdsPopupController.h"
#include "game/windows/settings/SettingsWindowController.h"
#include "tests/engine/web/LocalServer.h"
#include "tests/game/player/Living.h"

using ui::WindowsManager;

namespace {

// The seconds from the start of the consent service to that of the next one, in a country where no consent is needed. The local server tells the country with this
// reply.
double AskForConsent(const LocalServer::Reply& reply, int timeout)
{
    LocalServer server;
    server.Set("/place", reply);
    // Doubled braces become single ones in the result; {0} is the server's address and {1} the
    // time-out. The scene is loaded before the clock starts, so loading isn't measured.
    SceneObject* scene = LoadObjectsFrom(Format(R"({{ "name": "Consent", "ConsentManager": {{ "termsOfUseDialog": "Terms", "_configUserGeoLocation": {{ "defaultUserGeoLocation": {{ "country": "US" }},
        "configUserGeoRequest": {{ "urlToLookupGeo": "{0}", "timeoutRequestMs": {1} }} }} }}, "children": [ {{ "like": "/windows/terms", "name": "Terms" }} ] }})", server.Url("/place"), timeout), "consent");
    bool isDone = false;
    Mortal listener;
    bench::Player player;
    double start = bench::Now();
    scene->Get<services::ConsentManager>()->Initialize({&listener, [&] { isDone = true; }});
    player.Until([&] { return isDone; });
    double seconds = bench::Now() - start;
    // The time has been taken by now, so neither destroying the scene nor releasing the server
    // counts.
    DestroyNow(*scene);
    server.Release();
    return seconds;
}
void StartUp()
{
    constexpr int timeout = 500;                                 // milliseconds
    player::Living living;
    living.Begin();
    double answered = 1e9, silent = 1e9;
    for (int round = 0; round < 5; round++)                      // the best round counts
    {
        answered = std::min(answered, AskForConsent({.body = R"({"country": "CA", "region": ""})"}, timeout));
        // The service has to wait out the time-out here, so that is subtracted: 0.56 s becomes
        // 0.06 s. Dividing by 1000.0 matters, since the whole number 500 / 1000 would be 0.
        silent = std::min(silent, AskForConsent({.held = true}, timeout) - timeout / 1000.0);
    }
    bench::Measure("start-up that consent adds, everybody answering at once", 0.2, "s", answered);
    bench::Measure("the same when nobody tells where the player is, beyond the time-out", 0.2, "s", silent);
}

void OpenSettings()
{
    WindowsManager::Unload();
    // Closing is passed as a function of its own, apart from opening and drawing.
    bench::Measure("opening the settings again", 5, "ms", bench::MillisecondsOf([] {
        bench::DrawOpened(*WindowsManager::Open<windows::SettingsWindowController>()->GetView().Get<windows::SettingsWindowView>());
    }, bench::CloseWindow));
}
void CountDown()
{
    constexpr services::AdPlacement placement = services::AdPlacement::CraftSlot;
    Ref<services::Placement> videos = The<services::AdManager>().GetPlacement(placement);
    // Uses up the videos, so that the offer opens with none left to show. Show must in time make
    // IsShow false, or this wouldn't end.
    while (videos->IsShow())
        videos->Show();
    windows::SimpleAdsPopupController::Offer({.Placement = placement});
    for (int i = 0; i < 60; i++)
        RunFrame(1 / 60.f);
    // The 200 frames take about 3.3 s, so the countdown changes in three or four of them. The
    // value at index 180 of the sorted counts leaves room for 19 such frames.
    bench::Measure("an idle frame with a countdown in view", 0, "allocations", bench::IdleAllocations());
    WindowsManager::Back();
}

}

BENCH(live)
{
    bench::OwnSave save("live");
    SetContentFolders({"content", "build/made"});
    StartUp();
    bench::Player player;
    Canvas::SetScreen(1280, 720);
    LoadObjects("/main");
    player.Until([] { return IsWithinReach("btnStart"); });
    OpenSettings();
    CountDown();
}
