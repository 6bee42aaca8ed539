/*
 * Draws a talent show's stage and keeps the table of where its things are. The backdrop, floor,
 * pit, piano and levers form one fixed picture; microphone, music stand and jury are separate
 * pictures with depths, so they can be sorted among whoever walks there. The look decides two
 * things: whether the sheet lies on the stand, and whether the trapdoor is open, which changes the
 * lid and also takes the microphone away. The bulbs round the star are set in each frame and use
 * the same centre and stretch as the painted star, so the two have to change together.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, light, line, rectFill, vgrad } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, shadowUnder, thing, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import { spotlights } from './parts.ts';

export interface IdolLook {
  /**
   * Left out, it counts as true and the sheet lies on the stand; `open` left out counts as closed.
   */
  lyrics?: boolean;
  /** The trapdoor under the microphone. */
  open?: boolean;
}

/** A stage with a star, a microphone, and something below the microphone. */
export const idolPlan = {
  w: 320,
  floor: [[10, 142, 310, 142, 316, 195, 4, 195]],
  blocks: [[244, 140, 312, 140, 312, 160, 244, 160]],
  depth: [138, 0.95, 195, 1.1],
} satisfies Plan;
export const idol = {
  /** One climbs out of the pit here, wet. */
  hatch: at(8, 156, 36, 24, 44, 180, 'w'),
  door: at(16, 62, 32, 76, 34, 146),
  stand: at(60, 100, 26, 44, 90, 148, 'w'),
  star: at(96, 26, 84, 62, 136, 152),
  microphone: at(130, 104, 14, 50, 136, 166, 's'),
  trapdoor: at(112, 154, 50, 16, 136, 176, 'n'),
  piano: at(176, 96, 54, 44, 204, 150),
  jury: at(246, 104, 68, 54, 238, 164, 'e'),
  levers: at(286, 56, 22, 40, 240, 150, 'e'),
};

function paint(buf: Buf, { open }: IdolLook): void {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 320, 140), [C.night[0], C.purple[0], C.purple[1], C.purple[2]], 0, 140, 0.1, 1);
  // Folds of the curtain: the sine passes 0.7 for about 8 columns out of every 31.
  for (let x = 0; x < 320; x++) if (Math.sin(x / 5) > 0.7) line(buf, x, 16, x, 139, C.purple[0]);
  spotlights(buf, pen, 320, 64, 14);
  // The second number moves the foot of the beam sideways from its lamp: the one at 224 lands
  // round 174, the one at 32 round 92, so all four lean towards the middle.
  for (const [x, aim] of [
    [32, 60],
    [96, 26],
    [224, -50],
    [288, -70],
  ] as const)
    light(buf, pen.poly([x - 4, 23, x + 4, 23, x + aim + 24, 139, x + aim - 24, 139]), 1);
  // The star, in three rows of bulbs.
  const spike = (r: number) =>
    Array.from({ length: 10 }, (_, at2) => {
      // Ten corners, beginning at the top and going round clockwise; the odd ones are drawn in to
      // 0.45 of the radius, which makes five points. The 1.25 in the next line stretches the star
      // sideways.
      const [angle, far] = [(at2 / 10) * Math.PI * 2 - Math.PI / 2, at2 % 2 ? r * 0.45 : r];
      return [138 + Math.cos(angle) * far * 1.25, 62 + Math.sin(angle) * far];
    }).flat();
  // The larger star in gold lies under the smaller in red, and what is left of it is the rim on
  // which the bulbs run.
  thing(pen, pen.poly(spike(38)), C.gold, { b: 2 });
  thing(pen, pen.poly(spike(30)), C.red, { b: 2, sh: 0 });
  bigText(buf, 'ГОЛОС', 138, 54, 1, C.yellow[4], C.white, 1);

  const [dx, dy, dw, dh] = idol.door.rect;
  thing(pen, pen.rect(dx - 3, dy - 3, dw + 6, dh + 3), C.grey, { b: 2, sh: 0 });
  thing(pen, pen.rect(dx, dy, dw, dh), C.purple, { b: 3 });
  thing(pen, pen.ell(dx + dw - 4, dy + 38, 1.6, 1.6), C.gold, { b: 3 });

  // Black glass with gold strips towards us.
  for (let y = 140; y < 200; y++)
    for (let x = 0; x < 320; x++) {
      // Lines of equal `ray` meet at (138, 96), so the strips spread towards the viewer: one unit
      // is 8.8 pixels wide at y = 140 and 20.6 at y = 199. The floor starts at 140, so the divisor
      // is at least 44 and never zero. The 100 keeps the value positive, about 84 at the far left
      // corner, because a remainder of a negative number would be negative and turn all of that
      // side gold.
      const ray = ((x - 138) / (y - 96)) * 5 + 100;
      buf.set(x, y, ray % 1 < 0.07 ? C.gold[1] : C.night[hash(x >> 2, y, 3) < 0.1 ? 1 : Math.floor(ray) % 2 ? 0 : 1]!);
    }
  rectFill(buf, 0, 139, 320, 2, C.gold[3]);
  for (let x = 4; x < 320; x += 8) pen.dot(x, 139, 2, 2, C.lamp);

  // Open or shut, the hole has this one shape, smaller than the striped ring, which is painted
  // first and shows round it.
  const lid = pen.ell(136, 162, 25, 6.4);
  thing(pen, pen.ell(136, 162, 27, 7.6), C.yellow, { b: 2, sh: 0 }).each(
    (x, y) => Math.floor((x + y * 2) / 6) % 2 && buf.set(x, y, C.black),
  );
  if (open) {
    thing(pen, lid, C.slime, { b: 1, sh: 0, hi: 0, ol: C.black });
    // Goes over the flat slime just painted in the same mask, so the pit is black at its far edge
    // and glows at the near one.
    vgrad(buf, lid, [C.black, C.slime[0], C.slime[2], C.slime[4]], 155, 169, 0, 1);
    pen.part(pen.poly([146, 164, 151, 156, 153, 165]), C.grey, { b: 2, sh: 0 }); // A fin. It waves.
  } else {
    thing(pen, lid, C.grey, { b: 1, sh: 0 });
    line(buf, 112, 162, 160, 162, C.black);
  }
  // A hatch for those who have learned to swim.
  thing(pen, pen.ell(26, 168, 18, 5), C.grey, { b: 1, sh: 0 });
  pen.part(pen.ell(26, 168, 14, 3.4), C.slime, flat(0));
  for (const x of [20, 31]) thing(pen, pen.rect(x, 152, 2, 17), C.grey, { b: 4, sh: 0 });
  for (const y of [156, 161]) rectFill(buf, 20, y, 12, 2, C.grey[3]);

  const [px, py] = idol.piano.rect;
  shadowUnder(buf, px + 27, py + 45, 30, 4);
  thing(pen, pen.rect(px, py + 8, 54, 36), C.red, { b: 1 });
  thing(pen, pen.rect(px - 2, py, 58, 10), C.red, { b: 2, sh: 0 });
  rectFill(buf, px + 2, py + 18, 50, 7, C.cream[4]);
  for (let key = 0; key < 12; key++) {
    line(buf, px + 3 + key * 4, py + 18, px + 3 + key * 4, py + 24, C.grey[3]);
    // No black key after the third and seventh white one of each seven, as on a real piano; of
    // twelve, keys 2, 6 and 9 go without.
    if (key % 7 !== 2 && key % 7 !== 6) rectFill(buf, px + 5 + key * 4, py + 18, 2, 4, C.black);
  }
  const [lx, ly] = idol.levers.rect;
  thing(pen, pen.rect(lx, ly, 22, 40), C.grey, { b: 2 });
  for (const [at2, ramp] of [C.green, C.yellow, C.red].entries()) {
    rectFill(buf, lx + 4 + at2 * 6, ly + 8, 2, 22, C.black);
    // Each knob sits 6 lower than the one to its left, at 10, 16 and 22, within slots that run
    // from 8 to 30.
    thing(pen, pen.rect(lx + 2 + at2 * 6, ly + 10 + at2 * 6, 5, 4), ramp, { b: 3, sh: 0 });
  }
  pool(buf, 136, 164, 70, 22, 1.2);
  vignette(buf, 1.5, 140, 110);
}

/** Its picture begins at (124, 98). */
function microphone(): Buf {
  const buf = new Buf(28, 62);
  // The shift is the corner of this picture in the room, and has to equal x and y of its entry
  // under `stands`; the same goes for stand and jury.
  const pen = new Pen(buf, -124, -98);
  pen.part(pen.ell(137, 155, 8, 2), C.grey, { b: 1 });
  pen.part(pen.rect(136, 112, 2, 42), C.grey, { b: 4, sh: 0 });
  pen.part(pen.rect(133, 100, 8, 13), C.grey, { b: 3 });
  for (const y of [103, 106, 109]) pen.dot(134, y, 6, 1, C.grey[1]);
  return buf;
}

/** A song that consists of questions; the picture begins at (56, 96). */
function stand({ lyrics = true }: IdolLook): Buf {
  const buf = new Buf(36, 54);
  const pen = new Pen(buf, -56, -96);
  for (const x of [66, 73, 80]) pen.part(pen.cap(73, 132, x, 145, 1.2, 1), C.grey, { b: 2, sh: 0 });
  pen.part(pen.rect(72, 114, 2, 20), C.grey, { b: 3, sh: 0 });
  pen.part(pen.poly([61, 102, 85, 102, 88, 117, 58, 117]), C.grey, { b: 1 });
  // Only the sheet depends on the look; the desk behind it is painted either way.
  if (lyrics) {
    pen.part(pen.poly([64, 100, 82, 100, 84, 113, 62, 113]), C.cream, { b: 4, sh: 0 });
    for (const y of [103, 106, 109]) pen.dot(66, y, 13, 1, C.grey[2]);
  }
  return buf;
}

/** The jury has one member and three opinions; the picture begins at (240, 100). */
function jury(): Buf {
  const buf = new Buf(80, 62);
  const pen = new Pen(buf, -240, -100);
  pen.part(pen.path('M246 124 Q280 114 314 124 L314 158 Q280 164 246 158 Z'), C.blue, { b: 2 });
  pen.part(pen.path('M244 122 Q280 110 316 122 L316 127 Q280 116 244 127 Z'), C.gold, { b: 3, sh: 0 });
  for (const [x, number] of [
    [253, 2],
    [273, 0],
    [293, 1],
  ] as const) {
    pen.part(pen.rect(x, 133, 14, 16), C.cream, { b: 4, sh: 0 });
    if (number === 1) pen.dot(x + 6, 136, 2, 10, C.red[2]);
    else {
      // A red oval with a cream one inside makes the nought. The 2 is built on the same ring and
      // gets a foot at the lower right.
      pen.part(pen.ell(x + 7, 141, 4, 5), C.red, { b: 2, sh: 0, hi: 0, ol: 0 });
      pen.part(pen.ell(x + 7, 141, 2, 3), C.cream, flat(4));
      if (number === 2) pen.dot(x + 9, 143, 3, 3, C.red[2]);
    }
  }
  pen.part(pen.rect(300, 112, 6, 8), C.sky, { b: 4, sh: 0 });
  pen.part(pen.ell(264, 116, 6, 2.4), C.red, { b: 3 });
  return buf;
}

export const idolSet = placeSet<IdolLook, typeof idolPlan>(idolPlan, {
  paint,
  stands: [
    { id: 'microphone', x: 124, y: 98, depth: 156, paint: microphone, when: ({ open }) => !open },
    { id: 'stand', x: 56, y: 96, depth: 145, paint: stand },
    { id: 'jury', x: 240, y: 100, depth: 159, paint: jury },
  ],
  move(frame, time, camX) {
    // Bulbs run round the star.
    for (let at2 = 0; at2 < 30; at2++) {
      // Three bulbs to each of the ten edges: the whole part names the edge, the rest how far
      // along it. Bulb 7 gives 2.33, a third of the way from corner 2 to corner 3.
      const part = at2 / 3;
      const corner = (n: number) => {
        // Radii 34 and 15.5 lie between those of the two painted stars, 38 and 30 outside, 17.1
        // and 13.5 inside, and so keep the bulbs on the gold rim.
        const [angle, far] = [(n / 10) * Math.PI * 2 - Math.PI / 2, n % 2 ? 15.5 : 34];
        return [138 + Math.cos(angle) * far * 1.25, 62 + Math.sin(angle) * far] as const;
      };
      // The remainder closes the ring: the last edge runs from corner 9 back to corner 0.
      const [[x0, y0], [x1, y1]] = [corner(Math.floor(part)), corner((Math.floor(part) + 1) % 10)];
      const share = part % 1;
      // Every third bulb is lit. With each step the lit ones move to the next lower number, so the
      // light runs anticlockwise, against the order of the corners.
      const isOn = (at2 + Math.floor(time * 6)) % 3 === 0;
      // Written straight into the frame without a pen, so the camera has to be taken off here.
      frame.set(x0 + (x1 - x0) * share - camX, y0 + (y1 - y0) * share, isOn ? C.white : C.gold[3]);
    }
  },
});
