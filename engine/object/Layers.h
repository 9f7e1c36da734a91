#pragma once
#include <initializer_list>
#include <string_view>

namespace engine {

class Reader;

// Objects lie on one of 32 layers, which rays, cameras and ways may leave out. The game names those that it uses, once; content then writes
// the names: "layer": "ground".
struct LayerName { std::string_view name; int layer; };
void NameLayers(std::initializer_list<LayerName> names);
// A name, or a number from 0 to 31. Anything else is reported and 0.
int ReadLayer(const Reader& from);

}
