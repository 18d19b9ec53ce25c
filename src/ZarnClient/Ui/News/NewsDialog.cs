/*
 * Fills the dialog from one news message and keeps its action key, which the button looks up in
 * NewsFeedManager.Ways when pressed.
 */
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>A piece of news with its picture, and a button that leads to what it is about.</summary>
public sealed class NewsDialog : Dialog
{
    public required FluidText titleText, newsText;
    public required FluidImage picture;
    public required FluidButton actionButton, exitButton;

    string action = "";

    public void SetData(EngageImageMessage news)
    {
        (titleText.Text, newsText.Text, action) = (news.Text("title"), news.Text("text"), news.Text("action"));
        picture.Sprite = Sprites.Find(news.Picture);
        // The frame takes the picture's proportions, such as 2 for 400 by 200.
        if (picture.Sprite is { Size: var size }) picture.SceneObject.Part<AspectRatioFitter>().Ratio = size.X / size.Y;
        actionButton.SetText(news.Text("button"));
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Close);
        actionButton.Clicked.Add(() =>
        {
            Close();
            // A key without an entry in Ways only closes the dialog.
            NewsFeedManager.Ways.GetValueOrDefault(action)?.Go();
        });
    }
}
