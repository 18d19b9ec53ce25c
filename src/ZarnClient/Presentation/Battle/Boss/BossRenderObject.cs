/*
 * Turns combat events into what the boss shows. While enabled he wears copies of his materials,
 * which OnUpdate tints for a moment after a hit, and gets the shared ones back when disabled. Each
 * event that tells his health is turned into a percentage, and RemoveArmor takes off the pieces
 * whose threshold has been reached. Abilities and the end of the battle only drive the animator.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>
/// Shows what a boss does: he appears, uses his abilities, wins or falls, flashes when he is hit, and loses his armour piece by piece.
/// </summary>
public sealed class BossRenderObject : Component
{
    /// <summary>
    /// The highlight lasts 0.4 seconds, but the flash fills only the last 0.15 of them, so it
    /// appears 0.25 seconds after the hit.
    /// </summary>
    const float DamageFlashTime = 0.15f, DamageHighlightTime = 0.4f;

    /// <summary>He fills the screen and is hit all the time, so he only blushes.</summary>
    const float StrongestFlash = 0.25f;

    const string TintColor = "_TintColor";

    static readonly int RandomCelebrate = NameHasher.Of("RandomCelebrate");
    static readonly Vector3 HitColor = new(1, 0, 0);

    /// <summary>
    /// TintColor tells whether the material has that property at all; those without it are never
    /// tinted.
    /// </summary>
    readonly record struct MaterialInfo(Material Material, Vector4 OriginalTintColor, bool TintColor);

    /// <summary>
    /// By shared source, so that surfaces with the same material also share one copy and are tinted
    /// by a single change.
    /// </summary>
    readonly Dictionary<Material, MaterialInfo> bossMaterials = [];
    /// <summary>
    /// Remembers what each surface wore, for DestroyMaterials to put back.
    /// </summary>
    readonly List<(MeshRenderer Surface, Material Source)> surfaces = [];
    Vector3 highlightColor;
    /// <summary>
    /// Below zero when no highlight is running.
    /// </summary>
    float damageHighlightTimer = -1;

    public required SceneObject bossBody { get; init; }
    public required Armor[] bossArmor { get; init; }
    public required Animator animator { get; init; }
    public int numCelebrationAnimations { get; init; } = 1;

    protected override void OnEnable()
    {
        CreateMaterials();
        CombatEventsCombatantHealthChanged.AddListener(this, CombatantHealthChanged);
        CombatEventsCombatantStartAbility.AddListener(this, CombatantStartAbility);
        CombatEventsGameFinished.AddListener(this, GameFinished);
        CombatEventsBossHealthSet.AddListener(this, BossHealthSet);
        BossCombatantCreated.AddListener(this, BossHealthSet);
        // Without a renderer the armour and the entrance wait for the event that the boss has been
        // created. With one, that event may have passed already, so his health is read from the
        // simulation.
        if (Accessors.CombatRenderer is null) CombatEventsCombatantCreated.AddListener(this, CombatantCreated);
        else
        {
            // he may have been wounded before his model was there
            if (ZarnCore.Accessors.CombatSim?.State.Defenders.Find(one => one.IsBoss) is { } boss)
                RemoveArmor(PercentHealth(boss), showBreaks: false);
            PlaySpawnAnim();
        }
    }

    protected override void OnDisable()
    {
        DestroyMaterials();
        // Only the effects of breaking are cleared away; lost armour stays off when he is enabled
        // again.
        foreach (var piece in bossArmor) piece.RemoveVFX();
    }

    protected override void OnUpdate()
    {
        if (damageHighlightTimer < 0) return;
        damageHighlightTimer -= GameTime.RealDelta;
        // Zero until 0.15 seconds are left, then it jumps to 1 and fades evenly: at 0.075 it is
        // 0.5. The step that takes the timer below zero still sets a blend of 0, which restores
        // the original tint before the updates stop.
        var flash = damageHighlightTimer > DamageFlashTime ? 0 : Math.Clamp(damageHighlightTimer / DamageFlashTime, 0, 1);
        SetEmissionColor(highlightColor, flash * StrongestFlash);
    }

    /// <summary>
    /// A maximum of 0 counts as no health, which takes off all armour with a threshold of 0 or
    /// more. 150 of 400 gives 37.5.
    /// </summary>
    static float PercentHealth(Combatant boss) =>
        boss.CombatStats.MaxHealth == 0 ? 0 : boss.CombatStats.Health * 100f / boss.CombatStats.MaxHealth;

    void CombatantCreated(Combatant combatant)
    {
        if (!combatant.IsBoss) return;
        RemoveArmor(PercentHealth(combatant), showBreaks: false);
        PlaySpawnAnim();
    }

    /// <summary>
    /// Serves two events. Armour that is missing from the start goes without the effect of
    /// breaking.
    /// </summary>
    void BossHealthSet(int maximum, int starting) => RemoveArmor(starting * 100f / maximum, showBreaks: false);

    void CombatantHealthChanged(Combatant target, int delta, int abilityId, int ability, Combatant? source)
    {
        if (!target.IsBoss) return;
        var look = Tables.AbilityLooks.At(ability);
        // The look of the ability may bring its own colour; otherwise the flash is red. It is only
        // stored here, and OnUpdate applies it.
        highlightColor = look.Has(AbilityRenderingOptions.UseCustomHitFlashColor) ? Light.Of(look.Color) : HitColor;
        damageHighlightTimer = DamageHighlightTime;
        RemoveArmor(PercentHealth(target), showBreaks: true);
    }

    void CombatantStartAbility(Combatant combatant, int targetId, int ability, int duration)
    {
        // An ability without an animation in its look leaves the boss as he is.
        if (combatant.IsBoss && Tables.AbilityLooks.At(ability).Animation is { Length: > 0 } animation)
            animator.SetTrigger(animation);
    }

    void GameFinished(CombatOutcome outcome)
    {
        // Victory is the player's, so the boss dies; any other outcome makes him celebrate.
        if (outcome == CombatOutcome.Victory)
        {
            animator.Play(ANIMATIONSTATEDEATH);
            return;
        }
        // Celebrations are numbered from 1, hence the addition. The number is set before the
        // trigger, so that it is in place when the animator reacts.
        animator.SetInteger(RandomCelebrate, Luck.Dice.Next(numCelebrationAnimations) + 1);
        animator.SetTrigger(ANIMATIONSTATECELEBRATE);
    }

    void PlaySpawnAnim()
    {
        // No entrance in a replay. If there is no metadata, it is played.
        if (CombatMetadataComponent.Instance is not { IsReplay: true }) animator.Play(ANIMATIONSTATESPAWN);
    }

    void RemoveArmor(float percentHealth, bool showBreaks)
    {
        // A piece with a threshold of 50 goes at exactly 50 percent or below. One strong hit can
        // take several, and each breaks only once, since healing doesn't bring it back.
        foreach (var piece in bossArmor)
            if (!piece.ArmorDisabled && piece.removeAtPercentHealth >= percentHealth) piece.Remove(showBreaks);
    }

    /// <summary>The boss gets copies of his materials, so that others who share them don't flash with him.</summary>
    void CreateMaterials()
    {
        // Inactive parts are included, because they may be shown later and have to flash as well.
        foreach (var part in bossArmor.Select(piece => piece.armorObject).Prepend(bossBody))
            foreach (var surface in part.GetAllBelow<MeshRenderer>(inactiveToo: true))
            {
                var source = surface.SharedMaterial;
                // Transparent materials are left shared and so don't flash. A surface that is
                // found both under the body and under a piece of armour is taken only once.
                if (source.Queue >= Material.Transparent || surfaces.Exists(known => known.Surface == surface)) continue;
                if (!bossMaterials.TryGetValue(source, out var info))
                    bossMaterials[source] = info = new(source.Copy(), source.Vector(TintColor, Vector4.One), source.Has(TintColor));
                surfaces.Add((surface, source));
                surface.Material = info.Material;
            }
    }

    void DestroyMaterials()
    {
        // The sources go back before the lists are cleared, so that the next OnEnable starts from
        // the shared materials and not from old copies.
        foreach (var (surface, source) in surfaces) surface.SharedMaterial = source;
        surfaces.Clear();
        bossMaterials.Clear();
    }

    void SetEmissionColor(Vector3 color, float blend)
    {
        // Always blends from the original tint, so that repeated calls don't add up, and keeps its
        // W. A white tint at the strongest blend of 0.25 towards red becomes (1, 0.75, 0.75).
        foreach (var info in bossMaterials.Values)
            if (info.TintColor)
                info.Material.Set(TintColor, Vector4.Lerp(info.OriginalTintColor, new(color, info.OriginalTintColor.W), blend));
    }
}
