using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A product with its contents, price and remaining time.</summary>
public sealed class DisplayProduct : Component
{
    public required FluidText nameText, descriptionText, costText, bonusText;
    public required SceneObject tag;

    /// <summary>A few words that lie across the picture.</summary>
    public required SceneObject banner;

    /// <summary>What the product is good for. Only large offers have room for it.</summary>
    public FluidText? saleText;

    public required FluidButton button;
    public required ButtonLook look;
    public required ProductContents contents;

    /// <summary>Behind the name. Goods on a shelf have none.</summary>
    public FluidImage? band;

    /// <summary>How long the offer still lasts. What stands on a shelf is there for longer.</summary>
    public SceneObject? timer;

    public FluidText? timerText;

    /// <summary>The colour of the button with the price.</summary>
    public string buttonColor = "blue";

    /// <summary>A ring around what the player needs just now.</summary>
    public SceneObject? highlight;

    /// <summary>The part of their size that the contents keep when something stands below them.</summary>
    public float shareBesideNote = 1;

    /// <summary>What a large offer shows beside its contents. In small ones the time and the sign share the name's line.</summary>
    public OfferStage? stage;

    /// <summary>The name gives way to the remaining time and to the sign in the corner.</summary>
    const float Margin = 16, BesideTimer = 112, BesideTag = 140;

    /// <summary>What stays longer needs no clock.</summary>
    static readonly TimeSpan Soon = TimeSpan.FromDays(60);

    int shownSeconds = -1;
    Color colour;

    public Product? Product { get; private set; }

    TimeSpan TimeLeft =>
        BackendManager.ServerTimestampToDateTime(IsFreeVault ? FreeVaults.NextTimestamp : Product!.ExpirationTs)
        - BackendManager.UtcNowServerAdjusted;

    bool IsFreeVault => Product?.RewardType == RewardType.FreeVault;

    public void SetData(Product product, Color color)
    {
        Product = product;
        (colour, shownSeconds) = (color, -1);
        band?.Color = color;
        button.SceneObject.Name = "buy-" + product.ProductId;
        nameText.Text = product.Name ?? "";
        contents.SetData(IsFreeVault ? FreeVaults.Picture : product.Rewards ?? [], OwnPictureOf(product));
        descriptionText.Text = IsFreeVault ? product.Description! : Note(product);
        contents.Transform.LocalScale = new(descriptionText.Text == "" ? 1 : shareBesideNote);
        saleText?.Text = DescriptionOf(product);
        banner.Text.Text = product.BannerText ?? "";
        banner.SetActive(product.BannerText is not null);
        var isLocked = IsFreeVault && product.Value == 0;
        costText.Text = isLocked ? "$VAULT_STATE_LOCKED_TIME" : StoreManagerComponent.GetSoftCurrencyDisplayPrice(product);
        look.Faces = Ui.Faces(isLocked ? "night" : IsFreeVault || StoreManagerComponent.IsFreeGift(product) ? "amber" : buttonColor);
        tag.SetActive(product.Value > 0 && !IsFreeVault);
        bonusText.Text = StringTableComponent.Instance!.LocalizeFormat("$BONUS_VALUE", product.Value);
        var expires = StoreManagerComponent.DoesProductExpire(product) && TimeLeft < Soon;
        timer?.SetActive(product.Category == SpecialOffers.CategoryId && expires);
        stage?.SetData(product);
        if (stage is not null || timer is null) return;
        var name = nameText.RectTransform;
        name.OffsetMin = name.OffsetMin with { X = timer.ActiveSelf ? BesideTimer : Margin };
        name.OffsetMax = name.OffsetMax with { X = tag.ActiveSelf && timer.ActiveSelf ? -BesideTag : -Margin };
    }

    /// <summary>The designer's own description, or else what can be said about everything of that kind.</summary>
    public static string DescriptionOf(Product product) =>
        product.Description ?? Tables.ProductLooks.Find("", product.RewardType)?.Name ?? "";

    /// <summary>What stands below the name.</summary>
    static string Note(Product product)
    {
        var texts = StringTableComponent.Instance!;
        var left = product.PurchasesAllowed > 1
            ? texts.LocalizeFormat("$SPECIAL_OFFER_COUNT", product.PurchasesAllowed - product.PurchaseCount, product.PurchasesAllowed)
            : null;
        return product.Tip is { } tip ? string.Join(" · ", ((string?[])[texts.Localize(tip), left]).OfType<string>())
            : left
            ?? (product.Rewards is [var first, ..] && RewardLooks.IsVault(first) ? $"$LEAGUE_FULL_{LocalPlayer.LocalProfile.LeagueLevel}"
                : product.IsSubscription ? "$TEXT_VAULT_SUBSCRIPTION_INFO"
                : "");
    }

    /// <summary>Some products have a picture that isn't simply that of their first content.</summary>
    public static Sprite? OwnPictureOf(Product product)
    {
        var row = Tables.ProductLooks.Find(product.ProductId!, RewardType.None);
        return row is null ? null : Sprites.Find("art/" + row.Icon);
    }

    protected override void OnWake() => button.Clicked.Add(() =>
    {
        if (IsFreeVault) FreeVaults.Open(RectTransform);
        else if (StoreManagerComponent.IsFreeGift(Product!)) PurchaseConfirmationDialog.Buy(Product!);
        else
        {
            TelemetryUIInteraction.SendMessage("Tap", "Shop", Product!.Name ?? "", "Modal");
            PurchaseConfirmationDialog.Ask(Product!);
        }
    });

    protected override void OnUpdate()
    {
        if (IsFreeVault && Product!.Value == 0) CountDown();
        costText.Color = Ui.PriceColor(StoreManagerComponent.CanPay(Product!));
        if (timer is not { ActiveSelf: true }) return;
        var left = TimeLeft;
        if ((int)left.TotalSeconds == shownSeconds) return;
        shownSeconds = (int)left.TotalSeconds;
        timerText!.Text = stage is null ? EventTimerView.Short(left) : Utility.FormatTimerText(left, animating: true);
    }

    /// <summary>Shows the time until the next free vault, and then the vault.</summary>
    void CountDown()
    {
        var left = TimeLeft;
        if (left <= TimeSpan.Zero) SetData(FreeVaults.ToProduct(), colour);
        else descriptionText.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$FREE_VAULT_COUNTDOWN", Utility.FormatTimerText(left, animating: true));
    }
}

/// <summary>Shows the contents of a product side by side.</summary>
public sealed class ProductContents : Component
{
    public required FluidViewPool<ProductContent> pool;

    /// <param name="firstPicture">Replaces that of the first reward.</param>
    public void SetData(IReadOnlyList<Reward> rewards, Sprite? firstPicture = null)
    {
        pool.ReleaseAll();
        for (var i = 0; i < rewards.Count; i++) pool.Acquire(Transform).SetData(rewards[i], isFirst: i == 0);
        if (firstPicture is not null) pool.Allocated[0].SetPicture(firstPicture);
    }
}

public sealed class ProductContent : Component
{
    /// <summary>Vaults have no number, so their picture can be larger.</summary>
    const float VaultSize = 1.25f;

    public required SceneObject picturePlace, cardPlace;
    public required FluidImage picture;
    public required CardPicture card;
    public required FluidText count;

    /// <summary>Stands between contents side by side.</summary>
    public SceneObject? plus;

    /// <summary>Only contents that stand one below the other have room for their names.</summary>
    public FluidText? nameText;

    public void SetData(Reward reward, bool isFirst)
    {
        var isCard = reward.Type == RewardType.Card;
        plus?.SetActive(!isFirst);
        nameText?.Text = RewardLooks.NameOf(reward);
        cardPlace.SetActive(isCard);
        picturePlace.SetActive(!isCard);
        if (isCard) card.Show(reward.TypeId);
        else if (RewardLooks.PictureOf(reward) is { } sign) SetPicture(sign);
        var isVault = RewardLooks.IsVault(reward);
        picture.Transform.LocalScale = new(isVault ? VaultSize : 1);
        count.SceneObject.SetActive(!isVault);
        count.Text = RewardLooks.CountOf(reward);
    }

    public void SetPicture(Sprite sprite)
    {
        picture.Sprite = sprite;
        var place = picturePlace.Get<LayoutElement>()!;
        place.Minimum = place.Minimum with { X = place.Minimum.Y * Math.Max(1, sprite.Size.X / sprite.Size.Y) };
    }
}
