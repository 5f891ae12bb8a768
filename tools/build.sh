# For the commands in the top folder: "run PROJECT PROGRAM ARGUMENTS..." builds the release if anything has changed, and starts it.
here=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
# In English, as "./test" reads how many tests passed.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en

need() { command -v "$1" >/dev/null || { echo "$2"; exit 1; }; }
need_tools() {
  local sdk="The .NET 10 SDK is missing: https://dotnet.microsoft.com/download"
  need dotnet "$sdk"
  dotnet --list-sdks | grep -qE '^[1-9][0-9]\.' || { echo "$sdk"; exit 1; }
  need node "Node.js 20 or newer is missing: https://nodejs.org"
  need npm "Node.js is there, but npm is missing. Some systems pack it apart, for example: sudo apt-get install npm"
}

# Of a build that goes well, only how far the baking is; of one that fails, everything.
quietly() {
  local log; log=$(mktemp)
  "$@" -tl:off 2>&1 | tee "$log" | grep --line-buffered -E ': [0-9]+ of [0-9]+$' >&2
  [ "${PIPESTATUS[0]}" = 0 ] || { cat "$log"; rm "$log"; exit 1; }
  rm "$log"
}

# Drawing needs EGL, OpenGL and a driver; desktops have them all, bare servers and containers don't.
need_drawing() {
  [ "$(uname)" = Linux ] || return 0
  [ "$(PATH=$PATH:/sbin ldconfig -p 2>/dev/null | grep -oE 'lib(EGL|GL)\.so\.1 ' | sort -u | wc -l)" = 2 ] && return 0
  local packages="libegl1 libgl1 libgl1-mesa-dri libgles2"
  if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
    echo "Installing $packages..."
    { apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq $packages; } >/dev/null 2>&1 ||
      echo "That failed. Please install $packages yourself."
  else
    echo "For fast drawing install EGL and Mesa's drivers, for example: sudo apt-get install $packages"
  fi
}

# Asking the build takes seconds even when it has nothing to do. Folders count too: they change when a file is deleted.
# But content/art also does when the build itself puts the art packages there.
changed_since() {
  [ ! -e "$1" ] || [ -n "$(find "$here"/{src,tools,content,Directory.*} -name node_modules -prune -o ! -path "$here/content/art" -newer "$1" -print -quit)" ]
}

# Whoever joins friends needs their very commit, even if nothing that is built has changed since: the server compares.
# Where git cannot tell, as it is missing or the folder is somebody else's, each joining builds.
commit() { [ ! -e "$here/.git" ] || git -C "$here" rev-parse HEAD 2>/dev/null || echo "$RANDOM"; }
joins_from_another_commit() { [ "${2:-}" = --server ] && [ "$(commit)" != "$(cat "$1")" ]; }

# Compiled ahead, a program starts a third sooner. Where that cannot be had, it runs as it was built.
# The copy appears only when it is whole, and bears the date of the build that it was made from.
# The build takes ' and ; in a path for its own signs, so here and in "./pack" it is told relative ones.
compile_ahead() {
  local target="$here/artifacts/ahead/$1" fresh
  mkdir -p "$here/artifacts/ahead" && fresh=$(mktemp -d "$target.XXXXXX") || return
  touch -r "$here/artifacts/$1.built" "$fresh/built" &&
    dotnet msbuild "$here/tools/Ahead/Ahead.proj" -restore -t:CompileAhead -nodeReuse:false \
      -p:From="../../artifacts/bin/$1/release" -p:To="../../artifacts/ahead/${fresh##*/}" >/dev/null 2>&1 &&
    rm -rf "$target" && mv "$fresh" "$target"
  rm -rf "$fresh"
}

is_ahead() { [ -e "$here/artifacts/ahead/$1/built" ] && ! [ "$here/artifacts/$1.built" -nt "$here/artifacts/ahead/$1/built" ]; }

run() {
  local project=$1 program="$here/artifacts/bin/${1##*/}/release/$2" built="$here/artifacts/${1##*/}.built"
  shift 2
  need dotnet "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download"
  if [ ! -e "$program" ] || [ ! -d "$here/artifacts/shipped/AssetBundles" ] || changed_since "$built" || joins_from_another_commit "$built" "$@"; then
    need_tools
    need_drawing
    # What is edited while the build runs must count as changed the next time.
    mkdir -p "$here/artifacts" && commit >"$built.new"
    if [ -e "$program" ]; then echo "Building."; else echo "Building. The first time this takes some minutes."; fi >&2
    quietly dotnet build "$here/$project" -c Release
    mv "$built.new" "$built"
    # Nobody waits for it: the game's next start has the benefit.
    [ "$project" != src/Desktop ] || compile_ahead Desktop </dev/null >/dev/null 2>&1 &
    [ "$project" != tools/Bench ] || compile_ahead Bench
  fi
  is_ahead "${project##*/}" && program="$here/artifacts/ahead/${project##*/}/${program##*/}"
  exec dotnet "$program" "$@"
}
