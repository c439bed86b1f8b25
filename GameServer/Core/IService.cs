namespace GameServer.Core;

/// <summary>
/// The server finds every class that implements this and creates one instance at start. Its constructor receives the game data and
/// the other services that it needs.
/// </summary>
internal interface IService;

/// <summary>A service that registers procedures.</summary>
internal interface IFeature : IService
{
    void Register(ProcedureMap procedures);
}

/// <summary>Implement this to give a new account its starting state.</summary>
internal interface INewAccountHandler : IService
{
    void OnAccountCreated(Call call);
}

/// <summary>Implement this for what happens by itself during play. It is called every second for each player whose socket is open.</summary>
internal interface IPlayTimeHandler : IService
{
    void OnPlaying(Call call);
}

/// <summary>
/// Implement this to tell other features whether the player owns a "tool", "vehicle" or "business", has won a "heist" or all heists of a
/// "won_district", or has claimed a "district".
/// </summary>
internal interface IOwnershipSource : IService
{
    bool Owns(Call call, string kind, string id);
}
