using System.Threading;
using Engine;
using Tarnwick.Authentication;
using Tarnwick.Core.Loading;
using Tarnwick.Core.Server;
using Tarnwick.Server.Backend;

namespace Tarnwick.Core.Installers;

/// <summary>
/// What lives while somebody is signed in. The numbers fix the order in which the services start; the server systems
/// have theirs from the <see cref="SystemInstaller"/>.
/// </summary>
public sealed partial class SessionInstaller : Installer
{
    private const string ProductName = "Tarnwick";

    [Authored(Required = true)] private Supervisor supervisor = null!;

    private AuthManager _authManager = null!;
    private CancellationTokenSource _session = null!;

    public void Construct(AuthManager authManager) => _authManager = authManager;

    public override void InstallBindings()
    {
        _session = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
        _authManager.OnLogout += _session.Cancel;
        var session = new Places(Container);
        BindCore(session);
        BindServerLink(session);
        new SystemInstaller().InstallBindings(session);
    }

    /// <summary>Places 6, 7, 41 to 43, 46, 47, 54 and 56.</summary>
    partial void BindServerLink(Places session);

    protected override void Destroying()
    {
        _authManager.OnLogout -= _session.Cancel;
        _session.Cancel();
        _session.Dispose();
    }

    private void BindCore(Places session)
    {
        session.At(1).BindAll<Satellite>();
        session.At(2).BindAll<Ticker>();
        session.At(3).BindAll<Supervisor>().Given(supervisor);
        session.At(5).Bind<BackendSystems>().With(ProductName).Eager(_ => Container.Create<SessionStart>().Run().Forget());
        session.At(45).BindAll<ServerTimeProvider>();
        session.At(57).Bind<CancellationToken>().Given(_session.Token);
        session.At(59).Bind<SessionSteps>();
    }
}
