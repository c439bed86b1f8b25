/*
 * Shows one of two forms, chosen by whether consent is stored as given, and passes the player's
 * answer to the PlexoraConsent received in Show. Accept and Withdraw store an answer and then
 * destroy the window, while Close and the Escape key leave the stored answer alone. Until Show has
 * run, the link buttons do nothing.
 */
using System.Numerics;
using Engine;

namespace PlexoraSpace;

/// <summary>The services' own consent window. It asks for consent, or offers to take back one that was given.</summary>
public sealed class GdprPopup : Component
{
    [Authored(Required = true)] private Transform window = null!;
    [Authored(Required = true)] private SceneObject acceptForm = null!;
    [Authored(Required = true)] private SceneObject closeForm = null!;

    private PlexoraConsent? _consent;

    [Callable]
    public void Accept() => Answer(given: true);

    [Callable]
    public void Withdraw() => Answer(given: false);

    [Callable]
    public void Close() => Object.Destroy();

    [Callable]
    public void OpenTermsOfUse() => _consent?.OpenLink("gdpr_term_of_use_link", "/terms");

    [Callable]
    public void OpenPrivacyPolicy() => _consent?.OpenLink("gdpr_privacy_policy_link", "/privacy");

    internal void Show(PlexoraConsent consent)
    {
        _consent = consent;
        acceptForm.SetActive(!consent.Given);
        closeForm.SetActive(consent.Given);
        window.ScaleTo(1, 0.2f).From(new Vector3(0.8f)).Ease(Ease.OutBack).Unscaled();
    }

    protected override void Updating()
    {
        if (Input.WasPressed(Key.Escape)) Close();
    }

    /// <summary>
    /// Without an attached consent nothing is stored, yet the window still closes.
    /// </summary>
    private void Answer(bool given)
    {
        _consent?.Set(given);
        Close();
    }
}
