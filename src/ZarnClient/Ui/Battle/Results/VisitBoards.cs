using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>What the boards of both sides tell after visitors: who came, and how far they got.</summary>
public sealed class VisitBoards : Component
{
    const float Head = 112, Foot = 16, WaveHeight = 108, CountHeight = 84, RowHeight = 112;

    public required SceneObject guests, damage;
    public required Transform waves;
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
        for (var wave = 0; wave < challenge.WaveCount; wave++) waveInfos.Acquire(waves, info => info.SetData(challenge, wave));
        visitors.Height = Head + challenge.WaveCount * WaveHeight + Foot;

        var all = RoomPlacementRegister.Instance.Count(room => room.Rules.Objects.Any(thing => thing.Rules.IsHeart));
        count.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_ROOMS_BROKEN", broken.Count, all);
        var seen = Math.Min(broken.Count, inRow * rows.Length);
        for (var i = 0; i < seen; i++)
        {
            var card = rooms.Acquire(rows[i / inRow]);
            card.Show(broken[i]);
            card.Greyed = true;
        }
        owner.Height = Head + CountHeight + (seen + inRow - 1) / inRow * RowHeight + Foot;
    }

    public void Clear()
    {
        SetShown(false);
        waveInfos.ReleaseAll();
        rooms.ReleaseAll();
    }

    void SetShown(bool shown)
    {
        guests.SetActive(shown);
        damage.SetActive(shown);
    }
}
