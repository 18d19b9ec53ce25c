using Engine;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Content.Gallery;

/// <summary>One vault, and what lies over the player's hold and over the map when all places for them are taken.</summary>
static class WaitingVaults
{
    [Template]
    public static SceneObject GalleryHomeVaults(Ui ui) =>
        ui.Group(ui.Cover("#5F8AA0"), Screens.Home.YourFortressScreen(ui)).With(new Resident(Waiting));
    [Template]
    public static SceneObject GalleryMapVaults(Ui ui) =>
        ui.Group(ui.Cover("#5F8AA0"), Screens.KingdomMapScreens.KingdomMapScreen(ui)).With(new Resident(Waiting));

    [Template]
    public static SceneObject GalleryVault(Ui ui)
    {
        var vault = new Vault { Type = VaultType.Raid, Tier = 4, PlayerLeagueLevel = 4 };
        var window = Screens.Vaults.VaultQueryWidget(ui)
            .With(new Shown<VaultQueryWidget>(query => query.SetData(vault, TimeSpan.FromHours(8), hideButtons: false)));
        return ui.Group(ui.Cover("#5F8AA0"), window).With(new Resident());
    }

    static void Waiting(PlayerProfile profile)
    {
        profile.ShieldedUntilTs = long.MaxValue / 100_000;
        profile.KingdomMap = new() { FortressInfo = new() { FortressLevel = 1, FortressHealth = 1_000_000 } };
        profile.Vaults =
        [
            // stands in no place, so that the others can only be opened for crowns
            new() { Slot = -1, State = VaultState.Unlocking },
            .. Enumerable.Range(0, profile.VaultSlotCount)
                .Select(slot => new Vault { Slot = slot, Tier = 2 + slot, UnlockDuration = 28_800 }),
        ];
        profile.Vaults[^1].State = VaultState.Unlocked;
        foreach (var vault in profile.Vaults) vault.Type = VaultType.Raid;
    }
}
