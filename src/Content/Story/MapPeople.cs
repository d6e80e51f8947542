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
    public static Template Of(CastMember member)
    {
        var body = PersonTemplate.Of(member);
        var hold = member == Cast.Villager ? Hold.Broom : member.Thing;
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
