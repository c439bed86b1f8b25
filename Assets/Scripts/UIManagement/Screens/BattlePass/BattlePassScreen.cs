using System.Linq;
using Engine;
using Tarnwick.Server.RewardPass;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.UIManagement.Tabs;

namespace Tarnwick.UIManagement.Screens.BattlePass;

/// <summary>Shows the first active pass of each kind on a tab of its own.</summary>
public sealed class BattlePassScreen : UIScreen
{
    private RewardPassService _passes = null!;

    [Authored(Required = true)] private TabGroup tabGroup = null!;

    /// <summary>The pages of the business, user, vehicle and campaign pass, in the order of the tabs.</summary>
    [Authored(Required = true)] private BattlePassScreenContent[] battlePassScreenContents = [];

    public override bool HideObjectivePanel => true;

    public void Construct(RewardPassService passes) => _passes = passes;

    [Callable]
    public void OnClickBackButton() => ScreenManager.OpenPrevious(animate: true);

    protected override void Open()
    {
        IRewardPassEntity?[] passes =
            [First<RewardPassEntityBusiness>(), First<RewardPassEntityUser>(), First<RewardPassEntityVehicle>(), First<RewardPassEntityCampaign>()];
        foreach (var (index, pass) in passes.Index())
        {
            tabGroup.Tabs[index].SetLockedState(pass is null);
            if (pass is not null) battlePassScreenContents[index].SetContent(pass);
        }
        base.Open();
        if (tabGroup.SelectedTab is null) tabGroup.Tabs.FirstOrDefault(tab => !tab.Locked)?.Select();
    }

    private T? First<T>() where T : IRewardPassEntity => _passes.GetActive<T>().FirstOrDefault();
}
