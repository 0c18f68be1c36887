#!/usr/bin/env bash
cd "$(dirname "$0")/.."
find engine game tests bench -name '*.cpp' -o -name '*.h' ! -name Value.h | xargs -P 8 -n 40 clang-format -i
