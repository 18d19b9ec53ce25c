using Client.Tests.Widgets;
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Client.Tests.Campaign;

public class CampaignMapTests : WidgetTest
{
    [Theory]
    [InlineData("campaign-map-shelf")]
    [InlineData("campaign-map-coast")]
    public void EachLevelIsOpenedByItsOwnPlayButtonAndItsOwnGround(string name)
    {
        var map = Templates.Copy(Templates.Find(name)!, Canvas.Transform);
        CampaignMapLevelOverlay[] levels =
            [.. map.Get<WorldCampaignMap>()!.Levels.Select(level => level.SceneObject.GetAbove<CampaignMapLevelOverlay>()!)];
        foreach (var level in levels) level.play.SceneObject.SetActive(false);
        foreach (var level in levels)
        {
            Assert.Equal(level.button, Under(level.RectTransform));
            level.play.SceneObject.SetActive(true);
            Assert.Equal(level.play, Under(level.play.RectTransform));
            level.play.SceneObject.SetActive(false);
        }
    }

    static FluidButton? Under(RectTransform piece) =>
        Engine.Interface.Canvas.TopmostAt(piece.ScreenRect.Center)?.GetAbove<FluidButton>();
}
