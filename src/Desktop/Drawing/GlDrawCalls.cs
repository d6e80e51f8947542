using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Sets the state that a material needs, and draws meshes with it.</summary>
internal sealed class GlDrawCalls(GL gl, GlDeletionQueue deletions, GlStreams streams, bool isSoftware)
{
    /// <summary>Where the processor draws, it paints so many triangles while the next ones are prepared.</summary>
    private const int TrianglesPerFlush = 20_000;

    /// <summary>Width in metres from which on something takes so long to paint that this begins at once.</summary>
    private const float LargeWidth = 3000;

    private static readonly int CullId = ShaderProperty.Id("_Cull");

    private int waitingTriangles;

    /// <param name="opacity">Below 1 for outlines that are drawn in several widths.</param>
    /// <param name="lowersAlpha">Marks in the window's picture, whose alpha is 1 otherwise, where it draws. See SampleMarks.glsl.</param>
    public void SetState(Material material, bool isShadow, float opacity, bool lowersAlpha)
    {
        Switch(EnableCap.CullFace, !material.DoubleSided && !(material.TryGet(CullId, out var cull) && cull.X == 0));
        Switch(EnableCap.DepthTest, material.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(material.DepthTest && (material.DepthWrite ?? !material.IsTransparent));
        Switch(EnableCap.Blend, material.IsTransparent || opacity < 1 || lowersAlpha);
        // Cutout materials use alpha to coverage, so that they need no sorting.
        Switch(EnableCap.SampleAlphaToCoverage, material.Blending == Blending.Cutout && !isShadow);
        Switch(EnableCap.SampleAlphaToOne, material.Blending == Blending.Cutout && !isShadow);
        if (opacity < 1)
        {
            gl.BlendColor(0, 0, 0, opacity);
            gl.BlendFunc(BlendingFactor.ConstantAlpha, BlendingFactor.OneMinusConstantAlpha);
        }
        else
        {
            var isAdditive = material.Blending == Blending.Additive;
            var (addedAlpha, keptAlpha) = (lowersAlpha, isAdditive) switch
            {
                (true, _) => (BlendingFactor.Zero, BlendingFactor.OneMinusSrc1Alpha),
                (false, true) => (BlendingFactor.Zero, BlendingFactor.One),
                (false, false) => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
            };
            gl.BlendFuncSeparate(
                BlendingFactor.SrcAlpha, isAdditive ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha, addedAlpha, keptAlpha);
        }
    }

    /// <param name="index">Of the command in its list.</param>
    /// <param name="places">The visible copies of an instanced mesh.</param>
    public unsafe void Draw(Mesh mesh, in DrawCommand command, int index, (int First, int Count) places)
    {
        if (mesh.Backing is not GlMesh made)
            mesh.Backing = made = new(gl, deletions, mesh);
        if (made.Version != mesh.Version)
            made.Upload(mesh);
        var indices = made.IndexCount;
        var count = 1;
        switch (command.Kind)
        {
            case DrawKind.Instanced:
                made.BindInstances(streams.Places, places.First);
                count = places.Count;
                break;
            case DrawKind.Particles:
                made.BindParticles(streams.Particles, command.First);
                count = command.Count;
                break;
            case DrawKind.Skinned:
                streams.BindBones(index);
                made.Bind();
                break;
            default:
                made.Bind();
                break;
        }

        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)indices, DrawElementsType.UnsignedInt, null, (uint)count);
        if (!isSoftware || (waitingTriangles += indices / 3 * count) < TrianglesPerFlush && command.Bounds.Size.X < LargeWidth)
            return;
        gl.Flush();
        waitingTriangles = 0;
    }

    private void Switch(EnableCap what, bool on)
    {
        if (on)
            gl.Enable(what);
        else
            gl.Disable(what);
    }
}
