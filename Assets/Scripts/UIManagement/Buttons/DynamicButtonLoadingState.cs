/*
 * Puts a button into a waiting state and takes it out again. Construct has to run before Activate,
 * which hides the other graphics, greys the button and borrows a spinner from the pool; Deactivate
 * undoes each of these. While InLoadingState is true, DynamicButton sends its clicks here instead
 * of handling them itself.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>Turns a button grey and gives it a spinner while it waits. A press then only tells what it waits for.</summary>
public sealed class DynamicButtonLoadingState : CanvasComponent
{
    private static readonly Vector2 IconPosition = new(0, 7);

    private InfoPopupFactory _infoPopupFactory = null!;
    private AssetManager _assetManager = null!;
    private Borrowed<Loading> _loadingIcon = null!;
    private Graphic[]? _foreignGraphics;
    private ButtonType _typeBefore;
    private string _infoText = "Loading...";

    [Authored(Required = true)] private RectTransform content = null!;
    [Authored(Required = true)] private DynamicButton button = null!;

    /// <summary>What stays while it waits; everything else below makes room for the spinner.</summary>
    [Authored] private List<Graphic> defaultGraphicsComponents = [];

    public bool InLoadingState { get; private set; }

    /// <summary>
    /// Collected at first use and then kept, so Activate and Deactivate switch the same graphics.
    /// Activate reads it before it first takes the spinner, and graphics added later aren't
    /// included.
    /// </summary>
    private Graphic[] ForeignGraphics => _foreignGraphics ??= [.. Object.GetAllInChildren<Graphic>().Except(defaultGraphicsComponents)];

    public void Construct(InfoPopupFactory infoPopupFactory, PoolManager poolManager, AssetManager assetManager)
    {
        _infoPopupFactory = infoPopupFactory;
        _assetManager = assetManager;
        _loadingIcon = new Borrowed<Loading>(poolManager);
    }

    public void Activate(string infoPopupText)
    {
        // A second call would store Disabled as the type before, and the button would stay grey
        // after Deactivate. The first text stays too.
        if (InLoadingState) return;
        InLoadingState = true;
        _infoText = infoPopupText;
        foreach (var graphic in ForeignGraphics) graphic.Enabled = false;
        _typeBefore = button.ButtonType;
        button.SetType(ButtonType.Disabled);
        _loadingIcon.Take(_assetManager.References.LoadingIcon, content, IconPosition);
    }

    public void Deactivate()
    {
        if (!InLoadingState) return;
        InLoadingState = false;
        foreach (var graphic in ForeignGraphics) graphic.Enabled = true;
        button.SetType(_typeBefore);
        _loadingIcon.Return();
    }

    /// <summary>
    /// The popup opens above the button's origin by three quarters of its height, such as 75 units
    /// for a height of 100.
    /// </summary>
    public void Click() =>
        _infoPopupFactory.CreateUI(new InfoPopupRequest(_infoText, Transform.ToWorldPoint(Vector3.UnitY * (0.75f * RectTransform.Size.Y))));

    /// <summary>
    /// A button that is hidden while it waits gives its spinner back and doesn't wait any more when
    /// it is shown again.
    /// </summary>
    protected override void Disabling() => Deactivate();
}
