/*
 * Draws the kingdom map into sheets of hexes and hands it out as finished JSON, group by group.
 * Groups is the way in: once an hour DrawWorld draws neighbours and outposts as if untouched, and
 * DrawChanges lays the state of the visit over a new sheet based on it. Groups without changes are
 * answered from the kept texts, the others are written anew. The fields hold the shared hourly
 * part, so nothing that belongs to one visit may be drawn into it.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// The map as it is sent to the client. What only changes at full hours is drawn once an hour, and its text is kept. What the player, his
/// parties and the flights of the neighbours change lies over it.
/// </summary>
sealed class MapPicture
{
    const long Hour = 3_600_000;
    const int MarauderCaptain = 1030;

    HexSheet world = new();
    /// <summary>
    /// The number of the hour, not a time in milliseconds.
    /// </summary>
    long drawnAt;
    /// <summary>
    /// Texts of the hourly world by group id, filled on demand. Groups with changes aren't put in
    /// here.
    /// </summary>
    readonly Dictionary<int, GroupText> texts = [];

    /// <summary>A group of hexes that is already written.</summary>
    [JsonConverter(typeof(Ready))]
    public sealed record GroupText(string Json);

    public IEnumerable<GroupText> Groups(Visit visit, IEnumerable<int> groups)
    {
        // A new hour replaces the world, and the texts have to go with it, or groups would still
        // show the old hour.
        if (drawnAt != visit.Now / Hour)
        {
            (drawnAt, world) = (visit.Now / Hour, DrawWorld(visit));
            texts.Clear();
        }
        // The changes go into this sheet and not into the world, which serves later calls in the
        // same hour.
        var now = new HexSheet(world);
        DrawChanges(visit, now);
        // Select works lazily, so texts are written and kept as the caller goes through the
        // result.
        return groups.Select(group =>
            now.Changes(group) ? TextOf(now, group)
            : texts.TryGetValue(group, out var text) ? text
            : texts[group] = TextOf(world, group));
    }

    static GroupText TextOf(HexSheet sheet, int group) => new(ModelJson.Write(new MapData { Id = group, H = [.. sheet.In(group)] }));

    static HexSheet DrawWorld(Visit visit)
    {
        var (sheet, neighbours) = (new HexSheet(), visit.Map.Neighbours);
        foreach (var neighbour in neighbours.All(visit))
        {
            // Drawn with the untouched state, because damage and defeats belong to a visit;
            // DrawChanges replaces the building where there are some.
            sheet[neighbour.Hex].Building = BuildingOf(visit, neighbour, PlaceState.Untouched);
            Enclose(sheet, neighbour.Hex, neighbour.Rival.Level, neighbour.Id);
            foreach (var (hex, card) in neighbours.BuildingsOf(neighbour))
                sheet[hex].Building = BuildingOf(visit, neighbour, PlaceState.Untouched, card);
        }
        foreach (var outpost in visit.Map.Places.Outposts)
        {
            sheet[outpost.Hex].Outpost = RecordOf(outpost);
            sheet[outpost.Hex].LastDefeatedTs = Outposts.BurnedSince(visit, outpost, PlaceState.Untouched);
        }
        return sheet;
    }

    static void DrawChanges(Visit visit, HexSheet sheet)
    {
        // Without a hold nothing of his own is drawn, but the outposts, neighbours and flights
        // below still are.
        if (visit.Profile.KingdomMap?.FortressInfo is { } hold) DrawPlayer(visit, sheet, hold);
        var touched = visit.Touched();
        foreach (var outpost in Outposts.All(visit))
        {
            var burned = Outposts.BurnedSince(visit, outpost, touched.GetValueOrDefault(outpost.Hex, PlaceState.Untouched));
            // Written only where the time differs from the one drawn, so that an outpost as it was
            // gives no cause to write its group again.
            if (sheet.Look(outpost.Hex)?.LastDefeatedTs != burned) sheet[outpost.Hex].LastDefeatedTs = burned;
        }
        foreach (var neighbour in visit.Map.Neighbours.All(visit))
        {
            // Neighbours without a noted state already look right in the hourly world and are
            // skipped.
            if (!touched.TryGetValue(neighbour.Hex, out var state)) continue;
            sheet[neighbour.Hex].Building = BuildingOf(visit, neighbour, state);
            // A defeat is drawn on the first building while it still lies broken. With no
            // buildings the default pair has card 0, which the pattern rejects.
            if (Tuning.Kingdom.StandsAgainTs(state.Defeated) > visit.Now
                && visit.Map.Neighbours.BuildingsOf(neighbour).FirstOrDefault() is (var broken, not 0))
            {
                sheet[broken].LastDefeatedTs = state.Defeated;
            }
        }
        KingdomRaidParty[] inbound = visit.Notes.InboundRaid is { } raid ? [raid] : [];
        // Each party is entered twice, at the hex it comes from and at the one it goes to. The
        // raid on the player comes from the notes, apart from the other two lists.
        foreach (var party in visit.Map.Flights.Now(visit).Concat(visit.Profile.KingdomMap?.RaidParties ?? []).Concat(inbound))
        {
            (sheet[new(party.Origin!.X, party.Origin.Y)].Orp ??= []).Add(party);
            (sheet[new(party.Destination!.X, party.Destination.Y)].Irp ??= []).Add(party);
        }
    }

    static void DrawPlayer(Visit visit, HexSheet sheet, FortressInfo hold)
    {
        var profile = visit.Profile;
        // Card 0 stands for the hold itself here, as it does in BuildingOf.
        sheet[hold.Position].Building = OwnBuilding(0);
        Enclose(sheet, hold.Position, profile.Level, profile.PlayerId!);
        foreach (var placed in hold.KingdomCardsPlaced)
        {
            // The stored hex is an offset from the hold, so the position has to be added to find
            // the place on the map.
            var hex = sheet[hold.Position + new Int2(placed.Hex!.X, placed.Hex.Y)];
            (hex.Building, hex.LastDefeatedTs) = (OwnBuilding(placed.CardId), placed.LastDefeatedTs);
        }
        foreach (var camp in Outposts.AtHome(visit)) sheet[camp.Hex].Outpost = RecordOf(camp);

        // Buildings carry the level and health of the hold's walls as well, not values of their
        // own.
        Building OwnBuilding(int card) => new()
        {
            TypeId = card == 0 ? BuildingTypes.playerFortress : BuildingTypes.kingdomCard,
            OwnerId = profile.PlayerId,
            CardId = card,
            Lvl = profile.Level,
            Name = profile.PlayerName,
            AvId = AvatarId(profile.Avatar!),
            LgLvl = profile.LeagueLevel,
            GldHash = profile.Guild?.Hash ?? "",
            GldBanner = profile.Guild?.Banner,
            FortLvl = hold.FortressLevel,
            FortHlth = hold.FortressHealth,
            ShieldedUntilTs = hold.ShieldedUntilTs,
        };
    }

    static void Enclose(HexSheet sheet, Int2 hold, int level, string owner)
    {
        // Added to a list and not set, so a hex that lies in the lands of several holds names all
        // their owners.
        foreach (var hex in Land.Of(hold, level)) (sheet[hex].BordIds ??= []).Add(owner);
    }

    /// <summary>
    /// Makes the hold, or with a card one of its buildings. A neighbour has no separate fortress
    /// level, so his own level fills both fields, and the walls' health depends on the state passed
    /// in.
    /// </summary>
    static Building BuildingOf(Visit visit, Neighbour neighbour, PlaceState state, int card = 0)
    {
        var rival = neighbour.Rival;
        return new()
        {
            TypeId = card == 0 ? BuildingTypes.playerFortress : BuildingTypes.kingdomCard,
            OwnerId = neighbour.Id,
            CardId = card,
            Lvl = rival.Level,
            Name = visit.Rivals.NameOf(rival),
            AvId = AvatarId(visit.Rivals.AvatarOf(rival)),
            LgLvl = rival.LeagueLevel,
            GldHash = neighbour.Guild?.Hash ?? "",
            GldBanner = neighbour.Guild?.Banner,
            FortLvl = rival.Level,
            FortHlth = Walls.HealthOf(neighbour, state, visit.Now),
            ShieldedUntilTs = Targets.ShieldedUntil(visit, neighbour, state),
        };
    }

    static Outpost RecordOf(OutpostPlace outpost) => new()
    {
        Active = true,
        Lvl = outpost.Level,
        LdrId = MarauderCaptain,
        AvId = AvatarId(outpost.Avatar),
        Type = outpost.Type,
    };

    /// <summary>
    /// An avatar that the table doesn't know becomes 0.
    /// </summary>
    static int AvatarId(string texture) => Tables.Avatars.Find(texture)?.Id ?? 0;

    /// <summary>
    /// Puts the kept text into the answer as it stands, which saves writing the group again. It
    /// works in one direction; reading a group isn't supported.
    /// </summary>
    sealed class Ready : JsonConverter<GroupText>
    {
        public override GroupText Read(ref Utf8JsonReader json, Type type, JsonSerializerOptions options) =>
            throw new NotSupportedException();

        /// <summary>
        /// Checking is skipped because the text was produced by ModelJson in TextOf. Anybody who
        /// fills GroupText otherwise has to supply valid JSON.
        /// </summary>
        public override void Write(Utf8JsonWriter json, GroupText group, JsonSerializerOptions options) =>
            json.WriteRawValue(group.Json, skipInputValidation: true);
    }
}
