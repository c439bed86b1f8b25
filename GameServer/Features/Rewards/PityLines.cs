/*
 * Sets a player's pity counter from a saved-game line, reading gacha, rarity and draws in order.
 */
using GameServer.SavedGames;

namespace GameServer.Features.Rewards;

internal sealed class PityLines : ISavedGameLines
{
    public void Register(SavedGame game) =>
        game.Add("pity GACHA RARITY DRAWS", (call, line) => call.State<PityState>().Set(line.Word(), line.Word(), line.Number()));
}
