#!/usr/bin/env bash
# Installs the plug-ins into a new home folder, and tries them there.
#   linux.sh SMOKE-TEST PLUG-IN-FOLDER PLUGIN-HOST
set -euo pipefail

HOME=$(mktemp -d)
trap 'rm -rf "$HOME"' EXIT
export HOME

"$(dirname "$0")/../../tools/install/install.sh" "$2" "$3"
"$1" "$2" ~/.vst3 ~/.vst ~/.local/share/Vantor/Plug-Ins/VST
