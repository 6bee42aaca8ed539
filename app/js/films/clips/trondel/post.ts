import { clamp } from '#lib/numbers.ts';
import type { Fx } from './shots.ts';

/** Light that spills out when the picture goes white: the strongest one counts. */
export function flareBoost(t: number, fx: readonly Fx[]): number {
  let extra = 0;
  for (const [from, to, kind] of fx) {
    const k = clamp((t - from) / (to - from));
    if (kind === 'whiteIn') extra = Math.max(extra, 1.8 * (1 - k));
    if (kind === 'whiteOut') extra = Math.max(extra, 1.8 * k);
    if (kind === 'whiteout') extra = Math.max(extra, 1.2);
  }
  return extra;
}

/** Hours, minutes, seconds and pictures, twenty-five a second. */
export function timecode(seconds: number): string {
  const pictures = Math.floor(Math.max(0, seconds) * 25 + 1e-6);
  const whole = Math.floor(pictures / 25);
  return [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60, pictures % 25]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');
}

/** Turns all colours around and strengthens them, as browsers do; nine numbers by columns, for `colorM`. */
export function colorMatrix(hue: number, sat: number): number[] {
  const angle = (hue * Math.PI) / 180;
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  const grey = [0.213, 0.715, 0.072];
  const sine = [
    [-0.213, -0.715, 0.928],
    [0.143, 0.14, -0.283],
    [-0.787, 0.715, 0.072],
  ];
  const turn = [0, 1, 2].map((row) =>
    [0, 1, 2].map((column) => grey[column]! + c * ((row === column ? 1 : 0) - grey[column]!) + s * sine[row]![column]!),
  );
  const pale = [0, 1, 2].map((row) =>
    [0, 1, 2].map((column) => grey[column]! * (1 - sat) + (row === column ? sat : 0)),
  );
  return [0, 1, 2].flatMap((column) =>
    [0, 1, 2].map((row) => [0, 1, 2].reduce((sum, at) => sum + pale[row]![at]! * turn[at]![column]!, 0)),
  );
}
