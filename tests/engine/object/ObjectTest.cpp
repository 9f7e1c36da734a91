/*
 * Checks the life of scene objects and how they are read from text. Probe writes each callback
 * into one shared list, and Seen joins and empties it, so an expectation covers just the calls
 * since the last one. Created and Enabled come within the call that wakes an object, Started only
 * with the next frame. The Content tests load text with slips in it and look for the right words
 * in the captured log.
 */
#include "engine/Engine.h"
#include <gtest/gtest.h>

using namespace engine;

class Probe : public Component
{
public:
    static inline std::vector<std::string> seen;
    void Created() override { Say("created"); }
    void Enabled() override { Say("enabled"); }
    void Started() override { Say("started"); }
    void Disabled() override { Say("disabled"); }
    void Destroyed() override { Say("destroyed"); }
    Ref<Probe> _friend;
    std::vector<std::string> _words;
    void Say(const char* what) { seen.push_back(Object().Name() + " " + what); }
};
COMPONENT(Probe, _friend, _words)

static std::string Seen()
{
    std::string all;
    // The exchange empties the list and hands over the old one, which lives until the loop is
    // done.
    for (const std::string& s : std::exchange(Probe::seen, {})) all += (all.empty() ? "" : ", ") + s;
    return all;
}

TEST(Object, CopyIsAliveWhenTheCallReturns)
{
    Probe::seen.clear();
    // The object c is not active, so it is missing from what is seen until it is woken.
    SceneObject* root = LoadObjectsFrom(R"({ "name": "a", "Probe": { "_friend": "b" }, "children": [ { "name": "b", "Probe": { "_words": ["x"] } }, { "name": "c", "active": false, "Probe": {} } ] })", "test");
    // All are created before the first is enabled, so in Enabled one may already use the others.
    EXPECT_EQ(Seen(), "a created, b created, a enabled, b enabled");
    // Copying a component copies its whole object with everything below, and returns the matching
    // component of the copy.
    Ref<Probe> copy = Copy(root->Get<Probe>());
    EXPECT_EQ(Seen(), "a created, b created, a enabled, b enabled");
    // A reference within the copied tree points to the copy's own b, not to the original's.
    EXPECT_EQ(copy->_friend.Object().Parent(), &copy.Object());
    EXPECT_EQ(copy->_friend->_words.at(0), "x");
    copy.Object().FindPart("c")->SetActive(true);
    EXPECT_EQ(Seen(), "c created, c enabled");
    DestroyNow(copy.Object());
    EXPECT_FALSE(copy);
    // All are disabled before the first is destroyed. None was started, as no frame has run.
    EXPECT_EQ(Seen(), "a disabled, b disabled, c disabled, a destroyed, b destroyed, c destroyed");
    RunFrame(0.02f);
    // Only the original is left to start; the copy died before its first frame.
    EXPECT_EQ(Seen(), "a started, b started");
    DestroyNow(*root);
    Seen();
}

TEST(Object, NothingUnderAHiddenOneIsAlive)
{
    Probe::seen.clear();
    SceneObject* root = LoadObjectsFrom(R"({ "name": "a", "Probe": {}, "children": [
        { "name": "b", "Probe": {}, "children": [ { "name": "c", "Probe": {} } ], "active": false } ] })", "test");
    RunFrame(0.02f);
    EXPECT_EQ(Seen(), "a created, a enabled, a started");
    // Wakes b with c below it, in the same order as a fresh tree: first all created, then all
    // enabled.
    root->FindPart("b")->SetActive(true);
    EXPECT_EQ(Seen(), "b created, c created, b enabled, c enabled");
    DestroyNow(*root);
    Seen();
}

namespace {

// Lets nobody go.
class Jealous : public Component
{
public:
    Ref<SceneObject> child;
    // Runs while the child is being moved, so SetParent has to cope with its object dying halfway.
    void PartsChanged() override { if (child && child->Parent() != &Object()) DestroyNow(*child); }
};
COMPONENT(Jealous)

}

TEST(Object, MayDieWhileItMovesToAnotherParent)
{
    SceneObject &home = Create("home"), &away = Create("away");
    Ref<SceneObject> child = Create("child", &home);
    home.Add<Jealous>().child = child;
    child->SetParent(&away);
    EXPECT_FALSE(child);
    EXPECT_TRUE(away.Children().empty());
    DestroyNow(home);
    DestroyNow(away);
    RunFrame(0);
}

TEST(Object, WorldPoseFollowsTheParent)
{
    SceneObject& a = Create("a");
    SceneObject& b = Create("b", &a);
    b.SetLocalPosition({0, 0, 2});
    a.SetAngles({0, 90, 0});
    // A quarter turn about the y axis carries the child from 2 m along z to 2 m along x.
    EXPECT_EQ(b.Position(), Vector3(2, 0, 0));
    b.ClearMoved();
    a.SetPosition({1, 0, 0});
    // The child itself wasn't touched: moving a parent counts as moving what is below it.
    EXPECT_TRUE(b.HasMoved());
    b.SetParent(nullptr);
    // Leaving the parent keeps the place in the world, 1 + 2 = 3, and the local position changes
    // to match.
    EXPECT_EQ(b.Position(), Vector3(3, 0, 0));
    EXPECT_EQ(b.LocalPosition(), Vector3(3, 0, 0));
    DestroyNow(a);
    DestroyNow(b);
}

TEST(Content, SettingsMayStandBeforeThePartsThatAReferenceNames)
{
    LogCapture log;
    // The reference names b before b has been read, so references can only be filled in once the
    // whole tree stands.
    SceneObject* root = LoadObjectsFrom(R"({ "name": "a", "Probe": { "_friend": "b" }, "Animator": { "_machine": "/machines/lid" }, "children": [ { "name": "b", "Probe": {} } ] })", "test");
    EXPECT_TRUE(root->Get<Probe>()->_friend);
    EXPECT_TRUE(log.Lines().empty());
    DestroyNow(*root);
}

TEST(Content, WhatIsWrongInOnePartLeavesTheOthersWhole)
{
    LogCapture log;
    SceneObject* root = LoadObjectsFrom(R"({ "name": "Camp", "parts": { "chest": { "position": [1, 0, 2], "children": [ { "name": "Lid" } ] } }, "children": [
        { "like": "chest", "name": "Chest", "position": { "x": 1 }, "children": [ { "name": 5 }, 7, { "name": "Lid", "Probe": {} } ] }, { "name": "Fire", "Probe": { "_friend": "../Chest/Lid" } } ] })", "/camp");
    EXPECT_TRUE(log.Has("name: text expected"));
    EXPECT_TRUE(log.Has("an object expected"));
    EXPECT_TRUE(log.Has("three numbers expected"));
    ASSERT_TRUE(root);
    // The reference leads to the Lid that stands right after two wrong entries: it was still made.
    EXPECT_TRUE(root->FindPart("Fire")->Get<Probe>()->_friend);
    DestroyNow(*root);
    EXPECT_THROW(LoadObjectsFrom(R"({ "name": "Late" })", "/late", root), std::runtime_error);
    root = LoadObjectsFrom(R"({ "like": "/camp", "name": "Next", "parts": "chest", "Probe": { "_friend": "." } })", "/next");
    EXPECT_TRUE(log.Has("its parts stand in"));
    // A single dot names the object itself.
    EXPECT_TRUE(root->Get<Probe>()->_friend);
    DestroyNow(*root);
}

TEST(Content, SlipsAreNamed)
{
    LogCapture log;
    SceneObject* root = LoadObjectsFrom(R"({ "name": "Camp", "children": [ { "name": "Chest", "Probe": { "_wrods": [] } } ] })", "/camp");
    // The message leads from the file through the object and component to the key, and offers the
    // nearest known name.
    EXPECT_TRUE(log.Has(R"(content/camp.json: Camp/Chest: Probe."_wrods" is not known; did you mean "_words"?)")) << (log.Lines().empty() ? "" : log.Lines()[0]);
    DestroyNow(*root);
}
