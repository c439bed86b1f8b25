using System.Collections.Generic;
using GameServer.SavedGames;

namespace GameServer.Core;

/// <summary>Gives a new account what it starts with: first what each feature gives, then the saved game of the settings.</summary>
internal sealed class NewAccounts(IEnumerable<INewAccountHandler> handlers, SavedGame savedGame) : IService
{
    public void SetUp(Call call)
    {
        foreach (var handler in handlers) handler.OnAccountCreated(call);
        savedGame.Apply(call);
    }
}
