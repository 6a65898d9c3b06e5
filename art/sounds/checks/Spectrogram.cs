using System.Numerics;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>Short-time power spectra of a signal.</summary>
public static class Spectrogram
{
    public const int WINDOW = 2048;
    public const double BIN_HERTZ = (double)RATE / WINDOW;

    /// <summary>The power in each frequency bin of the Hann window around a sample.</summary>
    public static double[] Frame(double[] sound, int centre, int window = WINDOW)
    {
        var values = new Complex[WINDOW];
        for (var i = 0; i < window; i++)
        {
            var at = centre - window / 2 + i;
            values[i] = at < 0 || at >= sound.Length ? 0 : sound[at] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / window));
        }

        return Power(values);
    }

    /// <summary>Half-overlapping frames over the whole signal.</summary>
    public static double[][] Frames(double[] sound) =>
        [.. Enumerable.Range(0, sound.Length * 2 / WINDOW + 1).Select(i => Frame(sound, i * WINDOW / 2))];

    /// <summary>The power between two frequencies. A band narrower than a bin gets that bin.</summary>
    public static double Band(double[] frame, double low, double high)
    {
        var first = (int)Math.Round(low / BIN_HERTZ);
        return frame[first..Math.Clamp((int)Math.Round(high / BIN_HERTZ), first + 1, frame.Length)].Sum();
    }

    /// <summary>The lower edge in Hz of one of several bands, spaced evenly in pitch from 60 Hz to 12 kHz.</summary>
    public static double BandEdge(int band, int count) => 60 * Math.Pow(200, (double)band / count);

    /// <summary>The power spectrum by an in-place FFT. The length must be a power of two.</summary>
    public static double[] Power(Complex[] values)
    {
        for (var (i, reversed) = (1, 0); i < values.Length; i++)
        {
            var bit = values.Length / 2;
            for (; (reversed & bit) != 0; bit /= 2)
                reversed ^= bit;

            reversed |= bit;
            if (i < reversed)
                (values[i], values[reversed]) = (values[reversed], values[i]);
        }

        for (var half = 1; half < values.Length; half *= 2)
        {
            for (var k = 0; k < half; k++)
            {
                var twiddle = Complex.FromPolarCoordinates(1, -Math.PI * k / half);
                for (var i = k; i < values.Length; i += 2 * half)
                {
                    var odd = values[i + half] * twiddle;
                    (values[i], values[i + half]) = (values[i] + odd, values[i] - odd);
                }
            }
        }

        return Array.ConvertAll(values[..(values.Length / 2)], bin => bin.Real * bin.Real + bin.Imaginary * bin.Imaginary);
    }
}
