#!/usr/bin/env bash
# usage: make-sounds.sh OUT           every sound of the game as MP3
#        make-sounds.sh --check OUT   the same, then measures the finished MP3s; fails when one is bad
set -euo pipefail
check=no
if [ "${1-}" = --check ]; then check=yes; shift; fi
export out=$1
work=$(dirname "$0")/../build/sounds-work # among the system's temporary files, Ctrl-C could leave a folder for ever
trap 'rm -rf "$work"' EXIT
mkdir -p "$work"

"${CXX:-c++}" -std=c++20 -O2 -o "$work/soundsmith" "$(dirname "$0")"/../sounds/*.cpp
"$work/soundsmith" "$work/wav" > "$work/list"

# The information tag, which lame writes unless told otherwise, lets the game repeat a sound without a gap.
encode() { # encode FOLDER NAME CHANNELS, which are "mono" or "stereo"
  mkdir -p "$(dirname "$out/$2")"
  lame --silent --noreplaygain -V 4 -m "$([ "$3" = mono ] && echo m || echo j)" "$1/$2.wav" "$out/$2.mp3"
}
export -f encode
xargs -P "$(nproc)" -L 1 bash -ec 'encode "$@"' encode "$work/wav" < "$work/list"

if [ "$check" = yes ]; then
  (cd "$out"; find . -name '*.mp3') | while read -r name; do
    mkdir -p "$work/heard/$(dirname "$name")"
    lame --silent --decode "$out/$name" "$work/heard/${name%.mp3}.wav"
  done
  "$work/soundsmith" --check "$work/heard"
fi
