using System.Numerics;
using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Makes what stands still as sharp as with a graphics card, where the processor draws only some of the window's pixels. While the camera
/// rests, each picture is drawn with another offset of less than a pixel, and a larger picture collects the samples of all.
/// Something has moved where two pictures with the same offset differ. If it moves slowly, it keeps fewer samples. If it is fast, it is shown
/// with smooth edges, as while the camera moves. On the map, <see cref="GlReprojection"/> keeps the picture sharp while the camera moves.
/// </summary>
internal sealed class GlSupersampling(GlTextures textures, GlScreenPasses passes, GlMovement movement, GlPictures made)
{
    /// <summary>The camera begins to rest if it moves by fewer pixels a frame.</summary>
    private const float MaxMovementToBegin = 0.05f;

    /// <summary>Once it rests, it may move by this many. With one limit, the picture would tremble while a camera slows down, because frames vary.</summary>
    private const float MaxMovementToStay = 0.15f;

    /// <summary>
    /// It can take seconds until its last small movements end. Until it is so many pixels away, it is drawn from where it was, because samples
    /// of different views do not fit together. In talks, it always sways by a few pixels. The picture would jump if that were too far.
    /// </summary>
    private const float MaxDistance = 8;

    /// <summary>
    /// Beyond this movement, as a part of the picture's height, the camera has jumped: the last picture shows another place, of which nothing must
    /// remain.
    /// </summary>
    private const float MaxMovementToReuse = 0.1f;

    /// <summary>
    /// If the sunlight changes by a larger part in a frame, as in lightning, the last samples must get the light of the new picture. Smaller changes
    /// are not seen.
    /// </summary>
    private const float MaxChangeOfLight = 0.005f;

    /// <summary>
    /// How many times longer a frame takes if its picture is made sharp, as in fights while the camera rests. On the map, where all pictures are made
    /// sharp, the same is true for walks, because nothing is skipped.
    /// </summary>
    private const double SharpeningFactor = 1.25;

    /// <summary>Its multiples are spread evenly between whole numbers.</summary>
    private const float GoldenRatio = 0.618034f;

    /// <summary>In pixels.</summary>
    private static readonly Vector2[] Offsets = [new(-0.25f, -0.25f), new(0.25f, 0.25f), new(0.25f, -0.25f), new(-0.25f, 0.25f)];

    private static readonly int OffsetId = ShaderProperty.Id("_Offset");
    private static readonly int HasCollectedId = ShaderProperty.Id("_HasCollected");

    private readonly ShaderValues values = new();
    private readonly GlReprojection reprojection = new(textures, passes, made);

    /// <summary>The last picture with each offset and with smooth edges.</summary>
    private readonly GlPicture?[] pictures = new GlPicture?[Offsets.Length];
    private GlPicture? collected;
    private GlPicture? next;

    /// <summary>Will replace the oldest of <see cref="pictures"/>.</summary>
    private GlPicture? kept;

    private readonly List<(Matrix4x4 View, Matrix4x4 Projection)> restingCameras = [];
    private Matrix4x4 lastView;
    private Matrix4x4 restingView;
    private float lastLight;
    private bool hasNewLight;

    private (int, int, bool) lastFormat;

    /// <summary>Since the camera rests there; below 0 if it moves.</summary>
    private int frame;

    /// <summary>The same, since pictures have this size and the same kind of canvas.</summary>
    private int frameOfFormat;

    /// <summary>The number of pictures, also of moving cameras.</summary>
    public int Count { get; private set; }

    /// <summary>Whether the picture stays sharp while the camera moves, as on the map.</summary>
    public bool CanFollow { get; private set; }

    /// <summary>Whether to call <see cref="Add"/>.</summary>
    public bool IsActive => IsResting || CanFollow;

    /// <summary>Whether <see cref="GlReprojection"/> adds this picture: those of a moving camera, and the first ones after it has stopped.</summary>
    public bool FollowsView => CanFollow && (!IsResting || IsBeginning);

    /// <summary>How far the camera has moved since the picture whose samples are added to this one. W is 1, or 0 if there is none.</summary>
    public Vector4 CameraStep => FollowsView ? reprojection.Step : default;

    public bool IsResting => frame >= 0;

    /// <summary>Whether there are too few pictures to know what moves.</summary>
    private bool IsBeginning => frameOfFormat < Offsets.Length;

    /// <summary>On the map, the depth of the last picture is still needed.</summary>
    public int CanvasSlot => CanFollow ? 1 + Count % 2 : 0;

    private int Place => Count % Offsets.Length;

    /// <summary>Of this picture, in its pixels.</summary>
    public Vector2 Offset => IsActive ? Offsets[Place] : default;

    /// <summary>How many times longer a frame will take when the camera begins or ends to move.</summary>
    public double PossibleSlowdown => IsResting == CanFollow ? SharpeningFactor : 1;

    /// <summary>Call it before drawing the window's cameras. If they rest, it sets them to where they rest, and adds the offset.</summary>
    /// <param name="isExpensive">Whether this is the map, where what stands still is drawn only in every fourth frame.</param>
    public void Begin(ReadOnlySpan<CameraView> cameras, int width, int height, bool isPossible, bool isExpensive)
    {
        var view = cameras[0].ViewProjection;
        var speed = Movement(lastView, cameras[0]);
        var light = cameras[0].Lighting.SunIntensity;
        hasNewLight = Math.Abs(light - lastLight) > MaxChangeOfLight * Math.Max(light, lastLight);
        lastLight = light;
        // A walk on the map begins and ends with very small movements, so that one must not wait for larger ones. While the light changes, everything
        // there seems to move, so that it is drawn as during a walk.
        var isStill = isExpensive
            ? view == lastView && !hasNewLight
            : speed * height < (IsResting ? MaxMovementToStay : MaxMovementToBegin);
        frame = isPossible && isStill ? frame + 1 : -1;
        lastView = view;
        Count++;
        var isMap = isExpensive;
        foreach (var camera in cameras)
            isMap &= camera.Clear != ClearMode.Color && !GlScreenPasses.ReadsDepth(camera);
        frameOfFormat = lastFormat == (width, height, isMap) ? frameOfFormat + 1 : 0;
        lastFormat = (width, height, isMap);
        CanFollow = isPossible && isMap && cameras.Length == 1;
        if (!CanFollow || speed > MaxMovementToReuse)
            reprojection.ForgetView();
        if (CanFollow)
            reprojection.Begin(cameras[0]);
        var offset = Matrix4x4.CreateTranslation(2 * Offset.X / width, 2 * Offset.Y / height, 0);
        if (!IsResting)
        {
            if (CanFollow)
                cameras[0].Projection *= offset;
            return;
        }

        if (frame == 0 || Movement(restingView, cameras[0]) * height > MaxDistance)
        {
            frame = frameOfFormat = 0;
            restingView = view;
            restingCameras.Clear();
            foreach (var camera in cameras)
                restingCameras.Add((camera.View, camera.Projection));
        }

        for (var i = 0; i < Math.Min(cameras.Length, restingCameras.Count); i++)
        {
            cameras[i].View = restingCameras[i].View;
            cameras[i].Projection = restingCameras[i].Projection * offset;
        }
    }

    /// <summary>Call it if the last picture's canvas may have been deleted.</summary>
    public void ForgetView() => reprojection.ForgetView();

    /// <summary>How far what the camera looks at has moved in its picture, as a part of the picture's height.</summary>
    private static float Movement(in Matrix4x4 before, CameraView camera)
    {
        // That is about twice as far away as the ground: 3 metres in a talk, and far more on the map. The focus can lie behind the camera.
        var distance = Math.Max(1, 2 * Math.Abs(camera.Position.Y));
        var view = camera.View;
        var ahead = camera.Position + distance * new Vector3(view.M13, view.M23, view.M33);
        var right = distance / 2 * new Vector3(view.M11, view.M21, view.M31);
        var up = distance / 2 * new Vector3(view.M12, view.M22, view.M32);
        var now = camera.ViewProjection;
        var most = 0f;
        foreach (var point in (ReadOnlySpan<Vector3>)[ahead, ahead + right, ahead + up])
        {
            var from = Vector4.Transform(point, before);
            var to = Vector4.Transform(point, now);
            most = Math.Max(most, (new Vector2(to.X, to.Y) / to.W - new Vector2(from.X, from.Y) / from.W).Length() / 2);
        }

        return most;
    }

    /// <summary>Call it before <see cref="Add"/> if everything has got other colours, as when the weather changes.</summary>
    public void ExpectNewColors()
    {
        if (!CanFollow)
            return;
        // As in lightning, the picture is added as during a walk.
        hasNewLight = true;
        frame = -1;
    }

    /// <summary>Adds the picture of these cameras. The result is valid until the next call.</summary>
    /// <param name="smooth">The same picture with smooth edges, for what moves. It is kept.</param>
    /// <param name="depth">Its depth texture, which must last until the next call.</param>
    /// <param name="size">That of the result.</param>
    public GlPicture Add(GlPicture picture, GlPicture smooth, uint depth, SKSizeI size, ShaderValues globals)
    {
        // The window can grow while the picture keeps its size.
        var isEmpty = collected is null || collected.Width != size.Width || collected.Height != size.Height || collected.IsUpsideDown == CanFollow;
        collected = made.Fitting(collected, size.Width, size.Height);
        next = made.Fitting(next, size.Width, size.Height);
        // All at once, because new ones make a frame slow.
        kept = made.Fitting(kept, smooth.Width, smooth.Height);
        for (var i = 0; i < pictures.Length; i++)
            pictures[i] = made.Fitting(pictures[i], smooth.Width, smooth.Height);
        if (CanFollow)
            reprojection.Fit(picture);
        if (isEmpty)
        {
            frame = frameOfFormat = Math.Min(frame, 0);
            reprojection.ForgetView();
        }

        textures.Provide("Collected", collected.Color);
        var enlargement = (float)size.Width / picture.Width;
        if (FollowsView)
        {
            values.Set(OffsetId, new(Offset, enlargement, 0));
            reprojection.Add(next, picture, smooth, values, hasNewLight);
            if (IsResting)
                passes.DrawInto(pictures[Place]!, "Copy", values, smooth);
        }
        else
        {
            values.Set(OffsetId, new(Offset, enlargement, frame * GoldenRatio % 1));
            AddResting(next, picture, smooth, globals);
        }

        if (CanFollow)
            reprojection.KeepView(depth, Offset);
        // So it can be copied to the window at once. On the map, other passes read it.
        next.IsUpsideDown = !CanFollow;
        (collected, next) = (next, collected);
        return collected;
    }

    private void AddResting(GlPicture result, GlPicture picture, GlPicture smooth, ShaderValues globals)
    {
        var shader = CanFollow ? "Supersampling" : "Supersampling UPSIDE_DOWN";
        if (!IsBeginning)
        {
            movement.Mark(kept!, smooth, pictures[Place]!);
        }
        else
        {
            passes.DrawInto(kept!, "Copy", values, smooth);
            shader = CanFollow ? "SupersamplingStart" : "SupersamplingStart UPSIDE_DOWN";
        }

        values.SetFloat(HasCollectedId, frame > 0 ? 1 : 0);
        textures.Provide("Smooth", kept!.Color);
        passes.DrawInto(result, shader, values, picture, globals);
        (kept, pictures[Place]) = (pictures[Place], kept);
    }
}
