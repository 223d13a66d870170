#!/bin/sh
# Plays as players do, on real sockets and in real time, without a screen: the game comes up, reaches its local server
# and ends cleanly; a second one beside it says in a sentence why it doesn't start.
# play.sh TORVANE
export SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy
data=$(mktemp -d)
trap 'rm -rf "$data"' EXIT
port=$((20000 + $$ % 4000 * 3)) # others may play on this machine; each game takes three

XDG_DATA_HOME=$data "$1" --port $port > "$data/first" 2>&1 &
first=$!
for second in $(seq 60); do # a busy machine takes its time
    sleep 1
    grep -q "$(printf ':%04X ' $port)" /proc/net/tcp /proc/net/tcp6 && break
done
sleep 3
XDG_DATA_HOME=$data/other timeout 20 "$1" --port $port > "$data/second" 2>&1
second=$?
kill -TERM $first
wait $first
status=$?

cat "$data/first" "$data/second"
[ $status = 0 ] || { echo "the game ended with status $status"; exit 1; }
[ $second = 1 ] && grep -q 已经在运行 "$data/second" || { echo "the second one ended with status $second"; exit 1; }
