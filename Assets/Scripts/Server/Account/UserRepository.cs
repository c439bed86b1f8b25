using System;
using Engine;
using Tarnwick.Server.Backend;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Account;

/// <summary>Keeps the player's own record in step with the account on the server.</summary>
public sealed class UserRepository(BackendCoreSystem accountSystem, UserFactory userFactory) : IInitialize, IDisposable
{
    public event Action? OnUserAdded;

    /// <summary>Set when the game scene has started.</summary>
    public UserEntity User { get; private set; } = null!;

    public void Initialize()
    {
        User = userFactory.Create(accountSystem.User);
        accountSystem.OnAccountRefreshed += Update;
        OnUserAdded.TryInvoke();
    }

    public void Dispose() => accountSystem.OnAccountRefreshed -= Update;

    private void Update() => User.Patch(userFactory.CreatePatch(accountSystem.User));
}
