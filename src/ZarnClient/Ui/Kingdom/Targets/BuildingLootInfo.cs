/*
 * Lists what a raid may win, as pooled entries beside the next vault. InitFortress or InitOutpost
 * clears the old entries and adds the currencies; HandleResponse adds medals and season points
 * from the forecast without clearing. Currencies are filtered and capped in one Add, which passes
 * them on to the other as text; that one makes the panel visible and sizes it. With nothing to
 * win, the panel therefore stays hidden.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>What a raid on a target can bring.</summary>
public sealed class BuildingLootInfo : Component
{
    const float HeadHeight = 46, EntryHeight = 88;
    const int Columns = 2, VaultRows = 2;

    public required Transform lootGroup;

    /// <summary>Grows with the entries.</summary>
    public required LayoutElement room;

    public required FluidViewPool<LootInfo> lootInfoPool;

    public required SceneObject vaultGroup, vaultSlotsFull;

    /// <summary>Shows also the vaults of later victories.</summary>
    public required FluidButton vaultButton;

    public required FluidImage vaultImage;
    public required FluidText vaultTitleText;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    protected override void OnEnable() => vaultButton.Clicked.Add(this, () => Menu.Open<BattleRewardTimelineDialog>());

    public void InitFortress(PlayerProfile enemy)
    {
        Clear();
        if (!CoreUtilities.IsWorthARaid(Player, enemy.Level)) return;
        // Must come before the entries, because Add reads whether the vault group is active to
        // work out the height.
        ShowNextVault();
        foreach (var currency in CoreUtilities.RaidableCurrencies)
        {
            CoreUtilities.GetTotalRaidableCurrencyAmountBeforeLimits(Player, enemy, currency, out var amount, out _);
            Add(currency, amount);
        }
    }

    public void InitOutpost(Outpost outpost)
    {
        Clear();
        vaultGroup.SetActive(false);
        // A missing row for this type and level gives zero, which Add skips.
        var loot = Tables.OutpostLoot.Find(outpost.Type, outpost.Lvl);
        Add(CurrencyType.Gold, loot?.Gold ?? 0);
        Add(CurrencyType.Crystals, loot?.Crystals ?? 0);
    }

    public void HandleResponse(KingdomLocationQueryResponse forecast)
    {
        if (forecast.PotentialMedals is > 0 and var medals) Add("medals", $"+{medals}");
        if (forecast.PotentialVictoryPoints is > 0 and var points && Player.WorldGamesUnlocked) Add("season", $"+{points}");
    }

    public void Clear()
    {
        lootInfoPool.ReleaseAll();
        SceneObject.SetActive(false);
    }

    /// <summary>Only what fits into the player's storages is won.</summary>
    void Add(CurrencyType currency, int amount)
    {
        if (amount <= 0 || !IsUnlocked(currency)) return;
        // This local is the free storage and hides the field of the same name. With 500 to win and
        // 200 free, 200 is shown; with none free the entry says full, but only if there is any
        // capacity at all.
        var room = CoreUtilities.GetFreeCapacity(Player, currency);
        var isFull = room == 0 && CoreUtilities.CalculateFortressCapacity(Player, currency) > 0;
        Add(
            RewardLooks.IconOf((RewardType)currency)!,
            isFull ? "$HARVESTER_FULL" : Math.Min(room, amount).ToString("N0", StringTableComponent.CultureInfo), isFull);
    }

    void Add(string icon, string text, bool isFull = false)
    {
        SceneObject.SetActive(true);
        lootInfoPool.Acquire(lootGroup, view => view.SetData(icon, text, isFull));
        // Rounds up to whole rows: 3 entries give (3 + 1) / 2 = 2 rows and a height of 46 + 2 * 88
        // = 222. An active vault claims 2 rows even beside a single entry.
        var rows = Math.Max((lootInfoPool.NumAllocated + Columns - 1) / Columns, vaultGroup.ActiveSelf ? VaultRows : 1);
        room.Preferred = new(-1, HeadHeight + rows * EntryHeight);
    }

    void ShowNextVault()
    {
        // Without a sequence or a next vault, the tier is the default of a new object.
        var tier = (Player.RaidVaultSequence?.Next(Player.LeagueLevel) ?? new()).Tier;
        vaultGroup.SetActive(true);
        (vaultImage.Sprite, vaultTitleText.Text) = (VaultLooks.PictureOf(tier), $"$VAULT_NAME_{tier}");
        vaultSlotsFull.SetActive(!Player.HasRoomForVault);
    }

    static bool IsUnlocked(CurrencyType currency) => currency switch
    {
        CurrencyType.Crystals => Player.CrystalsUnlocked,
        CurrencyType.PEP => Player.PEPUnlocked,
        CurrencyType.Stone => Player.StoneUnlocked,
        _ => true,
    };
}

/// <summary>
/// One entry of the list; its colour tells whether the player's storage for it is full.
/// </summary>
public sealed class LootInfo : Component
{
    public required FluidImage lootIcon;
    public required FluidText lootAmount;
    public Color fullColor, defaultColor;

    public void SetData(string icon, string text, bool isFull)
    {
        lootIcon.Sprite = Sprites.Find("icons/" + icon);
        (lootAmount.Text, lootAmount.Color) = (text, isFull ? fullColor : defaultColor);
    }
}
