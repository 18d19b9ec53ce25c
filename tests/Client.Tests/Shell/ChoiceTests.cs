/*
 * Checks that the list of a popup choice unfolds above all screens and never outlives its form.
 * The form comes from a template in which the choice is hidden, so the test finds it with
 * inactiveToo, fills it and shows it before opening the form. Unfolding moves the list into the
 * overlay's content.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Client.Tests.Shell;

public class ChoiceTests : ShellTest
{
    sealed class Form : Dialog;

    static readonly SceneObject Template = Templates.Make(
        "Form", () => new Ui().Group(new Ui().Choice().Centered().Hidden()).With(new Form()));

    [Fact]
    public void AnUnfoldedListLiesOverAllScreensAndGoesWithEscapeOrWithItsOwn()
    {
        var form = Shell.LoadLayoutFromTemplate(Template.Part<Form>());
        var choice = form.SceneObject.GetBelow<FluidPopupList>(inactiveToo: true)!;
        // forms are filled in before they are shown
        choice.SetListData(["One", "Two", "Three", "Four", "Five", "Six", "Seven"]);
        choice.SceneObject.SetActive(true);
        Shell.Open(form);
        var list = choice.scrollRect;

        choice.ActivationButton.Clicked.Send();
        Assert.Equal(choice.RectTransform.ScreenRect.Center, list.RectTransform.ScreenRect.Center);
        Assert.True(list.RectTransform.Size.Y >= 5 * choice.RectTransform.Size.Y);
        Assert.Equal(Shell.GetLayout<OverlayWidget>().Content, list.Transform.Parent);
        // Escape folds only the list and leaves the form open. The second round closes the form
        // with the list still unfolded, and the overlay must end up empty.
        PressEscape();
        Assert.False(choice.IsDisplayingList || list.IsRunning);
        Assert.True(form.IsInShownState);

        choice.ActivationButton.Clicked.Send();
        form.Close();
        Pass(0.5f);
        Assert.Empty(Shell.GetLayout<OverlayWidget>().Content.Children);
    }
}
