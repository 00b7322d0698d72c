using System.Collections;
using System.Globalization;
using System.Text;

namespace Orvel.Json;

/// <summary>
/// A forgiving reader: commas may stray, text after the value is ignored, a list that can't be read counts as null. Old and edited documents
/// rely on that.
/// </summary>
internal sealed class JsonReader(string json)
{
    private const NumberStyles NumberStyle =
        NumberStyles.AllowLeadingSign | NumberStyles.AllowTrailingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;

    private readonly StringBuilder _characters = new();
    private int _depth;
    private bool _isTooDeep;

    private enum Token
    {
        None,
        CurlyOpen,
        CurlyClose,
        SquareOpen,
        SquareClose,
        Colon,
        Comma,
        String,
        Number,
        True,
        False,
        Null,
    }

    public int Position { get; private set; }

    public bool HasFailed { get; private set; }

    public object? ReadDocument()
    {
        var success = true;
        var value = ParseValue(ref success);
        HasFailed = !success || _isTooDeep;
        return HasFailed ? null : value;
    }

    private object? ParseValue(ref bool success)
    {
        switch (LookAhead())
        {
            case Token.CurlyOpen or Token.SquareOpen:
                return ParseContainer(ref success);
            case Token.String:
                return ParseString(ref success);
            case Token.Number:
                return ParseNumber(ref success);
            case Token.True:
                NextToken();
                return true;
            case Token.False:
                NextToken();
                return false;
            case Token.Null:
                NextToken();
                return null;
            default:
                success = false;
                return null;
        }
    }

    // Unlike other unreadable lists, one that lies too deep fails the whole document.
    private object? ParseContainer(ref bool success)
    {
        if (_isTooDeep || _depth == OrvelJson.DeepestNesting)
        {
            _isTooDeep = true;
            success = false;
            return null;
        }

        _depth++;
        object? container = NextToken() == Token.CurlyOpen ? ParseObject(ref success) : ParseArray();
        _depth--;
        return container;
    }

    private Hashtable? ParseObject(ref bool success)
    {
        var table = new Hashtable();
        while (true)
            switch (LookAhead())
            {
                case Token.Comma:
                    NextToken();
                    break;
                case Token.CurlyClose:
                    NextToken();
                    return table;
                case Token.None:
                    success = false;
                    return null;
                default:
                    if (!ParseMember(table, ref success)) return null;
                    break;
            }
    }

    private bool ParseMember(Hashtable table, ref bool success)
    {
        var name = ParseString(ref success);
        success = success && name is not null && NextToken() == Token.Colon;
        if (!success) return false;
        var value = ParseValue(ref success);
        if (success) table[name!] = value;
        return success;
    }

    private ArrayList? ParseArray()
    {
        var list = new ArrayList();
        while (true)
            switch (LookAhead())
            {
                case Token.Comma:
                    NextToken();
                    break;
                case Token.SquareClose:
                    NextToken();
                    return list;
                case Token.None:
                    return null;
                default:
                    var success = true;
                    var value = ParseValue(ref success);
                    if (!success) return null;
                    list.Add(value);
                    break;
            }
    }

    /// <summary>Skips one character, the quote, and reads up to the next; null when there is none.</summary>
    private string? ParseString(ref bool success)
    {
        EatWhitespace();
        Position++;
        _characters.Clear();
        while (Position < json.Length)
        {
            var character = json[Position++];
            if (character == '"') return _characters.ToString();
            if (character != '\\') _characters.Append(character);
            else if (!ParseEscape(ref success)) return null;
        }

        return null;
    }

    private bool ParseEscape(ref bool success)
    {
        if (Position == json.Length) return false;
        var character = json[Position++];
        if (character == 'u') return ParseCodeUnit(ref success);
        const string escapes = "\"\\/bfnrt", meanings = "\"\\/\b\f\n\r\t";
        var index = escapes.IndexOf(character);
        if (index >= 0) _characters.Append(meanings[index]);
        return true;
    }

    private bool ParseCodeUnit(ref bool success)
    {
        if (json.Length - Position < 4)
        {
            Position = json.Length;
            return false;
        }

        success = ushort.TryParse(json.AsSpan(Position, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var unit);
        if (!success) return false;
        _characters.Append((char)unit);
        Position += 4;
        return true;
    }

    private object? ParseNumber(ref bool success)
    {
        EatWhitespace();
        var start = Position;
        Position = GetLastIndexOfNumber(start) + 1;
        success = double.TryParse(json.AsSpan(start, Position - start), NumberStyle, CultureInfo.InvariantCulture, out var number) &&
            double.IsFinite(number);
        return success ? number : null;
    }

    private int GetLastIndexOfNumber(int index)
    {
        while (index < json.Length && json[index] is >= '0' and <= '9' or '+' or '-' or '.' or 'e' or 'E') index++;
        return index - 1;
    }

    private void EatWhitespace()
    {
        while (Position < json.Length && json[Position] is ' ' or '\t' or '\n' or '\r') Position++;
    }

    private Token LookAhead()
    {
        EatWhitespace();
        var start = Position;
        var token = NextToken();
        Position = start;
        return token;
    }

    private Token NextToken()
    {
        EatWhitespace();
        if (Position == json.Length) return Token.None;
        var token = json[Position] switch
        {
            '{' => Token.CurlyOpen,
            '}' => Token.CurlyClose,
            '[' => Token.SquareOpen,
            ']' => Token.SquareClose,
            ',' => Token.Comma,
            ':' => Token.Colon,
            '"' => Token.String,
            '-' or >= '0' and <= '9' => Token.Number,
            _ => Token.None,
        };
        if (token == Token.None) return NextWord();
        Position++;
        return token;
    }

    private Token NextWord()
    {
        var rest = json.AsSpan(Position);
        if (rest.StartsWith("false")) return Take(5, Token.False);
        if (rest.StartsWith("true")) return Take(4, Token.True);
        return rest.StartsWith("null") ? Take(4, Token.Null) : Token.None;
    }

    private Token Take(int length, Token token)
    {
        Position += length;
        return token;
    }
}
