# What ./play and ./test do first, to be sourced from the top folder.

say() { printf '\n== %s\n' "$*"; }

# install_packages LIST...: the Debian packages of these lists that are not there yet.
install_packages() {
  local missing root=
  missing=$(comm -23 <(sort -u "$@") <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort -u))
  [ -z "$missing" ] && return
  say "Installing" $missing
  [ "$(id -u)" = 0 ] || root=sudo
  $root apt-get update -qq
  $root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing
}

# build TARGET FOLDER 'CMAKE OPTIONS' PROGRAMS...: does only what has changed. TARGET is native or web.
build() {
  local target=$1 folder=$2 options=$3
  shift 3
  tools/deps.sh "build/deps/$target" "$target"
  # CMake runs again by itself when a CMakeLists.txt changes.
  [ -f "$folder/build.ninja" ] || cmake -S . -B "$folder" -G Ninja -DDEPS="$PWD/build/deps/$target" $options
  ninja -C "$folder" "$@"
}

build_page() {
  export NODE_PATH=/usr/share/nodejs # where Debian keeps what the compiler needs
  build web build/web -DCMAKE_TOOLCHAIN_FILE=/usr/share/emscripten/cmake/Modules/Platform/Emscripten.cmake
}
