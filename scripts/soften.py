#!/usr/bin/env python3
"""Softens each S of a line, and similar hisses: soften.py reads samples from its input and writes them to its output.

The voice speaks them nearly as loud as its vowels, unlike any person. Other sounds, and hisses that are soft already, don't change.
"""
import sys

import numpy as np

RATE = 24000
SIZE, STEP = 480, 120  # the length of a window, and from one window to the next, in samples
DEPTH = 13.5  # decibels from the vowels down to the loudest part of an S

HERTZ = np.fft.rfftfreq(SIZE, 1 / RATE)
HISS, VOICE, SOFTENED = HERTZ > 3500, HERTZ < 1500, HERTZ > 2000


def soften(samples):
    padded = np.pad(samples, (SIZE, SIZE + -len(samples) % STEP))
    looks = np.fft.rfft(np.lib.stride_tricks.sliding_window_view(padded, SIZE)[::STEP] * np.hanning(SIZE + 1)[:-1])
    power = np.abs(looks) ** 2
    hiss, voice = power[:, HISS].sum(1), power[:, VOICE].sum(1)
    vowels = voice[voice > np.percentile(voice, 90) / 16].mean()
    for begin, end in np.flatnonzero(np.diff(np.pad((hiss > 2 * voice).astype(int), 1))).reshape(-1, 2):
        loudest = np.sort(hiss[begin:end])[-8:].mean()
        if loudest > vowels * 10 ** (-DEPTH / 10):
            # Includes two windows before and after the hiss, where it blends into a vowel, or its ends would stay sharp.
            looks[max(0, begin - 2):end + 2, SOFTENED] *= np.sqrt(vowels / loudest) * 10 ** (-DEPTH / 20)
    softened = np.zeros_like(padded)
    for at, look in enumerate(np.fft.irfft(looks, SIZE)):
        softened[at * STEP:at * STEP + SIZE] += look / 2
    return softened[SIZE:SIZE + len(samples)]


if __name__ == '__main__':
    spoken = np.frombuffer(sys.stdin.buffer.read(), np.float32)
    sys.stdout.buffer.write(soften(spoken).astype(np.float32).tobytes())
