# What ./play and ./test do first, to be sourced from the top folder.

say() { printf '\n== %s\n' "$*"; }
fail() { printf '%s\n' "$*" >&2; exit 1; }
unset CDPATH # with it, "cd tools" may lead to another folder of that name
trap 'exit 130' INT # or the shell could go on: after Ctrl-C, some programs end as if they had failed

# Two that build in the same folder would get in each other's way. The lock ends with this shell, or with 8>&-.
one_at_a_time() {
  mkdir -p build
  { exec 8> build/lock; } 2> /dev/null || fail "build/ belongs to somebody else, as after sudo ./play. Delete it as root."
  flock --nonblock 8 || { say "Waiting for another build"; flock 8; }
}

# Of what apt says, the first trouble counts, since the rest follows from it. All other programs say last what is wrong.
first_trouble() { grep -m 1 -A 2 '^[EW]: \|^dpkg: error processing archive' "$1" || tail -n 1 "$1"; }

# install_packages LIST...: the Debian packages of these lists that are not there yet.
install_packages() {
  local names='' missing root='env DEBIAN_FRONTEND=noninteractive'
  # Debian 12's usual Boost does not know clang's coroutines; the one that does has its version in the name.
  grep -q bookworm /etc/os-release && names='s/^libboost-dev$/libboost1.81-dev/'
  missing=$(comm -23 <(sed "$names" "$@" | sort -u) <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort -u))
  [ -z "$missing" ] && return
  say "Installing as root, with the progress in build/packages.log:" $missing
  if [ "$(id -u)" != 0 ]; then
    root="sudo $root"
    { command -v sudo && sudo true; } > /dev/null || fail "Only root can do that:
  apt-get update && apt-get install --no-install-recommends" $missing
  fi
  # What an earlier installation left half done comes first, and another program that installs just now is waited for.
  {
    $root dpkg --configure -a
    $root apt-get update -qq
    $root apt-get install -y -q --no-install-recommends -o DPkg::Lock::Timeout=300 $missing
  } < /dev/null &> build/packages.log || fail "This has failed, as build/packages.log says:
$(first_trouble build/packages.log)"
}

# build TARGET FOLDER 'CMAKE OPTIONS' PROGRAMS...: does only what has changed. TARGET is native or web.
build() {
  local target=$1 folder=$2 options=$3
  # Compilers get their memory in large pages, where the system has them. That saves up to a fifth of their time.
  local -x GLIBC_TUNABLES=glibc.malloc.hugetlb=1
  shift 3
  tools/deps.sh "build/deps/$target" "$target" &> build/deps.log || fail "The libraries cannot be made, as build/deps.log says:
$(first_trouble build/deps.log)"
  # CMake keeps whole paths: a clone that was moved or copied would build its old folder.
  grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt" || rm -rf "$folder"
  # CMake runs again by itself when a CMakeLists.txt changes.
  [ -f "$folder/build.ninja" ] || cmake -S . -B "$folder" -G Ninja -DDEPS="$PWD/build/deps/$target" $options
  ninja -C "$folder" "$@"
  ninja -C "$folder" -t cleandead > /dev/null # such as the tests of a room that is gone
}

# build_game PROGRAMS...: what ./play opens, and these.
build_game() { build native build/play -DCMAKE_BUILD_TYPE=Release videopoker practice_server game_files "$@"; }
