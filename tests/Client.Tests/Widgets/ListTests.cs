/*
 * Checks the lists that hold an object for each entry, the popup choice built on a scrolled list,
 * and the column and grid groups. Most list tests start from four entries named 0 to 3 and compare
 * Order, the names from left to right, with PlaceOf, the left edge on the screen. Changes that
 * aren't immediate take time, so places are checked both on the way and at rest.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Client;

namespace Client.Tests.Widgets;

public class ListTests : WidgetTest
{
    /// <summary>Entries of 100 units without gaps, in a window of 500.</summary>
    readonly FluidScrollList list;

    public ListTests()
    {
        list = Add(Ui.ItemList(() => Ui.Tray(100, 100), 0).Sized(500, 100)).Part<FluidScrollList>();
        for (var i = 0; i < 4; i++) list.InsertListItem(immediate: true).SceneObject.Name = $"{i}";
        Pass(0.02f);
    }

    string Order =>
        string.Join(' ', list.Content!.Children.Where(child => child.SceneObject.ActiveSelf).Select(child => child.SceneObject.Name));

    /// <summary>
    /// The list begins at 0 and entries are 100 wide, so the entry at index n rests at 100 times n.
    /// Rounding takes off what the movement leaves over.
    /// </summary>
    float PlaceOf(string name) => MathF.Round(list.SceneObject.Find(name)!.RectTransform.ScreenRect.X);

    [Fact]
    public void NeighboursMakeRoomAndCloseUp()
    {
        var added = list.InsertListItem(2, immediate: false);
        added.SceneObject.Name = "new";
        Pass(0.12f);
        Assert.False(added.IsRunning);
        // On its way from 200 to 300, while the new item isn't running yet.
        Assert.InRange(PlaceOf("2"), 220, 290);
        Pass(0.2f);
        Assert.Equal(("0 1 new 2 3", 200, 300), (Order, PlaceOf("new"), PlaceOf("2")));

        list.RemoveListItem(list.Items[0], immediate: false);
        Pass(0.02f);
        // The removed entry still takes some room, so its neighbour slides from 100 to 0 and
        // doesn't jump.
        Assert.InRange(PlaceOf("1"), 70, 100);
        Pass(0.3f);
        Assert.Equal(("1 new 2 3", 0), (Order, PlaceOf("1")));
    }

    [Fact]
    public void ManyNewItemsAtOnceAllArrive()
    {
        // The later indices lie beyond the end: the sixth round asks for 10 in a list of 9. These
        // items must arrive as well, which makes 4 + 8 = 12, or 1200 units.
        for (var i = 0; i < 8; i++) list.InsertListItem(i * 2, immediate: false);
        Pass(1);
        Assert.Equal(12, list.Items.Count(item => item.IsRunning));
        Assert.Equal(1200, list.Content!.Size.X);
    }

    [Fact]
    public void AnItemCanBeTakenOutOfTheListInTheMiddleOfADrag()
    {
        list.ListItemDragBegin.AddListener((item, _) => Heard.Add($"take {item.SceneObject.Name}"));
        list.ListItemDragUpdate.AddListener((item, pointer) => Heard.Add($"{pointer.Position.Y}"));
        list.ListItemDragEnd.AddListener((_, _) => Heard.Add("drop"));
        list.OnDragEndEvent.AddListener(_ => Heard.Add("rest"));
        // The same movement with the events marked 1 must not take an item.
        Pass(0.02f, InputEvent.Press(new(150, 1030), 1), InputEvent.Move(new(150, 900), 1), InputEvent.Release(new(150, 900), 1));
        Assert.Empty(Heard);

        Pass(0.02f, InputEvent.Move(new(150, 1030)), InputEvent.Press(new(150, 1030)), InputEvent.Move(new(150, 1010)));
        // Set in the middle of the drag, this ends the list's own part (rest), while the item's
        // drag goes on to 900 and is dropped on release.
        list.IgnoreScrollDrag = true;
        Pass(0.02f, InputEvent.Move(new(150, 900)), InputEvent.Release(new(150, 900)));
        Assert.Equal(["take 1", "1010", "rest", "900", "drop"], Heard);
    }

    [Fact]
    public void APlaceOpensUnderTheFinger()
    {
        list.EnableSpacingOnDrag = true;
        Pass(0.02f, InputEvent.Move(new(170, 1030)), InputEvent.Press(new(170, 1030)));
        // The finger is in the right half of entry 1, which covers 100 to 200, so the gap opens
        // behind it and pushes 2 from 200 to 300.
        Pass(0.3f, InputEvent.Move(new(175, 1030)));
        Assert.Equal((100, 300), (PlaceOf("1"), PlaceOf("2")));
        Assert.Equal("0 1 new 2 3", Order.Replace("ListItemSpacer", "new"));
        // 250 lies in the open gap. The new item takes the place of the spacer, so 2 stays at 300
        // when the finger lets go.
        list.InsertListItem(new Vector2(250, 1030), immediate: false).SceneObject.Name = "new";
        Pass(0.02f, InputEvent.Release(new(175, 1030)));
        Assert.Equal(("0 1 new 2 3", 300), (Order, PlaceOf("2")));

        Pass(0.02f, InputEvent.Press(new(175, 1030)));
        Pass(0.3f, InputEvent.Move(new(180, 1030)));
        Assert.Equal(400, PlaceOf("2"));
        // Nothing was put into the gap this time, so it closes and 2 goes back from 400 to 300.
        Pass(0.3f, InputEvent.Release(new(180, 1030)));
        Assert.Equal(("0 1 new 2 3", 300), (Order, PlaceOf("2")));
        list.EnableSpacingOnDrag = false;
    }

    [Fact]
    public void AChoiceUnfoldsAroundWhatIsChosenAndComesToRestOnAWord()
    {
        var choice = Add(Ui.Choice(), 800, 400).Part<FluidPopupList>();
        string[] words = ["a", "b", "c", "d", "e", "f", "g"];
        choice.SetListData(words);
        choice.SelectedValue = "c";
        Click(choice.ActivationButton.SceneObject);
        Pass(0.02f);
        // The list opens with the chosen word exactly over the choice.
        Assert.Equal(choice.RectTransform.ScreenRect.Center.Y, Entry("c").ScreenRect.Center.Y, 0.1f);

        var at = choice.RectTransform.ScreenRect.Center;
        Pass(0.02f, InputEvent.Move(at), InputEvent.Press(at));
        // Ten moves of 9 carry the list 90 units up; once released it settles with d, the word
        // after c, in the middle and not between two words.
        for (var i = 0; i < 10; i++) Pass(0.02f, InputEvent.Move(at += new Vector2(0, 9)));
        Pass(0.2f);
        Pass(1, InputEvent.Release(at));
        Assert.Equal(choice.RectTransform.ScreenRect.Center.Y, Entry("d").ScreenRect.Center.Y, 0.1f);
        Pass(1, InputEvent.Wheel(at, 1));
        Pass(1, InputEvent.Wheel(at, -1));
        Assert.Equal(choice.RectTransform.ScreenRect.Center.Y, Entry("e").ScreenRect.Center.Y, 0.1f);
        Click(Entry("e").SceneObject);
        Assert.Equal(("e", false), (choice.SelectedValue, choice.IsDisplayingList));

        Click(choice.ActivationButton.SceneObject);
        // A press outside closes the list and leaves the choice as it was, so Hide finds nothing
        // to hide and returns false.
        Pass(0.02f, InputEvent.Move(new(10, 10)), InputEvent.Press(new(10, 10)), InputEvent.Release(new(10, 10)));
        Assert.Equal(("e", false), (choice.SelectedValue, choice.Hide()));
        choice.SetListData(["x", "y"]);
        // An index past the end is cut to the last word, and a value that isn't in the list falls
        // back to the first.
        choice.SelectedIndex = 7;
        Assert.Equal(("y", 144), (choice.ActivationButton.SceneObject.Text.Text, choice.scrollRect.RectTransform.Size.Y));
        choice.SelectedValue = "?";
        Assert.Equal("x", choice.SelectedValue);

        RectTransform Entry(string word) =>
            choice.scrollRect.SceneObject.GetAllBelow<FluidPopupListItem>().First(item => item.text.Text == word).RectTransform;
    }

    [Fact]
    public void GroupsCanDrawTheUpperOverTheLower()
    {
        var column = Add(Ui.Group(Ui.Tray(50, 50).Named("a"), Ui.Tray(50, 50).Named("b"), Ui.Tray(50, 50).Named("c")).Sized(50, 400))
            .Add(new FluidVerticalLayoutGroup { ReverseDrawOrder = true, Spacing = 10 });
        Pass(0.04f);
        column.Spacing = 20;
        Pass(0.04f);
        // The children are turned round so that a is painted last, over b, yet a keeps the highest
        // place. Steps of 50 + 20 give 1030, 960 and 890.
        Assert.Equal(["c", "b", "a"], column.Transform.Children.Select(child => child.SceneObject.Name));
        Assert.Equal(
            [1030, 960, 890], ((string[])["a", "b", "c"]).Select(name => column.SceneObject.Find(name)!.RectTransform.ScreenRect.Y));
        column.ReverseDrawOrder = false;
        // Taking it back reorders the children at once, without a frame in between.
        Assert.Equal("a", column.Transform.Children[0].SceneObject.Name);
        // Three elements of 100 and two gaps of 20 need 340, less than the 400 there are, so a
        // group that may only grow keeps its size.
        column.SizeToElements(100, 3, onlyGrow: true);
        Assert.Equal(400, column.RectTransform.Size.Y);
        column.SizeToElements(100, 3, onlyGrow: false);
        Assert.Equal(340, column.RectTransform.Size.Y);
    }

    [Fact]
    public void GridCellsFillTheGrid()
    {
        var grid = Add(Ui.Group([.. Enumerable.Range(0, 7).Select(_ => Ui.Tray(10, 10))]).Sized(600, 400))
            .Add(new FluidGridLayoutGroup { CellSize = new(200, 150) });
        Assert.Equal(9 * 7, grid.MaxElementsVisible);
        (grid.Constraint, grid.ConstraintCount, grid.Spacing) = (GridConstraint.FixedColumnCount, 3, new(10));
        // Three columns leave 600 - 20 = 580 for the cells. Seven elements need three rows, which
        // leaves 400 - 20 = 380 in height.
        GridLayoutHelper.FixupCellSizes(grid);
        Assert.Equal(new Vector2(580 / 3f, 380 / 3f), grid.CellSize);
    }
}
