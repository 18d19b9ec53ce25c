using Engine;
using Engine.Input;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Heals a tired hero for crowns, or with a play.</summary>
public sealed class HealHeroButton : UpgradeButton
{
    /// <summary>Shown while a play heals him instead.</summary>
    public required SceneObject playSign;

    Card? hero;

    /// <summary>Beginners heal for free.</summary>
    static bool IsFree => LocalPlayer.LocalProfile.Level <= Tuning.Kingdom.HeroHealFreeUntilLevel;

    /// <summary>Puts the price of healing on any button.</summary>
    public static void ShowPrice(UpgradeButton button, int crowns)
    {
        button.SpriteNumber = SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Crowns);
        button.SetPrice(crowns, RewardType.Crowns, IsFree);
    }

    public void SetData(Card hero, KingdomsCoreHelper.CardHealthRegenerationInfo health)
    {
        this.hero = hero;
        ShowPrice(this, health.CrownsForFullHeal);
        if (IsFree) goldCost.Text = "$FREE_PURCHASE";
        playSign.SetActive(CanWatchPlay);
    }

    static bool CanWatchPlay => !IsFree && WatchAdDialog.CanShowAdToHealHero;

    /// <summary>Whoever can watch a play instead is asked first, even if he has too few crowns.</summary>
    public override void OnPointerClick(PointerEvent pointer)
    {
        if (CanWatchPlay) WatchAdDialog.Open(hero!);
        else base.OnPointerClick(pointer);
    }

    protected override void OnWake() => Clicked.Add(() => BattleScreenGlobal.HealSelectedHero.SendMessage(hero!));
}
