#!/usr/bin/env bash
# usage: serve-while-played.sh FOLDER COMMAND...   runs a server until nobody holds the lock of FOLDER, as all do who play on it
folder=$1
"${@:2}" &
server=$!
exec > /dev/null 7< "$folder" # whoever waits for the server's first word waits for nothing else
flock 7
kill $server 2> /dev/null
wait
