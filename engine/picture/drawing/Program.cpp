#include "engine/picture/drawing/Program.h"
#include <GLES3/gl3.h>

namespace engine {

static GLuint Compile(GLenum kind, const std::string& defines, const char* common, const char* text)
{
    std::string whole = "#version 300 es\n" + std::string(kind == GL_FRAGMENT_SHADER ? "#define FRAGMENT\n" : "") + defines + common + text;
    const char* source = whole.c_str();
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good)
    {
        char log[2048] = "";
        glGetShaderInfoLog(shader, sizeof log, nullptr, log);
        throw std::runtime_error("shader [" + defines + "]: " + log);
    }
    return shader;
}

unsigned LinkProgram(const std::string& defines, const char* common, const char* vertex, const char* fragment)
{
    GLuint program = glCreateProgram();
    for (GLuint part : {Compile(GL_VERTEX_SHADER, defines, common, vertex), Compile(GL_FRAGMENT_SHADER, defines, common, fragment)})
    {
        glAttachShader(program, part);
        glDeleteShader(part);
    }
    glLinkProgram(program);
    GLint good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good)
    {
        char log[2048] = "";
        glGetProgramInfoLog(program, sizeof log, nullptr, log);
        throw std::runtime_error("program [" + defines + "]: " + log);
    }
    GLuint block = glGetUniformBlockIndex(program, "Shared");
    if (block != GL_INVALID_INDEX) glUniformBlockBinding(program, block, 0);
    return program;
}

}
