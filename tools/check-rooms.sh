#!/usr/bin/env bash
# Every include in src/ against the list of rooms in src/CMakeLists.txt, which the linker checks only by chance.
cd "$(dirname "$0")/../src"
# The JSON library takes a second to compile: no header and no screen brings it along.
if grep -rn '<nlohmann/json.hpp>' . | grep -v '^./\(services\|assets\)/[^:]*\.cpp:'; then
  echo "JSON stays at home: see services/json_fields.h"
  exit 1
fi
awk '/^room\(/ { gsub(/[()]/, " "); uses[$2] = " " $2 " "; for (i = 4; i <= NF; ++i) uses[$2] = uses[$2] $i " " uses[$i] }
  /^#include "/ && split(FILENAME, from, "/") && split($2, to, "[\"/]") && !index(uses[from[1]], " " to[2] " ") {
    print "src/" FILENAME ":" FNR ": the room \"" from[1] "\" does not use \"" to[2] "\""; wrong = 1 }
  END { exit wrong }' CMakeLists.txt $(find */ -name '*.cpp' -o -name '*.h')
