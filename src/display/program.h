#pragma once
#include <initializer_list>

// A GL program; its attributes are numbered from 0 in this order. One that does not compile is logged and draws nothing.
unsigned makeProgram(const char* vertexShader, const char* fragmentShader, std::initializer_list<const char*> attributes);
