using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Options;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Tests.Play;

public sealed class BackgroundSelectorTests() : GraphGame(isDeveloper: true)
{
    [Fact]
    public void A_background_that_is_confirmed_in_the_settings_replaces_the_default_one()
    {
        Game.Signals.Fire(new ShowWindow(new SettingsData()));
        var selector = Game.UntilWindow<SettingsWindow>().Object.GetComponentInChildren<BackgroundSelector>()!;
        Game.Click(selector.Right);
        Game.Click(selector.Confirm!);
        Game.CloseWindows();

        Graphs.StartPresentation(new PresentedMonster("mossjaw"));
        var backgrounds = Game.Get<IBackgroundManager>();
        Game.Until(() => backgrounds.CurrentBackground is not null);
        Assert.StartsWith("forest", backgrounds.CurrentBackground!.RootObjects[0].Name, StringComparison.OrdinalIgnoreCase);
    }
}
