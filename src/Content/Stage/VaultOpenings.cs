/*
 * Builds the scene in which a vault lands, shakes, opens and gives out its cards, once for each
 * kind of vault. All offers one builder per kind, and Opening puts together camera, terrace,
 * vault, light and particles and hands them to WorldVault and WorldVaultSequence. Motion turns the
 * formulas of VaultMotion into the Animator's clips, which find their targets by paths such as
 * "vault/open/lid"; the names given in Opening, State and Part must agree with these. The particle
 * effects of the vault don't play by themselves but wait for WorldVault.
 */
using System.Numerics;
using Content.Sounds;
using Content.World;
using Content.World.Shaping;
using Content.World.Vaults;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient;
using ZarnClient.Audio;
using static Content.Stage.VaultMotion;

namespace Content.Stage;

/// <summary>The terrace above the evening land on which vaults are opened, with each kind of vault.</summary>
static class VaultOpenings
{
    /// <summary>
    /// Cut off without a check, so each vault's name has to begin with it: "vault-iron" becomes
    /// "iron", which names the template "opening-iron" and picks the fanfare.
    /// </summary>
    const string Prefix = "vault-";
    /// <summary>
    /// The first two are the camera's tilt in degrees at the start and at the end. The last is how
    /// far in front of the camera the sparks circle.
    /// </summary>
    const float LooksDown = 1.64f, LooksUp = -3, SwirlAway = 30;

    /// <summary>How far the camera goes back and up at the end, when the cards hang over the vault.</summary>
    const float GoesBack = -4, GoesUp = 1;

    /// <summary>So deep below the land that neither sees the other.</summary>
    static readonly Vector3 Place = new(0, -1000, 0);

    /// <summary>
    /// The shadow's centre is given in the world and so includes Place, unlike positions inside the
    /// scene. Static fields are set from top to bottom, so Place must stay above this one.
    /// </summary>
    static readonly Air Dusk = new()
    {
        ToKey = Terrace.ToKey,
        Key = new Vector3(0.72f, 0.80f, 1.0f) * 0.95f,
        Rim = new Vector3(0.70f, 0.66f, 1.0f) * 1.2f,
        Sky = [Light.Of("#0F1738"), Light.Of("#263A70"), Light.Of("#5C6A9A"), Light.Of("#FFA468")],
        SkyStops = new(0.44f, 0.26f, 0.12f, 0.02f),
        ToMoon = Vector3.Normalize(new(-0.44f, 0.22f, 1)),
        MoonSize = 0.05f,
        FogNear = new(0.07f, 0.11f, 0.22f),
        FogFar = new(0.42f, 0.26f, 0.30f),
        Fog = new(16, 0.0032f),
        ShadowCentre = Place + new Vector3(0, 6, 2),
        ShadowRadius = 44,
        Exposure = 1.06f,
        Bloom = 0.85f,
    };

    /// <summary>
    /// Nothing is loaded while the names are listed; the model is loaded when a builder is called.
    /// </summary>
    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> All() =>
        from vault in Pieces.Of<VaultAttribute, Vault>()
        let kind = vault.Attribute.Name
        let plain = kind[Prefix.Length..]
        select ($"opening-{plain}", (Func<SceneObject>)(() => Opening(ModelTemplates.Load(kind), FanfareOf(plain))));

    /// <summary>The more precious the cards inside can be, the greater the fanfare.</summary>
    static string FanfareOf(string kind) => kind switch
    {
        "crystal" or "heirloom" => nameof(Fanfares.VaultOpens3),
        "free" or "wooden" or "iron" or "mission" => nameof(Fanfares.VaultOpens1),
        _ => nameof(Fanfares.VaultOpens2),
    };

    /// <summary>
    /// The model must have slots for the hinge and the mouth, or First throws. The hinge stays in
    /// the vault's own space, because the lid hangs inside the vault.
    /// </summary>
    static SceneObject Opening(Model vault, string fanfare)
    {
        var hinge = vault.Slots!.First(slot => slot.Name == VaultBaking.Hinge);
        // The effects hang on the scene and not on the vault, so the mouth needs the terrace's
        // height added. That way they don't lean or get squeezed along with the vault.
        var mouth = vault.Slots!.First(slot => slot.Name == VaultBaking.Mouth).At + new Vector3(0, Terrace.Top, 0);
        var camera = new Camera { Main = false, Near = 4, Far = 2500 };
        var eye = At(new SceneObject("camera").With(camera), new(0, 13.2f, -42));
        eye.Transform.LocalEulerAngles = new(LooksDown, 0, 0);
        var swirl = At(new SceneObject("swirl").With(Swirl()), new(0, 0, SwirlAway));
        // As a child of the camera, the swirl keeps its place in the picture when the camera tilts
        // and draws back.
        eye.Add(swirl);
        var hills = At(ModelObjects.Still(ModelTemplates.Load("land-hills"), "hills"), new(-190, -10, 30));
        var birds = At(ModelObjects.Still(ModelTemplates.Load("land-birds"), "birds"), new(-190, -10, 30));
        // Both states of the vault are there from the start under one parent. The clips move the
        // parent and swap the two inside it, so the movement goes on unbroken through the swap.
        var box = At(
            new SceneObject("vault").Add(State(vault, VaultBaking.Shut, hinge.At), State(vault, VaultBaking.Open, hinge.At)),
            new(0, Terrace.Top, 0));
        var shine = new SceneObject("shine").With(new MeshRenderer { Mesh = vault.Glow, SharedMaterial = ModelObjects.Glow });
        // Inside the open state, so the shine appears and vanishes with it.
        box.Find(VaultBaking.Open)!.Add(shine);
        // The clips keep writing "_Alpha" for the rays. A copy of the material keeps that away
        // from the shine and the cards' glow, which use the shared one.
        var rays = At(
            new SceneObject("rays").With(new MeshRenderer { Mesh = Rays(), SharedMaterial = ModelObjects.Glow.Copy() }, Swaying()), mouth);

        // In pairs: first a single burst at the moment of opening, then a thin stream that goes on
        // while the vault stands open.
        SceneObject[] effects =
        [
            At(Fountain("dot", "#FFC24A", burst: 320, rate: 0, (0.4f, 1.3f), 4), mouth),
            At(Fountain("dot", "#FFC24A", burst: 0, rate: 120, (0.4f, 1.3f), 4), mouth),
            At(Fountain("spark", "#FFF4D0", burst: 40, rate: 0, (0.6f, 1.7f), 1.6f), mouth),
            At(Fountain("spark", "#FFF4D0", burst: 0, rate: 9, (0.6f, 1.7f), 1.6f), mouth),
            At(Coins(burst: 26, rate: 0), mouth),
            At(Coins(burst: 0, rate: 5), mouth),
        ];
        SceneObject[] thrown = [At(Burst("spark", "#FFF4D0", 16), mouth), At(Burst("dot", "#FFB84A", 22), mouth)];

        // The hinge slot's size serves as the lid's largest angle, in degrees.
        var motion = Motion(hinge.Size);
        var card = Templates.Make("vault-card", RewardCard).Part<WorldVaultReward>();
        SceneObject[] onlookers = [Onlooker("left", -16.5f, 120), Onlooker("right", 16.2f, -152)];
        // The terrace is there twice, as "dusk" and "lit". The clips show one at a time and change
        // over when the vault opens.
        var place = new SceneObject("opening")
            .Add(
                eye, ModelObjects.Still(ModelTemplates.Load("terrace-shut"), "dusk"),
                ModelObjects.Still(ModelTemplates.Load("terrace-open"), "lit"))
            .Add(hills, birds, box, rays)
            .Add(effects)
            .Add(thrown)
            .Add(onlookers);
        place.Transform.LocalPosition = Place;
        var opened = new WorldVault
        {
            animator = motion,
            onOpenVFX = [.. effects.Select(effect => effect.Part<ParticleSystem>())],
            onSpitOutVFX = [.. thrown.Select(effect => effect.Part<ParticleSystem>())],
            landClipData = Sound("VaultLands"),
            openClipData = Sound(fanfare),
            spitOutClipData = Sound("VaultGives"),
            Mouth = mouth,
        };
        return place.With(motion, opened, new WorldVaultSequence
        {
            worldVault = opened,
            juicingVfx = swirl.Part<VaultJuicingVFX>(),
            camera = camera,
            air = Dusk,
            reward = card,
            onlookers = onlookers,
        });
    }

    /// <summary>
    /// The lid is set on the hinge, so that turning it swings it around its edge. Both states have
    /// a lid of their own.
    /// </summary>
    static SceneObject State(Model vault, string state, Vector3 hinge) => new SceneObject(state).Add(
        Part(vault, state, VaultBaking.Body),
        At(Part(vault, state, VaultBaking.Lid), hinge));

    /// <summary>
    /// The model's parts are named by state and part together, but the object gets only the part's
    /// name, as the state is already in its parent's. A missing part throws.
    /// </summary>
    static SceneObject Part(Model vault, string state, string name)
    {
        var part = vault.Parts.First(part => part.Name == $"{state} {name}");
        return new SceneObject(name).With(new MeshRenderer { Mesh = part.Near, FarMesh = part.Far, SharedMaterial = ModelObjects.Lit });
    }

    /// <summary>
    /// An empty mark with a place and a direction; the figure itself isn't made here.
    /// </summary>
    static SceneObject Onlooker(string name, float x, float turned)
    {
        var place = At(new SceneObject(name), new(x, 0, -5));
        place.Transform.LocalEulerAngles = new(0, turned, 0);
        return place;
    }

    /// <summary>
    /// The movement from 0 to 2.4 seconds is cut into three clips that follow each other. Each
    /// starts counting at zero, so a moment of the whole is written minus the clip's beginning.
    /// </summary>
    static Animator Motion(float angle)
    {
        // Everything that later clips change is set here to its first look, so that a vault can
        // arrive again after an earlier one was opened. The camera's zeros are shifts from where
        // it stands.
        var arrives = Standing(new Clip(), 0, Shakes, angle)
            .Show("dusk", true).Show("lit", false).Show("vault/shut", true).Show("vault/open", false)
            .Turn("camera", x: Curve.Constant(LooksDown))
            .Move("camera", y: Curve.Constant(0), z: Curve.Constant(0))
            .At(Lands, nameof(WorldVault.PlayLanding));
        // Runs from 0.55 to 1.6 of the whole movement. Opening at 1.4 thus falls at 0.85 in the
        // clip, and there the terrace, the vault's state and the call of PlayOpen all change at
        // once.
        var opens = Standing(new Clip(), Shakes, IsOpen, angle)
            .Show("dusk", false, Opens - Shakes).Show("lit", true, Opens - Shakes)
            .Show("vault/shut", false, Opens - Shakes).Show("vault/open", true, Opens - Shakes)
            .At(Opens - Shakes, nameof(WorldVault.PlayOpen));
        var settles = Standing(new Clip(), IsOpen, Settles, angle);
        // Squeezes the vault and touches nothing else, so lid and light stay as they are while a
        // card is thrown.
        var throws = new Clip().Squeezed("vault", SpitOut, 0, 0.5f);
        // The rays start at 1.75, the steady value that Shine has reached by the end of settling,
        // so they dim without a jump.
        var hides = new Clip()
            .Turn("camera", x: Curve.EaseInOut(0, LooksDown, 0.7f, LooksUp))
            .Move("camera", y: Curve.EaseInOut(0, 0, 0.7f, GoesUp), z: Curve.EaseInOut(0, 0, 0.7f, GoesBack))
            .Set<MeshRenderer>("rays", static (rays, alpha) => rays.Material.Set("_Alpha", alpha), Curve.EaseInOut(0, 1.75f, 0.7f, 1.1f));
        // The vault waits after its landing until the flag is set. At that moment, 0.55, the
        // shaking still has no strength, so the wait is a still one. Throwing and Hiding aren't
        // reached by any way, so they have to be started by name.
        return new(
            new(WorldVault.Arriving, arrives)
            {
                Ways = [new(WorldVault.Opening) { AtEnd = true, If = static vault => vault.GetBool(WorldVault.Opened) }],
            },
            new(WorldVault.Opening, opens) { Ways = [new(WorldVault.Opened) { AtEnd = true }] },
            new(WorldVault.Opened, settles),
            new(WorldVault.Throwing, throws),
            new(WorldVault.Hiding, hides))
        { InRealTime = true };
    }

    /// <summary>A part of the vault's movement from its landing until it stands open.</summary>
    static Clip Standing(Clip clip, float from, float to, float angle) => clip
        .Move("vault", y: Sampled(High, from, to))
        .Turn("vault", z: Sampled(Lean, from, to))
        .Squeezed("vault", Squeeze, from, to)
        .Turn("vault/shut/lid", x: Sampled(time => Lid(time) * angle, from, to))
        .Turn("vault/open/lid", x: Sampled(time => Lid(time) * angle, from, to))
        .Set<MeshRenderer>("rays", static (rays, alpha) => rays.Material.Set("_Alpha", alpha), Sampled(Shine, from, to));

    /// <summary>
    /// A switch made from a curve: Show("lit", true, 0.85) holds 0 until 0.849 and reaches 1 at
    /// 0.85, and half of that decides. The moment must be 0 or later than 0.001, or the curve's
    /// times would be out of order.
    /// </summary>
    static Clip Show(this Clip clip, string path, bool on, float from = 0) => clip.Set<Transform>(
        path,
        static (thing, shown) => thing.SceneObject.SetActive(shown > 0.5f),
        from == 0 ? Curve.Constant(on ? 1 : 0) : Curve.Through((0, on ? 0 : 1), (from - 0.001f, on ? 0 : 1), (from, on ? 1 : 0)));

    /// <summary>Beams behind the lid, so that its outline stays clear.</summary>
    static Mesh Rays()
    {
        Ink shine = "#FFC050";
        var light = new Glows();
        // The fixed seed gives the same rays every time. Each beam takes four numbers in turn, so
        // one more or one fewer in the loop would change all the beams after it.
        var random = new Random(5);
        for (var i = 0; i < 17; i++)
        {
            // One beam every 8.5 degrees from -68 to 68, each moved by up to 0.05 radians, about 3
            // degrees, so that they don't look ruled.
            var angle = float.Lerp(-68, 68, i / 16f) * MathF.PI / 180 + (random.NextSingle() - 0.5f) * 0.1f;
            // An angle of zero points straight up: the middle beam, i = 8, has along (0, 1, 0) and
            // across (1, 0, 0) before its small shift.
            var along = new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0);
            var across = new Vector3(along.Y, -along.X, 0);
            var (far, wide) = (9 + random.NextSingle() * 8, 0.7f + random.NextSingle() * 1.5f);
            // The patch's middle lies one length out from its foot, so that the beam grows away
            // from the vault. The depth of 8 puts it behind the lid.
            light.Patch(
                new Vector3(along.X * 3, 0, 8) + along * far, across * wide, along * far, GlowKind.Beam, shine,
                0.22f + random.NextSingle() * 0.3f);
        }
        light.Halo(new(0, 5, 9), 22, shine, 0.62f);
        // A faint second halo in front of the vault lets some of the light spill over its edge.
        light.Halo(new(0, 1.5f, -2), 9, "#FFF0C0", 0.1f);
        return light.ToMesh();
    }

    /// <summary>
    /// Begins and ends upright, so the loop has no seam. This Animator sits on the rays and turns
    /// only them, while the scene's own Animator sets their brightness.
    /// </summary>
    static Animator Swaying() =>
        new(new AnimatorState("Sway", new Clip(6) { Loops = true }.Turn("", z: Curve.Through((0, 0), (1.5f, 2.2f), (4.5f, -2.2f), (6, 0)))))
        {
            InRealTime = true,
        };

    /// <summary>
    /// Without a burst it streams in a loop, and with one it fires once. The limit of 240 is just
    /// enough for the stream of dots: 120 a second, each living up to 2 seconds.
    /// </summary>
    static SceneObject Fountain(string picture, Color color, int burst, float rate, Between size, float brilliance) =>
        new SceneObject(picture).With(new ParticleSystem
        {
            PlaysAtOnce = false,
            Loops = burst == 0,
            Burst = burst,
            Rate = rate,
            MaxCount = Math.Max(burst, 240),
            Lifetime = (0.9f, 2),
            Speed = (9, 34),
            Spread = 52,
            Area = new(6, 0.5f, 3),
            Gravity = 24,
            Size = size,
            Angle = (0, 360),
            Glows = true,
            Brilliance = brilliance,
            Sprite = Sprites.Find("effects/" + picture),
            ColorOverLife = new((0, "#FFF4D0"), (0.3f, color), (0.8f, "#FFB04A"), (1, new(1, 0.6f, 0.2f, 0))),
            SizeOverLife = Curve.Through((0, 0.6f), (0.2f, 1), (1, 0.4f)),
        });

    /// <summary>
    /// Thirty are enough for either use: the burst has 26, and the stream of 5 a second keeps at
    /// most about 9 in the air.
    /// </summary>
    static SceneObject Coins(int burst, float rate) => new SceneObject("coins").With(new ParticleSystem
    {
        PlaysAtOnce = false, Loops = burst == 0, Burst = burst, Rate = rate, MaxCount = 30, Lifetime = (
            1, 1.7f), Speed = (12, 27), Spread = 34,
        Area = new(6, 0.5f, 2), Gravity = 24, Size = (0.7f, 1.1f), Angle = (0, 360), Spin = (-420, 420), Brilliance = 0.35f,
        Sprite = Sprites.Find("icons/gold"), ColorOverLife = new((0, "#FFFFFF"), (0.9f, "#FFFFFF"), (1, new(1, 1, 1, 0))),
    });

    /// <summary>
    /// Room for two bursts at once, since sparks live up to 0.9 seconds and the next card may be
    /// thrown before they are gone.
    /// </summary>
    static SceneObject Burst(string picture, Color color, int count) => new SceneObject("thrown").With(new ParticleSystem
    {
        PlaysAtOnce = false, Duration = 0.3f, Burst = count, MaxCount = count * 2, Lifetime = (0.4f, 0.9f), Speed = (12, 28), Spread = 32,
        Gravity = 24, Size = (0.4f, 1.3f), Angle = (0, 360), Glows = true, Brilliance = 2, Sprite = Sprites.Find("effects/" + picture),
        ColorOverLife = new((0, color), (0.6f, color), (1, color.WithAlpha(0))),
    });

    /// <summary>Sparks that circle around the cards until they fly to those that the player has bought on top.</summary>
    static VaultJuicingVFX Swirl() => new()
    {
        rate = (1.4f, 3), amplitude = (0.04f, 0.18f), oscillation = (2, 5), radius = (6, 13), depth = 3, springStiffness = 50,
        springDamping = 10,
        juicingVfx = Templates.Make("juicing-sparks", () => new SceneObject("sparks").With(new ParticleSystem
        {
            Duration = 0.1f, Burst = 150, MaxCount = 150, Lifetime = 60, Speed = 0, Size = (0.3f, 1.1f), Angle = (0, 360), Spin = (-90, 90),
            Glows = true, Brilliance = 2.4f, Sprite = Sprites.Find("effects/spark"), ColorOverLife = (Color)"#8FE3FF",
        })),
    };

    /// <summary>Twinkles around valuable cards once they are open.</summary>
    static SceneObject Twinkles(string picture, Color color, float rate) => new SceneObject("twinkles").With(new ParticleSystem
    {
        Loops = true, Rate = rate, MaxCount = 40, Lifetime = (0.6f, 1.2f), Speed = (0.4f, 1.6f), Spread = 180, Area = new(5.4f, 7.4f, 0.4f),
        Size = (0.4f, 1.3f), Angle = (0, 360), Spin = (-120, 120), Glows = true, Brilliance = 1.8f,
        Sprite = Sprites.Find("effects/" + picture),
        ColorOverLife = new((0, color.WithAlpha(0)), (0.3f, color), (1, color.WithAlpha(0))),
    });

    /// <summary>
    /// A card that can become any kind. Body, glow and picture have no mesh yet; WorldVaultReward
    /// gets the renderers along with lists of meshes for each kind.
    /// </summary>
    static SceneObject RewardCard()
    {
        var cards = ModelTemplates.Load("reward-cards");
        // Kept in variables because the same renderers go both onto the card's objects and into
        // WorldVaultReward.
        var body = new MeshRenderer { SharedMaterial = ModelObjects.Lit };
        var glow = new MeshRenderer { SharedMaterial = ModelObjects.Glow };
        var picture = At(new SceneObject("picture").With(new MeshRenderer()), new(0, RewardCards.PictureAt, -0.34f));
        // pressed flat, so that a hero fits on his card
        var ledge = At(new SceneObject("ledge"), new(0, -1.98f, -0.7f));
        ledge.Transform.LocalScale = new(0.44f, 0.44f, 0.18f);
        ledge.Transform.LocalEulerAngles = new(0, 180, 0);
        var halo = At(new SceneObject("glow").With(glow), new(0, 0, 1));
        // Two for cards and two for spells, each pair going from the sparser twinkles to the
        // denser ones.
        SceneObject[] cardEffects = [Twinkles("spark", "#D8A8FF", 14), Twinkles("star", "#FFC84A", 24)];
        SceneObject[] spellEffects = [Twinkles("swirl", "#C08BFF", 12), Twinkles("crescent", "#FFB454", 20)];
        return new SceneObject("card")
            .Add(new SceneObject("body").With(body), halo, picture, ledge)
            .Add(cardEffects)
            .Add(spellEffects)
            .With(new WorldVaultReward
            {
                cardParticles = cardEffects,
                spellParticles = spellEffects,
                backs = Meshes(RewardCards.Back),
                fronts = Meshes(RewardCards.Front),
                stages = Meshes(RewardCards.Stage),
                glows = [.. RewardCards.Colours.Select((colour, kind) => Halo(colour, kind == RewardCards.Kinds - 1 ? 0.8f : 0.6f))],
                body = body,
                glow = glow,
                picture = picture.Part<MeshRenderer>(),
                ledge = ledge,
                window = new(RewardCards.PictureWide, RewardCards.PictureHigh),
            });

        // Gives one mesh for each kind, in the order of their numbers, so that an index means the
        // same kind in backs, fronts and stages. A part missing from the model throws at once.
        Mesh[] Meshes(string side) =>
            [.. Enumerable.Range(0, RewardCards.Kinds).Select(kind => cards.Parts.First(part => part.Name == $"{side} {kind}").Near)];
    }

    /// <summary>
    /// A mesh of its own for each kind, as colour and strength are built into it. That lets all of
    /// them share one glowing material.
    /// </summary>
    static Mesh Halo(Ink colour, float strength)
    {
        var glow = new Glows();
        glow.Halo(default, 6.4f, colour, strength);
        return glow.ToMesh();
    }

    /// <summary>
    /// Moves the object itself and returns it, so that placing fits into a longer expression. The
    /// place is relative to the parent it gets later.
    /// </summary>
    static SceneObject At(SceneObject thing, Vector3 place)
    {
        thing.Transform.LocalPosition = place;
        return thing;
    }

    static ClipData Sound(string name) => new(name, MixerType.VaultReward) { Volume = 0.8f };
}
