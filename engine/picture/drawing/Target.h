#pragma once

namespace engine {

// A picture on the graphics card that isn't the window: a frame buffer with antialiasing, and a plain texture with the result.
class Target
{
public:
    Target() = default;
    ~Target() { Free(); }
    Target(const Target&) = delete;
    Target& operator=(const Target&) = delete;

    // Gives it that size. Does nothing when it already has it.
    void Fit(int newWidth, int newHeight);
    // The frame buffer to draw into.
    unsigned Name() const { return smooth; }
    // A texture with what was drawn.
    unsigned Finished();
    // Copies what was drawn into a texture of the same size.
    void CopyTo(unsigned texture);
    void BindForReading();
    void Free();

private:
    int width = 0, height = 0;
    unsigned smooth = 0, smoothColor = 0, depth = 0, plain = 0, plainColor = 0;
    void Settle();
};

}
