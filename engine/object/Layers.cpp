/*
 * Turns a layer in content into its number. Names come from one table that NameLayers appends to,
 * so they must be added before content that uses them is read; the first entry of a name wins.
 */
#include "engine/object/Layers.h"
#include "engine/object/Reader.h"

namespace engine {

static std::vector<LayerName>& Known()
{
    static std::vector<LayerName> known;
    return known;
}
void NameLayers(std::initializer_list<LayerName> names) { Known().insert(Known().end(), names); }

int ReadLayer(const Reader& from)
{
    if (from.IsText())
    {
        std::string word = from.Text();
        std::vector<std::string_view> names;
        for (const LayerName& known : Known())
        {
            if (known.name == word) return known.layer;
            names.push_back(known.name);
        }
        from.FailUnknown(word, names);
        return 0;
    }
    // Stays -1, and so fails the range check, when Read finds no number.
    int layer = -1;
    Reader(from).Read(layer);
    if (layer >= 0 && layer < 32) return layer;
    from.Fail("a layer is a number from 0 to 31, or its name");
    return 0;
}

}
