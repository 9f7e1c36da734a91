#pragma once
#include "engine/object/Content.h"
#include <nlohmann/json.hpp>

namespace engine {

using JsonNode = nlohmann::ordered_json;

// The templates that a file keeps for itself, and those of the files that it is made of.
struct ContentParts
{
    const JsonNode* all = nullptr;
    std::vector<std::string> files = {};                 // in which they stand, the innermost last
};
struct ContentPlace
{
    const std::string& file;
    SceneObject* object = nullptr;
    ClassInfo* info = nullptr;
    const ContentParts* parts = nullptr;
};
void Report(const ContentPlace& place, std::string_view what);
// From then on colours can be said by their names in the palette.
void KnowPalette();

// The parsed files, and how an object of one takes over what it is "like".
class ContentDocuments
{
public:
    static const JsonNode& Get(const std::string& path);
    static JsonNode Parse(const std::string& text, const std::string& path);
    // A document that no file holds.
    static const JsonNode& Put(const std::string& path, JsonNode document);
    static bool Prefetch(const std::string& path);
    static void Forget();
    // All there are, but for texts and other resources.
    static std::vector<std::string> Paths();
    // The object with everything that it is "like", its lists of parts spread into "children".
    static JsonNode Whole(JsonNode object, const JsonNode* parts, const ContentPlace& place);

    // A file's own parts must not hide those of a kit.
    static void CheckParts(const JsonNode& parts, const ContentPlace& place);

    static inline std::vector<Vocabulary> vocabularies;
    static inline std::vector<std::string> kits;
};

}
