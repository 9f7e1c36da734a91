#pragma once
#include "engine/picture/MeshRenderer.h"

namespace engine {

// Shows a mesh whose parts hang on joints. Its mesh can be replaced by another one with the same skeleton while the pose stays.
// Children that are named like a joint ("grip.r") follow it: things in hands hang there.
class SkinnedRenderer : public MeshRenderer
{
public:
    // Where each joint of the mesh's skeleton stands, seen from this object. Whoever animates sets it every frame.
    void SetPose(std::span<const Matrix> joints);
    const std::vector<Matrix>& Pose() const { return pose; }
    // How the skeleton stands by itself.
    std::vector<Matrix> Rest() const;
    // Where a joint is in the world.
    Matrix JointInWorld(int joint) const;

    void Refresh() override;
    void Enabled() override;
    void Disabled() override;
    void PartsChanged() override { followersKnown = false; }

private:
    std::vector<Matrix> pose;
    size_t boneCount = 0;
    struct Follower { Ref<SceneObject> object; int joint; };
    std::vector<Follower> followers;
    bool followersKnown = false;
    float Room() const override { return 1.6f; }
    void ShowBones();
    void Carry();
};

}
