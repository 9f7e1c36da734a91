/*
 * Moves slow reading to workers, so that sprites, the atlas and meshes can be there early. For
 * models, a worker scans the raw JSON of a content file for quoted words, starts a job for each
 * word that names a mesh, and goes on to the files named there. Nothing here waits for these jobs.
 */
#include "engine/window/ReadAhead.h"
#include "engine/canvas/drawing/Sprite.h"
#include "engine/frame/Task.h"
#include "engine/picture/Mesh.h"
#include "engine/storage/Files.h"
#include <fstream>
#include <set>

namespace engine {

void ReadInterfaceAhead()
{
    RunOnWorker([] { Atlas::Shared(); });
    RunOnWorker(ReadSprites);
}

static std::string TextOf(const std::string& path, const std::vector<std::string>& folders)
{
    std::string text;
    for (const std::string& folder : folders)
        if (std::ifstream file{folder + path + ".json"}) text.append(std::istreambuf_iterator<char>(file), {});
    return text;
}
void ReadModelsAhead(const std::string& path)
{
    RunOnWorker([path, folders = ContentFolders()] {
        const std::vector<std::string> models = MeshNames();
        std::set<std::string> known{path};
        std::vector<std::string> files{path};
        for (int steps = 0; steps < 3; steps++)          // what is named in later steps is visible later, too
        {
            std::vector<std::string> next;
            for (const std::string& file : files)
            {
                const std::string text = TextOf(file, folders);
                // A closing quote also opens the next word, so what lies between two strings is
                // tried too: "a": "b" gives a, then a colon with a space, then b.
                for (size_t at = text.find('"'), end; at != text.npos && (end = text.find('"', at + 1)) != text.npos; at = end)
                {
                    std::string word = text.substr(at + 1, end - at - 1);
                    const bool isFile = word.starts_with('/');
                    // "/ui/shop:Button" becomes "/ui/shop"; without a colon, the size stays as it
                    // is.
                    if (isFile) word.resize(std::min(word.size(), word.find(':')));
                    // Files that name each other are read only once.
                    if (!known.insert(word).second) continue;
                    if (isFile) next.push_back(word);
                    else if (std::ranges::binary_search(models, word)) RunOnWorker([word] { FindMesh(word); });
                }
            }
            files = std::move(next);
        }
    });
}

}
