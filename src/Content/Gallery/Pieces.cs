/*
 * Builds gallery pages that show purses, rewards and the profile and options screens filled with
 * sample values. Some values are written right after a piece is built; the others go through Told,
 * whose action runs only when the component wakes, so T must be on the same object by then. Reward
 * wraps this for DisplayReward.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Gallery;

static class Pieces
{
    [Template]
    public static SceneObject GalleryPurse(Ui ui)
    {
        const string Capacity = "<size=22><color=#A9B4C8>/20,000</color></size>";
        var usual = Screens.Pieces.Purse(ui);
        var full = Screens.Pieces.Purse(ui);
        var empty = Screens.Pieces.Purse(ui);
        Write(usual, "12,480" + Capacity);
        Write(full, "20,000<size=22>/20,000</size>");
        // Inactive entries are written and coloured too, so an entry that is switched on
        // afterwards, as Stone is below, needs no further step.
        foreach (var entry in full.GetAllBelow<CurrencyResource>(inactiveToo: true)) entry.Text.Color = "#FFB454";
        Write(empty, "0" + Capacity);
        full.Part<CurrencyResourcesDisplay>().SetCurrencyVisibility(ZarnCore.Backend.Model.RewardType.Stone, true);
        return ui.Group(ui.Cover("#2C4068"), usual.At(510, 28), full.At(510, 108), empty.At(510, 188),
            Reward(ui, reward => reward.SetData(DisplayReward.DisplayType.Gold, 12480)).At(510, 300),
            Reward(ui, reward => reward.SetData(DisplayReward.DisplayType.RandomCardRarity2, 3)).At(730, 300),
            Reward(ui, reward => reward.SetData(DisplayReward.DisplayType.Pep, 250, countBelow: false)).At(950, 300),
            Reward(ui, reward => reward.SetData(ZarnCore.Tables.Cards.Rows[40].Id, 12, 35)).At(1170, 300));

        static void Write(SceneObject purse, string amount)
        {
            // Crowns get 145 without a capacity whatever the amount is, so the full purse reads
            // 145 beside 20,000/20,000.
            foreach (var entry in purse.GetAllBelow<CurrencyResource>(inactiveToo: true))
                entry.Text.Text = entry.RewardType == ZarnCore.Backend.Model.RewardType.Crowns ? "145" : amount;
        }
    }

    [Template]
    public static SceneObject GalleryHarvest(Ui ui) => ui.Group(
        ui.Cover("#2C4068"),
        Screens.Pieces.Purse(ui).At(510, 28).With(new Told<CurrencyResourcesDisplay>(purse =>
        {
            foreach (var entry in purse.currencyResources) entry.Text.Text = "12,480";
            // Needs at least two entries in the purse; the second one lends both its effect and
            // the text that the coins are given.
            var entryToFill = purse.currencyResources[1];
            // Runs a frame later instead of inside OnWake. The copy hangs under the canvas, not
            // the purse, and starts at 0.4 of the width and height, which is (768, 432) on a
            // screen of 1920 by 1080.
            FrameTasks.After(purse, Wait.Frame, () =>
            {
                var coins = Templates.Copy(entryToFill.HarvestVfx!, purse.SceneObject.GetAbove<Engine.Interface.Canvas>()!.Transform);
                coins.Transform.Position = new(Screen.Width * 0.4f, Screen.Height * 0.4f, 0);
                coins.Get<ZarnClient.WorldCurrencyVFX>()!.Init(entryToFill.Text.RectTransform);
            });
        })));

    static SceneObject Reward(Ui ui, Action<DisplayReward> state) => Screens.Pieces.Reward(ui).With(new Told<DisplayReward>(state));
}

/// <summary>Calls the action on a component when it wakes, to bring it into the state that is to be seen.</summary>
sealed class Told<T>(Action<T> state) : Component where T : Component
{
    protected override void OnWake() => state(SceneObject.Get<T>()!);
}

static class Windows
{
    [Template]
    public static SceneObject GalleryOptions(Ui ui) => ui.Group(ui.Cover("#5F8AA0"),
        Screens.Options.PlayerProfileScreen(ui), Screens.Options.OptionsScreen(ui).With(new Told<OptionsScreen>(options =>
        {
            options.playerName.Text = "Lampwright";
            options.playerTag.Text = "#K7Q2M";
            options.versionText.Text = "Version 0.1.0";
            options.sfxToggle.SetQuietly(true);
        })));
}
