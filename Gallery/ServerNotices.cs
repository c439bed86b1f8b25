/*
 * Opens the confirmation popup with a notice from one of the server services, chosen by the first
 * argument; without one, or with an unknown word, it is the restart notice.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Authentication;
using Tarnwick.Server.Core;
using Tarnwick.UIManagement.Popups;

namespace Gallery;

public sealed class ServerNotices() : Page("UI/Overlays/Confirmation")
{
    public override string About => "what the server has to tell: restart, or with the word update or ban";

    protected override void Fill(SceneObject shown) => shown.Get<ConfirmationPopup>()!.Open(Arguments.FirstOrDefault() switch
    {
        "update" => ServerSoftVersionMismatchService.Notice(new Version(1, 4, 2), new Version(1, 4, 10)),
        "ban" => UserBannedService.Notice,
        _ => ServerRestartService.Notice("Back in five minutes."),
    });
}
