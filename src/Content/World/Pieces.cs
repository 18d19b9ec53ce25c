/*
 * Turns builder methods into models in stages. Reading All only lists functions; calling one runs
 * a builder and fingerprints what it made; calling Bake on the resulting piece then computes the
 * model. Of finds the builders, Looks stacks later looks onto a plain model, and a helper for the
 * kind of piece creates the object to fill and ties its fingerprint to the bake. Fingerprint reads
 * finished shapes, so it has to come after the builder. Gatekeepers differ: their two pieces share
 * one build and one bake.
 */
using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Content.Stage;
using Content.World.Baking;
using Content.World.Figures;
using Content.World.Giants;
using Content.World.Land;
using Content.World.Map;
using Content.World.Objects;
using Content.World.Outside;
using Content.World.Rooms;
using Content.World.Shaping;
using Content.World.Vaults;
using Engine.Graphics;

namespace Content.World;

/// <summary>
/// A piece whose light isn't baked yet: building it is fast, baking is slow. Pieces with the same fingerprint give the same model.
/// </summary>
public sealed record Piece(string Name, string Fingerprint, Func<Model> Bake);

/// <summary>All models of the world. The methods that build them are found by their attributes.</summary>
public static class Pieces
{
    const string LookMark = "_upgrade";
    /// <summary>
    /// Fingerprint also hashes this as a single byte, so another value changes the fingerprints,
    /// and one above 255 wouldn't compile there.
    /// </summary>
    const int Rays = 32;
    const float BattleDetail = 0.7f, ThingDetail = 0.8f;

    /// <summary>
    /// Variants of a room have their number behind a tilde. What takes longest comes first, and places of gatekeepers come last, because
    /// they are baked together with them.
    /// </summary>
    public static IEnumerable<Func<Piece>> All
    {
        // Every read scans the assembly again and fills the list at once, but runs no builder: a
        // piece's name and fingerprint are known only once its function is called. Outside pieces
        // have up to four forms per level. Sunken ones need Sinks and a level below
        // SkinStyle.Owners, right ones need Sided, so with Sided alone a level gives two.
        get
        {
            // Kept as an array because the list uses it twice, for the figures and for the places.
            // Enumerating the query a second time would call OfGiant again, and a figure and its
            // place would no longer share one bake. For the same reason both should come from one
            // reading of All.
            var giants = Of<GiantAttribute, Giant>().Select(giant => OfGiant(giant.Attribute, giant.Build)).ToArray();
            return
            [
                .. giants.Select(giant => giant.Figure),
                .. Of<LandAttribute, LandPiece>().Select(land => (Func<Piece>)(() => OfLand(land.Attribute, land.Build))),
                () => OfTerrace("terrace-shut", isOpen: false),
                () => OfTerrace("terrace-open", isOpen: true),
                .. from room in Of<RoomAttribute, Room>()
                   from variant in Enumerable.Range(0, room.Attribute.Variants)
                   select (Func<Piece>)(() => OfRoom(room.Attribute, room.Build, variant)),
                .. Of<VaultAttribute, Vault>().Select(vault => (Func<Piece>)(() => OfVault(vault.Attribute.Name, vault.Build))),
                .. from piece in Of<MapPieceAttribute, MapPiece>()
                   from variant in Enumerable.Range(0, piece.Attribute.Count)
                   select (Func<Piece>)(() => OnMap(piece.Attribute, piece.Build, variant)),
                .. from outside in Of<OutsideAttribute, OutsidePiece>()
                   from level in Enumerable.Range(0, SkinStyle.Levels.Length)
                   from sunken in (bool[])[false, true]
                   from right in (bool[])[false, true]
                   where (!sunken || outside.Attribute.Sinks && level < SkinStyle.Owners) && (!right || outside.Attribute.Sided)
                   select (Func<Piece>)(() => OfOutside(outside.Attribute, outside.Build, level, sunken, right)),
                .. from figure in Of<FigureAttribute, Figure>()
                   from look in Looks(figure.Attribute.Name, figure.Build)
                   select (Func<Piece>)(() => OfFigure(look.Name, look.Build)),
                .. from thing in Of<ThingAttribute, Thing>()
                   from look in Looks(thing.Attribute.Name, thing.Build)
                   select (Func<Piece>)(() => OfThing(look.Name, look.Build)),
                .. Cloths.Leagues.Select(league =>
                    (Func<Piece>)(() => OfCloth($"flag-{league.League}", shape => Cloths.Flag(shape, league.Cloth, league.Mark)))),
                .. Cloths.Leagues.Select(league =>
                    (Func<Piece>)(() =>
                        OfCloth($"Template_WP_{league.League}_RoomBanner", shape => Cloths.RoomBanner(shape, league.Cloth, league.Mark)))),
                () => OfCloth(RoomLife.Garland, Cloths.Garland),
                OfRewardCards,
                .. giants.Select(giant => giant.Place),
            ];
        }
    }

    /// <summary>
    /// Only public static methods are found, though their class may be internal; a private builder
    /// is passed over silently. A method with the attribute has to fit Action&lt;TBuilder&gt;, or
    /// CreateDelegate throws.
    /// </summary>
    public static IEnumerable<(T Attribute, Action<TBuilder> Build)> Of<T, TBuilder>() where T : Attribute =>
        from type in typeof(Pieces).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
        let attribute = method.GetCustomAttribute<T>()
        where attribute is not null
        select (attribute, method.CreateDelegate<Action<TBuilder>>());

    /// <summary>The plain model, and each later look: all pieces of the one before, and its own.</summary>
    public static IEnumerable<(string Name, Action<T> Build)> Looks<T>(string model, Action<T> build)
    {
        yield return (model, build);
        var later = Of<LookAttribute<T>, T>().Where(look => look.Attribute.Model == model).OrderBy(look => look.Attribute.Look);
        foreach (var (look, add) in later)
        {
            // Adding delegates makes a new one that runs the earlier steps first, so the builds
            // already handed out stay as they were. With looks 1 and 2, the second runs the plain
            // build, then look 1, then look 2. Without the sorting above it could miss look 1.
            build += add;
            yield return ($"{model}{LookMark}{look.Look}", build);
        }
    }

    /// <summary>All looks of a model share its motions and its bundle.</summary>
    public static string PlainNameOf(string model) => model.Split(LookMark)[0];

    /// <summary>
    /// Variant 0 keeps the bare name: three variants of a room "x" are room-x, room-x~1 and
    /// room-x~2. PartsVersion is put in front only if the room has parts, so raising it renews
    /// those rooms and leaves the others as they are.
    /// </summary>
    static Piece OfRoom(RoomAttribute attribute, Action<Room> furnish, int variant)
    {
        var room = new Room(attribute.Width, attribute.Height, variant);
        furnish(room);
        var fingerprint = Fingerprint(room.Shape, room.Lamps, PlacesOf(room.Slots));
        return new(
            $"room-{attribute.Name}{(variant == 0 ? "" : $"~{variant}")}",
            room.Parts.Count == 0 ? fingerprint : $"{RoomBaking.PartsVersion} {fingerprint}",
            () => RoomBaking.Bake(room, Rays));
    }

    static Piece OfOutside(OutsideAttribute attribute, Action<OutsidePiece> build, int level, bool sunken, bool right)
    {
        var piece = OutsidePiece.Make(attribute, build, level, sunken, right);
        return new(
            OutsidePiece.NameOf(attribute.Name, level, sunken, right),
            Fingerprint(piece.Shape, piece.Lamps, PlacesOf(piece.Slots)),
            () => OutsideBaking.Bake(piece, Rays));
    }

    static Piece OfCloth(string name, Action<Shape> build)
    {
        var shape = new Shape { Detail = ThingDetail };
        build(shape);
        return new(name, Fingerprint(shape, [], []), () => Cloths.Bake(shape, Rays));
    }

    static Piece OfLand(LandAttribute attribute, Action<LandPiece> build)
    {
        var land = new LandPiece(7);
        build(land);
        // Key and value are packed into vectors only to pass through the pivots of Fingerprint, so
        // that the part a lamp belongs to counts as well as the lamp.
        Vector3[] parts = [.. land.PartsOfLamps.Select(lamp => new Vector3(lamp.Key, lamp.Value, 0))];
        var fingerprint = $"{LandBaking.Version} {Fingerprint(land.Shape, land.Lamps, parts, land.Glows)}";
        return new(attribute.Name, fingerprint, () => LandBaking.Bake(land, attribute.Far, Rays));
    }

    static Piece OfFigure(string name, Action<Figure> build)
    {
        var figure = new Figure(1, BattleDetail);
        build(figure);
        return new(name, Fingerprint(figure.Shape, [], figure.Pivots), () => FigureBaking.Bake(figure, Rays));
    }

    static Piece OfThing(string name, Action<Thing> build)
    {
        var thing = new Thing(1, ThingDetail);
        build(thing);
        return new(name, Fingerprint(thing.Shape, thing.Lamps, thing.Pivots), () => thing.Bake(Rays));
    }

    /// <summary>A gatekeeper and its place are baked together, once for both.</summary>
    static (Func<Piece> Figure, Func<Piece> Place) OfGiant(GiantAttribute attribute, Action<Giant> build)
    {
        // Runs when the fingerprint or the bake first asks for it, and both then work on the same
        // giant.
        var built = new Lazy<Giant>(() =>
        {
            var giant = new Giant();
            build(giant);
            return giant;
        });
        // Whichever piece is baked first does the work for both. If baking throws, Lazy keeps the
        // exception and throws it again for the other piece instead of trying anew.
        var baked = new Lazy<(Model Figure, Model Place)>(() => GiantBaking.Bake(built.Value, Rays));
        // Both pieces carry this one fingerprint, so a change to the place renews the figure too.
        // The glows of a wound are hashed with an empty shape and have its key in front, so a
        // renamed wound counts as a change.
        var fingerprint = new Lazy<string>(() =>
        {
            var (giant, place) = (built.Value, built.Value.Place);
            var wounds = string.Join(' ', giant.Wounds.Select(wound => $"{wound.Key} {Fingerprint(new(), [], [], wound.Value)}"));
            return $"{GiantBaking.Version} {Fingerprint(place.Shape, place.Lamps, [], place.Glows)} {wounds} "
                + Fingerprint(giant.Shape, giant.Lamps, [.. giant.Parts.Select(part => part.Pivot)], giant.Glows);
        });
        return (
            () => new(attribute.Name, fingerprint.Value, () => baked.Value.Figure),
            () => new(attribute.Place, fingerprint.Value, () => baked.Value.Place));
    }

    static Piece OfVault(string name, Action<Vault> build)
    {
        var (vault, near) = (new Vault(), new Shape(1));
        build(vault);
        // The dais is built here only to be hashed and isn't handed to the bake. A change to
        // Terrace.Dais thereby renews the vaults.
        Terrace.Dais(near);
        var own = Fingerprint(vault.Shape, [.. vault.Lamps], [vault.Hinge, new(vault.Opens)]);
        return new(
            name,
            $"{VaultBaking.Version} {own} {Fingerprint(near, [], [])}",
            () => VaultBaking.Bake(vault, Rays));
    }

    static Piece OfTerrace(string name, bool isOpen)
    {
        var (vault, land) = (new Vault(), new LandPiece(11));
        Chests.Golden(vault);
        Terrace.Build(land);
        return new(
            name,
            $"{VaultBaking.Version} {Fingerprint(vault.Shape, [], [])} {Fingerprint(land.Shape, land.Lamps, [], land.Glows)}",
            () => VaultBaking.BakeTerrace(land, vault, isOpen, Rays));
    }

    /// <summary>
    /// No rays are cast: Bake just turns the shapes into meshes, one part for each card. The
    /// fingerprints are strung together, 24 characters a card, so the order of the cards counts
    /// too.
    /// </summary>
    static Piece OfRewardCards()
    {
        (string Name, Shape Shape)[] cards = [.. RewardCards.All];
        return new(
            "reward-cards",
            string.Concat(cards.Select(card => Fingerprint(card.Shape, [], []))),
            () => new([.. cards.Select(card => new ModelPart(card.Name, card.Shape.ToMesh(), new([], [])))]));
    }

    static Piece OnMap(MapPieceAttribute attribute, Action<MapPiece> build, int variant)
    {
        // The same builder runs twice, for the near and the far model of one variant.
        var (near, far) = (new MapPiece(variant, false), new MapPiece(variant, true));
        build(near);
        build(far);
        // Three slots give six vectors: three places, then three sizes, each size repeated in X, Y
        // and Z. Of the far model only the shape is hashed below.
        Vector3[] slots = [.. PlacesOf(near.Slots), .. near.Slots.Select(slot => new Vector3(slot.Size))];
        return new(
            attribute.NameOf(variant),
            $"{MapBaking.Version} {Fingerprint(near.Shape, near.Lamps, slots, near.Glows)} {Fingerprint(far.Shape, [], [])}",
            () => MapBaking.Bake(attribute, near, far, Rays));
    }

    static Vector3[] PlacesOf(List<Slot> slots) => [.. slots.Select(slot => slot.At)];

    /// <summary>
    /// Hashes the raw content in the order it was added, so a builder has to give the same result
    /// on every run, or its piece would look changed each time.
    /// </summary>
    static string Fingerprint(Shape shape, List<Lamp> lamps, Vector3[] pivots, Glows? glows = null)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData([Baker.Version, Rays]);
        // The spans look straight into the memory of the lists, so nothing may be added to a list
        // while it is hashed.
        hash.AppendData(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(shape.Corners.ConvertAll(corner => corner.Pack()))));
        hash.AppendData(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(shape.Indices)));
        hash.AppendData(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(lamps)));
        hash.AppendData(MemoryMarshal.AsBytes(pivots.AsSpan()));
        if (glows is not null) hash.AppendData(MemoryMarshal.AsBytes(glows.ToMesh().Vertices.AsSpan()));
        // The first 12 of the 32 bytes, written as 24 hex digits.
        return Convert.ToHexString(hash.GetHashAndReset(), 0, 12);
    }
}
