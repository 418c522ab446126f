/*
 * Turns text into a self-contained Base64 string and back. Encrypt draws a new salt and IV for
 * each call and stores both beside the cipher text, so Decrypt needs only the string and the same
 * SecurityKey. Both get their cipher from CipherFor, and Pad and Unpad must stay exact mirrors.
 * Failures differ by direction: Encrypt throws an EncryptionException, Decrypt returns a marker
 * text.
 */
using System.Security.Cryptography;
using System.Text;

namespace Fallowmere.Core;

/// <summary>
/// The save cipher: Base64 of salt (1 byte) | TripleDES-CFB8 cipher text | IV (8) | IV length (1).
/// The layout is fixed, as saves of earlier versions must stay readable.
/// </summary>
public static class EncryptionExtensions
{
    const int Block = 8;

    static string SecurityKey => BuildKeys.Current.SecurityKey;

    public static string Encrypt(string toEncrypt)
    {
        try
        {
            byte[] plain = Encoding.UTF8.GetBytes(toEncrypt);
            // Empty text is refused here, but the catch below wraps that too: callers see
            // EncryptionFailure, with InvalidInputValues only in the inner exception.
            ValidateInput(toEncrypt);
            ValidateInput(SecurityKey);

            // The upper bound is exclusive, so the salt is 1 to 255 and fits its single byte.
            byte salt = (byte)RandomNumberGenerator.GetInt32(1, 256);
            byte[] iv = RandomNumberGenerator.GetBytes(Block);
            using TripleDES cipher = CipherFor(salt);
            // Five bytes of text are padded to 8, which gives 1 + 8 + 8 + 1 = 18 bytes before
            // Base64.
            return Convert.ToBase64String([salt, .. cipher.EncryptCfb(Pad(plain), iv, PaddingMode.None), .. iv, Block]);
        }
        catch (Exception error)
        {
            throw new EncryptionException(EncryptionException.Code.EncryptionFailure, error);
        }
    }

    /// <summary>The plain text, or "-1" when the text cannot be deciphered.</summary>
    public static string Decrypt(string cipherString)
    {
        try
        {
            byte[] bytes = Convert.FromBase64String(cipherString);
            ValidateInput(cipherString);
            ValidateInput(SecurityKey);

            // Read from the end, as the text length varies: of 18 bytes the last says 8, the IV
            // starts at 9 and the text is the 8 bytes from 1.
            int ivLength = bytes[^1];
            ReadOnlySpan<byte> iv = bytes.AsSpan(bytes.Length - 1 - ivLength, ivLength);
            ReadOnlySpan<byte> text = bytes.AsSpan(1, bytes.Length - ivLength - 2);
            using TripleDES cipher = CipherFor(bytes[0]);
            return Encoding.UTF8.GetString(Unpad(cipher.DecryptCfb(text, iv, PaddingMode.None)));
        }
        catch (Exception)
        {
            return "-1";
        }
    }

    /// <summary>
    /// Never returns false: it gives true or throws.
    /// </summary>
    public static bool ValidateInput(string? text) =>
        string.IsNullOrEmpty(text) ? throw new EncryptionException(EncryptionException.Code.InvalidInputValues) : true;

    static TripleDES CipherFor(byte salt)
    {
        // The salt goes into the hash, so each salt value yields another cipher key from the same
        // SecurityKey.
        byte[] digest = SHA1.HashData([.. Encoding.UTF8.GetBytes(SecurityKey), salt]);
        var cipher = TripleDES.Create();
        cipher.Key = [.. digest[..16], .. digest[..8]];   // two-key form: the first key is used again as the third
        return cipher;
    }

    // .NET pads 8-bit feedback to single bytes; the format pads to the whole block.
    static byte[] Pad(byte[] plain)
    {
        // Always 1 to 8: 5 bytes get three bytes of value 3, and 8 bytes get a whole block of 8s,
        // so Unpad always finds a count.
        int count = Block - plain.Length % Block;
        byte[] padded = new byte[plain.Length + count];
        plain.CopyTo(padded, 0);
        padded.AsSpan(plain.Length).Fill((byte)count);
        return padded;
    }

    static ReadOnlySpan<byte> Unpad(byte[] padded)
    {
        // Empty input throws here, which Decrypt turns into "-1".
        int count = padded[^1];
        if (padded.Length % Block != 0 || count is 0 or > Block || padded.AsSpan(padded.Length - count).ContainsAnyExcept((byte)count))
            throw new CryptographicException("Bad padding");
        return padded.AsSpan(0, padded.Length - count);
    }
}

public sealed class EncryptionException : ApplicationException
{
    public enum Code { UnidentifiedException, EncryptionFailure, DecryptionFailure, InvalidInputValues }

    public EncryptionException(Code code, Exception? inner = null) : base(pi_GetErrorMessage(code), inner) { }

    static string pi_GetErrorMessage(Code code) => code switch
    {
        Code.EncryptionFailure => "Unable to encrypt string against specified security key.",
        Code.DecryptionFailure => "Unable to decrypt string against specified security key.",
        Code.InvalidInputValues => "Input string or security key for MD5 cryptography is invalid.",
        _ => "An unidentified error has occurred.",
    };
}
