#include "engine/canvas/widgets/Label.h"
#include "engine/input/Device.h"
#include "engine/picture/Camera.h"
#include "game/core/Dependency.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/Answers.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/toasts/NotificationUI.h"
#include <gtest/gtest.h>

namespace ui {

class Toasts : public testing::Test
{
protected:
    void SetUp() override
    {
        ThisDevice() = {};
        Canvas::SetScreen(1280, 720);
        Localization().Initialize({});
        Localization::Controller()->SetLanguage(SystemLanguage::English);
        interface = LoadObjects("/interface");
        NotificationManager::SetInstance(interface->Get<NotificationManager>());
    }
    void TearDown() override
    {
        DestroyNow(*interface);
        RunFrame(1 / 60.f);
        NotificationManager::SetInstance(nullptr);
    }
    static void Wait(float seconds) { for (int i = 0; i < int(seconds * 60 + 0.5f); i++) RunFrame(1 / 60.f); }
    // The texts of what is seen, from top to bottom.
    template<class T> std::vector<std::string> Seen()
    {
        std::map<float, std::string> byHeight;
        float order = 0;
        for (const Ref<T>& card : FindAll<T>())
            if (Rect* rect = Part<Rect>(card.Object()); rect->Opacity() > 0)
                byHeight[rect->ToScreen({0, 0}).y + (order += 0.001f)] = card->GUID();
        std::vector<std::string> texts;
        for (auto& [y, text] : byHeight) texts.push_back(text);
        return texts;
    }
    SceneObject* interface = nullptr;
};
using Texts = std::vector<std::string>;

TEST_F(Toasts, CardsComeOneAfterAnother)
{
    for (int i = 1; i <= 8; i++) NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", i);
    for (size_t i = 1; i <= 5; i++)
    {
        Wait(0.45f);
        EXPECT_EQ(Seen<NotificationUI>().size(), i);
        Wait(0.05f);
    }
    Wait(0.2f);
    EXPECT_EQ(Seen<NotificationUI>().size(), 5u);                // the others wait
    Wait(3.5f);
    EXPECT_EQ(Seen<NotificationUI>(), (Texts{"+6 experience", "+7 experience", "+8 experience"}));
    Wait(5);
    EXPECT_TRUE(Seen<NotificationUI>().empty());
    NotificationHelper::PushInfoUI("notify.ui.no_space");        // later ones still come, also after the interface was off
    interface->SetActive(false);
    Wait(1);
    interface->SetActive(true);
    Wait(1);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{Localization::Get("notify.ui.no_space")});
}
TEST_F(Toasts, ANewCardLiesOverNoOther)
{
    for (int i = 1; i <= 12; i++) NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", i);
    for (int frame = 0; frame < 600; frame++)
    {
        RunFrame(1 / 60.f);
        std::vector<Area> read;
        for (const Ref<NotificationUI>& card : FindAll<NotificationUI>())
            if (Rect& rect = *Part<Rect>(card.Object()); rect.Opacity() > 0.8f)
                read.push_back(rect.OnCanvas());
        std::ranges::sort(read, {}, &Area::y);
        for (size_t i = 1; i < read.size(); i++)
            ASSERT_LE(read[i - 1].Bottom(), read[i].y + 1) << "frame " << frame;
    }
}
TEST_F(Toasts, TwoAnswersAtOnceLieBelowEachOther)
{
    NotificationHelper::PushInfoUI("notify.ui.no_money");
    NotificationHelper::PushInfoUI("notify.ui.no_space");
    for (int frame = 0; frame < 90; frame++)
    {
        RunFrame(1 / 60.f);
        std::vector<Area> read;
        for (const Ref<NotificationUI>& card : FindAll<NotificationUI>())
            if (Rect& rect = *Part<Rect>(card.Object()); rect.Opacity() > 0.05f)
                read.push_back(rect.OnCanvas());
        std::ranges::sort(read, {}, &Area::y);
        for (size_t i = 1; i < read.size(); i++)
            ASSERT_LE(read[i - 1].Bottom(), read[i].y + 1) << "frame " << frame;
    }
    EXPECT_EQ(Seen<NotificationUI>().size(), 2u);
}
TEST_F(Toasts, ACardGrowsWithItsTextAndKeepsItsMargin)
{
    for (const char* text : {"notify.ui.no_money", "notify.ui.body_to_mail", "notify.ui.box.kept"})
    {
        NotificationHelper::PushInfoUI(text);
        Wait(1);
        const Ref<NotificationUI> card = FindAll<NotificationUI>().at(0);
        Rect& words = *Part<Rect>(*card.Object().FindPart("row/labelMessage"));
        const Area whole = Part<Rect>(card.Object())->OnCanvas(), read = words.OnCanvas();
        const float need = words.Object().Get<Label>()->Height(read.width), above = read.y + (read.height - need) / 2 - whole.y;
        EXPECT_GE(above, 4) << text;
        EXPECT_GE(whole.height - above - need, 4) << text;
        Wait(5);
    }
}
// Over the world there is room for several; whoever opens a window reads them one by one.
TEST_F(Toasts, WhatFindsNoRoomElsewhereComesLater)
{
    NotificationQueue& queue = *The<NotificationManager>()._queueUI;
    NotificationHelper::PushInfoUI("notify.ui.export_to_mail");
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    Wait(1.3f);
    ASSERT_EQ(Seen<NotificationUI>().size(), 2u);
    queue.rectMeanwhile = queue.rectInWindow;
    Wait(0.1f);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{"Not enough coins"});
    Wait(3);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{"What you got waits in the shop, under “Mail”"});
    Wait(5);
    EXPECT_TRUE(Seen<NotificationUI>().empty());
}
TEST_F(Toasts, AnAnswerToATouchDoesntWaitForNews)
{
    The<NotificationManager>()._queueUI->rectMeanwhile = The<NotificationManager>()._queueUI->rectInWindow; // holds one card
    for (int i = 1; i <= 8; i++) NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", i);
    Wait(1);
    ASSERT_EQ(Seen<NotificationUI>(), Texts{"+1 experience"});
    for (const char* answer : {"notify.ui.no_money", "notify.ui.no_space", "notify.ui.not_needed"})
    {
        NotificationHelper::PushInfoUI(answer);
        Wait(0.1f);
        EXPECT_EQ(Seen<NotificationUI>(), Texts{Localization::Get(answer)}) << "at once, whatever stood there";
    }
    Wait(4);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{"+1 experience"}) << "and no news is lost";
}
TEST_F(Toasts, NewsThatMadeRoomForAnAnswerAreReadInTheirOrder)
{
    The<NotificationManager>()._queueUI->maxNotifyCount = 3;
    for (int i = 1; i <= 3; i++) NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", i);
    Wait(1.7f);
    NotificationHelper::PushInfoUI("notify.ui.no_money");
    NotificationHelper::PushInfoUI("notify.ui.not_needed");
    Wait(0.1f);
    EXPECT_EQ(Seen<NotificationUI>(), (Texts{"+1 experience", "Not enough coins", Localization::Get("notify.ui.not_needed")})) << "what was read first stays";
    Wait(4);
    EXPECT_EQ(Seen<NotificationUI>(), (Texts{"+2 experience", "+3 experience"}));
}
// Such as the task's words.
TEST_F(Toasts, CardsFollowBelowWhatStandsThere)
{
    NotificationQueue& queue = *The<NotificationManager>()._queueUI;
    SceneObject& canvas = *LoadObjectsFrom(R"({ "canvas": true, "Canvas": {}, "children": [ { "name": "Words", "at": "left top", "width": 336, "height": 90 } ] })", "words");
    Rect& words = *Part<Rect>(*canvas.FindPart("Words"));
    RunFrame(1 / 60.f);
    queue.first = &words;
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    Wait(1);
    auto top = [] { return Part<Rect>(FindAll<NotificationUI>().at(0).Object())->OnCanvas().y; };
    EXPECT_FLOAT_EQ(top(), 168 + 90 + 5);
    queue.first = nullptr;
    Wait(0.5f);
    EXPECT_FLOAT_EQ(top(), 168);
    DestroyNow(canvas);
}
TEST_F(Toasts, OfManyLevelsOnlyTheNewestWaits)
{
    for (int i = 2; i <= 30; i++) NotificationHelper::PushLevelUI("notify.ui.level_up", i);
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    Wait(1.6f);
    EXPECT_EQ(Seen<NotificationUI>(), (Texts{"Not enough coins", "Level 30"}));
    Wait(5);
    EXPECT_TRUE(Seen<NotificationUI>().empty());
}
TEST_F(Toasts, OfManyRefusalsTheNewestIsRead)
{
    NotificationHelper::PushInfoUI("notify.ui.export_to_mail");  // news wait for their turn
    NotificationHelper::PushInfoUI("notify.ui.no_space");
    Wait(1.3f);
    EXPECT_EQ(Seen<NotificationUI>(), (Texts{Localization::Get("notify.ui.no_space"), "What you got waits in the shop, under “Mail”"}));
    for (int level = 2; level <= 9; level++) // a touch each
    {
        NotificationHelper::PushInfoUI("notify.ui.need_level", level);
        Wait(0.02f);
    }
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    Wait(1.2f);
    EXPECT_EQ(Seen<NotificationUI>(), (Texts{"What you got waits in the shop, under “Mail”", "Not enough coins"}));
    Wait(5);
    EXPECT_TRUE(Seen<NotificationUI>().empty());
}
TEST_F(Toasts, AnAnswerGoesWithWhatItWasAbout)
{
    NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", 1);
    Wait(0.7f);
    NotificationHelper::PushInfoUI("notify.ui.box.full");
    Wait(0.7f);
    EXPECT_EQ(Seen<NotificationUI>().size(), 2u);
    ForgetAnswer();
    Wait(0.7f);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{Format(Localization::Get("notify.ui.radio.complete_exp"), 1)});
}

// Whoever has a lot to read first doesn't hear of what was.
TEST_F(Toasts, WhatIsNoLongerTrueIsntRead)
{
    bool isTrue = true;
    const Ref<Rect> few = The<NotificationManager>()._queueUI->rectInWindow; // holds one card
    The<NotificationManager>()._queueUI->rectMeanwhile = few;
    NotificationHelper::PushWhile([&] { return isTrue; }, NotifyType::UiWarning, "notify.ui.item_worn", "Axe");
    NotificationHelper::PushWhile([&] { return isTrue; }, NotifyType::UiWarning, "notify.ui.item_worn", "Pick");
    for (int wave : {1, 2, 3}) NotificationHelper::PushSpecialUI("notify.ui.night.start_wave", wave);
    NotificationHelper::PushLevelUI("notify.ui.level_up", 2);
    Wait(1);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{Format(Localization::Get("notify.ui.item_worn"), "Axe")});
    isTrue = false;
    Wait(1.2f);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{Format(Localization::Get("notify.ui.night.start_wave"), 3)});
    Wait(3);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{"Level 2"});
}

TEST_F(Toasts, TheSameTextStaysLongerInsteadOfComingTwice)
{
    for (int i = 0; i < 3; i++) NotificationHelper::PushErrorUI("notify.ui.no_money");
    Wait(2);
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    Wait(2.4f);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{"Not enough coins"});
    Wait(0.7f);
    NotificationHelper::PushErrorUI("notify.ui.no_money");       // while it goes
    for (int i = 0; i < 10; i++, Wait(0.1f))
        EXPECT_EQ(FindAll<NotificationUI>().size(), 1u);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{"Not enough coins"});
    EXPECT_FLOAT_EQ(Part<Rect>(Find<NotificationUI>().Object())->Opacity(), 1);
    Wait(3);
    EXPECT_TRUE(Seen<NotificationUI>().empty());
}
TEST_F(Toasts, CardsStandInAColumnOrARow)
{
    for (bool vertical : {true, false})
    {
        The<NotificationManager>()._queueUI->vertical = vertical;
        NotificationHelper::PushInfoUI("notify.ui.export_to_mail");
        NotificationHelper::PushWarningUI("notify.ui.burst");
        Wait(1.6f);
        std::map<std::string, Area> places;
        for (const Ref<NotificationUI>& card : FindAll<NotificationUI>()) places[card->GUID()] = Part<Rect>(card.Object())->OnCanvas();
        ASSERT_EQ(places.size(), 2u);
        Area first = places["What you got waits in the shop, under “Mail”"], second = places[Localization::Get("notify.ui.burst")];
        EXPECT_FLOAT_EQ(first.y, 168);
        EXPECT_FLOAT_EQ(first.x + first.width, 16 + 336);
        EXPECT_FLOAT_EQ(second.y, vertical ? first.y + first.height + 5 : first.y);
        EXPECT_FLOAT_EQ(second.x + second.width, vertical ? first.x + first.width : first.x - 5);
        Wait(3);
    }
}
TEST_F(Toasts, NumbersFollowWhatWasHit)
{
    SceneObject& camera = Create("Camera");
    camera.SetPosition({0, 0, -10});
    camera.Add<Camera>().SetDepth(100);
    SceneObject& foe = Create("Foe");
    for (int i = 0; i < 10; i++) NotificationHelper::PushDamageNotifySimple(12, &foe, false);
    RunFrame(1 / 60.f);
    std::vector<Ref<NotificationIW>> numbers = FindAll<NotificationIW>();
    ASSERT_EQ(numbers.size(), 10u);                              // none is left out
    EXPECT_EQ(numbers[0]->GUID(), "-12");
    auto middle = [&] { Rect& rect = *Part<Rect>(numbers[0].Object()); return rect.OnCanvas().Middle(); };
    Vector2 first = middle();
    EXPECT_NEAR(first.x, 640, 21);
    EXPECT_NEAR(first.y, 360 - 130, 21);
    foe.SetPosition({1, 0, 0});
    RunFrame(1 / 60.f);
    float way = UIManager::WorldToCanvasPoint({1, 0, 0}).x - 640;
    EXPECT_GT(way, 50);
    EXPECT_NEAR(middle().x - first.x, way, 0.1f);
    DestroyNow(foe);                                             // they stay where they are, and go in time
    Wait(1.4f);
    EXPECT_NEAR(middle().x - first.x, way, 0.1f);
    EXPECT_NEAR(middle().y, first.y - 70, 3);
    Wait(1.5f);
    EXPECT_TRUE(FindAll<NotificationIW>().empty());
    DestroyNow(camera);
}
TEST_F(Toasts, WhatBurnsAddsUp)
{
    SceneObject* burning[] = {&Create("Foe"), &Create("Other")};
    for (int i = 0; i < 6; i++)
    {
        for (SceneObject* who : burning) NotificationHelper::PushDamageNotifyFire(3, who, false);
        Wait(0.5f);
    }
    EXPECT_EQ(Seen<NotificationIW>(), (Texts{"-18", "-18"}));
    NotificationHelper::PushDamageNotifyPoison(2, burning[0], false);
    Wait(0.3f);
    NotificationHelper::PushDamageNotifyFire(3, burning[0], false); // the others fade already
    Wait(0.1f);
    Texts seen = Seen<NotificationIW>();
    std::ranges::sort(seen);
    EXPECT_EQ(seen, (Texts{"-18", "-18", "-2", "-3"}));
    for (SceneObject* who : burning) DestroyNow(*who);
}
TEST_F(Toasts, WhatIsGatheredCountsOnInOneLine)
{
    SceneObject& player = Create("Player");
    for (int i = 1; i <= 6; i++)
    {
        NotificationHelper::PushItemNotify(&player, "notify.inworld.item", i % 2 + 1, "item.stone.name", i);
        Wait(i < 3 ? 0.5f : 1.8f);                               // once it fades already
        EXPECT_EQ(Seen<NotificationIW>(), Texts{Format(Localization::Get("notify.inworld.item"), i % 2 + 1, SpellName("item.stone.name", i % 2 + 1), i)});
    }
    NotificationHelper::PushItemNotify(&player, "notify.inworld.item", 1, "item.branch.name", 1);
    Wait(0.1f);
    EXPECT_EQ(Seen<NotificationIW>().size(), 2u);
    DestroyNow(player);
}
TEST_F(Toasts, ExperienceIsOneNumber)
{
    for (const char* seen : {"+5", "+10", "+15"})
    {
        NotificationHelper::PushExpNotify(5, nullptr);
        Wait(0.3f);
        EXPECT_EQ(Seen<NotificationIW>(), Texts{seen});
    }
    Wait(1);
    NotificationHelper::PushExpNotify(5, nullptr);
    Wait(0.1f);
    EXPECT_EQ(Seen<NotificationIW>(), Texts{"+5"});
}
TEST_F(Toasts, HealingInTheBagIsOneNumber)
{
    for (int health : {60, 12})
    {
        NotificationHelper::PushHealUI(health);
        Wait(0.5f);
    }
    EXPECT_EQ(Seen<NotificationUI>(), Texts{"+72"});
    Wait(4);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{});
}
// Several are struck at once, at the edge of the picture.
TEST_F(Toasts, NumbersLieOverNoOtherAndInThePicture)
{
    SceneObject& camera = Create("Camera");
    camera.SetPosition({0, 0, -10});
    camera.Add<Camera>().SetDepth(100);
    SceneObject* struck[] = {&Create("Foe"), &Create("Player")};
    struck[0]->SetPosition(Camera::Main()->WorldFromScreen({10, 200, 10}));
    struck[1]->SetPosition(Camera::Main()->WorldFromScreen({40, 210, 10}));
    for (int frame = 0; frame < 60; frame++)
    {
        if (frame % 12 == 0)
            for (SceneObject* who : struck) NotificationHelper::PushDamageNotifySimple(12, who, false);
        RunFrame(1 / 60.f);
    }
    std::vector<Area> read;
    for (const Ref<NotificationIW>& number : FindAll<NotificationIW>()) read.push_back(Part<Rect>(number.Object())->OnCanvas());
    ASSERT_EQ(read.size(), 10u);
    int piled = 0;
    for (size_t i = 0; i < read.size(); i++)
    {
        EXPECT_GE(read[i].x, -1);
        EXPECT_GE(read[i].y, -1);
        for (size_t j = 0; j < i; j++)
        {
            const Area both = Overlap(read[i], read[j]);
            piled += std::min(both.width, both.height) >= 8;
        }
    }
    EXPECT_LE(piled, 3) << "they fly where chance leads them";
    for (SceneObject* who : struck) DestroyNow(*who);
    DestroyNow(camera);
}
// Two foes walk through each other while turrets shoot at them.
TEST_F(Toasts, NumbersCanBeReadWhileTheyRise)
{
    SceneObject& camera = Create("Camera");
    camera.SetPosition({0, 0, -10});
    camera.Add<Camera>().SetDepth(100);
    SceneObject* struck[] = {&Create("Foe"), &Create("Other")};
    int pairs = 0, piled = 0;
    for (int frame = 0; frame < 240; frame++)
    {
        struck[0]->SetPosition({-1 + float(frame) / 120, 0, 0});
        struck[1]->SetPosition({1 - float(frame) / 120, 0, 0});
        if (frame % 15 == 0)
            for (SceneObject* who : struck) NotificationHelper::PushDamageNotifySimple(12, who, false);
        RunFrame(1 / 60.f);
        std::vector<Area> read;
        for (const Ref<NotificationIW>& number : FindAll<NotificationIW>())
            if (const Rect& rect = *Part<Rect>(number.Object()); rect.Opacity() > 0.3f)
                read.push_back(rect.OnCanvas());
        for (size_t i = 0; i < read.size(); i++)
            for (size_t j = 0; j < i; j++)
            {
                const Area both = Overlap(read[i], read[j]);
                pairs++;
                piled += std::min(both.width, both.height) > 8;
            }
    }
    EXPECT_LT(piled, pairs * 3 / 200) << "they fly where chance leads them";
    for (SceneObject* who : struck) DestroyNow(*who);
    DestroyNow(camera);
}
TEST_F(Toasts, EachKindHasItsTemplate)
{
    int kinds = 0;
    for (int type = 0; type < 300; type++)
        if (core::IPoolIdentifier name = GetPrefabName(NotifyType(type)))
        {
            kinds++;
            auto* queue = IsInWorld(NotifyType(type)) ? The<NotificationManager>()._queueWorld.Get() : The<NotificationManager>()._queueUI.Get();
            EXPECT_TRUE(queue->TestID(name)) << name.ToString();
        }
    EXPECT_EQ(kinds, 23);
}

}
