using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Poi;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Encounter;
using MorvaneWorld.People;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Story;

/// <summary>People on the map pass the time with a prop until the player comes into range.</summary>
internal static class MapPeople
{
    private const int Dust = 1;

    /// <summary>They bow to a woman and nod to a man. The others greet everybody with their own gesture.</summary>
    private static readonly CastMember[] Gallant = [Cast.Orvik, Cast.Flautist, Cast.Ferryman];

    /// <summary>Slow. Can be called on any thread.</summary>
    public static Template Of(CastMember member) => Of(member, member == Cast.Villager ? Hold.Broom : member.Thing);

    /// <summary>
    /// The baker with a loaf for the player. Her own icon shows that she is not the next step of the quest. She appears in smoke and waves,
    /// because nobody expects her.
    /// </summary>
    public static Template BakerWithLoaf()
    {
        var baker = Of(Cast.Villager, Hold.Loaf);
        var settings = PoiFeature.Settings;
        return () =>
        {
            var person = baker();
            person.Add(new RemoveDefaultPOIControllerBehaviour { RemoveDefaultIcon = true });
            person.Add(new IconPOIControllerBehaviourMono(
                new(QuestFigures.LoafIcon, settings.QuestIndicatorOffset, settings.MonsterOnMapDifficultyIconScaleFactor)));
            person.Add(new SpawnDefaultVFXPOIControllerBehaviourMono(POIInvokeTime.OnShown));
            person.Add(new PlayAnimationOnStart(Animator.Hash(nameof(Gesture.Wave))));
            return person;
        };
    }

    private static Template Of(CastMember member, Hold hold)
    {
        var body = PersonTemplate.Of(member);
        var prop = HeldProps.Of(hold);
        return MapFigures.QuestPoint(() =>
        {
            var person = body();
            prop.Copy(person.Find(PersonGestures.PropBone)!.Transform);
            person.Require<PersonGestures>().SetHold(hold);
            if (Gallant.Contains(member))
                GreetByGender(person);
            if (hold == Hold.Broom)
                RaiseDust(person);
            return person;
        }, sound: CastVoices.AddressOf(member));
    }

    private static void GreetByGender(SceneObject person)
    {
        const POIInvokeTime near = POIInvokeTime.OnInRange;
        person.Add(new RemoveDefaultPOIControllerBehaviour { RemovePlayIdleInRange = true });
        person.Add(new GenderSpecificPOIControllerBehaviourMono(near, Greeting(Gesture.Nod), Greeting(Gesture.Bow)));

        static PlayAnimationPOIControllerBehaviour Greeting(Gesture gesture) => new(Animator.Hash(gesture.ToString()), near);
    }

    private static void RaiseDust(SceneObject person)
    {
        person.Add(new FxController
        {
            Effects = [new(Dust, [new(PoiEffects.SweptDust) { Position = new(0.1f, 0.05f, 0.65f) }], [], IsPersistent: true)],
        });
        person.Add(new PlayFromFXController(POIInvokeTime.OnViewCreated, Dust));
    }
}
