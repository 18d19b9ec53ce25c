/*
 * Counts down to the moment a broken building stands again and sells the rest of the wait for
 * stone. Init takes hex, building and end time from the map data; OnUpdate then derives the
 * remaining time and the price from the server-adjusted clock until it closes the window. The
 * repair button sends the price last shown, and a successful repair asks for the hex's map data
 * again.
 */
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>
/// One of the player's buildings that raiders have broken: how long until it stands again, and what it costs to have it at once. The window
/// closes itself when there is nothing left to wait for.
/// </summary>
public sealed class KingdomCardQuery : KingdomWindow
{
    public required CardPicture kingdomCard;
    public required FluidText cardNameText, repairTimeText;
    public required UpgradeButton repairButton;

    Int2 hex;
    int cost;
    DateTime standsAgain;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    public void Init(MapHexData hexData)
    {
        hex = HexGrid.HexOf(hexData.Id);
        standsAgain = BackendManager.ServerTimestampToDateTime(Tuning.Kingdom.StandsAgainTs(hexData.LastDefeatedTs));
        kingdomCard.Show(hexData.Building!.CardId);
        cardNameText.Text = CardLooks.NameOf(hexData.Building.CardId);
        // Fills in time and price at once instead of a frame later; if the time is already up,
        // this closes the window.
        OnUpdate();
    }

    protected override void InitViews()
    {
        base.InitViews();
        (repairButton.Title, repairButton.SpriteNumber) =
            ("$TEXT_KINGDOMS_REPAIR_NOW", SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Stone));
        repairButton.Clicked.Add(RepairKingdomCard);
    }

    protected override void OnUpdate()
    {
        var left = standsAgain - BackendManager.UtcNowServerAdjusted;
        if (left <= TimeSpan.Zero)
        {
            Close();
            return;
        }
        repairTimeText.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$TEXT_KINGDOMS_REPAIR", Utility.FormatTimerText(left, animating: true));
        // The price follows the remaining time, so it is worked out anew on each update. The field
        // keeps it for RepairKingdomCard, which sends it as the expected cost.
        cost = KingdomTuning.StoneToRebuild(left);
        repairButton.SetPrice(cost, RewardType.Stone, isFree: cost == 0);
    }

    async void RepairKingdomCard()
    {
        var answer = await House.WhileHandsAreTied(service =>
            service.RepairKingdomCard(hex.x, hex.y, Player.CalculateExpectedCosts(RewardType.Stone, cost)));
        // On a refused answer the window stays open and the countdown goes on.
        if (!House.Agrees(answer)) return;
        AudioManager.Instance?.PlayUIAudio(UIAudioClipID.BuildModePlaceRoom);
        // The same hex is given as both corners, so just this one is asked for.
        RequestMapData.SendMessage(hex.x, hex.y, hex.x, hex.y);
        Close();
    }
}
