namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Finds out whether the cameras of a fight or a talk rest. It can take seconds until their last small movements end, and in talks, they always
/// sway by a few pixels. So they are kept where they began to rest, because samples of different views do not fit together.
/// </summary>
internal sealed class RestingCameras
{
    /// <summary>Cameras begin to rest if they move by fewer pixels a frame.</summary>
    private const float MaxMovementToBegin = 0.05f;

    /// <summary>Once they rest, they may move by this many. With one limit, the picture would tremble while they slow down.</summary>
    private const float MaxMovementToStay = 0.15f;

    /// <summary>They are kept until they are so many pixels away. The picture would jump if that were too far.</summary>
    private const float MaxDistance = 8;

    private readonly List<(Matrix4x4 View, Matrix4x4 Projection)> kept = [];
    private SeenFrom last;
    private SeenFrom first;

    /// <summary>For how many frames they have been at the same place, with this one.</summary>
    public int Frames { get; private set; }

    /// <summary>Call it once a frame. Returns whether they rest.</summary>
    /// <param name="height">Of the picture in pixels.</param>
    public bool Follow(ReadOnlySpan<CameraView> cameras, int height)
    {
        var movement = last.MovementTo(cameras[0]) * height;
        last = SeenFrom.Of(cameras[0]);
        if (!(movement < (Frames > 0 ? MaxMovementToStay : MaxMovementToBegin)))
        {
            Forget();
            return false;
        }

        if (Frames == 0 || first.MovementTo(cameras[0]) * height > MaxDistance)
        {
            Frames = 0;
            first = last;
            kept.Clear();
            foreach (var camera in cameras)
                kept.Add((camera.View, camera.Projection));
        }

        Frames++;
        return true;
    }

    /// <summary>The camera where it began to rest.</summary>
    public CameraView Keep(CameraView camera, int index) =>
        index < kept.Count ? camera.From(kept[index].View, kept[index].Projection) : camera;

    public void Forget() => Frames = 0;
}
