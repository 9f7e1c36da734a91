/*
 * Checks the text scrambler by itself, then plays the radio window with a simulated finger on its
 * knob. Take, Turn and LetGo share the finger's angle; turning clears the message, and letting go
 * while it is clear puts it on the saved list, grants experience and starts the rest. Tune leaves
 * the finger down, so a test calls LetGo after it. Tests prepare progress by writing the saved
 * list before Open, which picks the message on air.
 */
#include "engine/base/Text.h"
#include "engine/input/Device.h"
#include "game/core/settings/Const.h"
#include "game/things/RadioInteractionController.h"
#include "game/windows/radio/RadioWindowController.h"
#include "tests/game/windows/Bags.h"

namespace windows {

using things::RadioInteractionModelElement;
using save::PP;
using ui::WindowsManager;

// TakeLetter takes a whole letter off the front of the view, so this counts letters and not UTF-8
// bytes: "Grüße" has 5 letters in 7 bytes. The view is a copy, so the caller's text stays whole.
static int LettersIn(std::string_view text)
{
    int count = 0;
    for (; !text.empty(); count++)
        TakeLetter(text);
    return count;
}
// How many letters have changed; -1 when blanks or the number of letters have.
static int ChangedLetters(std::string_view before, std::string_view after)
{
    // Equal counts let the loop below watch one of the two views and still not read past the
    // other.
    if (LettersIn(before) != LettersIn(after))
        return -1;
    int changed = 0;
    while (!before.empty())
    {
        const char32_t was = TakeLetter(before), is = TakeLetter(after);
        if ((was == U' ') != (is == U' '))
            return -1;
        changed += was != is;
    }
    return changed;
}
TEST(Scrambled, ReplacesWholeLettersAndNoBlanks)
{
    // The sentence has 16 letters with its blanks and 14 without. Noise 0.75 gives 10.5, of which
    // 10 are changed; noise below 0 counts as 0 and above 1 as 1.
    const struct { const char* text; float noise; int changed; } cases[] = {
        {"Grüße über Äcker", 0, 0}, {"Grüße über Äcker", 1, 14}, {"Grüße über Äcker", 0.75f, 10}, {"Grüße über Äcker", -0.2f, 0}, {"Grüße über Äcker", 7, 14}, {"    ", 1, 0}, {"", 1, 0}};
    // Which letters get replaced is left to chance, so a case is repeated. A letter replaced by
    // itself would make the count fall short.
    for (const auto& [text, noise, changed] : cases)
        for (int i = 0; i < 20; i++)
            EXPECT_EQ(ChangedLetters(text, Scrambled(text, noise)), changed) << text << " " << noise;
}

class RadioWindow : public BagsOnScreen
{
protected:
    RadioWindowView* radio = nullptr;

    void Open()
    {
        WindowsManager::Open<RadioWindowController>();
        Frame();
        radio = &*WindowsManager::GetCurrentWindow()->GetView().Get<RadioWindowView>();
    }
    void Close()
    {
        WindowsManager::Back();
        Frame();
    }
    void TearDown() override
    {
        // The battery test changes this global device, so it is reset for the tests that follow.
        ThisDevice() = {};
        BagsOnScreen::TearDown();
    }
    std::vector<int> Heard() { return Data().GetObject<std::vector<int>>(PP::RADIO_MESSAGES_LIST); }
    // Marks ids 0 to count - 1 as heard: SetHeard(3) stores 0, 1 and 2, which leaves 3 as the
    // lowest unheard one.
    void SetHeard(int count)
    {
        std::vector<int> ids;
        for (int id = 0; id < count; id++)
            ids.push_back(id);
        Data().SetObject(PP::RADIO_MESSAGES_LIST, ids);
    }

    // ---- a finger on the knob; degrees to the left
    float at = 0;
    // A point 80 away from the middle of the knob: at 0 degrees the offset is (80, 0), at 90 it is
    // (0, -80).
    Vector2 Place() const
    {
        Rect& knob = *Part<Rect>(radio->decryption->rotateStick.Object());
        const Vector2 middle = knob.ToScreen(Vector2{knob.Box().width, knob.Box().height} / 2);
        return middle + Vector2{std::cos(at * ToRadians), -std::sin(at * ToRadians)} * 80;
    }
    void Take()
    {
        at = 0;
        FingerDown(1, Place());
        Frame();
    }
    void Turn(float degrees)
    {
        at += degrees;
        FingerMoved(1, Place());
        Frame();
    }
    void LetGo()
    {
        FingerUp(1);
        Frame();
    }
    bool IsClear() const { return radio->decryption->signal->Fill() == 1; }
    // Turns the knob to the left end and back until the message is clear.
    void Tune()
    {
        Take();
        // The limits allow 800 degrees to the left and 1600 back, so the loops end even when no
        // message becomes clear.
        for (int i = 0; i < 200 && !IsClear(); i++)
            Turn(4);
        for (int i = 0; i < 400 && !IsClear(); i++)
            Turn(-4);
    }
};

TEST_F(RadioWindow, TheKnobFindsTheMessage)
{
    Open();
    const std::string text = ui::Localization::Get("radio.message.000.description");
    EXPECT_EQ(Data().GetInt(PP::RADIO_LAST_MESSAGE, -1), 0) << "the first one comes first, and stays on air";
    EXPECT_EQ(radio->decryption->labelSource->Text(), ui::Localization::Get("radio.message.000.name"));
    const int letters = ChangedLetters(text, Scrambled(text, 1));
    // Three quarters of the letters are wrong at first; the tolerance of one covers the rounding.
    EXPECT_NEAR(ChangedLetters(text, radio->decryption->labelMessage->Text()), letters * 0.75, 1);
    EXPECT_EQ(radio->messages->labelCount->Text(), "1");

    Take();
    Turn(10);
    LetGo();
    EXPECT_TRUE(Heard().empty()) << "nothing is understood there";
    Tune();
    ASSERT_TRUE(IsClear());
    EXPECT_EQ(radio->decryption->labelMessage->Text(), text);
    Told();
    const int experience = Player().ExperienceAttribute().CurrentValue(), level = Player().LevelAttribute().CurrentValue();
    LetGo();
    EXPECT_EQ(Heard(), std::vector{0});
    // A new level may start the experience over, so it is enough that either of the two has grown.
    EXPECT_TRUE(Player().LevelAttribute().CurrentValue() > level || Player().ExperienceAttribute().CurrentValue() > experience);
    EXPECT_NE(Told().find(R"(radio_decrypt{"count":1})"), std::string::npos);
    EXPECT_TRUE(Timers().HasTimer(RadioInteractionModelElement::RADIO_TIMER_NAME));
    EXPECT_FALSE(Data().Has(PP::RADIO_LAST_MESSAGE));
    EXPECT_EQ(radio->messages->labelCount->Text(), "2");
    EXPECT_EQ(radio->decryption->imageLight->Rect().Opacity(), 1);

    radio->decryption->btnOverlay->GetButton().Click();          // the player has read it
    Frame();
    EXPECT_TRUE(radio->decryption->transformPlaceholder->ActiveSelf());
    Tune();
    LetGo();
    EXPECT_EQ(Heard().size(), 1u) << "the radio rests";
}

TEST_F(RadioWindow, TheSmallestTurnOfTheKnobCounts)
{
    Open();
    const float before = radio->decryption->scale->Fill();
    Take();
    Turn(1);
    EXPECT_LT(radio->decryption->scale->Fill(), before);
    Turn(-1);
    EXPECT_NEAR(radio->decryption->scale->Fill(), before, 0.0001f);
    LetGo();
}

TEST_F(RadioWindow, RestsForHoursAndThenHasAnotherMessage)
{
    // Ids 0 to 58 are heard, which leaves 59 as the last of 60 messages.
    SetHeard(59);
    Open();
    EXPECT_EQ(Data().GetInt(PP::RADIO_LAST_MESSAGE, -1), 59) << "the only one that is left";
    Close();
    Open();
    EXPECT_EQ(Data().GetInt(PP::RADIO_LAST_MESSAGE, -1), 59);
    Tune();
    LetGo();
    radio->decryption->btnOverlay->GetButton().Click();
    EXPECT_EQ(radio->decryption->labelStatus->Key(), "window.radio.status.end");
    Close();

    SetHeard(62);                                                // in a version with more messages
    Open();
    EXPECT_EQ(radio->decryption->labelStatus->Key(), "window.radio.status.end");
    Close();
    // The rest that began with message 59 still runs, so there is noise although unheard messages
    // exist.
    SetHeard(3);                                                 // as if there was more to hear
    Open();
    EXPECT_EQ(radio->decryption->labelStatus->Key(), "window.radio.status.noise");
    Close();
    // Six hours and ten seconds in steps of a minute, enough for the rest to end.
    Life::Pass(6 * 3600 + 10, 60);
    Open();
    EXPECT_EQ(radio->decryption->labelStatus->Key(), "window.radio.status.message");
    EXPECT_GE(Data().GetInt(PP::RADIO_LAST_MESSAGE, -1), 3);
}

TEST_F(RadioWindow, StandsWithoutASensibleKnobAndBattery)
{
    // Comparisons with NaN are false, so a plain range check could let this saved angle through.
    Data().SetFloat(PP::RADIO_LAST_ROTATION, std::numeric_limits<float>::quiet_NaN());
    for (auto [battery, bars] : {std::pair{-1.f, 0}, {0.f, 0}, {0.2f, 1}, {0.4f, 2}, {1.f, 3}})
    {
        ThisDevice().battery = battery;
        Open();
        const auto& levels = radio->decryption->battery->imagesLevel;
        EXPECT_EQ(std::ranges::count_if(levels, [](const Ref<SceneObject>& level) { return level->ActiveSelf(); }), bars) << battery;
        Close();
    }
}

}
