/*
 * Makes a posed person with no skeleton left. The figure is built at rest from its look, then gets
 * the hood and the triangles of the worn models. The stance becomes one turn for each named joint,
 * and Bend carries every corner along with its joint before the figure is finished. Whatever
 * should move with the body has to be in the shape before Bend.
 */
#include "art/models/people/Figure.h"
#include "art/pictures/props/Props.h"
#include <map>

namespace art {

// A hood made of rings from the shoulders up to the crown. It is open before the face, with a rim there, and has a seam down the back.
static void Hood(Shape& m, vec3 coat)
{
    // Side 0 is at the front, towards +z, and the sides go round in steps of 30 degrees, so side 6
    // is the middle of the back.
    constexpr int Sides = 12, Back = Sides / 2;
    struct Height { float y, width, depth, back; };
    const Height heights[] = {{-0.135f, 0.232f, 0.185f, -0.02f}, {-0.045f, 0.178f, 0.158f, -0.016f}, {0.045f, 0.134f, 0.135f, -0.008f}, {0.15f, 0.156f, 0.166f, -0.012f},
                              {0.25f, 0.150f, 0.164f, -0.018f}, {0.325f, 0.112f, 0.132f, -0.036f}, {0.375f, 0.052f, 0.070f, -0.072f}, {0.385f, 0.004f, 0.004f, -0.115f}};
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    for (const Height& h : heights)
        for (int i = 0; i < Sides; i++)
        {
            float turn = 6.2831853f * float(i) / Sides, seam = i == Back ? 0.012f : 0;
            corners.push_back({std::sin(turn) * h.width + m.dice(-0.004f, 0.004f), h.y - (h.y < 0.3f ? seam : 0), std::cos(turn) * h.depth + h.back - seam});
        }
    // Wraps the side, so that -2 means 10. This lets the rim below count across the front.
    auto at = [](int ring, int side) { return ring * Sides + (side + Sides) % Sides; };
    for (int ring = 0; ring < 7; ring++)
        for (int i = 0; i < Sides; i++)
        {
            if (ring > 1 && ring < 5 && (i < 2 || i > Sides - 3)) continue;                    // where the face looks out
            int a = at(ring, i), b = at(ring, i + 1), c = at(ring + 1, i), d = at(ring + 1, i + 1);
            if ((i + ring) & 1) faces.insert(faces.end(), {{a, b, c}, {b, d, c}});
            else faces.insert(faces.end(), {{a, b, d}, {a, d, c}});
        }
    m.Add(corners, faces, Paint(coat * 1.08f, coat * 0.74f).Soft(0.12f).Jitter(0.06f));
    std::vector<Ring> rim;
    for (int corner : {at(2, 2), at(3, 2), at(4, 2), at(5, 2), at(5, 1), at(5, 0), at(5, -1), at(5, -2), at(4, -2), at(3, -2), at(2, -2)})
        rim.push_back({corners[size_t(corner)], 0.017f, 0.017f});
    m.Loft(rim, 5, Paint(coat * 0.7f), {0.13f, 0.21f, 1}, false);
    for (int ring = 1; ring < 6; ring++)
        m.Loft({{corners[size_t(at(ring, Back))], 0.007f, 0.007f}, {corners[size_t(at(ring + 1, Back))], 0.007f, 0.007f}}, 4, Paint(coat * 0.62f), {1, 0, 0}, false);
}

// Turns a figure's joints into a pose, and then removes the skeleton.
static void Bend(Shape& m, const std::map<std::string, mat4>& joints)
{
    // Filled in the order of the joints, so a parent must come before its children in the list.
    std::vector<mat4> stands;
    for (const Joint& joint : m.joints)
    {
        auto bent = joints.find(joint.name);
        mat4 above = joint.parent < 0 ? Move(joint.at) : stands[size_t(joint.parent)] * Move(joint.at - m.joints[size_t(joint.parent)].at);
        stands.push_back(bent == joints.end() ? above : above * bent->second);
    }
    for (Triangle& t : m.triangles)
        for (int k = 0; k < 3; k++)
        {
            const mat4& at = stands[t.bone[k]];
            // The corner is first taken relative to its joint at rest, then placed by the joint's
            // new stand. Without any turns the stands add up to the rest places, and nothing
            // moves.
            t.place[k] = vec3(at * vec4(t.place[k] - m.joints[t.bone[k]].at, 1));
            t.normal[k] = glm::mat3(at) * t.normal[k];
        }
    m.joints.clear();
}

Shape Traveller(const Stance& stance, const Worn& worn, unsigned coat)
{
    Look look;
    look.coat = Hex(coat);
    look.legs = Hex(0x525660);
    look.scarf = Hex(0x55727A);
    look.skin = Hex(0xB07F60);
    look.girth = 0.98f;
    look.hairstyle = Hair::None;
    look.hoodUp = true;
    Figure figure(look);
    figure.At("head", Figure::Head, [&] { figure.shape.In(Grow(1.17f), [&] { Hood(figure.shape, look.coat); }); });
    // Worn triangles keep their bone numbers, so such a model must number its joints as the figure
    // does.
    for (const std::string& name : worn)
        for (const Triangle& t : Made(name).triangles) figure.shape.triangles.push_back(t);

    auto turn = [](vec3 d) { return Turn(d.x, d.y, d.z); };
    std::map<std::string, mat4> joints{{"chest", turn(stance.chest)}, {"head", turn(stance.head)}};
    for (float side : {1.0f, -1.0f})
    {
        const Arm& arm = side > 0 ? stance.left : stance.right;
        const Leg& leg = side > 0 ? stance.leftLeg : stance.rightLeg;
        // Limbs hang down, so the turn about x that leans the chest ahead would swing them back:
        // arms, elbows and thighs take the negative, knees don't. Multiplying y and z by the side
        // mirrors the right limbs, so that positive means outwards on both.
        joints[Figure::Of("arm", side)] = Turn(-arm.shoulder.x, arm.shoulder.y * side, arm.shoulder.z * side);
        joints[Figure::Of("forearm", side)] = Turn(-arm.elbow);
        joints[Figure::Of("thigh", side)] = Turn(-leg.thigh.x, leg.thigh.y * side, leg.thigh.z * side);
        joints[Figure::Of("shin", side)] = Turn(leg.knee);
        joints[Figure::Of("foot", side)] = Turn(leg.foot);
    }
    Bend(figure.shape, joints);
    return figure.Finish();
}

}
