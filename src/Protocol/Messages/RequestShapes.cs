/*
 * Supplies the fields and the wire layout for requests that consist of a few numbers, so that a
 * derived request need only pass its Method and values to the constructor. A sender sets the
 * values there, while a reader starts from an instance with default values and lets Describe
 * replace them.
 */
namespace MorvaneWorld.Protocol;

// Base classes for requests with one to three numbers.

public abstract class IntRequest(Method method, int param) : MethodMessageRequestBase(method)
{
    /// <summary>
    /// The setter exists for Describe, which replaces the value when reading; other classes,
    /// derived ones included, cannot change it.
    /// </summary>
    public int Param { get; private set; } = param;

    /// <summary>
    /// The current value goes in for writing and a received one comes back when reading, so a
    /// single line keeps both directions in step.
    /// </summary>
    public override void Describe(Wire wire) => Param = wire.Int(Param);
}

public abstract class LongRequest(Method method, long param) : MethodMessageRequestBase(method)
{
    public long Param { get; private set; } = param;

    public override void Describe(Wire wire) => Param = wire.Long(Param);
}

public abstract class ByteRequest(Method method, byte param) : MethodMessageRequestBase(method)
{
    public byte Param { get; private set; } = param;

    public override void Describe(Wire wire) => Param = wire.Byte(Param);
}

public abstract class IntIntRequest(Method method, int first, int second) : MethodMessageRequestBase(method)
{
    public int First { get; private set; } = first;
    public int Second { get; private set; } = second;

    public override void Describe(Wire wire)
    {
        First = wire.Int(First);
        Second = wire.Int(Second);
    }
}

public abstract class IntLongRequest(Method method, int first, long second) : MethodMessageRequestBase(method)
{
    public int First { get; private set; } = first;
    public long Second { get; private set; } = second;

    /// <summary>
    /// The int comes before the long on both sides. BuyShopBundleRequest, for example, sends its
    /// bundle id and then its timestamp.
    /// </summary>
    public override void Describe(Wire wire)
    {
        First = wire.Int(First);
        Second = wire.Long(Second);
    }
}

public abstract class IntIntIntRequest(Method method, int first, int second, int third) : MethodMessageRequestBase(method)
{
    public int First { get; private set; } = first;
    public int Second { get; private set; } = second;
    public int Third { get; private set; } = third;

    public override void Describe(Wire wire)
    {
        First = wire.Int(First);
        Second = wire.Int(Second);
        Third = wire.Int(Third);
    }
}
