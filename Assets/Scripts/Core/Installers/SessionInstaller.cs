using System.Threading;
using Engine;
using Tarnwick.Server.Backend;

namespace Tarnwick.Core.Installers;

/// <summary>
/// What lives while somebody is signed in. The numbers fix the order in which the services start; the server systems
/// have theirs from the <see cref="SystemInstaller"/>.
/// </summary>
public sealed partial class SessionInstaller : Installer
{
    private const string ProductName = "Tarnwick";

    private CancellationTokenSource _session = null!;

    public override void InstallBindings()
    {
        var session = new Places(Container);
        _session = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
        BindCore(session);
        BindServerLink(session);
        new SystemInstaller().InstallBindings(session);
    }

    /// <summary>Places 6, 7, 41 to 43, 46, 47, 54 and 56.</summary>
    partial void BindServerLink(Places session);

    protected override void Destroying()
    {
        _session.Cancel();
        _session.Dispose();
    }

    private void BindCore(Places session)
    {
        session.At(2).BindAll<Ticker>();
        session.At(5).Bind<BackendSystems>().With(ProductName);
        session.At(57).Bind<CancellationToken>().Given(_session.Token);
    }
}
