using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json.Serialization;

namespace Orvane.Util;

/// <summary>
/// A signed number with 32 bits before and 32 bits after the point. All combat arithmetic uses it,
/// so that a battle ends the same on every machine; sums, products and quotients stop at the largest and smallest value.
/// </summary>
[JsonConverter(typeof(Fix64JsonConverter))]
public readonly partial struct Fix64 : IEquatable<Fix64>, IComparable<Fix64>, IFormattable
{
    const int FractionBits = 32;
    const long FractionMask = (1L << FractionBits) - 1;

    public static readonly Fix64 Zero = default;
    public static readonly Fix64 One = new(1L << FractionBits);
    public static readonly Fix64 MaxValue = new(long.MaxValue);
    public static readonly Fix64 MinValue = new(long.MinValue);

    /// <summary>The value times 2 to the power 32.</summary>
    public long RawValue { get; }

    Fix64(long raw) => RawValue = raw;

    public static Fix64 FromRaw(long raw) => new(raw);

    public static implicit operator Fix64(int value) => new((long)value << FractionBits);

    /// <summary>Rounds toward minus infinity, below zero too.</summary>
    public static explicit operator int(Fix64 value) => (int)(value.RawValue >> FractionBits);

    public static explicit operator float(Fix64 value) => (float)(double)value;

    public static explicit operator double(Fix64 value) => value.RawValue / 4294967296.0;

    public static explicit operator decimal(Fix64 value) => value.RawValue / 4294967296m;

    public static Fix64 operator +(Fix64 a, Fix64 b)
    {
        long sum = unchecked(a.RawValue + b.RawValue);
        bool overflow = ((a.RawValue ^ sum) & (b.RawValue ^ sum)) < 0;
        return overflow ? Limit(a.RawValue < 0) : new(sum);
    }

    public static Fix64 operator -(Fix64 a, Fix64 b)
    {
        long difference = unchecked(a.RawValue - b.RawValue);
        bool overflow = ((a.RawValue ^ b.RawValue) & (a.RawValue ^ difference)) < 0;
        return overflow ? Limit(a.RawValue < 0) : new(difference);
    }

    public static Fix64 operator -(Fix64 value) => Zero - value;

    /// <summary>The exact product, rounded toward minus infinity.</summary>
    public static Fix64 operator *(Fix64 a, Fix64 b)
    {
        long high = Math.BigMul(a.RawValue, b.RawValue, out long low);
        long overflowBits = high >> (FractionBits - 1);
        if (overflowBits != 0 && overflowBits != -1)
            return Limit(high < 0);
        return new((high << FractionBits) | (long)((ulong)low >> FractionBits));
    }

    /// <summary>The quotient, rounded to the nearest value, halves away from zero.</summary>
    public static Fix64 operator /(Fix64 a, Fix64 b)
    {
        if (b.RawValue == 0)
            throw new DivideByZeroException();
        bool negative = (a.RawValue ^ b.RawValue) < 0;
        ulong dividend = Magnitude(a.RawValue), divisor = Magnitude(b.RawValue);

        // Whole numbers and small fractions share low zero bits; without them a plain division does.
        int shift = Math.Min(FractionBits, System.Numerics.BitOperations.TrailingZeroCount(divisor));
        divisor >>= shift;
        shift = FractionBits - shift;
        ulong quotient, rest;
        if (dividend >> (64 - shift) == 0 || shift == 0)
        {
            dividend <<= shift;
            quotient = dividend / divisor;
            rest = dividend - quotient * divisor;
        }
        else
        {
            var wide = (UInt128)dividend << shift;
            var wideQuotient = wide / divisor;
            if (wideQuotient > long.MaxValue)
                return Limit(negative);
            quotient = (ulong)wideQuotient;
            rest = (ulong)wide - quotient * divisor;
        }
        if (rest >= divisor - rest)
            quotient++;
        if (quotient > long.MaxValue)
            return Limit(negative);
        return new(negative ? -(long)quotient : (long)quotient);
    }

    /// <summary>What a truncating division leaves; it has the sign of the dividend.</summary>
    public static Fix64 operator %(Fix64 a, Fix64 b) => b.RawValue == -1 ? Zero : new(a.RawValue % b.RawValue);

    public static bool operator ==(Fix64 a, Fix64 b) => a.RawValue == b.RawValue;

    public static bool operator !=(Fix64 a, Fix64 b) => a.RawValue != b.RawValue;

    public static bool operator <(Fix64 a, Fix64 b) => a.RawValue < b.RawValue;

    public static bool operator >(Fix64 a, Fix64 b) => a.RawValue > b.RawValue;

    public static bool operator <=(Fix64 a, Fix64 b) => a.RawValue <= b.RawValue;

    public static bool operator >=(Fix64 a, Fix64 b) => a.RawValue >= b.RawValue;

    public static Fix64 Floor(Fix64 value) => new(value.RawValue & ~FractionMask);

    public static Fix64 Ceiling(Fix64 value) =>
        (value.RawValue & FractionMask) == 0 ? value : Floor(value) + One;

    /// <summary>The nearest whole number; an exact half goes to the even neighbour.</summary>
    public static Fix64 Round(Fix64 value)
    {
        const long half = 1L << (FractionBits - 1);
        long fraction = value.RawValue & FractionMask;
        var floor = Floor(value);
        bool up = fraction > half || (fraction == half && (floor.RawValue & (1L << FractionBits)) != 0);
        return up ? floor + One : floor;
    }

    public bool Equals(Fix64 other) => RawValue == other.RawValue;

    public override bool Equals(object? obj) => obj is Fix64 other && Equals(other);

    public override int GetHashCode() => RawValue.GetHashCode();

    public int CompareTo(Fix64 other) => RawValue.CompareTo(other.RawValue);

    public override string ToString() => ToString("0.##########", CultureInfo.InvariantCulture);

    public string ToString(string? format, IFormatProvider? provider) => ((decimal)this).ToString(format, provider);

    [MethodImpl(MethodImplOptions.NoInlining)]
    static Fix64 Limit(bool negative) => negative ? MinValue : MaxValue;

    static ulong Magnitude(long value) => value < 0 ? unchecked((ulong)-value) : (ulong)value;
}
