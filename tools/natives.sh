#!/usr/bin/env bash
# Says whether the builds for Windows and macOS get all their native libraries, which builds on Linux leave out.
set -u
cd "$(dirname "$0")/.." || exit 1

result=0
for machine in win-x64 osx-arm64; do
    found=$(dotnet build src/Kiln.Desktop -c Release -v q -nologo -t:ResolvePackageAssets -getItem:RuntimeTargetsCopyLocalItems \
        -p:NETCoreSdkPortableRuntimeIdentifier=$machine -p:ArtifactsPath="$PWD/artifacts/$machine" 2>&1)
    ! grep -q NU1301 <<<"$found" || { echo "$machine is not checked, since its packages cannot be fetched"; continue; }
    for library in SDL3 SkiaSharp HarfBuzzSharp lua54 e_sqlcipher; do
        grep -qE "\"Filename\": \"(lib)?$library\"" <<<"$found" || { echo "$machine lacks $library"; result=1; }
    done
done
exit $result
