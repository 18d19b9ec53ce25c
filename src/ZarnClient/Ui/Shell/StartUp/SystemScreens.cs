using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>The first thing to be seen, until there is something to tell.</summary>
public sealed class BootScreen : FluidLayout;

/// <summary>A machine that is too old for the game can go no further.</summary>
public sealed class UnsupportedDeviceScreen : FluidLayout
{
    protected override void InitViews() => EventManager.Instance.AddListener<SupportedDeviceCheckFailed>(this, Tell);

    static void Tell(object? sender, EventArgs arguments)
    {
        var texts = StringTableComponent.Instance!;
        Machine.Current.Alert("", texts.Localize("$AUTH_ERR_MSG_UNSUPPORTED_DEVICE"), new AlertButton(texts.Localize("$AUTH_ERR_BTN_CLOSE")));
    }
}

/// <summary>An old version of the game leads to the new one.</summary>
public sealed class AppStoreRedirectScreen : FluidLayout
{
    protected override void InitViews() => EventManager.Instance.AddListener<BadClientVersion>(this, Tell);

    static void Tell(object? sender, EventArgs arguments)
    {
        var texts = StringTableComponent.Instance!;
        Machine.Current.Alert(texts.Localize("$TEXT_APP_UPDATE_DLG_TITLE"), texts.Localize("$TEXT_APP_UPDATE_DLG_MESSAGE"), new AlertButton(
            texts.Localize("$TEXT_APP_UPDATE_DLG_BUTTON"), () => Machine.Current.OpenAddress(ConfigIniDataFacade.Instance.GetStringValue("AppStoreRedirectURL"))));
    }
}

/// <summary>Covers the game while it lies in the background. It outlives every restart of the game.</summary>
public sealed class SplashScreenInstance : Singleton<SplashScreenInstance>
{
    SceneObject? cover;

    public void Load()
    {
        if (!cover.IsAlive())
        {
            cover = new SceneObject("SplashScreenObject", new RectTransform()).With(new Canvas { Order = int.MaxValue - 1 });
            cover.Add(new SceneObject("picture", new RectTransform()).Filling().With(new Image { Sprite = Sprites.Find("scenes/evening") }));
        }
        Hide();
    }

    public void Show() => SetShown(true);
    public void Hide() => SetShown(false);

    void SetShown(bool shown)
    {
        if (cover.IsAlive()) cover.SetActive(shown);
    }
}
