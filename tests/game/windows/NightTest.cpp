/*
 * Plays the panels that lie over a night and the windows that follow it, and reads what a player
 * would see. A test loads objects or opens a window, lets game time pass, and then compares
 * labels, opacity and state. Callbacks are made by Tell and counted in told, so a test notices a
 * call that is missing, early or doubled. The waits belong to the rules under test: several pairs
 * of them lie shortly before and shortly after a change, so whoever alters how long something is
 * shown must look at them too.
 */
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/frame/Clock.h"
#include "engine/picture/Particles.h"
#include "game/home/BunkerManager.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/run/GameEngine.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/windows/craft/SkillGetPopupController.h"
#include "game/windows/hud/Popups.h"
#include "game/windows/night/GameOverWindowController.h"
#include "game/windows/night/MonsterAttackUI.h"
#include "game/windows/night/NightWindows.h"
#include "game/windows/night/WaveBars.h"
#include "tests/game/ui/Phones.h"
#include "tests/game/windows/Bags.h"

namespace windows {

using ui::WindowsManager;

// Common ground of these tests. The handlers made here write into the fixture itself, so they are
// meant for windows and cards that live no longer than the test. The purse is asked for in the
// constructor because that runs before SetUp.
class NightScreens : public BagsOnScreen, public Mortal
{
protected:
    int told = 0;                                                // how often somebody was called back

    NightScreens() { hasPurse = true; }
    Handler<> Tell() { return {this, [this] { told++; }}; }
    static home::BunkerManager& Bunker() { return *The<run::GameEngine>().BunkerManager(); }
    static int Cards()
    {
        int count = 0;
        for (const Ref<ui::NotificationUI>& card : FindAll<ui::NotificationUI>())
            count += Part<Rect>(card.Object())->Opacity() > 0;
        return count;
    }
};

// What lies over a night that has just begun.
class NightPanels : public NightScreens
{
protected:
    // Found inside the loaded block, so it can be used from SetUp on and as long as that block
    // exists.
    Ref<MonsterAttackUI> night;

    // The block must still be off after a frame of its own, so it is the test that switches it on.
    // The start is then shown and waited out, and a test that uses this fixture begins with told
    // at 1.
    void SetUp() override
    {
        NightScreens::SetUp();
        place = LoadObjects("/windows/night-panels");
        night = place->Get<MonsterAttackUI>();
        Frame();
        EXPECT_FALSE(place->ActiveSelf());
        place->SetActive(true);
        Frame();
        night->ShowStart(Tell());
        // This must outlast the beginning: the first test below shows that after 5.9 seconds
        // nobody has been called back yet, while 6.6 are enough.
        Pass(6.6);
    }
    WaveProgressPanel& Waves() { return *night->panelWaveProgress; }
    // Whether it warns soon after the lift's health has changed.
    bool WarnsAfter(int change)
    {
        Bunker().HealthAttribute().ChangeCurrentValue(change);
        Pass(0.6);
        return night->panelBunkerAttack->IsActive();
    }
};
TEST_F(NightPanels, ComeOnceTheBeginningHasBeenRead)
{
    EXPECT_TRUE(told == 1 && Waves().IsActive());
    EXPECT_EQ(Waves().labelBunkerHeals->Text(), "300");
    // The second start is cut short on purpose. told still holds the 1 from SetUp, and the wave
    // panel, hidden by HideAll, must not be back before the words are over.
    night->HideAll();
    night->ShowStart(Tell());
    Pass(5.9);
    EXPECT_TRUE(told == 1 && !Waves().IsActive());
}
TEST_F(NightPanels, CountWaves)
{
    // Draws the marks as text, a star for one whose done group is practically opaque and a dash
    // for the others, followed by the label. With the second of three waves running this gives
    // "**- 2/3".
    auto marks = [&] {
        std::string seen;
        for (const Ref<WaveMark>& mark : Waves().stagesBase->GetAllInChildren<WaveMark>())
            seen += mark->groupDone->Opacity() > 0.99f ? '*' : '-';
        return seen + " " + Waves().labelWaveCount->Text();
    };
    // Waves are counted from 0 in the call but from 1 on the label, and the running wave already
    // has its star.
    for (const auto& [wave, seen] : {std::pair(0, "*-- 1/3"), {1, "**- 2/3"}, {2, "*** 3/3"}})
    {
        night->OnWaveStart(wave, 3);
        Pass(5.1);
        EXPECT_EQ(marks(), seen);
    }
}
TEST_F(NightPanels, WarnWhileTheLiftIsHit)
{
    for (int i = 0; i < 3; i++)
        EXPECT_TRUE(WarnsAfter(-50));
    // Three hits of 50 have taken 150 of the 300, which leaves the bar half full.
    EXPECT_FLOAT_EQ(Waves().sliderBunkerHeals->Fill(), 0.5f);
    // 0.6 seconds have passed since the last hit, so this ends 0.1 before the interval is over.
    // The next wait of 0.8 ends 0.7 after it.
    Pass(night->panelBunkerAttack->showInterval - 0.7f);
    EXPECT_TRUE(night->panelBunkerAttack->IsActive());
    Pass(0.8);
    EXPECT_FALSE(night->panelBunkerAttack->IsActive()) << "nobody strikes it any more";
    EXPECT_FALSE(WarnsAfter(50)) << "what mends it is no attack";
    EXPECT_EQ(Waves().labelBunkerHeals->Text(), "200");
    // Clearing a wave must end a warning that would otherwise still be showing, as 0.6 seconds are
    // less than its interval. The second round proves that a cleared wave doesn't silence the hits
    // of the next.
    for (int wave = 0; wave < 2; wave++)
    {
        EXPECT_TRUE(WarnsAfter(-1));
        night->OnWaveCleared(wave);
        EXPECT_FALSE(WarnsAfter(0)) << "everybody is dead";
    }
    night->HideAll();
    EXPECT_FALSE(WarnsAfter(-50)) << "the night is over";
}
TEST_F(NightPanels, HaveRoomForTheirWords)
{
    // The wave panel and the warning are both brought up first, so that their words are there when
    // room is measured.
    night->OnWaveStart(1, 3);
    EXPECT_TRUE(WarnsAfter(-1));
    ui::Phones phones;
    phones.ForEach([&](const std::string& where) {
        // A frame has to pass on each phone before measuring, so that the layout has followed the
        // new screen.
        Frame();
        phones.ExpectRoom(*place, where);
    });
}

TEST_F(NightScreens, BarsTellHowFarItIs)
{
    // The prefab for a bar stands in the same text under "parts". The path given as the second
    // argument is the one that "_barPrefab" refers to, so the two must be changed together.
    SceneObject& canvas = *LoadObjectsFrom(R"({ "name": "Bars", "canvas": true, "Canvas": {}, "children": [
        { "name": "Waves", "WaveProgressBar": { "_barsParent": "Row", "_barPrefab": "/bars-test:one-wave" }, "children": [ { "name": "Row", "row": [] } ] } ],
        "parts": { "one-wave": { "width": 10, "height": 10, "WaveBar": {} } } })", "/bars-test");
    WaveProgressBar& waves = *canvas.GetInChildren<WaveProgressBar>();
    // Shortens each bar to two letters of its state, with a star if it is more than half opaque.
    // "Co* Cu* Wa " therefore means that the first two of three bars are lit and the last is not.
    auto seen = [&] {
        std::string all;
        for (const Ref<WaveBar>& bar : canvas.GetAllInChildren<WaveBar>())
            all += std::string(NameOf(bar->State())).substr(0, 2) + (Part<Rect>(bar.Object())->Opacity() > 0.5f ? "* " : " ");
        return all;
    };
    waves.SetBarsCount(3);
    waves.SetWaveNumber(1);
    Pass(0.8);
    waves.SetWaveNumber(2);
    Pass(0.74);
    EXPECT_EQ(seen(), "Co* Cu* Wa ");
    // A new count starts over: although wave 2 was set before, both bars wait again and neither is
    // lit. No time passes from here on, so these states have to be reached at once.
    waves.SetBarsCount(2);
    EXPECT_EQ(seen(), "Wa Wa ");
    waves.SetCompleteAll();
    EXPECT_EQ(seen(), "Co* Co* ");
    DestroyNow(canvas);
}

TEST_F(NightScreens, ACardOfAWaveStaysAndFloatsAway)
{
    SceneObject& canvas = *LoadObjectsFrom(R"({ "name": "Card", "canvas": true, "Canvas": {}, "children": [ { "name": "card", "width": 100, "height": 50, "WaveInfoPopup": {}, "children": [
        { "name": "titleLabel", "Label": {} }, { "name": "messageLabel", "Label": {} } ] } ] })", "/card-test");
    WaveInfoPopup& card = *canvas.GetInChildren<WaveInfoPopup>();
    card.SetText("Wave {0}", {"2"});
    card.SetMessage("{0} come", {"5"});
    EXPECT_EQ(card.titleLabel->Text() + ", " + card.messageLabel->Text(), "Wave 2, 5 come");
    card.ConfigureTransform(nullptr, {0, -200, 0});
    card.Show(Tell());
    // The card is still fully opaque after 10.3 seconds and gone after 11.5. The callback belongs
    // to the end of its way, so told stays 0 until then.
    Pass(10.3);
    EXPECT_EQ(Part<Rect>(card.Object())->Opacity(), 1);
    EXPECT_EQ(told, 0);
    Pass(1.2);
    EXPECT_EQ(Part<Rect>(card.Object())->Opacity(), 0);
    EXPECT_EQ(told, 1);
    DestroyNow(canvas);
}

// Between the panels and the stick two messages find room.
TEST_F(NightScreens, MessagesMakeRoomForThePanels)
{
    SceneObject& block = *LoadObjects("/windows/night-panels");
    Frame();
    block.SetActive(true);
    ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
    Pass(1);
    const Ref<Rect> card = Find<ui::NotificationUI>().Object().Get<Rect>();
    // Positions grow downwards, so the card has to begin at or below the lower edge of the
    // warning, even though no warning was raised here.
    EXPECT_GE(card->OnCanvas().y, Part<Rect>(*block.FindPart("panelBunkerAttack/rectBase/groupBase"))->OnCanvas().Bottom());
    DestroyNow(block);
    Pass(0.1);
    // It is the same card as before, so a message already on the screen has to move when the
    // panels go, not just the next one to come.
    EXPECT_EQ(card->OnCanvas().y, 168);
}

TEST_F(NightScreens, ALostNightIsToldOnceAndItsSparksComeBack)
{
    Data().SetInt(PP::NIGHT_FINISHED, 1);
    // 125 of 200 are 62.5 percent, and the window reports whole percents cut off, not rounded up:
    // 62.
    Bunker().HealthAttribute().SetValues(125, 200);
    float glow = 0;
    // The first round sets the measure for the glow. The second opens while the sparks of the
    // first are still fading, the third after they had a full second, and both must reach exactly
    // the same alpha after the same 1.8 seconds.
    for (int i = 1; i <= 3; i++)
    {
        WindowsManager::Open<NightDefeatWindowController>(home::NightResultConfig{.OnRun = true, .OnClose = Tell()}, false);
        EXPECT_EQ(Data().GetInt(PP::NIGHT_FINISHED), 0);
        NightDefeatWindowView& view = Top<NightDefeatWindowView>();
        EXPECT_TRUE(view.panelComplete->IsLocked());
        const core::ParameterMap parameters = WindowsManager::GetCurrentWindow()->GetOpenParams();
        const core::Parameter* lift = parameters.Find("bunker_level_1");
        ASSERT_TRUE(lift);
        EXPECT_EQ(std::get<int>(std::get<core::ParameterMap>(lift->value).Find("bunker_hp")->value), 62) << "of 62.5 percent";
        Pass(1.8);
        EXPECT_FALSE(view.panelComplete->IsLocked());
        float now = view.particles[0]->Tint().a;
        glow = i == 1 ? now : glow;
        EXPECT_GT(now, 0.5f);
        EXPECT_EQ(now, glow);
        view.btnClose->GetButton().Click();
        EXPECT_EQ(told, i);
        Pass(i == 1 ? 0.1 : 1);                                  // it may open again while they fade
    }
    // Here the bunker manager opens the window and Back closes it without its button. The second
    // round shows that closing it this way doesn't keep the manager from opening it again.
    for (int i = 0; i < 2; i++)
    {
        Bunker().OpenNightDefeatWindow(true);
        EXPECT_TRUE(WindowsManager::IsOpened<NightDefeatWindowController>()) << "also after a death has closed the last one";
        WindowsManager::Back();
        Pass(1);
    }
}

TEST_F(NightScreens, WhoFellReadsThatThisLostTheNight)
{
    // A date a day back can't be mistaken for one set during the test, so comparing with it shows
    // whether opening the window began a new life.
    const DateTime born = DeviceTime() - TimeSpan::FromDays(1);
    // Health and the stored flag each suffice for a fall: 20 and alive blames the lift, while 0,
    // or 20 with the flag set, reads "You fell".
    for (const auto& [health, isDead] : {std::pair(20, false), {0, false}, {20, true}})
    {
        Player().HealthAttribute().SetCurrentValue(health);
        Data().SetInt(PP::IS_PLAYER_DEAD, isDead);
        Data().SetDateTime(PP::CLONE_CREATE_DATE, born);
        WindowsManager::Open<NightDefeatWindowController>(home::NightResultConfig{.OnRun = true, .OnClose = Tell()}, false);
        EXPECT_EQ(Top<NightDefeatWindowView>().labelTitle->Text(), health > 0 && !isDead ? "The lift stands still" : "You fell");
        EXPECT_EQ(Data().GetDateTime(PP::CLONE_CREATE_DATE, {}) == born, health > 0 && !isDead) << "whoever fell survives anew";
        Pass(1.8);
        Top<NightDefeatWindowView>().btnClose->GetButton().Click();
        Pass(1);
    }
}

TEST_F(NightScreens, WhoHasWonChoosesAPerkBeforeGoingOn)
{
    player::LimitedIntValueAttribute& points = Player().Perquisites().PerquisitePointsAttribute();
    // With one point the button leads to the perk first, and told is 1 - 1 = 0 until that popup is
    // closed. With none it calls back straight away, 1 - 0 = 1. Either way there is one call in
    // the end.
    for (int owned : {1, 0})
    {
        points.SetValues(owned, 1);
        told = 0;
        WindowsManager::Open<NightVictoryWindowController>(home::NightResultConfig{.OnRun = true, .OnClose = Tell()}, false);
        WindowsManager::PressBackKey();
        EXPECT_TRUE(WindowsManager::IsActive<NightVictoryWindowController>()) << "its button hasn't appeared yet";
        Pass(1.1);
        Top<NightVictoryWindowView>().btnClose->GetButton().Click();
        EXPECT_EQ(WindowsManager::IsOpened<SkillGetPopupController>(), owned > 0);
        EXPECT_EQ(told, 1 - owned);
        if (owned)
            Top<SkillGetPopupView>().btnClose->GetButton().Click();
        EXPECT_EQ(told, 1);
        EXPECT_FALSE(WindowsManager::IsOpened<NightVictoryWindowController>());
    }
}

TEST_F(NightScreens, FromTheSecondNightOnOneReadsWhatTheLiftFinds)
{
    // Both rounds use the same bunker, and the second text depends on the first victory having
    // been shown. The order of the two sentences can't be swapped.
    for (const char* words : {"The lift can now go one floor deeper. You stay: you are needed up here.", "The lift goes one floor deeper. Food. Somebody sorted the tins by colour."})
    {
        Bunker().OpenNightVictoryWindow(true);
        Pass(1.1);
        EXPECT_EQ(Top<NightVictoryWindowView>().labelMessage->Text(), words);
        Top<NightVictoryWindowView>().btnClose->GetButton().Click();
        // The popup comes only to a player who owns a point, as the test before shows, so one must
        // be there in both rounds.
        Top<SkillGetPopupView>().btnClose->GetButton().Click();
        Pass(1);
    }
}

TEST_F(NightScreens, ALifeIsCountedInDays)
{
    // The days are the length of one life, not a running total. 3.17014 days are 3 days and 4.083
    // hours, hence 04 h 05 min.
    struct { double days; const char *time, *score; } lives[] = {
        {0, "Less than a minute", "1"}, {3.17014, "3 d 04 h 05 min", "1"}, {12.5, "12 d 12 h 00 min", "2"}, {17.5, "17 d 12 h 00 min", "4"}, {600, "600 d 00 h 00 min", "99"}};
    // Without a stored date or place the window must still open. This first visit also gives the
    // lives below a date to count from.
    Data().Delete(PP::CLONE_CREATE_DATE);
    WindowsManager::Open<GameOverWindowController>();
    EXPECT_EQ(Top<GameOverWindowView>().labelPlace->Text(), "You had none with you");
    WindowsManager::Back();
    Data().SetFloat(PP::PLAYER_CORP_LOCATION, float(core::StageIDs::GasStation));
    for (auto& life : lives)
    {
        // The clock is moved on instead of waiting. The next row reads 12 d 12 h and not 15 days,
        // so showing the window must have begun a new life.
        SetDeviceTime(DeviceTime() + TimeSpan::FromDays(life.days));
        WindowsManager::Open<GameOverWindowController>();
        EXPECT_EQ(Top<GameOverWindowView>().labelDays->Text(), life.time);
        EXPECT_EQ(Top<GameOverWindowView>().labelUsers->Text(), life.score);
        EXPECT_EQ(Top<GameOverWindowView>().labelPlace->Text(), "Petrol station") << "where his things lie";
        WindowsManager::Back();
    }
}

}
