using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.HelpMission;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The settings for sound and play, with links to help, terms and the company.</summary>
public sealed class OptionsScreen : FluidLayout
{
    public const string PlayerHandTimeDilationEnabled = "PlayerHandTimeDilationEnabled", EmojiEnabled = "EmojiEnabled";

    public required FluidToggle musicToggle, sfxToggle, cardPlaySlowdownToggle, emojiToggle, helpMissionToggle;
    public required FluidButton faqButton, tosButton, communityButton, chatButton, accountButton;
    public required FluidText playerName, playerTag, versionText, accountName;
    public required FluidImage playerFace;

    /// <summary>The option to be told what could be done next, which nobody is from the highest level on.</summary>
    public required SceneObject nextSteps;

    protected override void InitViews()
    {
        musicToggle.Changed.Add(OnMusicToggled);
        sfxToggle.Changed.Add(OnSfxToggled);
        cardPlaySlowdownToggle.Changed.Add(on => Store(PlayerHandTimeDilationEnabled, on));
        emojiToggle.Changed.Add(on => Store(EmojiEnabled, on));
        helpMissionToggle.Changed.Add(on => HelpMissionManager.Instance?.IsEnabled = on);
        faqButton.Clicked.Add(CustomerSupportService.ShowFaq);
        tosButton.Clicked.Add(() => CustomerSupportService.ShowSingleFaq("384"));
        communityButton.Clicked.Add(() => OpenConfigured("CommunityPageURL"));
        chatButton.Clicked.Add(() => OpenConfigured("ChatServerURL"));
        accountButton.Clicked.Add(GooglePlayAuthentication.Bind);
    }

    protected override void OnShowBegin()
    {
        EventManager.Instance.SendEvent(new AudioGetVolume(SetVolume));
        cardPlaySlowdownToggle.SetQuietly(Stored(PlayerHandTimeDilationEnabled));
        emojiToggle.SetQuietly(Stored(EmojiEnabled));
        helpMissionToggle.SetQuietly(HelpMissionManager.Instance?.IsEnabled != false);
        nextSteps.SetActive(HelpMissionManager.Instance?.IsPlayerUnderLevelCap != false);
        versionText.Text = StringTableComponent.Instance?.LocalizeFormat("$TEXT_GAME_VERSION", Versioning.Instance.AppVersion) ?? "";
        var usesAccount = GooglePlayAuthentication.Instance is { Passed: true };
        accountButton.Interactable = !usesAccount;
        if (usesAccount) accountName.Text = Machine.Current.Account.Name;
        if (LocalPlayer.Instance?.Profile is not { } profile) return;
        playerFace.Sprite = CardLooks.Avatar(profile.Avatar ?? "");
        playerName.Text = profile.PlayerName ?? "";
        playerTag.Text = string.IsNullOrEmpty(profile.Tag) ? "" : "#" + profile.Tag;
    }

    /// <summary>Closes the whole profile window, of which this is a page.</summary>
    protected override bool OnBackButtonPressed()
    {
        var screens = GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Screen);
        screens.PopLayout(callShow: false);
        screens.PopLayout();
        return true;
    }

    void SetVolume(float effects, float music)
    {
        sfxToggle.SetQuietly(effects > 0.0001f);
        musicToggle.SetQuietly(music > 0.0001f);
    }

    static void OnMusicToggled(bool on) => EventManager.Instance.SendEvent(new AudioSetMusicVolume(on ? 1 : 0));
    static void OnSfxToggled(bool on) => EventManager.Instance.SendEvent(new AudioSetSfxVolume(on ? 1 : 0));
    static void OpenConfigured(string address) => Machine.Current.OpenAddress(ConfigIniDataFacade.Instance.GetStringValue(address));
    static void Store(string key, bool on) => Preferences.SetInt(key, on ? 1 : 0);
    static bool Stored(string key) => Preferences.GetInt(key, 1) != 0;
}
