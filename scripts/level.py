#!/usr/bin/env python3
"""Gives a line the same perceived loudness as all others: level.py reads samples from its input and writes them to its output.

Loudness is measured by ITU-R BS.1770, but in shorter windows, since words are short. Peaks above the ceiling, such as a hard vowel, are turned down
separately, or they would limit the loudness of the whole line.
"""
import sys

import numpy as np

RATE = 24000
LOUDNESS = -20.2  # decibels
CEILING = 10 ** (-4.5 / 20)  # the highest sample; encoding may raise it a little
LOOK, STEP = 2400, 600  # the length of a window, and from one window to the next, in samples
REACH = 720  # samples before and after a peak in which the sound is turned down, so slowly that nobody hears it


def loudness(samples):
    """The mean of all windows except pauses, which are 10 decibels softer than the mean."""
    size = len(samples) + LOOK
    z = np.exp(-2j * np.pi * np.fft.rfftfreq(size, 1 / RATE) / 48000)
    head = (1.53512485958697 - 2.69169618940638 * z + 1.19839281085285 * z ** 2) / (1 - 1.69065929318241 * z + 0.73248077421585 * z ** 2)
    bass = (1 - z) ** 2 / (1 - 1.99004745483398 * z + 0.99007225036621 * z ** 2)
    heard = np.fft.irfft(np.fft.rfft(samples, size) * head * bass, size)
    power = (np.lib.stride_tricks.sliding_window_view(heard, LOOK)[::STEP] ** 2).mean(1)
    power = power[power > 1e-7]
    return 10 * np.log10(power[power > power.mean() / 10].mean()) - 0.691


def limit(samples):
    room = np.minimum(1, CEILING / np.maximum(np.abs(samples), 1e-9))
    lowest = np.lib.stride_tricks.sliding_window_view(np.pad(room, 2 * REACH, constant_values=1), 2 * REACH + 1).min(1)
    slope = np.hanning(2 * REACH + 3)[1:-1]
    return samples * np.convolve(lowest, slope / slope.sum(), 'valid')


def level(samples):
    gain = 0
    for _ in range(6):
        levelled = limit(samples * 10 ** (gain / 20))
        gain += LOUDNESS - loudness(levelled)
    return levelled


if __name__ == '__main__':
    spoken = np.frombuffer(sys.stdin.buffer.read(), np.float32).astype(float)
    sys.stdout.buffer.write(level(spoken).astype(np.float32).tobytes())
