@rem Builds everything and runs every check. "test --filter MailTests" runs one class.
@dotnet test "%~dp0City.slnx" %*
