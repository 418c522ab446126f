using System.IO.Compression;
using System.Text;
using Fallowmere.Core;

namespace KRVBase;

/// <summary>Enciphered text assets: text -> zlib -> Base64 -> AES string (Base64), and back.</summary>
public static partial class KRVBaseUtilities
{
    static AesEncryption AssetCipher =>
        new(DecodeBase64String(GameConstants.ENCRYPT_SALT), DecodeBase64String(GameConstants.ENCRYPT_IV));

    public static byte[] DecodeBase64String(string text) => Convert.FromBase64String(text);

    /// <summary>The plain text of an enciphered asset. Raises when the asset is damaged or made with other keys.</summary>
    public static string DecryptVNScenes(string text)
    {
        string packed = AssetCipher.Decrypt(DecodeBase64String(text));
        using var unpacked = new ZLibStream(new MemoryStream(DecodeBase64String(packed)), CompressionMode.Decompress);
        using var reader = new StreamReader(unpacked, Encoding.UTF8);
        return reader.ReadToEnd();
    }

    /// <summary>What the content builder writes for <see cref="DecryptVNScenes"/> to read.</summary>
    public static string EncryptVNScenes(string text)
    {
        var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.SmallestSize, leaveOpen: true))
            zlib.Write(Encoding.UTF8.GetBytes(text));
        return AssetCipher.Encrypt(Convert.ToBase64String(packed.ToArray()));
    }
}
