using System.Reflection.Metadata;
using MorvaneWorld.Desktop;

[assembly: MetadataUpdateHandler(typeof(HotReload))]

namespace MorvaneWorld.Desktop;

/// <summary>With <c>dotnet watch</c>, the runtime replaces changed methods in the running program and then calls this class.</summary>
internal static class HotReload
{
    /// <summary>Raised on another thread.</summary>
    public static event Action? Applied;

    // The runtime finds this method by its name.
    internal static void UpdateApplication(Type[]? changedTypes) => Applied?.Invoke();
}
