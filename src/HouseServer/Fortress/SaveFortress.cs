/*
 * Answers the requests around a player's fortress layouts. The one in use is Profile.Fortress,
 * with its key in ActiveLayout; the others wait in Notes.OtherLayouts, and MoveTo exchanges them.
 * Saving, switching and buying all end in Put, which writes the layout's text and rebuilds the
 * harvester records to match its rooms.
 */
using System.Text;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace HouseServer;

/// <summary>Saves, buys and switches the layouts of a fortress. One of them is in use.</summary>
static class SaveFortress
{
    [Answers("SaveFortress", ProfileShape.Core)]
    public static void Save(Visit visit, Fields request)
    {
        var text = request.Text("data");
        var layout = Parse(text);
        // Runs before anything is changed, and gets the present fortress so that its cost can
        // serve as a limit.
        HoldCheck.Require(layout, visit.Profile, visit.Profile.Fortress);
        // Has to come before Put, which overwrites the text that the new layout is compared with.
        CountChanges(visit, layout);
        var fortress = visit.Profile.Fortress!;
        fortress.Description = request.Text("description");
        fortress.FortressName = layout.FortressName;
        // The text is stored under the active key whatever key it names, so that text and profile
        // agree. It is written anew only if the keys differ.
        Put(
            visit,
            layout.LayoutKey == visit.Profile.ActiveLayout ? text : (layout with { LayoutKey = visit.Profile.ActiveLayout }).ToString());
    }

    static void CountChanges(Visit visit, FortressLayout layout)
    {
        var before = Parse(visit.Profile.Fortress!.RawData!);
        // Compared as sets, so another order of the same rooms and items is no change.
        if (!before.Rooms.ToHashSet().SetEquals(layout.Rooms) || !before.Items.ToHashSet().SetEquals(layout.Items))
            visit.Count(MissionPlusRequirementType.ChangeFortress);
        // Counts once for each room type that stands at least twice, at each save, whether or not
        // the layout changed.
        foreach (var room in layout.Rooms.CountBy(room => room.TypeHashId).Where(room => room.Value > 1))
            if (Tables.Cards.Find(room.Key, CardType.Room) is { } card)
                visit.Count(MissionPlusRequirementType.SaveFortressWithDoubleRoom, target: card.Id);
    }

    /// <summary>Makers' builds report each edit. What counts is the layout that is saved in the end.</summary>
    [Answers("FortressBuildEvent")]
    public static void HearOfEdit(Visit visit, Fields request) { }

    /// <summary>
    /// The active layout isn't among the others and is added here. The order is that of
    /// OwnedLayouts, where Buy appends new keys, and the layout's text is left out.
    /// </summary>
    [Answers("GetPlayerFortMetaData")]
    [Answers("ListFortresses")]
    public static void ListLayouts(Visit visit, Fields request) =>
        visit.Answer["fortresses"] = visit.Notes.OtherLayouts.Values.Prepend(visit.Profile.Fortress!)
            .OrderBy(layout => Array.IndexOf(visit.Profile.OwnedLayouts, layout.LayoutKey))
            .Select(layout => new { layout.LayoutKey, layout.FortressName, layout.Description, MetaDataOnly = true });

    [Answers("ActivateFortressLayout", ProfileShape.Core)]
    public static void Activate(Visit visit, Fields request)
    {
        var key = request.Text("layoutKey");
        if (key != visit.Profile.ActiveLayout)
        {
            // Removed here because MoveTo makes it the active one; a layout is either in use or
            // among the others, not both.
            if (!visit.Notes.OtherLayouts.Remove(key, out var chosen)) throw Refusal.BadData($"no layout {key}");
            MoveTo(visit, chosen);
        }
        visit.Answer["fortress"] = visit.Profile.Fortress!;
    }

    /// <summary>A new layout begins as a copy of the one in use.</summary>
    [Answers("BuyFortressLayout", ProfileShape.Core)]
    public static void Buy(Visit visit, Fields request)
    {
        if (Tables.Layouts.Next(visit.Profile.OwnedLayouts) is not { } next || next.Level > visit.Profile.Level)
            throw Refusal.TooLate("he has all layouts of his level");
        visit.Pay(CurrencyType.Crowns, next.Cost, $"layout {next.Key}");
        visit.Profile.OwnedLayouts = [.. visit.Profile.OwnedLayouts, next.Key];
        // The text carries its own key and name, so these are replaced there as well as in the
        // record below.
        var layout = Parse(visit.Profile.Fortress!.RawData!) with { LayoutKey = next.Key, FortressName = "" };
        MoveTo(visit, new() { LayoutKey = next.Key, FortressName = "", Description = "", RawData = layout.ToString() });
        visit.Answer["fortress"] = visit.Profile.Fortress!;
    }

    static FortressLayout Parse(string text)
    {
        try
        {
            return FortressLayout.Parse(Encoding.UTF8.GetBytes(text));
        }
        catch (LayoutRefusedException refusal)
        {
            throw Refusal.BadData(refusal.Message);
        }
    }

    static void MoveTo(Visit visit, Fortress chosen)
    {
        // The former layout is put aside under its old key before both profile fields are
        // overwritten. Put comes last, as it writes into the fortress that is active by then.
        visit.Notes.OtherLayouts[visit.Profile.ActiveLayout!] = visit.Profile.Fortress!;
        (visit.Profile.Fortress, visit.Profile.ActiveLayout) = (chosen, chosen.LayoutKey);
        Put(visit, chosen.RawData!);
    }

    /// <summary>Harvesters that the new layout lacks keep their content, and continue when they are built again.</summary>
    static void Put(Visit visit, string layout)
    {
        var profile = visit.Profile;
        // Needs the old harvester list, so it runs before the list is emptied below, and credits
        // the production up to this moment.
        foreach (var harvester in profile.Harvesters) visit.BankHarvester(harvester.RoomId);
        profile.Fortress!.RawData = layout;
        // A room's record may be in only one of the two lists, since a duplicate key throws here.
        // Taking used records out of this dictionary and keeping the rest as idle preserves that.
        var known = profile.Harvesters.Concat(visit.Notes.IdleHarvesters).ToDictionary(harvester => harvester.RoomId);
        profile.Harvesters = [];
        foreach (var room in Parse(layout).Rooms
            .Select(room => room.TypeHashId)
            .Where(Tables.Harvesters.IsHarvesterRoom).Distinct())
        {
            var harvester = known.Remove(room, out var before) ? before : new() { RoomId = room };
            // Starts the clock now for rebuilt harvesters too, so the time they were idle yields
            // nothing.
            harvester.StartTime = visit.Now;
            profile.Harvesters.Add(harvester);
        }
        visit.Notes.IdleHarvesters = [.. known.Values];
        visit.Answer.Update(ZarnCore.Backend.SyncElementType.harvesters, profile.Harvesters);
    }
}
