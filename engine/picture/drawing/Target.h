#pragma once

namespace engine {

// A picture on the graphics card that is no window: with smooth edges, and a plain copy to read from.
class Target
{
public:
    Target() = default;
    ~Target() { Free(); }
    Target(const Target&) = delete;
    Target& operator=(const Target&) = delete;

    // Makes it that large; nothing happens when it is already.
    void Fit(int newWidth, int newHeight);
    // The frame buffer to draw into.
    unsigned Name() const { return smooth; }
    // What was drawn, as a texture.
    unsigned Finished();
    // Into a texture of the same size.
    void CopyTo(unsigned texture);
    void BindForReading();
    void Free();

private:
    int width = 0, height = 0;
    unsigned smooth = 0, smoothColor = 0, depth = 0, plain = 0, plainColor = 0;
    void Settle();
};

}
