#pragma once
#include "engine/object/SceneObject.h"

// Content files: scenes, templates and shared settings as JSON with comments. "/wolf" names content/wolf.json.
//
// In an object, words in lower case are its own, names in upper case are components with their authored fields:
//   { "name": "Chest", "position": [1, 0, 2], "Chest": { "_lid": "Lid" }, "children": [ { "name": "Lid" } ] }
// "like" takes over another file ("/wolf"), one of the file's own "parts", or a part of a kit; what is said beside it wins.
// A slip is reported with file, object, field and the nearest known name; the rest of the file still loads.
namespace engine {

// The template of a file, or of a part of it: "/windows/craft:recipe". It gets no callbacks; copy it. Empty when there is none.
SceneObject* LoadTemplate(const std::string& path);
template<class T = SceneObject> Ref<T> Template(const std::string& path)
{
    SceneObject* object = LoadTemplate(path);
    return object ? Part<T>(*object) : nullptr;
}
// Makes what a file describes, alive when this returns.
SceneObject* LoadObjects(const std::string& path, SceneObject* parent = nullptr);
SceneObject* LoadObjectsFrom(const std::string& text, const std::string& name, SceneObject* parent = nullptr);
// Shared settings; the same each time.
Asset* LoadAsset(const std::string& path);
template<class T> Ref<T> Settings(const std::string& path) { return dynamic_cast<T*>(LoadAsset(path)); }

// Reads a file ahead, on a worker; Load… finds it then. Gives false while it is not ready.
bool Prefetch(const std::string& path);
// Files are read again when next asked for; what exists stays as it is.
void ForgetContent();
// Reads every file that describes an object or settings, so that each slip is reported.
void CheckContent();

// Words that another room of the engine adds to objects, such as the canvas' "row" and "pad".
struct Vocabulary
{
    std::vector<std::string_view> words;
    // Words that hold a list of parts, and say how they stand: "row": [ … ] reads as "flow": "row" beside "children".
    std::vector<std::string_view> lists;
    // Whether an object under this parent has them; `word` looks for one of its own.
    bool (*applies)(SceneObject* parent, const Reader& object) = nullptr;
    // Before anything of it is read.
    void (*prepare)(SceneObject& object) = nullptr;
    void (*read)(SceneObject& object, std::string_view word, Reader value) = nullptr;
};
void AddVocabulary(const Vocabulary& vocabulary);
// A file whose members any "like" may name.
void AddKit(const std::string& path);

}
