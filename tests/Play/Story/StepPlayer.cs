/*
 * Acts as the player during a quest step: it looks at what is on the screen and makes the matching
 * move with the pointer. The caller repeats TakeTurn with some frames in between until the graph
 * ends, so a turn need not finish the step. Talks and investigations advance by one action per
 * turn, while preparations and lessons keep control until the fight has begun or ended. Fights
 * without a goal on the screen go to the fightFreely callback.
 */
using MorvaneWorld.Ar;
using MorvaneWorld.Character;
using MorvaneWorld.Combat;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Encounter;
using MorvaneWorld.Graphs;
using MorvaneWorld.Investigations;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Does what the running quest step asks for, with the pointer: creation, talks, investigations, lessons, preparations.</summary>
/// <param name="fightFreely">Ends a fight that teaches nothing.</param>
public sealed class StepPlayer(WholeGame game, Action<FightNode> fightFreely)
{
    /// <summary>The beginnings of the answers to give when they are on offer. Otherwise the first one is given.</summary>
    public string[] Answers { get; set; } = [];

    private Vector2 Middle => game.Host.Screen.Size / 2;

    private T? Find<T>()
        where T : Component => game.Host.Scenes.Find<T>();

    /// <summary>
    /// At most one branch runs per call, and the order decides when several apply: a shown
    /// preparation comes before the nest, and a running fight before a dialogue. If nothing
    /// applies, the call does nothing and the next turn looks again.
    /// </summary>
    public void TakeTurn()
    {
        // Clicks would be lost while the loading screen covers the game or a request blocks input.
        if (!game.IsListening)
            return;
        if (Find<TutorialCharacterPanelController>() is { } creation && creation.IsShown())
            CreateCharacter(creation);
        else if (Find<CombatPreparationWindow>()?.IsShown() == true)
            Prepare(game.UntilWindow<CombatPreparationWindow>().Controller);
        else if (Find<NestWindow>() is { } nest && nest.IsShown())
        {
            game.ClickWhenShown(nest.PrepareButton);
            Prepare(nest.Controller);
        }
        else if (Find<ArTutorialController>() is { TutorialCanvas.ActiveSelf: true } tutorial)
            game.ClickWhenShown(tutorial.NextButton);
        else if (game.RunningFight is { } fight)
            TakePartIn(fight);
        else if (Find<DialogPanel>() is { Root.BlocksPointer: true } panel)
            Talk(panel);
        else if (Find<InvestigationGameWorldDirector>() is { CameraBlock: false })
            Investigate();
    }

    private void CreateCharacter(TutorialCharacterPanelController creation)
    {
        game.ClickWhenShown(creation.CharacterCustomizationController.ContinueButton);
        game.ClickWhenShown(creation.NameCustomizationController.RandomizeButton);
        game.ClickWhenShown(creation.NameCustomizationController.ContinueButton);
        // Waiting for the window to close keeps the next turn from starting the creation again.
        game.Until(() => !creation.IsShown());
    }

    private void Prepare(CombatPreparationController preparation)
    {
        // Nothing is equipped here, so the loadout on offer must already allow the fight. Waiting
        // for the fight lets the next turn find it running.
        Assert.True(preparation.CanPressFightButton);
        game.ClickWhenShown(preparation.FightButton);
        game.UntilFight();
    }

    private void Talk(DialogPanel panel)
    {
        // Without answers a click in the middle moves the talk on, one click per turn.
        if (!panel.OfferedResponses.Any())
        {
            game.ClickAt(Middle);
            return;
        }

        // The answers appear one after the other.
        game.Frames(30);
        var offered = panel.OfferedResponses.ToList();
        game.Click(offered.Find(answer => Answers.Any(answer.ResponseLabel.Text.StartsWith)) ?? offered[0]);
    }

    /// <summary>Clicks a clue near the middle of the view, or the end button, or drags to the next view.</summary>
    private void Investigate()
    {
        // Places on the screen are computed from the camera below, and a view still moving after
        // an earlier swipe would make them stale.
        game.Frames(60);
        var camera = game.Get<ICameraSource>().CurrentCamera;
        // Examined clues are dropped, so that the same one is not clicked forever. On a screen
        // 1000 wide the middle is 500, and only clues between 150 and 850 count.
        var clues = game.Host.Scenes.AllObjects().Select(thing => thing.GetComponent<InvestigationPoint>()).OfType<InvestigationPoint>()
            .Where(clue => clue.Object.ActiveInHierarchy && !clue.ConnectedNode.WasExamined)
            .Select(clue => camera.WorldToScreen(clue.Object.Require<Collider>().WorldCenter).AsVector2())
            .Where(at => MathF.Abs(at.X - Middle.X) < Middle.X * 0.7f).ToList();
        // The end button gets its turn only when no open clue is in view. Without either, the drag
        // goes from 850 to 150 on a screen 1000 wide.
        if (clues.Count > 0)
            game.ClickAt(clues[0]);
        else if (Find<InvestigationCanvasReferenceKeeper>()!.EndButton is { Object.ActiveInHierarchy: true } end)
            game.Click(end);
        else
            game.Swipe(Middle * new Vector2(1.7f, 1.6f), Middle * new Vector2(0.3f, 1.6f));
    }

    private void TakePartIn(FightNode fight)
    {
        // An active row of objectives marks a fight as a lesson. Its text is read once and steers
        // the whole lesson.
        if (Find<EncounterTutorialUI>() is { } hud && hud.Objectives.Rows.FirstOrDefault(row => row.Object.ActiveSelf) is { } goal)
        {
            TakeLesson(fight, goal.Object.GetComponentInChildren<Label>()!.Text);
            // A kill would end the lesson too, but then its goal was out of reach.
            Assert.True(fight.Enemy.HealthModule.CurrentHP > 0 && fight.Player.HealthModule.CurrentHP > 0);
            return;
        }

        fightFreely(fight);
    }

    /// <summary>Does as the goal on the screen says.</summary>
    private void TakeLesson(FightNode fight, string goal)
    {
        // The sign flips before each stroke, so strokes alternate. On a screen 1000 wide, the
        // first goes from 750 to 250 and the next one back.
        var reach = new Vector2(Middle.X / 2, 0);
        while (game.RunningFight == fight)
        {
            reach = -reach;
            if (goal.StartsWith("Parries", StringComparison.Ordinal))
            {
                // Held until the fight is over, so this branch runs once.
                game.Host.Input.PressPointer(Middle);
                game.Until(() => game.RunningFight != fight);
                game.Host.Input.ReleasePointer(Middle);
            }
            else if (goal.StartsWith("Signs", StringComparison.Ordinal))
                CastAndThrow(fight);
            else if (fight.Player.SwordModule.CurrentState?.ToString()?.Contains("Finisher", StringComparison.Ordinal) == true)
            {
                // In this state a tap in the middle takes the place of a swipe.
                game.Frames(10);
                game.ClickAt(Middle);
            }
            else
            {
                // Goals that begin with "Blows" need only a steady rhythm of 18 frames. For the
                // remaining goals the next stroke must fall into the glow.
                game.Swipe(Middle - reach, Middle + reach);
                if (goal.StartsWith("Blows", StringComparison.Ordinal))
                    game.Frames(18);
                else
                    WaitForGlow(fight);
            }
        }
    }

    /// <summary>Waits until the blade glows, or until the sword is at rest again.</summary>
    private void WaitForGlow(FightNode fight)
    {
        // The state is checked before a frame runs, so an open window is used at once. The wait
        // gives up after 90 frames, which is 1.5 seconds of game time.
        for (var frame = 0; frame < 90 && game.RunningFight == fight; frame++)
        {
            if (fight.Player.SwordModule.CurrentState?.ToString()?.Contains("Perfect window", StringComparison.Ordinal) == true)
                break;
            game.Frames(1);
        }
    }

    private void CastAndThrow(FightNode fight)
    {
        // At 60 frames a second this is four seconds before the sign, and two more follow before
        // the bomb.
        game.Frames(240);
        game.CastSign();
        game.Frames(120);
        game.Click(Find<BombButton>()!.Button);
        game.Until(() => game.RunningFight != fight);
    }
}
