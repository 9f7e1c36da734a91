/*
 * Strikes bodies in a test arena and checks what is left of them: damage after armour, factors and
 * critical hits, influences that last, explosions, and the traces of the player's death. A blow is
 * an info object carrying elements. Interact hands it to a body's controller, which takes health
 * and writes results back into the same info, so the tests read both. Influences go into a body's
 * container instead, and those that hurt do so as RunFrame lets time pass. Tests on the player
 * start with PutPlayer, which joins the loaded body to the health and equipment of Player().
 */
#include "game/actors/handlers/DamageHandlers.h"
#include "game/actors/health/Influences.h"
#include "game/actors/traps/ExplosionController.h"
#include "game/core/settings/DebugSettings.h"
#include "game/places/MainPlayerDeathHandler.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/items/EquipableItems.h"
#include "game/ui/languages/Localization.h"
#include "tests/game/actors/Arena.h"
#include <gtest/gtest.h>

namespace things {

using namespace actors;
using namespace actors;
using namespace interaction;
using player::EquipmentSlot;

class Handlers : public actors::Arena
{
protected:
    // The player's own body, as far as it can be hurt.
    InteractionControllerBase& PutPlayer()
    {
        auto& controller = *LoadObjectsFrom(R"({ "name": "Player", "MainPlayerInteractionController": { "_soundEventId": "Player" }, "MainPlayerDamageHandler": {}, "MainPlayerDeathHandler": {},
            "SphereCollider": {} })", "player", arena)->Get<InteractionControllerBase>();
        auto model = std::make_shared<InteractionModelContainerBase>();
        // The empty owner makes this pointer, like the one for health below, a mere view of
        // something that Player() keeps. Letting go of the model frees neither, and neither may be
        // used after Player() is gone.
        std::shared_ptr<player::MainPlayerModel> numbers(std::shared_ptr<void>(), &Player().Model());
        model->AddElement(std::make_shared<ActorInteractionModelElement<player::MainPlayerModel>>(numbers));
        std::shared_ptr<player::HealthAttributive> health(std::shared_ptr<void>(), &Player().HealthAttribute());
        model->AddElement(std::make_shared<DamageableInteractionModelElement>(health));
        model->AddElement(std::make_shared<CharacterEquipmentInteractionModelElement>(Player().Inventory().Equipment()));
        controller.AddModel(model);
        return controller;
    }
    player::ItemPtr Wear(EquipmentSlot slot, int id)
    {
        player::Equipment& worn = Player().Inventory().Equipment();
        // The qualified name runs ContainerModel's own version, even if Equipment overrides it.
        // The slot's number is the index in the container.
        return worn.ContainerModel::InstantiateItem(int(slot), *Items().Items().at(id), 1, 1.f);
    }
    int PlayerHealth() { return Player().HealthAttribute().CurrentValue(); }
    void Heal() { Player().HealthAttribute().Reset(true); }
};

TEST_F(Handlers, ArmourTakesItsShare)
{
    // The result has no floor: 5 against an armour of 30 gives -5, so a minimum has to come from
    // the caller. Without armour the power passes unchanged.
    struct Case { int power, armor, left; };
    for (auto [power, armor, left] : {Case{20, 10, 13}, Case{50, 20, 24}, Case{10, 0, 10}, Case{5, 30, -5}})
        EXPECT_EQ(ActorDamageHandeler::CalculateDamage(power, armor), left);
}

TEST_F(Handlers, CriticalHitsAndFactorsChangeTheDamage)
{
    auto& boar = Put("Boar", {}, 1000, {{Type::IncomingDamageFactor, 0.04f}});
    BaseInteractionInfo weak = Blow(10, boar);
    Controller(boar).Interact(weak);
    EXPECT_EQ(Health(boar), 999) << "one at least";
    // Halves go to the even number: 5 * 1.5 = 7.5 costs 8, but 3 * 1.5 = 4.5 costs 4. The factor
    // of 0.04 has no part in these losses; unlike the first blow, these are made without naming
    // the boar.
    for (auto [power, loss] : {std::pair(5, 8), std::pair(3, 4)})
    {
        int before = Health(boar);
        BaseInteractionInfo lucky = Blow(power);
        lucky.AddElement(CritInfoElement{1.5f});
        Controller(boar).Interact(lucky);
        EXPECT_EQ(before - Health(boar), loss);
    }
}

TEST_F(Handlers, ABlowMeetsOnePieceOfArmour)
{
    InteractionControllerBase& body = PutPlayer();
    // Both arrays go by slot number. A blow of 20 becomes 40, 28, 24 or 20 by these factors before
    // the armour of the struck slot is taken off.
    const float factors[] = {2, 1.4f, 1.2f, 1};
    const int gear[] = {40110, 40120, 40130, 40140};
    player::ItemPtr pieces[4];
    for (int slot = 0; slot < 4; slot++)
        pieces[slot] = Wear(EquipmentSlot(slot), gear[slot]);
    std::set<int> met;
    // The struck part differs from blow to blow, so blows go on until all four slots have been
    // met. If one never comes up, the limit ends the loop and the count below it fails.
    for (int i = 0; i < 400 && met.size() < 4; i++)
    {
        Heal();
        for (const player::ItemPtr& piece : pieces)
            piece->SetDurability(piece->ItemAsset().GetDurability());
        BaseInteractionInfo blow = Blow(20);
        body.Interact(blow);
        int slot = int(blow.GetElement<ArmorDamageInfoElement>().BodyPart) - 1;
        met.insert(slot);
        int armor = int(dynamic_cast<const player::EquipmentItemAsset&>(pieces[slot]->ItemAsset()).Armor());
        // Power no longer holds the 20 that was sent: Interact has overwritten it with what got
        // through.
        ASSERT_EQ(blow.GetElement<DamagePowerInfoElement>().Power, ActorDamageHandeler::CalculateDamage(int(std::nearbyint(20 * factors[slot])), armor));
        for (int other = 0; other < 4; other++)
            ASSERT_EQ(pieces[other]->ItemAsset().GetDurability() - pieces[other]->Durability(), other == slot);
    }
    EXPECT_EQ(met.size(), 4u);

    // Influences aren't reduced by armour.
    Heal();
    int before = PlayerHealth();
    BaseInteractionInfo pain = Blow(3);
    pain.AddElement(InfluenceInfoElement{});
    body.Interact(pain);
    EXPECT_EQ(before - PlayerHealth(), 3);
    EXPECT_FALSE(pain.HasElement<ArmorDamageInfoElement>());

    // Relies on the 3 points lost just before. Of the 40 offered only those fit, and the element
    // is cut down to what was really restored.
    BaseInteractionInfo bandage(nullptr, "Test", nullptr);
    bandage.AddElement(HealingInfoElement{40, {}});
    body.Interact(bandage);
    EXPECT_EQ(bandage.GetElement<HealingInfoElement>().RestoreAmount, 3);

    // These settings are shared, so the switch goes back before anything is checked. The bandage
    // has made up for the last loss, which is why the health can be compared with the value from
    // before it.
    core::DebugSettings::Current().IsGodModeEnabled = true;
    BaseInteractionInfo blow = Blow(50);
    body.Interact(blow);
    core::DebugSettings::Current().IsGodModeEnabled = false;
    EXPECT_EQ(PlayerHealth(), before);
}

TEST_F(Handlers, ThePlayersDeathIsRemembered)
{
    InteractionControllerBase& body = PutPlayer();
    Data().SetInt(PP::DEATH_COUNT, 2);
    Told();
    BaseInteractionInfo blow = Blow(100000);
    body.Interact(blow);
    EXPECT_EQ(Data().GetInt(PP::IS_PLAYER_DEAD), 1);
    EXPECT_EQ(Data().GetInt(PP::STAGE_NEXT), int(core::StageIDs::Home));
    EXPECT_EQ(Data().GetInt(PP::DEATH_COUNT), 3);
    std::string told = Told();
    EXPECT_NE(told.find("player_death_3 "), told.npos) << told;
    EXPECT_NE(told.find("player_death{\"source\":\"Test\""), told.npos) << told;
}

// ---- what lasts
static std::shared_ptr<InfluenceBase> Influence(std::vector<config::InfluenceEffectModel> effects, float seconds, float interval = 0)
{
    // All get the same id, so only the object tells two of them apart: one pointer added twice
    // counts once, while two made alike both take effect. Tests pass -1 seconds for one that must
    // not run out.
    config::InfluenceModel model;
    model.id = 150001;
    model.effects = std::move(effects);
    model.affectTime = seconds;
    model.triggerInterval = interval;
    return std::make_shared<InfluenceBase>(model);
}

TEST_F(Handlers, ThePlayerIsToldWhatHasKilledHim)
{
    InteractionControllerBase& body = PutPlayer();
    auto& boar = Put("Boar", {});
    Controller(boar).ModelContainer()->UpdateLocalizationKey("creature.boar.name");
    BaseInteractionInfo bite = Blow(100000, boar);
    bite.Source = Controller(boar);                              // any component of the creature
    body.Interact(bite);
    EXPECT_EQ(places::MainPlayerDeathHandler::Cause, ui::Localization::Get("creature.boar.name"));
    Heal();
    // The next death must give the same text, so a value left over from this one would satisfy the
    // check by itself.
    places::MainPlayerDeathHandler::Cause = "";
    auto& burst = Create("Burst").Add<actors::ExplosionController>();
    burst.Source = Controller(boar);
    BaseInteractionInfo blast = Blow(100000);
    blast.Source = burst;
    body.Interact(blast);
    EXPECT_EQ(places::MainPlayerDeathHandler::Cause, ui::Localization::Get("creature.boar.name"));
    DestroyNow(burst.Object());
    Heal();
    std::shared_ptr<InfluenceBase> wound = Influence({}, 10);
    wound->Name = "influence.bleeding";
    BaseInteractionInfo pain = Blow(100000);
    pain.AddElement(InfluenceInfoElement{{}, wound});
    body.Interact(pain);
    EXPECT_EQ(places::MainPlayerDeathHandler::Cause, ui::Localization::Get("influence.bleeding.name"));
}

TEST_F(Handlers, InfluencesHurtAtIntervalsAndEnd)
{
    auto& boar = Put("Boar", {});
    auto& on = *boar.Object().Get<InfluencesContainer>();
    // Ticks come at once, after one second and after two. Each is rounded by itself, so three of
    // 2.5 cost 2 each and leave 94, where 7.5 taken in one go would leave 92.
    auto poison = Influence({{InfluenceAffectionType::Health, 2.5f}}, 2, 1);
    on.AddInfluence(poison, boar);
    on.AddInfluence(poison, boar);
    EXPECT_EQ(on.Count(), 1);
    RunFrame(0.25f);
    EXPECT_EQ(Health(boar), 98) << "at once, and halves go to the even one";
    for (int i = 0; i < 7; i++)
        RunFrame(0.25f);
    EXPECT_EQ(Health(boar), 94);
    RunFrame(0.25f);
    EXPECT_EQ(on.Count(), 0);

    // A frame that is longer than the interval: the damage that is due comes in the next frames.
    on.AddInfluence(Influence({{InfluenceAffectionType::Health, 1}}, -1, 1), boar);
    RunFrame(2);
    RunFrame(0.01f);
    RunFrame(0.01f);
    RunFrame(0.01f);
    // Three ticks are due within these 2.03 seconds, at 0, 1 and 2: 94 - 3 = 91.
    EXPECT_EQ(Health(boar), 91);
}

TEST_F(Handlers, InfluencesHurtAsOftenAtEachFrameRate)
{
    for (const int frames : {120, 60, 45, 30, 15, 10})
        for (const float interval : {0.5f, 1.f, 1.5f})
        {
            auto& boar = Put("Boar", {});
            // Six intervals hold seven ticks, as the first comes at once: 100 - 7 = 93. Half a
            // second at 15 frames a second is 7.5 frames, so ticks come late there; if each put
            // off the next, some would be lost by the end.
            boar.Object().Get<InfluencesContainer>()->AddInfluence(Influence({{InfluenceAffectionType::Health, 1}}, 6 * interval, interval), boar);
            for (int i = 0; i < frames * 10; i++)
                RunFrame(1 / float(frames));
            EXPECT_EQ(Health(boar), 93) << frames << " frames a second, every " << interval;
            DestroyNow(boar.Object());
        }
}

TEST_F(Handlers, InfluencesChangeNumbersAndStun)
{
    auto& boar = Put("Boar", {});
    auto& on = *boar.Object().Get<InfluencesContainer>();
    on.SetActionController(boar.ActionController());
    auto speed = [&] { return boar.Properties()[Type::MovementSpeedFactor].GetValue(); };
    // The None effect with its 9 must leave no trace. The slowing factors multiply: two of them
    // give 0.5 * 0.5 = 0.25.
    auto slow = [] { return Influence({{InfluenceAffectionType::None, 9}, {InfluenceAffectionType::MovementSpeed, 0.5f}}, 5); };
    std::shared_ptr<InfluenceBase> first = slow();
    on.AddInfluence(first, boar);
    on.AddInfluence(slow(), boar);
    EXPECT_EQ(speed(), 0.25f);
    on.RemoveInfluence(*first);
    EXPECT_EQ(speed(), 0.5f);
    on.AddInfluence(Influence({{InfluenceAffectionType::Action, 0}}, 0.15f), boar);
    RunFrame(0.1f);
    EXPECT_TRUE(boar.ActionController()->IsInactive());
    RunFrame(0.1f);
    RunFrame(0.1f);
    EXPECT_FALSE(boar.ActionController()->IsInactive());
    on.Clear();
    EXPECT_EQ(speed(), 1);
}

// One that the data doesn't know does nothing; a dead body takes none.
TEST_F(Handlers, InfluencesNeedALivingBody)
{
    auto& boar = Put("Boar", {}, 5);
    auto& on = *boar.Object().Get<InfluencesContainer>();
    on.AddInfluence(std::make_shared<InfluenceBase>(3), boar);
    RunFrame(0.1f);
    EXPECT_EQ(on.Count(), 0);
    on.AddInfluence(Influence({{InfluenceAffectionType::Health, 9}}, -1, 1), boar);
    RunFrame(0.1f);
    EXPECT_TRUE(boar.IsDead());
    // Emptied first, so that a count of zero can only mean that the dead boar took nothing new.
    on.Clear();
    on.AddInfluence(Influence({}, -1), boar);
    EXPECT_EQ(on.Count(), 0);
}

// ---- what bursts
TEST_F(Handlers, AnExplosionStrikesAllAroundOnce)
{
    // Damage falls evenly with distance over the radius of 4: Near loses 40 * (1 - 1/4) = 30 and
    // Edge 40 * (1 - 3/4) = 10. Own is as close as Near, but excluded.
    auto &near = Put("Near", {1, 0, 0}), &edge = Put("Edge", {3, 0, 0}), &own = Put("Own", {-1, 0, 0});
    auto& blast = *LoadObjectsFrom(R"({ "name": "Blast", "ExplosionController": { "Radius": 4, "Power": 40 } })", "blast", arena)->Get<ExplosionController>();
    LoadObjectsFrom(R"({ "name": "Arm", "BoxCollider": {} })", "arm", &near.SelfTargetComponent().Object());
    blast.ExcludeInteractionControllers = {Controller(own)};
    RunFrame(0.02f);
    EXPECT_EQ(Health(near), 70);
    EXPECT_EQ(Health(edge), 90);
    EXPECT_EQ(Health(own), 100);
    RunFrame(0.02f);
    EXPECT_EQ(Health(near), 70);
    blast.Object().SetActive(false);
    blast.Object().SetActive(true);
    RunFrame(0.02f);
    EXPECT_EQ(Health(near), 70) << "its place was only hidden";
    // OnPop needs a pool object, so the blast gets one. Going back and out again lets it strike
    // anew and forgets the exclusions, so Own now loses its 30.
    core::PoolableObject& next = blast.Object().Add<core::PoolableObject>();
    blast.OnPush();
    blast.OnPop(next);
    RunFrame(0.02f);
    EXPECT_EQ(Health(own), 70) << "it was spared last time";
}

}
