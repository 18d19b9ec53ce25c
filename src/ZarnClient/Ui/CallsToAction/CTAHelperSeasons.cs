/*
 * Lights the seasons button while there is a current tour, the player has enough medals and the
 * tour's id differs from the last one saved as seen. Login, profile, season and custom data events
 * all run Update, which works the marker out anew from these inputs.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>Sets the marker for a weekly tour that the player could join and hasn't seen yet.</summary>
public sealed class CTAHelperSeasons : IGameComponent
{
    static readonly CTAKey Key = new(CTACategory.SeasonsRootButton);

    public static bool IsCalling => CTAComponent.Instance?.Check(Key, (int)CTATypeSeason.NewSeason) == true;

    /// <summary>
    /// Ids are compared for difference, not for order: with 7 saved, tour 8 calls until
    /// MarkSeasonAsSeen(8).
    /// </summary>
    static bool HasUnseenSeason =>
        SeasonsHUDWidget.HasEnoughMedals
        && SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour) is { } tour
        && CTAComponent.Instance?.GetCustomUserData(CTACustomUserDataKey.LastSeenSeasonId) != tour.SeasonId;

    public static void MarkSeasonAsSeen(int seasonId) =>
        CTAComponent.Instance?.SetCustomUserData(CTACustomUserDataKey.LastSeenSeasonId, seasonId);

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, Update);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, Update);
        SeasonsUpdated.AddListener(this, Update);
        CTACustomUserDataChangedEvent.AddListener(this, (_, _) => Update());
    }

    static void Update()
    {
        // Without a profile the marker keeps its last state.
        if (LocalPlayer.Instance?.Profile is not null)
            CTAComponent.Instance?.Toggle(Key, (int)CTATypeSeason.NewSeason, HasUnseenSeason, sessionOnly: true);
    }
}
