#!/usr/bin/env bash
# Classes of different files that share a name, in the whole repository: a search for one finds it alone.
cd "$(dirname "$0")/.."
git ls-files '*.h' '*.cpp' | xargs awk '
  /^(class|struct|enum) [^;()]*\{/ {
    sub(/ \[\[nodiscard\]\]/, "")
    name = $1 $2 == "enumclass" ? $3 : $2
    if (name ~ /^[A-Za-z_0-9]+$/ && !seen[name, FILENAME]++) { files[name] = files[name] " " FILENAME; ++count[name] }
  }
  END { for (name in count) if (count[name] > 1) { print name ":" files[name]; same = 1 }; exit same }'
