/*
 * Plays short scripted talks in a TalkGame and measures what the actors do: where heads and hands
 * are, which props they hold, and what the camera shows of them. A test writes a talk with cues,
 * advances it by taps, skips or waiting, and then reads transforms and components of the people on
 * the stage. Time passes only through calls on the game such as Frame, Wait, Until and Tap, so a
 * value read between two of them belongs to one definite moment.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using MorvaneWorld.Dialogues;
using MorvaneWorld.People;
using MorvaneWorld.World;
using static MorvaneWorld.Content.Dialogues.Talks;

namespace MorvaneWorld.Tests.Content.Dialogues;

public sealed class ActingTests
{
    private const string Long = "This is a rather long line, and it takes a while to say it.";

    private static readonly NamedTemplate Pebble = new("pebble", () => new SceneObject("Pebble"));

    /// <summary>
    /// The first two rows fit 0.6 times the part beyond the threshold of 10: (20 - 10) * 0.6 = 6
    /// and (50 - 10) * 0.6 = 24, with the sign kept. For 120 that would give 66, but 80 is
    /// expected, so large differences are bent further than this share.
    /// </summary>
    [Theory]
    [InlineData(20, 6)]
    [InlineData(-50, -24)]
    [InlineData(120, 80)]
    public void A_segment_follows_a_part_of_the_angle_within_its_limits(float difference, float bend) =>
        Assert.Equal(bend, new BendingSegment(null!, null!) { ThresholdAngleDifference = 10 }.BendFor(difference), 0.01f);

    [Fact]
    public void A_speaker_murmurs_looks_where_they_are_told_and_keeps_blinking_while_the_player_thinks()
    {
        using var game = TalkGame.Playing(Talk("acting", Cast.Hedda).Say(Long, "-", Looks(40, 0), Sad).Say("Well?", "-").Ask(Reply("Yes", "-")));
        var person = game.Person("hedda");
        var face = person.GetComponentInChildren<PersonFace>()!;
        var head = person.Find("head")!.Transform;
        Assert.True(Highest(game, 1, () => face.Voice) > 0.5f);
        // Both are unit vectors, so 0.35 means that the head has turned about 20 degrees or more
        // towards the person's right.
        Assert.True(Vector3.Dot(head.Forward, person.Transform.Right) > 0.35f);
        Assert.Equal(Mood.Sad, face.Mood);

        // The second line has no cues, so the look, the mood and the voice of the first must not
        // carry over into it.
        game.Tap();
        game.Until(() => game.Answers.Any());
        game.Wait(20);
        // Height is flattened away before measuring, so only the sideways turn towards the camera
        // counts.
        var toCamera = game.Stage.Services.Resolve<ICameraSource>().CurrentCamera.Transform.Position - head.Position;
        Assert.InRange(Angles.Between(head.Forward.Flat(), toCamera.Flat()), 0, 10);
        Assert.Equal((Mood.Neutral, 0), (face.Mood, face.Voice));
        Assert.True(Highest(game, 4, () => face.Blink) > 0.9f);
    }

    [Fact]
    public void Hands_gesture_and_hold_things_inside_the_picture_and_above_the_line()
    {
        (string Name, Cue Cue)[] cues =
        [
            ("explain", Explain), ("offer", Offer), ("point", Point), ("shrug", Shrug), ("wave", Wave), ("think", Think), ("warn", Warn),
            ("ledger", Holds("ledger")), ("letter", Holds("letter")), ("coin", Holds("coin")),
        ];
        // The widest of the cast.
        var talk = cues.Aggregate(Talk("hands", Cast.Orvik), (written, each) => written.Say(each.Name, "-", each.Cue, Lasts(9)));
        // Each line has its cue's name as text, which lets the loop prove that the picture it
        // measures belongs to the cue it is about to judge.
        using var game = TalkGame.Playing(talk);
        var camera = game.Stage.Services.Resolve<ICameraSource>().CurrentCamera;
        foreach (var (name, _) in cues)
        {
            Assert.Equal(name, game.Line);
            // Things are held in the left hand, while the gestures are judged by the right one.
            var isHeld = game.Person("orvik").Require<PersonGestures>().Holding != Hold.Nothing;
            var hand = camera.WorldToScreen(game.Person("orvik").Find(isHeld ? "fingers1.l" : "fingers1.r")!.Transform.Position);
            // Screen Y grows upwards, so a hand above the text has a larger Y than the upper edge
            // of the message. 1125 is the width of the picture.
            Assert.True(hand.X > 0 && hand.X < 1125 && hand.Y > game.Panel.Message.ScreenRect.Max.Y, $"{name}: {hand}");
            game.Tap();
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(3, false)]
    [InlineData(4, true)]
    [InlineData(3, true)]
    public void Faces_stay_above_the_text_however_many_answers_there_are(int answers, bool isCloseUp)
    {
        // As in a window that is wider than high.
        const int height = 2000;
        Cue[] cues = isCloseUp ? [CloseUp] : [];
        var talk = Talk("faces", Cast.Hedda, Cast.ErrandBoy).Say("Well?", "-", cues)
            .Ask([.. Enumerable.Range(1, answers).Select(number => Reply($"Answer {number}", "-"))]);
        using var game = TalkGame.Playing(talk, height);
        game.Until(() => game.Answers.Count() == answers);
        game.Wait(2);
        var camera = game.Stage.Services.Resolve<ICameraSource>().CurrentCamera;
        // A close-up is judged by the speaker alone; otherwise both people have to fit.
        foreach (var name in isCloseUp ? ["hedda"] : new[] { "hedda", "errand_boy" })
        {
            var chin = game.Person(name).Find("head")!.Transform.Position;
            Assert.InRange(camera.WorldToScreen(chin).Y, game.Panel.Message.ScreenRect.Max.Y, height);
            // The head's origin is taken for the chin, and the point 0.36 above it has to be in
            // the picture as well.
            Assert.InRange(camera.WorldToScreen(chin + Vector3.UnitY * 0.36f).Y, 0, height);
        }
    }

    [Fact]
    public void Hands_never_jump_between_lines_also_when_these_are_clicked_through()
    {
        using var game = TalkGame.Playing(Talk("smooth", Cast.Hedda)
            .Say("1", "-", Holds("lantern"), Explain).Say("2", "-", PutsAway, Nod).Say("3", "-", Holds("flute")).Say("4", "-", Holds("letter"))
            .Say("5", "-", PutsAway, Shrug).Say("6", "-", Point).Say("7", "-", Bow).Say("8", "-", Lasts(9)));
        var person = game.Person("hedda");
        var director = game.Stage.Services.Resolve<DialogWithActorDirector>();
        Transform[] hands = [person.Find("hand.l")!.Transform, person.Find("hand.r")!.Transform];
        var before = hands.Select(hand => hand.Position).ToArray();
        // Skips in frame 0 and then in every ninth frame, which is 0.45 seconds at 0.05 seconds a
        // frame, so cues are often cut off in the middle of a movement. The loop ends when the
        // last line shows.
        for (var frame = 0; game.Line != "8"; frame++)
        {
            if (frame % 9 == 0)
                director.Skip();
            game.Frame();
            for (var i = 0; i < hands.Length; i++)
            {
                // The limit holds for a single frame: 0.17 in 0.05 seconds is a speed of 3.4 units
                // per second. A hand that snapped to its next pose would exceed it.
                Assert.True(Vector3.Distance(hands[i].Position, before[i]) < 0.17f, $"{hands[i].Object} in line {game.Line}");
                before[i] = hands[i].Position;
            }
        }
    }

    [Fact]
    public void A_hand_reaches_its_point_and_lets_go_softly_when_the_line_is_skipped()
    {
        var point = new Vector3(0.2f, 1.45f, 0.35f);
        using var game = TalkGame.Playing(Talk("reach", Cast.Hedda).Say(Long, "-", Leans(Limb.RightHand, point)).Say(Long, "-"));
        var person = game.Person("hedda");
        var hand = game.Person("hedda").Find("hand.r")!.Transform;
        // Until then, a skip without a press could have been meant for a fight before the talk.
        game.Wait(3.2f);
        // The cue's point is relative to the person, so it is converted before it is compared with
        // the hand's world position.
        Assert.InRange(Vector3.Distance(hand.Position, person.Transform.ToWorld(point)), 0, 0.01f);

        var before = hand.Position;
        game.Stage.Services.Resolve<DialogWithActorDirector>().Skip();
        game.Frame();
        var firstStep = Vector3.Distance(hand.Position, before);
        game.Wait(1);
        // Compares the first frame after the skip with the whole way back, measured a second
        // later. A hand that let go at once would cover all of it in that frame; at most 60 % is
        // allowed.
        Assert.InRange(firstStep, 0, Vector3.Distance(hand.Position, before) * 0.6f);
        Assert.All(person.Require<BipedIK>().Weights, weights => Assert.Equal(default, weights));
    }

    [Fact]
    public void Skipping_leaves_both_characters_with_the_things_that_playing_would()
    {
        using var game = TalkGame.Playing(Talk("things", Cast.Hedda, Cast.ErrandBoy)
            .Say(Long, "-", Holds("lantern").At(3), Listener(Spawns(Pebble, "head").At(3)), Listener(Shows("coin")))
            .Second(Long, "-", Removes(Pebble).At(3), Listener(Leaves("lantern", "errand_boy", "hand.r").At(3)))
            .Say(Long, "-"));
        var hedda = game.Person("hedda");
        var boy = game.Person("errand_boy");
        // Showing the coin has no delay, while the lantern waits for second 3 of the line and is
        // still hidden.
        Assert.True(Prop(boy, "coin").ActiveInHierarchy);
        Assert.False(Prop(hedda, "lantern").ActiveInHierarchy);

        // Skips before second 3, so the delayed cues have to be caught up: the lantern and the
        // pebble appear. The coin was shown for the first line only and is hidden again.
        game.Tap();
        Assert.Equal("The errand boy", game.Panel.CharacterNameLabel.Text);
        Assert.Equal((false, true), (Prop(boy, "coin").ActiveInHierarchy, Prop(hedda, "lantern").ActiveInHierarchy));
        Assert.NotNull(boy.Find(Pebble.CopyName));

        // The errand boy speaks the second line, so its listener is Hedda, and it is her lantern
        // that is left in his hand.
        game.Tap();
        Assert.Null(boy.Find(Pebble.CopyName));
        // The lantern is still found through Hedda's hub although it now hangs below the boy, so
        // the hub's lookup must not depend on the parent.
        Assert.Equal(boy.Transform, Prop(hedda, "lantern").Transform.Root);
        Assert.Empty(game.Problems);

        static SceneObject Prop(SceneObject owner, string slug) => owner.Require<PropHub>().FindPropTransform(slug)!.Object;
    }

    [Theory]
    [InlineData("flute")]
    [InlineData("lantern")]
    public void A_prop_that_was_left_somewhere_returns_to_the_hand_when_it_is_held_again(string prop)
    {
        using var game = TalkGame.Playing(Talk("returns", Cast.Hedda)
            .Say("1", "-", Holds(prop)).Say("2", "-", Leaves(prop, Cast.Hedda.Slug, "head")).Say("3", "-", Holds(prop)));
        // Taken during the first line, this is the holding place that the third line has to
        // restore.
        var hand = Parent();
        game.Tap();
        Assert.NotEqual(hand, Parent());
        game.Tap();
        Assert.Equal(("3", hand), (game.Line, Parent()));

        // Looks the prop up at each call, so it gives the parent of the current line.
        Transform? Parent() => game.Person("hedda").Require<PropHub>().FindPropTransform(prop)!.Parent;
    }

    [Fact]
    public void A_prop_is_drawn_in_a_later_talk_too_when_it_has_been_loaded_before()
    {
        var talk = Talk("again", Cast.Hedda).Say(Long, "-", Holds("letter"));
        using var game = TalkGame.Playing(talk);
        // Playing has already run this talk once, so the letter is loaded when the same stage
        // begins it again.
        game.Stage.Begin(talk);
        game.Until(() => game.Line.Length > 0);
        game.Wait(0.5f);
        var letter = game.Person("hedda").Require<PropHub>().FindPropTransform("letter")!.Object;
        Assert.True(letter.GetComponentInChildren<Renderer>()!.IsActiveAndEnabled);
    }

    [Fact]
    public void A_prop_that_fails_to_load_holds_up_no_other_and_a_hide_cancels_a_queued_show()
    {
        // Only "cup" is registered. The slot "lost" asks for "nowhere" and fails, while "cup" and
        // "spare" share one template.
        using var game = new TalkGame(add: table => table.AddTemplate("cup", () => new SceneObject("Cup").Add(new Prop()).Object));
        Template holder = () =>
        {
            var root = new SceneObject("Holder");
            root.Add(new PropSlot(new("lost", "nowhere"), new("cup", "cup"), new("spare", "cup")));
            // A slot component without entries lies below the root, and the hub has to get along
            // with it.
            new SceneObject("Empty", root).Add(new PropSlot());
            return root.Add(new PropHub()).Object;
        };
        var hub = holder.Copy(container: game.Stage.Services).Require<PropHub>();
        // The toggles follow before the loading is awaited, so the hub has to remember them; for
        // "spare" the later hide must win over the earlier show.
        hub.Initialize();
        hub.ToggleProp("cup", true);
        hub.ToggleProp("spare", true);
        hub.ToggleProp("spare", false);
        // Would never come true if the failed "lost" kept the hub waiting.
        game.Until(() => hub.IsInitialized);
        Assert.Equal((true, false), (hub.FindPropTransform("cup")!.Object.ActiveSelf, hub.FindPropTransform("spare")!.Object.ActiveSelf));
    }

    [Fact]
    public void A_fade_lies_below_the_text_and_never_outlasts_its_talk()
    {
        using var game = TalkGame.Playing(Talk("fade", Cast.Hedda).Say("One", "-").Say("Two", "-", FadesTo(Color.Black, 0.2f)));
        var fade = game.Stage.Services.Resolve<FadeController>();
        game.Tap();
        Assert.Equal((true, -1), (fade.IsCovering, fade.Canvas.Order));
        // Ends the talk while the screen is still black from the last line's cue.
        game.Tap();
        game.Wait(1);
        Assert.False(fade.Canvas.Enabled);
    }

    /// <summary>
    /// Gives the highest value seen over a span of time, and moves the game on while doing so: Max
    /// runs one frame per element, 20 for each second. The span must cover at least one frame,
    /// since Max throws on an empty sequence of floats.
    /// </summary>
    private static float Highest(TalkGame game, float seconds, Func<float> value) => Enumerable.Range(0, (int)(seconds * 20)).Max(_ =>
    {
        game.Frame();
        return value();
    });
}
