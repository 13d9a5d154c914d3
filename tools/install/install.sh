#!/usr/bin/env bash
# Copies the Linux plug-ins to where DAWs and VantorMirel look for them, and writes VantorMirel's list of effects.
#   install.sh PLUG-IN-FOLDER PLUGIN-HOST
set -euo pipefail
plugins=$1
host=$2

effects=~/.local/share/Vantor/Plug-Ins/VST
mkdir -p ~/.vst ~/.vst3 "$effects"

# Files are replaced, not overwritten: a DAW that has the old library open keeps it.
cp -r --remove-destination "$plugins"/*.vst3 ~/.vst3/

for library in "$plugins"/*.so; do
  [[ $library == *Print.so ]] || cp --remove-destination "$library" ~/.vst/
  [[ $library == */VantorMirel.so ]] || cp --remove-destination "$library" "$effects"
done

# It needs no display, and without a number the framework would take the first one. The effects' own messages are noise here.
messages=$(DISPLAY=:987 "$host" --write-effect-list 2>&1) || { tail -n 20 <<< "$messages" >&2; exit 1; }

list() { basename -a -s "$1" "$plugins"/*"$1" | grep -v 'Print$' | paste -sd, | sed 's/,/, /g'; }

cat << END
VST3 plug-ins are in ~/.vst3: $(list .vst3)
VST2 plug-ins are in ~/.vst: $(list .so)
VantorMirel's effects, their Print builds and its list of them are in ~/.local/share/Vantor/Plug-Ins.
Let your DAW scan for new plug-ins.
END
