#include "engine/window/ReadAhead.h"
#include "engine/canvas/drawing/Sprite.h"
#include "engine/frame/Task.h"
#include "engine/picture/Mesh.h"
#include "engine/storage/Files.h"
#include <fstream>

namespace engine {

void ReadInterfaceAhead()
{
    RunOnWorker([] { Atlas::Shared(); });
    RunOnWorker(ReadSprites);
}

void ReadModelsAhead(const std::string& path)
{
    RunOnWorker([path, folders = ContentFolders()] {
        std::string text;
        for (const std::string& folder : folders)
            if (std::ifstream file{folder + path + ".json"}) text.append(std::istreambuf_iterator<char>(file), {});
        for (const std::string& name : MeshNames())
            if (text.find('"' + name + '"') != text.npos) RunOnWorker([name] { FindMesh(name); });
    });
}

}
