using MorvaneWorld.Content.Story;
using MorvaneWorld.Encounter;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Tests.Play;

/// <summary>People who wait beside ordinary monsters after a quest has asked them to.</summary>
public sealed class BystanderTests : GraphGame
{
    private readonly List<string> banners = [];

    public BystanderTests()
        : base(isDeveloper: true) => Game.Signals.Subscribe<ShowNotification>(shown => banners.Add(shown.Data.Message));

    private IFactDatabaseModule Facts => Game.Get<IFactDatabaseModule>();

    [Fact]
    public void Spared_monster_ends_the_encounter_before_the_fight()
    {
        Meet("Good boy.");
        Game.UntilBackOnMap();

        Assert.Equal(["baker_before_fight:Terminate"], Ends);
        Assert.Equal(0, Facts.GetFact(FactDatabaseKeys.PRE_FIGHT_GRAPHS));
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Won_fight_is_commented_once()
    {
        Meet("Stand back.");
        Kill(Game.StartPreparedFight().Enemy);
        Game.UntilBackOnMap();

        Assert.Equal(["baker_before_fight:Continue", "standard_fight:Win", "baker_after_fight:Continue"], Ends);
        Assert.Contains(Texts.Translate(Bystanders.NeedsCat.Term), banners);
        Assert.Equal(0, Facts.GetFact(FactDatabaseKeys.POST_FIGHT_GRAPHS));
        Assert.Empty(Game.Problems);
    }

    /// <summary>A scene removes the monster's view, which would otherwise be the target of the camera.</summary>
    [Fact]
    public void Window_has_its_own_picture_of_the_monster_after_a_scene()
    {
        Facts.ApplyFact(FactDatabaseKeys.PRE_FIGHT_GRAPHS, Bystanders.BakerWaits);
        Game.Tap(Game.RideToNearest<MonsterOnMapController>(view => view.MonsterData.IsCommon()));
        var player = new StepPlayer(Game, _ => { }) { Answers = ["Stand back.", "It also eats"] };
        Game.Until(() =>
        {
            if (Ends.Count == 0)
                player.TakeTurn();
            return Windows.OfType<CombatPreparationStartedSignal>().Any();
        });

        Assert.Null(Windows.OfType<CombatPreparationStartedSignal>().Single().LookAtTransform);
        Assert.Empty(Game.Problems);
    }

    private void Meet(string answer)
    {
        Facts.ApplyFact(FactDatabaseKeys.PRE_FIGHT_GRAPHS, Bystanders.BakerWaits);
        Run("Fight(\"ditch_hound\")");
        var player = new StepPlayer(Game, _ => { }) { Answers = [answer] };
        Game.Until(() =>
        {
            if (Ends.Count == 0)
                player.TakeTurn();
            return Ends.Count > 0;
        });
    }
}
