/*
 * Plays senses mode from the map: opening it by wheel, swipe or medallion, revealing monsters with
 * a potion, and being interrupted on the way in. The constructor brings a new game to a filled map
 * for each test case, so no case depends on another. Open goes in by the medallion's button and
 * waits for the plates, while other tests fire signals to catch the mode during its transition.
 */
using MorvaneWorld.Bestiary;
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class SensesTests : IDisposable
{
    private readonly WholeGame game = new();

    public SensesTests()
    {
        game.Play();
        game.UntilMapIsFilled();
    }

    private MorvaneSensesModule Senses => game.Get<MorvaneSensesModule>();

    private MorvaneSensesGUI Screen => game.Host.Scenes.Find<MorvaneSensesGUI>()!;

    /// <summary>
    /// Built from the current plates at each access, so it also fits the game after StartAgain.
    /// Plates of other kinds are left out.
    /// </summary>
    private List<MonsterMapIndicator> Plates => [.. game.Get<SensesPlates>().Plates.Values.OfType<MonsterMapIndicator>()];

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(3)]
    [InlineData(30)]
    public void Zooming_out_opens_senses_mode_and_escape_closes_it(int framesBetweenNotches)
    {
        game.Host.Input.MovePointer(game.Host.Screen.Size / 2);
        // Four notches leave senses mode closed even after 90 frames; only the ten further ones
        // open it. This must hold for both speeds, 3 and 30 frames per notch.
        Notches(4);
        game.Frames(90);
        Assert.False(Senses.IsEnabled);

        Notches(10);
        game.Until(() => game.Get<SensesPlates>().AreShown);
        // A monster without a controller has no view and passes, because the comparison with true
        // turns null into false.
        Assert.All(game.Pois<MonsterInstance>(), monster => Assert.False(monster.Controller?.IsVisible == true));

        game.Press(Key.Escape);
        game.Until(() => !Senses.IsEnabled);
        Assert.Empty(Plates);
        Assert.True(game.NearestPoi<MonsterInstance>().Controller!.IsVisible);
        Assert.Empty(game.Problems);

        void Notches(int count)
        {
            for (var notch = 0; notch < count; notch++)
            {
                game.Host.Input.TurnWheel(-1);
                game.Frames(framesBetweenNotches);
            }
        }
    }

    [Fact]
    public void Swipe_over_a_touchpad_ends_at_the_edge_of_the_map_and_the_next_one_opens_senses_mode()
    {
        game.Host.Input.MovePointer(game.Host.Screen.Size / 2);
        Swipe();
        Assert.False(Senses.IsEnabled);
        Swipe();
        Assert.True(Senses.IsEnabled);

        void Swipe()
        {
            // Sixty frames of -0.3 add up to -18 without a gap. The 15 frames without input after
            // the loop separate this swipe from the next one.
            for (var frame = 0; frame < 60; frame++)
            {
                game.Host.Input.TurnWheel(-0.3f);
                game.Frames(1);
            }

            game.Frames(15);
        }
    }

    [Fact]
    public void Senses_potion_reveals_monsters_also_after_a_restart()
    {
        var potions = game.Get<IPlayerInventory>().OwnedSensesPotions;
        var before = potions.ItemsCount();
        Open();
        // All plates must be hidden at first, otherwise the wait for revealed plates below would
        // prove nothing.
        Assert.All(Plates, plate => Assert.True(plate is { IsShown: false, UndiscoveredParticle.IsPlaying: true }));

        game.Click(Screen.ItemButton.Button);
        game.Click(Screen.ItemButton.Button);
        game.Until(() =>
        {
            var areRevealed = Plates.TrueForAll(plate => plate.IsShown);
            // Checked on every poll: as long as one plate is hidden, the hint may not claim that
            // nothing hides nearby.
            Assert.True(areRevealed || Screen.ItemButton.Hint.Text != "Nothing hides near you");
            return areRevealed;
        });
        game.Until(() => !Screen.ItemButton.Button.Interactable && Screen.ItemButton.Hint.Text == "Nothing hides near you");
        // The signal goes past the button, which can't be clicked any more. Neither this nor the
        // second click above may use up another potion, so the amount is only one lower. First
        // needs a potion that is left over.
        game.Signals.Fire(new TryDetectMonstersSignal(potions.GetAllItems().First()));
        game.Frames(60);
        Assert.Equal(before - 1, potions.ItemsCount());

        // The plate of a quest giver can cover others.
        var giver = game.NearestPoi<QuestPoiInstance>();
        var monster = game.Pois<MonsterInstance>().Where(each => Vector3.Distance(each.Position, giver.Position) > 40)
            .MinBy(each => Vector3.Distance(each.Position, game.AvatarPosition))!;
        var tooltip = game.Host.Scenes.Find<MorvaneSensesTooltip>()!;
        game.ClickAt(game.ScreenPointOf(Plates.Single(plate => plate.Monster == monster).Face.Object.Require<Collider>()));
        Assert.True(tooltip.IsActive);
        Assert.Equal(game.Get<Catalogues>().Monsters.Get(monster.Type).Name, tooltip.NameText.Text);

        game.Click(Screen.FilterListBank.Selector.Boxes[1].Button);
        Assert.False(tooltip.IsActive);
        // Compares both ways: a common monster that is hidden fails as well as another one that is
        // shown.
        Assert.All(Plates, plate => Assert.Equal(game.Get<Catalogues>().Monsters.Get(plate.Monster.Type).IsCommon(), plate.IsShown));

        game.StartAgain();
        game.Play();
        Open();
        // The monster stems from the game before the restart, so its plate is found by id and not
        // by reference as above.
        Assert.True(Plates.Single(plate => plate.Monster.Id == monster.Id).IsShown);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Arrows_point_to_quest_steps_but_not_to_quest_givers()
    {
        Open();
        // Without available quests, the zero below would prove nothing.
        Assert.NotEmpty(game.Get<IStoryModule>().AvailableQuestNodeIds);
        Assert.Equal(0, ArrowsCount());

        game.Signals.Fire(new SensesQuestPlateCreatedSignal(Screen.Transform, IsQuestGiver: false));
        Assert.Equal(1, ArrowsCount());

        // Inactive arrows count too, so an arrow that is merely hidden would also break the zero.
        int ArrowsCount() => Screen.TargetIndicatorArea.Object.GetComponentsInChildren<SensesTargetIndicator>(includeInactive: true).Count;
    }

    [Fact]
    public void Interrupted_opening_of_senses_mode_returns_to_the_map()
    {
        // The second round also shows that the first interruption left a state from which the mode
        // can start again.
        foreach (var interrupt in (Action[])[() => game.Press(Key.Escape), CoverAndUncover])
        {
            game.Signals.Fire(new MedallionPressedSignal(true));
            game.Until(() => Senses.TransitionStarted);
            interrupt();
            game.Frames(90);

            Assert.False(Senses.IsEnabled);
            Assert.Empty(Plates);
            Assert.Equal(0, game.Get<GuiModule>().OpenedPopUpCount());
            Assert.True(game.Host.Scenes.Find<MapPanel>()!.Canvas.Enabled);
        }

        void CoverAndUncover()
        {
            game.Signals.Fire(new HideMap());
            game.Signals.Fire(new ShowMap());
        }
    }

    /// <summary>For example by a click on a banner.</summary>
    [Fact]
    public void Panel_that_is_opened_while_senses_mode_fades_in_replaces_it()
    {
        game.Signals.Fire(new MedallionPressedSignal(true));
        game.Until(() => Senses.TransitionStarted);
        game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Bestiary));
        game.Frames(90);
        Assert.False(Senses.IsEnabled);
        Assert.Equal(GUIPanelIdentifier.Bestiary, game.Get<GuiModule>().GetCurrentPanel());
        Assert.True(game.Host.Scenes.Find<BestiaryPanel>()!.Canvas.Enabled);

        game.Press(Key.Escape);
        game.Frames(90);
        Assert.True(game.Host.Scenes.Find<MapPanel>()!.Canvas.Enabled);
    }

    private void Open()
    {
        game.ClickWhenShown(game.Host.Scenes.Find<MedallionController>()!.MorvaneSensesButton);
        game.Until(() => game.Get<SensesPlates>().AreShown && !game.Get<CameraModule>().CameraTransitionActive);
        game.Frames(90);
        // With an empty list, each Assert.All over the plates would pass without checking
        // anything.
        Assert.NotEmpty(Plates);
    }
}
