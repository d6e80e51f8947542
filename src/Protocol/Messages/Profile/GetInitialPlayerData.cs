namespace MorvaneWorld.Protocol;

/// <summary>Requests the complete state of the player, once per start.</summary>
public sealed class GetInitialPlayerDataRequest() : MethodMessageRequestBase(Method.GetInitialPlayerData);

/// <summary>
/// A sequence of sections, each consisting of a method id and the body that a direct response of that method would have. Sections have no
/// length, so reading stops at an unknown id.
/// </summary>
public sealed class GetInitialPlayerDataResponse() : MethodMessageResponseBase(Method.GetInitialPlayerData)
{
    private static readonly (int First, int Last)[] SectionIds =
    [
        (3, 11), (18, 30), (38, 39), (41, 44), (46, 53), (55, 66), (68, 72), (74, 86), (89, 108), (110, 114),
        (117, 117), (122, 122), (127, 129), (131, 131),
    ];

    private readonly Dictionary<Method, IMethodMessageResponse> responses = [];
    private string? fault;

    public IReadOnlyDictionary<Method, IMethodMessageResponse> Responses => responses;

    /// <summary>Why reading stopped early; null if everything was read. Earlier sections are kept.</summary>
    public string? Fault => fault;

    public static bool IsSection(int methodId) => SectionIds.Any(ids => methodId >= ids.First && methodId <= ids.Last);

    public GetInitialPlayerDataResponse Add(MethodMessageResponseBase section)
    {
        if (!IsSection((int)section.GetMethodId()))
            throw new ArgumentException($"{section.GetMethodId()} is not allowed in the batch");
        responses[section.GetMethodId()] = section;
        return this;
    }

    public override void Describe(Wire wire)
    {
        var count = wire.Count(responses.Count, ByteBuffer.INT_SIZE);
        if (wire.IsReading)
        {
            Read(wire, count);
            return;
        }

        foreach (var (method, section) in responses)
        {
            wire.Int((int)method, "Method");
            ((MethodMessageResponseBase)section).Describe(wire);
        }
    }

    private void Read(Wire wire, int count)
    {
        responses.Clear();
        while (count-- > 0)
        {
            var method = (Method)wire.Int(0);
            if (!IsSection((int)method) || MethodCatalogue.Find(method) is not { HasResponse: true } entry)
            {
                fault = $"NonFatalError: GetInitialDataResponse: no handler for method {method}";
                return;
            }

            var section = entry.NewFailure();
            section.Describe(wire);
            responses[method] = section;
        }
    }
}
