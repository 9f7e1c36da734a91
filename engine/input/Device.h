#pragma once
#include <string>

namespace engine {

enum class Orientation { LandscapeLeft, LandscapeRight, Portrait };
enum class Network { None, Mobile, Local };              // how the device reaches the web

// What the game may ask of the machine that it runs on. The window keeps the first ones up to date; tests set what they like.
struct Device
{
    int width = 1280, height = 720;                      // of the screen, in pixels
    struct { float left = 0, top = 0, right = 0, bottom = 0; } unsafe;    // pixels at the edges that a notch or a round corner may hide
    Orientation orientation = Orientation::LandscapeLeft;
    float dotsPerInch = 230;
    std::string language = "en";                         // of the system: "en", "de"
    Network network = Network::Local;
    float battery = 1;                                   // 0…1; less: nobody knows. Without one it is always full
    bool charging = false;
    int targetFrameRate = 60;                            // what the game wishes; the main loop keeps to it
};
Device& ThisDevice();
// Which language its owner has chosen for it; English when that isn't known.
std::string ChosenLanguage();

}
