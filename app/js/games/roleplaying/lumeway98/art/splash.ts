/*
 * Paints the larger pictures of people: a portrait, the four ability tiles and a scene with
 * friends. An id is looked up for its look and its kit, and is also folded into a seed that
 * settles the choices made for variety, such as face, pose and scatter. Portraits and tiles put
 * the backdrop straight on the given Ink, build the foreground on a second Ink of the same pixel
 * size, outline that alone and then lay it over. The scene instead draws its figures directly and
 * goes over the result with brush strokes.
 */
import { drawBust, drawFigure } from '../../kit/lumeway/figures/figure.ts';
import { backHair, drawHead, type Face } from '../../kit/lumeway/figures/head.ts';
import { blend, clear, dark, hash, Ink, light } from '../../kit/lumeway/figures/ink.ts';
import { props } from '../../kit/lumeway/figures/props.ts';
import type { Look } from '../../kit/lumeway/people.ts';
import { CHARS } from '../data/chars.ts';
import { ELEMENTS } from '../data/elements.ts';
import { FOLK } from '../data/folk.ts';
import type { ElementId, PathId } from '../rules/types.ts';
import { elementPicture } from './things.ts';

/**
 * Stays between 0 and 9972. From the start value 11, "a" gives 11 × 31 + 97 = 438.
 */
const seedOf = (id: string): number => [...id].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 11);

type Pattern = (ink: Ink, colour: string, seed: number) => void;
/** What stands behind somebody, by what they do. Units are 100 × 140. */
const patterns: Readonly<Record<PathId | 'none', Pattern>> = {
  edge: (ink, c, seed) => {
    for (let i = 0; i < 9; i++) {
      // The last argument of hash tells apart the values drawn for one index, here place and
      // width. Reusing a number within a pattern would tie two properties together.
      const x = hash(i, seed, 1) * 110 - 5;
      ink.poly(clear(c, 0.3), [x, 0, x + 3 + hash(i, seed, 2) * 5, 0, x - 34, 140, x - 38, 140]);
    }
  },
  flood: (ink, c) => {
    // Each ring is 13 wider and 9 higher in radius than the last, from 18 × 8 up to 96 × 62, all
    // around (50, 118).
    for (let i = 0; i < 7; i++) ink.ring(clear(c, 0.34), 50, 118, 18 + i * 13, 8 + i * 9, 2.4);
  },
  rush: (ink, c, seed) => {
    // Fourteen narrow wedges around (50, 62), with a little jitter in the angle. Their length of
    // 130 is more than the 93 or so to the farthest corner, so their outer ends stay out of sight.
    for (let i = 0; i < 14; i++) {
      const a = (i / 14) * 6.283 + hash(i, seed, 1) * 0.2;
      ink.poly(clear(c, 0.28), [
        50,
        62,
        50 + Math.cos(a) * 130,
        62 + Math.sin(a) * 130,
        50 + Math.cos(a + 0.16) * 130,
        62 + Math.sin(a + 0.16) * 130,
      ]);
    }
  },
  ward: (ink, c) => {
    // Closed outlines nested inwards: the first spans y 4 to 128, the fifth 32 to 84.
    for (let i = 0; i < 5; i++)
      ink.line(
        clear(c, 0.4),
        [
          50,
          4 + i * 7,
          92 - i * 5,
          22 + i * 6,
          88 - i * 5,
          92 - i * 6,
          50,
          128 - i * 11,
          12 + i * 5,
          92 - i * 6,
          8 + i * 5,
          22 + i * 6,
        ],
        2,
        true,
      );
  },
  mend: (ink, c, seed) => {
    for (let i = 0; i < 16; i++) {
      const [x, y, r] = [hash(i, seed, 1) * 100, hash(i, seed, 2) * 130, 3 + hash(i, seed, 3) * 9];
      ink.ell(clear(c, 0.3), x, y, r);
      ink.ell(clear('#ffffff', 0.35), x - r * 0.3, y - r * 0.3, r * 0.24);
    }
  },
  choir: (ink, c) => {
    for (let i = 0; i < 6; i++)
      ink.line(clear(c, 0.45), [-4, 20 + i * 9, 24, 12 + i * 9, 52, 26 + i * 9, 80, 14 + i * 9, 104, 24 + i * 9], 1.6);
  },
  hex: (ink, c, seed) => {
    for (let i = 0; i < 13; i++) {
      // A factor of 0.87 is close to the sine of 60°, which makes these regular hexagons standing
      // on a point.
      const [x, y, r] = [hash(i, seed, 1) * 100, hash(i, seed, 2) * 130, 5 + hash(i, seed, 3) * 8];
      ink.line(
        clear(c, 0.45),
        [
          x,
          y - r,
          x + r * 0.87,
          y - r / 2,
          x + r * 0.87,
          y + r / 2,
          x,
          y + r,
          x - r * 0.87,
          y + r / 2,
          x - r * 0.87,
          y - r / 2,
        ],
        1.4,
        true,
      );
    }
  },
  // Used for people who have no kit and so no path: a window with 22 stars and a streak of glare.
  none: (ink, c, seed) => {
    ink.rect(clear(dark(c, 0.5), 0.6), 10, 12, 80, 62);
    ink.rect('#141c48', 14, 16, 72, 54);
    for (let i = 0; i < 22; i++) ink.ell('#e8e8ff', 15 + hash(i, seed, 1) * 70, 17 + hash(i, seed, 2) * 50, 0.8);
    ink.line(clear('#ffffff', 0.25), [20, 64, 54, 20], 5);
  },
};

const faces: readonly Face[] = ['calm', 'glad', 'calm', 'cross', 'calm'];

/** A large portrait: 200 × 280 in the files, any size of that shape here. */
export function drawSplash(ink: Ink, id: string): void {
  const folk = FOLK[id];
  if (!folk) return;
  const { look } = folk;
  // People may be in FOLK without being in CHARS. They then take their trim colour as tint and the
  // plain backdrop. The own-property test keeps a name inherited from Object from passing as a
  // kit.
  const kit = Object.hasOwn(CHARS, id) ? CHARS[id as keyof typeof CHARS] : undefined;
  const seed = seedOf(id);
  const tint = kit ? ELEMENTS[kit.elem].col : look.trim;
  const deep = dark(blend(look.coat, tint, 0.4), 0.55);
  ink.rect(ink.down([dark(deep, 0.3), deep, blend(deep, tint, 0.55)], 0, 140), 0, 0, 100, 140);
  patterns[kit?.path ?? 'none'](ink, light(tint, 0.25), seed);
  ink.glow(50, 70, 52, clear(light(tint, 0.4), 0.42));
  const isTurned = seed % 2 === 1;
  const held = look.holds && props[look.holds];
  // A separate layer lets the outline follow the bust and the held thing without touching the
  // pattern behind them. It has the same pixel size as the target, so it can be laid on without an
  // offset.
  const front = new Ink(ink.width, ink.height, 100, 140);
  drawBust(front, look, 48, 94, 84, { flip: isTurned, face: faces[seed % faces.length]! });
  // Place and tilt are mirrored along with the bust: 81 becomes 100 - 81 = 19, and the turn
  // changes sign.
  if (held) front.at(isTurned ? 19 : 81, 112, () => held(front), { scale: 1.15, turn: isTurned ? -0.28 : 0.28 });
  // The outline grows with the picture: 200 pixels wide gives about 1.5.
  front.outline('#1a1228', ink.width / 130);
  ink.lay(front);
  // Sparkles come after the bust has been laid down, so they may fall in front of it.
  for (let i = 0; i < 7; i++) {
    const [x, y, size] = [6 + hash(i, seed, 7) * 88, 8 + hash(i, seed, 8) * 120, 1.4 + hash(i, seed, 9) * 2.6];
    ink.poly(clear('#ffffff', 0.8), [
      x,
      y - size,
      x + size * 0.2,
      y - size * 0.2,
      x + size,
      y,
      x + size * 0.2,
      y + size * 0.2,
      x,
      y + size,
      x - size * 0.2,
      y + size * 0.2,
      x - size,
      y,
      x - size * 0.2,
      y - size * 0.2,
    ]);
  }
  ink.line(light(tint, 0.3), [3, 3, 97, 3, 97, 137, 3, 137], 1.2, true);
}

// ── Abilities ──

type Glyph = (ink: Ink, colour: string) => void;
/** What an ability mainly does, on 64 × 64. */
const glyphs: Readonly<Record<string, Glyph>> = {
  hit: (i, c) => {
    i.poly(c, [8, 50, 46, 8, 58, 6, 54, 18, 16, 56]);
    i.poly('#ffffff', [14, 48, 48, 12, 54, 10, 18, 52]);
  },
  near: (i, c) => {
    for (const [x, w] of [
      [6, 5],
      [24, 8],
      [44, 5],
    ] as const)
      i.poly(c, [x, 52, x + 12, 10, x + 12 + w, 12, x + w, 54]);
  },
  foes: (i, c) => {
    for (let r = 10; r < 32; r += 9) i.ring(c, 32, 34, r, r * 0.8, 3.4);
    i.ell('#ffffff', 32, 34, 5);
  },
  heal: (i, c) => {
    i.rect(c, 25, 10, 14, 44);
    i.rect(c, 10, 25, 44, 14);
    i.rect('#ffffff', 29, 14, 6, 36);
    i.rect('#ffffff', 14, 29, 36, 6);
  },
  shield: (i, c) => {
    i.blob(c, [10, 14, 32, 6, 54, 14, 50, 40, 32, 58, 14, 40]);
    i.blob('#ffffff', [18, 19, 32, 14, 32, 50, 20, 37]);
  },
  up: (i, c) => {
    for (const y of [12, 28]) i.poly(c, [32, y, 52, y + 18, 42, y + 18, 32, y + 10, 22, y + 18, 12, y + 18]);
    i.rect('#ffffff', 28, 46, 8, 10);
  },
  down: (i, c) => {
    for (const y of [8, 24]) i.poly(c, [32, y + 20, 52, y + 2, 42, y + 2, 32, y + 10, 22, y + 2, 12, y + 2]);
    i.rect('#ffffff', 28, 48, 8, 8);
  },
  burn: (i, c) => {
    i.blob(c, [32, 4, 46, 22, 52, 40, 40, 58, 24, 58, 12, 40, 20, 28, 26, 34]);
    i.blob('#fff4b0', [32, 32, 39, 44, 34, 55, 26, 52, 27, 42]);
  },
  rush: (i, c) => {
    for (const x of [8, 24]) i.poly(c, [x, 12, x + 26, 32, x, 52, x + 8, 32]);
    i.line('#ffffff', [4, 32, 18, 32], 4);
  },
  delay: (i, c) => {
    i.ring(c, 32, 32, 23, 23, 6);
    i.line('#ffffff', [32, 32, 32, 17], 4);
    i.line('#ffffff', [32, 32, 42, 38], 4);
  },
  power: (i, c) => {
    i.poly(c, [38, 4, 14, 36, 30, 36, 24, 60, 50, 24, 34, 24]);
    i.poly('#ffffff', [35, 12, 22, 32, 32, 32]);
  },
  stun: (i, c) => {
    for (let a = 0; a < 3; a++) {
      const [x, y] = [Math.cos(a * 1.047) * 25, Math.sin(a * 1.047) * 25];
      i.line(c, [32 - x, 32 - y, 32 + x, 32 + y], 6);
    }
    i.ell('#ffffff', 32, 32, 7);
  },
  taunt: (i, c) => {
    i.blob(c, [4, 32, 18, 16, 32, 12, 46, 16, 60, 32, 46, 48, 32, 52, 18, 48]);
    i.ell('#ffffff', 32, 32, 13);
    i.ell('#241a2c', 32, 32, 6);
  },
  fear: (i, c) => {
    i.blob(c, [12, 56, 12, 24, 32, 6, 52, 24, 52, 56, 42, 49, 32, 57, 22, 49]);
    for (const x of [24, 40]) i.ell('#241a2c', x, 28, 4.6, 6);
    i.ell('#241a2c', 32, 42, 4, 5);
  },
  crack: (i, c) => {
    i.blob(c, [10, 12, 54, 12, 50, 42, 32, 58, 14, 42]);
    i.poly('#241a2c', [36, 12, 26, 28, 36, 32, 24, 54, 33, 56, 44, 32, 35, 27, 43, 12]);
  },
};

/**
 * A leading hit on anything but a single foe shows its reach. Otherwise the first effect besides
 * the hit decides, so hit then burn on "foe" gives burn, and up then hit on "foes" gives up. An
 * effect without a picture falls back to hit if there is one among them, else to power; an empty
 * list gives hit. Each result is a key of glyphs, which the callers rely on when they index
 * without a check.
 */
const glyphOf = (to: string, fx: readonly (readonly unknown[])[]): string => {
  const kinds = fx.map(([kind]) => String(kind));
  const first = kinds.find((kind) => kind !== 'hit') ?? 'hit';
  if (kinds[0] === 'hit' && to !== 'foe') return to === 'foes' ? 'foes' : 'near';
  return glyphs[first] ? first : kinds.includes('hit') ? 'hit' : 'power';
};

/** One of four pictures: the blow shows what is in the hand, the skill what it does, the ultimate who does it, the technique where from. */
export function drawAbility(ink: Ink, id: string, letter: 'q' | 'e' | 't' | 'r'): void {
  // The id has to be in both CHARS and FOLK, since nothing here handles a missing entry as
  // drawSplash does.
  const kit = CHARS[id as keyof typeof CHARS];
  const { look } = FOLK[id]!;
  const colour = ELEMENTS[kit.elem as ElementId].col;
  // The ultimate takes more of the element colour and is darkened less, which sets it apart from
  // the other three.
  const base = dark(blend(look.coat, colour, letter === 'r' ? 0.75 : 0.5), letter === 'r' ? 0.3 : 0.5);
  ink.rect(ink.down([light(base, 0.16), dark(base, 0.45)], 0, 64), 0, 0, 64, 64);
  ink.glow(32, 30, 36, clear(light(colour, 0.3), letter === 'r' ? 0.75 : 0.45));
  const top = new Ink(ink.width, ink.height, 64, 64);
  const held = props[look.holds ?? 'fists']!;
  const own = light(blend(colour, look.trim, 0.35), 0.1);
  const head = (x: number, y: number, scale: number, face: Face) =>
    top.at(
      x,
      y,
      () => {
        backHair(top, look);
        drawHead(top, look, face);
      },
      { scale },
    );
  if (letter === 'q') {
    // Three trails behind the weapon, each fainter and thinner: opacity 0.55, 0.41, 0.27 and width
    // 2.4, 1.9, 1.4. They go on the backdrop layer, so they get no outline.
    for (let i = 0; i < 3; i++)
      ink.line(clear('#ffffff', 0.55 - i * 0.14), [8 + i * 5, 56, 30 + i * 5, 20, 58, 6 + i * 7], 2.4 - i * 0.5);
    top.at(27, 42, () => held(top), { scale: 1.06, turn: 0.75 });
  } else if (letter === 'e') {
    const { to, fx } = kit.skill;
    top.at(3, 1, () => glyphs[glyphOf(to, fx)]!(top, own), { scale: 0.9 });
    top.at(50, 54, () => held(top), { scale: 0.5, turn: 0.3 });
  } else if (letter === 'r') {
    // Twelve rays from the middle. At 60 long they pass the corners, which are about 45 away.
    for (let i = 0; i < 12; i++) {
      const a = (i / 12) * 6.283;
      ink.poly(clear('#ffffff', 0.3), [
        32,
        32,
        32 + Math.cos(a) * 60,
        32 + Math.sin(a) * 60,
        32 + Math.cos(a + 0.22) * 60,
        32 + Math.sin(a + 0.22) * 60,
      ]);
    }
    head(31, 38, 1.86, 'cross');
  } else {
    // The extra 5 on odd steps staggers the marks: (10, 57), (22, 47), (34, 47), (46, 37).
    for (let i = 0; i < 4; i++) ink.ell(clear('#ffffff', 0.35), 10 + i * 12, 57 - i * 5 - (i % 2) * 5, 3, 4.4, 0.5);
    top.at(28, 2, () => glyphs[glyphOf(kit.tech.to, kit.tech.fx)]!(top, own), { scale: 0.54 });
    head(21, 38, 1.15, 'glad');
  }
  top.outline('#17101f', ink.width / 50);
  ink.lay(top);
  // Size and place are worked out in whole pixels from the width: at 128 the mark is 29 wide and
  // starts at x 96, so it ends at 125, inside the tile. It is laid after the outline step and so
  // does not receive that outline.
  const mark = elementPicture(kit.elem, colour, Math.round(ink.width * 0.23));
  ink.lay(mark, Math.round(ink.width * 0.75), Math.round(ink.width * 0.02));
  ink.line(
    letter === 'r' ? '#ffe088' : clear('#ffffff', 0.55),
    [1.5, 1.5, 62.5, 1.5, 62.5, 62.5, 1.5, 62.5],
    2.2,
    true,
  );
}

/** Somebody in front of a place, as Solvarin saw it: with a broad brush. */
export function drawPainting(ink: Ink, id: string, look: Look, friends: readonly Look[]): void {
  // Works in pixels throughout, so the Ink needs units of one pixel; otherwise the figures and the
  // strokes below would not line up with the colours read from px.
  const seed = seedOf(id);
  const { width, height } = ink;
  const scale = height / 130;
  // Friends come first so that the main figure overlaps them. The first stands on the left and any
  // other on the right at one and the same spot, so the layout has room for two. At height 260 the
  // scale is 2, which makes friends 1.72 and the main figure 2.56.
  friends.forEach(
    (friend, index) =>
      void ink.at(
        width * (index ? 0.82 : 0.18),
        height * 0.9,
        () => drawFigure(ink, friend, index ? 'glad' : 'stand'),
        {
          scale: scale * 0.86,
          flip: index === 1,
          alpha: 0.75,
        },
      ),
  );
  ink.at(
    width * 0.5,
    height * 0.97,
    () => drawFigure(ink, look, (['cast', 'glad', 'stand', 'strike'] as const)[seed % 4]!),
    { scale: scale * 1.28, flip: seed % 3 === 0 },
  );
  ink.outline('#241830', Math.max(1, height / 240));
  // Strokes take the colour of where they begin.
  const before = ink.px.slice();
  // One stroke for every 260 pixels: 320 × 200 gives 246.
  const count = Math.round((width * height) / 260);
  for (let i = 0; i < count; i++) {
    const [x, y] = [Math.floor(hash(i, seed, 21) * width), Math.floor(hash(i, seed, 22) * height)];
    // Four bytes per pixel, row by row, which is why x and y are floored first. The index stays in
    // the picture only while hash is at least 0 and below 1. Reading from the copy keeps later
    // strokes from picking up the colour of earlier ones.
    const at = (y * width + x) * 4;
    const stroke = `rgba(${before[at]},${before[at + 1]},${before[at + 2]},0.42)`;
    const angle = -0.7 + hash(i, seed, 23) * 0.8;
    const length = 4 + hash(i, seed, 24) * 9;
    ink.line(stroke, [x, y, x + Math.cos(angle) * length, y + Math.sin(angle) * length], 2.2 + hash(i, seed, 25) * 2);
  }
}
