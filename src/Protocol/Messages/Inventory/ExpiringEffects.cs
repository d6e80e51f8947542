/*
 * Carries effects as plain integers: one request adds an effect and gets a boolean back, the other
 * fetches a list of records. Describe serves both directions, because each wire call takes the
 * current value and returns the one to keep.
 */
namespace MorvaneWorld.Protocol;

// The legacy form of player modifiers, part of the protocol but no longer used.

public sealed class AddExpiringEffectRequest(int first = 0, int second = 0, int third = 0)
    : IntIntIntRequest(Method.AddExpiringEffect, first, second, third);

public sealed class AddExpiringEffectResponse(bool result = false) : BooleanResponse(Method.AddExpiringEffect, result);

public sealed class GetExpiringEffectsRequest() : MethodMessageRequestBase(Method.GetExpiringEffects);

/// <summary>Has no success flag.</summary>
public sealed class GetExpiringEffectsResponse() : MethodMessageResponseBase(Method.GetExpiringEffects)
{
    public IReadOnlyList<ExpiringEffect> ExpiringEffects { get; set; } = [];

    public override void Describe(Wire wire) => ExpiringEffects = wire.List(ExpiringEffects);
}

public sealed class ExpiringEffect : WireRecord
{
    public int EffectId { get; set; }
    public int StartingTimestamp { get; set; }
    public int EndingTimestamp { get; set; }

    public override void Describe(Wire wire)
    {
        // These calls fix the record's layout. Swapping two of them would raise no error, since
        // all three are ints, but would mix up the values.
        EffectId = wire.Int(EffectId);
        StartingTimestamp = wire.Int(StartingTimestamp);
        EndingTimestamp = wire.Int(EndingTimestamp);
    }
}
