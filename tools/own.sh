# What belongs to this clone alone, so that several can play at the same time: the folders of its player, and the address of its
# practice server. To be sourced from the top folder.

# `clone` in a player's folder leads to the clone that the folder belongs to. A clone without such a folder takes the first one
# that is new, or whose clone is gone: then it plays on with that player.
data_home=${XDG_DATA_HOME:-$HOME/.local/share} cache_home=${XDG_CACHE_HOME:-$HOME/.cache} # the game looks below them
unset own
for folder in '' /videopoker-{2..99}; do
  link=$data_home$folder/videopoker/clone
  [ -e "$link" ] || own=${own-$folder} # the first such folder, unless this clone has its own
  [ "$link" -ef . ] && own=$folder && break
done
data_home+=$own cache_home+=$own
data=$data_home/videopoker cache=$cache_home/videopoker

# All addresses that begin with 127 lead to this machine, and other programs often listen at 127.0.x.x. This address is always the
# same for the player's folder, since a browser keeps a page's player under it.
read -r number _ < <(cksum <<< "$data")
address=127.$((1 + number % 250)).$((number / 250 % 250)).$((3 + number / 62500 % 250))
