using System.Text;

namespace Fallowmere.Runtime;

/// <summary>A file of any kind, read as it stands.</summary>
public sealed class TextAsset(string name, byte[] bytes)
{
    string? text;

    public string Name => name;
    public byte[] Bytes => bytes;
    public string Text => text ??= new StreamReader(new MemoryStream(bytes), Encoding.UTF8).ReadToEnd();
}
