# What belongs to this clone alone, so that several can play at the same time: its player's folders `data` and `cache`, and the
# `address` of its practice server. To be sourced from the top folder.

# `clone` in the player's folder leads to the clone that it belongs to. When that one is gone, another finds the player there.
for number in '' -{2..99}; do
  link=${XDG_DATA_HOME:-$HOME/.local/share}${number:+/videopoker$number}/videopoker/clone
  [ -e "$link" ] || : "${own=$number}"
  [ "$link" -ef . ] && own=$number && break
done
if [ "$own" ]; then # the game and the server look below these
  export XDG_DATA_HOME=${XDG_DATA_HOME:-$HOME/.local/share}/videopoker$own XDG_CACHE_HOME=${XDG_CACHE_HOME:-$HOME/.cache}/videopoker$own
fi
data=${XDG_DATA_HOME:-$HOME/.local/share}/videopoker
cache=${XDG_CACHE_HOME:-$HOME/.cache}/videopoker

# Always the same for this folder, since a browser keeps a page's player under its address.
read -r number _ < <(cksum <<< "$data")
address=127.$((1 + number % 250)).$((number / 250 % 250)).$((3 + number / 62500 % 250))
