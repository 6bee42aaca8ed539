import { channelsOf, hexOf } from '#lib/colour.ts';

const known = new Map<string, string>();

/** A colour with so much of another one in it. Both are written `#rrggbb`. */
export function mixed(colour: string, other: string, share: number): string {
  const key = `${colour}${other}${share}`;
  let made = known.get(key);
  if (!made) {
    const [one, two] = [channelsOf(colour), channelsOf(other)];
    made = hexOf(one.map((value, at) => Math.round(value + (two[at]! - value) * share)));
    known.set(key, made);
  }
  return made;
}

export const darker = (colour: string, share: number): string => mixed(colour, '#141420', share);
export const lighter = (colour: string, share: number): string => mixed(colour, '#fff4dc', share);
