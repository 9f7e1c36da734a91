#pragma once
#include "engine/picture/Texture.h"
#include <memory>

namespace engine {

class Camera;
class Drawer;

// Where pictures are seen: a window, or on a machine without a screen a surface in memory. One at a time.
// While it lives, each frame draws what the cameras see, unless nothing has changed since the last picture.
class Display
{
public:
    struct Wish
    {
        int width = 1280, height = 720;
        bool offscreen = false;
        std::string title = "Bunker";
        bool fullscreen = false;
        int shadows = 0;                 // texels along the side of the shadow's map; 0: as the picture's quality has it
    };
    // Throws what the system says when it has no graphics.
    explicit Display(const Wish& wish);
    ~Display();
    Display(const Display&) = delete;
    Display& operator=(const Display&) = delete;

    // The window's own little picture. Nothing happens without a window.
    void SetIcon(Texture& picture);
    // Of its window, in points.
    void SetSize(int width, int height);
    // Hands on what the player and the system did: touches, keys, size, focus. False once the window was closed.
    bool HandleEvents();
    // Draws and shows a picture. False when the last one still holds, so that nothing was drawn.
    bool Draw();
    // What a player sees now.
    std::shared_ptr<Texture> Picture();
    // What a camera sees, as wide and high as told, without the interface.
    std::shared_ptr<Texture> Picture(Camera& camera, int width, int height);
    // Makes everything on the graphics card again, as after a phone has taken it away.
    void Restore();

    int PicturesDrawn() const { return drawn; }
    // Of the last picture: calls that drew something, and their triangles, those for the shadow included.
    int DrawCalls() const;
    int Triangles() const;
    // The one that lives, or none.
    static Display* Current();

private:
    struct System;
    std::unique_ptr<System> system;
    std::unique_ptr<Drawer> drawer;
    int drawn = 0;
    uint32_t seenChanges = 0;
    bool moved = true, closed = false;
    int shadows;

    int ShadowSize() const;

    void* Window();
    void PrepareLater(bool covered);
    void DrawAll(int width, int height, unsigned target);
    void DrawTargets();
};

}
