using System.Buffers;
using System.IO.MemoryMappedFiles;
using System.Runtime.InteropServices;

namespace MorvaneWorld.Engine.Files;

/// <summary>
/// The items of a file from an offset to its end, mapped into memory. They are unmapped when this object is collected, so a span of them
/// must not outlive it.
/// </summary>
public sealed unsafe class MappedItems<T> : MemoryManager<T>
    where T : unmanaged
{
    private readonly SafeBuffer view;
    private readonly T* first;
    private readonly int count;

    internal MappedItems(FileStream file, long offset)
    {
        count = (int)((file.Length - offset) / sizeof(T));
        // The view stays valid without the mapping and the file.
        using var mapping = MemoryMappedFile.CreateFromFile(
            file, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, leaveOpen: true);
        view = mapping.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read).SafeMemoryMappedViewHandle;
        first = (T*)(view.DangerousGetHandle() + (nint)offset);
    }

    public override Span<T> GetSpan() => new(first, count);

    public override MemoryHandle Pin(int elementIndex = 0) => new(first + elementIndex);

    public override void Unpin()
    {
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            view.Dispose();
    }
}
