#pragma once
#include "engine/picture/MeshRenderer.h"

namespace engine {

// Draws a mesh that is moved by joints. The mesh can be replaced by another one with the same skeleton, which keeps the pose.
// Children with the name of a joint follow that joint: a tool in the right hand is below "grip.r".
class SkinnedRenderer : public MeshRenderer
{
public:
    // Sets the pose of each joint of the mesh's skeleton, relative to this object. Animator and Ragdoll call it when they have moved the joints.
    void SetPose(std::span<const Matrix> joints);
    const std::vector<Matrix>& Pose() const { return pose; }
    // The pose of the joints at rest.
    std::vector<Matrix> Rest() const;
    // The pose of a joint in the world.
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
