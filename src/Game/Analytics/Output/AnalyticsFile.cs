/*
 * Collects entries in memory and appends them to a file in the background. Add serializes on the
 * caller's thread, queues the line and schedules a Flush unless one is waiting. Flush and Delete
 * take the same lock, so the file is touched by one thread at a time. AppendUntilFull moves a full
 * file aside and fills the next.
 */
using System.Collections.Concurrent;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace MorvaneWorld.Analytics;

/// <summary>
/// A file with one JSON object per line: time, name, parameters. Any thread may add lines; a pool thread writes them. A full file
/// becomes "name.old.jsonl" and replaces the previous one. Lines that cannot be written are dropped.
/// </summary>
public sealed class AnalyticsFile(string path, Clock clock, long maxBytes = 2 << 20)
{
    /// <summary>
    /// The relaxed encoder keeps non-ASCII text readable but still escapes line breaks, so an entry
    /// stays on one line. Named literals let NaN and infinity through, which would otherwise throw.
    /// </summary>
    private static readonly JsonSerializerOptions Format = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    private readonly ConcurrentQueue<string> lines = new();
    private readonly Lock writing = new();
    private readonly string olderPath = Path.ChangeExtension(path, ".old.jsonl");
    private int isScheduled;
    private bool isDetached;
    private bool hasFailed;

    public void Add(string name, IEnumerable<KeyValuePair<string, object?>> values)
    {
        var parameters = new Dictionary<string, object?>();
        // Of duplicate keys, the last value wins.
        foreach (var (key, value) in values)
            parameters[key] = value;
        lines.Enqueue(JsonSerializer.Serialize(new { time = clock.UtcNow.UtcDateTime, name, parameters }, Format));
        if (Interlocked.Exchange(ref isScheduled, 1) == 0)
            ThreadPool.QueueUserWorkItem(_ => Flush());
    }

    public void Add(string name, params (string Key, object? Value)[] values) =>
        Add(name, values.Select(pair => KeyValuePair.Create(pair.Key, pair.Value)));

    public void Flush()
    {
        lock (writing)
        {
            // Reset before the queue is read: a line added from now on schedules another Flush. If
            // this came after the loop, a line added in between could be left waiting.
            Volatile.Write(ref isScheduled, 0);
            TryOnDisk(() =>
            {
                while (!lines.IsEmpty)
                    AppendUntilFull();
            });
        }
    }

    public void Delete()
    {
        lock (writing)
        {
            lines.Clear();
            foreach (var file in new[] { path, olderPath }.Where(File.Exists))
                TryOnDisk(() => File.Delete(file));
        }
    }

    private void AppendUntilFull()
    {
        PrivateFolder.Create(Path.GetDirectoryName(path)!);
        if (!isDetached)
            PrivateFolder.Detach(path);
        isDetached = true;
        if (new FileInfo(path) is { Exists: true } file && file.Length >= maxBytes)
            File.Move(path, olderPath, overwrite: true);
        using var stream = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite);
        if (stream.Length > 0)
        {
            // After a crash the last line may lack its end; the next entry must start on a new line.
            stream.Seek(-1, SeekOrigin.End);
            // Reading the last byte also puts the position back at the end, where writing
            // continues.
            if (stream.ReadByte() != '\n')
                stream.WriteByte((byte)'\n');
        }

        // The limit is checked before each line, so the last one may exceed it. The next pass then
        // moves the file aside.
        while (stream.Position < maxBytes && lines.TryDequeue(out var line))
            stream.Write(Encoding.UTF8.GetBytes(line + '\n'));
    }

    private void TryOnDisk(Action work)
    {
        try
        {
            work();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Keeps the queue from growing while the disk refuses writes. Later lines are tried
            // again; hasFailed only silences repeated warnings.
            lines.Clear();
            if (!hasFailed)
                Log.Warning($"Analytics cannot write {Path.GetFileName(path)}: {exception.Message}");
            hasFailed = true;
        }
    }
}
