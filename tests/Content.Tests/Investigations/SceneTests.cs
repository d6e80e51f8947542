/*
 * Plays investigations through SceneGame and checks what a player meets: clues, lines, views, the
 * end button, and endings that come early or from outside. The constructor subscribes two
 * counters, ends and jingles, and most expectations are stated through them, often as exactly one.
 * xUnit creates a new instance for each test case, so counters and game start afresh. A few tests
 * go below SceneGame and use the stage's services, the input or a graph directly, where timing or
 * a missing part is the point.
 */
using System.Reflection;
using MorvaneWorld.Content.Investigations;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Investigations;
using MorvaneWorld.World;
using static MorvaneWorld.Content.Investigations.Scenes;
using DialogNode = MorvaneWorld.Dialogues.DialogNode;

namespace MorvaneWorld.Tests.Content.Investigations;

public sealed class SceneTests : IDisposable
{
    /// <summary>Its only line has no sequence, as when an asset is missing.</summary>
    private static readonly SceneScript Stone = Scene("test_stone", "meadow")
        .View(from: new(0, 1.7f, 0.1f), at: new(0, 0.3f, 3.8f))
        .With(Clue("stone", "Stone", "Stein", SceneProps.Crate.At(0, 3.8f)).Repeats().Do(g =>
            g.From(g.Fork(new DialogNode { MessageComponents = [new("COMMON/CANCEL")] }).FollowingNode)));

    private readonly SceneGame scene = new(Stone);
    /// <summary>
    /// Both only count up, so an ending or sound that is fired twice is noticed as 2.
    /// </summary>
    private int ends, jingles;

    public SceneTests()
    {
        scene.Signals.Subscribe<EnviroMechanicEnded>(() => ends++);
        // Other sounds pass through the same signal, so only the QuestUpdated tag is counted.
        scene.Signals.Subscribe<PlayAudioFromTagSignal>(sound => jingles += sound.AudioEventTag == AudioEventTag.QuestUpdated ? 1 : 0);
    }

    public static TheoryData<string> Scenes => [.. StoryScenes.All.OfType<SceneScript>().Select(written => written.Name)];

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Every_scene_can_be_clicked_through_to_its_end(string name)
    {
        // Read fails on a cut line, so this also checks that the German lines fit the panel.
        scene.Game.Texts.Choose(scene.Game.Texts.Languages.Single(language => language.Code == "de"));
        scene.Begin(name);

        var clicked = new HashSet<string>();
        // Add returns true only for a name that is new, so this picks the first open clue not yet
        // examined and marks it in one step. OpenClues is read again each round and so includes
        // clues opened by earlier ones. The check of ends comes first, because no clue can be
        // clicked after the scene is over.
        while (ends == 0 && scene.OpenClues.FirstOrDefault(clicked.Add) is { } clue)
            scene.Examine(clue);
        // Some scenes are ended by a clue; the others wait for the button.
        if (ends == 0)
            scene.PressEnd();

        Assert.Equal(1, ends);
        Assert.Empty(scene.Game.Problems);
    }

    [Fact]
    public void The_end_button_comes_with_one_jingle_once_the_needed_clues_are_found()
    {
        scene.Begin(DemoScenes.Cart.Name);
        scene.Examine("sack");
        // The sack alone is not enough: the button stays hidden and there is no sound.
        Assert.Equal((false, 0), (scene.Canvas.EndButton.Object.ActiveSelf, jingles));
        Assert.Equal(["tracks", "crate"], scene.OpenClues);

        scene.Examine("tracks");
        Assert.Equal((true, 1), (scene.Canvas.EndButton.Object.ActiveSelf, jingles));
        Assert.Equal(["crate", "post"], scene.OpenClues);

        scene.Click("crate");
        // While a line is shown, the button and the remaining clues are hidden, so nothing else
        // can be clicked.
        Assert.False(scene.Canvas.EndButton.Object.ActiveSelf);
        Assert.Empty(scene.OpenClues);
        scene.Read();
        scene.PressEnd();
        // Asks for the end a second time after the button has done it; the count below must remain
        // 1.
        scene.Signals.Fire(new InvestigationEndTrigger());
        Assert.Equal((1, 1, 1), (ends, jingles, scene.Game.Stage.Facts.GetFact(DemoScenes.TookTheCoins)));
    }

    [Fact]
    public void A_click_or_key_too_many_after_the_last_line_does_not_end_the_scene()
    {
        scene.Begin(DemoScenes.Cart.Name);
        scene.Examine("sack");
        scene.Examine("tracks");
        scene.Game.Wait(2);
        scene.Game.Press(Key.Return);
        // The clues are still open, so the key press after the last line has not ended the scene.
        Assert.Equal(["crate", "post"], scene.OpenClues);

        // The only clue that would end the scene by itself.
        scene.Config.InvestigationPoints.Single(point => point.Object.Name == "post").ConnectedNode.WasExamined = true;
        scene.Examine("crate");
        var end = scene.Canvas.EndButton.Rect.ScreenRect.Center;
        // Pressed by hand and not through PressEnd, which would wait first. Both the click and the
        // key come within the short time after the last line and must be ignored.
        scene.Game.Host.Input.PressPointer(end);
        scene.Game.Frame();
        scene.Game.Host.Input.ReleasePointer(end);
        scene.Game.Wait(0.25f);
        scene.Game.Press(Key.Return);
        Assert.Equal(0, ends);

        // Once that time has passed, the same key ends the scene.
        scene.Game.Wait(1);
        scene.Game.Press(Key.Return);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void One_click_is_one_line_also_at_a_later_clue()
    {
        scene.Begin(DemoScenes.Cart.Name);
        scene.Examine("tracks");

        scene.Click("sack");
        // The click that opens the clue must not count for its first line as well, or the second
        // line would be shown already.
        Assert.Equal(("Torn sack", "Bitten open, and not a grain eaten."), (scene.Game.Panel.CharacterNameLabel.Text, scene.Game.Line));
        scene.Game.Wait(0.2f);
        scene.Game.Tap();
        Assert.Equal("It was looking for the miller.", scene.Game.Line);
    }

    [Fact]
    public void A_drag_leans_towards_the_next_view_and_a_long_one_goes_there()
    {
        scene.Begin(DemoScenes.Cart.Name);
        scene.Game.Wait(2.5f);
        Assert.True(scene.Canvas.OnboardingHelper.ActiveSelf);

        scene.Drag(100, releases: false);
        // While the pointer is held, a drag of 100 only mixes in some of view 1; the view itself
        // has not changed.
        Assert.Equal(0.2f, scene.Config.MixingCamera.GetWeight(1), 0.01f);
        Assert.False(scene.Canvas.OnboardingHelper.ActiveSelf);
        // Lets go where Drag left the pointer, at 560 - 100. That was too short a way, so view 0
        // remains.
        scene.Game.Host.Input.ReleasePointer(new(460, 2200));
        scene.Game.Frame();
        Assert.Equal(0, scene.Director.CurrentView);

        // Dragging the other way from view 0 goes round to the last view, 2.
        scene.Drag(-250);
        Assert.Equal(2, scene.Director.CurrentView);
        scene.Drag(250);
        scene.Click("sack");
        // The line of the sack is still open, and a drag meanwhile must not turn the view.
        scene.Drag(250);
        Assert.Equal(0, scene.Director.CurrentView);
    }

    [Fact]
    public void A_press_that_the_window_cancels_opens_no_clue_and_turns_no_view()
    {
        scene.Begin(DemoScenes.Cart.Name);
        var sack = scene.Config.InvestigationPoints.Single(point => point.Object.Name == "sack").Object.Require<Collider>();
        var place = scene.Camera.WorldToScreen(sack.WorldCenter).AsVector2();
        // 0 stands for a click and 250 for a swipe long enough to turn the view, had it been
        // released.
        foreach (var moved in (float[])[0, 250])
        {
            scene.Game.Host.Input.PressPointer(place);
            scene.Game.Frame();
            scene.Game.Host.Input.MovePointer(place - new Vector2(moved, 0));
            scene.Game.Frame();
            scene.Game.Host.Input.CancelAll();
            scene.Game.Wait(1);
            Assert.Equal((false, 0), (scene.Director.CameraBlock, scene.Director.CurrentView));
        }

        // The same place does open the clue in the end, so the presses above failed because of the
        // cancelling and not for a wrong aim.
        scene.Game.Click(place);
        Assert.True(scene.Director.CameraBlock);
    }

    [Fact]
    public void Swipes_stay_on_a_forced_view()
    {
        scene.Begin(DemoScenes.Cart.Name);

        scene.Signals.Fire(new ForceInvestigationCameraNode(1));
        // 300 would be enough to change the view in either direction if it were not forced.
        scene.Drag(300);
        Assert.Equal(1, scene.Director.CurrentView);
        scene.Drag(-300);
        Assert.Equal(1, scene.Director.CurrentView);
    }

    [Fact]
    public void A_clue_that_was_left_can_be_answered_differently_and_end_the_scene()
    {
        scene.Begin(DemoScenes.Cart.Name);
        scene.Examine("tracks");
        scene.Click("post");
        scene.Game.Choose("Not yet.");
        // An answer that leaves the clue must keep it open, so that it can be clicked again.
        Assert.Contains("post", scene.OpenClues);

        scene.Click("post");
        scene.Game.Choose("Knock.");
        // The answer comes first and this line only later, so the test waits for it before looking
        // at the person.
        Assert.NotEqual("Somebody is home.", scene.Game.Line);
        scene.Game.Until(() => scene.Game.Line == "Somebody is home.");
        Assert.Equal(0, scene.Game.Person("ditch_hound").Transform.Position.Y, 0.001f);
        scene.Read();

        Assert.Equal(1, ends);
        Assert.Empty(scene.Game.Problems);
    }

    [Fact]
    public void An_interrupt_in_the_middle_of_a_line_leaves_nothing_behind()
    {
        scene.Begin(DemoScenes.Cart.Name);
        scene.Click("sack");

        scene.Game.Stage.Clear();
        // Long enough for leftovers of the interrupted line to show themselves, as a late signal
        // or a new object.
        scene.Game.Wait(10);

        Assert.Equal((null, null, 0), (scene.Config, scene.Canvas, ends));
        scene.Begin(DemoScenes.Cart.Name);
        // Starts with the same three clues again; the sack that was clicked before the interrupt
        // counts as new.
        Assert.Equal(["sack", "tracks", "crate"], scene.OpenClues);
        Assert.Empty(scene.Game.Problems);
    }

    [Fact]
    public void A_line_waits_until_the_player_can_read_it_and_cannot_be_skipped_meanwhile()
    {
        scene.Begin(DemoScenes.Cart.Name);
        scene.Click("sack");
        var line = scene.Game.Line;
        (Action Hide, Action Show)[] reasons =
        [
            (() => scene.Signals.Fire(new WindowFocus(false)), () => scene.Signals.Fire(new WindowFocus(true))),
            (() => scene.Signals.Fire(new DirectFadeEnviroUi(false)), () => scene.Signals.Fire(new DirectFadeEnviroUi(true))),
            (() => scene.Signals.Fire(new WindowOpeningSignal(new PopupTemplateContent())), scene.Signals.Fire<AllWindowsClosedSignal>),
        ];
        // For each reason, neither a tap nor a long wait may move the line on while it is hidden.
        foreach (var (hide, show) in reasons)
        {
            hide();
            scene.Game.Tap();
            scene.Game.Wait(20);
            Assert.Equal(line, scene.Game.Line);
            show();
        }

        // With everything visible again, a tap works as usual, so the line was only held and not
        // stuck.
        scene.Game.Tap();
        Assert.NotEqual(line, scene.Game.Line);
    }

    [Fact]
    public void The_click_that_ends_a_line_without_a_sequence_does_not_open_the_clue_behind_it()
    {
        scene.Begin(Stone.Name);
        scene.Click("stone");
        Assert.True(scene.Director.CameraBlock);

        // Clicks right on the clue. It repeats, so it is there to be clicked again, and the click
        // that closes the line could open it anew.
        scene.Game.Click(scene.Camera.WorldToScreen(scene.Config.InvestigationPoints[0].Object.Require<Collider>().WorldCenter).AsVector2());

        Assert.False(scene.Director.CameraBlock);
    }

    [Fact]
    public void An_investigation_that_ends_while_it_loads_ends_its_mechanic()
    {
        var services = scene.Game.Stage.Services;
        // Takes the investigation through its phases by hand, because the end has to fall between
        // loading and starting, which Begin leaves no room for.
        var investigation = services.Create<Investigation>(new InvestigationRequest(DemoScenes.Cart.Name, scene.Game.Stage));
        // ends also counts the signal from the constructor, so the 1 below means that a single end
        // was reported in total.
        investigation.MechanicEnd += () => ends++;
        investigation.Load();
        scene.Game.Until(() => !services.Resolve<Platform.IAddressablesManager>().IsBusy);

        scene.Signals.Fire(new InvestigationEndTrigger());
        investigation.Prepare(default);
        investigation.Start();
        investigation.Cleanup();
        scene.Game.Frame();

        Assert.Equal((1, null), (ends, scene.Canvas));
    }

    [Fact]
    public void A_missing_template_ends_the_mechanic_with_a_visible_picture()
    {
        scene.Begin("no_such_scene");

        // The game must not stay behind a black screen when there is nothing to show.
        Assert.Equal((1, false), (ends, scene.Game.Stage.Services.Resolve<FadeController>().IsCovering));
    }

    [Fact]
    public void In_AR_the_set_stands_before_the_camera_and_its_clues_can_be_clicked()
    {
        var rig = scene.Game.Stage.Services.Resolve<ICameraSource>().GetCurrentCameraTransform();
        // Turned by 90 degrees the camera looks along X, and it is tilted by 30. The two differ
        // from the defaults so that ignoring either would show.
        rig.EulerAngles = new(30, 90, 0);
        scene.Game.Wait(0.2f);
        var eye = scene.Camera.Transform.Position;

        scene.Begin(DemoScenes.Cart.Name, InAr.Create<IARState, InAr>());

        var middle = scene.Config.Set.ToWorld(scene.Config.SetCenter);
        // The set stands 3 along the view, projected onto the floor: 3 * cos 30° = 2.6 in X, at
        // height 0. The next check shows that it takes over the turn but not the tilt.
        Assert.True(Vector3.Distance(new(eye.X + 3 * MathF.Cos(30 * Rotation.Radians), 0, eye.Z), middle) < 0.1f, middle.ToString());
        Assert.Equal(1, scene.Config.Set.Forward.X, 0.01f);
        scene.Click("tracks");
        Assert.StartsWith("Four feet", scene.Game.Line);
    }

    [Fact]
    public void Without_a_server_its_nodes_are_passed_over_and_their_actions_still_fire()
    {
        var fired = false;
        var graph = new GraphAsset<TraversableGraph>(
            "test", g => g.EndQuestStep("Success").SetFactImmediately(1, 1).Do(() => fired = true).End("Done")).Copy();

        // Starts behind the first node and follows the graph until a node that is not passed over,
        // which has to be the end.
        var next = new TestNodeSwitcher().GetToTheNextNode(graph.Nodes[0].Ports[0].Connections);

        Assert.Equal(("Done", true), (next?.Name, fired));
    }

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// DispatchProxy derives a class from this one at run time, so it may not be sealed and needs a
    /// constructor without parameters.
    /// </summary>
    public class InAr : DispatchProxy
    {
        /// <summary>
        /// Answers each call with true, which suits members that return bool or nothing. One that
        /// returns another value type would fail on the cast.
        /// </summary>
        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) => true;
    }
}
