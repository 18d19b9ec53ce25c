/*
 * Checks what a spent ad action does: a vault opens sooner, and a hurt hero is healed sooner. Both
 * tests sign in, act through Watch, which returns true for a refusal, and then read the client's
 * LocalPlayer profile to see the effect arrive there. The vault test also covers the limit of
 * three plays and its renewal a day later.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

public class PlayTests : HouseTest
{
    [Fact]
    public void ThreePlaysADayBringAVaultNearer()
    {
        SignIn();
        var vault = LocalPlayer.LocalProfile.Vaults.First(vault => vault.State == VaultState.Unlocking);
        // Kept from before the first play, so that each step is measured from the start: after the
        // second play 7,200,000 must be gone.
        var locked = vault.ExpirationTimestamp;
        for (var play = 1; play <= 3; play++)
        {
            Assert.False(Watch(vault.Id));
            Assert.Equal(locked - play * 3_600_000, Vault().ExpirationTimestamp);
            AssertInStep();
        }
        Assert.True(Watch(vault.Id));
        Assert.Equal(locked - 3 * 3_600_000, Vault().ExpirationTimestamp);

        PassTime(TimeSpan.FromDays(1));
        Restart();
        SignIn();
        Assert.Equal(3, LocalPlayer.LocalProfile.PlaysFor(AdActions.vaultSpeedUp)!.Remaining);

        // Looked up again by id at each call, so the check doesn't depend on the profile keeping
        // the same vault object.
        Vault Vault() => LocalPlayer.LocalProfile.Vaults.First(other => other.Id == vault.Id);
    }

    [Fact]
    public void AHeroRestsShorterAfterAPlay()
    {
        SignIn();
        const int marda = 71001;
        var now = BackendManager.UtcNowServerAdjustedTs;
        House.Profile!.KingdomMap!.CardHealth = [new() { CardId = marda, Health = 1, LastUpdateTs = now }];
        // The wound was written on the service's side; the sync has to bring it to LocalPlayer
        // before the end of the healing is read.
        Ask(Backend.SyncCompleteProfile("test"));
        var hero = LocalPlayer.LocalProfile.GetPlayerCard(marda)!;
        var before = KingdomsCoreHelper.GetHeroHealth(hero).EndTime;
        Assert.False(Watch($"{marda}", AdActions.healthSpeedUp));
        Assert.Equal(before.AddMinutes(-15), KingdomsCoreHelper.GetHeroHealth(hero).EndTime);
        // Only 71001 has an entry in CardHealth, so a play for 71002 is refused.
        Assert.True(Watch("71002", AdActions.healthSpeedUp));
    }

    /// <returns>Whether the service has refused the reward.</returns>
    bool Watch(string target, AdActions action = AdActions.vaultSpeedUp)
    {
        return Ask(Spend()).HasErrors;

        async Task<BaseResponseData> Spend()
        {
            var state = (await Backend.SpendAdAction(action.ToString(), target)).BaseResponse;
            // A refusal is an expected result here, which the caller reads from HasErrors.
            state.ErrorsHandled = true;
            return state;
        }
    }
}
