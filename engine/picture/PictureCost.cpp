/*
 * Looks up the costs for the present picture quality in a fixed table, whose rows follow the
 * quality's numbers.
 */
#include "engine/picture/PictureCost.h"
#include "engine/picture/Surroundings.h"

namespace engine {

const PictureCost& CurrentPictureCost()
{
    static constexpr PictureCost costs[] = {
        {512, 0.7f, 0.25f, false}, // Low
        {1024, 1, 0.5f, true},     // Middle
        {1536, 1, 1, true}};       // High
    return costs[int(PictureQuality())];
}

}
