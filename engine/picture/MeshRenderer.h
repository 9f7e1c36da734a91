#pragma once
#include "engine/picture/Renderer.h"

namespace engine {

// Shows a mesh where its object stands.
class MeshRenderer : public Renderer
{
public:
    const std::shared_ptr<Mesh>& GetMesh() const { return _mesh; }
    void SetMesh(std::shared_ptr<Mesh> value);
    // A copy that nobody shares; made at the first call.
    Mesh& OwnMesh();
    Color Tint() const { return _tint; }
    void SetTint(Color value);
    // How much of what shines by itself still does: at 0 eyes and lights are out.
    float Glow() const { return _glow; }
    void SetGlow(float value);
    bool CastsShadow() const { return _castsShadow; }
    void SetCastsShadow(bool value);

    // Whether marks on the ground lie on it, too.
    bool TakesMarks() const { return _takesMarks; }
    // Only what lies lower than that in it does; 0: all.
    float Floor() const { return _floor; }

    Box Bounds() const override;
    void Refresh() override;
    void Enabled() override;
    void Disabled() override;
    // Every one that is shown now.
    static const std::vector<MeshRenderer*>& Shown();

protected:
    friend void RefreshScenery();
    std::shared_ptr<Mesh> _mesh;
    Color _tint;
    float _glow = 1;
    float _vary = 0;                     // how much copies differ in brightness
    bool _castsShadow = true, _takesMarks = false;
    float _floor = 0;
    bool _staysWhole = false;            // it hides nobody, being thin, and doesn't give way

    std::vector<int> things;             // in the scenery, one a part
    uint32_t meshVersion = 0;
    int firstBone = 0;
    bool ownsMesh = false;
    virtual float Room() const { return 1; }             // how far beyond its bounds it may reach
    void Leave();
};

// Content names a model: "_mesh": "tree".
void ReadContent(Reader& from, std::shared_ptr<Mesh>& to);

}
