namespace MorvaneWorld.Engine.Assets;

/// <summary>No asset is registered under this address.</summary>
public sealed class UnknownAssetException(string address) : Exception($"There is no asset at \"{address}\".");

/// <summary>The asset under this address has another type than the one requested.</summary>
public sealed class WrongAssetException(string address, object found, Type wanted)
    : Exception($"\"{address}\" is a {found.GetType().Name}, not a {wanted.Name}.");
