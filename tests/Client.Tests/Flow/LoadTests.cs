/*
 * Checks that asset bundles stay loaded as long as some load still needs them. One test lets
 * category loads cross and then unloads them one by one; the other follows the bundles of a spare
 * room from the fortress into the workshop and back. Loads take frames to finish, so both let the
 * loader become idle before their last checks.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class LoadTests : GameTest
{
    const string Hero = "marda-quill", Guard = "quarry-brute";

    /// <summary>One that doesn't stand in the hold.</summary>
    const int NewRoom = 113;

    static AssetBundleLoader Loader => AssetBundleLoader.Instance;

    protected override string FirstHold => "level5";

    [Fact]
    public void LoadsThatCrossDontTakeFromEachOther()
    {
        PlayUntil(IsIn<GameModeYourFortressState>, "The fortress");
        List<string> ended = [];
        var first = Loader.CategoryLoader("ondemand", [Hero, Guard], "first", () => ended.Add("first"));
        var second = Loader.CategoryLoader("ondemand", [Hero, "rules"], "second", () => ended.Add("second"));
        // This load is given up before a frame has run, so "left" must not turn up among the ended
        // ones.
        OnDemandAssetLoadOp.Instance.Load3DUI(new Card { CardId = 1 }, () => ended.Add("left"));
        OnDemandAssetLoadOp.Instance.Unload3DUI();
        Assert.Empty(ended);
        PlayUntil(() => !Loader.Busy, "The end of all loads");

        Assert.Equal(["first", "second"], ended);
        // Both loads hold the hero, only the first holds the guard. Unloading the first therefore
        // frees the guard alone, and the hero goes with the second.
        Loader.CategoryUnloadImmediate(first);
        Assert.True(Loader.IsBundleLoaded(Hero));
        Assert.False(Loader.IsBundleLoaded(Guard));
        Loader.CategoryUnloadImmediate(second);
        Assert.False(Loader.IsBundleLoaded(Hero));
    }

    [Fact]
    public void TheHoldHasLoadedWhatStandsInItAndTheWorkshopAllThatCouldStandThere()
    {
        PlayUntil(IsIn<GameModeYourFortressState>, "The fortress");
        var standing = AssetsLoadListBuilder.RoomsBundleListFromFortressLayout().ToArray();
        Assert.All(["room-seat-hall", "props_league_1", "props_skinning_level2", .. standing], bundle =>
            Assert.True(Loader.IsBundleLoaded(bundle), bundle));
        LocalPlayer.LocalProfile.PlayerCards.Add(new() { CardId = Tables.Cards[NewRoom, CardType.Room].Id, Level = 1 });
        var spare = AssetsLoadListBuilder.RoomsBundlesFromLocalPlayerCards().Except(standing)
            .Where(bundle => bundle.StartsWith("room-", StringComparison.Ordinal)).ToArray();
        // The checks on spare bundles below would pass on an empty list without testing anything.
        Assert.NotEmpty(spare);
        Assert.DoesNotContain(spare, Loader.IsBundleLoaded);

        OnDemandAssetLoadOp.Instance.TransitionFromFortressEnvToBuildMode(() =>
            GameModeStateMachineContainer.SetNextState(typeof(GameModeBuildState)));
        PlayUntil(IsIn<GameModeBuildState>, "The workshop");
        Assert.All(spare, bundle => Assert.True(Loader.IsBundleLoaded(bundle), bundle));

        ZarnClient.BuildModeSerialization.Quit();
        PlayUntil(IsIn<GameModeYourFortressState>, "The way back");
        PlayUntil(() => !Loader.Busy, "The end of all loads");
        Assert.DoesNotContain(spare, Loader.IsBundleLoaded);
    }
}
