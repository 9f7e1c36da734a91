#pragma once
#include "game/interaction/ModelElements.h"
#include "game/save/ContainerType.h"

namespace player { class ItemAsset; }

// What the models of things tell about them.
namespace interaction {

// What it is as an item, or what it gives.
struct ItemAssetProviderInteractionModelElement : IInteractionModelElement
{
    explicit ItemAssetProviderInteractionModelElement(const player::ItemAsset& itemAsset) : ItemAsset(itemAsset) {}
    const player::ItemAsset& ItemAsset;
};

// What lies in it; none when that container no longer exists.
class ContainerInteractionModelElement : public IContainerInteractionModelElement, public IUuidProviderInteractionModelElement
{
public:
    const Guid& UUID() const override { return uuid; }
    Ref<player::ContainerModel> Container() const override { return container; }
    bool HideIfEmpty() const override { return hideIfEmpty; }

protected:
    void Forget() { container = nullptr; }
    ContainerInteractionModelElement(const Guid& uuid, Ref<player::ContainerModel> container, const std::string& nameKey, bool hideIfEmpty);

private:
    Guid uuid;
    Ref<player::ContainerModel> container;
    bool hideIfEmpty;
};
// Loot that was drawn for it.
struct ReservableContainerInteractionModelElement : ContainerInteractionModelElement
{
    ReservableContainerInteractionModelElement(const Guid& uuid, const std::string& nameKey, bool hideIfEmpty);
};

// It belongs to the player, or stays in a place for good.
struct PermanentContainerInteractionModelElement : ContainerInteractionModelElement
{
    PermanentContainerInteractionModelElement(const Guid& uuid, const std::string& nameKey);
    // It is made when it doesn't exist yet.
    PermanentContainerInteractionModelElement(const Guid& uuid, int size, save::ContainerType type, const std::string& nameKey);
    // Only without anything in it.
    bool CanBeRemoved() const;
    // For good, with its cells.
    void RemoveContainer();
};

// What was built, its brick, and what the game's data says of it: a building's model, a machine's, or that of furniture.
template<class T> class ConstructionInteractionModelElement : public IConstructionInteractionModelElement, public IUuidProviderInteractionModelElement
{
public:
    ConstructionInteractionModelElement(const T& configModel, const Guid& uuid, Ref<building::BrickBase> brick) : ConfigModel(configModel), uuid(uuid), brick(brick) {}
    const Ref<building::BrickBase>& Brick() const override { return brick; }
    const Guid& UUID() const override { return uuid; }
    void UpdateUuid(const Guid& value) override { uuid = value; }

    const T& ConfigModel;

private:
    Guid uuid;
    Ref<building::BrickBase> brick;
};

}
