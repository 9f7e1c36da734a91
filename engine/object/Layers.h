#pragma once
#include <initializer_list>
#include <string_view>

namespace engine {

class Reader;

// Each object is on one of 32 layers. Rays, cameras and navigation can leave out whole layers. The game names those that it uses, once at the start, and
// content files write these names: "layer": "ground".
struct LayerName { std::string_view name; int layer; };
void NameLayers(std::initializer_list<LayerName> names);
// Reads a layer's name, or its number from 0 to 31. Anything else is reported, and gives 0.
int ReadLayer(const Reader& from);

}
