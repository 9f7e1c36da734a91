/*
 * Calculates with directions, rotations, 4×4 matrices and boxes parallel to the axes. The
 * functions share no state; they build on each other, so a change in one reaches others:
 * LookRotation goes through FromAxes or FromTo, Angles undoes Rotation, and RotateTowards measures
 * with Angle before it calls Slerp. Input without a usable direction mostly gives a neutral
 * result, such as no rotation, instead of a division by zero.
 */
#include "engine/base/Vector.h"
#include <algorithm>

namespace engine {

Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
{
    Vector3 way = to - from;
    float length = Length(way);
    // From 0 towards 10 with step 3 this gives 3, and from 8 it gives 10 without overshooting. A
    // negative step moves away from the target; the test for length 0 then prevents a division by
    // zero.
    return length <= step || length == 0 ? to : from + way * (step / length);
}
float MoveTowards(float from, float to, float step)
{
    return std::abs(to - from) <= step ? to : from + std::copysign(step, to - from);
}
float Angle(Vector3 a, Vector3 b)
{
    float lengths = std::sqrt(SquaredLength(a) * SquaredLength(b));
    // Rounding can bring the quotient slightly above 1, where acos would give NaN, hence the
    // clamp.
    return lengths < 1e-15f ? 0 : std::acos(std::clamp(Dot(a, b) / lengths, -1.f, 1.f)) * ToDegrees;
}
float SignedAngle(Vector3 a, Vector3 b, Vector3 axis)
{
    // Only the side of the axis matters, not its length. From +z to +x about +y the cross product
    // is +y, so the angle is +90.
    return Dot(axis, Cross(a, b)) < 0 ? -Angle(a, b) : Angle(a, b);
}
Vector3 ClampLength(Vector3 v, float longest)
{
    float length = Length(v);
    return length > longest ? v * (longest / length) : v;
}

Quaternion Normalized(Quaternion q)
{
    float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return length > 1e-10f ? Quaternion{q.x / length, q.y / length, q.z / length, q.w / length} : Quaternion{};
}
Quaternion RotationAbout(Vector3 axis, float degrees)
{
    axis = Normalized(axis);
    // A quaternion holds the sine and cosine of half the angle: 90 degrees about y gives (0,
    // 0.707, 0, 0.707). The axis may have any length but zero, which would leave only w.
    float half = degrees * ToRadians / 2, s = std::sin(half);
    return {axis.x * s, axis.y * s, axis.z * s, std::cos(half)};
}
Quaternion Rotation(float x, float y, float z)
{
    return RotationAbout({0, 1, 0}, y) * RotationAbout({1, 0, 0}, x) * RotationAbout({0, 0, 1}, z);
}
// The axes are the columns of a rotation matrix. Each branch takes the root for a component that
// is not near zero, so that dividing by s, four times that component, stays exact. A half turn
// about y has the diagonal -1, 1, -1: the third branch gets s = 4 and the result (0, 1, 0, 0).
Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z)
{
    float trace = x.x + y.y + z.z;
    Quaternion q;
    if (trace > 0)
    {
        float s = std::sqrt(trace + 1) * 2;
        q = {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
    }
    else if (x.x > y.y && x.x > z.z)
    {
        float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
        q = {s / 4, (x.y + y.x) / s, (z.x + x.z) / s, (y.z - z.y) / s};
    }
    else if (y.y > z.z)
    {
        float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
        q = {(x.y + y.x) / s, s / 4, (y.z + z.y) / s, (z.x - x.z) / s};
    }
    else
    {
        float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
        q = {(z.x + x.z) / s, (y.z + z.y) / s, s / 4, (x.y - y.x) / s};
    }
    return Normalized(q);
}
Quaternion LookRotation(Vector3 forward, Vector3 up)
{
    Vector3 z = Normalized(forward);
    if (z == Vector3{}) return {};
    // `up` needn't be at a right angle to `forward`: it only fixes the sideways axis, and Cross(z,
    // x) then gives the real upward one.
    Vector3 x = Normalized(Cross(up, z));
    if (x == Vector3{}) return FromTo({0, 0, 1}, z); // straight up or down
    return FromAxes(x, Cross(z, x), z);
}
Quaternion FromTo(Vector3 from, Vector3 to)
{
    from = Normalized(from);
    to = Normalized(to);
    if (from == Vector3{} || to == Vector3{}) return {};
    Vector3 sum = from + to;
    if (sum == Vector3{}) // opposite directions: any axis at a right angle to them will do
    {
        // This is nearly zero when `from` lies along x, so the y axis takes over there.
        Vector3 axis = Cross({1, 0, 0}, from);
        return RotationAbout(SquaredLength(axis) > 1e-6f ? axis : Cross({0, 1, 0}, from), 180);
    }
    Vector3 axis = Cross(from, sum); // the same as Cross(from, to), but also exact for nearly opposite directions; half the squared sum is 1 + cosine
    // Sine and 1 + cosine are in the same ratio as sine and cosine of half the angle, so
    // normalizing is enough. At 90 degrees both are 1, which gives 0.707 each.
    return Normalized(Quaternion{axis.x, axis.y, axis.z, SquaredLength(sum) / 2});
}
static float Turn(float degrees)
{
    degrees = std::fmod(degrees, 360.f);
    if (degrees < 0) degrees += 360;
    // A tiny negative angle plus 360 rounds to 360 itself, which must become 0 to stay in range.
    return degrees >= 360 ? 0 : degrees;
}
Vector3 Angles(Quaternion q)
{
    Vector3 forward = q * Vector3{0, 0, 1};
    // The pitch lies between -90 and 90 before Turn, so looking 30 degrees up comes out as 330.
    float level = std::sqrt(forward.x * forward.x + forward.z * forward.z), pitch = std::atan2(-forward.y, level) * ToDegrees;
    if (level < 1e-5f) // looking straight up or down, where yaw and roll turn about the same axis
    {
        Vector3 right = q * Vector3{1, 0, 0};
        return {Turn(pitch), Turn(std::atan2(-right.z, right.x) * ToDegrees), 0};
    }
    float yaw = std::atan2(forward.x, forward.z) * ToDegrees;
    // What is left after undoing yaw and pitch is a turn about z alone, with z and w as sine and
    // cosine of half the roll.
    Quaternion rest = Inverse(Rotation(pitch, yaw, 0)) * q; // so the roll makes up for rounding in the yaw
    return {Turn(pitch), Turn(yaw), Turn(std::atan2(rest.z, rest.w) * 2 * ToDegrees)};
}
static float Dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
float Angle(Quaternion a, Quaternion b)
{
    // q and -q are the same rotation, so the sign of the product is dropped. Angles below about
    // 0.16 degrees count as 0.
    float dot = std::min(std::abs(Dot(a, b)), 1.f);
    return dot > 1 - 1e-6f ? 0 : std::acos(dot) * 2 * ToDegrees;
}
Quaternion Slerp(Quaternion a, Quaternion b, float share)
{
    share = Clamp01(share);
    // When the product is negative, b is negated to take the shorter way round.
    float dot = Dot(a, b), sign = dot < 0 ? -1.f : 1.f;
    dot = std::abs(dot);
    float wa = 1 - share, wb = share;
    // For nearly equal rotations the sine below would be close to 0, so the plain shares are used
    // as weights; normalizing corrects the length.
    if (dot < 0.9995f)
    {
        float angle = std::acos(dot), s = std::sin(angle);
        wa = std::sin(wa * angle) / s;
        wb = std::sin(wb * angle) / s;
    }
    wb *= sign;
    return Normalized(Quaternion{a.x * wa + b.x * wb, a.y * wa + b.y * wb, a.z * wa + b.z * wb, a.w * wa + b.w * wb});
}
Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees)
{
    float angle = Angle(from, to);
    // With 90 degrees to go and 30 allowed, the share is 1/3. Equal rotations return early, before
    // the division by an angle of 0.
    return angle <= degrees ? to : Slerp(from, to, degrees / angle);
}

Matrix operator*(const Matrix& a, const Matrix& b)
{
    Matrix r;
    for (int c = 0; c < 4; c++)
        for (int row = 0; row < 4; row++)
            r.m[c * 4 + row] = a.m[row] * b.m[c * 4] + a.m[4 + row] * b.m[c * 4 + 1] + a.m[8 + row] * b.m[c * 4 + 2] + a.m[12 + row] * b.m[c * 4 + 3];
    return r;
}
Matrix Pose(Vector3 position, Quaternion rotation, Vector3 scale)
{
    // The scale applies along the object's own axes, before the rotation.
    Vector3 x = rotation * Vector3{scale.x, 0, 0}, y = rotation * Vector3{0, scale.y, 0}, z = rotation * Vector3{0, 0, scale.z};
    return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}
Matrix Inverse(const Matrix& matrix)
{
    const float* m = matrix.m;
    // The a's are the 2×2 determinants from the first two columns, the b's those from the last
    // two; the determinant and all the cofactors are put together from them.
    float a0 = m[0] * m[5] - m[1] * m[4], a1 = m[0] * m[6] - m[2] * m[4], a2 = m[0] * m[7] - m[3] * m[4];
    float a3 = m[1] * m[6] - m[2] * m[5], a4 = m[1] * m[7] - m[3] * m[5], a5 = m[2] * m[7] - m[3] * m[6];
    float b0 = m[8] * m[13] - m[9] * m[12], b1 = m[8] * m[14] - m[10] * m[12], b2 = m[8] * m[15] - m[11] * m[12];
    float b3 = m[9] * m[14] - m[10] * m[13], b4 = m[9] * m[15] - m[11] * m[13], b5 = m[10] * m[15] - m[11] * m[14];
    float determinant = a0 * b5 - a1 * b4 + a2 * b3 + a3 * b2 - a4 * b1 + a5 * b0;
    // A matrix that can't be inverted, such as a pose with a scale of 0, gives the identity, which
    // callers can't tell from a real result.
    if (determinant == 0) return {};
    float d = 1 / determinant;
    return {{(m[5] * b5 - m[6] * b4 + m[7] * b3) * d, (-m[1] * b5 + m[2] * b4 - m[3] * b3) * d,
             (m[13] * a5 - m[14] * a4 + m[15] * a3) * d, (-m[9] * a5 + m[10] * a4 - m[11] * a3) * d,
             (-m[4] * b5 + m[6] * b2 - m[7] * b1) * d, (m[0] * b5 - m[2] * b2 + m[3] * b1) * d,
             (-m[12] * a5 + m[14] * a2 - m[15] * a1) * d, (m[8] * a5 - m[10] * a2 + m[11] * a1) * d,
             (m[4] * b4 - m[5] * b2 + m[7] * b0) * d, (-m[0] * b4 + m[1] * b2 - m[3] * b0) * d,
             (m[12] * a4 - m[13] * a2 + m[15] * a0) * d, (-m[8] * a4 + m[9] * a2 - m[11] * a0) * d,
             (-m[4] * b3 + m[5] * b1 - m[6] * b0) * d, (m[0] * b3 - m[1] * b1 + m[2] * b0) * d,
             (-m[12] * a3 + m[13] * a1 - m[14] * a0) * d, (m[8] * a3 - m[9] * a1 + m[10] * a0) * d}};
}
Vector3 Project(const Matrix& matrix, Vector3 p)
{
    const float* m = matrix.m;
    // The divisor is w, from the bottom row. For a matrix from Pose it is 1, so the result equals
    // Point.
    return matrix.Point(p) / (m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15]);
}

Box Box::Between(Vector3 min, Vector3 max)
{
    Vector3 center = (min + max) / 2, up = max - center, down = center - min;
    // The center may be rounded, so the larger distance to the two corners is taken. No coordinate
    // of min may exceed that of max, or the extents become negative.
    return {center, {std::max(up.x, down.x), std::max(up.y, down.y), std::max(up.z, down.z)}};
}
bool Box::Contains(Vector3 p) const
{
    return std::abs(p.x - center.x) <= extents.x && std::abs(p.y - center.y) <= extents.y && std::abs(p.z - center.z) <= extents.z;
}
Vector3 Box::ClosestPoint(Vector3 p) const
{
    Vector3 min = Min(), max = Max();
    // A point inside the box is returned as it is, which makes its SquaredDistance 0.
    return {std::clamp(p.x, min.x, max.x), std::clamp(p.y, min.y, max.y), std::clamp(p.z, min.z, max.z)};
}
float Box::SquaredDistance(Vector3 p) const { return SquaredLength(p - ClosestPoint(p)); }
bool Box::Intersects(const Box& o) const
{
    // Boxes that just touch count as intersecting: centers 2 apart with extents of 1 each pass.
    return std::abs(center.x - o.center.x) <= extents.x + o.extents.x && std::abs(center.y - o.center.y) <= extents.y + o.extents.y
        && std::abs(center.z - o.center.z) <= extents.z + o.extents.z;
}
void Box::Encapsulate(Vector3 p)
{
    // A default box is the point at the origin, so enlarging it keeps the origin inside. Start
    // from a first point if that isn't wanted.
    Vector3 min = Min(), max = Max();
    *this = Between({std::min(min.x, p.x), std::min(min.y, p.y), std::min(min.z, p.z)}, {std::max(max.x, p.x), std::max(max.y, p.y), std::max(max.z, p.z)});
}
void Box::Encapsulate(const Box& other) { Encapsulate(other.Min()); Encapsulate(other.Max()); }

}
