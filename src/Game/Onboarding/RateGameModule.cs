/*
 * Counts the starts of the game in the preferences and, when enough have passed, opens the rating
 * page once the safety reminder has ended. The installer binds the module with its settings.
 */
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Onboarding;

/// <param name="StartUpCountTriggerValue">So many starts pass between two invitations.</param>
public sealed record RateGameSettings(int StartUpCountTriggerValue);

/// <summary>Occasionally asks the player to rate the game, after they have read the safety reminder.</summary>
public sealed class RateGameModule(
    RateGameSettings settings, IFactDatabaseModule facts, Preferences preferences, ISystemBridge systemBridge, SignalBus signalBus)
    : IModule
{
    private const string CounterKey = "StartUpCounter";

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.RateGame;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/RATE_GAME";

    public void InitializeModule()
    {
        // Starts before the end of the tutorial are not counted.
        if (facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) != 0)
            CountStart();
        Initialized = true;
    }

    private void CountStart()
    {
        var count = preferences.Get<int>(CounterKey);
        // With a trigger value of 3, three starts raise the counter to 1, 2 and 3, and the fourth
        // resets it and invites.
        if (count < settings.StartUpCountTriggerValue)
        {
            preferences.Set(CounterKey, count + 1);
            return;
        }

        // Reset before the reminder ends, so the invitation is used up even if the player quits
        // earlier.
        preferences.Set(CounterKey, 0);
        signalBus.Subscribe<SafetyReminderEndedSignal>(OnSafetyReminderEnded);
    }

    private void OnSafetyReminderEnded()
    {
        // A second reminder in the same session must not open the page again.
        signalBus.Unsubscribe<SafetyReminderEndedSignal>(OnSafetyReminderEnded);
        systemBridge.OpenAppRatingPage();
    }
}

public sealed class RateGameInstaller(RateGameSettings settings) : Installer
{
    public override void Install(Container container) =>
        container.BindModule<RateGameModule>().With(settings);
}
