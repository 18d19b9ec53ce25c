using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Names the bundles with the models that a hold, a battle or a card shows.</summary>
public static class AssetsLoadListBuilder
{
    static AssetBundleBuildConfig Config => AssetBundleLoader.Instance.Config;

    public static string CreateVisualUpgradeName(string name, int level) => $"{name}_upgrade{level + 1}";

    /// <summary>Everybody and everything that the current hold and battle can bring into being.</summary>
    public static IEnumerable<string> TroopBundleListFromDependencies() => Known(
    [
        .. from i in Enumerable.Range(0, CombatDependencyBuilder.Instance!.CharacterCount)
           select ModelOf(CombatDependencyBuilder.Instance.Character(i), CombatDependencyBuilder.Instance.CharacterLevel(i)),
        .. from i in Enumerable.Range(0, CombatDependencyBuilder.Instance.StationaryCount)
           select CombatDependencyBuilder.Instance.Stationary(i).Look.Model,
    ]);

    public static IEnumerable<string> RoomsBundleListFromFortressLayout() =>
        Known(RoomPlacementRegister.Instance.Select(room => room.Rules.Template));

    /// <summary>The rooms that the player could place.</summary>
    public static IEnumerable<string> RoomsBundlesFromLocalPlayerCards() => Known(
        from card in LocalPlayer.LocalProfile.PlayerCards
        where card.CardType == CardType.Room
        let room = Tables.Rooms.Find(card.TargetId)
        where room is not null
        select room.Template);

    /// <summary>The outer walls and the flags of an owner. The levels are -1 where there is none.</summary>
    public static IEnumerable<string> SkinAndLeagueProps(int leagueLevel, int playerLevel)
    {
        if (leagueLevel == -1 || playerLevel == -1) return [];
        var shapes = Tables.HoldLooks[playerLevel].Shapes;
        return
        [
            $"props_league_{Math.Max(1, leagueLevel)}",
            .. Enumerable.Range(shapes.Min(), shapes.Max() - shapes.Min() + 1).Select(shape => $"props_skinning_level{shape + 1}"),
        ];
    }

    /// <summary>A hero, or a room with its guards.</summary>
    public static IEnumerable<string> CardBundles3DUI(Card card)
    {
        if (card.CardType == CardType.Hero) return Known([ModelOf(Tables.Characters.Find(card.TargetId), card.Level)]);
        if (card.CardType != CardType.Room || Tables.Rooms.Find(card.TargetId) is not { } room) return [];
        return Known([room.Template, .. room.GuardIds.Select(guard => ModelOf(Tables.Characters.Find(guard), card.Level))]);
    }

    /// <summary>A character can look different at higher levels.</summary>
    static string ModelOf(CharacterRow? character, int level)
    {
        if (character is null) return "";
        var (model, step) = (character.Look.Model, character.Look.UpgradeAt(level));
        return step >= 0 && CreateVisualUpgradeName(model, step) is var upgraded && BundleOf(upgraded) is not null
            ? upgraded
            : model;
    }

    static IEnumerable<string> Known(IEnumerable<string> models) =>
        models.Select(BundleOf).OfType<string>().Distinct();

    /// <summary>Pictures can have the same bare name.</summary>
    static string? BundleOf(string model) => Config.FindContainingBundle($"world/{model}.model");
}
