/*
 * Checks that the window over the world shows the right things in the right places: messages,
 * signs, radar marks, the player's numbers and effects, warnings, and the foe he has chosen. A
 * test gets its window, player and place from the fixture, changes something behind the window,
 * lets frames pass and then reads text, opacity or position from the widgets. That order matters,
 * because the widgets catch up with the game while frames pass. What is loaded under the fixture's
 * place goes with that place when it is replaced.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/picture/Camera.h"
#include "game/actors/health/Influences.h"
#include "game/actors/hud/PlayerDamageUI.h"
#include "game/actors/targets/CombatTargets.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/windows/bag/InventoryWindowController.h"
#include "game/windows/hud/Popups.h"
#include "tests/game/windows/Hud.h"

namespace windows {

using actors::PlayerDamageUI;
using actors::RadarMark;
using actors::WorkProgressController;

// ---- what lies over the world
TEST_F(Hud, MessagesStandWhereTheWindowWantsThem)
{
    ui::NotificationHelper::PushInfoUI("notify.ui.radio.complete");
    Pass(1);
    const Rect& card = *Part<Rect>(Find<ui::NotificationUI>().Object());
    EXPECT_EQ(card.OnCanvas().x, 16);
    // The card is already out when the bag opens, so this checks that a message on the screen
    // moves over to the new window's MessagePlace, not just that later ones start there. The half
    // second is its time to get there.
    ui::WindowsManager::Open<InventoryWindowController>();
    Pass(0.5);
    const Rect& wanted = *Part<Rect>(ui::WindowsManager::GetCurrentWindow()->GetView().GetInChildren<ui::MessagePlace>().Object());
    EXPECT_EQ(card.OnCanvas().x, wanted.OnCanvas().x);
    EXPECT_EQ(card.OnCanvas().y, wanted.OnCanvas().y);
}
// Signs and numbers stand over their things, as far as the screen is free there, and leave the picture with them. A sign that has no room above lies before its thing, not beyond it.
TEST_F(Hud, WhatFloatsOverTheWorldStaysInTheFreePart)
{
    // The thing and its camera hang under the place, but the sign hangs under the interface's
    // root, so it has to be destroyed by hand at the end.
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Thing" }, { "name": "Eye", "Camera": {} } ] })", "world", place);
    SceneObject& sign = *LoadObjectsFrom(R"({ "at": "center middle", "width": 64, "height": 100, "InworldTransformFollower": { "_tip": "tip" },
        "children": [ { "name": "tip", "at": "center bottom", "width": 10, "height": 10 } ] })", "/test", root);
    SceneObject& thing = *world.FindPart("Thing");
    sign.Get<ui::InworldTransformFollower>()->SetTarget(&thing);
    Pass(0.5);                                                   // the buttons move into their places
    // The sign is 64 wide and 100 high and is measured at the middle of its foot, (32, 100). To
    // lie wholly in the free part, that point must keep 32 from either side and 100 from the top.
    const Area free = view->overWorld->OnCanvas();
    const float left = free.x + 32, right = free.Right() - 32, top = free.y + 100;
    // Each pair holds the pixel of the thing and the pixel where the sign's foot belongs. A thing
    // at (5, 360) has its sign pushed in to the left limit, and one at y 150 has it held at the
    // top limit. At y 5 the foot goes 64 below the thing, to 69. The last two things are outside
    // the picture, and there the sign follows them out instead of being held at the edge.
    for (const auto& [there, seen] : {std::pair{Vector2{640, 360}, Vector2{640, 360}}, {{5, 360}, {left, 360}}, {{1275, 360}, {right, 360}}, {{640, 150}, {640, top}}, {{640, 5}, {640, 69}}, {{-40, 360}, {-40, 360}}, {{640, -50}, {640, -50}}})
    {
        // The cases are given in pixels, so the camera turns the pixel back into a point of the
        // world that it will show just there.
        thing.SetPosition(Camera::Main()->WorldFromScreen({there.x, there.y, 10}));
        ui::NotificationHelper::PushDamageNotifySimple(3, &thing, false);
        Frame(), Frame();
        EXPECT_LT(Distance(Part<Rect>(sign)->ToScreen({32, 100}), seen), 2) << there.x << ", " << there.y;
        // The tip may slide 8 to either side of the sign's middle. If the free part began at x 0,
        // the thing at 5 would lie 27 left of the sign held at 32, and the tip would stop at 8
        // left.
        EXPECT_NEAR(MiddleOf(*sign.FindPart("tip")).x - seen.x, std::clamp(there.x - seen.x, -8.f, 8.f), 1) << "its tip points at the thing";
        for (const Ref<ui::NotificationIW>& number : FindAll<ui::NotificationIW>())
        {
            const Area words = Part<Rect>(number.Object())->OnCanvas();
            const bool isInPicture = there.x > 0 && there.y > 0;
            // A number counts as inside if at most one pixel of its width and height is cut off.
            // Looking for negative coordinates is enough to tell who is out of the picture, as no
            // case lies beyond the right or lower edge.
            EXPECT_EQ(Overlap(words, free).width >= words.width - 1 && Overlap(words, free).height >= words.height - 1, isInPicture) << there.x << ", " << there.y;
            // Given back before the next case, which would otherwise measure this number against
            // its own place.
            number->Release();
        }
    }
    DestroyNow(sign);
}
TEST_F(Hud, TheRadarReaches26Metres)
{
    using enum actors::RadarMarkType;
    // The last value is how far north the mark is drawn, in metres. 26 itself is already out of
    // reach, so 25.9 is seen and 26 is not. Only the enemy at night is still shown from 40 metres,
    // as EnemyOut and drawn at 26; by day, or for a tree, the mark is hidden.
    struct { const char *place, *type; float metres; bool isSeen; actors::RadarMarkType sign; float north; } cases[] = {
        {"Forest", "Tree", 25.9f, true, Tree, 25.9f}, {"Forest", "Tree", 26, false, Tree, 0}, {"Forest", "Enemy", 40, false, Enemy, 0},
        {"Night", "Enemy", 25.9f, true, Enemy, 25.9f}, {"Night", "Enemy", 40, true, EnemyOut, 26}, {"Night", "Tree", 40, false, Tree, 0}};
    for (const auto& [where, type, metres, isSeen, sign, north] : cases)
    {
        SCOPED_TRACE(Format("{0} in {1} metres, {2}", type, metres, where));
        // Go also unloads the windows and destroys the last place, so the mark of the case before
        // isn't found again below.
        Go(where);
        // It is loaded inactive, so that it already stands at its distance when it is switched on.
        SceneObject& thing = *LoadObjectsFrom(Format(R"({{ "name": "Thing", "active": false, "RadarMarkController": {{ "_radarMarkType": "{0}" }} }})", type), "thing", place);
        thing.SetPosition(body.Object().Position() + Vector3{0, 0, metres});
        thing.SetActive(true);
        Frame();
        const Ref<RadarMark> mark = Find<RadarMark>();
        ASSERT_TRUE(mark);
        EXPECT_EQ(mark.Object().Get<Rect>()->Opacity(), isSeen ? 1 : 0);
        EXPECT_EQ(mark->Type(), sign);
        // Screen y grows downwards, so a thing to the north, at greater z, must have a negative y
        // here. The distance is the metres times MarkDistance, but no more than RimDistance. A
        // hidden mark may be anywhere.
        const Vector2 away = Part<Rect>(mark.Object())->ToScreen({9, 9}) - MiddleOf(view->radar.Object());
        EXPECT_TRUE(!isSeen || Distance(away, {0, -std::min(north * view->radar->MarkDistance(), view->radar->RimDistance())}) < 1) << away.x << " " << away.y;
    }
}

// ---- what it tells of the player
TEST_F(Hud, NumbersFollowThePlayer)
{
    // Halves go to the even neighbour: 12.5 becomes 12, but 37.5 becomes 38.
    const std::pair<float, const char*> shares[] = {{0.125f, "12"}, {0.375f, "38"}, {0.445f, "44"}, {1, "100"}};
    for (auto [share, text] : shares)
    {
        Player().HungerAttribute().SetCurrentValue(share);
        Player().ThirstAttribute().SetCurrentValue(share);
        Frame();
        EXPECT_EQ(Text("labelEatCount") + " " + Text("labelWaterCount"), std::string(text) + " " + text) << share;
    }
    Player().ExperienceAttribute().SetCurrentValue(Player().ExpCap() / 2);
    Frame();
    // The expected text is counted from NormalizedValue instead of being written as 50, because
    // half the cap needn't come out as exactly one half.
    EXPECT_EQ(Text("labelExpTargetCount"), Format("{0}%", FormatShown("{0:f2}", Player().ExperienceAttribute().NormalizedValue() * 100)));
    Player().HealthAttribute().SetCurrentValue(41);
    Frame();
    EXPECT_EQ(Text("playerStatusView/labelPlayerHealsCount"), "41");
}
TEST_F(Hud, AFullBagIsSeenUntilThereIsRoom)
{
    // Every empty cell gets an item, and the last one is kept. Setting its amount to 0 empties
    // just that cell, which shows that a single free cell is enough to take the sign away.
    player::ItemPtr last;
    for (int cell : Pockets().GetEmptyCells())
        last = Put(Pockets(), cell, Pick);
    Frame();
    EXPECT_TRUE(IsSeen("btnInventory/full"));
    last->SetAmount(0);
    Frame();
    EXPECT_FALSE(IsSeen("btnInventory/full"));
}
// What works on somebody. Only how many there are, and how long they last, matters here.
struct Effects : Component, actors::IInfluencesContainer
{
    std::vector<actors::InfluenceBase> all;
    int Count() const override { return int(all.size()); }
    // Hands out a reference into the vector, which holds only until the vector grows. An index
    // outside it throws.
    const actors::InfluenceBase& GetInfluenceAt(int index) const override { return all.at(size_t(index)); }
    Color GetInfluenceColor(int) const override { return {1, 1, 1, 1}; }
    // From here on the methods are there only because the interface asks for them. They do
    // nothing, so the list changes only where the test changes it.
    void AddInfluence(std::shared_ptr<actors::InfluenceBase>, Ref<Component>) override {}
    std::vector<std::shared_ptr<actors::InfluenceBase>> GetInfluences(const Predicate&) const override { return {}; }
    void RemoveInfluence(const actors::InfluenceBase&) override {}
    void RemoveInfluences(const Predicate&) override {}
    void InfluencesUpdate() override {}
    void Clear() override {}
};

TEST_F(Hud, RingsTellHowLongEffectsLast)
{
    Effects effects;
    // A ring shows the share that is left: 2.5 of 10 seconds lived gives 0.75, an effect without
    // end stays at 1.00, and 4 of 4 gives 0.00. With six effects there are two more than the panel
    // has rings.
    for (auto [lasts, lived] : {std::pair{10.f, 2.5f}, {Far, 100.f}, {4.f, 4.f}, {1.f, 0.f}, {1.f, 0.f}, {1.f, 0.f}})
    {
        actors::InfluenceBase& effect = effects.all.emplace_back(0);
        effect.AffectTime = lasts, effect.LifeTime = lived;
    }
    auto rings = [this] {
        std::string text;
        for (const Ref<Ring>& ring : view->_playerInfluencePanel.Object().GetAllInChildren<Ring>())
            text += Format("{0:0.00} ", ring->Fill());
        return text;
    };
    view->_playerInfluencePanel->InfluenceContainer = effects;
    Frame();
    EXPECT_EQ(rings(), "0.75 1.00 0.00 1.00 ") << "there is room for four";
    // Only the first effect stays. The second argument is never used when a vector shrinks, but
    // resize without it would need a default constructor.
    effects.all.resize(1, actors::InfluenceBase(0));
    Frame();
    EXPECT_EQ(rings(), "0.75 ");
}
TEST_F(Hud, WorkCountsOverThePlayersHead)
{
    WorkProgressController& bar = *The<ui::UIManager>().WorkProgress;
    bar.Begin(2);
    // Steps of 0.25 add up without rounding, so the eighth one reaches exactly 2 seconds and the
    // bar closes by itself. After four of them the label must say 1 and the progress must be one
    // half.
    Life::Pass(1, 0.25f);
    EXPECT_EQ(bar.Object().GetInChildren<Label>()->Text(), FormatShown("{0:0.00}", 1.f));
    EXPECT_NEAR(bar.Progress(), 0.5f, 0.001f);
    Life::Pass(1, 0.25f);
    EXPECT_FALSE(bar.Object().ActiveSelf());
    bar.Begin(5);
    EXPECT_EQ(bar.Progress(), 0) << "each work begins anew";
    bar.End();
}
TEST_F(Hud, PainFlashesOnceAtATime)
{
    PlayerDamageUI& pain = *PlayerDamageUI::Instance();
    Rect& edges = *Part<Rect>(pain.Object());
    // Strikes with the given power, lets the time pass and returns how visible the red edges are
    // then. The calls build on each other, because the time of a running flash goes on from one to
    // the next.
    auto hit = [&](int power, float seconds) {
        pain.startAnim(power, 0.5f);
        Life::Pass(seconds, 0.05f);
        return edges.Opacity();
    };
    EXPECT_EQ(hit(0, 0.15f), 0);
    EXPECT_GT(hit(5, 0.15f), 0.9f);
    // This is 0.65 seconds after the first real blow, and the flash is already fading. Another 0.6
    // seconds end it altogether.
    EXPECT_NEAR(hit(5, 0.5f), 0.5f, 0.06f) << "a second blow doesn't start it again";
    Life::Pass(0.6, 0.05f);
    EXPECT_EQ(edges.Opacity(), 0);
    ui::WindowsManager::Open<InventoryWindowController>();
    EXPECT_GT(edges.Canvas()->Order(), Part<Canvas>(ui::WindowsManager::GetCurrentWindow()->GetView())->Order()) << "who looks into his bag sees it, too";
}
TEST_F(Hud, TheEdgesStayRedWhileLittleHealthIsLeftInAFight)
{
    const Rect& edges = *Part<Rect>(*LoadObjectsFrom(R"({ "name": "Edges", "canvas": true, "WeaknessGlow": {}, "EdgeGlow": {} })", "edges", place));
    player::HealthAttributive& health = Player().HealthAttribute();
    ui::WindowsManager::Open<InventoryWindowController>();       // he is also told while he looks into his bag
    // Red needs both, little health and being hunted: a tenth of the health alone isn't enough,
    // nor is an enemy alone.
    for (const auto& [share, isHunted, isRed] : {std::tuple(0.5f, true, false), {0.1f, true, true}, {0.1f, false, false}, {1.f, true, false}})
    {
        health.SetCurrentValue(int(share * float(health.MaxValue())));
        // HasAgro is set again before each frame, so that it holds for the whole two seconds
        // whatever a frame does to it. That time lets the glow settle before it is judged.
        for (const double end = Time() + 2; Time() < end; Frame())
            Player().HasAgro = isHunted;
        EXPECT_EQ(edges.Opacity() > 0.2f, isRed) << share << " " << isHunted;
    }
}
TEST_F(Hud, WarningsStayTheLongerTheWorseTheyAre)
{
    SceneObject& canvas = *LoadObjectsFrom(R"({ "name": "Warnings", "canvas": true, "children": [ { "name": "Warning", "WarningPopup": { "icon": "icon", "labelMessage": "words" }, "children": [
        { "name": "icon", "Image": {} }, { "name": "words", "Label": {} } ] } ] })", "warnings", place);
    WarningPopup& warning = *canvas.GetInChildren<WarningPopup>();
    Rect& rect = *Part<Rect>(warning.Object());
    // The words go in by number, not by order: {1} is the second of them.
    warning.SetText("{1} and {0}", {"wolves", "cold"});
    EXPECT_EQ(warning.labelMessage->Text(), "cold and wolves");
    // Time can't be added before the warning has been shown.
    EXPECT_THROW(warning.IncreaseTime(1), std::logic_error);
    for (auto [level, seconds] : {std::pair{WarningLevel::Low, 0.5}, {WarningLevel::High, 1.5}})
    {
        clicks = 0;
        warning.SetWarningLevel(level);
        warning.Show({this, &Hud::OnClick});
        // A Low warning is still full after 0.7 seconds, nearly gone after 1.1, and has called
        // back after 1.25. For High the same moments come one second later. The callback must come
        // once, and only after the fading.
        Life::Pass(0.2 + seconds, 0.05f);
        EXPECT_GT(rect.Opacity(), 0.99f);
        Life::Pass(0.4, 0.05f);
        EXPECT_TRUE(rect.Opacity() < 0.1f && clicks == 0);
        Life::Pass(0.15, 0.05f);
        EXPECT_EQ(clicks, 1);
    }
}

// ---- and of others
TEST_F(Hud, TheChosenFoeIsNamedAndFollowed)
{
    SceneObject& foe = *LoadObjectsFrom(R"({ "name": "Boar", "EnemyActorInteractionController": {}, "CapsuleCollider": {}, "EnemyTargetCircleShaped": { "_interactionController": "." } })", "foe", place);
    // The test keeps its own hold on the health that the model shows, so it can wound the foe
    // without going through a fight.
    auto health = std::make_shared<player::HealthAttributive>(40);
    auto model = std::make_shared<interaction::InteractionModelContainerBase>();
    model->UpdateLocalizationKey("building.chest.name");
    model->AddElement(std::make_shared<interaction::DamageableInteractionModelElement>(health));
    foe.Get<interaction::InteractionControllerBase>()->AddModel(model);
    auto shown = [] { return Text("enemyStatusView/labelPlayerName") + " " + Text("enemyStatusView/labelPlayerHealsCount"); };
    std::string name = ui::Localization::Get("building.chest.name");

    // The event is raised by hand in place of a real choice; the view learns of the foe, and later
    // of nullptr, through it alone.
    body->OnCombatSelectionChangedEvent.Raise(foe.Get<actors::ICombatTarget>());
    Frame();
    EXPECT_EQ(shown(), name + " 40");
    health->ChangeCurrentValue(-30);
    Frame();
    EXPECT_EQ(shown(), name + " 10");
    // 10 of 40 are left.
    EXPECT_NEAR(view->enemyStatusView.Object().GetInChildren<Bar>()->Fill(), 0.25f, 0.001f);

    body->OnCombatSelectionChangedEvent.Raise(nullptr);
    health->ChangeCurrentValue(-5);
    Frame();
    EXPECT_FALSE(IsSeen("enemyStatusView"));
    // The view is hidden now, so its labels must be asked for with true, which includes inactive
    // ones. The health has gone down to 5, but the label keeps the 10 it had when the foe was let
    // go.
    EXPECT_EQ(view->enemyStatusView.Object().GetAllInChildren<Label>(true).back()->Text(), "10") << "who is no longer chosen isn't followed";
}

}
