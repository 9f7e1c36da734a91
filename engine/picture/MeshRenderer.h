#pragma once
#include "engine/picture/Renderer.h"

namespace engine {

// Draws a mesh at its object.
class MeshRenderer : public Renderer
{
public:
    const std::shared_ptr<Mesh>& GetMesh() const { return _mesh; }
    void SetMesh(std::shared_ptr<Mesh> value);
    // A copy of the mesh that belongs to this renderer alone, so that it can be changed. Made at the first call.
    Mesh& OwnMesh();
    Color Tint() const { return _tint; }
    void SetTint(Color value);
    // The strength of what shines by itself in the mesh, 0…1. At 0, eyes and lights are dark.
    float Glow() const { return _glow; }
    void SetGlow(float value);
    void SetCastsShadow(bool value);

    // Whether it is ground, on which marks are drawn (see DecalRenderer).
    bool TakesMarks() const { return _takesMarks; }
    // For a mesh that takes marks: only what lies lower than this, in metres, does; 0: all of it.
    float Floor() const { return _floor; }

    Box Bounds() const override;
    void Refresh() override;
    void Enabled() override;
    void Disabled() override;
    // All mesh renderers that are switched on.
    static const std::vector<MeshRenderer*>& Shown();

protected:
    friend void RefreshScenery();
    std::shared_ptr<Mesh> _mesh;
    Color _tint;
    float _glow = 1;
    float _vary = 0;                     // how much the brightness differs from copy to copy
    bool _castsShadow = true, _takesMarks = false;
    float _floor = 0;
    bool _staysWhole = false;            // never becomes transparent for the camera, since it is thin and hides nobody

    std::vector<int> things;             // its things in the scenery, one for each part of the mesh
    uint32_t meshVersion = 0;
    int firstBone = 0;
    bool ownsMesh = false;
    virtual float Room() const { return 1; }             // by how much its bounds are enlarged, for meshes that move
    void Leave();
};

// Reads the name of a model: "_mesh": "tree".
void ReadContent(Reader& from, std::shared_ptr<Mesh>& to);

}
