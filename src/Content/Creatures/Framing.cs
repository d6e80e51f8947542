using MorvaneWorld.Content.Creatures.Moving;

namespace MorvaneWorld.Content.Creatures;

/// <summary>Placement of a monster in a fight, for a level camera above the origin that looks along z.</summary>
/// <param name="Turn">Rotation around the y axis in degrees.</param>
/// <param name="Face">Centre of its head in world space, in the idle pose.</param>
/// <param name="Top">Height of its highest point.</param>
public sealed record Framing(Vector3 Position, float Turn, float Scale, Vector3 Face, float Top)
{
    public const float EyeHeight = 1.2f;
    public const float FieldOfView = 70;

    /// <summary>Offset of the camera's target to the right of the monster, per metre of distance. Leaves room for the sword.</summary>
    public const float LookAside = 0.034f;

    /// <summary>Height of hits and damage numbers. Below the face, so that they do not cover it.</summary>
    public float ChestHeight => Face.Y * 0.66f;

    public static Framing Of(string monster)
    {
        var body = CreatureLibrary.Find(monster);
        var (scale, distance, aside) = body.Frame;
        var turn = 180 + aside;
        var (face, top) = Measure(body);
        face = Vector3.Transform(face * scale, Rotation.Euler(0, turn, 0));
        // Moves a rotated body until its head is near the centre.
        var position = new Vector3(-face.X * 0.6f - 0.04f, 0, distance);
        return new(position, turn, scale, position + face, top * scale);
    }

    /// <summary>Creates a camera with the view for which framings and locations are designed.</summary>
    public static Camera CreateCamera()
    {
        var camera = new SceneObject("Camera").Add(new Camera { FieldOfView = FieldOfView, Near = 0.05f, Far = 200 });
        camera.Transform.Position = new(0, EyeHeight, 0);
        camera.Transform.LookAt(new Vector3(LookAside, EyeHeight, 1));
        return camera;
    }

    public void Apply(Transform model)
    {
        model.LocalPosition = Position;
        model.LocalEulerAngles = new(0, Turn, 0);
        model.LocalScale = new(Scale);
    }

    private static (Vector3 Face, float Top) Measure(Body body)
    {
        var movements = MovementLibrary.Find(body.Skeleton);
        var rig = new Rig(body, movements);
        var turns = new Quaternion[rig.BoneCount];
        var root = rig.Pose(movements.Find("idle")!, 0, turns);
        var poses = new Matrix4x4[turns.Length];
        for (var i = 0; i < poses.Length; i++)
        {
            var parent = body.Bones[i].Parent;
            var own = Matrix4x4.CreateFromQuaternion(turns[i]) * Matrix4x4.CreateTranslation(parent < 0 ? root : rig.RestPosition(i));
            poses[i] = parent < 0 ? own : own * poses[parent];
        }

        Vector3 Posed(Vector3 point, int bone) => Vector3.Transform(point - body.Bones[bone].Head, poses[bone]);

        var head = body.IndexOf("head");
        var top = body.Parts.Max(part =>
        {
            var bone = body.IndexOf(part.Bone ?? part.On!);
            // Turned parts stand on their tail.
            var tail = part.Tail + Vector3.UnitY * part.Profile.Select(ring => ring.Y).DefaultIfEmpty().Max();
            return Math.Max(Posed(part.Head * body.Size, bone).Y + part.From * body.Size,
                Posed(tail * body.Size, bone).Y + part.To * body.Size);
        });
        return (Posed(body.Bones[head].Tail, head), top);
    }
}
