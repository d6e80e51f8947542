/*
 * Adds, reads and removes timed modifiers of the player. The responses hold a numeric result from
 * which Success is derived, and the value that means success differs between them. The response to
 * adding has its own layout, a counted row of ints, while reading uses the full modifier records.
 */
namespace MorvaneWorld.Protocol;

// Note that adding succeeds with a result of 1, reading and removing with 0.

/// <summary>Starts a modifier in a quest.</summary>
public sealed class AddPlayerModifierRequest(int effectId = 0, int duration = 0) : IntIntRequest(Method.AddPlayerModifier, effectId, duration);

public sealed class AddPlayerModifierResponse() : MethodMessageResponseBase(Method.AddPlayerModifier)
{
    /// <summary>Number of ints: the result and three fields of the modifier.</summary>
    private const int Numbers = 4;

    public int Result { get; set; }
    /// <summary>
    /// Result stays 0 in a new response, which already counts as failed here because success is 1.
    /// </summary>
    public ExpiringPlayerModifier Modifier { get; set; } = StartedByStory(0, 0, 0);

    public bool Success => Result == 1;

    /// <summary>
    /// Fills in the two item fields that the add response does not transfer. Describe rebuilds the
    /// modifier through this method, so other item values set on Modifier are lost.
    /// </summary>
    public static ExpiringPlayerModifier StartedByStory(int id, int start, int expire) => new()
    {
        Id = id,
        StartTimestamp = start,
        ExpireTimestamp = expire,
        UsedItemTypeId = ItemTypeIds.Potions,
        UsedItemId = -1,
    };

    public override void Describe(Wire wire)
    {
        var count = wire.Count(Numbers, ByteBuffer.INT_SIZE);
        // Checked before any number is read: a count of 3 throws, while a larger one is accepted.
        if (count < Numbers)
            throw new ProtocolException($"Invalid modifier with {count} numbers");
        Result = wire.Int(Result);
        Modifier = StartedByStory(
            wire.Int(Modifier.Id, "Id"),
            wire.Int(Modifier.StartTimestamp, "StartTimestamp"),
            wire.Int(Modifier.ExpireTimestamp, "ExpireTimestamp"));
        // Skips extra numbers so that the whole row is consumed. With a count of 6 it runs for 4
        // and 5 and discards two ints; with 4 it does not run.
        for (var unknown = Numbers; unknown < count; unknown++)
            wire.Int(0);
    }
}

public sealed class GetPlayerModifiersRequest() : MethodMessageRequestBase(Method.GetPlayerModifiers);

/// <summary>All active modifiers.</summary>
public sealed class GetPlayerModifiersResponse() : MethodMessageResponseBase(Method.GetPlayerModifiers)
{
    /// <summary>
    /// Starts at 1 because 0 means success, and a new response must count as failed.
    /// </summary>
    public int Result { get; set; } = 1;
    public IReadOnlyList<ExpiringPlayerModifier> Modifiers { get; set; } = [];

    public bool Success => Result == 0;

    public override void Describe(Wire wire)
    {
        Result = wire.Int(Result);
        Modifiers = wire.List(Modifiers);
    }
}

/// <summary>Ends a modifier in a quest.</summary>
public sealed class RemovePlayerModifierRequest(int effectId = 0) : IntRequest(Method.RemovePlayerModifier, effectId);

public sealed class RemovePlayerModifierResponse() : MethodMessageResponseBase(Method.RemovePlayerModifier)
{
    public int Result { get; set; } = 1;
    public int ModifierId { get; set; }

    public bool Success => Result == 0;

    public override void Describe(Wire wire)
    {
        Result = wire.Int(Result);
        ModifierId = wire.Int(ModifierId);
    }
}
