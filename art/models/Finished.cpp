/*
 * Joins a shape's triangle corners into the shared vertices of an engine mesh, and in the same
 * pass sorts their numbers into the parts, the far list and the shadow list.
 */
#include "art/models/Finished.h"
#include <map>

namespace art {

engine::Mesh Finished(const Shape& shape)
{
    engine::Mesh mesh;
    auto turned = [](vec3 v) { return engine::Vector3{-v.x, v.y, v.z}; };
    auto byte = [](float share) { return uint8_t(glm::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); };
    // Anything new that is stored per vertex must join this key, or corners that differ in it get
    // merged; uv2 needs no entry, as it follows from the place.
    std::map<std::array<float, 14>, uint32_t> known;
    // Mirroring x turns a triangle inside out, so its corners are taken as 0, 2, 1.
    for (const Triangle& t : shape.triangles)
        for (int k : {0, 2, 1})
        {
            vec3 p = t.place[k], n = t.normal[k], c = glm::clamp(t.color[k], 0.0f, 1.0f);
            std::array<float, 14> corner{p.x, p.y, p.z, n.x, n.y, n.z, c.r, c.g, c.b, t.shade[k], t.glow, t.leaf, float(t.bone[k]), t.depth[k]};
            auto [at, isNew] = known.try_emplace(corner, uint32_t(mesh.vertices.size()));
            if (t.loose) mesh.parts.resize(2);
            if (t.seen != Seen::Far) mesh.parts[t.loose].push_back(at->second);
            if (t.seen != Seen::Near) mesh.far.push_back(at->second);
            if (!t.leafy && t.seen != Seen::Near) mesh.shadow.push_back(at->second);
            if (!isNew) continue;
            mesh.vertices.push_back(turned(p));
            mesh.normals.push_back(turned(n));
            mesh.colors.push_back({c.r, c.g, c.b, 1});
            mesh.finish.push_back({byte(t.shade[k]), byte(t.glow), byte(t.leaf), byte(t.depth[k])});
            // p.x is negated back first: an x of 1 on land that starts at -19 and is 40 wide gives
            // 0.5.
            if (shape.land.z > 0) mesh.uv2.push_back({(-p.x - shape.land.x) / shape.land.z, (p.z - shape.land.y) / shape.land.w});
            if (!shape.joints.empty()) mesh.bones.push_back(t.bone[k]);
        }
    // Without leafy, Near or Far triangles both lists equal the first part and are emptied.
    for (auto* list : {&mesh.shadow, &mesh.far})
        if (*list == mesh.parts[0] || mesh.parts.size() > 1) list->clear();
    for (const Joint& joint : shape.joints) mesh.skeleton.push_back({joint.name, joint.parent, engine::Pose(-turned(joint.at), {})});
    mesh.RecalculateBounds();
    return mesh;
}

}
