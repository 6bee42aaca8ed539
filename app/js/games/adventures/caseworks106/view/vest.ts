/*
 * Draws a small lobby with a lift, a porthole, a trunk and a heavy door that is either shut or
 * open. The look's open value reaches paint and selects the doorway and the strength of the light
 * before it. The hat, the earth in the porthole and the wall bracket are left to vestSprites,
 * since they depend on flags and time. Bracket and ball share one clock, counted from
 * visit.sconceT, and the ball starts when the bracket has finished bending.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { grad, hash, rectFill } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, shadowUnder, textCentred, thing, tiles, vignette, wallpaper } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import type { Drawable } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { greenmered } from '../facts.ts';
import { earth, hat, stars, tube } from './props.ts';

interface VestLook {
  open: boolean;
}

/**
 * The single block covers the trunk, which is painted from x 92 to 154, with a few pixels to spare
 * on both sides.
 */
const plan = {
  w: 320,
  floor: [[14, 144, 308, 144, 316, 194, 6, 194]],
  blocks: [[86, 140, 160, 140, 160, 150, 86, 150]],
  depth: [142, 0.95, 194, 1.1],
} satisfies Plan;

export const vest = {
  lift: at(18, 84, 44, 60, 40, 156),
  door: at(216, 56, 56, 86, 244, 152),
  sconce: at(174, 62, 34, 32, 190, 152),
  button: at(176, 144, 28, 12, 190, 164),
  hat: at(109, 118, 26, 24, 146, 162, 'w'),
  trunk: at(92, 122, 62, 26, 146, 162, 'w'),
  poster: at(126, 50, 34, 48, 142, 158),
  porthole: at(82, 46, 34, 34, 96, 160),
} as const;

const drop = ['..#..', '.#.#.', '#...#', '.#.#.', '..#..'];

function paint(buf: Buf, { open }: VestLook): void {
  const pen = new Pen(buf);
  wallpaper(buf, pen.rect(0, 0, 320, 142), C.purple, 1, 22, drop);
  tiles(buf, 142, C.plum[1], C.plum[2], { size: 30 });
  rectFill(buf, 0, 137, 320, 5, C.gold[2]);
  rectFill(buf, 0, 137, 320, 1, C.gold[4]);
  rectFill(buf, 0, 0, 320, 7, C.gold[1]);
  tube(buf, pen, 18, 44, 144);
  thing(pen, pen.ell(99, 63, 17, 17), C.gold, { b: 3 });
  const pane = pen.ell(99, 63, 13, 13);
  // Shifting by two drops the last two bits, so x 96 to 99 all become 24. The night sky is thus
  // mottled in patches of four by four pixels.
  grad(buf, pane, [C.black, C.night[0], C.night[1]], (x, y) => 0.3 + hash(x >> 2, y >> 2, 5) * 0.4);
  stars(buf, pane, 8, 26);
  thing(pen, pen.rect(126, 50, 34, 48), C.cream, { b: 4, sh: 0 });
  textCentred(buf, 'ШОУ', 143, 53, C.red[2]);
  thing(pen, pen.ell(143, 76, 8, 9), C.skin, { b: 3, sh: 0 });
  pen.part(pen.path('M136 79 Q137 91 143 92 Q149 91 150 79 Z'), C.hair, flat(2));
  for (const x of [140, 146]) pen.curve(`M${x - 1} 75 Q${x} 77 ${x + 1} 75`, C.hair[0]);
  // A door for the calm, of lead.
  thing(pen, pen.rect(210, 48, 68, 94), C.gold, { b: 2 });
  const way = pen.rect(217, 56, 54, 86);
  if (open) {
    // The glow is 1 at x 244, y 116 and fades to 0 along an ellipse 34 pixels to the side and 70
    // up or down.
    grad(
      buf,
      way,
      [C.purple[0], C.purple[2], C.orchid[3], C.glow[4]],
      (x, y) => 1 - Math.hypot((x - 244) / 34, (y - 116) / 70),
    );
    // A strip of stone at the right edge of the doorway remains in sight as the door's own edge.
    rectFill(buf, 264, 56, 7, 86, C.stone[1]);
  } else {
    thing(pen, way, C.stone, { b: 1 });
    for (const y of [64, 92, 120]) thing(pen, pen.rect(223, y, 42, 16), C.stone, { b: 2, sh: 1, hi: 0 });
    for (const x of [220, 267]) for (const y of [60, 86, 112, 137]) pen.dot(x, y, 2, 2, C.stone[4]);
  }
  textCentred(buf, 'ТИШЕ', 244, 36, C.gold[4]);
  // A grating, and a button under it.
  thing(pen, pen.poly([180, 146, 202, 146, 205, 155, 177, 155]), C.steel, { b: 1, sh: 0 });
  pen.part(pen.ell(191, 151, 5, 2.4), C.red, { b: 3, sh: 0 });
  // The bars are drawn after the red button so that it appears to lie beneath the grating.
  for (const x of [183, 188, 193, 198]) pen.line(x, 147, x - 1, 154, C.steel[3]);
  shadowUnder(buf, 123, 148, 36, 4);
  thing(pen, pen.rect(92, 128, 62, 20), C.brick, { b: 2 });
  thing(pen, pen.path('M92 128 Q94 120 123 120 Q152 120 154 128 Z'), C.brick, { b: 3 });
  for (const x of [100, 142]) rectFill(buf, x, 121, 4, 27, C.gold[2]);
  pool(buf, 190, 80, 44, 40, 0.9);
  pool(buf, 244, 156, 44, 16, open ? 1.6 : 0.6);
  vignette(buf, 1.4, 160, 106);
}

export const vestSet = placeSet<VestLook, typeof plan>(plan, { paint });

/** The bracket: straight, or half a turn down after a talk about spoons. */
function sconce(pen: Pen, bent: number): void {
  // The free end travels from 200, 74 when straight to 192, 90 when fully bent. Values between 0
  // and 1 give the positions on the way.
  const [ex, ey] = [200 - bent * 8, 74 + bent * 16];
  pen.part(pen.rect(174, 70, 6, 14), C.gold, { b: 3 });
  for (const dy of [0, 1, 2])
    pen.curve(`M179 ${76 + dy} Q${196} ${72 + dy - bent * 2} ${ex} ${ey + dy}`, C.gold[dy === 0 ? 4 : 2]);
  pen.part(pen.ell(ex, ey + 1, 5.4, 3.6, bent), C.gold, { b: 3 });
  pen.part(pen.path('M176 70 L172 60 L184 60 L180 70 Z'), C.orange, { b: 4, sh: 0 });
}

export function vestSprites(g: Game): Drawable[] {
  const { flags, time, visit } = g;
  const since = visit.sconceT ? time - Number(visit.sconceT) : 0;
  // An open door means the bracket is already down, whatever the clock says, so a later visit does
  // not replay the bending. Otherwise it takes 0.8 seconds: after 0.4 it is half bent.
  const bent = flags.doorOpen ? 1 : Math.min(1, since / 0.8);
  return [
    {
      y: 146,
      draw(frame, camX) {
        if (!flags.hatTaken) hat(new Pen(frame, -camX, 0), 122, 140, false, 1.5);
      },
    },
    {
      y: 1,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        const isCalm = greenmered(g);
        earth(pen, 99, 63, 6, { greenmere: isCalm });
        sconce(pen, bent);
        // The ball hangs on its end, or lies on the button.
        const fall = flags.doorOpen ? 1 : Math.max(0, Math.min(1, (since - 0.8) / 0.3));
        // The ball goes from 200, 84 to 192, 146 in the 0.3 seconds after the bending. Squaring
        // fall makes it gather speed: at since 0.95 fall is 0.5, and the ball is at 196, 99.5, a
        // quarter of the way down.
        pen.part(pen.ell(192 - (1 - fall) * -8, 84 + fall * fall * 62, 5, 5), C.stone, { b: 3 });
      },
    },
  ];
}
