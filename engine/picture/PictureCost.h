#pragma once

namespace engine {

// What the picture may cost at the chosen quality. Code asks for these numbers, never for the name of the quality.
struct PictureCost
{
    int shadows;                                         // width and height of the shadow map in texels
    float sharpness;                                     // the resolution of the world as a share of the window's
    float particles;                                     // the share of particles and blades of grass that are drawn
    bool hasTrifles;                                     // whether there are unimportant effects, such as splashes and empty cases
};
const PictureCost& CurrentPictureCost();

}
