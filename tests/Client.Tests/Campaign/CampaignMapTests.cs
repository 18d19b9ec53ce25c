/*
 * Opens the campaign map in the running game and checks what can be touched on it and which level
 * calls for attention. Under finds the button that a touch at the centre of a piece would meet,
 * and the first test compares it with the expected one. The second test puts a vault into the
 * local profile and takes it out again while another screen covers the map.
 */
using Client.Tests.Flow;
using Engine;
using TolmCommon.Client;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Campaign;

public class CampaignMapTests : GameTest
{
    [Fact]
    public void EachLevelIsOpenedByItsOwnPlayButtonAndItsOwnHouse()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var screen = GameMenu.Instance!.GetLayout<CampaignMapScreen>();
        var chapters = CampaignUtilities.GetAvailableChapterOverviews();
        for (var chapter = 0; chapter < chapters.Length; chapter++)
        {
            Menu.Open<CampaignMapScreen>(map => map.SetData(chapters, chapter));
            PlayUntil(() => screen.MapLoaded, "The map");
            PlayUntil(() => !screen.IsTransitioning, "The open map");
            for (var i = 0; i < 20; i++) Host.Frame(1 / 30f);
            var levels = screen.SceneObject.GetAllBelow<CampaignMapLevelOverlay>();
            Assert.Equal(screen.Chapter.Levels.Length, levels.Count);
            // With the play buttons hidden, none of them can cover a house. They are then shown
            // one at a time and hidden again before the next house is examined.
            foreach (var level in levels) level.play.SceneObject.SetActive(false);
            foreach (var level in levels)
            {
                Assert.Equal(level, Under(level.RectTransform));
                level.play.SceneObject.SetActive(true);
                Assert.Equal(level.play, Under(level.play.RectTransform));
                level.play.SceneObject.SetActive(false);
            }
            screen.Close();
        }
    }

    [Fact]
    public void TheNextLevelCallsAgainWhenTheChaptersVaultIsOpen()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        var chapters = CampaignUtilities.GetAvailableChapterOverviews();
        var vaults = LocalPlayer.LocalProfile.Vaults;
        // The reward's id ties the vault to the first chapter. While it lies in the profile, no
        // level may be marked as next.
        var vault = new Vault { Id = "stars", Type = VaultType.Campaign, ContextualData = chapters[0].Chapter.Reward!.Id };
        vaults.Add(vault);
        Menu.Open<CampaignMapScreen>(map => map.SetData(chapters, 0));
        var screen = GameMenu.Instance!.GetLayout<CampaignMapScreen>();
        PlayUntil(() => screen is { MapLoaded: true, IsTransitioning: false }, "The map");
        Assert.DoesNotContain(screen.levelOverlayPool.Allocated, level => level.IsNext);

        Menu.Open<SeasonsScreen>();
        // The vault is removed only after the map has gone, so the map has to notice the change
        // when it is shown again.
        PlayUntil(() => !screen.IsInShownState, "Another screen");
        vaults.Remove(vault);
        Menu.Screen!.Close();
        PlayUntil(() => screen is { IsInShownState: true, IsTransitioning: false }, "The map again");
        Assert.Single(screen.levelOverlayPool.Allocated, level => level.IsNext);
    }

    /// <summary>
    /// Gives null if nothing lies at the centre or if what lies there belongs to no button, so a
    /// covered piece fails the comparison.
    /// </summary>
    static FluidButton? Under(RectTransform piece) =>
        Engine.Interface.Canvas.TopmostAt(piece.ScreenRect.Center)?.GetAbove<FluidButton>();
}
