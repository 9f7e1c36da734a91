#pragma once
#include <string>

namespace engine {

enum class Orientation { LandscapeLeft, LandscapeRight, Portrait };
enum class Network { None, Mobile, Local };              // how the device is connected to the internet

// Facts about the device that the game runs on. The window updates its size, its hidden edges and the battery; a package for phones has to set the others.
struct Device
{
    int width = 1280, height = 720;                      // the size of the screen in pixels
    struct { float left = 0, top = 0, right = 0, bottom = 0; } unsafe;    // pixels at each edge that a notch or round corners may hide
    Orientation orientation = Orientation::LandscapeLeft;
    float dotsPerInch = 230;
    std::string language = "en";                         // the system's language: "en", "de"
    Network network = Network::Local;
    float battery = 1;                                   // 0…1; 1 for a device without a battery; below 0: not known
    bool charging = false;
    int targetFrameRate = 60;                            // set by the game: the most frames per second that the main loop runs
};
Device& ThisDevice();
// The language that the device is set to, such as "de"; "en" when that isn't known.
std::string ChosenLanguage();

}
