// Everybody who walks, sits and eats here; each pose is painted once.
import { Pictures } from '#kits/games/pictures.ts';
import type { Direction, Expression, Group, TypeId } from '../rules/records.ts';
import { blit, cached, dot, ell, finish, grad, limb, mk, poly, rrect, type Sprite, shadow, sleeve } from './art.ts';
import { hash, INK, ikat, PALETTES, type Pen, patternOf, rng, shade, TAU } from './ornament.ts';

/**
 * Each value except 'none' has a branch in drawHat, with 'scarf' and 'veil' sharing one. Whatever
 * has no branch falls to the last else there, which paints a strip of hair across the crown.
 */
type Hat = 'doppi' | 'scarf' | 'turban' | 'helmet' | 'cap' | 'toque' | 'bow' | 'fur' | 'veil' | 'none';
export interface Person {
  /**
   * Stands for the whole look in the caches: charSprite and fabric look pictures up by it, not by
   * the colours. Two persons with one key but different clothes would therefore share whichever
   * picture was painted first.
   */
  key: string;
  scale: number;
  skin: string;
  top: string;
  /**
   * Besides the cloth this lengthens the garment in paintBody, and 'chapan' also ties a red sash.
   * Without it the top is one flat colour.
   */
  pattern?: 'atlas' | 'chapan';
  hat: Hat;
  hatColour: string;
  hair: string;
  beard?: string;
  isWoman?: boolean;
  chef?: boolean;
}
export type Act = 'walk' | 'stand' | 'sit' | 'use' | 'stir' | 'chop' | 'pour' | 'write' | 'wipe';
export interface Pose {
  dir: Direction;
  act: Act;
  /**
   * A running counter, not negative. The painting may depend on it only modulo 4, because
   * charSprite stores sprites under frame % 4.
   */
  frame: number;
  expr?: Expression;
  /** How many hands are full. */
  holds?: number;
}

export const COOK: Person = {
  key: 'cook',
  scale: 1.06,
  skin: '#d99a66',
  top: '#f4efe2',
  hat: 'doppi',
  hatColour: '#1d2b3a',
  hair: '#1c120c',
  beard: '#1c120c',
  chef: true,
};

const skins = ['#d99a66', '#e0a878', '#c98a58', '#e8b48a'];
/**
 * Every entry turns a variant number into a look without its key, which guestOf adds. The number
 * must be a whole one from 0 up: a negative remainder would index outside the arrays, and the "!"
 * would hide the undefined. The result must depend on nothing else, or the caches would hold a
 * stale look.
 */
const looks: Readonly<Record<TypeId, (at: number) => Omit<Person, 'key'>>> = {
  // Skin and top go round in fours and the helmet in threes, so they drift apart. Variant 5 takes
  // skin 1, top 1 (blue) and helmet 2 (orange).
  worker: (at) => ({
    scale: 1,
    skin: skins[at % 4]!,
    top: ['#e07a24', '#3a6ea8', '#e8a020', '#c85a30'][at % 4]!,
    hat: 'helmet',
    hatColour: ['#ffd030', '#f0f0f0', '#e85028'][at % 3]!,
    hair: '#2a1a10',
  }),
  aunt: (at) => ({
    scale: 0.98,
    skin: skins[(at + 1) % 4]!,
    top: ['#a82a5a', '#2a7a5a', '#7a3a9a', '#c86020'][at % 4]!,
    pattern: 'atlas',
    hat: 'scarf',
    hatColour: ['#f0e0b0', '#e8607a', '#5ab0c8'][at % 3]!,
    hair: '#2a1a14',
    isWoman: true,
  }),
  student: (at) => ({
    scale: 0.95,
    skin: skins[at % 4]!,
    top: ['#4a8a4a', '#4a5a9a', '#b84a4a', '#e0e0e8'][at % 4]!,
    hat: at % 3 === 2 ? 'none' : 'cap',
    hatColour: ['#c83a3a', '#2a4a8a'][at % 2]!,
    hair: '#3a2414',
    isWoman: at % 2 === 1,
  }),
  // Odd variants wear the turban, even ones the doppi. The beard colour starts with '#f', which is
  // what makes drawBeard paint it long.
  elder: (at) => ({
    scale: 1,
    skin: skins[(at + 2) % 4]!,
    top: '#2a5a4a',
    pattern: 'chapan',
    hat: at % 2 ? 'turban' : 'doppi',
    hatColour: at % 2 ? '#f4f0e4' : '#20303c',
    hair: '#e8e8e8',
    beard: '#f2f2f0',
  }),
  // Variants 2 and 3 of each four are the small ones: 2 has scale 0.68 and a doppi, 3 has scale
  // 0.76 and a bow. Variants 0 and 1 are full size, and 1 wears the atlas.
  family: (at) =>
    at % 4 > 1
      ? {
          scale: 0.68 + (at % 2) * 0.08,
          skin: skins[at % 4]!,
          top: ['#f0b030', '#50a0d8'][at % 2]!,
          hat: at % 2 ? 'bow' : 'doppi',
          hatColour: at % 2 ? '#f0609a' : '#20303c',
          hair: '#2a1a10',
          isWoman: at % 2 === 1,
        }
      : {
          scale: 1,
          skin: skins[at % 4]!,
          top: at % 2 ? '#c84a7a' : '#5a7a9a',
          ...(at % 2 ? { pattern: 'atlas' as const } : {}),
          hat: at % 2 ? 'scarf' : 'doppi',
          hatColour: at % 2 ? '#f4d8e0' : '#1d2b3a',
          hair: '#20140c',
          isWoman: at % 2 === 1,
        },
  merchant: (at) => ({
    scale: 1.04,
    skin: skins[(at + 2) % 4]!,
    top: '#7a2a6a',
    pattern: 'chapan',
    hat: at % 2 ? 'fur' : 'turban',
    hatColour: at % 2 ? '#5a3a22' : '#e8c050',
    hair: '#20140c',
    beard: '#2a1a10',
  }),
  // Variant 0 is a grown woman in grey. Her key becomes 'pupil0', which paintBody compares
  // literally to draw the line down her front, so a change to the numbering here has to be made
  // there too.
  pupil: (at) =>
    at === 0
      ? { scale: 0.98, skin: skins[1]!, top: '#4a4a6a', hat: 'none', hatColour: '#fff', hair: '#4a2a18', isWoman: true }
      : {
          scale: 0.7,
          skin: skins[at % 4]!,
          top: '#f4f4f4',
          hat: at % 2 ? 'bow' : 'none',
          hatColour: '#fff',
          hair: ['#2a1a10', '#6a3a1a', '#141010'][at % 3]!,
          isWoman: at % 2 === 1,
        },
  // Variant 0 wears the veil and variant 1 the plain dark top. From 2 on they are guests in atlas,
  // for instance 2 in '#e0a030' with a scarf.
  bride: (at) =>
    at === 0
      ? {
          scale: 0.98,
          skin: skins[3]!,
          top: '#ffffff',
          hat: 'veil',
          hatColour: '#ffffff',
          hair: '#20140c',
          isWoman: true,
        }
      : {
          scale: 1,
          skin: skins[at % 4]!,
          top: at === 1 ? '#24242e' : ['#c83a5a', '#3a7ac8', '#e0a030'][at % 3]!,
          ...(at > 1 ? { pattern: 'atlas' as const } : {}),
          hat: at % 2 ? 'doppi' : 'scarf',
          hatColour: at % 2 ? '#182430' : '#f0d0a0',
          hair: '#20140c',
          isWoman: at % 2 === 0,
        },
};
/**
 * One shared object for all courier groups, so they share one set of sprites as well. It must not
 * be changed in place.
 */
const courier: Person = {
  key: 'courier',
  scale: 0.98,
  skin: '#d99a66',
  top: '#2f9e5a',
  hat: 'cap',
  hatColour: '#2f9e5a',
  hair: '#20140c',
};

/** The same party looks the same all evening. */
export function personOf({ id, type, courier: isCourier }: Group, at: number): Person {
  // Comes before any look at the type, since a courier group carries a type too and would
  // otherwise be dressed by it.
  if (isCourier) return courier;
  // For these three types the place in the party decides the role, so it is used as it is. The
  // others mix in the group id: id 5 at place 2 gives (5 + 6) % 8 = 3. As 3 and 8 share no factor,
  // eight neighbours in one party get eight different variants, and no such type has more than
  // eight looks to paint.
  return guestOf(type, type === 'pupil' || type === 'bride' || type === 'family' ? at : (id + at * 3) % 8);
}
export const guestOf = (type: TypeId, variant: number): Person => ({
  key: `${type}${variant}`,
  ...looks[type](variant),
});

const fabrics = new Pictures<HTMLCanvasElement>(120, 'oldest');
function fabric(pen: Pen, { key, top, pattern }: Person): string | CanvasPattern {
  if (!pattern) return top;
  const seed = hash(key);
  // The tile is looked up by pattern and key and its weave is seeded by the key, so a person keeps
  // the same cloth in every pose.
  const tile = fabrics.get(`${pattern}${key}`, () =>
    pattern === 'atlas'
      ? ikat(seed, 40, 64, [top, '#ffd23f', '#f7f0e0', shade(top, -0.35), '#2f9e5a', top], {
          kind: 'flame',
          tileH: 32,
          feather: 0.09,
          bg: top,
        })
      : ikat(seed, 36, 36, PALETTES.chapan, { kind: 'stripe', tileH: 36, feather: 0.04 }),
  );
  return patternOf(pen, tile, 0.5);
}

// ── Faces ──

export function mouth(pen: Pen, x: number, y: number, expr: Expression, wide = 1): void {
  // The point (x, y) is the middle of the mouth. The factor wide stretches the happy mouth alone;
  // drawHead passes 0.7 for it in the side view.
  pen.beginPath();
  if (expr === 'happy') {
    pen.moveTo(x - 2.2 * wide, y - 0.5);
    pen.quadraticCurveTo(x, y + 3.4, x + 2.2 * wide, y - 0.5);
    pen.closePath();
    finish(pen, '#8a2020', INK, 1);
  } else if (expr === 'eat') ell(pen, x, y + 0.4, 1.3, 1.5, '#8a2020', INK, 1);
  else {
    // An angry mouth has its ends 1 below y and its control point 2 above, so the corners hang. An
    // impatient one is nearly flat with the right end raised, and what remains is a shallow smile.
    const [half, dip] = expr === 'angry' ? [2, -2] : expr === 'impatient' ? [1.6, 0.2] : [1.6, 1.6];
    pen.moveTo(x - half, y + (expr === 'angry' ? 1 : 0));
    pen.quadraticCurveTo(x, y + dip, x + half, y + (expr === 'angry' ? 1 : expr === 'impatient' ? -0.5 : 0));
    finish(pen, undefined, INK, 1);
  }
}
function eyes(pen: Pen, y: number, expr: Expression, spread = 3.2): void {
  // The pair is mirrored about x = 0, so the pen's origin has to lie on the axis of the face.
  for (const side of [-1, 1]) {
    if (expr === 'happy' || expr === 'eat') {
      pen.beginPath();
      // Running from π to 0 clockwise draws the upper half of the circle, which reads as an eye
      // closed in a smile.
      pen.arc(side * spread, y + 0.6, 1.2, Math.PI, 0);
      finish(pen, undefined, INK, 1.1);
    } else ell(pen, side * spread, y, 0.95, 1.35, INK);
    // Only these two moods have brows. The angry ones drop steeply towards the nose, from y - 4
    // outside to y - 1.4 inside; the impatient ones merely from y - 3 to y - 2.2.
    if (expr !== 'angry' && expr !== 'impatient') continue;
    limb(
      pen,
      [
        [side * (spread + 1.7), y - 3 - (expr === 'angry' ? 1 : 0)],
        [side * (spread - 1.6), y - 2.2 + (expr === 'angry' ? 0.8 : 0)],
      ],
      1.1,
      INK,
    );
  }
}

/**
 * All figures are drawn in unscaled units with the feet at y = 0 and up being negative, so the
 * centre of the head is 44 above the ground. charSprite applies the person's scale around this.
 */
const headY = -44;
const headR = 9;

function drawHat(pen: Pen, { hat, hatColour: colour, hair }: Person, view: 'front' | 'back' | 'side'): void {
  const top = headY - headR;
  if (hat === 'doppi') {
    poly(
      pen,
      [
        [-7.8, headY - 3.8],
        [-6.2, top - 3.2],
        [6.2, top - 3.2],
        [7.8, headY - 3.8],
      ],
      colour,
      INK,
    );
    for (const x of [-4, 0, 4]) ell(pen, x, headY - 7.4, 1.1, 1.8, '#f4f0e4');
    limb(
      pen,
      [
        [-7.2, headY - 4.6],
        [7.2, headY - 4.6],
      ],
      1,
      '#f4f0e4',
    );
  } else if (hat === 'helmet') {
    pen.beginPath();
    pen.arc(0, headY - 2, headR + 0.8, Math.PI, 0);
    pen.closePath();
    finish(pen, colour, INK);
    rrect(pen, -2, top - 3, 4, 8, 2, shade(colour, 0.3));
    // Seen from the side the brim runs from -8 to 13 and juts out to the right, where the side
    // view faces. Otherwise it lies evenly from -11 to 11.
    rrect(pen, view === 'side' ? -8 : -11, headY - 4, view === 'side' ? 21 : 22, 3, 1.5, colour, INK, 1);
  } else if (hat === 'cap') {
    pen.beginPath();
    pen.arc(0, headY - 2, headR + 0.4, Math.PI, 0);
    pen.closePath();
    finish(pen, colour, INK);
    if (view !== 'back')
      rrect(
        pen,
        view === 'side' ? 4 : -8,
        headY - 4,
        view === 'side' ? 11 : 16,
        2.6,
        1.3,
        shade(colour, -0.25),
        INK,
        1,
      );
  } else if (hat === 'turban') {
    ell(pen, 0, headY - 7, 10.5, 6.4, colour, INK);
    // Each fold higher up is narrower, with half-widths of 9.6, 8.1 and 6.6, to follow the
    // rounding of the cloth.
    for (const lift of [0, 3, 6]) {
      pen.beginPath();
      pen.ellipse(0, headY - 4 - lift, 9.6 - lift * 0.5, 3, 0.1, Math.PI, 0);
      finish(pen, undefined, shade(colour, -0.22), 1);
    }
  } else if (hat === 'fur') {
    ell(pen, 0, headY - 6.5, 11, 6, colour, INK);
    // A fixed seed puts the tufts in the same places in each sprite; otherwise the fur would
    // flicker as the poses change.
    const random = rng(9);
    for (let tuft = 0; tuft < 16; tuft++)
      limb(
        pen,
        [
          [(random() - 0.5) * 18, headY - 9 + random() * 6],
          [(random() - 0.5) * 18, headY - 8 + random() * 6],
        ],
        0.7,
        shade(colour, 0.25),
      );
  } else if (hat === 'scarf' || hat === 'veil') {
    pen.beginPath();
    // From behind the cloth covers the whole head. In the other views the arc goes over the crown
    // and the curve returns at forehead height, which leaves the face open.
    if (view === 'back') pen.ellipse(0, headY, headR + 1.4, headR + 1.6, 0, 0, TAU);
    else {
      pen.arc(0, headY, headR + 1.3, Math.PI * 0.92, Math.PI * 2.08);
      pen.quadraticCurveTo(0, headY - 8.5, -headR - 1.2, headY + 2);
    }
    finish(pen, colour, INK);
    if (hat === 'veil')
      poly(
        pen,
        [
          [-10, headY],
          [-13, -16],
          [-7, -14],
          [-8, headY + 6],
        ],
        'rgba(255,255,255,0.8)',
        '#b8b8c8',
        0.8,
      );
    else for (const x of [-6, 0, 6]) dot(pen, x, headY - 8.6 + Math.abs(x) * 0.25, 0.9, shade(colour, -0.35));
  } else if (hat === 'bow') {
    for (const side of [-1, 1]) ell(pen, side * 5, headY - 9.5, 4, 2.8, colour, INK, 1);
    dot(pen, 0, headY - 9.5, 1.6, shade(colour, -0.15));
  } else if (hat === 'toque') rrect(pen, -7, top - 9, 14, 14, 5, colour, INK);
  else
    limb(
      pen,
      [
        [-5, top + 1],
        [0, top],
        [5, top + 1],
      ],
      3,
      hair,
    );
}

function drawHead(pen: Pen, person: Person, view: 'front' | 'back' | 'side', expr: Expression): void {
  const { skin, hair, beard, isWoman } = person;
  // These strands come before the head, so that the head covers their upper ends. The side view
  // leaves them out.
  if (isWoman && view !== 'side')
    for (const side of [-1, 1])
      sleeve(
        pen,
        [
          [side * 7.5, headY + 3],
          [side * 8.5, headY + 13],
        ],
        2.4,
        hair,
      );
  ell(pen, 0, headY, headR, headR + 0.4, skin, INK);
  if (view === 'back') {
    pen.beginPath();
    pen.arc(0, headY - 0.4, headR - 0.6, Math.PI * 0.85, Math.PI * 2.15);
    pen.quadraticCurveTo(0, headY + 8, -headR + 1.5, headY + 4);
    finish(pen, hair);
  } else if (view === 'front') {
    pen.beginPath();
    pen.arc(0, headY, headR - 0.5, Math.PI * 1.06, Math.PI * 1.94);
    pen.quadraticCurveTo(0, headY - 6.5, -headR + 0.9, headY - 1.6);
    finish(pen, hair);
    for (const side of [-1, 1]) dot(pen, side * 5.4, headY + 2.6, 1.7, 'rgba(220,90,70,0.28)');
    eyes(pen, headY - 0.6, expr);
    // The beard has to come before the mouth: its upper edge sags to about headY + 3.8 in the
    // middle, so it would paint over a mouth at headY + 4.4.
    if (beard) drawBeard(pen, beard, 0);
    mouth(pen, 0, headY + 4.4, expr);
    limb(
      pen,
      [
        [0, headY + 0.8],
        [0.8, headY + 2],
      ],
      0.9,
      shade(skin, -0.3),
    );
  } else {
    pen.beginPath();
    pen.arc(0, headY, headR - 0.5, Math.PI * 0.8, Math.PI * 1.9);
    pen.quadraticCurveTo(-1, headY - 4, -3.4, headY + 5);
    finish(pen, hair);
    ell(pen, headR - 0.4, headY + 1.4, 1.7, 1.4, skin, INK, 0.9);
    // A profile shows one eye, so it is drawn directly and not through eyes(), which paints a
    // mirrored pair. Of the moods only the angry one gets a brow here; the mouth carries the rest.
    ell(pen, 4.6, headY - 0.8, 0.95, 1.35, INK);
    if (expr === 'angry')
      limb(
        pen,
        [
          [2.6, headY - 4],
          [6.4, headY - 2.6],
        ],
        1.1,
        INK,
      );
    if (beard) drawBeard(pen, beard, 3);
    mouth(pen, 5, headY + 4.4, expr, 0.7);
  }
  drawHat(pen, person, view);
}
function drawBeard(pen: Pen, colour: string, x: number): void {
  // The length follows from the colour: one that starts with '#f' gives a long beard with a grey
  // outline, any other a short one without. Changing a beard to a pale tint can thus change its
  // shape too.
  const isLong = colour.startsWith('#f');
  pen.beginPath();
  pen.moveTo(x - 6.5, headY + 2.6);
  pen.quadraticCurveTo(x - 5, headY + (isLong ? 15 : 10), x, headY + (isLong ? 17 : 10.4));
  pen.quadraticCurveTo(x + 5, headY + (isLong ? 15 : 10), x + 6, headY + 2.6);
  pen.quadraticCurveTo(x, headY + 5, x - 6.5, headY + 2.6);
  finish(pen, colour, isLong ? '#b8b8b0' : undefined, 0.8);
}

// ── Bodies ──

const stride = [0, 3, 0, -3];

/**
 * Paints legs, torso and arms in that order, each over the last. Left and right come out the same
 * here, because charSprite mirrors the pen for left.
 */
function paintBody(pen: Pen, person: Person, pose: Pose): void {
  const { top, skin, isWoman, chef } = person;
  const isSide = pose.dir === 'left' || pose.dir === 'right';
  const isSitting = pose.act === 'sit';
  // The legs are together in frames 0 and 2 and apart, in opposite ways, in 1 and 3. Frame 5 is 5
  // % 4 = 1, a step of 3.
  const step = pose.act === 'walk' ? stride[pose.frame % 4]! : 0;
  const cloth = fabric(pen, person);
  const trousers = chef ? '#3a3a44' : isWoman ? shade(top, -0.4) : '#3c3a46';
  if (isSitting) {
    ell(pen, isSide ? 4 : 0, -7, isSide ? 12 : 13, 5.5, isWoman ? cloth : trousers, INK);
    // This shift is deliberately left in force: the torso, the arms and then the head, which
    // charSprite draws with the same pen, all sink by 7 with it.
    pen.translate(0, 7);
  } else {
    for (const side of [-1, 1]) {
      // From the side both legs start at the hip and swing apart by the step. From front or back
      // they stay at ±4 and the stepping one is lifted by 2 instead.
      const x = isSide ? side * step : side * 4;
      const lift = isSide ? 0 : side * step > 0 ? 2 : 0;
      sleeve(
        pen,
        [
          [isSide ? 0 : x, -14],
          [x, -3 - lift],
        ],
        4.6,
        trousers,
      );
      ell(pen, x + (isSide ? 1.4 : 0), -1.6 - lift, 3.6, 2, '#2a1a12', INK, 0.8);
    }
  }
  // Women and patterned clothes get the long garment down to -7, the rest a short one to -13. The
  // tests for hem > -10 below recognise the long one and flare it by 2.5.
  const hem = isWoman || person.pattern ? -7 : -13;
  const wide = isSide ? 7.5 : 9.5;
  const body = () => {
    pen.beginPath();
    pen.moveTo(-wide + 2.5, -35);
    pen.quadraticCurveTo(0, -38, wide - 2.5, -35);
    pen.lineTo(wide + (hem > -10 ? 2.5 : 0.5), hem);
    pen.quadraticCurveTo(0, hem + 2.5, -wide - (hem > -10 ? 2.5 : 0.5), hem);
    pen.closePath();
  };
  body();
  finish(pen, cloth, INK, 1.4);
  body();
  // The same outline is filled again, from light at the left to dark at the right, so that flat
  // colours and woven patterns alike look round.
  finish(pen, grad(pen, -wide, 0, wide, 0, ['rgba(255,255,255,0.16)', 'rgba(255,255,255,0)', 'rgba(0,0,0,0.22)']));
  if (chef) {
    if (pose.dir !== 'up') rrect(pen, isSide ? -2 : -6.5, -29, isSide ? 9.5 : 13, 19, 2, '#c8432a', INK, 1);
    else
      limb(
        pen,
        [
          [-8, -24],
          [8, -24],
        ],
        2,
        '#c8432a',
      );
  } else if (person.pattern === 'chapan')
    limb(
      pen,
      [
        [-wide, -21],
        [wide, -21],
      ],
      2.6,
      '#c8432a',
    );
  else if (person.key === 'pupil0')
    limb(
      pen,
      [
        [0, -34],
        [0, -14],
      ],
      1,
      '#8a8aa0',
    );
  drawArms(pen, person, pose, isSide, step, skin);
}

/** Where a hand is, from the shoulder, by what it does. */
const hands: Readonly<Partial<Record<Act, (t: number) => readonly [number, number]>>> = {
  // The argument t is -1 or 1, so this hand swings between 4 and 10. Acts missing from the table,
  // such as 'walk' and 'sit', leave the hand to the posture rules in drawArms.
  stir: (t) => [7 + t * 3, -28],
  chop: (t) => [7, -22 - t * 4],
  pour: () => [8, -30],
  write: (t) => [4 + t, -24],
  wipe: (t) => [6 + t * 4, -21],
  use: () => [7, -26],
};
function drawArms(pen: Pen, person: Person, pose: Pose, isSide: boolean, step: number, skin: string): void {
  const { top, chef } = person;
  const colour = person.pattern ? shade(top, -0.1) : top;
  const t = pose.frame % 2 ? 1 : -1;
  const { holds = 0 } = pose;
  // In the side view a single arm is drawn, the one that counts as side 1.
  for (const side of isSide ? ([1] as const) : ([-1, 1] as const)) {
    const shoulder = [isSide ? 0 : side * 7.5, -32] as const;
    const busy = hands[pose.act]?.(t);
    // The hand of side 1 fills first: one thing held gives 1 > 0 there and 1 > 1, false, on the
    // other side. Two things fill both.
    const isHolding = holds > (side === 1 ? 0 : 1);
    // Carrying wins over working, working over sitting, and a hanging arm is what is left.
    // Stirring takes both hands, while the other acts in the table move only side 1.
    const hand: readonly [number, number] = isHolding
      ? [isSide ? 10 : side * 11, -26]
      : busy && (side === 1 || pose.act === 'stir')
        ? [isSide ? busy[0] : side * busy[0], busy[1]]
        : pose.act === 'sit'
          ? [isSide ? 8 : side * 7, -20]
          : [isSide ? -step : side * 10.5, -19 + (isSide ? 0 : side * step * 0.4)];
    const elbow = [(shoulder[0] + hand[0]) / 2 + (isSide ? -1 : side * 2), (shoulder[1] + hand[1]) / 2 + 2] as const;
    sleeve(pen, [shoulder, elbow, hand], chef ? 4.2 : 3.8, colour);
    // Bare forearms go over the sleeve already painted, so the sleeve seems rolled up to the
    // elbow.
    if (chef) limb(pen, [elbow, hand], 3.2, skin);
    ell(pen, hand[0], hand[1], 2.2, 2.2, skin, INK, 0.9);
  }
}

export function charSprite(person: Person, pose: Pose): Sprite {
  const { dir, act, frame, expr = 'ok', holds = 0 } = pose;
  const isMirrored = dir === 'left';
  // Has to name everything the painting depends on; a new field of Pose that changes the picture
  // must be added here, or old sprites come back for it. The defaults are filled in first, so a
  // missing expression and 'ok' share one entry.
  const key = `${person.key}|${isMirrored ? 'right' : dir}|${isMirrored ? 'L' : 'R'}|${act}|${frame % 4}|${expr}|${holds}|${person.scale}`;
  return cached(key, () =>
    mk(48 * person.scale, 76 * person.scale, 24 * person.scale, 70 * person.scale, (pen) => {
      // Left is right seen in a mirror, so the painters below need no case of their own for it.
      if (isMirrored) pen.scale(-1, 1);
      pen.scale(person.scale, person.scale);
      const view = dir === 'up' ? 'back' : dir === 'down' ? 'front' : 'side';
      paintBody(pen, person, pose);
      // The body is finished by now, so only the head rises, in the two frames where the legs are
      // apart.
      if (act === 'walk' && frame % 2) pen.translate(0, -0.8);
      drawHead(pen, person, view, expr);
    }),
  );
}

/** People in the room are a little larger than the furniture was made for: one wants to see their faces. */
const presence = 1.14;
export function drawPerson(pen: Pen, person: Person, x: number, y: number, pose: Pose, size = presence): void {
  // A copy, because COOK and the courier are shared objects. The scale is part of the sprite's
  // key, so each new size paints a new set of sprites; a size that changed smoothly would fill the
  // cache.
  const sized = { ...person, scale: person.scale * size };
  shadow(pen, x, y, 12 * sized.scale);
  blit(pen, charSprite(sized, pose), x, y);
}
