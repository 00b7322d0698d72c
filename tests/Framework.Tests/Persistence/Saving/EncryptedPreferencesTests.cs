using System.Security.Cryptography;
using System.Text;
using Orvel.Saving;

namespace Orvel.Framework.Tests.Persistence.Saving;

public sealed class EncryptedPreferencesTests : IDisposable
{
    private readonly SavedGame _game = new();

    [Theory]
    [InlineData("twelveletter", "Zoë 🚗")]
    [InlineData("nine char", "")]
    [InlineData("", "7")]
    public void A_value_comes_back_and_neither_it_nor_its_key_can_be_read(string key, string value)
    {
        EncryptedPreferences.SetValue(key, "older");
        EncryptedPreferences.SetValue(key, value);
        Assert.Equal(value, EncryptedPreferences.GetValue(key));
        var name = EncryptedPreferences.GetHashString(key);
        Assert.Matches("^[0-9A-F]{40}$", name);
        Assert.Equal($"{key.Length}{value}{Device.Id}", EncryptedPreferences.Decrypt(Preferences.GetText(name)));
        EncryptedPreferences.RemoveKey(key);
        EncryptedPreferences.RemoveKey(key);
        Assert.Null(EncryptedPreferences.GetValue(key));
    }

    [Theory]
    [InlineData("no base 64!")]
    [InlineData("AAAA")]
    [InlineData("")]
    public void An_entry_that_is_none_of_ours_counts_as_absent(string entry)
    {
        Preferences.SetText(EncryptedPreferences.GetHashString("key"), entry);
        Assert.Null(EncryptedPreferences.GetValue("key"));
        Preferences.SetText(EncryptedPreferences.GetHashString("key"), EncryptedPreferences.Encrypt("short"));
        Assert.Null(EncryptedPreferences.GetValue("key"));
    }

    [Fact]
    public void What_a_former_version_wrote_is_read_where_the_system_still_has_its_cipher()
    {
        string entry;
        try
        {
            using var cipher = RC2.Create();
            cipher.Key = Encoding.UTF8.GetBytes(Device.Id[..10]);
            entry = Convert.ToBase64String(cipher.EncryptCbc(Encoding.UTF8.GetBytes($"4Ada{Device.Id}"), Encoding.UTF8.GetBytes(Device.Id[^10..^2])));
        }
        catch (Exception failure) when (failure is CryptographicException or PlatformNotSupportedException)
        {
            Preferences.SetText(EncryptedPreferences.GetHashString("name"), "AAAAAAAAAAA=");
            Assert.Null(EncryptedPreferences.GetValue("name"));
            return;
        }

        Preferences.SetText(EncryptedPreferences.GetHashString("name"), entry);
        Assert.Equal("Ada", EncryptedPreferences.GetValue("name"));
    }

    public void Dispose() => _game.Dispose();
}
