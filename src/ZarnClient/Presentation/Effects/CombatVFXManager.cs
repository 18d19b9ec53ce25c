/*
 * Keeps the lasting effects of each combatant in one table and hands short ones to VFXManager,
 * which counts them down and ends them. Except in ShowAt, both kinds come from CreateVFX, which
 * looks up the effect and its template, reuses an object or makes a new one, and places it.
 * StartInfiniteVFX and EndInfiniteVFX belong in pairs, as they raise and lower a reference count.
 * Between Init and DeInit, OnLateUpdate moves lasting effects, aims beams and counts time down,
 * but time running out does not end them here.
 */
using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>
/// Shows the effects of a battle on combatants, by the ids in the rules. A lasting effect exists only once on a combatant, however many
/// causes it has, and ends with the last of them.
/// </summary>
public sealed class CombatVFXManager : Singleton<CombatVFXManager>
{
    /// <summary>
    /// By combatant id, then by effect name. The inner values are also what StatusSign.Arrange
    /// walks to give the signs their places.
    /// </summary>
    readonly Dictionary<int, Dictionary<string, VFX>> infiniteVFXList = [];

    public void Init() => GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.LateStep, OnLateUpdate);

    public void DeInit()
    {
        Listening.End(this);
        VFXManager.Instance?.DestroyAllOneShotEffects();
        // Goes over a copy of the keys, because each call removes its combatant from the table.
        foreach (var combatantId in infiniteVFXList.Keys.ToArray()) EndAllInfiniteVFXForCombatant(combatantId);
    }

    /// <summary>An effect that ends on its own. Null if it isn't shown for this kind of combatant or the id is unknown.</summary>
    public VFX? CreateFiniteVFX(string effect, Transform parent, Vector3 offset, BaseObject? owner, VFX.VFXType type) =>
        CreateVFX(effect, parent, offset, owner, true, type);

    /// <summary>The effect also shows which trap it is.</summary>
    public static void StartTrapVFX(Combatant combatant, string effect, Transform parent, BaseObject owner)
    {
        var shown = CreateVFX(effect, parent, default, owner, oneShot: true, VFX.VFXType.Trap);
        if (combatant.Type != CombatantType.Spell || shown?.SceneObject.GetBelow<SpellTrapVFX>(inactiveToo: true) is not { } sign) return;
        if (Tables.Cards.Find(combatant.Rules.Id, ZarnCore.Backend.Model.CardType.Spell) is { } card) sign.SetData(card);
    }

    /// <summary>The effect is shown at a place in the world, mirrored if the direction is -1.</summary>
    public VFX? ShowAt(string effect, Vector3 position, int direction)
    {
        if (VFXManager.Instance is not { } manager || Tables.Effects.Find(effect) is not { } look) return null;
        if (Templates.Find(look.Template) is not { } template) return null;
        // Bypasses CreateVFX, so neither parent nor options are set and the effect stays where it
        // is put.
        var shown = manager.CreateOneShotEffect(template);
        (shown.SceneObject.Transform.Position, shown.SceneObject.Transform.LocalScale) = (position, new(direction, 1, 1));
        return shown;
    }

    /// <summary>
    /// The effect of an ability at the moment when it works: a short one, a beam to its target, or one that lasts as long as the ability.
    /// </summary>
    public void CreateTriggerVFX(string effect, int combatantId, Transform parent, Vector3 offset, BaseObject owner)
    {
        // An unknown effect counts as one without options. It takes the short branch, where
        // CreateVFX returns null and nothing is shown.
        var options = Tables.Effects.Find(effect)?.Options ?? VFXOptions.None;
        if ((options & (VFXOptions.IsBeamFX | VFXOptions.AbilityDuration)) == 0)
        {
            CreateFiniteVFX(effect, parent, offset, owner, VFX.VFXType.Cast);
            return;
        }
        if (CombatUtilities.GetCombatantFromId(combatantId) is not { } combatant) return;
        var isBeam = options.HasFlag(VFXOptions.IsBeamFX);
        var target = Accessors.CombatRenderer?.GetSpawnedObject(combatant.TargetCombatantId);
        // The target is checked first, so that no effect is created for a beam that has nothing to
        // point at.
        if (isBeam && target is null || CreateVFX(effect, parent, offset, owner, false, VFX.VFXType.Cast) is not { } shown) return;
        shown.SecondaryTracking = target;
        // Replaces the time taken from the particles by the rest of the ability: with a duration
        // of 5 turns and a trigger at turn 2, 3 turns remain.
        shown.LifeTime = (combatant.AbilityDuration - combatant.AbilityTriggerTime) * SecondsPerTurn;
        // the owner first ends what an earlier ability has left, which may have the same name
        if (isBeam) (owner as CombatantObject)?.AddCombatInfiniteVFX(effect);
        else (owner as CombatantObject)?.AddAbilityVFX(effect);
        // Must come before the new effect is stored. Afterwards the lookup would find the new one,
        // lower its count from 1 to 0 and end it at once.
        EndInfiniteVFX(combatantId, effect);
        Of(combatantId)[effect] = shown;
    }

    public void StartInfiniteVFX(
        int combatantId, Transform parent, string effect, BaseObject? owner, VFX.VFXType type, int duration, Vector3 offset = default)
    {
        var effects = Of(combatantId);
        // A further cause only raises the count. A new effect already has 1 from VFX.Begin.
        if (effects.TryGetValue(effect, out var shown)) shown.ReferenceCount++;
        else if (CreateVFX(effect, parent, offset, owner, false, type) is { } begun)
        {
            effects[effect] = shown = begun;
            // The sign needs its owner before Arrange, which places it at once by the owner's
            // headgear and health bar.
            begun.Sign?.Show(effect, owner);
            StatusSign.Arrange(effects.Values);
        }
        // Applies to a repeated start too, so the newest cause sets the time left, even if it is
        // shorter.
        if (type == VFX.VFXType.Status) shown?.BlinkAtEnd(duration * SecondsPerTurn);
    }

    public void StartTargetingVFX(Combatant combatant, string effect, BaseObject owner, BaseObject target)
    {
        // A change of target must not raise the count, or a single EndInfiniteVFX would no longer
        // end the line.
        if (!Of(combatant.Id).ContainsKey(effect))
            StartInfiniteVFX(combatant.Id, owner.RenderObject.Root.Transform, effect, owner, VFX.VFXType.Targeting, 0);
        Find(combatant.Id, effect)?.SecondaryTracking = target;
    }

    public void RefreshStatusVFX(int combatantId, string effect, int duration) =>
        Find(combatantId, effect)?.LifeTime = duration * SecondsPerTurn;

    public void EndInfiniteVFX(int combatantId, string effect)
    {
        // Each call takes away one cause: a count of 2 becomes 1 and the effect stays, 1 becomes 0
        // and it ends. Unknown ids and names are ignored.
        if (Find(combatantId, effect) is not { } shown || --shown.ReferenceCount > 0) return;
        VFXManager.EndEffect(shown);
        infiniteVFXList[combatantId].Remove(effect);
        // The remaining signs close the gap.
        StatusSign.Arrange(infiniteVFXList[combatantId].Values);
    }

    /// <summary>How high the signs of statuses reach over somebody's head. Minus infinity if there are none.</summary>
    public float TopOfSigns(int combatantId)
    {
        var top = float.NegativeInfinity;
        if (infiniteVFXList.TryGetValue(combatantId, out var effects))
            foreach (var effect in effects.Values)
                if (effect.Sign is { } sign) top = Math.Max(top, sign.Transform.Position.Y + sign.Size);
        return top;
    }

    public void EndInfiniteVFXOfType(int combatantId, VFX.VFXType type)
    {
        if (!infiniteVFXList.TryGetValue(combatantId, out var effects)) return;
        // The names are copied first, because EndInfiniteVFX removes entries from the dictionary
        // being filtered. Each match loses one reference.
        foreach (var effect in effects.Where(one => one.Value.Type == type).Select(one => one.Key).ToArray())
            EndInfiniteVFX(combatantId, effect);
    }

    public void EndInfiniteVFXOfType(VFX.VFXType type)
    {
        foreach (var combatantId in infiniteVFXList.Keys.ToArray()) EndInfiniteVFXOfType(combatantId, type);
    }

    public void EndAllInfiniteVFXForCombatant(int combatantId)
    {
        // Ends effects whatever their count. The whole entry goes, so there are no signs left to
        // arrange.
        if (!infiniteVFXList.Remove(combatantId, out var effects)) return;
        foreach (var shown in effects.Values) VFXManager.EndEffect(shown);
    }

    /// <summary>
    /// Only these three kinds can be excluded. Other kinds, and effects without an owner, are
    /// shown.
    /// </summary>
    static bool ShowVFX(VFXOptions options, BaseObject? owner) => owner?.Type switch
    {
        CombatantType.Character => !options.HasFlag(VFXOptions.HideOnCharacters),
        CombatantType.Projectile => !options.HasFlag(VFXOptions.HideOnProjectiles),
        CombatantType.Stationary => !options.HasFlag(VFXOptions.HideOnStationary),
        _ => true,
    };

    static VFX? CreateVFX(string effect, Transform parent, Vector3 offset, BaseObject? owner, bool oneShot, VFX.VFXType type)
    {
        if (VFXManager.Instance is not { } manager || Tables.Effects.Find(effect) is not { } look) return null;
        var options = look.Options;
        if (!ShowVFX(options, owner) || Templates.Find(look.Template) is not { } template) return null;

        // Without a bone name, or if the parent has no such bone, the parent itself is the anchor.
        var anchor = (look.Bone is { Length: > 0 } bone ? parent.SceneObject.Find(bone)?.Transform : null) ?? parent;
        var turnsWith = options.HasFlag(VFXOptions.UseRootRotation) ? parent : anchor;
        // New effects hang below the manager's container and not below the anchor, so they take
        // its world scale here. Follow later updates only the position.
        var (rotation, scale) = (turnsWith.Rotation, anchor.LossyScale);
        if ((options & (VFXOptions.IgnoreAllRotation | VFXOptions.DirectionAsScale)) != 0) rotation = Quaternion.Identity;
        // The direction is shown by mirroring instead of turning: facing negative X, a scale of
        // (2, 2, 2) becomes (-2, 2, 2).
        if (options.HasFlag(VFXOptions.DirectionAsScale) && turnsWith.Forward.X < 0) scale.X = -scale.X;

        // Both ways run VFX.Begin, which clears parent and options, so these can be set only
        // afterwards.
        var shown = Reused(manager, template, oneShot, type) ?? New(manager, template, oneShot, type);
        var at = shown.SceneObject.Transform;
        (at.Position, at.Rotation, at.LocalScale) = (anchor.Position + offset, rotation, scale);
        (shown.Parent, shown.Offset, shown.Options) = (anchor, offset, options);
        return shown;
    }

    static VFX? Reused(VFXManager manager, SceneObject template, bool oneShot, VFX.VFXType type)
    {
        var effect = CombatRendererStats.Instance?.GetVFXObject(template.Name, type);
        effect?.Begin(type);
        // A reused effect hasn't passed through CreateOneShotEffect. Without this, VFXManager
        // would neither count its time down nor end it.
        if (effect is not null && oneShot) manager.AddOneShotEffect(effect);
        return effect;
    }

    static VFX New(VFXManager manager, SceneObject template, bool oneShot, VFX.VFXType type)
    {
        var effect = oneShot ? manager.CreateOneShotEffect(template, type: type) : manager.CreateEffect(template, type: type);
        CombatRendererStats.Instance?.AddVfxObject(template.Name, effect);
        return effect;
    }

    /// <summary>
    /// Adds an empty entry if there is none, for callers that are about to store something. Find
    /// leaves the table as it is.
    /// </summary>
    Dictionary<string, VFX> Of(int combatantId)
    {
        if (!infiniteVFXList.TryGetValue(combatantId, out var effects)) infiniteVFXList[combatantId] = effects = [];
        return effects;
    }

    VFX? Find(int combatantId, string effect) => infiniteVFXList.GetValueOrDefault(combatantId)?.GetValueOrDefault(effect);

    /// <summary>runs after all combatants have moved</summary>
    void OnLateUpdate(float seconds)
    {
        foreach (var effects in infiniteVFXList.Values)
            foreach (var shown in effects.Values)
            {
                // Follow comes first, as the beam starts at the position that it sets.
                shown.Follow();
                if (shown.HasOption(VFXOptions.IsBeamFX)) SetBeamPositions(shown);
                shown.UpdateLifetime(seconds);
            }
    }

    static void SetBeamPositions(VFX shown)
    {
        // Inactive objects are searched too, because TargetingVFX switches its own object off
        // while the target isn't rendered and needs further calls to come back.
        if (shown.SecondaryTracking is not { } target || shown.SceneObject.GetBelow<IBeamVFX>(inactiveToo: true) is not { } beam) return;
        beam.SetSource(shown.SceneObject.Transform.Position);
        beam.SetTarget(target);
    }
}
