using System.Text;

namespace Fallowmere.Core;

/// <summary>RC4 that drops the first bytes of its key stream. Every call starts from the same state.</summary>
public sealed class RC4
{
    const int DefaultDrop = 768;

    readonly byte[] S = new byte[256];
    uint BaseI, BaseJ;

    public RC4(byte[] key, int drop = DefaultDrop) => Init(key, drop);
    public RC4(string key, int drop = DefaultDrop) : this(key, Encoding.ASCII, drop) { }
    public RC4(string key, Encoding encoding, int drop = DefaultDrop) : this(encoding.GetBytes(key), drop) { }

    public byte[] Encrypt(byte[] data) => Crypt(data);
    public byte[] Encrypt(string text, Encoding? encoding = null) => Crypt((encoding ?? Encoding.ASCII).GetBytes(text));
    public byte[] Decrypt(byte[] data) => Crypt(data);
    public string DecryptString(byte[] data, Encoding? encoding = null) => (encoding ?? Encoding.ASCII).GetString(Crypt(data));

    public byte[] Crypt(byte[] data)
    {
        byte[] state = [.. S];
        uint i = BaseI, j = BaseJ;
        byte[] result = new byte[data.Length];
        for (int k = 0; k < data.Length; k++) result[k] = (byte)(data[k] ^ rc4_output(state, ref i, ref j));
        return result;
    }

    void Init(byte[] key, int drop)
    {
        if (key.Length == 0) throw new IndexOutOfRangeException("An RC4 key cannot be empty");
        for (int i = 0; i < 256; i++) S[i] = (byte)i;
        for (int i = 0, j = 0; i < 256; i++)
        {
            j = (j + S[i] + key[i % key.Length]) % 256;
            swap(S, i, j);
        }
        for (int n = 0; n < drop; n++) rc4_output(S, ref BaseI, ref BaseJ);
    }

    static byte rc4_output(byte[] state, ref uint i, ref uint j)
    {
        i = (i + 1) % 256;
        j = (j + state[i]) % 256;
        swap(state, (int)i, (int)j);
        return state[(state[i] + state[j]) % 256];
    }

    static void swap(byte[] state, int a, int b) => (state[a], state[b]) = (state[b], state[a]);
}
