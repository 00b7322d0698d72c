# Set-up that ./play and ./test share: installs what is missing where that is allowed, else says what to install.

need_sdk() {
    if ! command -v dotnet >/dev/null || ! dotnet --list-sdks | grep -q '^10\.'; then
        echo "Zoomvale needs the .NET 10 SDK: install dotnet-sdk-10.0, then try again." >&2
        exit 1
    fi
}

# The window needs OpenGL and X11 or Wayland, which every desktop has; servers and containers may not.
need_window_libraries() {
    [ "$(uname -s)" = Linux ] || return 0
    local missing=()
    ldconfig -p | grep -q 'libGL\.so\.1' || missing+=(libgl1)
    ldconfig -p | grep -q 'libEGL\.so\.1' || missing+=(libegl1)
    ldconfig -p | grep -q 'libX11\.so\.6' || missing+=(libx11-6)
    ldconfig -p | grep -q 'libXext\.so\.6' || missing+=(libxext6)
    [ ${#missing[@]} = 0 ] || install_packages "${missing[@]}"
}

install_packages() {
    if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
        echo "Installing $* ..." >&2
        apt-get update -qq >/dev/null && DEBIAN_FRONTEND=noninteractive apt-get install -qq -y --no-install-recommends "$@" >/dev/null && return 0
    fi
    echo "Zoomvale needs these packages: install $*, then try again." >&2
    exit 1
}
