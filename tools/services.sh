# Sourced by ./test: lets tests ask a PostgreSQL and a Redis of their own, which are gone with them.

postgres_programs() { # its clients come without the server
  local founder; founder=$(ls /usr/lib/postgresql/*/bin/initdb 2>/dev/null | tail -1)
  printf '%s' "${founder%/initdb}"
}

# What has to be installed for them, by the names of Debian's packages.
missing_services() {
  [ -n "$(postgres_programs)" ] || printf 'postgresql '
  command -v redis-server >/dev/null || printf 'redis-server '
}

with_services() {
  local programs place redis status=0
  programs=$(postgres_programs)
  place=$(mktemp -d /tmp/korvessa-services.XXXXXX)
  local owner=() # PostgreSQL doesn't let itself be started by root
  if [ "$(id -u)" = 0 ]; then chown postgres "$place"; owner=(runuser -u postgres --); fi
  (cd "$place" && "${owner[@]}" "$programs/initdb" -D "$place/data" -A trust -U korvessa -E UTF8 --locale=C &&
    "${owner[@]}" "$programs/pg_ctl" -D "$place/data" -l "$place/log" -w -o "-k $place -c listen_addresses= -c fsync=off -c max_connections=500" start) >/dev/null || return 1
  redis-server --port 0 --unixsocket "$place/redis" --save "" >/dev/null &
  redis=$!
  KORVESSA_DATABASE="Host=$place;Username=korvessa" KORVESSA_REDIS="!$place/redis" "$@" || status=$?
  kill "$redis"
  (cd "$place" && "${owner[@]}" "$programs/pg_ctl" -D "$place/data" -m immediate stop) >/dev/null
  rm -rf "$place"
  return $status
}
