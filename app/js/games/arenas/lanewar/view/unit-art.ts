import type { P3, Part } from '#kits/games/solids.ts';
import { hash2 } from '../rules/map.ts';
import { def, type Model } from './model.ts';
import { blade, cape, humanoid, weaponGroup, wing } from './parts.ts';

/** The colours of the two sides: morning and dusk. */
const sides = [
  {
    main: '#4a9a50',
    dark: '#2e6a38',
    light: '#f0d880',
    stone: '#cfc8b4',
    roof: '#d8a840',
    glow: '#ffe080',
    leaf: '#80c060',
  },
  {
    main: '#a83a48',
    dark: '#6a2238',
    light: '#ff9060',
    stone: '#5c5264',
    roof: '#7a2a3c',
    glow: '#ff6050',
    leaf: '#b04a58',
  },
] as const;

const eyesOf = (a: number, b: number, z: number, colour: string, r = 1.6): Part[] => [
  ['ball', [a, -b, z], r, colour, 'head'],
  ['ball', [a, b, z], r, colour, 'head'],
];
const legs = (colour: string, long: number, wide: number, high: number, thick: number): Part[] =>
  [
    [long, -wide, 'legL'],
    [long, wide, 'legR'],
    [-long, -wide, 'legR'],
    [-long, wide, 'legL'],
  ].map(
    ([a, b, group]): Part => [
      'cap',
      [a as number, b as number, high],
      [a as number, b as number, 4],
      thick,
      colour,
      group as string,
    ],
  );

function creeps(team: 0 | 1): void {
  const { main, dark, light, glow } = sides[team];
  const skin = team ? '#9a8aa8' : '#e0b890';
  for (const [rank, size] of [
    ['', 1],
    ['_super', 1.2],
    ['_mega', 1.38],
  ] as const) {
    const isGrand = rank !== '';
    const melee = humanoid({
      h: 0.66,
      w: 0.8,
      headS: 0.9,
      body: main,
      waist: dark,
      legs: dark,
      arms: main,
      skin,
      ...(isGrand && { pads: light }),
    });
    melee.P.push(
      ...(team
        ? ([['cone', [0, 0, 78], 6, 10, '#3a3040', 'head', 6, 0]] as Part[])
        : ([
            ['ell', [0, 0, 75], [10, 10, 6], '#b8b0a0', 'head'],
            ['ball', [0, 0, 82], 2.6, light, 'head'],
          ] as Part[])),
      ...eyesOf(10, 3.2, 71, team ? '#ff5040' : '#203020', 1.3),
      ...blade(melee.pose!.hand, { len: 22, w: 4, pitch: -0.5, col: '#c8ccd8', guardW: 4 }),
      ['cone', [14, -20, 36], 10, 3, light, 'armL', 10, 9],
    );
    def(`creep_melee${rank}_${team}`, { parts: melee.P, ...melee.pose, size, walks: 'person' });
    const ranged = humanoid({
      h: 0.64,
      w: 0.7,
      headS: 0.95,
      body: dark,
      arms: dark,
      skin,
      ...(isGrand && { pads: light }),
    });
    ranged.P.push(
      ['cone', [0, 0, 4], 13, 32, dark, 'body', 8, 8],
      ['cone', [0, 0, 72], 11, 17, main, 'head', 8, 0],
      ...eyesOf(10, 3, 69, glow, 1.3),
      ['cap', [10, 17, 12], [10, 17, 62], 1.6, '#6a4a2a', 'armR'],
      ['ball', [10, 17, 66], 4.6, glow, 'armR'],
      ['glow', [10, 17, 66], 11, glow, 'armR'],
    );
    def(`creep_ranged${rank}_${team}`, { parts: ranged.P, ...ranged.pose, size, walks: 'person' });
  }
  def(`creep_siege_${team}`, {
    size: 1,
    parts: [
      ['box', [0, 0, 20], [54, 26, 10], '#7a5634', 'body'],
      ...[-18, 18].flatMap((a): Part[] => [-15, 15].map((b): Part => ['ball', [a, b, 11], 10, '#4a3420', 'body'])),
      ['cap', [-14, 0, 24], [4, 0, 50], 3.4, '#8a6238', 'body'],
      ['cap', [-20, 0, 34], [26, 0, 58], 2.8, '#9a7040', 'armR'],
      ['ell', [30, 0, 62], [8, 8, 5], dark, 'armR'],
      ['ball', [30, 0, 66], 5.5, glow, 'armR'],
      [
        'poly',
        [
          [-24, 0, 26],
          [-26, 0, 60],
          [-40, 0, 54],
          [-26, 0, 44],
        ],
        main,
        'body',
      ],
    ],
    walks: 'float',
  });
}

function beasts(): void {
  const add = (id: string, parts: Part[], more: Partial<Model> = {}) => def(id, { parts, walks: 'beast', ...more });
  const wolfish = (colour: string, back: string): Part[] => [
    ...legs(colour, 15, 6, 24, 3),
    ['ell', [0, 0, 28], [23, 9, 10], colour, 'body'],
    ['ell', [-2, 0, 33], [20, 7, 6], back, 'body'],
    ['ball', [24, 0, 38], 9, colour, 'head'],
    ['ell', [33, 0, 35], [7, 4, 4], colour, 'head'],
    ['ball', [39, 0, 36], 1.8, '#181418', 'head'],
    ['cone', [22, -5, 44], 3, 8, back, 'head', 5, 0],
    ['cone', [22, 5, 44], 3, 8, back, 'head', 5, 0],
    ...eyesOf(31, 4, 40, '#ffe060'),
    ['cap', [-22, 0, 30], [-36, 0, 40], 3.4, back, 'body'],
  ];
  add('wolf', wolfish('#8a8e98', '#5a5e6a'));
  add('hedgehog', [
    ...legs('#6a5240', 9, 7, 12, 2.6),
    ['ell', [0, 0, 20], [20, 16, 15], '#7a6048', 'body'],
    ...Array.from({ length: 16 }, (_, at): Part => {
      const [turn, up] = [hash2(at, 1) * 6.28, 0.35 + hash2(at, 2) * 0.6];
      return [
        'cone',
        [-4 + Math.cos(turn) * 14 * (1 - up * 0.5), Math.sin(turn) * 12, 22 + up * 11],
        2.6,
        12,
        at % 2 ? '#e8dcc0' : '#4a3828',
        'body',
        5,
        0,
      ];
    }),
    ['ell', [20, 0, 16], [10, 6, 6], '#c8a888', 'head'],
    ['ball', [29, 0, 17], 2.2, '#181010', 'head'],
    ['cap', [22, -5, 24], [23, 5, 24], 1.4, '#181418', 'head'],
    ...eyesOf(25, 4, 20, '#181010', 1.4),
  ]);
  add('boar', [
    ...legs('#5a4030', 15, 8, 22, 4),
    ['ell', [0, 0, 30], [27, 15, 17], '#6a4a38', 'body'],
    ['ell', [-2, 0, 44], [18, 3, 6], '#2e201a', 'body'],
    ['ball', [26, 0, 30], 12, '#7a5642', 'head'],
    ['cone', [37, 0, 27], 5, 5, '#c89888', 'head', 8, 5],
    ['cap', [34, -8, 24], [42, -9, 32], 1.7, '#fff4dc', 'head'],
    ['cap', [34, 8, 24], [42, 9, 32], 1.7, '#fff4dc', 'head'],
    ...eyesOf(35, 6, 36, '#ff6040'),
  ]);
  const small = (id: string, body: string, skin: string, more: Part[]) => {
    const frame = humanoid({ h: 0.56, w: 0.76, headS: 1.02, body, arms: skin, skin, legs: body });
    frame.P.push(...eyesOf(11, 3.6, 61, '#fff8a0', 2), ...more);
    def(id, { parts: frame.P, ...frame.pose, walks: 'person' });
  };
  small('kobold', '#8a5a38', '#c89a60', [
    ['cone', [0, -9, 66], 4, 9, '#c89a60', 'head', 5, 0],
    ['cone', [0, 9, 66], 4, 9, '#c89a60', 'head', 5, 0],
    ['cone', [10, 18, 26], 7, 2, '#ffd040', 'armR', 12, 7],
  ]);
  small('mushling', '#e8dcc8', '#f4ecdc', [
    ['ell', [0, 0, 68], [20, 20, 10], '#a05a38', 'head'],
    ...[0, 1, 2, 3].map(
      (at): Part => ['ball', [Math.cos(at * 1.6) * 13, Math.sin(at * 1.6) * 13, 74], 2.6, '#f8f0e0', 'head'],
    ),
  ]);
  small('frogman', '#4a7a4a', '#70a858', [
    ['ball', [4, -7, 69], 5, '#70a858', 'head'],
    ['ball', [4, 7, 69], 5, '#70a858', 'head'],
    ['ell', [9, 0, 55], [4, 9, 2], '#2a4a2a', 'head'],
    ['ell', [10, 0, 45], [6, 9, 7], '#d8e8a8', 'body'],
  ]);
  small('bandit', '#4a4038', '#d8a880', [
    ['ell', [0, 0, 67], [14, 14, 5], '#5a4a2c', 'head'],
    ['ell', [5, 0, 55], [8, 10, 5], '#a03030', 'head'],
    ['cone', [-14, 0, 22], 9, 13, '#b08a50', 'body', 8, 11],
    ['ball', [-14, -3, 38], 5, '#c86a40', 'body'],
    ...blade([8, 18, 29], { len: 14, w: 3, pitch: -0.4, col: '#d0d4e0', guardW: 2 }),
  ]);
  add('bogger', [
    ...legs('#4a4a30', 9, 9, 14, 5),
    ['ell', [0, 0, 26], [24, 22, 20], '#5a6238', 'body'],
    ['ell', [0, 0, 42], [22, 20, 8], '#7a9a48', 'body'],
    ...Array.from(
      { length: 9 },
      (_, at): Part => [
        'cap',
        [Math.cos(at * 2.4) * 12, Math.sin(at * 2.4) * 12, 46],
        [Math.cos(at * 2.4) * 16, Math.sin(at * 2.4) * 16, 60 + (at % 3) * 4],
        1.2,
        '#a0b860',
        'body',
      ],
    ),
    ['ell', [20, 0, 22], [4, 11, 4], '#20200f', 'body'],
    ...eyesOf(22, 7, 32, '#f0ff90', 2.6),
  ]);
  add('owlbear', [
    ...legs('#6a4a34', 10, 12, 26, 6),
    ['ell', [0, 0, 46], [24, 25, 30], '#7a583c', 'body'],
    ['ell', [12, 0, 44], [15, 18, 22], '#c8a878', 'body'],
    ['ball', [6, 0, 82], 19, '#8a6848', 'head'],
    ...eyesOf(19, 8, 86, '#fff0a0', 7),
    ...eyesOf(25, 8, 86, '#181008', 3),
    ['cone', [24, 0, 78], 4, -10, '#f0b040', 'head', 5, 0],
    ['cone', [2, -13, 96], 5, 13, '#5a3e2a', 'head', 5, 0],
    ['cone', [2, 13, 96], 5, 13, '#5a3e2a', 'head', 5, 0],
    ['cap', [2, -24, 60], [18, -30, 36], 7, '#6a4a34', 'armL'],
    ['cap', [2, 24, 60], [18, 30, 36], 7, '#6a4a34', 'armR'],
  ]);
  add('stump', [
    ...legs('#4a3420', 10, 12, 16, 6),
    ['cone', [0, 0, 12], 23, 44, '#6a4c30', 'body', 10, 18],
    ['cone', [0, 0, 55], 17, 2.4, '#d8b078', 'body', 10, 17],
    ['cone', [0, 0, 57], 9, 1, '#b88a54', 'body', 10, 9],
    ['cap', [0, -20, 42], [14, -36, 52], 4, '#6a4c30', 'armL'],
    ['cap', [0, 20, 42], [14, 36, 52], 4, '#6a4c30', 'armR'],
    ['ell', [19, 0, 28], [4, 9, 3], '#241608', 'body'],
    ...eyesOf(19, 7, 40, '#ffe080', 3),
    ['cap', [20, -12, 48], [21, -3, 44], 1.6, '#2e1e10', 'head'],
    ['cap', [20, 12, 48], [21, 3, 44], 1.6, '#2e1e10', 'head'],
    ['ball', [-2, 6, 59], 4, '#c04030', 'body'],
  ]);
  add('granite', [
    ...legs('#6a6e78', 14, 18, 26, 9),
    ['ell', [0, 0, 54], [32, 36, 34], '#80848e', 'body'],
    ['box', [4, 10, 80], [30, 26, 18], '#8e929c', 'body', 0.5, 0.2],
    ['ell', [-6, -10, 88], [20, 18, 6], '#70904a', 'body'],
    ['cap', [4, -36, 70], [24, -48, 34], 12, '#747882', 'armL'],
    ['cap', [4, 36, 70], [24, 48, 34], 12, '#747882', 'armR'],
    ['ell', [31, 0, 44], [4, 14, 3], '#24262c', 'body'],
    ...eyesOf(31, 10, 60, '#80f0ff', 4),
  ]);
  add(
    'moth',
    [
      ['ell', [0, 0, 54], [22, 10, 10], '#c8b898', 'body'],
      ...wing([0, 6, 58], 56, 30, '#e0d0a8', '#a08858', 'armR'),
      ...wing([0, -6, 58], -56, 30, '#e0d0a8', '#a08858', 'armL'),
      ['ball', [22, 0, 60], 9, '#e0d4bc', 'head'],
      ...eyesOf(29, 5, 62, '#302018', 3.4),
      ['cap', [26, -3, 67], [36, -10, 78], 1.2, '#6a5638', 'head'],
      ['cap', [26, 3, 67], [36, 10, 78], 1.2, '#6a5638', 'head'],
    ],
    { walks: 'float' },
  );
  add(
    'grothak',
    [
      ...legs('#4a3858', 18, 30, 40, 14),
      ['ell', [0, 0, 76], [46, 50, 48], '#5a4468', 'body'],
      ['ell', [22, 0, 66], [28, 36, 34], '#a890a0', 'body'],
      ['ball', [26, 0, 122], 28, '#6a5078', 'head'],
      ['ell', [48, 0, 110], [10, 20, 7], '#20101c', 'head'],
      ...[-12, -4, 4, 12].map((b): Part => ['cone', [56, b, 104], 3, 10, '#fff4dc', 'head', 5, 0]),
      ...eyesOf(51, 12, 131, '#ffd040', 7),
      ...eyesOf(58, 12, 131, '#301018', 3.4),
      ['cap', [16, -20, 140], [10, -44, 162], 6, '#e8d8b8', 'head'],
      ['cap', [16, 20, 140], [10, 44, 162], 6, '#e8d8b8', 'head'],
      ['cap', [10, -50, 96], [40, -66, 40], 15, '#5a4468', 'armL'],
      ['cap', [10, 50, 96], [40, 66, 40], 15, '#5a4468', 'armR'],
      // He keeps house: the scarf was a present.
      ['cone', [14, 0, 92], 32, 10, '#c84a40', 'body', 14, 30],
      [
        'poly',
        [
          [40, -14, 96],
          [40, -2, 96],
          [48, -4, 52],
          [48, -14, 52],
        ],
        '#e05a48',
        'body',
        12,
      ],
    ],
    { tall: 175, size: 1.45 },
  );
}

function servants(): void {
  const donkey = (isFlying: boolean): Part[] => [
    ...legs('#8a8280', 13, 6, 26, 3),
    ['ell', [0, 0, 32], [21, 10, 11], '#9a9290', 'body'],
    ['cap', [17, 0, 38], [25, 0, 52], 6, '#9a9290', 'head'],
    ['ell', [31, 0, 52], [10, 6.5, 6.5], '#a8a09c', 'head'],
    ['ell', [38, 0, 50], [5, 5, 5], '#e8e0d8', 'head'],
    ['cap', [23, -4, 58], [20, -7, 74], 2.6, '#8a8280', 'head'],
    ['cap', [23, 4, 58], [20, 7, 74], 2.6, '#8a8280', 'head'],
    ...eyesOf(33, 5.4, 55, '#181418', 1.6),
    ['ell', [-4, -13, 32], [11, 6, 10], '#b08a50', 'body'],
    ['ell', [-4, 13, 32], [11, 6, 10], '#c89a58', 'body'],
    ['cap', [-4, -12, 42], [-4, 12, 42], 2, '#6a4a2a', 'body'],
    ['cap', [-21, 0, 34], [-28, 0, 22], 1.6, '#5a5250', 'body'],
    ...(isFlying
      ? [...wing([2, 8, 44], 40, 30, '#fffaf0', '#d8d0c0'), ...wing([2, -8, 44], -40, 30, '#fffaf0', '#d8d0c0')]
      : []),
  ];
  def('courier', { parts: donkey(false), walks: 'beast' });
  def('courier_fly', { parts: donkey(true), walks: 'float' });
  def('voidling', {
    parts: [
      ['ell', [0, 0, 26], [13, 13, 16], '#5a3c98', 'body'],
      ['cone', [0, 0, 12], 9, -12, '#3a2464', 'body', 6, 0],
      ...eyesOf(11, 5, 31, '#f0e0ff', 3),
      ['ell', [12, 0, 21], [2, 5, 2], '#140c24', 'body'],
      ['glow', [0, 0, 26], 20, '#7040d0', 'body'],
    ],
    walks: 'float',
  });
  const ward = (colour: string, more: Part[]): Part[] => [
    ['cap', [0, 0, 0], [0, 0, 38], 2, '#7a5a34'],
    ['ball', [0, 0, 46], 9, '#fffaf0'],
    ...more,
    ['glow', [0, 0, 46], 15, colour],
  ];
  def('ward_obs', {
    parts: ward('#ffe060', [
      ['ball', [6, 0, 47], 5, '#40a0e0'],
      ['ball', [10, 0, 47], 2.4, '#101018'],
    ]),
  });
  def('ward_sentry', { parts: ward('#60a0ff', [['cone', [8, 0, 40], 6, 14, '#f0a890', undefined, 7, 0]]) });
  def('hward', {
    parts: [
      ['cap', [0, 0, 0], [0, 0, 30], 2, '#7a5a34'],
      ['ell', [0, 0, 42], [9, 10, 13], '#ffffff'],
      ['ball', [0, 0, 60], 8, '#f0c8a0'],
      ['cone', [0, 0, 65], 8, 4, '#ffffff', undefined, 10, 7],
      ['box', [9, 0, 44], [1.5, 9, 3], '#e03030'],
      ['box', [9, 0, 44], [1.5, 3, 9], '#e03030'],
      ['glow', [0, 0, 46], 26, '#70ff90'],
    ],
  });
  def('mine_land', {
    parts: [
      ['cone', [0, 0, 0], 14, 5, '#4a4e44', undefined, 12, 12],
      ['cone', [0, 0, 5], 8, 3, '#6a7058', undefined, 10, 7],
      ['ball', [0, 0, 9], 3, '#ff4030'],
      ['glow', [0, 0, 9], 10, '#ff4030'],
    ],
  });
  def('sign', {
    parts: [
      ['cap', [0, 0, 0], [0, 0, 34], 2, '#7a5a34'],
      ['box', [2, 0, 44], [3, 34, 22], '#f4ecd8'],
      ['box', [4, 0, 48], [1, 24, 2.4], '#c03028'],
      ['box', [4, 0, 43], [1, 18, 2.4], '#c03028'],
      ['box', [4, 0, 38], [1, 22, 2.4], '#c03028'],
    ],
  });
}

function buildings(team: 0 | 1): void {
  const { main, dark, light, stone, roof, glow } = sides[team];
  for (const tier of [1, 2, 3, 4]) {
    const [w, h] = [22 + tier * 2, 70 + tier * 9];
    const parts: Part[] = [
      ['cone', [0, 0, 0], w + 9, 10, dark, undefined, 8, w + 5],
      ['cone', [0, 0, 10], w, h - 10, stone, undefined, 8, w * 0.72],
      ['cone', [0, 0, h], w * 0.95, 9, stone, undefined, 8, w * 1.05],
      ...(team
        ? [0, 1, 2, 3, 4].map((at): Part => {
            const angle = (at / 5) * 6.283;
            return [
              'cone',
              [Math.cos(angle) * w * 0.8, Math.sin(angle) * w * 0.8, h + 8],
              6,
              20 + tier * 3,
              roof,
              undefined,
              5,
              0,
            ];
          })
        : ([['cone', [0, 0, h + 9], w * 1.1, 24 + tier * 4, roof, undefined, 8, 0]] as Part[])),
      ['box', [w * 0.82, 0, h * 0.6], [5, 10, 18], '#20181c'],
      ['ball', [0, 0, h + (team ? 24 : 42 + tier * 4)], 6 + tier, glow],
      ['glow', [0, 0, h + (team ? 24 : 42 + tier * 4)], 26, glow],
      [
        'poly',
        [
          [w, -10, h - 2],
          [w, 10, h - 2],
          [w + 2, 9, h - 32],
          [w + 2, -9, h - 32],
        ],
        main,
        undefined,
        10,
      ],
    ];
    for (let turret = 1; turret < tier; turret++) {
      const angle = turret * 2.1 + 1.3;
      const [a, b] = [Math.cos(angle) * (w + 4), Math.sin(angle) * (w + 4)];
      parts.push(
        ['cone', [a, b, 0], 9, 42, stone, undefined, 7, 8],
        ['cone', [a, b, 42], 11, 15, roof, undefined, 7, 0],
      );
    }
    def(`tower_${team}_${tier}`, { parts, size: 1.5 });
  }
  const rax = (isMelee: boolean): Part[] => [
    ['box', [0, 0, 18], [78, 58, 36], stone],
    ['box', [0, 0, 40], [86, 66, 8], dark],
    ['cone', [0, 0, 44], 44, isMelee ? 30 : 46, roof, undefined, 4, isMelee ? 16 : 0],
    ['box', [40, 0, 15], [4, 20, 30], '#20181c'],
    ['cap', [0, 0, isMelee ? 70 : 86], [0, 0, isMelee ? 100 : 112], 1.7, '#6a4a2a'],
    [
      'poly',
      [
        [0, 0, isMelee ? 99 : 111],
        [0, 26, isMelee ? 93 : 105],
        [0, 0, isMelee ? 85 : 97],
      ],
      isMelee ? main : light,
    ],
    ...(isMelee
      ? blade([42, 0, 40], { len: 20, w: 6, pitch: 1.5, col: '#e0e4ec', g: 'body' })
      : ([
          ['ball', [44, 0, 40], 7, glow],
          ['glow', [44, 0, 40], 18, glow],
        ] as Part[])),
  ];
  def(`rax_${team}_melee`, { parts: rax(true), size: 1.25 });
  def(`rax_${team}_ranged`, { parts: rax(false), size: 1.25 });
  def(`ancient_${team}`, {
    size: 1.7,
    parts: [
      ['cone', [0, 0, 0], 74, 12, dark, undefined, 12, 66],
      ['cone', [0, 0, 12], 56, 10, stone, undefined, 12, 50],
      ...(team
        ? ([
            ['cone', [0, 0, 22], 34, 96, '#4a3a54', undefined, 6, 12],
            ['cone', [0, 0, 118], 14, 36, roof, undefined, 6, 0],
            ...[0, 1, 2, 3].flatMap((at): Part[] => {
              const [a, b] = [Math.cos(at * 1.57 + 0.8) * 40, Math.sin(at * 1.57 + 0.8) * 40];
              return [
                ['cone', [a, b, 20], 10, 58, '#5c4a66', undefined, 5, 0],
                ['ball', [a, b, 84], 4, glow],
              ];
            }),
            ['ball', [0, 0, 78], 17, '#ff5040'],
            ['glow', [0, 0, 80], 60, '#ff4030'],
          ] as Part[])
        : ([
            ['cone', [0, 0, 20], 17, 60, '#8a6238', undefined, 9, 12],
            ['cap', [0, 0, 70], [10, -26, 96], 5, '#8a6238'],
            ['cap', [0, 0, 70], [-10, 26, 96], 5, '#8a6238'],
            ['ell', [0, 0, 116], [46, 46, 34], '#68b050'],
            ['ell', [16, -26, 102], [26, 26, 20], '#80c860'],
            ['ell', [-12, 28, 104], [28, 28, 20], '#58a048'],
            ...[0, 1, 2, 3, 4, 5, 6].map(
              (at): Part => [
                'ball',
                [Math.cos(at * 0.9) * 36, Math.sin(at * 0.9) * 36, 98 + (at % 3) * 14],
                5,
                '#ffd850',
              ],
            ),
            ['glow', [0, 0, 112], 70, '#ffe070'],
          ] as Part[])),
    ],
  });
  def(`fountain_${team}`, {
    parts: [
      ['cone', [0, 0, 0], 50, 12, stone, undefined, 14, 46],
      ['cone', [0, 0, 11], 42, 1, team ? '#a02838' : '#50b0e0', undefined, 14, 42],
      ['cone', [0, 0, 12], 10, 32, stone, undefined, 8, 7],
      ['cone', [0, 0, 42], 10, 6, stone, undefined, 12, 20],
      ['ell', [0, 0, 49], [17, 17, 4], team ? '#d04050' : '#80d8ff'],
      ['cone', [0, 0, 50], 5, 22, team ? '#ff8070' : '#c8f0ff', undefined, 7, 0],
      ['glow', [0, 0, 54], 46, team ? '#ff5050' : '#70d0ff'],
    ],
  });
}

function trees(team: 0 | 1): void {
  const greens = team ? ['#a0482e', '#8a3a44', '#b86a30', '#6a3a50'] : ['#4a8a3c', '#3a7a48', '#6a9a3c', '#2e6a4a'];
  for (const variant of [0, 1, 2, 3]) {
    const colour = greens[variant]!;
    const light = team ? '#d08a40' : '#8ab850';
    const trunk: Part = ['cap', [0, 0, 0], [2, 0, 46], 5, team ? '#4a3438' : '#6a4a30'];
    const crowns: Part[][] = [
      [
        ['ell', [0, 0, 70], [32, 32, 26], colour],
        ['ell', [10, -18, 60], [20, 20, 16], light],
        ['ell', [-8, 18, 84], [20, 20, 16], colour],
      ],
      [
        ['cone', [0, 0, 26], 32, 38, colour, undefined, 9, 0],
        ['cone', [0, 0, 48], 26, 34, colour, undefined, 9, 0],
        ['cone', [0, 0, 70], 19, 32, light, undefined, 9, 0],
      ],
      [
        ['ell', [0, 0, 78], [24, 24, 36], colour],
        ['ell', [6, -8, 92], [15, 15, 20], light],
      ],
      [
        ['ell', [0, -14, 62], [24, 24, 18], colour],
        ['ell', [4, 16, 68], [24, 24, 18], colour],
        ['ell', [0, 0, 86], [22, 22, 17], light],
      ],
    ];
    def(`tree_${team}_${variant}`, { parts: [trunk, ...crowns[variant]!], size: 1.05 });
  }
}

let isBuilt = false;
/** All figures that do not depend on what somebody wears. */
export function buildModels(): void {
  if (isBuilt) return;
  isBuilt = true;
  for (const team of [0, 1] as const) {
    creeps(team);
    buildings(team);
    trees(team);
  }
  beasts();
  servants();
  def('shop', {
    parts: weaponGroup(
      [
        ['box', [0, 0, 14], [40, 56, 28], '#8a6238'],
        ['box', [4, 0, 30], [46, 62, 3], '#c89a58'],
        ['cap', [-16, -26, 28], [-16, -26, 70], 2.4, '#6a4a2a'],
        ['cap', [-16, 26, 28], [-16, 26, 70], 2.4, '#6a4a2a'],
        ...cape({
          x: 20,
          wTop: 32,
          zTop: 60,
          wBot: 32,
          zBot: 74,
          flare: 40,
          bulge: 0,
          col: '#a04080',
          col2: '#f0e0c0',
        }),
        ['ball', [6, -14, 38], 6, '#60c0ff'],
        ['ball', [6, 2, 37], 5, '#ff8050'],
        ['cone', [6, 16, 32], 5, 14, '#80d060', undefined, 7, 2],
        ['glow', [6, -14, 38], 16, '#60c0ff'],
      ],
      'body',
    ),
  });
}

def('stool', {
  parts: [
    ['cone', [0, 0, 34], 17, 5, '#c08a4a', 'body', 12, 17],
    ...[0, 1, 2, 3].map((at): Part => {
      const [a, b] = [Math.cos(at * 1.57 + 0.8), Math.sin(at * 1.57 + 0.8)];
      return ['cap', [a * 10, b * 10, 34], [a * 15, b * 15, 2], 2.6, '#9a6a34', at % 2 ? 'legL' : 'legR'];
    }),
  ],
  walks: 'beast',
});

export const pivotOf = (model: Model): { hip: P3; sh: P3 } => ({
  hip: model.hip ?? [0, 0, 26],
  sh: model.sh ?? [0, 18, 60],
});
