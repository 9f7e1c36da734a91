/*
 * Shapes what four-legged animals have in common. The constructor puts the skeleton's joints in
 * place, the caller then adds parts, and Legs reads those joints to model all four legs. Finish
 * comes last: it bakes, scales and brightens the shape, then moves it out, so the Beast has
 * nothing left to add to.
 */
#include "art/models/creatures/Beast.h"
#include "art/models/Skeletons.h"

namespace art {

void AddEyes(Shape& m, vec3 at, float size, const Paint& paint)
{
    for (float x : {-1.0f, 1.0f}) m.Lump({at.x * x, at.y, at.z}, vec3(size), 0, paint, 0);
}

Beast::Beast(const Build& build, int seed)
{
    // Random details come from this seed, so the same build and seed give the same animal each
    // time.
    shape.dice.Seed(uint32_t(seed));
    shape.joints = ReadSkeleton("animal");
    auto set = [&](const std::string& joint, vec3 at) { shape.joints[size_t(shape.JointNumber(joint))].at = at; };
    set("hips", build.hips);
    set("belly", build.belly);
    set("chest", build.chest);
    set("neck", build.neck);
    set("head", build.head);
    set("jaw", build.jaw);
    set("tail", build.tail);
    set("tailtip", build.tailTip);
    for (float x : {1.0f, -1.0f})
    {
        const std::string side = x > 0 ? ".l" : ".r";
        // Only x is mirrored. A deer's shoulder at height 0.93 puts the forearm joint at 0.93 -
        // 0.35 * 0.93 = 0.60 and the paw joint at 0.22.
        const vec3 out(x, 1, 1), shoulder = build.shoulder * out, hip = build.hip * out;
        set("ear" + side, build.ear * out);
        // Elbows point backwards, knees forwards, heels backwards. The numbers are shares of the leg's height.
        set("arm" + side, shoulder);
        set("forearm" + side, shoulder + vec3(0, -0.35f, -0.15f) * build.shoulder.y);
        set("paw" + side, shoulder + vec3(0, -0.76f, -0.03f) * build.shoulder.y);
        set("thigh" + side, hip);
        set("shin" + side, hip + vec3(0, -0.36f, 0.12f) * build.hip.y);
        set("hock" + side, hip + vec3(0, -0.68f, -0.12f) * build.hip.y);
    }
}

void Beast::HangOnBack(size_t first)
{
    float hips = At("hips").z, chest = At("chest").z;
    // This needs a chest in front of the hips. For the deer, with hips at -0.42 and chest at 0.2,
    // corners behind -0.234 go to the hips, those behind 0.045 to the belly, the rest to the
    // chest.
    shape.Hang(first, [=](vec3 p) { return p.z < mix(hips, chest, 0.3f) ? "hips" : p.z < mix(hips, chest, 0.75f) ? "belly" : "chest"; });
}

void Beast::Legs(float w, const Paint& top, const Paint& low, Feet feet)
{
    for (bool hind : {false, true})
        for (const char* side : {".l", ".r"})
        {
            const std::string upper = (hind ? "thigh" : "arm") + std::string(side), middle = (hind ? "shin" : "forearm") + std::string(side), lower = (hind ? "hock" : "paw") + std::string(side);
            // The foot stands at height 0, a little in front of the lowest joint.
            const vec3 a = At(upper), b = At(middle), c = At(lower), ground(c.x, 0, c.z + w * 0.35f);
            const float deep = hind ? 2.2f : 1.8f;
            On(upper, [&](Shape& m) {                    // begins high in the trunk
                m.Loft({{a + vec3(0, w * 2.1f, 0), w * 0.7f, w * deep * 0.6f}, {a + vec3(0, w * 0.4f, 0), w * 1.3f, w * deep}, {mix(a, b, 0.55f), w * 1.05f, w * (hind ? 1.55f : 1.25f)},
                    {b, w * 0.66f, w * 0.78f}}, 6, top, {0, 0, 1}, false);
            });
            // Starts 8% back up the upper leg, so that the two parts overlap at the joint and no
            // gap shows when it bends.
            On(middle, [&](Shape& m) { m.Loft({{mix(b, a, 0.08f), w * 0.68f, w * 0.8f}, {mix(b, c, 0.5f), w * 0.54f, w * 0.64f}, {c, w * 0.46f, w * 0.52f}}, 5, low); });
            On(lower, [&](Shape& m) {
                m.Loft({{mix(c, b, 0.08f), w * 0.47f, w * 0.52f}, {mix(c, ground, 0.85f), w * 0.42f, w * 0.46f}}, 5, low);
                if (feet == Feet::Hooves) m.Loft({{ground, w * 0.66f, w * 0.76f}, {ground + vec3(0, w * 0.95f, -w * 0.1f), w * 0.46f, w * 0.5f}}, 5, Paint(Hex(0x2E2724)));
                else m.Loft({{ground + vec3(0, w * 0.36f, -w * 0.6f), w * 0.55f, w * 0.46f}, {ground + vec3(0, w * 0.4f, w * 0.4f), w * 0.8f, w * 0.55f},
                    {ground + vec3(0, w * 0.26f, w * 1.4f), w * 0.6f, w * 0.3f}}, 5, Paint(low.color * 0.8f), {0, 1, 0});
            });
        }
}

Shape Beast::Finish(float size)
{
    shape.Bake(true, 0.6f);
    Enlarge(shape, size);
    Enliven(shape);
    // A member isn't moved by a plain return; without std::move the whole shape would be copied.
    return std::move(shape);
}

}
