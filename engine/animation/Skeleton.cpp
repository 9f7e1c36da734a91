/*
 * Reads skeletons from JSON, completes their right side from the left one, and keeps them for
 * later calls. FindSkeleton loads a name through Skeleton::Parse, which adds the bones in the
 * order of BoneNames and insists that a parent comes before its children. Fitted makes a copy with
 * other joint positions, and adapts the lengths to them.
 */
#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include <nlohmann/json.hpp>

namespace engine {

// The names of all bones. The file only has the left side; the names of the right one are made from these.
static std::vector<std::string> BoneNames(const nlohmann::ordered_json& bones, BodyKind kind)
{
    std::vector<std::string> middle, left;
    for (auto& [name, bone] : bones.items()) (name.ends_with(".l") ? left : middle).push_back(name);
    bool isPerson = kind == BodyKind::Person;
    if (int(middle.size()) != (isPerson ? person::MiddleBones : animal::MiddleBones) || int(left.size()) != (isPerson ? person::SideBones : animal::SideBones))
        throw std::runtime_error("there are too few bones, or too many");
    // Middle, left, right: the placing code finds a side at MiddleBones + side * SideBones, and
    // single bones by their order in the file.
    std::vector<std::string> names = middle;
    names.insert(names.end(), left.begin(), left.end());
    for (const std::string& name : left) names.push_back(name.substr(0, name.size() - 1) + "r");
    return names;
}

int Skeleton::Find(std::string_view bone) const
{
    auto found = std::find_if(joints.begin(), joints.end(), [bone](const Joint& joint) { return joint.name == bone; });
    return found == joints.end() ? -1 : int(found - joints.begin());
}

Skeleton Skeleton::Parse(const std::string& text)
{
    nlohmann::ordered_json json = nlohmann::ordered_json::parse(text, nullptr, true, true);
    Skeleton skeleton;
    skeleton.kind = json.at("kind") == "animal" ? BodyKind::Animal : BodyKind::Person;
    const nlohmann::ordered_json& bones = json.at("bones");
    for (const std::string& name : BoneNames(bones, skeleton.kind))
    {
        bool right = name.ends_with(".r");
        const nlohmann::ordered_json& bone = bones[right ? name.substr(0, name.size() - 1) + "l" : name];
        Joint joint{name, -1, {bone["at"][0], bone["at"][1], bone["at"][2]}, {}};
        if (right) joint.at.x = -joint.at.x;
        if (std::string on = bone.value("on", ""); !on.empty())
        {
            // A right bone that hangs on a left one changes to its twin, but one on a middle bone
            // keeps that.
            if (right && on.ends_with(".l")) on.back() = 'r';
            joint.parent = skeleton.Find(on);
            if (joint.parent < 0) throw std::runtime_error(name + ": \"" + on + "\" doesn't stand before it");
        }
        // Offsets add up without rotations here, and the parent's sum is complete because it was
        // added earlier.
        joint.rest = joint.at + (joint.parent < 0 ? Vector3{} : skeleton.joints[joint.parent].rest);
        skeleton.joints.push_back(joint);
    }
    skeleton.ball = json.value("ball", 0.f);
    skeleton.heel = json.value("heel", 0.f);
    skeleton.forepaw = json.value("forepaw", 0.f);
    skeleton.hindpaw = json.value("hindpaw", 0.f);
    skeleton.toe = json.value("toe", 0.f);
    return skeleton;
}
// `rest` needs a position for each joint, in the order of `joints`.
Skeleton Skeleton::Fitted(std::span<const Vector3> rest) const
{
    Skeleton fitted = *this;
    for (size_t i = 0; i < joints.size(); i++)
    {
        fitted.joints[i].rest = rest[i];
        fitted.joints[i].at = rest[i] - (joints[i].parent < 0 ? Vector3{} : rest[joints[i].parent]);
    }
    // The height of the first joint decides: 1.2 instead of 1 makes the foot lengths and `scale`
    // 1.2 times as large.
    float more = rest[0].y / joints[0].rest.y;
    for (float* length : {&fitted.ball, &fitted.heel, &fitted.forepaw, &fitted.hindpaw, &fitted.toe, &fitted.scale}) *length *= more;
    return fitted;
}
const Skeleton* FindSkeleton(const std::string& name)
{
    static std::unordered_map<std::string, std::unique_ptr<Skeleton>> known;
    auto [found, fresh] = known.try_emplace(name);
    // try_emplace has already put in a null pointer, which stays there after a failure, so the
    // error is logged once and later calls return null without another try.
    if (fresh)
        try { found->second = std::make_unique<Skeleton>(Skeleton::Parse(ReadShippedFile("skeletons/" + name + ".json"))); }
        catch (const std::exception& error) { LogError("skeleton \"" + name + "\": " + error.what()); }
    return found->second.get();
}

}
