#pragma once

// Whether OpenGL draws without a graphics chip. Needs the current context. A browser does not say what it draws with: false.
bool drawsInSoftware();
