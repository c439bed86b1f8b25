using System;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core.Login;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.UIManagement.Popups;

// TODO: This stands in for the settings screen, and is the only way to sign out or quit.
/// <summary>The city stands still until the player goes on, or leaves.</summary>
public sealed class PausePopup : UIPopup
{
    private LoginService _loginService = null!;
    private InfoPopupFactory _infoPopups = null!;

    [Authored(Required = true)] private Button signOutButton = null!;

    public void Construct(LoginService loginService, InfoPopupFactory infoPopups)
    {
        _loginService = loginService;
        _infoPopups = infoPopups;
    }

    [Callable]
    public void OnClickSignOut()
    {
        if (_loginService.State is LoginState.Successful) SignOut().Forget();
    }

    [Callable]
    public void OnClickExit() => App.Quit();

    private async Task SignOut()
    {
        signOutButton.Loading = true;
        try
        {
            await _loginService.LogOutAsync(App.Exit);
        }
        catch (Exception failure) when (failure is not OperationCanceledException && this.IsAlive())
        {
            signOutButton.Loading = false;
            _infoPopups.CreateUI(
                new InfoPopupRequest("No Internet", signOutButton.Transform.ToWorldPoint(new Vector3(0, signOutButton.RectTransform.Rect.Max.Y, 0))));
            Audio(Sounds.InputFeedback.Unavailable);
            throw;
        }
    }
}
