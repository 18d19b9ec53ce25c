using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>The first screen, shown until the loading screen can open.</summary>
public sealed class BootScreen : FluidLayout;

/// <summary>Shown if the computer doesn't meet the game's requirements. The game can't continue.</summary>
public sealed class UnsupportedDeviceScreen : FluidLayout
{
    protected override void InitViews() => EventManager.Instance.AddListener<SupportedDeviceCheckFailed>(this, Tell);

    static void Tell()
    {
        var texts = StringTableComponent.Instance!;
        Machine.Current.Alert(
            "", texts.Localize("$AUTH_ERR_MSG_UNSUPPORTED_DEVICE"), new AlertButton(texts.Localize("$AUTH_ERR_BTN_CLOSE")));
    }
}

/// <summary>Sends players with an old version of the game to the new one.</summary>
public sealed class AppStoreRedirectScreen : FluidLayout
{
    protected override void InitViews() => EventManager.Instance.AddListener<BadClientVersion>(this, Tell);

    static void Tell()
    {
        var texts = StringTableComponent.Instance!;
        Machine.Current.Alert(
            texts.Localize("$TEXT_APP_UPDATE_DLG_TITLE"),
            texts.Localize("$TEXT_APP_UPDATE_DLG_MESSAGE"),
            new AlertButton(texts.Localize("$TEXT_APP_UPDATE_DLG_BUTTON"), () =>
                Machine.Current.OpenAddress(ConfigIniDataFacade.Instance.GetStringValue("AppStoreRedirectURL"))));
    }
}

/// <summary>Covers the game while it is in the background. It stays loaded when the game restarts itself.</summary>
public sealed class SplashScreenInstance : Singleton<SplashScreenInstance>
{
    SceneObject? cover;

    public void Load()
    {
        if (!cover.IsAlive())
        {
            cover = new SceneObject("SplashScreenObject", new RectTransform()).With(new Canvas { Order = int.MaxValue - 1 });
            cover.Add(
                new SceneObject("picture", new RectTransform()).Filling().With(new Image { Sprite = Sprites.Find("scenes/evening") }));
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
