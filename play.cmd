@rem Builds the game and starts it. "play --folder FOLDER" plays a game apart from the usual one.
@dotnet run --project "%~dp0Desktop" -c Release -- %*
