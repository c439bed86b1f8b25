namespace GameServer.Core;

/// <summary>
/// Made once at start. The server finds every class that implements this; its constructor takes
/// the game data and the other services that it needs.
/// </summary>
interface IService;

/// <summary>A service with procedures of its own.</summary>
interface IFeature : IService
{
    void Register(ProcedureMap procedures);
}

/// <summary>Gives a new account what it starts with.</summary>
interface INewAccountHandler : IService
{
    void OnAccountCreated(Call call);
}

/// <summary>Knows whether the player has something: a "tool", a "vehicle", a "business", a "heist", a "district".</summary>
interface IOwnershipSource : IService
{
    bool Owns(Call call, string kind, string id);
}
