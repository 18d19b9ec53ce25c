/*
 * Fills the frame when it is shown and keeps it current through combat events. OnShowBegin sets
 * profiles, squad, kingdoms info, stars and loot from the battle's metadata; whatever needs the
 * simulation waits in StartTracking until that exists. Afterwards, health changes find their
 * portraits by combatant id, and raided storages feed the loot displays. The kind of battle
 * decides which parts are visible, and in defence the whole frame is mirrored and the colours
 * swap.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The elements around every battle: both players, the health of heroes and seat, the stars, and the remaining loot.</summary>
public sealed class CombatPlayerInfo : FluidLayout
{
    public sealed record PlayerInfo(SceneObject Root, FluidText Name, FluidText Level, FluidImage Avatar, FluidImage[] Banners)
    {
        public void Show(string name, int level, string avatar)
        {
            (Name.Text, Level.Text) = (name, level.ToString(CultureInfo.InvariantCulture));
            Avatar.Sprite = CardLooks.Avatar(avatar);
        }

        public void Paint(Color color)
        {
            foreach (var banner in Banners) banner.Color = color;
        }
    }

    /// <summary>
    /// Lifts the starting point of earned loot above the storage's base, in world units.
    /// </summary>
    static readonly Vector3 AboveFloor = new(0, 10, 0);

    /// <summary>All of it. When the player defends, it is mirrored, so that he stands left.</summary>
    public required Transform frame;

    public required CombatStars stars;
    public required StarTracking starTracking;
    public required SceneObject scoreboard;
    public required PlayerInfo attacker, defender;
    public required KingdomsAttackUIInfo kingdomsInfo;

    /// <summary>The health of the seat and the remaining loot.</summary>
    public required SceneObject resources;

    public required CombatResourceDisplay[] resourceDisplays;
    public required SquadHeroHUDItem[] squadHUDItems;
    public required SquadHeroHUDItem objectiveHealth;
    public required Color friendlyColor, enemyColor;

    readonly MirrorUtility mirror = new();

    static CombatMetadataComponent Battle => CombatMetadataComponent.Instance!;
    static PlayerProfile? Attacker => AttackingPlayer.Instance?.Profile;
    static PlayerProfile? Defender => DefendingPlayer.Instance?.Profile;
    /// <summary>
    /// True without a kingdom battle as well, so ordinary raids count as attacks on a fortress.
    /// </summary>
    static bool IsAgainstFortress => KingdomBattleInfo.Current is null or { AttackType: KingdomBattleInfo.KingdomAttackType.Fortress };

    public void ResetStars() => stars.ResetFillValues();

    /// <summary>
    /// These listeners are added once, not at each showing, while OnShowBegin adds those that
    /// belong to one battle.
    /// </summary>
    protected override void InitViews()
    {
        CombatEventsCombatantHealthChanged.AddListener(this, OnHealthChanged);
        CombatEventsHeroCombatantCreated.AddListener(this, HeroCreated);
        StorageRaidedEvent.AddListener(this, OnStorageRaided);
        CombatEventsBossHealthSet.AddListener(this, OnBossHealthSet);
        stars.Init();
        mirror.AddToFlip(frame);
        // The texts are flipped besides the frame, because mirroring the frame alone would reverse
        // their letters. Inactive ones are included, since they may be shown later.
        foreach (var text in frame.SceneObject.GetAllBelow<FluidText>(inactiveToo: true)) mirror.AddToFlip(text);
    }

    protected override void DeinitViews()
    {
        stars.Deinit();
        starTracking.Deinit();
    }

    protected override void OnShowBegin()
    {
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
        GameFinishedEvent.AddListener(this, MakeRoomForTheEnd);
        // MakeRoomForTheEnd has switched the frame off if a battle ended earlier.
        frame.SceneObject.SetActive(true);
        stars.ResetAnim();
        SetProfiles();
        SetUpKingdomsInfo();
        SetCombatStars();
        SetResources();
        // The screen can open before the simulation is ready. Then the event starts the tracking,
        // otherwise it starts at once.
        if (ZarnCore.Accessors.CombatSim is null) SimInitializationComplete.AddListener(this, StartTracking);
        else StartTracking();
    }

    protected override void OnUpdate() => kingdomsInfo.Update();

    protected override void OnHideEnd()
    {
        stars.Hide();
        starTracking.Deinit();
    }

    void StartTracking()
    {
        // Both ways lead here. Removing the listener keeps a later simulation from starting the
        // tracking a second time for this showing.
        SimInitializationComplete.RemoveListener(StartTracking);
        starTracking.Init();
        var seat = ZarnCore.Accessors.CombatSim!.State.Defenders.Find(one => one.IsObjective);
        // Only a fortress has a seat whose health is followed; other kingdom targets use their own
        // group in kingdomsInfo.
        if (IsAgainstFortress && seat is not null) objectiveHealth.Follow(seat);
    }

    void SetProfiles()
    {
        if (Defender is { } owner) defender.Show(owner.PlayerName ?? "", owner.Level, owner.Avatar ?? "");
        var defensive = Battle.IsDefenseMode;
        mirror.SetFlip(defensive);
        attacker.Paint(defensive ? enemyColor : friendlyColor);
        defender.Paint(defensive ? friendlyColor : enemyColor);
        // In defence the attacker is shown only in a campaign, where the challenge supplies his
        // name, level and picture.
        attacker.Root.SetActive(!defensive || Battle.IsCampaign);
        if (!defensive && Attacker is { } player)
        {
            attacker.Show(player.PlayerName ?? "", player.Level, player.Avatar ?? "");
            // The raid party also holds other cards, so only its heroes get portraits. A player
            // shown here must have a current raid party.
            SetSquad(
                [.. player.CurrentRaidParty!.Cards.OfType<Card>()
                    .Where(card => card.CardType == CardType.Hero)
                    .Select(card => card.CardId)]);
        }
        else if (Battle is { IsCampaign: true, Challenge: { } challenge })
        {
            // A challenge's level can be negative, and is shown without its sign.
            attacker.Show(challenge.Title, Math.Abs(challenge.Level), challenge.Avatar);
            SetSquad([.. challenge.Heroes.Select(hero => hero.Id)]);
        }
        else SetSquad([]);
    }

    void SetUpKingdomsInfo()
    {
        var target = KingdomBattleInfo.Current;
        defender.Root.SetActive(target is not { IsGateKeeper: true });
        // Clears the group of an earlier battle first, as the branches below only switch on. A
        // gatekeeper goes before the attack type, and his battle hides the defender's panel.
        kingdomsInfo.DisableAllKingdomsGroups();
        if (target is { IsGateKeeper: true }) kingdomsInfo.EnableGateKeeperGroup();
        else if (target?.AttackType == KingdomBattleInfo.KingdomAttackType.CrystalCave) kingdomsInfo.EnableCrystalGroup();
        else if (target?.AttackType == KingdomBattleInfo.KingdomAttackType.Camp) kingdomsInfo.EnableGoldGroup();
    }

    void OnBossHealthSet(int maximum, int starting) => kingdomsInfo.StartingBossHealth = starting;

    /// <summary>
    /// Slots beyond the number of heroes are hidden, and heroes beyond the number of slots get no
    /// portrait. A hero already in the simulation is followed at once; others wait for HeroCreated.
    /// </summary>
    void SetSquad(int[] heroes)
    {
        for (var i = 0; i < squadHUDItems.Length; i++)
        {
            var item = squadHUDItems[i];
            item.SceneObject.SetActive(i < heroes.Length);
            if (i >= heroes.Length) continue;
            item.SetPortrait(heroes[i]);
            if (LiveHero(heroes[i]) is { } hero) item.Follow(hero);
            else
            {
                item.Reset(0);
                // Heroes can enter a kingdom battle already wounded, so their stored health is
                // shown until they are created.
                if (KingdomBattleInfo.Current is not null && Attacker?.GetPlayerCard(heroes[i]) is { } card)
                {
                    var health = KingdomsCoreHelper.GetHeroHealth(card, Attacker);
                    item.SetStartingHealth(health.MaxHealth, health.CurrentHealth);
                }
            }
        }
    }

    /// <summary>
    /// Translates the card's id into the character's, by which the simulation knows its fighters.
    /// Gives null before there is a simulation or while the hero isn't in it.
    /// </summary>
    static Combatant? LiveHero(int cardId)
    {
        var character = Tables.Cards[cardId].TargetId;
        return ZarnCore.Accessors.CombatSim?.State.Attackers.Find(one => one.IsHero && one.Rules.Id == character);
    }

    /// <summary>
    /// Challenges and targets other than a fortress have no stars. While planning, a raid shows
    /// medals and a campaign nothing; the mulligan hides both, and any other state shows stars. The
    /// scoreboard follows the result, so it must be set last.
    /// </summary>
    void SetCombatStars()
    {
        var modes = GameModeStateMachineContainer.Instance.StateMachine;
        if (!IsAgainstFortress || CombatUtilities.GetCombatType() == CombatType.Challenge) stars.Hide();
        else if (modes.IsInState(typeof(GameModeAttackPlanningState)) && !Battle.IsCampaign) stars.ShowMedals();
        else if (modes.IsInState(typeof(GameModeAttackPlanningState)) || modes.IsInState(typeof(GameModeMulliganState))) stars.Hide();
        else stars.ShowStars();
        scoreboard.SetActive(!stars.Hidden);
    }

    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        var mode = entered.StateType;
        if (mode == typeof(GameModeAttackPlanningState) || mode == typeof(GameModeMulliganState)) SetCombatStars();
    }

    /// <summary>The ribbon says how it ended, and the results tell the rest.</summary>
    void MakeRoomForTheEnd() => frame.SceneObject.SetActive(false);

    void SetResources()
    {
        var type = CombatUtilities.GetCombatType();
        var hasLoot = type is CombatType.Attack or CombatType.Replay;
        // The seat's health lies in here too, so this stays visible in fortress battles without
        // loot, where the loop hides just the displays.
        resources.SetActive(IsAgainstFortress && type != CombatType.Challenge);
        foreach (var display in resourceDisplays)
        {
            display.SceneObject.SetActive(hasLoot && IsUnlocked(display.currencyType));
            display.Init(GetRaidAmount(type, display.currencyType));
        }
    }

    static bool IsUnlocked(CurrencyType currency) => currency switch
    {
        CurrencyType.Crystals => LocalPlayer.LocalProfile.CrystalsUnlocked,
        CurrencyType.PEP => LocalPlayer.LocalProfile.PEPUnlocked,
        CurrencyType.Stone => LocalPlayer.LocalProfile.StoneUnlocked,
        _ => true,
    };

    /// <summary>
    /// Gives 0 when the battle has no loot or a profile is missing. The attacker's limit applies to
    /// a live attack and to a replay of the player's own; a replay of someone else's raid shows the
    /// unlimited amount.
    /// </summary>
    static int GetRaidAmount(CombatType type, CurrencyType currency)
    {
        if (type is not (CombatType.Attack or CombatType.Replay) || Attacker is not { } attacker || Defender is not { } defender) return 0;
        CoreUtilities.GetTotalRaidableCurrencyAmountBeforeLimits(attacker, defender, currency, out var amount, out _);
        return type == CombatType.Attack || IsOwnBattle ? CoreUtilities.LimitRaidAmount(attacker, currency, amount) : amount;
    }

    /// <summary>
    /// Own means that the local player attacks. A replay of a raid on his fortress isn't his own.
    /// </summary>
    static bool IsOwnBattle => Attacker?.PlayerId == LocalPlayer.LocalProfile.PlayerId;

    /// <summary>The same hero can come several times among visitors.</summary>
    void HeroCreated(Combatant hero, int cardId)
    {
        // Takes the first portrait of this card that follows nobody yet. With two equal heroes,
        // the first created gets the first portrait and the second the other; a further one would
        // take over the first again.
        var portraits = Array.FindAll(squadHUDItems, item => item.HeroCardId == cardId);
        (Array.Find(portraits, item => item.HeroCombatantId == 0) ?? portraits.FirstOrDefault())?.Follow(hero);
    }

    /// <summary>
    /// Compares combatants, not cards, so equal heroes keep separate health bars. Changes to other
    /// fighters match nothing and are ignored.
    /// </summary>
    void OnHealthChanged(Combatant target, int delta, int ability, int abilityType, Combatant? source)
    {
        foreach (var item in squadHUDItems)
            if (item.HeroCombatantId == target.Id) item.UpdateHealthBar(delta, target.Dead);
        if (objectiveHealth.HeroCombatantId == target.Id) objectiveHealth.UpdateHealthBar(delta, target.Dead);
    }

    void OnStorageRaided(Combatant storage, CurrencyType currency, int attackerGain, int defenderLoss)
    {
        // Keeps to the same view as GetRaidAmount: a replay of someone else's raid counts what the
        // defender loses, any other battle what the attacker gains.
        var amount = CombatUtilities.GetCombatType() == CombatType.Replay && !IsOwnBattle ? defenderLoss : attackerGain;
        var place = Accessors.CombatRenderer?.GetSpawnedObject(storage.Id)?.RenderObject.Root.Transform.Position ?? default;
        // ToPicture gives shares of the screen, which become pixels here: (0.5, 0.25) on 1920 by
        // 1080 is (960, 270). The depth is multiplied away, and without a camera the start is the
        // origin.
        var from = World.Camera?.ToPicture(place + AboveFloor) * new Vector3(Screen.Width, Screen.Height, 0) ?? default;
        Array.Find(resourceDisplays, display => display.currencyType == currency)
            ?.DisplayEarned(amount, from, attacker.Avatar.RectTransform);
    }
}
