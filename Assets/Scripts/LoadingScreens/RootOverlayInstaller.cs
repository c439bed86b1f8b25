/*
 * Registers the shared overlay objects with the container: the loading screen and the two popups
 * as the authored instances, the sound controller as one found in the scene, and LoadingNotices by
 * its type alone.
 */
using Engine;
using Tarnwick.Audio;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.LoadingScreens;

/// <summary>What lies over everything for the whole run.</summary>
public sealed class RootOverlayInstaller : Installer
{
    [Authored(Required = true)] private LoadingScreen loadingScreen = null!;
    [Authored(Required = true)] private ConfirmationPopup confirmationPopup = null!;
    [Authored(Required = true)] private ContentDownloadPopup contentDownloadPopup = null!;

    public override void InstallBindings()
    {
        Container.Bind<LoadingScreen>().Given(loadingScreen);
        Container.Bind<ConfirmationPopup>().Given(confirmationPopup);
        Container.Bind<ContentDownloadPopup>().Given(contentDownloadPopup);
        Container.Bind<UISoundController>().FromScene();
        Container.Bind<LoadingNotices>();
    }
}
