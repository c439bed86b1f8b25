@rem Builds everything and runs every check. "test --filter ShopTests" runs one class.
@dotnet test "%~dp0City.slnx" %*
