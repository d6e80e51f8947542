using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Frees what lies on the graphics card. Only the main thread may do so, while resources can be dropped on any: the
/// garbage collector's too.
/// </summary>
internal sealed class GlTrash(GL gl)
{
    private readonly ConcurrentQueue<(Kind Kind, uint Name)> waiting = new();

    public enum Kind { Buffer, VertexArray, Texture, Framebuffer, Renderbuffer }

    public void Add(Kind kind, uint name)
    {
        if (name != 0)
            waiting.Enqueue((kind, name));
    }

    public void Empty()
    {
        while (waiting.TryDequeue(out var item))
        {
            switch (item.Kind)
            {
                case Kind.Buffer: gl.DeleteBuffer(item.Name); break;
                case Kind.VertexArray: gl.DeleteVertexArray(item.Name); break;
                case Kind.Texture: gl.DeleteTexture(item.Name); break;
                case Kind.Framebuffer: gl.DeleteFramebuffer(item.Name); break;
                case Kind.Renderbuffer: gl.DeleteRenderbuffer(item.Name); break;
            }
        }
    }
}
