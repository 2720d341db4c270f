# Sourced by ./play and ./test: brings what a fresh machine lacks, or says in one line what is missing.

say() { printf '\033[1m%s\033[0m\n' "$*"; }

# have_library NAME: true when the dynamic linker finds it.
# Only root has its folder on the path.
have_library() { PATH=$PATH:/sbin:/usr/sbin ldconfig -p 2>/dev/null | grep -q "$1"; }

# need_machine [with_screen]: the SDK, the system libraries, and when asked what tests need: a virtual screen and the film decoder.
need_machine() {
    command -v dotnet >/dev/null || { say "Kiln needs the .NET 10 SDK (the command 'dotnet')."; exit 1; }
    local missing=()
    have_library libfontconfig.so.1 || missing+=(libfontconfig1)
    have_library libGL.so.1 || missing+=(libgl1 libgl1-mesa-dri)
    have_library libEGL.so.1 || missing+=(libegl1)
    [ -d /usr/share/fonts/truetype/noto ] || missing+=(fonts-noto-core)
    [ -n "$(find /usr/share/fonts -name 'NotoSansCJK*' -print -quit 2>/dev/null)" ] || missing+=(fonts-noto-cjk)
    if [ "${1:-}" = with_screen ]; then
        command -v Xvfb >/dev/null || missing+=(xvfb libgl1-mesa-dri)
        command -v xdotool >/dev/null || missing+=(xdotool)
        command -v ffmpeg >/dev/null || missing+=(ffmpeg)
    fi
    [ ${#missing[@]} -eq 0 ] && return
    if ! command -v apt-get >/dev/null; then
        say "Please install what these Debian packages hold, if it is not there: ${missing[*]}"
        return
    fi
    local as_root=()
    if [ "$(id -u)" != 0 ]; then
        if ! sudo -n true 2>/dev/null && [ ! -t 0 ]; then
            say "Please run: sudo apt-get install ${missing[*]}"
            exit 1
        fi
        as_root=(sudo)
    fi
    say "Installing ${missing[*]}"
    "${as_root[@]}" apt-get update -qq >/dev/null
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null ||
        { say "Could not install ${missing[*]}"; exit 1; }
}

# build PROJECT: quiet when it works, everything when not.
build() {
    say "Building ${1%.*}"
    local output
    output=$(dotnet build "$1" -c Release -v q -nologo -nodeReuse:false -m:4 2>&1) || { echo "$output"; exit 1; }
}

# program NAME: path of a built program.
program() { echo "artifacts/bin/$1/release/$1"; }

# pack: builds the sample world's packs; what did not change is not built again.
pack() { "$(program Packer)" sample/Content artifacts/world || exit 1; }
