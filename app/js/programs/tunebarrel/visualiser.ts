/*
 * Paints the sound and the equaliser setting onto a canvas, one pixel column or bar at a time.
 * Each function draws a whole picture from the values it is given; only the falling marks above
 * the bars live on between calls. The bars and the scope paint over what is there, while the curve
 * clears its canvas first.
 */
import type { SkinColors } from './skins.ts';

const barWidth = 3;
const gap = 1;

/** Falling marks above the bars. */
const peaks: number[] = [];

/** Bars of the spectrum, low tones at the left; each octave gets the same room. Answers whether a mark still falls. */
export function drawBars(context: CanvasRenderingContext2D, spectrum: Uint8Array, colours: SkinColors): boolean {
  const { width, height } = context.canvas;
  // The last bar needs no gap after it: a width of 75 gives 76 / 4 = 19 bars.
  const count = Math.floor((width + gap) / (barWidth + gap));
  // The upper quarter of the spectrum is left out.
  const top = spectrum.length * 0.75;
  for (let bar = 0; bar < count; bar++) {
    const from = Math.floor(top ** (bar / count));
    // Low bars would often span less than one entry, so each takes at least one, and neighbours
    // may share it.
    const to = Math.max(from + 1, Math.floor(top ** ((bar + 1) / count)));
    let loudest = 0;
    for (let at = from; at < to; at++) loudest = Math.max(loudest, spectrum[at] ?? 0);
    const tilt = 0.72 + 0.28 * (bar / count); // Music has more below than above.
    // The power presses quiet tones down: 128 of 255 gives about 0.38, not 0.5.
    const size = Math.round((loudest / 255) ** 1.4 * tilt * height);
    const x = bar * (barWidth + gap);
    // Every second row stays unpainted, which splits the bar into segments.
    for (let y = 0; y < size; y += 2) {
      const share = y / height;
      context.fillStyle = share > 0.75 ? colours.high : share > 0.45 ? colours.middle : colours.low;
      context.fillRect(x, height - y - 1, barWidth, 1);
    }
    // Falls by 0.7 pixels a call, so its speed depends on how often this is called.
    peaks[bar] = Math.max(size, (peaks[bar] ?? 0) - 0.7);
    context.fillStyle = colours.peak;
    if (peaks[bar]! > 1) context.fillRect(x, height - Math.round(peaks[bar]!) - 1, barWidth, 1);
  }
  return peaks.some((peak) => peak > 1);
}

/** The wave itself, as a beam draws it. */
export function drawScope(context: CanvasRenderingContext2D, wave: Uint8Array, colours: SkinColors): void {
  const { width, height } = context.canvas;
  context.fillStyle = colours.dim;
  context.fillRect(0, height >> 1, width, 1);
  context.fillStyle = colours.text;
  let last: number | undefined;
  for (let x = 0; x < width; x++) {
    const y = Math.round(((wave[Math.floor((x / width) * wave.length)] ?? 128) / 255) * (height - 1));
    // Each column reaches from the previous height to the new one, so steep parts do not break up
    // into dots.
    const from = Math.min(y, last ?? y);
    context.fillRect(x, from, 1, Math.abs(y - (last ?? y)) + 1);
    last = y;
  }
}

/** The curve that the equaliser's sliders describe. */
export function drawCurve(
  context: CanvasRenderingContext2D,
  { gains, preamp, isOn, reach }: { gains: readonly number[]; preamp: number; isOn: boolean; reach: number },
  colours: SkinColors,
): void {
  const { width, height } = context.canvas;
  // Zero lies in the middle, and the full reach ends at 5 or 95 percent of the height.
  const rowOf = (decibels: number) => Math.round((0.5 - (decibels / reach) * 0.45) * (height - 1));
  context.clearRect(0, 0, width, height);
  context.fillStyle = colours.dim;
  for (let x = 0; x < width; x += 3) context.fillRect(x, rowOf(preamp), 1, 1);
  let last: number | undefined;
  for (let x = 0; x < width; x++) {
    const place = (x / (width - 1)) * (gains.length - 1);
    const left = Math.floor(place);
    // A cosine blend: halfway between two sliders it is 0.5, and the curve runs level at each
    // slider.
    const blend = (1 - Math.cos((place - left) * Math.PI)) / 2;
    const gain = (gains[left] ?? 0) * (1 - blend) + (gains[left + 1] ?? gains[left] ?? 0) * blend;
    const y = rowOf(gain);
    context.fillStyle = isOn
      ? gain > reach / 2
        ? colours.high
        : gain > 0
          ? colours.middle
          : colours.low
      : colours.dim;
    context.fillRect(x, Math.min(y, last ?? y), 1, Math.abs(y - (last ?? y)) + 1);
    last = y;
  }
}
