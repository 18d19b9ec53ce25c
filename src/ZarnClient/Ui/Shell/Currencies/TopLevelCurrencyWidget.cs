using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The currency display was hidden, so rewards have no place to fly to any more.</summary>
public sealed class TopLevelCurrencyWidgetHidden : StaticBaseEvent<TopLevelCurrencyWidgetHidden>;

/// <summary>The player has collected from the harvester at this position, in the fortress or on the kingdom map.</summary>
public sealed class HarvestComplete : StaticBaseEvent<HarvestComplete, Vector3, CurrencyType>;

public sealed class KingdomsHarvestComplete : StaticBaseEvent<KingdomsHarvestComplete, Vector3, CurrencyType>;

/// <summary>The currency display at the top of the main screens.</summary>
public sealed class TopLevelCurrencyWidget : Component
{
    public required CurrencyResourcesDisplay currencyResources;

    RewardType lastButtonPressed;

    public CurrencyResourcesDisplay CurrencyResources => currencyResources;

    /// <returns>Whether a window was open.</returns>
    public bool HideQueryWidget()
    {
        if (GameMenu.Instance is not { } menu || !menu.TryGetLayout<DailyLimitQueryWidget>(out var query) || !query.IsWindowShowing)
            return false;
        query.HideWindow();
        return true;
    }

    protected override void OnEnable()
    {
        ResourceSelected.AddListener(this, OnResourceSelected);
        ToggleKingdomsMode.AddListener(this, OnToggleKingdomsMode);
        HarvestComplete.AddListener(this, OnHarvested);
        KingdomsHarvestComplete.AddListener(this, OnHarvested);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
        LevelAnnounced.AddListener(this, RefreshAll);
        Screen.Resized.Add(this, RefreshAll);
        RefreshAll();
        HideQueryWidget();
    }

    protected override void OnDisable() => TopLevelCurrencyWidgetHidden.SendMessage();

    /// <summary>Lets a reward fly from a position on the screen to its currency.</summary>
    public void Receive(RewardType type, Vector3 from, Action? arrived = null)
    {
        if (currencyResources.GetCurrencyResource(type) is { HarvestVfx: { } template, SceneObject.ActiveInHierarchy: true } entry)
            WorldCurrencyVFX.Fly(template, from, entry.Text.RectTransform, arrived);
        else arrived?.Invoke();
    }

    /// <summary>Lets a reward fly from a position in the world to its currency.</summary>
    void OnHarvested(Vector3 place, CurrencyType currency)
    {
        if (World.Camera is { } camera)
            Receive((RewardType)currency, camera.ToPicture(place) * new Vector3(Screen.Width, Screen.Height, 0));
    }

    /// <summary>All currency displays get this event. Only the one that was pressed reacts.</summary>
    void OnResourceSelected(CurrencyResource selected)
    {
        var menu = GameMenu.Instance!;
        if (Menu.Screen is DailyLoginBonusDialog) return;
        if (currencyResources.GetCurrencyResource(selected.RewardType) != selected) return;
        var query = menu.GetLayout<DailyLimitQueryWidget>();
        query.SetData(selected.RewardType);
        if (lastButtonPressed == selected.RewardType) query.ToggleWindow(selected.HighlightTarget);
        else query.ShowWindow(selected.HighlightTarget);
        lastButtonPressed = selected.RewardType;
    }

    void RefreshAll()
    {
        if (LocalPlayer.Instance?.Profile is { } profile) currencyResources.RefreshCurrencies(null, profile);
    }

    void OnProfileUpdated(PlayerProfileUpdated update) => currencyResources.RefreshCurrencies(update.Previous, update.Current);

    void OnToggleKingdomsMode(bool isInKingdoms) => currencyResources.SetCurrencyVisibility(RewardType.Stone, isInKingdoms);
}
