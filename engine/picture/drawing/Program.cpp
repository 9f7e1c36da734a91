/*
 * Builds a shader program from pieces of GLSL text: both stages are compiled, attached and linked,
 * and each step is checked at once. A failure throws with the log of the driver and the defines,
 * which tell variants made from the same text apart. All of it needs a current context.
 */
#include "engine/picture/drawing/Program.h"
#include <GLES3/gl3.h>

namespace engine {

// Throws if a shader or program couldn't be made. `ask` and `tell` are the functions of the graphics library for one or the other.
static void Check(GLuint made, GLenum status, decltype(glGetShaderiv) ask, decltype(glGetShaderInfoLog) tell, const std::string& name)
{
    GLint good = 0;
    ask(made, status, &good);
    if (good) return;
    // Longer messages are cut to fit; the empty text stays if the driver writes none.
    char log[2048] = "";
    tell(made, sizeof log, nullptr, log);
    throw std::runtime_error(name + ": " + log);
}

static GLuint Compile(GLenum kind, const std::string& defines, const char* common, const char* text)
{
    // GLSL ES accepts the version only on the very first line, so the defines come after it, but
    // before the text that tests them.
    std::string whole = "#version 300 es\n" + std::string(kind == GL_FRAGMENT_SHADER ? "#define FRAGMENT\n" : "") + defines + common + text;
    const char* source = whole.c_str();
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    Check(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog, "shader [" + defines + "]");
    return shader;
}

unsigned LinkProgram(const std::string& defines, const char* common, const char* vertex, const char* fragment)
{
    GLuint program = glCreateProgram();
    for (GLuint part : {Compile(GL_VERTEX_SHADER, defines, common, vertex), Compile(GL_FRAGMENT_SHADER, defines, common, fragment)})
    {
        glAttachShader(program, part);
        // An attached shader is only marked for deletion here, and goes away together with the
        // program.
        glDeleteShader(part);
    }
    glLinkProgram(program);
    Check(program, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog, "program [" + defines + "]");
    GLuint block = glGetUniformBlockIndex(program, "Shared");
    // All programs read the block from binding point 0, so one buffer bound there serves them all.
    // Programs without the block are left as they are.
    if (block != GL_INVALID_INDEX) glUniformBlockBinding(program, block, 0);
    return program;
}

}
