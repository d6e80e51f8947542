using MorvaneWorld.Content.People;
using MorvaneWorld.Dialogues;
using static MorvaneWorld.Content.People.Paint;

namespace MorvaneWorld.Content.Story;

/// <summary>Objects in dialogues and investigations. Lengths are in millimetres.</summary>
public static class StoryProps
{
    private const float RockingSeconds = 1.3f;

    private static readonly BoneWeight Rigid = BoneWeight.Single(0);
    private static readonly Vector3 Up = Vector3.UnitY;
    private static readonly Paint Wood = Cloth("6E4E32"), Iron = Metal("54504E"), Copper = Metal("C8824A");

    /// <summary>As large as a shield, so that it is visible on the map.</summary>
    public static NamedTemplate Penny { get; } = Prop("penny", shape =>
    {
        shape.Turned(Copper, new(0, 520, 0), Vector3.UnitZ, Rigid, (0, -30), (330, -30), (340, -50), (400, -50), (400, 50), (340, 50),
            (330, 30), (0, 30));
        shape.Box(Iron, new(0, 520, 0), new(150, 150, 80), Rigid);
    });

    /// <summary>A packed trunk that stands upright beside the flautist.</summary>
    public static NamedTemplate Trunk { get; } = Prop("travelling_trunk", shape =>
    {
        var middle = new Vector3(-430, 520, -40);
        shape.Box(Cloth("7A3E2C"), middle, new(340, 1040, 420), Rigid);
        foreach (var height in (float[])[-490, -200, 200, 490])
            shape.Box(Iron, middle + Up * height, new(356, 50, 436), Rigid);
        shape.Box(Cloth("F0E6CC"), middle + new Vector3(20, 340, 0), new(150, 100, 428), Rigid);
    });

    /// <summary>The animation of the acorn, which rocks after its fall.</summary>
    public static Clip Rocking { get; } = new Clip("Rocking", RockingSeconds, loops: true).Add(new ScriptedMotion((animator, time, weight) =>
    {
        var (sin, cos) = MathF.SinCos(time / RockingSeconds * MathF.Tau);
        animator.Part("Model")?.LocalRotation = Rotation.Euler(9 * weight * cos, 0, 20 * weight * sin);
    }));

    /// <summary>An acorn from the hill's oak.</summary>
    public static NamedTemplate Acorn { get; } = Prop("acorn", shape =>
    {
        shape.Ball(Cloth("B88A3C"), Up * 26, new(22, 30, 22), Rigid);
        shape.Turned(Wood, Up * 34, Up, Rigid, (25, 0), (24, 14), (12, 25), (3, 28), (3, 42), (0, 42));
    });

    /// <summary>The hat of the toll post, which is worn on the bone "head".</summary>
    public static NamedTemplate TollHat { get; } = Prop("toll_hat", shape =>
    {
        var felt = Cloth("386870");
        var brim = new Vector3(0, 90, -4);
        var up = Vector3.Normalize(new(0, 1, -0.12f));
        shape.Turned(felt.Shaded(0.9f), brim, up, Rigid, (122, -4), (206, -10), (210, -3), (206, 4), (122, 8));
        shape.Turned(felt, brim, up, Rigid, (139, 0), (137, 48), (122, 130), (128, 205), (122, 214), (0, 218));
        shape.Turned(Cloth("C03838"), brim, up, Rigid, (137, 4), (144, 6), (142, 46), (135, 48));
        shape.Ball(Metal("F0B848"), brim + up * 28 + Vector3.UnitZ * 142, new(20, 22, 8), Rigid);
    });

    /// <summary>The mesh is generated when the first copy is created.</summary>
    private static NamedTemplate Prop(string name, Action<ShapeBuilder> shape)
    {
        var mesh = new Lazy<OutlinedMesh>(() =>
        {
            var builder = ShapeBuilder.ForBody(isCoarse: false);
            shape(builder);
            return builder.Build(name);
        });
        return new(name, () =>
        {
            var prop = new SceneObject(name);
            new SceneObject("Model", prop).Add(PersonParts.Rigid(mesh.Value));
            prop.Add(new Animator());
            return prop;
        });
    }
}
