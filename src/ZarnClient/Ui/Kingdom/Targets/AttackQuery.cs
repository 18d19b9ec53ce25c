using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>The way to a raid on whatever the window is about, or the reason why there is none.</summary>
public abstract class AttackQuery : Component
{
    /// <summary>Why the player can't attack. The first reason that applies is shown.</summary>
    protected enum AttackButtonState
    {
        AlreadyAttacking,
        BiomeNotUnlocked,
        CrystalCaveLocked,
        SameGuild,
        NoRaidParty,
        TargetShielded,
        CanAttack,
    }

    /// <summary>Guards whose cards are so many levels above those of the player's heroes are hard to beat.</summary>
    const int LevelsTooStrong = 3;

    const int Attempts = 3;
    const float SecondsBetweenAttempts = 2;

    /// <summary>Counts the targets that were shown. Only an answer about the newest one counts.</summary>
    static int lastQuery;

    public required TargetPanels panels;
    public required FluidButton attackButton;
    public required FluidText reasonText;

    AttackButtonState state;
    bool calculatingTravelTime, isStrong;

    protected static PlayerProfile Player => LocalPlayer.LocalProfile;
    protected static IBackendCommunicator Backend => House.Service;

    /// <summary>The level of the target's owner; null if it has none.</summary>
    protected int? OwnerLevel { get; set; }

    protected override void OnWake() => attackButton.Clicked.Add(Attack);

    protected override void OnLateUpdate() => ShowState();

    protected void Begin(Int2 hex, int level, List<KingdomRaidParty>? inboundRaids, bool attacking, bool isLandOpen)
    {
        SceneObject.SetActive(true);
        isStrong = IsTooStrong(level);
        (state, OwnerLevel, calculatingTravelTime) = (AttackButtonState.CanAttack, null, false);
        lastQuery++;
        KingdomsStateContainer.KingdomBattleInfo.AttackCoord = hex;
        if (attacking) Forbid(AttackButtonState.AlreadyAttacking);
        if (!isLandOpen) Forbid(AttackButtonState.BiomeNotUnlocked);
        if (!Player.HaveEnoughCardsAtHome) Forbid(AttackButtonState.NoRaidParty);
        panels.Travel.Init();
        panels.Others.Show(inboundRaids);
        ShowState();
    }

    protected void Forbid(AttackButtonState reason) => state = reason < state ? reason : state;

    /// <summary>
    /// Asks what an attack would take and bring. An answer that comes too late is nobody's. If the service can't tell, it is asked again,
    /// and the player hears of it only after the last attempt.
    /// </summary>
    protected async void Ask(Int2 hex, Action<KingdomLocationQueryResponse> onAnswer, int attempt = 1)
    {
        var (query, own) = (lastQuery, Player.KingdomMap!.FortressInfo!);
        calculatingTravelTime = true;
        var answer = await Backend.KingdomLocationQuery(own.MapId, own.X, own.Y, hex.x, hex.y);
        if (query != lastQuery || !IsRunning) return;
        if (!answer.BaseResponse.HasErrors)
        {
            calculatingTravelTime = false;
            onAnswer(answer);
        }
        else if (attempt < Attempts)
        {
            answer.BaseResponse.ErrorsHandled = true;
            FrameTasks.After(this, Wait.Seconds(SecondsBetweenAttempts), () =>
            {
                if (query == lastQuery) Ask(hex, onAnswer, attempt + 1);
            });
        }
    }

    protected void ShowForecast(KingdomLocationQueryResponse forecast)
    {
        panels.Travel.HandleResponse(forecast);
        panels.Loot.HandleResponse(forecast);
        if (forecast.PotentialFortressDamage is { } damage) panels.Health.SetUpEnemyDamage(damage);
    }

    void ShowState()
    {
        attackButton.Interactable = state == AttackButtonState.CanAttack && !calculatingTravelTime;
        reasonText.Text = state switch
        {
            AttackButtonState.AlreadyAttacking => "$DISABLED_SENDTEAM_ATTACKING",
            AttackButtonState.BiomeNotUnlocked when Player.Guild is null => "$TEXT_KINGDOMS_LAND_OF_GUILDS",
            AttackButtonState.BiomeNotUnlocked => "$TEXT_KINGDOMS_BUTTON_MESSAGE",
            AttackButtonState.CrystalCaveLocked => StringTableComponent.Instance!.LocalizeFormat(
                "$CRYSTALCAVE_UNLOCK", Tuning.Unlocks.CrystalCaves),
            AttackButtonState.SameGuild => "$DISABLED_SENDTEAM_SAME_GUILD",
            AttackButtonState.NoRaidParty => "$DISABLED_SENDTEAM_NO_PARTY",
            AttackButtonState.TargetShielded => "$DISABLED_SENDTEAM_SHILDED",
            _ => isStrong ? "$TEXT_KINGDOMS_STRONGER" : "",
        };
    }

    static bool IsTooStrong(int level)
    {
        var heroes = Player.CurrentCoreRaidParty.Cards.OfType<Card>().Where(card => card.CardType == CardType.Hero).ToList();
        return heroes.Count > 0
            && CombatUtilities.ConvertPlayerToCommonCardLevel(level) - heroes.Average(hero => hero.DisplayLevel) >= LevelsTooStrong;
    }

    /// <summary>Whoever is too weak to have anything for the player is raided only on purpose.</summary>
    async void Attack()
    {
        if (OwnerLevel is not { } level || CoreUtilities.IsWorthARaid(Player, level) || await WantsNoReward()) OpenBattleScreen();
    }

    static Task<bool> WantsNoReward() => Menu.Ask(
        "$ATTACK_NO_REWARD_TITLE",
        StringTableComponent.Instance!.LocalizeFormat("$ATTACK_NO_REWARD_MESSAGE", CoreUtilities.MostLevelsBelow(Player)),
        "$ATTACK_NO_REWARD_CONTINUE",
        "$ATTACK_NO_REWARD_CANCEL");

    void OpenBattleScreen()
    {
        Menu.Close<KingdomObjectQuery>();
        Menu.Open<BattleScreenGlobal>(party =>
            party.SetQueryData(panels.Travel.TravelTime, panels.Header.title.Text, panels.Header.face.Sprite));
    }
}
