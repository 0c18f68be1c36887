#!/usr/bin/env bash
# Takes the pictures of the load and chapter screens from the game: tools/checkpoint-pictures.sh [CHECKPOINT...].
# Without ids, of all checkpoints that save. Needs ImageMagick; the results are committed.
set -euo pipefail
cd "$(dirname "$0")/.."
command -v convert >/dev/null || { echo "Install ImageMagick first: sudo apt-get install imagemagick" >&2; exit 1; }
work=$(mktemp -d)
trap 'rm -r "$work"' EXIT
target=content/Sprites/ChapterPic
mkdir -p "$target"
for id in ${*:-$(awk -F'#' 'NR > 4 && $3 == 1 { print $1 }' content/DataTables/DRCheckPoint.txt)}; do
    ./play --at "$id" --picture "$work/$id.png" --frames 300 --size 1280x720
    # The middle, where the robot stands and no button does.
    convert "$work/$id.png" -gravity center -crop 768x432+0+0 +repage -strip -quality 85 "$target/$id.jpg"
done
