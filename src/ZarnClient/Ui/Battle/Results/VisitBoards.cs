/*
 * Fills the result boards with a view per wave and a greyed card per broken room, then gives both
 * player panels one height that fits the taller side. Showing only takes views from the pools, so
 * the boards have to be cleared before they are shown again.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>What the boards of both sides tell after visitors: who came, and how far they got.</summary>
public sealed class VisitBoards : Component
{
    const float Head = 112, Foot = 16, MostOfWaves = 540, CountHeight = 84, RowHeight = 112;

    public required SceneObject damage;
    public required ScrollRect waves;
    public required FluidText count;
    public required Transform[] rows;
    public required FluidViewPool<ChallengeWaveInfo> waveInfos;
    public required FluidViewPool<CardPicture> rooms;

    /// <summary>As many as fit into a row.</summary>
    public required int inRow;

    /// <param name="broken">The cards of the rooms.</param>
    public void Show(ChallengeRow challenge, IReadOnlyList<int> broken, PlayerInfoContainer owner, PlayerInfoContainer visitors)
    {
        SetShown(true);
        for (var wave = 0; wave < challenge.WaveCount; wave++) waveInfos.Acquire(waves.Content!, info => info.SetData(challenge, wave));
        var height = Math.Min(Layout.GetPreferred(waves.Content!, 1), MostOfWaves);
        // Moves only the lower edge, so the list keeps its top and grows downwards, to 540 at
        // most.
        waves.RectTransform.OffsetMin = waves.RectTransform.OffsetMin with { Y = waves.RectTransform.OffsetMax.Y - height };

        var all = RoomPlacementRegister.Instance.Count(room => room.Rules.Objects.Any(thing => thing.Rules.IsHeart));
        count.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_ROOMS_BROKEN", broken.Count, all);
        // Rooms beyond the last row get no card, though the text still counts them.
        var seen = Math.Min(broken.Count, inRow * rows.Length);
        for (var i = 0; i < seen; i++)
        {
            var card = rooms.Acquire(rows[i / inRow]);
            card.Show(broken[i]);
            card.Greyed = true;
        }
        // The division rounds up: 5 cards at 4 in a row give (5 + 3) / 4 = 2 rows, so the cards
        // need 84 + 2 * 112 = 308.
        owner.Height = visitors.Height = Head + Foot + Math.Max(height, CountHeight + (seen + inRow - 1) / inRow * RowHeight);
    }

    public void Clear()
    {
        SetShown(false);
        waveInfos.ReleaseAll();
        rooms.ReleaseAll();
    }

    void SetShown(bool shown)
    {
        waves.SceneObject.SetActive(shown);
        damage.SetActive(shown);
    }
}
