import { tone } from '#kits/games/canvas-models.ts';
import { HERO_ORDER, HEROES } from '../tables/heroes.ts';
import { ITEMS } from '../tables/items.ts';
import { STATUSES } from '../tables/statuses.ts';
import { drawItem } from './item-icons.ts';
import { mk } from './model.ts';

type Pen = CanvasRenderingContext2D;
export type Icon = readonly [kind: string, tile: string, first: string, second: string, letter?: string];
type Glyph = readonly [kind: string, first: string, second: string, letter?: string];

/** What stands on the tile of each ability. */
export const ICONS: Readonly<Record<string, Icon>> = {
  stomp_sorry: ['quake', '#6a2a20', '#ffb070', '#ffe0a0'],
  whetstone: ['blade', '#5a4030', '#e0e8f4', '#ffc060'],
  elbows: ['fist', '#7a3020', '#ff9070', '#ffe0c0'],
  headsman_swing: ['axe', '#501018', '#e8ecf4', '#ff5040'],
  ink_blot: ['blot', '#40304a', '#181020', '#b090ff'],
  rubber_stamp: ['stamp', '#303a6a', '#d08050', '#6a80ff'],
  late_fee: ['coin', '#2a3a5a', '#70b0ff', '#ffe070'],
  spite_ray: ['ray', '#4a0c18', '#ff5060', '#ffe0d0'],
  cold_snap: ['ice', '#204a7a', '#c0f0ff', '#ffffff'],
  ice_shoes: ['boot', '#1a4a6a', '#90e0ff', '#ffffff'],
  open_window: ['window', '#2a5a8a', '#e0f4ff', '#ffffff'],
  blizzard_choir: ['flakes', '#182a5a', '#ffffff', '#80d0ff'],
  match_row: ['fire', '#6a2010', '#ffe080', '#ff7020'],
  campfire: ['camp', '#4a2418', '#ffb040', '#9a6030'],
  blaze_spirit: ['heel', '#7a3010', '#ffc050', '#ff5020'],
  last_match: ['match', '#5a1410', '#ffe890', '#ff4020'],
  void_grip: ['hand', '#2a1850', '#b090ff', '#f0e0ff'],
  void_brood: ['brood', '#301a5a', '#9060f0', '#ffffff'],
  dusk_pulse: ['rings', '#1c1040', '#a070ff', '#e0d0ff'],
  void_maw: ['vortex', '#180c38', '#c0a0ff', '#000000'],
  long_hook: ['hook', '#4a4a38', '#e0e4ec', '#c0a060'],
  kitchen_air: ['cloud', '#3a4a20', '#b0d060', '#708a30'],
  second_helping: ['plate', '#5a4028', '#fff4e0', '#e08040'],
  dinner_time: ['fork', '#5a1c1c', '#f0f0f0', '#ffb0a0'],
  parcel_rain: ['parcel', '#4a3a28', '#d0a060', '#fff0d0'],
  registered_mail: ['letter_', '#304a6a', '#fffaf0', '#d04040'],
  long_barrel: ['gun', '#3a3a30', '#c0c8d0', '#a06a38'],
  long_letter: ['scope', '#1a2a2a', '#70ffc0', '#ff5040'],
  land_mine: ['mine', '#3a3a20', '#70785a', '#90986a'],
  glue_pot: ['pot', '#4a3a18', '#f0d070', '#a06a30'],
  flying_visit: ['bomb', '#5a2a14', '#34343e', '#ffd040'],
  no_mines_sign: ['sign', '#3a4a28', '#f4ecd8', '#c03028'],
  claims_visit: ['shield', '#304070', '#c04040', '#f0e0c0'],
  policy: ['paper', '#50603a', '#fffaf0', '#e0a030'],
  good_example: ['star', '#3a4a7a', '#ffe070', '#ffffff'],
  force_majeure: ['halo', '#70603a', '#fff8d0', '#ffc040'],
  top_spin: ['top', '#7a4a14', '#ffd060', '#e04030'],
  doctor_stick: ['cross', '#206a40', '#ffffff', '#e03030'],
  off_beat: ['notes', '#5a3a1a', '#ffe0a0', '#ff9040'],
  whirl_cuts: ['blades', '#6a3410', '#fff0c0', '#ffa030'],
  braver_me: ['mask', '#4a2a7a', '#ffffff', '#f0c040'],
  not_me: ['ghost', '#2a1a4a', '#d0c0f0', '#40306a'],
  borrowed_courage: ['heart', '#5a2a6a', '#ff90c0', '#ffffff'],
  full_house: ['masks', '#40207a', '#ffffff', '#c0a0ff'],
  gong: ['bell', '#5a4010', '#f0c050', '#fff0b0'],
  kind_echo: ['echo', '#1a5a3a', '#90ffc0', '#ffffff'],
  cast_bronze: ['ingot', '#5a3a14', '#e0a848', '#fff0c0'],
  minute_of_silence: ['hush', '#3a3020', '#ffe0b0', '#c04040'],
  talent: ['star', '#6a5010', '#ffe060', '#ffffff'],
  // What somebody has without an ability that would explain it.
  stun: ['star', '#50401a', '#ffe860', '#a06010'],
  slow: ['boot', '#2a3a5a', '#8cb0ff', '#d0e0ff'],
  silence: ['hush', '#4a2030', '#ff90a0', '#ffffff'],
  pushed: ['heel', '#2a4a4a', '#90ffe0', '#ffffff'],
  blessed: ['halo', '#6a5a28', '#fff8d0', '#ffe080'],
  glyph: ['shield', '#1a4a5a', '#80f0ff', '#ffffff'],
  rune_fury: ['fist', '#6a1810', '#ff5040', '#ffd0a0'],
  rune_haste: ['heel', '#145a24', '#50ff70', '#e0ffe0'],
  rune_arcane: ['rings', '#40185a', '#d070ff', '#ffe0ff'],
  rune_regen: ['plate', '#144a5a', '#60e0ff', '#ffffff'],
  rune_hush: ['ghost', '#30303e', '#a0a0c0', '#202030'],
};

const disc = (pen: Pen, x: number, y: number, r: number, colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, r, 0, 2 * Math.PI);
  pen.fill();
};
const oval = (pen: Pen, x: number, y: number, rx: number, ry: number, colour: string, turn = 0) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
};
/** A shape given as its points, two numbers each. */
const shape = (pen: Pen, colour: string, ...at: number[]) => {
  pen.fillStyle = colour;
  pen.beginPath();
  for (let i = 0; i < at.length; i += 2) pen.lineTo(at[i]!, at[i + 1]!);
  pen.closePath();
  pen.fill();
};
const line = (pen: Pen, colour: string, width: number, ...at: number[]) => {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  pen.beginPath();
  for (let i = 0; i < at.length; i += 2) pen.lineTo(at[i]!, at[i + 1]!);
  pen.stroke();
};
const ring = (pen: Pen, colour: string, width: number, x: number, y: number, r: number, from = 0, to = 2 * Math.PI) => {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.beginPath();
  pen.arc(x, y, r, from, to);
  pen.stroke();
};
const flame = (pen: Pen, colour: string, x: number, y: number, s: number) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.moveTo(x, y - 20 * s);
  pen.quadraticCurveTo(x + 18 * s, y, x + 9 * s, y + 11 * s);
  pen.quadraticCurveTo(x, y + 18 * s, x - 9 * s, y + 11 * s);
  pen.quadraticCurveTo(x - 16 * s, y, x, y - 20 * s);
  pen.fill();
};
const face = (pen: Pen, x: number, y: number, s: number, colour: string, mark: string) => {
  oval(pen, x, y, 13 * s, 17 * s, colour);
  oval(pen, x - 5 * s, y - 3 * s, 3 * s, 2 * s, '#1a1020');
  oval(pen, x + 5 * s, y - 3 * s, 3 * s, 2 * s, '#1a1020');
  ring(pen, mark, 2 * s, x, y + 4 * s, 5 * s, 0.3, 2.8);
};
const bell = (pen: Pen, colour: string, x: number, y: number, s: number) => {
  shape(
    pen,
    colour,
    x - 8 * s,
    y - 16 * s,
    x + 8 * s,
    y - 16 * s,
    x + 13 * s,
    y + 8 * s,
    x + 19 * s,
    y + 14 * s,
    x - 19 * s,
    y + 14 * s,
    x - 13 * s,
    y + 8 * s,
  );
  disc(pen, x, y + 17 * s, 4.5 * s, tone(colour, 0.7));
};

export const GL: Readonly<Record<string, (pen: Pen, glyph: Glyph) => void>> = {
  letter: (pen, [, first, second, letter = '?']) => {
    pen.font = 'bold 40px Georgia';
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillStyle = second;
    pen.fillText(letter, 34, 35);
    pen.fillStyle = first;
    pen.fillText(letter, 32, 33);
  },
  bomb: (pen, [, a]) => {
    disc(pen, 28, 38, 17, a);
    disc(pen, 22, 32, 5, 'rgba(255,255,255,0.35)');
    pen.strokeStyle = '#d0c090';
    pen.lineWidth = 3;
    pen.beginPath();
    pen.moveTo(38, 24);
    pen.quadraticCurveTo(46, 12, 52, 14);
    pen.stroke();
    disc(pen, 53, 12, 5, '#ffd040');
  },
  mine: (pen, [, a, b]) => {
    oval(pen, 32, 40, 22, 10, a);
    oval(pen, 32, 36, 16, 7, b);
    disc(pen, 32, 33, 4, '#ff3020');
    for (let i = 0; i < 4; i++) {
      const [cos, sin] = [Math.cos(0.8 + 1.57 * i), Math.sin(0.8 + 1.57 * i)];
      line(pen, '#ffd040', 2, 32 + 8 * cos, 22 + 5 * sin, 32 + 16 * cos, 16 + 8 * sin);
    }
  },
  vortex: (pen, [, a]) => {
    for (let arm = 0; arm < 3; arm++) {
      const points: number[] = [];
      for (let t = 0; t <= 12.001; t += 0.2) {
        const [r, angle] = [2 + 2.2 * t, t + 2.1 * arm];
        points.push(32 + Math.cos(angle) * r, 32 + Math.sin(angle) * r);
      }
      line(pen, a, 3, ...points);
    }
    disc(pen, 32, 32, 7, '#000');
  },
  fire: (pen, [, a, b]) => {
    pen.fillStyle = b;
    pen.beginPath();
    pen.moveTo(32, 4);
    pen.quadraticCurveTo(54, 30, 46, 50);
    pen.quadraticCurveTo(32, 64, 18, 50);
    pen.quadraticCurveTo(10, 30, 32, 4);
    pen.fill();
    pen.fillStyle = a;
    pen.beginPath();
    pen.moveTo(32, 22);
    pen.quadraticCurveTo(44, 38, 40, 50);
    pen.quadraticCurveTo(32, 58, 24, 50);
    pen.quadraticCurveTo(20, 38, 32, 22);
    pen.fill();
  },
  ice: (pen, [, a, b]) => {
    for (const angle of [0, Math.PI / 3, (2 * Math.PI) / 3]) {
      const [x, y] = [Math.cos(angle) * 24, Math.sin(angle) * 24];
      line(pen, a, 4, 32 - x, 32 - y, 32 + x, 32 + y);
    }
    disc(pen, 32, 32, 6, b);
  },
  quake: (pen, [, a, b]) => {
    for (const r of [24, 16]) oval(pen, 32, 46, r, r * 0.4, r === 24 ? a : '#5a2418');
    shape(pen, b, 24, 6, 40, 6, 40, 28, 50, 38, 50, 44, 24, 44);
  },
  blade: (pen, [, a, b]) => {
    shape(pen, a, 50, 6, 54, 10, 26, 42, 20, 38);
    line(pen, '#8a6030', 6, 14, 50, 20, 42);
    for (const [x, y] of [
      [14, 18],
      [22, 10],
      [12, 28],
    ] as const)
      line(pen, b, 2.5, x, y, x + 6, y + 5);
  },
  fist: (pen, [, a, b]) => {
    shape(pen, a, 8, 40, 30, 22, 44, 30, 56, 28, 56, 42, 42, 48, 26, 56);
    for (let at = 0; at < 4; at++) line(pen, b, 2, 46 + at * 3, 12 + at * 4, 52 + at * 2, 6 + at * 5);
  },
  axe: (pen, [, a, b]) => {
    line(pen, '#7a4a24', 5, 16, 56, 40, 14);
    shape(pen, a, 34, 12, 50, 8, 58, 26, 50, 40, 40, 34, 46, 24);
    line(pen, b, 3, 50, 8, 58, 26, 50, 40);
  },
  blot: (pen, [, a, b]) => {
    disc(pen, 30, 34, 17, a);
    for (let at = 0; at < 7; at++) disc(pen, 30 + Math.cos(at) * 22, 34 + Math.sin(at) * 20, 3 + (at % 3) * 1.6, a);
    disc(pen, 24, 28, 4, b);
  },
  stamp: (pen, [, a, b]) => {
    disc(pen, 32, 14, 8, a);
    shape(pen, a, 28, 20, 36, 20, 38, 36, 26, 36);
    shape(pen, a, 14, 36, 50, 36, 50, 46, 14, 46);
    line(pen, b, 4, 16, 54, 48, 54);
  },
  coin: (pen, [, a, b]) => {
    disc(pen, 26, 28, 14, b);
    ring(pen, '#a07020', 2.5, 26, 28, 10);
    line(pen, a, 5, 36, 40, 52, 54);
    shape(pen, a, 56, 44, 58, 60, 42, 58);
  },
  ray: (pen, [, a, b]) => {
    line(pen, a, 13, 8, 56, 56, 8);
    line(pen, b, 4, 8, 56, 56, 8);
    disc(pen, 12, 52, 9, b);
  },
  boot: (pen, [, a, b]) => {
    shape(pen, a, 20, 8, 36, 8, 36, 32, 54, 40, 54, 50, 18, 50);
    for (const x of [16, 26, 36, 46]) shape(pen, b, x, 50, x + 9, 50, x + 4, 61);
  },
  window: (pen, [, a, b]) => {
    ring(pen, a, 0, 0, 0, 0);
    pen.strokeStyle = a;
    pen.lineWidth = 5;
    pen.strokeRect(12, 10, 30, 42);
    line(pen, a, 3, 27, 10, 27, 52);
    line(pen, a, 3, 12, 30, 42, 30);
    for (const y of [20, 32, 44]) line(pen, b, 2.5, 34, y, 46, y - 4, 57, y);
  },
  flakes: (pen, [, a, b]) => {
    for (const [x, y, r] of [
      [20, 20, 12],
      [44, 28, 10],
      [26, 46, 11],
    ] as const)
      for (let at = 0; at < 3; at++) {
        const [dx, dy] = [Math.cos(at * 1.047) * r, Math.sin(at * 1.047) * r];
        line(pen, x === 44 ? b : a, 3, x - dx, y - dy, x + dx, y + dy);
      }
  },
  camp: (pen, [, a, b]) => {
    flame(pen, '#ff6020', 32, 30, 1.25);
    flame(pen, a, 32, 36, 0.75);
    line(pen, b, 6, 12, 56, 52, 46);
    line(pen, b, 6, 52, 56, 12, 46);
  },
  heel: (pen, [, a, b]) => {
    flame(pen, b, 18, 40, 1.05);
    flame(pen, a, 20, 44, 0.6);
    shape(pen, '#f0d0b0', 30, 6, 42, 6, 42, 34, 58, 44, 56, 52, 28, 52);
  },
  match: (pen, [, a, b]) => {
    line(pen, '#e0c088', 5, 14, 58, 36, 28);
    flame(pen, b, 42, 20, 1);
    flame(pen, a, 42, 24, 0.55);
  },
  hand: (pen, [, a, b]) => {
    oval(pen, 32, 40, 14, 14, a);
    for (const [x, y] of [
      [14, 28],
      [22, 12],
      [34, 8],
      [46, 14],
      [54, 30],
    ] as const)
      line(pen, a, 6, 32, 40, x, y);
    disc(pen, 32, 40, 6, b);
  },
  brood: (pen, [, a, b]) => {
    for (const [x, y, r] of [
      [20, 42, 13],
      [44, 42, 13],
      [32, 20, 12],
    ] as const) {
      disc(pen, x, y, r, a);
      disc(pen, x - 4, y - 2, 3, b);
      disc(pen, x + 4, y - 2, 3, b);
    }
  },
  rings: (pen, [, a, b]) => {
    for (const r of [25, 17, 9]) ring(pen, r === 17 ? b : a, 3.5, 32, 32, r);
  },
  hook: (pen, [, a, b]) => {
    for (let at = 0; at < 4; at++) ring(pen, b, 3, 50 - at * 6, 12 + at * 6, 4);
    pen.lineCap = 'round';
    ring(pen, a, 6, 24, 42, 13, -0.7, 3.4);
    shape(pen, a, 6, 40, 16, 36, 10, 28);
  },
  cloud: (pen, [, a, b]) => {
    for (const [x, y, r] of [
      [22, 40, 13],
      [42, 42, 12],
      [32, 28, 14],
    ] as const)
      disc(pen, x, y, r, a);
    ring(pen, b, 3, 26, 36, 6, 1, 5.5);
    ring(pen, b, 3, 42, 38, 5, 2, 6.4);
  },
  plate: (pen, [, a, b]) => {
    oval(pen, 32, 42, 26, 12, a);
    oval(pen, 32, 40, 18, 7, '#d8ccb8');
    oval(pen, 32, 32, 13, 11, b);
    line(pen, '#ffffff', 4, 44, 26, 52, 18);
  },
  fork: (pen, [, a, b]) => {
    line(pen, a, 4, 20, 58, 20, 30);
    for (const x of [12, 20, 28]) line(pen, a, 3.4, x, 8, x, 24, 20, 32);
    shape(pen, b, 42, 6, 52, 12, 52, 34, 42, 34);
    line(pen, a, 4, 44, 34, 44, 58);
  },
  parcel: (pen, [, a, b]) => {
    for (const [x, y, s] of [
      [8, 30, 26],
      [36, 8, 20],
    ] as const) {
      shape(pen, a, x, y, x + s, y, x + s, y + s, x, y + s);
      line(pen, b, 3, x + s / 2, y, x + s / 2, y + s);
      line(pen, b, 3, x, y + s / 2, x + s, y + s / 2);
    }
  },
  letter_: (pen, [, a, b]) => {
    shape(pen, a, 8, 16, 56, 16, 56, 50, 8, 50);
    line(pen, '#b0a890', 2.5, 8, 16, 32, 36, 56, 16);
    disc(pen, 32, 38, 8, b);
  },
  gun: (pen, [, a, b]) => {
    line(pen, a, 6, 24, 38, 60, 10);
    shape(pen, b, 6, 44, 26, 30, 32, 38, 14, 58);
  },
  scope: (pen, [, a, b]) => {
    ring(pen, a, 4, 32, 32, 21);
    line(pen, a, 2.5, 32, 4, 32, 60);
    line(pen, a, 2.5, 4, 32, 60, 32);
    disc(pen, 32, 32, 5, b);
  },
  pot: (pen, [, a, b]) => {
    shape(pen, b, 14, 26, 50, 26, 46, 56, 18, 56);
    oval(pen, 32, 26, 20, 7, a);
    line(pen, a, 6, 20, 28, 20, 44);
    line(pen, a, 5, 40, 28, 40, 38);
  },
  sign: (pen, [, a, b]) => {
    line(pen, '#8a6238', 5, 32, 34, 32, 60);
    shape(pen, a, 8, 10, 56, 10, 56, 38, 8, 38);
    for (const y of [18, 25, 32]) line(pen, b, 3, 15, y, y === 25 ? 40 : 48, y);
  },
  shield: (pen, [, a, b]) => {
    shape(pen, a, 12, 8, 52, 8, 52, 34, 32, 60, 12, 34);
    line(pen, b, 6, 32, 12, 32, 52);
    line(pen, b, 6, 16, 24, 48, 24);
  },
  paper: (pen, [, a, b]) => {
    shape(pen, a, 14, 6, 50, 6, 50, 56, 14, 56);
    for (const y of [16, 24, 32]) line(pen, '#a09880', 2.5, 20, y, 44, y);
    disc(pen, 40, 46, 8, b);
  },
  star: (pen, [, a, b]) => {
    const points: number[] = [];
    for (let at = 0; at < 10; at++) {
      const r = at % 2 ? 10 : 25;
      points.push(32 + Math.sin((at * Math.PI) / 5) * r, 33 - Math.cos((at * Math.PI) / 5) * r);
    }
    shape(pen, a, ...points);
    disc(pen, 28, 28, 4, b);
  },
  halo: (pen, [, a, b]) => {
    for (let at = 0; at < 12; at++) {
      const angle = (at / 12) * 2 * Math.PI;
      line(
        pen,
        b,
        3,
        32 + Math.cos(angle) * 18,
        32 + Math.sin(angle) * 18,
        32 + Math.cos(angle) * 28,
        32 + Math.sin(angle) * 28,
      );
    }
    disc(pen, 32, 32, 14, a);
  },
  top: (pen, [, a, b]) => {
    shape(pen, a, 8, 26, 56, 26, 34, 58, 30, 58);
    oval(pen, 32, 26, 24, 8, b);
    line(pen, '#fff0c0', 4, 32, 24, 32, 8);
  },
  cross: (pen, [, a, b]) => {
    disc(pen, 32, 32, 24, a);
    shape(pen, b, 26, 16, 38, 16, 38, 48, 26, 48);
    shape(pen, b, 16, 26, 48, 26, 48, 38, 16, 38);
  },
  notes: (pen, [, a, b]) => {
    line(pen, a, 4, 22, 46, 22, 12, 48, 8, 48, 40);
    oval(pen, 16, 47, 8, 6, a, -0.3);
    oval(pen, 42, 41, 8, 6, b, -0.3);
  },
  blades: (pen, [, a, b]) => {
    for (let at = 0; at < 5; at++) {
      const angle = (at / 5) * 2 * Math.PI;
      const [x, y] = [Math.cos(angle), Math.sin(angle)];
      shape(
        pen,
        at % 2 ? b : a,
        32 + x * 27,
        32 + y * 27,
        32 - y * 9 + x * 8,
        32 + x * 9 + y * 8,
        32 + x * 4,
        32 + y * 4,
      );
    }
    disc(pen, 32, 32, 5, a);
  },
  mask: (pen, [, a, b]) => face(pen, 32, 32, 1.35, a, b),
  masks: (pen, [, a, b]) => {
    face(pen, 16, 28, 0.85, b, a);
    face(pen, 48, 28, 0.85, b, a);
    face(pen, 32, 40, 0.95, a, '#f0c040');
  },
  ghost: (pen, [, a, b]) => {
    disc(pen, 32, 26, 17, a);
    shape(pen, a, 15, 26, 49, 26, 49, 56, 41, 49, 32, 57, 23, 49, 15, 56);
    disc(pen, 26, 26, 3.5, b);
    disc(pen, 38, 26, 3.5, b);
  },
  heart: (pen, [, a, b]) => {
    disc(pen, 22, 24, 12, a);
    disc(pen, 42, 24, 12, a);
    shape(pen, a, 11, 29, 53, 29, 32, 56);
    line(pen, b, 3, 24, 16, 18, 22);
  },
  bell: (pen, [, a, b]) => {
    bell(pen, a, 30, 30, 1.15);
    ring(pen, b, 3, 34, 30, 26, -0.5, 0.5);
  },
  echo: (pen, [, a, b]) => {
    for (const r of [10, 18, 26]) ring(pen, a, 3.5, 12, 50, r + 8, -1.4, -0.1);
    shape(pen, b, 4, 42, 12, 42, 12, 34, 20, 34, 20, 42, 28, 42, 28, 50, 20, 50, 20, 58, 12, 58, 12, 50, 4, 50);
  },
  ingot: (pen, [, a, b]) => {
    for (const [x, y] of [
      [4, 36],
      [30, 36],
      [17, 16],
    ] as const) {
      shape(pen, a, x + 6, y, x + 24, y, x + 30, y + 18, x, y + 18);
      line(pen, b, 2.5, x + 8, y + 3, x + 22, y + 3);
    }
  },
  hush: (pen, [, a, b]) => {
    bell(pen, a, 32, 30, 1.1);
    ring(pen, b, 5, 32, 32, 25);
    line(pen, b, 5, 14, 50, 50, 14);
  },
};

export function drawIcon(id: string, w: number, h: number): HTMLCanvasElement {
  const picture = mk(w, h);
  const pen = picture.getContext('2d')!;
  const [kind, tile, first, second, letter] =
    ICONS[id] ?? (['letter', '#2a2a2a', '#cccccc', '#000000', id.charAt(0).toUpperCase() || '?'] as Icon);
  const fill = pen.createLinearGradient(0, 0, w, h);
  fill.addColorStop(0, tone(tile, 1.8, 20));
  fill.addColorStop(1, tone(tile, 0.7));
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
  const k = Math.min(w, h) / 64;
  pen.save();
  pen.translate((w - 64 * k) / 2, (h - 64 * k) / 2);
  pen.scale(k, k);
  pen.shadowColor = 'rgba(0,0,0,0.6)';
  pen.shadowOffsetX = 2;
  pen.shadowOffsetY = 2;
  (GL[kind] ?? GL.letter!)(pen, [kind, first, second, ...(letter ? [letter] : [])] as unknown as Glyph);
  pen.restore();
  pen.strokeStyle = 'rgba(0,0,0,0.8)';
  pen.lineWidth = 1;
  pen.strokeRect(0.5, 0.5, w - 1, h - 1);
  pen.fillStyle = 'rgba(255,255,255,0.12)';
  pen.fillRect(1, 1, w - 2, 2);
  return picture;
}

export interface IconSet {
  abil: Record<string, HTMLCanvasElement>;
  item: Record<string, HTMLCanvasElement>;
}

/** All icons, painted once. */
export function buildIcons(): IconSet {
  const icons: IconSet = { abil: {}, item: {} };
  for (const id of HERO_ORDER) {
    const { abilities, extra = [], scepter } = HEROES[id]!;
    for (const { key } of [...abilities, ...extra, ...(scepter ? [scepter] : [])])
      icons.abil[key] = drawIcon(key, 48, 48);
  }
  for (const tag of Object.keys(STATUSES)) if (ICONS[tag]) icons.abil[tag] ??= drawIcon(tag, 48, 48);
  for (const id of Object.keys(ITEMS)) icons.item[id] = drawItem(id);
  icons.abil.talent = drawIcon('talent', 48, 48);
  return icons;
}
