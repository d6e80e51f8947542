using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Deletes GL objects on the main thread. Resources may be released on any thread, including the finalizer's.</summary>
internal sealed class GlDeletionQueue(GL gl)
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
