/*
 * Shows one piece of away news as a row with a picture, texts, an optional health bar and an
 * optional button. SetData fills the row and keeps the news; a press then runs the action of that
 * news and hands it this row. For harvests, that action comes back to Collect, which turns the row
 * into a note that the currency is stored.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

public sealed class AwayNewsItem : Component
{
    public required FluidImage picture, health;
    public required SceneObject healthBar;
    public required FluidText title, text, amount;
    public required FluidButton button;

    /// <summary>
    /// The space kept free below the title when a text stands there.
    /// </summary>
    const float TitleRoom = 50;

    AwayNews? news;

    public void SetData(AwayNews shown)
    {
        news = shown;
        picture.Sprite = shown.Picture;
        (title.Text, text.Text, amount.Text) = (shown.Title, shown.Text, shown.Amount);
        // Set in both cases, because a row from the pool can still have the look of earlier news.
        healthBar.SetActive(shown.Health is not null);
        health.FillAmount = shown.Health ?? 0;
        // a title without a text is centred
        title.RectTransform.OffsetMin = new(0, shown.Text.Length > 0 ? TitleRoom : -title.RectTransform.OffsetMax.Y);
        button.SceneObject.SetActive(shown.Pressed is not null);
        button.SetText(shown.Button);
    }

    /// <summary>Collects from the harvester, and shows how the currency flies to the display at the top.</summary>
    public void Collect(Harvester harvester, CurrencyType currency, int held)
    {
        // With a full store nothing is collected. The button stays, so the player can try again
        // after he has spent some.
        if (!ZarnCore.LocalPlayer.LocalProfile.CheckIsUnderCapacity(currency))
        {
            GameMenu.Instance!.QueueToast(DisplayHarvester.FullToastOf(currency), false);
            return;
        }
        DisplayHarvester.Collect(harvester.RoomId, () =>
        {
            TelemetryMineCollected.SendMessage(harvester, currency, held);
            // The callback can come after the row has gone. The telemetry is sent even then, but
            // the views must be left alone.
            if (!IsRunning) return;
            button.SceneObject.SetActive(false);
            (text.Text, amount.Text) = ("$WYWA_STORED", "");
            GameMenu.Instance!.GetLayout<OfflineActivityWidget>().currencyTray
                .Receive((RewardType)currency, new(button.RectTransform.ScreenRect.Center, 0));
        });
    }

    protected override void OnEnable() => button.Clicked.Add(this, OnPressed);

    void OnPressed() => news?.Pressed?.Invoke(this);
}
