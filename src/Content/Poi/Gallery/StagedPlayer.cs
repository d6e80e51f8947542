/*
 * Supplies constant player data and loads the senses screen on demand, keeping it for later calls
 * and letting a signal show or hide it.
 */
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Poi;

/// <summary>A player with access to nests and senses mode, without the GUI module.</summary>
internal sealed class StagedPlayer(Container container, SignalBus signalBus) : IPlayerData, ISensesScreenLoader
{
    private UiCanvas? screen;

    public event Action<int>? PlayerLevelUp
    {
        add { }
        remove { }
    }

    public int LevelCap => 40;

    public int MorvanePathPassId => 1;

    public Gender Gender => Gender.Male;

    public string PlayerName => "Aldra";

    public int GetLevel() => 5;

    public void LoadSenses(Action? onLoaded)
    {
        // Builds and subscribes once; a second subscription would be redundant. The screen starts
        // disabled, and onLoaded runs on each call, before LoadSenses returns.
        if (screen is null)
        {
            screen = new Template(SensesScreen.Build).Copy(Canvas("Gallery", 0).Transform, container).Require<UiCanvas>();
            screen.Stretch().Enabled = false;
            signalBus.Subscribe<MorvaneSensesToggledSignal>(senses => screen.Enabled = senses.IsEnabled);
        }

        onLoaded?.Invoke();
    }
}
