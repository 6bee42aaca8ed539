import type { Group, P3, Part } from '#kits/games/solids.ts';

export interface FramePose {
  hand: P3;
  hip: P3;
  sh: P3;
  head: P3;
}
export interface Frame {
  P: Part[];
  pose?: FramePose;
  /** Size of the head, for hats. */
  headR: number;
}

export interface Humanoid {
  h?: number;
  w?: number;
  headS?: number;
  head?: boolean;
  /** Legs that nobody sees. */
  isRobed?: boolean;
  body?: string;
  waist?: string;
  hips?: string;
  legs?: string;
  shins?: string;
  arms?: string;
  forearms?: string;
  hands?: string;
  skin?: string;
  boots?: string;
  belt?: string;
  pads?: string;
}

/** Somebody on two legs, as most are. */
export function humanoid(o: Humanoid = {}): Frame {
  const { h = 1, w = 1, headS = 1, head = true, isRobed = false, body = '#7a6a5a', skin = '#e0b088' } = o;
  const { waist = body, hips = waist, legs = '#4a4238', shins = legs, arms = body } = o;
  const { forearms = skin, hands = skin, boots = '#3a2a1c', belt = '#5a3a1c' } = o;
  const side = (b: number) => {
    const [leg, arm] = b < 0 ? ['legL', 'armL'] : ['legR', 'armR'];
    return [
      ['cap', [0, b * 8 * w, 50 * h], [1, b * 9 * w, 30 * h], 6.4 * w, legs, leg],
      ['cap', [1, b * 9 * w, 29 * h], [-1, b * 9.5 * w, 9 * h], 5 * w, shins, leg],
      ['ell', [3, b * 9.5 * w, 5 * h], [9, 5.2, 4.6], boots, leg],
      ['cap', [0, b * 19 * w, 89 * h], [3, b * 25 * w, 70 * h], 5.4 * w, arms, arm],
      ['cap', [3, b * 25 * w, 69 * h], [12, b * 24 * w, 54 * h], 4.4 * w, forearms, arm],
      ['ball', [13, b * 24 * w, 52 * h], 4.6 * w, hands, arm],
    ] as Part[];
  };
  const P: Part[] = [
    ...side(-1),
    ...side(1),
    ['ell', [0, 0, 52 * h], [10 * w, 13.5 * w, 9 * h], hips, 'body'],
    ['ell', [0, 0, 63 * h], [10 * w, 13 * w, 11 * h], waist, 'body'],
    ['ell', [1, 0, 80 * h], [11.5 * w, 17.5 * w, 16 * h], body, 'body'],
    ['cone', [0, 0, 54 * h], 13.5 * w, 4.5, belt, 'body', 10, 13.5 * w],
  ];
  if (o.pads)
    for (const b of [-1, 1]) P.push(['ball', [0, b * 19.5 * w, 92 * h], 7.5 * w, o.pads, b < 0 ? 'armL' : 'armR']);
  if (isRobed) P.splice(0, P.length, ...P.filter((part) => part[0] !== 'cap' || !String(part[5]).startsWith('leg')));
  const headR = 10.5 * headS;
  const top: P3 = [2, 0, 107 * h];
  if (head) P.push(['cap', [0, 0, 92 * h], [1, 0, 99 * h], 5, skin, 'head'], ['ball', top, headR, skin, 'head']);
  return {
    P,
    headR,
    pose: { hand: [13, 24 * w, 52 * h], hip: [0, 0, 50 * h], sh: [0, 19 * w, 89 * h], head: top },
  };
}

/** A point on a weapon's axis, so far from the hand; a positive pitch lowers its far end. */
export const along = ([a, b, z]: P3, d: number, pitch: number, dz = 0): P3 => [
  a + d * Math.cos(pitch) + dz * Math.sin(pitch),
  b,
  z - d * Math.sin(pitch) + dz * Math.cos(pitch),
];

/** The hand's things move with the arm. */
export const weaponGroup = (parts: readonly Part[], group: Group = 'armR'): Part[] =>
  parts.map((part) => {
    const at = { ell: 4, ball: 4, cap: 5, box: 4, cone: 5, poly: 3, glow: 4 }[part[0]];
    const copy = [...part] as unknown[];
    copy[at] ??= group;
    return copy as unknown as Part;
  });

interface Blade {
  g?: Group;
  pitch?: number;
  len: number;
  w?: number;
  t?: number;
  grip?: string;
  guard?: string;
  guardW?: number;
  col: string;
  edge?: string;
  tip?: boolean;
  gem?: string;
  pommel?: string;
  glow?: string;
  glowR?: number;
}

export function blade(hand: P3, o: Blade): Part[] {
  const { g = 'armR', pitch = 0.3, len, w = 5, t = 1.8, grip = '#3a2a18', guard = '#8a7040', guardW = 8, col } = o;
  const at = (d: number, dz = 0) => along(hand, d, pitch, dz);
  const parts: Part[] = [
    ['cap', at(-8), at(2), 2.3, grip, g],
    ['box', at(3), [2.6, t + 2.4, w + guardW], guard, g, 0, pitch],
    ['box', at(4 + len / 2), [len, t, w], col, g, 0, pitch],
    ['box', at(4 + len / 2, 0.3 * w), [0.97 * len, t + 0.3, 0.28 * w], o.edge ?? '#ffffff', g, 0, pitch],
  ];
  if (o.tip !== false) parts.push(['box', at(5 + len, -0.1 * w), [6, t, 0.55 * w], col, g, 0, pitch + 0.25]);
  if (o.gem) parts.push(['ball', at(3), 2.4, o.gem, g]);
  if (o.pommel) parts.push(['ball', at(-9), 2.6, o.pommel, g]);
  if (o.glow) parts.push(['glow', at(4 + 0.55 * len), o.glowR ?? 18, o.glow, g]);
  return parts;
}

interface Cape {
  x: number;
  wTop: number;
  zTop: number;
  wBot: number;
  zBot: number;
  flare?: number;
  bulge?: number;
  col: string;
  col2?: string;
  trim?: string;
  jag?: number;
  g?: Group;
}

export function cape(o: Cape): Part[] {
  const { x, wTop, zTop, wBot, zBot, flare = 10, bulge = 3, col, col2 = col, trim, jag, g = 'body' } = o;
  const low = x - flare;
  const middle = (x + low) / 2 - bulge;
  const [wMid, zMid] = [(wTop + wBot) / 2 + 1, (zTop + zBot) / 2];
  const parts: Part[] = [
    [
      'poly',
      [
        [x, -wTop, zTop],
        [x, wTop, zTop],
        [middle, wMid, zMid],
        [middle, -wMid, zMid],
      ],
      col,
      g,
      -4,
    ],
    [
      'poly',
      [
        [middle, -wMid, zMid],
        [middle, wMid, zMid],
        [low, wBot, zBot],
        [low, -wBot, zBot],
      ],
      col2,
      g,
      -4,
    ],
  ];
  if (trim)
    parts.push([
      'poly',
      [
        [low + 0.2, -wBot, zBot + 5],
        [low + 0.2, wBot, zBot + 5],
        [low + 0.2, wBot, zBot],
        [low + 0.2, -wBot, zBot],
      ],
      trim,
      g,
      -3,
    ]);
  if (jag) {
    const step = (wBot * 2) / 5;
    for (let i = 0; i < 5; i++) {
      const left = -wBot + i * step;
      const tip: P3 = [low - 1, left + step / 2, zBot - jag * (i % 2 ? 1.2 : 0.6)];
      parts.push(['poly', [[low, left, zBot], [low, left + step, zBot], tip], col2, g, -4]);
    }
  }
  return parts;
}

export function wing([x, y, z]: P3, span: number, h: number, col: string, col2 = col, g: Group = 'body'): Part[] {
  return [
    [
      'poly',
      [
        [x, y, z],
        [x - 10, y + 0.55 * span, z + h],
        [x - 16, y + span, z + 0.8 * h],
        [x - 12, y + 0.6 * span, z + 0.1 * h],
      ],
      col,
      g,
      -6,
    ],
    [
      'poly',
      [
        [x, y, z],
        [x - 12, y + 0.6 * span, z + 0.1 * h],
        [x - 16, y + 0.85 * span, z - 0.2 * h],
        [x - 8, y + 0.35 * span, z - 0.45 * h],
      ],
      col2,
      g,
      -6,
    ],
  ];
}
