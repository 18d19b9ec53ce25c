/*
 * Edits the local player's name and avatar. OnPush fills the window anew each time, with a pooled
 * choice for each avatar the player may use, and the choices report back through Choose. Nothing
 * is sent before Save, which takes each changed value through Change, the common step that asks
 * the service and explains a refusal. AvatarChoice ties a toggle to the avatar it stands for.
 */
using System.Text.RegularExpressions;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Backend;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>Lets the player change his name and avatar.</summary>
public sealed partial class EditPlayerProfileModalWindow : Window
{
    static readonly Dictionary<ErrorCode, string> AvatarErrors = new()
    {
        [ErrorCode.BadData] = "$ERROR_MSG_BAD_DATA_AVATAR",
        [ErrorCode.BadLength] = "$ERROR_MSG_BAD_LENGTH_AVATAR",
        [ErrorCode.PermissionDenied] = "$ERROR_MSG_PERMISSION_DENIED_AVATAR",
    };

    public required FluidButton exitButton, saveButton;
    public required FluidInputField nameInputField;
    public required FluidImage playerAvatarInEditWindow;
    public required FluidScrollRect editAvatarScrollRect;
    public required ToggleGroup avatars;
    public required FluidViewPool<AvatarChoice> avatarItemPool;

    /// <summary>
    /// The avatar in the preview. It becomes the player's only through Save.
    /// </summary>
    string chosenAvatar = "";

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static int MinLength => Tuning.Game.MinPlayerNameLength;
    static int MaxLength => Tuning.Game.MaxPlayerNameLength;

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Close);
        saveButton.Clicked.Add(Save);
    }

    protected override void DeinitViews() => avatarItemPool.Reset();

    protected override void OnPush()
    {
        var profile = LocalPlayer.LocalProfile;
        nameInputField.Text = profile.PlayerName ?? "";
        // Without this, the choices from the last opening would be listed again beside the new
        // ones.
        avatarItemPool.ReleaseAll();
        foreach (var avatar in Tables.Avatars.Rows)
        {
            var name = avatar.Texture;
            // Ownership goes by the avatar's Id, but the profile and the service know the chosen
            // avatar by its texture name.
            var isOwned = avatar.IsGlobal || profile.UnlockedAvatars.Contains(avatar.Id);
            if (!isOwned || CardLooks.Avatar(name) is null) continue;
            avatarItemPool.Acquire(editAvatarScrollRect.Content!, choice =>
            {
                choice.toggle.Group = avatars;
                choice.SetData(name, name == profile.Avatar, Choose);
            });
        }
        // Called directly, so that the preview is right even if the current avatar is not among
        // the choices.
        Choose(profile.Avatar ?? "");
    }

    void Choose(string avatar)
    {
        chosenAvatar = avatar;
        playerAvatarInEditWindow.Sprite = CardLooks.Avatar(avatar);
    }

    /// <summary>Saves the name first, then the avatar. The window closes after the service has accepted both.</summary>
    async void Save()
    {
        // Whitespace is removed inside the name as well: "Sir Bob" becomes "SirBob". The field
        // shows the result, and the length is checked on it.
        var name = nameInputField.Text = Spaces().Replace(nameInputField.Text, "");
        // Both limits are allowed lengths. An unchanged value counts as accepted without a
        // request, and the avatar is sent only if the name has passed.
        if (name.Length < MinLength || name.Length > MaxLength)
            ErrorDialogRequested.SendMessage("$ERROR_DLG_TITLE", BadLength(), "$ERROR_BTN_CLOSE", null);
        else if ((name == Player.PlayerName || await Change(service => service.UpdatePlayerName(name), NameErrors()))
            && (chosenAvatar == Player.Avatar || await Change(service => service.UpdateAvatar(chosenAvatar), AvatarErrors))) Close();
    }

    async Task<bool> Change(Func<IBackendCommunicator, Task<BasicResponse>> ask, Dictionary<ErrorCode, string> explained)
    {
        var answer = await House.WhileHandsAreTied(ask);
        // The field returns to the name in the profile, so a refused name does not stay there.
        nameInputField.Text = LocalPlayer.LocalProfile.PlayerName ?? "";
        if (!House.Agrees(answer, explained)) return false;
        TelemetrySendProfileChanged.SendMessage();
        return true;
    }

    /// <summary>
    /// Built for each request, unlike AvatarErrors, because the text contains the current length
    /// limits.
    /// </summary>
    static Dictionary<ErrorCode, string> NameErrors() =>
        new() { [ErrorCode.BadLength] = BadLength(), [ErrorCode.Profane] = "$ERROR_MSG_PROFANE_PLAYER_NAME" };

    static string BadLength() => StringTableComponent.Instance!.LocalizeFormat("$ERROR_MSG_BAD_LENGTH_PLAYER_NAME", MinLength, MaxLength);

    [GeneratedRegex(@"\s+")]
    private static partial Regex Spaces();
}

/// <summary>An avatar that can be chosen.</summary>
public sealed class AvatarChoice : Engine.Component
{
    public required FluidToggle toggle;
    public required FluidImage picture;

    string avatar = "";
    Action<string>? chosen;

    public void SetData(string name, bool isOn, Action<string> onChosen)
    {
        (avatar, chosen, SceneObject.Name) = (name, onChosen, name);
        picture.Sprite = CardLooks.Avatar(name);
        toggle.SetQuietly(isOn);
    }

    protected override void OnWake() => toggle.Changed.Add(on =>
    {
        // The toggle that goes off reports a change too, and only the one that goes on may choose.
        if (on) chosen?.Invoke(avatar);
    });
}
