#!/usr/bin/env bash
# Says whether the builds for Windows and macOS get all their native libraries, which builds on Linux leave out.
set -u
cd "$(dirname "$0")/.." || exit 1
. tools/machine.sh

list_natives() {
    dotnet build src/Kiln.Desktop -c Release -v q -nologo -nodeReuse:false -t:ResolvePackageAssets -getItem:RuntimeTargetsCopyLocalItems \
        -p:NETCoreSdkPortableRuntimeIdentifier=$1 -p:ArtifactsPath="$PWD/artifacts/$1" 2>&1
}

need_machine
result=0
for machine in win-x64 osx-arm64; do
    if ! found=$(list_natives $machine); then
        if grep -q NU1301 <<<"$found"; then
            echo "$machine is not checked, since its packages cannot be fetched"
        else
            echo "$found"
            result=1
        fi
        continue
    fi
    for library in SDL3 SkiaSharp HarfBuzzSharp lua54 e_sqlcipher; do
        grep -qE "\"Filename\": \"(lib)?$library\"" <<<"$found" || { echo "$machine lacks $library"; result=1; }
    done
done
exit $result
