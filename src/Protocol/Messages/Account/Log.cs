using System.Text.Json;

namespace MorvaneWorld.Protocol;

/// <summary>An entry for the server's log as JSON. The server reads it unchanged.</summary>
public class LogRequest(string json = "") : MethodMessageRequestBase(Method.Log)
{
    public string Json { get; private set; } = json;

    public override void Describe(Wire wire) => Json = wire.String(Json);
}

public sealed class LogRequest<T>(T data) : LogRequest(JsonSerializer.Serialize(data))
{
    public T Data { get; } = data;
}

public sealed class LogResponse() : MethodMessageResponseBase(Method.Log)
{
    public bool Success { get; set; }

    public override void Describe(Wire wire) => Success = wire.Bool(Success);
}
