# The rules that hold the house up; see ARCHITECTURE.md.
failed=0
complain() { # text, findings
    [ -z "$2" ] && return
    printf '%s\n%s\n' "$1" "$2"
    failed=1
}

complain "The engine knows nothing of the game:" "$(grep -rnE '#include "game/' engine)"
# From the bottom up, as ARCHITECTURE.md lists them; the engine's first three are one floor.
floors() { # engine or game
    awk -v house="$1/" '/^[a-z]+\/ / { inside = $1 == house } inside && /^  / { sub(/\/.*/, "", $1); print $1 }' ARCHITECTURE.md
}
climbing() { # engine or game, how many folders are the ground floor, which files
    grep -rE "#include \"$1/[a-z]+/" "$1" --include="$3" | awk -F/ -v floors="$(floors "$1")" -v ground="$2" '
        BEGIN { for (i = split(floors, name, "\n"); i > 0; --i) floor[name[i]] = i < ground ? ground : i }
        { included = $0; sub(/.*#include "[a-z]+\//, "", included); sub(/\/.*/, "", included) }
        $2 in floor && floor[included] > floor[$2]'
}
for house in engine game; do
    complain "ARCHITECTURE.md lists each folder of $house/:" "$(ls -d $house/*/ | cut -d/ -f2 | grep -vxF "$(floors $house)")"
done
complain "A folder of the engine includes only those listed before it:" "$(climbing engine 3 '*')"
complain "In game/, so does a header:" "$(climbing game 1 '*.h')"
complain "Library headers belong into engine/**/*.cpp only:" \
    "$(grep -rnE '#include <(SDL|GLES|EGL|KHR|box2d|nlohmann|polyclipping|fontconfig|nettle|lzma|curl|pugixml)' engine game tests bench |
        grep -vE '^engine/[^:]*\.cpp:')"
complain "Each source includes its own header first:" \
    "$(find engine game -name '*.cpp' | while read -r source; do
        header=${source%.cpp}.h
        [ -f "$header" ] || continue
        [ "$(grep -m 1 '^#include' "$source")" = "#include \"$header\"" ] || echo "$source"
    done)"
exit $failed
