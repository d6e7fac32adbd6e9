#!/usr/bin/env bash
# usage: build-page.sh [TARGET...]   builds the game as a page into build/web, or only these targets of it
set -euo pipefail
cd "$(dirname "$(readlink -f "$0")")/.."
. tools/common.sh
export NODE_PATH=/usr/share/nodejs # where Debian keeps what the compiler needs
build web build/web -DCMAKE_TOOLCHAIN_FILE=/usr/share/emscripten/cmake/Modules/Platform/Emscripten.cmake "$@"
