#pragma once
#include "game/config/balance/Item.h"

// What is built at home.
namespace config {

// Flags for the places where something can be built.
enum class BuildPlaceTypes { None = 0, Floor = 1, Wall = 2, Furniture = 4, Window = 8, Door = 16, BrokenWall = 32 };
// The tabs of the building window.
enum class FilterTypes { None, Building, Furniture, Machine, Unique, Storage };
enum class ConstructionTypes
{
    None, ConstructionFloor, ConstructionWall, ConstructionWindow, ConstructionDoor, FurnitureBox, FurnitureBed001, FurnitureBed002,
    FurnitureBed003, FurnitureRadio, FurniturePlant001, FurnitureChair001, FurnitureCupboard001, FurnitureTable001, FurnitureTable002,
    FurnitureFurnace001, MachineBonfire, MachineWood, MachineStone, MachineArmor, MachineWeapon, MachineFurnace, MachineWater
};
enum class FurnitureTypes { None, Box, Bed };

class BaseConstructModel : public BaseElementModel
{
public:
    int hp = 0;
    int maxCount = 0;                       // how many may stand at once; 0: any number
    FilterTypes filterType = FilterTypes::None;
    BuildPlaceTypes buildPlaceType = BuildPlaceTypes::None;
    ConstructionTypes constructionType = ConstructionTypes::None;

protected:
    BaseConstructModel(ElementTypes type, BuildPlaceTypes place) : BaseElementModel(type), buildPlaceType(place) {}
};

// Floors, walls, windows and doors.
class BuildingModel : public BaseConstructModel
{
public:
    BuildingModel() : BaseConstructModel(ElementTypes::Building, BuildPlaceTypes::None) {}
};

class FurnitureModel : public BaseConstructModel
{
public:
    FurnitureTypes furnitureType = FurnitureTypes::None;
    const BackpackModel* Backpack = nullptr;    // the backpack of the same id, whose size is that of the box

    FurnitureModel() : BaseConstructModel(ElementTypes::Furniture, BuildPlaceTypes::Furniture) {}
    void Init(const ElementIndex& elements) override;
};

// A machine: benches, fires, furnaces.
class BaseConstructionModel : public BaseConstructModel
{
public:
    CraftPlaceTypes craftPlaceType = CraftPlaceTypes::None;

    BaseConstructionModel() : BaseConstructModel(ElementTypes::Machine, BuildPlaceTypes::Furniture) {}
    // Whether it stands on bare ground, as a floor does.
    bool IsPlaceOnFloor() const { return craftPlaceType == CraftPlaceTypes::Bonfire || craftPlaceType == CraftPlaceTypes::WaterBench; }
};

}
