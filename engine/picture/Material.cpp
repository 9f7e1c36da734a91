/*
 * Stores colours and numbers by name, and finds or reads the materials that carry them. Each
 * change goes through At or Clear, which raise one counter shared by all Properties and report
 * that the picture changed. A material given by name is shared with everyone who asks for that
 * name, while one given as a record is new and belongs to its reader.
 */
#include "engine/picture/Material.h"
#include "engine/object/Reader.h"

namespace engine {

static uint32_t changes = 0;
uint32_t Properties::Changes() { return changes; }

const Properties::Entry* Properties::Find(std::string_view name) const
{
    for (const Entry& entry : entries)
        if (entry.name == name) return &entry;
    return nullptr;
}

// Counts as a change even if the caller then writes the same value. Use the reference at once,
// since adding another entry can move the list. An entry has both a colour and a number, so after
// SetFloat alone, GetColor gives the entry's default colour and not `otherwise`.
Properties::Entry& Properties::At(std::string_view name)
{
    changes++;
    PictureChanged();
    for (Entry& entry : entries)
        if (entry.name == name) return entry;
    return entries.emplace_back(Entry{std::string(name), {}, 0});
}

void Properties::SetColor(std::string_view name, Color value) { At(name).color = value; }
void Properties::SetFloat(std::string_view name, float value) { At(name).number = value; }
Color Properties::GetColor(std::string_view name, Color otherwise) const { const Entry* e = Find(name); return e ? e->color : otherwise; }
float Properties::GetFloat(std::string_view name, float otherwise) const { const Entry* e = Find(name); return e ? e->number : otherwise; }
bool Properties::Has(std::string_view name) const { return Find(name) != nullptr; }

void Properties::Clear()
{
    entries.clear();
    changes++;
    PictureChanged();
}

static std::map<std::string, std::shared_ptr<Material>>& Known()
{
    // Built at the first call, so it is ready however early a material is asked for.
    static std::map<std::string, std::shared_ptr<Material>> known = [] {
        std::map<std::string, std::shared_ptr<Material>> first;
        for (Surface surface : {Surface::Solid, Surface::Water})
        {
            auto material = std::make_shared<Material>();
            material->name = surface == Surface::Solid ? "solid" : "water";
            material->surface = surface;
            first[material->name] = material;
        }
        return first;
    }();
    return known;
}

std::shared_ptr<Material> FindMaterial(const std::string& name)
{
    auto at = Known().find(name);
    return at == Known().end() ? nullptr : at->second;
}

void ReadContent(Reader& from, std::shared_ptr<Material>& to)
{
    if (from.IsText())
    {
        std::string name = from.Text();
        to = FindMaterial(name);
        if (to) return;
        std::vector<std::string_view> known;
        // These views point into the keys of the map, which outlives the list.
        for (auto& [key, material] : Known()) known.push_back(key);
        from.FailUnknown(name, known);
        to = FindMaterial("solid");                      // so that it is drawn all the same
        return;
    }
    to = std::make_shared<Material>();
    from.Members([&](std::string_view name, Reader value) {
        // Any member other than "surface" becomes a property, and the form of its value decides
        // the kind: "_Flat": 0.5 is stored as a number, "_Colorwater": "#3F7F8C" as a colour.
        if (name == "surface") ReadValue(value, to->surface);
        else if (value.IsNumber())
        {
            float number = 0;
            value.Read(number);
            to->SetFloat(name, number);
        }
        else
        {
            Color color;
            value.Read(color);
            to->SetColor(name, color);
        }
    });
}

}
