/*
 * Follows talks from line to line in a TalkGame and checks what moves them on: clicks, keys,
 * answers, time and interruptions. Most tests script a talk, feed simulated input or signals, let
 * frames pass and compare the visible line, the offered answers or the stage's state.
 * TalkGame.Playing is used where the talk should already be running; where loading, the fade or
 * input from before the talk matters, the test builds the game and calls Begin itself. The last
 * tests break the content or cut a talk short, and check that the player is left with a working
 * picture.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.People;
using MorvaneWorld.World;
using static MorvaneWorld.Content.Dialogues.Talks;
using DialogNode = MorvaneWorld.Dialogues.DialogNode;

namespace MorvaneWorld.Tests.Content.Dialogues;

public sealed class DialogFlowTests
{
    /// <summary>
    /// Builds a new script at each call. Tests give one to the game and begin another, which works
    /// as long as both have the same name and lines. The line texts are also reached by keys such
    /// as DIALOGS/COUNTING/1.
    /// </summary>
    private static TalkScript Counting() => Talk("counting", Cast.Hedda).Say("One", "Eins").Say("Two", "Zwei").Say("Three", "Drei");

    [Fact]
    public void One_click_is_one_line_wherever_it_lands()
    {
        using var game = TalkGame.Playing(Counting());
        var button = game.Panel.ContinueOption.Rect.ScreenRect.Center;

        // The button appears under the finger that skips the line.
        game.Click(button, holdSeconds: 1.3f);
        // The finger was lifted on the button that had appeared beneath it, and this must not
        // count as a second click.
        Assert.Equal("Two", game.Line);
        game.Until(() => game.Panel.ContinueOption.IsOffered);
        game.Click(button);
        // A line without a set duration waits for the player, even for a minute.
        game.Wait(60);
        Assert.Equal(("Three", false), (game.Line, game.Stage.HasEnded));
        game.Tap();
        Assert.True(game.Stage.HasEnded);
    }

    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.Space)]
    public void One_key_press_is_one_line_with_or_without_the_button(Key key)
    {
        using var game = TalkGame.Playing(Counting());
        // The first press finds no button and skips the line, the second finds it offered. Both
        // must move on by exactly one line.
        Assert.False(game.Panel.ContinueOption.IsOffered);
        Press();
        Assert.Equal("Two", game.Line);
        game.Until(() => game.Panel.ContinueOption.IsOffered);
        Press();
        Assert.Equal(("Three", false), (game.Line, game.Stage.HasEnded));

        void Press() => game.Press(key);
    }

    /// <summary>
    /// The rows fix the rules of the selection. A digit chooses directly. Nothing is marked at
    /// first: Down twice reaches the second answer, and Up goes straight to the last. Return and
    /// Space choose nothing while nothing is marked, and 4 has no answer here, so the last row
    /// stays at the question.
    /// </summary>
    [Theory]
    [InlineData("Second", Key.D2)]
    [InlineData("Second", Key.Down, Key.Down, Key.Return)]
    [InlineData("Third", Key.Up, Key.Space)]
    [InlineData("Well?", Key.Return, Key.Space, Key.D4)]
    public void Keys_choose_among_readable_answers(string line, params Key[] keys)
    {
        using var game = TalkGame.Playing(Talk("choice", Cast.Hedda).Say("Well?", "-").Ask(
            [.. ((string[])["First", "Second", "Third"]).Select(text => Reply($"{text} answer", "-").Say(text, "-"))]));
        // Stops as soon as answers exist, so the key that follows comes too early to be a
        // considered choice and has to be ignored.
        game.Until(() => game.Answers.Any());
        // Pressed before the answers could be read.
        game.Press(Key.D1);
        Assert.Equal("Well?", game.Line);

        Array.ForEach(keys, game.Press);
        game.Wait(1);
        Assert.Equal(line, game.Line);
    }

    /// <param name="pause">Number of frames of 0.05 seconds from one click to the next.</param>
    /// <param name="clicks">After the answers have appeared.</param>
    [Theory]
    [InlineData(2, 10, "Well?")]
    [InlineData(5, 4, "Well?")]
    [InlineData(5, 8, "First")]
    [InlineData(9, 2, "First")]
    public void Quick_clicks_that_skip_lines_choose_no_answer_before_the_player_has_noticed_it(int pause, int clicks, string line)
    {
        // Both the pace and the time count. Ten clicks 0.1 seconds apart choose nothing in a
        // second, and neither do four that are 0.25 apart, but eight of those do. Two clicks 0.45
        // seconds apart are slow enough to choose within 0.9 seconds.
        using var game = TalkGame.Playing(Talk("quick", Cast.Hedda).Say("Look!", "-").Ask(Reply("Where?", "-"), Reply("At what?", "-"))
            .Say("There!", "-").Say("Well?", "-").Ask(
                Reply("First answer", "-").Say("First", "-"), Reply("Second answer", "-").Say("Second", "-")));
        game.Until(() => game.Answers.Any());
        game.Wait(0.5f);
        // In a narrow window, the first answer appears in its place.
        var button = game.Panel.ContinueOption.Rect.ScreenRect.Center;
        // The first click chooses "Where?", which lies in the button's place, and the next ones
        // rush through the lines until the second question shows its answers. Only then does the
        // counting of clicks start.
        do
            Click();
        while (game.Line != "Well?" || !game.Answers.Any());
        for (var click = 0; click < clicks; click++)
            Click();
        game.Wait(0.5f);
        Assert.Equal(line, game.Line);
        // If the quick clicks chose nothing, a single click after the rest of half a second must
        // do so, which shows that clicks are not ignored for good.
        if (game.Answers.Any())
            game.Click(button);
        game.Until(() => game.Line == "First");

        void Click()
        {
            game.Host.Input.PressPointer(button);
            game.Frame();
            game.Host.Input.ReleasePointer(button);
            // One frame has already passed between press and release, so the rest of the pause is
            // one less: a pause of 5 is 1 + 4 frames, or 0.25 seconds.
            game.Wait((pause - 1) * 0.05f);
        }
    }

    [Fact]
    public void Return_gives_the_only_answer()
    {
        using var game = TalkGame.Playing(Talk("only", Cast.Hedda).Say("Well?", "-").Ask(Reply("Yes", "-")).Say("Good.", "-"));
        game.Until(() => game.Answers.Any());
        // Gives the answer time to become readable, as earlier presses are ignored. With one
        // answer, Return needs no marking first.
        game.Wait(0.5f);
        game.Press(Key.Return);
        game.Wait(1);
        Assert.Equal("Good.", game.Line);
    }

    [Fact]
    public void A_key_pressed_while_the_place_fades_in_skips_nothing()
    {
        using var game = new TalkGame([Counting()]);
        game.Stage.Begin(Counting());
        // Waits for the moment when the panel is ready but the fade is not. The assertion after it
        // makes sure that this moment was really met, or the test would prove nothing.
        game.Until(() => game.Line.Length > 0 && !game.Panel.IsAnimating);
        Assert.True(game.Stage.Services.Resolve<FadeController>().IsBusy);
        game.Host.Input.PressKey(Key.Return);
        game.Wait(1);
        Assert.Equal("One", game.Line);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.6f)]
    public void Flicks_that_go_on_after_a_fight_skip_nothing(float pause)
    {
        using var game = new TalkGame([Counting()]);
        game.Stage.Begin(Counting());
        // It notices only what is pressed after it has loaded.
        game.Until(() => game.Host.Scenes.Find<DialogPanel>() is not null);
        // The time counts only once a line is visible; until then the step is 0 and the flicks
        // simply go on. After that they last 6 seconds, which is 9 rounds of 0.7 seconds for the
        // longer pause.
        for (var seconds = 0f; seconds < 6; seconds += game.Line.Length > 0 ? pause + 0.1f : 0)
        {
            game.Host.Input.PressPointer(new(300, 1800));
            // Moving 500 to the side between press and release makes this a flick and not a tap.
            game.Host.Input.MovePointer(new(800, 1800));
            game.Wait(0.1f);
            game.Host.Input.ReleasePointer(new(800, 1800));
            game.Wait(pause);
        }

        Assert.Equal("One", game.Line);
        // After a second of rest, the same player's tap has to count again.
        game.Wait(1);
        game.Tap();
        Assert.Equal("Two", game.Line);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_parry_that_is_held_until_the_talk_skips_nothing(bool isKey)
    {
        using var game = new TalkGame([Counting()]);
        // As a fight does.
        game.Host.Input.UseKeysAsTouch();
        if (isKey)
            game.Host.Input.PressKey(Key.Space);
        else
            game.Host.Input.PressPointer(new(560, 1800));
        // Lets the press be seen before the talk begins, so that it belongs to the time before it.
        game.Frame();
        game.Stage.Begin(Counting());
        game.Until(() => game.Line.Length > 0);
        game.Wait(3);
        // Both are released in either case, though only one was pressed. The release after the
        // line has appeared is the moment that could be mistaken for a click.
        game.Host.Input.ReleaseKey(Key.Space);
        game.Host.Input.ReleasePointer(new(560, 1800));
        game.Wait(0.7f);
        Assert.Equal("One", game.Line);
        game.Tap();
        Assert.Equal("Two", game.Line);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_goes_on_pressing_after_a_fight_is_not_ignored_for_good(bool isKey)
    {
        using var game = new TalkGame([Counting()]);
        game.Stage.Begin(Counting());
        game.Until(() => game.Host.Scenes.Find<DialogPanel>() is not null);
        // One flick before the first line puts the panel in the situation of a fight that has just
        // ended. The presses that follow are no longer flicks.
        game.Host.Input.PressPointer(new(300, 1800));
        game.Host.Input.MovePointer(new(800, 1800));
        game.Wait(0.1f);
        game.Host.Input.ReleasePointer(new(800, 1800));
        game.Until(() => game.Line.Length > 0);
        // Allows at most 7 rounds, at 0 to 4.5 seconds, and stops at the first press that is
        // accepted. One of them has to be, although the player never rests for long.
        for (var seconds = 0f; seconds < 5 && game.Line == "One"; seconds += 0.75f)
        {
            if (isKey)
            {
                game.Press(Key.Return);
                continue;
            }

            // As a slow hand does.
            game.Host.Input.PressPointer(new(800, 1800));
            game.Wait(0.3f);
            game.Host.Input.ReleasePointer(new(800, 1800));
            game.Wait(0.45f);
        }

        Assert.Equal("Two", game.Line);
    }

    [Fact]
    public void Answers_do_not_wait_for_the_voice_and_the_next_line_undoes_nothing_of_its_own()
    {
        const string text = "This is a long question, and it takes several seconds until the last word of it has been spoken.";
        using var game = TalkGame.Playing(Talk("early", Cast.Hedda, Cast.ErrandBoy)
            .Say(text, "-", Shows("coin")).Ask(Reply("Yes", "-")).Say("Here.", "-", Holds("coin")));
        // Long enough for the answer to appear, but well before the voice has finished the line.
        game.Wait(1.4f);
        Assert.Equal(["Yes"], game.Answers);
        game.Choose("Yes");
        game.Wait(1);

        var hedda = game.Person("hedda");
        Assert.Equal("Here.", game.Line);
        // Ending the first line hides the coin it had shown, while the second line holds the same
        // coin. The hiding must not come after the holding, or the hand would be empty.
        Assert.True(hedda.Require<PropHub>().FindPropTransform("coin")!.Object.ActiveInHierarchy);
        Assert.NotEqual(Hold.Nothing, hedda.Require<PersonGestures>().Holding);
        // The listener still looks at the speaker.
        Assert.Equal(PersonFace.HeadBone, game.Person("errand_boy").GetComponentInChildren<LookAtHub>()!.InternalPointerTransform.Parent!.Object.Name);
    }

    [Fact]
    public void In_a_wide_window_the_line_stays_in_place_beside_its_answers_and_a_resize_moves_all_at_once()
    {
        var talk = Talk("wide", Cast.Hedda).Say("One", "-").Say("Two", "-")
            .Ask([.. Enumerable.Range(1, 4).Select(number => Reply($"Answer {number}", "-"))]).Say("Three", "-");
        // The window is 3.2 times as wide as the usual picture.
        using var game = TalkGame.Playing(talk, 2000, widening: 3.2f);
        var place = game.Panel.Message.ScreenRect;
        game.Tap();
        game.Until(() => game.Answers.Count() == 4);
        Assert.Equal(place, game.Panel.Message.ScreenRect);
        // Right edge of the widened window in the coordinates of the usual picture, which stays in
        // the middle: 1125 / 2 + 3.2 * 1125 / 2 = 2362.5.
        var edge = 1125 * (1 + 3.2f) / 2;
        Assert.All(game.Panel.OfferedResponses, answer => Assert.True(
            answer.Rect.ScreenRect.Min.X > place.Max.X && answer.Rect.ScreenRect.Max.X < edge));

        // In the narrow window the answers move below the message. They are checked without a
        // frame in between, so the resize itself has to lay out everything.
        game.Host.Screen.Resize(1125, 2436);
        Assert.True(game.Panel.Message.ScreenRect.Min.X > 0);
        Assert.All(game.Panel.OfferedResponses, answer => Assert.True(answer.Rect.ScreenRect.Max.Y < game.Panel.Message.ScreenRect.Min.Y));
        game.Host.Screen.Resize(1125, 2000, 3.2f);
        // Going back must give exactly the first place, so nothing of the narrow layout may
        // remain.
        Assert.Equal(place, game.Panel.Message.ScreenRect);
        game.Choose("Answer 2");
        Assert.Equal("Three", game.Line);
    }

    [Fact]
    public void A_speaker_goes_on_after_a_pause_before_the_answers_appear()
    {
        using var game = TalkGame.Playing(Talk("pause", Cast.Hedda).Say("One", "-").GoesOn("Two", "-").Ask(Reply("Three", "-")));
        Assert.Equal("One", game.Line);
        Assert.Empty(game.Answers);

        // The click leads to the second half of the speech and not to the answers, which belong
        // after it.
        game.Click(game.Panel.ContinueOption.Rect.ScreenRect.Center);
        game.Until(() => game.Line == "Two");
        Assert.Empty(game.Answers);
        game.Until(() => game.Answers.Any());
        Assert.Equal("Two", game.Line);
    }

    [Fact]
    public void Name_belongs_to_the_visible_line_during_the_transition_to_another_speaker()
    {
        // Lasts lets both lines pass without a click, so the loop ends by itself.
        using var game = TalkGame.Playing(Talk("two", Cast.Hedda, Cast.ErrandBoy).Say("One", "-", Lasts()).Second("Two", "-", Lasts()));
        var panel = game.Panel;
        var seen = new HashSet<(string Line, string Name)>();
        while (!game.Stage.HasEnded)
        {
            // During the transition the old and the new text lie over each other in two labels;
            // the more opaque one is what the player reads.
            var visible = panel.MessageLabel.Alpha > panel.MessageLabelCopy.Alpha ? panel.MessageLabel : panel.MessageLabelCopy;
            seen.Add((visible.PlainText, panel.CharacterNameLabel.Text));
            game.Frame();
        }

        // The set keeps each pair once, so a name that changed too early or too late would leave a
        // third pair, such as "One" with the errand boy.
        Assert.Equal([("One", "Hedda"), ("Two", "The errand boy")], seen);
    }

    [Fact]
    public void A_placed_object_plays_its_effects_until_the_end()
    {
        using var game = TalkGame.Playing(Talk("fireside", Cast.Hedda).Place(new("fire", QuestProps.Campfire())).Say("Warm.", "-"));
        game.Until(() => Flames() > 0);

        // Clearing the stage must take the particles along with the object, not leave them
        // burning.
        game.Stage.Clear();
        game.Wait(0.1f);
        Assert.Equal(0, Flames());

        // Counts the particles in all scenes; objects without a particle system add 0.
        int Flames() => game.Host.Scenes.AllObjects().Sum(found => found.GetComponent<ParticleSystem>()?.Count ?? 0);
    }

    [Fact]
    public void Answers_open_and_hide_each_other_across_a_sub_dialogue()
    {
        // "Yes" sets fact 7 to 3 and leaves the inner talk by the exit "Yes". The outer talk ties
        // setting fact 8 to 1 to that exit and then returns to "hub".
        var inner = Talk("inner", Cast.Hedda).Say("Sure?", "-").Ask(Reply("Yes", "-").Set(7, 3).End("Yes"), Reply("No", "-"));
        var outer = Talk("outer", Cast.Hedda).Label("hub").Say("Well?", "-")
            .Ask(
                Reply("Secret", "-").When(GraphQueries.Fact(7) >= 1).Say("So you know, <<player>>.", "-").ToWoman("Madam <<player>>.", "-"),
                Reply("Ask", "-").Once().Include(inner, ("Yes", Then.Set(8, 1))).BackTo("hub"),
                Reply("Leave", "-"));
        using var game = TalkGame.Playing(outer, inner);
        game.Stage.Gender = Gender.Female;
        // At first fact 7 is unset, so "Secret" stays hidden.
        game.Until(() => game.Answers.Count() == 2);
        Assert.Equal(["Ask", "Leave"], game.Answers);
        game.Choose("Ask");
        game.Choose("Yes");
        // Back at the hub, 3 >= 1 opens "Secret", and Once has used up "Ask". There are two
        // answers again, but not the same two.
        game.Until(() => game.Answers.Count() == 2);
        Assert.Equal(["Secret", "Leave"], game.Answers);
        game.Choose("Secret");

        // The variant for a woman replaces the line, and the placeholder becomes the player's
        // name.
        Assert.Equal("Madam Aldra.", game.Line);
        Assert.Equal((3, 1), (game.Stage.Facts.GetFact(7), game.Stage.Facts.GetFact(8)));
        Assert.Empty(game.Problems);
    }

    [Theory]
    [InlineData("")]
    [InlineData("nowhere.prefab")]
    [InlineData("markless.prefab")]
    [InlineData("one_phrase.prefab")]
    public void A_broken_sequence_shows_each_message_until_a_click(string path)
    {
        // The registered templates break in different ways: one sequence has no content at all,
        // the other has a single phrase for several messages. "nowhere.prefab" is not registered.
        using var game = new TalkGame([Counting()], add: table =>
        {
            table.AddTemplate("markless.prefab", () => new SceneObject("Markless").Add(new Sequence()).Object);
            table.AddTemplate("one_phrase.prefab", () => new SceneObject("Short").Add(
                new Sequence(new SequenceGroup(new SequenceTrack("Director", new PhraseEvent { Length = 30 })))).Object);
        });
        // The first text is chained to the second, so both appear as one message, and three texts
        // need only two clicks.
        StatementComponent[] texts = [new("DIALOGS/COUNTING/1", Chained: true), new("DIALOGS/COUNTING/2"), new("DIALOGS/COUNTING/3")];
        var graph = new GraphAsset<DialogGraph>("broken", g =>
            g.From(g.Fork(new DialogNode { MessageComponents = texts, SequencePath = path }).FollowingNode).End("End"));
        // The slug belongs to nobody in the cast; the talk still has to run, with Orvik as the
        // name shown.
        game.Stage.Begin(graph.Copy(), "somebody_unknown");
        game.Until(() => game.Line.Length > 0);
        game.Wait(3);

        Assert.Equal(("One Two", "Orvik"), (game.Line, game.Panel.CharacterNameLabel.Text));
        Assert.False(game.Stage.Services.Resolve<FadeController>().Canvas.Enabled);
        game.Tap();
        Assert.Equal("Three", game.Line);
        game.Tap();
        Assert.True(game.Stage.HasEnded);
    }

    [Fact]
    public void A_character_who_fails_to_load_ends_the_mechanic_on_a_visible_picture()
    {
        var listing = new Story.DialogNpcsListing(new Story.SeasonDialogNpcsListing("s00", [new("lost", "nowhere.prefab", "nowhere", "")]));
        using var game = new TalkGame([Counting()]);
        // A container on top of the stage's own replaces just the listing, whose only character
        // points to a prefab that cannot be loaded.
        var scope = new Container(game.Stage.Services);
        scope.BindInstance(listing);
        var dialog = scope.Complete().Create<Dialog>(new DialogRequest("lost", "", Counting().Graph.Copy(), game.Stage));
        var ends = 0;
        var fade = scope.Resolve<FadeController>();
        dialog.MechanicEnd += () => ends++;
        // Starts from black, as the mechanic has to uncover the picture itself even though its
        // character is missing.
        fade.FadeToBlack(null, duration: 0);
        dialog.Load();
        // Prepare and Start must come after the loading has settled, so that they meet the failure
        // and not a load in progress.
        game.Until(() => !scope.Resolve<IAddressablesManager>().IsBusy);
        dialog.Prepare(default);
        dialog.Start();
        dialog.Cleanup();
        game.Wait(1);
        // The end has to be reported exactly once, although both Start and Cleanup run after the
        // failure.
        Assert.Equal((1, false), (ends, fade.Canvas.Enabled));
    }

    [Fact]
    public void An_interrupt_at_any_moment_leaves_nothing_behind_for_the_next_talk()
    {
        using var game = new TalkGame([Counting()]);
        var rig = game.Stage.Services.Resolve<ICameraSource>().GetEnviroCamera()!;
        // Holds the addresses of the screen effects that are switched on at the moment, kept up to
        // date by the signal.
        var effects = new HashSet<string>();
        game.Stage.Services.Signals.Subscribe<ToggleSSFXInstanceSignal>(effect =>
            _ = effect.IsEnabled ? effects.Add(effect.Address) : effects.Remove(effect.Address));
        // Moments from early to late: at once, when the stage has started, when a line is visible,
        // and when effects are running. Zip pairs each with the talk at the same position, so both
        // lists need the same length.
        Func<bool>[] moments = [() => true, () => game.Stage.HasStarted, () => game.Line.Length > 0, SecondLineHasEffects];
        foreach (var (moment, talk) in moments.Zip([DemoTalks.Crossing, DemoTalks.Crossing, DemoTalks.Crossing, DemoTalks.Passengers]))
        {
            game.Stage.Begin(talk);
            game.Until(moment);
            game.Stage.Clear();
            // Loads that were under way when the stage was cleared may still finish, so the search
            // for remains waits for them.
            game.Until(() => !game.Stage.Services.Resolve<IAddressablesManager>().IsBusy);
            game.Wait(1);
            // Inactive objects count too, since something merely hidden would also be left behind.
            Assert.DoesNotContain(game.Host.Scenes.AllObjects(includeInactive: true), one =>
                one.GetComponent<Sequence>() is not null
                || one.Name is "look_at_target" or "Look-at pointer" or "ferryman(Clone)" or "mooring_post(Clone)");
            // No effect may stay on, and the camera must be back at a field of view of 70.
            Assert.Equal((0, 70), (effects.Count, rig.FieldOfView));
        }

        // An ordinary talk on the same stage shows that the interrupts have not disturbed input or
        // lines either.
        game.Stage.Begin(Counting());
        game.Until(() => game.Line == "One");
        game.Wait(0.8f);
        game.Tap();
        Assert.Equal("Two", game.Line);
        Assert.Empty(game.Problems);

        // Until asks this repeatedly, and each question also skips, so the talk is driven forward
        // until the first effect is switched on.
        bool SecondLineHasEffects()
        {
            game.Stage.Services.Resolve<DialogWithActorDirector>().Skip();
            return effects.Count > 0;
        }
    }

    [Fact]
    public void A_passing_remark_waits_while_the_window_has_no_focus_or_a_question_hides_it_and_clicks_do_not_skip_it()
    {
        using var game = TalkGame.Playing(Talk("passing", Cast.Hedda).Say("One", "-", Lasts()).Say("Two", "-"));
        game.Stage.Services.Signals.Fire(new WindowFocus(false));
        game.Wait(20);
        // The question hides the remark before the focus returns, so at no time are both obstacles
        // gone, and the remark cannot pass in between.
        game.Stage.Services.Signals.Fire(new DirectFadeEnviroUi(false));
        game.Stage.Services.Signals.Fire(new WindowFocus(true));
        // Neither this click nor 20 more seconds may move the line on while it is hidden.
        game.Tap();
        game.Wait(20);
        Assert.Equal("One", game.Line);
        // With the remark visible again, its own duration runs out and the next line comes without
        // a click.
        game.Stage.Services.Signals.Fire(new DirectFadeEnviroUi(true));
        game.Until(() => game.Line == "Two");
    }
}
