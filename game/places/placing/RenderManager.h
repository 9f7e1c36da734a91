// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/picture/MeshRenderer.h"
#include "game/Game.h"

namespace places {

// A place's own copies of materials: what is changed about them there reaches no other place.
class RenderManager : public Component
{
public:
    // The place's copy of that material; always the same one.
    const std::shared_ptr<Material>& GetEnableInstancingMaterial(const std::shared_ptr<Material>& mat);

private:
    void Created() override;
    std::map<std::shared_ptr<Material>, std::shared_ptr<Material>> _enableInstancingMap;
};

// A thing out of several renderers that get a material, or values of their own, together.
class PrefabSettings : public Component
{
public:
    struct Settings
    {
        Ref<MeshRenderer> Renderer;
        bool IsDinamic = false;                          // it moves by itself
        bool AsignEnableInstancingMaterial = false;      // it has the place's copies of its materials
    };
    void SetSharedMaterial(const std::shared_ptr<Material>& value);
    void SetPropertyBlock(const Properties& value);
    // Gives all renderers the values that the first one had at the beginning.
    void ResetMaterialPropertyBlock() { SetPropertyBlock(DefaultPropertyBlock); }
    // The renderers that neither move nor have the place's copies of materials.
    std::vector<Ref<MeshRenderer>> GetMeshFilters() const;

private:
    void Created() override;
    void Started() override;
    std::vector<Settings> SettingsArray;
    Properties DefaultPropertyBlock;
};

}
