// Every cut of the film, by bars and beats: how the picture is parted, and who does what where in each of its parts.
import type { V } from '#lib/gpu/matrices.ts';
import type { MoveName } from './moves.ts';
import type { LookId } from './people.ts';
import { bar } from './score.ts';
import { type LAYOUTS, type Shot, type Take, type TakeMore, take } from './takes.ts';

const still = (word?: Shot['word'], more: Partial<Take> = {}): Take => ({
  set: 'ringTable',
  camera: { eye: [0.04, 0.2, 0.46], at: [0.012, 0.062, 0], fov: 34, roll: 0 },
  actors: () => [],
  things: ['still life'],
  ...(word && { word }),
  ...more,
});
const board = (look: LookId, move: MoveName, f: number, more: TakeMore = {}): Take =>
  take('gunRoom', look, move, f, { at: [0.15, 0, -0.9], things: ['board'], ...more });
const dark = (look: LookId, f: number, more: TakeMore = {}): Take =>
  take('tent', look, 'stand', f, { isDark: true, ...more });

const lemon = ['ЛИМОН', 'LEMON'] as const;
const sugar = ['САХАР', 'SUGAR'] as const;
const water = ['ВОДА', 'WATER'] as const;
const what = ['?', '?'] as const;
const wiped = ['СТЁРТО', 'WIPED OFF'] as const;
const chalk = ['МЕЛ!', 'CHALK!'] as const;

const bedside: V = [-0.86, 0, 0.1];
const lab = {
  at: [-0.5, 0, -0.05] as V,
  with: [['pelgoLab', 'present', [0.05, 0, -0.05], { prop: 'glass' }]],
} as const satisfies TakeMore;
const ward = (look: LookId, f: number, more: TakeMore = {}) => take('hospital', look, 'bed', f, more);

type CutRow = readonly [bar: number, beat: number, layout: keyof typeof LAYOUTS, ...takes: Take[]];

const opening: CutRow[] = [
  [0, 0, 'one', take('tent', 'tessomLab', 'stand', 0.24, { ...lab, isDark: true, x: 0.36 })],
  [0, 3, 'halves', dark('tessomLab', 0.42), dark('pelgoLab', 0.42, { eyes: 'wide' })],
  [1, 1.5, 'one', dark('pelgoLab', 0.5, { eyes: 'left', x: 0.58 })],
  [1, 3.5, 'halves', dark('tessomLab', 0.5, { eyes: 'left' }), dark('pelgoLab', 0.5, { eyes: 'down' })],
  [
    2,
    1.4,
    'one',
    take('tent', 'pelgoLab', 'present', 0.4, { prop: 'glass', eyes: 'wide', smile: 1, x: 0.56, y: 0.35, isDark: true }),
  ],
  [
    3,
    0,
    'thirds',
    take('tent', 'tessomLab', 'explain', 0.42, { isDark: true, word: lemon }),
    still(sugar, { isDark: true }),
    take('tent', 'pelgoLab', 'present', 0.36, { prop: 'glass', isDark: true, word: water }),
  ],
  [
    4,
    0,
    'one',
    take('tent', 'pelgoLab', 'present', 0.42, { prop: 'glass', isDark: true, eyes: 'doubt', x: 0.4, az: -0.3 }),
  ],
  [4, 2, 'one', board('tessomVest', 'facepalm', 0.24, { x: 0.72 })],
  [5, 0, 'one', take('tent', 'tessomLab', 'stand', 0.24, { ...lab, isDark: true, x: 0.36, eyes: 'left' })],
  [
    5,
    1.5,
    'rows',
    take('tent', 'pelgoLab', 'shake', 0.26, { prop: 'glass', isDark: true, eyes: 'wide', smile: 1 }),
    take('tent', 'tessomLab', 'cross', 0.3, { isDark: true, smile: 0.5 }),
  ],
  [
    6,
    0,
    'grid',
    take('tent', 'pelgoLab', 'present', 0.34, { prop: 'glass', isDark: true, smile: 1, eyes: 'wide' }),
    take('tent', 'pelgoLab', 'present', 0.6, { prop: 'glass', isDark: true, smile: 1, eyes: 'happy', az: 0.3 }),
    take('tent', 'tessomLab', 'cross', 0.44, { isDark: true, smile: 0.5, eyes: 'happy' }),
    still(undefined, { isDark: true }),
  ],
  [6, 2.15, 'one', take('tent', 'tessomLab', 'stand', 0.2, { ...lab, isDark: true, x: 0.36, y: 0.62 })],
];

const firstVerse: CutRow[] = [
  [8, 0, 'one', board('tessomVest', 'explain', 0.3, { x: 0.7, eyes: 'wide' })],
  [9, 0, 'one', board('tessomVest', 'accuse', 0.44, { x: 0.64, eyes: 'angry' })],
  [
    9,
    2.4,
    'thirds',
    board('tessomVest', 'accuse', 0.5, {
      eyes: 'angry',
      crop: { 0: [0.3, 0.42, 0.9], 1: [0.5, 0.42, 0.8], 2: [0.54, 0.42, 0.55] },
    }),
  ],
  [10, 0, 'one', take('house', 'pelgoHood', 'surrender', 0.36, { eyes: 'wide' })],
  [10, 1.2, 'quarters', take('house', 'pelgoHood', 'deny', 0.42, { eyes: 'sad', crop: { any: [0.5, 0.45, 1] } })],
  [
    11,
    0,
    'halves',
    board('tessomVest', 'accuse', 0.4, { eyes: 'squint' }),
    take('house', 'pelgoHood', 'stand', 0.4, { eyes: 'left' }),
  ],
  [11, 2.1, 'one', take('house', 'pelgoHood', 'shrug', 0.42, { eyes: 'happy', smile: 1 })],
  [12, 0, 'one', take('kelbrantAd', 'kelbrantRed', 'present', 0.34, { prop: 'paper', smile: 1, x: 0.42 })],
  [
    12,
    2,
    'left',
    take('kelbrantAd', 'kelbrantRed', 'accuse', 0.4, { smile: 0.5 }),
    take('blinds', 'kelbrantSuit', 'phone', 0.46, { prop: 'phone' }),
    take('junk', 'pelgoHood', 'surrender', 0.3, { eyes: 'sad' }),
  ],
  [
    13,
    0,
    'rows',
    take('kelbrantAd', 'kelbrantRed', 'explain', 0.26, { smile: 1 }),
    take('kitchen', 'tessomVest', 'sit', 0.24, { eyes: 'doubt' }),
  ],
  [13, 3, 'one', take('kitchen', 'tessomVest', 'sit', 0.38, { eyes: 'doubt', x: 0.36 })],
  [14, 0, 'one', take('shelves', 'hadrekSuit', 'wait', 0.4, { eyes: 'squint', x: 0.42 })],
  [
    14,
    2.3,
    'halves',
    take('shelves', 'hadrekSuit', 'wait', 0.5, { eyes: 'squint' }),
    take('drums', 'tessomLab', 'present', 0.4, { prop: 'glass', eyes: 'right' }),
  ],
  [15, 0, 'one', take('shelves', 'hadrekSuit', 'wait', 0.62, { x: 0.5 })],
  [15, 2.2, 'one', take('hall', 'doctor', 'think', 0.38, { x: 0.6, eyes: 'up' })],
];

const firstRefrain: CutRow[] = [
  [16, 0, 'one', take('desert', 'pelgoJump', 'jump', 0.108, { smile: 1, eyes: 'happy', x: 0.55, y: 0.33, el: -0.08 })],
  [
    16,
    2,
    'halves',
    take('fence', 'tessomVest', 'conduct', 0.36, { smile: 0.5 }),
    take('drive', 'pelgoHood', 'sway', 0.36, { smile: 1 }),
  ],
  [
    17,
    0,
    'thirds',
    take('fence', 'tessomVest', 'present', 0.36, { prop: 'glass' }),
    take('desert', 'pelgoJump', 'present', 0.36, { prop: 'glass', smile: 1 }),
    take('drums', 'tessomLab', 'present', 0.36, { prop: 'glass' }),
  ],
  [17, 2.5, 'halves', still(), take('drive', 'pelgoHood', 'conduct', 0.42, { smile: 0.5, eyes: 'wide' })],
  [18, 0, 'one', take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.25, { smile: 1, y: 0.38 })],
  [
    18,
    2,
    'quarters',
    take('fence', 'tessomVest', 'conduct', 0.44, {}),
    take('drive', 'pelgoHood', 'sway', 0.44, { smile: 1 }),
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.4, { smile: 1 }),
    take('shelves', 'hadrekSuit', 'wait', 0.44, {}),
  ],
  [
    19,
    0,
    'grid',
    take('desert', 'pelgoJump', 'clap', 0.34, { smile: 1 }),
    take('fence', 'tessomVest', 'clap', 0.34, {}),
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.3, { smile: 1 }),
    take('hall', 'doctor', 'think', 0.4, {}),
  ],
  [20, 0, 'one', take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon, x: 0.5 })],
  [
    20,
    2,
    'halves',
    take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon }),
    take('drums', 'tessomLab', 'explain', 0.42, { word: sugar }),
  ],
  [
    21,
    0,
    'thirds',
    take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon }),
    take('drums', 'tessomLab', 'explain', 0.42, { word: sugar }),
    take('fence', 'pelgoJump', 'conduct', 0.42, { word: water, smile: 1 }),
  ],
  [
    22,
    0,
    'quarters',
    take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon, eyes: 'left' }),
    take('drums', 'tessomLab', 'explain', 0.42, { word: sugar, eyes: 'left' }),
    take('fence', 'pelgoJump', 'lean', 0.42, { word: water, eyes: 'left' }),
    take('kelbrantAd', 'kelbrantSuit', 'lean', 0.42, { word: what, eyes: 'wide' }),
  ],
  [23, 0, 'one', board('tessomVest', 'shrug', 0.25, { x: 0.72, word: wiped, eyes: 'sad' })],
];

const secondVerse: CutRow[] = [
  [24, 0, 'one', take('blinds', 'kelbrantSuit', 'phone', 0.3, { prop: 'phone', smile: 1, x: 0.4 })],
  // From the car park everything can be read.
  [
    24,
    2.4,
    'one',
    take('blinds', 'kelbrantSuit', 'phone', 0.3, {
      prop: 'phone',
      smile: 1,
      turn: Math.PI,
      things: ['office'],
      camera: { eye: [0, 0.02, -1.5], at: [-0.02, 0.02, 0], fov: 35, roll: 0 },
    }),
  ],
  [
    25,
    0,
    'quarters',
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.34, { smile: 1 }),
    take('blinds', 'kelbrantRed', 'phone', 0.42, { prop: 'phone', smile: 1 }),
    take('leather', 'kelbrantSuit', 'sit', 0.4, { smile: 1, prop: 'phone' }),
    take('drive', 'kelbrantRed', 'strut', 0.3, { smile: 1, prop: 'cane' }),
  ],
  [25, 2, 'one', take('drive', 'kelbrantRed', 'strut', 0.2, { smile: 1, prop: 'cane', x: 0.4 })],
  [26, 0, 'one', take('drums', 'tessomLab', 'present', 0.36, { prop: 'glass', eyes: 'wide', x: 0.6 })],
  [
    26,
    2,
    'halves',
    take('drums', 'tessomLab', 'present', 0.44, { prop: 'glass' }),
    take('blueRoom', 'pelgoHood', 'sit', 0.4, { eyes: 'wide', smile: 1 }),
  ],
  [
    27,
    0,
    'rows',
    take('drums', 'tessomLab', 'present', 0.28, { prop: 'bottle', eyes: 'squint' }),
    take('hospital', 'pelgoWard', 'bed', 0.28, { eyes: 'doubt' }),
  ],
  [27, 3, 'one', ward('pelgoWard', 0.3, { eyes: 'left', x: 0.42 })],
  [28, 0, 'one', take('gunRoom', 'pelgoHood', 'aim', 0.36, { prop: 'gun', eyes: 'angry' })],
  [
    28,
    2,
    'halves',
    take('gunRoom', 'pelgoHood', 'aim', 0.44, { prop: 'gun', eyes: 'angry' }),
    take('leather', 'kelbrantSuit', 'surrender', 0.44, { eyes: 'wide' }),
  ],
  [29, 0, 'one', take('gunRoom', 'pelgoHood', 'aim', 0.3, { prop: 'gun', smile: 1, eyes: 'happy', az: 0.6, x: 0.62 })],
  [
    29,
    2.2,
    'left',
    take('gunRoom', 'pelgoHood', 'aim', 0.34, { prop: 'gun', smile: 1, eyes: 'happy', az: 0.6, x: 0.62 }),
    still(),
    take('leather', 'kelbrantSuit', 'surrender', 0.44, { eyes: 'blink' }),
  ],
  [30, 0, 'one', take('leather', 'hadrekSuit', 'sit', 0.4, { eyes: 'calm', x: 0.6 })],
  [
    30,
    2,
    'stack',
    take('leather', 'hadrekSuit', 'sit', 0.5, {
      crop: { 0: [0.5, 0.33, 0.9], 1: [0.5, 0.5, 0.9], 2: [0.5, 0.8, 0.9] },
    }),
  ],
  [31, 0, 'one', take('hall', 'doctor', 'think', 0.42, { eyes: 'up', x: 0.4 })],
  [
    31,
    2.2,
    'halves',
    take('hall', 'doctor', 'think', 0.48, { eyes: 'left' }),
    take('blinds', 'kelbrantRed', 'deny', 0.42, { eyes: 'wide' }),
  ],
];

const secondRefrain: CutRow[] = [
  [
    32,
    0,
    'grid',
    take('house', 'tessomNavy', 'conduct', 0.34, { smile: 0.5 }),
    take('junk', 'pelgoJump', 'sway', 0.34, { smile: 1 }),
    take('junk', 'pelgoHood', 'clap', 0.34, { smile: 1 }),
    take('desert', 'tessomLab', 'clap', 0.34, {}),
  ],
  [
    32,
    2,
    'one',
    take('junk', 'pelgoJump', 'sway', 0.2, { smile: 1, x: 0.36, with: [['tessomVest', 'sway', [0.75, 0, 0.1], {}]] }),
  ],
  [
    33,
    0,
    'thirds',
    take('junk', 'pelgoJump', 'present', 0.4, { prop: 'glass', smile: 1 }),
    take('house', 'tessomNavy', 'present', 0.4, { prop: 'glass' }),
    take('blueRoom', 'pelgoHood', 'sit', 0.4, { smile: 1 }),
  ],
  [33, 2.5, 'one', take('shelves', 'hadrekApron', 'cross', 0.34, { eyes: 'right', x: 0.4 })],
  [
    34,
    0,
    'right',
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.26, { smile: 1 }),
    take('house', 'tessomNavy', 'conduct', 0.4, {}),
    take('junk', 'pelgoJump', 'sway', 0.4, { smile: 1 }),
  ],
  [
    34,
    2,
    'quarters',
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.36, {
      smile: 1,
      crop: { 0: [0.44, 0.5], 1: [0.5, 0.5], 2: [0.5, 0.5, 0.72], 3: [0.56, 0.5] },
    }),
  ],
  [
    35,
    0,
    'rows',
    take('fence', 'tessomVest', 'sway', 0.2, {
      x: 0.3,
      with: [
        ['pelgoHood', 'sway', [0.05, 0, 0.75], { smile: 1 }],
        ['kelbrantRed', 'sway', [0.7, 0, 0.7], { smile: 1 }],
      ],
    }),
    take('desert', 'doctor', 'cross', 0.28, { eyes: 'up' }),
  ],
  [36, 0, 'one', take('fence', 'tessomVest', 'explain', 0.44, { word: lemon })],
  [
    36,
    2,
    'rows',
    take('fence', 'tessomVest', 'explain', 0.3, { word: lemon }),
    take('house', 'tessomNavy', 'explain', 0.3, { word: sugar }),
  ],
  [
    37,
    0,
    'stack',
    take('fence', 'tessomVest', 'explain', 0.24, { word: lemon }),
    take('house', 'tessomNavy', 'explain', 0.24, { word: sugar }),
    take('junk', 'pelgoJump', 'explain', 0.24, { word: water, smile: 1 }),
  ],
  [
    38,
    0,
    'grid',
    take('fence', 'tessomVest', 'lean', 0.34, { word: lemon }),
    take('house', 'tessomNavy', 'lean', 0.34, { word: sugar }),
    take('junk', 'pelgoJump', 'lean', 0.34, { word: water }),
    take('kelbrantAd', 'kelbrantRed', 'lean', 0.34, { word: what }),
  ],
  [39, 0, 'one', board('tessomVest', 'facepalm', 0.24, { x: 0.74, word: wiped })],
];

const bridge: CutRow[] = [
  [40, 0, 'one', take('hall', 'doctor', 'think', 0.28, { x: 0.42, eyes: 'up' })],
  [
    41,
    0,
    'thirds',
    ward('pelgoWard', 0.4, { eyes: 'left' }),
    take('hospital', 'tessomNavy', 'lean', 0.42, { at: bedside, eyes: 'left' }),
    take('blinds', 'kelbrantSuit', 'phone', 0.42, { prop: 'phone', eyes: 'left' }),
  ],
  [42, 0, 'one', take('hall', 'doctor', 'cross', 0.4, { eyes: 'calm', x: 0.5 })],
  [43, 0, 'one', take('house', 'hadrekSuit', 'wait', 0.36, { x: 0.6 })],
  [
    44,
    0,
    'stack',
    take('hall', 'doctor', 'think', 0.52, {
      eyes: 'down',
      crop: { 0: [0.5, 0.33, 0.8], 1: [0.5, 0.47, 0.8], 2: [0.5, 0.72, 0.8] },
    }),
  ],
  [
    45,
    0,
    'quarters',
    take('hospital', 'tessomNavy', 'lean', 0.5, { at: bedside, eyes: 'wide' }),
    ward('pelgoWard', 0.46, { eyes: 'wide' }),
    take('blinds', 'kelbrantSuit', 'lean', 0.5, { eyes: 'wide' }),
    take('house', 'hadrekSuit', 'wait', 0.5, { eyes: 'wide' }),
  ],
  [45, 1.8, 'one', take('hall', 'doctor', 'accuse', 0.3, { eyes: 'calm', y: 0.36 })],
  [46, 0, 'one', take('hall', 'doctor', 'accuse', 0.44, { eyes: 'calm', y: 0.4, x: 0.56 })],
  [46, 2.2, 'one', take('house', 'pelgoHood', 'sleeve', 0.32, { eyes: 'down', x: 0.5, y: 0.34 })],
  [
    47,
    1,
    'halves',
    take('house', 'pelgoHood', 'sleeve', 0.6, {
      eyes: 'wide',
      camera: { eye: [-0.02, 1.52, 1.15], at: [-0.09, 1.31, 0.28], fov: 21, roll: 0 },
    }),
    board('tessomVest', 'lean', 0.44, { eyes: 'angry' }),
  ],
  [47, 2, 'one', take('house', 'pelgoHood', 'sleeve', 0.4, { eyes: 'sad', y: 0.36 })],
];

const build: CutRow[] = [
  [
    48,
    0,
    'halves',
    board('tessomVest', 'accuse', 0.42, { eyes: 'angry' }),
    take('house', 'pelgoHood', 'surrender', 0.4, { eyes: 'sad' }),
  ],
  [48, 2.2, 'one', take('house', 'pelgoHood', 'shrug', 0.4, { eyes: 'sad', x: 0.6 })],
  [49, 0, 'one', board('pelgoHood', 'wipe', 0.26, { at: [-0.62, 0, -1.42], x: 0.4, eyes: 'right' })],
  [
    49,
    2,
    'rows',
    board('pelgoHood', 'wipe', 0.26, { at: [-0.62, 0, -1.42], x: 0.4, eyes: 'right' }),
    board('tessomVest', 'facepalm', 0.3, {}),
  ],
  [50, 0, 'one', take('tent', 'pelgoHood', 'stir', 0.34, { prop: 'glass', eyes: 'down', x: 0.56 })],
  [
    50,
    2.5,
    'thirds',
    take('tent', 'pelgoHood', 'stir', 0.42, { prop: 'glass', eyes: 'down' }),
    still(),
    take('gunRoom', 'tessomNavy', 'lean', 0.44, { eyes: 'wide' }),
  ],
  [
    51,
    0,
    'quarters',
    take('gunRoom', 'tessomNavy', 'lean', 0.46, {
      eyes: 'wide',
      crop: { 0: [0.42, 0.45, 1], 1: [0.5, 0.42, 0.85], 2: [0.5, 0.42, 0.7], 3: [0.5, 0.42, 0.5] },
    }),
  ],
  [52, 0, 'one', take('gunRoom', 'kelbrantRed', 'accuse', 0.36, { eyes: 'doubt', x: 0.56 })],
  [
    52,
    2.5,
    'halves',
    take('gunRoom', 'kelbrantRed', 'accuse', 0.44, { eyes: 'doubt' }),
    take('house', 'pelgoHood', 'surrender', 0.4, { eyes: 'right' }),
  ],
  [
    53,
    0,
    'left',
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.3, { smile: 1 }),
    still(),
    take('house', 'pelgoHood', 'clap', 0.4, { smile: 1, eyes: 'wide' }),
  ],
  [54, 0, 'one', take('tent', 'tessomNavy', 'explain', 0.42, { word: lemon })],
  [
    54,
    0.9,
    'halves',
    take('tent', 'tessomNavy', 'explain', 0.42, { word: lemon }),
    take('drums', 'pelgoJump', 'explain', 0.42, { word: sugar }),
  ],
  [
    54,
    1.7,
    'thirds',
    take('tent', 'tessomNavy', 'explain', 0.42, { word: lemon }),
    take('drums', 'pelgoJump', 'explain', 0.42, { word: sugar }),
    take('blinds', 'kelbrantSuit', 'phone', 0.42, { word: water, prop: 'phone' }),
  ],
  [
    54,
    2.4,
    'quarters',
    take('tent', 'tessomNavy', 'explain', 0.42, { eyes: 'left' }),
    take('drums', 'pelgoJump', 'explain', 0.42, { eyes: 'left' }),
    take('blinds', 'kelbrantSuit', 'phone', 0.42, { eyes: 'left', prop: 'phone' }),
    take('house', 'hadrekSuit', 'wait', 0.46, { word: what, eyes: 'angry' }),
  ],
  // He has waited for 111 seconds.
  [55, 0, 'one', take('house', 'hadrekSuit', 'lunge', 0.3, { eyes: 'angry', x: 0.62, y: 0.36 })],
];

/** He jumps back at 112.1 s: then others must be in the picture. */
const afterLunge: CutRow[] = [
  [
    55,
    (112.1 - bar(55)) / (bar(1) / 4),
    'quarters',
    take('hall', 'doctor', 'surrender', 0.44, { at: [0.3, 0, -0.2], eyes: 'wide' }),
    take('gunRoom', 'kelbrantRed', 'surrender', 0.42, { eyes: 'wide' }),
    take('house', 'pelgoHood', 'surrender', 0.42, { eyes: 'wide' }),
    take('shelves', 'hadrekSuit', 'lean', 0.56, { eyes: 'angry' }),
  ],
  [55, 2.8, 'one', take('gunRoom', 'tessomNavy', 'lean', 0.6, { eyes: 'wide' })],
];

const finale: CutRow[] = [
  [
    56,
    0,
    'one',
    take('tent', 'tessomNavy', 'write', 0.25, { prop: 'clipboard', word: chalk, x: 0.5, y: 0.3, el: -0.1, smile: 1 }),
  ],
  [
    56,
    2.2,
    'thirds',
    take('house', 'pelgoHood', 'clap', 0.42, { smile: 1, eyes: 'wide' }),
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.38, { smile: 1 }),
    take('hall', 'doctor', 'clap', 0.42, { smile: 1, eyes: 'happy' }),
  ],
  [
    57,
    0,
    'grid',
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.3, { smile: 1 }),
    take('desert', 'pelgoJump', 'toast', 0.34, { prop: 'glass', smile: 1 }),
    take('hall', 'doctor', 'clap', 0.34, { smile: 1, eyes: 'happy' }),
    take('drums', 'tessomLab', 'toast', 0.34, { prop: 'glass', smile: 0.5 }),
  ],
  [
    57,
    2,
    'one',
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
  [
    58,
    0,
    'quarters',
    take('fence', 'tessomVest', 'present', 0.42, { prop: 'glass', smile: 1 }),
    take('drive', 'pelgoHood', 'present', 0.42, { prop: 'glass', smile: 1 }),
    take('blinds', 'kelbrantSuit', 'present', 0.42, { prop: 'glass', smile: 1 }),
    take('hall', 'doctor', 'present', 0.42, { prop: 'glass', smile: 1 }),
  ],
  [58, 2.5, 'one', take('house', 'hadrekSuit', 'stand', 0.4, { eyes: 'down', x: 0.4 })],
  [
    59,
    0,
    'thirds',
    take('leather', 'pelgoHood', 'clap', 0.4, { smile: 1 }),
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.36, { smile: 1 }),
    take('blueRoom', 'tessomVest', 'sit', 0.42, { smile: 1 }),
  ],
  [
    59,
    2,
    'right',
    take('hall', 'doctor', 'conduct', 0.34, { smile: 1, eyes: 'happy' }),
    take('fence', 'tessomVest', 'conduct', 0.4, { smile: 1 }),
    take('junk', 'pelgoJump', 'clap', 0.4, { smile: 1 }),
  ],
  [
    60,
    0,
    'one',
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
  [60, 2.4, 'halves', take('house', 'hadrekSuit', 'stand', 0.5, { eyes: 'left' }), still()],
  [
    61,
    0,
    'quarters',
    take('kitchen', 'tessomVest', 'sit', 0.42, { word: lemon, smile: 0.5 }),
    take('drums', 'tessomLab', 'explain', 0.42, { word: sugar, smile: 0.5 }),
    take('fence', 'pelgoJump', 'conduct', 0.42, { word: water, smile: 1 }),
    take('kelbrantAd', 'kelbrantSuit', 'danceSuit', 0.36, { word: chalk, smile: 1 }),
  ],
  [
    61,
    2.6,
    'one',
    take('house', 'hadrekSuit', 'lunge', 0.2, {
      eyes: 'wide',
      x: 0.72,
      y: 0.32,
      with: [['pelgoHood', 'toast', [-0.92, 0, 0.35], { prop: 'glass', eyes: 'happy', smile: 1, turn: 0.2 }]],
    }),
  ],
];

const ending: CutRow[] = [
  [
    62,
    (126 - bar(62)) / (bar(1) / 4),
    'one',
    take('tent', 'tessomLab', 'stand', 0.26, {
      at: [-0.5, 0, -0.05],
      with: [['pelgoLab', 'shrug', [0.1, 0, -0.05], {}]],
      isDark: true,
      x: 0.34,
    }),
  ],
  [62, 2.6, 'halves', dark('tessomLab', 0.46, { eyes: 'left' }), dark('pelgoLab', 0.46, { eyes: 'right' })],
  [
    63,
    -0.1,
    'one',
    take('tent', 'hadrekSuit', 'present', 0.38, { prop: 'empty', isDark: true, eyes: 'calm', smile: 0.5 }),
  ],
];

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
