/*
 * Turns the progress of an encounter into signals for ambient music and the curse overlay.
 * Entering reads the curse and decides whether the current music may continue, each mechanic start
 * then chooses tracks, and unloading ends the curse. The parameters in applied connect these
 * steps: while they match, nothing is restarted. An AR switch enters again without an unload in
 * between, so the parameters survive it and the music plays on.
 */
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Enviro;

/// <summary>Chooses the music for each mechanic, and shows the curse effect. Music continues when AR is switched on or off.</summary>
public sealed class EnviroAmbience
{
    private static readonly TrackCategory[] FightMusic = [TrackCategory.Enviro, TrackCategory.Combat];
    private static readonly TrackCategory[] EpicFightMusic = [.. FightMusic, TrackCategory.Epic];
    private static readonly TrackCategory[] CursedFightMusic = [.. FightMusic, TrackCategory.Cursed];

    private readonly EnviroSettings settings;
    private readonly IBehaviourGraphModule graphs;
    private readonly IFactDatabaseModule facts;
    private readonly SignalBus signalBus;
    private readonly HashSet<TrackCategory> curseCategories;
    /// <summary>
    /// The category sets that Play has requested since the last full stop, so that StopMusic knows
    /// what to end.
    /// </summary>
    private readonly List<TrackCategory[]> played = [];
    /// <summary>
    /// Read once per entry. A curse that begins or ends during the encounter has no effect until
    /// the next entry.
    /// </summary>
    private bool wasCursedOnEnter;

    /// <summary>The parameters of the current music. Null until a mechanic starts.</summary>
    private (EnviroMechanicType Type, bool PlaysMusic, Guid? MainEvent)? applied;

    public EnviroAmbience(EnviroSettings settings, IBehaviourGraphModule graphs, IFactDatabaseModule facts, SignalBus signalBus)
    {
        this.settings = settings;
        this.graphs = graphs;
        this.facts = facts;
        this.signalBus = signalBus;
        curseCategories = [.. CursedFightMusic, settings.CursedAmbientCategories];
        signalBus.Subscribe<EnviroEntering>(OnEntering);
        signalBus.Subscribe<EnviroMechanicStarted>(OnMechanicStarted);
        signalBus.Subscribe<EnviroUnloaded>(OnUnloaded);
    }

    private void OnEntering()
    {
        wasCursedOnEnter = facts.GetFact(FactDatabaseKeys.IS_CURSED) != 0;
        // The same main event is still running, as after an AR switch, so its music is kept. The
        // curse has already been read again above.
        if (applied is { } music && music.MainEvent == graphs.MainEventTracker?.Guid)
            return;
        applied = null;
        played.Clear();
        signalBus.SafeFire(new StopAmbientSignal());
        if (wasCursedOnEnter && graphs.MainEventTracker?.MainEventOrigin == MainEventOrigin.Quest)
            signalBus.SafeFire(new PlayAmbientTrackSignal([TrackCategory.Enviro, TrackCategory.Cursed], null));
    }

    private void OnMechanicStarted(EnviroMechanicStarted mechanic)
    {
        var isCursed = wasCursedOnEnter && settings.EnableCurseInMechanics.HasFlag(mechanic.Type);
        // Sent before the comparison below, so the overlay is updated even when the music stays
        // the same.
        ShowCurse(isCursed);

        // For example, a fight restarted by an AR switch has the same type, music flag and event,
        // and returns here. A dialogue after that fight differs in type and goes on.
        var wanted = (mechanic.Type, mechanic.ShouldPlayMusic, graphs.MainEventTracker?.Guid);
        if (wanted == applied)
            return;
        applied = wanted;
        if (!mechanic.ShouldPlayMusic)
        {
            StopMusic(keepsCurse: isCursed);
            return;
        }

        if (isCursed)
            Play([settings.CursedAmbientCategories]);
        // The curse takes precedence over an epic fight. Mechanics other than fights add no tracks
        // of their own, and what already plays continues.
        if (mechanic.Type == EnviroMechanicType.Fight)
            Play(isCursed ? CursedFightMusic : mechanic.IsEpic ? EpicFightMusic : FightMusic);
    }

    private void OnUnloaded()
    {
        // The map's music replaces it, so that another encounter of the same event must start its music again.
        applied = null;
        if (!wasCursedOnEnter)
            return;
        ShowCurse(false);
        signalBus.SafeFire(new StopAmbientTrackSignal([settings.CursedAmbientCategories]));
    }

    private void ShowCurse(bool isShown) => signalBus.SafeFire(new ToggleSSFXInstanceSignal(this, settings.EnviroCurseOverlay, isShown));

    private void Play(TrackCategory[] categories)
    {
        signalBus.SafeFire(new PlayAmbientTrackSignal(categories, null));
        // Repeating a set sends the signal again but records the set only once.
        if (!played.Any(known => categories.All(known.Contains)))
            played.Add(categories);
    }

    private void StopMusic(bool keepsCurse)
    {
        // With keepsCurse, sets made up entirely of curse categories stay. The list is copied
        // because the loop removes entries from it.
        foreach (var categories in played.Where(categories => !keepsCurse || !curseCategories.IsSupersetOf(categories)).ToList())
        {
            played.Remove(categories);
            signalBus.SafeFire(new StopAllAmbientTracksContainingCategories(categories));
        }
    }
}
