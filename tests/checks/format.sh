# The sources are formatted as .clang-format says.
clang-format --version | grep -q 'version 14\.' || exit 77 # others break some lines differently
find engine game tests bench -name '*.cpp' -o -name '*.h' ! -name Value.h | xargs -P 8 -n 40 clang-format --dry-run -Werror && exit
echo "Repair it with: tools/format.sh"
exit 1
