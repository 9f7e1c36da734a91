#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include <nlohmann/json.hpp>

namespace engine {

static std::vector<std::string> BoneNames(BodyKind kind)
{
    static const std::vector<std::string> middle[] = {{"hips", "belly", "chest", "neck", "head"}, {"hips", "belly", "chest", "neck", "head", "jaw", "tail", "tailtip"}};
    static const std::vector<std::string> side[] = {{"shoulder", "arm", "forearm", "hand", "grip", "thigh", "shin", "foot", "toes"},
                                                    {"ear", "arm", "forearm", "paw", "thigh", "shin", "hock"}};
    std::vector<std::string> names = middle[int(kind)];
    for (const char* end : {".l", ".r"})
        for (const std::string& name : side[int(kind)]) names.push_back(name + end);
    return names;
}

int Skeleton::Find(std::string_view bone) const
{
    auto found = std::find_if(joints.begin(), joints.end(), [bone](const Joint& joint) { return joint.name == bone; });
    return found == joints.end() ? -1 : int(found - joints.begin());
}

Skeleton Skeleton::Parse(const std::string& text)
{
    nlohmann::json json = nlohmann::json::parse(text, nullptr, true, true);
    Skeleton skeleton;
    skeleton.kind = json.at("kind") == "animal" ? BodyKind::Animal : BodyKind::Person;
    const nlohmann::json& bones = json.at("bones");
    for (const std::string& name : BoneNames(skeleton.kind))
    {
        bool right = name.ends_with(".r");               // written once, for the left
        std::string written = right ? name.substr(0, name.size() - 1) + "l" : name;
        if (!bones.contains(written)) throw std::runtime_error("there is no bone \"" + written + "\"");
        const nlohmann::json& bone = bones[written];
        Joint joint{name, -1, {bone["at"][0], bone["at"][1], bone["at"][2]}, {}};
        if (right) joint.at.x = -joint.at.x;
        if (std::string on = bone.value("on", ""); !on.empty())
        {
            if (right && on.ends_with(".l")) on.back() = 'r';
            joint.parent = skeleton.Find(on);
            if (joint.parent < 0) throw std::runtime_error(name + ": \"" + on + "\" doesn't stand before it");
        }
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
Skeleton Skeleton::Fitted(std::span<const Vector3> rest) const
{
    Skeleton fitted = *this;
    for (size_t i = 0; i < joints.size(); i++)
    {
        fitted.joints[i].rest = rest[i];
        fitted.joints[i].at = rest[i] - (joints[i].parent < 0 ? Vector3{} : rest[joints[i].parent]);
    }
    float more = rest[0].y / joints[0].rest.y;
    for (float* length : {&fitted.ball, &fitted.heel, &fitted.forepaw, &fitted.hindpaw, &fitted.toe, &fitted.scale}) *length *= more;
    return fitted;
}
const Skeleton* FindSkeleton(const std::string& name)
{
    static std::unordered_map<std::string, std::unique_ptr<Skeleton>> known;
    auto [found, fresh] = known.try_emplace(name);
    if (fresh)
        try { found->second = std::make_unique<Skeleton>(Skeleton::Parse(ReadShippedFile("skeletons/" + name + ".json"))); }
        catch (const std::exception& error) { LogError("skeleton \"" + name + "\": " + error.what()); }
    return found->second.get();
}

}
