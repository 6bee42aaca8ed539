/*
 * Paints a control room with monitors, a map and a console, and keeps its screens alive while the
 * scene runs. `paintWar` draws the fixed backdrop and `console` draws the desk as a separate
 * stand. `move` then adds the changing parts to a frame, taking the time and the camera position.
 * It repeats the positions of the screens and the map, so a change to either in `paintWar` has to
 * be made there too.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { grad, hash, line, rectFill, vgrad } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, tiles, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import { steelDoor } from './house.ts';

const warPlan = {
  w: 320,
  floor: [[6, 140, 314, 140, 318, 196, 2, 196]],
  blocks: [[100, 136, 224, 136, 224, 166, 100, 166]],
  depth: [138, 0.95, 196, 1.1],
} satisfies Plan;

/**
 * The rectangles follow the painted objects. The button's lies wholly inside the console's, so a
 * point on the button falls within both.
 */
export const warroom = {
  exit: at(12, 48, 46, 86, 40, 148),
  monitors: at(78, 14, 168, 34, 90, 148),
  map: at(78, 54, 168, 44, 90, 148),
  console: at(102, 108, 120, 56, 162, 176),
  redPhone: at(230, 104, 24, 16, 240, 152),
  periscope: at(268, 8, 28, 110, 276, 148),
  button: at(152, 112, 20, 12, 162, 176),
  extinguisher: at(64, 86, 10, 26, 74, 148),
} as const;

/**
 * Outlines are relative to the map's own corner and get shifted by 82 and 52 when drawn. They
 * reach at most x 140 and y 44, which keeps them inside the sea.
 */
const lands = [
  'M6 10 Q16 4 30 8 Q36 14 28 20 L24 26 Q14 24 8 18 Z',
  'M26 28 Q34 26 36 32 L30 42 Q26 38 26 28 Z',
  'M66 10 Q90 2 130 8 Q140 14 126 20 L104 24 Q84 18 68 18 Z',
  'M70 22 Q82 20 86 28 L78 40 Q70 34 70 22 Z',
  'M124 30 Q136 26 140 34 Q132 40 124 36 Z',
  'M40 43 Q80 40 130 43 L130 44 L40 44 Z',
];

function paintWar(buf: Buf): void {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 320, 136), C.navy, 0, 136, 0.2, 0.42);
  for (let x = 0; x < 320; x += 32) {
    line(buf, x, 0, x, 135, C.navy[0]);
    for (const y of [6, 66, 126]) pen.dot(x + 3, y, 1, 1, C.navy[3]);
  }
  tiles(buf, 136, C.night[0], C.navy[1]);
  steelDoor(buf, pen, 12, 48, 46, 87);
  pen.part(pen.rect(74, 10, 176, 92), C.grey, { b: 1 });
  // Screens stand 42 pixels apart, each with glass 34 by 24 inside its frame. `move` relies on the
  // same spacing and on the glass starting at x 82, y 17.
  for (let screen = 0; screen < 4; screen++) {
    pen.part(pen.rect(80 + screen * 42, 15, 38, 32), C.grey, { b: 0 });
    vgrad(buf, pen.rect(82 + screen * 42, 17, 34, 24), [C.sky[1], C.sky[2], C.sky[3]], 17, 41, 0, 1);
    rectFill(buf, 82 + screen * 42, 36, 34, 5, C.green[1]);
  }
  const sea = pen.part(pen.rect(80, 52, 164, 46), C.teal, { b: 0, sh: 0 });
  // Every twelfth column and every ninth row gets the higher value, which draws the map's grid.
  // The lands come afterwards and cover it.
  grad(buf, sea, [C.night[0], C.teal[0], C.teal[1]], (x, y) => (x % 12 === 0 || y % 9 === 0 ? 0.9 : 0.4));
  for (const land of lands)
    pen.moved(82, 52).part(pen.moved(82, 52).path(land), C.teal, { b: 2, sh: 0, hi: 0, ol: C.teal[3] });
  pen.part(pen.rect(276, 0, 12, 96), C.grey, { b: 3 });
  pen.part(pen.rect(268, 92, 28, 18), C.grey, { b: 2 });
  for (const side of [-1, 1]) pen.part(pen.cap(282 + side * 13, 102, 282 + side * 22, 108, 2.4), C.grey, { b: 1 });
  pen.part(pen.ell(282, 101, 6, 5), C.night, { b: 0 });
  pen.part(pen.rect(65, 88, 8, 22), C.red, { b: 2 });
  pen.dot(67, 84, 4, 4, C.grey[2]);
  pen.part(pen.rect(226, 119, 32, 17), C.grey, { b: 1 });
  pen.part(pen.path('M232 119 L235 112 L249 112 L252 119 Z'), C.red, { b: 2 });
  pen.part(pen.path('M229 111 Q231 106 237 108 L247 108 Q253 106 255 111 L250 113 L234 113 Z'), C.red, { b: 3, sh: 0 });
  // Light and vignette belong at the end, since whatever is painted later would miss them.
  pool(buf, 162, 76, 120, 60, 0.8);
  pool(buf, 162, 182, 120, 20, 1);
  vignette(buf, 0.9);
}

/** Four keys, one button, and a lid that somebody has taken off to see what is below. */
function console(): Buf {
  const buf = new Buf(128, 62);
  // The same 98 and 106 appear as the stand's position in `warSet`. With both in step, the console
  // can be drawn in room coordinates.
  const pen = new Pen(buf, -98, -106);
  pen.part(pen.poly([104, 126, 220, 126, 214, 166, 110, 166]), C.grey, { b: 1 });
  pen.part(pen.poly([110, 112, 214, 112, 222, 128, 102, 128]), C.grey, { b: 3 });
  for (let key = 0; key < 4; key++) {
    const x = 114 + key * 10;
    pen.part(pen.rect(x, 116, 7, 6), [C.green, C.sky, C.gold, C.red][key]!, { b: 2, sh: 0 });
  }
  pen.part(pen.ell(164, 119, 9, 4.4), C.grey, { b: 1 });
  // The red cap sits 2.4 pixels higher than its grey base, which leaves a rim below and makes the
  // button look raised.
  pen.part(pen.ell(164, 116.6, 7, 3.8), C.red, { b: 3 });
  // The font ignores the pen's offset, so it is subtracted here and the text starts at 84 and 6 in
  // the buffer.
  font.draw(buf, 'НЕ', 182 - 98, 112 - 106, C.red[2]!);
  // The colours come from fixed `hash` arguments, so the row of lights looks the same at each
  // painting.
  for (let light = 0; light < 7; light++)
    pen.dot(180 + light * 4, 122, 2, 2, hash(light, 3, 2) > 0.5 ? C.green[4] : C.red[3]);
  for (const x of [118, 146, 174]) pen.part(pen.rect(x, 136, 22, 22), C.grey, { ...flat(0), ol: C.grey[2] });
  return buf;
}

export const warSet = placeSet<object, typeof warPlan>(warPlan, {
  paint: paintWar,
  stands: [{ id: 'console', x: 98, y: 106, depth: 166, paint: console }],
  move(frame, time, camX) {
    // The pen takes care of the camera shift for all that is drawn through it. The `rectFill`
    // below writes to the frame directly and has to subtract `camX` itself.
    const pen = new Pen(frame, -camX, 0);
    // Four silos, each with something white and pointed that breathes.
    for (let screen = 0; screen < 4; screen++) {
      // This is the middle of the glass, which for the first screen runs from 82 to 116.
      const x = 99 + screen * 42;
      pen.part(pen.poly([x - 3, 38, x - 2, 22, x, 19, x + 2, 22, x + 3, 38]), C.grey, { b: 5, sh: 0, ol: 0 });
      for (let puff = 0; puff < 3; puff++) {
        // The puffs run a third of a cycle apart, and `t` falls back to 0 on reaching 1. Only the
        // first screen shows them: each rises 8 pixels, drifts 3 to the left and turns darker
        // halfway.
        const t = (time * 0.7 + puff / 3 + screen * 0.2) % 1;
        if (screen === 0) pen.dot(x - 6 + puff * 5 - t * 3, 37 - t * 8, 3, 2, C.grey[t < 0.5 ? 4 : 3]);
      }
      // The remainder keeps the scan line within the 24 rows of glass. At time 2 the second screen
      // gives 35, which wraps to 11 and puts the line at y 28.
      rectFill(frame, 82 + screen * 42 - camX, 17 + (Math.floor(time * 14 + screen * 7) % 24), 34, 1, C.sky[4]);
    }
    const blink = Math.floor(time * 3) % 2;
    // Only the first mark blinks, widening from 1.6 to 2.6 and brightening. The other three keep
    // their size and shade.
    for (const [at, [x, y]] of (
      [
        [98, 66],
        [120, 95],
        [170, 62],
        [186, 58],
      ] as const
    ).entries())
      pen.part(pen.ell(x, y, 1.6 + blink * (at ? 0 : 1), 1.6), C.red, flat(at === 0 && blink ? 4 : 3));
  },
});
