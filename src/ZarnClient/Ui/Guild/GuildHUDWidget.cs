using Engine;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The button that opens the guild screen. It shows the number of guilds that have invited the player.</summary>
public sealed class GuildHUDWidget : Component
{
    public required FluidButton button;
    public required SceneObject invitations;
    public required FluidText invitationCount;

    protected override void OnUpdate()
    {
        if (LocalPlayer.Instance?.Profile is not { } player) return;
        button.SetInteractable(
            player.GuildsUnlocked,
            StringTableComponent.Instance!.LocalizeFormat(
                "$FORTRESS_UNLOCK", UnlocksTuningFacade.Instance.GetIntValue(Constants.MinLevelForGuild)));
        var count = player.Guild is null ? player.GuildInvites?.Count ?? 0 : 0;
        invitations.SetActive(count > 0);
        if (count > 0) invitationCount.Text = $"{count}";
    }
}
