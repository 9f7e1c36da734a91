#pragma once
#include "game/player/containers/MemoryRepository.h"

namespace player {

// All items of the player, and those that stay in a place for ever. It reads them from the save, and writes every change there.
class PlayerDataDbRepository : public MemoryRepository
{
public:
    // Saved containers of that type are restored as a T.
    template<class T> static void RegisterKind(ContainerType type) { Kinds()[type] = [] { return std::shared_ptr<ContainerModel>(std::make_shared<T>()); }; }

    // Reads the save. What can't be read is left out, but stays in the save.
    PlayerDataDbRepository();

    void RemoveContainer(ContainerModel& container) override;
    void UpdateContainer(ContainerModel& container) override;
    void UpdateContainer(ContainerModel& container, int size, ContainerType type) override;
    int Expand(ContainerModel& container, int cellsCount) override;
    void Decrease(ContainerModel& container, int cellsCount) override;
    ItemPtr AddItem(const ItemAsset& asset, int count, float durabilityNormalized, const Guid& uuid, ContainerModel& container, int cellId) override;
    void UpdateItem(InventoryItem& item) override;
    void UpdateItemLocation(ContainerModel& container, int cellId, const ItemPtr& item) override;
    void RemoveItem(ContainerModel& container, int cellId) override;
    void ClearItemData(InventoryItem& item) override;
    using MemoryRepository::RemoveItem;

protected:
    void AddContainer(const std::shared_ptr<ContainerModel>& made, const Guid& uuid, int size, ContainerType type) override;

private:
    using Kind = std::shared_ptr<ContainerModel> (*)();
    static std::map<ContainerType, Kind>& Kinds();
    void RestoreContainers();
    void RestoreItems();
    void TrackAmount(InventoryItem& item, int delta);
    void IgnoreAmount(InventoryItem&, int) {}

    bool _isRestored = false;                                   // false while the save is read: then nothing is written
};

}
