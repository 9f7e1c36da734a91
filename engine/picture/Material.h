#pragma once
#include "engine/base/Color.h"
#include "engine/picture/Resource.h"
#include <memory>
#include <string>
#include <string_view>

namespace engine {

class Reader;

// Colours and numbers by name. These names have an effect:
// "_MainColor" is multiplied with all colours; "_AOLightClamp" is the least light in baked shade, 0…1; "_Flat" is how much of the colour is shown without any
// light, 0…1; water has "_Colorwater", "_ColorDepth" and "_ColorFoam".
class Properties
{
public:
    void SetColor(std::string_view name, Color value);
    void SetFloat(std::string_view name, float value);
    // The value of that name, or `otherwise` when it isn't set.
    Color GetColor(std::string_view name, Color otherwise = {}) const;
    float GetFloat(std::string_view name, float otherwise = 0) const;
    bool Has(std::string_view name) const;
    void Clear();
    bool IsEmpty() const { return entries.empty(); }
    // A number that rises whenever any Properties change.
    static uint32_t Changes();

private:
    struct Entry { std::string name; Color color; float number = 0; };
    std::vector<Entry> entries;          // there are only a few, so a list is the fastest
    Entry& At(std::string_view name);
    const Entry* Find(std::string_view name) const;
};

// How a surface is drawn.
enum class Surface { Solid, Water };

// How surfaces look. A material can belong to many renderers, and a change of it is visible on all of them.
class Material : public Properties
{
public:
    std::string name;
    Surface surface = Surface::Solid;
};

// The built-in material of that name: "solid" or "water".
std::shared_ptr<Material> FindMaterial(const std::string& name);

// Reads a name, or a record such as { "surface": "Water", "_Colorwater": "#3F7F8C" }.
void ReadContent(Reader& from, std::shared_ptr<Material>& to);

}
