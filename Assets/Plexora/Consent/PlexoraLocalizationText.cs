using Engine;

namespace PlexoraSpace;

/// <summary>Replaces the text of a label by the services' text for a key. Without such a text the label keeps its own.</summary>
public sealed class PlexoraLocalizationText : Component
{
    [Authored(Required = true)] private string key = "";
    [Authored] private Transformation textTransformation;

    /// <summary>Null selects the label on the same object.</summary>
    [Authored] private Label? textComponent;

    public enum Transformation
    {
        AsIs = 0,
        ToLower = 1,
        ToUpper = 2,
    }

    public void UpdateText()
    {
        if ((textComponent ?? Get<Label>()) is not { } label)
        {
            Log.Error("No Text component attached!!", Object);
            return;
        }
        var text = PlexoraManager.instance?.Localization is { } texts && !texts.NoLocalizationKey(key) ? texts.GetLocalizedText(key) : label.Text;
        label.Text = textTransformation switch
        {
            Transformation.ToLower => text.ToLowerInvariant(),
            Transformation.ToUpper => text.ToUpperInvariant(),
            _ => text,
        };
    }

    protected override void Starting() => UpdateText();
}
