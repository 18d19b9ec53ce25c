using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>Heals the party for the kingdom map and sends it to the target that was prepared.</summary>
public sealed partial class BattleScreenGlobal
{
    /// <summary>The player wants to heal this hero for crowns.</summary>
    public sealed class HealSelectedHero : StaticBaseEvent<HealSelectedHero, Card>;

    public required SceneObject target, journey;
    public required FluidImage targetFace;
    public required FluidText targetName, travelTimeText;
    public required FluidButton send;
    public required UpgradeButton healAll, arriveNow, sendToGateKeeper;

    /// <summary>Null while the party is only edited.</summary>
    TimeSpan? travelTime;

    /// <summary>What a raid on a gatekeeper costs in stone; null for all other targets.</summary>
    int? gateKeeperCost;

    int arriveNowCost;

    /// <summary>Only on the kingdom map, and not when the party is for something else that was begun there.</summary>
    public static bool IsForKingdomRaid =>
        KingdomsStateContainer.IsInKingdoms
        && !Menu.IsOpen<BattleHUBScreen>() && !Menu.IsOpen<RevengeBattleDialog>() && !Menu.IsOpen<AttackPlanningScreen>();

    /// <summary>Beginners fight gatekeepers without paying.</summary>
    public static bool IsGateKeeperFree => Player.Level <= Tuning.GateKeepers.FreeUntilLevel;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    /// <summary>Prepares the way to a target. Call it before the screen is shown.</summary>
    public void SetQueryData(TimeSpan travelTime, string name, Sprite? face)
    {
        (this.travelTime, gateKeeperCost) = (travelTime, null);
        (targetName.Text, targetFace.Sprite) = (name, face);
        travelTimeText.Text = Utility.FormatTimerText(travelTime);
        arriveNowCost = Tuning.Kingdom.CrownsPerMinuteToArriveNow * (int)Math.Ceiling((float)travelTime.TotalMinutes);
    }

    /// <summary>The target is a gatekeeper. The battle begins as soon as the party has left.</summary>
    public void SetGatekeeperCost(int stone) => gateKeeperCost = stone;

    void InitSending()
    {
        send.Clicked.Add(() => Send());
        arriveNow.Clicked.Add(() => Send(arrivesNow: true));
        sendToGateKeeper.Clicked.Add(() => Send(fightsAtOnce: true));
        healAll.Clicked.Add(HealAll);
        healAll.Title = "$TEXT_KINGDOMS_HEALALL";
        (arriveNow.Title, arriveNow.SpriteNumber) = ("$BTN_ARRIVE_NOW", SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Crowns));
        (sendToGateKeeper.Title, sendToGateKeeper.SpriteNumber) =
            ("$TEXT_KINGDOMS_SENDRAID", SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Stone));
    }

    /// <summary>A party that has a target is sent. Otherwise the player only leaves the screen, or the cards to choose from.</summary>
    void ShowWaysOut()
    {
        var (hasTarget, isForGateKeeper) = (travelTime is not null && editingKingdoms && !IsReplacing, gateKeeperCost is not null);
        target.SetActive(hasTarget);
        journey.SetActive(!isForGateKeeper);
        done.SceneObject.SetActive(!hasTarget);
        healAll.SceneObject.SetActive(false);
        send.SceneObject.SetActive(hasTarget && !isForGateKeeper);
        arriveNow.SceneObject.SetActive(hasTarget && !isForGateKeeper);
        sendToGateKeeper.SceneObject.SetActive(hasTarget && isForGateKeeper);
        if (gateKeeperCost is { } stone) sendToGateKeeper.SetPrice(stone, RewardType.Stone, IsGateKeeperFree);
        else arriveNow.SetData(arriveNowCost, Player.Crowns >= arriveNowCost, RewardType.Crowns);
    }

    /// <summary>Heroes recover while the player looks at them, so that healing them gets cheaper.</summary>
    void UpdatePrices()
    {
        var hurt = selectedHeroes.Where(place => place.SceneObject.ActiveSelf && place.RegenerationInfo is { IsFull: false }).ToList();
        var cost = hurt.Sum(place => place.RegenerationInfo!.CrownsForFullHeal);
        healAll.SceneObject.SetActive(cost > 0 && !IsReplacing);
        if (cost > 0) HealHeroButton.ShowPrice(healAll, cost);
        var canFight = !hurt.Exists(place => place.IsKnockedOut);
        send.Interactable = arriveNow.Interactable = sendToGateKeeper.Interactable = canFight;
    }

    void HealAll() => Heal([.. Party.HeroSummaries.Select(summary => summary.Hero).OfType<Card>()]);

    /// <summary>Health and price are those from before the request. The new health comes with the profile.</summary>
    async void Heal(params Card[] heroes)
    {
        var hurt = heroes.Select(hero => (Hero: hero, Before: KingdomsCoreHelper.GetHeroHealth(hero))).ToList();
        var deeds = hurt.FindAll(deed => !deed.Before.IsFull)
            .ConvertAll(deed => (deed.Hero, deed.Before.CrownsForFullHeal, deed.Before.HealthPointsUntilFull, deed.Before.CurrentHealth));
        var answer = await House.WhileHandsAreTied(service => service.HealParty(heroes.Select(hero => hero.CardId)));
        if (!answer.BaseResponse.HasErrors)
            foreach (var (hero, crowns, gained, before) in deeds) TelemetryHealRaidParty.SendMessage(hero, crowns, gained, before);
        SetRaidPartyCards(showAnimation: true);
    }

    /// <param name="arrivesNow">The journey is cut short for crowns.</param>
    async void Send(bool arrivesNow = false, bool fightsAtOnce = false)
    {
        var (index, hex) = (Player.ActiveKingdomRaidPartyIndex, KingdomsStateContainer.KingdomBattleInfo.AttackCoord);
        if (Player.KingdomRaidParty.ElementAtOrDefault(index) is not { } party || !CombatUtilities.FullRaidParty(party)) return;
        _ = House.Service.UpdateKingdomRaidParty(index, party, active: true);
        var costs = gateKeeperCost is { } stone && !IsGateKeeperFree ? Player.CalculateExpectedCosts(RewardType.Stone, stone) : [];
        int[] cards = [.. party.Cards.OfType<Card>().Select(card => card.CardId).Order()];
        var sent = House.WhileHandsAreTied(service =>
            service.SendRaidParty(Player.PlayerId!, cards, hex.x, hex.y, arrivesNow, costs));
        var seconds = (int)travelTime!.Value.TotalSeconds;
        if (arrivesNow) KingdomSpeedUpRaidParty.SendMessage(DistanceTo(hex), seconds, arriveNowCost);
        KingdomSendRaidParty.SendMessage(seconds);
        Close();

        var answer = await sent;
        if (!House.Agrees(answer)) return;
        if (fightsAtOnce) KingdomUtilities.BeginRaid(answer.RaidParty?.Id ?? "", () => Log.Error("Failed to start GK battle."));
        else KingdomRaidPartySent.SendMessage();
    }

    static int DistanceTo(Int2 hex) => HexGrid.Distance(Player.KingdomMap!.FortressInfo!.Position, hex);
}
