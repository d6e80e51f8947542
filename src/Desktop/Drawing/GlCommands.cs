using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>What commands that are drawn together have in common.</summary>
internal readonly record struct DrawPass(DrawList List, CameraView Camera, ShaderFeatures Features)
{
    /// <summary>
    /// Height of the picture in pixels if its small figures are simplified; otherwise 0. With a smaller number, more figures are simplified.
    /// </summary>
    public int SimpleHeight { get; init; }

    public bool IsShadow { get; init; }

    /// <summary>Below 1 for outlines that are drawn in several widths.</summary>
    public float Opacity { get; init; } = 1;

    /// <summary>Whether to mark particles in the window's picture, and whatever else is in the air. See SampleMarks.glsl.</summary>
    public bool MarksParticles { get; init; }
    public bool MarksAir { get; init; }

    /// <summary>Changes the state that a material needs.</summary>
    public Action<Material>? Limit { get; init; }
}

/// <summary>Draws the commands that a camera sees, one after the other.</summary>
internal sealed class GlCommands(GL gl, GlTextures textures, GlPrograms programs, GlStreams streams, GlDrawCalls calls)
{
    /// <summary>Most pixels in the diagonal of a figure that is simplified. Its vertices then move by less than three pixels.</summary>
    private const float MaxSmallFigure = 128;

    private const int MaxSimplifications = 3;

    private readonly VisibleCopies copies = new();

    /// <summary>Selects the copies of instanced commands that are visible. Call it before drawing.</summary>
    public void Prepare(DrawList list, DrawOrder order, in Matrix4x4 viewProjection)
    {
        copies.Fill(list, order, viewProjection);
        streams.SendPlaces(copies.Places);
    }

    public void Draw(DrawOrder order, DrawRange range, in DrawPass pass)
    {
        var last = default(AppliedState);
        for (var place = range.Start; place < range.End; place++)
        {
            var index = order[place];
            ref readonly var command = ref pass.List.Commands[index];
            if (command.Kind == DrawKind.Instanced && copies[place].Count == 0)
                continue;
            Apply(command, pass, ref last);
            var mesh = pass.IsShadow ? command.ShadowMesh ?? command.Mesh : command.Mesh;
            // Some things are drawn after a frame, when the game may have removed them.
            if (!mesh.IsDestroyed)
                calls.Draw(ForSize(mesh, command, pass), command, index, copies[place]);
        }
    }

    /// <summary>
    /// Drivers finish compiling a program when it is first used, and for the current state. Draws without writing pixels.
    /// </summary>
    public void WarmUp(DrawList list, ShaderFeatures features, ShaderValues globals)
    {
        streams.Send(list);
        streams.SendPlaces(list.Matrices);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(0, 0, 0, 0);
        for (var i = 0; i < list.Commands.Length; i++)
        {
            var plain = WarmUp(list.Commands[i], i, features, globals);
            if (programs.Surface(list.Commands[i].Material, list.Commands[i].Kind, shadow: false, features | ShaderFeatures.Effects) != plain)
                WarmUp(list.Commands[i], i, features | ShaderFeatures.Effects, globals);
        }

        gl.Disable(EnableCap.ScissorTest);
        list.Clear();
    }

    private GlProgram WarmUp(in DrawCommand command, int index, ShaderFeatures wanted, ShaderValues globals)
    {
        var program = programs.Surface(command.Material, command.Kind, shadow: false, wanted);
        program.Use();
        calls.SetState(command.Material, isShadow: false, opacity: 1, lowersAlpha: false);
        program.Apply(command.Overrides, command.Material, globals, textures);
        calls.Draw(command.Mesh, command, index, (command.First, command.Count));
        return program;
    }

    /// <summary>
    /// Simplifies the mesh of a small figure, the smaller the more often. In the shadow map, all are tiny. Other meshes may have one version
    /// for this.
    /// </summary>
    private static Mesh ForSize(Mesh mesh, in DrawCommand command, in DrawPass pass)
    {
        if (pass.SimpleHeight == 0)
            return mesh;
        if (command.Kind != DrawKind.Skinned)
            return mesh.Plainer ?? mesh;
        // All bones have the scale of the figure.
        var bone = pass.List.Matrices[command.First];
        var size = mesh.Bounds.Size.Length() * new Vector3(bone.M11, bone.M12, bone.M13).Length();
        var distance = Vector3.Distance(command.Bounds.Center, pass.Camera.Position);
        var pixels = size * pass.Camera.Projection.M22 * pass.SimpleHeight / 2 / distance;
        var most = MaxSmallFigure;
        for (var times = 0; times < MaxSimplifications && (pass.IsShadow || pixels < most); times++)
        {
            mesh = mesh.Simplified;
            most /= Mesh.Coarsening;
        }

        return mesh;
    }

    /// <summary>Sets the program, state and values of a command, as far as they differ from the last one.</summary>
    private void Apply(in DrawCommand command, in DrawPass pass, ref AppliedState last)
    {
        var material = pass.Camera.ReplacementMaterial ?? command.Material;
        // These have a higher priority than the values of the command's material.
        var own = command.Overrides ?? pass.Camera.ReplacementMaterial;
        var isNew = last.Program is null || material != last.Material || command.Kind != last.Kind || own != last.Own;
        if (isNew)
        {
            var program = programs.Surface(material, command.Kind, pass.IsShadow, pass.Features.With(material, own));
            if (program != last.Program)
                program.Use();
            last = last with { Program = program, Material = material, Kind = command.Kind };
            var isMarked = pass.MarksParticles && program.IsParticle
                || pass.MarksAir && material.IsTransparent && (!material.DepthTest || DrawOrder.IsInAir(material));
            calls.SetState(material, pass.IsShadow, pass.Opacity, isMarked);
            pass.Limit?.Invoke(material);
        }

        if (isNew || own is not null || command.Material != last.Source)
        {
            last.Program!.Apply(own, command.Material, pass.List.Globals, textures);
            last = last with { Own = own, Source = command.Material };
        }

        last.Program!.SetObject(command.World, command.ReceivesShadow);
    }

    /// <param name="Source">The command's own material, which <paramref name="Material"/> may replace.</param>
    private readonly record struct AppliedState(GlProgram? Program, Material? Material, Material? Source, ShaderValues? Own, DrawKind Kind);
}
