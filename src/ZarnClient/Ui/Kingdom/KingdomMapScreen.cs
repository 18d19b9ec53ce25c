/*
 * Connects the kingdom map with the card inventory and the fortress, and sets which currencies are
 * visible each time it is shown. The back button first closes what lies open over the map and only
 * then leaves for the fortress.
 */
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>What lies over the kingdom map: the ways from there, and what the player owns.</summary>
public sealed class KingdomMapScreen : GameScreen
{
    public required FluidButton showInventory, home;
    public required TopLevelCurrencyWidget topLevelCurrency;
    public required KingdomsLogWidget log;

    protected override void InitViews()
    {
        showInventory.Clicked.Add(() => GameMenuEventShowKingdomMapInventoryScreen.SendMessage(true));
        home.Clicked.Add(KingdomsHUDWidget.TransitionToFortress);
        KingdomRaidPartySent.AddListener(this, ShowLastParty);
    }

    protected override void OnShowBegin()
    {
        // The news about open lands is shown only if no league change was, so the two do not
        // appear together.
        if (!LeaguePromotionWidget.ShowChange()) OpenLands.ShowNews();
        CameraEventEnableCamera.SendMessage(CameraBehaviorID.Kingdoms, false, false);
        var (player, purse) = (LocalPlayer.LocalProfile, topLevelCurrency.CurrencyResources);
        purse.SetCurrencyVisibility(CurrencyType.PEP, player.PEPUnlocked);
        purse.SetCurrencyVisibility(CurrencyType.Stone, player.StoneUnlocked);
        purse.SetCurrencyVisibility(CurrencyType.Crystals, player.CrystalsUnlocked);
        base.OnShowBegin();
    }

    protected override bool OnBackButtonPressed()
    {
        // Each call closes the first thing that is open and stops there; the fortress comes only
        // when all three had nothing to close. A missing map counts as nothing to close.
        if (!topLevelCurrency.HideQueryWidget() && !log.Close() && KingdomMapHelper.KingdomMap?.CloseHexInfo() != true)
            KingdomsHUDWidget.TransitionToFortress();
        return true;
    }

    void ShowLastParty()
    {
        // The listener is set up once in InitViews, so the message can arrive while the screen is
        // not running. A null or empty list of parties opens nothing.
        if (IsRunning && LocalPlayer.LocalProfile.KingdomMap?.RaidParties is [.., var last])
            Menu.Open<KingdomObjectQuery>().SetPlayerProfileParty(last);
    }
}
