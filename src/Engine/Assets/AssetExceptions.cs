namespace MorvaneWorld.Engine.Assets;

/// <summary>Nobody registered this address.</summary>
public sealed class UnknownAssetException(string address) : Exception($"There is no asset at \"{address}\".");

/// <summary>The address leads to something else than was asked for.</summary>
public sealed class WrongAssetException(string address, object found, Type wanted)
    : Exception($"\"{address}\" is a {found.GetType().Name}, not a {wanted.Name}.");
