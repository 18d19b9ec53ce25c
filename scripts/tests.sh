#!/usr/bin/env bash
# Runs all tests, and beside them the pilots, on the virtual screen that ./check has opened. All is built and packed by now.
set -euo pipefail
cd "$(dirname "$0")/.."
export HALVANE_IS_BUILT=yes
export LC_ALL=C.UTF-8 TZ=UTC  # tests read what the game says, and it speaks its system's language
export DOTNET_EnableWriteXorExecute=0  # guarding the code that is compiled while it runs takes a sixteenth of each start
export DOTNET_TieredPGO=0  # watching what runs often, to compile it better later, takes a fifth of the tests' time

fly() {
  local begun=${EPOCHREALTIME/[.,]/} failed='' log took
  log=$(timeout 1200 ./play --pilot "$1" 2>&1) || failed=yes
  took=$(((${EPOCHREALTIME/[.,]/} - begun) / 100000))
  printf '%3d.%d s  %s\n' $((took / 10)) $((took % 10)) "$1"
  [ -z "$failed" ] || { printf '%s\nfailed: %s\n' "$log" "$1"; return 1; }
}
export -f fly

results=artifacts/tests.log
dotnet test --solution Halvane.slnx -c Release --no-build --no-ansi --no-progress >"$results" 2>&1 &
tests=$!
# they hardly draw, so each keeps about one core busy; the longest begin first
flown=0
wc -l tests/Pilots/*.pilot | sort -rn | awk '$2 != "total" { print $2 }' | xargs -n 1 -P "$(nproc)" bash -c 'fly "$0"' || flown=1
tested=0
wait "$tests" || tested=1
cat "$results"
exit $((flown | tested))
