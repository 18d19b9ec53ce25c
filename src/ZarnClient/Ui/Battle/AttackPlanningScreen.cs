/*
 * Handles the time between choosing a target and loading the battle. InitViews wires the buttons
 * once, OnPush fills portals, rooms, goals and timer, and OnShowBegin applies what may have
 * changed since, including a party edited on another screen. The chosen portal lives in the shared
 * PortalPlacementRegister, and the toggles follow it and write to it. The start button, the end of
 * the countdown or a tutorial lead to GoToNextState; a gatekeeper battle goes on to loading
 * directly.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using PartyEditing = ZarnClient.GameModes.GameModeBattleSetupState;

namespace ZarnClient.UI;

/// <summary>The player looks at the fortress and its objectives, and chooses a portal.</summary>
public sealed class AttackPlanningScreen : GameScreen
{
    public required RoomOverlayPool roomOverlayPool;
    /// <summary>
    /// Matched by index with the portals of the register; a button without a portal hides itself.
    /// </summary>
    public required PortalButton[] portals;
    public required FluidButton startAttack, surrender, editRaidParty;
    public required PlayBoostSlotGroup boosts;
    public required FluidText preAttackTimer;
    public required SceneObject fortressGoals, outpostGoals;
    public required FluidText[] starGoalTexts;
    public required FluidText outpostGoalsText;

    /// <summary>
    /// Made in InitViews, so it mustn't be used before that.
    /// </summary>
    Countdown countdown = null!;

    /// <summary>There is no gold for him in this house, because his own cellars are full. He is told once he sees it.</summary>
    bool wondersAboutGold;

    static PortalPlacementRegister Register => PortalPlacementRegister.Instance;

    protected override void InitViews()
    {
        countdown = new(preAttackTimer);
        startAttack.Clicked.Add(GoToNextState);
        surrender.Clicked.Add(() => Surrender.AskBeforeBattle(this));
        editRaidParty.Clicked.Add(EditRaidParty);
        // The end is read when a slot is pressed, not when this is wired, since OnPush starts the
        // countdown later.
        boosts.Pressed = slot => PlayBoostScreen.LoadScreen(slot, countdown.End);
        SimInitializationComplete.AddListener(this, ShowGoals);
        foreach (var portal in portals) portal.toggle.Changed.Add(on => OnPortalChanged(portal, on));
    }

    protected override void OnPush()
    {
        base.OnPush();
        PortalSelectedEvent.AddListener(this, OnPortalSelected);
        CombatGameModeInitializedEvent.AddListener(this, ShowStart);
        // Starting needs a game mode. If there is none yet, ShowStart brings the button up once it
        // is initialized.
        startAttack.SceneObject.SetActive(GameModeCombatBaseState.Instance?.GameMode is not null);
        for (var i = 0; i < portals.Length; i++) portals[i].Show(Register.PortalByIndex(i));
        if (!KingdomBattleInfo.IsAgainstOutpost) roomOverlayPool.Populate(Transform, CardType.Room);
        if (FTUECombatConfigModifiersComponent.Current is { DisablePreAttackTimers: true }) countdown.Stop();
        else countdown.Start(Tuning.Game.SecondsToPlan);
        // The simulation may be ready already or only later, so the goals are filled here and
        // again on SimInitializationComplete.
        ShowGoals();
        if (GameMenu.Instance!.TryGetLayout<CombatPlayerInfo>(out var info)) info.ResetStars();
        wondersAboutGold = !LocalPlayer.LocalProfile.CheckIsUnderCapacity(CurrencyType.Gold);
    }

    protected override void OnPop()
    {
        roomOverlayPool.Depopulate();
        GameComponentFactory.Instance.DestroyComponent<PartyEditing>();
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        // Comes first, because it removes the marker that EditRaidParty left.
        TakeParty();
        var tutorial = FTUECombatConfigModifiersComponent.Current;
        surrender.SceneObject.SetActive(tutorial is not { DisableSurrender: true });
        // The party and the boosts can be changed only outside kingdom battles.
        editRaidParty.SceneObject.SetActive(KingdomBattleInfo.Current is null);
        var packed = LocalPlayer.LocalProfile.PlayBoostInfo;
        boosts.SceneObject.SetActive(KingdomBattleInfo.Current is null && packed.IsUnlocked);
        boosts.Show(packed.Slots);
        // -1 means that the lesson prescribes no portal; any other index replaces the current
        // choice.
        if (tutorial is { DefaultPortalIndex: not -1 and var portal }) Register.SelectedPortalIndex = portal;
        // There is no portal to choose here, so the portals are switched off and loading starts
        // without GoToNextState and its mulligan check.
        if (KingdomBattleInfo.Current is { IsGateKeeper: true })
        {
            GameComponentFactory.Instance.GetComponent<PortalsRenderer>().Deactivate();
            GameModeStateMachineContainer.SetNextState(typeof(ZarnCore.GameModes.GameModeLoadCombatAssetsState));
        }
        else if (tutorial is { SkipAttackPlanningScreen: true }) GoToNextState();
        else OnPortalSelected(Register.SelectedPortal);
    }

    protected override void OnUpdate()
    {
        // Waits until the menu is in view and no tutorial is running. The flag is cleared first,
        // which gives one toast at most for each push.
        if (wondersAboutGold && GameMenu.Instance is { IsInView: true } menu && FTUEComponent.Instance is not { HasActiveTutorial: true })
        {
            wondersAboutGold = false;
            menu.QueueToast(DisplayHarvester.FullToastOf(CurrencyType.Gold), duplicatesAllowed: false);
        }
        if (countdown.Step()) GoToNextState();
    }

    protected override bool OnBackButtonPressed()
    {
        // Back lets go of a selected room first; only when there is none does it ask about
        // surrender.
        if (!RoomSelectionComponent.LetGo()) Surrender.AskBeforeBattle(this);
        return true;
    }

    void EditRaidParty()
    {
        // The component also serves as a marker: TakeParty finds it when this screen is shown
        // again. The other screen gets the same end time, so editing doesn't stop the clock.
        GameComponentFactory.Instance.CreateComponent<PartyEditing>();
        Menu.Open<BattleScreenGlobal>(parties => parties.PlanningPhaseEndTime = countdown.End);
    }

    /// <summary>The player comes back from his parties.</summary>
    static void TakeParty()
    {
        if (!GameComponentFactory.Instance.ContainsComponent<PartyEditing>()) return;
        GameComponentFactory.Instance.DestroyComponent<PartyEditing>();
        // A changed party may need other ways through the fortress, so they are searched again.
        GameComponentFactory.Instance.GetComponent<RaidWays>().Search();
    }

    void ShowStart() => startAttack.SceneObject.SetActive(true);

    void ShowGoals()
    {
        // Without a kingdom battle the target is a fortress.
        var target = KingdomBattleInfo.Current?.AttackType ?? KingdomBattleInfo.KingdomAttackType.Fortress;
        fortressGoals.SetActive(target == KingdomBattleInfo.KingdomAttackType.Fortress);
        outpostGoals.SetActive(target is KingdomBattleInfo.KingdomAttackType.Camp or KingdomBattleInfo.KingdomAttackType.CrystalCave);
        // Other targets get the crystal text too, but then outpostGoals is hidden.
        outpostGoalsText.Text = target == KingdomBattleInfo.KingdomAttackType.Camp
            ? "$TEXT_KINGDOMS_COLLECTALL_GOLD"
            : "$TEXT_KINGDOMS_COLLECTALL_CRYSTAL";
        if (ZarnCore.Accessors.CombatSim is not { } sim) return;
        var goals = CombatVictoryConditionsHelper.StarRequirements(sim.VictoryConditions);
        // Needs at least as many text fields as there are goals.
        for (var i = 0; i < goals.Length; i++) starGoalTexts[i].Text = goals[i];
    }

    static void OnPortalChanged(PortalButton button, bool on)
    {
        // Only switching on counts; the toggle that goes off mustn't touch the new choice.
        if (on && button.Portal is { } portal) Register.SelectedPortal = portal;
    }

    /// <summary>Also called when the portal was touched in the world.</summary>
    void OnPortalSelected(IPortal? portal)
    {
        // The null check is needed because hidden buttons have a null Portal and would match a
        // null argument.
        if (Array.Find(portals, button => portal is not null && button.Portal == portal) is { } button) button.toggle.IsOn = true;
    }

    /// <summary>If the party isn't complete, there are no cards to exchange.</summary>
    static void GoToNextState()
    {
        GameComponentFactory.Instance.DestroyComponent<PartyEditing>();
        var skip = FTUECombatConfigModifiersComponent.Current is { SkipMulliganScreen: true }
            || AttackingPlayer.Instance?.Profile?.CurrentRaidParty is not { } party || !CombatUtilities.FullRaidParty(party);
        // Only ever adds a reason to skip: a true that was set earlier stays.
        CombatMetadataComponent.Instance!.SkipMulligan |= skip;
        GameModeStateMachineContainer.SetNextState(typeof(ZarnCore.GameModes.GameModeLoadCombatAssetsState));
    }
}

/// <summary>A portal: its number, the side of the fortress, and whether it is above or below ground.</summary>
public sealed class PortalButton : Component
{
    public required FluidToggle toggle;
    public required FluidText number;
    public required FluidImage locked;

    /// <summary>One arrow for each side, above and below ground, and the two halves of the small house.</summary>
    public required SceneObject[] arrows;

    public required CanvasGroupPair house;

    public IPortal? Portal { get; private set; }

    /// <summary>
    /// Can be called again at any time with another portal. Null hides the button and leaves the
    /// rest as it was.
    /// </summary>
    public void Show(IPortal? portal, bool isClosed = false)
    {
        Portal = portal;
        SceneObject.SetActive(portal is not null);
        if (portal is null) return;
        var isOpen = portal.Enabled && !isClosed;
        toggle.Interactable = isOpen;
        toggle.SetQuietly(false);
        number.Text = $"{PortalPlacementRegister.Instance.PortalIndex(portal) + 1}";
        number.SceneObject.SetActive(isOpen);
        locked.SceneObject.SetActive(!isOpen);
        // Exactly the middle counts as left: with a width of 20, x = 10 is left and x = 11 is
        // right.
        var fromRight = portal.GridPos.x > Grid.Instance.Width / 2;
        var below = Grid.Instance.CellVerified(portal.GridPos)?.HasProperty(GridCell.PropertiesMasks.Underground) == true;
        // Gives 0 for left above, 1 for right above, 2 for left below and 3 for right below, so
        // the arrows must be in this order. A cell that isn't found counts as above ground.
        for (var i = 0; i < arrows.Length; i++) arrows[i].SetActive(i == (fromRight ? 1 : 0) + (below ? 2 : 0));
        (house.Upper.Alpha, house.Lower.Alpha) = below ? (0.45f, 0.9f) : (0.9f, 0.45f);
    }
}

/// <summary>
/// The two halves of the small house on a portal button; Show sets the half with the portal to 0.9
/// and dims the other to 0.45.
/// </summary>
public sealed record CanvasGroupPair(Engine.Interface.CanvasGroup Upper, Engine.Interface.CanvasGroup Lower);
