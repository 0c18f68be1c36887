# The sources are formatted as .clang-format says.
find engine game tests bench -name '*.cpp' -o -name '*.h' ! -name Value.h | xargs -P 8 -n 40 clang-format --dry-run -Werror && exit
echo "Repair it with: tools/format.sh"
exit 1
