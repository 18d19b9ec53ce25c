# Sourced by play, check and workbench: finds the .NET SDK and installs what the system lacks, or says what to install.

say() { printf '%s\n' "$*" >&2; }

need_dotnet() {
  export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1
  command -v dotnet >/dev/null || export PATH="$PATH:$HOME/.dotnet"
  if ! dotnet --list-sdks 2>/dev/null | grep -q '^10\.'; then
    say "Halvane needs the .NET 10 SDK. Install it with your system's package manager (dotnet-sdk-10.0) or from https://dot.net."
    exit 1
  fi
}

have_library() { { ldconfig -p || /sbin/ldconfig -p; } 2>/dev/null | grep "$1" >/dev/null; }

# need_packages PACKAGE...: installs Debian packages as root, else names the command that does.
need_packages() {
  [ $# -eq 0 ] && return
  if command -v apt-get >/dev/null && [ "$(id -u)" = 0 ]; then
    say "Installing $*"
    export DEBIAN_FRONTEND=noninteractive
    { apt-get update -qq && apt-get install -y -qq --no-install-recommends "$@"; } >/dev/null 2>&1 && return
    say "Installing failed. Try: apt-get install $*"
  elif command -v apt-get >/dev/null; then
    say "Missing on this system. Install it with: sudo apt-get install $*"
  else
    say "Missing on this system: $* (Debian's names); install them with your package manager."
  fi
  exit 1
}

need_graphics() {
  [ "$(uname)" = Linux ] || return 0
  local missing=()
  have_library libGL.so.1 || missing+=(libgl1 libgl1-mesa-dri)
  have_library libX11.so.6 || missing+=(libx11-6)
  have_library libXrandr.so.2 || missing+=(libxrandr2)
  have_library libXinerama.so.1 || missing+=(libxinerama1)
  have_library libXcursor.so.1 || missing+=(libxcursor1)
  have_library libXi.so.6 || missing+=(libxi6)
  need_packages "${missing[@]}"
}

# Chinese is the only language of the game whose letters a system may lack.
need_chinese_font() {
  [ "$(uname)" = Linux ] || return 0
  case "${LC_ALL:-${LC_MESSAGES:-${LANG:-}}}" in zh*) ;; *) return 0 ;; esac
  command -v fc-list >/dev/null && [ -n "$(fc-list :lang=zh family)" ] && return
  ls /usr/share/fonts/opentype/noto/NotoSansCJK* >/dev/null 2>&1 || need_packages fonts-noto-cjk
}

# Everybody looks for a free screen from another number on: two who ask for the same one at the same moment would both lose it.
# They also need -noreset: when its last window closes, a screen begins anew, and refuses whoever comes meanwhile.
virtual_screen=(xvfb-run -a -n $((100 + $$ % 9000)))

need_virtual_screen() {
  local missing=()
  command -v xvfb-run >/dev/null || missing+=(xvfb)
  command -v xauth >/dev/null || missing+=(xauth)
  [ -e /usr/lib/*/dri/swrast_dri.so ] 2>/dev/null || ls /usr/lib/*/libgallium* /usr/lib/*/dri/* >/dev/null 2>&1 || missing+=(libgl1-mesa-dri)
  need_packages "${missing[@]}"
}

# build PROJECT [OPTION...]: prints only what went wrong. Analyzers take three quarters of the time, so only ./check runs them.
build() {
  local log
  log=$(dotnet build "$1" -c Release -v quiet "${@:2}" 2>&1) || { say "$log"; exit 1; }
}

# pack: turns what changed of the designers' sources into what the game loads. Needs the workbench built.
pack() { dotnet "$here/artifacts/bin/Workbench/release/Workbench.dll" pack || exit 1; }

# build_and_pack PROJECT [OPTION...]: builds and packs, and remembers for make_ready that it has.
build_and_pack() {
  local begun done=$here/artifacts/.ready
  mkdir -p "$here/artifacts"
  begun=$(mktemp "$done.XXXXXX")
  commit_here >"$begun"
  build "$@"
  pack
  mv "$begun" "$done"  # as old as the beginning, so that what changed meanwhile is newer
}

commit_here() { git -C "$here" rev-parse HEAD 2>/dev/null || true; }

# make_ready: builds the game, unless neither a file nor the commit has changed since it last was, and packs what changed or was damaged.
make_ready() {
  local done=$here/artifacts/.ready
  if [ -e "$done" ] && [ "$(cat "$done")" = "$(commit_here)" ] &&
    [ -z "$(find "$here"/{src,tools} "$here"/*.* -newer "$done" -print -quit)" ]; then pack; return; fi
  [ -e "$done" ] || say "Building Halvane. The first time takes a few minutes."
  build_and_pack "$here/tools/Workbench/Workbench.csproj" -p:RunAnalyzers=false
}

# lint: stops when something in the packed content can't be right, or a line of code is too long.
lint() { dotnet "$here/artifacts/bin/Workbench/release/Workbench.dll" lint || exit 1; }
