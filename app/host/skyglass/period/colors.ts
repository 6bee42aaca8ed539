/**
 * Does the colour arithmetic for strings like #rrggbb: a colour is split into three channels of 0
 * to 255, and the comparisons and the blend below all work on those. A pair of digits that is
 * missing or cannot be parsed counts as 0, so bad input gives a dark channel and not NaN.
 */
export const channelsOf = (color: string): number[] =>
  [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16) || 0);

const brightness = (color: string): number => {
  const [red = 0, green = 0, blue = 0] = channelsOf(color).map((channel) => (channel / 255) ** 2.2);
  return red * 0.21 + green * 0.72 + blue * 0.07;
};

const contrast = (one: string, other: string): number => {
  const [dark, light] = [brightness(one), brightness(other)].sort((a, b) => a - b) as [number, number];
  return (light + 0.05) / (dark + 0.05);
};

/** The colour itself where it can be read on the background, else black or white: what lay behind it may be gone. */
export function readable(color: string, background: string): string {
  if (contrast(color, background) >= 2) return color;
  return brightness(background) > 0.3 ? '#000000' : '#ffffff';
}

/**
 * The limit holds for each channel alone: #000000 is near #0a0a0a, but not near #0b0000.
 */
export const isNear = (one: string, other: string): boolean => {
  const there = channelsOf(other);
  return channelsOf(one).every((channel, index) => Math.abs(channel - there[index]!) <= 10);
};

/**
 * A share of 0 gives the first colour and 1 the second; half of #000000 and #ffffff is 127.5,
 * rounded to 128, so #808080.
 */
export function mix(one: string, other: string, share: number): string {
  const there = channelsOf(other);
  const mixed = channelsOf(one).map((channel, index) => Math.round(channel * (1 - share) + there[index]! * share));
  return `#${mixed.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}
