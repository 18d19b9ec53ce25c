/*
 * Fills a fixed set of rows with lines of a card, either the main lines or the details of one. A
 * row remembers its line's index, which UpgradeStats uses to refresh it, so one of the Set methods
 * must come first. Presses on rows are passed on through OnClicked.
 */
using Engine;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The list of a card's values. Details of a value are shown only after a press on it.</summary>
public sealed class StatList : Component
{
    public required StatsContainer[] rows;

    public BaseEvent<StatsContainer> OnClicked { get; } = new();

    public void SetStats(Card card, bool showUpgrade)
    {
        var lines = Enumerable.Range(0, CountOf(card)).Where(line => !IsNested(card, line)).ToArray();
        // A line is a parent if the next one is nested.
        Show(card, lines, line => line + 1 < CountOf(card) && IsNested(card, line + 1), showUpgrade);
    }

    /// <summary>Shows the details of one line.</summary>
    public void SetNestedStats(Card card, int parent, bool showUpgrade)
    {
        // Stops at the first line that isn't nested, so details of later parents stay out.
        var lines = Enumerable.Range(parent + 1, CountOf(card) - parent - 1).TakeWhile(line => IsNested(card, line)).ToArray();
        Show(card, lines, _ => false, showUpgrade);
    }

    /// <summary>Updates the values after an upgrade, with an animation.</summary>
    public void UpgradeStats(Card card, bool showUpgrade)
    {
        foreach (var row in rows)
            if (row.SceneObject.ActiveSelf) row.DoUpgrade(CardStatValues.Describe(card, row.StatIndex), showUpgrade);
    }

    protected override void OnWake()
    {
        foreach (var row in rows) row.OnClicked.AddListener(OnClicked.SendMessage);
    }

    void Show(Card card, int[] lines, Func<int, bool> isParent, bool showUpgrade)
    {
        // Goes over the rows, not the lines, to hide those left from a longer list. Lines beyond
        // the last row aren't shown.
        for (var i = 0; i < rows.Length; i++)
        {
            rows[i].SceneObject.SetActive(i < lines.Length);
            if (i < lines.Length) rows[i].SetData(CardStatValues.Describe(card, lines[i]), isParent(lines[i]), showUpgrade);
        }
    }

    static int CountOf(Card card) => card.Look.Stats.Length;

    static bool IsNested(Card card, int line) => CardStatValues.IsNested(card.Look.Stats[line]);
}
