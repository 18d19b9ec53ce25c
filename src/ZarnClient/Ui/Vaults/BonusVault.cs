using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A vault that fills with each completed mission or challenge, and can be opened when it is full.</summary>
public sealed class BonusVault : Component
{
    public enum BonusVaultTier { Mission, Goddess }

    const int Tier = 12;

    public required FluidImage fillProgress;
    public required FluidText textProgress;

    /// <summary>Shown when the vault is full.</summary>
    public required SceneObject full;

    /// <summary>The vault's picture. A press opens a full vault, and otherwise shows what it will contain.</summary>
    public required FluidButton vaultButton;

    float lerpTime = 1, currentValue, newValue;

    public BonusVaultTier BonusVaultType { get; private set; }

    static PlayerProfile Profile => LocalPlayer.LocalProfile;
    static int PointsPerVault => GameTuningDataFacade.Instance.GetIntValue("bonusVaultPointsPerVault");

    public void Init(BonusVaultTier type)
    {
        BonusVaultType = type;
        DoSetup();
    }

    public Vault? GetVault() =>
        Profile.Vaults.Find(vault => vault.Type == (int)VaultType.Bonus && vault.ContextualData == (int)BonusVaultType);

    public void CollectedMissionPlusItem() => Collect(GameTuningDataFacade.Instance.GetIntValue("bonusVaultRewardAmount_missionsPlus"));

    /// <summary>The bar continues from the value that it shows, even if it is still moving.</summary>
    public void Collect(int points)
    {
        currentValue = Shown;
        (newValue, lerpTime) = (newValue + points, 0);
    }

    protected override void OnEnable() => vaultButton.Clicked.Add(this, OnVaultClicked);

    protected override void OnUpdate()
    {
        if (lerpTime >= 1) return;
        lerpTime = Math.Min(1, lerpTime + GameTime.Delta);
        Show();
        if (lerpTime >= 1 && newValue >= PointsPerVault) DoSetup();
    }

    void OnVaultClicked()
    {
        if (GetVault() is { } vault)
        {
            VaultRewardsScreen.BeginOpenVault(vault, DoSetup);
            return;
        }
        var query = GameMenu.Instance!.GetLayout<VaultQueryWidget>();
        query.SetData(new Vault { Type = (int)VaultType.Bonus, Tier = Tier, PlayerLeagueLevel = Profile.LeagueLevel }, TimeSpan.Zero);
        query.ShowWindow(vaultButton.RectTransform);
    }

    float Shown => float.Lerp(currentValue, newValue, lerpTime);

    void DoSetup()
    {
        var bonus = Profile.BonusVault;
        var points = (BonusVaultType == BonusVaultTier.Mission ? bonus?.Mission : bonus?.GoddessChallenge)?.Points ?? 0;
        var isFull = GetVault() is not null;
        full.SetActive(isFull);
        (currentValue, newValue, lerpTime) = (points, isFull ? PointsPerVault : points, 1);
        Show();
    }

    void Show()
    {
        fillProgress.FillAmount = Shown / PointsPerVault;
        textProgress.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$TEXT_RATIO", Math.Min((int)Shown, PointsPerVault), PointsPerVault);
    }
}
