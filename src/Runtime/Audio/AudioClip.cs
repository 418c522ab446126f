using System.Buffers.Binary;
using NVorbis;

namespace Fallowmere.Runtime;

public enum ClipState { Loaded, Failed }

/// <summary>
/// A sound in an .ogg file. Its length is known at once; the sound itself is decoded while it plays, off the frame's path. A
/// broken file is reported and stays silent.
/// </summary>
public sealed class AudioClip
{
    /// <summary>Shorter ones are decoded once and kept: they are effects, which come again and again.</summary>
    const float KeptSeconds = 5;

    const int LargestPage = 65307;
    const float LoudnessStep = .05f;

    readonly Func<Stream> open;
    float[]? samples;
    Task<float[]>? loudness;

    static AudioClip() => ValueReader.Register(Resources.Find<AudioClip>);

    AudioClip(string name, string place, Func<Stream> open)
    {
        Name = name;
        Place = place;
        this.open = open;
        try
        {
            using var file = open();
            ReadLength(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Fail(error);
        }
    }

    /// <summary>From a file on disk.</summary>
    public AudioClip(string path) : this(Path.GetFileNameWithoutExtension(path), path, () => File.OpenRead(path)) { }

    internal AudioClip(AssetSource source) : this(source.Name, source.Place, source.Open) { }

    public string Name { get; set; }
    public ClipState State { get; private set; }

    /// <summary>In seconds.</summary>
    public float Length { get; private set; }

    /// <summary>From 0 to 1, the loudest moment of the clip. A worker finds it out at the first question; null until then.</summary>
    public float? LoudnessAt(float second)
    {
        if (State == ClipState.Failed) return null;
        loudness ??= Task.Run(ReadLoudness);
        return loudness.IsCompletedSuccessfully ? loudness.Result.ElementAtOrDefault((int)(second / LoudnessStep)) : null;
    }

    float[] ReadLoudness()
    {
        using var reader = Read();
        var step = new float[(int)(SampleRate * LoudnessStep) * Channels];
        List<float> found = [];
        for (int count; (count = reader.ReadSamples(step, 0, step.Length)) > 0;)
        {
            float sum = 0;
            foreach (float sample in step.AsSpan(0, count)) sum += sample * sample;
            found.Add(MathF.Sqrt(sum / count));
        }
        float most = Math.Max(found.DefaultIfEmpty().Max(), float.Epsilon);
        return [.. found.Select(level => level / most)];
    }

    internal string Place { get; }
    internal int Channels { get; private set; }
    internal int SampleRate { get; private set; }

    internal void Fail(Exception error)
    {
        State = ClipState.Failed;
        RuntimeConsole.Error($"Broken sound {Place}: {error.Message}");
    }

    /// <summary>All samples of a short sound, or null for one that is read while it plays. Called by the feeding thread alone.</summary>
    internal float[]? Samples()
    {
        if (samples is not null || Length > KeptSeconds) return samples;
        using var reader = Read();
        var all = new float[(int)(reader.TotalSamples * Channels)];
        int count = 0;
        while (count < all.Length && reader.ReadSamples(all, count, all.Length - count) is > 0 and var step) count += step;
        return samples = all;
    }

    internal VorbisReader Read() => new(open(), closeOnDispose: true);

    /// <summary>Format from the first page, length from the last: without decoding anything.</summary>
    void ReadLength(Stream file)
    {
        Span<byte> head = stackalloc byte[64];
        if (file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) < head.Length || !head.StartsWith("OggS"u8))
            throw new InvalidDataException("it is no .ogg file");
        int start = 27 + head[26];   // after the page's table of segments
        if (start > 40 || !head[start..].StartsWith("\u0001vorbis"u8)) throw new InvalidDataException("it holds no Vorbis sound");
        Channels = head[start + 11];
        SampleRate = BinaryPrimitives.ReadInt32LittleEndian(head[(start + 12)..]);
        if (Channels is 0 or > 8 || SampleRate is < 1000 or > 400_000) throw new InvalidDataException("its format makes no sense");

        var tail = new byte[Math.Min(file.Length, LargestPage + 64)];
        file.Seek(-tail.Length, SeekOrigin.End);
        file.ReadExactly(tail);
        int page = tail.AsSpan().LastIndexOf("OggS"u8);
        long count = page < 0 || page + 14 > tail.Length ? 0 : BinaryPrimitives.ReadInt64LittleEndian(tail.AsSpan(page + 6));
        if (count <= 0) throw new InvalidDataException("its end is missing");
        Length = (float)((double)count / SampleRate);
    }
}
