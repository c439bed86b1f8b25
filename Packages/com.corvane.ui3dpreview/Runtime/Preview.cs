using System;
using Corvane.Utility;
using Engine;

namespace Corvane.UI3DPreview;

/// <summary>
/// Shows a living object of the world in an image of the interface. The object stands on a stage of its own, whose camera
/// draws it into the image's sprite.
/// </summary>
public class Preview : CanvasComponent
{
    [Authored(Required = true)] private PreviewEnvironment environmentPrefab = null!;

    private bool _instantiateSource;
    private RenderTarget? _texture2D;
    private Sprite? _sprite;

    public event Action? OnEnvironmentSet;
    public event Action? OnShow;
    public event Action? OnRelease;

    /// <summary>Everything on the stage lies on it, and the stage's camera and light know nothing else.</summary>
    [Authored, Layer] public int Layer { get; set; }

    [Authored] public Image Image { get; private set; } = null!;
    [Authored] public PreviewSettings Settings { get; private set; } = new();

    public SceneObject? Source { get; private set; }

    /// <summary>There from the first showing on, until the release.</summary>
    public PreviewEnvironment? Environment
    {
        get;
        protected set
        {
            field = value;
            if (value is not null) OnEnvironmentSet?.Invoke();
        }
    }

    /// <summary>For the next picture; one that exists keeps its size.</summary>
    public (int Width, int Height) TextureSize { get; private set; }

    public RenderTarget Texture2D => _texture2D ??= new RenderTarget(TextureSize.Width, TextureSize.Height, samples: Quality.Samples);

    public Sprite Sprite => _sprite ??= Sprite.FromTexture(Texture2D, true, Object.Name);

    /// <param name="source">Nothing releases the preview.</param>
    /// <param name="instantiate">Shows a copy. Otherwise the object itself goes onto the stage, and with it in the end.</param>
    public void SetSource(SceneObject? source, bool instantiate = true)
    {
        Source = source;
        _instantiateSource = instantiate;
        if (!Environment.IsAlive()) return;
        if (source.IsAlive()) Environment.Target = MakeTarget(source);
        else Release();
    }

    public virtual void Show()
    {
        if (!Source.IsAlive())
        {
            Log.Error("[UI3DPreview] Preview source not set!", Object);
            return;
        }
        SetupEnvironment();
        SetSprite();
        OnShow?.Invoke();
    }

    /// <summary>Releases the stage and the picture. They are created again when the preview is next shown.</summary>
    public virtual void Release()
    {
        if (Image.IsAlive()) Image.Sprite = null;
        TearDown();
        OnRelease?.Invoke();
    }

    protected virtual void SetupEnvironment()
    {
        if (Environment.IsAlive()) return;
        OnPerformanceSettingsChanged();
        Settings.Performance.OnChanged += OnPerformanceSettingsChanged;
        CreateEnvironment();
    }

    protected virtual void CreateEnvironment()
    {
        var environment = Copies.Instantiate(environmentPrefab);
        environment.Transform.Position = PreviewUtilities.GetPreviewWorldPosition(environment.Lifetime);
        environment.Object.Name = "Preview_" + Source!.Name;
        environment.Preview = this;
        environment.Target = MakeTarget(Source);
        Environment = environment;
    }

    protected virtual void OnPerformanceSettingsChanged()
    {
        var size = RectTransform.Size * Settings.Performance.RenderScale;
        TextureSize = ((int)MathF.Floor(size.X), (int)MathF.Floor(size.Y));
    }

    protected virtual void SetSprite()
    {
        if (Image.Sprite != Sprite) Image.Sprite = Sprite;
    }

    /// <summary>All of a release but the image and the event.</summary>
    protected void TearDown()
    {
        Settings.Performance.OnChanged -= OnPerformanceSettingsChanged;
        _texture2D?.Dispose();
        (_texture2D, _sprite) = (null, null);
        if (Environment.IsAlive()) Environment.Object.Destroy();
        Environment = null;
    }

    protected override void Destroying() => TearDown();

    private SceneObject MakeTarget(SceneObject source) => _instantiateSource ? Copies.Instantiate(source) : source;
}
