/*
 * Asks for an offer after a battle, a challenge, a sign-in, a change of level or a rise in league.
 * Each subclass adds its listeners in Init and passes its parameters to SendEngageRequest. If the
 * decision names products, StoreManagerComponent fetches them, ProductIds is filled from its
 * answer, and the next StoreRefreshed leads to ShowSpecialOffer. Deinit ends the listening.
 */
using System.Text.Json;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.SpecialOffer;

/// <summary>The products of an offer are in the store, so it can be shown.</summary>
public sealed class ShowSpecialOffer : StaticBaseEvent<ShowSpecialOffer, SpecialOfferBase>;

/// <summary>Asks at certain moments whether there is an offer for the player, and announces it as soon as the store has it.</summary>
public abstract class SpecialOfferBase(string name)
{
    /// <summary>The decision that is asked for.</summary>
    public string Name => name;

    public IReadOnlyList<string> ProductIds { get; private set; } = [];

    protected static PlayerProfile Player => LocalPlayer.LocalProfile;

    public abstract void Init();

    public void Deinit()
    {
        // Announce is added without an owner, unlike the listeners from Init, so it is removed
        // separately.
        StoreRefreshed.RemoveListener(Announce);
        Listening.End(this);
    }

    protected void SendEngageRequest(params ReadOnlySpan<(string Name, object Value)> parameters)
    {
        var request = new EngagementRequest(name);
        foreach (var (key, value) in parameters) request.Parameters[key] = value;
        EngageSendDictionaryRequest.SendMessage(request, OnEngageResponseReceived);
    }

    void OnEngageResponseReceived(JsonElement? decision)
    {
        // The ids come as one text, so "a,b" asks for two products. Without a decision or without
        // this member the request ends here silently.
        if (decision?.Member("hardCurrencyProductId") is { } ids)
            StoreManagerComponent.Instance?.AddProducts(ids.ToString().Split(','), OnServerReturnedProducts);
    }

    void OnServerReturnedProducts(List<Product> products)
    {
        // An empty answer keeps the earlier ProductIds and prepares no announcement.
        if (products.Count == 0) return;
        ProductIds = [.. products.Select(product => product.ProductId!)];
        // Removed before it is added, so that two answers before the next refresh don't announce
        // the offer twice.
        StoreRefreshed.RemoveListener(Announce);
        StoreRefreshed.AddListener(Announce);
    }

    void Announce()
    {
        // Later refreshes of the store must not announce the same offer again.
        StoreRefreshed.RemoveListener(Announce);
        ShowSpecialOffer.SendMessage(this);
    }
}

public sealed class BattleComplete() : SpecialOfferBase("BattleComplete")
{
    public override void Init()
    {
        // The outcome is seen from the player's side: 3 stars against 1 give a positive number,
        // equal stars 0, and fewer a negative one.
        GameModes.BattleComplete.AddListener(this, ended => Ask(
            ended.CampaignLevel is null ? "battle" : "campaign",
            ended.CombatResults.AttackerStars.CompareTo(ended.CombatResults.DefenderStars)));
        // Here the player defends, so the comparison is turned round. Defenses outside the
        // campaign send no request.
        GameModes.DefenseBattleComplete.AddListener(this, ended =>
        {
            if (ended.CampaignLevel is not null)
                Ask("campaign", ended.CombatResults.DefenderStars.CompareTo(ended.CombatResults.AttackerStars));
        });
        // Only attacks on a fortress are compared by stars and can end in a 0. The others give 1
        // if the objectives were destroyed and -1 if not.
        GameModes.KingdomBattleComplete.AddListener(this, ended => Ask(
            "kingdomBattle",
            ended.KingdomBattleInfo.AttackType == KingdomBattleInfo.KingdomAttackType.Fortress
                ? ended.CombatResults.AttackerStars.CompareTo(ended.CombatResults.DefenderStars)
                : HasDestroyed(ended.CombatResults) ? 1 : -1));
        GameModes.KingdomGKBattleComplete.AddListener(this, (results, _, _) => Ask("kingdomBoss", HasDestroyed(results) ? 1 : 0));
        TelemetryCompleteGoddessChallenge.AddListener(this, results =>
            Ask("challenge", results.CompleteCondition == CombatCompleteCondition.HeroesDead ? 1 : -1));
    }

    static bool HasDestroyed(IBackendCombatResults results) =>
        results.CompleteCondition == CombatCompleteCondition.ObjectivesDestroyed;

    void Ask(string battle, int outcome) => SendEngageRequest(
        ("eventName", battle), ("outcome", outcome), ("userLeague", Player.LeagueLevel), ("userLevel", Player.Level));
}

public sealed class GameStart() : SpecialOfferBase("GameStarted")
{
    public override void Init() => EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, () =>
        SendEngageRequest(("userLeague", Player.LeagueLevel), ("userLevel", Player.Level)));
}

public sealed class LeagueUp() : SpecialOfferBase("LeagueUpSpecialOffer")
{
    public override void Init() => EventManager.Instance.AddListener<PlayerProfileUpdated>(this, update =>
    {
        // An update without a previous profile has nothing to compare and is passed over. League 3
        // to 4 sends a request, 4 to 3 doesn't.
        if (update is { Previous: { } before, Current: var now } && before.LeagueLevel < now.LeagueLevel)
            SendEngageRequest(("userLeague", now.LeagueLevel));
    });
}

public sealed class LevelUp() : SpecialOfferBase("LevelUpSpecialOffer")
{
    public override void Init() => EventManager.Instance.AddListener<PlayerProfileUpdated>(this, update =>
    {
        // A jump over several levels sends one request: 7 to 9 asks once, with 9.
        if (update is { Previous: { } before, Current: var now } && before.Level != now.Level)
            SendEngageRequest(("userLevel", now.Level));
    });
}
