using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

/// <summary>The dialogue core for a visible character and an optional second one.</summary>
public class DialogWithActorDirector : DialogCore
{
    private readonly Container container;
    private readonly SequenceWithActorPlayer player;
    private DialogActor? dialogActor;

    public DialogWithActorDirector(IInputController input, IPlayerData playerData, IFactDatabaseModule facts, Container container)
        : this(input, playerData, facts, container.Create<SequenceWithActorPlayer>(SequenceUpdateMode.Normal)) => this.container = container;

    private DialogWithActorDirector(IInputController input, IPlayerData playerData, IFactDatabaseModule facts, SequenceWithActorPlayer player)
        : base(input, playerData, facts, player)
    {
        this.player = player;
        container = null!;
        player.SequenceStarted += () => SequenceStarted?.Invoke();
        // Runs before the core continues, so that the second character's sequence also reaches the end of the line.
        player.PhraseEnd += SynchronizeSubDialog;
    }

    public event Action? SequenceStarted;

    public void SetDialogActor(DialogActor actor)
    {
        dialogActor = actor;
        player.SetActorReferencesKeeper(actor.Keeper);
    }

    /// <summary>Creates the player for the second character. The caller must call <see cref="SynchronizeSubDialog"/> every frame.</summary>
    public SequenceWithActorPlayer SetSubDialogHandler()
    {
        var subPlayer = container.Create<SequenceWithActorPlayer>(SequenceUpdateMode.Manual);
        SubPhraseHandler = subPlayer;
        return subPlayer;
    }

    public float GetCurrentTimelineTime() => player.GetCurrentTimelineTime();

    /// <summary>The players switch sequences at different times. Their times are only comparable when both play the same line.</summary>
    public void SynchronizeSubDialog()
    {
        if (SubPhraseHandler is DialogSequencePlayer { IsSwitching: false } subPlayer && !player.IsSwitching)
            subPlayer.SetCurrentTimelineTime(GetCurrentTimelineTime());
    }

    public override void CleanUp()
    {
        base.CleanUp();
        dialogActor?.CleanUp();
        dialogActor = null;
        IsPaused = false;
    }
}
