/*
 * Fetches a model by name without its joints, and dims a copy of a shape for indoor light.
 */
#include "art/pictures/props/Props.h"

namespace art {

Shape Known(const std::string& name)
{
    Shape shape = Made(name);
    shape.joints.clear();
    return shape;
}

Shape Indoors(Shape shape, float share)
{
    for (Triangle& t : shape.triangles)
        for (float& shade : t.shade) shade *= share;
    return shape;
}

}
