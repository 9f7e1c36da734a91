# Sourced by play, test and bench: installs what is missing and builds. Called from the project's folder.

needed='g++ cmake ninja-build ccache mold pkg-config nlohmann-json3-dev libsdl2-dev libgles-dev libegl-dev libgl1-mesa-dri
libegl-mesa0 libbullet-dev librecast-dev libopenal-dev libvorbis-dev libsqlite3-dev libcurl4-openssl-dev libfreetype-dev
libharfbuzz-dev libglm-dev libstb-dev libgtest-dev librsvg2-bin fonts-roboto-unhinted sox libsox-fmt-base xvfb python3'

install_missing()
{
    local missing=
    for package in $needed; do
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing="$missing $package"
    done
    [ -z "$missing" ] && return
    echo "Installing:$missing"
    local sudo=
    [ "$(id -u)" = 0 ] || sudo=sudo
    $sudo apt-get update -qq
    DEBIAN_FRONTEND=noninteractive $sudo apt-get install -y -qq --no-install-recommends $missing >/dev/null
}

# build FOLDER TARGETS [CMAKE OPTIONS]: quiet when all goes well.
build()
{
    local folder=$1 targets=$2
    shift 2
    mkdir -p build
    cmake -S . -B "build/$folder" -G Ninja "$@" >"build/$folder.log" 2>&1 || { cat "build/$folder.log"; return 1; }
    ninja -C "build/$folder" $targets >"build/$folder.log" 2>&1 || { sed -n '/^FAILED\|^ninja: error/,$p' "build/$folder.log" | grep -vE '^\[[0-9]+/' | head -n 80; return 1; }
}
