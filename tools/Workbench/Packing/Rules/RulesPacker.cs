using ZarnCore;

namespace Workbench.Packing.Rules;

static class RulesPacker
{
    [Packer("rules", Reads = ["src/Content/Rules"], Code = ["tools/Workbench/Packing/Rules", "src/ZarnCore/Rules", "src/TolmCommon.Core/Records"])]
    public static void Pack(PackingRun run)
    {
        var catalogue = new Catalogue(run.Sources);
        var tables = new RulesWriter(run);
        PackBattle(catalogue, tables);
        foreach (var tuning in catalogue.Of(TuningRows.Tables)) tables.Write(tuning.Kind, tuning.Children.Select(TuningRows.Of));
        foreach (var entry in catalogue.All.Where(entry => !TuningRows.Tables.Contains(entry.Kind))) entry.RequireAllAsked();
    }

    static void PackBattle(Catalogue catalogue, RulesWriter tables)
    {
        var inhabitants = catalogue.Of(CharacterRows.Kinds).Select(entry => (entry, type: AbilitySpawnType.Character))
            .Concat(catalogue.Of(ObjectRows.Kinds).Select(entry => (entry, type: AbilitySpawnType.Stationary)))
            .ToDictionary(thing => thing.entry.Name, thing => (thing.type, thing.entry.Id!.Value));

        var abilities = new AbilityRows(inhabitants);
        foreach (var entry in catalogue.Of("ability")) abilities.Add(entry, AbilityUse.Part);

        var characters = new CharacterRows(abilities);
        foreach (var entry in catalogue.Of(CharacterRows.Kinds)) characters.Add(entry);

        var objects = new ObjectRows(abilities);
        foreach (var entry in catalogue.Of(ObjectRows.Kinds)) objects.Add(entry);

        var spells = new SpellRows(abilities);
        foreach (var entry in catalogue.Of("spell")) spells.Add(entry);

        var rooms = new RoomRows(inhabitants);
        var cards = new CardRows();
        foreach (var entry in catalogue.Of("hero")) cards.AddHero(entry, abilities);
        foreach (var entry in catalogue.Of("spell")) cards.AddSpell(entry, abilities);
        foreach (var entry in catalogue.Of(RoomRows.Kinds)) cards.AddRoom(entry, rooms.Add(entry));
        foreach (var entry in catalogue.Of("face")) cards.AddFace(entry);

        var overhead = catalogue.Of("overhead").Single();
        var statuses = Enum.GetValues<StatusBehaviorID>().Where(status => status != StatusBehaviorID.None)
            .Select(status => new StatusDataFacade.MappedRows { statusbehaviour = status, headvfx = overhead.Has(status.ToString()) ? 1 : 0 });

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
    }
}
