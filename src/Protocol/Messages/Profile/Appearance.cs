/*
 * Lets the player change head, gender and name, with one request and one response for each. Both
 * sides of a pair carry the same Method value. The gender is sent as a single byte but comes back
 * as an int, because its response is an IntResponse.
 */
namespace MorvaneWorld.Protocol;

public sealed class SetCustomizationHeadRequest(int headId = 0) : IntRequest(Method.SetCustomizationHead, headId);

/// <summary><see cref="IntResponse.Param"/> is the current head.</summary>
public sealed class SetCustomizationHeadResponse(bool result = false, int headId = 0) : IntResponse(Method.SetCustomizationHead, result, headId);

public sealed class SetGenderRequest(byte gender = 0) : ByteRequest(Method.SetGender, gender);

public sealed class SetGenderResponse(bool result = false, int gender = 0) : IntResponse(Method.SetGender, result, gender);

public sealed class SetNameRequest(string name = "") : MethodMessageRequestBase(Method.SetName)
{
    public string Name { get; private set; } = name;

    public override void Describe(Wire wire) => Name = wire.String(Name);
}

public sealed class SetNameResponse(bool result = false, int param = 0) : IntResponse(Method.SetName, result, param);
