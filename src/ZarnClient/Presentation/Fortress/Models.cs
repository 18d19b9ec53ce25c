using Engine;
using ZarnCore;

namespace ZarnClient;

/// <summary>Finds the template of a model, which can have a different one for each upgrade.</summary>
public static class Models
{
    /// <summary>A hero in the clothes of his level. Whoever isn't there yet comes in his first ones.</summary>
    public static SceneObject? OfHero(int cardId)
    {
        var hero = LocalPlayer.LocalProfile.GetPlayerCard(cardId) ?? new() { CardId = cardId };
        return Templates.Find(At(Tables.Characters[hero.TargetId].Look, Math.Max(1, hero.Level)));
    }

    public static string At(CharacterLookRow look, int level) => At(look.Model, look.UpgradeAt(level));
    public static string At(ObjectLookRow look, int level) => At(look.Model, look.UpgradeAt(level));

    /// <summary>Rooms of a kind may be furnished in several ways, which they take in turn.</summary>
    /// <param name="before">How many of the kind the hold has already.</param>
    public static string OfRoom(string model, int before)
    {
        var ways = 1;
        while (Templates.Exists($"{model}~{ways}")) ways++;
        return before % ways is > 0 and var way ? $"{model}~{way}" : model;
    }

    static string At(string model, int step) =>
        step >= 0
        && model.Length > 0
        && AssetsLoadListBuilder.CreateVisualUpgradeName(model, step) is var upgraded
        && Templates.Exists(upgraded)
            ? upgraded
            : model;
}
