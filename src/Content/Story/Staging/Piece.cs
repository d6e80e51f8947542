using MorvaneWorld.Content.People;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.Story;

/// <summary>A person, monster or thing in a comic picture or an investigation. Each method returns a changed copy.</summary>
/// <param name="Prepare">Shapes the model. Slow; for any thread.</param>
public sealed record Piece(Func<Template> Prepare)
{
    /// <summary>Animations find it by this.</summary>
    public string Name { get; private init; } = "";

    public Vector3 Position { get; private init; }

    internal bool IsInFront { get; private init; }

    internal bool IsHidden { get; private init; }

    private Vector3 Turn { get; init; } = new(0, 180, 0);

    private float Scale { get; init; } = 1;

    private Action<SceneObject>? Posing { get; init; }

    private Hold Held { get; init; }

    /// <summary>Metres in the place: x to the right, z away from the viewer. The pool of light lies around (0, 3.3).</summary>
    /// <param name="turn">Degrees: 180 faces the viewer, 90 the right, 0 away.</param>
    public Piece At(float x, float z, float turn = 180, float height = 0) =>
        this with { Position = new(x, height, z), Turn = Turn with { Y = turn } };

    public Piece Tilted(float forwards, float sideways = 0) => this with { Turn = new(forwards, Turn.Y, sideways) };

    public Piece Sized(float scale) => this with { Scale = scale };

    public Piece Named(string name) => this with { Name = name };

    /// <summary>In a zooming comic it belongs to the foreground picture.</summary>
    public Piece InFront() => this with { IsInFront = true };

    /// <summary>In an investigation it is missing until an animation shows it.</summary>
    public Piece Hidden() => this with { IsHidden = true };

    /// <summary>Frozen in an animator state: "attack", "heavy_attack", "taunt", "engage" or "death" for a monster.</summary>
    /// <param name="moment">0 to 1.</param>
    public Piece Doing(string state, float moment = 0.4f) => Posed(model =>
    {
        var animator = model.Require<Animator>();
        animator.Play(state, from: MathF.Min(moment, 0.999f));
        animator.Speed = 0;
    });

    public Piece Doing(Gesture gesture, float moment = 0.45f) => Doing(gesture.ToString(), moment);

    /// <summary>Frozen in the middle of a stride.</summary>
    /// <param name="speed">Metres a second; people run from 3 on.</param>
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

    /// <summary>Slow; for any thread. The copy stands in its place, and takes its pose with <see cref="Pose"/> once it is active.</summary>
    internal Template Shape()
    {
        var (template, prop) = (Prepare(), Held == Hold.Nothing ? null : HeldProps.Of(Held));
        return () =>
        {
            var model = template();
            prop?.Copy(model.Find(PersonGestures.PropBone)!.Transform);
            (model.Transform.LocalPosition, model.Transform.LocalEulerAngles) = (Position, Turn);
            model.Transform.LocalScale *= Scale;
            return model;
        };
    }

    internal void Pose(SceneObject model)
    {
        Posing?.Invoke(model);
        model.GetComponent<Animator>()?.Advance(0);
    }

    private Piece Posed(Action<SceneObject> pose) => this with { Posing = Posing + pose };
}
