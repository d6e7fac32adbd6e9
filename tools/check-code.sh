#!/usr/bin/env bash
# What no compiler sees. Prints what is wrong and where, and nothing when all is well.
cd "$(dirname "$0")/.."
wrong=0
none() { # none RULE: each line that comes in breaks the rule
  local lines
  lines=$(tr '\0' '\n')
  [ -z "$lines" ] || { printf '%s:\n%s\n' "$1" "$lines"; wrong=1; }
}

# A room may use itself, the rooms in its line, and whatever those may use.
none "A room uses only those that src/CMakeLists.txt gives it" < <(awk '
  /^room\(/ { gsub(/[()]/, " "); uses[$2] = " " $2 " "; for (i = 4; i <= NF; ++i) uses[$2] = uses[$2] $i " " uses[$i] }
  /^#include "/ && split(FILENAME, from, "/") && split($2, to, "[\"/]") && !index(uses[from[2]], " " to[2] " ") {
    print FILENAME ":" FNR ": " $2 }' src/CMakeLists.txt $(find src/*/ -name '*.cpp' -o -name '*.h'))

none "The JSON library takes a second to compile, and stays at home: see services/rest/json_fields.h" < <(
  grep -rn '<nlohmann/json.hpp>' src | grep -v '^src/\(services\|assets\|shelf/services\)/[^:]*\.cpp:')

# Tests compare the names in a table with the packaged files, and a name that is not in the table does not compile.
screens=$(find src -name '*.cpp' -o -name '*.h' | grep -v 'text_keys\.\|art_names\.h\|_functions\.h')
none "Texts and textures have their names in the tables of their rooms" < <(
  grep -nP '^((?!//).)*"[A-Z]\w*\.[\w.{}]+"' $screens
  grep -noPz '\b(picture|panel|tiles|textures?|set(Picture|Panel|Art))\([^;"()]*"\w+' $screens)

# Such a name stands in src/ only once: in its table.
none "Art that a table names and nobody shows" < <(
  grep -rowhFf <(grep -ohP '^inline constexpr std::string_view \K\w+' src/*/*art_names.h) src | sort | uniq -u)

none "Classes of different files share a name, where a search should find one" < <(find src practice tests fuzz bench tools sounds -name '*.h' -o -name '*.cpp' | xargs awk '
  /^(class|struct|enum) [^;()]*\{/ {
    sub(/ \[\[nodiscard\]\]/, "")
    name = $1 $2 == "enumclass" ? $3 : $2
    if (name ~ /^[A-Za-z_0-9]+$/ && !seen[name, FILENAME]++) { files[name] = files[name] " " FILENAME; ++count[name] }
  }
  END { for (name in count) if (count[name] > 1) print name ":" files[name] }')

# A page compiles a folder as one file. If their parameters differ, that goes well, and the wrong one may be called.
none "Functions in different files of one folder share a name" < <(find src -name '*.cpp' | xargs awk '
  /^[A-Za-z][^;]*[^;{]$/ && match($0, / [a-z][A-Za-z0-9]*\(/) {
    name = FILENAME
    sub(/[^\/]*$/, substr($0, RSTART + 1, RLENGTH - 2), name)
    if (!seen[name, FILENAME]++) { files[name] = files[name] " " FILENAME; ++count[name] }
  }
  END { for (name in count) if (count[name] > 1) print name ":" files[name] }')

none "Constants are UPPER_CASE, but UpperCamel inside a function" < <(
  grep -rnP --include='*.h' --include='*.cpp' '^ *(inline )?constexpr [\w:<>, *]+[ *][a-z]\w*(\[\w*\])*( = |{|;)' \
    src practice tests fuzz bench tools sounds)

# Only with version 14, since each version writes some lines in another way.
none "Not written as .clang-format says; clang-format -i puts it right" < <(
  clang-format --version | grep -q ' 14\.' && find src practice tests fuzz bench tools sounds -name '*.h' -o -name '*.cpp' |
    xargs -P 4 -n 50 clang-format --dry-run -Werror 2>&1 | grep -oP '^[\w/.-]+(?=:\d+:\d+: error)' | sort -u)

none "Executable, but no line says by what" < <(
  find . -path ./build -prune -o -path ./.git -prune -o -type f -perm -u+x -exec grep -L '^#!' {} +)
exit $wrong
