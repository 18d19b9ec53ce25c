using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Client.Tests.Shell;

public class ChoiceTests : ShellTest
{
    sealed class Form : Dialog;

    static readonly SceneObject Template = Templates.Make("Form", () => new Ui().Group(new Ui().Choice().Centered()).With(new Form()));

    [Fact]
    public void AnUnfoldedListLiesOverAllScreensAndGoesWithEscapeOrWithItsOwn()
    {
        var form = Shell.LoadLayoutFromTemplate(Template.Part<Form>());
        Shell.Open(form);
        var choice = form.SceneObject.Part<FluidPopupList>();
        choice.SetListData(["One", "Two", "Three"]);
        var list = choice.scrollRect;

        choice.ActivationButton.Clicked.Send();
        Assert.Equal(choice.RectTransform.ScreenRect.Center, list.RectTransform.ScreenRect.Center);
        Assert.Equal(Shell.GetLayout<OverlayWidget>().Content, list.Transform.Parent);
        PressEscape();
        Assert.False(choice.IsDisplayingList || list.IsRunning);
        Assert.True(form.IsInShownState);

        choice.ActivationButton.Clicked.Send();
        form.Close();
        Pass(0.5f);
        Assert.Empty(Shell.GetLayout<OverlayWidget>().Content.Children);
    }
}
