using MorvaneWorld.Comics;
using MorvaneWorld.Content.Creatures.Moving;
using MorvaneWorld.Content.People;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.Story;

/// <summary>A person, monster or object in a comic picture or an investigation. Each method returns a changed copy.</summary>
/// <param name="Prepare">Generates the model. Slow. Can be called on any thread.</param>
public sealed record Piece(Func<Template> Prepare)
{
    /// <summary>The name by which animations reference it.</summary>
    public string Name { get; private init; } = "";

    public Vector3 Position { get; private init; }

    internal bool IsInFront { get; private init; }

    internal bool IsHidden { get; private init; }

    internal bool IsOnlyShadow { get; private init; }

    /// <summary>Generates the model with the player's appearance, for <see cref="Pieces.Hero"/>.</summary>
    internal Func<PlayerLook, Template>? PrepareAs { get; init; }

    internal bool IsPlayer => PrepareAs is not null;

    private Vector3 Turn { get; init; } = new(0, 180, 0);

    private float Scale { get; init; } = 1;

    private Action<SceneObject>? Posing { get; init; }

    private Hold Held { get; init; }

    private IReadOnlyList<KeyValuePair<string, Vector3>> Bones { get; init; } = [];

    /// <summary>The position in metres: x to the right, z away from the viewer. The lit area is around (0, 3.3).</summary>
    /// <param name="turn">In degrees: 180 faces the viewer, 90 the right, 0 away.</param>
    public Piece At(float x, float z, float turn = 180, float height = 0) =>
        this with { Position = new(x, height, z), Turn = Turn with { Y = turn } };

    public Piece Tilted(float forwards, float sideways = 0) => this with { Turn = new(forwards, Turn.Y, sideways) };

    public Piece Sized(float scale) => this with { Scale = scale };

    public Piece Named(string name) => this with { Name = name };

    /// <summary>Moves it to the foreground picture of a zooming comic.</summary>
    public Piece InFront() => this with { IsInFront = true };

    /// <summary>Hides it in an investigation until an animation shows it.</summary>
    public Piece Hidden() => this with { IsHidden = true };

    /// <summary>Somebody in an investigation who is not there, but whose shadow is.</summary>
    public Piece OnlyTheShadow() => this with { IsOnlyShadow = true };

    /// <summary>Poses it in an animator state: "attack", "heavy_attack", "taunt", "engage" or "death" for monsters.</summary>
    /// <param name="moment">The time within the animation, from 0 to 1.</param>
    public Piece Doing(string state, float moment = 0.4f) => Posed(model =>
    {
        var animator = model.Require<Animator>();
        animator.Play(state, from: MathF.Min(moment, 0.999f));
        animator.Speed = 0;
    });

    public Piece Doing(Gesture gesture, float moment = 0.45f) => Doing(gesture.ToString(), moment);

    /// <summary>Replaces the rotation of single bones in the pose.</summary>
    /// <param name="bones">In the syntax of the movement tables: "thigh.l -50 0 0; shin* 90 0 0".</param>
    public Piece Bending(string bones) => this with { Bones = [.. Bones, .. MovementReader.ReadPose(bones).Turns] };

    /// <summary>Poses it while walking.</summary>
    /// <param name="speed">In metres per second. People run at 3 and more.</param>
    public Piece Walking(float speed = 1.4f, float moment = 0.05f) => Posed(model =>
    {
        var animator = model.Require<Animator>();
        animator.SetFloat("Speed", speed);
        animator.Advance(0.01f);
        animator.Advance(0.5f + moment);
        animator.Speed = 0;
    });

    public Piece Feeling(Mood mood) => Posed(model =>
    {
        var face = model.GetComponentInChildren<PersonFace>()!;
        face.Mood = mood;
        face.Snap();
    });

    public Piece Holding(Hold prop) => (this with { Held = prop }).Posed(model => model.Require<PersonGestures>().SetHold(prop, fadeSeconds: 0));

    /// <summary>
    /// Generates the model. Slow. Can be called on any thread. The copy is already positioned; <see cref="Pose"/> must be called after it
    /// has been activated.
    /// </summary>
    internal Template Shape(PlayerLook? player = null)
    {
        var template = player is not null && PrepareAs is not null ? PrepareAs(player) : Prepare();
        var prop = Held == Hold.Nothing ? null : HeldProps.Of(Held);
        return () =>
        {
            var model = template();
            prop?.Copy(model.Find(PersonGestures.PropBone)!.Transform);
            model.Transform.LocalPosition = Position;
            model.Transform.LocalEulerAngles = Turn;
            model.Transform.LocalScale *= Scale;
            return model;
        };
    }

    internal void Pose(SceneObject model)
    {
        Posing?.Invoke(model);
        model.GetComponent<Animator>()?.Advance(0);
        foreach (var (bone, turn) in Bones)
            model.Find(bone)!.Transform.LocalEulerAngles = turn;
    }

    private Piece Posed(Action<SceneObject> pose) => this with { Posing = Posing + pose };
}
