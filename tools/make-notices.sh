#!/usr/bin/env bash
# Prints what others have made that is inside the game, with the terms under which it is given: the libraries whose headers
# src/ includes, and the fonts.
cd "$(dirname "$0")/.."
headers=$(grep -rhoP '^#include <\K[^>]+\.hp*(?=>)' src | sort -u | paste -sd '|')
notice() { printf '\n\n==== %s ====\n\n' "$1"; cat; }

echo "Inside this game is the work of others, whom we thank. These are their terms."
for package in $(cat tools/packages.txt tools/packages-web.txt); do
  case $package in
    fonts-* | emscripten) ;; # inside without a header: a page has emscripten's libraries in place of a system's
    *-dev) dpkg -L "$package" 2> /dev/null | grep -qE "/($headers)\$" || continue ;;
    *) continue ;;
  esac
  [ ! -e "/usr/share/doc/$package/copyright" ] || notice "$package" < "/usr/share/doc/$package/copyright"
done
sed -n '/^This software is available/,/^\*\//{/^\*\//!p}' build/deps/native/common/dr_mp3.h | notice dr_mp3
# Some of the terms above only name this license.
notice "Apache-2.0, which some name" < /usr/share/common-licenses/Apache-2.0
