/*
 * Keeps the pose of a jointed mesh, turns it into the bone matrices that the scenery holds for
 * drawing, and carries along the child objects named after joints. A new pose enters through
 * SetPose. Refresh fits the pose and the reserved range of bones to the present skeleton, and
 * Disabled gives the range back.
 */
#include "engine/picture/SkinnedRenderer.h"
#include "engine/picture/Scenery.h"

namespace engine {

std::vector<Matrix> SkinnedRenderer::Rest() const
{
    std::vector<Matrix> rest;
    // The bind matrix leads from the mesh to the joint, so its inverse is the joint's pose at
    // rest; ShowBones multiplies the two, and the mesh stays undeformed.
    if (_mesh)
        for (const Bone& bone : _mesh->skeleton) rest.push_back(Inverse(bone.bind));
    return rest;
}

Matrix SkinnedRenderer::JointInWorld(int joint) const
{
    return size_t(joint) < pose.size() ? Object().WorldMatrix() * pose[size_t(joint)] : Object().WorldMatrix();
}

void SkinnedRenderer::SetPose(std::span<const Matrix> joints)
{
    pose.assign(joints.begin(), joints.end());
    ShowBones();
    Carry();
}

void SkinnedRenderer::Refresh()
{
    size_t count = _mesh ? _mesh->skeleton.size() : 0;
    // Must be noted before the pose is replaced and Carry sets followersKnown.
    bool isPosed = pose.size() == count && followersKnown;
    if (pose.size() != count) pose = Rest();
    if (boneCount != count)
    {
        if (boneCount) AllScenery().RemoveBones(firstBone, boneCount);
        firstBone = count ? AllScenery().AddBones(count) : 0;
        boneCount = count;
    }
    ShowBones();
    if (!isPosed) Carry();                               // the joints may have moved since SetPose, such as in a fall
    MeshRenderer::Refresh();
}

void SkinnedRenderer::Enabled()
{
    followersKnown = false;
    MeshRenderer::Enabled();
}

void SkinnedRenderer::Disabled()
{
    MeshRenderer::Disabled();
    if (boneCount) AllScenery().RemoveBones(firstBone, boneCount);
    boneCount = 0;
}

void SkinnedRenderer::ShowBones()
{
    // Without a reserved range, boneCount is 0 and nothing is written; the pose waits for Refresh.
    for (size_t i = 0; i < std::min(boneCount, pose.size()); i++) AllScenery().bones[size_t(firstBone) + i] = pose[i] * _mesh->skeleton[i].bind;
    PictureChanged();
}

// Moves the children that follow joints.
void SkinnedRenderer::Carry()
{
    if (!followersKnown && _mesh)
    {
        followersKnown = true;
        followers.clear();
        for (SceneObject* child : Object().Children())
            if (int joint = _mesh->FindBone(child->Name()); joint >= 0) followers.push_back({*child, joint});
    }
    for (const Follower& follower : followers)
        if (follower.object && size_t(follower.joint) < pose.size())
        {
            const Matrix& joint = pose[size_t(follower.joint)];
            follower.object->SetLocalPose(joint.Position(), LookRotation(joint.Direction({0, 0, 1}), joint.Direction({0, 1, 0})));
        }
}

COMPONENT(SkinnedRenderer)

}
