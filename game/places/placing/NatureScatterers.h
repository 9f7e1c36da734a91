#pragma once
#include "game/world/StageManager.h"
#include "game/world/land/NatureSettings.h"

namespace places {

class KeepableStageManager;

// Scatters trees, rocks and the like over a place while that is launched. Stands beside the stage manager.
struct INatureScatterer
{
    virtual ~INatureScatterer() = default;
    virtual Routine Scatter() = 0;
};

// An area for one kind of nature. Extents is its whole size, not half of it.
struct BoundsForUniqueResource
{
    world::EnviropmentObjectType Type = world::EnviropmentObjectType::Unknown;
    Vector3 Center, Extents;
};

// Scatters all nature anew at each visit.
class NatureScattererGeneralStageManagerComponent : public world::StageManagerComponentBase, public INatureScatterer
{
public:
    void Init(world::StageManager& stageManager) override;
    Routine Scatter() override;

protected:
    using Queue = std::vector<world::EnviropmentObjectType>;
    virtual Routine ScatterNature(const std::vector<Box>& prefabScatterAreas);
    // Scatters the kinds that have areas of their own, one after another.
    virtual Routine ScatterUniqueNature();
    // Without a queue, it draws one.
    virtual Routine ScatterEnvironmentObjects(const world::NatureSettings& settings, const Queue* resourceQueue);
    // Draws what to scatter, sorted by kind: the least amount of each, and then others by weight until there are enough.
    static Queue CreateInitResourceQueue(const world::NatureSettings& settings);

    Ref<world::NatureSettings> _nature, _uniqueResourcesNature;
    std::vector<Box> _prefabScatterAreas;
    std::vector<BoundsForUniqueResource> _uniqueResourcePrefabScatterAreas;
};

// Brings nature back as the player left it, unless everything in the place is new.
class NatureScattererKeepableStageManagerComponent : public NatureScattererGeneralStageManagerComponent
{
public:
    Routine Scatter() override;

protected:
    virtual bool IsNeedGenerateNewEnvironment() const;
    virtual Routine RestoreEnvironment();
    KeepableStageManager& Stage() const;
};

// Brings home's nature back at each visit. Once a day, but never at night, adds what is missing. Only at the first start is all of it new.
class NatureScattererHomeStageManagerComponent : public NatureScattererKeepableStageManagerComponent
{
protected:
    bool IsNeedGenerateNewEnvironment() const override { return false; }
    Routine RestoreEnvironment() override;

private:
    Queue CreateRespawnResourceQueue() const;
    Ref<world::NatureSettings> _resourceRespawnConfig;
    std::vector<Box> _prefabRespawnAreas;
};

// Before it scatters, switches on objects of the place (keepableObjects) whose PrefabPlacers only place something when everything is new.
class NatureScattererTemporaryStageManagerComponent : public NatureScattererKeepableStageManagerComponent
{
public:
    Routine Scatter() override;

private:
    std::vector<Ref<SceneObject>> keepableObjects;
};

}
