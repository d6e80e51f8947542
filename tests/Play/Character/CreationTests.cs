/*
 * Plays the creation of a character, in which the player first chooses a face and then a name in
 * the same window. The tests open it from a small story or with the showCustomization command, and
 * Enter types a name and confirms it. Return or the continue button leads from the faces to the
 * name, and Escape leads back. Many waits are counted in frames because the window treats quick
 * presses differently from later ones.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class CreationTests() : GraphGame(isDeveloper: true)
{
    [Fact]
    public void New_player_selects_head_and_name_and_both_are_stored()
    {
        // The window is one step of a story here, so returning to the map proves that the story
        // goes on after it closes.
        Start(g => g.Enter(g.Monster("gravegnaw"), "meadow").CreateCharacter().BackToMap().End("Done"));
        var window = Game.UntilWindow<TutorialCharacterPanelController>();
        var faces = window.Object.GetComponentsInChildren<CustomizationHeadSlot>();
        Assert.Equal(12, faces.Count);
        Assert.NotNull(window.SpinnablePlayer.RenTex.Texture);
        // On the faces, the first step, Escape must have no effect: Return still leads on to the
        // name afterwards.
        Game.Press(Key.Escape);
        Game.Frames(90);
        Game.Press(Key.Return);
        Assert.True(window.Steps.GetBool(TutorialCharacterPanelController.NameSelect));
        Game.Frames(60);
        Game.Press(Key.Escape);
        Game.Frames(60);
        var first = faces.FindIndex(face => face.Toggle.IsOn);
        foreach (var key in (ReadOnlySpan<Key>)[Key.Up, Key.Down, Key.Down, Key.Right])
            Game.Press(key);
        // The 12 faces stand in two rows of six. From face 2, Up changes nothing, Down leads to 8,
        // the second Down changes nothing and Right leads to 9, which is 2 + 7. From face 8, Up
        // leads to 2 and the rest is the same.
        Assert.Equal(first % 6 + 7, faces.FindIndex(face => face.Toggle.IsOn));

        Game.Click(faces.Single(face => face is { Head.Id: 5, Gender: Gender.Female }));
        // The place is noted once and clicked again and again, so later clicks hit whatever the
        // name step shows there.
        var place = WholeGame.MiddleOf(window.CharacterCustomizationController.ContinueButton);
        foreach (var pause in (ReadOnlySpan<int>)[17, 12, 18, 14, 30])
        {
            // Quick clicks must not confirm the suggested name.
            Game.ClickAt(place);
            Game.Frames(pause);
        }

        Assert.True(window.IsShown());

        Enter(window, "Big Sh1thead!");
        // The field drops the space and the exclamation mark. The digit stays, but the check of
        // the name reads it as a letter.
        Assert.Equal("BigSh1thead", window.NameCustomizationController.NameInput.Text);
        Assert.Contains("shithead", window.NameCustomizationController.ErrorText.Text);
        Game.ClickWhenShown(window.NameCustomizationController.ErrorContinueButton);
        Enter(window, "Jo");
        // Two letters are too few, so the click on the button at the end of Enter has no effect
        // and the window stays open.
        Assert.False(window.NameCustomizationController.ContinueButton.Interactable);
        Enter(window, "Jördis-of-the-Marsh");
        Game.UntilBackOnMap();

        Assert.True(Game.Get<PlayerModule>().PlayerGameObject!.ActiveInHierarchy);
        Assert.Empty(Game.Problems);
        Game.StartAgain();
        Game.Play();
        var player = Game.Get<IPlayerData>();
        // The field drops the ö and the hyphens and then keeps 13 characters, so the last two
        // letters of the name are lost. Reading it after a new start shows that it was stored.
        Assert.Equal(("JrdisoftheMar", Gender.Female, 5), (player.PlayerName, player.Gender, Game.Get<IPlayerInventory>().SelectedHead!.Id));
    }

    [Fact]
    public void A_message_that_covers_the_window_while_it_fades_out_does_not_stop_the_story()
    {
        Start(g => g.Enter(g.Monster("gravegnaw"), "meadow").CreateCharacter().BackToMap().End("Done"));
        var window = Game.UntilWindow<TutorialCharacterPanelController>();
        Game.Click(window.CharacterCustomizationController.ContinueButton);
        Enter(window, "Joost");
        // The message has to arrive during the fade, when the window is about to close anyway and
        // gets hidden a second way.
        Game.Until(() => Game.Get<FadeController>().IsBusy);
        Game.Signals.Fire(new ShowWindow(new MessageBoxContent("Title", "Message", "OK", () => { }), hideCurrentWindow: true));
        Game.Until(() => !window.IsShown());
        Game.Frames(60);
        Game.Press(Key.Return);
        Game.UntilBackOnMap();
    }

    /// <param name="rhythm">In frames, as through the lines of the talk before.</param>
    [Theory]
    [InlineData(18, true)]
    [InlineData(30, true)]
    [InlineData(60, true)]
    [InlineData(18, false)]
    public void Whoever_goes_on_pressing_accepts_the_suggested_name_after_some_seconds(int rhythm, bool isKey)
    {
        Run("showCustomization");
        var window = Game.UntilWindow<TutorialCharacterPanelController>();
        var place = WholeGame.MiddleOf(window.CharacterCustomizationController.ContinueButton);
        var (frames, untilName) = (0, 0);
        while (window.IsShown() && frames < 600)
        {
            // A press or click is reckoned as the other four frames of the rhythm, so the count
            // goes up by the whole rhythm each time.
            Game.Frames(rhythm - 4);
            frames += rhythm;
            if (isKey)
                Game.Press(Key.Return);
            else
                Game.ClickAt(place);
            // Zero means that the name step has not been reached, and just the first time is kept.
            if (untilName == 0 && window.Steps.GetBool(TutorialCharacterPanelController.NameSelect))
                untilName = frames;
        }

        Assert.InRange(untilName, 1, 120);
        // The count grows in steps of the rhythm, so the range has to leave room: at 60 frames the
        // difference can be 120 or 180, at 18 it can be 108 to 180.
        Assert.InRange(frames - untilName, 100, 180);
    }

    [Fact]
    public void Refused_name_can_be_corrected_at_once()
    {
        Run("showCustomization");
        var window = Game.UntilWindow<TutorialCharacterPanelController>();
        Game.Click(window.CharacterCustomizationController.ContinueButton);
        // Without its filter the field accepts the angle brackets, so the name gets as far as
        // being refused.
        window.NameCustomizationController.NameInput.Filter = null;
        Enter(window, "<b>old");
        Game.Until(() => window.NameCustomizationController.ErrorRoot.ActiveSelf && Game.IsListening);
        Assert.NotEqual("<b>old", Game.Get<IPlayerData>().PlayerName);

        Game.Frames(30);
        // Return closes the error, and the name typed right after it must replace the refused one
        // without another click.
        Game.Press(Key.Return);
        Game.Frames(2);
        Game.Host.Input.Type("Joost");
        Game.Frames(2);
        var names = window.NameCustomizationController;
        Assert.Equal((false, "Joost"), (names.ErrorRoot.ActiveSelf, names.NameInput.Text));

        // Each real step back plays a sound, so one sound for three presses means that just the
        // first led back to the faces.
        var sounds = 0;
        Game.Signals.Subscribe<PlayAudioFromTagSignal>(_ => sounds++);
        for (var press = 0; press < 3; press++)
            Game.Press(Key.Escape);
        // The other two change nothing.
        Assert.Equal(1, sounds);
        Game.Frames(30);
        Assert.True(window.CharacterCustomizationController.ContinueButton.Object.ActiveInHierarchy && window.IsShown());

        Run("hideCustomization");
        Game.Until(() => !window.IsShown());
    }

    [Fact]
    public void Typing_replaces_a_suggested_name_after_a_key_that_was_pressed_too_early_and_after_the_dice()
    {
        Run("showCustomization");
        var window = Game.UntilWindow<TutorialCharacterPanelController>();
        var names = window.NameCustomizationController;
        Game.Click(window.CharacterCustomizationController.ContinueButton);
        Game.Until(() => names.NameInput.IsFocused);

        // Return right after the field gets the focus must not accept the suggestion, and it must
        // not keep the next typing from replacing it either.
        Game.Press(Key.Return);
        Game.Frames(2);
        Game.Host.Input.Type("Joost");
        Game.Frames(2);

        Assert.Equal((true, "Joost"), (window.IsShown(), names.NameInput.Text));

        Game.Click(names.RandomizeButton);
        Game.Frames(2);
        Game.Host.Input.Type("Mareike");
        Game.Frames(2);
        Assert.Equal("Mareike", names.NameInput.Text);
    }

    [Fact]
    public void Name_stays_while_the_player_chooses_another_face_unless_it_was_suggested_for_the_other_gender()
    {
        Run("showCustomization");
        var window = Game.UntilWindow<TutorialCharacterPanelController>();
        var names = window.NameCustomizationController;
        Game.Click(window.CharacterCustomizationController.ContinueButton);
        var suggested = names.NameInput.Text;
        ChooseAnotherFace();
        Assert.Equal(suggested, names.NameInput.Text);
        ChooseAnotherFace(changesGender: true);
        Assert.NotEqual(suggested, names.NameInput.Text);

        foreach (var typed in (string[])["Joost", "Jo"])
        {
            // The field needs the focus before typing, or the keys would not reach it.
            Game.Until(() => names.NameInput.IsFocused);
            Game.Host.Input.Type(typed);
            Game.Frames(2);
            ChooseAnotherFace(changesGender: true);
            ChooseAnotherFace();
            // A typed name survives a change of gender, even one that is too short: Joost can be
            // confirmed, while Jo stays in the field with the button disabled.
            Assert.Equal((typed, typed.Length > 2), (names.NameInput.Text, names.ContinueButton.Interactable));
        }

        Game.Click(names.RandomizeButton);
        var rolled = names.NameInput.Text;
        ChooseAnotherFace();
        Assert.Equal(rolled, names.NameInput.Text);

        // Goes back to the faces, clicks one that is not selected and returns to the name. The
        // waits keep Escape and the clicks from being taken for hasty presses.
        void ChooseAnotherFace(bool changesGender = false)
        {
            Game.Frames(60);
            Game.Press(Key.Escape);
            Game.Frames(60);
            var faces = window.Object.GetComponentsInChildren<CustomizationHeadSlot>();
            var gender = faces.Find(face => face.Toggle.IsOn)!.Gender;
            // The comparison reads from the left: whether the genders are equal must differ from
            // changesGender. With false it finds a face of the same gender, with true one of the
            // other.
            Game.Click(faces.First(face => !face.Toggle.IsOn && face.Gender == gender != changesGender));
            Game.Click(window.CharacterCustomizationController.ContinueButton);
        }
    }

    /// <summary>
    /// Selecting the whole text first makes the typing replace it. The button is clicked in any
    /// case, so callers can also pass names that must be refused.
    /// </summary>
    private void Enter(TutorialCharacterPanelController window, string name)
    {
        Game.Frames(45);
        Game.Click(window.NameCustomizationController.NameInput);
        window.NameCustomizationController.NameInput.SelectAll();
        Game.Host.Input.Type(name);
        Game.Frames(2);
        Game.Click(window.NameCustomizationController.ContinueButton);
    }
}
