type Rgb = [red: number, green: number, blue: number];
/** Hue in degrees, saturation and lightness in per cent. */
export interface Hsl {
  h: number;
  s: number;
  l: number;
}

/** `#ff8040` of 255, 128, 64. */
export const hexOf = (channels: readonly number[]): string =>
  `#${channels.map((channel) => Math.round(channel).toString(16).padStart(2, '0')).join('')}`;

export const channelsOf = (hex: string): Rgb =>
  [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16)) as Rgb;

export function hslOf(hex: string): Hsl {
  const [r, g, b] = channelsOf(hex).map((channel) => channel / 255) as Rgb;
  const [most, least] = [Math.max(r, g, b), Math.min(r, g, b)];
  const [range, l] = [most - least, (most + least) / 2];
  if (range === 0) return { h: 0, s: 0, l: l * 100 };
  const turn = most === r ? (g - b) / range + 6 : most === g ? (b - r) / range + 2 : (r - g) / range + 4;
  return { h: (turn % 6) * 60, s: (range / (1 - Math.abs(2 * l - 1))) * 100, l: l * 100 };
}

export function rgbOf({ h, s, l }: Hsl): Rgb {
  const reach = (s / 100) * Math.min(l / 100, 1 - l / 100);
  const channel = (offset: number) => {
    const turn = (offset + h / 30) % 12;
    return Math.round((l / 100 - reach * Math.max(-1, Math.min(turn - 3, 9 - turn, 1))) * 255);
  };
  return [channel(0), channel(8), channel(4)];
}
