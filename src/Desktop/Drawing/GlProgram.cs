/*
 * Links a vertex and a fragment shader into a program and asks the driver which uniforms it really
 * has, so that nothing must be declared by hand. For each draw, Use comes first, because OpenGL
 * sets uniforms in the program in use; then Apply sends the values and textures of the material,
 * and SetObject those of the object. What was last sent is remembered here, so uniforms of this
 * program must not be set from elsewhere.
 */
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>A compiled shader program. Caches its uniform values, so that only changes are sent.</summary>
internal sealed unsafe class GlProgram
{
    /// <summary>
    /// Binding points that all programs share, so that a buffer bound to one serves whichever
    /// program is in use.
    /// </summary>
    public const uint FrameBlock = 0;
    public const uint BonesBlock = 1;

    private readonly GL gl;
    private readonly uint name;
    private readonly List<Value> values = [];

    /// <summary>The property of the texture in each unit.</summary>
    private readonly List<int> samplers = [];
    private readonly int world;
    private readonly int receivesShadow;
    /// <summary>
    /// Neither 0 nor 1 at first, so that the first call of SetObject sends it.
    /// </summary>
    private float receives = -1;

    /// <param name="Default">The initial value in the shader, used unless it is set.</param>
    private sealed record Value(int Location, int Property, UniformType Type, Vector4 Default)
    {
        /// <summary>
        /// Begins as the default, since that is what the program holds after linking.
        /// </summary>
        public Vector4 Sent { get; set; } = Default;
    }

    /// <summary>Whether it draws particles.</summary>
    public bool IsParticle { get; init; }

    /// <summary>
    /// Throws InvalidOperationException if compiling or linking fails, which GlPrograms catches to
    /// choose a simpler shader.
    /// </summary>
    public GlProgram(GL gl, string vertex, string fragment)
    {
        this.gl = gl;
        name = gl.CreateProgram();
        uint vertexShader = Compile(ShaderType.VertexShader, vertex), fragmentShader = Compile(ShaderType.FragmentShader, fragment);
        gl.AttachShader(name, vertexShader);
        gl.AttachShader(name, fragmentShader);
        gl.LinkProgram(name);
        gl.DeleteShader(vertexShader);
        gl.DeleteShader(fragmentShader);
        if (gl.GetProgram(name, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"Linking the shader failed: {gl.GetProgramInfoLog(name)}");

        BindUniformBlock("Frame", FrameBlock);
        BindUniformBlock("Bones", BonesBlock);
        // The sampler units below are set in the program in use.
        gl.UseProgram(name);
        world = gl.GetUniformLocation(name, "World");
        receivesShadow = gl.GetUniformLocation(name, "ReceivesShadow");
        var count = gl.GetProgram(name, ProgramPropertyARB.ActiveUniforms);
        for (uint i = 0; i < count; i++)
        {
            var text = gl.GetActiveUniform(name, i, out _, out var type);
            var location = gl.GetUniformLocation(name, text);
            // Members of uniform blocks have no location, and SetObject sends the other two
            // itself.
            if (location < 0 || location == world || location == receivesShadow)
                continue;
            if (type is UniformType.Sampler2D or UniformType.Sampler2DShadow or UniformType.Sampler3D)
            {
                // The unit is the sampler's index in the list, on which Apply relies. The first
                // sampler found gets unit 0, the next one 1.
                gl.Uniform1(location, samplers.Count);
                samplers.Add(ShaderProperty.Id(text));
            }
            else
            {
                // Starts at zero, because the driver writes only as many components as the type
                // has: a float fills X and leaves the rest 0.
                Vector4 given = default;
                gl.GetUniform(name, location, (float*)&given);
                values.Add(new(location, ShaderProperty.Id(text), type, given));
            }
        }
    }

    public void Use() => gl.UseProgram(name);

    public void SetObject(in Matrix4x4 matrix, bool isShadowed)
    {
        // Sent without transposing: the rows of the .NET matrix become the columns of the
        // shader's, which therefore multiplies it with a vector on its right. It is not compared
        // with the last one, unlike the flag below.
        fixed (Matrix4x4* start = &matrix)
            gl.UniformMatrix4(world, 1, false, (float*)start);
        float now = isShadowed ? 1 : 0;
        if (receives == now || receivesShadow < 0)
            return;
        receives = now;
        gl.Uniform1(receivesShadow, now);
    }

    /// <summary>Values of the object take precedence over those of its material, and those over the globals.</summary>
    public void Apply(ShaderValues? own, ShaderValues material, ShaderValues globals, GlTextures textures)
    {
        foreach (var value in values)
        {
            // The first source that has the property wins. Falling back to the default keeps a
            // value of the last material from leaking into this one: with a default of 1, a
            // material that sets 0.5 and then one that sets nothing, 0.5 is sent and then 1.
            if (!(own?.TryGet(value.Property, out var now) ?? false) && !material.TryGet(value.Property, out now)
                && !globals.TryGet(value.Property, out now))
                now = value.Default;
            if (now == value.Sent)
                continue;
            value.Sent = now;
            switch (value.Type)
            {
                case UniformType.Float: gl.Uniform1(value.Location, now.X); break;
                // Values are kept as floats, so the cast drops any fraction.
                case UniformType.Int or UniformType.Bool: gl.Uniform1(value.Location, (int)now.X); break;
                case UniformType.FloatVec2: gl.Uniform2(value.Location, now.X, now.Y); break;
                case UniformType.FloatVec3: gl.Uniform3(value.Location, now.X, now.Y, now.Z); break;
                case UniformType.FloatVec4: gl.Uniform4(value.Location, now.X, now.Y, now.Z, now.W); break;
            }
        }

        // Bound on each call, even if this program had the same textures before, because units
        // belong to the context and other programs use them too.
        for (var unit = 0; unit < samplers.Count; unit++)
        {
            if (!(own?.TryGetTexture(samplers[unit], out var texture) ?? false) && !material.TryGetTexture(samplers[unit], out texture))
                globals.TryGetTexture(samplers[unit], out texture);
            textures.Bind(unit, samplers[unit], texture);
        }
    }

    private void BindUniformBlock(string block, uint place)
    {
        var index = gl.GetUniformBlockIndex(name, block);
        // The driver returns the largest uint for a block that the program does not use.
        if (index != uint.MaxValue)
            gl.UniformBlockBinding(name, index, place);
    }

    private uint Compile(ShaderType type, string text)
    {
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, text);
        gl.CompileShader(shader);
        // The driver reports errors only when asked, so without this check a broken shader would
        // show up later, when linking.
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"Compiling the {type} failed: {gl.GetShaderInfoLog(shader)}");
        return shader;
    }
}
