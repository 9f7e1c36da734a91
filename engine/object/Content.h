#pragma once
#include "engine/object/SceneObject.h"

// Loads content files: scenes, templates of objects, and shared settings, in JSON with comments. The path "/wolf" means content/wolf.json.
//     Ref<SceneObject> wolf = Copy(Template("/wolf"), parent, position);
//
// In an object, members in lower case are its own, such as its position. Those in upper case are components with their fields:
//   { "name": "Chest", "position": [1, 0, 2], "Chest": { "_lid": "Lid" }, "children": [ { "name": "Lid" } ] }
// "like" copies the description of another file ("/wolf"), of one of the file's own "parts", or of a part of a kit; members beside it replace what they name.
// A mistake is logged with file, object, field and the nearest known name; the rest of the file is still loaded.
namespace engine {

// The object that a file describes, or one of its parts ("/windows/craft:recipe"), as a template for Copy(). It is made once, and gets no callbacks.
// A null pointer when the file or part doesn't exist.
SceneObject* LoadTemplate(const std::string& path);
template<class T = SceneObject> Ref<T> Template(const std::string& path)
{
    SceneObject* object = LoadTemplate(path);
    return object ? Part<T>(*object) : nullptr;
}
// Makes the object that a file or a text describes. It has been created and enabled when this returns. `name` stands for the file's path in messages.
SceneObject* LoadObjects(const std::string& path, SceneObject* parent = nullptr);
SceneObject* LoadObjectsFrom(const std::string& text, const std::string& name, SceneObject* parent = nullptr);
// The shared settings in a file: each time the same object, or none when they can't be read.
Asset* LoadAsset(const std::string& path);
template<class T> Ref<T> Settings(const std::string& path) { return dynamic_cast<T*>(LoadAsset(path)); }

// Reads a file on a worker thread, so that the Load… functions needn't wait for it. Call it until it returns true: then the file is there.
bool Prefetch(const std::string& path);
// Forgets all files that were read, so that they are read again when they are needed. Existing objects stay as they are.
void ForgetContent();
// Reads every file that describes an object or settings, so that all mistakes in them are reported.
void CheckContent();

// Members in lower case that another part of the engine adds to objects, such as "row" and "pad" of the canvas.
struct Vocabulary
{
    std::vector<std::string_view> words;
    // Words whose value is a list of children: "row": [ … ] is short for "flow": "row" and "children": [ … ].
    std::vector<std::string_view> lists;
    // Whether an object under this parent can have these words.
    bool (*applies)(SceneObject* parent, const Reader& object) = nullptr;
    // Called before anything of the object is read.
    void (*prepare)(SceneObject& object) = nullptr;
    void (*read)(SceneObject& object, std::string_view word, Reader value) = nullptr;
};
void AddVocabulary(const Vocabulary& vocabulary);
// Adds a kit: a file whose members can be named by "like" in every other file.
void AddKit(const std::string& path);

}
