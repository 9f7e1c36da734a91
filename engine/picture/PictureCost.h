#pragma once

namespace engine {

// What the chosen quality of the picture means: one row for each level, and nobody asks for a level by its name.
struct PictureCost
{
    int shadows;                                         // texels along the side of the shadow's map
    float sharpness;                                     // the world's size as a share of the window's
    float particles;                                     // and blades of grass: a share of all there could be
    bool hasTrifles;                                     // splashes, empty cases and the like
};
const PictureCost& CurrentPictureCost();

}
