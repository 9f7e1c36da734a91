#pragma once
#include "game/interaction/ModelElements.h"
#include "game/save/ContainerType.h"

namespace player { class ItemAsset; }

// Elements of the models of things.
namespace interaction {

// The item that the thing is when it is carried, or the one that work on it gives.
struct ItemAssetProviderInteractionModelElement : IInteractionModelElement
{
    explicit ItemAssetProviderInteractionModelElement(const player::ItemAsset& itemAsset) : ItemAsset(itemAsset) {}
    const player::ItemAsset& ItemAsset;
};

// The container of the thing; none when that no longer exists.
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
// A container with loot that was drawn for this thing.
struct ReservableContainerInteractionModelElement : ContainerInteractionModelElement
{
    ReservableContainerInteractionModelElement(const Guid& uuid, const std::string& nameKey, bool hideIfEmpty);
};

// A container that is saved for good: the player's, or one of a place that is kept.
struct PermanentContainerInteractionModelElement : ContainerInteractionModelElement
{
    PermanentContainerInteractionModelElement(const Guid& uuid, const std::string& nameKey);
    // Makes the container when it doesn't exist yet.
    PermanentContainerInteractionModelElement(const Guid& uuid, int size, save::ContainerType type, const std::string& nameKey);
    // True when it is empty, or no longer exists.
    bool CanBeRemoved() const;
    // Deletes it from the save, with its cells.
    void RemoveContainer();
};

// Something that was built: its brick, and its entry in the game's data. T is the model of a building, a machine or a piece of furniture.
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
