using System.Numerics;
using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows the details of a value that was pressed, below it or, if there is no room, above it.</summary>
public sealed class SecondaryStatsPopup : Component
{
    public required StatList stats;
    public required FluidButton closeButton;

    /// <summary>Points from the edge at the value's mark.</summary>
    public required RectTransform pointer;

    /// <summary>The value whose details are shown.</summary>
    public StatsContainer? ActiveStat { get; private set; }

    public bool IsShowingStats => ActiveStat is not null;

    public void ShowStats(StatsContainer stat, Card card, bool showUpgrade)
    {
        ActiveStat = stat;
        SceneObject.SetActive(true);
        stats.SetNestedStats(card, stat.StatIndex, showUpgrade);
        var row = stat.RectTransform.ScreenRect;
        var hangs = row.Center.Y > Screen.Height / 2f;
        RectTransform.Pivot = new(0.5f, hangs ? 1 : 0);
        var edge = hangs ? row.Min.Y : row.Max.Y;
        Transform.Position = new Vector3(row.Center.X, edge, Transform.Position.Z);
        pointer.Position = new Vector3(stat.info.RectTransform.ScreenRect.Center.X, edge, Transform.Position.Z);
    }

    public void UpgradeStats(Card card, bool showUpgrade)
    {
        if (IsShowingStats) stats.UpgradeStats(card, showUpgrade);
    }

    public void HideStats()
    {
        ActiveStat = null;
        SceneObject.SetActive(false);
    }

    protected override void OnEnable() => closeButton.Clicked.Add(this, HideStats);
}
