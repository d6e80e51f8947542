using MorvaneWorld.Comics;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Investigations;

namespace MorvaneWorld.Content.Investigations;

/// <summary>An animation of a scene, which is played by a clue. Objects are referenced by name; times are in seconds.</summary>
public sealed class SceneAnimation(string name, float seconds)
{
    private readonly List<(string Piece, PieceTrack Track)> changes = [];
    private readonly List<(BaseAudioEvent Sound, float At)> sounds = [];

    public string Name => name;

    /// <param name="by">The movement in metres.</param>
    /// <param name="turn">The rotation in degrees around the object's axes.</param>
    /// <param name="arc">The additional height in the middle of the movement, in metres.</param>
    public SceneAnimation Moves(string piece, Vector3 by, Vector3 turn = default, float arc = 0, float at = 0, float? until = null) =>
        Change(piece, at, model =>
        {
            var moved = model.Transform;
            var position = model.Transform.LocalPosition;
            var rotation = model.Transform.LocalRotation;
            return time =>
            {
                var part = Ease.InOutCubic(Math.Clamp((time - at) / ((until ?? seconds) - at), 0, 1));
                moved.LocalPosition = position + by * part + Vector3.UnitY * (arc * 4 * part * (1 - part));
                moved.LocalRotation = rotation * Rotation.Euler(turn.X * part, turn.Y * part, turn.Z * part);
            };
        });

    public SceneAnimation Shows(string piece, float at = 0) => Once(piece, at, model => model.ActiveSelf = true);

    public SceneAnimation Hides(string piece, float at = 0) => Once(piece, at, model => model.ActiveSelf = false);

    /// <summary>Plays an animator state: "taunt", "engage" or "attack" for monsters, the name of a gesture for people.</summary>
    public SceneAnimation Acts(string piece, string state, float at = 0) => Once(piece, at, model =>
    {
        var animator = model.Require<Animator>();
        animator.Speed = 1;
        animator.CrossFade(state, 0.2f);
    });

    /// <param name="sound">One of <see cref="SoundAssets.Names"/>.</param>
    public SceneAnimation Sounds(string sound, float at = 0)
    {
        sounds.Add((SoundAssets.GetForScene(sound), at));
        return this;
    }

    internal TimelineDirector AddDirector(SceneObject owner, Func<string, SceneObject> findPiece)
    {
        // Sounds that are longer than the animation are started by markers, so that they are not stopped at its end.
        var fits = sounds.ToLookup(sound => sound.At + sound.Sound.GetDefaultDuration() <= seconds);
        var audio = new PlayableAudioEventTrack([.. fits[true].Select(sound => new PlayableAudioEventClip(sound.Sound, sound.At, seconds))])
        {
            Markers = [.. fits[false].Select(sound => new PlayAudioEventMarker(sound.At, sound.Sound))],
        };
        var director = owner.Add(new TimelineDirector
        {
            Timeline = new(name, seconds, [audio, .. changes.Select(change => change.Track), new RefreshShadowTrack()]),
        });
        changes.ForEach(change => director.Bind(change.Track, findPiece(change.Piece)));
        owner.Add(new AudioEventTimelineListener());
        return director;
    }

    private SceneAnimation Once(string piece, float at, Action<SceneObject> action) => Change(piece, at, model =>
    {
        action(model);
        return null;
    });

    private SceneAnimation Change(string piece, float at, Func<SceneObject, Action<float>?> begin)
    {
        changes.Add((piece, new PieceTrack(MathF.Min(at, seconds), begin)));
        return this;
    }

    /// <param name="begin">Called at the start time. The returned function is called on every following frame.</param>
    private sealed class PieceTrack(float start, Func<SceneObject, Action<float>?> begin) : TimelineTrack
    {
        public override TrackPlayback Begin() => new Playback(start, begin);

        private sealed class Playback(float start, Func<SceneObject, Action<float>?> begin) : TrackPlayback
        {
            private Action<float>? update;
            private bool hasBegun;

            public override void Prepare() => hasBegun = false;

            public override void Process(object? bound, double time)
            {
                if (time < start || bound is not SceneObject model)
                    return;
                if (!hasBegun)
                {
                    hasBegun = true;
                    update = begin(model);
                }

                update?.Invoke((float)time);
            }
        }
    }
}
