/*
 * Shows labels of two kinds: those for the interface, placed by a request, and those set at a
 * position in the world. Both take the same path: `Spawn` gets a label from its pool and gives it
 * text and size, a move sets its resting place, and `Show` plays it and returns it at the end.
 * `_shown` links each label that is out to its template, which the pool needs to take it back.
 * `Initialize` and `Dispose` tie and untie the clearing at a level load.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Levels;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.InfoPopups;

/// <summary>Shows short floating texts. Each returns to its pool when it has faded, or when a level starts loading.</summary>
public sealed class InfoPopupFactory(
    Container container, AssetManager assetManager, PoolManager poolManager, UIManager uiManager, LevelManager? levelManager = null)
    : IInitialize, IDisposable
{
    /// <summary>Between a control and the text above it. The keyboard's ring around the control needs that much.</summary>
    private const float Gap = 16;

    /// <summary>The labels that are out of their pools, each with its template.</summary>
    private readonly Dictionary<InfoPopup, InfoPopup> _shown = [];

    private AssetReferenceRecord Templates => assetManager.References;

    /// <summary>
    /// Without a level manager there is nothing to listen to, and labels return only when they have
    /// faded or through `ReturnToPool`.
    /// </summary>
    public void Initialize() => levelManager?.OnLoad += OnLevelLoad;

    public void Dispose()
    {
        levelManager?.OnLoad -= OnLevelLoad;
        // The pools outlive the game scene, whose camera these labels face.
        foreach (var template in (InfoPopup[])[Templates.WorldInfoPopup, Templates.WorldDamagePopup, Templates.WorldCriticalDamagePopup])
            poolManager.Dispose(template.Object);
    }

    public void CreateUI(InfoPopupRequest request)
    {
        // A failure goes before masking: a request with both flags gets the failure template.
        var template = request.Failed ? Templates.UIFailedPopup : request.Maskable ? Templates.UIInfoPopupMaskable : Templates.UIInfoPopup;
        var label = Spawn(template, request.Text, request.Parent ?? uiManager.InfoPopupParent);
        if (request.LocalSpace) label.MoveLocal(request.Position);
        else label.Move(request.Position);
        // Half the height is added because the position is taken as the label's middle. A label 80
        // high rises by 16 + 40 = 56, which leaves its lower edge 16 above the point. The height
        // is already right, as `Spawn` has fitted it to the text.
        if (request.Above) label.MoveLocal(label.DefaultLocalPosition + Vector3.UnitY * (Gap + label.RectTransform.Size.Y / 2));
        // This comes after the lift, which could itself push the label over the edge. A label with
        // a parent of its own is not held inside.
        if (request.Parent is null) label.MoveLocal(uiManager.InfoPopupParent.KeepInside(label.DefaultLocalPosition, label.RectTransform.Size / 2));
        Show(label);
    }

    /// <summary>Shows the text above a control, which may be on a screen or on a panel in the world.</summary>
    public void CreateAbove(RectTransform control, string text, bool failed = false)
    {
        // The middle of the control's upper edge.
        var position = control.ToWorldPoint(new Vector3(control.Rect.Center.X, control.Rect.Max.Y, 0));
        // The label goes to the interface's own parent, so a point on a world canvas is first
        // projected through that canvas's camera. Z is cleared to keep the depth out of the
        // label's position.
        if (control.Object.GetInParents<Canvas>()?.Root is { Mode: CanvasMode.World, WorldCamera: { } camera })
            position = camera.WorldToScreen(position) with { Z = 0 };
        CreateUI(new InfoPopupRequest(text, position, Failed: failed, Above: true));
    }

    /// <summary>
    /// Level 3 gives "NEED LEVEL 3" and the sprite named "Tool_3", tilted.
    /// </summary>
    public void CreateRequiredToolLevel(int level, Vector3 position) =>
        Create(Templates.WorldInfoPopup, $"NEED LEVEL {level} <rotate=-25>{$"Tool_{level}".ToSpriteTag()}", position);

    public void CreateMaxCapacity(Vector3 position) => Create(Templates.WorldInfoPopup, "TRUNK FULL " + IconConstants.CAPACITY.ToSpriteTag(), position);

    public void CreateDamageIndicator(int damage, Vector3 position) =>
        Create(Templates.WorldDamagePopup, damage.ToString(CultureInfo.InvariantCulture), position);

    public void CreateCriticalDamageIndicator(int damage, Vector3 position) =>
        Create(Templates.WorldCriticalDamagePopup, damage.ToString(CultureInfo.InvariantCulture), position);

    public void ReturnToPool()
    {
        // `Return` takes entries out of `_shown`, so the loop runs over a copy of the keys.
        foreach (var label in _shown.Keys.ToArray()) Return(label);
    }

    private void OnLevelLoad(LoadLevelEventArgs _) => ReturnToPool();

    private void Create(InfoPopup template, string text, Vector3 position) => Show(Spawn(template, text, null).Move(position));

    private InfoPopup Spawn(InfoPopup template, string text, Transform? parent)
    {
        // It stays disabled until `Show`, so it isn't seen before it has its text and place.
        var label = poolManager.Spawn(template, enable: false);
        container.InjectOnce(label.Object);
        _shown[label] = template;
        if (parent is not null) label.Transform.AttachTo(parent);
        label.SetTitle(text);
        label.UpdateSize();
        return label;
    }

    private void Show(InfoPopup label) => label.Show(() => Return(label));

    private void Return(InfoPopup label)
    {
        // The entry is removed first, so a second return of the same label does nothing.
        if (_shown.Remove(label, out var template)) poolManager.Return(template, label);
    }
}
