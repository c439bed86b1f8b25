using Engine;
using Tarnwick.Core.Login;

namespace Tarnwick.UIManagement.Popups;

/// <summary>The city stands still until the player goes on, or leaves.</summary>
public sealed class PausePopup : UIPopup
{
    private LoginService _loginService = null!;

    public void Construct(LoginService loginService) => _loginService = loginService;

    [Callable]
    public void OnClickSignOut() => _loginService.LogOutAsync(App.Exit).Forget();

    [Callable]
    public void OnClickExit() => App.Quit();
}
