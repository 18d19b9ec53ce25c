using Content.World;
using Content.World.Figures;
using ZarnClient;

namespace Workbench.Packing;

/// <summary>Where packed files travel. New pictures, models and sounds find their bundle by their names.</summary>
static class Bundles
{
    const string Skin = "Template_Skin_Level", RoomBanner = "Template_WP_", Flag = "flag-";

    static readonly Lazy<HashSet<string>> Figures = new(() =>
        [.. Pieces.Of<FigureAttribute, Figure>().Select(figure => figure.Attribute.Name)]);

    /// <summary>
    /// Category and name of the bundles that hold a file; what two views need is in both their bundles. Without one, it stays a file of its
    /// own, for readers other than the game.
    /// </summary>
    public static string[] Of(string file) => file.Split('/') switch
    {
        ["pictures", "scenes", _] => ["manifests/loading"],
        ["pictures", "inline.json"] => ["manifests/default_font"],
        ["texts", "Localization", ..] or ["standin", ..] => [],
        ["texts", var language, _] => [$"manifests/{language}"],
        ["rules", "shop.json" or "competitions.json"] => [],
        ["holds", var grid] when grid.EndsWith(".bytes", StringComparison.Ordinal) => ["preload/grids"],
        ["holds", ..] or ["talk", ..] => [],
        ["map", ..] => ["kingdommap/kingdom-map"],
        ["pictures", "campaign", _] => ["ondemand/campaign-map"],
        ["pictures", var folder, _] when folder is "art" or "banners" or "vaults" => [$"preload/{folder}_sprite"],
        ["pictures", ..] => ["preload/interface_sprite"],
        ["terrain", ..] => ["scenes/kingdomsscene"],
        ["chapters", var chapter] => [$"ondemand/campaign-map-{NameOf(chapter)}"],
        ["sounds", var sound] when sound.StartsWith("Kingdoms", StringComparison.Ordinal) => ["kingdommap/kingdom-map"],
        ["sounds", "FTUE.qoa"] => ["ftueaudio/ftueaudio"],
        ["world", var model] when PlacesOf(NameOf(model)) is { } places => [.. places.Select(place => $"scenes/{place}")],
        ["world", var model] => [OfModel(Pieces.PlainNameOf(NameOf(model)))],
        [var folder, ..] => [$"preload/{folder}"],
        [] => [],
    };

    /// <summary>The surroundings that only some holds have; null for what belongs to home, or is no land.</summary>
    static string[]? PlacesOf(string model) => model switch
    {
        "land-threshing-yard" or "land-ninepin-green" or "land-marauders-camp" or "land-crystal-cavern" => [model["land-".Length..]],
        "land-citadel-hill" => ["citadel-hill", "rookery-hill", "quarry-hill", "bastion-hill"],
        "land-lamp-coast" or "land-lamp-sea" => ["lamp-coast"],
        "land-snow-street" or "land-snow-peaks" or "land-snowfall" => ["snow-street"],
        "land-noon-well" or "land-noon-wall" => ["noon-well"],
        _ => null,
    };

    static string OfModel(string model) => model switch
    {
        _ when model.StartsWith("room-", StringComparison.Ordinal) || model.EndsWith("-hatch", StringComparison.Ordinal)
            || Figures.Value.Contains(model) => $"ondemand/{model}",
        _ when model.StartsWith("land-", StringComparison.Ordinal) || model == "clouds" => "scenes/defaultbackground",
        _ when model.StartsWith("map-", StringComparison.Ordinal) => "kingdommap/kingdom-map",
        _ when model.StartsWith(Skin, StringComparison.Ordinal) => $"ondemand/props_skinning_level{model[Skin.Length..].Split('_')[0]}",
        _ when model.StartsWith(Flag, StringComparison.Ordinal) => OfLeague(model[Flag.Length..]),
        _ when model.StartsWith(RoomBanner, StringComparison.Ordinal) => OfLeague(model[RoomBanner.Length..].Split('_')[0]),
        _ => "preload/objects",
    };

    static string OfLeague(string league) =>
        Array.IndexOf(BannerRenderer.Leagues, league) is >= 0 and var place ? $"ondemand/props_league_{place + 1}" : "preload/objects";

    /// <summary>Variants have their number behind a tilde.</summary>
    static string NameOf(string file) => file.Split('~', '.')[0];
}
