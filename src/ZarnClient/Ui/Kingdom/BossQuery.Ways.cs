using TolmCommon.Client;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>The ways to the siege, and what is shown in its place while nobody can take part.</summary>
public sealed partial class BossQuery
{
    /// <summary>What a tap on a gatekeeper leads to: only guilds fight them, and only while their season runs.</summary>
    public static async void Open(Int2 hex, OutpostEncounter giant)
    {
        var eventType = giant == OutpostEncounter.gateKeeper2 ? EventType.GateKeeper2 : EventType.GateKeeper1;
        var seasons = SeasonDataComponent.Instance!;
        if (Player.Guild is null && (IsAwake(eventType) || !IsOldEnoughFor(giant))) ShowJoinGuildDialog(giant);
        else if (IsAwake(eventType))
            Menu.Open<BossQuery>().Init(hex, Player.IsRaidPartyAtttackingSpecialOutpost(giant), eventType);
        else if (seasons.GetSeasonFromPlacement(SeasonPlacement.Next, eventType) is null && Missing() is { Count: > 0 } missing)
        {
            await House.WhileHandsAreTied(service => service.GetSeasonInfo(missing));
            ShowUnavailable(hex, eventType);
        }
        else ShowUnavailable(hex, eventType);

        List<SeasonLightData> Missing() => seasons.SeasonLightData?.FindAll(season =>
            season.EventType == eventType && season.Placement is SeasonPlacement.Current or SeasonPlacement.Next) ?? [];
    }

    /// <summary>What a tap on the nearest one would open. The way to him is shown only while he can be fought.</summary>
    public static void OpenNearest(EventType eventType)
    {
        if (IsAwake(eventType)) LookAtNearest(eventType);
        if (Nearest(eventType) is { } place) Open(place.Hex, GiantOf(eventType));
    }

    /// <summary>Leads the view to the gatekeeper.</summary>
    public static void LookAtNearest(EventType eventType)
    {
        if (Nearest(eventType) is { } place) CenterOnHexEvent.SendMessage(place.Hex);
    }

    static SpecialOutpostRow? Nearest(EventType eventType) =>
        Tables.SpecialOutposts.Nearest(GiantOf(eventType), Player.KingdomMap!.FortressInfo!.Position);

    static OutpostEncounter GiantOf(EventType eventType) =>
        eventType == EventType.GateKeeper2 ? OutpostEncounter.gateKeeper2 : OutpostEncounter.gateKeeper;

    static bool IsAwake(EventType eventType) =>
        SeasonDataComponent.Instance!.GetSeasonFromPlacement(SeasonPlacement.Current, eventType) is not null;

    static bool IsOldEnoughFor(OutpostEncounter giant) =>
        giant == OutpostEncounter.gateKeeper2 ? Player.Gatekeeper2Unlocked : Player.GatekeeperUnlocked;

    public static async void ShowJoinGuildDialog(OutpostEncounter giant)
    {
        var isSecond = giant == OutpostEncounter.gateKeeper2;
        if (!IsOldEnoughFor(giant))
        {
            GameMenu.Instance!.QueueToast(
                StringTableComponent.Instance!.LocalizeFormat(
                    isSecond ? "$TEXT_GATEKEEPER2_LOCKED_TOOLTIP" : "$TEXT_GATEKEEPER_LOCKED_TOOLTIP",
                    isSecond ? Tuning.Unlocks.GateKeeper2 : Tuning.Unlocks.GateKeeper),
                duplicatesAllowed: false);
            return;
        }
        var reason = isSecond ? "$TEXT_KINGDOMS_JOIN_GUILD_TO_FIGHT_BOSS_GK2" : "$TEXT_KINGDOMS_JOIN_GUILD_TO_FIGHT_BOSS";
        if (await Menu.Ask("$GUILD_JOIN", reason, "$GUILD_JOIN")) GameModeStateMachineContainer.SetNextState(typeof(GameModeGuildState));
    }

    /// <summary>A guild can look for a while how its siege went. All others read when he comes again.</summary>
    static void ShowUnavailable(Int2 hex, EventType eventType)
    {
        var since = SeasonDataComponent.Instance!.TimeSinceLastSeason(eventType);
        if (Player.Guild is not null
            && (Player.Vaults.Exists(vault => vault.AdditionalData?.EventType == eventType)
                || since > TimeSpan.Zero && since < EventWidget.Afterwards))
            Menu.Open<BossQuery>().Init(hex, true, eventType);
        else Menu.Open<ComingSoonScreen>().DisplayGateKeeper(eventType);
    }
}
