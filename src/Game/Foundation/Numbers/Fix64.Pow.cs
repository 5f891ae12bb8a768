using System.Numerics;

namespace Orvane.Util;

public readonly partial struct Fix64
{
    // Inner values keep 62 bits after the point, logarithms 60 or 57. No step uses floating point, whose last bits differ between machines.
    const long OneQ62 = 1L << 62;
    const long Sqrt2Q61 = 3260954456333195553;
    const long Ln2Q62 = 3196577161300663914;
    const long TwoByLn2Q60 = 3326628274461080622;

    static readonly long[] logFactors = MakeLogFactors();
    static readonly long[] expFactors = MakeExpFactors();

    /// <summary>
    /// Whole exponents are repeated products; the others need a base above zero.
    /// Anything to the power 0 is 1, zero to a negative power is a division by zero.
    /// </summary>
    public static Fix64 Pow(Fix64 value, Fix64 exponent)
    {
        if ((exponent.RawValue & FractionMask) == 0)
        {
            long whole = exponent.RawValue >> FractionBits;
            return whole < 0 ? One / WholePow(value, -whole) : WholePow(value, whole);
        }
        if (value.RawValue > 0)
            return Exp2(Log2Q57(value.RawValue), exponent.RawValue);
        if (value.RawValue < 0)
            throw new ArgumentOutOfRangeException(nameof(value), "A number below zero has no broken powers.");
        return exponent.RawValue > 0 ? Zero : throw new DivideByZeroException();
    }

    static Fix64 WholePow(Fix64 value, long exponent)
    {
        var result = One;
        for (; exponent > 0; exponent >>= 1)
        {
            if ((exponent & 1) != 0)
                result *= value;
            if (exponent > 1)
                value *= value;
        }
        return result;
    }

    /// <summary>Splits off the power of two and sums the logarithm of the rest, which lies around 1, as a series.</summary>
    static long Log2Q57(long raw)
    {
        int zeros = BitOperations.LeadingZeroCount((ulong)raw);
        int whole = 63 - zeros - FractionBits;
        long rest = (long)((ulong)raw << zeros >> 2);
        const long one = OneQ62 >> 1;
        if (rest > Sqrt2Q61)
        {
            rest >>= 1;
            whole++;
        }
        long t = (long)(((Int128)(rest - one) << 62) / (rest + one));
        long square = MulQ62(t, t);
        long sum = 0;
        for (int i = logFactors.Length - 1; i >= 0; i--)
            sum = logFactors[i] + MulQ62(square, sum);
        return ((long)whole << 57) + (MulQ62(t, sum) >> 3);
    }

    /// <summary>Two to the power of <paramref name="logQ57"/> times <paramref name="exponentRaw"/>.</summary>
    static Fix64 Exp2(long logQ57, long exponentRaw)
    {
        long high = Math.BigMul(logQ57, exponentRaw, out long low);
        long whole = high >> 25;
        long fraction = ((high & ((1L << 25) - 1)) << 37) | (long)((ulong)low >> 27);
        if (fraction >= OneQ62 >> 1)
        {
            fraction -= OneQ62;
            whole++;
        }
        long x = MulQ62(fraction, Ln2Q62);
        long sum = 0;
        for (int i = expFactors.Length - 1; i >= 0; i--)
            sum = expFactors[i] + MulQ62(x, sum);

        if (whole > 31 || (whole == 31 && sum >= OneQ62))
            return MaxValue;
        if (whole == 31)
            return new(sum << 1);
        long shift = 30 - whole;
        if (shift > 63)
            return Zero;
        return new(shift == 0 ? sum : (long)(((ulong)sum + (1UL << (int)(shift - 1))) >> (int)shift));
    }

    static long MulQ62(long a, long b)
    {
        long high = Math.BigMul(a, b, out long low);
        return (high << 2) | (long)((ulong)low >> 62);
    }

    static long[] MakeLogFactors()
    {
        var factors = new long[11];
        for (int i = 0; i < factors.Length; i++)
            factors[i] = TwoByLn2Q60 / (2 * i + 1);
        return factors;
    }

    static long[] MakeExpFactors()
    {
        var factors = new long[15];
        factors[0] = OneQ62;
        for (int i = 1; i < factors.Length; i++)
            factors[i] = factors[i - 1] / i;
        return factors;
    }
}
