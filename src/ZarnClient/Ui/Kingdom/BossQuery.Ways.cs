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
        if (Player.Guild is null)
        {
            ShowJoinGuildDialog(giant);
            return;
        }
        var seasons = SeasonDataComponent.Instance!;
        if (seasons.GetSeasonFromPlacement(SeasonPlacement.Current, eventType) is not null)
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

    /// <summary>What a tap on the nearest one would open.</summary>
    public static void OpenNearest(EventType eventType)
    {
        if (LookAtNearest(eventType) is { } hex)
            Open(hex, eventType == EventType.GateKeeper2 ? OutpostEncounter.gateKeeper2 : OutpostEncounter.gateKeeper);
    }

    /// <summary>Leads the view to the gatekeeper.</summary>
    public static Int2? LookAtNearest(EventType eventType)
    {
        var giant = eventType == EventType.GateKeeper2 ? OutpostEncounter.gateKeeper2 : OutpostEncounter.gateKeeper;
        if (Tables.SpecialOutposts.Nearest(giant, Player.KingdomMap!.FortressInfo!.Position) is not { } place) return null;
        CenterOnHexEvent.SendMessage(place.Hex);
        return place.Hex;
    }

    public static async void ShowJoinGuildDialog(OutpostEncounter giant)
    {
        var isSecond = giant == OutpostEncounter.gateKeeper2;
        if (isSecond ? !Player.Gatekeeper2Unlocked : !Player.GatekeeperUnlocked)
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

    /// <summary>His prize may still wait; otherwise he hasn't come yet.</summary>
    static void ShowUnavailable(Int2 hex, EventType eventType)
    {
        var since = SeasonDataComponent.Instance!.TimeSinceLastSeason(eventType);
        if (Player.Vaults.Exists(vault => vault.AdditionalData?.EventType == eventType)
            || since > TimeSpan.Zero && since < EventWidget.Afterwards)
            Menu.Open<BossQuery>().Init(hex, true, eventType);
        else Menu.Open<ComingSoonScreen>().DisplayGateKeeper(eventType);
    }
}
