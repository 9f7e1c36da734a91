#pragma once
#include "engine/object/Content.h"
#include <nlohmann/json.hpp>

namespace engine {

using JsonNode = nlohmann::ordered_json;

// The "parts" that an object can name with "like": those of its own file, and of the files that this one is "like".
struct ContentParts
{
    const JsonNode* all = nullptr;
    std::vector<std::string> files = {};                 // the files with these parts, the innermost last
};
struct ContentPlace
{
    const std::string& file;
    SceneObject* object = nullptr;
    ClassInfo* info = nullptr;
    const ContentParts* parts = nullptr;
};
void Report(const ContentPlace& place, std::string_view what);
// Reads the palette, so that content can write its names for colours.
void KnowPalette();

// Keeps the parsed content files, and resolves "like" in them.
class ContentDocuments
{
public:
    static const JsonNode& Get(const std::string& path);
    static JsonNode Parse(const std::string& text, const std::string& path);
    // Adds a document that doesn't come from a file.
    static const JsonNode& Put(const std::string& path, JsonNode document);
    static bool Prefetch(const std::string& path);
    static void Forget();
    // The paths of all content files, except those in the folder "resources".
    static std::vector<std::string> Paths();
    // The description of an object with everything that it is "like" copied into it, and words such as "row" replaced by "children".
    static JsonNode Whole(JsonNode object, const JsonNode* parts, const ContentPlace& place);

    // Reports parts of a file that are no record, or have the same name as one of a kit.
    static void CheckParts(const JsonNode& parts, const ContentPlace& place);

    static inline std::vector<Vocabulary> vocabularies;
    static inline std::vector<std::string> kits;
};

}
