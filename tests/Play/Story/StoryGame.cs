using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Plays quest steps with the pointer. Only the walks between them, and fights that teach nothing, are cut short.</summary>
public abstract class StoryGame(bool playsPrologue, string? contentFolder = null)
    : GraphGame(playsPrologue: playsPrologue, contentFolder: contentFolder)
{
    private const int MaxTurns = 3000;

    private StepPlayer? player;

    protected IStoryModule Story => Game.Get<IStoryModule>();

    /// <summary>The beginnings of the answers to give when they are on offer. Otherwise the first one is given.</summary>
    protected string[] Answers
    {
        get => Player.Answers;
        set => Player.Answers = value;
    }

    protected bool LosesFights { get; set; }

    private StepPlayer Player => player ??= new(Game, Fight);

    protected int FactOf(int id) => Game.Get<IFactDatabaseModule>().GetFact(id);

    /// <summary>Goes to the nearest point of this quest node, taps it and plays it.</summary>
    /// <returns>The exit of its graph.</returns>
    protected string Visit(int node, Func<bool>? stopsAt = null)
    {
        GoTo(node);
        Game.CloseWindows();
        // The map can still be appearing, and takes no clicks before that.
        Game.Until(() => !Game.Get<FadeController>().Canvas.Enabled);
        Game.Tap(Game.Nearest<QuestPoiOnMapController>(view => view.Instance.QuestNodeId == node && view.IsInRange));
        Game.Frames(10);
        Assert.True(Graphs.IsBusy || Ends.Count > 0, $"The tap on {node} began nothing. Last window: {Windows.LastOrDefault()}");
        return PlayStep(stopsAt);
    }

    protected QuestPoiInstance PointOf(int node)
    {
        QuestPoiInstance? point = null;
        Game.Until(() => (point = Game.Get<IPoiModule>().Instances.Values.OfType<QuestPoiInstance>()
            .Where(each => each.QuestNodeId == node && each.Activated)
            .MinBy(each => Vector3.Distance(each.Position, Game.Get<LocationModule>().PlayerWorldSpaceLocation))) is not null);
        return point!;
    }

    protected void GoTo(int node)
    {
        // The window of a new level leads to the player's path.
        Game.ReturnToMap();
        if (PointOf(node).DisplayMode is not (PoiDisplayMode.Normal or PoiDisplayMode.Hunt))
            Game.Nearest<QuestPoiOnMapController>(view => view.Instance.QuestNodeId == node);
        Game.JumpTo(PointOf(node).Position - Vector3.UnitZ * 15);
        Game.Frames(150);
    }

    /// <summary>
    /// Starts the step of a hunt from the middle of its circle, which can be far from its target. It needs some steps of the player after its
    /// view appears or the map's origin moves.
    /// </summary>
    protected void Hunt(int node)
    {
        Game.ReturnToMap();
        var frames = 0;
        Game.Until(() =>
        {
            if (Graphs.IsBusy)
                return true;
            // In a new direction each time: a jump into a house ends at its wall, which may be where the player stands already.
            if (frames++ % 150 == 0)
            {
                var (sin, cos) = MathF.SinCos(frames * 0.02f);
                Game.JumpTo(Game.Nearest<HuntQuestPoi>().CircleCenter + new Vector3(cos, 0, sin) * 20);
            }

            return false;
        });
    }

    /// <summary>Does whatever the running graph asks for until it has ended, or until the condition holds.</summary>
    protected string PlayStep(Func<bool>? stopsAt = null)
    {
        Game.Until(() => Graphs.IsBusy || Ends.Count > 0);
        for (var turn = 0; Ends.Count == 0 && stopsAt?.Invoke() != true; turn++)
        {
            Assert.True(turn < MaxTurns, $"Stuck at {Graphs.CurrentGraph?.CurrentNode}.\n{string.Join('\n', Game.Problems)}");
            Player.TakeTurn();
            Game.Frames(8);
        }

        Assert.True(!Game.Problems.Any(), string.Join('\n', Game.Problems));
        var exit = Ends.LastOrDefault()?.Split(':')[1] ?? "";
        Ends.Clear();
        return exit;
    }

    /// <summary>Ends a fight that teaches nothing.</summary>
    protected virtual void Fight(FightNode fight)
    {
        Game.Frames(120);
        Kill(LosesFights ? fight.Player : fight.Enemy);
        Game.Until(() => Game.RunningFight != fight);
    }
}
