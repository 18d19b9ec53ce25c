namespace ZarnCore.Backend.Model;

public sealed partial class PlayBoostInfo
{
    /// <summary>The slots know their cards; new slots have to learn them.</summary>
    public bool DidInit { get; private set; }

    /// <summary>The player's level opens the first slot.</summary>
    public bool IsUnlocked { get; private set; }

    public void Init(PlayerProfile profile)
    {
        if (DidInit) return;
        DidInit = true;
        IsUnlocked = GameTuningDataFacade.Instance.GetIntArrayValue("playBoostUnlockLevels") is [var first, ..] && profile.Level >= first;
        foreach (var slot in Slots) slot?.Init(profile);
    }
}

public sealed partial class PlayBoostSlot
{
    /// <summary>The boost's spell at the level that the player's level gives it; none until <see cref="Init"/>, or for an unknown boost.</summary>
    public Card? Card { get; private set; }

    public void Init(PlayerProfile profile)
    {
        var boosts = PlayBoostsDataFacade.Instance;
        if (boosts.GetIndex(BoostId) is not (>= 0 and var row)) return;
        var card = new Card { CardId = boosts.GetCardId(row), Count = 1 };
        var commonLevel = CombatUtilities.ConvertPlayerToCommonCardLevel(profile.Level, "playBoostCommonLevelRequirements");
        card.Level = CombatUtilities.LevelConversion(commonLevel, CardRarity.Common, card.Rarity);
        Card = card;
    }
}
