#include "art/pictures/props/Props.h"
#include <stdexcept>

namespace art {

Shape Known(const std::string& name)
{
    for (const Recipe& recipe : AllRecipes())
        if (recipe.name == name)
        {
            Shape shape = recipe.make();
            shape.joints.clear();
            return shape;
        }
    throw std::runtime_error("there is no recipe \"" + name + "\"");
}

Shape Indoors(Shape shape, float share)
{
    for (Triangle& t : shape.triangles)
        for (float& shade : t.shade) shade *= share;
    return shape;
}

}
