import { crisp, Pictures, paint } from '#kits/games/pictures.ts';
import { UNITS } from '../tables/units.ts';
import { Brush, tone } from './brush.ts';

/** Draws a creature that looks to the right and stands on the line y = 30. Wide ones have 48 units of room. */
type Painter = (b: Brush) => void;

interface Dress {
  coat: string;
  legs?: string;
  skin?: string;
  trim?: string;
  size?: number;
  x?: number;
  y?: number;
}

const skin = '#e8b88c';
const steel = '#a8b0bc';
const wood = '#8a5a2c';
const bone = '#e8e4cc';

/** Legs, coat, arm and face; hats and tools come on top. */
function person(b: Brush, { coat, legs = '#4a3a2c', skin: face = skin, trim, x = 16, y = 30 }: Dress): void {
  b.block(legs, x - 4, y - 8, 3, 8);
  b.block(legs, x + 1, y - 8, 3, 8);
  b.box(tone(legs, 0.5), x - 4, y - 1.5, 4, 1.5);
  b.box(tone(legs, 0.5), x + 1, y - 1.5, 4, 1.5);
  b.block(coat, x - 5, y - 17, 10, 10);
  if (trim) b.box(trim, x - 5, y - 10, 10, 1.6);
  b.block(tone(coat, 0.85), x + 3, y - 16, 3, 7);
  b.oval(face, x + 5, y - 9, 1.5);
  b.ball(face, x + 0.5, y - 20, 3.8, 4);
  b.oval('#20140c', x + 2.6, y - 20.3, 0.7);
}

function horse(b: Brush, coat: string, mane: string, x = 0): void {
  for (const at of [9, 14, 30, 35]) b.block(tone(coat, 0.8), x + at, 21, 2.6, 9);
  b.line(mane, 3, [x + 8, 16], [x + 4, 20], [x + 4, 25]);
  b.ball(coat, x + 22, 18, 15.5, 5.8);
  b.shape(coat, [x + 31, 18], [x + 36, 5], [x + 41, 7], [x + 38, 19]);
  b.ball(coat, x + 41, 8, 4.6, 2.8);
  b.shape(mane, [x + 30, 13], [x + 34, 4], [x + 37, 3], [x + 34, 14]);
  b.shape(coat, [x + 37, 5], [x + 38, 1.5], [x + 40, 5]);
  b.oval('#180c08', x + 41, 7, 0.8);
}

function beast(b: Brush, coat: string, { belly = tone(coat, 1.3), tail = coat, head = 1, x = 0 } = {}): void {
  for (const at of [7, 11, 19, 22.5]) b.block(tone(coat, 0.75), x + at, 22, 2.4, 8);
  b.line(tail, 2.6, [x + 7, 18], [x + 3, 14], [x + 2, 10]);
  b.ball(coat, x + 15, 19.5, 9.5, 5);
  b.oval(belly, x + 15, 22.6, 6.5, 1.7);
  b.ball(coat, x + 24, 13.5, 4.6 * head, 4.3 * head);
}

function wing(b: Brush, colour: string, x: number, y: number, size: number): void {
  b.shape(
    colour,
    [x, y],
    [x - size * 0.3, y - size],
    [x - size, y - size * 1.1],
    [x - size * 0.8, y - size * 0.4],
    [x - size * 0.95, y],
    [x - size * 0.4, y + size * 0.25],
  );
  b.line(tone(colour, 0.65), 1, [x - 1, y], [x - size * 0.85, y - size * 0.9]);
  b.line(tone(colour, 0.65), 1, [x - 1, y], [x - size * 0.75, y - size * 0.4]);
}

const painters: Readonly<Record<string, Painter>> = {
  // ── Holm ──
  pike: (b) => {
    b.line(wood, 1.6, [23, 30], [23, 2]);
    b.shape(steel, [21, 5], [23, 0], [25, 5]);
    person(b, { coat: '#3c62b4', trim: '#e8c860' });
    b.shape(steel, [11, 10], [13, 5], [20, 5], [22, 10]);
    b.oval('#c83c30', 10, 20, 4, 5);
    b.oval('#f0d060', 10, 20, 1.6);
  },
  crossbow: (b) => {
    person(b, { coat: '#7a5a38', trim: '#3c62b4' });
    b.shape('#3c62b4', [11, 10], [15, 4], [21, 9]);
    b.line(wood, 2.4, [15, 19], [28, 17]);
    b.line('#5a3a20', 1.8, [25, 10], [28, 14], [28, 21], [25, 25]);
    b.line('#e8e0d0', 0.8, [25, 10], [20, 18], [25, 25]);
  },
  mail: (b) => {
    person(b, { coat: steel, legs: '#78828e', skin: steel, trim: '#5a6270' });
    b.box('#181c24', 16, 9, 5, 1.5);
    b.shape('#c83c30', [14, 6], [9, 2], [18, 3]);
    b.line('#e8ecf0', 2.2, [23, 21], [28, 6]);
    b.line('#d0a030', 1.8, [21, 18], [26, 20]);
    b.shape('#3c62b4', [5, 13], [13, 13], [13, 21], [9, 26], [5, 21]);
    b.box('#f0e8d0', 8.3, 13, 1.5, 11);
  },
  rider: (b) => {
    horse(b, '#d8d0c0', '#8a7a68');
    b.shape('#3c62b4', [12, 15], [33, 15], [35, 25], [27, 22], [20, 26], [11, 23]);
    person(b, { coat: steel, skin: steel, x: 22, y: 22 });
    b.box('#181c24', 22, 1.5, 5, 1.4);
    b.line('#c83c30', 2, [12, 16], [46, 10]);
    b.line('#f4ecd8', 2, [38, 11.4], [46, 10]);
  },
  oath: (b) => {
    b.shape('#8c2430', [11, 13], [5, 29], [16, 29]);
    person(b, { coat: '#e8e0cc', legs: '#78828e', skin: '#c8ccd4', trim: '#c83c30' });
    b.box('#c83c30', 15, 14, 2, 8);
    b.box('#181c24', 17, 9, 4.5, 1.4);
    b.shape('#e8c860', [12, 7], [12, 3], [14, 5], [16, 2], [18, 5], [20, 3], [20, 7]);
    b.line('#f0f4f8', 3, [24, 27], [24, 6]);
    b.line('#d0a030', 2, [20, 22], [28, 22]);
  },
  lion: (b) => {
    for (const at of [9, 14, 30, 35]) b.block('#c08820', at, 21, 4, 9);
    b.line('#d89c28', 3, [8, 17], [3, 12], [5, 6]);
    b.ball('#a85818', 5, 5, 3);
    b.ball('#e8b030', 22, 18, 15, 6.5);
    b.ball('#a85818', 36, 11, 9.5, 10);
    b.ball('#f0c048', 39, 11, 5.5, 5.8);
    b.shape('#f8e070', [32, 3], [32, -1], [35, 1.5], [38, -2], [41, 1.5], [44, -1], [43, 4]);
    b.eye(40.5, 9.5, 1.2);
    b.box('#60280c', 43, 12, 2, 1.6);
  },
  // ── Forest ──
  cone: (b) => {
    person(b, { coat: '#4c8a3c', legs: '#6a4a28', skin: '#d8a878', y: 30 });
    b.shape('#7a4a20', [10, 11], [16, 1], [22, 11]);
    b.line('#5a3414', 1, [13, 7], [20, 8]);
    b.ball('#8a5424', 25, 14, 3.4, 4);
    b.line('#5a3414', 0.8, [23, 13], [27, 15]);
  },
  fox: (b) => {
    b.shape('#e87828', [8, 20], [0, 16], [1, 8], [9, 16]);
    b.shape('#fff4e0', [1, 13], [0, 9], [4, 10]);
    beast(b, '#e87828', { belly: '#fff0dc', tail: '#e87828' });
    b.shape('#e87828', [20, 11], [20, 5], [24, 9]);
    b.shape('#e87828', [24, 9], [27, 4], [28, 11]);
    b.shape('#fff0dc', [24, 14], [32, 15], [25, 18]);
    b.oval('#20140c', 31.3, 15, 1);
    b.oval('#20140c', 26, 12.5, 0.9);
    b.box('#303848', 12, 15, 7, 5);
    b.box('#f0e8d0', 13.5, 16, 4, 3);
  },
  archer: (b) => {
    b.shape('#2c6a34', [12, 13], [6, 28], [16, 26]);
    person(b, { coat: '#3c9048', trim: '#c8a040', legs: '#8a6a44' });
    b.shape('#c86828', [12, 8], [10, 17], [14, 14], [15, 6]);
    b.shape('#2c6a34', [12, 9], [15, 4], [21, 7], [20, 9]);
    b.line('#7a4a20', 1.8, [24, 4], [29, 10], [29, 20], [24, 27]);
    b.line('#f0ecdc', 0.7, [24, 4], [24, 27]);
    b.line('#e0d0a0', 1, [18, 16], [31, 15]);
  },
  stag: (b) => {
    horse(b, '#a8703c', '#7a4c24', 0);
    b.oval('#f0e0c4', 38, 17, 2.5, 4);
    for (const [x, dx] of [
      [38, -6],
      [41, 5],
    ] as const) {
      b.line('#e8d8b0', 1.6, [x, 3], [x + dx * 0.5, -3], [x + dx, -7]);
      b.line('#e8d8b0', 1.2, [x + dx * 0.5, -3], [x - dx * 0.3, -7]);
    }
    b.box('#303848', 14, 12, 14, 3);
    b.box('#f0e8d0', 18, 13, 6, 7);
  },
  owl: (b) => {
    wing(b, '#8a6840', 11, 16, 11);
    b.pen.save();
    b.pen.translate(32, 0);
    b.pen.scale(-1, 1);
    wing(b, '#7a5a36', 11, 16, 11);
    b.pen.restore();
    b.ball('#b08a58', 16, 17, 7, 9);
    b.oval('#e8d4a8', 16, 21, 4, 5);
    b.ball('#c09a68', 16, 9, 6.5, 5.5);
    b.shape('#8a6840', [10, 7], [10, 2], [14, 5]);
    b.shape('#8a6840', [22, 7], [22, 2], [18, 5]);
    b.oval('#ffe080', 13.3, 9, 2.4);
    b.oval('#ffe080', 18.9, 9, 2.4);
    b.oval('#181008', 13.6, 9, 1.2);
    b.oval('#181008', 19.2, 9, 1.2);
    b.shape('#e89020', [15, 11], [17.5, 11], [16.2, 14]);
    b.line('#e89020', 1.6, [13, 26], [13, 29]);
    b.line('#e89020', 1.6, [19, 26], [19, 29]);
  },
  oak: (b) => {
    b.shape('#6a4424', [9, 30], [12, 14], [21, 14], [24, 30], [20, 27], [16, 30], [13, 27]);
    b.line('#6a4424', 3, [12, 18], [4, 14], [2, 19]);
    b.line('#6a4424', 3, [21, 18], [28, 13], [30, 18]);
    b.ball('#3c7a2c', 9, 8, 7, 6);
    b.ball('#3c7a2c', 23, 8, 7, 6);
    b.ball('#4c963a', 16, 5, 9, 6.5);
    b.eye(14, 18, 1.6);
    b.eye(19, 18, 1.6);
    b.line('#2c1a0c', 1.4, [13, 23], [16, 22], [20, 23]);
    b.shape('#f4f0e0', [12, 25], [21, 25], [16.5, 29]);
  },
  // ── Steppe ──
  runner: (b) => {
    b.line('#5a3c24', 3, [14, 20], [8, 25], [5, 22]);
    b.line('#5a3c24', 3, [17, 20], [22, 25], [21, 30]);
    b.shape('#d08828', [11, 11], [20, 10], [20, 21], [12, 21]);
    b.ball(skin, 20, 7.5, 3.8);
    b.oval('#20140c', 22.5, 7, 0.7);
    b.line('#c03428', 2, [16.5, 5.5], [8, 6], [4, 9]);
    b.line(skin, 2.2, [17, 13], [25, 16]);
    b.box('#f4ecd4', 24, 12, 6, 4);
    b.box('#c03428', 26.5, 13, 1.4, 1.4);
  },
  hound: (b) => {
    beast(b, '#9a8468', { tail: '#7a6448' });
    b.shape('#7a6448', [20, 11], [18, 17], [23, 14]);
    b.shape('#9a8468', [25, 11], [32, 13.5], [31, 17], [25, 18]);
    b.oval('#181008', 31.3, 14, 1.1);
    b.eye(26, 11.8, 1);
    b.line('#c03428', 2, [20, 17], [24, 19]);
    b.shape('#fffaf0', [27, 17], [29, 17], [28, 19]);
  },
  bowrider: (b) => {
    horse(b, '#b8783c', '#3c2414');
    b.box('#c03428', 16, 12, 12, 5);
    person(b, { coat: '#d08828', trim: '#5a3c24', x: 21, y: 22 });
    b.shape('#5a3c24', [16, 2.5], [19, -2], [24, -1], [26, 3]);
    b.line('#3c2414', 1.8, [30, -3], [34, 3], [30, 12]);
    b.line('#f0ecdc', 0.7, [30, -3], [30, 12]);
    b.line('#f0e0a0', 1, [24, 5], [37, 4]);
  },
  ram: (b) => {
    for (const at of [6, 10, 18, 22]) b.block('#4a3c30', at, 23, 3, 7);
    b.ball('#e8dcc0', 14, 17, 11, 8);
    for (const [x, y] of [
      [7, 13],
      [12, 11],
      [18, 12],
      [8, 19],
      [15, 20],
    ] as const)
      b.ball('#f4ecd8', x, y, 4);
    b.ball('#6a5440', 25, 16, 5, 5.5);
    b.pen.strokeStyle = '#d0a850';
    b.pen.lineWidth = 3;
    b.pen.beginPath();
    b.pen.arc(23, 15, 5, 0.2, 5.2);
    b.pen.stroke();
    b.box(steel, 27, 10, 4.5, 8);
    b.oval('#ffb020', 26, 14.5, 1);
  },
  eagle: (b) => {
    wing(b, '#7a4c20', 17, 15, 16);
    b.ball('#8a5828', 18, 18, 8, 5);
    b.shape('#5a3414', [11, 17], [3, 22], [5, 26], [14, 21]);
    wing(b, '#9a6830', 21, 16, 13);
    b.ball('#f4ead0', 25.5, 12, 4.2);
    b.shape('#f0a820', [28, 11], [32, 13], [28.5, 15]);
    b.oval('#181008', 26.6, 11.3, 0.9);
    b.line('#f0a820', 1.8, [18, 22], [20, 27]);
    b.line('#f0a820', 1.8, [22, 21], [25, 26]);
  },
  thunder: (b) => {
    horse(b, '#4c5c88', '#a8e0ff');
    b.line('#fff088', 2, [6, 12], [11, 8], [8, 6], [14, 1]);
    b.line('#fff088', 1.6, [24, 11], [28, 7], [25, 5], [30, 0]);
    b.oval('#fff088', 41, 7, 1.3);
    for (const x of [10, 15, 31, 36]) b.box('#a8e0ff', x - 1, 28, 4, 2);
  },
  // ── Parish ──
  bones: (b) => {
    b.line(bone, 2, [13, 20], [12, 30]);
    b.line(bone, 2, [18, 20], [20, 30]);
    b.line(bone, 2, [15.5, 10], [15.5, 20]);
    for (const y of [12, 14.5, 17]) b.line(bone, 1.5, [11.5, y], [19.5, y]);
    b.line(bone, 1.8, [19, 12], [24, 17]);
    b.line(bone, 1.8, [12, 12], [8, 18]);
    b.ball(bone, 16, 6, 4.6, 4.4);
    b.oval('#181008', 15, 6, 1.3);
    b.oval('#181008', 18.5, 6, 1.3);
    b.line('#8a7a5c', 2, [24, 22], [24, 6]);
    b.shape(steel, [22, 8], [24, 2], [26, 8]);
  },
  bat: (b) => {
    for (const side of [-1, 1]) {
      b.shape(
        '#5a3c70',
        [16, 14],
        [16 + side * 7, 5],
        [16 + side * 16, 8],
        [16 + side * 12, 13],
        [16 + side * 13, 18],
        [16 + side * 7, 16],
        [16 + side * 5, 20],
      );
      b.line('#3c2450', 1, [16, 14], [16 + side * 14, 9]);
    }
    b.ball('#6c4c84', 16, 15, 4.6, 6);
    b.shape('#6c4c84', [12.5, 11], [12, 5], [16, 9]);
    b.shape('#6c4c84', [16, 9], [20, 5], [19.5, 11]);
    b.oval('#ffe040', 14.4, 12.5, 1.1);
    b.oval('#ffe040', 18, 12.5, 1.1);
    b.shape('#fff', [14.5, 16], [15.5, 16], [15, 18.5]);
    b.shape('#fff', [17, 16], [18, 16], [17.5, 18.5]);
  },
  mourner: (b) => {
    b.shape('#3c3450', [16, 4], [8, 30], [25, 30]);
    b.shape('#544a70', [15, 8], [12, 30], [20, 30]);
    b.ball('#241c34', 17, 9, 5, 5.6);
    b.ball('#d8e4e0', 18, 10, 2.8, 3.6);
    b.oval('#3c80c0', 17.4, 9.4, 0.8);
    b.oval('#3c80c0', 19.8, 9.4, 0.8);
    for (const [x, y] of [
      [23, 13],
      [27, 16],
      [30, 13],
    ] as const) {
      b.oval('#78c8f0', x, y, 1.5, 2);
      b.oval('#ffffff', x - 0.4, y - 0.6, 0.5);
    }
    b.line('#d8e4e0', 1.8, [20, 17], [25, 19]);
  },
  headless: (b) => {
    horse(b, '#34303c', '#78508c');
    b.oval('#ff5030', 41, 7, 1.1);
    b.shape('#50205c', [16, 5], [8, 20], [22, 18]);
    b.block('#5c4468', 17, 4, 10, 12);
    b.shape('#e8e0cc', [18, 4], [26, 4], [22, 7.5]);
    b.block('#4a3c30', 22, 15, 4, 9);
    b.line('#e8ecf0', 2, [28, 10], [38, -3]);
    b.ball('#f08828', 14, 12, 4, 3.6); // Instead of what he lost.
    b.shape('#401808', [12, 11], [13.5, 11], [12.8, 12.4]);
    b.shape('#401808', [15, 11], [16.5, 11], [15.8, 12.4]);
  },
  digger: (b) => {
    person(b, { coat: '#4c4838', legs: '#3c3428', skin: '#b8c0a0' });
    b.box('#241c14', 9, 8, 14, 1.8);
    b.box('#2c241c', 12, 2, 8.5, 6.5);
    b.line(wood, 1.8, [25, 28], [25, 8]);
    b.shape(steel, [22, 0], [28, 0], [28, 6], [25, 10], [22, 6]);
    b.ball('#f0d070', 8, 19, 2.6, 3);
    b.line('#5a4a30', 1, [8, 16], [11, 15]);
  },
  hearse: (b) => {
    b.block('#241c28', 4, 9, 27, 14);
    b.shape('#3c3044', [2, 9], [6, 4], [29, 4], [33, 9]);
    for (const x of [7, 15, 23]) b.box('#a890c8', x, 11, 6, 7);
    b.box('#e8e4cc', 9, 15, 19, 3);
    b.shape('#8c78a8', [6, 4], [8, 0], [10, 4]);
    b.shape('#8c78a8', [25, 4], [27, 0], [29, 4]);
    for (const x of [9, 26]) {
      b.oval('#6a4c2c', x, 25, 5.5);
      b.oval('#181018', x, 25, 4);
      b.line('#8a6a44', 1.2, [x - 4, 25], [x + 4, 25]);
      b.line('#8a6a44', 1.2, [x, 21], [x, 29]);
    }
    b.ball(bone, 41, 13, 4.6, 3.4);
    b.line(bone, 2.4, [33, 20], [38, 14]);
    for (const x of [35, 39]) b.line(bone, 1.8, [x, 19], [x + 1, 30]);
    b.oval('#78e8a0', 42, 12.5, 1.2);
  },
  // ── Mire ──
  frog: (b) => {
    b.ball('#5a9a30', 9, 25, 5, 4.6);
    b.ball('#6cb43c', 16, 22, 8.5, 7);
    b.oval('#d8e8a0', 18, 25, 5, 3.6);
    b.ball('#6cb43c', 14, 13.5, 3.4);
    b.ball('#6cb43c', 21, 13.5, 3.4);
    b.eye(14.5, 13, 2, '#201808');
    b.eye(21.5, 13, 2, '#201808');
    b.line('#304c14', 1.2, [13, 20], [18, 21.5], [24, 19.5]);
    b.line('#5a9a30', 3, [20, 26], [23, 29.5]);
    b.line(wood, 1.4, [27, 30], [27, 12]);
    b.shape('#d8d4c0', [25, 14], [27, 8], [29, 14]);
  },
  leech: (b) => {
    b.pen.strokeStyle = '#4c1c34';
    b.line('#4c1c34', 9, [6, 27], [14, 26], [18, 20], [15, 13], [20, 8]);
    b.line('#7a2c4c', 6.5, [6, 26.5], [14, 25], [17, 20], [14.5, 13], [20, 8]);
    b.line('#b05070', 1.6, [7, 25], [13, 23.5], [15.5, 19], [13, 13], [18, 7]);
    b.oval('#2c0c18', 23, 8, 3.6, 4);
    for (const [x, y] of [
      [21, 5.5],
      [25.5, 6.5],
      [22, 11],
    ] as const)
      b.shape('#fff4e0', [x, y], [x + 1.6, y + 0.6], [x + 1, y + 2.2]);
    b.eye(16, 5, 1.2);
  },
  heron: (b) => {
    b.line('#d09030', 1.6, [13, 20], [13, 30], [16, 30]);
    b.line('#d09030', 1.6, [16, 20], [21, 24], [16, 26]);
    b.ball('#8ca4b8', 13, 17, 8, 5);
    b.shape('#5c7488', [4, 15], [14, 14], [11, 21], [2, 21]);
    b.line('#c8d8e4', 3, [18, 15], [22, 11], [19, 7], [22, 3.5]);
    b.ball('#e4eef4', 23, 4, 2.8, 2.5);
    b.line('#24303c', 1.4, [22, 2], [16, 2.5]);
    b.shape('#f0a820', [25, 3], [32, 5], [25, 5.6]);
    b.oval('#181008', 23.8, 3.6, 0.7);
  },
  crone: (b) => {
    b.shape('#4c6a30', [15, 10], [6, 30], [25, 30], [21, 12]);
    b.shape('#6a8a44', [14, 13], [10, 30], [16, 30]);
    b.ball('#98b060', 18, 10, 4.6, 4.6);
    b.shape('#98b060', [21, 9], [27, 12], [21, 13]);
    b.eye(19.4, 8.8, 1.2, '#c03020');
    for (const [x, y] of [
      [11, 4],
      [14, 1],
      [18, 2],
      [8, 9],
    ] as const)
      b.line('#385018', 2, [15, 8], [x, y]);
    b.line('#98b060', 2, [19, 17], [26, 14]);
    b.ball('#a86a3c', 28, 10, 3, 3.4);
    b.box('#e8d4a0', 26.5, 5.5, 3, 2.4);
  },
  catfish: (b) => {
    b.shape('#3c5c64', [8, 20], [0, 10], [2, 20], [0, 29]);
    b.ball('#4c747c', 19, 21, 14, 8);
    b.oval('#d0dcc0', 20, 25.5, 10, 3.4);
    for (const [x, y] of [
      [30, 8],
      [38, 14],
      [38, 24],
    ] as const) {
      b.line('#4c747c', 7, [25, 20], [x, y]);
      b.ball('#5c8a90', x + 2, y, 5.6, 4.4);
      b.eye(x + 3, y - 1.6, 1.4);
      b.line('#24383c', 1.2, [x + 2, y + 2], [x + 7, y + 1.4]);
      b.line('#24383c', 0.9, [x + 6, y + 1], [x + 9, y + 4]);
    }
    b.shape('#3c5c64', [14, 14], [20, 7], [24, 14]);
  },
  bogking: (b) => {
    b.shape('#3c5828', [15, 8], [3, 30], [29, 30], [19, 8]);
    b.ball('#547a38', 16, 20, 9.5, 9);
    for (const x of [7, 11, 20, 24]) b.line('#78a84c', 1.6, [x, 20], [x - 1, 29]);
    b.ball('#7aa050', 17, 9, 5.6, 5.4);
    b.shape('#b8d088', [12, 12], [22, 12], [18, 24], [14, 20]);
    b.eye(15.6, 8.4, 1.3, '#283810');
    b.eye(20, 8.4, 1.3, '#283810');
    b.shape('#f0c840', [11, 5], [10, -1], [14, 2], [17, -2], [20, 2], [24, -1], [23, 5]);
    b.line('#6a4c2c', 2, [27, 29], [27, 6]);
    b.ball('#78e0c0', 27, 5, 2.8);
  },
  // ── Guild ──
  prentice: (b) => {
    person(b, { coat: '#b87838', legs: '#3c4c6c', trim: '#5a3414' });
    b.shape('#5a3414', [11, 9], [13, 5], [21, 6], [24, 9]);
    b.line(steel, 2.4, [24, 25], [24, 10]);
    b.pen.strokeStyle = steel;
    b.pen.lineWidth = 2.2;
    b.pen.beginPath();
    b.pen.arc(24, 7, 3, 0, 2 * Math.PI);
    b.pen.stroke();
    b.box(steel, 24, 22, 4, 2);
  },
  spring: (b) => {
    for (let y = 16; y < 29; y += 3) b.line('#b8c0c8', 1.8, [11, y], [21, y + 1.6], [11, y + 3]);
    b.box('#6a5040', 10, 28.4, 12, 1.8);
    b.ball('#d08838', 16, 10, 7, 6.6);
    b.box('#7a4818', 9, 9.5, 14, 1.6);
    b.oval('#c8f0ff', 18.5, 8.4, 2.6);
    b.oval('#183040', 19, 8.4, 1.2);
    b.line('#b8c0c8', 1.8, [9, 11], [4, 6]);
    b.line('#b8c0c8', 1.8, [23, 11], [28, 6]);
    b.line('#7a4818', 1.6, [16, 4], [16, 0.6], [19, 0.6]);
  },
  bombard: (b) => {
    person(b, { coat: '#5c4c44', legs: '#3c3430', trim: '#d0a030', x: 11 });
    b.shape('#c03428', [6, 9], [9, 5], [15, 6], [16, 9]);
    b.shape('#3c4450', [13, 19], [26, 10], [30, 15], [17, 25]);
    b.oval('#14181c', 28, 12.5, 3, 3.4);
    b.oval('#6a4c2c', 18, 26, 4.4);
    b.oval('#3c2818', 18, 26, 2.2);
    b.line('#f0d080', 1, [14, 19], [12, 15]);
    b.oval('#ff9020', 12, 14, 1.6);
  },
  copper: (b) => {
    b.block('#9a5c30', 8, 20, 6, 10);
    b.block('#9a5c30', 18, 20, 6, 10);
    b.ball('#c87c44', 16, 15, 9.5, 8);
    b.block('#b06c38', 2.5, 10, 5.5, 13);
    b.block('#b06c38', 24, 10, 5.5, 13);
    b.block('#d89058', 11, 2, 10.5, 7);
    b.box('#281408', 13, 4.4, 8.5, 2);
    b.box('#80f0ff', 14.4, 4.6, 1.8, 1.6);
    b.box('#80f0ff', 18.4, 4.6, 1.8, 1.6);
    b.oval('#f0d080', 16, 15, 3);
    b.line('#5a3414', 0.9, [16, 15], [16, 12.8]);
    b.line('#5a3414', 0.9, [16, 15], [17.6, 15.6]);
    b.box('#5aa088', 4, 12, 2, 4);
  },
  glass: (b) => {
    b.shape('#70c0d8', [16, 12], [6, 30], [26, 30]);
    b.shape('#b8ecf8', [15, 14], [9, 30], [14, 30]);
    b.shape('#e8fcff', [17, 14], [19, 30], [22, 30]);
    b.shape('#98d8e8', [12, 12], [20, 12], [19, 20], [13, 20]);
    b.ball('#c8f0f8', 16.5, 7.5, 4, 4.4);
    b.oval('#3c7088', 18, 7, 0.8);
    b.shape('#f0a8e0', [12, 5], [16, 0], [21, 5]);
    b.line('#98d8e8', 2, [19, 14], [26, 11]);
    b.shape('#ffffff', [27, 4], [29, 9], [32, 11], [29, 13], [27, 17], [25.5, 13], [23, 11], [25.5, 9]);
  },
  clock: (b) => {
    b.block('#8a6a50', 7, 8, 18, 18);
    b.shape('#b04830', [4, 9], [16, -3], [28, 9]);
    b.oval('#fff8e0', 16, 14, 6.4);
    b.line('#281c10', 1.6, [16, 14], [16, 9.4]);
    b.line('#281c10', 1.6, [16, 14], [19.6, 16]);
    b.oval('#b04830', 16, 14, 1);
    b.line('#d0a030', 1.4, [16, 20], [13, 26]);
    b.oval('#f0c840', 13, 26, 2.6);
    b.block('#5a4434', 7, 25, 5, 5);
    b.block('#5a4434', 20, 25, 5, 5);
    b.line(steel, 2.6, [25, 14], [30, 18], [30, 23]);
    b.ball('#f0c840', 30, 24, 3);
  },
  // ── Nobody's ──
  goose: (b) => {
    b.line('#f08c20', 1.8, [13, 25], [13, 29.5], [16, 29.5]);
    b.line('#f08c20', 1.8, [18, 25], [18, 29.5], [21, 29.5]);
    b.ball('#f4f4f0', 14, 20, 9.5, 6.4);
    b.shape('#d0d4d4', [4, 17], [16, 16], [12, 24]);
    b.line('#f4f4f0', 4, [21, 18], [23, 11], [22, 6]);
    b.ball('#ffffff', 23, 5.5, 3.6, 3);
    b.shape('#f08c20', [26, 3.6], [32, 5.6], [26, 8]);
    b.line('#a03c10', 0.8, [26, 5.9], [31, 5.9]);
    b.oval('#181008', 24, 4.8, 0.9);
    b.line('#181008', 1, [21.4, 2.6], [24.8, 3.6]);
  },
  brigand: (b) => {
    person(b, { coat: '#6a3c34', legs: '#3c4434', trim: '#c8a040' });
    b.shape('#244c34', [10, 9], [13, 3], [21, 5], [24, 9]);
    b.box('#c03428', 14, 11, 7, 3);
    b.line('#5a3c20', 3.4, [23, 22], [28, 8]);
    b.oval('#7a5028', 28, 7, 2.8, 3.4);
    b.ball('#d0b070', 8, 21, 3.4, 4);
  },
  boar: (b) => {
    for (const at of [6, 10, 18, 22]) b.block('#3c2c24', at, 23, 3, 7);
    b.ball('#5c4434', 14, 18, 12, 7.5);
    for (let x = 5; x < 22; x += 3) b.shape('#2c1c14', [x, 12.5], [x + 1, 7.5], [x + 3, 12]);
    b.ball('#6c5040', 25, 18, 6, 5.4);
    b.oval('#c88a78', 30.5, 19.4, 2, 2.6);
    b.shape('#fffaf0', [26, 22], [28, 16.5], [29, 22]);
    b.eye(25.4, 15.6, 1.1, '#c02010');
    b.shape('#3c2c24', [20, 13], [21, 8.5], [24, 13]);
  },
  drowned: (b) => {
    person(b, { coat: '#4c6c74', legs: '#3c4c50', skin: '#90c0a8', trim: '#8a7a50' });
    b.shape('#24404c', [9, 9], [12, 4], [21, 4], [25, 9]);
    b.line('#58a050', 1.8, [12, 13], [9, 20], [11, 25]);
    b.line('#58a050', 1.8, [19, 12], [22, 19]);
    b.line('#90c0a8', 2.4, [20, 15], [28, 14]);
    b.pen.strokeStyle = '#b8c0c8';
    b.pen.lineWidth = 1.5;
    b.pen.beginPath();
    b.pen.arc(28, 20, 3.4, 0, Math.PI);
    b.pen.stroke();
    b.line('#b8c0c8', 1.5, [28, 14], [28, 23]);
  },
  troll: (b) => {
    b.block('#5a7a68', 8, 20, 6, 10);
    b.block('#5a7a68', 18, 20, 6, 10);
    b.ball('#6c9080', 16, 16, 10, 8.6);
    b.box('#8a5a30', 8, 20, 16, 4);
    b.line('#6c9080', 5, [8, 13], [3, 20], [4, 26]);
    b.ball('#7ca490', 19, 7, 6, 5.4);
    b.ball('#94b8a4', 24.4, 8.6, 3, 2.2);
    b.eye(19.6, 5.4, 1.4);
    b.shape('#fff8e0', [18, 10], [19.5, 10], [18.6, 6.8]);
    b.line('#7a5028', 3.4, [24, 16], [29, 4]);
    b.ball('#8a6034', 29, 4, 3.4, 4.4);
  },
  glutton: (b) => {
    b.block('#a86850', 9, 25, 5, 5);
    b.block('#a86850', 18, 25, 5, 5);
    b.ball('#d89070', 16, 18, 12.5, 9.5);
    b.ball('#e0a080', 16, 7.5, 6.4, 5.6);
    b.shape('#5c1018', [9, 15], [23, 15], [20, 24], [12, 24]);
    for (const x of [10, 13, 16, 19]) b.shape('#fffaf0', [x, 15], [x + 2.6, 15], [x + 1.3, 18]);
    for (const x of [12.6, 15.4, 18]) b.shape('#fffaf0', [x, 24], [x + 2, 24], [x + 1, 21.4]);
    b.eye(14, 6.6, 1.5);
    b.eye(19, 6.6, 1.5);
    b.line(steel, 1.8, [29, 24], [29, 9]);
    for (const x of [27, 29, 31]) b.line(steel, 1, [x, 9], [x, 5]);
  },
  serpent: (b) => {
    b.line('#58606c', 10, [5, 25], [14, 26], [24, 25], [30, 18], [27, 10], [33, 6]);
    b.line('#808a98', 6.5, [5, 24], [14, 25], [23, 24], [28.6, 18], [26, 10], [33, 5.4]);
    for (const [x, y] of [
      [8, 22],
      [14, 22.6],
      [20, 22],
      [26, 18],
      [24, 12],
    ] as const)
      b.shape('#b0bac8', [x, y], [x + 2.4, y - 2.6], [x + 4, y + 0.6]);
    b.ball('#98a4b4', 37, 6, 6.4, 4.4);
    b.eye(38, 4.4, 1.3, '#e06010');
    b.line('#e03828', 1.1, [43, 7], [47, 6], [48, 4.4]);
    b.shape('#f0a820', [43, 9], [48, 13], [41, 12]);
  },
  giant: (b) => {
    b.block('#5c4c3c', 7, 21, 7, 9);
    b.block('#5c4c3c', 18, 21, 7, 9);
    b.ball('#8ca0b0', 16, 16, 11.5, 8.6);
    b.shape('#c8b088', [5, 12], [27, 12], [24, 22], [8, 22]);
    b.ball('#e0b890', 16, 5.4, 6.4, 6);
    b.shape('#8a5830', [10, 6], [22, 6], [20, 13], [16, 15], [12, 13]);
    b.line('#40281c', 1.1, [13, 4.4], [15, 4.6]);
    b.line('#40281c', 1.1, [18, 4.6], [20, 4.4]);
    b.shape('#4c6cb0', [9, 3], [16, -3], [23, 3]);
    b.ball('#f4f0e0', 25, -1, 2.4);
    b.line('#e0b890', 4.4, [26, 14], [30, 20]);
    b.ball('#8a8c90', 29.5, 24, 4.4);
  },
};

const kept = new Pictures(400);
const headRoom = 8;

/**
 * A creature in whole pixels with a dark line around it. `scale` 1 fits a map tile; the picture has room above the head
 * for horns and crowns.
 */
export function creaturePicture(id: string, scale = 1, isMirrored = false): HTMLCanvasElement {
  return kept.get(`${id} ${scale} ${isMirrored}`, () => {
    const width = UNITS[id]?.wide ? 48 : 32;
    const picture = paint((width + 2) * scale, (32 + headRoom) * scale, (pen) => {
      pen.scale(scale, scale);
      if (isMirrored) {
        pen.translate(width + 2, 0);
        pen.scale(-1, 1);
      }
      pen.translate(1, headRoom);
      painters[id]?.(new Brush(pen));
    });
    return crisp(picture, { outline: '#1c120c' });
  });
}

/** Draws a creature whose feet stand at a point. */
export function drawCreature(
  pen: CanvasRenderingContext2D,
  id: string,
  x: number,
  y: number,
  scale = 1,
  isMirrored = false,
): void {
  const picture = creaturePicture(id, scale, isMirrored);
  pen.drawImage(picture, Math.round(x - picture.width / 2), Math.round(y - picture.height + 2 * scale));
}

export const hasPicture = (id: string): boolean => id in painters;
