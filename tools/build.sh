#!/usr/bin/env bash
# Installs missing packages, configures and builds. Usage: tools/build.sh <build folder> <target> [cmake options]
set -euo pipefail
cd "$(dirname "$0")/.."
folder=$1 target=$2
shift 2

missing=$(comm -23 <(sort packages.txt) <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort -u))
if [ -n "$missing" ]; then
    install="apt-get install -y --no-install-recommends -o DPkg::Lock::Timeout=600 $(echo $missing)"
    if [ "$(id -u)" != 0 ]; then
        printf 'These packages are missing. Install them, then try again:\n  sudo apt-get update\n  sudo %s\n' "$install" >&2
        exit 1
    fi
    # The system may still be installing its own updates. The option waits for dpkg, but not for apt's lists and archives.
    for step in "apt-get update -q" "$install"; do
        until errors=$(LC_ALL=C DEBIAN_FRONTEND=noninteractive $step 3>&2 2>&1 >&3); do
            echo "$errors" >&2
            [[ $errors = *"Could not get lock"* ]] || exit 1
            sleep 5
        done
    done
fi

mkdir -p "$folder"
exec {lock}>"$folder/lock" # ./play and ./test may be started side by side
flock -n $lock || { echo "Waiting for another build in $folder/." >&2; flock $lock; }

place=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null || true)
[ "$place" -ef . ] || set -- --fresh "$@" # the project was moved since the last build
[ -w ~ ] || [ -n "${CCACHE_DIR:-}" ] || export CCACHE_DISABLE=1 # it keeps its files in the home folder, and fails otherwise
cmake -S . -B "$folder" -G Ninja --log-level=WARNING "$@"
cmake --build "$folder" --target "$target" ${JOBS:+-j "$JOBS"}
