namespace MorvaneWorld.Core;

/// <summary>A module that lives on the map: only these are hidden while an encounter covers it, and resumed afterwards.</summary>
public interface IHiddenWithMap : IModule;
