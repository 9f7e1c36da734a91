#include "engine/animation/Animator.h"
#include "engine/frame/Clock.h"

// The part of Animator that moves bones and parts of things.
namespace engine {

void Animator::FindBodies()
{
    if (std::exchange(bodiesKnown, true)) return;
    bodies.clear();
    for (const Ref<SkinnedRenderer>& renderer : Object().GetAllInChildren<SkinnedRenderer>(true)) bodies.push_back({renderer, nullptr, {}});
}
bool Animator::IsSeen()
{
    if (_machine && _machine->MovesThing()) return true;
    FindBodies();
    return std::any_of(bodies.begin(), bodies.end(), [](const Body& body) { return body.renderer && body.renderer->IsVisible(); });
}

// Finds the joints that a renderer's mesh has. The mesh of the first renderer also gives the lengths of the bones.
void Animator::FitTo(Body& body)
{
    body.mesh = body.renderer->GetMesh().get();
    body.joints.clear();
    if (!body.mesh) return;
    const Skeleton* form = _machine && !_machine->Skeleton().empty() ? FindSkeleton(_machine->Skeleton()) : nullptr;
    if (!form) return;
    for (const Bone& bone : body.mesh->skeleton) body.joints.push_back(std::max(0, form->Find(bone.name)));
    if (&body != &bodies[0]) return;
    std::vector<Vector3> rest;
    for (const Skeleton::Joint& joint : form->joints)
    {
        int bone = body.mesh->FindBone(joint.name);
        rest.push_back(bone < 0 ? joint.rest : Inverse(body.mesh->skeleton[size_t(bone)].bind).Position());
    }
    skeleton = form->Fitted(rest);
}

static void FindParts(SceneObject& below, const std::function<void(SceneObject&, int part)>& each)
{
    for (SceneObject* child : below.Children())
    {
        for (size_t i = 0; i < std::size(thing::Parts); i++)
            if (child->Name() == thing::Parts[i]) each(*child, int(i));
        FindParts(*child, each);
    }
}
void Animator::PlaceParts()
{
    if (parts.empty())
        FindParts(Object(), [this](SceneObject& part, int i) { parts.push_back({part, part.LocalPosition(), part.LocalRotation(), i * thing::PartRows}); });
    BodyPose pose = RestPose(BodyKind::Thing);
    for (const LayerPlayer& layer : layers) layer.AddTo(pose, BodyKind::Thing, Step(0));
    for (const Part& part : parts)
    {
        const float* v = pose.value + part.row;
        if (part.object) part.object->SetLocalPose(part.at + Vector3{v[thing::Right], v[thing::Up], v[thing::Ahead]} / 100, part.turn * Turned(v[thing::Bow], v[thing::Turn], v[thing::Lean]));
    }
}

// Measures the ground below the feet. A hit only counts when it is nearly level and close to the feet: others are things, bodies, or its own limbs.
void Animator::FeelGround()
{
    constexpr float knee = 0.5f, nearby = 0.2f, level = 0.8f;
    Vector3 at = Object().Position();
    if (SquaredLength(at - soundedAt) > 0.01f)
    {
        soundedAt = at;
        floor = Raycast({at + Vector3{0, knee, 0}, {0, -1, 0}}, knee + nearby, AllLayers, [this, &at](const RayHit& hit) {
            return std::abs(hit.point.y - at.y) < nearby && hit.normal.y > level && !hit.collider.Object().IsPartOf(Object());
        });
    }
    Underfoot now;
    if (floor)
    {
        Vector3 normal = Inverse(Object().Rotation()) * floor.normal;
        now = {(floor.point.y - at.y) / Size(), -normal.x / normal.y, -normal.z / normal.y};
    }
    float share = sincePlaced > 0.2f ? 1 : 1 - std::exp(-sincePlaced / 0.1f);
    underfoot = {Lerp(underfoot.height, now.height, share), Lerp(underfoot.right, now.right, share), Lerp(underfoot.ahead, now.ahead, share)};
}

// Finds how far to bend to the target. Clips are made for blows at somebody of the same height, whose middle is as high as one's own hips.
void Animator::BowToAim()
{
    constexpr float Least = -40, Most = 50, Near = 0.5f; // degrees; metres
    float wanted = 0;
    if (aim && skeleton)
    {
        const Vector3 way = (aim->Position() - Object().Position()) / Size();
        wanted = std::clamp(std::atan2(skeleton->joints[0].at.y - way.y, std::max(std::hypot(way.x, way.z), Near)) * ToDegrees, Least, Most);
    }
    bow = Lerp(bow, wanted, sincePlaced > 0.2f ? 1 : 1 - std::exp(-sincePlaced / 0.08f));
    if (!aim && std::abs(bow) < 0.1f) bow = 0;
}

void Animator::PlaceBones()
{
    placedAt = FrameCount();
    if (_machine && _machine->MovesThing() && begun) return PlaceParts();
    FindBodies();
    for (Body& body : bodies)
        if (body.renderer && body.renderer->GetMesh().get() != body.mesh) FitTo(body);
    if (!skeleton || layers.empty() || !begun) return;

    BodyPose pose = RestPose(skeleton->kind);
    for (const LayerPlayer& layer : layers) layer.AddTo(pose, skeleton->kind, Step(0));

    if (skeleton->kind == BodyKind::Person && std::abs(aside) > 3) StepAside(*skeleton, pose, aside);
    float height = skeleton->joints[0].at.y, hips = height + pose.value[person::HipsUp] / 100 * skeleton->scale;
    yaw += std::remainder(Object().Angles().y - yaw, 360.f); // not limited to 360°, so that it never jumps
    Vector3 at = Object().Position();
    if (hips < height * 0.6f || sincePlaced > 0.2f) feet.Forget(); // it lies on the ground, or its feet weren't moved for a while
    FeelGround();
    if (hips >= height * 0.6f) feet.Plant(*skeleton, pose, Vector2{at.x, at.z} / Size(), yaw, sincePlaced);
    StandOn(*skeleton, pose, underfoot);
    BowToAim();
    sincePlaced = 0;

    SecondGrip hold;
    if (skeleton->kind == BodyKind::Person && secondGrip)
    {
        // The grip is on the tool in the right hand, so its position seen from that hand doesn't change.
        const std::string& grip = skeleton->joints[person::MiddleBones + person::SideBones + person::Grip].name;
        SceneObject* hand = Object().FindPart(grip);
        hold.at = (hand ? hand->FromWorld() : Inverse(BoneInWorld(grip))).Point(secondGrip->Position());
        hold.share = secondGripShare.value_or(pose.value[person::FirstSide + person::HandPin]);
    }
    placed = PlaceBody(*skeleton, pose, hold, bow);
    ShowBones();
    OnPosed.Raise(pose);
}
void Animator::ShowBones()
{
    std::vector<Matrix> joints;
    bool carried = false;                                // whether a renderer on the same object moves the children that hang on bones
    for (Body& body : bodies)
    {
        if (!body.renderer || !body.mesh) continue;
        joints.clear();
        for (int joint : body.joints) joints.push_back(Pose(placed.bones[joint].at, placed.bones[joint].turn));
        body.renderer->SetPose(joints);
        carried = carried || &body.renderer.Object() == &Object();
    }
    if (carried) return;
    for (SceneObject* child : Object().Children())
        if (int joint = skeleton->Find(child->Name()); joint >= 0) child->SetLocalPose(placed.bones[joint].at, placed.bones[joint].turn);
}

Matrix Animator::BoneInWorld(std::string_view name) const
{
    int joint = skeleton ? skeleton->Find(name) : -1;
    return joint < 0 ? Object().WorldMatrix() : Object().WorldMatrix() * Pose(placed.bones[joint].at, placed.bones[joint].turn);
}
void Animator::SetSecondGrip(Ref<SceneObject> point, std::optional<float> share)
{
    secondGrip = point;
    secondGripShare = share;
}

}
