#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/picture/Quads.h"

// The interface: windows, buttons, lists. Content files describe it; content/widgets.json has the parts that they are made of.
// Sizes and positions are in units: a canvas is at least 1280 units wide and 720 high, and fits the screen in one of them. Positions count from the upper left
// corner, y pointing down.
namespace engine {

// Stands on the root object of an interface. Each frame, it lays out and draws again only what has changed.
class Canvas : public Component
{
public:
    // Sets the size of the screen in pixels, for all canvases. It can change at any time.
    static void SetScreen(int width, int height);
    static Vector2 Screen();
    // The size of the screen in units, and how many pixels a unit has.
    static Vector2 Units();
    static float PixelsPerUnit();

    // The size of this canvas in units.
    Vector2 Size() const { return size; }
    // Pixels per unit.
    float Scale() const { return scale; }
    // Canvases with a higher order lie over others, and get touches first.
    int Order() const { return _order; }
    void SetOrder(int value);
    Vector2 FromScreen(Vector2 pixel) const { return pixel / scale; }

    // Lays out and draws what has changed. Each frame does it after LateUpdate; call it to read sizes and positions that are right before that. False when nothing
    // has changed.
    bool Prepare();
    // The quads that are drawn.
    const Quads& Picture() const { return *quads; }

    // For tests of windows in each language: descriptions of broken words, and of texts and widgets that are larger than their places.
    std::vector<std::string> Misfits();

    // For tests: makes the next Prepare lay out and draw everything, not only what has changed.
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
    std::vector<LifeMark> islands;               // widgets of a fixed size, which are laid out without the rest
    bool rewrite = true, layout = true, preparing = false;
    uint32_t writesFrom = 0;                     // where the quads in `scratch` go
    int wholeWrites = 0, atlasAge = -1;
};

// The widgets on all canvases that take touches at this point of the screen, the topmost first. When there is no button,
// one that the point only just misses counts, too.
std::vector<Rect*> WidgetsUnder(Vector2 pixel);

// A widget that follows something in the world. Follow is called once a frame, when all cameras have moved and before canvases are drawn, so that it doesn't lag
// behind.
struct IStandsOverWorld { virtual void Follow() = 0; protected: ~IStandsOverWorld() = default; };

// A component that adapts to the size of its widget, such as a long list, which makes as many cells as it shows. Fit is called after each layout.
struct IFitsItself { virtual void Fit() = 0; protected: ~IFitsItself() = default; };

}
