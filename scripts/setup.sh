# Set-up that ./play, ./test and the playthrough share: installs what is missing where that is allowed, else says what to install.

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_GENERATE_ASPNET_CERTIFICATE=false
# Where the SDK belongs to somebody else, its first start would report a trouble with workloads, which nobody here uses.
export DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1
# Else the compiler counts its own calls to become quicker, and a build is over before that pays.
export DOTNET_TieredPGO=0

need_sdk() {
    local sdks
    sdks=$(dotnet --list-sdks 2>/dev/null) || sdks=
    if [[ $'\n'$sdks != *$'\n'10.* ]]; then
        echo "Zoomvale needs the .NET 10 SDK: install dotnet-sdk-10.0, or get it from https://dotnet.microsoft.com/download, then try again." >&2
        exit 1
    fi
}

# The system that this is, in the words of .NET.
this_system() {
    case "$(uname -sm)" in
        "Linux aarch64") echo linux-arm64 ;;
        Linux*) echo linux-x64 ;;
        "Darwin arm64") echo osx-arm64 ;;
        Darwin*) echo osx-x64 ;;
        *) echo win-x64 ;;
    esac
}

# A Mac has no nproc.
count_cores() { nproc 2>/dev/null || getconf _NPROCESSORS_ONLN 2>/dev/null || echo 2; }

# OpenGL, with a software driver where there is no graphics card. Every desktop has it; servers and containers may not.
need_picture_libraries() {
    need_libraries libGL.so.1=libgl1 libEGL.so.1=libegl1
}

# The reference compiler for shaders, for a test of them.
need_shader_compiler() {
    command -v glslangValidator >/dev/null || install_packages glslang-tools
}

# What a window on a screen needs besides; the last one is for message boxes, which end the program without it.
need_window_libraries() {
    need_libraries libGL.so.1=libgl1 libEGL.so.1=libegl1 libX11.so.6=libx11-6 libXext.so.6=libxext6 libXi.so.6=libxi6 \
        libXcursor.so.1=libxcursor1 libXrandr.so.2=libxrandr2
}

# A screen for windows. Where there is none, "screen" gets the words that put a program onto a virtual one.
need_screen() {
    screen=()
    need_window_libraries
    [ "$(uname -s)" = Linux ] && [ -z "${DISPLAY:-}${WAYLAND_DISPLAY:-}${SDL_VIDEO_DRIVER:-}" ] || return 0
    command -v xvfb-run >/dev/null || install_packages xvfb xauth
    # It looks for a free number from there on; two that begin at the same one at once may both take it, and then one has no screen.
    screen=(xvfb-run -n $((100 + $$ % 50000)) -a -s "-screen 0 ${SCREEN_SIZE:-1280x720}x24")
}

# Pairs of a library and the Debian package that brings it.
need_libraries() {
    local known pair missing=()
    # An ordinary user's path lacks the folders of ldconfig; without it nothing can be said, and the program tells itself what it misses.
    known=$(PATH="$PATH:/usr/sbin:/sbin" ldconfig -p 2>/dev/null) || return 0
    for pair in "$@"; do
        [[ $known == *"${pair%=*} "* ]] || missing+=("${pair#*=}")
    done
    [ ${#missing[@]} = 0 ] || install_packages "${missing[@]}"
}

install_packages() {
    if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
        echo "Installing $* ..." >&2
        local patience=(-o Acquire::Retries=1 -o Acquire::http::Timeout=20 -o DPkg::Lock::Timeout=60) # where there is no network, or somebody else installs
        apt-get "${patience[@]}" update -qq >/dev/null && DEBIAN_FRONTEND=noninteractive apt-get "${patience[@]}" install -qq -y --no-install-recommends "$@" >/dev/null && return 0
    fi
    echo "Zoomvale needs these packages: install $*, then try again." >&2
    exit 1
}

# Builds a project when a source is newer than its program: build_when_older PROJECT PROGRAM
# Folders count too: a deleted file shows in its folder's time.
build_when_older() {
    if [ -x "$2" ] && [ -z "$(find src "$1" Directory.* global.json \( -name bin -o -name obj \) -prune -o -newer "$2" -print 2>/dev/null | head -n 1)" ]; then
        return 0
    fi
    need_sdk
    [ -x "$2" ] || echo "Building $1; the first time takes a minute or two ..." >&2
    rm -rf "$(dirname "$2")/Content" # the build brings files, and never takes one away
    dotnet build "$1" -c Release --nologo -v quiet || exit 1
    mark_built "$2"
}

# Makes programs as new as the build that found nothing to change in them. On Windows their files have another name, and an empty one beside
# it would be taken for the program.
mark_built() {
    local program
    for program in "$@"; do touch -c "$program" "$program.exe"; done
}
