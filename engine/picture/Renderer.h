#pragma once
#include "engine/object/SceneObject.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"

namespace engine {

// Base of all components that make an object visible in the world.
class Renderer : public Component
{
public:
    // A box in the world round everything that it draws.
    virtual Box Bounds() const = 0;
    // Whether it is switched on, and a camera sees its bounds.
    bool IsVisible() const;

    // One material for each part of the mesh. When there are fewer, the last one is used for the rest. Other renderers may have the same ones.
    const std::vector<std::shared_ptr<Material>>& Materials() const { return _materials; }
    void SetMaterials(std::vector<std::shared_ptr<Material>> value);
    std::shared_ptr<Material> GetMaterial(int part = 0) const;
    void SetMaterial(std::shared_ptr<Material> value) { SetMaterials({std::move(value)}); }

    // Values for this renderer alone, which replace those of its materials.
    const Properties& Overrides() const { return overrides; }
    void SetOverrides(const Properties& value);

    // Called by the engine when its object has moved, or when its mesh or a material has changed.
    virtual void Refresh() = 0;

protected:
    std::vector<std::shared_ptr<Material>> _materials;
    Properties overrides;
    // The value from the overrides, or from the material, or `otherwise`.
    Color Wanted(std::string_view name, int part, Color otherwise) const;
    float Wanted(std::string_view name, int part, float otherwise) const;
};

// Adds work that is done before each picture. Without a window, these are only the pictures that scripts and tests take.
void AddBeforePictures(void (*work)());
// Brings the scenery up to date with everything that has moved or changed. Called before drawing.
void RefreshScenery();

}
