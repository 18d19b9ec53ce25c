using TolmCommon.Client;
using ZarnCore.Backend.Model;
using ShapeType = ZarnCore.FortressRenderingProgressionDataFacade.FortressShapeType;

namespace ZarnCore;

/// <summary>Names the bundles with the models that a hold, a battle or a card shows.</summary>
public static class AssetsLoadListBuilder
{
    static AssetBundleBuildConfig Config => AssetBundleLoader.Instance.Config;
    static RoomRulesDataFacade Rooms => RoomRulesDataFacade.Instance;

    public static string CreateVisualUpgradeName(string name, int level) => $"{name}_upgrade{level + 1}";

    /// <summary>Everybody and everything that the current hold and battle can bring into being.</summary>
    public static IEnumerable<string> TroopBundleListFromDependencies() => Known(
    [
        .. from i in Enumerable.Range(0, CombatDependencyBuilder.Instance!.CharacterCount)
           select ModelOf(CombatDependencyBuilder.Instance.CharacterIndex(i), CombatDependencyBuilder.Instance.CharacterLevel(i)),
        .. from i in Enumerable.Range(0, CombatDependencyBuilder.Instance.StationaryCount)
           select StationaryCombatantRenderingDataFacade.Instance.GetModel(CombatDependencyBuilder.Instance.StationaryIndex(i)),
    ]);

    public static IEnumerable<string> RoomsBundleListFromFortressLayout() =>
        Known(RoomPlacementRegister.Instance.Select(room => Rooms.GetTemplateFileName(room.DataSetTableIndex)));

    /// <summary>The rooms that the player could place.</summary>
    public static IEnumerable<string> RoomsBundlesFromLocalPlayerCards() => Known(
        from card in LocalPlayer.LocalProfile.PlayerCards
        where card.CardType == CardType.Room
        let row = Rooms.GetTableIndex(card.TargetId)
        where row >= 0
        select Rooms.GetTemplateFileName(row));

    /// <summary>The outer walls and the flags of an owner. The levels are -1 where there is none.</summary>
    public static IEnumerable<string> SkinAndLeagueProps(int leagueLevel, int playerLevel)
    {
        if (leagueLevel == -1 || playerLevel == -1) return [];
        var levels = Enumerable.Range(0, (int)ShapeType.NumShapeTypes)
            .Select(shape => FortressRenderingProgressionDataFacade.Instance.GetFortressShapeLevel(playerLevel, (ShapeType)shape))
            .ToArray();
        return
        [
            $"props_league_{Math.Max(1, leagueLevel)}",
            .. Enumerable.Range(levels.Min(), levels.Max() - levels.Min() + 1).Select(level => $"props_skinning_level{level + 1}"),
        ];
    }

    /// <summary>A hero, or a room with its guards.</summary>
    public static IEnumerable<string> CardBundles3DUI(Card card)
    {
        if (card.CardType == CardType.Hero) return Known([ModelOf(CharacterSimDataFacade.Instance.IndexFromID(card.TargetId), card.Level)]);
        if (card.CardType != CardType.Room || Rooms.GetTableIndex(card.TargetId) is not (>= 0 and var row)) return [];
        return Known(
        [
            Rooms.GetTemplateFileName(row),
            .. from i in Enumerable.Range(0, Rooms.GetTroopCount(row))
               select ModelOf(CharacterSimDataFacade.Instance.IndexFromID(Rooms.GetTroopCombatant(row, i)), card.Level),
        ]);
    }

    /// <summary>A character can look different at higher levels.</summary>
    static string ModelOf(int character, int level)
    {
        if (character < 0) return "";
        var looks = CharacterRenderingDataFacade.Instance;
        var (model, step) = (looks.GetModel(character), looks.GetVisualUpgradeLevelFrom(character, level));
        return step >= 0 && CreateVisualUpgradeName(model, step) is var upgraded && BundleOf(upgraded) is not null
            ? upgraded
            : model;
    }

    static IEnumerable<string> Known(IEnumerable<string> models) =>
        models.Select(BundleOf).OfType<string>().Distinct();

    /// <summary>Pictures can have the same bare name.</summary>
    static string? BundleOf(string model) => Config.FindContainingBundle($"world/{model}.model");
}
