#!/usr/bin/env bash
# Packs the Windows plug-ins, sorted as install.cmd expects them, and other files into a zip file.
#   pack.sh FILE.zip PLUG-IN-FOLDER FILE...
set -euo pipefail
zip=$1
plugins=$2
shift 2

work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
mkdir -p "$work"/Vantor/{VST2,VST3,Print}
cd "$work/Vantor"

cp "$@" .
cp -r "$plugins"/*.vst3 VST3
cp "$plugins"/*.dll VST2
mv VST2/*Print.dll Print
x86_64-w64-mingw32-strip ./*.exe ./*/*.dll VST3/*/Contents/*/*.vst3

cd ..
cmake -E tar cf packed.zip --format=zip Vantor
mv packed.zip "$zip"
