/*
 * Draws the star progress of attacker and defender and plays an announcement when a star is
 * completed. Updates from the two star events go through Take, which stores them in CachedFill and
 * then either shows them or queues them until the animator is back in Ready. OnUpdate runs at most
 * one queued update a frame. A star counts as new when the incoming fill is full but its image
 * isn't yet, so announcing has to come before Fill. The events are followed from ShowStars until
 * Hide, ShowMedals or Deinit.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnClient.GameModes;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The stars of both sides, and an announcement for each new one.</summary>
public sealed class CombatStars : Component
{
    public const string Ready = "Ready";

    static readonly Color Unfinished = "#8A7BA0";

    /// <summary>The stars of one side, or its medals before the battle.</summary>
    public sealed record Group(SceneObject StarParent, SceneObject MedalParent, FluidImage[] Stars)
    {
        /// <summary>
        /// The newest fills received. They can be ahead of the images while updates wait in the
        /// queue.
        /// </summary>
        public float[] CachedFill { get; } = new float[Stars.Length];
        public bool Hidden => !StarParent.ActiveSelf && !MedalParent.ActiveSelf;

        public void ShowStars(bool show)
        {
            StarParent.SetActive(show);
            MedalParent.SetActive(false);
        }

        public void ShowMedals(int amount)
        {
            StarParent.SetActive(false);
            // A negative amount means that no profile was found, and hides the medals.
            MedalParent.SetActive(amount >= 0);
            MedalParent.Part<FluidText>().Text = amount.ToString("N0", StringTableComponent.CultureInfo);
        }

        public void Hide() => ShowStars(false);

        /// <summary>While a star is being won it fills, but only the one that is won shines.</summary>
        public void Fill(ReadOnlySpan<float> fills)
        {
            // The span needs an entry for each star. A fill of 0.5 is drawn in the unfinished
            // colour, 1 in white.
            for (var i = 0; i < Stars.Length; i++)
                (Stars[i].FillAmount, Stars[i].Color) = (fills[i], fills[i] < 1 ? Unfinished : Color.White);
        }

        /// <summary>
        /// Compares with what the image still shows: 0.5 drawn and 1 arriving is a new star, but
        /// after Fill has drawn the 1, the same values aren't.
        /// </summary>
        public bool HasJustEarned(int star, ReadOnlySpan<float> fills) => fills[star] >= 1 && Stars[star].FillAmount < 1;
    }

    public required FluidText earnedText;
    public required SceneObject[] attackerComplete;
    public required Group attacker, defender;
    public required Animator animator;
    public required ClipData earnedClip;

    readonly Queue<Action> earnedActions = [];
    /// <summary>
    /// actionTriggered covers the time between setting the trigger and the animator leaving Ready.
    /// Without it, the next announcement could start while the state still reads Ready.
    /// </summary>
    bool actionTriggered, following;

    public bool Hidden => attacker.Hidden && defender.Hidden;
    public bool StarActionReady => !actionTriggered && animator.IsIn(Ready);

    public void Init()
    {
        ResetFillValues();
        EnteringCombatEvent.AddListener(this, ResetFillValues);
        ExitingCombatEvent.AddListener(this, ClearActionQueue);
    }

    public void Deinit()
    {
        Follow(false);
        Listening.End(this);
        earnedActions.Clear();
    }

    public void ShowStars()
    {
        var counts = CombatMetadataComponent.Instance is { } battle && (battle.IsAttackMode || battle.IsCampaign);
        attacker.ShowStars(counts);
        defender.ShowStars(counts);
        Follow(true);
        // Cleared before the two calls below, because they may queue the cached fills themselves.
        // Stars whose images are already full aren't announced again by them.
        earnedActions.Clear();
        OnAttackerStarsUpdated(attacker.CachedFill[0], attacker.CachedFill[1], attacker.CachedFill[2]);
        OnDefenderStarsUpdated(defender.CachedFill[0], defender.CachedFill[1], defender.CachedFill[2]);
    }

    public void Hide()
    {
        attacker.Hide();
        defender.Hide();
        Follow(false);
    }

    public void ShowMedals() =>
        ShowMedals(AttackingPlayer.Instance?.Profile?.Medals ?? -1, DefendingPlayer.Instance?.Profile?.Medals ?? -1);

    public void ShowMedals(int attackerMedals, int defenderMedals)
    {
        attacker.ShowMedals(attackerMedals);
        defender.ShowMedals(defenderMedals);
        Follow(false);
    }

    public void ResetAnim() => animator.Rebind();

    public void ResetFillValues()
    {
        foreach (var complete in attackerComplete) complete.SetActive(false);
        foreach (var side in (Group[])[attacker, defender])
        {
            // Emptying the images as well as the cache lets the stars of the next battle count as
            // new.
            Array.Clear(side.CachedFill);
            side.Fill(side.CachedFill);
        }
    }

    protected override void OnUpdate()
    {
        // An update that announces nothing leaves the flag unset, so the next one can follow a
        // frame later. After an announcement the flag falls once the animator has left Ready, and
        // the queue goes on when it returns there.
        if (StarActionReady && earnedActions.TryDequeue(out var action)) action();
        else if (actionTriggered && !animator.IsIn(Ready)) actionTriggered = false;
    }

    void ClearActionQueue()
    {
        earnedActions.Clear();
        actionTriggered = false;
    }

    void Follow(bool follow)
    {
        // Keeps a repeated call from subscribing twice, or from overwriting the cache when nothing
        // was being followed.
        if (following == follow) return;
        following = follow;
        if (follow)
        {
            AttackerStarsUpdated.AddListener(OnAttackerStarsUpdated);
            DefenderStarsUpdated.AddListener(OnDefenderStarsUpdated);
            return;
        }
        DefenderStarsUpdated.RemoveListener(OnDefenderStarsUpdated);
        AttackerStarsUpdated.RemoveListener(OnAttackerStarsUpdated);
        // From here on the cache holds what was last drawn, so the next ShowStars continues from
        // that picture.
        foreach (var side in (Group[])[attacker, defender])
            for (var i = 0; i < side.Stars.Length; i++) side.CachedFill[i] = side.Stars[i].FillAmount;
    }

    void OnAttackerStarsUpdated(float first, float second, float third) => Take(attacker, [first, second, third], ShowAttacker);
    void OnDefenderStarsUpdated(float first, float second, float third) => Take(defender, [first, second, third], ShowDefender);

    /// <summary>The announcements are shown one after the other.</summary>
    void Take(Group side, float[] fills, Action<float[]> show)
    {
        // The cache takes the update even while the object is inactive; in that case nothing is
        // drawn or announced.
        fills.CopyTo(side.CachedFill, 0);
        if (!SceneObject.ActiveInHierarchy) return;
        // Each event brings its own array, so a queued update is later shown with the values it
        // arrived with.
        if (StarActionReady) show(fills);
        else earnedActions.Enqueue(() => show(fills));
    }

    void ShowAttacker(float[] fills)
    {
        for (var star = 0; star < 3; star++)
        {
            if (!attacker.HasJustEarned(star, fills)) continue;
            attackerComplete[star].SetActive(true);
            // The third star lights its object but has no announcement here.
            if (star == 2) continue;
            var conditions = ZarnCore.Accessors.CombatSim!.VictoryConditions;
            // Stars are counted from 0 here but from 1 in the conditions, so index 1 asks for the
            // text of star 2.
            Announce("Player", CombatVictoryConditionsHelper.GetStarRequirementText(conditions, star + 1));
        }
        attacker.Fill(fills);
    }

    void ShowDefender(float[] fills)
    {
        // One announcement is made however many stars the update completes. It names the last
        // entry of HeroesKilled at the moment this runs, which for a queued update is later than
        // its arrival.
        if (Enumerable.Range(0, 3).Any(star => defender.HasJustEarned(star, fills)))
        {
            var fallen = ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults.HeroesKilled.LastOrDefault();
            Announce(
                "Defender",
                StringTableComponent.Instance?.LocalizeFormat("$TEXT_DEFENDER_STAR_REQUIREMENT", CardLooks.NameOfHero(fallen)) ?? "");
        }
        defender.Fill(fills);
    }

    void Announce(string trigger, string text)
    {
        earnedText.Text = text;
        animator.SetTrigger(trigger);
        AudioManager.Instance?.PlayUIAudio(earnedClip);
        actionTriggered = true;
    }
}
