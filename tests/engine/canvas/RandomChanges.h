/*
 * Compares a canvas picture that grew by small updates with one written from nothing, after random
 * changes to the windows on it. Round applies changes, runs a frame, takes the visible quads,
 * makes the canvas forget its picture, prepares it again and compares both. All chance comes from
 * one generator, so a seed fixes the sequence, and adding a roll anywhere alters what follows it.
 */
#pragma once
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/letters/Texts.h"
#include "engine/canvas/lists/VirtualGrid.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Plate.h"
#include "engine/window/Fingers.h"
#include <random>

// Changes anything about open windows, and tells whether the picture is still the one that would be drawn from nothing.
class RandomChanges
{
public:
    RandomChanges(engine::Canvas& canvas, std::vector<std::string> windows, unsigned seed) : canvas(canvas), root(canvas.Object()), windows(std::move(windows)), dice(seed) {}

    // Makes up to four changes and runs a frame; every 40 rounds it opens another window. False when the picture isn't what it should be.
    bool Round()
    {
        // True in rounds 0, 40, 80 and so on, so a window is open before the first change.
        if (rounds++ % 40 == 0) Open();
        done.clear();
        // Roll(4) gives 0 to 3 and the loop includes 0, which makes one to four changes. The 22
        // must match the number of cases in Change.
        for (int n = Roll(4); n >= 0; n--) Change(Roll(22));
        engine::RunFrame(1 / 60.f);
        canvas.Prepare();                        // destroyed objects went at the end of the last frame
        std::vector<engine::QuadVertex> before = Seen();
        // Has to stand between the two copies; without it the same vertices would be compared with
        // themselves.
        canvas.Forget();
        canvas.Prepare();
        std::vector<engine::QuadVertex> now = Seen();
        quads += now.size() / 4;
        static_assert(sizeof(engine::QuadVertex) == 16, "compared as bytes");
        // Empty vectors may have null data, which memcmp must not be given, so they are settled
        // before it.
        return before.size() == now.size() && (now.empty() || !std::memcmp(before.data(), now.data(), now.size() * sizeof(engine::QuadVertex)));
    }
    std::string done;                            // what the last round changed
    size_t quads = 0;                            // that were compared in all rounds

private:
    // A remainder of mt19937 is the same with every standard library, which the std distributions
    // don't promise. The number of sides must be above 0.
    int Roll(int sides) { return int(dice() % unsigned(sides)); }
    engine::Vector2 Point() { return {float(Roll(1280)), float(Roll(720))}; }
    // Gives null when there is none of the type, so callers check before use.
    template<class T> T* Any()
    {
        std::vector<engine::Ref<T>> all = engine::FindAll<T>();
        return all.empty() ? nullptr : all[size_t(Roll(int(all.size())))].Get();
    }
    // Leaves out quads without alpha and those whose opposite corners coincide. They draw nothing,
    // so the two pictures may differ in them.
    std::vector<engine::QuadVertex> Seen() const
    {
        std::vector<engine::QuadVertex> seen;
        const std::vector<engine::QuadVertex>& all = canvas.Picture().vertices;
        for (size_t i = 0; i < all.size(); i += 4)
            if (all[i].color >> 24 && (all[i].x != all[i + 2].x || all[i].y != all[i + 2].y)) seen.insert(seen.end(), &all[i], &all[i] + 4);
        return seen;
    }
    // Destroys the oldest children until one is left, so that a new window comes beside an earlier
    // one. The loop relies on DestroyNow taking the child out of the list at once.
    void Open()
    {
        while (root.Children().size() > 1) engine::DestroyNow(*root.Children()[0]);
        root.SetActive(true);
        engine::CopyTree(*engine::LoadTemplate(windows[size_t(Roll(int(windows.size())))]), &root, nullptr, nullptr);
    }
    // Half of the touches move, and about one in five is lost instead of lifted, which widgets
    // have to handle as well.
    void Touch(engine::Vector2 from, engine::Vector2 to)
    {
        engine::FingerDown(0, from);
        engine::RunFrame(1 / 60.f);
        if (Roll(2)) engine::FingerMoved(0, to), engine::RunFrame(1 / 60.f);
        if (Roll(5)) engine::FingerUp(0);
        else engine::FingerLost(0);
    }
    void Change(int what);

    engine::Canvas& canvas;
    engine::SceneObject& root;
    std::vector<std::string> windows;
    std::mt19937 dice;
    int rounds = 0;
};

// Picks one Rect for the changes that need it, and never the canvas object itself. The number is
// noted even if nothing of the wanted kind exists, so done may name changes that had no effect.
inline void RandomChanges::Change(int what)
{
    using namespace engine;
    // An empty text, digits, words that can wrap, one long word that has no space, and a text with
    // tags.
    static constexpr const char* texts[] = {"", "7", "1234", "a long line of words", "Eisenspitzhackenstiel", "<sword> 16 <good-text>of</> 20"};
    done += std::to_string(what) + " ";
    Rect* rect = Any<Rect>();
    if (!rect || &rect->Object() == &root) return;
    switch (what)
    {
    case 0: case 1: case 2: case 3: if (auto* label = Any<Label>()) label->SetText(texts[Roll(6)]); break;
    case 4: if (auto* plate = Any<Plate>()) plate->SetFill({float(Roll(2)), 0, 0, float(Roll(2))}); break;
    case 5: case 6: rect->Object().SetActive(false); break;
    // Loops over a copy, so a child that alters the list when it wakes can't upset the loop.
    case 7: case 8: for (SceneObject* child : std::vector(rect->Object().Children())) child->SetActive(true); break;
    // Widths of 1024, 1324 or 1624 with heights of 720 or 768.
    case 9: Canvas::SetScreen(1024 + Roll(3) * 300, 720 + Roll(2) * 48); break;
    case 10: if (auto* image = Any<Image>()) image->SetSprite(SpriteOf(Roll(2) ? "item/axe" : "")); break;
    case 11: rect->SetOpacity(Roll(2) ? 1 : 0.5f); break;
    case 12: if (auto* list = Any<VirtualGrid>()) list->ScrollBy(float(Roll(200) - 100)); break;
    case 13: rect->SetScale(Roll(2) ? 1 : 0.8f), rect->SetAngle(Roll(3) ? 0 : 30); break;
    case 14: rect->Change().grow = float(Roll(2)), rect->Change().pad.left = float(Roll(20)); break;
    case 15: rect->SetOrder(Roll(3)); break;
    case 16: case 17: Touch(Point(), Point()); break;
    case 18: if (auto* gauge = Any<Gauge>()) gauge->SetFill(float(Roll(5)) / 4); break;
    case 19: ReadTexts(Roll(2) ? "/playground/texts/en" : "/playground/texts/de"); break;
    // An object must not move beneath its own descendant, or the tree would become a ring.
    case 20: if (Rect* other = Any<Rect>(); other && !other->Object().IsPartOf(rect->Object())) rect->Object().SetParent(&other->Object()); break;
    case 21: rect->SetContentShift({0, float(Roll(9))}), rect->SetContentScale(Roll(3) ? 1 : 1.5f); break;
    }
}
