# The rules that hold the house up; see ARCHITECTURE.md.
failed=0
complain() { # text, findings
    [ -z "$2" ] && return
    printf '%s\n%s\n' "$1" "$2"
    failed=1
}

complain "The engine knows nothing of the game:" "$(grep -rnE '#include "game/' engine)"
complain "Library headers belong into engine/**/*.cpp only:" \
    "$(grep -rnE '#include <(SDL|GLES|EGL|KHR|box2d|nlohmann|polyclipping|fontconfig)' engine game tests bench |
        grep -vE '^engine/[^:]*\.cpp:')"
complain "Each source includes its own header first:" \
    "$(find engine game -name '*.cpp' | while read -r source; do
        header=${source%.cpp}.h
        [ -f "$header" ] || continue
        [ "$(grep -m 1 '^#include' "$source")" = "#include \"$header\"" ] || echo "$source"
    done)"
complain "CMake cuts a test's name at a semicolon:" "$(grep -rnE 'TEST_CASE\(.*;.*"' tests)"
exit $failed
