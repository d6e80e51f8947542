namespace MorvaneWorld.Engine.Drawing;

/// <summary>A camera that looks along its forward axis. Screen coordinates are pixels of the game's screen, from the lower left.</summary>
public sealed class Camera : Component
{
    private readonly CameraView view = new();

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 1000;
    public bool IsOrthographic { get; set; }

    /// <summary>Half the height of the view in metres, for an orthographic camera.</summary>
    public float OrthographicSize { get; set; } = 5;

    public ClearMode Clear { get; set; }
    public Color ClearColor { get; set; } = Color.Black;

    /// <summary>The layers drawn, one bit each.</summary>
    public uint Layers { get; set; } = uint.MaxValue;

    /// <summary>The render target; null for the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Cameras are drawn in ascending order.</summary>
    public float Order { get; set; }

    /// <summary>The camera's own lighting; null for that of the whole picture.</summary>
    public Lighting? Lighting { get; set; }

    /// <summary>Post-processing passes, in order.</summary>
    public List<PostPass> PostPasses => view.PostPasses;

    /// <summary>Replaces the materials of everything that the camera draws.</summary>
    public Material? ReplacementMaterial { get; set; }

    /// <summary>The centre of the shadowed area; null for a point in front of the camera.</summary>
    public Vector3? Focus { get; set; }

    /// <summary>Width divided by height. Derived from the target or the screen unless it is set.</summary>
    public float Aspect
    {
        get => aspect ?? (Target is { } target ? (float)target.Width / target.Height : ScreenSize.X / ScreenSize.Y);
        set => aspect = value;
    }

    /// <summary>Width divided by height of what is drawn, which includes the area beside the screen.</summary>
    public float PictureAspect => Aspect * Widening;

    private float? aspect;

    public Matrix4x4 ViewMatrix => Matrix4x4.CreateLookAtLeftHanded(Transform.Position, Transform.Position + Transform.Forward, Transform.Up);

    public Matrix4x4 ProjectionMatrix => IsOrthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(OrthographicSize * 2 * Aspect, OrthographicSize * 2, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * Rotation.Radians, Aspect, Near, Far);

    /// <summary>
    /// The projection of the picture. Only this one is wider than the screen: positions on the screen stay the same, and continue beside it.
    /// </summary>
    public Matrix4x4 PictureProjection => ProjectionMatrix * Matrix4x4.CreateScale(1 / Widening, 1, 1);

    private static Vector2 ScreenSize => Host.Current.Screen.Size;

    private float Widening => Target is null ? Host.Current.Screen.Widening : 1;

    /// <summary>
    /// Viewport coordinates go from 0 to 1 on the screen, starting at the lower left corner; z is the distance along the view direction.
    /// </summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, ViewMatrix);
        var clip = Vector4.Transform(seen, ProjectionMatrix);
        var w = IsOrthographic ? 1 : MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        return new(clip.X / w / 2 + 0.5f, clip.Y / w / 2 + 0.5f, seen.Z);
    }

    /// <summary>Whether a point is inside the picture, on the screen or beside it. Things may hide it.</summary>
    public bool IsInPicture(Vector3 point) =>
        WorldToViewport(point) is { Y: >= 0 and <= 1, Z: > 0 } seen && MathF.Abs(seen.X - 0.5f) <= Widening / 2;

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var halfHeight = IsOrthographic ? OrthographicSize : MathF.Tan(FieldOfView * Rotation.Radians / 2) * point.Z;
        var seen = new Vector3((point.X * 2 - 1) * halfHeight * Aspect, (point.Y * 2 - 1) * halfHeight, point.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    /// <summary>Like <see cref="ViewportToWorld"/>, for coordinates from 0 to 1 in the whole picture.</summary>
    public Vector3 PictureToWorld(Vector3 point) => ViewportToWorld(point with { X = (point.X - 0.5f) * Widening + 0.5f });

    public Vector3 WorldToScreen(Vector3 point) => WorldToViewport(point) * new Vector3(ScreenSize, 1);

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / new Vector3(ScreenSize, 1));

    public Ray ScreenToRay(Vector2 point)
    {
        var near = ScreenToWorld(new(point, Near));
        var far = ScreenToWorld(new(point, Far));
        return new(near, Vector3.Normalize(far - near));
    }

    internal CameraView CreateView(Lighting worldLight)
    {
        view.Position = Transform.Position;
        view.View = ViewMatrix;
        view.Projection = PictureProjection;
        view.Clear = Clear;
        view.ClearColor = ClearColor;
        view.Layers = Layers;
        view.Target = Target;
        view.Order = Order;
        view.Lighting = Lighting ?? worldLight;
        view.ReplacementMaterial = ReplacementMaterial;
        view.Focus = Focus ?? Transform.Position + Transform.Forward * view.Lighting.ShadowDistance / 2;
        return view;
    }

    protected internal override void OnEnabled() => Host.Current.RenderScene.Add(this);
    protected internal override void OnDisabled() => Host.Current.RenderScene.Remove(this);
}
