/*
 * Reads a joint tree from JSON into a flat list with absolute positions, adding the right-hand
 * twins.
 */
#include "art/models/Skeletons.h"
#include <fstream>
#include <nlohmann/json.hpp>

namespace art {

std::vector<Joint> ReadSkeleton(const std::string& name, float grow)
{
    std::ifstream file("art/skeletons/" + name + ".json");
    // ordered_json keeps the order of the file, which matters because find sees only joints
    // already added. A parent listed after its child would leave the child a root, with parent -1.
    auto skeleton = nlohmann::ordered_json::parse(file, nullptr, true, true);
    std::vector<Joint> joints;
    auto find = [&](const std::string& joint) {
        for (size_t i = 0; i < joints.size(); i++)
            if (joints[i].name == joint) return int(i);
        return -1;
    };
    auto add = [&](const std::string& joint, std::string on, vec3 from) {
        int parent = find(on);
        // The parent's position is already enlarged, so only the offset is multiplied.
        joints.push_back({joint, parent, from * grow + (parent < 0 ? vec3(0) : joints[size_t(parent)].at)});
    };
    for (auto& [joint, value] : skeleton["bones"].items())
    {
        auto at = value["at"];
        vec3 from(at[0].get<float>(), at[1].get<float>(), at[2].get<float>());
        std::string on = value.value("on", "");
        // In the file x runs to the right, in recipes to the left.
        from.x = -from.x;
        add(joint, on, from);
        if (!joint.ends_with(".l")) continue;
        // A twin hangs on its parent's twin, or on the same parent if that is in the middle.
        if (on.ends_with(".l")) on.back() = 'r';
        from.x = -from.x;
        add(joint.substr(0, joint.size() - 1) + "r", on, from);
    }
    return joints;
}

}
