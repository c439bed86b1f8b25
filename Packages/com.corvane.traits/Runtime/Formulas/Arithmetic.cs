using System;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Corvane.Traits.Formulas;

/// <summary>
/// Reads and computes one arithmetic text: numbers, + - * / % ^, parentheses, unary minus and a few functions.
/// Texts come from servers, so any text is safe: what can't be read gives false.
/// </summary>
public ref struct Arithmetic
{
    private readonly ReadOnlySpan<char> _text;
    private int _at;

    private Arithmetic(ReadOnlySpan<char> text) => _text = text;

    public static bool TryEvaluate(ReadOnlySpan<char> text, out float value)
    {
        var reader = new Arithmetic(text);
        var read = reader.Sum(out var result) && reader.Peek() == '\0' && reader._at == text.Length;
        value = read ? (float)result : 0;
        return read;
    }

    private bool Sum(out double value)
    {
        if (!Product(out value))
            return false;
        while (Peek() is '+' or '-')
        {
            var minus = _text[_at++] == '-';
            if (!Product(out var right))
                return false;
            value = minus ? value - right : value + right;
        }
        return true;
    }

    private bool Product(out double value)
    {
        if (!Operand(out value))
            return false;
        while (Peek() is '*' or '/' or '%')
        {
            var sign = _text[_at++];
            if (!Operand(out var right))
                return false;
            value = sign switch { '*' => value * right, '/' => value / right, _ => value % right };
        }
        return true;
    }

    /// <summary>A minus or a function works on all that follows up to the next operator other than ^.</summary>
    private bool Operand(out double value)
    {
        value = 0;
        // A text of endless parentheses must not exhaust the stack.
        if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
            return false;

        var next = Peek();
        if (char.IsAsciiLetter(next))
            return Function(out value);
        if (next == '-' && !IsNumberStart(_at + 1))
        {
            _at++;
            var read = Operand(out value);
            value = -value;
            return read;
        }

        if (!Atom(next, out value))
            return false;
        if (Peek() != '^')
            return true;
        _at++;
        if (!Operand(out var exponent))
            return false;
        value = Math.Pow(value, exponent);
        return true;
    }

    private bool Atom(char next, out double value)
    {
        if (next != '(')
            return Number(out value);
        _at++;
        if (!Sum(out value) || Peek() != ')')
            return false;
        _at++;
        return true;
    }

    /// <summary>A minus right before the digits belongs to the number, so that a negative input keeps its sign under ^.</summary>
    private bool Number(out double value)
    {
        var start = _at;
        if (_at < _text.Length && _text[_at] == '-')
            _at++;
        SkipDigits();
        if (_at < _text.Length && _text[_at] is 'e' or 'E')
        {
            var exponent = _at + 1;
            if (exponent < _text.Length && _text[exponent] is '+' or '-')
                exponent++;
            if (exponent < _text.Length && char.IsAsciiDigit(_text[exponent]))
            {
                _at = exponent;
                SkipDigits();
            }
        }
        return double.TryParse(_text[start.._at], NumberStyles.Float, CultureInfo.InvariantCulture, out value);
    }

    private bool Function(out double value)
    {
        var start = _at;
        while (_at < _text.Length && char.IsAsciiLetter(_text[_at]))
            _at++;
        var name = _text[start.._at];
        if (!Operand(out value))
            return false;

        // Rounded to what the result can hold first: 0.29 * 100 is a hair below 29, and its floor must be 29.
        double single = (float)value;
        switch (name)
        {
            case "sqrt": value = Math.Sqrt(value); return true;
            case "sin": value = Math.Sin(value); return true;
            case "cos": value = Math.Cos(value); return true;
            case "tan": value = Math.Tan(value); return true;
            case "floor": value = Math.Floor(single); return true;
            case "ceil": value = Math.Ceiling(single); return true;
            case "round": value = Math.Round(single); return true;
            default: return false;
        }
    }

    private char Peek()
    {
        while (_at < _text.Length && char.IsWhiteSpace(_text[_at]))
            _at++;
        return _at < _text.Length ? _text[_at] : '\0';
    }

    private readonly bool IsNumberStart(int index) =>
        index < _text.Length && (char.IsAsciiDigit(_text[index]) || _text[index] == '.');

    private void SkipDigits()
    {
        while (IsNumberStart(_at))
            _at++;
    }
}
