using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The window over the guild screen in which the player searches for a guild, creates one or edits his own.</summary>
public sealed class GuildModalWindow : FluidLayout
{
    public required GuildCreateContentScreen create;
    public required GuildSearchContentScreen search;
    public required FluidText title;
    public required FluidButton exitButton;
    public required TopLevelCurrencyWidget purse;

    bool isComing;

    public void ShowCreateScreen() => ShowEditor("$GUILD_CREATE", isCreating: true);
    public void ShowEditScreen() => ShowEditor("$GUILD_EDIT", isCreating: false);

    public void ShowSearchScreen()
    {
        title.Text = "$GUILD_SEARCH";
        purse.SceneObject.SetActive(false);
        create.Hide();
        search.Show();
    }

    /// <summary>Takes over the banner from the banner editor.</summary>
    public void SetBannerData(Banner banner) => create.SetBannerData(banner);

    protected override void InitViews()
    {
        create.Init();
        search.Init();
        exitButton.Clicked.Add(Close);
    }

    protected override void DeinitViews() => search.Deinit();

    protected override void OnPush()
    {
        isComing = true;
        LayoutStack!.TopLayoutChanged.AddListener(this, OnTopLayoutChanged);
    }

    protected override bool OnBackButtonPressed()
    {
        if (!search.OnBackButtonPressed()) Close();
        return true;
    }

    void ShowEditor(string name, bool isCreating)
    {
        title.Text = name;
        purse.SceneObject.SetActive(isCreating);
        // a new guild costs only gold
        foreach (var other in (CurrencyType[])[CurrencyType.Crystals, CurrencyType.PEP, CurrencyType.Stone])
            purse.CurrencyResources.SetCurrencyVisibility(other, false);
        search.Hide();
        create.IsCreating = isCreating;
        create.Show();
    }

    /// <summary>
    /// Repeats the search when the player returns from a screen that covered it. If he has joined a guild meanwhile, he needs none.
    /// </summary>
    void OnTopLayoutChanged(FluidLayoutStack stack, FluidLayout? before)
    {
        if (stack.TopLayout == this && !isComing && search.SceneObject.ActiveSelf)
        {
            if (GuildUtilities.LocalPlayerGuild is null) search.Show();
            else FrameTasks.After(this, Wait.Frame, Close);
        }
        isComing = false;
    }
}
