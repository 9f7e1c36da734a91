#pragma once
#include "game/world/StageManager.h"
#include "game/world/land/NatureSettings.h"

namespace places {

class KeepableStageManager;

// Lets a place's nature come while the place is launched. It stands beside the stage manager.
struct INatureScatterer
{
    virtual ~INatureScatterer() = default;
    virtual Routine Scatter() = 0;
};

// Where one kind comes; the extents are the whole size.
struct BoundsForUniqueResource
{
    world::EnviropmentObjectType Type = world::EnviropmentObjectType::Unknown;
    Vector3 Center, Extents;
};

// New at each visit.
class NatureScattererGeneralStageManagerComponent : public world::StageManagerComponentBase, public INatureScatterer
{
public:
    void Init(world::StageManager& stageManager) override;
    Routine Scatter() override;

protected:
    using Queue = std::vector<world::EnviropmentObjectType>;
    virtual Routine ScatterNature(const std::vector<Box>& prefabScatterAreas);
    // What has areas of its own, kind by kind.
    virtual Routine ScatterUniqueNature();
    // Without a queue, it draws one.
    virtual Routine ScatterEnvironmentObjects(const world::NatureSettings& settings, const Queue* resourceQueue);
    // Kinds in their order: the least of each, and then by weight until there are enough.
    static Queue CreateInitResourceQueue(const world::NatureSettings& settings);

    Ref<world::NatureSettings> _nature, _uniqueResourcesNature;
    std::vector<Box> _prefabScatterAreas;
    std::vector<BoundsForUniqueResource> _uniqueResourcePrefabScatterAreas;
};

// Comes back as it was left, unless the stage wants all new.
class NatureScattererKeepableStageManagerComponent : public NatureScattererGeneralStageManagerComponent
{
public:
    Routine Scatter() override;

protected:
    virtual bool IsNeedGenerateNewEnvironment() const;
    virtual Routine RestoreEnvironment();
    KeepableStageManager& Stage() const;
};

// Home always comes back. Once a day, but never at night, it gets what it lacks.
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

// Has things of its own that are there from the beginning.
class NatureScattererTemporaryStageManagerComponent : public NatureScattererKeepableStageManagerComponent
{
public:
    Routine Scatter() override;

private:
    std::vector<Ref<SceneObject>> keepableObjects;
};

}
