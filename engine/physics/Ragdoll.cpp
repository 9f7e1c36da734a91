#include "engine/physics/Ragdoll.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/picture/SkinnedRenderer.h"

namespace engine {

static constexpr float Density = 900;                    // kilograms per cubic metre
// Half the least length of a limb, in metres. Shorter parts, such as hands and toes, move with their parents. It is less for small bodies.
static float SmallestLimb(const Mesh& mesh) { return std::min(0.13f, 0.29f * std::max({mesh.bounds.extents.x, mesh.bounds.extents.y, mesh.bounds.extents.z})); }

// The rotation of a bone at rest.
static Quaternion Straight(const Bone& bone)
{
    Matrix rest = Inverse(bone.bind);
    return LookRotation(rest.Direction({0, 0, 1}), rest.Direction({0, 1, 0}));
}
// How many degrees a limb is bent forwards (or back, below 0) in the middle of its limits, since the limbs of a limp body are folded.
static float FoldOf(std::string_view bone)
{
    static const std::map<std::string_view, float> folds{{"thigh", -50}, {"shin", 70}, {"hock", -75}, {"arm", 40}, {"forearm", -80}, {"paw", 60}};
    const auto fold = folds.find(bone.substr(0, bone.find('.')));
    return fold == folds.end() ? 0 : fold->second;
}
void Ragdoll::Created()
{
    renderer = Object().Get<SkinnedRenderer>();
    if (!renderer || !renderer->GetMesh()) return;
    const Mesh& mesh = *renderer->GetMesh();
    // The box round the vertices of each joint, seen from that.
    std::vector<std::optional<Box>> flesh(mesh.skeleton.size());
    for (size_t i = 0; i < mesh.bones.size(); i++)
    {
        std::optional<Box>& box = flesh[mesh.bones[i]];
        Vector3 place = mesh.skeleton[mesh.bones[i]].bind.Point(mesh.vertices[i]);
        if (box) box->Encapsulate(place);
        else box = Box{place, {}};
    }
    const float smallest = SmallestLimb(mesh);
    limbOf.assign(mesh.skeleton.size(), -1);
    held.resize(mesh.skeleton.size());
    for (size_t i = 0; i < mesh.skeleton.size(); i++)
        if (flesh[i] && std::max({flesh[i]->extents.x, flesh[i]->extents.y, flesh[i]->extents.z}) >= smallest) MakeLimb(int(i), *flesh[i]);
}
void Ragdoll::MakeLimb(int joint, const Box& flesh)
{
    const Mesh& mesh = *renderer->GetMesh();
    const Bone& bone = mesh.skeleton[size_t(joint)];
    SceneObject* limb = Object().FindPart(bone.name);
    if (!limb)
    {
        limb = &Create(bone.name, &Object());
        limb->SetLayer(Object().Layer());
        limb->SetLocalPose(Inverse(bone.bind).Position(), Straight(bone));
    }
    Ref<Rigidbody> body = limb->Get<Rigidbody>();
    if (!body)
    {
        body = limb->Add<Rigidbody>();
        body->SetDrag(0.05f, 0.85f); // so that limbs don't swing for long
        float mass = Density * flesh.extents.x * flesh.extents.y * flesh.extents.z * 4; // a limb fills about half of its box
        body->SetMass(std::sqrt(mass * 5));              // less different than they really are, since a heavy limb would pull the joint of a light one apart
    }
    body->SetKinematic(true);
    if (!limb->Get<Collider>())
    {
        CapsuleCollider& form = limb->Add<CapsuleCollider>();
        form.SetEnabled(false);
        const Vector3& e = flesh.extents;
        CapsuleCollider::Axis along = e.x > e.y && e.x > e.z ? CapsuleCollider::Axis::X : e.y > e.z ? CapsuleCollider::Axis::Y : CapsuleCollider::Axis::Z;
        float longest = std::max({e.x, e.y, e.z});
        form.SetAxis(along);
        form.SetCenter(flesh.center);
        const float radius = (e.x + e.y + e.z - longest) / 2 * 0.9f;
        form.SetHeight(radius > _thickest ? 0 : longest * 2);
        form.SetRadius(std::min(radius, _thickest));
    }
    int above = bone.parent;
    float fold = FoldOf(bone.name);
    for (; above >= 0 && limbOf[size_t(above)] < 0; above = mesh.skeleton[size_t(above)].parent) fold += FoldOf(mesh.skeleton[size_t(above)].name);
    if (above >= 0 && !limb->Get<Joint>())
    {
        const Vector3 at = Inverse(bone.bind).Position(), root = Inverse(mesh.skeleton[size_t(std::ranges::find(limbOf, 0) - limbOf.begin())].bind).Position();
        const bool isTrunk = std::abs(at.x) < 0.02f && at.z > root.z - 0.1f;                 // the trunk hardly bends, unlike arms, legs and tails
        Joint& tie = limb->Add<Joint>();
        tie.SetLimits(isTrunk ? 18 : 50, isTrunk ? 10 : 20, Inverse(Straight(mesh.skeleton[size_t(above)])) * Rotation(fold, 0, 0) * Straight(bone));
        tie.Connect(limbs[size_t(limbOf[size_t(above)])], {}, flesh.center);
    }
    limbOf[size_t(joint)] = int(limbs.size());
    limbs.push_back(body);
}

void Ragdoll::LateUpdate()
{
    bool wasLoose = std::exchange(isLoose, !limbs.empty() && limbs[0] && !limbs[0]->IsKinematic());
    if (!isLoose || !renderer || !renderer->GetMesh() || renderer->GetMesh()->skeleton.size() != limbOf.size()) return;
    bool rests = std::all_of(limbs.begin(), limbs.end(), [](const Ref<Rigidbody>& limb) { return !limb || limb->IsAsleep(); });
    if (std::exchange(hasCalmed, rests) && rests && wasLoose) return; // all limbs rest, and the mesh has their pose
    const std::vector<Bone>& skeleton = renderer->GetMesh()->skeleton;
    std::vector<Matrix> pose = renderer->Pose();
    if (pose.size() != skeleton.size()) pose = renderer->Rest();
    if (!wasLoose)
        for (size_t i = 0; i < pose.size(); i++)
            if (skeleton[i].parent >= 0) held[i] = Inverse(pose[size_t(skeleton[i].parent)]) * pose[i];
    Matrix fromWorld = Object().FromWorld();
    for (size_t i = 0; i < pose.size(); i++)
        if (limbOf[i] >= 0 && limbs[size_t(limbOf[i])]) pose[i] = fromWorld * limbs[size_t(limbOf[i])].Object().WorldMatrix();
        else if (skeleton[i].parent >= 0) pose[i] = pose[size_t(skeleton[i].parent)] * held[i];
    renderer->SetPose(pose);
}

COMPONENT(Ragdoll, _thickest)

}
