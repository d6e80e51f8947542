/*
 * Defines two sample conversations between the ferryman and the villager, together with the
 * firefly and the post that appear in them. Crossing is the main one and includes Passengers as
 * the branch behind its first reply. The two are linked by the exit name "Coin" and the fact
 * KnowsTheFare: leaving Passengers through that exit sets the fact, which unlocks another reply in
 * Crossing. The props are built from small meshes by Shaped, and Flutter moves the firefly.
 */
using MorvaneWorld.Content.People;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Enviro;
using static MorvaneWorld.Content.Dialogues.Talks;
using static MorvaneWorld.Graphs.GraphQueries;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Two examples of dialogues. They are not part of a quest.</summary>
public static class DemoTalks
{
    /// <summary>A fact that the story does not use.</summary>
    public const int KnowsTheFare = 900_001;

    private static readonly Clip Flutter = new Clip("Flutter", 2.4f, loops: true).Add(new ScriptedMotion((animator, time, _) =>
    {
        // The light circles once in 2.4 seconds and bobs three times, once every 0.8 seconds. Both
        // periods fit the clip's length, so the loop has no jump. After 0.6 seconds, the position
        // is (0.2, -0.05, 0).
        var (sin, cos) = MathF.SinCos(time / 2.4f * MathF.Tau);
        // The part is found by its name, which must match the child that Firefly creates.
        animator.Part("Light")!.LocalPosition = new(sin * 0.2f, 0.05f * MathF.Sin(time / 0.8f * MathF.Tau), cos * 0.2f);
    }));

    private static readonly NamedTemplate Firefly = new("firefly", () =>
    {
        var firefly = new SceneObject("Firefly");
        new SceneObject("Light", firefly).Add(PersonParts.Rigid(Shaped(shape => shape.Ball(
            new(Color.FromHex("E8F59A"), SurfaceKind.Glow), Vector3.Zero, new(11), BoneWeight.Single(0)))));
        // Flutter moves the light through an animator, so the root needs one although it has no
        // clips of its own here.
        firefly.Add(new Animator());
        return firefly;
    });

    private static readonly NamedTemplate MooringPost = new("mooring_post", () =>
    {
        var post = new SceneObject("mooring_post");
        // The first number of each pair shrinks from 70 to 0 while the second rises to 1030, so
        // the post tapers and its top is closed.
        new SceneObject("Post", post).Add(PersonParts.Rigid(Shaped(shape => shape.Turned(
            Paint.Cloth("5E4630"), new(-330, 0, -60), Vector3.UnitY, BoneWeight.Single(0), (70, 0), (62, 980), (50, 1020), (0, 1030)))));
        return post;
    });

    /// <summary>
    /// Only the first reply leaves through the named exit "Coin". Crossing attaches its action to
    /// that name, so the two must stay equal. The second reply names no exit and therefore does not
    /// set the fact.
    /// </summary>
    public static TalkScript Passengers { get; } = Talk("demo_passengers", Cast.Ferryman, Cast.Villager).At("shore")
        .Say("Six got in. I counted twice.", "Sechs stiegen ein. Ich habe zweimal gezählt.", LooksDown, Weary)
        .Say("[0{Seven}0] got out.", "[0{Sieben}0] stiegen aus.", CloseUp, Afraid, StopsMusic, Effect(SSFXPaths.CURSED_EFFECT_ADDRESS),
            Vibrates())
        .Ask(
            Reply("Did the seventh pay?", "Hat der Siebte bezahlt?")
                .Say("With this. It has not dried since.", "Hiermit. Sie ist seitdem nicht getrocknet.", Shows("coin"),
                    Effect(SSFXPaths.CURSED_EFFECT_ADDRESS, false))
                .End("Coin"),
            Reply("You miscounted.", "Du hast dich verzählt.")
                .Say("That is what I row by now.", "Danach rudere ich inzwischen.", ClosesEyes(),
                    Effect(SSFXPaths.CURSED_EFFECT_ADDRESS, false)));

    /// <summary>
    /// The label "questions" is where the talk returns after the first reply, and conditions are
    /// checked again when that line starts. If the player asks about last night and then whether
    /// the seventh paid, KnowsTheFare becomes 1, the first reply is hidden by Once, and the one
    /// about the coin appears. The reply about swimming has no condition and is not limited to
    /// once, so the player always has a choice. The firefly must be removed with the same template
    /// that spawned it.
    /// </summary>
    public static TalkScript Crossing { get; } = Talk("demo_crossing", Cast.Ferryman, Cast.Villager).At("shore")
        .Place(MooringPost)
        .Say("No crossings after dusk, sir. Not for any money.", "Keine Überfahrt nach der Dämmerung, Herr. Für kein Geld.",
            Holds("lantern"), Cross, ShakeHead.At(0.6f))
        .ToWoman("No crossings after dusk, madam. Not for any money.", "Keine Überfahrt nach der Dämmerung, Dame. Für kein Geld.")
        .Second("He says that to everyone, <<player>>. Then he names a sum.", "Das sagt er allen, <<player>>. Dann nennt er eine Summe.",
            Sly, Explain, Listener(Cross))
        .Label("questions")
        .Say("Ask, then. The river is in no hurry.", "Dann frag. Der Fluss hat es nicht eilig.", PutsAway)
        .Ask(
            Reply("What happened last night?", "Was ist letzte Nacht geschehen?").Once()
                .Include(Passengers, ("Coin", Then.Set(KnowsTheFare, 1)))
                .BackTo("questions"),
            Reply("Give me the wet coin. I will take it back to its owner.", "Gib mir die nasse Münze. Ich bringe sie ihrem Besitzer zurück.")
                .When(Fact(KnowsTheFare) >= 1)
                .Say("He will want a receipt.", "Er wird eine Quittung wollen.", Surprised,
                    Touches(Limb.RightHand, "head", new(0.13f, 0.02f, 0.02f)))
                .Second("Take a loaf along. Nobody haunts on a full stomach.", "Nimm ein Brot mit. Mit vollem Magen spukt niemand.", Happy,
                    Offer),
            Reply("I will swim.", "Dann schwimme ich.")
                .Second("Oh, good. Company for the others.", "Oh, schön. Gesellschaft für die anderen.", Happy, Laugh, Listener(Shrug)))
        .Say("There. They always send a light ahead.", "Da. Sie schicken immer ein Licht voraus.",
            Spawns(Firefly, "head", new(0, 0.2f, 0.08f), Flutter), LooksUp, Sad, PlaysSound("teleport"),
            Leans(Limb.RightHand, new(0.33f, 1.04f, 0.14f)))
        .Say("Keep your hands in the boat.", "Lass die Hände im Boot.", Removes(Firefly), Sly, CloseUp);

    /// <summary>
    /// The callers tie their shapes fully to bone 0, because the meshes are used as rigid parts
    /// without a skeleton.
    /// </summary>
    private static OutlinedMesh Shaped(Action<ShapeBuilder> shape)
    {
        var builder = ShapeBuilder.ForBody(isCoarse: false);
        shape(builder);
        return builder.Build("thing");
    }
}
