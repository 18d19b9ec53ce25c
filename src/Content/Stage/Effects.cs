/*
 * Builds the effects of battles, of the kingdom map and of building as small trees of scene
 * objects. The public methods choose pictures, colours, sounds and numbers; the helpers at the end
 * turn these into particle systems, flashes, shakes and sounds, and Of hangs each part on its own
 * child at a common height. Each call makes new objects, and only the colours and the dotted
 * texture are shared. Whether a part stops by itself depends on its Loops, so an effect with
 * looping parts needs an owner who removes it.
 */
using System.Numerics;
using Content.Sounds;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient;
using ZarnClient.Audio;

namespace Content.Stage;

/// <summary>The effects of battles. An effect ends with its longest part, unless its owner keeps it.</summary>
static class Effects
{
    /// <summary>
    /// Heights above the origin of an effect, which for a figure lies at its feet. Chest and Crown
    /// are passed to Of as the height of the parts, while SignHeight is used only for the sign in
    /// Status.
    /// </summary>
    const float Chest = 3.6f, Crown = 8.2f, SignHeight = 12.8f, SignSize = 2.6f;

    /// <summary>A dot and an equal gap, repeated along a line.</summary>
    static readonly Lazy<Texture> Dots = new(() =>
    {
        // The picture is twice as wide as it is high, so the disc fills the left 32 columns and
        // the right 32 stay empty. That makes the gap as long as the dot when the picture is
        // repeated.
        const int width = 64, height = 32;
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < width * height; i++)
        {
            // Distance from the middle of the left half, measured at the middle of the pixel.
            // Column 32 is already 16.5 away, beyond the radius of 16, and so everything from
            // there on is empty.
            var away = new Vector2(i % width - height / 2 + 0.5f, i / width - height / 2 + 0.5f).Length();
            // The edge is softened over one pixel: the leftmost pixel in row 16 is about 15.51
            // away, which leaves 0.49 and gives 125 of 255. All four bytes get the same value, so
            // the colour fades together with the opacity.
            Array.Fill(pixels, (byte)(Math.Clamp(height / 2 - away, 0, 1) * 255), i * 4, 4);
        }
        // Repeats is needed because Aim lays the picture along the line again and again. The Lazy
        // builds it when the first line asks for it, and later lines share it.
        return new("dots", width, height) { Pixels = pixels, Repeats = true, Mipmaps = true };
    });

    /// <summary>
    /// Colours with a meaning that several effects share. Changing Gold, for example, changes
    /// sparks, fireworks, card rings, the bell and two of the beams together.
    /// </summary>
    static readonly Color
        Gold = "#FFD27A",
        Ember = "#FF7A3C",
        Violet = "#B98BFF",
        Ice = "#8FD3FF",
        Heal = "#7BD65A",
        Poison = "#A45DF0",
        Dust = "#CBB79C",
        Smoke = "#5A5568",
        Stun = "#FFE66D";

    // ---- blows ---------------------------------------------------------------------------------------------------------

    [Template("fx-hit-spark")]
    public static SceneObject HitSpark() =>
        Of(Struck("HitWood", "HitSteel"), Pop("spark", "#FFF3D0", 5.5f), Scatter("dot", Gold, 9, 22, 0.9f), Lit(Gold, 26));

    /// <summary>
    /// Heard takes the names as they are, whereas Struck first widens each name to its kinds
    /// through BattleSounds.KindsOf. A name given to the wrong one of the two therefore asks for
    /// other clips.
    /// </summary>
    [Template("fx-hit-glow")]
    public static SceneObject HitGlow() =>
        Of(Heard("HitMagic"), Pop("dot", Violet, 6.5f), Wave(Violet, 6), Scatter("spark", "#DCC8FF", 8, 16, 1.3f), Lit(Violet, 34));

    [Template("fx-hit-star")]
    public static SceneObject HitStar() =>
        Of(
            Struck("HitHard"),
            Pop("star", "#FFE58A", 3.6f),
            Pop("spark", "#FFFFFF", 7),
            Scatter("star", "#FFB0EE", 8, 26, 1.2f),
            Lit("#FFC0F0", 40));

    /// <summary>
    /// Blows call Of without a height, so their parts lie at the origin of the effect and whoever
    /// places it decides where the blow lands. The bursts further down are lifted to the chest
    /// instead.
    /// </summary>
    [Template("fx-dust")]
    public static SceneObject ImpactDust() =>
        Of(Struck("Thud"), Cloud(Dust, 5, 7, 2.4f), Scatter("shard", "#A99C8E", 5, 16, 0.8f));

    [Template("fx-embers")]
    public static SceneObject ImpactEmbers() =>
        Of(Struck("Fizz"), Pop("dot", Ember, 6), Scatter("dot", "#FFB05A", 12, 20, 0.8f), Cloud(Smoke, 3, 5, 2), Lit(Ember, 44));

    /// <summary>
    /// The drops don't glow, so Scatter also sets their brilliance to 0 and they keep a dull,
    /// liquid look beside the sparks of other blows.
    /// </summary>
    [Template("fx-tick-harm")]
    public static SceneObject TickHarm() =>
        Of(Heard("Sting"), Scatter("drop", Poison, 5, 9, 1.2f, glows: false));

    [Template("fx-tick-heal")] public static SceneObject TickHeal() => Of(Heard("Mend"), Rise("plus", Heal, 5, 1.3f), Pop("dot", Heal, 5));

    [Template("fx-burst-dust")]
    public static SceneObject BurstDust() =>
        Of(Chest, Heard("Burst"), Wave("#FFF0D8", 18), Cloud(Dust, 16, 20, 4), Scatter("shard", "#8C7F76", 14, 30, 1.4f), Quake(0.7f));

    /// <summary>
    /// The parts start together but end one after another: the flash is over after 0.35 seconds,
    /// the shake after 0.45, the scattered pieces have a duration of 0.8 and the smoke one of 1.1.
    /// The smoke is thus the longest of the particles.
    /// </summary>
    [Template("fx-burst-fire")]
    public static SceneObject BurstFire() =>
        Of(
            Chest,
            Heard("Fire"),
            Pop("dot", "#FFC070", 20),
            Wave(Ember, 20),
            Scatter("flame", Ember, 18, 26, 3.2f),
            Scatter("dot", Gold, 24, 38, 0.9f),
            Cloud(Smoke, 9, 12, 4),
            Lit(Ember, 260, 46),
            Quake(1));

    [Template("fx-burst-smoke")]
    public static SceneObject BurstSmoke() =>
        Of(Chest, Heard("Smoke"), Cloud("#8E8AA0", 22, 16, 5), Wave("#D8D4E8", 14));

    /// <summary>
    /// Splinters of wood and stone are lit by nothing of their own, hence glows: false. Only the
    /// first flash, the light and its gold colour make the crash bright.
    /// </summary>
    [Template("fx-crash")]
    public static SceneObject Crash() => Of(
        Chest,
        Heard("Crash"),
        Pop("dot", "#FFE0A8", 16),
        Scatter("shard", "#8A5A34", 16, 32, 1.8f, glows: false),
        Scatter("shard", "#8C7F76", 10, 26, 1.4f, glows: false),
        Cloud(Dust, 14, 14, 4.5f),
        Lit(Gold, 90, 34),
        Quake(0.7f));

    /// <summary>Dust along the whole breadth of a gatekeeper, and a shake that goes through the yard.</summary>
    [Template("fx-giant-lands")]
    public static SceneObject GiantLands() => InFront(InFront(Of(
        1.5f,
        Heard("GiantLands"),
        new ParticleSystem
        {
            Duration = 2.4f, Burst = 46, MaxCount = 46, Lifetime = (1, 2.2f), Speed = (3, 15), Spread = 70, Gravity = -3, Keeps = 0.14f,
            Area = new(44, 1, 5), Size = (5, 12), Angle = (0, 360), Spin = (-30, 30), Sprite = Named("dot"),
            ColorOverLife = new((0, Dust.WithAlpha(0.55f)), (1, Dust.WithAlpha(0))),
            SizeOverLife = Curve.Through((0, 0.5f), (1, 1.3f)),
        },
        Scatter("shard", "#8C7F76", 26, 44, 1.8f, glows: false),
        Quake(2.2f))));

    /// <summary>
    /// Wafting loops, so the smoke goes on until the owner removes the effect. The same holds for
    /// the fires and the smoke that follow.
    /// </summary>
    [Template("fx-smoking")] public static SceneObject Smoking() => InFront(Of(5, Wafting("#9A94AC", 4, 3)));

    /// <summary>
    /// The flames loop without end, and the light has to keep up with them. With the default of
    /// 0.35 seconds it would go out at once, so it gets 100000 seconds; its strength then sinks
    /// only to 0.9 over the first 80000.
    /// </summary>
    [Template("fx-burning")]
    public static SceneObject Burning() =>
        InFront(Of(4, Heard("Crackle"), DarkSmoke(), Flames(), Lit(Ember, 30, 22, 100000)));

    /// <summary>On the map, where light would reach too far.</summary>
    public static SceneObject SmallFire() => InFront(Of(4, DarkSmoke(), Flames()));

    /// <summary>
    /// SmallFire with a sound, and still without the light that Burning has.
    /// </summary>
    public static SceneObject CracklingFire() => InFront(Of(4, Heard("Crackle"), DarkSmoke(), Flames()));

    public static SceneObject SmallSmoke() => InFront(Of(4, DarkSmoke()));

    // ---- coming and going ----------------------------------------------------------------------------------------------

    [Template("fx-puff-up")]
    public static SceneObject PuffUp() =>
        Of(Chest, Heard("Appear"), Cloud("#E6E0F2", 10, 9, 3), Rise("spark", "#FFF3D0", 8, 1.5f), Lit("#CFC4FF", 40));

    [Template("fx-puff-out")]
    public static SceneObject PuffOut() =>
        Of(Chest, Heard("Vanish"), Cloud("#B9B4CC", 12, 8, 3.4f), Rise("dot", "#CFE4FF", 7, 1.2f));

    /// <summary>
    /// Here loops: false reaches only the loose dots and the length of the light, which both take
    /// six seconds. The turning pictures and the sound in Gate are set to loop in either case.
    /// </summary>
    [Template("fx-portal")] public static SceneObject Portal() => Gate(seconds: 6, loops: false);

    /// <summary>
    /// Shine loops, but Climb runs once for its default second and the light is a flash of 0.35
    /// seconds. After the opening only the steady glow is left.
    /// </summary>
    [Template("fx-door-of-light")]
    public static SceneObject DoorOfLight() =>
        Of(Chest, Shine("dot", "#FFE9B0", 11, 1.5f), Climb("spark", "#FFF6DA", 18, 1.2f), Lit(Gold, 90, 34));

    /// <summary>
    /// Three scatterings with top speeds of 34, 28 and 30 spread at different rates, so the colours
    /// separate instead of forming one ball.
    /// </summary>
    [Template("fx-fireworks")]
    public static SceneObject Fireworks() =>
        Of(
            Chest,
            Heard("Firework"),
            Scatter("star", Gold, 14, 34, 1.8f),
            Scatter("star", "#FF7AB8", 12, 28, 1.6f),
            Scatter("spark", Ice, 14, 30, 1.8f),
            Lit(Gold, 120, 40));

    /// <summary>A dotted line from a turret to its next target.</summary>
    [Template("fx-aim")]
    public static SceneObject Aim()
    {
        // The points are places in the world, so moving the object doesn't move the line. It is
        // invisible at its first point, reaches an opacity of 0.7 after a fifth of its length and
        // is strongest at the far end.
        var line = new LineRenderer
        {
            InWorldSpace = true, Width = 0.5f, Texture = Dots.Value, Tiling = 0.5f,
            Colors = new((0, new(1, 0.35f, 0.25f, 0)), (0.2f, new(1, 0.4f, 0.3f, 0.7f)), (1, new(1, 0.4f, 0.3f, 0.9f))),
        };
        // Both ends lie on the same spot, so the line has no length until real points are set.
        line.SetPoints(default, default);
        // The mark is made at height 0 because the chest height is handed to TargetingVFX as
        // OffsetY. The same object is both the child and the SpotLightBase, so that the component
        // refers to the mark that is in the scene.
        var mark = Of(Turning("ring", "#FF5A4A", 4, 60, 0.4f)).Named("mark");
        return new SceneObject("aim").With(line, new TargetingVFX { SpotLightBase = mark, OffsetY = Chest }).Add(mark);
    }

    // ---- the kingdom map -----------------------------------------------------------------------------------------------

    /// <summary>What a building on the map has brought in flies up from it.</summary>
    public static SceneObject Harvested() =>
        Of(Chest, Heard("Mend"), Scatter("spark", Gold, 16, 40, 2.4f), Rise("dot", "#FFF3D0", 10, 2.6f), Lit(Gold, 60));

    /// <summary>A steady light around a hold that nobody may raid.</summary>
    public static SceneObject Dome() => Of(14, Shine("ring", Ice, 44, 0.35f), Shine("dot", Ice, 40, 0.12f));

    /// <summary>The light of a gatekeeper who is awake.</summary>
    public static SceneObject Awake() => Of(20, Shine("dot", Violet, 80, 0.25f), Climb("spark", Violet, 10, 3, 0));

    /// <summary>What a watch lamp throws at airships.</summary>
    public static SceneObject Spark() => Of(Shine("dot", Gold, 1.2f, 2));

    /// <summary>Scraps of coloured paper sink through a room.</summary>
    public static ParticleSystem Confetti(string color, float width) => new()
    {
        PlaysAtOnce = false,
        Duration = 5,
        Rate = width / 4,
        MaxCount = (int)width,
        Lifetime = (2, 3.2f),
        Speed = (0.5f, 3),
        Spread = 160,
        Area = new(width - 4, 0.5f, 5),
        Gravity = 3.2f,
        Keeps = 0.5f,
        Size = (0.5f, 0.8f),
        Angle = (0, 360),
        Spin = (-300, 300),
        Sprite = Named("shard"),
        ColorOverLife = Fading(color),
    };

    // ---- building ------------------------------------------------------------------------------------------------------

    [Template] public static SceneObject BuildModeEffects() => new SceneObject("").With(new BuildModeAudio());

    /// <summary>
    /// The speeds run from 0.3 of the given one up to the whole, here from 2.7 to 9. A placed room
    /// raises more and slightly faster dust than one that fell, which has 18 puffs of 2.4 to 8.
    /// </summary>
    [Template("VFX_SingleWidthRoomPlace")] public static SceneObject RoomPlaced() => new SceneObject("").With(DustAlong(26, 9));

    [Template("VFX_SingleWidthRoomFall")] public static SceneObject RoomFell() => new SceneObject("").With(DustAlong(18, 8));

    /// <summary>
    /// InWorldSpace leaves the crumbs where they broke off while the room is carried on; otherwise
    /// they would travel along with it. At 9 a second and at most 0.9 seconds of life about 8 exist
    /// at once, well below the limit of 16.
    /// </summary>
    [Template("VFX_Envir_RoomMovementDebris")]
    public static SceneObject RoomCarried() => new SceneObject("").With(new ParticleSystem
    {
        Duration = 1, Loops = true, Rate = 9, MaxCount = 16, Lifetime = (0.5f, 0.9f), Speed = (0, 3), Spread = 180, Gravity = 40,
        Area = new(30, 1, 1), Size = (0.5f, 1.4f), Angle = (0, 360), Spin = (-200, 200), InWorldSpace = true, Sprite = Named("shard"),
        ColorOverLife = Fading("#A99C8E"),
    });

    /// <summary>Dust from below a room of one cell.</summary>
    static ParticleSystem DustAlong(int count, float speed) => new()
    {
        Duration = 1.1f, Burst = count, MaxCount = count, Lifetime = (0.4f, 0.9f), Speed = (speed * 0.3f, speed), Spread = 80,
        Keeps = 0.05f, Area = new(34, 1, 1), Size = (2.4f, 4.6f), Angle = (0, 360), Spin = (-60, 60), Sprite = Named("puff"),
        ColorOverLife = new((0, Dust.WithAlpha(0.7f)), (0.4f, Dust.WithAlpha(0.5f)), (1, Dust.WithAlpha(0))),
        SizeOverLife = new(new(0, 0.5f, 0, 2), new(1, 1.3f)),
    };

    // ---- cards and abilities -------------------------------------------------------------------------------------------

    [Template("fx-card-ring")]
    public static SceneObject CardRing() =>
        Of(Chest, Heard("Cast"), Wave(Gold, 13, 2), Climb("dot", Gold, 16, 1, 0.5f), Pop("dot", "#FFF0C0", 10), Lit(Gold, 70));

    /// <summary>
    /// Needs the Ui because the sign is made of interface pictures, unlike the burst from Sprung,
    /// which consists of particles only.
    /// </summary>
    [Template("fx-trap-sprung")]
    public static SceneObject TrapSprung(Ui ui)
    {
        var frame = ui.Picture("parts/disc").With(new WorldGraphic());
        var card = ui.Picture("art/powder-keg").Sized(104, 104).With(new WorldGraphic());
        // Half a unit nearer to the player than the frame, since smaller z is nearer. In the same
        // plane the disc and the card would compete for the same depth.
        card.Transform.LocalPosition = new(0, 0, -0.5f);
        // Interface pictures are far larger than things in the world, so the scale stays tiny: the
        // card of 104 units is 5.2 wide at 0.05. The sign overshoots to 0.06 at 0.12 seconds,
        // settles at 0.05 by 0.2, stays until 0.75 and shrinks to almost nothing at 0.9. The scale
        // never reaches 0.
        var sign = new SceneObject("sign", new RectTransform()).Add(frame, card)
            .With(
                new SpellTrapVFX { CardSprite = card.Image, FrameSprite = frame.Image },
                new Animator(new AnimatorState(
                    "Rise",
                    new Clip(0.9f)
                        .Move("", y: Curve.EaseInOut(0, 0, 0.5f, 3))
                        .Scale("", Curve.Through((0, 0.01f), (0.12f, 0.06f), (0.2f, 0.05f), (0.75f, 0.05f), (0.9f, 0.001f))))));
        sign.Transform.LocalPosition = new(0, 8, -2);
        // The sign is added to the root after Of has placed the parts, so it isn't lifted by the
        // chest height; its position counts from the origin of the effect.
        return Sprung().Add(sign);
    }

    static SceneObject Sprung() =>
        Of(
            Chest,
            Heard("Snap"),
            Pop("star", "#FF6A4A", 9),
            Wave("#FF6A4A", 16),
            Scatter("spark", "#FFC9A0", 12, 24, 1.6f),
            Lit("#FF6A4A", 70));

    /// <summary>
    /// Both rings start together and live 0.4 seconds. The one of 22 has to grow faster than the
    /// one of 14, so they draw apart like the waves of a tone.
    /// </summary>
    [Template("fx-bell-rings")]
    public static SceneObject BellRings() =>
        Of(Chest, Heard("Toll"), Wave(Gold, 22), Wave(Gold, 14), Rise("note", "#FFE9A6", 6, 2));

    /// <summary>
    /// Each crescent stays in place and turns by 900 x 0.45 = 405 degrees in its life, a little
    /// more than a full circle. At 14 a second about six overlap, which closes the whirl. It loops
    /// until it is removed.
    /// </summary>
    [Template("fx-whirl")]
    public static SceneObject Whirl() => Of(Chest, new ParticleSystem
    {
        Duration = 1, Loops = true, Rate = 14, Lifetime = 0.45f, Speed = 0, Size = (8, 12), Angle = (0, 360), Spin = -900, Glows = true,
        Brilliance = 0.8f, Sprite = Named("crescent"), ColorOverLife = Fading("#E8F2FF", 0.5f),
    });

    /// <summary>Fire that leaps from a brazier to the seat. It flies upwards until somebody turns it to where it goes.</summary>
    [Template("fx-fire-leaps")]
    public static SceneObject FireLeaps() => Of(new ParticleSystem
    {
        Duration = 0.5f, Burst = 18, MaxCount = 18, Lifetime = (0.34f, 0.48f), Speed = (30, 52), Spread = 4, Size = (1.4f, 3.4f),
        Glows = true, Brilliance = 1.8f, Sprite = Named("dot"), ColorOverLife = new((0, Gold), (0.8f, Ember), (1, Ember.WithAlpha(0))),
    });

    /// <summary>
    /// The first colour is that of the beam and its climbing dots, the second that of the bright
    /// heart where the line begins.
    /// </summary>
    [Template("fx-beam-fire")] public static SceneObject BeamOfFire() => Beam("BeamFire", Ember, Gold);
    [Template("fx-beam-sun")] public static SceneObject BeamOfSun() => Beam("BeamSun", Gold, "#FFFBE8");
    [Template("fx-beam-cold")] public static SceneObject BeamOfCold() => Beam("BeamCold", Ice, "#F2FBFF");

    // ---- status effects: a sign over the head, and particles in its colour around the body ---------------------------------

    [Template("fx-status-fast")] public static SceneObject Fast(Ui ui) => Status(ui, "haste", Climb("arrow", Ember, 6, 1.1f, 0));
    /// <summary>
    /// The last argument of Climb is 0 in the status effects, which makes it loop for as long as
    /// the status lasts. Left out, the notes would stop after one second.
    /// </summary>
    [Template("fx-status-song")]
    public static SceneObject Song(Ui ui) => Status(ui, "buff-and-debuff-power", Climb("note", "#FFE9A6", 3, 2, 0));
    [Template("fx-status-slow")] public static SceneObject Slow(Ui ui) => Status(ui, "slow", Climb("dot", "#6FA0E8", 5, 1.4f, 0));
    /// <summary>
    /// Around makes 5 stars a second, and by that rate Status would put them at the feet, so the
    /// height of the crown is given outright. The sound goes on the root, because Status takes only
    /// one aura.
    /// </summary>
    [Template("fx-status-stars")]
    public static SceneObject Dazed(Ui ui) =>
        Status(ui, "stun", Around("star", Stun, 1.7f), Crown).With(Heard("Dazed"));
    [Template("fx-status-mind")] public static SceneObject Mind(Ui ui) => Status(ui, "taunt", Climb("swirl", "#FF9BE8", 3, 1.6f, 0));
    /// <summary>
    /// Shine has a rate of 2, which Status takes as a sign to centre the ring on the chest. The
    /// same holds for the mark of a priority target.
    /// </summary>
    [Template("fx-status-shield")] public static SceneObject Shield(Ui ui) => Status(ui, "shielded", Shine("ring", Ice, 10, 0.5f));
    [Template("fx-status-sick")]
    public static SceneObject Sick(Ui ui) =>
        Status(ui, "damage-over-time", Climb("drop", Poison, 5, 1.1f, 0));
    [Template("fx-status-mend")] public static SceneObject Mend(Ui ui) => Status(ui, "heal-over-time", Climb("plus", Heal, 5, 1.2f, 0));
    [Template("fx-status-heat")] public static SceneObject Heat(Ui ui) => Status(ui, "damaging-aura", Climb("flame", Ember, 12, 2, 0));
    [Template("fx-status-mark")]
    public static SceneObject Mark(Ui ui) =>
        Status(ui, "priority-target", Shine("ring", "#FF5A4A", 9, 0.4f));

    /// <summary>
    /// Written out because the mist must be faint: it doesn't glow, and its opacity never exceeds
    /// 0.35, so the figure remains visible. Its rate of 6 makes Status put it at the feet.
    /// </summary>
    [Template("fx-status-mist")]
    public static SceneObject Mist(Ui ui) => Status(ui, "stealth", new()
    {
        Duration = 1,
        Loops = true,
        Rate = 6,
        Lifetime = 1.2f,
        Speed = (0.5f, 2),
        Spread = 90,
        Size = (3, 5),
        Area = new(4, 5, 2),
        Angle = (0, 360),
        Sprite = Named("puff"),
        ColorOverLife = new((0, new(0.7f, 0.72f, 0.85f, 0)), (0.3f, new(0.7f, 0.72f, 0.85f, 0.35f)), (1, new(0.7f, 0.72f, 0.85f, 0))),
    });

    /// <summary>Cold flames from the hem of an empty coat, while it keeps watch.</summary>
    public static SceneObject Vigil() => Of(0, Climb("flame", "#8F6BFF", 16, 2.6f, 0), Climb("spark", "#FFE48A", 5, 1.2f, 0));

    /// <summary>The portal of the raiders: a violet whirl, twice as high as a man.</summary>
    public static SceneObject Gate(float seconds, bool loops) => Of(
        10,
        new AudioTrigger(new ClipData("Portal", MixerType.PortalLoops) { Loop = true, Volume = 0.5f }),
        Turning("dot", "#5A2BB8", 26, 0, 0.5f),
        Turning("swirl", "#9A5CFF", 15, -150, 0.1f),
        Turning("swirl", "#C79BFF", 9, -260, 0.1f),
        Turning("ring", "#8A48F0", 18, 30, 0.3f),
        new ParticleSystem
        {
            Duration = seconds, Loops = loops, Rate = 14, Lifetime = (0.8f, 1.6f), Speed = (2, 6), Spread = 180, Size = (0.4f, 1),
            Area = new(14, 14, 1), Glows = true, Brilliance = 2, Sprite = Named("dot"), ColorOverLife = Fading("#D8BBFF"), MaxCount = 40,
        },
        Lit(Violet, 260, 42, loops ? 100000 : seconds));

    // ---- parts ---------------------------------------------------------------------------------------------------------

    static Sprite? Named(string picture) => Sprites.Find("effects/" + picture);

    /// <summary>
    /// Keeps the opacity through the first half of the life and only then fades out. With 0.5, as
    /// in Whirl, the picture is half transparent from the start.
    /// </summary>
    static Gradient Fading(Color color, float opacity = 1) =>
        new((0, color.WithAlpha(opacity)), (0.5f, color.WithAlpha(opacity)), (1, color.WithAlpha(0)));

    /// <summary>
    /// For parts at the origin. A number as first argument selects the other overload, so a height
    /// can't be mistaken for a part.
    /// </summary>
    static SceneObject Of(params ReadOnlySpan<Component> parts) => Of(0, parts);

    /// <summary>
    /// Gives each part a child of its own, because an effect may hold several particle systems and
    /// each needs its own position. Sounds, lights and shakes are parts like any other. Without
    /// parts the result is an empty object.
    /// </summary>
    static SceneObject Of(float height, params ReadOnlySpan<Component> parts)
    {
        var effect = new SceneObject("effect");
        foreach (var part in parts)
        {
            var place = new SceneObject("part").With(part);
            place.Transform.LocalPosition = new(0, height, 0);
            effect.Add(place);
        }
        return effect;
    }

    /// <summary>Moves the effect towards the player, in front of things that are deeper than a man.</summary>
    static SceneObject InFront(SceneObject effect)
    {
        // Moves the children and leaves the root alone, so the position that the owner gives the
        // effect still counts. The shift adds up: GiantLands calls this twice and lies 10 units
        // nearer. Children added afterwards are not moved.
        foreach (var part in effect.Transform.Children) part.LocalPosition -= new Vector3(0, 0, 5);
        return effect;
    }

    /// <summary>Plays a kind of one of these blows, at random.</summary>
    static AudioTrigger Struck(params string[] blows) => Heard([.. blows.SelectMany(BattleSounds.KindsOf)]);

    /// <summary>Plays one of the sounds at random.</summary>
    static AudioTrigger Heard(params string[] sounds) =>
        new([.. sounds.Select(sound => new ClipData(sound, MixerType.CharacterHit) { Volume = 0.6f })]);

    /// <summary>One bright picture that grows and disappears.</summary>
    static ParticleSystem Pop(string picture, Color color, float size) => new()
    {
        Duration = 0.4f, Burst = 1, MaxCount = 1, Lifetime = 0.22f, Speed = 0, Size = size, Angle = (0, 90), Spin = 160, Glows = true,
        Brilliance = 2.5f, Sprite = Named(picture), ColorOverLife = Fading(color),
        SizeOverLife = Curve.Through((0, 0.35f), (0.25f, 1), (1, 0.7f)),
    };

    /// <summary>
    /// One ring that grows from a fifth of its size to the whole while it fades: a size of 22
    /// begins at 4.4 and arrives after 0.4 seconds. It starts steeply and slows down, like a shock
    /// that spends itself.
    /// </summary>
    static ParticleSystem Wave(Color color, float size, float brilliance = 0.6f) => new()
    {
        Duration = 0.6f, Burst = 1, MaxCount = 1, Lifetime = 0.4f, Speed = 0, Size = size, Glows = true, Brilliance = brilliance,
        Sprite = Named("ring"), ColorOverLife = new((0, color.WithAlpha(0.9f)), (1, color.WithAlpha(0))),
        SizeOverLife = new(new(0, 0.2f, 0, 2.4f), new(1, 1)),
    };

    /// <summary>Pieces that fly in all directions and fall.</summary>
    static ParticleSystem Scatter(string picture, Color color, int count, float speed, float size, bool glows = true) => new()
    {
        Duration = 0.8f,
        Burst = count,
        MaxCount = count,
        Lifetime = (0.3f, 0.7f),
        Speed = (speed * 0.4f, speed),
        Spread = 130,
        Gravity = 34,
        Keeps = 0.2f,
        Size = (size * 0.5f, size),
        Angle = (0, 360),
        Spin = (-360, 360),
        Glows = glows,
        Brilliance = glows ? 1.6f : 0,
        Sprite = Named(picture),
        ColorOverLife = Fading(color),
        SizeOverLife = Curve.Linear(0, 1, 1, 0.4f),
    };

    /// <summary>
    /// All puffs come in one burst, and MaxCount equals the count so that none is cut off. Gravity
    /// is negative and lets them drift upwards, while the pieces of Scatter fall. A size of 4 gives
    /// puffs of 2.4 to 4, which grow from half to 1.3 times that.
    /// </summary>
    static ParticleSystem Cloud(Color color, int count, float speed, float size) => new()
    {
        Duration = 1.1f,
        Burst = count,
        MaxCount = count,
        Lifetime = (0.5f, 1),
        Speed = (speed * 0.3f, speed),
        Spread = 85,
        Gravity = -2,
        Keeps = 0.04f,
        Size = (size * 0.6f, size),
        Angle = (0, 360),
        Spin = (-60, 60),
        Sprite = Named("puff"),
        ColorOverLife = new((0, color.WithAlpha(0.85f)), (0.4f, color.WithAlpha(0.6f)), (1, color.WithAlpha(0))),
        SizeOverLife = new(new(0, 0.5f, 0, 2), new(1, 1.3f)),
    };

    /// <summary>Pictures that rise from the body once.</summary>
    static ParticleSystem Rise(string picture, Color color, int count, float size) => new()
    {
        Duration = 1.2f, Burst = count, MaxCount = count, Lifetime = (0.7f, 1.1f), Speed = (5, 9), Spread = 12, Area = new(5, 3, 1),
        Keeps = 0.4f, Size = (size * 0.7f, size), Glows = true, Brilliance = 0.8f, Sprite = Named(picture), ColorOverLife = Fading(color),
    };

    /// <summary>Pictures that rise from the feet for as long as the effect lasts.</summary>
    static ParticleSystem Climb(string picture, Color color, float rate, float size, float seconds = 1) => new()
    {
        Duration = seconds == 0 ? 1 : seconds,
        Loops = seconds == 0,
        Rate = rate,
        Lifetime = (0.6f, 1),
        Speed = (5, 9),
        Spread = 5,
        Area = new(5, 1, 2),
        Size = (size * 0.6f, size),
        Glows = true,
        Brilliance = 0.9f,
        Sprite = Named(picture),
        ColorOverLife = new((0, color.WithAlpha(0)), (0.25f, color), (1, color.WithAlpha(0))),
        MaxCount = 30,
    };

    /// <summary>
    /// Thicker than the smoke of Smoking: 6 puffs a second instead of 4, and larger ones.
    /// </summary>
    static ParticleSystem DarkSmoke() => Wafting("#6A6478", 6, 4.4f);

    /// <summary>
    /// The angle stays within 12 degrees of upright, since a flame that is turned like a puff would
    /// point downwards. The colour goes from gold through ember to nothing, and each flame shrinks
    /// to a fifth as it rises.
    /// </summary>
    static ParticleSystem Flames() => new()
    {
        Duration = 1, Loops = true, Rate = 16, Lifetime = (0.35f, 0.7f), Speed = (4, 9), Spread = 12, Area = new(7, 3, 1),
        Size = (1.4f, 3.4f), Angle = (-12, 12), Brilliance = 0.5f, Sprite = Named("flame"),
        ColorOverLife = new((0, Gold), (0.4f, Ember), (1, Ember.WithAlpha(0))),
        SizeOverLife = Curve.Through((0, 0.5f), (0.25f, 1), (1, 0.2f)),
    };

    /// <summary>
    /// Puffs begin transparent so that they don't pop up one by one. With 6 a second and at most
    /// 1.8 seconds of life about 11 exist at once, which leaves room below the limit of 20.
    /// </summary>
    static ParticleSystem Wafting(Color color, float rate, float size) => new()
    {
        Duration = 1, Loops = true, Rate = rate, Lifetime = (1, 1.8f), Speed = (3, 6), Spread = 14, Area = new(4, 1, 1),
        Size = (size * 0.6f, size), Angle = (0, 360), Spin = (-40, 40), MaxCount = 20, Sprite = Named("puff"),
        ColorOverLife = new((0, color.WithAlpha(0)), (0.2f, color.WithAlpha(0.6f)), (1, color.WithAlpha(0))),
        SizeOverLife = Curve.Linear(0, 0.5f, 1, 1.4f),
    };

    /// <summary>
    /// A picture lives two seconds while new ones come every second, so one fades in as the one
    /// before it fades out. Without this overlap a portal would blink. The sign of the spin sets
    /// the direction, and 0 lets the picture stand still.
    /// </summary>
    static ParticleSystem Turning(string picture, Color color, float size, float spin, float brilliance) => new()
    {
        Duration = 1,
        Loops = true,
        Burst = 1,
        Rate = 1,
        MaxCount = 3,
        Lifetime = 2,
        Speed = 0,
        Size = size,
        Angle = (0, 360),
        Spin = spin,
        Glows = true,
        Brilliance = brilliance,
        Sprite = Named(picture),
        ColorOverLife = new(
            (0, color.WithAlpha(0)), (0.35f, color.WithAlpha(0.8f)), (0.65f, color.WithAlpha(0.8f)), (1, color.WithAlpha(0))),
    };

    /// <summary>A steady light around the body.</summary>
    static ParticleSystem Shine(string picture, Color color, float size, float brilliance) => new()
    {
        Duration = 1, Loops = true, Burst = 1, Rate = 2, MaxCount = 4, Lifetime = 1, Speed = 0, Size = size, Glows = true,
        Brilliance = brilliance, Sprite = Named(picture),
        ColorOverLife = new((0, color.WithAlpha(0)), (0.5f, color.WithAlpha(0.55f)), (1, color.WithAlpha(0))),
    };

    /// <summary>
    /// The stars appear at random places in a wide, flat area and don't travel; the spin turns each
    /// one about itself. About 4 or 5 are visible at once.
    /// </summary>
    static ParticleSystem Around(string picture, Color color, float size) => new()
    {
        Duration = 1, Loops = true, Rate = 5, MaxCount = 8, Lifetime = 0.9f, Speed = 0, Area = new(5, 0.5f, 3), Size = size, Spin = 240,
        Glows = true, Brilliance = 0.6f, Sprite = Named(picture),
        ColorOverLife = new((0, color.WithAlpha(0)), (0.3f, color), (1, color.WithAlpha(0))),
    };

    /// <summary>
    /// Light is reckoned linearly, so the colour is first raised to the power of 2.2: Ember at a
    /// strength of 44 becomes about (44, 8.7, 1.8). The strength peaks at 0.04 seconds. Short
    /// flashes have sunk to 0.4 after four fifths of their time, those longer than a second only to
    /// 0.9; six seconds give 0.9 at 4.8. The lower bound of 0.1 keeps that key behind the peak, and
    /// seconds must be greater than it to keep the keys in order.
    /// </summary>
    static Flash Lit(Color color, float strength, float reach = 26, float seconds = 0.35f) => new()
    {
        Color = new Vector3(MathF.Pow(color.R, 2.2f), MathF.Pow(color.G, 2.2f), MathF.Pow(color.B, 2.2f)) * strength, Reach = reach,
        Strength = Curve.Through((0, 0), (0.04f, 1), (Math.Max(0.1f, seconds * 0.8f), seconds > 1 ? 0.9f : 0.4f), (seconds, 0)),
    };

    /// <summary>
    /// The Id must be that of a shake which Cameras.CameraController sets up, where Hit begins at
    /// 0.6. The strength given here is passed as its multipliers.
    /// </summary>
    static CameraShakeTrigger Quake(float strength) =>
        new() { Id = "Hit", Multipliers = new(strength), Rate = 14, Time = 0.45f, OffscreenScaler = 0.3f };

    /// <summary>
    /// Line, sound and climbing dots all go on until the beam is removed. The line and BeamVFX
    /// share one object, while the sound and the dots hang below it.
    /// </summary>
    static SceneObject Beam(string sound, Color color, Color heart)
    {
        var line = new LineRenderer
        {
            InWorldSpace = true,
            Width = 1.6f,
            Colors = new((0, heart), (0.15f, color), (1, color.WithAlpha(0.8f))),
        };
        // As in Aim, the two ends coincide until the beam is given real ones.
        line.SetPoints(default, default);
        var heard = new AudioTrigger(new ClipData(sound, MixerType.CharacterHit) { Loop = true, Volume = 0.5f });
        return new SceneObject("beam").With(line, new BeamVFX()).Add(Of(heard, Climb("dot", color, 24, 1.3f, 0)));
    }

    /// <summary>The sign stands over the head. It blinks before the effect ends.</summary>
    static SceneObject Status(Ui ui, string name, ParticleSystem aura, float height = 0)
    {
        // One unit nearer to the player than the aura, whose parts have a z of 0.
        var place = new Vector3(0, SignHeight, -1);
        var sign = ui.Picture("status/" + name).With(new WorldGraphic(), new StatusSign { Place = place, Size = SignSize + 0.2f });
        (sign.Transform.LocalPosition, sign.Transform.LocalScale) = (place, new(SignSize / 32));
        // A height of 0 means that the rate decides: more than 2 a second is taken for something
        // that rises from the feet, anything less for a steady light around the chest. An aura
        // with a changed rate may therefore jump to another height. The sign is added to the root
        // and keeps its place over the head in each case.
        return Of(height > 0 ? height : aura.Rate > 2 ? 0 : Chest, aura).Add(sign).With(new PlayParticlesWhilePaused());
    }
}
