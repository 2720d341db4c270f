@echo off
rem Builds Kiln, packs the sample world and starts the game in a window.
cd /d "%~dp0"
set DOTNET_CLI_TELEMETRY_OPTOUT=1
set DOTNET_NOLOGO=1
set DOTNET_GENERATE_ASPNET_CERTIFICATE=false

rem This fails without the command, and with an SDK that is too old.
dotnet --version >nul 2>nul
if errorlevel 1 (
    echo Kiln needs the .NET 10 SDK: https://dotnet.microsoft.com/download
    goto failed
)
rem By themselves programs find a runtime only in the system's folder.
if not defined DOTNET_ROOT for /f "tokens=2 delims=[]" %%r in ('dotnet --list-runtimes ^| findstr /b /c:"Microsoft.NETCore.App 10."') do set "DOTNET_ROOT=%%r\..\.."

echo Building. The first time takes a minute, and some more to fetch packages.
dotnet build tools\Play.slnf -c Release -v q -nologo -p:EnforceCodeStyleInBuild=false || goto failed
artifacts\bin\Packer\release\Packer sample\Content artifacts\world || goto failed
artifacts\bin\Kiln.Desktop\release\Kiln.Desktop --world artifacts\world %* || goto failed
exit /b 0

:failed
rem A console that a double click has opened would close over the message.
pause
exit /b 1
