using System.Text;

namespace Fallowmere.Core;

/// <summary>A stream cipher: the same step enciphers and deciphers. Long broken: nothing of the game is kept by it.</summary>
/// <param name="drop">How many of the first bytes of the stream are thrown away, as they tell most about the key.</param>
public sealed class RC4(byte[] key, int drop = RC4.DefaultDrop)
{
    public const int DefaultDrop = 768;

    readonly Stream start = Init(key, drop);

    public RC4(string key, int drop = DefaultDrop) : this(key, Encoding.ASCII, drop) { }
    public RC4(string key, Encoding encoding, int drop = DefaultDrop) : this(encoding.GetBytes(key), drop) { }

    /// <summary>Every call begins at the same place of the stream.</summary>
    public byte[] Crypt(byte[] input)
    {
        var stream = start with { S = [.. start.S] };
        return Array.ConvertAll(input, value => (byte)(value ^ stream.Next()));
    }

    public byte[] Encrypt(string text, Encoding? encoding = null) => Crypt((encoding ?? Encoding.ASCII).GetBytes(text));
    public string DecryptString(byte[] input, Encoding? encoding = null) => (encoding ?? Encoding.ASCII).GetString(Crypt(input));

    static Stream Init(byte[] key, int drop)
    {
        byte[] s = [.. Enumerable.Range(0, 256).Select(value => (byte)value)];
        byte j = 0;
        for (int i = 0; i < s.Length; i++)
        {
            j += (byte)(s[i] + key[i % key.Length]);
            (s[i], s[j]) = (s[j], s[i]);
        }
        var stream = new Stream(s);
        for (int i = 0; i < drop; i++) stream.Next();
        return stream;
    }

    sealed record Stream(byte[] S)
    {
        byte i, j;

        public byte Next()
        {
            j += S[++i];
            (S[i], S[j]) = (S[j], S[i]);
            return S[(byte)(S[i] + S[j])];
        }
    }
}
