/*
 * Binds both halves of account deletion to Method.DeleteAccount, with a plain boolean as the
 * answer.
 */
namespace MorvaneWorld.Protocol;

public sealed class AccountDeleteRequest() : MethodMessageRequestBase(Method.DeleteAccount);

public sealed class AccountDeleteResponse(bool result = false) : BooleanResponse(Method.DeleteAccount, result);
