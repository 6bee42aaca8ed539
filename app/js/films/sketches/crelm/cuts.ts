// Every cut of the film, by bars and beats: how the picture is parted, and who does what where in each of its parts.
import type { V } from '#lib/gpu/matrices.ts';
import type { MoveName } from './moves.ts';
import type { LookId } from './people.ts';
import { bar } from './score.ts';
import { type LAYOUTS, type Shot, type Take, type TakeMore, take } from './takes.ts';

/**
 * A take of the table alone. `word` is left out entirely when there is none, and `more` comes
 * last, so it can replace anything set before it, camera included. To darken the picture without a
 * word, pass undefined first, as bar 6 does.
 */
const still = (word?: Shot['word'], more: Partial<Take> = {}): Take => ({
  set: 'ringTable',
  camera: { eye: [0.04, 0.2, 0.46], at: [0.012, 0.062, 0], fov: 34, roll: 0 },
  // Code that wants the first actor of a shot must cope with this empty list.
  actors: () => [],
  things: ['still life'],
  ...(word && { word }),
  ...more,
});
/**
 * Somebody at the board in the gun room. `more` is spread last: the wiping in bar 49 brings its
 * own `at` and so stands elsewhere. Passing `things` would replace the list and lose the board,
 * not add to it.
 */
const board = (look: LookId, move: MoveName, f: number, more: TakeMore = {}): Take =>
  take('gunRoom', look, move, f, { at: [0.15, 0, -0.9], things: ['board'], ...more });
/**
 * Somebody standing in the dark tent. The move is fixed here, so dark takes with another move call
 * `take` themselves and set `isDark`.
 */
const dark = (look: LookId, f: number, more: TakeMore = {}): Take =>
  take('tent', look, 'stand', f, { isDark: true, ...more });

/**
 * Words come in pairs, Russian first, English second. `as const` keeps each a pair of fixed
 * length; a plain array would lose that. They are shared because the same words return in both
 * refrains, before the lunge and in the finale.
 */
const lemon = ['ЛИМОН', 'LEMON'] as const;
const sugar = ['САХАР', 'SUGAR'] as const;
const water = ['ВОДА', 'WATER'] as const;
/**
 * Stands in the last of four panels at bars 22, 38 and 54, for what nobody has named yet.
 */
const what = ['?', '?'] as const;
/**
 * Closes both refrains, at bars 23 and 39, each time at the board.
 */
const wiped = ['СТЁРТО', 'WIPED OFF'] as const;
/**
 * Held back until bar 56. In bar 61 it fills the fourth panel, where the question mark was before.
 */
const chalk = ['МЕЛ!', 'CHALK!'] as const;

/**
 * Shared by bars 41 and 45, so that the visitor has not moved between the two cuts.
 */
const bedside: V = [-0.86, 0, 0.1];
/**
 * The pair that bars 0, 5 and 6 come back to. Spread it first and put the take's own options after
 * it, or it overrides them. `satisfies` checks the shape and keeps the literal names; the cast
 * keeps `at` a `V`, which `as const` would turn into a tuple of literals.
 */
const lab = {
  at: [-0.5, 0, -0.05] as V,
  with: [['pelgoLab', 'present', [0.05, 0, -0.05], { prop: 'glass' }]],
} as const satisfies TakeMore;
/**
 * Whoever is in the hospital bed; the `bed` move and the set belong together, so neither is left
 * to the caller.
 */
const ward = (look: LookId, f: number, more: TakeMore = {}) => take('hospital', look, 'bed', f, more);

/**
 * One change of the picture: when it happens, how the frame is parted, and what the parts show.
 * Rows carry no end, so moving one also changes how long the picture before it stays.
 */
interface CutRow {
  readonly bar: number;
  /**
   * Counted from 0 with four beats to a bar. Fractions are welcome, and a negative beat starts
   * before its bar: bar 63 at -0.1 is bar 62 at 3.9.
   */
  readonly beat: number;
  readonly layout: keyof typeof LAYOUTS;
  /**
   * In the order of the layout's panels, and not more than it has. Where one take serves several
   * panels, its `crop` can give each panel, by number, a window of its own.
   */
  readonly takes: readonly Take[];
}

/**
 * Bars 0 to 6, in the dark tent but for one flash of the gun room at bar 4, beat 2, the only take
 * here without `isDark`. A new take needs the flag, even a still, or it lights up between dark
 * ones. No row starts in bar 7, so the last picture has to hold until bar 8.
 */
const opening: CutRow[] = [
  {
    bar: 0,
    beat: 0,
    layout: 'one',
    takes: [take('tent', 'tessomLab', 'stand', 0.24, { ...lab, isDark: true, x: 0.36 })],
  },
  { bar: 0, beat: 3, layout: 'halves', takes: [dark('tessomLab', 0.42), dark('pelgoLab', 0.42, { eyes: 'wide' })] },
  { bar: 1, beat: 1.5, layout: 'one', takes: [dark('pelgoLab', 0.5, { eyes: 'left', x: 0.58 })] },
  {
    bar: 1,
    beat: 3.5,
    layout: 'halves',
    takes: [dark('tessomLab', 0.5, { eyes: 'left' }), dark('pelgoLab', 0.5, { eyes: 'down' })],
  },
  {
    bar: 2,
    beat: 1.4,
    layout: 'one',
    takes: [
      take('tent', 'pelgoLab', 'present', 0.4, {
        prop: 'glass',
        eyes: 'wide',
        smile: 1,
        x: 0.56,
        y: 0.35,
        isDark: true,
      }),
    ],
  },
  {
    bar: 3,
    beat: 0,
    layout: 'thirds',
    takes: [
      take('tent', 'tessomLab', 'explain', 0.42, { isDark: true, word: lemon }),
      still(sugar, { isDark: true }),
      take('tent', 'pelgoLab', 'present', 0.36, { prop: 'glass', isDark: true, word: water }),
    ],
  },
  {
    bar: 4,
    beat: 0,
    layout: 'one',
    takes: [
      take('tent', 'pelgoLab', 'present', 0.42, { prop: 'glass', isDark: true, eyes: 'doubt', x: 0.4, az: -0.3 }),
    ],
  },
  { bar: 4, beat: 2, layout: 'one', takes: [board('tessomVest', 'facepalm', 0.24, { x: 0.72 })] },
  {
    bar: 5,
    beat: 0,
    layout: 'one',
    takes: [take('tent', 'tessomLab', 'stand', 0.24, { ...lab, isDark: true, x: 0.36, eyes: 'left' })],
  },
  {
    bar: 5,
    beat: 1.5,
    layout: 'rows',
    takes: [
      take('tent', 'pelgoLab', 'shake', 0.26, { prop: 'glass', isDark: true, eyes: 'wide', smile: 1 }),
      take('tent', 'tessomLab', 'cross', 0.3, { isDark: true, smile: 0.5 }),
    ],
  },
  {
    bar: 6,
    beat: 0,
    layout: 'grid',
    takes: [
      take('tent', 'pelgoLab', 'present', 0.34, { prop: 'glass', isDark: true, smile: 1, eyes: 'wide' }),
      take('tent', 'pelgoLab', 'present', 0.6, { prop: 'glass', isDark: true, smile: 1, eyes: 'happy', az: 0.3 }),
      take('tent', 'tessomLab', 'cross', 0.44, { isDark: true, smile: 0.5, eyes: 'happy' }),
      still(undefined, { isDark: true }),
    ],
  },
  {
    bar: 6,
    beat: 2.15,
    layout: 'one',
    takes: [take('tent', 'tessomLab', 'stand', 0.2, { ...lab, isDark: true, x: 0.36, y: 0.62 })],
  },
];

/**
 * Bars 8 to 15. The accusation at bar 9, beat 2.4 is one take cut three ways: in a panel a third
 * wide and of full height, zooms of 0.9, 0.8 and 0.55 show 0.3, 0.27 and 0.18 of the width, so the
 * face grows from panel to panel. At zoom 1 such a tall panel shows the full height, and `cropOf`
 * moves the middle to 0.5 whatever is asked; the 0.45 in bar 10 then changes nothing.
 */
const firstVerse: CutRow[] = [
  { bar: 8, beat: 0, layout: 'one', takes: [board('tessomVest', 'explain', 0.3, { x: 0.7, eyes: 'wide' })] },
  { bar: 9, beat: 0, layout: 'one', takes: [board('tessomVest', 'accuse', 0.44, { x: 0.64, eyes: 'angry' })] },
  {
    bar: 9,
    beat: 2.4,
    layout: 'thirds',
    takes: [
      board('tessomVest', 'accuse', 0.5, {
        eyes: 'angry',
        crop: { 0: [0.3, 0.42, 0.9], 1: [0.5, 0.42, 0.8], 2: [0.54, 0.42, 0.55] },
      }),
    ],
  },
  { bar: 10, beat: 0, layout: 'one', takes: [take('house', 'pelgoHood', 'surrender', 0.36, { eyes: 'wide' })] },
  {
    bar: 10,
    beat: 1.2,
    layout: 'quarters',
    takes: [take('house', 'pelgoHood', 'deny', 0.42, { eyes: 'sad', crop: { any: [0.5, 0.45, 1] } })],
  },
  {
    bar: 11,
    beat: 0,
    layout: 'halves',
    takes: [
      board('tessomVest', 'accuse', 0.4, { eyes: 'squint' }),
      take('house', 'pelgoHood', 'stand', 0.4, { eyes: 'left' }),
    ],
  },
  {
    bar: 11,
    beat: 2.1,
    layout: 'one',
    takes: [take('house', 'pelgoHood', 'shrug', 0.42, { eyes: 'happy', smile: 1 })],
  },
  {
    bar: 12,
    beat: 0,
    layout: 'one',
    takes: [take('kelbrantAd', 'kelbrantRed', 'present', 0.34, { prop: 'paper', smile: 1, x: 0.42 })],
  },
  {
    bar: 12,
    beat: 2,
    layout: 'left',
    takes: [
      take('kelbrantAd', 'kelbrantRed', 'accuse', 0.4, { smile: 0.5 }),
      take('blinds', 'kelbrantSuit', 'phone', 0.46, { prop: 'phone' }),
      take('junk', 'pelgoHood', 'surrender', 0.3, { eyes: 'sad' }),
    ],
  },
  {
    bar: 13,
    beat: 0,
    layout: 'rows',
    takes: [
      take('kelbrantAd', 'kelbrantRed', 'explain', 0.26, { smile: 1 }),
      take('kitchen', 'tessomVest', 'sit', 0.24, { eyes: 'doubt' }),
    ],
  },
  { bar: 13, beat: 3, layout: 'one', takes: [take('kitchen', 'tessomVest', 'sit', 0.38, { eyes: 'doubt', x: 0.36 })] },
  { bar: 14, beat: 0, layout: 'one', takes: [take('shelves', 'hadrekSuit', 'wait', 0.4, { eyes: 'squint', x: 0.42 })] },
  {
    bar: 14,
    beat: 2.3,
    layout: 'halves',
    takes: [
      take('shelves', 'hadrekSuit', 'wait', 0.5, { eyes: 'squint' }),
      take('drums', 'tessomLab', 'present', 0.4, { prop: 'glass', eyes: 'right' }),
    ],
  },
  { bar: 15, beat: 0, layout: 'one', takes: [take('shelves', 'hadrekSuit', 'wait', 0.62, { x: 0.5 })] },
  { bar: 15, beat: 2.2, layout: 'one', takes: [take('hall', 'doctor', 'think', 0.38, { x: 0.6, eyes: 'up' })] },
];

/**
 * Bars 16 to 23. From bar 20 the list of words grows with the layout: one, halves, thirds,
 * quarters. Panels already there repeat their set, look and word, so the picture seems to make
 * room for the next; change one and its repeats have to follow. The jump in bar 16 depends on the
 * film's clock, as the test shows with its peak at 33.05 seconds, so moving this row means moving
 * `MOVES.jump` as well.
 */
const firstRefrain: CutRow[] = [
  {
    bar: 16,
    beat: 0,
    layout: 'one',
    takes: [take('desert', 'pelgoJump', 'jump', 0.108, { smile: 1, eyes: 'happy', x: 0.55, y: 0.33, el: -0.08 })],
  },
  {
    bar: 16,
    beat: 2,
    layout: 'halves',
    takes: [
      take('fence', 'tessomVest', 'conduct', 0.36, { smile: 0.5 }),
      take('drive', 'pelgoHood', 'sway', 0.36, { smile: 1 }),
    ],
  },
  {
    bar: 17,
    beat: 0,
    layout: 'thirds',
    takes: [
      take('fence', 'tessomVest', 'present', 0.36, { prop: 'glass' }),
      take('desert', 'pelgoJump', 'present', 0.36, { prop: 'glass', smile: 1 }),
      take('drums', 'tessomLab', 'present', 0.36, { prop: 'glass' }),
    ],
  },
  {
    bar: 17,
    beat: 2.5,
    layout: 'halves',
    takes: [still(), take('drive', 'pelgoHood', 'conduct', 0.42, { smile: 0.5, eyes: 'wide' })],
  },
  {
    bar: 18,
    beat: 0,
    layout: 'one',
    takes: [take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.25, { smile: 1, y: 0.38 })],
  },
  {
    bar: 18,
    beat: 2,
    layout: 'quarters',
    takes: [
      take('fence', 'tessomVest', 'conduct', 0.44, {}),
      take('drive', 'pelgoHood', 'sway', 0.44, { smile: 1 }),
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.4, { smile: 1 }),
      take('shelves', 'hadrekSuit', 'wait', 0.44, {}),
    ],
  },
  {
    bar: 19,
    beat: 0,
    layout: 'grid',
    takes: [
      take('desert', 'pelgoJump', 'clap', 0.34, { smile: 1 }),
      take('fence', 'tessomVest', 'clap', 0.34, {}),
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.3, { smile: 1 }),
      take('hall', 'doctor', 'think', 0.4, {}),
    ],
  },
  { bar: 20, beat: 0, layout: 'one', takes: [take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon, x: 0.5 })] },
  {
    bar: 20,
    beat: 2,
    layout: 'halves',
    takes: [
      take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon }),
      take('drums', 'tessomLab', 'explain', 0.42, { word: sugar }),
    ],
  },
  {
    bar: 21,
    beat: 0,
    layout: 'thirds',
    takes: [
      take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon }),
      take('drums', 'tessomLab', 'explain', 0.42, { word: sugar }),
      take('fence', 'pelgoJump', 'conduct', 0.42, { word: water, smile: 1 }),
    ],
  },
  {
    bar: 22,
    beat: 0,
    layout: 'quarters',
    takes: [
      take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon, eyes: 'left' }),
      take('drums', 'tessomLab', 'explain', 0.42, { word: sugar, eyes: 'left' }),
      take('fence', 'pelgoJump', 'lean', 0.42, { word: water, eyes: 'left' }),
      take('kelbrantAd', 'kelbrantSuit', 'lean', 0.42, { word: what, eyes: 'wide' }),
    ],
  },
  {
    bar: 23,
    beat: 0,
    layout: 'one',
    takes: [board('tessomVest', 'shrug', 0.25, { x: 0.72, word: wiped, eyes: 'sad' })],
  },
];

/**
 * Bars 24 to 31. The call in bar 24 is seen from both sides: the second take stands its camera at
 * z -1.5, looking towards +z, and turns the man by half a circle to match. In bar 30 one face is
 * spread over a stack. Where a panel is a third high and of full width, zoom 0.9 shows 0.3 of the
 * height, so the three windows cover 0.18 to 0.48, 0.35 to 0.65 and 0.65 to 0.95 and overlap a
 * little at the top.
 */
const secondVerse: CutRow[] = [
  {
    bar: 24,
    beat: 0,
    layout: 'one',
    takes: [take('blinds', 'kelbrantSuit', 'phone', 0.3, { prop: 'phone', smile: 1, x: 0.4 })],
  },
  // From the car park everything can be read.
  {
    bar: 24,
    beat: 2.4,
    layout: 'one',
    takes: [
      take('blinds', 'kelbrantSuit', 'phone', 0.3, {
        prop: 'phone',
        smile: 1,
        turn: Math.PI,
        things: ['office'],
        camera: { eye: [0, 0.02, -1.5], at: [-0.02, 0.02, 0], fov: 35, roll: 0 },
      }),
    ],
  },
  {
    bar: 25,
    beat: 0,
    layout: 'quarters',
    takes: [
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.34, { smile: 1 }),
      take('blinds', 'kelbrantRed', 'phone', 0.42, { prop: 'phone', smile: 1 }),
      take('leather', 'kelbrantSuit', 'sit', 0.4, { smile: 1, prop: 'phone' }),
      take('drive', 'kelbrantRed', 'strut', 0.3, { smile: 1, prop: 'cane' }),
    ],
  },
  {
    bar: 25,
    beat: 2,
    layout: 'one',
    takes: [take('drive', 'kelbrantRed', 'strut', 0.2, { smile: 1, prop: 'cane', x: 0.4 })],
  },
  {
    bar: 26,
    beat: 0,
    layout: 'one',
    takes: [take('drums', 'tessomLab', 'present', 0.36, { prop: 'glass', eyes: 'wide', x: 0.6 })],
  },
  {
    bar: 26,
    beat: 2,
    layout: 'halves',
    takes: [
      take('drums', 'tessomLab', 'present', 0.44, { prop: 'glass' }),
      take('blueRoom', 'pelgoHood', 'sit', 0.4, { eyes: 'wide', smile: 1 }),
    ],
  },
  {
    bar: 27,
    beat: 0,
    layout: 'rows',
    takes: [
      take('drums', 'tessomLab', 'present', 0.28, { prop: 'bottle', eyes: 'squint' }),
      take('hospital', 'pelgoWard', 'bed', 0.28, { eyes: 'doubt' }),
    ],
  },
  { bar: 27, beat: 3, layout: 'one', takes: [ward('pelgoWard', 0.3, { eyes: 'left', x: 0.42 })] },
  {
    bar: 28,
    beat: 0,
    layout: 'one',
    takes: [take('gunRoom', 'pelgoHood', 'aim', 0.36, { prop: 'gun', eyes: 'angry' })],
  },
  {
    bar: 28,
    beat: 2,
    layout: 'halves',
    takes: [
      take('gunRoom', 'pelgoHood', 'aim', 0.44, { prop: 'gun', eyes: 'angry' }),
      take('leather', 'kelbrantSuit', 'surrender', 0.44, { eyes: 'wide' }),
    ],
  },
  {
    bar: 29,
    beat: 0,
    layout: 'one',
    takes: [take('gunRoom', 'pelgoHood', 'aim', 0.3, { prop: 'gun', smile: 1, eyes: 'happy', az: 0.6, x: 0.62 })],
  },
  {
    bar: 29,
    beat: 2.2,
    layout: 'left',
    takes: [
      take('gunRoom', 'pelgoHood', 'aim', 0.34, { prop: 'gun', smile: 1, eyes: 'happy', az: 0.6, x: 0.62 }),
      still(),
      take('leather', 'kelbrantSuit', 'surrender', 0.44, { eyes: 'blink' }),
    ],
  },
  { bar: 30, beat: 0, layout: 'one', takes: [take('leather', 'hadrekSuit', 'sit', 0.4, { eyes: 'calm', x: 0.6 })] },
  {
    bar: 30,
    beat: 2,
    layout: 'stack',
    takes: [
      take('leather', 'hadrekSuit', 'sit', 0.5, {
        crop: { 0: [0.5, 0.33, 0.9], 1: [0.5, 0.5, 0.9], 2: [0.5, 0.8, 0.9] },
      }),
    ],
  },
  { bar: 31, beat: 0, layout: 'one', takes: [take('hall', 'doctor', 'think', 0.42, { eyes: 'up', x: 0.4 })] },
  {
    bar: 31,
    beat: 2.2,
    layout: 'halves',
    takes: [
      take('hall', 'doctor', 'think', 0.48, { eyes: 'left' }),
      take('blinds', 'kelbrantRed', 'deny', 0.42, { eyes: 'wide' }),
    ],
  },
];

/**
 * Bars 32 to 39. The words pile up again from bar 36, now in rows, stack and grid. Entries of
 * `with` are look, move, place and options, and the options stay even when empty. Bar 34 parts one
 * dancer in four: in panels a quarter wide, the middles 0.44 and 0.56 show 0.315 to 0.565 and
 * 0.435 to 0.685, so he appears shifted from panel to panel, and the third, at zoom 0.72, is
 * closer.
 */
const secondRefrain: CutRow[] = [
  {
    bar: 32,
    beat: 0,
    layout: 'grid',
    takes: [
      take('house', 'tessomNavy', 'conduct', 0.34, { smile: 0.5 }),
      take('junk', 'pelgoJump', 'sway', 0.34, { smile: 1 }),
      take('junk', 'pelgoHood', 'clap', 0.34, { smile: 1 }),
      take('desert', 'tessomLab', 'clap', 0.34, {}),
    ],
  },
  {
    bar: 32,
    beat: 2,
    layout: 'one',
    takes: [
      take('junk', 'pelgoJump', 'sway', 0.2, { smile: 1, x: 0.36, with: [['tessomVest', 'sway', [0.75, 0, 0.1], {}]] }),
    ],
  },
  {
    bar: 33,
    beat: 0,
    layout: 'thirds',
    takes: [
      take('junk', 'pelgoJump', 'present', 0.4, { prop: 'glass', smile: 1 }),
      take('house', 'tessomNavy', 'present', 0.4, { prop: 'glass' }),
      take('blueRoom', 'pelgoHood', 'sit', 0.4, { smile: 1 }),
    ],
  },
  {
    bar: 33,
    beat: 2.5,
    layout: 'one',
    takes: [take('shelves', 'hadrekApron', 'cross', 0.34, { eyes: 'right', x: 0.4 })],
  },
  {
    bar: 34,
    beat: 0,
    layout: 'right',
    takes: [
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.26, { smile: 1 }),
      take('house', 'tessomNavy', 'conduct', 0.4, {}),
      take('junk', 'pelgoJump', 'sway', 0.4, { smile: 1 }),
    ],
  },
  {
    bar: 34,
    beat: 2,
    layout: 'quarters',
    takes: [
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.36, {
        smile: 1,
        crop: { 0: [0.44, 0.5], 1: [0.5, 0.5], 2: [0.5, 0.5, 0.72], 3: [0.56, 0.5] },
      }),
    ],
  },
  {
    bar: 35,
    beat: 0,
    layout: 'rows',
    takes: [
      take('fence', 'tessomVest', 'sway', 0.2, {
        x: 0.3,
        with: [
          ['pelgoHood', 'sway', [0.05, 0, 0.75], { smile: 1 }],
          ['kelbrantRed', 'sway', [0.7, 0, 0.7], { smile: 1 }],
        ],
      }),
      take('desert', 'doctor', 'cross', 0.28, { eyes: 'up' }),
    ],
  },
  { bar: 36, beat: 0, layout: 'one', takes: [take('fence', 'tessomVest', 'explain', 0.44, { word: lemon })] },
  {
    bar: 36,
    beat: 2,
    layout: 'rows',
    takes: [
      take('fence', 'tessomVest', 'explain', 0.3, { word: lemon }),
      take('house', 'tessomNavy', 'explain', 0.3, { word: sugar }),
    ],
  },
  {
    bar: 37,
    beat: 0,
    layout: 'stack',
    takes: [
      take('fence', 'tessomVest', 'explain', 0.24, { word: lemon }),
      take('house', 'tessomNavy', 'explain', 0.24, { word: sugar }),
      take('junk', 'pelgoJump', 'explain', 0.24, { word: water, smile: 1 }),
    ],
  },
  {
    bar: 38,
    beat: 0,
    layout: 'grid',
    takes: [
      take('fence', 'tessomVest', 'lean', 0.34, { word: lemon }),
      take('house', 'tessomNavy', 'lean', 0.34, { word: sugar }),
      take('junk', 'pelgoJump', 'lean', 0.34, { word: water }),
      take('kelbrantAd', 'kelbrantRed', 'lean', 0.34, { word: what }),
    ],
  },
  { bar: 39, beat: 0, layout: 'one', takes: [board('tessomVest', 'facepalm', 0.24, { x: 0.74, word: wiped })] },
];

/**
 * Bars 40 to 47, with longer pictures: three of its bars have a single cut at their start. The
 * sleeve in bar 46 stays over the bar line, from beat 2.2 to beat 1 of the next, which is 2.8
 * beats. The closer look at it brings a camera of its own, only 21 degrees wide and aimed below
 * its own height, because the sleeve matters there and not the head.
 */
const bridge: CutRow[] = [
  { bar: 40, beat: 0, layout: 'one', takes: [take('hall', 'doctor', 'think', 0.28, { x: 0.42, eyes: 'up' })] },
  {
    bar: 41,
    beat: 0,
    layout: 'thirds',
    takes: [
      ward('pelgoWard', 0.4, { eyes: 'left' }),
      take('hospital', 'tessomNavy', 'lean', 0.42, { at: bedside, eyes: 'left' }),
      take('blinds', 'kelbrantSuit', 'phone', 0.42, { prop: 'phone', eyes: 'left' }),
    ],
  },
  { bar: 42, beat: 0, layout: 'one', takes: [take('hall', 'doctor', 'cross', 0.4, { eyes: 'calm', x: 0.5 })] },
  { bar: 43, beat: 0, layout: 'one', takes: [take('house', 'hadrekSuit', 'wait', 0.36, { x: 0.6 })] },
  {
    bar: 44,
    beat: 0,
    layout: 'stack',
    takes: [
      take('hall', 'doctor', 'think', 0.52, {
        eyes: 'down',
        crop: { 0: [0.5, 0.33, 0.8], 1: [0.5, 0.47, 0.8], 2: [0.5, 0.72, 0.8] },
      }),
    ],
  },
  {
    bar: 45,
    beat: 0,
    layout: 'quarters',
    takes: [
      take('hospital', 'tessomNavy', 'lean', 0.5, { at: bedside, eyes: 'wide' }),
      ward('pelgoWard', 0.46, { eyes: 'wide' }),
      take('blinds', 'kelbrantSuit', 'lean', 0.5, { eyes: 'wide' }),
      take('house', 'hadrekSuit', 'wait', 0.5, { eyes: 'wide' }),
    ],
  },
  { bar: 45, beat: 1.8, layout: 'one', takes: [take('hall', 'doctor', 'accuse', 0.3, { eyes: 'calm', y: 0.36 })] },
  {
    bar: 46,
    beat: 0,
    layout: 'one',
    takes: [take('hall', 'doctor', 'accuse', 0.44, { eyes: 'calm', y: 0.4, x: 0.56 })],
  },
  {
    bar: 46,
    beat: 2.2,
    layout: 'one',
    takes: [take('house', 'pelgoHood', 'sleeve', 0.32, { eyes: 'down', x: 0.5, y: 0.34 })],
  },
  {
    bar: 47,
    beat: 1,
    layout: 'halves',
    takes: [
      take('house', 'pelgoHood', 'sleeve', 0.6, {
        eyes: 'wide',
        camera: { eye: [-0.02, 1.52, 1.15], at: [-0.09, 1.31, 0.28], fov: 21, roll: 0 },
      }),
      board('tessomVest', 'lean', 0.44, { eyes: 'angry' }),
    ],
  },
  { bar: 47, beat: 2, layout: 'one', takes: [take('house', 'pelgoHood', 'sleeve', 0.4, { eyes: 'sad', y: 0.36 })] },
];

/**
 * Bars 48 to 55, cut faster towards the end. In bar 54 the words arrive after 0.9, 0.8 and 0.7
 * beats, each with one more panel. Bar 51 closes in on one face by zooms of 1, 0.85, 0.7 and 0.5;
 * in panels a quarter wide that is 0.25 down to 0.125 of the width. The lunge must stay the last
 * row, since the next table cuts away from it at a fixed second.
 */
const build: CutRow[] = [
  {
    bar: 48,
    beat: 0,
    layout: 'halves',
    takes: [
      board('tessomVest', 'accuse', 0.42, { eyes: 'angry' }),
      take('house', 'pelgoHood', 'surrender', 0.4, { eyes: 'sad' }),
    ],
  },
  { bar: 48, beat: 2.2, layout: 'one', takes: [take('house', 'pelgoHood', 'shrug', 0.4, { eyes: 'sad', x: 0.6 })] },
  {
    bar: 49,
    beat: 0,
    layout: 'one',
    takes: [board('pelgoHood', 'wipe', 0.26, { at: [-0.62, 0, -1.42], x: 0.4, eyes: 'right' })],
  },
  {
    bar: 49,
    beat: 2,
    layout: 'rows',
    takes: [
      board('pelgoHood', 'wipe', 0.26, { at: [-0.62, 0, -1.42], x: 0.4, eyes: 'right' }),
      board('tessomVest', 'facepalm', 0.3, {}),
    ],
  },
  {
    bar: 50,
    beat: 0,
    layout: 'one',
    takes: [take('tent', 'pelgoHood', 'stir', 0.34, { prop: 'glass', eyes: 'down', x: 0.56 })],
  },
  {
    bar: 50,
    beat: 2.5,
    layout: 'thirds',
    takes: [
      take('tent', 'pelgoHood', 'stir', 0.42, { prop: 'glass', eyes: 'down' }),
      still(),
      take('gunRoom', 'tessomNavy', 'lean', 0.44, { eyes: 'wide' }),
    ],
  },
  {
    bar: 51,
    beat: 0,
    layout: 'quarters',
    takes: [
      take('gunRoom', 'tessomNavy', 'lean', 0.46, {
        eyes: 'wide',
        crop: { 0: [0.42, 0.45, 1], 1: [0.5, 0.42, 0.85], 2: [0.5, 0.42, 0.7], 3: [0.5, 0.42, 0.5] },
      }),
    ],
  },
  {
    bar: 52,
    beat: 0,
    layout: 'one',
    takes: [take('gunRoom', 'kelbrantRed', 'accuse', 0.36, { eyes: 'doubt', x: 0.56 })],
  },
  {
    bar: 52,
    beat: 2.5,
    layout: 'halves',
    takes: [
      take('gunRoom', 'kelbrantRed', 'accuse', 0.44, { eyes: 'doubt' }),
      take('house', 'pelgoHood', 'surrender', 0.4, { eyes: 'right' }),
    ],
  },
  {
    bar: 53,
    beat: 0,
    layout: 'left',
    takes: [
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.3, { smile: 1 }),
      still(),
      take('house', 'pelgoHood', 'clap', 0.4, { smile: 1, eyes: 'wide' }),
    ],
  },
  { bar: 54, beat: 0, layout: 'one', takes: [take('tent', 'tessomNavy', 'explain', 0.42, { word: lemon })] },
  {
    bar: 54,
    beat: 0.9,
    layout: 'halves',
    takes: [
      take('tent', 'tessomNavy', 'explain', 0.42, { word: lemon }),
      take('drums', 'pelgoJump', 'explain', 0.42, { word: sugar }),
    ],
  },
  {
    bar: 54,
    beat: 1.7,
    layout: 'thirds',
    takes: [
      take('tent', 'tessomNavy', 'explain', 0.42, { word: lemon }),
      take('drums', 'pelgoJump', 'explain', 0.42, { word: sugar }),
      take('blinds', 'kelbrantSuit', 'phone', 0.42, { word: water, prop: 'phone' }),
    ],
  },
  {
    bar: 54,
    beat: 2.4,
    layout: 'quarters',
    takes: [
      take('tent', 'tessomNavy', 'explain', 0.42, { eyes: 'left' }),
      take('drums', 'pelgoJump', 'explain', 0.42, { eyes: 'left' }),
      take('blinds', 'kelbrantSuit', 'phone', 0.42, { eyes: 'left', prop: 'phone' }),
      take('house', 'hadrekSuit', 'wait', 0.46, { word: what, eyes: 'angry' }),
    ],
  },
  // He has waited for 111 seconds.
  {
    bar: 55,
    beat: 0,
    layout: 'one',
    takes: [take('house', 'hadrekSuit', 'lunge', 0.3, { eyes: 'angry', x: 0.62, y: 0.36 })],
  },
];

/** He jumps back at 112.1 s: then others must be in the picture. */
const afterLunge: CutRow[] = [
  {
    bar: 55,
    beat: (112.1 - bar(55)) / (bar(1) / 4),
    layout: 'quarters',
    takes: [
      take('hall', 'doctor', 'surrender', 0.44, { at: [0.3, 0, -0.2], eyes: 'wide' }),
      take('gunRoom', 'kelbrantRed', 'surrender', 0.42, { eyes: 'wide' }),
      take('house', 'pelgoHood', 'surrender', 0.42, { eyes: 'wide' }),
      take('shelves', 'hadrekSuit', 'lean', 0.56, { eyes: 'angry' }),
    ],
  },
  { bar: 55, beat: 2.8, layout: 'one', takes: [take('gunRoom', 'tessomNavy', 'lean', 0.6, { eyes: 'wide' })] },
];

/**
 * Bars 56 to 61, where people from different sets finally meet: in bar 57 the guests are placed
 * about 0.65 apart, so that they stand in a line without overlapping. In bar 61 the second lunge
 * belongs to the take itself and the other man to `with`, because the test looks for the lunge in
 * the first actor. It runs on into bar 62, until 126 seconds.
 */
const finale: CutRow[] = [
  {
    bar: 56,
    beat: 0,
    layout: 'one',
    takes: [
      take('tent', 'tessomNavy', 'write', 0.25, { prop: 'clipboard', word: chalk, x: 0.5, y: 0.3, el: -0.1, smile: 1 }),
    ],
  },
  {
    bar: 56,
    beat: 2.2,
    layout: 'thirds',
    takes: [
      take('house', 'pelgoHood', 'clap', 0.42, { smile: 1, eyes: 'wide' }),
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.38, { smile: 1 }),
      take('hall', 'doctor', 'clap', 0.42, { smile: 1, eyes: 'happy' }),
    ],
  },
  {
    bar: 57,
    beat: 0,
    layout: 'grid',
    takes: [
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.3, { smile: 1 }),
      take('desert', 'pelgoJump', 'toast', 0.34, { prop: 'glass', smile: 1 }),
      take('hall', 'doctor', 'clap', 0.34, { smile: 1, eyes: 'happy' }),
      take('drums', 'tessomLab', 'toast', 0.34, { prop: 'glass', smile: 0.5 }),
    ],
  },
  {
    bar: 57,
    beat: 2,
    layout: 'one',
    takes: [
      take('desert', 'tessomVest', 'conduct', 0.15, {
        x: 0.2,
        y: 0.36,
        smile: 1,
        with: [
          ['pelgoJump', 'clap', [0.66, 0, 0.05], { smile: 1, eyes: 'happy' }],
          ['kelbrantRed', 'sway', [1.3, 0, 0.05], { smile: 1 }],
          ['doctor', 'sway', [1.94, 0, 0], { smile: 1 }],
        ],
      }),
    ],
  },
  {
    bar: 58,
    beat: 0,
    layout: 'quarters',
    takes: [
      take('fence', 'tessomVest', 'present', 0.42, { prop: 'glass', smile: 1 }),
      take('drive', 'pelgoHood', 'present', 0.42, { prop: 'glass', smile: 1 }),
      take('blinds', 'kelbrantSuit', 'present', 0.42, { prop: 'glass', smile: 1 }),
      take('hall', 'doctor', 'present', 0.42, { prop: 'glass', smile: 1 }),
    ],
  },
  { bar: 58, beat: 2.5, layout: 'one', takes: [take('house', 'hadrekSuit', 'stand', 0.4, { eyes: 'down', x: 0.4 })] },
  {
    bar: 59,
    beat: 0,
    layout: 'thirds',
    takes: [
      take('leather', 'pelgoHood', 'clap', 0.4, { smile: 1 }),
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.36, { smile: 1 }),
      take('blueRoom', 'tessomVest', 'sit', 0.42, { smile: 1 }),
    ],
  },
  {
    bar: 59,
    beat: 2,
    layout: 'right',
    takes: [
      take('hall', 'doctor', 'conduct', 0.34, { smile: 1, eyes: 'happy' }),
      take('fence', 'tessomVest', 'conduct', 0.4, { smile: 1 }),
      take('junk', 'pelgoJump', 'clap', 0.4, { smile: 1 }),
    ],
  },
  {
    bar: 60,
    beat: 0,
    layout: 'one',
    takes: [
      take('junk', 'pelgoHood', 'toast', 0.17, {
        x: 0.26,
        smile: 1,
        prop: 'glass',
        with: [
          ['tessomNavy', 'toast', [0.7, 0, 0], { prop: 'glass', smile: 1 }],
          ['doctor', 'toast', [1.4, 0, 0], { prop: 'glass', smile: 1 }],
        ],
      }),
    ],
  },
  {
    bar: 60,
    beat: 2.4,
    layout: 'halves',
    takes: [take('house', 'hadrekSuit', 'stand', 0.5, { eyes: 'left' }), still()],
  },
  {
    bar: 61,
    beat: 0,
    layout: 'quarters',
    takes: [
      take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon, smile: 0.5 }),
      take('drums', 'tessomLab', 'explain', 0.42, { word: sugar, smile: 0.5 }),
      take('fence', 'pelgoJump', 'conduct', 0.42, { word: water, smile: 1 }),
      take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.36, { word: chalk, smile: 1 }),
    ],
  },
  {
    bar: 61,
    beat: 2.6,
    layout: 'one',
    takes: [
      take('house', 'hadrekSuit', 'lunge', 0.2, {
        eyes: 'wide',
        x: 0.72,
        y: 0.32,
        with: [['pelgoHood', 'toast', [-0.92, 0, 0.35], { prop: 'glass', eyes: 'happy', smile: 1, turn: 0.2 }]],
      }),
    ],
  },
];

/**
 * Back in the dark, so the takes carry `isDark`. The first cut is fixed in seconds, because the
 * lunge has to be gone by 126; dividing by a quarter of bar 1's start turns the rest after bar 62
 * into beats. If that rest were 0.9 seconds and a beat 0.5, it would be beat 1.8. The result must
 * stay below 2.6, where the next row starts.
 */
const ending: CutRow[] = [
  {
    bar: 62,
    beat: (126 - bar(62)) / (bar(1) / 4),
    layout: 'one',
    takes: [
      take('tent', 'tessomLab', 'stand', 0.26, {
        at: [-0.5, 0, -0.05],
        with: [['pelgoLab', 'shrug', [0.1, 0, -0.05], {}]],
        isDark: true,
        x: 0.34,
      }),
    ],
  },
  {
    bar: 62,
    beat: 2.6,
    layout: 'halves',
    takes: [dark('tessomLab', 0.46, { eyes: 'left' }), dark('pelgoLab', 0.46, { eyes: 'right' })],
  },
  {
    bar: 63,
    beat: -0.1,
    layout: 'one',
    takes: [take('tent', 'hadrekSuit', 'present', 0.38, { prop: 'empty', isDark: true, eyes: 'calm', smile: 0.5 })],
  },
];

/**
 * The tables in order of time, from bar 0 to just before bar 63. `build` and `afterLunge` share
 * bar 55 and must stay neighbours in this order. A new row belongs where its time puts it, and its
 * takes must still leave each speaker visible during his lines, which the tests check along with
 * the layouts.
 */
export const CUTS: readonly CutRow[] = [
  ...opening,
  ...firstVerse,
  ...firstRefrain,
  ...secondVerse,
  ...secondRefrain,
  ...bridge,
  ...build,
  ...afterLunge,
  ...finale,
  ...ending,
];
