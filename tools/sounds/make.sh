#!/usr/bin/env bash
# Makes the game's sounds anew: tools/sounds/make.sh [part of a name]. Needs oggenc (package vorbis-tools).
# Effects.cpp lists the effects, Ambience.cpp the places' noises, Music.cpp the pieces, which Score.h explains.
# Mix.cpp says how loud each kind is.
# The results are committed.
set -euo pipefail
cd "$(dirname "$0")"
command -v oggenc >/dev/null || { echo "Install oggenc first: sudo apt-get install vorbis-tools" >&2; exit 1; }
work=$(mktemp -d)
trap 'rm -r "$work"' EXIT
g++ -std=c++20 -O2 -ffast-math -o "$work/make" ./*.cpp
(cd "$work" && ./make "${1:-}")
target=../../content/Sounds
find "$work" -name '*.wav' | while read -r wave; do
    name=${wave#"$work"/}
    mkdir -p "$target/$(dirname "$name")"
    case $name in Music/*) quality=0 ;; *) quality=2 ;; esac # long pieces would take much room
    oggenc -Q -q "$quality" --serial 1 -o "$target/${name%.wav}.ogg" "$wave" # a fixed serial: the same file each time
done
