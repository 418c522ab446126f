using System.Security.Cryptography;
using System.Text;

namespace Fallowmere.Core;

/// <summary>
/// The message and data cipher: Base64 of IV (16 bytes) | HMAC-SHA512 of the cipher text (64) | AES-CBC cipher text.
/// </summary>
public sealed class AesEncryption(byte[] p_Key, byte[] p_Key2)
{
    const int IvLength = 16, MacLength = 64;

    public byte[] Key { get; } = p_Key;
    public byte[] Key2 { get; } = p_Key2;

    public string Encrypt(string plainText)
    {
        using Aes aes = Aes.Create();
        aes.Key = Key;
        byte[] cipherText = aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), aes.IV);
        return Convert.ToBase64String([.. aes.IV, .. HMACSHA512.HashData(Key2, cipherText), .. cipherText]);
    }

    /// <summary>The plain text, or "ERROR" when the input is too short or has been altered.</summary>
    public string Decrypt(byte[] cipherText)
    {
        if (cipherText.Length < IvLength + MacLength) return "ERROR";
        ReadOnlySpan<byte> iv = cipherText.AsSpan(0, IvLength);
        ReadOnlySpan<byte> mac = cipherText.AsSpan(IvLength, MacLength);
        ReadOnlySpan<byte> text = cipherText.AsSpan(IvLength + MacLength);

        // Checked first, so that an altered text never reaches the padding check and tells nothing about it.
        if (!CryptographicOperations.FixedTimeEquals(HMACSHA512.HashData(Key2, text), mac)) return "ERROR";

        using Aes aes = Aes.Create();
        aes.Key = Key;
        using var reader = new StreamReader(new MemoryStream(aes.DecryptCbc(text, iv)), Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
