#include "display/program.h"
#include "core/log.h"
#include <GLES2/gl2.h>
#include <string>

namespace {
void compile(GLuint program, GLenum kind, const char* source)
{
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint fine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
    if (!fine) {
        std::string reason(1000, ' ');
        glGetShaderInfoLog(shader, GLsizei(reason.size()), nullptr, reason.data());
        Logger("display", "renderer").error("a shader does not compile: {reason}", {{"reason", reason.c_str()}});
    }
    glAttachShader(program, shader);
    glDeleteShader(shader);
}
}

unsigned makeProgram(const char* vertexShader, const char* fragmentShader, std::initializer_list<const char*> attributes)
{
    const GLuint program = glCreateProgram();
    compile(program, GL_VERTEX_SHADER, vertexShader);
    compile(program, GL_FRAGMENT_SHADER, fragmentShader);
    for (GLuint i = 0; i < attributes.size(); ++i)
        glBindAttribLocation(program, i, attributes.begin()[i]);
    glLinkProgram(program);
    return program;
}
