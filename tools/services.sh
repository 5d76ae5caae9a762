# Sourced by ./test: lets tests ask a PostgreSQL of their own, which is gone with them.

postgres_programs() { ls -d /usr/lib/postgresql/*/bin 2>/dev/null | tail -1; }

with_postgres() {
  local programs place status=0
  programs=$(postgres_programs)
  place=$(mktemp -d /tmp/korvessa-postgres.XXXXXX)
  local owner=() # it doesn't let itself be started by root
  if [ "$(id -u)" = 0 ]; then chown postgres "$place"; owner=(runuser -u postgres --); fi
  (cd "$place" && "${owner[@]}" "$programs/initdb" -D "$place/data" -A trust -U korvessa -E UTF8 --locale=C &&
    "${owner[@]}" "$programs/pg_ctl" -D "$place/data" -l "$place/log" -w -o "-k $place -c listen_addresses= -c fsync=off -c max_connections=500" start) >/dev/null || return 1
  KORVESSA_DATABASE="Host=$place;Username=korvessa" "$@" || status=$?
  (cd "$place" && "${owner[@]}" "$programs/pg_ctl" -D "$place/data" -m immediate stop) >/dev/null
  rm -rf "$place"
  return $status
}
