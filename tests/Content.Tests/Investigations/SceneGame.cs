/*
 * Lets a test play an investigation as a player would, with presses, drags and clicks on top of a
 * TalkGame. Begin comes first, because Config, Canvas and what depends on them are found only
 * while a scene is loaded. After that Click opens a clue, Read goes through its lines, Examine
 * does both, and PressEnd leaves the scene.
 */
using MorvaneWorld.Content.Investigations;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Investigations;
using MorvaneWorld.Tests.Content.Dialogues;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Content.Investigations;

/// <summary>An investigation that is played with the pointer.</summary>
public sealed class SceneGame(params IStoryScene[] scenes) : IDisposable
{
    public TalkGame Game { get; } = new(scenes, services => services.Install(InvestigationsFeature.Installer));

    public SignalBus Signals => Game.Stage.Services.Signals;

    /// <summary>
    /// Searched anew on each access, so it follows a scene that is loaded again. It is null while
    /// none is loaded, which tests compare with in spite of the "!".
    /// </summary>
    public InvestigationConfig Config => Game.Host.Scenes.Find<InvestigationConfig>()!;

    public InvestigationGameWorldDirector Director => Config.Object.Require<InvestigationGameWorldDirector>();

    public InvestigationCanvasReferenceKeeper Canvas => Game.Host.Scenes.Find<InvestigationCanvasReferenceKeeper>()!;

    /// <summary>
    /// Evaluated on each enumeration, so it reflects the clues that are active at that moment.
    /// </summary>
    public IEnumerable<string> OpenClues => Config.InvestigationPoints.Where(point => point.Object.ActiveSelf).Select(point => point.Object.Name);

    public Camera Camera => Game.Stage.Services.Resolve<ICameraSource>().CurrentCamera;

    /// <summary>
    /// The extra services are handed to the investigation's creation along with the request.
    /// </summary>
    public void Begin(string slug, params object[] services)
    {
        Game.Stage.Begin(Game.Stage.Services.Create<Investigation>([new InvestigationRequest(slug, Game.Stage), .. services]));
        Game.Until(() => Game.Stage.HasStarted);
        Game.Wait(1);
    }

    /// <param name="pixels">To the left.</param>
    public void Drag(float pixels, bool releases = true)
    {
        // A frame runs after the press and after the move, so that the game sees them as separate
        // steps. Drag(100) goes from X 560 to 460. Without releasing, the pointer stays down and
        // the caller has to let go.
        var from = new Vector2(560, 2200);
        var to = new Vector2(560 - pixels, 2200);
        Game.Host.Input.PressPointer(from);
        Game.Frame();
        Game.Host.Input.MovePointer(to);
        Game.Frame();
        if (releases)
            Game.Host.Input.ReleasePointer(to);
        Game.Wait(1.2f);
    }

    /// <summary>Drags from view to view until the middle of the clue can be clicked.</summary>
    public void Click(string clue)
    {
        var point = Config.InvestigationPoints.Single(known => known.Object.Name == clue).Object;
        // The drag is in the loop's step, so "continue" turns to the next view before the next
        // try.
        for (var views = 0; views < 8; views++, Drag(300))
        {
            var place = Camera.WorldToScreen(point.Require<Collider>().WorldCenter).AsVector2();
            // Keeps to the middle of the screen, away from its upper and lower edges, and demands
            // that the ray meets this clue first and nothing in front of it.
            if (place is not { X: > 0 and < 1125, Y: > 320 and < 2280 } || Game.Host.Physics.Raycast(Camera.ScreenToRay(place))?.Object != point)
                continue;
            Game.Click(place);
            return;
        }

        Assert.Fail($"The clue \"{clue}\" is out of sight or behind another one in every view.");
    }

    /// <summary>Clicks through the lines, and takes the first answer that is offered.</summary>
    public void Read()
    {
        // CameraBlock is set while lines are shown. The stage can also end during them, which has
        // to stop the loop as well. The limit of 100 turns an endless dialogue into a failure.
        for (var lines = 0; Director.CameraBlock && !Game.Stage.HasEnded; lines++)
        {
            Assert.True(lines < 100, "It does not end.");
            Assert.False(Game.Panel.MessageLabel.IsCut, $"Cut: {Game.Line}");
            if (Game.Answers.FirstOrDefault() is { } answer)
                Game.Choose(answer);
            else
                Game.Click(new(560, 2400));
        }
    }

    public void Examine(string clue)
    {
        Click(clue);
        Read();
    }

    public void PressEnd()
    {
        // A press too soon after the last line is ignored, so this waits first.
        Game.Wait(1);
        Game.Click(Canvas.EndButton.Rect.ScreenRect.Center);
    }

    public void Dispose() => Game.Dispose();
}
