/*
 * Keeps the tool's mesh, parent and scale in step with its state. Initialize shows the current
 * state once, then repeats Show on wield, holster and upgrade. Show reads everything from the tool
 * itself, so it can run at any time and gives the result for that moment.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Economy.Items.Tools.Skins;

/// <summary>Shows the model of the tool's level, and moves the tool between hand and holster.</summary>
public sealed class ToolSkinHandler(Tool tool, MeshRenderer renderer, ILogger logger) : IInitialize, IDisposable
{
    private const float PopDuration = 0.1f;

    private Tween? _pop;

    public void Initialize()
    {
        Show(tool);
        tool.OnWield += Show;
        tool.OnHolster += Show;
        tool.Entity.OnUpgrade += OnUpgrade;
    }

    public void Dispose()
    {
        tool.OnWield -= Show;
        tool.OnHolster -= Show;
        tool.Entity.OnUpgrade -= OnUpgrade;
        _pop?.Kill();
    }

    private void OnUpgrade(IEquipmentEntity entity) => Show(tool);

    private void Show(Tool _)
    {
        // Set before the check below, so an upgrade changes the mesh even while the pawn has no
        // figure.
        renderer.Mesh = tool.Skin.Mesh;
        if (tool.Pawn.SkinHandler.Skin is not { } figure)
        {
            logger.Warning(tool.Wielded ? "Unable to show tool: missing slot transform or equipped tool" : "Unable to hide tool: missing holster point");
            return;
        }
        var orientation = tool.Wielded ? tool.Skin.WieldOrientation : tool.Skin.HolsterOrientation;
        tool.Transform.SetParent(tool.Wielded ? figure.GetEquipmentPoint(PawnEquipmentSlot.MainHand) : figure.HolsterPoint, orientation);
        // Two running tweens would both write the scale, so the old one ends first.
        _pop?.Kill();
        _pop = tool.Transform.ScaleTo(orientation.Scale, PopDuration).From(Vector3.Zero).Unscaled();
    }
}
