#pragma once
#include <string>

namespace engine {

// Compiles and links a shader program. Throws the message of the graphics library when that fails.
unsigned LinkProgram(const std::string& defines, const char* common, const char* vertex, const char* fragment);

}
