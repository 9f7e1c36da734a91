#pragma once
#include "engine/object/SceneObject.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"

namespace engine {

// What makes an object visible.
class Renderer : public Component
{
public:
    // Round all that it draws, in the world.
    virtual Box Bounds() const = 0;
    // Whether it works and stands where a camera looks.
    bool IsVisible() const;

    // One for each part of a mesh; the last one serves for the rest. Others may share them.
    const std::vector<std::shared_ptr<Material>>& Materials() const { return _materials; }
    void SetMaterials(std::vector<std::shared_ptr<Material>> value);
    std::shared_ptr<Material> GetMaterial(int part = 0) const;
    void SetMaterial(std::shared_ptr<Material> value) { SetMaterials({std::move(value)}); }
    // A copy that nobody shares; made at the first call.
    Material& OwnMaterial(int part = 0);

    // Values that hold for this renderer alone, before those of its materials.
    const Properties& Overrides() const { return overrides; }
    void SetOverrides(const Properties& value);

    // Its object stands elsewhere, or something that it is drawn with has changed: the picture's own affair.
    virtual void Refresh() = 0;

protected:
    std::vector<std::shared_ptr<Material>> _materials;
    Properties overrides;
    std::vector<bool> owned;
    // The override, else the material's value, else the other one.
    Color Wanted(std::string_view name, int part, Color otherwise) const;
    float Wanted(std::string_view name, int part, float otherwise) const;
};

// Work that only a picture needs, done before each one.
void AddBeforePictures(void (*work)());
// Brings the flat lists up to date with what moved and changed; at the start of drawing.
void RefreshScenery();

}
