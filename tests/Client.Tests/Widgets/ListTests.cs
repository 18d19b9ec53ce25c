using System.Numerics;
using Engine;
using Engine.Input;
using TolmCommon.Client;

namespace Client.Tests.Widgets;

public class ListTests : WidgetTest
{
    /// <summary>Entries of 100 units without gaps, in a window of 500.</summary>
    readonly FluidScrollList list;

    public ListTests()
    {
        list = Add(Ui.ItemList(() => Ui.Tray(100, 100), 0).Sized(500, 100)).Part<FluidScrollList>();
        for (var i = 0; i < 4; i++) list.AddListItem().SceneObject.Name = $"{i}";
        Pass(0.02f);
    }

    string Order =>
        string.Join(' ', list.Content!.Children.Where(child => child.SceneObject.ActiveSelf).Select(child => child.SceneObject.Name));

    float PlaceOf(string name) => MathF.Round(list.SceneObject.Find(name)!.RectTransform.ScreenRect.X);

    [Fact]
    public void NeighboursCloseUp()
    {
        list.RemoveListItem(list.Items[1]);
        Pass(0.02f);
        Assert.InRange(PlaceOf("2"), 170, 200);
        Pass(0.3f);
        Assert.Equal(("0 2 3", 100), (Order, PlaceOf("2")));
    }

    [Fact]
    public void AnItemCanBeTakenOutOfTheListInTheMiddleOfADrag()
    {
        list.ListItemDragBegin.AddListener((item, _) => Heard.Add($"take {item.SceneObject.Name}"));
        list.ListItemDragUpdate.AddListener((item, pointer) => Heard.Add($"{pointer.Position.Y}"));
        list.ListItemDragEnd.AddListener((_, _) => Heard.Add("drop"));
        list.OnDragEndEvent.AddListener(_ => Heard.Add("rest"));
        Pass(0.02f, InputEvent.Press(new(150, 1030), 1), InputEvent.Move(new(150, 900), 1), InputEvent.Release(new(150, 900), 1));
        Assert.Empty(Heard);

        Pass(0.02f, InputEvent.Move(new(150, 1030)), InputEvent.Press(new(150, 1030)), InputEvent.Move(new(150, 1010)));
        list.IgnoreScrollDrag = true;
        Pass(0.02f, InputEvent.Move(new(150, 900)), InputEvent.Release(new(150, 900)));
        Assert.Equal(["take 1", "1010", "rest", "900", "drop"], Heard);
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
        Assert.Equal(choice.RectTransform.ScreenRect.Center.Y, Entry("c").ScreenRect.Center.Y, 0.1f);

        var at = choice.RectTransform.ScreenRect.Center;
        Pass(0.02f, InputEvent.Move(at), InputEvent.Press(at));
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
        Pass(0.02f, InputEvent.Move(new(10, 10)), InputEvent.Press(new(10, 10)), InputEvent.Release(new(10, 10)));
        Assert.Equal(("e", false), (choice.SelectedValue, choice.Hide()));
        choice.SetListData(["x", "y"]);
        choice.SelectedIndex = 7;
        Assert.Equal(("y", 144), (choice.ActivationButton.SceneObject.Text.Text, choice.scrollRect.RectTransform.Size.Y));
        choice.SelectedValue = "?";
        Assert.Equal("x", choice.SelectedValue);

        RectTransform Entry(string word) =>
            choice.scrollRect.SceneObject.GetAllBelow<FluidPopupListItem>().First(item => item.text.Text == word).RectTransform;
    }
}
