using MorvaneWorld.Core;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

/// <summary>The dialogue core for a conversation with a character on screen, and perhaps a second one who plays along.</summary>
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
        (this.player, container) = (player, null!);
        player.SequenceStarted += () => SequenceStarted?.Invoke();
        // Before the core moves on: the second character has to reach the end of this line, too.
        player.PhraseEnd += SynchronizeSubDialog;
    }

    public event Action? SequenceStarted;

    public void SetDialogActor(DialogActor actor)
    {
        dialogActor = actor;
        player.SetActorReferencesKeeper(actor.Keeper);
    }

    /// <summary>A player for the second character. Call <see cref="SynchronizeSubDialog"/> every frame.</summary>
    public SequenceWithActorPlayer SetSubDialogHandler()
    {
        var subPlayer = container.Create<SequenceWithActorPlayer>(SequenceUpdateMode.Manual);
        SubPhraseHandler = subPlayer;
        return subPlayer;
    }

    public float GetCurrentTimelineTime() => player.GetCurrentTimelineTime();

    /// <summary>Between two lines the players switch at different moments, and one line's time means nothing to the other.</summary>
    public void SynchronizeSubDialog()
    {
        if (SubPhraseHandler is DialogSequencePlayer { IsSwitching: false } subPlayer && !player.IsSwitching)
            subPlayer.SetCurrentTimelineTime(GetCurrentTimelineTime());
    }

    public override void CleanUp()
    {
        base.CleanUp();
        dialogActor?.CleanUp();
        (dialogActor, IsPaused) = (null, false);
    }
}
