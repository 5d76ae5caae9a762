#!/usr/bin/env bash
# Started by `dotnet run`, for some benchmarks need a screen, if only a virtual one.
set -euo pipefail
. "$(dirname "$0")/../tools/prepare.sh"
with_display exec "$@"
