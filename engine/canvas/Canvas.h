#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/picture/Quads.h"

// Windows, buttons, lists: what a player reads and touches. A canvas is 720 units high, or 1280 wide on narrower screens;
// its points count from the upper left corner, y down. Content describes windows (see content/widgets.json for the kit).
namespace engine {

// The root of everything flat on the screen. Only what changed is laid out and written again.
class Canvas : public Component
{
public:
    // Pixels of the screen, for all canvases; also while windows are open.
    static void SetScreen(int width, int height);
    static Vector2 Screen();
    // The same for all canvases of that screen: its size in units, and how many pixels one unit has.
    static Vector2 Units();
    static float PixelsPerUnit();

    // In units.
    Vector2 Size() const { return size; }
    // Pixels a unit.
    float Scale() const { return scale; }
    // Among canvases, higher ones are drawn and touched first.
    int Order() const { return _order; }
    void SetOrder(int value);
    Vector2 FromScreen(Vector2 pixel) const { return pixel / scale; }

    // Lays out and writes what changed, so that places are right at once; false when the picture stays the same.
    // The frame does it by itself after all late updates.
    bool Prepare();
    // What is seen, for tests and pictures.
    const Quads& Picture() const { return *quads; }

    // Words that were broken, texts and parts that stick out of their places: a test asks for each window in each language.
    std::vector<std::string> Misfits();

    // All of it is laid out and written anew, so that a test can compare.
    void Forget();
    int WholeWrites() const { return wholeWrites; }

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    int _order = 0;

    friend class Rect;
    friend std::vector<Rect*> WidgetsUnder(Vector2 pixel);
    void Resize();
    void Rewrite() { rewrite = true; }
    void LayOutAgain() { layout = true; }
    void LayOut(Rect& root);
    void WriteChanged();
    void WriteAll(Rect& root);
    bool Covers(Rect& rect);
    void Write(Rect& rect, const Pen& above, Painter& to);
    bool WriteAgain(Rect& rect);
    struct Found { std::vector<Rect*> all; Rect* nearly = nullptr; float miss = 1000; };
    void Find(Rect& rect, Vector2 pixel, Found& found);

    std::unique_ptr<Quads> quads;
    std::vector<QuadVertex> scratch;
    Vector2 size;
    float scale = 1;
    std::vector<LifeMark> redrawn;
    std::vector<LifeMark> islands;               // to lay out alone: their size doesn't depend on what lies in them
    bool rewrite = true, layout = true, preparing = false;
    uint32_t writesFrom = 0;                     // where the scratch goes
    int wholeWrites = 0, atlasAge = -1;
};

// Everything that takes touches at a point of the screen, on all canvases, the topmost first.
std::vector<Rect*> WidgetsUnder(Vector2 pixel);

// Stands over something in the world. Asked once a frame, when all cameras have moved and before canvases are written: it doesn't tremble.
struct IStandsOverWorld { virtual void Follow() = 0; protected: ~IStandsOverWorld() = default; };

// A component that makes parts for its own size, such as a long list; asked after each layout.
struct IFitsItself { virtual void Fit() = 0; protected: ~IFitsItself() = default; };

}
