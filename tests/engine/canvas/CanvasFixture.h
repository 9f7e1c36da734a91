/*
 * Gives canvas tests a fresh canvas, and helpers that load widgets from text and touch them. SetUp
 * loads the canvas, and a test then calls Load, Tap or Drag, which run frames themselves so that
 * the results can be read at once. Calls made directly on the engine need a Step of their own
 * where a frame matters.
 */
#pragma once
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/letters/Texts.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/window/Fingers.h"
#include "tests/engine/canvas/Drawn.h"
#include <gtest/gtest.h>

// An empty canvas of 1280 x 720, and a finger.
class CanvasFixture : public testing::Test
{
protected:
    void SetUp() override
    {
        engine::Canvas::SetScreen(1280, 720);
        engine::ReadTexts("/playground/texts/en");
        root = engine::LoadObjectsFrom(R"({ "name": "Canvas", "canvas": true, "Canvas": {} })", "canvas");
        canvas = engine::Part<engine::Canvas>(*root);
    }
    void TearDown() override
    {
        // Fingers go first, so that none stays down into the next test.
        engine::AllFingersLost();
        engine::DestroyNow(*root);
        Step();
    }
    // Zero frames run nothing; the number must not be negative, as the loop ends at zero.
    void Step(int frames = 1) { while (frames--) engine::RunFrame(1 / 60.f); }
    engine::SceneObject& Load(const std::string& text)
    {
        engine::SceneObject* made = engine::LoadObjectsFrom(text, "/test", root);
        Step();
        return *made;
    }
    static engine::Vector2 At(std::string_view name) { return TouchPoint(engine::FindWidget(name)); }
    void Tap(engine::Vector2 at)
    {
        engine::FingerDown(0, at);
        Step();
        engine::FingerUp(0);
        Step();
    }
    void Tap(std::string_view name) { Tap(At(name)); }
    void Drag(engine::Vector2 from, engine::Vector2 to, int finger = 0)
    {
        engine::FingerDown(finger, from);
        // Five moves with a frame after each: from y 500 to 300 the finger passes 460, 420, 380,
        // 340 and 300. Lists see a speed this way and can glide on.
        for (int i = 1; i <= 5; i++, Step()) engine::FingerMoved(finger, from + (to - from) * (float(i) / 5));
        engine::FingerUp(finger);
        Step();
    }
    void Drag(std::string_view from, std::string_view to) { Vector2 a = At(from), b = engine::FindWidget(to).area.Middle(); Drag(a, b); }

    using Vector2 = engine::Vector2;
    engine::SceneObject* root = nullptr;
    engine::Canvas* canvas = nullptr;
};
