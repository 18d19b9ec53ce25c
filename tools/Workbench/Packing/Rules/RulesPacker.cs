/*
 * Reads the rules sources into one catalogue and writes the tables and books made from it. Pack
 * checks the numbers, sets up the helpers that the steps share, and then runs PackBattle,
 * PackTheRest, the books, the tuning tables and the plain tables. Most builders collect rows while
 * entries are added, and their lists are written once the loops that fill them are done. The
 * entries are asked last whether all of their fields were read, so a new step that reads entries
 * belongs before that loop.
 */
using HouseServer;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

static class RulesPacker
{
    [Packer("rules", Reads = ["src/Content/Rules"])]
    public static void Pack(PackingRun run)
    {
        var catalogue = new Catalogue(run.Sources);
        // refuses a number that two things of a kind have
        foreach (var kinds in (string[][])[CharacterRows.Kinds, ObjectRows.Kinds, RoomRows.Kinds, ["spell"], ["building"]])
            Catalogue.By(entry => $"number {entry.NeededId}", catalogue.Of(kinds), entry => entry);
        // The plain tables, the cards, the campaign, the vaults, the missions and the shop all get
        // this one CardIds, so they resolve cards and rewards in the same way.
        var cards = new CardIds();
        // Used twice: SingleColumns, inside the RulesWriter, converts cells with its Value, and
        // the "table" entries at the end go through its Write.
        var plain = new PlainTables(cards);
        var tables = new RulesWriter(run, new(catalogue, plain));
        // Characters and objects share one dictionary of names, but their numbers are checked
        // apart above, so both can have a number 5. The type beside the id tells which of the two
        // is meant.
        var inhabitants = Catalogue.ByName(
            catalogue.Of([.. CharacterRows.Kinds, .. ObjectRows.Kinds]),
            entry => (CharacterRows.Kinds.Contains(entry.Kind) ? AbilitySpawnType.Character : AbilitySpawnType.Stationary, entry.NeededId));

        PackBattle(catalogue, tables, inhabitants, cards);
        PackTheRest(catalogue, tables, inhabitants, cards);
        run.Write(Shop.FileName + ".json", ModelJson.Write(ShopRows.Stock(catalogue.Of("shelf"), cards)));
        run.Write(NewsBook.FileName + ".json", ModelJson.Write(catalogue.Of("news").Select(NewsRows.Of).ToList()));
        run.Write(SeasonBook.FileName + ".json", ModelJson.Write(SeasonRows.Of(catalogue)));
        // The kind of a tuning entry is also the key of its table, and each child becomes one row.
        foreach (var tuning in catalogue.Of(TuningRows.Tables)) tables.Write(tuning.Kind, tuning.Children.Select(TuningRows.Of));
        foreach (var table in catalogue.Of("table")) plain.Write(table, tables);
        // Plain tables and tuning tables are left out because they are read through their lines
        // and children, not by asking for fields by name.
        foreach (var entry in catalogue.All.Where(entry => entry.Kind != "table" && !TuningRows.Tables.Contains(entry.Kind)))
            entry.RequireAllAsked();
    }

    /// <summary>
    /// Builds the tables of characters, objects, abilities, spells, rooms, cards, statuses and
    /// effects. One AbilityRows is handed to the characters, the objects, the spells and the cards
    /// of heroes and spells; SpellRows, for one, adds an ability to it with each spell. That is why
    /// the ability and projectile tables can't be written before these loops have ended.
    /// </summary>
    static void PackBattle(
        Catalogue catalogue, RulesWriter tables, Dictionary<string, (AbilitySpawnType type, int id)> inhabitants, CardIds ids)
    {
        var abilities = new AbilityRows(inhabitants);
        foreach (var entry in catalogue.Of("ability")) abilities.Add(entry, AbilityUse.Part);

        var characters = new CharacterRows(abilities);
        foreach (var entry in catalogue.Of(CharacterRows.Kinds)) characters.Add(entry);

        var objects = new ObjectRows(abilities);
        foreach (var entry in catalogue.Of(ObjectRows.Kinds)) objects.Add(entry);

        var spells = new SpellRows(abilities);
        foreach (var entry in catalogue.Of("spell")) spells.Add(entry);

        var rooms = new RoomRows(inhabitants);
        var cards = new CardRows(ids);
        foreach (var entry in catalogue.Of("hero")) cards.AddHero(entry, abilities);
        foreach (var entry in catalogue.Of("spell")) cards.AddSpell(entry, abilities);
        // The argument runs first: rooms.Add stores the row, and the card is then made from that
        // same row.
        foreach (var entry in catalogue.Of(RoomRows.Kinds)) cards.AddRoom(entry, rooms.Add(entry));
        foreach (var entry in catalogue.Of("building")) cards.AddBuilding(entry);
        foreach (var entry in catalogue.Of("face")) cards.AddFace(entry);

        // Single demands exactly one "overhead" entry and throws if there is none or a second.
        var overhead = catalogue.Of("overhead").Single();
        // Each status except None gets a row, whether it is named or not. Overhead is 1 if the
        // entry has a field with the name of the status.
        var statuses = Enum.GetValues<StatusBehaviorID>()
            .Where(status => status != StatusBehaviorID.None)
            .Select(status => new StatusRow { Id = status, Overhead = overhead.Has(status.ToString()) ? 1 : 0 });

        // Write copies the rows it is given, so a row added to a builder after its call would be
        // missing from the output.
        tables.Write("characterSimData", characters.Sim);
        tables.Write("characterRenderingData", characters.Rendering);
        tables.Write("stationaryCombatantSimData", objects.Sim);
        tables.Write("stationaryCombatantRenderingData", objects.Rendering);
        tables.Write("abilitySimData", abilities.Sim);
        tables.Write("abilityRenderingData", abilities.Rendering);
        tables.Write("abilityGroupSimData", abilities.Groups);
        tables.Write("projectileSimData", abilities.ProjectileSim);
        tables.Write("projectileRenderingData", abilities.ProjectileRendering);
        tables.Write("spells", spells.Rows);
        tables.Write("rooms", rooms.Rows, jsonOnly: true);
        tables.Write("cardSimData", cards.Sim);
        tables.Write("cardRenderingData", cards.Rendering);
        tables.Write("status", statuses);
        tables.Write(
            "vfx", catalogue.Of("effect").Select(EffectRows.Of).Concat(catalogue.Of("statuses").SelectMany(EffectRows.OfStatuses)));
    }

    static void PackTheRest(
        Catalogue catalogue, RulesWriter tables, Dictionary<string, (AbilitySpawnType type, int id)> inhabitants, CardIds cards)
    {
        // Only challenges with "campaign" can be named as defences by the campaign.
        // TaskRows.Challenge reads the same word and makes their level negative.
        var defences = Catalogue.ByName(catalogue.Of("challenge").Where(entry => entry.Has("campaign")), entry => entry.NeededId);
        var campaign = new CampaignRows(cards, defences);
        foreach (var entry in catalogue.Of("chapter")) campaign.Add(entry);
        foreach (var entry in catalogue.Of("stars")) campaign.AddStars(entry);
        tables.Write("campaignStructureSharedData", campaign.Shared);
        tables.Write("campaignStructureClientData", campaign.Client);
        tables.Write("campaignRewardsSharedData", campaign.Rewards);

        var vaults = new VaultRows(cards);
        foreach (var entry in catalogue.Of("vault")) vaults.Add(entry);
        tables.Write("vaultSimData", vaults.Sim);
        tables.Write("vaultRewardsProgressionData", vaults.Rewards);
        tables.Write("vaultRewardsScriptedProgressionData", vaults.Scripted, jsonOnly: true);

        // Holds heroes and guards only. Challenge treats any other name as Common.
        var rarities = Catalogue.ByName(catalogue.Of("hero", "guard"), entry => entry.Needed<CardRarity>());
        tables.Write("challengeData", catalogue.Of("challenge").Select(entry => TaskRows.Challenge(entry, inhabitants, rarities)));
        tables.Write("missionsPlusData", catalogue.Of("mission", "activity").Select(entry => TaskRows.Mission(entry, cards)));

        // A place without "stores" gives no rows, and neither does a room without "yields" in the
        // next line, so the entries need no filter here.
        tables.Write("storageProgressionData", catalogue.Of("room", "building").SelectMany(StoreRows.Storage));
        tables.Write("harvesterProgressionData", catalogue.Of("room").SelectMany(StoreRows.Harvest));
        tables.Write("kingdomCardSimData", catalogue.Of("building").Select(KingdomRows.Building));
        tables.Write("kingdomMapBorderGrowth", KingdomRows.BorderGrowth());
    }
}
