# What belongs to this clone alone, so that several can play at the same time: the folders of its player, and the address of its
# practice server. To be sourced from the top folder.

# `clone` in the player's folder leads to the clone that it belongs to. A clone that has none takes the first folder that is new,
# or whose clone is gone: then it plays on with that player.
data_home=${XDG_DATA_HOME:-$HOME/.local/share} cache_home=${XDG_CACHE_HOME:-$HOME/.cache} # the game looks below them
unset own
for number in '' /videopoker-{2..99}; do
  link=$data_home$number/videopoker/clone
  [ -e "$link" ] || : "${own=$number}"
  [ "$link" -ef . ] && own=$number && break
done
data_home+=$own cache_home+=$own
data=$data_home/videopoker cache=$cache_home/videopoker

# Always the same for this folder, since a browser keeps a page's player under its address.
read -r number _ < <(cksum <<< "$data")
address=127.$((1 + number % 250)).$((number / 250 % 250)).$((3 + number / 62500 % 250))
