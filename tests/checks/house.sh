# The rules that hold the house up; see ARCHITECTURE.md.
failed=0
complain() { # text, findings
    [ -z "$2" ] && return
    printf '%s\n%s\n' "$1" "$2"
    failed=1
}

complain "The engine knows nothing of the game:" "$(grep -rnE '#include "game/' engine)"
# From the bottom up, as ARCHITECTURE.md lists them; the first three are one floor.
floors=$(sed -n '/^engine\//,/^game\//s|^  \([a-z]*\)/.*|\1|p' ARCHITECTURE.md)
complain "ARCHITECTURE.md lists each folder of the engine:" "$(ls engine | grep -vxF "$floors")"
complain "A folder of the engine includes only those listed before it:" \
    "$(grep -rE '#include "engine/' engine | awk -F/ -v floors="$floors" '
        BEGIN { for (i = split(floors, name, "\n"); i > 0; --i) floor[name[i]] = i < 3 ? 3 : i }
        { included = $0; sub(/.*#include "engine\//, "", included); sub(/\/.*/, "", included) }
        floor[included] > floor[$2]')"
complain "Library headers belong into engine/**/*.cpp only:" \
    "$(grep -rnE '#include <(SDL|GLES|EGL|KHR|box2d|nlohmann|polyclipping|fontconfig|nettle|lzma|curl|pugixml)' engine game tests bench |
        grep -vE '^engine/[^:]*\.cpp:')"
complain "Each source includes its own header first:" \
    "$(find engine game -name '*.cpp' | while read -r source; do
        header=${source%.cpp}.h
        [ -f "$header" ] || continue
        [ "$(grep -m 1 '^#include' "$source")" = "#include \"$header\"" ] || echo "$source"
    done)"
complain "CMake cuts a test's name at a semicolon:" "$(grep -rnE 'TEST_CASE\(.*;.*"' tests)"
exit $failed
