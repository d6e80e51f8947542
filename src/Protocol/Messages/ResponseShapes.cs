/*
 * Supplies the fields and the wire layout for responses made of a success flag and a few numbers.
 * BooleanResponse owns the flag, and the other classes derive directly from it and append their
 * numbers in Describe. A concrete response passes its values through the constructor and may add
 * properties with clearer names for First, Second and so on.
 */
namespace MorvaneWorld.Protocol;

// Most responses consist of a success flag and up to four numbers, which are sent even if the request failed.

/// <summary>A response with a success flag. The fields of the classes below are sent even if it failed.</summary>
public abstract class BooleanResponse(Method method, bool result) : MethodMessageResponseBase(method)
{
    public bool Result { get; private set; } = result;

    /// <summary>
    /// The overrides below call this before their own fields, so the flag comes first. None of them
    /// tests it, which keeps the set of fields the same for success and failure.
    /// </summary>
    public override void Describe(Wire wire) => Result = wire.Bool(Result);
}

public abstract class ByteResponse(Method method, bool result, byte param) : BooleanResponse(method, result)
{
    public byte Param { get; private set; } = param;

    public override void Describe(Wire wire)
    {
        // The base call must stay first, because the flag precedes the number on the wire. Called
        // after it, a reader would take the flag's bytes as part of the number.
        base.Describe(wire);
        Param = wire.Byte(Param);
    }
}

public abstract class IntResponse(Method method, bool result, int param) : BooleanResponse(method, result)
{
    public int Param { get; private set; } = param;

    public override void Describe(Wire wire)
    {
        base.Describe(wire);
        Param = wire.Int(Param);
    }
}

/// <summary>
/// The numbers can matter in a refusal too: BuyShopInAppBundleResponse reports a receipt that was
/// redeemed before with a false Result and a Second of 1.
/// </summary>
public abstract class IntIntResponse(Method method, bool result, int first, int second) : BooleanResponse(method, result)
{
    public int First { get; private set; } = first;
    public int Second { get; private set; } = second;

    public override void Describe(Wire wire)
    {
        base.Describe(wire);
        First = wire.Int(First);
        Second = wire.Int(Second);
    }
}

public abstract class IntLongResponse(Method method, bool result, int first, long second) : BooleanResponse(method, result)
{
    public int First { get; private set; } = first;
    public long Second { get; private set; } = second;

    public override void Describe(Wire wire)
    {
        base.Describe(wire);
        First = wire.Int(First);
        Second = wire.Long(Second);
    }
}

/// <summary>
/// The derived class gives the positions their meaning. BuyShopBundleResponse returns First, Second
/// and Third as its bundle id and two amounts, so changing the order here would also change its
/// message.
/// </summary>
public abstract class IntIntIntResponse(Method method, bool result, int first, int second, int third) : BooleanResponse(method, result)
{
    public int First { get; private set; } = first;
    public int Second { get; private set; } = second;
    public int Third { get; private set; } = third;

    public override void Describe(Wire wire)
    {
        base.Describe(wire);
        First = wire.Int(First);
        Second = wire.Int(Second);
        Third = wire.Int(Third);
    }
}

public abstract class BooleanLongResponse(Method method, bool result, long first) : BooleanResponse(method, result)
{
    public long First { get; private set; } = first;

    public override void Describe(Wire wire)
    {
        base.Describe(wire);
        First = wire.Long(First);
    }
}

/// <summary>
/// Only the first number is a long. A response built with true, 5, 1, 2 and 3 is written as the
/// flag, the long 5 and then the ints 1, 2 and 3.
/// </summary>
public abstract class LongIntIntIntResponse(Method method, bool result, long first, int second, int third, int fourth)
    : BooleanResponse(method, result)
{
    public long First { get; private set; } = first;
    public int Second { get; private set; } = second;
    public int Third { get; private set; } = third;
    public int Fourth { get; private set; } = fourth;

    public override void Describe(Wire wire)
    {
        base.Describe(wire);
        First = wire.Long(First);
        Second = wire.Int(Second);
        Third = wire.Int(Third);
        Fourth = wire.Int(Fourth);
    }
}
