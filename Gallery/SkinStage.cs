/*
 * Lays skins out row by row on a floor, each with a caption in front. The constructor frames the
 * whole grid from the columns and rows it is given, so callers must know these beforehand. Each
 * Add then takes the next place, counted by _count.
 */
using System.Numerics;
using Corvane.PoolManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.Pawns.Skin;

namespace Gallery;

/// <summary>A floor on which skins stand in rows, each with its caption.</summary>
internal sealed class SkinStage
{
    private const float Width = 2;
    private const float Depth = 7;

    private readonly PawnSkinFactory _skins = new(new Container("Skins"), new SceneObject("Pools").Add<PoolManager>());
    private readonly Transform _floor = new SceneObject("Floor").Transform;
    private readonly Camera _camera = new SceneObject("Camera").Add<Camera>();
    private readonly int _columns;
    private int _count;

    public SkinStage(int columns, int rows)
    {
        _columns = columns;
        _floor.Object.Add<MeshRenderer>().Mesh = Primitives.Plane(400, 400, Color.Parse("#B9B2A4"));
        _camera.Orthographic = true;
        _camera.Size = rows * 1.55f + 0.9f;
        _camera.Transform.Rotation = Rotations.FromEuler(24, 0, 0);
        _camera.Transform.Position = new Vector3((columns - 1) * Width / 2, 0.8f, -(rows - 1) * Depth / 2) - _camera.Transform.Forward * 40;
    }

    public PawnSkin Add(string skin, string caption)
    {
        // The column must be worked out before the increment, which holds because arguments are
        // evaluated left to right. With 7 columns the ninth skin has count 8 and stands at x = 2,
        // z = -7.
        var place = new Vector3(_count % _columns * Width, 0, -(_count++ / _columns) * Depth);
        var label = Copies.Instantiate(Content.Get<SceneObject>("UI/World/Damage")).Get<Tarnwick.Worlds.Billboard>()!;
        label.Enabled = false;
        // Copies the camera's rotation once, so the caption faces the picture squarely.
        label.Transform.SetPose(place + new Vector3(0, 0.5f, -2), _camera.Transform.Rotation);
        var text = label.Object.GetInChildren<Label>()!;
        (text.Text, text.FontSize) = (caption, 22);
        return _skins.Create(Content.Get<SceneObject>($"Templates/Skins/{skin}"), _floor, new Orientation(place, Rotations.FromEuler(0, 150, 0)));
    }
}
