using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A vault that fills with each completed mission or challenge. Once it is full, it takes the place of its bar.</summary>
public sealed class BonusVault : Component
{
    public enum BonusVaultTier { Mission, Goddess }

    const int Tier = 12;

    public required SceneObject progressGroup;
    public required FluidImage fillProgress;
    public required FluidText textProgress;

    /// <summary>Shows what the vault will contain.</summary>
    public required FluidButton toolTipButton;

    public required DisplayVault displayVault;

    float lerpTime = 1, currentValue, newValue;

    public BonusVaultTier BonusVaultType { get; private set; }

    /// <summary>Where collected points fly to.</summary>
    public RectTransform Target => displayVault.SceneObject.ActiveSelf ? displayVault.RectTransform : fillProgress.RectTransform;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;
    static int PointsPerVault => Tuning.Game.BonusPointsPerVault;

    /// <summary>The points that the player has, which are those for the next vault while a full one waits.</summary>
    int Points => (Profile.BonusVault is not { } bonus ? null
        : BonusVaultType == BonusVaultTier.Mission ? bonus.Mission
        : bonus.GoddessChallenge)?.Points ?? 0;

    float Shown => float.Lerp(currentValue, newValue, lerpTime);

    /// <summary>The full vault that waits to be opened.</summary>
    public static Vault? GetVault(BonusVaultTier type) =>
        LocalPlayer.LocalProfile.Vaults.Find(vault => vault.Type == VaultType.Bonus && vault.ContextualData == (int)type);

    public void Init(BonusVaultTier type)
    {
        BonusVaultType = type;
        DoSetup();
    }

    /// <summary>
    /// Lets the bar grow to what the player has now. It continues from the value that it shows, even if it is still moving.
    /// </summary>
    public void Collect()
    {
        if (displayVault.SceneObject.ActiveSelf) return;
        currentValue = Shown;
        (newValue, lerpTime) = (GetVault(BonusVaultType) is null ? Points : PointsPerVault, 0);
    }

    protected override void OnEnable() => toolTipButton.Clicked.Add(this, ShowToolTip);

    protected override void OnUpdate()
    {
        if (lerpTime >= 1) return;
        lerpTime = Math.Min(1, lerpTime + GameTime.Delta);
        Show();
        if (lerpTime >= 1) DoSetup();
    }

    void ShowToolTip()
    {
        var query = GameMenu.Instance!.GetLayout<VaultQueryWidget>();
        query.SetData(new Vault { Type = VaultType.Bonus, Tier = Tier, PlayerLeagueLevel = Profile.LeagueLevel }, TimeSpan.Zero);
        query.ShowWindow(toolTipButton.RectTransform);
    }

    void DoSetup()
    {
        var vault = GetVault(BonusVaultType);
        progressGroup.SetActive(vault is null);
        displayVault.SceneObject.SetActive(vault is not null);
        displayVault.SetData(vault, onVaultOpen: DoSetup);
        currentValue = newValue = Points;
        lerpTime = 1;
        Show();
    }

    void Show()
    {
        fillProgress.FillAmount = Shown / PointsPerVault;
        textProgress.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$TEXT_RATIO", Math.Min((int)Shown, PointsPerVault), PointsPerVault);
    }
}
