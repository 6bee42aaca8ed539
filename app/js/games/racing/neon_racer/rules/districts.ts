type Triple = readonly [number, number, number];

/** A part of the city: its net of streets, three courses through it, and what it looks like at night. */
export interface District {
  name: string;
  told: string;
  /** Where the crossing of a column and a row lies, and how high. */
  node(column: number, row: number): Triple;
  /** Crossings by name, `B2`; `+22,0` moves one, `r12` is the radius of its bend, `w5` half the width there. Streets lead straight through between. */
  courses: readonly { name: string; way: string }[];
  /** At this crossing a yard leads from one street into the other. */
  secret: string;
  radius: number;
  half: number;
  /** Height of the ground at a place beside the streets. */
  height(x: number, z: number): number;
  fog: Triple;
  neon: readonly Triple[];
  windows: Triple;
  /** Lowest and highest house, and the share of lots that stay empty. */
  houses: readonly [number, number];
  gaps: number;
  hasWater?: boolean;
}

const flat = () => 0;
const bump = (at: number, middle: number, width: number) => Math.exp(-(((at - middle) / width) ** 2));

const hill = (x: number, z: number) => 11 + 7 * Math.sin(x / 170) + 4 * Math.cos(z / 120 + x / 400);
const canal = (_x: number, z: number) => 5.5 * bump(z, 255, 42);
const ringHeight = (x: number, z: number) => 6 * Math.min(1, Math.max(0, (Math.hypot(x, z) - 215) / 70));

export const districts: readonly District[] = [
  {
    name: 'Рыбный порт',
    told: 'Краны спят стоя. Пахнет солью и чужим бензином.',
    node: (column, row) => [column * 185, 0, row * 160],
    courses: [
      // The first bend of all nights: too tight for anybody who does not let it slide.
      { name: 'Причал', way: 'A0 D0r8w7 D0+0,16r8w7 B0+60,44r14 B1r26 D1 D2 A2' },
      { name: 'Контейнеры', way: 'A0 C0 C1 E1 E3 B3 B2 A2' },
      { name: 'Маяк', way: 'A1 B1 B0 E0 E2 D2 D3 A3' },
    ],
    secret: 'D2',
    radius: 24,
    half: 10,
    height: flat,
    fog: [0.022, 0.04, 0.075],
    neon: [
      [0.1, 0.8, 1],
      [1, 0.5, 0.12],
      [0.2, 1, 0.7],
    ],
    windows: [1, 0.78, 0.42],
    houses: [7, 17],
    gaps: 0.32,
  },
  {
    name: 'Цветной квартал',
    told: 'Вывески не гаснут. Лапшу варят до утра. Ты голоден, но не сейчас.',
    node: (column, row) => [column * 150 + (row % 2) * 26, 0, row * 138 + (column % 2) * 14],
    courses: [
      { name: 'Лапша 24', way: 'A0 D0 D1 E1 E3 C3 C2 A2' },
      { name: 'Кинотеатр', way: 'A0 B0 B2 C2 C0 E0 E2 D2 D3 A3' },
      { name: 'Ломбард', way: 'B0 E0 E1 D1 D3 A3 A1 B1' },
    ],
    secret: 'D3',
    radius: 19,
    half: 9,
    height: flat,
    fog: [0.07, 0.02, 0.09],
    neon: [
      [1, 0.1, 0.62],
      [0.1, 0.9, 1],
      [0.75, 0.25, 1],
      [1, 0.85, 0.15],
    ],
    windows: [1, 0.62, 0.86],
    houses: [12, 34],
    gaps: 0.08,
  },
  {
    name: 'Канал',
    told: 'Вода держит все огни города и ни одного не отдаёт.',
    node: (column, row) => [column * 178, 0, row * 170 + (column === 2 ? 18 : 0)],
    courses: [
      { name: 'Два моста', way: 'A0 E0 E3 C3 C1 A1' },
      { name: 'Набережная', way: 'A1 B1 B0 D0 D2 E2 E3 A3' },
      { name: 'Восьмой шлюз', way: 'B0 D0 D1 E1 E3 A3 A1 B1' },
    ],
    secret: 'E3',
    radius: 26,
    half: 9.5,
    height: canal,
    fog: [0.02, 0.05, 0.07],
    neon: [
      [0.15, 1, 0.85],
      [0.3, 0.5, 1],
      [1, 0.35, 0.25],
    ],
    windows: [0.75, 0.92, 1],
    houses: [9, 24],
    gaps: 0.16,
    hasWater: true,
  },
  {
    name: 'Старый холм',
    told: 'Улицы помнят лошадей. Лошади были осторожнее.',
    node: (column, row) => [
      column * 172 + 46 * Math.sin(row * 1.9 + 0.4),
      0,
      row * 168 + 44 * Math.sin(column * 1.4 + 0.8),
    ],
    courses: [
      { name: 'Колокольня', way: 'A0 C0 C1 E1 E3 A3' },
      { name: 'Булыжник', way: 'A0 D0 D2 E2 E3 B3 B1 A1' },
      { name: 'Фонарная', way: 'B0 E0 E2 C2 C3 A3 A1 B1' },
    ],
    secret: 'E2',
    radius: 30,
    half: 8.6,
    height: hill,
    fog: [0.06, 0.035, 0.03],
    neon: [
      [1, 0.62, 0.2],
      [1, 0.25, 0.2],
      [0.95, 0.85, 0.5],
    ],
    windows: [1, 0.72, 0.34],
    houses: [7, 16],
    gaps: 0.12,
  },
  {
    name: 'Кольцевая',
    told: 'Здесь город кончается и начинается снова. Не сбавляй.',
    node: (column, row) => {
      const angle = (column / 10) * Math.PI * 2;
      const away = 130 + row * 82;
      return [Math.sin(angle) * away * 1.25, 0, Math.cos(angle) * away];
    },
    courses: [
      // The outer ring winds itself up into the inner one: between them there is one way round, and it is sideways.
      { name: 'Полный круг', way: 'A3 B3 C3 D3+0,20r8w7 D3+-16,20r8w7 C3+-48,-50r17 C2+0,-20r26 D2 E2 F2 G2 H2 I2 J2' },
      { name: 'Развязка', way: 'A3 B3 C3 D3 E3 E1 F1 G1 G3 H3 I3 J3' },
      { name: 'Восьмое кольцо', way: 'A2 B2 C2 C3 D3 E3 F3 F1 G1 H1 H3 I3 J3 A3' },
    ],
    secret: 'G1',
    radius: 46,
    half: 11,
    height: ringHeight,
    fog: [0.03, 0.045, 0.05],
    neon: [
      [1, 0.72, 0.2],
      [0.35, 1, 0.4],
      [0.2, 0.7, 1],
    ],
    windows: [0.9, 0.95, 1],
    houses: [9, 28],
    gaps: 0.3,
  },
  {
    name: 'Башни',
    told: 'Наверху горит одно окно. Оно ждёт тебя с первой ночи.',
    node: (column, row) => [column * 165 + row * 20, 0, row * 156],
    courses: [
      { name: 'Биржа', way: 'A0 C0 C1 E1 E3 B3 B2 A2' },
      { name: 'Стекло', way: 'A0 B0 B2 C2 C0 E0 E2 D2 D3 A3' },
      { name: 'Последний этаж', way: 'A0 E0 E1 D1 D2 E2 E3 A3 A2 B2 B1 A1' },
    ],
    secret: 'E3',
    radius: 24,
    half: 10,
    height: flat,
    fog: [0.03, 0.025, 0.085],
    neon: [
      [0.35, 0.45, 1],
      [1, 0.2, 0.8],
      [0.2, 1, 1],
    ],
    windows: [0.72, 0.84, 1],
    houses: [26, 95],
    gaps: 0.06,
  },
];
