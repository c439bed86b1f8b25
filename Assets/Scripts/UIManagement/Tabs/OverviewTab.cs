/*
 * Fills in the two display hooks of Tab by switching objects: activeTab follows the selection,
 * while lockedImage and unlockedImage swap with the lock state.
 */
using Engine;

namespace Tarnwick.UIManagement.Tabs;

/// <summary>A tab without animation that shows a padlock before its title while it is locked.</summary>
public sealed class OverviewTab : Tab
{
    private const string LOCK_SPRITE_ASSET = "<sprite=\"Icon\" name=Icon_19>";

    [Authored] private string title = "";
    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private SceneObject unlockedImage = null!;
    [Authored(Required = true)] private SceneObject lockedImage = null!;
    [Authored(Required = true)] private SceneObject activeTab = null!;

    /// <summary>
    /// The animate flag has no effect here, because the marker only switches on or off.
    /// </summary>
    protected override void ShowSelection(bool animate) => activeTab.SetActive(Selected);

    protected override void ShowLock()
    {
        // Starting from title, not from the current text, keeps a second lock call from adding
        // another sprite.
        titleLabel.Text = Locked ? LOCK_SPRITE_ASSET + title : title;
        lockedImage.SetActive(Locked);
        unlockedImage.SetActive(!Locked);
    }
}
