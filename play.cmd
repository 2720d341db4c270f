@echo off
setlocal
rem Builds Kiln, packs the sample world and starts the game in a window.
cd /d "%~dp0"
set DOTNET_CLI_TELEMETRY_OPTOUT=1
set DOTNET_NOLOGO=1
set DOTNET_GENERATE_ASPNET_CERTIFICATE=false
rem Without a network the build would try for a minute and a half.
set NUGET_ENHANCED_MAX_NETWORK_TRY_COUNT=2

rem This fails without the command, and with an SDK that is too old.
dotnet --version >nul 2>nul
if errorlevel 1 (
    echo Kiln needs the .NET 10 SDK: https://dotnet.microsoft.com/download
    goto failed
)
rem By themselves programs find a runtime only in the system's folder.
if not defined DOTNET_ROOT for %%d in (dotnet.exe) do set "DOTNET_ROOT=%%~dp$PATH:d"

echo Building. The first time takes a minute, and some more to fetch packages.
rem Where nothing can be written, the loop below would wait forever.
set try=artifacts\try%random%
mkdir %try%
if not exist %try% goto failed
rmdir %try%
set result=
set told=
:turn
call :take 2>nul
if not defined result (
    if not defined told echo Another run is at work here. This one goes on after it.
    set told=1
    ping -n 2 127.0.0.1 >nul
    goto turn
)
if not %result%==made goto %result%
artifacts\bin\Kiln.Desktop\release\Kiln.Desktop --world artifacts\world %* || goto failed
exit /b 0

:take
rem Only one run at a time can write to this file, and the others do not get to "make".
call :make 2>artifacts\turn
exit /b

:make
set result=unbuilt
dotnet build tools\Play.slnf -c Release -v q -nologo -nodeReuse:false -p:EnforceCodeStyleInBuild=false >artifacts\build.log 2>&1 || exit /b
set result=failed
artifacts\bin\Packer\release\Packer sample\Content artifacts\world 2>&1 || exit /b
set result=made
exit /b

:unbuilt
findstr NU1301 artifacts\build.log >nul
if errorlevel 1 (
    rem The compiler writes UTF-8.
    chcp 65001 >nul
    type artifacts\build.log
) else (
    echo The packages that Kiln is built with cannot be fetched. Is there a network?
)

:failed
rem A console that a double click has opened would close over the message.
pause
exit /b 1
