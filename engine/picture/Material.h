#pragma once
#include "engine/base/Color.h"
#include "engine/picture/Texture.h"

namespace engine {

class Reader;

// Colours, numbers and textures by name. Names that the picture knows:
// "_MainColor" tints everything; "_AOLightClamp" is the least light that soft shade leaves, 0…1; "_Flat" shows the bare colour without any light, 0…1;
// water has "_Colorwater", "_ColorDepth" and "_ColorFoam"; flat things have "_MainTex".
class Properties
{
public:
    void SetColor(std::string_view name, Color value);
    void SetFloat(std::string_view name, float value);
    void SetTexture(std::string_view name, std::shared_ptr<Texture> value);
    // What was set, or the other value.
    Color GetColor(std::string_view name, Color otherwise = {}) const;
    float GetFloat(std::string_view name, float otherwise = 0) const;
    std::shared_ptr<Texture> GetTexture(std::string_view name) const;
    bool Has(std::string_view name) const;
    void Clear();
    bool IsEmpty() const { return entries.empty(); }
    // Rises whenever any of them changes.
    static uint32_t Changes();

private:
    struct Entry { std::string name; Color color; float number = 0; std::shared_ptr<Texture> texture; };
    std::vector<Entry> entries;          // few: looking along them is fastest
    Entry& At(std::string_view name);
    const Entry* Find(std::string_view name) const;
};

// How a surface is drawn.
enum class Surface { Solid, Water };

// What surfaces share. A changed material shows at once on everything that has it.
class Material : public Properties
{
public:
    std::string name;
    Surface surface = Surface::Solid;
};

// A material that content knows: "solid", "water".
std::shared_ptr<Material> FindMaterial(const std::string& name);

// Content writes a name, or a record: { "surface": "Water", "_Colorwater": "#3F7F8C" }.
void ReadContent(Reader& from, std::shared_ptr<Material>& to);

}
