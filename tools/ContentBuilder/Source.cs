using System.Security.Cryptography;
using System.Text;
using Fallowmere.Core;

namespace Fallowmere.ContentBuilder;

/// <summary>A file that somebody wrote, or something made of such files, with a digest that changes when it does.</summary>
/// <param name="Name">Below the content folder, or below the bundle it goes to; always with "/".</param>
public sealed record Source(string Name, string Digest, Func<byte[]> Read)
{
    /// <summary>The file below the content folder that a mistake is reported for.</summary>
    public string Origin { get; init; } = Name;

    public static Source OfFile(string root, string file)
    {
        using var stream = File.OpenRead(file);
        return new(Path.GetRelativePath(root, file).Replace('\\', '/'), Convert.ToHexString(SHA256.HashData(stream)), () => File.ReadAllBytes(file));
    }

    public static Source OfText(string name, string text) => new(name, DigestOf(text), () => Encoding.UTF8.GetBytes(text));

    public static string DigestOf(params IEnumerable<string> parts) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', parts))));

    public string Folder => Path.GetDirectoryName(Name)!.Replace('\\', '/');   // never a root
    public string BareName => Path.GetFileNameWithoutExtension(Name);
    public string Suffix => Path.GetExtension(Name).ToLowerInvariant();

    /// <summary>Of a table, with the line on which each begins. The suffix tells what stands between its columns.</summary>
    public IEnumerable<(int Line, string[] Cells)> Rows => Separator == ',' ? CsvReader.Read(Text) : Text.Split('\n').Select((line, i) => (i + 1, line.TrimEnd('\r').Split(Separator)));
    public char Separator => Suffix switch { ".tsv" => '\t', ".txt" => '#', _ => ',' };

    public string Text => new StreamReader(new MemoryStream(Read()), Encoding.UTF8).ReadToEnd();
}
