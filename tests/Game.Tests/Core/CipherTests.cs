/*
 * Checks the ciphers of the game: the one for saves, the RC4 stream cipher, AES with a check
 * against changes, and the one for text assets. Each is taken there and back, then given damaged
 * input. They fail in different ways, which callers rely on: saves give "-1", AES gives "ERROR",
 * and text assets throw. The keys are set by TestKeys before the tests run.
 */
using System.Runtime.CompilerServices;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

public class CipherTests
{
    /// <summary>
    /// The text is padded to blocks of 8 bytes and 10 more are added: 7 bytes give 8 + 10 = 18, 8
    /// give 16 + 10 = 26, and the 20 UTF-8 bytes of the last give 24 + 10 = 34.
    /// </summary>
    [Theory]
    [InlineData("squires", 18)]
    [InlineData("heroines", 26)]   // a whole block of padding follows
    [InlineData("größer 城堡 🏰", 34)]
    public void Save_cipher_has_its_fixed_layout_and_comes_back(string text, int length)
    {
        string enciphered = EncryptionExtensions.Encrypt(text);
        byte[] bytes = Convert.FromBase64String(enciphered);
        Assert.Equal(length, bytes.Length);
        Assert.Equal(8, bytes[^1]);
        Assert.NotEqual(0, bytes[0]);
        // The same text enciphers differently each time, so enciphered texts cannot be compared to
        // see whether their contents are equal.
        Assert.NotEqual(enciphered, EncryptionExtensions.Encrypt(text));
        Assert.Equal(text, EncryptionExtensions.Decrypt(enciphered));
    }

    [Fact]
    public void Stream_cipher_drops_its_beginning_and_starts_anew_each_time()
    {
        var plain = new RC4("Key", drop: 0);
        Assert.Equal("BBF316E8D940AF0AD3", Convert.ToHexString(plain.Encrypt("Plaintext")));
        Assert.Equal("Plaintext", plain.DecryptString(plain.Encrypt("Plaintext")));
        // Enciphering zeros shows the bare key stream. Its bytes from 768 on equal the start of
        // the default cipher, which therefore drops 768.
        Assert.Equal(plain.Crypt(new byte[800])[768..], new RC4("Key").Crypt(new byte[32]));
    }

    [Fact]
    public void What_does_not_decipher_gives_minus_one()
    {
        byte[] bytes = Convert.FromBase64String(EncryptionExtensions.Encrypt("gold"));
        bytes[^1] = 7;
        foreach (string text in new[] { "", "not Base64!", "AA==", Convert.ToBase64String(bytes) })
            Assert.Equal("-1", EncryptionExtensions.Decrypt(text));
    }

    [Fact]
    public void Empty_text_cannot_be_enciphered()
    {
        var error = Assert.Throws<EncryptionException>(() => EncryptionExtensions.Encrypt(""));
        Assert.Equal("Unable to encrypt string against specified security key.", error.Message);
        Assert.Equal("Input string or security key for MD5 cryptography is invalid.", error.InnerException!.Message);
    }

    [Fact]
    public void Altered_message_is_an_error()
    {
        var cipher = new AesEncryption(new byte[32], [1, 2, 3]);
        byte[] empty = Convert.FromBase64String(cipher.Encrypt(""));
        Assert.Equal(96, empty.Length);
        Assert.Equal("", cipher.Decrypt(empty));
        Assert.Equal("ERROR", cipher.Decrypt(empty[..79]));
        foreach (int place in new[] { 16, 79, 80, 95 })
        {
            // A fresh copy for each place, so that one flipped bit alone has to be noticed.
            byte[] altered = [.. empty];
            altered[place] ^= 1;
            Assert.Equal("ERROR", cipher.Decrypt(altered));
        }
    }

    [Fact]
    public void Text_assets_come_back_whole()
    {
        string text = "line\r\n\tсквайр " + new string('x', 100_000);
        string asset = KRVBaseUtilities.EncryptVNScenes(text);
        // Over 100,000 characters shrink to fewer than 2000, so the text is packed before it is
        // enciphered.
        Assert.True(asset.Length < 2000);
        Assert.Equal(text, KRVBaseUtilities.DecryptVNScenes(asset));

        byte[] altered = Convert.FromBase64String(asset);
        altered[20] ^= 1;
        Assert.ThrowsAny<Exception>(() => KRVBaseUtilities.DecryptVNScenes(Convert.ToBase64String(altered)));
    }

    /// <summary>
    /// Passes when Wake returns without throwing for a folder that does not exist.
    /// </summary>
    [Fact]
    public void Keys_that_are_gone_do_not_end_the_program_before_it_can_tell() => BuildKeys.Wake("/nowhere");
}

/// <summary>
/// A module initializer runs before other code of this assembly, so even the first test finds the
/// keys.
/// </summary>
static class TestKeys
{
    // Many tests have no game running from which the keys could be read.
    [ModuleInitializer]
    internal static void Set() => BuildKeys.Current = BuildKeys.Load(Path.Combine(AppContext.BaseDirectory, "StreamingAssets", BuildKeys.FileName));
}
