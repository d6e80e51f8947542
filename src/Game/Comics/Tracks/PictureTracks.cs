using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Comics;

/// <summary>The picture of a comic that a track animates.</summary>
public enum PictureId
{
    First = 0,
    Second = 1,
}

/// <summary>Sets an animated value on every frame. The value is a function of the timeline's time in seconds.</summary>
public abstract class ValueTrack<TBound, TValue>(Func<float, TValue> clip) : TimelineTrack
{
    public sealed override TrackPlayback Begin() => new Playback((bound, time) => Apply(bound, clip(time)));

    protected abstract void Apply(TBound bound, TValue value);

    private sealed class Playback(Action<TBound, float> apply) : TrackPlayback
    {
        public override void Process(object? bound, double time)
        {
            if (bound is TBound target)
                apply(target, (float)time);
        }
    }
}

public sealed class CameraZoomTrack(Func<float, (Vector3 Position, float OrthographicSize)> clip)
    : ValueTrack<Camera, (Vector3 Position, float OrthographicSize)>(clip)
{
    protected override void Apply(Camera bound, (Vector3 Position, float OrthographicSize) value) =>
        (bound.Transform.Position, bound.OrthographicSize) = value;
}

public sealed class ChangeSpriteColorTrack(PictureId spriteId, Func<float, Color> clip) : ValueTrack<SpriteRenderer, Color>(clip)
{
    public PictureId SpriteId => spriteId;

    protected override void Apply(SpriteRenderer bound, Color value) => bound.Color = value;
}

/// <summary>Animates the world position and the local scale.</summary>
public sealed class ModifyTransformTrack(PictureId transformId, Func<float, (Vector3 Position, Vector3 Scale)> clip)
    : ValueTrack<Transform, (Vector3 Position, Vector3 Scale)>(clip)
{
    public PictureId TransformId => transformId;

    protected override void Apply(Transform bound, (Vector3 Position, Vector3 Scale) value) => (bound.Position, bound.LocalScale) = value;
}
