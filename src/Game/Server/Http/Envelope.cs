using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Fallowmere.Core;

namespace Fallowmere.Server;

/// <summary>The key of a cipher and that of its seal, both as Base64. Never to be logged.</summary>
public sealed record KeyPair(string Key, string Seal)
{
    /// <summary>Every client has this one; a player gets one of his own at registration.</summary>
    public static KeyPair Login => new(GameConstants.ENCRYPT_SALT, GameConstants.ENCRYPT_IV);

    /// <summary>Null when one is missing or damaged.</summary>
    public static KeyPair? Find(string? key, string? seal) => Length(key) == 32 && Length(seal) > 0 ? new(key!, seal!) : null;

    static int Length(string? key) => Convert.TryFromBase64String(key ?? "", new byte[64], out int length) ? length : 0;

    public AesEncryption Cipher => new(Convert.FromBase64String(Key), Convert.FromBase64String(Seal));

    public override string ToString() => nameof(KeyPair);   // a record would print its fields
}

/// <summary>How messages travel between the game and its server. Both ends use this code.</summary>
public static class Envelope
{
    public const string ChecksumHeader = "GB_CHECKSUM", ChecksumParameter = "KRV_CHECKSUM", PlayerParameter = "KRV_PLAYER";

    /// <summary>What the server has to say to somebody whose account it had to begin anew.</summary>
    public const string Renewed = "Account renewed";

    const string Content = "GB_ZIP_DATA";

    /// <summary>Far more than any message has, far less than would hurt.</summary>
    public const int MostBytes = 4 << 20;

    /// <returns>The body to send, and the checksum for the address.</returns>
    public static (byte[] Body, string Checksum) Seal(byte[] text, KeyPair keys, string salt)
    {
        string wrapper = Json.Write(new Dictionary<string, object?> { [Content] = Convert.ToBase64String(Compress(text)) });
        return (Encoding.UTF8.GetBytes(keys.Cipher.Encrypt(wrapper)), Checksum(Encoding.UTF8.GetBytes(wrapper), salt));
    }

    /// <summary>Null when it was not sealed with these keys, or has been changed.</summary>
    public static string? Open(byte[] body, string checksum, KeyPair keys, string salt)
    {
        try
        {
            string wrapper = keys.Cipher.Decrypt(Convert.FromBase64String(Encoding.UTF8.GetString(body)));
            if (Checksum(Encoding.UTF8.GetBytes(wrapper), salt) != checksum) return null;
            return Json.Read(wrapper).GetValueOrDefault(Content) is string content ? Inflate(Convert.FromBase64String(content)) : null;
        }
        catch (Exception error) when (error is FormatException or JsonException or InvalidDataException or CryptographicException)
        {
            return null;
        }
    }

    public static byte[] Compress(byte[] text)
    {
        var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Fastest)) zlib.Write(text);
        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">It is no zlib stream, or a bomb.</exception>
    public static string Inflate(byte[] packed)
    {
        using var zlib = new ZLibStream(new MemoryStream(packed), CompressionMode.Decompress);
        byte[] buffer = new byte[1 << 14];
        var text = new MemoryStream();
        while (zlib.Read(buffer) is > 0 and var count)
        {
            text.Write(buffer, 0, count);
            if (text.Length > MostBytes) throw new InvalidDataException("The message is too long");
        }
        return Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length);
    }

    /// <summary>In lower case, and compared so.</summary>
    public static string Checksum(byte[] data, string salt) =>
        Convert.ToHexStringLower(SHA1.HashData(Encoding.ASCII.GetBytes(Convert.ToHexStringLower(SHA1.HashData(data)) + salt)));
}
