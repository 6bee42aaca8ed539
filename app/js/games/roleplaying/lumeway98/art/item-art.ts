/*
 * Turns an item id or a relic set name into a small picture drawn straight on the given Ink. The
 * name is first folded into a number, which picks the main colour and, for some kinds, the shape;
 * the item's kind or the relic's slot picks the drawing branch. Shapes are laid from back to
 * front, so their order matters, and the dark outline comes once at the end, after the chosen
 * branch has finished.
 */
import { dark, hash, type Ink, light } from '../../kit/lumeway/figures/ink.ts';
import { ITEMS } from '../data/items.ts';
import type { Slot } from '../data/relics.ts';

/**
 * The remainder keeps the running value between 0 and 99990, small enough for exact integers
 * however long the id is. From the start value 3, "a" gives 3 × 31 + 97 = 190, and "ab" then gives
 * 190 × 31 + 98 = 5988.
 */
const seedOf = (id: string): number => [...id].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 99991, 3);
const hues = [
  '#e87858',
  '#e8b048',
  '#88c058',
  '#48b8a0',
  '#58a0e0',
  '#8878e0',
  '#c868c0',
  '#e06888',
  '#a89878',
  '#78889c',
] as const;
const tiers = ['#a8b0c0', '#70a8f0', '#c088f0'] as const;

/** Small pictures of things: what kind of thing it is tells the shape, which one tells the colour. */
export function paintItem(ink: Ink, id: string): void {
  const item = ITEMS[id];
  // A last digit of 1, 2 or 3 is cut off before hashing, so the three tiers of one thing share
  // colour and shape and differ in rim and stars.
  const seed = seedOf(id.replace(/[123]$/, ''));
  const colour = hues[seed % hues.length]!;
  const tier = Number(id.at(-1)) || 0;
  // An id that ends in a letter has tier 0, which looks up index -1, finds nothing and falls back
  // to gold.
  const rim = tiers[tier - 1] ?? '#e8c060';
  if (!item) return;
  if (item.kind === 'book') {
    ink.rect(dark(rim, 0.4), 6, 5, 21, 24);
    ink.rect(rim, 5, 3, 20, 24);
    ink.rect('#fff8e8', 7, 25, 18, 2.4);
    ink.line(light(rim, 0.5), [9, 9, 21, 9], 2);
    ink.line(light(rim, 0.5), [9, 13, 17, 13], 2);
  } else if (item.kind === 'foe' || item.kind === 'path') {
    // Colour and shape come from the same seed, so they are tied: shape 2, for instance, appears
    // only with hue 2 or hue 7.
    const shape = seed % 5;
    ink.ell(dark(rim, 0.5), 16, 17, 13, 12);
    ink.ell(dark(rim, 0.2), 16, 16, 12, 11.4);
    if (item.kind === 'path') ink.poly(colour, [16, 5, 24, 16, 16, 27, 8, 16]);
    else if (shape === 0) ink.ring(colour, 16, 16, 6, 6, 4);
    else if (shape === 1) ink.poly(colour, [16, 7, 24, 13, 21, 24, 11, 24, 8, 13]);
    else if (shape === 2) ink.blob(colour, [9, 12, 16, 8, 23, 12, 22, 22, 10, 22]);
    else if (shape === 3)
      for (const [x, y] of [
        [12, 13],
        [20, 13],
        [16, 20],
      ] as const)
        ink.ell(colour, x, y, 4.4);
    else ink.line(colour, [9, 21, 14, 11, 19, 20, 23, 10], 4);
    ink.ell(light(colour, 0.6), 13, 12, 1.6);
    // One star per tier, 5 units apart: tier 3 puts them at 11, 16 and 21.
    for (let star = 0; star < tier; star++) ink.ell('#fff0a0', 11 + star * 5, 28, 1.6);
  } else if (item.kind === 'boss') {
    ink.poly('#c83a5a', [9, 2, 15, 2, 18, 14, 12, 14]);
    ink.poly('#f0e8f0', [17, 2, 23, 2, 20, 14, 14, 14]);
    ink.ell(dark('#e8b840', 0.35), 16, 21, 9.6);
    ink.ell('#e8b840', 16, 20, 9);
    ink.ell(colour, 16, 20, 5.4);
    ink.ell('#ffffff', 14, 18, 1.5);
  } else if (item.kind === 'food') drawFood(ink, id);
  else if (item.kind === 'pass') {
    ink.rect(dark('#e8608a', 0.4), 3, 10, 27, 14);
    ink.rect('#f07aa0', 2, 8, 27, 14);
    ink.poly('#fff0a0', [15, 9.6, 17, 14, 21, 15, 17, 16, 15, 20.4, 13, 16, 9, 15, 13, 14]);
    for (const y of [10, 13, 16, 19]) ink.ell('#3a1c38', 25, y, 0.9);
  } else if (item.kind === 'raw') {
    ink.blob(dark(colour, 0.35), [6, 12, 16, 8, 26, 12, 27, 27, 5, 27]);
    ink.blob(colour, [7, 11, 16, 8, 25, 11, 25, 26, 7, 26]);
    ink.line('#f8f0d8', [9, 11, 16, 13, 23, 11], 1.8);
    for (let i = 0; i < 4; i++) ink.ell(light(colour, 0.5), 10 + hash(i, seed, 1) * 12, 16 + hash(i, seed, 2) * 8, 1.3);
  } else {
    ink.rect(dark('#a87848', 0.35), 5, 10, 23, 18);
    ink.rect('#c89860', 4, 8, 23, 18);
    ink.rect('#fff4d8', 8, 12, 15, 10);
    ink.ell(colour, 15.5, 17, 3.6);
  }
  ink.outline('#1a1430', 1);
}

/**
 * Picks by exact id, and any food without its own branch gets the last picture. Steam is drawn
 * after the vessel so that it lies on top.
 */
function drawFood(ink: Ink, id: string): void {
  const steam = () => ink.line('rgba(255,255,255,0.8)', [14, 9, 16, 6, 14, 3], 1.4);
  if (id === 'tea' || id === 'compote') {
    ink.rect(id === 'tea' ? '#d88838' : '#e05878', 9, 9, 13, 17);
    ink.rect('rgba(255,255,255,0.4)', 10, 9, 3, 16);
    ink.rect('#a8b0c4', 8, 17, 15, 10);
    ink.line('#a8b0c4', [22, 19, 27, 21, 22, 25], 2);
    steam();
  } else if (id === 'soup') {
    ink.blob('#f0f0f8', [3, 14, 29, 14, 24, 27, 8, 27]);
    ink.ell('#e08838', 16, 14, 12, 3.4);
    steam();
  } else if (id === 'bun') {
    ink.blob('#d89048', [4, 20, 8, 11, 16, 8, 24, 11, 28, 20, 24, 26, 8, 26]);
    for (const [x, y] of [
      [11, 14],
      [16, 12],
      [20, 16],
      [13, 18],
    ] as const)
      ink.ell('#2c2030', x, y, 1.1);
  } else if (id === 'egg') {
    ink.ell('#fff8ec', 16, 17, 8, 10.5);
    ink.ell('#ffffff', 13, 12, 2.4, 3);
  } else {
    ink.blob('#c87838', [5, 18, 11, 9, 22, 10, 26, 18, 21, 26, 10, 26]);
    ink.line('#f8f0e0', [23, 13, 29, 7], 3);
    ink.blob('#c0c8d8', [3, 22, 16, 19, 28, 22, 25, 29, 7, 29]);
  }
}

export function paintRelic(ink: Ink, set: string, slot: Slot): void {
  // The slot plays no part in the seed, so all pieces of a set share one colour.
  const colour = hues[seedOf(set) % hues.length]!;
  const shade = dark(colour, 0.35);
  const shapes: Readonly<Record<Slot, () => void>> = {
    head: () => {
      ink.blob(colour, [6, 20, 9, 8, 23, 8, 26, 20]);
      ink.ell(shade, 16, 21, 14, 3.4);
    },
    hands: () => {
      ink.blob(colour, [9, 28, 8, 14, 11, 5, 14, 13, 17, 4, 20, 13, 25, 12, 23, 22, 21, 28]);
      ink.rect('#fff4e0', 9, 25, 13, 4);
    },
    body: () => {
      ink.blob(colour, [5, 10, 12, 5, 20, 5, 27, 10, 24, 16, 23, 28, 9, 28, 8, 16]);
      ink.line('#fff4e0', [16, 7, 16, 27], 1.6);
    },
    feet: () => {
      ink.blob(colour, [8, 5, 17, 5, 17, 18, 28, 22, 28, 27, 7, 27]);
      ink.rect(shade, 7, 26, 22, 3);
    },
    sphere: () => {
      ink.ell(shade, 16, 17, 11.6);
      ink.ell(colour, 16, 16, 11);
      ink.ell('rgba(255,255,255,0.7)', 12, 11, 3, 2.2, -0.5);
    },
    rope: () => {
      // The middle ring is recognised by its radius, so a new value in the list must also go into
      // the comparison, or the shade is lost.
      for (const r of [10, 6.4, 3]) ink.ring(r === 6.4 ? shade : colour, 16, 16, r, r * 0.86, 3);
      ink.line(colour, [24, 20, 29, 28], 3);
    },
  };
  shapes[slot]();
  ink.outline('#1a1430', 1);
}
