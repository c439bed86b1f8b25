@echo off
rem Builds the game and starts it. "play --folder FOLDER" plays a game apart from the usual one.
setlocal
dotnet --list-sdks 2>nul | findstr /r "^[1-9][0-9]\." >nul
if errorlevel 1 (
  echo The .NET 10 SDK is missing: https://dotnet.microsoft.com/download
  exit /b 1
)
set "built=%~dp0artifacts\programs"
rem Written after a good build. The program's own file can't tell, because Windows doesn't delete it while a game is open.
set "stamp=%built%\Desktop\built"

rem MSBuild needs many seconds to see that nothing has changed. A copy of the sources tells it at once.
robocopy "%~dp0." "%built%\sources" /mir /r:0 /xd "%~dp0artifacts" "%~dp0Assets\Content" "%~dp0Tests" .git .vs .idea >nul
if errorlevel 1 if exist "%stamp%" del "%stamp%"
if exist "%stamp%" goto start

echo Building the game. The first time takes a minute or two.
dotnet publish "%~dp0Desktop" -c Release -o "%built%\Desktop" -v q --nologo -clp:ErrorsOnly -p:RunsInRepository=true ^
  --use-current-runtime --no-self-contained -p:PublishReadyToRun=true
if errorlevel 1 exit /b 1
type nul >"%stamp%"
:start
dotnet "%built%\Desktop\Tarnwick.dll" %*
