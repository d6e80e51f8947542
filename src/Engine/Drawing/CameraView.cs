namespace MorvaneWorld.Engine.Drawing;

public enum ClearMode
{
    /// <summary>The sky of the camera's lighting.</summary>
    Sky,
    Color,
    /// <summary>Keeps the colours of the previous camera and clears only depth.</summary>
    Depth,
    Nothing,
}

/// <summary>One camera of this frame, as the renderer needs it.</summary>
public sealed class CameraView
{
    public Matrix4x4 View { get; set; } = Matrix4x4.Identity;
    /// <summary>Projection with depth from 0 to 1.</summary>
    public Matrix4x4 Projection { get; set; } = Matrix4x4.Identity;
    public Vector3 Position { get; set; }

    /// <summary>The centre of the shadowed area.</summary>
    public Vector3 Focus { get; set; }

    /// <summary>Layer mask, one bit per layer.</summary>
    public uint Layers { get; set; } = uint.MaxValue;
    public ClearMode Clear { get; set; }
    public Color ClearColor { get; set; } = Color.Black;

    /// <summary>The render target; null for the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Cameras are drawn in ascending order, those with a render target first.</summary>
    public float Order { get; set; }
    public Lighting Lighting { get; set; } = new();
    public List<PostPass> PostPasses { get; } = [];

    /// <summary>Draws everything with this one material.</summary>
    public Material? ReplacementMaterial { get; set; }

    public Matrix4x4 ViewProjection => View * Projection;

    /// <summary>The same camera with another view.</summary>
    public CameraView From(in Matrix4x4 view, in Matrix4x4 projection)
    {
        var copy = (CameraView)MemberwiseClone();
        copy.View = view;
        copy.Projection = projection;
        return copy;
    }

    public void LookAt(Vector3 from, Vector3 to, Vector3? up = null)
    {
        Position = from;
        Focus = to;
        View = Matrix4x4.CreateLookAtLeftHanded(from, to, up ?? Vector3.UnitY);
    }

    public void SetPerspective(float verticalDegrees, float aspect, float near, float far) =>
        Projection = Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(verticalDegrees * MathF.PI / 180, aspect, near, far);
}
