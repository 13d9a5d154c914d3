#!/usr/bin/env bash
# Unpacks the zip file into a new Wine prefix, runs its install.cmd, and tries the plug-ins there.
#   windows.sh SMOKE-TEST PLUG-IN-FOLDER FILE.zip DIALOG-TEST
set -euo pipefail

fail() { echo "$*" >&2; exit 1; }

work=$(mktemp -d)
trap 'wineserver -k || true; wineserver -w; rm -rf "$work"' EXIT

# Without its debugger Wine ends a program that crashed; with it, the program waits for a click.
export HOME=$work WINEPREFIX=$work/wine WINEDEBUG=-all WINEDLLOVERRIDES=mscoree,mshtml,winedbg.exe=
wineboot --init

# A second download gets such a name, and scripts stumble over it.
download="$WINEPREFIX/drive_c/Vantor (1)"
mkdir "$download"
(cd "$download" && cmake -E tar xf "$3")
install() { wine cmd /c call 'C:\Vantor (1)\Vantor\install.cmd' <<< ''; }

# Wine gives everybody all rights, so a file stands in the folder's way.
blocker="$WINEPREFIX/drive_c/Program Files/Vantor"
touch "$blocker"
said=$(install) && fail "install.cmd reports success where it can't write"
[[ $said == *"Run as administrator"* ]] || fail "install.cmd does not ask for the rights: $said"
rm "$blocker"

# Older versions of the VST3 plug-ins were single files.
vst3="$WINEPREFIX/drive_c/Program Files/Common Files/VST3"
mkdir -p "$vst3"
touch "$vst3"/{Brannic,"Vantor FX Rack"}.vst3

install
wine "$1" "Z:$2" 'C:\Program Files\Common Files\VST3' 'C:\Program Files\VSTPlugins' 'C:\Program Files\Vantor\Plug-Ins\VST'
wine "$4"
