#pragma once
#include "engine/picture/Texture.h"
#include <memory>

namespace engine {

class Camera;
class Drawer;

// The window of the game, or on a machine without a screen a surface in memory. There can only be one. While it exists,
// each frame draws what the cameras see, unless nothing has changed since the last picture.
class Display
{
public:
    struct Wish
    {
        int width = 1280, height = 720;
        bool offscreen = false;
        std::string title = "Bunker";
        bool fullscreen = false;
        int shadows = 0;                 // width and height of the shadow map in texels; 0: by the quality of the picture
    };
    // Throws the message of the system when there are no graphics.
    explicit Display(const Wish& wish);
    ~Display();
    Display(const Display&) = delete;
    Display& operator=(const Display&) = delete;

    void SetIcon(Texture& picture);
    // Sets the size of the window, in points.
    void SetSize(int width, int height);
    // Passes on the events of the system: touches, keys, the size of the window, the focus. False when the window was closed.
    bool HandleEvents();
    // Draws and shows a picture. False when nothing has changed since the last one, so that nothing was drawn.
    bool Draw();
    // What the player sees now.
    std::shared_ptr<Texture> Picture();
    // What a camera sees, in that size, without the interface.
    std::shared_ptr<Texture> Picture(Camera& camera, int width, int height);
    // Sends everything to the graphics card again, for when the system has taken the graphics context away.
    void Restore();

    int PicturesDrawn() const { return drawn; }
    // Draw calls and triangles of the last picture, including those for shadows.
    int DrawCalls() const;
    int Triangles() const;
    // The display that exists now, or a null pointer.
    static Display* Current();

private:
    struct System;
    std::unique_ptr<System> system;
    std::unique_ptr<Drawer> drawer;
    int drawn = 0;
    uint32_t seenChanges = 0;
    bool moved = true, closed = false;   // moved: the next picture has to be drawn, even when nothing changes until then
    int shadows;

    int ShadowSize() const;

    void* Window();
    void PrepareLater(bool covered);
    void DrawAll(int width, int height, unsigned target);
    void DrawTargets();
};

}
