import type { Part } from '#kits/games/solids.ts';
import { COSMETICS, type CosmeticSlot, SLOT_ORDER } from '../tables/cosmetics.ts';
import { def, MODELS, type Model } from './model.ts';
import { type Frame, humanoid } from './parts.ts';
import { backs, heads, orbOn, type Piece, weapons } from './wardrobe.ts';

type Builder = (frame: Frame) => Part[];
interface Art {
  base: () => Frame;
  slots: Record<CosmeticSlot, Record<string, Builder>>;
  meta?: Partial<Model>;
}
export type Look = Partial<Record<CosmeticSlot, string>>;

const eyes = (a: number, b: number, z: number, colour: string, r = 1.7): Part[] => [
  ['ball', [a, -b, z], r, colour, 'head'],
  ['ball', [a, b, z], r, colour, 'head'],
];
const around = (count: number, make: (angle: number, index: number) => Part): Part[] =>
  Array.from({ length: count }, (_, index) => make((index / count) * 2 * Math.PI, index));
const grown = (frame: Frame, parts: readonly Part[]): Frame => {
  frame.P.push(...parts);
  return frame;
};

const wear =
  (piece: Piece, ...colours: string[]): Builder =>
  (frame) =>
    piece(frame, colours);
const bare: Builder = () => [];
const plain = (weapon: Builder, head: Builder = bare, back: Builder = bare): Art['slots'] => ({
  weapon: { default: weapon },
  head: { default: head },
  back: { default: back },
});

export const HERO_ART: Readonly<Record<string, Art>> = {
  voidcaller: {
    base: () => ({
      headR: 12,
      P: [
        ['ell', [0, 0, 60], [16, 18, 30], '#2a1a4a', 'body'],
        ['ell', [0, 0, 38], [12, 14, 18], '#3a2464', 'body'],
        ['ell', [5, 0, 70], [8, 12, 14], '#4a3080', 'body'],
        ['cone', [-2, 0, 20], 12, -22, '#4a3080', 'body', 6, 0],
        ['ell', [0, 0, 24], [12, 13, 11], '#33205a', 'body'],
        ['ball', [3, 0, 100], 13, '#3a2464', 'head'],
        ['ell', [12, 0, 100], [2, 8, 3], '#e0d0ff', 'head'],
        ['ell', [11, 0, 92], [3, 7, 3], '#140c24', 'head'],
        ['glow', [13, 0, 100], 11, '#a080ff', 'head'],
        ...[-1, 1].flatMap((side): Part[] => {
          const group = side < 0 ? 'armL' : 'armR';
          return [
            ['cap', [0, side * 20, 82], [8, side * 27, 66], 6, '#3a2464', group],
            ['cap', [8, side * 27, 66], [14, side * 31, 54], 5, '#5a3c98', group],
          ];
        }),
      ],
    }),
    slots: plain(bare),
    meta: { walks: 'float' },
  },
  kordan: {
    base: () =>
      grown(
        humanoid({
          h: 1.1,
          w: 1.15,
          head: false,
          body: '#4c5d92',
          waist: '#3c4a78',
          legs: '#3a4468',
          shins: '#6070a0',
          arms: '#4c5d92',
          forearms: '#6070a0',
          hands: '#30384e',
          boots: '#2a3048',
          belt: '#8a6a30',
        }),
        [
          ['ell', [7, 0, 84], [7, 13, 12], '#7080b8', 'body'],
          ['box', [12.5, 0, 54], [3, 7, 6], '#f0c040', 'body'],
          ['cap', [0, 0, 100], [1, 0, 108], 5, '#30384e', 'head'],
          ...[-1, 1].flatMap((side): Part[] => {
            const group = side < 0 ? 'armL' : 'armR';
            return [
              ['ball', [0, side * 21.8, 99], 9, '#6878b0', group],
              ['ball', [4, side * 21.8, 101], 4, '#f0c040', group],
            ];
          }),
          // The shield with the company's name on it.
          ['box', [16, -32, 60], [4, 22, 34], '#c04040', 'armL'],
          ['box', [18.2, -32, 60], [1, 6, 26], '#f0e0c0', 'armL'],
          ['box', [18.2, -32, 62], [1, 16, 6], '#f0e0c0', 'armL'],
        ],
      ),
    slots: plain(wear(weapons.sword), wear(heads.helmet), wear(backs.cape, '#8a2a38', '#f0c860')),
  },
  frost_lady: {
    base: () =>
      grown(
        humanoid({
          w: 0.95,
          isRobed: true,
          headS: 0.86,
          body: '#4a8ad0',
          waist: '#3a78c0',
          hips: '#3a78c0',
          arms: '#f0f4ff',
          forearms: '#f0f4ff',
          skin: '#f0d8cc',
          hands: '#f0d8cc',
        }),
        [
          ['cone', [0, 0, 6], 20, 46, '#4a8ad0', 'body', 8, 12],
          ['cone', [0, 0, 4], 20.5, 5, '#f0f8ff', 'body', 8, 19],
          ['ell', [1, 0, 91], [9, 17, 4], '#f0f8ff', 'body'],
          ...eyes(11, 3, 107, '#203060', 1.5),
        ],
      ),
    slots: plain(wear(weapons.staff, '#c0d8f0', '#80e0ff', '#60c0ff'), wear(heads.long, '#f4f8ff', '#70b0f0')),
  },
  farsel: {
    base: () =>
      grown(
        humanoid({
          h: 0.78,
          w: 1.2,
          head: false,
          body: '#8a6a3a',
          waist: '#6a5030',
          legs: '#4a5a7a',
          arms: '#8a6a3a',
          skin: '#e0a880',
          hands: '#4a3a2a',
        }),
        [
          ['ball', [2, 0, 83], 9, '#e8b088', 'head'],
          ['ball', [11, 0, 83], 3, '#e89878', 'head'],
          ['ell', [6, 0, 72], [7, 9, 9], '#f0e8dc', 'head'],
          ['ell', [8, 0, 68], [5, 7, 12], '#fffaf0', 'head'],
          ...eyes(10, 3.4, 86, '#201820', 1.2),
          ['cap', [11, -17, 56], [11, 17, 66], 2.5, '#4a2a18', 'body'],
          ...[-6, -2, 2, 6].map((b): Part => ['cap', [14, b, 60], [14, b, 65], 1.5, '#f0c050', 'body']),
        ],
      ),
    slots: {
      weapon: { default: wear(weapons.rifle) },
      head: {
        default: (frame) => heads.postman({ ...frame, headR: 9, pose: { ...frame.pose!, head: [2, 0, 83] } }, []),
      },
      back: { default: wear(backs.mailbag) },
    },
  },
  tharok: {
    base: () =>
      grown(
        humanoid({
          h: 1.15,
          w: 1.3,
          body: '#c84a3a',
          waist: '#c04436',
          hips: '#4a2a20',
          legs: '#4a2a20',
          shins: '#c84a3a',
          arms: '#c84a3a',
          forearms: '#c84a3a',
          skin: '#c84a3a',
          belt: '#e0c080',
        }),
        [
          ['ell', [10, -6, 90], [6, 8, 8], '#d85848', 'body'],
          ['ell', [10, 6, 90], [6, 8, 8], '#d85848', 'body'],
          ['ball', [17, 0, 65], 4.5, '#f4ecd8', 'body'],
          ...eyes(13, 4, 123, '#ffe040', 2),
          ['ell', [8, 0, 114], [6, 8, 7], '#1c1414', 'head'],
          ['ball', [13.5, 0, 119], 2.6, '#e85040', 'head'],
        ],
      ),
    slots: plain(wear(weapons.axe), wear(heads.horns), wear(backs.rags, '#5a2a24', '#3a1a18')),
  },
  pyrelle: {
    base: () =>
      grown(
        humanoid({
          w: 0.9,
          isRobed: true,
          headS: 0.92,
          body: '#c83020',
          waist: '#b02818',
          hips: '#b02818',
          arms: '#f0d0b8',
          skin: '#f4d8c0',
        }),
        [
          ['cone', [0, 0, 8], 17, 46, '#c83020', 'body', 9, 11.5],
          ['cone', [0, 0, 7], 17.4, 3.5, '#ffb030', 'body', 9, 17],
          ...eyes(11, 3.4, 106, '#301818', 1.5),
          ['ell', [8, 0, 88], [5, 12, 4], '#f0b030', 'body'],
        ],
      ),
    slots: plain(
      (frame) => orbOn(frame.pose!.hand, '#ff9030'),
      (frame) => [...heads.long(frame, ['#ff7020', '#ffd040']), ['glow', [-6, 0, 118], 14, '#ff8020', 'head']],
    ),
  },
  saivor: {
    base: () =>
      grown(
        humanoid({
          skin: '#d8a070',
          body: '#e8e0d0',
          waist: '#8a4a2a',
          legs: '#e08a30',
          shins: '#e08a30',
          arms: '#d8a070',
        }),
        [
          ['ell', [0, 0, 56], [13, 17, 12], '#c87020', 'body'],
          ...around(8, (angle, index) => [
            'cap',
            [Math.cos(angle) * 12, Math.sin(angle) * 15, 50],
            [Math.cos(angle) * 15, Math.sin(angle) * 18, 30],
            2.2,
            index % 2 ? '#f0c850' : '#c89030',
            'body',
          ]),
          ...eyes(11, 3.6, 108, '#201410', 1.5),
          ['cap', [12, -4, 103], [12, 4, 103], 1.2, '#2a1a14', 'head'],
        ],
      ),
    slots: plain(wear(weapons.sabre, '#e0e8f8', '#f0b040'), wear(heads.hair, '#2a1a14'), wear(backs.none)),
  },
  gorehook: {
    base: () =>
      grown(
        humanoid({
          h: 1.05,
          w: 1.5,
          head: false,
          body: '#b8c8a0',
          waist: '#b8c8a0',
          hips: '#6a5040',
          legs: '#6a5040',
          shins: '#a8b890',
          arms: '#b8c8a0',
          forearms: '#a8b890',
          skin: '#b8c8a0',
          boots: '#4a3a2c',
        }),
        [
          ['ell', [4, 0, 70], [22, 26, 30], '#c0d0a8', 'body'],
          ['ell', [8, 0, 55], [18, 22, 16], '#b0c098', 'body'],
          ['cap', [27, -6, 80], [28, 6, 58], 1.1, '#7a4a50', 'body'],
          ...[0, 1, 2].map(
            (at): Part => [
              'cap',
              [28, -5 + at * 4, 79 - at * 7],
              [28, 2 + at * 4, 76 - at * 7],
              0.9,
              '#7a4a50',
              'body',
            ],
          ),
          ['ball', [6, 0, 112], 12, '#c0d0a8', 'head'],
          ['ell', [15, 0, 106], [4, 8, 3], '#5a2a30', 'head'],
          ...eyes(17, 4.4, 114, '#fff060', 2),
          // An apron.
          [
            'poly',
            [
              [24, -14, 84],
              [24, 14, 84],
              [30, 17, 42],
              [30, -17, 42],
            ],
            '#f0ece0',
            'body',
            9,
          ],
        ],
      ),
    slots: plain(
      (frame) => {
        const [a, , z] = frame.pose!.hand;
        return [
          ['cap', [a - 4, 34, z - 2], [a + 12, 34, z + 6], 2.6, '#5a3a24', 'armR'],
          ['box', [a + 20, 34, z + 10], [18, 3, 22], '#b0b4bc', 'armR'],
          ['box', [a + 28, 34, z + 10], [3, 3.4, 22], '#f0f4f8', 'armR'],
          ['ball', [a + 15, 36, z + 16], 1.7, '#303038', 'armR'],
          // The hook hangs on the other side.
          ['cap', [a, -36, z], [a + 6, -36, z - 18], 1.8, '#8a8e98', 'armL'],
          ['cap', [a + 6, -36, z - 18], [a + 16, -36, z - 20], 2.2, '#c8ccd4', 'armL'],
          ['cap', [a + 16, -36, z - 20], [a + 18, -36, z - 10], 2, '#e0e4ec', 'armL'],
        ];
      },
      (frame) => heads.hair({ ...frame, headR: 7, pose: { ...frame.pose!, head: [2, 0, 121] } }, ['#4a3a30']),
    ),
  },
  malgrin: {
    base: () =>
      grown(
        humanoid({
          isRobed: true,
          body: '#3a2a3a',
          waist: '#2e2030',
          hips: '#2e2030',
          arms: '#3a2a3a',
          forearms: '#4a3448',
          skin: '#a89898',
          hands: '#c8b8b0',
          pads: '#5a3a50',
        }),
        [
          ['cone', [0, 0, 6], 20, 50, '#3a2a3a', 'body', 7, 13],
          ['cone', [0, 0, 5], 20.4, 3, '#a03040', 'body', 7, 20],
          ...eyes(11, 3.5, 108, '#ff3030', 1.8),
          ['box', [11.5, 0, 102], [2, 6, 1.4], '#1a0c14', 'head'],
          ['ball', [7, 23, 50], 7, '#ff4050', 'armR'],
          ['ball', [9, 23, 52], 4, '#ffd0c0', 'armR'],
          ['glow', [7, 23, 50], 19, '#ff3040', 'armR'],
        ],
      ),
    slots: plain(bare, wear(heads.hood, '#3a2438')),
  },
  minewright: {
    base: () =>
      grown(
        humanoid({
          h: 0.68,
          w: 1.05,
          headS: 1.15,
          body: '#d0a030',
          waist: '#6a5a3a',
          legs: '#5a6a4a',
          arms: '#d0a030',
          skin: '#90b878',
          hands: '#4a3a2a',
          boots: '#2a2420',
        }),
        [
          ['ball', [13, 0, 71], 3.4, '#a0c888', 'head'],
          ['ell', [0, -14, 74], [3, 9, 4], '#90b878', 'head'],
          ['ell', [0, 14, 74], [3, 9, 4], '#90b878', 'head'],
          ...eyes(12, 4.6, 76, '#fff8c0', 2.6),
          ...eyes(14, 4.6, 76, '#201810', 1.2),
          ['cap', [12, -5, 66], [12, 5, 66], 1.1, '#3a2a20', 'head'],
          ['box', [12, 0, 52], [2, 14, 11], '#e8d8a0', 'body'],
        ],
      ),
    slots: {
      weapon: { default: wear(weapons.shovel) },
      head: { default: wear(heads.goggles) },
      back: {
        default: (frame) => [
          ...backs.pack(frame, ['#6a5a38', '#b04030']),
          ['cone', [-20, -8, 52], 4, 16, '#c03028', 'body', 8, 4],
          ['cone', [-20, 8, 52], 4, 16, '#c03028', 'body', 8, 4],
          ['glow', [-20, 8, 72], 7, '#ffc040', 'body'],
        ],
      },
    },
  },
  twinnow: {
    base: () =>
      grown(
        humanoid({
          h: 0.98,
          w: 0.86,
          headS: 0.95,
          body: '#6a4aa0',
          waist: '#50387c',
          legs: '#e8e0f0',
          shins: '#c0b0d8',
          arms: '#6a4aa0',
          forearms: '#e8e0f0',
          skin: '#f0d4c0',
          boots: '#3a2a58',
          belt: '#f0c040',
        }),
        [
          // A ruff, to hide in.
          ['cone', [0, 0, 92], 19, 4, '#ffffff', 'body', 14, 21],
          ['cone', [0, 0, 95], 15, 3, '#e0d8f0', 'body', 14, 18],
          ['cone', [0, 0, 42], 17, 12, '#6a4aa0', 'body', 10, 12],
        ],
      ),
    slots: plain(
      wear(weapons.sabre, '#d8c8ff', '#8050c0'),
      (frame) => [...heads.hair(frame, ['#50307c']), ...heads.mask(frame, [])],
      wear(backs.cape, '#40286a', '#f0c860'),
    ),
  },
  bomgar: {
    base: () => {
      const frame: Frame = {
        headR: 11,
        pose: { hand: [16, 34, 44], hip: [0, 0, 30], sh: [0, 26, 76], head: [0, 0, 108] },
        P: [
          ['cone', [0, 0, 28], 31, 8, '#c08a30', 'body', 14, 28],
          ['cone', [0, 0, 36], 28, 30, '#d8a040', 'body', 14, 21],
          ['cone', [0, 0, 66], 21, 24, '#d8a040', 'body', 14, 16],
          ['cone', [0, 0, 56], 24.5, 4, '#f0c868', 'body', 14, 23.8],
          ['ell', [0, 0, 91], [16, 16, 9], '#e0b050', 'body'],
          ['ball', [0, 0, 103], 6, '#b07a28', 'head'],
          ['ball', [0, 0, 24], 8, '#7a5420', 'body'],
          // The face: he has seen weddings.
          ['ball', [20, -7, 77], 4.4, '#fffaf0', 'body'],
          ['ball', [20, 7, 77], 4.4, '#fffaf0', 'body'],
          ['ball', [23.5, -6.6, 77], 2, '#201408', 'body'],
          ['ball', [23.5, 6.6, 77], 2, '#201408', 'body'],
          ['ell', [25, 0, 62], [2.5, 9, 2.4], '#6a4418', 'body'],
          ...[-1, 1].flatMap((side): Part[] => {
            const [leg, arm] = side < 0 ? ['legL', 'armL'] : ['legR', 'armR'];
            return [
              ['cap', [0, side * 11, 30], [0, side * 12, 9], 4.6, '#7a5a8a', leg],
              ['ell', [4, side * 12, 5], [10, 6, 5], '#3a2a1c', leg],
              ['cap', [0, side * 24, 72], [6, side * 33, 56], 4.6, '#b8862c', arm],
              ['cap', [6, side * 33, 56], [16, side * 34, 45], 4, '#d8a040', arm],
              ['ball', [17, side * 34, 44], 5, '#f0f0f0', arm],
            ];
          }),
        ],
      };
      return frame;
    },
    slots: plain(wear(weapons.hammer, '#6a4a2a', '#a83a30', '#f0d060')),
  },
};

const pieces: Readonly<Record<CosmeticSlot, Readonly<Record<string, Piece>>>> = {
  weapon: weapons,
  head: heads,
  back: backs,
};
for (const { hero, slot, variant, colours } of COSMETICS)
  HERO_ART[hero]!.slots[slot][variant] = (frame) => pieces[slot][variant]!(frame, colours);

export const lookKey = (look: Look = {}): string => SLOT_ORDER.map((slot) => look[slot] ?? 'default').join('.');

/** The figure of a hero in what he wears; built when it is first asked for. */
export function heroModel(heroId: string, look: Look = {}): string {
  const key = lookKey(look);
  const id = key === 'default.default.default' ? heroId : `${heroId}#${key}`;
  if (Object.hasOwn(MODELS, id)) return id;
  const { base, slots, meta } = HERO_ART[heroId]!;
  const frame = base();
  const parts = [...frame.P];
  for (const slot of SLOT_ORDER) {
    const build = slots[slot][look[slot] ?? 'default'] ?? slots[slot].default!;
    parts.push(...build(frame));
  }
  const { hip, sh } = frame.pose ?? {};
  return def(id, { parts, heroId, ...(hip && sh && { hip, sh }), walks: 'person', ...meta });
}
