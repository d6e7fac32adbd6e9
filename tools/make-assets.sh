#!/usr/bin/env bash
# usage: make-assets.sh [BUILD]   everything that the game reads, made from art/, sounds/, data/ and texts/ into
#   BUILD/package   what is installed with the app
#   BUILD/remote    what the practice server gives out
#   BUILD/both      one beside the other, for tests: they download nothing
# Only what changed is made again. What is whole gets a file "….made", since the player may stop the build at any moment.
set -euo pipefail
cd "$(dirname "$0")/.."
out=${1:-build}
package=$out/package remote=$out/remote
mkdir -p "$out/tools" "$package" "$remote" "$out/both"

changed() { [ ! -e "$1" ] || [ -n "$(find "${@:2}" -newer "$1" -print -quit)" ]; } # RESULT SOURCES...

# Sounds and fonts are made while the art is drawn, since each of the three keeps a processor busy.
make_sounds() {
  changed "$out/sounds.made" sounds tools/make-sounds.sh || return 0
  rm -rf "$package/assets/sound"
  tools/make-sounds.sh "$package/assets/sound"
  for theme in 2 3; do # the server's themes share one music
    mkdir -p "$remote/poker/online/video-poker/kvb/sound/kvb_$theme/DoubleUp"
    cp {"$package/assets/sound/kvb","$remote/poker/online/video-poker/kvb/sound/kvb_$theme"}/DoubleUp/Underscore.mp3
  done
  touch "$out/sounds.made"
}
trap 'trap - TERM; kill 0' INT HUP TERM # what runs beside the script would not end with it
make_sounds & sounds=$!
tools/make-fonts.sh "$package/fonts" & fonts=$!
if changed "$out/notices.made" src tools /var/lib/dpkg/status; then
  tools/make-notices.sh > "$package/notices.txt"
  touch "$out/notices.made"
fi

if changed "$out/tools.made" tools/art; then
  "${CXX:-c++}" -std=c++20 -O2 -o "$out/tools/make-art" tools/art/*.cpp $(pkg-config --cflags --libs librsvg-2.0 libpng zlib imagequant)
  rm -f "$out/art.made" # a new program makes all art again
  touch "$out/tools.made"
fi
"$out/tools/make-art" art "$out"

# The game's own texts, which a service may lack, or may not have sent yet.
if changed "$out/texts.made" texts src/*/text_keys.h; then
  mkdir -p "$package/texts"
  for file in texts/*.json; do
    own=$(grep -Ff <(grep -oh '"\w*\.Own\.\w*"' src/*/text_keys.h) "$file" || true) # a new language may have none yet
    echo "{${own%,}}" > "$package/$file"
  done
  touch "$out/texts.made"
fi

if changed "$out/data.made" data art/store; then
  cp -r data/package data/remote "$out"
  store=$remote/Social/store-assets-readable/control_theme/cgp
  mkdir -p "$store"/{phone,tablet,canvas}
  cp art/store/control_theme/resource.txt "$store/phone"
  cp art/store/control_theme/resource@tablet.txt "$store/tablet/resource.txt"
  cp art/store/control_theme/resource@web.txt "$store/canvas/resource.txt"
  touch "$out/data.made"
fi
wait $sounds
wait $fonts
ln -sfnr "$package"/* "$remote"/* "$out/both"

# Players' devices keep what they have loaded until this version changes. It has a blank, as a service's names may.
version=$remote/poker/online/mobile-version.xml
if changed "$version" "$remote"; then
  last=$(grep -o '[0-9]\+' "$version" 2>/dev/null || echo 0)
  echo "<versions><kvb>art $((last + 1))</kvb></versions>" > "$version"
fi
