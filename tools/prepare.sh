# Sourced by play, test and tools/: installs the packages that the game is built with, once, and builds a preset.
packages="clang-19 lld-19 libclang-rt-19-dev cmake ninja-build ccache pkg-config
  libfmt-dev libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev fonts-noto-color-emoji fonts-dejavu-core
  fonts-quicksand fonts-comfortaa fonts-wqy-microhei tzdata xdg-utils
  libcurl4-openssl-dev libcpp-httplib-dev libssl-dev zlib1g-dev libsqlite3-dev"

install_missing() {
  local missing=()
  for package in "$@"; do
    [ "$(dpkg-query -W -f='${Status}' "$package" 2>/dev/null)" = "install ok installed" ] || missing+=("$package")
  done
  [ ${#missing[@]} -eq 0 ] && return 0
  local root=()
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || { echo "Missing packages: ${missing[*]}. Install them as root, or install sudo." >&2; exit 1; }
    root=(sudo)
  fi
  echo "Installing: ${missing[*]}"
  "${root[@]}" apt-get update -qq
  "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# build PRESET [TARGET]
build() {
  if [ ! -f "build/$1/build.ninja" ]; then
    echo "Building. The first time this takes some minutes."
    cmake --preset "$1" >/dev/null
  fi
  cmake --build --preset "$1" ${2:+--target "$2"} -- --quiet
}
