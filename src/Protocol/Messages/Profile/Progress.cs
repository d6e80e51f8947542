/*
 * Marks the tutorial as finished and adds soft currency or experience. Except for the tutorial
 * request, which has no body, the messages take their layout from IntRequest and IntResponse: one
 * number, preceded in a response by the success flag.
 */
namespace MorvaneWorld.Protocol;

public sealed class SetTutorialFinishedRequest() : MethodMessageRequestBase(Method.SetTutorialFinished);

public sealed class SetTutorialFinishedResponse(bool result = false, int param = 0) : IntResponse(Method.SetTutorialFinished, result, param);

/// <summary>Adds soft currency.</summary>
public sealed class AddGoldRequest(int amount = 0) : IntRequest(Method.AddGold, amount);

/// <summary><see cref="IntResponse.Param"/> is the new total of soft currency.</summary>
public sealed class AddGoldResponse(bool result = false, int total = 0) : IntResponse(Method.AddGold, result, total);

public sealed class AddExpRequest(int exp = 0) : IntRequest(Method.AddExp, exp);

public sealed class AddExpResponse(bool result = false, int currentExp = 0) : IntResponse(Method.AddExp, result, currentExp)
{
    /// <summary>
    /// Another name for the inherited number, so it adds nothing to the wire.
    /// </summary>
    public int CurrentExp => Param;
}
