/*
 * Plays the game from a stored hold to its home state and checks that two more portals and the
 * active tunnel object come with a cellar and go without one. Rebuild wraps each change in a visit
 * to build mode; both measures are read again after it.
 */
using Client.Tests.Flow;
using XnaGeometry;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.FortressMap;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Fortress;

public class CellarTests : GameTest
{
    const int GoldCellar = 101;

    protected override string FirstHold => "level10";

    static int Doors => PortalPlacementRegister.Instance.Count;
    static bool IsTunnelOpen => Find<Diggings>()!.Transform.Child("Tunnel 4")!.SceneObject.ActiveSelf;

    [Fact]
    public void TheWaysBelowGroundOpenWithTheFirstCellarAndCloseWithTheLast()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        Assert.Equal((4, true), (Doors, IsTunnelOpen));

        Rebuild(() => BuildModeSerialization.Instance!.ClearFort());
        Assert.Equal((2, false), (Doors, IsTunnelOpen));

        Rebuild(() =>
        {
            // The sequence matters: the room has to stand before stairs are generated for it, and
            // the paths are updated last, over both.
            Room.CreateRoom(GoldCellar).SetGridPosition(new Int2(7, 5), false);
            StairPlacementOperations.GenerateStairsOutsideOfBuildMode();
            NavCreationOperations.UpdateNavPlacement();
        });
        Assert.Equal((4, true), (Doors, IsTunnelOpen));
    }

    /// <summary>
    /// Waits for the edit screen to be shown before the change, and for home after quitting, so
    /// assertions see the finished hold.
    /// </summary>
    void Rebuild(Action change)
    {
        GameMenu.TransitionToBuildMode();
        PlayUntil(() => GameMenu.Instance!.TryGetLayout<EditFortressScreen>(out var screen) && screen.IsInShownState, "Build mode");
        change();
        BuildModeSerialization.Quit();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
    }
}
