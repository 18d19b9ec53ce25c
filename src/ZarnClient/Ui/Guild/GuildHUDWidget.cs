using Engine;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>
/// The button that opens the guild screen. It shows how many guilds have invited the player, or that something waits in his own.
/// </summary>
public sealed class GuildHUDWidget : Component
{
    public required FluidButton button;
    public required SceneObject invitations, messages;
    public required FluidText invitationCount;
    public required EventTimerView unlockLevel;

    protected override void OnUpdate()
    {
        if (LocalPlayer.Instance?.Profile is not { } player) return;
        unlockLevel.ShowWay(button, player.GuildsUnlocked, Tuning.Unlocks.Guilds);
        var count = player.Guild is null ? player.GuildInvites?.Count ?? 0 : 0;
        var calls = player.GuildsUnlocked ? (CTATypeGuild)(CTAComponent.Instance?.Get(CTAHelperGuild.Key) ?? 0) : default;
        invitations.SetActive(count > 0 || calls.HasFlag(CTATypeGuild.GuildPrimaryActivity));
        invitationCount.Text = count > 0 ? $"{count}" : "!";
        messages.SetActive(!invitations.ActiveSelf && calls.HasFlag(CTATypeGuild.NewGuildWallMessage));
    }
}
