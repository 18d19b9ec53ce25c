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

    public void Show(ChallengeRow challenge, PlayerInfoContainer owner, PlayerInfoContainer visitors)
    {
        SetShown(true);
        for (var wave = 0; wave < challenge.WaveCount; wave++) waveInfos.Acquire(waves, info => info.SetData(challenge, wave));
        visitors.Height = Head + challenge.WaveCount * WaveHeight + Foot;

        var all = RoomsRenderer.Instance!.RenderObjects.Select(shown => shown.Room).Where(HasHeart).ToList();
        var broken = all.Where(room => CombatLevelSetup.GetHeart(room) is null).ToList();
        count.Text = $"{broken.Count}/{all.Count}";
        var seen = Math.Min(broken.Count, inRow * rows.Length);
        for (var i = 0; i < seen; i++)
        {
            var card = rooms.Acquire(rows[i / inRow]);
            card.Show(CombatUtilities.CardOf(broken[i].TypeId, CardType.Room));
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

    static bool HasHeart(IRoom room) => room.Rules.Objects.Any(thing => thing.Rules.IsHeart);
}
