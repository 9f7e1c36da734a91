/*
 * Drives the perk list, the choice of a new perk and the level cap popup through their buttons,
 * and reads the results from labels, the player's perks and reported events. Earn writes the
 * points that the windows spend, and OpenChoice collects its answers in the fixture's string. View
 * references are kept while windows close and reopen, so the tests count on a reopened window
 * using the same view. Two further tests compare perk texts with the config and check the layout
 * on different phones.
 */
#include "engine/base/ColorNames.h"
#include "game/core/CurrentGame.h"
#include "game/home/BunkerManager.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/run/GameEngine.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/WindowsHelper.h"
#include "game/windows/craft/SkillGetPopupController.h"
#include "game/windows/craft/SkillWindowController.h"
#include "game/windows/questions/LevelCapPopupController.h"
#include "game/windows/shop/ShopWindowController.h"
#include "tests/game/ui/Phones.h"
#include "tests/game/windows/Bags.h"

namespace windows {

using ui::WindowsManager;

class PerkWindows : public BagsOnScreen, public Mortal
{
protected:
    std::string closed;                                          // what the choice has answered

    PerkWindows() { hasPurse = true; }
    static player::PerquisiteContainer& Perks() { return Player().Perquisites(); }
    // Replaces the points instead of adding to them: Earn(1) followed by Earn(4) leaves 4.
    static void Earn(int points) { Perks().PerquisitePointsAttribute().SetValues(points, points); }
    static SkillWindowView& OpenPerks()
    {
        WindowsManager::Open<SkillWindowController>();
        Frame();
        return Top<SkillWindowView>();
    }
    // The answer is appended, so the string keeps the order of several openings, as in "kept spent
    // ".
    SkillGetPopupView& OpenChoice()
    {
        WindowsManager::Open<SkillGetPopupController>(Handler<bool>(this, [this](bool isSpent) { closed += isSpent ? "spent " : "kept "; }), true);
        Frame();
        return Top<SkillGetPopupView>();
    }
    // Buttons with a price ignore a second tap for a moment.
    static void Pay(const Ref<ui::SimpleButton>& button)
    {
        Pass(0.6);
        Click(button);
    }
    // Hidden items are skipped, so the size tells how many perks are on offer.
    static std::vector<int> Offered(SkillGetPopupView& choice)
    {
        std::vector<int> ids;
        for (const Ref<SkillItem>& item : choice.items)
            if (item.Object().ActiveSelf())
                ids.push_back(item->Perquisite->GetId());
        return ids;
    }
};

TEST_F(PerkWindows, APointBecomesOneOfThree)
{
    Earn(2);
    SkillGetPopupView& choice = OpenChoice();
    std::vector<int> first = Offered(choice);
    EXPECT_EQ(first.size(), 3u);
    Click(choice.btnConfirm);
    EXPECT_TRUE(IsTold("notify.ui.perq.no_select"));
    Click(choice.btnClose);
    EXPECT_EQ(choice.items[0]->btnClick->GetButton().OnClick.Count(), 0) << "else each opening would add a listener";
    EXPECT_EQ(Offered(OpenChoice()), first) << "nothing is drawn by closing";

    Told();
    // The second tap moves the selection, so the perk that gets learned is first[1] and not
    // first[0].
    Click(choice.items[0]->btnClick), Click(choice.items[1]->btnClick);
    EXPECT_TRUE(choice.items[1]->selected->ActiveSelf() && !choice.items[0]->selected->ActiveSelf());
    Click(choice.btnConfirm);
    EXPECT_EQ(Perks().GetActivePerquisites().at(0)->GetId(), first[1]);
    EXPECT_EQ(choice.labelSkillPointCount->Text(), "Skill points: 1");
    // One point is left and the window stays open, but the old selection is gone: a new perk has
    // to be picked first.
    EXPECT_FALSE(choice.btnConfirm->Interactable());
    Click(choice.items[0]->btnClick), Click(choice.btnConfirm);
    // Two perks were bought but "spent " stands here once: the answer comes when the last point
    // closes the window, not with each purchase.
    EXPECT_EQ(closed, "kept spent ");
    EXPECT_FALSE(WindowsManager::GetCurrentWindow());
    EXPECT_EQ(Perks().PerquisitePointsAttribute().CurrentValue(), 0);
}

TEST_F(PerkWindows, OthersCostCoins)
{
    Earn(1);
    SkillGetPopupView& choice = OpenChoice();
    std::vector<int> first = Offered(choice);
    Told();
    Click(choice.btnRefresh);
    EXPECT_EQ(Offered(choice), first);
    EXPECT_TRUE(WindowsManager::IsActive<ShopWindowController>());
    EXPECT_NE(Told().find(R"(skill_refresh{"success":false})"), std::string::npos);
    WindowsManager::Back();                                      // from the shop
    EXPECT_EQ(Offered(choice), first);

    The<shop::Store>().GiveCurrency("test", "test", 10);
    Pay(choice.btnRefresh);
    EXPECT_NE(Told().find(R"(skill_refresh{"success":true})"), std::string::npos);
    EXPECT_EQ(The<shop::Store>().MoneyCount(), 0);
    EXPECT_EQ(Offered(choice).size(), 3u);
}

TEST_F(PerkWindows, ThePlayersOwnComeFirst)
{
    SkillWindowView& window = OpenPerks();
    Click(window.btnGet);
    EXPECT_TRUE(IsTold("notify.ui.perq.no_contains"));
    Click(window.btnReset);
    EXPECT_EQ(WindowsManager::GetCurrentWindow()->GetView().Get<SkillWindowView>(), &window);
    Earn(1);
    Click(window.btnReset);
    EXPECT_TRUE(IsTold("notify.ui.perq.none_taken")) << "points he has";

    Player().LevelAttribute().SetCurrentValue(60);
    // Four points: three go to the activations below and one to the choice further down, which
    // gives the 0 on the label and the 4 after the reset.
    Earn(4);
    // The walls are activated first and still listed second, so the expected order isn't that of
    // activation.
    for (int id : {160130, 160020, 160021})                      // solid walls; steady aim, twice
        for (const config::PerquisiteModel& perk : Items().Source().Perquisites)
            if (perk.id == id)
                Perks().ActivatePerquisite(std::make_shared<player::Perquisite>(perk));
    WindowsManager::Back();
    OpenPerks();
    // Puts a cell into words: title, rank, then the maximum or " locked" when that label is
    // hidden, then " pale" when the cell isn't fully opaque. Rank 2 of 3 at full opacity reads
    // "Steady aim 2/3".
    auto seen = [&](int index) {
        SkillView& perk = *window.scroll->CellAt(index)->Get<SkillView>();
        return perk.labelTitle->Text() + " " + perk.labelCurrent->Text() + (perk.labelMax.Object().ActiveSelf() ? perk.labelMax->Text() : " locked") + (perk.canvasGroup->Opacity() == 1 ? "" : " pale");
    };
    EXPECT_EQ(seen(0) + ", " + seen(1) + ", " + seen(2), "Steady aim 2/3, Solid walls 1/3, Strong arm 1 locked pale");
    Pay(window.btnReset);
    // Three activations make two entries, because the second rank of Steady aim takes the place of
    // the first.
    EXPECT_EQ(Perks().GetActivePerquisites().size(), 2u) << "nobody has paid";
    WindowsManager::Back();                                      // from the shop
    Click(window.btnGet);
    Click(Top<SkillGetPopupView>().items[0]->btnClick), Click(Top<SkillGetPopupView>().btnConfirm);
    EXPECT_EQ(window.labelPoints->Text(), "Skill points: 0");
    EXPECT_FALSE(window.btnGet->Interactable());
    The<shop::Store>().GiveCurrency("test", "test", 100);
    Pay(window.btnReset);
    EXPECT_TRUE(Perks().GetActivePerquisites().empty());
    EXPECT_EQ(window.labelPoints->Text(), "Skill points: 4");
}

// The numbers on a perk's card must be those of its rank.
TEST_F(PerkWindows, TextsNameTheNumbersOfTheirRanks)
{
    for (ui::SystemLanguage language : ui::Localization::Controller()->GetLanguagesList())
    {
        ui::Localization::Controller()->SetLanguage(language);
        for (const config::PerquisiteModel& perk : Items().Source().Perquisites)
        {
            // A chance is stored as the share itself, other values up to 2 as factors around 1: a
            // chance of 0.1 gives 10%, a factor of 0.8 gives 20%.
            bool isChance = perk.actorPropertyType == config::ActorPropertyType::GeatheringExtraChanse;
            float change = isChance ? perk.value : std::abs(perk.value - 1);
            // Values above 2 appear as plain whole numbers. The rest is rounded, not cut: 1.15f -
            // 1 is slightly less than 0.15, and a cast alone would make it 14%. A no-break space
            // before the percent sign is removed from the text, so both ways of writing it match.
            std::string number = perk.value > 2 ? ToText(int(perk.value)) : ToText(int(std::lround(change * 100))) + "%", text = Replace(perk.getLocalizedDescription(), "\u00A0%", "%");
            // The colour is still the unfilled {0} here. The number is searched together with its
            // tag, so an uncoloured number elsewhere in the text can't match by chance.
            EXPECT_NE(text.find("<color=#{0}>" + number + "</color>"), std::string::npos) << perk.getElementName() << " " << number << ": " << text;
        }
    }
}

TEST_F(PerkWindows, TheHighestLevelIsToldOnce)
{
    Player().LevelAttribute().SetCurrentValue(Player().LevelAttribute().MaxValue());
    The<player::PlayerManager>().TryShowLevelCapPopup();
    Frame();
    EXPECT_EQ(Top<LevelCapPopupView>().labelLevel->Text(), "60");
    Click(Top<LevelCapPopupView>().okButton);
    The<player::PlayerManager>().TryShowLevelCapPopup();
    EXPECT_FALSE(WindowsManager::GetCurrentWindow());
}

TEST_F(PerkWindows, EveryWordAndThumbHasRoom)
{
    Player().LevelAttribute().SetCurrentValue(60);
    Earn(3);
    Pass(20);
    ui::Phones phones;
    phones.ForEach([&](const std::string& where) {
        auto look = [&] { phones.ExpectRoom(WindowsManager::GetCurrentWindow()->GetView(), where); };
        auto thumbs = [&] { ui::ExpectThumbsMeetAll(WindowsManager::GetCurrentWindow()->GetView(), where); };
        SkillWindowView& window = OpenPerks();
        Pass(0.3);
        thumbs();
        // Looks before the first step and after each one, the last included, so the end of the
        // list is checked too.
        for (look(); window.scroll->Offset() < window.scroll->Range().y; look())
            window.scroll->ScrollBy(400);
        SkillGetPopupView& choice = OpenChoice();
        Pass(0.6);
        thumbs();
        for (const config::PerquisiteModel& perk : Items().Source().Perquisites)
        {
            // One slot shows the perks in turn, since a draw would bring just a few of the texts.
            choice.items[0]->Show(std::make_shared<player::Perquisite>(perk));
            look();
        }
        WindowsManager::Open<LevelCapPopupController>(true);
        Pass(0.6);
        thumbs(), look();
        WindowsManager::Unload();
    });
}

}
