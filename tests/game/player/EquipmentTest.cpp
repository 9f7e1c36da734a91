/*
 * Checks what the player and others wear: which piece fits which slot, what it changes in the
 * actor's properties and what is told of it. A piece is laid into a cell and exchanged with a
 * slot, then events, cells and property sums are compared. The player's slots are cells of their
 * own, while a raider's slots show things that lie among its ordinary cells. The last test turns
 * to the inspectors, which search containers for ammunition and tools.
 */
#include "game/player/equipment/FakeEquipment.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inspectors/ContainerDependingItemInspector.h"
#include "game/player/inspectors/InfinityItemInspector.h"
#include "game/player/inspectors/ToolInspector.h"
#include "game/player/numbers/ActorProperty.h"
#include "tests/game/player/BagsTest.h"

using namespace player;

struct Worn : BagsTest
{
    ActorPropertyContainer properties;
    Equipment& Body() { return Things().Equipment(); }
    // Puts a piece on. What he wore there goes into that pocket.
    int Wear(int id, Slot slot, int pocket = 0)
    {
        Put(Pockets(), pocket, id);
        // The result is 0 for a refusal and also for a one-for-one exchange. Whoever must know
        // which it was has to look at the slot.
        return Body().Swap(int(slot), Pockets(), pocket);
    }
    float Power(int weapon, bool isMele) { return properties[ActorPropertyType::DamagePower].GetValue({{PropertyFilterKey::ITEM_ID, weapon}, {PropertyFilterKey::IS_MELE, isMele}}); }
    // Gives each property a sum that starts at 0 before the equipment gets the container, so that
    // what is read later comes from the worn things alone.
    void Bind(IEquipment& equipment)
    {
        using enum ActorPropertyType;
        for (ActorPropertyType type : {DamagePower, DamagePowerScatterFactor, CriticalHitChance, CriticalHitPowerFactor, StealthDamageFactor, ActionSpeedFactor, AttackActionDistanceValue, ArmorValue, HealthMaxValue})
            properties.AddProperty(type, std::make_unique<ActorPropertySum>(0));
        equipment.SetActorPropertyContainer(&properties);
    }
};

TEST_F(Worn, WeaponsAndArmourChangeWhatOneCanDo)
{
    Bind(Body());
    const WeaponItemAsset &fist = Inventory::FistItemAsset(), &bow = dynamic_cast<const WeaponItemAsset&>(Asset(Bow));
    EXPECT_GT(fist.Power(), 0);
    // Id 1 answers for the bare fist. Its power counts only while no working weapon is held: it
    // drops to 0 with the bow and returns once the bow's durability is 0.
    EXPECT_EQ(Power(1, true), fist.Power());
    Wear(Bow, Slot::Weapon);
    EXPECT_EQ(Power(1, true), 0) << "the fist is full";
    EXPECT_EQ(Power(Bow, false), bow.Power());
    EXPECT_EQ(Power(Bow, true), fist.Power() * bow.MeleFactor());
    EXPECT_EQ(&Body().WeaponAsset(), &bow);
    Body()[Slot::Weapon]->SetDurability(0);
    EXPECT_EQ(Power(1, true), fist.Power());
    EXPECT_EQ(Power(Bow, false) + Power(Bow, true), 0);

    Wear(Cap, Slot::Head);
    EXPECT_EQ(properties[ActorPropertyType::ArmorValue].GetValue({PropertyFilterKey::EQUIPMENT_SLOT, Slot::Head}), dynamic_cast<const EquipmentItemAsset&>(Asset(Cap)).Armor());
    // Letting go of the container takes the worn things' shares out of it, so the armour falls to
    // 0 although the cap is still on.
    Body().SetActorPropertyContainer(nullptr);
    EXPECT_EQ(properties[ActorPropertyType::ArmorValue].GetValue(), 0);
}

TEST_F(Worn, EachThingHasItsPlace)
{
    Mortal listener;
    std::string story;
    Body().OnEquipmentChangedEvent.Add({&listener, [&](Slot slot, InventoryItem& item) { story += Format("{0} {1}, ", slot, item.ItemAsset().GetId()); }});
    EXPECT_EQ(Wear(Cap, Slot::Body), 0);
    EXPECT_EQ(Body().Swap(int(Slot::Head), Pockets(), 0), 1);
    EXPECT_EQ(Wear(Cudgel, Slot::Weapon), 1);
    // Drops what was told so far, so that the next Take holds just the exchange.
    told.Take();
    EXPECT_EQ(Wear(Axe, Slot::Weapon), 0) << "one for one";
    EXPECT_EQ(told.Take(), R"(inventory_equip_off{"item_id":"item.cudgel","slot":"Weapon"} inventory_equip_on{"item_id":"item.stone-axe","slot":"Weapon"} )");
    EXPECT_EQ(Pockets().Swap(5, Body(), int(Slot::Head)), 1);
    // The refused cap leaves no entry, and an exchange makes one entry, for the new piece. Head 0
    // is the cap going back to the pockets.
    EXPECT_EQ(story, "Head 40110, Weapon 30110, Weapon 30010, Head 0, ");
    EXPECT_EQ(Cells(Pockets()), "30110x1 - - - - 40110x1 ");

    Wear(Belt, Slot::Belt, 1);
    Put(Pockets(), 2, Stone, 5);
    Put(Pockets(), 3, Berries, 5);
    EXPECT_EQ(Things().Belt()->Swap(0, Pockets(), 2), 0) << "no place for stones";
    EXPECT_EQ(Things().Belt()->Swap(0, Pockets(), 3), 5);
    Body().TakeOffAll();
    EXPECT_EQ(Cells(Body()), "- - - - - - 60120x1 ") << "a belt with things in it stays";
}

TEST_F(Worn, AWornPackGrowsWithTheGamesData)
{
    Wear(SmallPack, Slot::Backpack);
    Put(*Things().Backpack(), 0, Stone, 5);
    // The size is changed in the asset's own model, which would keep it, so it is taken back at
    // the end.
    int& size = const_cast<config::BackpackModel&>(dynamic_cast<const config::BackpackModel&>(*Asset(SmallPack).GetModel())).size;
    size += 2;
    for (int start = 0; start < 2; start++)
        bags->Restart();
    EXPECT_EQ(Things().Backpack()->Size(), size);
    EXPECT_EQ(Cells(*Things().Backpack()), "20020x5 ");
    size -= 2;
}
TEST_F(Worn, AFullPackGivesWayOnlyToOneThatTakesAllOver)
{
    Wear(SmallPack, Slot::Backpack);
    ItemPtr old = Body()[Slot::Backpack];
    // Points to the cells of the small pack, which close when the packs are exchanged below. After
    // that the worn cells have to be fetched anew.
    Container* cells = Things().Backpack().Get();
    EXPECT_EQ(cells->Swap(0, Body(), int(Slot::Backpack)), -1) << "into itself";
    Put(*cells, 0, Branch, 45);
    Put(*cells, 5, Stone, 5);
    EXPECT_EQ(Pockets().Swap(0, Body(), int(Slot::Backpack)), 0) << "it isn't empty";

    // The new backpack lies in the old one. Afterwards the old one lies in the new one.
    ItemPtr fresh = Put(*cells, 3, LargePack);
    // Here 0 means done: the contents keep their cell numbers, branches in 0 and stones in 5, and
    // the old pack lands in cell 3 where the new one lay. The 0 further down is a refusal, so the
    // worn piece is compared after both.
    EXPECT_EQ(Body().Swap(int(Slot::Backpack), *cells, 3), 0);
    EXPECT_EQ(Body()[Slot::Backpack], fresh);
    EXPECT_EQ(Cells(*Things().Backpack()), "20010x45 - - 60010x1 - 20020x5 ");
    EXPECT_EQ((*Things().Backpack())[3], old);
    EXPECT_FALSE(Things().GetContainer(old->UUID())) << "its cells have closed";
    EXPECT_EQ(Body().Swap(int(Slot::Backpack), *Things().Backpack(), 3), 0) << "too small";
    EXPECT_EQ(Body()[Slot::Backpack], fresh);
    bags->Restart();
    EXPECT_EQ(Cells(*Things().Backpack()), "20010x45 - - 60010x1 - 20020x5 ");
}

TEST_F(Worn, OthersWearWhatTheyFirstFound)
{
    auto& raider = Things().TemporaryRepository().AddContainer<FakeEquipment>(6, Type::None);
    for (int id : {Cap, Cap, Cudgel, Branch})
        Put(raider, raider.GetEmptyCell(), id);
    Bind(raider);
    Mortal listener;
    std::string story;
    raider.OnEquipmentChangedEvent.Add({&listener, [&](Slot slot, InventoryItem& item) { story += Format("{0} {1}, ", slot, item.ItemAsset().GetId()); }});
    EXPECT_EQ(raider[Slot::Head], raider[0]);
    EXPECT_EQ(Power(Cudgel, true), dynamic_cast<const WeaponItemAsset&>(Asset(Cudgel)).Power());
    // Moving the cudgel from cell 2 to 5 changes nothing in what is worn, so it makes no entry.
    // The listener came after the filling, hence only the two losses are told.
    raider.Swap(5, raider, 2);
    EXPECT_EQ(raider[Slot::Weapon]->ItemAsset().GetId(), Cudgel) << "in another cell";
    Pockets().Swap(0, raider, 0);
    EXPECT_TRUE(raider[Slot::Head]->IsEmpty()) << "nobody puts on the second cap";
    raider.DestroyItem(5);
    EXPECT_EQ(&raider.WeaponAsset(), &Inventory::FistItemAsset());
    EXPECT_EQ(story, "Head 0, Weapon 0, ");
}

TEST_F(Worn, OthersTakeUpTheNextThingWhenOneBreaks)
{
    auto& raider = Things().TemporaryRepository().AddContainer<FakeEquipment>(4, Type::None);
    for (int id : {Cudgel, Cap, Axe})
        Put(raider, raider.GetEmptyCell(), id);
    Bind(raider);
    Mortal listener;
    int held = Cudgel;
    raider.OnEquipmentChangedEvent.Add({&listener, [&](Slot, InventoryItem& item) { held = item.ItemAsset().GetId(); }});
    // A weapon that breaks is replaced by the next one in the cells, unlike the cap that was taken
    // away in the test before. When the axe breaks too, held becomes 0, the fist counts again and
    // GetItems lists just the cap.
    raider[Slot::Weapon]->SetDurability(0);
    EXPECT_EQ(held, Axe);
    EXPECT_EQ(raider.WeaponAsset().GetId(), Axe);
    EXPECT_EQ(Power(Cudgel, true), 0);
    EXPECT_EQ(Power(Axe, true), raider.WeaponAsset().Power());
    raider[Slot::Weapon]->SetDurability(0);
    EXPECT_EQ(held, 0);
    EXPECT_EQ(Power(1, true), Inventory::FistItemAsset().Power());
    EXPECT_EQ(raider.GetItems(), std::vector{raider[Slot::Head]});
}

TEST_F(Worn, InspectorsKnowWhatIsAtHand)
{
    auto& ammo = Things().AmmoInspector();
    Mortal listener;
    std::string story;
    ammo.AmmoStateChangedEvent.Add({&listener, [&](bool hasAmmo) { story += hasAmmo ? "some " : "none "; }});
    Put(Pockets(), 0, Arrow, 25);
    Put(Pockets(), 1, Arrow, 3);
    EXPECT_FALSE(ammo.HasAmmo());
    // Until an asset is set the 28 arrows count for nothing. Afterwards FindAmmoItem picks the
    // smaller stack, 3 rather than 25.
    ammo.SetAmmoAsset(Asset(Arrow));
    EXPECT_EQ(ammo.GetAmount(), 28);
    EXPECT_EQ(ammo.FindAmmoItem()->Amount(), 3);
    // Muting doesn't hold back AmmoStateChangedEvent. It comes when the last arrow goes and when a
    // new one arrives, but not for a use that leaves some, nor for one with none left.
    ammo.IsMuted = true;
    ammo.UseAmmo(3);
    EXPECT_EQ(story, "") << "there is more";
    ammo.UseAmmo(25);
    ammo.UseAmmo(1);
    Put(Pockets(), 4, Arrow, 1);
    EXPECT_EQ(story, "none some ");

    IToolInspector& tools = Things().ToolsInspector();
    Put(Pockets(), 5, BoneAxe, 1, 0.9f);
    ItemPtr worn = Put(Pockets(), 6, BoneAxe, 1, 0.5f);
    EXPECT_EQ(tools.FindCompatableTool(ToolType::Axe, 1), worn) << "the better one, and the more worn";
    // The held axe will do for level 1 and wins there. For level 2 it won't, so the half-worn bone
    // axe in the pockets is found instead.
    Wear(Axe, Slot::Weapon, 7);
    EXPECT_EQ(tools.FindCompatableTool(ToolType::Axe, 1), Body()[Slot::Weapon]) << "what one holds comes first";
    EXPECT_EQ(tools.FindCompatableTool(ToolType::Axe, 2), worn);
    EXPECT_FALSE(tools.FindCompatableTool(ToolType::Pick, 1) || tools.HasCompatableTool(ToolType::Axe, 3));

    // A raider works with tools of its own.
    auto& raider = Things().TemporaryRepository().AddContainer<FakeEquipment>(2, Type::None);
    auto isTool = [](const InventoryItem& item) { return dynamic_cast<const ToolItemAsset*>(&item.ItemAsset()) != nullptr; };
    // Searches the raider's cells alone: the player's axes aren't found, and what is put in or
    // destroyed later counts at once.
    ToolInspector others(std::make_unique<ContainerDependingItemInspector>(isTool, std::vector<Ref<Container>>{raider}), raider);
    EXPECT_FALSE(others.FindCompatableTool(ToolType::Axe, 1));
    ItemPtr axe = Put(raider, 0, Axe);
    EXPECT_EQ(others.FindCompatableTool(ToolType::Axe, 1), axe);
    EXPECT_TRUE(others.HasCompatableTool(ToolType::Axe, 1));
    raider.DestroyItem(0);
    EXPECT_FALSE(others.HasCompatableTool(ToolType::Axe, 1));

    // This supply doesn't run down: after 10 arrows are used there are still 10.
    AmmoItemInspector turret(std::make_unique<InfinityItemInspector>(Asset(Arrow), 10, 1));
    turret.SetAmmoAsset(Asset(Arrow));
    turret.UseAmmo(10);
    EXPECT_EQ(turret.GetAmount(), 10);
}
