/*
 * Sends messages through NotificationHelper and lets frames run by hand, then looks at which cards
 * can be seen, in what order and where. The fixture loads the interface and makes its
 * NotificationManager the current one; from there messages go to the queue of the interface or to
 * that of the world, whose cards the tests find by type. Time passes only where a test runs
 * frames, so the waits are part of what is tested. Tests that borrow a queue's settings or open
 * windows put them back before the next round begins.
 */
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/input/Device.h"
#include "engine/picture/Camera.h"
#include "engine/window/Fingers.h"
#include "game/core/Dependency.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/ui/windowing/WindowsManager.h"
#include "tests/game/ui/Phones.h"
#include <gtest/gtest.h>

namespace ui {

class Toasts : public testing::Test
{
protected:
    void SetUp() override
    {
        // Starts from a fresh device, so that nothing an earlier test set on it has a say in the
        // language or the layout.
        ThisDevice() = {};
        Canvas::SetScreen(1280, 720);
        Localization().Initialize({});
        Localization::Controller()->SetLanguage(SystemLanguage::English);
        interface = LoadObjects("/interface");
        // The messages need the manager of the interface just loaded, so this comes last.
        NotificationManager::SetInstance(interface->Get<NotificationManager>());
    }
    void TearDown() override
    {
        DestroyNow(*interface);
        RunFrame(1 / 60.f);
        // The manager was destroyed with the interface, so the current one must not point to it
        // any longer.
        NotificationManager::SetInstance(nullptr);
    }
    // Rounded to whole frames: 0.45 seconds are 27 of them.
    static void Wait(float seconds) { for (int i = 0; i < int(seconds * 60 + 0.5f); i++) RunFrame(1 / 60.f); }
    // The texts of all messages that can be seen, from top to bottom.
    template<class T> std::vector<std::string> Seen()
    {
        // Sorted by height, with the text as value. Each card seen adds another 0.001 to its
        // height, since cards in a row stand equally high and would replace one another in the
        // map.
        std::map<float, std::string> byHeight;
        float order = 0;
        for (const Ref<T>& card : FindAll<T>())
            if (Rect* rect = Part<Rect>(card.Object()); rect->Opacity() > 0)
                byHeight[rect->ToScreen({0, 0}).y + (order += 0.001f)] = card->GUID();
        std::vector<std::string> texts;
        for (auto& [y, text] : byHeight) texts.push_back(text);
        return texts;
    }
    // Taps on a button that does all of these steps.
    void Touch(const std::vector<std::function<void()>>& steps)
    {
        // A canvas of its own with a high order, so that the button lies above windows that are
        // open. It has no place given and is touched at the middle of the screen.
        SceneObject& canvas = *LoadObjectsFrom(R"({ "canvas": true, "Canvas": { "_order": 200 }, "children": [ { "name": "button", "Plate": { "_touch": true }, "Button": {} } ] })", "button");
        Wait(0.35f);                                             // he has seen it
        // The steps are held by reference, which is enough because the canvas and its button are
        // gone before Touch returns. No frame runs between press and release, so what the steps
        // send belongs to this very touch.
        canvas.GetInChildren<Button>()->OnClick.Add({&canvas, [&] { for (const auto& step : steps) step(); }});
        FingerDown(1, Canvas::Screen() / 2.f);
        FingerUp(1);
        DestroyNow(canvas);
    }
    SceneObject* interface = nullptr;
};
using Texts = std::vector<std::string>;

TEST_F(Toasts, CardsComeOneAfterAnother)
{
    for (int i = 1; i <= 8; i++) NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", i);
    // A card comes each half second: 0.45 seconds into round i there are i of them, the last at
    // 2.45 seconds.
    for (size_t i = 1; i <= 5; i++)
    {
        Wait(0.45f);
        EXPECT_EQ(Seen<NotificationUI>().size(), i);
        Wait(0.05f);
    }
    // At 2.7 seconds a sixth would have come if there were room for more than five.
    Wait(0.2f);
    EXPECT_EQ(Seen<NotificationUI>().size(), 5u);                // the others wait
    // Now 6.2 seconds have passed: the first five are gone and the three that waited stand in
    // their order.
    Wait(3.5f);
    EXPECT_EQ(Seen<NotificationUI>(), (Texts{"+6 experience", "+7 experience", "+8 experience"}));
    Wait(5);
    EXPECT_TRUE(Seen<NotificationUI>().empty());
    NotificationHelper::PushInfoUI("notify.ui.no_space");        // later ones still come, also after the interface was off
    // Switched off right after the message was sent, so the queue has to take up its work again
    // when it is switched on.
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
        // Cards that are still fading in or out may overlap; from an opacity of 0.8 on they count
        // as readable.
        for (const Ref<NotificationUI>& card : FindAll<NotificationUI>())
            if (Rect& rect = *Part<Rect>(card.Object()); rect.Opacity() > 0.8f)
                read.push_back(rect.OnCanvas());
        std::ranges::sort(read, {}, &Area::y);
        // Sorted by their upper edges, neighbours are enough to compare. One unit is allowed for
        // rounding, and the first overlap ends the test, which spares a failure for each further
        // frame.
        for (size_t i = 1; i < read.size(); i++)
            ASSERT_LE(read[i - 1].Bottom(), read[i].y + 1) << "frame " << frame;
    }
}
TEST_F(Toasts, ACardGrowsWithItsTextAndKeepsItsMargin)
{
    for (const char* text : {"notify.ui.no_money", "notify.ui.body_to_mail", "notify.ui.tasks_done.spring"})
    {
        NotificationHelper::PushInfoUI(text);
        Wait(1);
        const Ref<NotificationUI> card = FindAll<NotificationUI>().at(0);
        Rect& words = *Part<Rect>(*card.Object().FindPart("row/labelMessage"));
        const Area whole = Part<Rect>(card.Object())->OnCanvas(), read = words.OnCanvas();
        // The words stand in the middle of their box, which may be higher than they need. If the
        // box begins 10 below the card's edge and is 40 high for words of 30, `above` is 10 + 5 =
        // 15; in a card of 60 that leaves 60 - 15 - 30 = 15 below.
        const float need = words.Object().Get<Label>()->Height(read.width), above = read.y + (read.height - need) / 2 - whole.y;
        EXPECT_GE(above, 4) << text;
        EXPECT_GE(whole.height - above - need, 4) << text;
        // The card has to be gone before the next text, since at(0) takes the first one found.
        Wait(5);
    }
}
// A thing that keeps its place among them, such as the text of the task.
TEST_F(Toasts, CardsFollowBelowWhatStandsThere)
{
    NotificationQueue& queue = *The<NotificationManager>()._queueUI;
    SceneObject& canvas = *LoadObjectsFrom(R"({ "canvas": true, "Canvas": {}, "children": [ { "name": "Words", "at": "left top", "width": 336, "height": 90 } ] })", "words");
    Rect& words = *Part<Rect>(*canvas.FindPart("Words"));
    RunFrame(1 / 60.f);
    queue.partAbove = &words;
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    Wait(1);
    auto top = [] { return Part<Rect>(FindAll<NotificationUI>().at(0).Object())->OnCanvas().y; };
    // 168 is where the first card stands with nothing above it, 90 the height of the words and 5
    // the gap between cards.
    EXPECT_FLOAT_EQ(top(), 168 + 90 + 5);
    // The queue has to let go of the words before their canvas is destroyed. The card then moves
    // up, for which it gets half a second.
    queue.partAbove = nullptr;
    Wait(0.5f);
    EXPECT_FLOAT_EQ(top(), 168);
    DestroyNow(canvas);
}

// They wait for their turn, also those that stood over the world when a popup opened.
TEST_F(Toasts, LongOnesLieNeitherOverTheStickNorOverAPopup)
{
    // With steps of 0.05 seconds the 800 frames below last 40 seconds, enough for all four
    // messages to come and go on each screen.
    constexpr float Stick = 240, Frame = 0.05f;                  // units above the lower edge; seconds
    Phones::ForEach([&](const std::string& where) {
        const Texts keys{"notify.ui.tasks_done.spring", "notify.ui.body_to_mail", "notify.ui.touched.radar", "notify.ui.night.start"};
        for (const std::string& key : keys) NotificationHelper::PushInfoUI(key);
        std::set<std::string> read;
        // The lowest line a card may reach: first the upper end of the stick's area, later the
        // upper edge of the popup.
        float end = Canvas::Units().y - Stick;
        size_t most = 0;
        for (int frame = 0; frame < 800; frame++)
        {
            // After two seconds more than one card must have been out at once, or the popup would
            // have nothing to push away.
            if (frame == 40)
            {
                EXPECT_GT(most, 1u) << where;
                SceneObject& popup = WindowsManager::Open<SimpleDoublePopupController>(SimpleDoublePopupController::Config{.TitleText = "?", .DescriptionText = "notify.ui.night.start"}, true)->GetView();
                // The cards get three frames to give way, in which their places aren't checked.
                for (int i = 0; i < 3; i++) RunFrame(Frame);
                // The last child of the popup's view is taken for its window; its upper edge is
                // the new limit.
                end = Part<Rect>(*popup.Children().back())->OnCanvas().y;
            }
            RunFrame(Frame);
            size_t seen = 0;
            for (const Ref<NotificationUI>& card : FindAll<NotificationUI>())
                if (Rect& rect = *Part<Rect>(card.Object()); rect.Opacity() > 0)
                {
                    ASSERT_LE(rect.OnCanvas().Bottom(), end + 1) << where << ", frame " << frame << ": " << card->GUID();
                    seen++;
                    // Only a card at full opacity counts as read. In the end each of the four
                    // texts must have got that far, however often it had to step back.
                    if (rect.Opacity() == 1) read.insert(card->GUID());
                }
            most = std::max(most, seen);
        }
        EXPECT_EQ(read.size(), keys.size()) << where;
        EXPECT_TRUE(FindAll<NotificationUI>().empty()) << where;
        // The next language and screen must begin without a popup.
        WindowsManager::Unload();
    });
}

TEST_F(Toasts, APopupHidesNoneThatHasRoomThere)
{
    for (int i = 1; i <= 3; i++) NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", i);
    // With one card each half second, the third is out after one second and has settled by now.
    Wait(1.6f);
    WindowsManager::Open<SimplePopupController>(SimplePopupController::Config{}, true);
    // Looks at every single frame, since a card that vanishes and comes back at once would not
    // show at the end.
    for (int frame = 0; frame < 30; frame++)
    {
        RunFrame(1 / 60.f);
        ASSERT_EQ(Seen<NotificationUI>().size(), 3u) << "frame " << frame;
    }
    WindowsManager::Unload();
}
TEST_F(Toasts, NewsComeInANarrowPlaceToo)
{
    NotificationQueue& queue = *The<NotificationManager>()._queueUI;
    SceneObject& canvas = *LoadObjectsFrom(R"({ "canvas": true, "Canvas": {}, "children": [ { "name": "Bar", "at": "left top", "width": 336, "height": 60 } ] })", "bar");
    // The queue gets a bar of 60 units to stand in. The old container is kept, to be put back
    // before the canvas with the bar is destroyed.
    const Ref<Rect> before = std::exchange(queue.rectContainer, Part<Rect>(*canvas.FindPart("Bar")));
    queue.KeepState(GetPrefabName(NotifyType::UiError), "full")->Set("full");
    for (int i = 1; i <= 2; i++) NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", i);
    Wait(1.6f);
    // The state keeps its place, and beside it there is room for one message at a time. The second
    // comes when the first has gone.
    EXPECT_EQ(Seen<NotificationUI>(), (Texts{"full", "+1 experience"}));
    Wait(4);
    EXPECT_EQ(Seen<NotificationUI>(), (Texts{"full", "+2 experience"}));
    // An empty name and text end the state.
    queue.KeepState({}, "");
    queue.rectContainer = before;
    DestroyNow(canvas);
}

// Each case: which messages are sent, what happens then, and which texts can be read afterwards.
TEST_F(Toasts, EachMessageHasOneFate)
{
    static const char *mail = "notify.ui.export_to_mail", *money = "notify.ui.no_money", *room = "notify.ui.no_space";
    using Step = std::function<void()>;
    // These helpers only make steps, which run later from the table. So they copy what they are
    // given instead of referring to it.
    auto news = [](const char* key) -> Step { return [key] { NotificationHelper::PushInfoUI(key); }; };
    const Step level = [] { NotificationHelper::PushLevelUI("notify.ui.level_up", 8); };
    auto wave = [](int number) -> Step { return [number] { NotificationHelper::PushSpecialUI("notify.ui.night.start_wave", number); }; };
    auto touch = [this](std::vector<Step> steps) -> Step { return [this, steps] { Touch(steps); }; };
    auto wait = [](float seconds) -> Step { return [seconds] { Wait(seconds); }; };
    const Step open = [] { WindowsManager::Open<SimplePopupController>(SimplePopupController::Config{}, true); };
    const Step full = [] { The<NotificationManager>()._queueUI->KeepState(GetPrefabName(NotifyType::UiError), "full")->Set("full"); };
    auto text = [](const char* key, int number = 0) { return Format(Localization::Get(key), number); };

    // The texts are in the order from top to bottom. An answer is news that is sent within a
    // touch: in the fourth case "no_space" was sent before "no_money" but stands below it, since
    // the answer doesn't wait for its turn.
    const struct { const char* what; std::vector<Step> steps; Texts seen; } cases[] = {
        {"news stay their time", {news(mail), wait(2)}, {text(mail)}},
        {"and go", {news(room), wait(3.5f)}, {}},
        {"another window doesn't matter", {news(mail), wait(0.5f), open}, {text(mail)}},
        {"nor does an answer, which comes at once", {news(mail), news(room), touch({news(money)})}, {text(mail), text(money), text(room)}},
        {"an answer goes with the next one", {touch({news(money)}), wait(0.5f), touch({news(room)})}, {text(room)}},
        {"not with news", {touch({news(money)}), wait(0.5f), news(mail)}, {text(money), text(mail)}},
        {"what a touch brings about is news", {touch({level}), wait(0.5f), touch({news(money)})}, {text("notify.ui.level_up", 8), text(money)}},
        {"and with its window", {touch({news(money)}), wait(0.5f), open}, {}},
        {"also one that is about to be closed", {open, wait(0.5f), touch({news(money)}), wait(0.5f), [] { WindowsManager::Back(); }}, {}},
        {"the window that the touch opens is its own", {touch({news(money), open})}, {text(money)}},
        {"one touch may have two", {touch({news(money), news(room)})}, {text(money), text(room)}},
        {"all of one kind are told", {wave(1), wave(2)}, {text("notify.ui.night.start_wave", 1), text("notify.ui.night.start_wave", 2)}},
        {"a state stands first as long as it lasts", {news(mail), full, wait(9), news(room), open}, {"full", text(room)}}};
    for (const auto& [what, steps, seen] : cases)
    {
        // There is a window from the start, to which the answer to a touch can belong.
        WindowsManager::Open<SimpleDoublePopupController>(SimpleDoublePopupController::Config{}, true);
        for (const Step& step : steps)
            step();
        // Time for the cards that wait to come and for those that were dismissed to fade. It
        // counts for the news as well: sent 2 + 1.1 seconds ago they are still there, after 3.5 +
        // 1.1 they are gone.
        Wait(1.1f);
        EXPECT_EQ(Seen<NotificationUI>(), seen) << what;
        // A state would last into the next case, and so would windows and cards; six seconds are
        // enough for the cards to go.
        The<NotificationManager>()._queueUI->KeepState({}, "");
        WindowsManager::Unload();
        Wait(6);
    }
}

TEST_F(Toasts, TheSameTextStaysLongerInsteadOfComingTwice)
{
    for (int i = 0; i < 3; i++) NotificationHelper::PushErrorUI("notify.ui.no_money");
    Wait(2);
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    // 4.4 seconds after the first message but only 2.4 after the last, which is the one that
    // counts.
    Wait(2.4f);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{"Not enough coins"});
    Wait(0.7f);
    NotificationHelper::PushErrorUI("notify.ui.no_money");       // while it goes
    // Ten looks within a second: the card that was leaving must come back, with no second one
    // beside it even for a moment.
    for (int i = 0; i < 10; i++, Wait(0.1f))
        EXPECT_EQ(FindAll<NotificationUI>().size(), 1u);
    EXPECT_EQ(Seen<NotificationUI>(), Texts{"Not enough coins"});
    // Fully back, not stuck at the opacity it had when the message came again.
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
        NotificationHelper::PushWarningUI("notify.ui.water_source");
        Wait(1.6f);
        // Found by their texts, as FindAll promises no order here. The check of the size comes
        // first, since [] would make an empty area for a text that is missing.
        std::map<std::string, Area> places;
        for (const Ref<NotificationUI>& card : FindAll<NotificationUI>()) places[card->GUID()] = Part<Rect>(card.Object())->OnCanvas();
        ASSERT_EQ(places.size(), 2u);
        Area first = places["What you got waits in the shop, under “Mail”"], second = places[Localization::Get("notify.ui.water_source")];
        EXPECT_FLOAT_EQ(first.y, 168);
        // The column ends 336 units from its left edge at 16. Cards are aligned to the right, so
        // their right edges are what is compared.
        EXPECT_FLOAT_EQ(first.x + first.width, 16 + 336);
        // In a column the second stands 5 units below the first and ends at the same right edge.
        // In a row it is equally high and ends 5 units left of the first.
        EXPECT_FLOAT_EQ(second.y, vertical ? first.y + first.height + 5 : first.y);
        EXPECT_FLOAT_EQ(second.x + second.width, vertical ? first.x + first.width : first.x - 5);
        Wait(6);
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
    // The foe stands in the middle of the view, at 640 and 360 on this canvas. The number begins
    // about 130 units above it, with up to 21 units of play to each side.
    EXPECT_NEAR(first.x, 640, 21);
    EXPECT_NEAR(first.y, 360 - 130, 21);
    foe.SetPosition({1, 0, 0});
    RunFrame(1 / 60.f);
    // How far the foe's step takes it on the canvas. The number must go exactly as far, so its own
    // offset has to stay the same from frame to frame.
    float way = UIManager::WorldToCanvasPoint({1, 0, 0}).x - 640;
    EXPECT_GT(way, 50);
    EXPECT_NEAR(middle().x - first.x, way, 0.1f);
    DestroyNow(foe);                                             // they stay where they are, and go in time
    Wait(1.4f);
    EXPECT_NEAR(middle().x - first.x, way, 0.1f);
    // Heights grow downwards, so the number has risen by 70 units, although what it followed is
    // gone.
    EXPECT_NEAR(middle().y, first.y - 70, 3);
    Wait(1.5f);
    EXPECT_TRUE(FindAll<NotificationIW>().empty());
    DestroyNow(camera);
}
TEST_F(Toasts, ACardThatFliesIsHeardOnceEachTime)
{
    // The wait of four seconds lets the card go before the next one is sent.
    for (int i = 0; i < 3; i++, Wait(4))
    {
        NotificationHelper::PushHealUI(12);
        // If a card is used again and keeps its old handler, the count would grow to 2 and 3, and
        // the end of one flight would be told several times.
        EXPECT_EQ(Find<NotificationUI>()->OnHide.Count(), 1) << i;
    }
}
TEST_F(Toasts, EachKindHasItsTemplate)
{
    int kinds = 0;
    // Tries all numbers up to 299, since those that are no kind give an empty name and are passed
    // over.
    for (int type = 0; type < 300; type++)
        if (core::IPoolIdentifier name = GetPrefabName(NotifyType(type)))
        {
            kinds++;
            // The template must be in the queue that will show the kind, so each name is tested
            // there and not in the other one.
            auto* queue = IsInWorld(NotifyType(type)) ? The<NotificationManager>()._queueWorld.Get() : The<NotificationManager>()._queueUI.Get();
            EXPECT_TRUE(queue->TestID(name)) << name.ToString();
        }
    // A kind that gains or loses its template changes this number, which has to be adapted along
    // with it.
    EXPECT_EQ(kinds, 23);
}

}
