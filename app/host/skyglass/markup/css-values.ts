/*
 * Reads CSS text and old colour attributes into the small set of values a page tree can hold:
 * `#rrggbb` colours, a map of properties, one of three faces and sizes in pixels. The functions
 * share no state, and colours and sizes that cannot be read come back as undefined, so that
 * callers can fall back with `??`.
 */
import type { Face } from '../tree.ts';
import { NAMED_COLORS } from './named-colors.ts';

const hex = (value: number) => Math.min(255, value).toString(16).padStart(2, '0');

/** Half-transparent colours count as full ones, paler ones as none. */
export function parseColor(value: string): string | undefined {
  const text = value.trim().toLowerCase();
  // `hasOwn` keeps words like `constructor` from finding what objects inherit.
  if (Object.hasOwn(NAMED_COLORS, text)) return NAMED_COLORS[text];
  const [, digits] = /^#?([0-9a-f]{6})$/.exec(text) ?? [];
  if (digits) return `#${digits}`;
  const [, red, green, blue] = /^#([0-9a-f])([0-9a-f])([0-9a-f])$/.exec(text) ?? [];
  if (red && green && blue) return `#${red}${red}${green}${green}${blue}${blue}`;
  const written = /^rgba?\(\s*(\d+)[\s,]+(\d+)[\s,]+(\d+)(?:\s*[,/]\s*([\d.]+)(%?))?\s*\)$/.exec(text);
  if (!written) return undefined;
  const [, r, g, b, alpha = '1', percent] = written;
  // `50%` gives 50 / 100 = 0.5 and still counts; 0.4 does not.
  if (Number(alpha) / (percent ? 100 : 1) < 0.5) return undefined;
  return `#${[r, g, b].map((channel) => hex(Number(channel))).join('')}`;
}

export function parseInlineStyle(text: string): Record<string, string> {
  const style: Record<string, string> = Object.create(null);
  for (const declaration of text.split(';')) {
    const colon = declaration.indexOf(':');
    // Without a colon the index is -1; raised to 0 it gives an empty name, and the piece is
    // skipped.
    const property = declaration.slice(0, Math.max(0, colon)).trim().toLowerCase();
    if (property) {
      style[property] = declaration
        .slice(colon + 1)
        .replace(/!important/i, '')
        .trim();
    }
  }
  return style;
}

export function fontClass(family: string): Face {
  const first = family.split(',')[0]!.replace(/["']/g, '').trim().toLowerCase();
  if (/monospace|mono|courier|consol|menlo|code/.test(first)) return 'mono';
  // Asked before the serif names, since `sans-serif` contains `serif` too.
  if (first.includes('sans')) return 'sans';
  return /georgia|times|garamond|serif|palatino|book/.test(first) ? 'serif' : 'sans';
}

const sizeWords: Record<string, number> = {
  'xx-small': 9,
  'x-small': 10,
  small: 13,
  medium: 16,
  large: 18,
  'x-large': 24,
  'xx-large': 32,
};
const relativeWords: Record<string, number> = { smaller: 0.83, larger: 1.2 };

/** A font size in pixels, within text of the size `parentPx`. */
export function cssFontSize(value: string, parentPx: number): number | undefined {
  const text = value.trim().toLowerCase();
  // Factors to pixels: `12pt` is 12 * 4 / 3 = 16, and `150%` within 16 is 150 * 0.16 = 24.
  const units: Record<string, number> = { '': 1, px: 1, pt: 4 / 3, em: parentPx, rem: 16, '%': parentPx / 100 };
  const [, number, unit = ''] = /^([\d.]+)\s*([a-z%]*)$/.exec(text) ?? [];
  if (number !== undefined) return Object.hasOwn(units, unit) ? Number(number) * units[unit]! : undefined;
  if (Object.hasOwn(relativeWords, text)) return parentPx * relativeWords[text]!;
  return Object.hasOwn(sizeWords, text) ? sizeWords[text] : undefined;
}
