#!/usr/bin/env bash
# Checks all sources, or those that are named, with clang, the compiler for phones. It builds nothing.
set -e
cd "$(dirname "$0")/.."
. app/build.sh
needed="$needed clang-19"
install_missing

# Two warnings are off: windows have an Open(value) beside the Open() that they inherit, and GCC's library uses functions that it calls deprecated.
flags="-std=c++20 -I. $(pkg-config --cflags sdl2 bullet openal freetype2 harfbuzz)
    -Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-overloaded-virtual -Wno-deprecated-declarations"

# What most sources include is read once.
mkdir -p build/clang
printf '#include "%s"\n' engine/base/Standard.h engine/base/Json.h game/Game.h gtest/gtest.h >build/clang/common.h
clang++-19 $flags -fpch-instantiate-templates -x c++-header build/clang/common.h -o build/clang/common.pch

[ $# -gt 0 ] || set -- $(find app engine game art tests benches -name '*.cpp')
printf '%s\n' "$@" | xargs -P "$(nproc)" -n 1 clang++-19 $flags -include-pch build/clang/common.pch -fsyntax-only
