/*
 * Shows player data in two ways: the labels are rewritten on signals and on a level-up, while the
 * bar is polled in each update. Without player data the labels fall back to level 1 and a
 * translated placeholder name, and without progression the bar is left alone.
 */
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>The player's name and level, and how far it is to the next one.</summary>
public sealed class TravellerView : Component
{
    private IPlayerData? player;
    private ICharacterProgression? progression;
    /// <summary>
    /// Starts at -1, so that an experience of 0 also counts as a change and moves the bar once.
    /// </summary>
    private int shownExperience = -1;

    public required Label Level { get; init; }

    public required Label Name { get; init; }

    public required Bar Way { get; init; }

    private void Construct(SignalBus signalBus, IPlayerData? data = null, ICharacterProgression? characterProgression = null)
    {
        (player, progression) = (data, characterProgression);
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        signalBus.Subscribe<PlayerNameUpdatedSignal>(Refresh);
        Refresh();
        if (data is null)
            return;
        data.PlayerLevelUp += OnLevelUp;
        Own(new Ending(() => data.PlayerLevelUp -= OnLevelUp));
    }

    /// <summary>Experience that brings no level comes without a word.</summary>
    protected override void OnUpdate()
    {
        if (progression is null || progression.GetCurrentLeveLExperience() == shownExperience)
            return;
        shownExperience = progression.GetCurrentLeveLExperience();
        // The cast keeps the fraction: 50 of 200 gives 0.25, not 0. A requirement of 0 is divided
        // as 1.
        Way.MoveTo((float)shownExperience / Math.Max(progression.GetNextLevelRequiredExperience(), 1));
    }

    private void OnGameStarted(OnGameStarted signal) => Refresh();

    private void OnLevelUp(int level) => Refresh();

    private void Refresh()
    {
        Level.Text = (player?.GetLevel() ?? 1).ToString(Texts.Culture);
        Name.Text = player?.PlayerName is { Length: > 0 } name ? name : Texts.Translate("UI/MAP/NAMELESS");
    }
}
