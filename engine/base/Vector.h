#pragma once
#include <cmath>

// Points, directions, rotations and matrices. x points to the right, y up, z forward (left-handed). Angles are in degrees.
namespace engine {

inline constexpr float Pi = 3.14159265358979f;
inline constexpr float ToRadians = Pi / 180, ToDegrees = 180 / Pi;

struct Vector2
{
    float x = 0, y = 0;

    Vector2& operator+=(Vector2 b) { x += b.x; y += b.y; return *this; }
    Vector2& operator-=(Vector2 b) { x -= b.x; y -= b.y; return *this; }
    Vector2& operator*=(float f) { x *= f; y *= f; return *this; }
    friend Vector2 operator+(Vector2 a, Vector2 b) { return a += b; }
    friend Vector2 operator-(Vector2 a, Vector2 b) { return a -= b; }
    friend Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
    friend Vector2 operator*(Vector2 a, float f) { return a *= f; }
    friend Vector2 operator*(float f, Vector2 a) { return a *= f; }
    friend Vector2 operator/(Vector2 a, float f) { return {a.x / f, a.y / f}; }
    // Whether they are less than 0.00001 apart.
    friend bool operator==(Vector2 a, Vector2 b) { a -= b; return a.x * a.x + a.y * a.y < 1e-10f; }
};

struct Vector3
{
    float x = 0, y = 0, z = 0;

    Vector3& operator+=(Vector3 b) { x += b.x; y += b.y; z += b.z; return *this; }
    Vector3& operator-=(Vector3 b) { x -= b.x; y -= b.y; z -= b.z; return *this; }
    Vector3& operator*=(float f) { x *= f; y *= f; z *= f; return *this; }
    friend Vector3 operator+(Vector3 a, Vector3 b) { return a += b; }
    friend Vector3 operator-(Vector3 a, Vector3 b) { return a -= b; }
    friend Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
    friend Vector3 operator*(Vector3 a, float f) { return a *= f; }
    friend Vector3 operator*(float f, Vector3 a) { return a *= f; }
    friend Vector3 operator/(Vector3 a, float f) { return {a.x / f, a.y / f, a.z / f}; }
    // Whether they are less than 0.00001 apart.
    friend bool operator==(Vector3 a, Vector3 b) { a -= b; return a.x * a.x + a.y * a.y + a.z * a.z < 1e-10f; }
};

inline constexpr float Clamp01(float share) { return share < 0 ? 0 : share > 1 ? 1 : share; }
// These clamp the share to 0…1.
inline float Lerp(float a, float b, float share) { return a + (b - a) * Clamp01(share); }
inline Vector2 Lerp(Vector2 a, Vector2 b, float share) { return a + (b - a) * Clamp01(share); }
inline Vector3 Lerp(Vector3 a, Vector3 b, float share) { return a + (b - a) * Clamp01(share); }

inline float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vector3 Cross(Vector3 a, Vector3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline Vector3 Scale(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
inline float SquaredLength(Vector2 v) { return Dot(v, v); }
inline float SquaredLength(Vector3 v) { return Dot(v, v); }
inline float Length(Vector2 v) { return std::sqrt(Dot(v, v)); }
inline float Length(Vector3 v) { return std::sqrt(Dot(v, v)); }
inline float Distance(Vector2 a, Vector2 b) { return Length(a - b); }
inline float Distance(Vector3 a, Vector3 b) { return Length(a - b); }
// The same direction with length 1; zero when the vector is too short to have one (at most 1e-5).
inline Vector2 Normalized(Vector2 v) { float l = Length(v); return l > 1e-5f ? v / l : Vector2{}; }
inline Vector3 Normalized(Vector3 v) { float l = Length(v); return l > 1e-5f ? v / l : Vector3{}; }
// Goes from one point towards another, at most that far.
Vector3 MoveTowards(Vector3 from, Vector3 to, float step);
float MoveTowards(float from, float to, float step);
// The angle between two directions, 0…180; 0 when one of them is zero.
float Angle(Vector3 a, Vector3 b);
// The same, but negative when one turns anticlockwise from a to b, seen from the tip of the axis.
float SignedAngle(Vector3 a, Vector3 b, Vector3 axis);
Vector3 ClampLength(Vector3 v, float longest);

// A rotation.
struct Quaternion
{
    float x = 0, y = 0, z = 0, w = 1;

    friend Quaternion operator*(Quaternion a, Quaternion b) // first b, then a
    {
        return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
                a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
    }
    friend Vector3 operator*(Quaternion q, Vector3 v)
    {
        Vector3 axis{q.x, q.y, q.z}, t = 2 * Cross(axis, v);
        return v + q.w * t + Cross(axis, t);
    }
    friend bool operator==(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w > 1 - 1e-6f; }
};
inline Quaternion Inverse(Quaternion q) { return {-q.x, -q.y, -q.z, q.w}; }
Quaternion Normalized(Quaternion q);
// Rotates about z, then x, then y. An angle of +90 about y turns forward (+z) to the right (+x).
Quaternion Rotation(float x, float y, float z);
inline Quaternion Rotation(Vector3 angles) { return Rotation(angles.x, angles.y, angles.z); }
Quaternion RotationAbout(Vector3 axis, float degrees);
// The rotation that turns +z to `forward`, and +y as near to `up` as possible. No rotation when `forward` is zero.
Quaternion LookRotation(Vector3 forward, Vector3 up = {0, 1, 0});
// The rotation that turns the axes to these directions, which must have length 1 and be at right angles to each other.
Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z);
// The shortest rotation from one direction to the other. For opposite ones it takes any of them.
Quaternion FromTo(Vector3 from, Vector3 to);
// The angles that Rotation() takes, each in 0 ≤ a < 360.
Vector3 Angles(Quaternion q);
float Angle(Quaternion a, Quaternion b);
Quaternion Slerp(Quaternion a, Quaternion b, float share);
Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees);

// Stored column by column: m[12], m[13], m[14] is the position.
struct Matrix
{
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    // Transforms a point: scales, rotates and moves it.
    Vector3 Point(Vector3 p) const
    {
        return {m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12], m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13],
                m[2] * p.x + m[6] * p.y + m[10] * p.z + m[14]};
    }
    // Transforms a direction: scales and rotates it, but doesn't move it.
    Vector3 Direction(Vector3 d) const
    {
        return {m[0] * d.x + m[4] * d.y + m[8] * d.z, m[1] * d.x + m[5] * d.y + m[9] * d.z, m[2] * d.x + m[6] * d.y + m[10] * d.z};
    }
    Vector3 Position() const { return {m[12], m[13], m[14]}; }
    friend Matrix operator*(const Matrix& a, const Matrix& b); // first b, then a
};
Matrix Pose(Vector3 position, Quaternion rotation, Vector3 scale = {1, 1, 1});
Matrix Inverse(const Matrix& matrix);
// Transforms a point by a projection, with the division by w.
Vector3 Project(const Matrix& matrix, Vector3 point);

// A box whose sides are parallel to the axes. `extents` is half its size.
struct Box
{
    Vector3 center, extents;

    Vector3 Min() const { return center - extents; }
    Vector3 Max() const { return center + extents; }
    Vector3 Size() const { return extents * 2; }
    bool Contains(Vector3 p) const;
    float SquaredDistance(Vector3 p) const;
    Vector3 ClosestPoint(Vector3 p) const;
    bool Intersects(const Box& other) const;
    // Enlarges the box so that it contains the point.
    void Encapsulate(Vector3 p);
    void Encapsulate(const Box& other);
    // The box between two opposite corners, which it contains in spite of rounding.
    static Box Between(Vector3 min, Vector3 max);
};

struct Ray
{
    Vector3 origin, direction;
    Vector3 At(float distance) const { return origin + direction * distance; }
};

}
