/*
 * Checks layout, pointer handling, text input and toggles by building elements on a canvas and
 * feeding input events to Host.Frame. xUnit creates a new instance for each test case, so the
 * canvas and the list "heard" start afresh. Add places elements in lower-left coordinates,
 * AddButton makes them record their clicks, and Ear records the raw pointer calls. Layout tests
 * compare rectangles instead; their numbers assume a screen of 1920 by 1080 unless the test
 * resizes it.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using Engine.Interface;

namespace Client.Tests.Scenes;

public class InterfaceTests : SceneFixture
{
    readonly SceneObject canvas;
    readonly List<string> heard = [];

    public InterfaceTests() => canvas = new SceneObject("canvas", new RectTransform()).With(new Canvas());

    SceneObject Add(string name, Rect at, SceneObject? parent = null)
    {
        var added = new SceneObject(name, new RectTransform()).With(new Image());
        (parent ?? canvas).Add(added);
        var rect = added.RectTransform;
        // Anchors and pivot at zero make the rectangle count from the parent's lower left corner.
        // An element added later lies above its earlier siblings, which the pointer tests rely on.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        (rect.AnchoredPosition, rect.SizeDelta) = (at.Min, at.Size);
        return added;
    }

    Button AddButton(string name, Rect at, SceneObject? parent = null)
    {
        var button = Add(name, at, parent).Add(new Button());
        button.Clicked.Add(() => heard.Add(name));
        return button;
    }

    /// <summary>
    /// Press and release come in separate frames, so a control is seen as pressed for one frame
    /// before its click.
    /// </summary>
    static void Click(float x, float y)
    {
        Host.Frame(0.02f, InputEvent.Move(new(x, y)), InputEvent.Press(new(x, y)));
        Host.Frame(0.02f, InputEvent.Release(new(x, y)));
    }

    /// <summary>
    /// Takes part in both presses and drags, so the order of the words shows which calls an element
    /// receives and which go to another.
    /// </summary>
    sealed class Ear(List<string> heard) : Component, IPointerDown, IPointerUp, IPointerClick, IBeginDrag, IDrag, IEndDrag, IDeselect
    {
        public void OnPointerDown(PointerEvent pointer) => heard.Add("down");
        public void OnPointerUp(PointerEvent pointer) => heard.Add("up");
        public void OnPointerClick(PointerEvent pointer) => heard.Add("click");
        public void OnBeginDrag(PointerEvent pointer) => heard.Add("begin");
        public void OnDrag(PointerEvent pointer) => heard.Add("drag");
        public void OnEndDrag(PointerEvent pointer) => heard.Add("end");
        public void OnDeselect(PointerEvent pointer) => heard.Add($"deselected by {pointer.PressedOn?.Name ?? "nothing"}");
    }

    [Fact]
    public void OneUnitIsOnePixelWhateverTheCanvasScale()
    {
        canvas.Add(new CanvasScaler());
        var box = Add("box", new(100, 200, 300, 50));
        Screen.Resize(1280, 720);
        // 1280 of 1920 is a scale of 2/3: 100 becomes 66.667 and 300 becomes 200. In the other
        // direction, pixel 640 becomes 960 units.
        Assert.Equal(new Rect(66.667f, 133.333f, 200, 33.333f), Rounded(box.RectTransform.ScreenRect));
        box.Transform.Position = new(640, 360, 0);
        Assert.Equal(new Vector2(960, 540), box.RectTransform.AnchoredPosition);
        // The box is 200 pixels wide from 640 on, so its edge at 840 lies between the two points.
        Assert.True(box.RectTransform.Contains(new(839, 392)));
        Assert.False(box.RectTransform.Contains(new(841, 392)));

        static Rect Rounded(Rect rect) => new(Round(rect.X), Round(rect.Y), Round(rect.Width), Round(rect.Height));
        static float Round(float value) => MathF.Round(value, 3);
    }

    [Fact]
    public void PivotsMoveTheRectangleAndAnchorsKeepTheOffsets()
    {
        var rect = Add("box", new(100, 100, 200, 100)).RectTransform;
        rect.Pivot = new(1, 0.5f);
        // Position and size stay, but the point at (100, 100) is now the middle of the right edge:
        // 100 − 200 = −100 and 100 − 50 = 50.
        Assert.Equal(new Rect(-100, 50, 200, 100), rect.ScreenRect);

        rect.Pivot = default;
        (rect.AnchorMin, rect.AnchorMax) = (new(-0.125f, 0), new(1.125f, 1));
        Assert.Equal((new(100, 100), new(200, 100)), (rect.AnchoredPosition, rect.SizeDelta));
        // The left anchor lies at −0.125 × 1920 = −240, and the offset of 100 gives −140. The size
        // adds to the span of the anchors, so the height is 1080 + 100.
        Assert.Equal(new Rect(-140, 100, 1920 * 1.25f + 200, 1180), rect.ScreenRect);

        var inner = Add("inner", new(10, 10, 20, 20), rect.SceneObject).RectTransform;
        var place = inner.Position;
        inner.SetParent(canvas.Transform, Keep.World);
        Assert.Equal(place, inner.Position);
        // Without Keep.World the local place is kept, so the element moves by the parent's corner
        // at (−140, 100).
        inner.SetParent(rect);
        Assert.Equal(place + new Vector3(-140, 100, 0), inner.Position);
    }

    /// <summary>Keeps an element between two opposite corners of something in the world.</summary>
    sealed class Follower(Camera camera, Vector3 low, Vector3 high) : Component
    {
        /// <summary>
        /// Runs in the late update, so the camera's position of this same frame is used. The points
        /// come as fractions of the picture and serve directly as anchors.
        /// </summary>
        protected override void OnLateUpdate()
        {
            var (from, to) = (camera.ToPicture(low), camera.ToPicture(high));
            (RectTransform.AnchorMin, RectTransform.AnchorMax) = (new(from.X, from.Y), new(to.X, to.Y));
        }
    }

    [Fact]
    public void AnElementLiesOverItsPlaceInTheWorldInTheSameFrame()
    {
        canvas.Add(new CanvasScaler());
        Screen.Resize(1600, 900);
        var camera = new SceneObject("camera").Add(new Camera { Orthographic = true, OrthographicSize = 45, Aspect = 16 / 9f });
        // Has no size of its own, so its rectangle is exactly the span between the anchors.
        var overlay = Add("overlay", default);
        overlay.Add(new Follower(camera, new(0, 0, 50), new(32, 20, 50)));
        // Moved after the follower was added and before the only frame, so a follower one frame
        // behind would fail. The view is 90 units high on 900 pixels, ten pixels a unit: 32 by 20
        // units give 320 by 200, centred on the camera.
        camera.Transform.Position = new(16, 10, 0);
        Host.Frame(0.02f);
        Assert.Equal((new(800, 450), new(320, 200)), (overlay.RectTransform.ScreenRect.Center, overlay.RectTransform.ScreenRect.Size));
        Assert.Equal(0, overlay.Transform.Position.Z);
    }

    [Fact]
    public void PointersStopAtTheTopmostElementHoweverTransparent()
    {
        AddButton("below", new(0, 0, 100, 100));
        AddButton("beside", new(200, 0, 100, 100));
        var veil = Add("veil", new(0, 0, 100, 100));
        // Even a fully transparent image stops the pointer; only CatchesTouches, switched off
        // below, lets it through.
        veil.Get<Image>()!.Color = Color.Clear;
        Click(50, 50);
        Click(250, 50);
        Assert.Equal(["beside"], heard);

        veil.Get<Image>()!.CatchesTouches = false;
        Click(50, 50);
        Assert.Equal(["beside", "below"], heard);
    }

    [Fact]
    public void ADisabledControlHearsOfClicksButDoesNotAct()
    {
        var button = AddButton("off", new(0, 0, 100, 100));
        button.SceneObject.Add(new Ear(heard));
        button.Interactable = false;
        Click(50, 50);
        // The pointer calls still reach the component beside the button, but "off" is missing
        // because Clicked did not run.
        Assert.Equal(["down", "up", "click"], heard);
        Assert.Equal(SelectionState.Disabled, button.State);
    }

    [Fact]
    public void ADragTakesThePressFromTheButtonBelow()
    {
        var list = Add("list", new(0, 0, 300, 300));
        list.Add(new Ear(heard));
        var button = AddButton("button", new(0, 0, 100, 100), list);

        Host.Frame(0.02f, InputEvent.Move(new(50, 50)), InputEvent.Press(new(50, 50)));
        Assert.Equal(SelectionState.Pressed, button.State);
        Host.Frame(0.02f, InputEvent.Move(new(55, 50)));
        // Five pixels are too few to begin a drag. The press went to the button, so the list has
        // not heard "down" either.
        Assert.Empty(heard);
        Host.Frame(0.02f, InputEvent.Move(new(70, 50)), InputEvent.Move(new(80, 50)));
        // The pointer is still over the button at 80, but its press is lost; the release below
        // therefore brings no click, only the end of the drag.
        Assert.Equal(SelectionState.Highlighted, button.State);
        Host.Frame(0.02f, InputEvent.Release(new(50, 50)));
        Assert.Equal(["begin", "drag", "drag", "end"], heard);
    }

    [Fact]
    public void OneElementMayHearOfPressAndDragAndOfWhatIsPressedNext()
    {
        Add("room", new(0, 0, 100, 100)).Add(new Ear(heard));
        Host.Frame(0.02f, InputEvent.Press(new(50, 50)), InputEvent.Move(new(50, 80)), InputEvent.Release(new(50, 80)));
        // A whole gesture may arrive in one frame. The drag replaces the click, and "up" comes
        // before "end".
        Assert.Equal(["down", "begin", "drag", "up", "end"], heard);
        heard.Clear();
        // Pressing where nothing lies takes the selection away, and the event then has no
        // PressedOn.
        Click(1000, 1000);
        Assert.Equal(["deselected by nothing"], heard);
    }

    [Fact]
    public void AControlMayVanishDuringItsOwnClick()
    {
        var button = AddButton("gone", new(0, 0, 100, 100));
        // The object is destroyed in the middle of its click, so the Ear beside the button no
        // longer hears "click" and the second click finds nothing.
        button.Clicked.Add(() => Scene.DestroyNow(button.SceneObject));
        button.SceneObject.Add(new Ear(heard));
        Click(50, 50);
        Click(50, 50);
        Assert.Equal(["down", "up", "gone"], heard);
    }

    [Fact]
    public void FingersTellTheWorldFromTheInterface()
    {
        // An element that does not hide the world still lies under the finger, but the finger must
        // not count as being over the interface.
        Add("overlay", new(0, 0, 100, 100)).Get<Image>()!.HidesWorld = false;
        Add("window", new(100, 0, 100, 100));
        Fingers.Down.Add(finger => heard.Add($"{finger.Index} {finger.OverInterface}"));
        Fingers.Tap.Add(finger => heard.Add("tap"));
        Fingers.Pinch.Add(scale => heard.Add($"pinch {scale:0.##}"));
        Click(50, 50);
        Click(150, 50);
        Host.Frame(0.02f, InputEvent.Press(new(500, 500)), InputEvent.Press(new(600, 500), 1));
        // The distance between the fingers grows from 100 to 200, hence a pinch of 2.
        Host.Frame(0.02f, InputEvent.Move(new(700, 500), 1));
        Assert.Equal(["0 False", "tap", "0 True", "tap", "0 False", "1 False", "pinch 2"], heard);
    }

    [Fact]
    public void APictureThatCoversItsFrameGrowsWithIt()
    {
        var frame = Add("frame", new(0, 0, 200, 100));
        var picture = Add("picture", default, frame).With(new AspectRatioFitter { Ratio = 2, Covers = true });
        Host.Frame(0.02f);
        Assert.Equal(new(200, 100), picture.RectTransform.Size);
        frame.RectTransform.SizeDelta = new(200, 300);
        Host.Frame(0.02f);
        // To cover 200 by 300 at a ratio of 2, the height decides: 300 × 2 = 600, wider than the
        // frame.
        Assert.Equal(new(600, 300), picture.RectTransform.Size);
    }

    [Fact]
    public void AListFollowsItsItemsAndScrollsToItsEnds()
    {
        var view = Add("view", new(0, 0, 200, 300));
        var content = Add("content", default, view);
        (content.RectTransform.AnchorMin, content.RectTransform.AnchorMax, content.RectTransform.Pivot) = (new(0, 1), new(1, 1), new(0, 1));
        content.With(new VerticalLayoutGroup { Spacing = 10 }, new ContentFitter());
        var scroll = view.Add(new ScrollRect { Content = content.RectTransform, Horizontal = false });
        for (var i = 0; i < 10; i++) Add($"{i}", new(0, 0, 200, 90), content);

        scroll.VerticalNormalizedPosition = 0;
        // Ten items of 90 and nine gaps of 10. No frame has run, so the layout must be up to date
        // as soon as it is asked for.
        Assert.Equal(990, content.RectTransform.Size.Y);
        Assert.Equal(new Rect(0, 0, 200, 90), content.Find("9")!.RectTransform.ScreenRect);

        content.Find("0")!.SetActive(false);
        scroll.VerticalNormalizedPosition = 1;
        // At 1 the list stands at its top. The hidden item takes no room, so the next one fills
        // 210 to 300.
        Assert.Equal(new Rect(0, 210, 200, 90), content.Find("1")!.RectTransform.ScreenRect);

        Host.Frame(0.02f, InputEvent.Press(new(100, 250)), InputEvent.Move(new(100, 200)), InputEvent.Move(new(100, 100)));
        // The list already stood at its top, so dragging down pulls it past its end; the 1.2 s
        // after the release let it spring back to 1.
        Assert.True(scroll.VerticalNormalizedPosition > 1);
        Host.Frame(0.02f, InputEvent.Release(new(100, 100)));
        for (var i = 0; i < 60; i++) Host.Frame(0.02f);
        Assert.Equal(1, scroll.VerticalNormalizedPosition, 0.001f);
    }

    /// <summary>Arranges its children in order, but draws the first one last.</summary>
    sealed class Reversed : VerticalLayoutGroup
    {
        public int Passes { get; private set; }

        protected override void SetVertical()
        {
            Passes++;
            // Undoes the turn of the pass before, so that the base class arranges the children in
            // their true order; the turn after it only changes the drawing order.
            if (Passes > 1) Turn();
            base.SetVertical();
            Turn();
        }

        void Turn()
        {
            // Reverses the children in place: from 0, 1, 2 the child at index 1 goes last, giving
            // 0, 2, 1, then the one at index 0, giving 2, 1, 0. Doing it twice restores the order.
            for (var i = Transform.Children.Count - 2; i >= 0; i--) Transform.Children[i].SetAsLastSibling();
        }
    }

    [Fact]
    public void AGroupMayReorderItsChildrenWhileItLaysThemOut()
    {
        var group = Add("group", new(0, 0, 100, 300)).Add(new Reversed());
        for (var i = 0; i < 3; i++) Add($"{i}", new(0, 0, 100, 50), group.SceneObject);
        Host.Frame(0.1f);
        Host.Frame(0.1f);
        // Reordering the children during a pass must not call for another one, or the group would
        // be laid out in every frame.
        Assert.Equal(1, group.Passes);
        group.Spacing = 10;
        Host.Frame(0.1f);
        Assert.Equal(2, group.Passes);
        Assert.Equal(["2", "1", "0"], group.Transform.Children.Select(child => child.SceneObject.Name));
        // Places still follow the true order: from the top at 300, steps of 50 plus the gap of 10.
        Assert.Equal([250, 190, 130], ((string[])["0", "1", "2"]).Select(name => group.SceneObject.Find(name)!.RectTransform.ScreenRect.Y));
    }

    [Fact]
    public void LinesThatDoNotFitGiveWayAndSpareRoomIsShared()
    {
        var row = Add("row", new(0, 0, 300, 50)).Add(new HorizontalLayoutGroup { Spacing = 20 });
        var icon = Add("icon", new(0, 0, 50, 50), row.SceneObject);
        var words = Add("words", default, row.SceneObject).Add(new LayoutElement { Preferred = new(400, 50), Minimum = new(100, -1) });
        Host.Frame(0.1f);
        // The wishes add up to 50 + 20 + 400 = 470. The words give way down to 300 − 70 = 230,
        // still above their minimum of 100.
        Assert.Equal((50, 230), (icon.RectTransform.Size.X, words.RectTransform.Size.X));
        words.Preferred = new(100, 50);
        // Now only 170 are wanted, and the flexible words take the spare 130, reaching the same
        // 230 the other way.
        words.Flexible = new(1, 0);
        Host.Frame(0.1f);
        Assert.Equal(new Rect(70, 0, 230, 50), words.RectTransform.ScreenRect);
    }

    [Fact]
    public void AnInputLineTakesTheKeyboardAndTellsOnlyRealChanges()
    {
        var field = Add("field", new(0, 0, 300, 50)).Add(new InputField { CharacterLimit = 5 });
        field.Changed.Add(text =>
        {
            heard.Add(text);
            // Sets the text from within its own change event: "a$" leads to a nested report of
            // "a", while setting an equal text reports nothing and so ends the recursion.
            field.Text = text.Replace("$", "");
        });
        Click(50, 20);
        InputEvent[] written = [.. "a$bcdefg".Select(letter => InputEvent.Type(new(letter)))];
        Host.Frame(0.02f, [.. written, InputEvent.Down(Key.Backspace), InputEvent.Up(Key.Backspace)]);
        Assert.Equal("abcd", field.Text);
        // With five letters the field is full, so "f" and "g" change nothing and are not reported;
        // Backspace then shortens "abcde".
        Assert.Equal(["a", "a$", "a", "ab", "abc", "abcd", "abcde", "abcd"], heard);

        Host.Frame(0.02f, InputEvent.Down(Key.Escape));
        // The field uses up this Escape to give up the keyboard, so the rest of the game must not
        // see it. The next one, without focus, is seen, and the typed letter is ignored.
        Assert.False(field.IsFocused || Keys.WentDown(Key.Escape));
        Host.Frame(0.02f, InputEvent.Up(Key.Escape), InputEvent.Down(Key.Escape), InputEvent.Type(new('x')));
        Assert.True(Keys.WentDown(Key.Escape));
        Assert.Equal("abcd", field.Text);
    }

    [Theory]
    [InlineData("All to you and to us understandably", "All to you|and to us|understandably")]
    [InlineData("Ah.\nThen on we go, to the next", "Ah.|Then on we|go, to the next")]
    [InlineData("An ice-cold bath", "An ice-|cold bath")]
    public void BrokenLinesAreAboutEquallyLong(string text, string lines)
    {
        // As wide as the longest expected line, with 1 to spare for rounding, so the label has no
        // need to break more often.
        var width = lines.Split('|').Max(line => new Label { Text = line }.PreferredWidth) + 1;
        var label = Add("label", new(0, 0, width, 200)).Add(new Label { Wraps = true, Text = text });
        // Letters at the same height form a line, and GroupBy keeps the lines in the order of the
        // text. Trim removes the space or line break left at a line's end.
        var shown = Enumerable.Range(0, text.Length).GroupBy(i => label.PositionOf(i).Y, i => text[i]);
        Assert.Equal(lines.Split('|'), shown.Select(line => string.Concat(line).Trim()));
    }

    [Fact]
    public void InAWrappedInputTheCaretGoesFromLineToLine()
    {
        var label = new Label { Wraps = true, EvensLines = false, SmallestSize = 0, Alignment = TextAlignment.Left };
        var field = Add("field", new(0, 0, 200, 100)).Add(new InputField { TextComponent = label });
        field.SceneObject.Add(new SceneObject("text", new RectTransform { SizeDelta = new(200, 100) }).With(label));
        field.Text = "Lanterns hang over the stairs";
        // Makes sure that the text really wraps, since otherwise the keys below would prove
        // nothing.
        Assert.True(label.PositionOf(0).Y > label.PositionOf(field.Text.Length).Y);
        field.Focus();
        Press(Key.Up);
        // Home makes the column certain, so Down arrives at the start of the next line, just
        // before "over".
        Press(Key.Home);
        Press(Key.Down);
        Host.Frame(0.02f, InputEvent.Type(new('|')));
        Assert.Equal("Lanterns hang |over the stairs", field.Text);

        void Press(Key key) => Host.Frame(0.02f, InputEvent.Down(key), InputEvent.Up(key));
    }

    [Fact]
    public void OfAGroupOneIsOnWhicheverIsPressed()
    {
        var group = new SceneObject("group").Add(new ToggleGroup());
        Toggle[] toggles = [.. Enumerable.Range(0, 3)
            .Select(_ => new SceneObject("toggle", new RectTransform()).Add(new Toggle { Group = group }))];
        foreach (var chosen in (int[])[0, 2, 1])
        {
            toggles[chosen].IsOn = true;
            // Switching off the one that is on must have no effect, because the group keeps one
            // on; only choosing another replaces it.
            toggles[chosen].IsOn = false;
            Assert.Equal([toggles[chosen]], toggles.Where(toggle => toggle.IsOn));
        }
    }
}
