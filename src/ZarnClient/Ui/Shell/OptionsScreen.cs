/*
 * Connects toggles and buttons to the settings, services and pages behind them. InitViews attaches
 * the handlers, and OnShowBegin reads the current values again at each showing, so changes made
 * elsewhere appear then. Sound goes through events, two play options through Preferences, and the
 * help option through HelpMissionManager. News and chat each have a page on the web and a place in
 * the game to fall back on, and the same conditions decide whether their buttons are visible.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.HelpMission;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The settings for sound and play, with links to help, terms and the company.</summary>
public sealed class OptionsScreen : Window
{
    /// <summary>
    /// These are the keys under which Preferences keeps the options. With another text here, a
    /// player's earlier choice would no longer be found and the option would count as on.
    /// </summary>
    public const string PlayerHandTimeDilationEnabled = "PlayerHandTimeDilationEnabled", EmojiEnabled = "EmojiEnabled";

    public required FluidToggle musicToggle, sfxToggle, cardPlaySlowdownToggle, emojiToggle, helpMissionToggle;
    public required FluidButton faqButton, tosButton, communityButton, chatButton, accountButton;
    public required FluidText playerName, playerTag, versionText, accountName;
    public required FluidImage playerFace;

    /// <summary>The option to be told what could be done next, which nobody is from the highest level on.</summary>
    public required SceneObject nextSteps;

    static string CommunityPage => ConfigIniDataFacade.Instance.GetStringValue("CommunityPageURL");
    static string ChatServer => ConfigIniDataFacade.Instance.GetStringValue("ChatServerURL");

    protected override void InitViews()
    {
        musicToggle.Changed.Add(OnMusicToggled);
        sfxToggle.Changed.Add(OnSfxToggled);
        cardPlaySlowdownToggle.Changed.Add(on => Store(PlayerHandTimeDilationEnabled, on));
        emojiToggle.Changed.Add(on => Store(EmojiEnabled, on));
        helpMissionToggle.Changed.Add(on => HelpMissionManager.Instance?.IsEnabled = on);
        faqButton.Clicked.Add(CustomerSupportService.ShowFaq);
        tosButton.Clicked.Add(CustomerSupportService.ShowPrivacyPolicy);
        communityButton.Clicked.Add(ShowNews);
        chatButton.Clicked.Add(ShowChat);
        accountButton.Clicked.Add(AskToUseAccount);
    }

    /// <summary>
    /// Sets the toggles with SetQuietly, because their Changed handlers write the settings, and
    /// showing a value must not store it again.
    /// </summary>
    protected override void OnShowBegin()
    {
        // The volumes come back through the callback: whoever handles the event calls SetVolume.
        EventManager.Instance.SendEvent(new AudioGetVolume(SetVolume));
        cardPlaySlowdownToggle.SetQuietly(Stored(PlayerHandTimeDilationEnabled));
        emojiToggle.SetQuietly(Stored(EmojiEnabled));
        // Comparing with false lets a missing manager count as enabled, and in the next line as
        // under the level cap.
        helpMissionToggle.SetQuietly(HelpMissionManager.Instance?.IsEnabled != false);
        nextSteps.SetActive(HelpMissionManager.Instance?.IsPlayerUnderLevelCap != false);
        versionText.Text = StringTableComponent.Instance?.LocalizeFormat("$TEXT_GAME_VERSION", Versioning.Instance.AppVersion) ?? "";
        faqButton.SceneObject.SetActive(CustomerSupportService.HasHelpCentre);
        tosButton.SceneObject.SetActive(CustomerSupportService.HasHelpCentre);
        // Must agree with ShowNews: without a page, the button is visible only if there are news
        // to show, since ShowNews then relies on the manager.
        communityButton.SceneObject.SetActive(CommunityPage.Length > 0 || NewsFeedManager.Instance?.HasNews == true);
        chatButton.SceneObject.SetActive(ChatServer.Length > 0 || GuildUtilities.LocalPlayerGuild is not null);
        var usesAccount = GooglePlayAuthentication.Instance is { Passed: true };
        // Once the account is in use there is nothing left to bind, so the button only shows its
        // name.
        accountButton.Interactable = !usesAccount;
        if (usesAccount) accountName.Text = Machine.Current.Account.Name;
        // Without a profile, the face, name and tag keep what they showed before. Whatever doesn't
        // depend on the profile must therefore stand above this line.
        if (LocalPlayer.Instance?.Profile is not { } profile) return;
        playerFace.Sprite = CardLooks.Avatar(profile.Avatar ?? "");
        playerName.Text = profile.PlayerName ?? "";
        playerTag.Text = string.IsNullOrEmpty(profile.Tag) ? "" : "#" + profile.Tag;
    }

    static async void AskToUseAccount()
    {
        // The account's name is put into the message first, so the player sees which account he
        // agrees to. Any answer but yes, including closing the question, binds nothing.
        var message = StringTableComponent.Instance!.LocalizeFormat("$TEXT_ACCOUNT_BINDING", Machine.Current.Account.Name);
        if (await Menu.Ask("$GOOGLE_PLAY_ACCOUNT_BINDING", message, "$BTN_OK")) GooglePlayAuthentication.Bind();
    }

    /// <summary>Closes the whole profile window, of which this is a page.</summary>
    protected override bool OnBackButtonPressed()
    {
        PlayerProfileScreen.CloseWithPage();
        return true;
    }

    /// <summary>Without a page on the web, the news are those that the game has shown.</summary>
    static void ShowNews()
    {
        if (CommunityPage.Length > 0)
        {
            Machine.Current.OpenAddress(CommunityPage);
            return;
        }
        // The profile window closes first, as this page is part of it and the news are shown
        // afterwards.
        PlayerProfileScreen.CloseWithPage();
        NewsFeedManager.Instance!.ShowLatest();
    }

    /// <summary>Without a chat on the web, the player talks with his guild.</summary>
    static void ShowChat()
    {
        if (ChatServer.Length > 0)
        {
            Machine.Current.OpenAddress(ChatServer);
            return;
        }
        PlayerProfileScreen.CloseWithPage();
        GameModeStateMachineContainer.SetNextState(typeof(GameModeGuildState));
    }

    /// <summary>
    /// Anything up to 0.0001 counts as off, so a volume of 0.3 shows as on. The toggles know only
    /// two states: switching one on sends 1, not the former 0.3.
    /// </summary>
    void SetVolume(float effects, float music)
    {
        sfxToggle.SetQuietly(effects > 0.0001f);
        musicToggle.SetQuietly(music > 0.0001f);
    }

    static void OnMusicToggled(bool on) => EventManager.Instance.SendEvent(new AudioSetMusicVolume(on ? 1 : 0));
    static void OnSfxToggled(bool on) => EventManager.Instance.SendEvent(new AudioSetSfxVolume(on ? 1 : 0));
    static void Store(string key, bool on) => Preferences.SetInt(key, on ? 1 : 0);
    /// <summary>
    /// An option that was never stored reads as 1, and so is on until the player switches it off.
    /// </summary>
    static bool Stored(string key) => Preferences.GetInt(key, 1) != 0;
}
