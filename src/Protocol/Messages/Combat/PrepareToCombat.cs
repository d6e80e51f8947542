/*
 * Holds the calls made before and during a fight: choosing bombs, using an oil with potions, and
 * throwing a bomb. Lists of ids are described here, while single values and plain results are left
 * to the shared base messages.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Starts a fight with the selected bombs.</summary>
public sealed class PrepareToCombatRequest(IReadOnlyList<int>? bombs = null) : MethodMessageRequestBase(Method.PrepareToCombat)
{
    /// <summary>
    /// A null argument becomes an empty list, so a request without bombs is still written as a
    /// list.
    /// </summary>
    public IReadOnlyList<int> Bombs { get; private set; } = bombs ?? [];

    public override void Describe(Wire wire) => Bombs = wire.List(Bombs);
}

public sealed class PrepareToCombatResponse(bool success = false) : BooleanResponse(Method.PrepareToCombat, success)
{
    public bool Success => Result;
}

/// <summary>Uses an oil and potions before a fight.</summary>
public sealed class UseOilPotionsRequest(IReadOnlyList<int>? potions = null, int oil = UseOilPotionsRequest.NoOil)
    : MethodMessageRequestBase(Method.UseOilPotions)
{
    /// <summary>
    /// A request built without an oil carries this value in Oil, since the field is written in
    /// every case.
    /// </summary>
    public const int NoOil = -1;

    public int Oil { get; private set; } = oil;
    public IReadOnlyList<int> Potions { get; private set; } = potions ?? [];

    /// <summary>
    /// The oil goes first on the wire, although the constructor takes the potions first.
    /// </summary>
    public override void Describe(Wire wire)
    {
        Oil = wire.Int(Oil);
        Potions = wire.List(Potions);
    }
}

public sealed class UseOilPotionsResponse(bool result = false) : BooleanResponse(Method.UseOilPotions, result);

/// <summary>A bomb was thrown.</summary>
public sealed class ThrowBombRequest(int bombId = 0) : IntRequest(Method.ThrowBomb, bombId);

public sealed class ThrowBombResponse(bool result = false, int param = 0) : IntResponse(Method.ThrowBomb, result, param);
