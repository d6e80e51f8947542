namespace MorvaneWorld.Protocol;

/// <summary>What arrived is not what the other side may send. Nothing else is ever thrown over outside input.</summary>
public class ProtocolException(string message) : Exception(message);
