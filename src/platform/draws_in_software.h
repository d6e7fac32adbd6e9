#pragma once

// Tells whether OpenGL draws the current context without a graphics chip. Browsers do not say so, and the answer is then false.
bool drawsInSoftware();
