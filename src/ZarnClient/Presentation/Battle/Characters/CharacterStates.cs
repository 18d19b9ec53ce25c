/*
 * Plays what a character does on the screen, frame by frame, as interchangeable states.
 * Character's static table holds one instance of each class for all characters, so the classes
 * keep only constants, and all changing data lives on the Character passed in. Enter prepares a
 * state, Update advances it and returns true once it may be left, and Exit cleans up.
 * RotationTime, TimeToTraversePath, AttackTimeRemaining and the positions are shared and change
 * their meaning with the state, so they must be set for it beforehand or in Enter. DelayState
 * walks with the helpers of IntroState.
 */
using System.Numerics;
using ZarnClient.Audio;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>
/// Makes way at once for whatever comes next, and for others who need room. Between battles there is time for other things.
/// </summary>
sealed class IdleState : BaseState<Character>
{
    public override void Enter(Character character) => character.Leisure.Begin();

    public override bool Update(Character character, float deltaTime)
    {
        var steps = character.RenderObject.IsSteppingAside;
        character.Animated?.SetBoolAnimationParameter(ANIMATIONPARAMMOVE, steps);
        if (steps) character.Animated?.SetFloatAnimationParameter(ANIMATIONPARAMMOVESPEED, 0.5f);
        // Outside the fortress idling never holds up the queue. Inside it, leisure goes on until
        // another state is waiting behind this one.
        if (ZarnCore.Accessors.Sim is not FortressEnvSim) return true;
        character.Leisure.Update(deltaTime);
        return character.HasPlans;
    }

    public override void Exit(Character character) => character.Leisure.End();
}

/// <summary>
/// Turns the character on the spot from LastPosition towards TargetPosition. RotationTime counts up
/// here, whereas the entrance states use it as a countdown or a length.
/// </summary>
sealed class RotationState : BaseState<Character>
{
    public override void Enter(Character character) => character.RotationTime = 0;

    public override bool Update(Character character, float deltaTime)
    {
        character.RotationTime += deltaTime;
        var way = character.TargetPosition - character.LastPosition;
        way.Y = 0;
        // Two points that differ only in height give no direction, so the state ends at once.
        // Otherwise UpdateRotation is true while turning, hence the negation: with 0.05 s of
        // turning left, a frame of 0.1 s completes the turn and ends the state.
        return way == default || !character.RenderObject.UpdateRotation(way, deltaTime);
    }
}

/// <summary>The character attacks. The animation is as long as the attack takes in the battle.</summary>
sealed class AttackState : BaseState<Character>
{
    /// <summary>How far it reaches for its target, fully from that distance on.</summary>
    const float Lean = 0.7f, LeansFrom = 5;

    /// <summary>
    /// Reads the ability and duration on entry, not when the attack was queued. That lets
    /// InteruptAttack cancel a waiting attack by setting the duration to -1: the time left is then
    /// negative, no animation starts, and the first Update ends the state.
    /// </summary>
    public override void Enter(Character character)
    {
        character.AttackTimeRemaining = character.AttackDuration * SecondsPerTurn;
        if (character.AttackDuration < 0) return;
        var (ability, duration) = (character.AttackAbilityIndex, character.AttackDuration);
        var usual = Tables.Abilities.Rows[ability].Duration;
        // Fits the animation into the real duration: an ability that usually takes 6 turns but has
        // 3 here plays at speed 2. A duration of 0 keeps speed 1 and avoids the division.
        character.Animated?.SetFloatAnimationParameter(
            ANIMATIONPARAMATTACKSPEED, usual == duration || duration == 0 ? 1 : (float)usual / duration);
        character.Animated?.SetAnimationState(Engine.Animation.NameHasher.Of(Tables.AbilityLooks.At(ability).Animation));
        // A played card fixes the side for the whole attack, so Update must not turn the character
        // back to its target. The flag is used up here, and the next attack follows its target
        // again.
        character.RotateDuringAttack = !character.AbilityTriggered;
        if (character.AbilityTriggered) character.RotateToAbilityDirection(character.AbilityDirection);
        character.AbilityTriggered = false;
    }

    public override bool Update(Character character, float deltaTime)
    {
        if (character.TargetId != 0
            && character.RotateDuringAttack
            && Accessors.CombatRenderer?.GetSpawnedObject(character.TargetId) is { } target)
        {
            // things stand farther back, but nobody turns his face away from the player
            var way = target.RenderObject.Seen.X - character.RenderObject.Seen.X;
            character.RotateToAbilityDirection(MathF.Sign(way));
            // A target 2.5 units to the right gives a lean of 0.35; from 5 units on it stays at
            // 0.7. Negative values lean left.
            character.RenderObject.LeansTo = Lean * Math.Clamp(way / LeansFrom, -1, 1);
        }
        character.AttackTimeRemaining -= deltaTime;
        return character.AttackTimeRemaining <= 0 || character.IsDead;
    }

    public override void Exit(Character character)
    {
        character.RenderObject.LeansTo = 0;
        character.AttackEnded();
    }
}

/// <summary>
/// Puts a character whose way was blocked back where the battle last had it, then makes way at the
/// first Update.
/// </summary>
sealed class CombatBlockedState : BaseState<Character>
{
    public override void Enter(Character character) => character.RenderObject.SetPosition(character.LastSimPosition);
    public override bool Update(Character character, float deltaTime) => true;
}

/// <summary>The character falls; flying ones fall to the ground. The renderer removes the body.</summary>
sealed class DeadState : BaseState<Character>
{
    const float FallSpeed = 9.8f;

    public override void Enter(Character character)
    {
        var falls = character.RenderObject.Look.Falls;
        character.Animated?.SetAnimationState(falls ? ANIMATIONSTATEDEATH : ANIMATIONSTATEDESTROY);
    }

    /// <summary>
    /// Never returns true, so death doesn't give way to a queued state by itself.
    /// </summary>
    public override bool Update(Character character, float deltaTime)
    {
        var model = character.RenderObject;
        if (model.Offset.Y <= 0) return false;
        // The floor position has to be taken with the old offset, before that shrinks; SetPosition
        // then adds the new one. The fall has constant speed: from a height of 4.9 it takes half a
        // second.
        var ground = model.Root.Transform.Position - model.Offset;
        model.Offset = new(0, MathF.Max(0, model.Offset.Y - FallSpeed * deltaTime), 0);
        model.SetPosition(ground);
        model.LookAtIgnoreY(ground + Vector3.UnitZ);
        return false;
    }
}

/// <summary>
/// The character enters later: it appears when its time has come, and if there was an intro, it walks the last part of the way from the
/// portal.
/// </summary>
sealed class DelayState : BaseState<Character>
{
    const float DelayPadding = 3 * SecondsPerTurn, HeroSpawnAnimTime = 0.5f, UnitsPerSecond = 16;

    /// <summary>
    /// With intro spacing, TimeToTraversePath is the time until arrival and RotationTime the length
    /// of the walk, both in seconds.
    /// </summary>
    public override void Enter(Character character)
    {
        if (!IntroUtilities.UseIntroSpacing)
        {
            character.SetRenderActive(false);
            return;
        }
        character.TimeToTraversePath += DelayPadding;
        var speed = Math.Max(character.RendererSpeed, 0.25f) * UnitsPerSecond;
        var back = character.LastPosition - character.TargetPosition;
        character.RotationTime = back.Length() / speed;
        // If the whole way would take too long, it starts part of the way along. At 16 units a
        // second, 40 units need 2.5 s; with only 2 s left, the character starts 32 units from its
        // target.
        var start = character.RotationTime > character.TimeToTraversePath
            ? character.TargetPosition + Vector3.Normalize(back) * speed * character.TimeToTraversePath
            : character.LastPosition;
        character.RenderObject.SetPosition(start);
        character.RenderObject.Settle();
        if (SpawnMoment(character) > character.TimeToTraversePath) Spawn(character);
        else character.SetRenderActive(false);
    }

    public override bool Update(Character character, float deltaTime)
    {
        var before = character.TimeToTraversePath;
        var left = character.TimeToTraversePath = before - deltaTime;
        if (!IntroUtilities.UseIntroSpacing)
        {
            if (left <= 0) Spawn(character);
            return left <= 0;
        }
        var spawnMoment = SpawnMoment(character);
        // True only in the frame in which the countdown passes the moment, so the character spawns
        // once. A moment that had already passed on entry was handled in Enter.
        if (before > spawnMoment && spawnMoment >= left) Spawn(character);
        if (left <= character.RotationTime)
        {
            // The first frame of the walk only starts it. MoveToPoint writes the same remaining
            // time back, so the countdown to arrival isn't disturbed.
            if (before > character.RotationTime) IntroState.MoveToPoint(character, character.TargetPosition, left);
            else IntroState.UpdateMovement(character, deltaTime);
        }
        return left <= 0;
    }

    public override void Exit(Character character)
    {
        character.SetRenderActive(true);
        character.RenderObject.SetPosition(character.TargetPosition);
        character.Animated?.SetBoolAnimationParameter(ANIMATIONPARAMMOVE, false);
    }

    /// <summary>
    /// Heroes appear half a second before they set off, which leaves time for their spawn
    /// animation.
    /// </summary>
    static float SpawnMoment(Character character) => character.RotationTime + (character.IsHero ? HeroSpawnAnimTime : 0);

    static void Spawn(Character character)
    {
        character.SetRenderActive(true);
        character.PlaySpawnVFX();
        if (character.IsHero) character.PlaySpawnAnim();
        character.FaceViewer();
        // Must come after FaceViewer, which looks straight along Z and thereby mirrors the model
        // to the left whatever its way in.
        character.RenderObject.Mirror(character.TargetPosition.X < character.LastPosition.X);
    }
}

/// <summary>The character appears at the portal, waits for the others, and walks in with them.</summary>
sealed class IntroState : BaseState<Character>
{
    public override void Enter(Character character)
    {
        character.RenderObject.SetPosition(character.LastPosition);
        character.RenderObject.Settle();
    }

    /// <summary>
    /// Three countdowns run side by side: TimeToTraversePath to the reveal, AttackTimeRemaining to
    /// setting off, RotationTime to the end. With 1, 3 and 4 s, the character appears after 1 s,
    /// waits until 3 s and walks for the last second.
    /// </summary>
    public override bool Update(Character character, float deltaTime)
    {
        character.RotationTime -= deltaTime;
        character.TimeToTraversePath -= deltaTime;
        character.AttackTimeRemaining -= deltaTime;
        if (!character.RenderObject.Root.ActiveSelf)
        {
            if (character.TimeToTraversePath <= 0) Reveal(character);
            return false;
        }
        // Reveal makes both positions equal, so a difference means that the walk has begun. From
        // then on TimeToTraversePath holds the walking time left.
        if (character.TargetPosition != character.LastPosition)
        {
            UpdateMovement(character, deltaTime);
            return character.RotationTime <= 0;
        }
        if (character.AttackTimeRemaining <= 0) MoveToPoint(character, character.TeleportPosition, character.RotationTime);
        return false;
    }

    public override void Exit(Character character)
    {
        character.SetRenderActive(true);
        character.Animated?.SetBoolAnimationParameter(ANIMATIONPARAMMOVE, false);
        character.RenderObject.SetPosition(character.TeleportPosition);
    }

    static void Reveal(Character character)
    {
        character.TargetPosition = character.LastPosition;
        character.RenderObject.Root.SetActive(true);
        character.PlaySpawnVFX();
        character.FaceViewer();
        character.RenderObject.Mirror(character.TeleportPosition.X < character.LastPosition.X);
        character.Animated?.SetAnimationState(ANIMATIONSTATEINTRO);
        character.Say(CharacterAudioEvent.Spawn);
        CombatRendererIntroHeroRevealed.SendMessage(character.RenderObject.Rules);
    }

    public static void MoveToPoint(Character character, Vector3 point, float travelTime)
    {
        character.Animated?.SetFloatAnimationParameter(ANIMATIONPARAMMOVESPEED, 0.5f);
        (character.TimeToTraversePath, character.TargetPosition) = (travelTime, point);
        character.Animated?.SetBoolAnimationParameter(ANIMATIONPARAMMOVE, true);
    }

    /// <summary>The character arrives exactly at the end of the time.</summary>
    public static void UpdateMovement(Character character, float deltaTime)
    {
        var model = character.RenderObject;
        var left = character.TimeToTraversePath;
        var at = model.Root.Transform.Position - model.Offset;
        // The caller has already taken deltaTime off, so adding it gives the time before this
        // frame and an even pace: with 1 s to go and frames of 0.25 s, the steps are 1/4, then 1/3
        // of the rest, then 1/2.
        if (left > 0) at = Vector3.Lerp(at, character.TargetPosition, deltaTime / (left + deltaTime));
        else at = character.TargetPosition;
        // Looks before it moves, because on arrival its own position would equal the target and
        // give no direction.
        model.LookAtIgnoreY(character.TargetPosition);
        model.SetPosition(at);
    }
}
