namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>Target of a hand relative to the chest in its rest pose: position of the wrist, and directions of fingers and palm.</summary>
public readonly record struct Reach(Vector3 Wrist, Vector3 Fingers, Vector3 Palm)
{
    /// <summary>The bones of an arm from the shoulder down, without the suffix for the side.</summary>
    public static readonly string[] ArmBones = ["arm", "forearm", "twist", "hand"];

    private static readonly Vector3 ElbowDirection = new(0.62f, -0.62f, -0.48f);

    public Reach Mirrored() => new(Wrist with { X = -Wrist.X }, Fingers with { X = -Fingers.X }, Palm with { X = -Palm.X });

    /// <summary>Returns the hand's rotation from its rest pose. The side is 1 for the right and -1 for the left.</summary>
    public Quaternion HandRotation(int side) =>
        Rotation.Look(Fingers, Palm) * Quaternion.Conjugate(Rotation.Look(-Vector3.UnitY, new(-side, 0, 0)));

    /// <summary>
    /// Rotates the bones of an arm so that the hand reaches its target. In the rest pose the fingers point down and the palm faces inwards.
    /// </summary>
    /// <param name="arm">The indices of <see cref="ArmBones"/>.</param>
    public void Apply(Bone[] bones, int[] arm, Span<Quaternion> turns)
    {
        Vector3 shoulder = bones[arm[0]].Head, elbow = bones[arm[1]].Head, wrist = bones[arm[3]].Head;
        var side = MathF.Sign(shoulder.X);
        float upperLength = (elbow - shoulder).Length(), lowerLength = (wrist - elbow).Length();
        var direction = Vector3.Normalize(Wrist - shoulder);
        var distance = Math.Clamp((Wrist - shoulder).Length(), 0.1f, (upperLength + lowerLength) * 0.99f);
        var pole = ElbowDirection with { X = ElbowDirection.X * side };
        pole = Vector3.Normalize(pole - direction * Vector3.Dot(pole, direction));
        var bent = TwoBoneIK.Joint(direction, pole, distance, upperLength, lowerLength);

        var hinge = Vector3.Cross(pole, direction);
        var upper = Rotation.Look(bent, hinge) * Quaternion.Conjugate(Rotation.Look(elbow - shoulder, -Vector3.UnitX));
        var lower = Rotation.Look(direction * distance - bent, hinge) * Quaternion.Conjugate(Rotation.Look(wrist - elbow, -Vector3.UnitX));
        var hand = HandRotation(side);
        var onForearm = Quaternion.Conjugate(lower) * hand;
        // The lower half of the forearm takes most of the hand's roll, so that the mesh is not twisted at the wrist.
        var axis = Vector3.Normalize(wrist - elbow);
        var roll = new Quaternion(axis * Vector3.Dot(new(onForearm.X, onForearm.Y, onForearm.Z), axis), onForearm.W);
        turns[arm[0]] = upper;
        turns[arm[1]] = Quaternion.Conjugate(upper) * lower;
        turns[arm[2]] = Quaternion.Slerp(Quaternion.Identity, Quaternion.Normalize(roll), 0.65f);
        turns[arm[3]] = onForearm;
    }
}
