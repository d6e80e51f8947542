namespace MorvaneWorld.Core;

/// <summary>A module that tells itself how far it is, such as during a download. The loading screen does not report it as slow meanwhile.</summary>
public interface IShowsProgress : IModule
{
    bool IsShowingProgress { get; }
}
