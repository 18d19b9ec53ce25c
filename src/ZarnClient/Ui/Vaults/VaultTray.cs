/*
 * Keeps a row of pooled slots in step with the vaults in the player's profile. OnEnable acquires
 * the slots and subscribes to whatever can change them: profile updates, the availability of
 * rewarded ads and each slot's unlock timer. All of these end in RefreshVaults, which rewrites
 * every slot from the profile, so no change has to be tracked singly. The tooltip has its own
 * toggle, but a refresh closes it as soon as there is a vault.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The tray has updated its vaults.</summary>
public sealed class VaultsRefreshed : StaticBaseEvent<VaultsRefreshed>;

/// <summary>Shows a slot for each vault that the player can win in raids. If all are empty, explains how to get vaults.</summary>
public sealed class VaultTray : Component
{
    public required FluidViewPool<DisplayVault> displayVaultPool;
    public required Transform vaultSlotsContainer;

    public required SceneObject trayShine, tooltipWindow;
    public required FluidButton tooltipButton, closeTooltipButton, pvpButton;

    /// <summary>
    /// The initial value goes straight to the backing field, so the setter doesn't touch the pool
    /// during construction.
    /// </summary>
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            foreach (var slot in displayVaultPool.Allocated) slot.Interactable = value;
        }
    } = true;

    /// <summary>
    /// Counts from 0, while the names in the scene begin with vault-1.
    /// </summary>
    [Offered]
    public DisplayVault GetDisplayVaultSlot(int slot) => displayVaultPool.Allocated[slot];

    public void RefreshVaults(PlayerProfile player)
    {
        var slots = displayVaultPool.Allocated;
        for (var i = 0; i < slots.Count; i++)
        {
            var vault = player.Vaults.Find(vault => vault.Type == VaultType.Raid && vault.Slot == i);
            // Falls evenly from 1 at the first slot to 0 at the last: four slots get 1, 0.67, 0.33
            // and 0. Math.Max keeps a single slot from dividing 0 by 0, so it gets 1.
            slots[i].SetData(vault, 1 - i / (float)Math.Max(1, slots.Count - 1));
            // Applied after SetData, and only to filled slots; empty ones keep what SetData gave
            // them.
            if (vault is not null) slots[i].Interactable = Interactable;
        }
        // the next place to fill is the clearest
        var next = slots.FirstOrDefault(slot => slot.Vault is null);
        // If all slots are filled, next is null and every place gets 0.3.
        foreach (var slot in slots) slot.emptyPlace.Image.Color = Color.White.WithAlpha(slot == next ? 1 : 0.3f);
        var isEmpty = slots.All(slot => slot.Vault is null);
        trayShine.SetActive(isEmpty && Interactable);
        if (!isEmpty) tooltipWindow.SetActive(false);
        // Sent last, so that listeners find the slots already updated.
        VaultsRefreshed.SendMessage();
    }

    /// <summary>Returns false if there is nothing to hide.</summary>
    public bool HideTooltip()
    {
        // Read before hiding, since afterwards it would be false in any case.
        var isShown = tooltipWindow.ActiveSelf;
        tooltipWindow.SetActive(false);
        return isShown;
    }

    /// <summary>For somebody who wants to open a vault: one that is ready, or else the next one.</summary>
    public void PressFirst() =>
        displayVaultPool.Allocated.Where(slot => slot.Vault is not null)
            .MinBy(slot => VaultLooks.CalcRemainingLockTime(slot.Vault!))
            ?.Press();

    protected override void OnEnable()
    {
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerProfileUpdated);
        RewardedAdAvailabilityChanged.AddListener(this, _ => RefreshVaults(LocalPlayer.LocalProfile));
        // The button toggles, so a double click would otherwise open the tooltip and close it
        // again.
        tooltipButton.TakesDoubleClickAsOne = true;
        tooltipButton.Clicked.Add(this, ToggleTooltipWindow);
        closeTooltipButton.Clicked.Add(this, ToggleTooltipWindow);
        pvpButton.Clicked.Add(this, OnPVPButtonClicked);
        tooltipWindow.SetActive(false);
        // The number of slots is read only here. If it grows while the tray is enabled,
        // RefreshVaults still fills just the acquired ones.
        for (var i = 0; i < LocalPlayer.LocalProfile.VaultSlotCount; i++)
        {
            var added = displayVaultPool.Acquire(vaultSlotsContainer, slot =>
                slot.OnUnlockTimerComplete = () => RefreshVaults(LocalPlayer.LocalProfile));
            added.SceneObject.Name = $"vault-{i + 1}";
        }
        // The new slots have no data until this call.
        RefreshVaults(LocalPlayer.LocalProfile);
    }

    /// <summary>
    /// Each OnEnable acquires a full set of slots, so they would add up without this.
    /// </summary>
    protected override void OnDisable() => displayVaultPool.Reset();

    void OnPlayerProfileUpdated(PlayerProfileUpdated update) => RefreshVaults(update.Current);

    void ToggleTooltipWindow()
    {
        // Evaluated at each toggle, as the player's level may have risen since. The required level
        // itself is enough.
        var from = Tuning.Unlocks.Raids;
        var canRaid = LocalPlayer.LocalProfile.Level >= from;
        pvpButton.Interactable = canRaid;
        pvpButton.SetText(canRaid ? "$BTN_RAID" : StringTableComponent.Instance!.LocalizeFormat("$FORTRESS_UNLOCK", from));
        tooltipWindow.SetActive(!tooltipWindow.ActiveSelf);
    }

    void OnPVPButtonClicked()
    {
        tooltipWindow.SetActive(false);
        LoadBattleHUBScreen.GoToRaids();
    }
}
