#!/usr/bin/env bash
# Builds libpng and libjpeg-turbo for 64-bit Windows, as static libraries, from Debian's source packages.
#   cmake/windows-libraries.sh FOLDER    puts them into FOLDER/include and FOLDER/lib
set -euo pipefail

toolchain=$(cd "$(dirname "$0")" && pwd)/windows-toolchain.cmake
mkdir -p "$1"
target=$(cd "$1" && pwd)
work=$target/work
rm -rf "$work"
mkdir -p "$work/lists/partial"

# The machine's own Debian entry, as a list of sources. Only the main suite is sure to have them.
apt-get indextargets --format '$(REPO_URI) $(RELEASE) $(COMPONENT) $(LABEL)' 'Created-By: Packages' |
  awk '$2 !~ /-/ && $3 == "main" && $4 == "Debian" && NF == 4 && !found++ { print "deb-src", $1, $2, $3 }' > "$work/sources.list"
[ -s "$work/sources.list" ] || { echo "No package list of Debian's main suite: run 'apt-get update' first." >&2; exit 1; }

apt=(apt-get -qq -o Dir::Etc::SourceList="$work/sources.list" -o Dir::Etc::SourceParts=/dev/null
     -o Dir::State::Lists="$work/lists" -o Dir::Cache="$work" -o APT::Sandbox::User=root)

cd "$work"
"${apt[@]}" update
"${apt[@]}" source libpng1.6 libjpeg-turbo

build()
{
  cmake -S "$1" -B "$1/build" -G Ninja -DCMAKE_TOOLCHAIN_FILE="$toolchain" \
    -DCMAKE_BUILD_TYPE=Release -DCMAKE_INSTALL_PREFIX="$target" "${@:3}"
  cmake --build "$1/build" --target "$2"
}

mv libpng1.6-*/ png
mv libjpeg-turbo-*/ jpeg
build png png_static
build jpeg jpeg-static -DENABLE_SHARED=OFF -DWITH_TURBOJPEG=OFF -DWITH_SIMD=OFF

# The framework includes jconfig.h inside a namespace, where `boolean` must be defined whatever the
# system's headers have done outside it.
sed -i '/__RPCNDR_H__/,/#endif/{/^#/d}' jpeg/build/jconfig.h

mkdir -p "$target/include" "$target/lib"
cp png/png.h png/pngconf.h png/build/pnglibconf.h \
  jpeg/jpeglib.h jpeg/jmorecfg.h jpeg/jpegint.h jpeg/jerror.h jpeg/build/jconfig.h "$target/include/"
cp png/build/libpng16.a jpeg/build/libjpeg.a "$target/lib/"
rm -rf "$work"
