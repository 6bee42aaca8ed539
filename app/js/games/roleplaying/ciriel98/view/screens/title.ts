/*
 * Paints a title picture once from fixed numbers and runs a menu in front of it. The entries come
 * from the caller; this code keeps just which one is lit, in `sel`, and calls the entry's `fn`
 * when it is taken. Keys change `sel` directly, while the pointer works through `hits`, which
 * every `draw` empties and fills again so that the rows seen and the rows that answer are the
 * same. What moves, the flicker of the lamp, is laid over the picture in `draw`, because it
 * depends on the time.
 */
import { mulberry32 } from '#lib/random.ts';

import { fill, painted, viewOf } from '../art/boards.ts';
import { blob, box, fade, glow, line, oval, type Pen, shape } from '../art/paint.ts';
import { hills, tufts } from '../art/scenery.ts';
import type { Audio } from '../audio.ts';
import { centred, draw } from '../font.ts';
import { Input } from '../input.ts';
import { DIM, INK, large, row, SHADOW } from '../kit.ts';
import { type Gfx, Menu } from './menu.ts';

export interface Entry {
  /**
   * Left out, `isEnabled` counts as true: the checks compare with `false` or give it a default.
   */
  name: string;
  isEnabled?: boolean;
  fn: () => void;
}
interface Host {
  readonly device?: string;
  readonly vn: { sound: Audio };
}

const sunset = ['#1c1840', '#4a2c64', '#94406a', '#e0704c', '#f8b868'];

/**
 * `x` and `y` mark the heel on the ground and `size` scales nearly all the rest: at size 44 the
 * shaft rises about 57 pixels and the toe reaches about 48 to the right.
 */
function boot(pen: Pen, x: number, y: number, size: number): void {
  blob(
    pen,
    [
      [x - size * 0.05, y - size * 1.3],
      [x + size * 0.5, y - size * 1.3],
      [x + size * 0.48, y - size * 0.36],
      [x + size, y - size * 0.26],
      [x + size * 1.08, y - 2],
      [x - size * 0.03, y - 2],
    ],
    '#6c4430',
    '#1c1010',
    3,
  );
  box(pen, x - size * 0.04, y - 5, size * 1.1, 7, '#d8b078');
  line(
    pen,
    [
      [x + size * 0.06, y - size * 1.2],
      [x + size * 0.42, y - size * 1.2],
    ],
    '#94603f',
    5,
  );
  line(
    pen,
    [
      [x + size * 0.1, y - size * 1.05],
      [x + size * 0.08, y - size * 0.3],
    ],
    '#94603f',
    4,
  );
  for (const at of [0.42, 0.6, 0.78])
    line(
      pen,
      [
        [x + size * 0.36, y - size * at],
        [x + size * 0.54, y - size * (at - 0.05)],
      ],
      '#e8d0a0',
      2.5,
    );
}

/** Boots before a gate, in the light of a lamp that burns for the sixth autumn. */
function paintTitle(pen: Pen): void {
  // The fixed seed gives the same picture each time. Two rows of hills and the tufts draw from `r`
  // in turn, so another call in between would change what follows; the far fields have a generator
  // of their own for that reason.
  const r = mulberry32(98);
  box(pen, 0, 0, 640, 340, fade(pen, [0, 0], [0, 340], sunset));
  box(pen, 0, 340, 640, 140, fade(pen, [0, 340], [0, 480], ['#2a1a18', '#140c0c']));
  pen.fillStyle = '#ffe2a0';
  pen.beginPath();
  // From pi round to 0 is the upper half: the sun sits on the horizon at 340.
  pen.arc(464, 340, 28, Math.PI, 0);
  pen.fill();
  hills(pen, 318, 40, '#3c2444', r);
  hills(pen, 344, 22, '#2c1c34', r);
  hills(pen, 342, 6, '#281c30', mulberry32(6)); // Far fields, or the valley would end in a ruled line.
  box(pen, 0, 356, 640, 124, fade(pen, [0, 356], [0, 480], ['#2c2430', '#120e14']));
  shape(
    pen,
    [
      [330, 480],
      [560, 480],
      [496, 356],
      [452, 356],
    ],
    '#54403c',
  );
  for (let x = 336; x < 640; x += 22) {
    // Leaves the gateway open: the pales at 424 to 512 fall out, four stay on the left and five on
    // the right.
    if (x > 420 && x < 520) continue;
    box(pen, x, 300, 11, 76, '#241a24');
    shape(
      pen,
      [
        [x, 300],
        [x + 5, 291],
        [x + 11, 300],
      ],
      '#241a24',
    );
  }
  box(pen, 330, 322, 92, 7, '#241a24');
  box(pen, 520, 322, 120, 7, '#241a24');
  box(pen, 416, 262, 14, 118, '#2c1e24');
  box(pen, 516, 262, 14, 118, '#2c1e24');
  tufts(pen, 110, 374, ['#3c3434', '#54443c', '#2c2830'], r);
  box(pen, 510, 240, 26, 24, '#ffd88a');
  box(pen, 516, 244, 10, 16, '#fff6d8');
  shape(
    pen,
    [
      [504, 240],
      [542, 240],
      [530, 230],
      [516, 230],
    ],
    '#241a1c',
  );
  // Laid before the boots, so that they stand in front of the light.
  glow(pen, 523, 252, 240, '#ffb050', 0.75);
  oval(pen, 470, 444, 94, 13, 'rgba(0,0,0,0.45)');
  boot(pen, 416, 442, 44);
  boot(pen, 474, 448, 46);
}

export class TitleScreen extends Menu<Host> {
  readonly music = 'ossaret';
  readonly entries: readonly Entry[];

  constructor(ui: Host, entries: readonly Entry[]) {
    super(ui);
    this.entries = entries;
    // Starts on the first entry that can be chosen. At least one must be, here and for the loop in
    // `key`.
    this.sel = entries.findIndex(({ isEnabled }) => isEnabled !== false);
  }

  key(code: string): boolean {
    const by = Number(code === 'ArrowDown' || code === 'KeyS') - Number(code === 'ArrowUp' || code === 'KeyW');
    if (by) {
      // Steps at least once, then on past disabled entries.
      do this.move(by, this.entries.length);
      while (this.entries[this.sel]!.isEnabled === false);
    } else if (code === 'Enter' || code === 'Space') {
      this.sound.click();
      this.entries[this.sel]!.fn();
    }
    // True for every code, even one that did nothing.
    return true;
  }

  draw({ g }: Gfx): void {
    this.hits = [];
    const view = viewOf(g.canvas, 1); // The boots stand at the lower edge.
    fill(g, painted('title', { paint: paintTitle }, view), view, (pen) => {
      // Stays between 0.01 and 0.09, so the opacity is never negative; two sines of different
      // speed keep the beat uneven.
      const flicker = 0.05 + 0.04 * Math.sin(this.t * 9) * Math.sin(this.t * 3.7);
      pen.fillStyle = `rgba(255,190,100,${flicker})`;
      pen.beginPath();
      // An angle of 7 is more than a full turn, so the circle closes.
      pen.arc(523, 252, 70, 0, 7);
      pen.fill();
    });
    large(g, 'bold', 'CIRIEL 98', 190, 52, 4, '#f8e0a8');
    centred(g, 'text', 'Сапоги надо вернуть к четвергу', 190, 128, '#f0c8a8', SHADOW);
    for (const [at, { name, isEnabled = true, fn }] of this.entries.entries()) {
      const y = 176 + at * 25;
      row(g, name, 62, y, 256, { isLit: at === this.sel, isEnabled, indent: 18 });
      // As high as the step between rows, so no gap lies between two of them.
      this.hits.push({
        x: 62,
        y,
        w: 256,
        h: 25,
        fn: () => {
          // Disabled rows take the click too, but do nothing with it.
          if (!isEnabled) return;
          this.sel = at;
          fn();
        },
        hover: () => {
          if (isEnabled) this.sel = at;
        },
      });
    }
    draw(g, 'text', Input.told('F1: как играть', this.ui.device), 62, 452, DIM, SHADOW);
    draw(g, 'text', '© 1998 «Тихая вода»', 486, 452, INK, SHADOW);
  }
}
