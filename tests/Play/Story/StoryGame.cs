using System.Numerics;
using MorvaneWorld.Character;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Encounter;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Physics;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Investigations;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Plays quest steps with the pointer. Only the walks between them, and fights that teach nothing, are cut short.</summary>
public abstract class StoryGame(bool playsPrologue) : GraphGame(playsPrologue: playsPrologue)
{
    private const int MostTurns = 3000;

    protected IStoryModule Story => Game.Get<IStoryModule>();

    /// <summary>The beginnings of the answers to give when they are on offer. Otherwise the first one is given.</summary>
    protected string[] Answers { get; set; } = [];

    protected bool LosesFights { get; set; }

    private Vector2 Middle => Game.Host.Screen.Size / 2;

    protected int FactOf(int id) => Game.Get<IFactDatabaseModule>().GetFact(id);

    /// <summary>Goes to the nearest point of this quest node, taps it and plays it.</summary>
    /// <returns>The exit of its graph.</returns>
    protected string Visit(int node)
    {
        GoTo(node);
        Game.CloseWindows();
        Game.Tap(Game.Nearest<QuestPoiOnMapController>(view => view.Instance.QuestNodeId == node && view.IsInRange));
        Game.Frames(10);
        Assert.True(Graphs.IsBusy || Ends.Count > 0, $"The tap on {node} began nothing. Last window: {Windows.LastOrDefault()}");
        return PlayStep();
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
        Game.CloseWindows();
        // The window of a new level leads to the player's path.
        while (Game.Get<GuiModule>().GetCurrentPanel() != GUIPanelIdentifier.Map)
        {
            Game.Press(Key.Escape);
            Game.CloseWindows();
        }

        if (PointOf(node).DisplayMode is not (Protocol.PoiDisplayMode.Normal or Protocol.PoiDisplayMode.Hunt))
            Game.Nearest<QuestPoiOnMapController>(view => view.Instance.QuestNodeId == node);
        Game.JumpTo(PointOf(node).Position - Vector3.UnitZ * 15);
        Game.Frames(150);
    }

    /// <summary>Does whatever the running graph asks for until it has ended, or until the condition holds.</summary>
    protected string PlayStep(Func<bool>? stopsAt = null)
    {
        Game.Until(() => Graphs.IsBusy || Ends.Count > 0);
        for (var turn = 0; Ends.Count == 0 && stopsAt?.Invoke() != true; turn++)
        {
            Assert.True(turn < MostTurns, $"Stuck at {Graphs.CurrentGraph?.CurrentNode}.\n{string.Join('\n', Game.Problems)}");
            TakeTurn();
            Game.Frames(8);
        }

        Assert.True(!Game.Problems.Any(), string.Join('\n', Game.Problems));
        var exit = Ends.LastOrDefault()?.Split(':')[1] ?? "";
        Ends.Clear();
        return exit;
    }

    private T? Find<T>()
        where T : Component => Game.Host.Scenes.Find<T>();

    private void TakeTurn()
    {
        if (!Game.IsListening)
            return;
        if (Find<TutorialCharacterPanelController>() is { } creation && creation.IsShown())
            CreateCharacter(creation);
        else if (Find<CombatPreparationWindow>()?.IsShown() == true)
            Prepare(Game.UntilWindow<CombatPreparationWindow>().Controller);
        else if (Find<NestWindow>() is { } nest && nest.IsShown())
        {
            Game.ClickWhenShown(nest.PrepareButton);
            Prepare(nest.Controller);
        }
        else if (Game.RunningFight is { } fight)
            Fight(fight);
        else if (Find<DialogPanel>() is { Root.BlocksPointer: true } panel)
            Talk(panel);
        else if (Find<InvestigationGameWorldDirector>() is { CameraBlock: false })
            Investigate();
    }

    private void CreateCharacter(TutorialCharacterPanelController creation)
    {
        Game.ClickWhenShown(creation.HeadStep.ContinueButton);
        Game.ClickWhenShown(creation.NameStep.RandomizeButton);
        Game.ClickWhenShown(creation.NameStep.ContinueButton);
        Game.Until(() => !creation.IsShown());
    }

    private void Prepare(CombatPreparationController preparation)
    {
        Assert.True(preparation.CanPressFightButton);
        Game.ClickWhenShown(preparation.FightButton);
        Game.UntilFight();
    }

    private void Talk(DialogPanel panel)
    {
        if (!panel.OfferedResponses.Any())
        {
            Game.ClickAt(Middle);
            return;
        }

        // The answers appear one after the other.
        Game.Frames(30);
        var offered = panel.OfferedResponses.ToList();
        Game.Click(offered.Find(answer => Answers.Any(answer.ResponseLabel.Text.StartsWith)) ?? offered[0]);
    }

    /// <summary>Clicks a clue near the middle of the view, or the end button, or drags to the next view.</summary>
    private void Investigate()
    {
        Game.Frames(60);
        var camera = Game.Get<ICameraSource>().CurrentCamera;
        var clues = Game.Host.Scenes.AllObjects().Select(thing => thing.GetComponent<InvestigationPoint>()).OfType<InvestigationPoint>()
            .Where(clue => clue.Object.ActiveInHierarchy && !clue.ConnectedNode.WasExamined)
            .Select(clue => camera.WorldToScreen(clue.Object.Require<Collider>().WorldCenter).AsVector2())
            .Where(at => MathF.Abs(at.X - Middle.X) < Middle.X * 0.7f).ToList();
        if (clues.Count > 0)
            Game.ClickAt(clues[0]);
        else if (Find<InvestigationCanvasReferenceKeeper>()!.EndButton is { Object.ActiveInHierarchy: true } end)
            Game.Click(end);
        else
            Game.Swipe(Middle * new Vector2(1.7f, 1.6f), Middle * new Vector2(0.3f, 1.6f));
    }

    private void Fight(FightNode fight)
    {
        if (Find<EncounterTutorialUI>() is { } hud && hud.Objectives.Rows.FirstOrDefault(row => row.Object.ActiveSelf) is { } goal)
        {
            TakeLesson(fight, goal.Object.GetComponentInChildren<MorvaneWorld.Engine.Ui.Label>()!.Text);
            // A kill would end the lesson too, but then its goal was out of reach.
            Assert.True(fight.Enemy.HealthModule.CurrentHP > 0 && fight.Player.HealthModule.CurrentHP > 0);
            return;
        }

        Game.Frames(120);
        Kill(LosesFights ? fight.Player : fight.Enemy);
        Game.Until(() => Game.RunningFight != fight);
    }

    /// <summary>Does as the goal on the screen says.</summary>
    private void TakeLesson(FightNode fight, string goal)
    {
        var reach = new Vector2(Middle.X / 2, 0);
        while (Game.RunningFight == fight)
        {
            reach = -reach;
            if (goal.StartsWith("Parries", StringComparison.Ordinal))
            {
                Game.Host.Input.PressPointer(Middle);
                Game.Until(() => Game.RunningFight != fight);
                Game.Host.Input.ReleasePointer(Middle);
            }
            else if (goal.StartsWith("Signs", StringComparison.Ordinal))
                CastAndThrow(fight);
            else if (fight.Player.SwordModule.CurrentState?.ToString()?.Contains("Finisher", StringComparison.Ordinal) == true)
            {
                Game.Frames(10);
                Game.ClickAt(Middle);
            }
            else
            {
                Game.Swipe(Middle - reach, Middle + reach);
                Game.Frames(goal.StartsWith("Fast", StringComparison.Ordinal) ? 18 : 50);
            }
        }
    }

    private void CastAndThrow(FightNode fight)
    {
        Game.Frames(240);
        Game.Click(Find<SignsController>()!.Button);
        Game.Frames(45);
        var line = SignAssets.All[0].GestureList[0].Gesture.Lines[0];
        Vector2[] way = [.. line.Points.Concat(line.Points.Take(line.ClosedLine ? 1 : 0)).Select(point => Middle + (point - new Vector2(0.5f)) * 600)];
        Game.Host.Input.PressPointer(way[0]);
        Array.ForEach(way, Game.Host.Input.MovePointer);
        Game.Host.Input.ReleasePointer(way[^1]);
        Game.Frames(120);
        Game.Click(Find<BombButton>()!.Button);
        Game.Until(() => Game.RunningFight != fight);
    }
}
