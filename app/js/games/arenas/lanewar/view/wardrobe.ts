import type { P3, Part } from '#kits/games/solids.ts';
import { along, blade, cape, type Frame, weaponGroup, wing } from './parts.ts';

/** Things for hand, head and back, in the colours that a hero likes. */
export type Piece = (frame: Frame, colours: readonly string[]) => Part[];

const handOf = ({ pose }: Frame): P3 => pose?.hand ?? [14, 31, 54];
const headOf = ({ pose }: Frame): P3 => pose?.head ?? [3, 0, 100];
const shoulderOf = ({ pose }: Frame): P3 => pose?.sh ?? [0, 20, 82];

/** Relative to the hand. */
const held = (frame: Frame, make: (at: (a: number, z: number, b?: number) => P3) => Part[]): Part[] => {
  const [a, b, z] = handOf(frame);
  return weaponGroup(make((da, dz, db = 0) => [a + da, b + db, z + dz]));
};

export const weapons = {
  sword: (frame, [col = '#c8d0e0', guard = '#b08a3a', edge = '#ffffff']) =>
    blade(handOf(frame), { len: 46, w: 6, pitch: -0.55, col, guard, edge, gem: guard }),
  sabre: (frame, [col = '#d8d8e8', guard = '#d0a040', glow]) =>
    blade(handOf(frame), {
      len: 40,
      w: 5,
      pitch: -0.2,
      col,
      guard,
      guardW: 5,
      pommel: guard,
      ...(glow ? { glow } : {}),
    }),
  axe: (frame, [haft = '#6a4a2a', head = '#b8bec8', edge = '#ffffff']) =>
    held(frame, (at) => [
      ['cap', at(-6, 8), at(34, -17), 2.6, haft],
      ['box', at(32, -9), [13, 2.6, 27], head, undefined, 0, 0.55],
      ['box', at(38, -13), [3, 3.2, 30], edge, undefined, 0, 0.55],
    ]),
  double: (frame, [haft = '#5a3a22', head = '#b8c0cc', ball = '#e0b040']) =>
    held(frame, (at) => [
      ['cap', at(-6, 8), at(34, -17), 2.6, haft],
      ['box', at(30, -12), [26, 2.6, 22], head, undefined, 0, 0.55],
      ['box', at(41, -19), [2.6, 3, 25], '#f4f8ff', undefined, 0, 0.55],
      ['box', at(19, -5), [2.6, 3, 25], '#f4f8ff', undefined, 0, 0.55],
      ['ball', at(30, -12), 3.6, ball],
    ]),
  bone: (frame) =>
    held(frame, (at) => [
      ['cap', at(-6, 8), at(34, -17), 2.8, '#e0d4b4'],
      ['ball', at(-7, 9), 4, '#f0e6c8'],
      ['box', at(31, -12), [13, 2.8, 30], '#f0e8cc', undefined, 0, 0.55],
      ...[-11, -4, 4, 11].map(
        (up): Part => ['cone', at(37 + up * 0.5, -16 + up * 0.85), 2.2, 7, '#fffaf0', undefined, 5, 0],
      ),
    ]),
  inferno: (frame) =>
    held(frame, (at) => [
      ['cap', at(-6, 8), at(34, -17), 2.7, '#1c1414'],
      ['box', at(31, -11), [14, 2.8, 29], '#2a1c1c', undefined, 0, 0.55],
      ['box', at(38, -15), [3.4, 3.2, 31], '#ff9020', undefined, 0, 0.55],
      ['glow', at(38, -15), 18, '#ff7020'],
      ['glow', at(45, -3), 9, '#ffd060'],
    ]),
  staff: (frame, [wood = '#6a4a2a', orb = '#60c0ff', glow = '#60a0ff']) =>
    held(frame, (at) => [
      ['cap', at(2, -44), at(2, 52), 2.2, wood],
      ['cone', at(2, 50), 5, 5, '#c8a040', undefined, 6, 3],
      ['ball', at(2, 60), 6.5, orb],
      ['glow', at(2, 60), 15, glow],
    ]),
  umbrella: (frame, [cloth = '#c03040', trim = '#f0e0c0']) =>
    held(frame, (at) => [
      ['cap', at(2, -22), at(2, 58), 1.6, '#5a3a20'],
      ['cone', at(2, 50), 24, 15, cloth, undefined, 10, 0],
      ['cone', at(2, 48), 24, 2.5, trim, undefined, 10, 24],
    ]),
  hammer: (frame, [haft = '#5a3a22', head = '#8a909c', band = '#d0a040']) =>
    held(frame, (at) => [
      ['cap', at(-8, 2), at(32, -6), 2.5, haft],
      ['box', at(34, -6), [15, 14, 28], head],
      ['box', at(34, -6), [16, 15, 4], band],
    ]),
  pan: (frame, [iron = '#3a3a42', food = '#ffd040']) =>
    held(frame, (at) => [
      ['cap', at(-4, 2), at(20, 4), 2.2, '#6a4a2a'],
      ['cone', at(32, 4), 14, 4, iron, undefined, 12, 15],
      ['ell', at(32, 9), [9, 8, 1.6], '#fffaf0'],
      ['ball', at(32, 10), 3.4, food],
    ]),
  fish: (frame, [scales = '#70a0c0', belly = '#e0f0f0']) =>
    held(frame, (at) => [
      ['ell', at(24, 8), [20, 4.5, 7.5], scales],
      ['ell', at(25, 5), [16, 4.2, 5], belly],
      ['poly', [at(6, 8), at(-4, 17), at(-4, 0)], scales],
      ['ball', at(38, 10, 3.4), 1.6, '#101018'],
    ]),
  ladle: (frame, [metal = '#c8ccd4', soup = '#d06030']) =>
    held(frame, (at) => [
      ['cap', at(-6, -2), at(34, 14), 1.8, metal],
      ['cone', at(38, 8), 6, 8, metal, undefined, 10, 10],
      ['ell', at(38, 16), [9, 9, 1.2], soup],
    ]),
  lantern: (frame, [iron = '#4a4038', flame = '#ffd060']) =>
    held(frame, (at) => [
      ['cap', at(0, 0), at(16, 6), 1.6, iron],
      ['cone', at(18, -16), 7, 3, iron, undefined, 6, 6],
      ['ball', at(18, -8), 5.5, flame],
      ['cone', at(18, -3), 7, 6, iron, undefined, 6, 2],
      ['glow', at(18, -8), 20, flame],
    ]),
  torch: (frame, [wood = '#5a3a20', flame = '#ff9030']) =>
    held(frame, (at) => [
      ['cap', at(-2, -14), at(4, 22), 2.6, wood],
      ['cone', at(4, 22), 6, 17, flame, undefined, 6, 0],
      ['ball', at(4, 27), 4, '#fff0a0'],
      ['glow', at(4, 30), 22, flame],
    ]),
  quill: (frame, [feather = '#f0f0e8', nib = '#d0a040']) =>
    held(frame, (at) => [
      ['cap', at(-2, -12), at(6, 44), 1.2, nib],
      ['poly', [at(2, 4), at(14, 26), at(10, 50), at(4, 40)], feather],
      ['poly', [at(2, 4), at(-8, 24), at(-2, 46), at(4, 40)], feather],
    ]),
  stamp: (frame, [wood = '#7a3a2a', ink = '#4050c0']) =>
    held(frame, (at) => [
      ['ball', at(4, 22), 6, wood],
      ['cone', at(4, 2), 4, 18, wood, undefined, 8, 3],
      ['box', at(4, -4), [20, 18, 9], wood],
      ['box', at(4, -9), [18, 16, 2], ink],
    ]),
  broom: (frame, [straw = '#d0a850', tie = '#a04030']) =>
    held(frame, (at) => [
      ['cap', at(-4, 30), at(12, -22), 2, '#7a5a34'],
      ['cone', at(15, -44), 12, 24, straw, undefined, 9, 4],
      ['cone', at(14, -24), 4.6, 4, tie, undefined, 9, 4.6],
    ]),
  shovel: (frame, [metal = '#a0a8b4', haft = '#7a5a34']) =>
    held(frame, (at) => [
      ['cap', at(-12, -10), at(24, 20), 2.1, haft],
      ['box', at(31, 26), [18, 3, 15], metal, undefined, 0, -0.7],
      ['box', at(-14, -12), [4, 3, 11], haft, undefined, 0, -0.7],
    ]),
  bomb: (frame, [iron = '#30303a', spark = '#ffb030']) =>
    held(frame, (at) => [
      ['ball', at(8, 4), 10, iron],
      ['cap', at(10, 12), at(14, 19), 1.3, '#d0c090'],
      ['glow', at(14, 21), 10, spark],
    ]),
  parcel: (frame, [paper = '#c09860', string = '#e8e0d0']) =>
    held(frame, (at) => [
      ['box', at(12, 4), [22, 20, 16], paper],
      ['box', at(12, 4), [23, 3, 17], string],
      ['box', at(12, 4), [3, 21, 17], string],
    ]),
  // ── Guns ──
  rifle: (frame) =>
    held(frame, (at) => [
      ['cap', at(-14, 2), at(18, 8), 2.8, '#6a4424'],
      ['cap', at(12, 8), at(62, 14), 1.8, '#4a4e58'],
      ['box', at(10, 12, 1), [12, 2.6, 3.6], '#2a2a30', undefined, 0, -0.12],
      ['ball', at(17, 13, 1), 2, '#80e0ff'],
    ]),
  blunderbuss: (frame) =>
    held(frame, (at) => [
      ['cap', at(-12, 2), at(14, 7), 3, '#6a3a24'],
      ['cap', at(10, 7), at(38, 11), 2.4, '#c89a40'],
      ['cap', at(38, 11), at(44, 12), 4.4, '#e0b050'],
      ['ball', at(46, 12.4), 3, '#1a1410'],
    ]),
  brass: (frame) =>
    held(frame, (at) => [
      ['cap', at(-14, 2), at(18, 8), 2.8, '#4a2a1c'],
      ['cap', at(12, 8), at(70, 15), 2, '#d8a848'],
      ['cap', at(8, 14), at(30, 17), 2.4, '#f0c868'],
      ['ball', at(31, 17), 2.3, '#80e0ff'],
      ['cap', at(69, 15), at(72, 15.4), 3, '#f0c868'],
    ]),
  dragon: (frame) =>
    held(frame, (at) => [
      ['cap', at(-14, 2), at(18, 8), 3, '#3a1c1c'],
      ['cap', at(12, 8), at(56, 13), 2.2, '#8a3a28'],
      ['ell', at(62, 14), [7, 4, 4], '#b84a28'],
      ['cone', at(57, 17, 2), 1.4, 8, '#f0d8a0', undefined, 5, 0],
      ['cone', at(57, 17, -2), 1.4, 8, '#f0d8a0', undefined, 5, 0],
      ['ball', at(64, 16, 3), 1.2, '#ffe040'],
      ['glow', at(69, 14), 12, '#ff9030'],
    ]),
} as const satisfies Record<string, Piece>;

/** Relative to the middle of the head, in sizes of it. */
const worn = (frame: Frame, make: (at: (a: number, b: number, z: number) => P3, r: number) => Part[]): Part[] => {
  const [a, b, z] = headOf(frame);
  const r = frame.headR;
  return weaponGroup(
    make((da, db, dz) => [a + da * r, b + db * r, z + dz * r], r),
    'head',
  );
};

export const heads = {
  none: () => [],
  hair: (frame, [col = '#3a2a1c']) =>
    worn(frame, (at, r) => [
      ['ell', at(-0.45, 0, 0.28), [r * 0.9, r * 1.06, r * 0.95], col],
      ['ell', at(-0.6, 0, -0.3), [r * 0.55, r * 0.95, r * 0.9], col],
    ]),
  long: (frame, [col = '#e8e4f4', band = '#c0a040']) =>
    worn(frame, (at, r) => [
      ['ell', at(-0.45, 0, 0.28), [r * 0.9, r * 1.08, r * 0.98], col],
      ['ell', at(-0.8, 0, -1.2), [r * 0.5, r * 0.95, r * 1.7], col],
      ['cone', at(0, 0, 0.42), r * 1.06, 2, band, undefined, 12, r * 1.04],
    ]),
  horns: (frame, [bone = '#f0e0b8', cap = '#5a3a2a']) =>
    worn(frame, (at, r) => [
      ['ell', at(-0.1, 0, 0.45), [r, r * 1.05, r * 0.7], cap],
      ...[-1, 1].flatMap((side): Part[] => [
        ['cap', at(0, side * 0.8, 0.6), at(0.1, side * 1.6, 1), r * 0.25, bone],
        ['cap', at(0.1, side * 1.6, 1), at(0.2, side * 1.7, 1.8), r * 0.16, bone],
      ]),
    ]),
  crown: (frame, [gold = '#f0c040', gem = '#e04050']) =>
    worn(frame, (at, r) => [
      ['cone', at(0, 0, 0.62), r * 0.95, r * 0.4, gold, undefined, 10, r],
      ...[0, 1, 2, 3, 4].map((one): Part => {
        const angle = (one / 5) * 2 * Math.PI;
        return [
          'cone',
          at(Math.cos(angle) * 0.85, Math.sin(angle) * 0.85, 0.95),
          r * 0.24,
          r * 0.5,
          gold,
          undefined,
          5,
          0,
        ];
      }),
      ['ball', at(0.95, 0, 0.85), r * 0.2, gem],
    ]),
  top: (frame, [cloth = '#20202a', band = '#a03040']) =>
    worn(frame, (at, r) => [
      ['cone', at(0, 0, 0.6), r * 1.5, 1.6, cloth, undefined, 14, r * 1.5],
      ['cone', at(0, 0, 0.7), r * 0.92, r * 1.7, cloth, undefined, 14, r * 1.02],
      ['cone', at(0, 0, 0.72), r * 0.96, r * 0.35, band, undefined, 14, r * 0.97],
    ]),
  wizard: (frame, [cloth = '#3040a0', star = '#ffe060']) =>
    worn(frame, (at, r) => [
      ['cone', at(0, 0, 0.5), r * 1.65, 2, cloth, undefined, 14, r * 1.5],
      ['cone', at(0, 0, 0.62), r * 1.02, r * 2.4, cloth, undefined, 12, 0],
      ['ball', at(0.72, 0.2, 1.25), r * 0.17, star],
    ]),
  hood: (frame, [cloth = '#4a3a5a']) =>
    worn(frame, (at, r) => [
      ['ell', at(-0.3, 0, 0.15), [r * 1.15, r * 1.25, r * 1.25], cloth],
      ['cone', at(-0.7, 0, 0.7), r * 0.6, r, cloth, undefined, 7, 0],
      ['ell', at(0.55, 0, -0.05), [r * 0.55, r * 0.85, r * 0.9], '#1a1018'],
    ]),
  helmet: (frame, [steel = '#8a96b0', plume = '#d04040']) =>
    worn(frame, (at, r) => [
      ['ell', at(0, 0, 0.1), [r * 1.15, r * 1.12, r * 1.2], steel],
      ['box', at(1.02, 0, 0.1), [r * 0.4, r * 1.3, r * 0.22], '#12141c'],
      ['box', at(1.05, 0, -0.4), [r * 0.36, r * 0.24, r * 0.8], steel],
      ['ell', at(-0.35, 0, 1.35), [r * 1.05, r * 0.24, r * 0.5], plume],
    ]),
  bucket: (frame, [tin = '#a0a8b0']) =>
    worn(frame, (at, r) => [
      ['cone', at(0, 0, -0.55), r * 1.32, r * 1.9, tin, undefined, 14, r * 1.05],
      ['cone', at(0, 0, -0.6), r * 1.36, r * 0.2, '#7a828c', undefined, 14, r * 1.36],
      ['box', at(1.18, 0, 0.15), [r * 0.3, r * 1.2, r * 0.22], '#101014'],
    ]),
  ushanka: (frame, [fur = '#8a6a48', cloth = '#5a6a3a']) =>
    worn(frame, (at, r) => [
      ['ell', at(0, 0, 0.72), [r * 1.02, r * 1.08, r * 0.62], cloth],
      ['cone', at(0, 0, 0.3), r * 1.2, r * 0.52, fur, undefined, 12, r * 1.2],
      ['ell', at(0, -1.05, -0.35), [r * 0.45, r * 0.3, r * 0.75], fur],
      ['ell', at(0, 1.05, -0.35), [r * 0.45, r * 0.3, r * 0.75], fur],
      ['ball', at(1.15, 0, 0.62), r * 0.2, '#e04040'],
    ]),
  chef: (frame, [cloth = '#f8f8f4']) =>
    worn(frame, (at, r) => [
      ['cone', at(0, 0, 0.5), r * 0.95, r * 0.8, cloth, undefined, 12, r],
      ['ell', at(0, 0, 1.6), [r * 1.25, r * 1.3, r * 0.6], cloth],
    ]),
  antlers: (frame, [horn = '#a07848']) =>
    worn(frame, (at, r) =>
      [-1, 1].flatMap((side): Part[] => [
        ['cap', at(-0.1, side * 0.5, 0.7), at(-0.3, side * 1.2, 1.9), r * 0.15, horn],
        ['cap', at(-0.2, side * 0.9, 1.3), at(0.3, side * 1.3, 1.7), r * 0.11, horn],
        ['cap', at(-0.3, side * 1.2, 1.9), at(0, side * 0.9, 2.5), r * 0.11, horn],
        ['cap', at(-0.3, side * 1.2, 1.9), at(-0.5, side * 1.8, 2.3), r * 0.11, horn],
      ]),
    ),
  halo: (frame, [gold = '#fff0a0']) =>
    worn(frame, (at, r) => [
      ['cone', at(0, 0, 1.5), r * 0.95, 1.6, gold, undefined, 14, r * 0.95],
      ['glow', at(0, 0, 1.55), r * 1.7, '#ffe060'],
    ]),
  candle: (frame, [wax = '#fff4d8', flame = '#ffb040']) =>
    worn(frame, (at, r) => [
      ['cone', at(0, 0, 0.85), r * 0.8, 1.8, '#c8a040', undefined, 12, r * 0.8],
      ['cone', at(0, 0, 1), r * 0.28, r * 1, wax, undefined, 8, r * 0.28],
      ['cone', at(0, 0, 2), r * 0.2, r * 0.6, flame, undefined, 5, 0],
      ['glow', at(0, 0, 2.2), r * 1.4, flame],
    ]),
  goggles: (frame, [leather = '#6a4426', glass = '#80f0c0']) =>
    worn(frame, (at, r) => [
      ['ell', at(-0.1, 0, 0.42), [r * 0.98, r * 1.05, r * 0.75], leather],
      ['ball', at(0.85, -0.42, 0.42), r * 0.34, glass],
      ['ball', at(0.85, 0.42, 0.42), r * 0.34, glass],
    ]),
  mask: (frame, [face = '#fbf4e6', mark = '#c03050']) =>
    worn(frame, (at, r) => [
      ['ell', at(0.5, 0, 0), [r * 0.6, r * 0.92, r * 1.08], face],
      ['box', at(1.08, -0.36, 0.22), [1.4, r * 0.34, r * 0.18], '#15101a'],
      ['box', at(1.08, 0.36, 0.22), [1.4, r * 0.34, r * 0.18], '#15101a'],
      ['box', at(1.08, 0.1, -0.42), [1.4, r * 0.6, r * 0.14], mark],
    ]),
  bow: (frame, [silk = '#f060a0']) =>
    worn(frame, (at, r) => [
      ['ell', at(-0.1, -0.6, 1.2), [r * 0.25, r * 0.55, r * 0.42], silk],
      ['ell', at(-0.1, 0.6, 1.2), [r * 0.25, r * 0.55, r * 0.42], silk],
      ['ball', at(0, 0, 1.15), r * 0.27, silk],
    ]),
  postman: (frame, [cloth = '#30508a', badge = '#f0c040']) =>
    worn(frame, (at, r) => [
      ['cone', at(0, 0, 0.45), r, r * 0.5, cloth, undefined, 12, r * 1.2],
      ['ell', at(0, 0, 0.98), [r * 1.2, r * 1.2, r * 0.2], cloth],
      ['ell', at(0.95, 0, 0.42), [r * 0.6, r * 0.8, r * 0.12], '#18202c'],
      ['ball', at(1.08, 0, 0.75), r * 0.17, badge],
    ]),
  propeller: (frame, [one = '#e04040', other = '#4070e0']) =>
    worn(frame, (at, r) => [
      ['ell', at(0, 0, 0.55), [r * 1.02, r * 1.04, r * 0.7], one],
      ['cap', at(0, 0, 1.2), at(0, 0, 1.5), r * 0.1, '#f0f0f0'],
      ['box', at(0, 0, 1.55), [r * 0.35, r * 2.3, 1.4], other],
    ]),
  wreath: (frame, [leaf = '#60a040', flower = '#ffe0f0']) =>
    worn(frame, (at, r) =>
      Array.from({ length: 9 }, (_, one): Part => {
        const angle = (one / 9) * 2 * Math.PI;
        return ['ball', at(Math.cos(angle) * 0.98, Math.sin(angle) * 0.98, 0.55), r * 0.28, one % 2 ? flower : leaf];
      }),
    ),
  samovar: (frame, [brass = '#e0a840']) =>
    worn(frame, (at, r) => [
      ['cone', at(0, 0, 0.6), r * 0.7, r * 0.3, brass, undefined, 10, r * 0.6],
      ['ell', at(0, 0, 1.5), [r * 0.85, r * 0.85, r * 0.75], brass],
      ['cone', at(0, 0, 2.1), r * 0.5, r * 0.5, '#f0f0f0', undefined, 10, r * 0.35],
      ['cap', at(0.8, 0, 1.2), at(1.3, 0, 1.1), r * 0.12, brass],
    ]),
} as const satisfies Record<string, Piece>;

const cloak = (frame: Frame, col: string, more: { trim?: string; jag?: number; col2?: string } = {}) => {
  const [, b, z] = shoulderOf(frame);
  return cape({ x: -9, wTop: b * 0.85, zTop: z + 5, wBot: b * 1.25, zBot: 16, col, ...more });
};
const behind = (frame: Frame, make: (at: (a: number, b: number, z: number) => P3) => Part[]): Part[] => {
  const { sh } = frame.pose ?? { sh: [0, 20, 82] as P3 };
  return weaponGroup(
    make((a, b, z) => [a - 12, b, sh[2] + z]),
    'body',
  );
};

export const backs = {
  none: () => [],
  cape: (frame, [col = '#a03030', trim = '#f0c860']) => cloak(frame, col, { trim }),
  rags: (frame, [col = '#5a4a3a', col2 = '#3a3026']) => cloak(frame, col, { col2, jag: 12 }),
  wings: (frame, [col = '#f0f0ff', col2 = '#b0c0e0']) => {
    const [, , z] = shoulderOf(frame);
    return [...wing([-9, 5, z - 6], 44, 34, col, col2), ...wing([-9, -5, z - 6], -44, 34, col, col2)];
  },
  pack: (frame, [cloth = '#7a6a3a', roll = '#a04a3a']) =>
    behind(frame, (at) => [
      ['box', at(-5, 0, -16), [14, 26, 30], cloth],
      ['cap', at(-5, -15, 4), at(-5, 15, 4), 5.5, roll],
      ['box', at(-12, 0, -22), [4, 16, 13], '#5a4c28'],
    ]),
  barrel: (frame, [wood = '#9a6a38', hoop = '#50545c']) =>
    behind(frame, (at) => [
      ['cone', at(-8, 0, -34), 12, 17, wood, undefined, 10, 14.5],
      ['cone', at(-8, 0, -17), 14.5, 17, wood, undefined, 10, 12],
      ['cone', at(-8, 0, -29), 13.8, 3, hoop, undefined, 10, 13.8],
      ['cone', at(-8, 0, -9), 13.8, 3, hoop, undefined, 10, 13.4],
    ]),
  banner: (frame, [cloth = '#3060c0', sign = '#ffe060']) =>
    behind(frame, (at) => [
      ['cap', at(0, 0, -30), at(-3, 0, 62), 1.7, '#7a5a34'],
      ['poly', [at(-3, 1, 60), at(-3, 30, 56), at(-5, 28, 30), at(-3, 1, 32)], cloth],
      ['ball', at(-4, 14, 45), 4.6, sign],
    ]),
  quiver: (frame, [leather = '#6a4428', feather = '#f0f0f0']) =>
    behind(frame, (at) => [
      ['cap', at(-2, -8, -30), at(-4, 8, 6), 6, leather],
      ...[-3, 0, 3].map((side): Part => ['cap', at(-4, 8 + side, 8), at(-5, 13 + side, 20), 1.5, feather]),
    ]),
  kite: (frame, [one = '#f05060', other = '#ffe060']) =>
    behind(frame, (at) => [
      ['poly', [at(-6, 0, 34), at(-8, 26, 4), at(-7, 0, 4)], one],
      ['poly', [at(-6, 0, 34), at(-8, -26, 4), at(-7, 0, 4)], other],
      ['poly', [at(-6, 0, -36), at(-8, 26, 4), at(-7, 0, 4)], other],
      ['poly', [at(-6, 0, -36), at(-8, -26, 4), at(-7, 0, 4)], one],
    ]),
  shell: (frame, [shell = '#5a8a4a', rim = '#c8b060']) =>
    behind(frame, (at) => [
      ['ell', at(-3, 0, -16), [11, 22, 26], shell],
      ['ell', at(-1, 0, -16), [8, 24, 28], rim],
    ]),
  clock: (frame, [wood = '#7a4a28', face = '#fff8e0']) =>
    behind(frame, (at) => [
      ['box', at(-4, 0, -12), [11, 26, 46], wood],
      ['box', at(-10, 0, 0), [2, 17, 17], face],
      ['box', at(-11.2, 0, 3), [1, 1.6, 8], '#201810'],
      ['box', at(-11.2, 2.6, 0), [1, 6, 1.6], '#201810'],
      ['cone', at(-4, 0, 11), 15, 10, wood, undefined, 4, 0],
    ]),
  mailbag: (frame, [leather = '#a06a38', letter = '#fffaf0']) =>
    behind(frame, (at) => [
      ['ell', at(-4, -6, -26), [9, 17, 15], leather],
      ['box', at(-5, -8, -11), [2, 12, 8], letter],
      ['box', at(-8, -1, -12), [2, 10, 7], letter],
      ['cap', at(14, 16, 4), at(4, -14, -20), 1.6, leather],
    ]),
  jetpack: (frame, [metal = '#b04030', flame = '#ffa030']) =>
    behind(frame, (at) =>
      [-8, 8].flatMap((side): Part[] => [
        ['cap', at(-5, side, -26), at(-5, side, 2), 6.5, metal],
        ['cone', at(-5, side, 5), 6, 9, '#e8e8e8', undefined, 8, 0],
        ['glow', at(-5, side, -36), 13, flame],
      ]),
    ),
  pillow: (frame, [cloth = '#f4ecf8', trim = '#d080c0']) =>
    behind(frame, (at) => [
      ['ell', at(-5, 0, -12), [9, 23, 17], cloth],
      ...[-1, 1].flatMap((side): Part[] => [
        ['ball', at(-5, side * 20, 2), 3, trim],
        ['ball', at(-5, side * 20, -26), 3, trim],
      ]),
    ]),
} as const satisfies Record<string, Piece>;

export const orbOn = (hand: P3, colour: string): Part[] => [
  ['ball', along(hand, 4, 0), 7, colour, 'armR'],
  ['glow', along(hand, 4, 0), 18, colour, 'armR'],
];
