namespace ZarnCore.Backend.Model;

public sealed partial class PlayBoostInfo
{
    /// <summary>In this lesson the player gets his first boost for nothing.</summary>
    public const string Lesson = "boost_purchase";

    int playerLevel;

    public bool IsUnlocked => Tuning.Game.PlayBoostUnlockLevels is [var first, ..] && playerLevel >= first;

    /// <summary>The boosts' strength depends on the profile's level, which is read each time.</summary>
    public void Init(PlayerProfile profile)
    {
        playerLevel = profile.Level;
        foreach (var slot in Slots) slot?.Init(profile);
    }
}

public sealed partial class PlayBoostSlot
{
    int playerLevel;

    /// <summary>The boost's spell at the level that depends on the player's level; null for an unknown boost.</summary>
    public Card? Card
    {
        get
        {
            if (Tables.Boosts.Find(BoostId) is not { } boost) return null;
            var card = new Card { CardId = boost.CardId, Count = 1 };
            var commonLevel = CombatUtilities.ConvertPlayerToCommonCardLevel(playerLevel, Tuning.Game.PlayBoostCommonLevelRequirements);
            card.Level = CombatUtilities.LevelConversion(commonLevel, CardRarity.Common, card.Rarity);
            return card;
        }
    }

    public void Init(PlayerProfile profile) => playerLevel = profile.Level;
}
