# Sourced by ./play and ./test: brings what a fresh machine lacks, or says what is missing, and builds.

say() { printf '\033[1m%s\033[0m\n' "$*"; }

fail() { say "$@"; exit 1; }

# need_machine [with_screen]: the SDK, the system's libraries and fonts; with the argument also what tests need.
need_machine() {
    find_dotnet
    missing='' needed='' packages=''
    [ "$(uname)" != Linux ] || look_for_libraries
    if [ "${1:-}" = with_screen ]; then
        need_program Xvfb 'xvfb libgl1-mesa-dri'
        need_program xdotool xdotool
        need_program ffmpeg ffmpeg
    fi
    [ -z "$missing" ] || { may_install && install; } || name_missing
    # Without the library ICU, .NET runs only in its invariant mode, which is enough for Kiln. The packages installed just now may include ICU.
    list_libraries
    has_library libicuuc.so ||
        export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1 DOTNET_SYSTEM_GLOBALIZATION_PREDEFINED_CULTURES_ONLY=0
}

name_missing() {
    say "Missing here: $missing"
    ! command -v apt-get >/dev/null || echo "An administrator installs it with: apt-get install$packages"
    [ -z "$needed" ] || fail "Kiln cannot do without $needed."
}

find_dotnet() {
    command -v dotnet >/dev/null && dotnet --list-sdks | grep -q '^10\.0' ||
        fail "Kiln needs the .NET 10 SDK (the command 'dotnet'): https://dotnet.microsoft.com/download"
    # By themselves programs find a runtime only in the system's folder.
    [ -n "${DOTNET_ROOT:-}" ] ||
        DOTNET_ROOT=$(dotnet --list-runtimes | sed -nE 's|^Microsoft.NETCore.App 10\..*\[(.*)/shared/.*|\1|p' | tail -n 1)
    export DOTNET_ROOT DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_GENERATE_ASPNET_CERTIFICATE=false
    # Without a network the build would try for a minute and a half.
    export NUGET_ENHANCED_MAX_NETWORK_TRY_COUNT=2
    [ -w ~ ] || export DOTNET_CLI_HOME="$PWD/artifacts" XDG_CACHE_HOME="$PWD/artifacts" \
        NUGET_PACKAGES="$PWD/artifacts/packages" NUGET_HTTP_CACHE_PATH="$PWD/artifacts/packages/.replies"
}

look_for_libraries() {
    list_libraries
    need_library libssl.so libssl3
    need_library libfontconfig.so.1 libfontconfig1
    need_library libGL.so.1 'libgl1 libgl1-mesa-dri'
    need_library libEGL.so.1 libegl1
    has_library 'libpulse\.so\|libpipewire-\|libasound\.so' || lack 'a library for sound such as libpulse' libpulse0
    if ! have_font '\.[ot]t[cf]'; then
        need 'a font such as Noto Sans' fonts-noto-core
    elif ! have_font 'NotoSans[-[]'; then
        lack 'the font Noto Sans' fonts-noto-core
    fi
    have_font NotoSansCJK || lack 'the font Noto Sans CJK' fonts-noto-cjk
}

font_folders=(/usr/share/fonts /usr/local/share/fonts ~/.fonts ~/.local/share/fonts)

have_font() { { fc-list || find "${font_folders[@]}"; } 2>/dev/null | grep -q "$1"; }

# Only root has the folder of ldconfig on the path.
list_libraries() { libraries=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p 2>/dev/null); }

# A system that cannot list its libraries counts as complete.
has_library() { [ -z "$libraries" ] || grep -q "$1" <<<"$libraries"; }

need_library() { has_library "$1" || need "the library $1" "$2"; }

need_program() { command -v "$1" >/dev/null || need "the program $1" "$2"; }

need() { needed+="${needed:+, }$1"; lack "$@"; }

# lack WHAT PACKAGES: notes what is missing, in words that users of any system can look up, and as the names of Debian's packages.
lack() { missing+="${missing:+, }$1"; packages+=" $2"; }

# Who may not use sudo is not asked for a password. What Kiln can do without is tried once a day, since that takes time without a network.
may_install() {
    command -v apt-get >/dev/null || return 1
    [ -n "$needed" ] || [ -z "$(find artifacts/uninstalled -mtime -1 2>/dev/null)" ] || return 1
    [ "$(id -u)" != 0 ] || return 0
    command -v sudo >/dev/null || return 1
    sudo -n true 2>/dev/null || { [ -t 0 ] && id -nG | grep -qwE 'sudo|wheel|admin'; }
}

install() {
    say "Installing$packages"
    # Asks for the password before the first step, so that nobody who gets it wrong is asked again at each step.
    [ "$(id -u)" = 0 ] || sudo true || return 1
    # A fresh machine has no list of packages, or an old one.
    fetch || { apt update && fetch; } || { mkdir -p artifacts && touch artifacts/uninstalled 2>/dev/null; return 1; }
}

# fetch: installs the packages, and says first how much there is to download.
fetch() {
    LC_ALL=C apt-get install --print-uris --no-install-recommends $packages 2>/dev/null | grep '^Need to get'
    apt install --no-install-recommends $packages
}

# apt ARGUMENT...: runs apt-get as root, and waits while another one is at work.
apt() {
    local as_root='' output
    [ "$(id -u)" = 0 ] || as_root=sudo
    until output=$($as_root env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -y -qq -o Acquire::Retries=0 "$@" 2>&1); do
        grep -q 'Could not get lock' <<<"$output" || return 1
        sleep 2
    done
}

# take_turn: waits until no other run builds or packs in this checkout. The turn lasts until end_turn, or the end of the script.
take_turn() {
    mkdir -p artifacts && exec 9<artifacts || exit 1
    turn -n && return
    [ $? != 1 ] || { say "Another run is at work here. This one goes on after it."; turn && return; }
    say "This system cannot make runs wait for each other. Start no other one here before this one has built."
}

# end_turn: also what outlives the script, such as the game and the compiler's server, must start without file 9.
end_turn() { exec 9<&-; }

# turn [-n]: locks file 9 for this script, with -n only if nobody else has it: 1 if somebody has, more if it cannot be locked.
# macOS lacks flock, but has Perl.
turn() {
    if command -v flock >/dev/null; then
        flock "$@" 9
    else
        perl -e 'flock STDIN, @ARGV ? 6 : 2 or exit($!{EWOULDBLOCK} ? 1 : 2)' -- "$@" <&9
    fi
}

# build PROJECTS [OPTION...]: names each project that is done; the compiler is heard only when one fails.
build() {
    local log=artifacts/build.log name
    mkdir -p artifacts && : >"$log" || exit 1
    [ -e artifacts/obj ] || say "The first build takes a minute, and some more where it has to fetch packages (160 MB)."
    printf 'Building:'
    # Compilers that run for seconds do not gain from measuring themselves.
    DOTNET_TieredPGO=0 dotnet build "$@" -c Release -v m -nologo -tl:off -clp:NoSummary -nodeReuse:false -m:4 2>&1 9<&- | while IFS= read -r line; do
        echo "$line" >>"$log"
        name=${line%% -> *}
        [ "$name" = "$line" ] || printf ' %s' "${name##* }"
    done
    local result=${PIPESTATUS[0]}
    echo
    if [ "$result" != 0 ]; then
        ! grep -q NU1301 "$log" || fail "The packages that Kiln is built with cannot be fetched. Is there a network?"
        cat "$log"
        exit 1
    fi
}

# program NAME: path of a built program.
program() { echo "artifacts/bin/$1/release/$1"; }

# pack: builds the sample world's packs; what did not change is not built again.
pack() { "$(program Packer)" sample/Content artifacts/world || exit 1; }

# make_game PROJECTS [OPTION...]: builds the projects and packs the sample world, each only if a source has changed since it was last done.
make_game() {
    once artifacts/bin 'Directory.* global.json tools src sample/Packer sample/Server sample/Workshop sample/Content/palette.json' build "$@"
    # The packs contain a font of this system. A blank would cut a folder's name in two, so "?" stands for it.
    once artifacts/world "artifacts/bin/made sample/Content settings.json ${font_folders[*]// /?}" pack
}

# once FOLDER SOURCES COMMAND...: runs the command, which fills the folder, at first and whenever a source has changed.
once() {
    local folder=$1 sources=$2 content
    # In a copied checkout the times say nothing. Fonts, whose paths are absolute, are not copied with it.
    content=$(find $sources -type f ! -path '/*' -exec cksum {} + 2>/dev/null | LC_ALL=C sort | cksum)
    if [ -e "$folder/made" ]; then
        # Making a checkout read-only renews its files' times, so a read-only folder counts as up to date.
        [ -w "$folder" ] || return 0
        [ "$(cat "$folder/made")" != "$content" ] || [ -n "$(find $sources -cnewer "$folder/made" 2>/dev/null | head -n 1)" ] || return 0
    fi
    mkdir -p "$folder" && echo "$content" >"$folder/making" || exit 1
    "${@:3}"
    mv "$folder/making" "$folder/made"
}
