namespace GameServer.Core;

/// <summary>
/// The server finds every class that implements this and creates one instance at start. Its constructor receives the game data and
/// the other services that it needs.
/// </summary>
interface IService;

/// <summary>A service that registers procedures.</summary>
interface IFeature : IService
{
    void Register(ProcedureMap procedures);
}

/// <summary>Implement this to give a new account its starting state.</summary>
interface INewAccountHandler : IService
{
    void OnAccountCreated(Call call);
}

// TODO: Only items and businesses implement this. Objectives that name a heist or district are skipped, and raids can't unlock.
/// <summary>Implement this to tell other features whether the player owns a "tool", "vehicle", "business", "heist" or "district".</summary>
interface IOwnershipSource : IService
{
    bool Owns(Call call, string kind, string id);
}
