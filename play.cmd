@echo off
rem Builds the game and starts it. "play --folder FOLDER" plays a game apart from the usual one.
setlocal
set built=%~dp0artifacts\programs
set program=%built%\Desktop\Tarnwick.dll

rem MSBuild needs many seconds to see that nothing has changed. A copy of the sources tells it at once.
robocopy "%~dp0." "%built%\sources" /mir /r:0 /xd "%~dp0artifacts" "%~dp0Assets\Content" "%~dp0Tests" .git .vs .idea >nul
if errorlevel 1 if exist "%program%" del "%program%"
if exist "%program%" goto start

echo Building the game. The first time takes a minute or two.
dotnet publish "%~dp0Desktop" -c Release -o "%built%\Desktop" -v q --nologo -clp:ErrorsOnly -p:RunsInRepository=true ^
  --use-current-runtime --no-self-contained -p:PublishReadyToRun=true
if errorlevel 1 exit /b 1
:start
dotnet "%program%" %*
