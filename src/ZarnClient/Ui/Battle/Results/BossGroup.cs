using Engine;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The end of a fight against a gatekeeper: the damage that the party has done for its guild.</summary>
public sealed class BossGroup : Component
{
    public required SceneObject shareReplayButtonContainer;
    public required FluidText bossDamage;
    public required FluidButton returnToMapButton, shareReplayButton;

    string battle = "";

    static string GuildHash => LocalPlayer.LocalProfile.Guild?.Hash ?? "";

    public void Init()
    {
        returnToMapButton.Clicked.Add(ReturnToMap);
        shareReplayButton.Clicked.Add(ShareReplay);
    }

    public void DeInit()
    {
        returnToMapButton.Clicked.Clear();
        shareReplayButton.Clicked.Clear();
    }

    public void SetData(int damage, string battleId, CombatCompleteCondition condition)
    {
        battle = battleId;
        bossDamage.Text = Math.Abs(damage).ToString("N0", StringTableComponent.CultureInfo);
        shareReplayButtonContainer.SetActive(GuildHash.Length > 0 && (damage != 0 || condition != CombatCompleteCondition.Surrender));
    }

    void ShareReplay()
    {
        House.Service.ShareReplayToGuild(GuildHash, battle, "");
        ReturnToMap();
    }

    static void ReturnToMap() => CombatExitEventFinishBattle.SendMessage();
}
