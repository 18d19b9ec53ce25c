using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnClient.UI;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>The scene objects of a character: its model and shadow, with direction and size.</summary>
public sealed class CharacterRendererObject : CombatantRenderObject
{
    const string DefaultCharacterModel = "Template_Placeholder_Character", ShadowTemplate = "Template_BlobShadow";
    const float FirstLane = -2.2f, LaneSqueeze = 0.1f, HeroesInFront = 0.8f, LanesPerSecond = 8;

    /// <summary>Units a second, and how far it has to go before its feet move.</summary>
    const float StepsAside = 13, Shuffle = 0.3f;

    /// <summary>Whoever is thrown or runs finds a place of his own on the way: this much aside for each unit.</summary>
    const float AsideOnTheWay = 0.8f;

    /// <summary>Whoever has farther to go around what he strikes leaps over it.</summary>
    const float LongWay = 8, LeapHeight = 7, LeapsPerSecond = 2;

    /// <summary>Half the room that a figure takes: a little more than its model, within limits.</summary>
    const float Elbow = 0.5f, Slimmest = 3.75f, Stoutest = 6;

    const float SelectionScaleMod = 1.2f, FadesPerSecond = 2, ScaleChangesPerSecond = 3.5f;

    /// <summary>Stays for whoever is shown next.</summary>
    SceneObject? blobShadow;

    Vector3 place;
    float beside, lean, before, leapFrom, leap = 1;
    Vector3 originalScale = Vector3.One, requestScale, currentScale, plumpScaleReturn;
    float scaleLerpTime;
    int scaleDelta;
    bool casting, alterScale, plumpScale, hasShadow;

    protected override CombatantType Type => CombatantType.Character;

    /// <summary>The height at which it flies.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>Whether it is entering a staircase.</summary>
    public bool StartFade { get; set; }

    public float LerpTime { get; set; }
    public bool IsHero { get; private set; }

    /// <summary>Whether the camera follows it: true for heroes, and for all attackers of the player's own fortress.</summary>
    public bool IsFollowed { get; private set; }

    public bool IsPet { get; private set; }

    /// <summary>Whether the model isn't mirrored when it turns to the other side.</summary>
    public bool IgnoreNegativeScaling { get; set; }

    public new CharacterRow Rules => (CharacterRow)base.Rules;
    public CharacterLookRow Look => Rules.Look;

    public void InitIntro(CharacterRow hero, int level)
    {
        (Id, IsHero, base.Rules) = (0, false, hero);
        CreateRender(level);
        Offset = new(0, Look.FlyingHeight, 0);
        SetCastingSelection(false);
    }

    public void Init(Combatant combatant, HealthBar? healthBar, int maxHealth)
    {
        IgnoreNegativeScaling = false;
        Show(combatant);
        if (Render is null)
        {
            CreateRender(combatant.Level);
            Offset = new(0, Look.FlyingHeight, 0);
            SetPosition(combatant.Position);
            Root.Transform.LocalEulerAngles = new(0, 180, 0);
            Settle();
        }
        else Render.OwnerId = Id;
        originalScale = requestScale = currentScale = Root.Transform.LocalScale;
        scaleDelta = 0;
        alterScale = plumpScale = false;
        MyTargetPoint = BoneOrRoot(Look.TargetNode);
        SetupHealthBar(combatant, healthBar, maxHealth);
        (IsHero, IsPet) = (combatant.IsHero, combatant.IsPet);
        IsFollowed = IsHero || combatant.TeamId == Constants.AttackerTeamID && CombatMetadataComponent.Instance is { IsDefenseMode: true };
        SetCastingSelection(false);
        Root.SetActive(true);
    }

    public string GetModelName(int level)
    {
        var model = Models.At(Look, level);
        return Templates.Find(model) is null ? DefaultCharacterModel : model;
    }

    /// <summary>Marks whoever will play the card that the player holds.</summary>
    public void SetCastingSelection(bool on)
    {
        casting = on;
        ShowOutline();
        RenderParent.Transform.LocalScale = GetSelectionScale(Vector3.One);
    }

    protected override bool IsCasting => casting;

    public override Vector3 GetSelectionScale(Vector3 scale) => casting ? scale * SelectionScaleMod : scale;

    public override void SetPosition(Vector3 position)
    {
        base.SetPosition(position + Offset);
        place = FromLane(position);
        if (IsFollowed) CombatRendererEventsHeroMoved.SendMessage(Id, Root.Transform.Position);
    }

    /// <summary>It is seen at its new place at once, instead of sliding there.</summary>
    public void Settle()
    {
        Aside = place;
        Beside = beside = LeansTo = lean = 0;
        (before, leap) = (Ground.X, 1);
        RenderParent.Transform.LocalPosition = Root.Transform.VectorToLocal(Aside);
    }

    /// <summary>Where the battle has it, on the floor.</summary>
    public Vector3 Ground => Root.Transform.Position - Offset;

    /// <summary>How far to the right of its place it is to be seen, so that nobody stands in anybody.</summary>
    public float Beside { get; set; }

    /// <summary>Others walk.</summary>
    public bool MayLeap { get; set; }

    /// <summary>How far to the right it reaches for whom it strikes.</summary>
    public float LeansTo { get; set; }

    public float HalfWidth { get; private set; }

    /// <summary>How much taller the look of its level is than the plain model.</summary>
    public int Headgear { get; private set; }

    /// <summary>Its feet move, although the battle has it standing.</summary>
    public bool IsSteppingAside => Math.Abs(Beside - beside) > Shuffle;

    /// <summary>
    /// The battle's four lanes are deeper than a room. Figures stand closer to the front, where no wall hides them, and heroes before all
    /// others. Only stairs lead into the depth.
    /// </summary>
    Vector3 FromLane(Vector3 position) =>
        StartFade ? default : new(0, 0, FirstLane - (IsHero ? HeroesInFront : 0) + position.Z * LaneSqueeze - position.Z);

    public override void LookAtIgnoreY(Vector3 point)
    {
        base.LookAtIgnoreY(point);
        Mirror(Root.Transform.Forward.X <= 1e-4f);
    }

    /// <summary>Models are made looking to the right.</summary>
    public void Mirror(bool toTheLeft)
    {
        if (Render?.Transform is not { } model) return;
        var scale = model.LocalScale;
        model.LocalScale = scale with { X = toTheLeft && !IgnoreNegativeScaling ? -MathF.Abs(scale.X) : MathF.Abs(scale.X) };
    }

    public float TimeToRotateToVector(Vector3 direction) =>
        Maths.Angle(Root.Transform.Forward, direction) is not 0 and var angle ? angle / Look.RotationSpeed : 0;

    /// <summary>Returns true while it is still turning.</summary>
    public bool UpdateRotation(Vector3 direction, float deltaTime)
    {
        var time = TimeToRotateToVector(direction);
        if (time == 0) return false;
        var side = Vector3.Dot(Root.Transform.Right, direction) < 0 ? -1 : 1;
        Root.Transform.Rotation *= Maths.AngleAxis(side * Math.Min(deltaTime, time) * Look.RotationSpeed, Vector3.UnitY);
        return time > deltaTime;
    }

    public void Fade(float deltaTime, float startValue, float endValue)
    {
        if (LerpTime >= 1) return;
        LerpTime += FadesPerSecond * deltaTime;
        var alpha = Maths.Lerp(startValue, endValue, LerpTime);
        SetAlpha(alpha * alpha);
    }

    public void Appear()
    {
        (StartFade, LerpTime) = (false, 0);
        SetAlpha(1);
    }

    public override void Hide()
    {
        Appear();
        base.Hide();
    }

    /// <summary>Grows or shrinks in steps, or swells for a moment.</summary>
    public void ChangeScale(int scaleDirection, bool plump)
    {
        if (!plump) SetScale(scaleDelta += scaleDirection, false);
        else if (!alterScale) SetScale(scaleDirection, true);
    }

    public void SetScale(int scaleDirection, bool plump)
    {
        (alterScale, plumpScale, scaleLerpTime) = (true, plump && scaleDirection != 0, 0);
        if (scaleDirection == 0)
        {
            requestScale = originalScale;
            return;
        }
        var percentage = scaleDirection < 0 ? Look.ShrunkPercent : Look.GrownPercent;
        plumpScaleReturn = plump ? currentScale : originalScale;
        requestScale = plumpScaleReturn * percentage / 100;
    }

    public override void Update(float deltaTime)
    {
        var soon = Math.Min(1, deltaTime * LanesPerSecond);
        var step = Math.Max(StepsAside * deltaTime, Math.Abs(Ground.X - before) * AsideOnTheWay);
        var isStill = Ground.X == before;
        before = Ground.X;
        if (leap == 1 && MayLeap && isStill && Math.Abs(Beside - beside) > LongWay) (leapFrom, leap) = (beside, 0);
        if (leap < 1) beside = Maths.Lerp(leapFrom, Beside, leap = Math.Min(1, leap + deltaTime * LeapsPerSecond));
        else beside += Math.Clamp(Beside - beside, -step, step);
        lean = Maths.Lerp(lean, LeansTo, soon);
        Aside = Vector3.Lerp(Aside, place, soon) with { X = beside + lean, Y = LeapHeight * 4 * leap * (1 - leap) };
        if (IsHero) CriticalHealthFlashSpeed = FlashSpeed();
        if (alterScale) UpdateScale(deltaTime);
        base.Update(deltaTime);
    }

    float FlashSpeed()
    {
        if (HealthBar is not { } bar) return 0;
        var health = bar.CurrentHealth / bar.MaxHealth;
        return health <= 0 || health > bar.CriticalHealthValue ? 0 : health <= bar.CriticalHealthValue * 0.5f ? 10 : 5;
    }

    void UpdateScale(float deltaTime)
    {
        scaleLerpTime = Math.Min(1, scaleLerpTime + deltaTime * ScaleChangesPerSecond);
        currentScale = Maths.Slerp(currentScale, requestScale, scaleLerpTime);
        if (scaleLerpTime >= 1)
        {
            alterScale = plumpScale;
            if (plumpScale) (requestScale, plumpScale, scaleLerpTime) = (plumpScaleReturn, false, 0);
        }
        Root.Transform.LocalScale = currentScale;
    }

    int HeadgearOf(int level)
    {
        return Math.Max(0, HeightOf(GetModelName(level)) - HeightOf(Look.Model));

        static int HeightOf(string model) =>
            (int)(Templates.Find(model)?.GetBelow<MeshRenderer>(inactiveToo: true)?.Mesh?.Bounds.Max.Y ?? 0);
    }

    void SetAlpha(float alpha)
    {
        Render?.SetAlpha(alpha);
        blobShadow?.SetActive(hasShadow && alpha >= 1);
    }

    void CreateRender(int level)
    {
        CreateRender(GetModelName(level));
        HalfWidth = Math.Clamp(Render!.Bounds.Extents.X + Elbow, Slimmest, Stoutest);
        hasShadow = Look.HasShadow;
        blobShadow?.SetActive(hasShadow);
        if (!hasShadow) return;
        blobShadow ??= Templates.Copy(Templates.Find(ShadowTemplate)!, RenderParent.Transform);
        blobShadow.Transform.LocalScale = Vector3.One;
        var model = Footprint(Render!.Bounds);
        var shadow = Footprint(blobShadow.GetBelow<MeshRenderer>(inactiveToo: true)?.Bounds ?? Bounds.Nothing);
        if (model > 0 && shadow > 0)
            blobShadow.Transform.LocalScale *= model / shadow * (float)Look.ShadowScale;
        blobShadow.Transform.LocalPosition = new(0, (float)Look.ShadowOffset, 0);

        static float Footprint(Bounds bounds) => new Vector2(bounds.Extents.X, bounds.Extents.Z).Length();
    }

    void SetupHealthBar(Combatant combatant, HealthBar? healthBar, int maxHealth)
    {
        (HealthBar, Headgear) = (healthBar, HeadgearOf(combatant.Level));
        healthBar?.Follow(
            combatant, BoneOrRoot(Look.HealthBarNode), maxHealth,
            Look.HealthBarOffset + Headgear,
            Look.HealthBarScale / INTTOFLOATSCALE);
    }
}
