#pragma once
#include "game/config/balance/DataBase.h"
#include "game/core/Dependency.h"
#include "game/player/containers/ResizableContainer.h"
#include "game/player/items/EquipableItems.h"
#include "tests/game/player/Bags.h"
#include "tests/game/player/Held.h"
#include "tests/game/services/Told.h"
#include <gtest/gtest.h>

// Tests over the player's things, with a new game each, and nothing in it.
struct BagsTest : testing::Test
{
    // Items of the game's data. In these tests resources have stacks of 20, whatever the balance says.
    static constexpr int Branch = 20010, Stone = 20020, Log = 20040, Berries = 10010, Axe = 30010, BoneAxe = 30020, Cudgel = 30110, Bow = 30220, Arrow = 80001, Cap = 40110, Boots = 40140,
                         SmallPack = 60010, LargePack = 60020, Belt = 60120, LongBelt = 60130;
    using Container = player::ContainerModel;
    using Type = player::ContainerType;
    using Slot = player::EquipmentSlot;

    services::ToldService& told = services::BindTold();
    std::unique_ptr<Bags> bags = std::make_unique<Bags>(testing::TempDir() + "bags" + std::to_string(getpid()));

    std::map<int, int> stacks;                                   // the balance's own stack sizes, by id

    static auto& Resources() { return const_cast<config::DataBase&>(The<player::ItemsDatabase>().Source()).Resources; }
    void SetUp() override
    {
        Things().DestroyContainers(Type::Storage); // that a new home has
        for (config::ResourceModel& each : Resources())
            stacks[each.id] = std::exchange(each.stack, 20);
    }
    void TearDown() override
    {
        for (config::ResourceModel& each : Resources())
            each.stack = stacks[each.id];
        bags = nullptr;
        core::Dependency::CreateDependencies({}, [] {});
    }
    player::Inventory& Things() { return bags->Inventory(); }
    Container& Pockets() { return Things().Pockets(); }
    Container& Chest(int size, Type type = Type::Storage) { return Things().PermanentRepository().AddContainer<Container>(size, type); }
    Container& Loot(int size) { return Things().TemporaryRepository().AddContainer<Container>(size, Type::External); }
    static const player::ItemAsset& Asset(int id) { return Bags::Asset(id); }
    // Puts a stack into a cell, which may be larger than stacks can be.
    static player::ItemPtr Put(Container& container, int cell, int id, int amount = 1, float durability = 1) { return container.Container::InstantiateItem(cell, Asset(id), amount, durability); }
    static std::string Cells(const Container& container) { return Held(container); }
};
