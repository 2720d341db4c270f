@echo off
rem Builds Kiln, packs the sample world and starts the game in a window.
cd /d "%~dp0"
set DOTNET_CLI_TELEMETRY_OPTOUT=1
for %%p in (sample\Packer sample\Server src\Kiln.Desktop) do (
    dotnet build %%p -c Release -v q -nologo || exit /b 1
)
artifacts\bin\Packer\release\Packer sample\Content artifacts\world || exit /b 1
artifacts\bin\Kiln.Desktop\release\Kiln.Desktop --world artifacts\world %*
