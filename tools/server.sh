# The practice server of this clone, for ./play. To be sourced after own.sh.

# The server has the lock of the folder with its accounts for as long as it runs.
server=(flock --no-fork "$data/practice" build/play/practice/practice_server
  --http "$address:8080" --game "$address:9899" --data "$data/practice/players.sqlite")
is_served() { ! flock --nonblock "$data/practice" true; }

# All games and pages of this clone share one server, which ends with the last of them. To open /dev/tcp/ADDRESS/PORT is the
# shell's way to connect, so it fails where no server listens.
find_or_start_server() {
  if ! is_served; then
    say "Starting the practice server"
    # The server's first line comes when it can be reached. The server lasts longer than this script, and must keep neither of
    # its locks: 8 is that of the build, 9 that of those who play.
    read -r < <(setsid tools/serve-while-played.sh "$data" "${server[@]}" --sale 8>&- 9>&-) || exit 1 # the server has said why
  elif ! (: < "/dev/tcp/$address/8080") 2> /dev/null; then
    fail "The practice server runs at another address than $address: --server=ADDRESS plays on it."
  elif grep -qxF "$PWD/build/play/practice/practice_server (deleted)" < <(readlink /proc/[0-9]*/exe); then
    # It runs a file that the build has replaced.
    say "The practice server is older than this build. A new one starts when all games, ./play --web and ./play --serve are closed."
  fi
}

# What ./play --serve can be told stands in the server's own source, and so is known before anything is built.
server_usage() {
  sed -n '/USAGE = R"(/,/^)"/p' practice/settings.cpp |
    sed "1s/.*(//; \$d; s|127.0.0.1|$address|; s|~/.local/share/videopoker|$data|"
}
# In the usage, a line begins with "  --name N  ", "  --name VALUE  " or "  --name  ".
check_server_options() {
  local known
  known=$(server_usage)
  while [ $# -gt 0 ]; do
    case $known in
      *$'\n'"  $1 N "*)
        [[ ${2-} =~ ^[0-9]+$ ]] || fail "$1 needs a number: ./play --serve --help says which."
        shift 2 ;;
      *$'\n'"  $1 "[[:upper:]]*)
        [ $# -gt 1 ] || fail "$1 needs a value: ./play --serve --help says which."
        shift 2 ;;
      *$'\n'"  $1  "*) shift ;;
      *) fail "There is no option $1: ./play --serve --help names them all." ;;
    esac
  done
}
