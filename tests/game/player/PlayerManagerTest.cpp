/*
 * Tests the player's state as a whole: levels, health, hunger, thirst, energy, worn things, the
 * danger level, and what of these outlives a restart. The cases set attributes or properties
 * directly, let time go by with Pass or RunFrame, and then compare attributes, influences, sounds
 * or saved data. Told() hands over the events reported since it was last called, so a bare call
 * before a step throws away older ones. Continue() goes on from the save, which shows whether a
 * value was stored or only remembered. Steps that need a body in the scene call Embody() first,
 * and they have to call it again after a restart.
 */
#include "engine/picture/Mesh.h"
#include "engine/sound/Sounds.h"
#include "game/actors/health/Influences.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/PlayerGender.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/PlayerMeshCombiner.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/craft/CraftQueue.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/UsableItems.h"
#include "tests/game/player/Held.h"
#include "tests/game/player/Life.h"

namespace player {

using core::PlayerGender;

// The shortcuts ask Player() again at each call and keep no reference, so the same call can be
// used before and after Continue().
class PlayerManagerTest : public Life
{
protected:
    int Level() { return Player().LevelAttribute().CurrentValue(); }
    int Energy() { return Player().EnergyAttribute().CurrentValue(); }
    // Joins the ids of the influences on the body, each followed by a space. The expected texts
    // therefore end with a space, and an empty text means that nothing acts on him.
    std::string Influences(const actors::PlayerController& body)
    {
        std::string ids;
        for (const auto& influence : body.Object().Get<actors::InfluencesContainer>()->GetInfluences([](const auto&) { return true; }))
            ids += ToText(influence->GetId()) + " ";
        return ids;
    }
    const ItemAsset& Item(int id) { return *Items().Items().at(id); }
};

// ---------------------------------------------------------------- levels

TEST_F(PlayerManagerTest, OneGainMayRaiseSeveralLevels)
{
    // Both caps are read before the gain, because ExpCap() follows the current level. From level
    // 1, first + second + 7 pays for levels 2 and 3 and leaves 7 points towards level 4.
    int first = Player().ExpCap(), second = Player().CalculatePlayerExpCap(2);
    // Health and energy start away from the values expected later, 100 and 50, so that an
    // unchanged attribute can't pass for a refilled one.
    Player().HealthAttribute().SetCurrentValue(30);
    Player().EnergyAttribute().SetCurrentValue(10);
    Told();
    Player().IssueExperience(first + second + 7);
    EXPECT_EQ(Level(), 3);
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), 7);
    EXPECT_EQ(Player().ExperienceAttribute().MaxValue(), Player().CalculatePlayerExpCap(3));
    EXPECT_EQ(Player().HealthAttribute().CurrentValue(), 100);
    EXPECT_EQ(Energy(), 50);
    EXPECT_GT(Player().NewBlueprintInspector().GetNewBlueprintsCount(config::BlueprintTypes::Craft), 0);
    std::string told = Told();
    // One gain over two levels has to report each of them, the lower first, so the places in the
    // text are compared.
    EXPECT_LT(told.find("player_level_up_2 "), told.find("player_level_up_3 "));
    // After loading, the maximum of the experience has to fit level 3 again, and not the first
    // level.
    Continue();
    EXPECT_EQ(Level(), 3);
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), 7);
    EXPECT_EQ(Player().ExperienceAttribute().MaxValue(), Player().CalculatePlayerExpCap(3));
    // A level gained at zero health must leave it at zero, although the same gain filled it up
    // above.
    Player().HealthAttribute().SetCurrentValue(0);
    Player().IssueExperience(Player().ExpCap());
    EXPECT_EQ(Player().HealthAttribute().CurrentValue(), 0) << "nobody rises from the dead";
}

TEST_F(PlayerManagerTest, BonusesAreRoundedToTheEvenNumber)
{
    // 5 points times 1.5 are 7.5, which becomes 8. The next 3 points make 4.5, which becomes 4,
    // and so the sum is 12. Rounding halves up would give 13, and rounding only the total would
    // give other numbers too.
    Player().Properties()[ActorPropertyType::ExperienceBonusFactor].AddModifier(std::make_shared<ActorPropertyModifier>(1.5f, nullptr));
    Player().IssueExperience(5);
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), 8);
    Player().IssueExperience(3);
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), 12);
}

TEST_F(PlayerManagerTest, TheHighestLevelIsTheEnd)
{
    // Far more than all levels cost. What is left over at the last level is dropped, so the
    // experience stands at 0 and not at the rest.
    Player().IssueExperience(100'000'000);
    EXPECT_TRUE(Player().IsLevelCapReached());
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), 0);
    int level = Level();
    Told();
    Player().IssueExperience(1000);
    EXPECT_EQ(Level(), level);
    EXPECT_EQ(Told(), "");
    // A saved level above the highest one in the data has to be kept when loading, not cut down to
    // the cap.
    Data().SetInt(PP::PLAYER_LEVEL, level + 1);
    Continue();
    EXPECT_EQ(Level(), level + 1) << "the data has fewer levels than before";
}

// ---------------------------------------------------------------- health and gear

TEST_F(PlayerManagerTest, HealthIsWhatItWasWhateverIsWorn)
{
    // A coat that gives 50, as long as this test lasts.
    constexpr int Coat = 40220;
    // The model belongs to the item database and is changed in place, so the last line of the test
    // has to set the bonus back to 0, or others who read this model would see it too.
    auto& model = const_cast<config::ArmorModel&>(dynamic_cast<const config::ArmorModel&>(*Item(Coat).GetModel()));
    model.addHeals = 50;
    Player().Inventory().InstantiateItem(Item(Coat), 1, 1, true);
    EXPECT_EQ(Player().HealthAttribute().MaxValue(), 150);
    // 50 lies below both the bare maximum of 100 and the maximum of 150 with the coat. Loading
    // puts the coat's bonus on again, and if that also moved the current health, the value would
    // drift a little further with each of the three restarts.
    Player().HealthAttribute().SetCurrentValue(50);
    for (int i = 0; i < 3; i++)
    {
        Continue();
        EXPECT_EQ(Player().HealthAttribute().MaxValue(), 150);
        EXPECT_EQ(Player().HealthAttribute().CurrentValue(), 50);
    }
    EXPECT_EQ(Data().GetInt(PP::PLAYER_HEALTH), 50);
    model.addHeals = 0;
}

TEST_F(PlayerManagerTest, ClothesAreOneMeshWithTheBody)
{
    // The gender is changed between the end of one session and the beginning of the next, so that
    // the new session starts with it.
    Player().OnGameSessionEnd();
    core::Game().SetPlayerGender(PlayerGender::Female);
    Player().OnGameSessionBegin();
    PlayerMeshCombiner& look = Player().PlayerMeshCombiner();
    int changes = 0;
    Mortal me;
    look.PlayerMeshUpdatedEvent.Add({&me, [&](const std::shared_ptr<Mesh>&) { changes++; }});
    // The second call finds the same clothes as the first and must not raise the event again, so
    // one change is counted for two calls.
    look.UpdateMesh();
    look.UpdateMesh();
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(look.PlayerMesh()->vertices.size(), FindMesh("woman")->vertices.size());
    EXPECT_EQ(look.PlayerMesh()->TriangleCount(), FindMesh("woman")->TriangleCount());

    // Two things are put on before a single update, which therefore counts as one more change and
    // not two.
    Player().Inventory().InstantiateItem(Item(40210), 1, 1, true);
    Player().Inventory().InstantiateItem(Item(40240), 1, 1, true);
    look.UpdateMesh();
    EXPECT_EQ(changes, 2);
    // Cap and boots come with their own versions of the parts they cover, while body and legs stay
    // bare. The combined mesh must have exactly the triangles of these four parts, so no covered
    // part may be left underneath.
    size_t expected = 0;
    for (const char* part : {"woman-in-leather-cap", "woman-body", "woman-legs", "woman-in-leather-boots"})
        expected += FindMesh(part)->TriangleCount();
    EXPECT_EQ(look.PlayerMesh()->TriangleCount(), expected);
}

TEST_F(PlayerManagerTest, WhoHasDiedWakesUpWhole)
{
    Player().HealthAttribute().SetCurrentValue(0);
    Player().HungerAttribute().SetCurrentValue(0.1f);
    Data().SetInt(PP::IS_PLAYER_DEAD, 1);
    // The event is raised by hand, without loading a stage. Reaching the map changes nothing for a
    // dead player, and only reaching home gives back full health and hunger.
    core::Game().Runner->StageLoadedEvent.Raise(core::StageIDs::Map);
    EXPECT_EQ(Player().HealthAttribute().CurrentValue(), 0);
    core::Game().Runner->StageLoadedEvent.Raise(core::StageIDs::Home);
    EXPECT_EQ(Player().HealthAttribute().CurrentValue(), 100);
    EXPECT_EQ(Player().HungerAttribute().CurrentValue(), 1);
}

// ---------------------------------------------------------------- hunger, thirst, energy

TEST_F(PlayerManagerTest, ThingsAreUsedWhenTheyHelp)
{
    constexpr int Berries = 10010, Coffee = 10080, Bandage = 10210, EmptyBottle = 10100, Bottle = 10101;
    ContainerModel& pockets = Player().Inventory().Pockets();
    // Each row starts with two pieces in cell 0, and left is what the pockets hold after one use.
    // A needed thing loses one piece, as 10210x2 becomes 10210x1, and one that isn't needed stays
    // at two. Hunger of 0.996 counts as full because it rounds to 100 percent, while 0.9 doesn't.
    struct { int id, health; float hunger, thirst; bool isNeeded; const char* left; const char* why; } cases[]{
        {Bandage, 50, 1, 1, true, "10210x1 ", ""}, {Bandage, 99, 1, 1, true, "10210x1 ", ""}, {Bandage, 100, 0.5f, 0.5f, false, "10210x2 ", "he isn't hurt"},
        {Berries, 50, 0.9f, 1, true, "10010x1 ", ""}, {Berries, 50, 0.996f, 0.5f, false, "10010x2 ", "he reads 100"},
        {Bottle, 100, 1, 0.5f, true, "10101x1 10100x1 ", "the empty one is left"}, {Bottle, 100, 0.5f, 1, false, "10101x2 ", ""},
        {Coffee, 100, 1, 1, true, "10080x1 ", "energy has no limit"}, {EmptyBottle, 50, 0.5f, 0.5f, false, "10100x2 ", "there is no water"}};
    for (auto& [id, health, hunger, thirst, isNeeded, left, why] : cases)
    {
        SCOPED_TRACE(Format("{0} {1}", id, why));
        // The pockets are emptied before each row, as a drunk bottle leaves a second stack behind
        // that would show up in the next text.
        for (const ItemPtr& former : pockets.GetItems())
            pockets.DestroyItem(pockets.GetCell(*former));
        Player().HealthAttribute().SetCurrentValue(health), Player().HungerAttribute().SetCurrentValue(hunger), Player().ThirstAttribute().SetCurrentValue(thirst);
        ItemPtr item = pockets.InstantiateItem(0, Item(id), 2);
        EXPECT_EQ(Item(id).IsNeeded(), isNeeded);
        // Use() is called even when IsNeeded() says no, since it has to refuse by itself and leave
        // the stack alone.
        item->ItemAsset().Use(*item);
        EXPECT_EQ(Held(pockets), left);
    }

    Told();
    // The bonus of 5 is limited to bandages by its filter. It is part of the 25 points that lift
    // health from 50 to 75, and the reported delta has to include it.
    Player().Properties()[ActorPropertyType::HealthRestoreBonusValue].AddModifier(
        std::make_shared<ActorPropertyModifier>(5, this, PropertyFilterKey::ITEM_ID, std::vector<PropertyFilterValue>{Bandage}));
    // Healing has to come to the same result with and without a body in the scene. Cells 1 and 2
    // are used in turn because cell 0 still holds the bottle of the last row, and cell 1 keeps one
    // bandage after the first round.
    for (bool hasBody : {false, true})
    {
        if (hasBody)
            Embody();
        Player().HealthAttribute().SetCurrentValue(50);
        Item(Bandage).Use(*Player().Inventory().Pockets().InstantiateItem(hasBody ? 2 : 1, Item(Bandage), 2));
        EXPECT_EQ(Player().HealthAttribute().CurrentValue(), 75);
        EXPECT_NE(Told().find(R"("delta":25})"), std::string::npos);
    }
}
TEST_F(PlayerManagerTest, WhoeverDrinksWithFullBagsKeepsTheBottle)
{
    constexpr int EmptyBottle = 10100, Bottle = 10101;
    Inventory& mine = Player().Inventory();
    // Every pocket gets an empty bottle, so that there is no free cell for another one.
    for (int cell = 0; cell < mine.Pockets().Size(); cell++)
        mine.Pockets().InstantiateItem(cell, Item(EmptyBottle));
    // Puts full bottles in the cell in place of whatever was there, makes him thirsty enough to
    // need one, drinks once and returns what the container holds then.
    auto drink = [&](ContainerModel& from, int cell, int amount) {
        from.DestroyItem(cell);
        ItemPtr bottle = from.InstantiateItem(cell, Item(Bottle), amount);
        Player().ThirstAttribute().SetCurrentValue(0.5f);
        Item(Bottle).Use(*bottle);
        return Held(from);
    };
    const std::string before = Held(mine.Pockets());
    // The last bottle frees its own cell, and the empty one takes that place, so the pockets look
    // as they did before.
    EXPECT_EQ(drink(mine.Pockets(), 2, 1), before);
    // The dash stands for the empty cell 0. The bottle came back to cell 1, where it was drunk,
    // and not to the first free cell.
    EXPECT_EQ(drink(mine.PermanentRepository().AddContainer<ContainerModel>(3, ContainerType::Storage), 1, 1), "- 10100x1 ");
    auto& body = mine.TemporaryRepository().AddContainer<ContainerModel>(3, ContainerType::Corp);
    // The callback refuses whatever is put in by hand, and still the empty bottle has to come back
    // to the cell it was drunk from.
    body.CanPutItemInCellCallback = {&body, [](const ItemAsset&, int) { return false; }};
    EXPECT_EQ(drink(body, 1, 1), "- 10100x1 ");
    // With two bottles in cell 2, one stays there and blocks the cell, so the empty one goes to
    // cell 0, the only one still free.
    EXPECT_EQ(drink(body, 2, 2), "10100x1 10100x1 10101x1 ") << "beside the others";
    EXPECT_EQ(Held(mine.Mail()), "");
    // Now all three cells are taken, and the empty bottle has to arrive in the mail rather than
    // vanish.
    EXPECT_EQ(drink(body, 2, 2), "10100x1 10100x1 10101x1 ");
    EXPECT_EQ(Held(mine.Mail()), "10100x1 ");
}
TEST_F(PlayerManagerTest, RecipesTakeAsLongAsThePlayerIsQuickThere)
{
    const CraftBlueprintAsset& plank = *Items().BlueprintItems().at(102050);
    ActorProperty& factor = Player().Properties()[ActorPropertyType::CraftTimeFactor];
    EXPECT_EQ(plank.GetTime(), 5);
    // The plank takes 5 seconds. A factor of 0.5 gives 2.5, rounded to the even 2, and 1.5 gives
    // 7.5, rounded to 8. In the third row the factor holds for the bonfire only, so the time stays
    // 5.
    for (auto [value, time, place] : {std::tuple(0.5f, 2, plank.GetCraftPlace()), std::tuple(1.5f, 8, plank.GetCraftPlace()), std::tuple(0.5f, 5, config::CraftPlaceTypes::Bonfire)})
    {
        factor.AddModifier(std::make_shared<ActorPropertyModifier>(value, this, PropertyFilterKey::CRAFT_PLACE, std::vector<PropertyFilterValue>{int(place)}));
        EXPECT_EQ(plank.GetTime(), time);
        // Taken off by its source before the next row, as factors left behind would be multiplied
        // with the following one.
        factor.RemoveModifiers(this);
    }
}

TEST_F(PlayerManagerTest, HungerWarnsThenHurts)
{
    actors::PlayerController& body = Embody();
    LimitedFloatValueAttribute& hunger = Player().HungerAttribute();
    struct Case { float hunger; const char* influences; const char* told; };
    // The rows build on each other. At 0.2 the warning begins and is told once, at 0.1 it lasts
    // without being told again, and at 0 the harmful influence replaces it. Coming back to 0.2
    // warns anew, and 0.5 ends it.
    for (const Case& each : {Case{0.3f, "", ""}, {0.2f, "150009 ", "player_hunger "}, {0.1f, "150009 ", ""}, {0, "150003 ", ""}, {0.2f, "150009 ", "player_hunger "}, {0.5f, "", ""}})
    {
        Told();
        hunger.SetCurrentValue(each.hunger);
        EXPECT_EQ(Influences(body), each.influences) << each.hunger;
        EXPECT_EQ(Told(), each.told) << each.hunger;
    }
    // Hunger stands at 0.5 from the last row, so thirst is the only cause of an influence here.
    Player().ThirstAttribute().SetCurrentValue(0);
    EXPECT_EQ(Influences(body), "150002 ");
    Player().OnGameSessionEnd();
    EXPECT_EQ(Influences(body), "");
    Player().OnGameSessionBegin();
}

TEST_F(PlayerManagerTest, HungerRunsOnceAndOnlyWhileThePlayerCanAct)
{
    LimitedFloatValueAttribute& hunger = Player().HungerAttribute();
    // Without a body the minute costs nothing, and the count begins with Embody().
    Pass(60);
    EXPECT_EQ(hunger.CurrentValue(), 1);
    actors::PlayerController& body = Embody();
    // The first tick comes at once and the others at 10, 20, 30, 40 and 50 seconds, which makes
    // six. Each takes 1/300 of the hunger and 1/240 of the thirst.
    Pass(59);                                            // every ten seconds, from now on
    float after = hunger.CurrentValue();
    EXPECT_NEAR(after, 1 - 6 / 300.0f, 1e-4f);
    EXPECT_NEAR(Player().ThirstAttribute().CurrentValue(), 1 - 6 / 240.0f, 1e-4f);

    // If initializing again started a second run beside the first, the next 59 seconds would take
    // 12/300 and not 6/300.
    Player().InitPlayerData();                           // the save was mended in the middle of the run
    Pass(59);
    EXPECT_NEAR(Player().HungerAttribute().CurrentValue(), after - 6 / 300.0f, 1e-4f);
    Player().IssueExperience(Player().ExpCap());
    EXPECT_EQ(Level(), 2) << "and levels go on";

    float still = Player().HungerAttribute().CurrentValue();
    body.SetEnabled(false);
    Pass(60);
    EXPECT_EQ(Player().HungerAttribute().CurrentValue(), still);
}

TEST_F(PlayerManagerTest, HealthComesBackAtHomeOnly)
{
    actors::PlayerController& body = Embody();
    // Added up from what the body is told, so healing that changes only the attribute and skips
    // the body would be noticed.
    int healed = 0;                                      // as his body hears it, which shows it
    body.SelfDamaegableInteractionController()->OnInteractEvent.Add({&body, [&](interaction::BaseInteractionInfo& info) { healed += info.GetElement<interaction::HealingInfoElement>().RestoreAmount; }});
    Player().Properties()[ActorPropertyType::HealthRegenerationPerTickValue].AddModifier(std::make_shared<ActorPropertyModifier>(2.5f, nullptr));
    Player().HealthAttribute().SetCurrentValue(50);
    Pass(20);
    EXPECT_EQ(Player().HealthAttribute().CurrentValue(), 50);
    // The same 20 seconds that gave nothing before now give 4 points, which fits two ticks of 2.5,
    // each rounded to the even 2. Keeping the fractions would give 5.
    SceneObject& home = *LoadObjectsFrom(R"({ "name": "Home", "StageManager": { "_stageType": "Home" } })", "home");
    Pass(20);
    EXPECT_EQ(Player().HealthAttribute().CurrentValue(), 54);
    EXPECT_EQ(healed, 4);
    DestroyNow(home);
}

TEST_F(PlayerManagerTest, EnergyComesBackAlsoWhileTheGameIsClosed)
{
    auto& energy = Player().EnergyAttribute();
    EXPECT_EQ(energy.CurrentValue(), 100);
    // Energy may lie above its maximum of 100, and then there is nothing to bring back and no
    // timer runs.
    energy.SetCurrentValue(120);                         // bought
    EXPECT_FALSE(Timers().HasTimer("energy_et"));
    Told();
    // 120 less 50 leaves 70, which is below the maximum, so the timer has to start with this very
    // change.
    energy.ChangeCurrentValue(-50);
    EXPECT_NE(Told().find(R"(energy_spend{"count":-50,"rest":70})"), std::string::npos);
    EXPECT_TRUE(Timers().HasTimer("energy_et"));
    // One point comes back each minute: 130 seconds give 2 points, and 10 seconds are left over
    // towards the next.
    Pass(130);
    EXPECT_EQ(energy.CurrentValue(), 72);
    // The closed time counts as well, and the leftover seconds must survive it. 250 seconds give 4
    // points, and with the next 51 seconds the fifth minute is complete.
    Continue(120);                                       // 250 seconds in all
    EXPECT_EQ(Energy(), 74);
    Pass(51);
    EXPECT_EQ(Energy(), 75);
    // 100 minutes would give 100 points, but the energy stops at its maximum, and the timer goes
    // away.
    Continue(100 * 60);
    EXPECT_EQ(Energy(), 100);
    EXPECT_FALSE(Timers().HasTimer("energy_et"));
}

// ---------------------------------------------------------------- frames

TEST_F(PlayerManagerTest, ChangesAreToldOnceAFrameAndSavedWhateverListenersDo)
{
    int told = 0;
    Mortal me;
    // Counts first and throws then, so each call is seen although it fails.
    Player().PlayerPropertyChangedEvent.Add({&me, [&] { told++; throw std::runtime_error("a window fails"); }});
    // This frame uses up what the start of the game has changed, and the count begins again after
    // it.
    RunFrame(0.02f);
    told = 0;
    LogCapture errors(LogLevel::Error);
    Player().HealthAttribute().SetCurrentValue(40);
    Player().HealthAttribute().SetCurrentValue(30);
    // Two changes in one frame make one call, and the second frame, without any change, makes
    // none. The error of the listener must not keep the frame from writing 30, the later value,
    // and emptying the queue.
    RunFrame(0.02f);
    RunFrame(0.02f);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Save().QueuedCount(), 0);
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'health'"), 30);
}

TEST_F(PlayerManagerTest, MusicFollowsTheDanger)
{
    struct Frame { bool warning, agro; DangerLevel level; };
    // The order of the rows matters. Combat lasts while there is still a warning, even after the
    // attack is over, and only when both are gone does it become quiet.
    for (const Frame& frame : {Frame{true, false, DangerLevel::Warning}, {false, false, DangerLevel::Quietly}, {true, true, DangerLevel::Combat},
                               {true, false, DangerLevel::Combat}, {false, false, DangerLevel::Quietly}})
    {
        Player().HasWarning = frame.warning;
        Player().HasAgro = frame.agro;
        RunFrame(0.02f);
        EXPECT_EQ(Player().DangerLevelState(), frame.level);
    }

    Embody();
    SoundCapture sounds;
    Player().CanPostAgroSoundEvents = true;
    core::InputManager& input = *LoadObjectsFrom(R"({ "name": "Input", "InputManager": {} })", "input")->Get<core::InputManager>();
    core::Game().InputManager = input;
    // The warning comes and goes while input is off. The danger music may still start, but its end
    // must not bring the explorer music.
    input.SetIsAllInputEnable(false);                    // he leaves
    Player().HasWarning = true;
    RunFrame(0.02f);
    Player().HasWarning = false;
    RunFrame(0.02f);
    EXPECT_EQ(sounds.Count("Music_Danger"), 1);
    EXPECT_EQ(sounds.Count("Music_Explorer"), 0) << "his foes are gone only because he is";
    input.SetIsAllInputEnable(true);
    DestroyNow(input.Object());
    Player().HasAgro = true;
    RunFrame(0.02f);
    // HasAgro stays true here, and still his death alone has to make the level quiet, without
    // music for it.
    Player().HealthAttribute().SetCurrentValue(0);
    RunFrame(0.02f);
    EXPECT_EQ(Player().DangerLevelState(), DangerLevel::Quietly);
    EXPECT_EQ(sounds.Count("Music_Combat"), 1);
    EXPECT_EQ(sounds.Count("Music_Explorer"), 0) << "nobody explores while he lies there dead";
}

// ---------------------------------------------------------------- an hour

// Hunger, orders, experience and energy for an hour; in the middle the game may be closed and opened again.
TEST_F(PlayerManagerTest, AnHourEndsAlikeWithAndWithoutARestart)
{
    // The same id is given to the queue before and after the restart, as the second one can find
    // the orders of the first only by it.
    const Guid bench = Guid::Parse("11111111-2222-3333-4444-555555555555");
    std::string ends[2];
    for (bool restarts : {false, true})
    {
        // Both runs begin with a fresh game, or the second would inherit the levels and orders of
        // the first.
        StartAnew();
        Embody();
        // Starts low, so that there is energy to regain during the hour and after the restart.
        Player().EnergyAttribute().SetCurrentValue(5);
        auto queue = std::make_unique<CraftQueue>(bench, 4);
        for (int minute = 0; minute < 60; minute++)
        {
            if (restarts && minute == 30)
            {
                // The old queue is gone before the game is reloaded, and a new one takes over its
                // orders once there is a body again.
                queue = nullptr;
                Continue();
                Embody();
                queue = std::make_unique<CraftQueue>(bench, 4);
            }
            // Orders come at minutes 0, 7, 14 and so on up to 56, with the two recipes taking
            // turns, as these minutes are even and odd in turn.
            if (minute % 7 == 0)
                queue->Add(*Items().BlueprintItems().at(minute % 2 ? 102110 : 102180), 3);
            if (minute % 25 == 0)                        // a meal and a drink
                Player().HungerAttribute().Reset(true), Player().ThirstAttribute().Reset(true);
            Player().IssueExperience(31);
            Pass(60);
        }
        std::string& end = ends[restarts];
        // Rounded to four decimals, so that tiny differences of float sums between the two runs
        // don't count.
        end = Format("{0} {1} {2} {3:0.0000} {4:0.0000}", Level(), Player().ExperienceAttribute().CurrentValue(), Energy(), Player().HungerAttribute().CurrentValue(),
            Player().ThirstAttribute().CurrentValue());
        for (const CraftQueue::Order& order : queue->GetAllList())
            end += Format(" {0}/{1}", order->CraftedCount, order->ItemsAmount);
    }
    EXPECT_EQ(ends[0], ends[1]);
    // Two runs in which nothing happened would be alike as well, so the level has to show that the
    // hour had an effect.
    EXPECT_GT(Level(), 3) << ends[0];
}

}
