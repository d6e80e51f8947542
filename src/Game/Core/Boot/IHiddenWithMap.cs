namespace MorvaneWorld.Core;

/// <summary>A module that belongs to the map: it is hidden during an encounter, and resumed afterwards.</summary>
public interface IHiddenWithMap : IModule;
