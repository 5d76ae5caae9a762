using System.Net.Mail;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Identity;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>
/// Sends new passwords to players who have forgotten theirs. Until such a password is used the old one holds, for anybody could have
/// asked for it.
/// </summary>
sealed class ForgottenPasswords(Store store, Passwords passwords, Post post, ILogger<ForgottenPasswords> log)
{
    const int Day = 24 * 3600, LetterSeconds = 600;
    const string Letters = "abcdefghjkmnpqrstuvwxyz23456789"; // none that looks like another

    /// <summary>Whoever opened accounts under strangers' addresses could send letters to them all.</summary>
    static readonly Tally letters = new("letter", Most: 5, Day);

    internal async Task Send(KnownAccount account, string address, Visitor visitor, long now)
    {
        // Nobody fills another's letter box: one that was sent a moment ago still holds.
        if (account.ResetUntil > now + Day - LetterSeconds) return;
        await store.Write(data =>
        {
            if (letters.IsFull(data, visitor, now)) throw new Refusal(429, "Too many letters were asked for from where you are. Try again tomorrow.");
            letters.Add(data, visitor, now);
        });
        string password = RandomNumberGenerator.GetString(Letters, 12), hash = await passwords.Hash(password, visitor);
        try
        {
            await post.Send(account.Id, address, "A new password for Korvessa", $"""
                Somebody, we hope you, has asked for a new password. Here is one:

                    {password}

                It opens your account for a day. Sign in with it, and then choose
                one of your own in the options, for letters get into wrong hands.
                If you don't use it, all stays as it was.
                """);
        }
        catch (Exception error) when (error is SmtpException or IOException or UnauthorizedAccessException or FormatException)
        {
            log.LogError("No letter can be sent to account {account}: {message}", account.Id, WithoutAddresses(Log.ReasonOf(error)));
            // Unless only this address was refused: whoever tries many would be a stranger to their owners.
            if (error is not SmtpFailedRecipientException) await store.Write(data => letters.TakeBack(data, visitor, now));
            throw new Refusal(503, "The server can't send letters just now.");
        }
        await store.Write(data => data.Run($"UPDATE accounts SET reset_password = {hash}, reset_until = {now + Day} WHERE id = {account.Id}"));
    }

    /// <summary>A mail server says to whom it sends nothing, and the log tells nobody's address.</summary>
    static string WithoutAddresses(string message) =>
        Texts.ForLog(string.Join(' ', message.Split().Select(word => word.Contains('@') ? "(an address)" : word)));

    /// <summary>Whether this is the password from the letter. It holds from then on, and whoever came in by the old one is out.</summary>
    internal async Task<bool> Opens(KnownAccount account, string password, Visitor visitor, long now)
    {
        if (account.ResetUntil <= now) return false;
        if (await passwords.Check(account.ResetPassword, password, visitor) == PasswordVerificationResult.Failed) return false;
        bool isUsed = await store.Write(data =>
        {
            // Unless its owner has chosen another at this moment.
            if (data.Run($"""
                UPDATE accounts SET password = reset_password, is_from_letter = 1, reset_password = '', reset_until = 0
                WHERE id = {account.Id} AND reset_password = {account.ResetPassword}
                """) == 0) return false;
            data.Run($"DELETE FROM tokens WHERE account = {account.Id}");
            return true;
        });
        if (isUsed) post.Burn(account.Id);
        return isUsed;
    }

    /// <summary>The owner has chosen another.</summary>
    internal static void Replace(Data data, int account, string hash) =>
        data.Run($"UPDATE accounts SET password = {hash}, is_from_letter = 0, reset_password = '', reset_until = 0 WHERE id = {account}");
}
