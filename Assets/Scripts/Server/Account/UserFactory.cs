/*
 * Maps the account's user to the client's entity, using the same patch for creation as for later
 * updates.
 */
using Tarnwick.Server.Transport;

namespace Tarnwick.Server.Account;

public sealed class UserFactory
{
    public UserEntity Create(AccountUser user)
    {
        var entity = new UserEntity(user.Id);
        entity.Patch(CreatePatch(user));
        return entity;
    }

    public UserPatch CreatePatch(AccountUser user) => new(user.DisplayName, user.GameCenterId, user.GoogleId);
}
