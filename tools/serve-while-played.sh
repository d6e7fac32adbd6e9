#!/usr/bin/env bash
# usage: serve-while-played.sh FOLDER COMMAND...   runs a server until nobody holds the lock of FOLDER, as all do who play on it
folder=$1
"${@:2}" &
server=$!
exec > /dev/null 7< "$folder" # now the output ends with the server, so that nobody waits for its first line in vain
flock 7
kill $server 2> /dev/null
wait
