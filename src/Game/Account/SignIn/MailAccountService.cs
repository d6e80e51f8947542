using System.Net.Http.Json;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Account;

/// <summary>Accounts by e-mail address. The server that the game plays on hands them out.</summary>
/// <param name="address">Takes the address and the device, and answers with the account's secret id.</param>
public sealed class MailAccountService(Uri address, AccountBox box, DeviceId device) : IAccountService, IDisposable
{
    private readonly HttpClient http = new() { Timeout = TimeSpan.FromSeconds(10) };

    private sealed record Question(string Email, string DeviceId);

    private sealed record Answer(string? AccountId);

    public async Task<AuthenticationData> SignIn(CancellationToken cancellation)
    {
        try
        {
            for (var problem = ""; ;)
            {
                if (await box.Ask(problem, cancellation) is not { } mail)
                    throw new OperationCanceledException();
                try
                {
                    if (await Ask(mail.Trim(), cancellation) is { } account)
                        return new AuthenticationData(account, mail.Trim());
                    problem = Texts.Translate("UI/SIGN_IN/REFUSED");
                }
                catch (Exception exception) when (exception is HttpRequestException or TaskCanceledException && !cancellation.IsCancellationRequested)
                {
                    Log.Warning($"The account service does not answer: {exception.Message}");
                    problem = Texts.Translate("UI/SIGN_IN/NO_ANSWER");
                }
            }
        }
        finally
        {
            box.Close();
        }
    }

    public void Dispose() => http.Dispose();

    private async Task<string?> Ask(string mail, CancellationToken cancellation)
    {
        using var response = await http.PostAsJsonAsync(address, new Question(mail, device.Value), cancellation);
        return response.IsSuccessStatusCode
            ? (await response.Content.ReadFromJsonAsync<Answer>(cancellation))?.AccountId
            : null;
    }
}
