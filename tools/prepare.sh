# Sourced by ./play and ./test: finds what the game needs and installs what is missing, or says how.

say() { printf '%s\n' "$*" >&2; }

if ! command -v dotnet >/dev/null; then
  say "Korvessa needs the .NET 10 SDK, and there is no 'dotnet' here. Install it, then run this again."
  exit 1
fi
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

# Whether anything below the paths has changed since the file was made. Folders count too: they tell of what was deleted or
# moved in, for a file that is moved keeps its old date.
is_newer() { # is_newer FILE PATH...
  local made=$1; shift
  [ ! -e "$made" ] || [ -n "$(find "$@" -newer "$made" | head -n 1)" ]
}

# Makes the game's bundles from what changed in content, or in the code behind them, and shows how far it is.
pack_content() {
  local packer=artifacts/bin/Content/release bundles=artifacts/bundles
  if [ ! -e $packer ] || ! is_newer $bundles/version.txt $packer content $bundles; then return 0; fi
  say "Packing what changed in content ..."
  dotnet $packer/Korvessa.Content.dll content $bundles >artifacts/build.log || return 1
  touch $bundles/version.txt
}

# Installs packages, if this user may.
install_packages() { # install_packages PACKAGE...
  command -v apt-get >/dev/null && [ "$(id -u)" = 0 ] || return 1
  say "Installing what is missing: $*"
  { apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@"; } >/dev/null
}

# What has to be installed for a window, by the names of Debian's packages.
missing_for_display() {
  [ "$(uname)" = Linux ] || return 0
  local libraries; libraries=$(ldconfig -p 2>/dev/null || /sbin/ldconfig -p)
  for pair in libGL.so.1:libgl1 libX11.so.6:libx11-6 libXrandr.so.2:libxrandr2 libXinerama.so.1:libxinerama1 \
    libXcursor.so.1:libxcursor1 libXi.so.6:libxi6; do
    case "$libraries" in *"${pair%%:*}"*) ;; *) printf '%s ' "${pair#*:}" ;; esac
  done
  [ -z "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] || return 0
  command -v Xvfb >/dev/null || printf 'xvfb '
  case "$libraries" in *libGLX_mesa.so.0*) ;; *) printf 'libgl1-mesa-dri libglx-mesa0 ' ;; esac
}

# Runs a command on the screen that is there, or on a virtual one, if nothing is missing for it. With "exec" before it, it gets this process and its signals.
with_display() {
  if [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; then "$@"; return; fi
  say "There is no display here, so Korvessa runs on a virtual screen of ${KORVESSA_SCREEN:=1280x720}."
  # The server itself looks for a free number, so two that start at once never share one. Without -noreset it would
  # start anew whenever the last window closes, and the next window could not open meanwhile.
  # Its session is its own, for Ctrl+C and the like are meant for the game, which has to save. It goes once this process has.
  local number
  read -r number < <(exec setsid bash -c '"${@:2}" & while kill -0 $1 && kill -0 $!; do sleep 0.5; done; kill $!' - $$ \
    Xvfb -displayfd 1 -noreset -screen 0 "${KORVESSA_SCREEN}x24" -nolisten tcp 2>/dev/null) ||
    { say "The virtual screen (Xvfb) did not start."; exit 1; }
  DISPLAY=":$number" KORVESSA_SCREEN=$KORVESSA_SCREEN "$@" # by the latter the window knows that nobody puts a frame round it
}
