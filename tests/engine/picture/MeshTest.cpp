/*
 * Checks that normals stay upright and outward when meshes are built and joined, that a mesh comes
 * back from its file as it was written, and that a texture tells which rows have changed since a
 * known version. Triangle() supplies the mesh that the mesh tests begin with; the file test then
 * spoils its own file step by step.
 */
#include "engine/base/Log.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/Texture.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

using namespace engine;

static Mesh Triangle()
{
    Mesh mesh;
    mesh.vertices = {{0, 0, 0}, {0, 0, 1}, {1, 0, 0}};
    mesh.parts = {{0, 1, 2}};
    mesh.RecalculateNormals();
    mesh.RecalculateBounds();
    return mesh;
}

TEST(Mesh, NormalsPointToWhereTheCornersRunClockwise)
{
    for (Vector3 normal : Triangle().normals) EXPECT_EQ(normal, (Vector3{0, 1, 0}));
}

TEST(Mesh, AppendKeepsNormalsUprightAndOutward)
{
    Mesh both = Triangle();
    both.colors = {{1, 0, 0}, {1, 0, 0}, {1, 0, 0}};
    // The scale of -1 mirrors and that of 3 stretches, so normals must be kept right and of length
    // 1. The triangle lies at y = 0 and is lifted to 2, the top of the joined bounds.
    both.Append(Triangle(), Pose({0, 2, 0}, Rotation(0, 90, 0), {-1, 1, 3}));
    EXPECT_EQ(both.TriangleCount(), 2u);
    EXPECT_EQ(both.colors.size(), 6u);                   // filled up with white
    EXPECT_EQ(both.colors[5], Color{});
    auto corners = both.parts[0];
    Vector3 a = both.vertices[corners[3]], face = Cross(both.vertices[corners[4]] - a, both.vertices[corners[5]] - a);
    EXPECT_EQ(Normalized(face), both.normals[3]);        // a mirroring matrix turns the triangles round
    EXPECT_EQ(both.bounds.Max().y, 2);
}

TEST(Mesh, WhatIsWrittenReadsBackAndBrokenFilesAreRefused)
{
    Mesh mesh = Triangle();
    mesh.colors = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
    mesh.finish = {{10, 20, 30}, {}, {}};
    mesh.bones = {0, 1, 1};
    mesh.skeleton = {{"hips", -1, {}}, {"arm.l", 0, Pose({1, 2, 3}, {})}};
    std::string file = testing::TempDir() + "mesh-test.mesh";
    ASSERT_TRUE(WriteMesh(mesh, file));
    auto read = ReadMesh(file);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->vertices, mesh.vertices);
    EXPECT_EQ(read->colors, mesh.colors);
    EXPECT_EQ(read->finish, mesh.finish);
    EXPECT_EQ(read->parts, mesh.parts);
    EXPECT_EQ(read->bones, mesh.bones);
    EXPECT_EQ(read->FindBone("arm.l"), 1);
    EXPECT_EQ(read->skeleton[1].bind.Position(), (Vector3{1, 2, 3}));

    LogCapture log;
    for (size_t cut : {4, 60, 130, 200})
    {
        // The cuts add up, as the file stays shortened: 2, 32, 97 and at last 197 bytes are gone.
        std::filesystem::resize_file(file, std::filesystem::file_size(file) - cut / 2);
        EXPECT_FALSE(ReadMesh(file));
    }
    // Writing accepts a mesh without parts; it is the reading that refuses it.
    mesh.parts.clear();
    ASSERT_TRUE(WriteMesh(mesh, file));
    EXPECT_FALSE(ReadMesh(file)) << "every renderer counts on a first part";
    std::filesystem::remove(file);
}

TEST(Texture, SendsOnlyTheRowsThatChanged)
{
    Texture texture(4, 10);
    int from, to;
    texture.TakeChangedRows(0, from, to);
    EXPECT_EQ(to - from, 10);
    uint32_t known = texture.Version();
    texture.Set(1, 3, {1, 0, 0});
    texture.Set(9, 3, {1, 0, 0});                        // outside: nothing
    texture.ChangedRows(3, 4);
    // A single range comes back: 3 to 4 and 6 to 7, the ends not included, become 3 to 7, so rows
    // 4 and 5 come along.
    texture.ChangedRows(6, 7);
    texture.TakeChangedRows(known, from, to);
    EXPECT_EQ(from, 3);
    EXPECT_EQ(to, 7);
    EXPECT_EQ(texture.Get(1, 3), (Color{1, 0, 0}));
    known = texture.Version();
    texture.ChangedRows(3, 4);
    texture.Changed();                                   // anything may have changed
    texture.TakeChangedRows(known, from, to);
    EXPECT_EQ(to - from, 10);
}
