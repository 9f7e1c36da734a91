#pragma once
#include <string>

namespace engine {

// Lets workers read the sprites and make the atlas while the window opens.
void ReadInterfaceAhead();
// Lets workers read the models in a content file, and in the files that it names, so that they are there when its objects are loaded.
void ReadModelsAhead(const std::string& path);

}
