using Engine;
using ZarnCore.Backend.Model;
using static ZarnClient.UI.CTATypeCollection;

namespace ZarnClient.UI;

/// <summary>A small marker on something that should get the player's attention.</summary>
public abstract class CTADisplayBase : Component
{
    public abstract CTAKey CTAKey { get; }

    public abstract void RefreshIndicators();

    public void Clear(int flags) => CTAComponent.Instance?.Clear(CTAKey, flags);

    protected int Flags => CTAComponent.Instance?.Get(CTAKey) ?? 0;
    protected bool Has(CTATypeCollection any) => (Flags & (int)any) != 0;

    protected override void OnEnable()
    {
        CTAKeyFlagsChangedEvent.AddListener(this, OnFlagsChanged);
        RefreshIndicators();
    }

    void OnFlagsChanged(CTAKey key)
    {
        if (key == CTAKey) RefreshIndicators();
    }
}

/// <summary>The markers on the collection's button and tabs: red for new cards, green for cards that can be upgraded.</summary>
public sealed class CTADisplayCollectionsButton : CTADisplayBase
{
    public required CTACategory category;
    public required CTAIdentifierCollectionsButton identifier;
    public required SceneObject news, upgradable;

    public override CTAKey CTAKey => new(category, (int)identifier);

    public override void RefreshIndicators()
    {
        news.SetActive(Has(NewUnseen | NewlyUpgradable));
        upgradable.SetActive(!news.ActiveSelf && Has(Upgradable));
    }
}

/// <summary>The markers on a card of the collection. The card counts as seen once it is high enough on the screen.</summary>
public sealed class CTADisplayCollectionsCard : CTADisplayBase
{
    const float SeenHeight = 120;

    public required SceneObject news;

    CTAKey key = new(CTACategory.Invalid);
    bool wasSeen;

    public override CTAKey CTAKey => key;

    public void SetData(Card card)
    {
        if (key == CTAHelperCards.CreateKey(card)) return;
        key = CTAHelperCards.CreateKey(card);
        wasSeen = HasNothingNew;
        if (IsRunning) RefreshIndicators();
    }

    bool HasNothingNew => !Has(NewUnseen | NewlyUpgradable);

    public override void RefreshIndicators() => news.SetActive(Has(NewUnseen | NewUntouched));

    protected override void OnEnable()
    {
        base.OnEnable();
        wasSeen = HasNothingNew;
    }

    protected override void OnUpdate() => wasSeen |= Transform.Position.Y >= SeenHeight;

    protected override void OnDisable()
    {
        base.OnDisable();
        if (wasSeen && key.Category != CTACategory.Invalid) CTAHelperCards.Instance?.CardSeen(key);
    }
}

/// <summary>A marker that is shown while any of several flags is set.</summary>
public sealed class CTADisplayCategory : CTADisplayBase
{
    public required CTACategory category;
    public required int flags;
    public required SceneObject sign;

    public override CTAKey CTAKey => new(category);

    public override void RefreshIndicators() => sign.SetActive((Flags & flags) != 0);
}

/// <summary>The marker on the way to the battle hub.</summary>
public sealed class CTADisplayBattleHubRootButton : CTADisplayBase
{
    public required SceneObject sign;

    public override CTAKey CTAKey => new(CTACategory.BattleHubRootButton);

    public override void RefreshIndicators() => sign.SetActive(Flags != 0 || CTAHelperBattle.HasNewChapter);
}

/// <summary>A marker on each slot that a boost could fill.</summary>
public sealed class CTADisplayPlayBoostSlotGroup : CTADisplayBase
{
    public required SceneObject[] signs;

    public override CTAKey CTAKey => new(CTACategory.PlayBoostSlotGroup);

    public override void RefreshIndicators()
    {
        for (var slot = 0; slot < signs.Length; slot++) signs[slot].SetActive((Flags & (1 << slot)) != 0);
    }
}

/// <summary>The markers on a chapter of the campaign: something new there or a vault that waits, or else rewards to be won today.</summary>
public sealed class CTADisplayBattleHubButton : CTADisplayBase
{
    public required SceneObject news, rewards;

    int chapterId;
    bool isLocked = true;

    public override CTAKey CTAKey => new(CTACategory.BattleHubCampaignChapterButton, chapterId);

    public void SetData(int chapter, bool locked)
    {
        (chapterId, isLocked) = (chapter, locked);
        RefreshIndicators();
    }

    public override void RefreshIndicators()
    {
        var wasVisited = CTAComponent.Instance?.Get(new(CTACategory.BattleHubRootButtonCampaigns, chapterId)) is not (null or 0);
        var vaults = (int)(CTATypeBattle.UnopenedCampaignChapterVaults | CTATypeBattle.UnopenedCampaignLevelVaults);
        news.SetActive(!isLocked && (!wasVisited || (Flags & vaults) != 0));
        rewards.SetActive(!isLocked && !news.ActiveSelf && (Flags & (int)CTATypeBattle.CampaignBattleRewardsAvailable) != 0);
    }
}
