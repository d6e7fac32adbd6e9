#pragma once
#include <initializer_list>

// Makes a GL program. Its attributes are numbered from 0 in this order. A program that does not compile is logged, and draws
// nothing.
unsigned makeProgram(const char* vertexShader, const char* fragmentShader, std::initializer_list<const char*> attributes);
