/*
 * Serves as the form for founding a guild and for changing an existing one, with IsCreating
 * choosing between them. Init wires the controls once and must run before Show, which fills the
 * fields with blanks and a random banner or with the guild's values. CreateGuild and EditGuildInfo
 * read the fields back, send them to the backend and close the surrounding GuildModalWindow on
 * success. Permission, profile and guild events keep the form up to date while it is enabled.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>
/// Edits a guild's name, description and settings: for a new guild, which costs gold, or for the player's guild as far as his rank allows.
/// </summary>
public sealed class GuildCreateContentScreen : Component
{
    /// <summary>
    /// Auto is the index of the third toggle. Unchanged marks a number that isn't to be updated,
    /// where the texts use null.
    /// </summary>
    const int Auto = 2, Unchanged = -1;

    /// <summary>
    /// In the order of inviteOptionToggles, and Init reads one for each toggle, so a new toggle
    /// needs a new text.
    /// </summary>
    static readonly string[] InviteOptionDescriptionTexts = ["$GUILD_MSG_OPENSTATE", "$GUILD_MSG_PRIVATESTATE", "$GUILD_MSG_AUTOSTATE"];

    /// <summary>Everything that can be edited here. The window closes if the player isn't allowed any of it.</summary>
    static readonly GuildAction[] Offered =
    [
        GuildAction.updateDescription, GuildAction.updateName, GuildAction.changeJoinMethod, GuildAction.changeMedalRequirement,
        GuildAction.changeRegion, GuildAction.updateBanner,
    ];

    public required FluidInputField nameInputField, descInputField;
    public required UpgradeButton createButton;
    public required FluidButton editButton, editBannerButton;
    public required FluidPopupList medalReqPopup, regionPopup;

    /// <summary>The toggles for joining by request, by invitation only, and without asking.</summary>
    public required FluidToggle[] inviteOptionToggles;

    public required FluidText inviteOptionDescription;
    public required GuildBannerItem bannerItem;

    /// <summary>
    /// True while the player's own request is running. OnGuildUpdated then ignores the new guild
    /// and leaves the closing to CreateGuild.
    /// </summary>
    bool sendingGuildCreateRequest;

    /// <summary>
    /// Must be set before Show, which reads it to pick the button and the contents.
    /// </summary>
    public bool IsCreating { get; set; }

    static int Cost => Tuning.Game.GuildCreateCost;
    static Guild? Guild => GuildUtilities.LocalPlayerGuild;

    int JoinMethod
    {
        // FindIndex gives -1 when no toggle is on, which falls back to Auto. With only the second
        // toggle on the result is 1, for invitation only.
        get => Array.FindIndex(inviteOptionToggles, toggle => toggle.IsOn) is >= 0 and var method ? method : Auto;
        set => inviteOptionToggles[value].IsOn = true;
    }

    /// <summary>
    /// The selected index is used directly as a position in the table, so the popup's list must
    /// keep the table's order. The same holds for RegionId.
    /// </summary>
    int MedalRequirement => Constants.GuildMedalRequirements[medalReqPopup.SelectedIndex];
    int RegionId => Tables.Regions.Rows[regionPopup.SelectedIndex].Id;

    public void Init()
    {
        nameInputField.Changed.Add(_ => RefreshCreateButton());
        // The field takes one character less than the setting: 199 for a maximum of 200.
        descInputField.CharacterLimit = Tuning.Game.GuildDescriptionMaxLength - 1;
        createButton.Clicked.Add(CreateGuild);
        editButton.Clicked.Add(EditGuildInfo);
        editBannerButton.Clicked.Add(ShowEditBannerScreen);
        for (var i = 0; i < inviteOptionToggles.Length; i++)
        {
            // Read here and not in the handler, where i would already be past the last toggle.
            var description = InviteOptionDescriptionTexts[i];
            inviteOptionToggles[i].Changed.Add(on =>
            {
                if (on) inviteOptionDescription.Text = description;
            });
        }
        // Comes after the loop, so that the handler that shows the description is in place when
        // the toggle turns on.
        JoinMethod = Auto;
        medalReqPopup.SetListData(GuildChoices.Medals);
        regionPopup.SetListData(GuildChoices.Regions);
    }

    public void Show()
    {
        SceneObject.SetActive(true);
        createButton.SceneObject.SetActive(IsCreating);
        editButton.SceneObject.SetActive(!IsCreating);
        if (IsCreating) ShowNewPapers();
        else if (Guild is { } guild) ShowPapersOf(guild);
    }

    public void Hide() => SceneObject.SetActive(false);

    public void SetBannerData(Banner banner) => bannerItem.SetData(banner);

    protected override void OnEnable()
    {
        GuildPermissionsUpdated.AddListener(this, OnPermissionsUpdated);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerProfileUpdated);
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
    }

    void ShowNewPapers()
    {
        (nameInputField.Text, descInputField.Text) = ("", "");
        JoinMethod = Auto;
        // Unlocks the fields that the permissions of an earlier guild may have locked.
        Allow(_ => true);
        bannerItem.SetData(GuildBannerEditorScreen.CreateRandomBanner());
        RefreshCreateButton();
    }

    void ShowPapersOf(Guild guild)
    {
        (nameInputField.Text, descInputField.Text) = (guild.Name ?? "", guild.Description ?? "");
        JoinMethod = GuildUtilities.GetJoinMethod(guild);
        // IndexOf gives -1 for a requirement that isn't in the list, and Max turns that into the
        // first entry.
        medalReqPopup.SelectedIndex = Math.Max(0, Constants.GuildMedalRequirements.IndexOf(guild.MedalRequirement));
        regionPopup.SelectedIndex = Tables.Regions[guild.RegionId].Index;
        bannerItem.SetData(guild.Banner);
        // Otherwise the fields are locked or unlocked when GuildPermissionsUpdated arrives.
        if (GuildPermissions.Instance?.CheckPermissions() == true) OnPermissionsUpdated();
    }

    void RefreshCreateButton()
    {
        createButton.Title = "$GUILD_CREATE";
        // One character is enough here, even a space. CreateGuild turns down a name of nothing but
        // white space.
        createButton.CanUpgrade = nameInputField.Text.Length > 0;
        createButton.SetData(Cost, LocalPlayer.LocalProfile.Gold >= Cost, RewardType.Gold);
    }

    /// <summary>Fields that the player may not change show the guild's current values.</summary>
    void OnPermissionsUpdated()
    {
        // The event can arrive while a new guild is being written, where no rank applies.
        if (IsCreating || Guild is not { } guild || GuildPermissions.Instance is not { } permissions) return;
        // Only a field without permission is reset, so what the player has typed in a permitted
        // one survives the update.
        if (!permissions.IsPermissionGranted(GuildAction.updateDescription)) descInputField.Text = guild.Description ?? "";
        if (!permissions.IsPermissionGranted(GuildAction.updateName)) nameInputField.Text = guild.Name ?? "";
        Allow(permissions.IsPermissionGranted);
        if (!Array.Exists(Offered, permissions.IsPermissionGranted)) Close();
    }

    /// <summary>
    /// Takes the rule as a function, so ShowNewPapers can allow everything and OnPermissionsUpdated
    /// can pass the real permissions.
    /// </summary>
    void Allow(Predicate<GuildAction> may)
    {
        descInputField.Interactable = may(GuildAction.updateDescription);
        nameInputField.Interactable = may(GuildAction.updateName);
        foreach (var toggle in inviteOptionToggles) toggle.Interactable = may(GuildAction.changeJoinMethod);
        medalReqPopup.ActivationButton.Interactable = may(GuildAction.changeMedalRequirement);
        regionPopup.ActivationButton.Interactable = may(GuildAction.changeRegion);
        editBannerButton.Interactable = may(GuildAction.updateBanner);
    }

    async void CreateGuild()
    {
        if (string.IsNullOrWhiteSpace(nameInputField.Text))
        {
            await Menu.Tell("$GUILD_CREATE", "$GUILD_NAME_ERROR");
            return;
        }
        var settings = new Guild
        {
            Name = nameInputField.Text, Description = descInputField.Text, JoinMethod = GuildUtilities.GetJoinMethodName(JoinMethod),
            RegionId = RegionId, MedalRequirement = MedalRequirement, Banner = bannerItem.Banner,
        };
        // Set before the wait, because the news of the new guild can arrive before this method
        // goes on. It is cleared only after the answer has been dealt with.
        sendingGuildCreateRequest = true;
        // The expected cost goes along with the settings.
        var answer = await House.WhileHandsAreTied(
            service => service.CreateGuild(settings, LocalPlayer.LocalProfile.CalculateExpectedCosts(RewardType.Gold, Cost)));
        if (Succeeded(answer))
        {
            TelemetryGuildCreate.SendMessage();
            Close();
        }
        sendingGuildCreateRequest = false;
    }

    /// <summary>Sends only the changed values.</summary>
    async void EditGuildInfo()
    {
        if (Guild is not { } guild) return;
        // Starts with everything marked as unchanged, and the hash tells which guild is meant. If
        // only the name was edited, Name is filled while the other texts and the banner stay null
        // and both numbers stay -1.
        var changes = new Guild { Hash = guild.Hash, RegionId = Unchanged, MedalRequirement = Unchanged, Banner = null! };
        if (JoinMethod != GuildUtilities.GetJoinMethod(guild)) changes.JoinMethod = GuildUtilities.GetJoinMethodName(JoinMethod);
        if (nameInputField.Text != guild.Name) changes.Name = nameInputField.Text;
        if (descInputField.Text != guild.Description) changes.Description = descInputField.Text;
        if (RegionId != guild.RegionId) changes.RegionId = RegionId;
        if (MedalRequirement != guild.MedalRequirement) changes.MedalRequirement = MedalRequirement;
        // Compares the contents, since bannerItem holds a copy that is never the same object as
        // the guild's banner.
        if (!bannerItem.Banner.IsSerializedRepresentationEquivalent(guild.Banner)) changes.Banner = bannerItem.Banner;
        // Nothing was edited, so the window closes without a request.
        if (changes is { JoinMethod: null, Name: null, Description: null, RegionId: Unchanged, MedalRequirement: Unchanged, Banner: null })
        {
            Close();
            return;
        }
        TelemetryGuildSettings.SendMessage(changes);
        var answer = await House.WhileHandsAreTied(service => service.UpdateGuild(changes));
        if (Succeeded(answer)) Close();
    }

    /// <summary>
    /// Passes House.Agrees its own texts for two errors. For a failed validation that is the
    /// message from the answer, or an empty text if there is none.
    /// </summary>
    static bool Succeeded(GetGuildResponse answer) => House.Agrees(answer, new Dictionary<ErrorCode, string>
    {
        [ErrorCode.GuildAlreadyInGuild] = "$ERROR_MSG_GUILD_LET_IN_ELSEWHERE",
        [ErrorCode.GuildValidationFailed] = answer.BaseResponse.HasErrors ? answer.BaseResponse.ErrorContainer.Message ?? "" : "",
    });

    /// <summary>
    /// The editor works on its own copy, so the banner here changes only when SetBannerData is
    /// called with the result.
    /// </summary>
    void ShowEditBannerScreen() => Menu.Open<GuildBannerEditorScreen>(editor => editor.SetBannerData(bannerItem.Banner));

    void OnPlayerProfileUpdated()
    {
        // The player's gold may have changed, and with it whether he can pay.
        if (IsCreating) RefreshCreateButton();
    }

    /// <summary>The player has joined a guild while he was creating a new one, so the window closes.</summary>
    void OnGuildUpdated()
    {
        if (!IsCreating || sendingGuildCreateRequest || Guild is null) return;
        Menu.Close<DeepLinkDialog>();
        Close();
    }

    void Close() => SceneObject.GetAbove<GuildModalWindow>()?.Close();
}
