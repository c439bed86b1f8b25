using System;
using System.Globalization;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.UIManagement.InfoPopups;

/// <summary>Shows short floating texts. Each goes back to its pool by itself.</summary>
public sealed class InfoPopupFactory(Container container, AssetManager assetManager, PoolManager poolManager, UIManager uiManager) : IDisposable
{
    public void CreateUI(InfoPopupRequest request)
    {
        var borrowed = new Borrowed<InfoPopup>(poolManager);
        var label = borrowed.Take(assetManager.References.UIInfoPopup, request.Parent ?? uiManager.InfoPopupParent, Vector2.Zero);
        if (request.LocalSpace) label.MoveLocal(request.Position);
        else label.Move(request.Position);
        label.SetTitle(request.Text);
        label.UpdateSize();
        label.Show(borrowed.Return);
    }

    public void CreateDamageIndicator(int damage, Vector3 position) => Create(assetManager.References.WorldDamagePopup, damage, position);

    public void CreateCriticalDamageIndicator(int damage, Vector3 position) => Create(assetManager.References.WorldCriticalDamagePopup, damage, position);

    /// <summary>The pools outlive the game, whose camera these labels face.</summary>
    public void Dispose()
    {
        poolManager.Dispose(assetManager.References.WorldDamagePopup.Object);
        poolManager.Dispose(assetManager.References.WorldCriticalDamagePopup.Object);
    }

    private void Create(InfoPopup template, int number, Vector3 position)
    {
        var label = poolManager.Spawn(template, enable: false);
        container.InjectOnce(label.Object);
        label.Move(position).SetTitle(number.ToString(CultureInfo.InvariantCulture));
        label.UpdateSize();
        label.Show(() => poolManager.Return(template, label));
    }
}
