/*
 * Paints the places of the journey, on a picture 640 wide: the carriage, the station and the
 * bathhouse. An entry of `TRAVEL` names its place and its times of day, and its `paint` works from
 * back to front: walls, what hangs or stands against them, floor, and what stands on it. The shade
 * follows, and after it the light of lamp or fire, so that the light lies over the shade. Larger
 * pieces have functions of their own, which rely on the order in which `paint` calls them.
 */
import type { Background } from './backgrounds.ts';
import { blob, box, fade, glow, line, many, oval, type Pen, shape } from './paint.ts';
import {
  boards,
  type Chance,
  flames,
  hills,
  lantern,
  mist,
  planks,
  shade,
  sky,
  stones,
  type Time,
  windowPane,
} from './scenery.ts';

/** Where the windows of the carriage are; what passes outside is drawn there, too. */
export const CARRIAGE_WINDOWS: readonly (readonly [x: number, y: number, w: number, h: number])[] = [
  [62, 104, 130, 116],
  [255, 104, 130, 116],
  [448, 104, 130, 116],
];

function seat(pen: Pen, x: number, isLeft: boolean): void {
  // The seat is 170 wide and the back 22, so 148 puts the back flush with the right end. The two
  // seats therefore face each other.
  const back = isLeft ? x : x + 148;
  box(pen, back, 236, 22, 150, '#5c3c2c');
  box(pen, x, 338, 170, 20, '#7a5038');
  box(pen, x, 338, 170, 5, '#a87850');
  for (const leg of [x + 10, x + 148]) box(pen, leg, 358, 10, 54, '#3c2820');
  // Slats of 16 on a back of 22 leave 3 on either side; the lowest, at 316, ends above the seat at
  // 338.
  many(4, (at) => box(pen, back + 3, 244 + at * 24, 16, 3, '#94684a'));
}

function landscape(pen: Pen, [x, y, w, h]: (typeof CARRIAGE_WINDOWS)[number], time: Time, r: Chance): void {
  pen.save();
  pen.beginPath();
  pen.rect(x, y, w, h);
  // Keeps sky and hills inside the glass. The `restore` at the end is needed, or the rest of the
  // carriage would be cut to this window.
  pen.clip();
  sky(pen, time, 230, r);
  // The farther hills go first, and the nearer, darker ones cover their feet.
  hills(pen, 186, 24, time === 'night' ? '#1c2848' : '#6c4868', r);
  hills(pen, 206, 12, time === 'night' ? '#121c34' : '#4c3c4c', r);
  pen.restore();
}

function bench(pen: Pen): void {
  box(pen, 70, 318, 500, 12, '#8a7c4c');
  box(pen, 70, 352, 500, 16, '#98895a');
  box(pen, 70, 352, 500, 4, '#bcae78');
  for (const x of [92, 312, 532]) {
    box(pen, x, 318, 12, 96, '#4c4434');
    box(pen, x - 8, 410, 28, 6, '#3a3428');
  }
  // It waits for its paint.
  many(9, (at) => oval(pen, 110 + at * 54, 323 + (at % 3) * 16, 13, 4, '#6c6248'));
}

function clock(pen: Pen, x: number, y: number): void {
  oval(pen, x, y, 35, 35, '#2c2420');
  oval(pen, x, y, 30, 30, '#f0e8d0');
  // Twelve dots, 30 degrees apart, on a ring of 24 inside the face of 30.
  many(12, (at) => {
    const angle = (at * Math.PI) / 6;
    oval(pen, x + Math.cos(angle) * 24, y + Math.sin(angle) * 24, 1.8, 1.8, '#3a2c24');
  });
  // The hands are fixed and do not follow the time of day. The short, thick one points to 4 and
  // the long one just before 12, so it is about four o'clock.
  line(
    pen,
    [
      [x, y],
      [x + 13, y + 8],
    ],
    '#2c2420',
    4,
  );
  line(
    pen,
    [
      [x, y],
      [x - 4, y - 22],
    ],
    '#2c2420',
    2.5,
  );
}

/** The buffet is closed, as it was foretold. */
function buffet(pen: Pen): void {
  box(pen, 414, 96, 176, 196, '#5a4030');
  box(pen, 426, 136, 152, 112, '#8c9094');
  // The slats of the shutter, 12.5 apart; the last one ends at 239, inside the shutter, which
  // reaches 248.
  many(9, (at) => box(pen, 426, 136 + at * 12.5, 152, 3, '#5c6064'));
  box(pen, 408, 250, 188, 14, '#a87c54');
  oval(pen, 502, 114, 15, 7, '#f0e0c0');
  box(pen, 490, 106, 24, 9, '#f0e0c0');
  line(
    pen,
    [
      [515, 108],
      [524, 110],
      [515, 116],
    ],
    '#f0e0c0',
    3,
  );
  // The note comes after the slats, so it hangs on the shutter. Its lines get shorter, 48, 39 and
  // 30, like writing.
  box(pen, 470, 178, 64, 24, '#f4ecd8');
  many(3, (at) => box(pen, 478, 183 + at * 6, 48 - at * 9, 2, '#8a3c30'));
}

export const TRAVEL: Readonly<Record<string, Background>> = {
  carriage: {
    place: 'Вагон',
    times: ['evening', 'night'],
    paint(pen, time, r) {
      planks(pen, 0, 300, ['#7c6a48', '#74623f', '#847250'], r, 32);
      box(pen, 0, 0, 640, 30, '#4c3c2c');
      box(pen, 0, 292, 640, 12, '#4c3c2c');
      // The order inside matters: the frame is a full box, 9 larger all round, so the view has to
      // come after it, and the curtain after the view.
      for (const window of CARRIAGE_WINDOWS) {
        const [x, y, w, h] = window;
        box(pen, x - 9, y - 9, w + 18, h + 18, '#4a3424');
        landscape(pen, window, time, r);
        shape(
          pen,
          [
            [x, y],
            [x + 40, y],
            [x + 14, y + h],
            [x, y + h],
          ],
          '#8c4438',
        );
        box(pen, x - 12, y + h + 8, w + 24, 8, '#9c7850');
      }
      // The rack, and what people take along.
      box(pen, 30, 70, 580, 5, '#b09060');
      // Hooks under the rack, from 34 to 607, which keeps them within its 30 to 610.
      many(20, (at) => box(pen, 34 + at * 30, 75, 3, 9, '#8c6c44'));
      blob(
        pen,
        [
          [74, 70],
          [80, 42],
          [134, 40],
          [142, 70],
        ],
        '#8a5a3c',
        '#3c2418',
      );
      // What lies on the rack ends at 70, where the bar begins, here as 44 + 26.
      box(pen, 206, 44, 74, 26, '#5c7280');
      box(pen, 238, 38, 12, 7, '#2c3438');
      blob(
        pen,
        [
          [356, 70],
          [362, 36],
          [398, 30],
          [420, 70],
        ],
        '#c8b888',
        '#6c5c3c',
      );
      box(pen, 474, 50, 96, 20, '#a03c34');
      boards(pen, 304, ['#6c543c', '#3c2c20', '#8a6c4c', '#2c2018'], r);
      // After the floor, or the boards would cover the legs, which go down to 412.
      seat(pen, 20, true);
      seat(pen, 450, false);
      shade(pen, time, 0.5);
      lantern(pen, 320, 54, '#ffd890', 0.9);
    },
  },
  station: {
    place: 'Третья пересадка',
    times: ['evening', 'night'],
    paint(pen, time, r) {
      box(pen, 0, 0, 640, 300, fade(pen, [0, 0], [0, 300], ['#b8b09c', '#d4c8ac']));
      stones(pen, [0, 228, 640, 76], ['#4c6058', '#5c746a', '#688074', '#54685f'], r, 34);
      box(pen, 0, 222, 640, 7, '#3c4c44');
      // Pillars at 12, 212, 412 and 612. The buffet begins at 414 and is painted later, so it
      // hides most of the third.
      many(4, (at) => box(pen, 12 + at * 200, 0, 18, 224, '#a89c84'));
      windowPane(pen, 60, 66, 118, 130, time);
      clock(pen, 302, 92);
      buffet(pen);
      // The loudspeaker, who reads to whoever does not sleep.
      shape(
        pen,
        [
          [226, 150],
          [262, 136],
          [262, 180],
          [226, 166],
        ],
        '#6c6c70',
      );
      oval(pen, 263, 158, 6, 22, '#3c3c40');
      // Sound as bars before the funnel, 60, 46 and 32 long, and then from the start again.
      many(5, (at) => box(pen, 284, 146 + at * 10, 60 - (at % 3) * 14, 4, '#7c7060'));
      boards(pen, 304, ['#9c9078', '#5c5444', '#b4a88c', '#4c4436'], r);
      bench(pen);
      // A broom that has leant there for years.
      line(
        pen,
        [
          [34, 250],
          [50, 402],
        ],
        '#a87c4c',
        5,
      );
      blob(
        pen,
        [
          [42, 396],
          [60, 394],
          [72, 436],
          [36, 440],
        ],
        '#c8a860',
        '#6c5428',
      );
      // Darkens wall, bench and broom alike, which is why it waits until they are all there.
      shade(pen, time, 0.8);
      lantern(pen, 372, 40, '#ffd078', 1);
    },
  },
  steam: {
    place: 'Баня',
    times: ['evening'],
    paint(pen, _time, r) {
      // Logs, one on the other.
      many(8, (at) => {
        const y = at * 42;
        box(pen, 0, y, 640, 42, fade(pen, [0, y], [0, y + 42], ['#c89868', '#a87848', '#7c5434']));
        many(5, () => box(pen, r() * 600, y + 8 + r() * 24, 20 + r() * 60, 1, '#8a6040'));
      });
      windowPane(pen, 292, 64, 58, 46, 'evening');
      // Three shelves, the upper one for the brave.
      many(3, (at) => {
        box(pen, 0, 190 + at * 62, 190 + at * 34, 16, '#d0a474');
        box(pen, 0, 206 + at * 62, 190 + at * 34, 46, '#8a6040');
      });
      box(pen, 448, 150, 150, 190, '#6c5c58');
      stones(pen, [448, 150, 150, 190], ['#4c4240', '#7a6a64', '#6a5a56', '#887670'], r, 30);
      box(pen, 484, 262, 78, 52, '#1c1010');
      // The flames start from 314, the lower edge of the opening at 262 + 52, and have to come
      // after its dark box.
      flames(pen, 6, [490, 314, 11, 38], r);
      many(9, (at) => oval(pen, 462 + at * 15, 146 - (at % 2) * 9, 13, 10, ['#8a8480', '#6c6662', '#a09894'][at % 3]!));
      // Birch twigs with their leaves.
      many(14, (at) => {
        const x = 388 + (at % 7) * 7;
        line(
          pen,
          [
            [408, 96],
            [x, 150 + (at % 4) * 9],
          ],
          '#6c5c34',
          2,
        );
        oval(pen, x, 146 + (at % 5) * 9, 7, 10, at % 2 ? '#6c8a48' : '#54743c', 0.4);
      });
      boards(pen, 336, ['#a07850', '#5c3e28', '#bc9468', '#4c3220'], r);
      blob(
        pen,
        [
          [300, 356],
          [400, 352],
          [392, 420],
          [310, 424],
        ],
        '#8c6040',
        '#4c3020',
        3,
      );
      // The water goes over the upper edge of the tub, so that one looks into it.
      oval(pen, 350, 356, 50, 12, '#a8c4c8');
      // The lower hoop is narrower, 88 against 94, because the tub tapers.
      many(2, (at) => box(pen, 303 + at * 2, 374 + at * 30, 94 - at * 6, 5, '#5c5c60'));
      // The bathhouse is only shown in the evening, so the time is written out here, as it is for
      // the window, and the argument is not used.
      shade(pen, 'evening', 0.4);
      // The glow of the fire is laid over the shade, and the steam over both, so that it catches
      // the light.
      glow(pen, 524, 290, 230, '#ff9a48', 0.6);
      many(5, (at) => mist(pen, 30 + at * 76, 130, '#f4ecdc', 0.2));
    },
  },
};
