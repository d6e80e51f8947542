using System.Security.Cryptography;
using System.Text;
using MorvaneWorld.Core;

namespace MorvaneWorld.Platform;

/// <summary>
/// Keeps downloaded files on this device, by a name that the caller chooses. They are forgotten after four weeks; losing one
/// is no harm, so failures are only logged.
/// </summary>
public sealed class CachingManager(DataFolder dataFolder)
{
    private const string Extension = ".kxt";
    private const string Unfinished = ".part";
    private const int MaxFileSize = 50_000_000;
    private static readonly TimeSpan ExpirationTime = TimeSpan.FromHours(672);
    private readonly string directory = dataFolder.File("cache");

    /// <summary>Makes the folder, and clears out what is old.</summary>
    public void Initialize()
    {
        try
        {
            Directory.CreateDirectory(directory);
            foreach (var file in Directory.EnumerateFiles(directory))
            {
                // What was being written when a game before this one ended never became a file.
                if (file.EndsWith(Unfinished, StringComparison.Ordinal) || file.EndsWith(Extension, StringComparison.Ordinal) && IsOld(file))
                    File.Delete(file);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cache of pictures cannot be cleared: {exception.Message}");
        }
    }

    /// <summary>Whether the file is there now. One that is too large is not kept.</summary>
    public bool AddFile(byte[] bytes, string fileName)
    {
        if (bytes.Length > MaxFileSize)
            return false;
        try
        {
            Directory.CreateDirectory(directory);
            // Written beside it first: a half written file must never be taken for the whole.
            var temporary = $"{PathOf(fileName)}.{Guid.NewGuid():n}{Unfinished}";
            File.WriteAllBytes(temporary, bytes);
            File.Move(temporary, PathOf(fileName), overwrite: true);
            MWLogger.Log(MWLoggerGroup.Cache, $"Keeps {fileName}, {bytes.Length} bytes");
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{fileName}\" cannot be cached: {exception.Message}");
            return false;
        }
    }

    public byte[]? GetFile(string fileName)
    {
        try
        {
            return HasFile(fileName) ? File.ReadAllBytes(PathOf(fileName)) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{fileName}\" cannot be read from the cache: {exception.Message}");
            return null;
        }
    }

    public void DeleteFile(string fileName)
    {
        try
        {
            File.Delete(PathOf(fileName));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{fileName}\" cannot be deleted from the cache: {exception.Message}");
        }
    }

    public bool HasFile(string fileName) => File.Exists(PathOf(fileName));

    /// <summary>A name that is safe as the name of a file, whatever the caller's name holds.</summary>
    public static string GetHashedNamed(string fileName) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(fileName)).AsSpan(0, 16));

    private static bool IsOld(string file) => DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > ExpirationTime;

    private string PathOf(string fileName) => Path.Combine(directory, GetHashedNamed(fileName) + Extension);
}
