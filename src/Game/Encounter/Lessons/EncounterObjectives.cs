/*
 * Fills a fixed set of rows with objectives as the fight announces them by signal. Init
 * subscribes, the created signal gives a key the next free row, and updated signals reach that row
 * through the key until CleanUp. The number of used keys is also the index of the next free row,
 * so entries are only added or cleared together.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>The list of objectives in a tutorial fight. Objectives beyond the available rows are not shown.</summary>
public sealed class EncounterObjectives : Component
{
    /// <summary>Maps objective keys to text keys. Other keys are used as text keys directly.</summary>
    private static readonly Dictionary<string, string> ObjectiveTypes = new()
    {
        ["fast_attack"] = "UI/TUTORIAL/FAST_ATTACK",
        ["strong_attack"] = "UI/TUTORIAL/STRONG_ATTACK",
        ["proper_finisher"] = "UI/TUTORIAL/PROPER_FINISHER",
        ["bomb_throw"] = "UI/TUTORIAL/BOMB_THROW",
        ["sign_cast"] = "UI/TUTORIAL/SIGN_CAST",
        ["parry"] = "UI/TUTORIAL/PARRY",
    };

    private readonly Dictionary<string, EncounterObjective> usedObjectives = [];
    [Inject] private SignalBus signalBus = null!;

    public required CanvasGroup Group { get; init; }
    public required IReadOnlyList<EncounterObjective> Rows { get; init; }

    /// <summary>Needs the state "Bounce".</summary>
    public required Animator Animator { get; init; }

    public void Init()
    {
        // Unsubscribing first keeps a second Init from handling each signal twice, and empties the
        // rows of the last fight.
        CleanUp();
        signalBus.Subscribe<FightObjectiveCreated>(OnObjectiveCreated);
        signalBus.Subscribe<FightObjectiveUpdated>(OnObjectiveUpdated);
    }

    public void CleanUp()
    {
        signalBus.Unsubscribe<FightObjectiveCreated>(OnObjectiveCreated);
        signalBus.Unsubscribe<FightObjectiveUpdated>(OnObjectiveUpdated);
        usedObjectives.Clear();
        foreach (var row in Rows)
            row.Object.ActiveSelf = false;
    }

    /// <summary>Animation event of the panel.</summary>
    public void PlayObjectiveSfx() => signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.WelcomeMessages));

    private void OnObjectiveCreated(FightObjectiveCreated objective)
    {
        // The count is checked first because Rows would be indexed past its end once all are used:
        // with three rows, the fourth key stops here. A key that is already listed keeps its row
        // and progress.
        if (usedObjectives.Count == Rows.Count || !usedObjectives.TryAdd(objective.Key, Rows[usedObjectives.Count]))
            return;
        var term = ObjectiveTypes.GetValueOrDefault(objective.Key, objective.Key);
        usedObjectives[objective.Key].Setup(Texts.Translate(term), objective.Target);
        WhenInSight.Play(this, () => Animator.Play(AnimatorHashes.Bounce), delay: 0);
    }

    /// <summary>
    /// Keys without a row, such as those that came when the list was full, are ignored.
    /// </summary>
    private void OnObjectiveUpdated(FightObjectiveUpdated objective) =>
        usedObjectives.GetValueOrDefault(objective.Key)?.SetProgress(objective.Value, objective.Target);
}
