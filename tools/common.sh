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

# build FOLDER 'CMAKE OPTIONS' TARGETS...: does only what has changed.
build() {
  local folder=$1 options=$2
  shift 2
  tools/deps.sh build/deps/native native
  # CMake runs again by itself when a CMakeLists.txt changes.
  [ -f "$folder/build.ninja" ] || cmake -S . -B "$folder" -G Ninja $options
  ninja -C "$folder" "$@"
}
