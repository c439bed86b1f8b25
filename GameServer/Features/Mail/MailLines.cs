/*
 * Turns a "letter" line of a saved game into COUNT separate sends of one configured letter through
 * MailFeature.
 */
using GameServer.SavedGames;

namespace GameServer.Features.Mail;

internal sealed class MailLines(LetterData data, MailFeature mail) : ISavedGameLines
{
    public void Register(SavedGame game) => game.Add("letter ID [COUNT]", (call, line) =>
    {
        var letter = data.Server.Letters[line.Id(data.Server.Letters.Keys)];
        for (var count = line.Number(1); count > 0; count--) mail.Send(call, letter);
    });
}
