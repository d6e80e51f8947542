/*
 * Signs a player in by asking for a mail address and exchanging it, together with the device id,
 * for an account id. SignIn repeats question and request until the server returns an account or
 * the attempt is cancelled. Each failure becomes a translated message that the box receives with
 * the next question.
 */
using System.Net;
using System.Net.Http.Json;

namespace MorvaneWorld.Account;

/// <summary>Accounts by e-mail address, issued by the game server.</summary>
/// <param name="address">The service that returns an account's secret id for an e-mail address and a device.</param>
public sealed class MailAccountService(Uri address, AccountBox box, DeviceId device) : IAccountService, IDisposable
{
    private readonly HttpClient http = DirectConnection.NewHttpClient(TimeSpan.FromSeconds(10));

    private sealed record Question(string Email, string DeviceId);

    private sealed record Answer(string? AccountId);

    public async Task<AuthenticationData> SignIn(CancellationToken cancellation)
    {
        try
        {
            // The loop has no end condition: it is left only by the return or by an exception.
            for (var problem = ""; ;)
            {
                // Null from the box counts as cancelling and ends the whole attempt, not just this
                // round.
                if (await box.Ask(problem, cancellation) is not { } mail)
                    throw new OperationCanceledException();
                try
                {
                    using var response = await http.PostAsJsonAsync(address, new Question(mail.Trim(), device.Value), cancellation);
                    if (response.IsSuccessStatusCode
                        && await response.Content.ReadFromJsonAsync<Answer>(cancellation) is { AccountId: { } account })
                        return new AuthenticationData(account, mail.Trim());
                    // A success status without an account id also gets here and falls to the last
                    // case.
                    problem = Texts.Translate(response.StatusCode switch
                    {
                        HttpStatusCode.BadRequest => "UI/SIGN_IN/NO_ADDRESS",
                        HttpStatusCode.Forbidden => "UI/SIGN_IN/REFUSED",
                        HttpStatusCode.TooManyRequests => $"UI/POPUP/MAINTENANCE/MESSAGES/{MaintenanceMessage.Full}",
                        _ => "UI/SIGN_IN/NO_ANSWER",
                    });
                }
                catch (Exception exception) when (exception is HttpRequestException or TaskCanceledException
                    && !cancellation.IsCancellationRequested)
                {
                    // A timeout of the HTTP client arrives as TaskCanceledException while the
                    // caller's token is not cancelled, so it leads to another round. A real
                    // cancellation passes the filter and leaves SignIn.
                    Log.Warning($"The account service does not answer: {exception.Message}");
                    problem = Texts.Translate("UI/SIGN_IN/NO_ANSWER");
                }
            }
        }
        finally
        {
            // Placed outside the loop, so the box stays open between rounds.
            box.Close();
        }
    }

    public void Dispose() => http.Dispose();
}
