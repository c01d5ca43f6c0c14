# Sourced by play, test and tools/: installs the packages that the game is built with, once, and builds a preset.
packages="clang-19 lld-19 libclang-rt-19-dev cmake ninja-build ccache pkg-config
  libfmt-dev libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev fonts-noto-color-emoji fonts-dejavu-core
  fonts-quicksand fonts-comfortaa fonts-wqy-microhei tzdata xdg-utils
  libcurl4-openssl-dev libcpp-httplib-dev libssl-dev zlib1g-dev libsqlite3-dev libsystemd-dev"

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
  refuse_files_of_root
  begin_anew_in_another_folder "build/$1"
  [ "build/$1/build.ninja" -nt CMakePresets.json ] || cmake --preset "$1" >/dev/null
  drop_outdated_precompiled_header "build/$1"
  NINJA_STATUS=$'Building: step %f of %t\t' cmake --build --preset "$1" ${2:+--target "$2"} | show_progress >&2
}

# After a call with sudo, files that the build or the game must change may belong to root. The compiler's cache is large,
# and only its folders matter.
refuse_files_of_root() {
  local progress=${XDG_DATA_HOME:-~/.local/share}/quarrytide cache places
  cache=$(ccache --get-config cache_dir)
  mapfile -t places < <(find "$PWD/build" "$progress" "$cache" \
    -path "$cache/*" ! -type d -o -user root ! -writable -printf '%H\n' 2>/dev/null | sort -u)
  # In a clone made with sudo, not even the build's folder can be made.
  [ -d build ] || [ -w . ] || [ "$(stat -c %U .)" != root ] || places+=("$PWD")
  [ ${#places[@]} -gt 0 ] || return 0
  echo "Since a call with sudo, some files belong to root; take them back with:" \
    "sudo chown -R $(id -un):$(printf ' %q' "${places[@]}")" >&2
  exit 1
}

# CMake can't go on with a build that was moved or copied: it remembers the old place.
begin_anew_in_another_folder() {
  local place
  place=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$1/CMakeCache.txt" 2>/dev/null) || return 0
  [ "$place" -ef . ] && return 0
  echo "This folder was moved or copied, so the build begins anew." >&2
  rm -rf "$1"/{build.ninja,CMakeCache.txt,CMakeFiles}
}

# The compiler refuses a precompiled header when one that it was made from has changed. After an update of the system,
# ninja doesn't notice that: the packages' headers are older than the build. So ask when they were installed.
drop_outdated_precompiled_header() (
  cd "$1"
  header=CMakeFiles/game_hot.dir/cmake_pch.hxx.pch
  [ -f "$header" ] || exit 0
  changed=$(ninja -t deps "$header" | sed -n 's|^    /usr/|/usr/|p' | tr '\n' '\0' |
    find -L -files0-from - -cnewer "$header" 2>/dev/null) || true # Ninja notices a header that is gone.
  [ -z "$changed" ] || rm "$header"
)

# Shows the steps of a build as one line that counts, or only the first where there is no terminal, and passes on what
# the compiler says. A build with nothing to do says nothing.
show_progress() {
  local line begun= clear=
  [ ! -t 1 ] || clear=$'\r\e[K'
  while IFS= read -r line; do
    case $line in
      *$'\t'Re-* | "-- "* | "ninja: no work to do.") ;;
      Building:*$'\t'*)
        line=${line%%$'\t'*}
        if [ -n "$clear" ]; then printf '%s' "$clear$line"; elif [ -z "$begun" ]; then echo "$line"; fi
        begun=yes ;;
      *) printf '%s\n' "$clear$line" ;;
    esac
  done
  printf '%s' "$clear"
}
