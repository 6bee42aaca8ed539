// Ghosts, elves, a saint with a knee, and a doll who boxes.
import { nibbetHead } from '../../kit/cast/creatures.ts';
import { flat } from '../../kit/cast/figure.ts';
import { person } from '../../kit/cast/person.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Costume, Pose } from '../../kit/records.ts';

/** The lower part of a figure dissolves. */
export function ghostly(buf: Buf, { x, y, w, h }: { x: number; y: number; w: number; h: number }, keep: number): void {
  // Rows start at y + keep * h: y 134, h 62 and keep 0.55 give 168.1, so row 169 is the first.
  // From there on a chessboard of pixels becomes 0, except those in C.black, and the limits are
  // clipped to the buffer. The x passed in has to be whole, since a fractional column never
  // satisfies the parity test.
  for (let row = Math.max(0, Math.ceil(y + keep * h)); row < Math.min(buf.h, y + h); row++)
    for (let column = Math.max(0, x); column < Math.min(buf.w, x + w); column++)
      if ((column + row) % 2 === 0 && buf.get(column, row) !== C.black) buf.set(column, row, 0);
}

export function ratHead(
  P: Pen,
  x: number,
  y: number,
  pose: Pose,
  ramp: Ramp = C.rat,
  extra?: (P: Pen, x: number, y: number) => void,
): void {
  // The ears come first, so the skull drawn next covers their lower edge.
  for (const way of [-1, 1]) {
    P.part(P.ell(x + way * 3.4, y - 4, 2.4, 2.6), ramp, { b: 3 });
    P.part(P.ell(x + way * 3.4, y - 4, 1.2, 1.4), C.pink, flat(3));
  }
  // The snout points right, to x + 9; turning the head is left to the pen of the caller.
  P.part(P.ell(x, y, 4.6, 4.2).or(P.poly([x + 2, y - 2, x + 9, y + 1, x + 2, y + 3])), ramp, { b: 3 });
  P.px(x + 9, y + 1, C.pink[3]);
  if (pose.blink) P.line(x + 1, y - 1, x + 3, y - 1, C.black);
  else P.px(x + 2, y - 1.4, C.pupil);
  if (pose.talk) P.px(x + 5, y + 2.6, C.red[2]);
  // Extras come last and get the head's own x and y, so a decoration stays in place when the head
  // moves.
  extra?.(P, x, y);
}

/**
 * Figures are drawn facing right; west gets a turned pen, while the other directions share the
 * unturned drawing.
 */
const turnedBy = (pen: Pen, { dir }: Pose): Pen => (dir === 'w' ? pen.turned() : pen);

const mary: Costume = {
  h: 26,
  shadow: 7,
  draw(pen, pose) {
    const P = turnedBy(pen, pose);
    P.curve('M-5 -3 Q-14 -2 -12 -9', C.pink[2]);
    P.part(P.path('M-4 -15 L5 -15 L8 0 L-7 0 Z'), C.rose, { b: 2 });
    P.part(P.path('M0 -13 L5 -13 L6 -2 L1 -2 Z'), C.cream, { b: 4 });
    // The hand's end for each act, with the shoulder fixed at 2, -13: nagging lifts it above the
    // shoulder to -16, a hug holds it at -12, and otherwise it hangs at -8.
    const [hx, hy] = pose.act === 'nag' ? [8, -16] : pose.act === 'hug' ? [5, -12] : [5, -8];
    P.part(P.cap(2, -13, hx, hy, 1.4), C.rat, { b: 3 });
    // Three pink rolls on the head: with the head at 1.5, -19 they land at x -2.5, 0.5 and 3.5, on
    // y -24.
    ratHead(P, 1.5, -19, pose, C.rat, (Q, x, y) => {
      for (const dx of [-4, -1, 2]) Q.part(Q.ell(x + dx, y - 5, 1.6, 1.4), C.pink, { b: 3 });
    });
    if (pose.act === 'cry') P.part(P.ell(5, -16, 0.8, 1.4), C.sky, flat(4));
  },
};
const timmy: Costume = {
  h: 18,
  shadow: 5,
  draw(pen, pose) {
    const P = turnedBy(pen, pose);
    P.part(P.ell(0, -5, 4, 5), C.rat, { b: 3 });
    P.part(P.rect(-2, -9, 5, 5), C.grey, { b: 5 });
    // The head is drawn at 0, 0 because moved has already set its place, and scaled shrinks it to
    // 0.7 about that point.
    ratHead(P.moved(0, -12).scaled(0, 0, 0.7), 0, 0, pose);
    if (pose.act === 'swear')
      for (const [at, colour] of [C.neonA[2], C.lamp, C.neonA[2]].entries()) P.dot(-4 + at * 4, -22, 2, 2, colour);
  },
};
const oldPlimb: Costume = {
  h: 58,
  draw(pen, pose, art) {
    art.blitSprite(pen, 'plimb', pose);
    if (pose.dir === 'n') return;
    // This pen isn't turned, so the beard needs its own sign for each side: 6 to the right for
    // east, 6 to the left for west.
    const side = pose.dir === 'e' ? 6 : pose.dir === 'w' ? -6 : 0;
    pen.part(
      pen.path(`M${side - 6} -19 Q${side} -14 ${side + 6} -19 L${side + 4} -5 L${side} 0 L${side - 4} -5 Z`),
      C.grey,
      { b: 4 },
    );
    // Strands draw together towards the tip: one that starts 3 from the middle ends 1.8 from it.
    for (const dx of [-3, 0, 3]) pen.line(side + dx, -15, side + dx * 0.6, -4, C.grey[3]);
    for (const way of [-1, 1]) pen.part(pen.ell(side + way * 4, -30, 3, 1.2), C.grey, { b: 5 });
  },
};

/** A young rat with an idea, before he had the ideas he has now. */
const youngNibbet: Costume = {
  h: 30,
  shadow: 8,
  draw(pen, pose) {
    const P = turnedBy(pen, pose);
    P.curve('M-5 -4 Q-15 -4 -13 -12', C.pink[2]);
    P.part(P.ell(0, -10, 6, 10), C.rat, { b: 3 });
    P.part(P.rect(-5, -16, 10, 10), C.sky, { b: 3 });
    P.part(P.poly([0, -16, -4, -19, -4, -13]).or(P.poly([0, -16, 4, -19, 4, -13])), C.red, { b: 3 });
    nibbetHead(P.moved(0, -24).scaled(0, 0, 0.8), 0, 0, pose, pose.dir === 's');
  },
};

/** Whoever is only partly here. */
const ghost = (paint: (P: Pen, pose: Pose) => void, h = 62): Costume => ({
  h,
  shadow: 0,
  moves: { '*': [4, 5] },
  draw(pen, pose) {
    // Four heights for anim 0 to 3, up and down again; a missing anim counts as 0. An anim outside
    // the table would give undefined and turn the position into NaN.
    const up = [0, 1, 2, 1][pose.anim ?? 0]!;
    const P = turnedBy(pen, pose).moved(0, -4 - up);
    paint(P, pose);
    // Dissolving comes after paint because it works on finished pixels. The box is taken from the
    // original pen, not the lifted one, so the edge where the ghost fades stays still while the
    // body bobs. Math.abs keeps the width positive when pen.sx is negative.
    ghostly(
      pen.b,
      {
        x: Math.floor(pen.ox - 40 * Math.abs(pen.sx)),
        y: Math.floor(pen.oy - h * pen.sy),
        w: Math.ceil(80 * Math.abs(pen.sx)),
        h: Math.ceil(h * pen.sy),
      },
      0.55,
    );
  },
});
const eyes = (P: Pen, x: number, y: number, { blink }: Pose, apart = 4): void => {
  for (const way of [-1, 1])
    if (blink) P.line(x + way * apart - 2, y, x + way * apart + 2, y, C.black);
    else {
      P.part(P.ell(x + way * apart, y, 2.2, 2.8), C.plimbw, flat(4));
      P.dot(x + way * apart - 0.5, y - 1, 1.6, 2, C.black);
    }
};
const talks = (P: Pen, x: number, y: number, { talk }: Pose, ramp: Ramp = C.red): void => {
  // The ramp colours the open mouth; a closed one is a black line whatever ramp is given.
  if (talk) P.part(P.ell(x, y, 3, 2.2), ramp, flat(0));
  else P.line(x - 2.5, y, x + 2.5, y, C.black);
};
const gpast = ghost((P, pose) => {
  P.part(P.path('M-12 -34 L12 -34 L17 0 L-17 0 Z'), C.sand, { b: 3 });
  for (const y of [-26, -16]) P.line(-14, y, 14, y, C.sand[1]);
  P.part(P.ell(0, -44, 11, 12), C.cream, { b: 3 });
  P.part(P.path('M-12 -44 Q-12 -60 0 -60 Q12 -60 12 -44 L8 -50 L-8 -50 Z'), C.oak, { b: 2 });
  eyes(P, 0, -45, pose);
  P.curve('M-5 -40 Q0 -37 5 -40', C.oak[1]);
  talks(P, 0, -37, pose);
});
const gpres = ghost((P, pose) => {
  P.part(P.ell(0, -20, 22, 22), C.green, { b: 2 });
  P.part(P.rect(-20, -22, 40, 5), C.red, { b: 2 });
  P.part(P.ell(0, -46, 12, 12), C.skin, { b: 3 });
  // A wreath of seven berries, arched in the middle: i 0 sits at -12, -55 and i 3 at 0, -58, with
  // green and red by turns.
  for (let i = 0; i < 7; i++)
    P.part(P.ell(-12 + i * 4, -58 + Math.abs(i - 3), 3, 2.6), i % 2 ? C.red : C.green, { b: 3 });
  eyes(P, 0, -47, pose, 5);
  talks(P, 0, -39, pose);
}, 66);
const gfut = ghost((P, pose) => {
  // Odd frames of a nod lower the hood, face and eyes by 4, while the hem at 0 stays.
  const nod = pose.act === 'nod' && (pose.anim ?? 0) % 2 ? 4 : 0;
  P.part(P.path(`M-16 0 L-12 -44 Q-10 ${-64 + nod} 0 ${-64 + nod} Q10 ${-64 + nod} 12 -44 L16 0 Z`), C.night, { b: 1 });
  P.part(P.ell(0, -50 + nod, 7, 8), [C.black], flat(0));
  for (const way of [-1, 1]) P.part(P.ell(way * 3, -51 + nod, 1.3, 1.3), C.neonB, flat(4));
}, 68);

const santaHead = (P: Pen, y: number, pose: Pose, isEvil: boolean): void => {
  P.part(P.ell(0, y, 10, 10), C.skin, { b: 3 });
  eyes(P, 0, y - 1, pose);
  // These go over the ordinary eyes, so they cover a blink as well.
  if (isEvil) for (const way of [-1, 1]) P.part(P.ell(way * 4, y - 1, 2.2, 2.2), C.neonA, flat(4));
  P.part(
    P.path(`M-11 ${y} Q-12 ${y + 20} 0 ${y + 24} Q12 ${y + 20} 11 ${y} Q6 ${y + 6} 0 ${y + 4} Q-6 ${y + 6} -11 ${y} Z`),
    C.plimbw,
    { b: 3 },
  );
  // The mouth sits 8 below the centre, on the beard, so it has to be drawn after it.
  talks(P, 0, y + 8, pose);
  P.part(
    P.path(`M-11 ${y - 5} Q-8 ${y - 20} 4 ${y - 20} Q16 ${y - 18} 15 ${y - 8} L9 ${y - 10} L11 ${y - 5} Z`),
    C.red,
    { b: 2 },
  );
  P.part(P.rect(-12, y - 8, 24, 5), C.plimbw, { b: 4 });
  P.part(P.ell(15, y - 7, 3, 3), C.plimbw, { b: 4 });
};
const santa: Costume = {
  h: 70,
  shadow: 16,
  draw(pen, pose) {
    const P = turnedBy(pen, pose);
    // He sits in a crate, which is drawn before him.
    if (pose.v === 'crate') {
      // Above the crate a round body and the head are enough; the return skips legs, belt and
      // arms.
      P.part(P.ell(0, -8, 17, 16), C.red, { b: 2 });
      santaHead(P, -30, pose, false);
      return;
    }
    // A walk of 0.25 gives a sine of 1 and a step of 4; a missing or negative walk means standing
    // still.
    const step = pose.walk !== undefined && pose.walk >= 0 ? Math.sin(pose.walk * 2 * Math.PI) * 4 : 0;
    // Both feet spread and close together: a step of 4 puts them at -11 and 11, a step of -4 at -3
    // and 3.
    for (const way of [-1, 1]) P.part(P.cap(way * 7, -14, way * 7 + step * way, -3, 5), C.grey, { b: 1 });
    // One knee has a bandage. It began with a small boy in 1931, who was not small.
    P.part(P.rect(3, -14, 9, 5), C.plimbw, { b: 4 });
    P.part(P.ell(0, -28, 19, 18), C.red, { b: 2 });
    P.part(P.rect(-18, -26, 36, 5), C.grey, { b: 1 });
    P.part(P.rect(-4, -27, 8, 7), C.gold, { b: 3 });
    const isArmed = pose.act === 'gun';
    P.part(P.cap(14, -38, isArmed ? 26 : 20, isArmed ? -34 : -22, 5), C.red, { b: 3 });
    P.part(P.cap(-14, -38, -20, pose.act === 'knee' ? -14 : -22, 5), C.red, { b: 3 });
    if (isArmed) P.part(P.rect(20, -40, 24, 4).or(P.rect(22, -38, 4, 8)), C.grey, { b: 1 });
    santaHead(P, -54, pose, pose.v === 'evil');
  },
};
const elf = (hat: Ramp, coat: Ramp): Costume => ({
  h: 38,
  shadow: 8,
  draw(pen, pose) {
    const P = turnedBy(pen, pose);
    for (const way of [-1, 1]) P.part(P.cap(way * 3, -9, way * 3.5, -2, 2), C.red, { b: 2 });
    P.part(P.path('M-6 -20 L6 -20 L8 -7 L-8 -7 Z'), coat, { b: 2 });
    P.part(P.ell(0, -26, 6, 6), C.skin, { b: 3 });
    for (const way of [-1, 1]) P.part(P.poly([way * 5, -27, way * 11, -30, way * 6, -23]), C.skin, { b: 2 });
    eyes(P, 0, -26, pose, 2.6);
    talks(P, 0, -22, pose);
    P.part(P.poly([-6, -29, 6, -29, 9, -41]), hat, { b: 2 });
    P.part(P.ell(9, -41, 1.8, 1.8), C.gold, { b: 3 });
    // Tears fall one row for each frame, from -22 at anim 0 to -19 at anim 3.
    if (pose.act === 'cry')
      for (const way of [-1, 1]) P.part(P.ell(way * 3, -22 + (pose.anim ?? 0), 1, 1.6), C.sky, flat(4));
  },
  moves: { cry: [4, 6] },
});
const demon: Costume = {
  h: 60,
  shadow: 18,
  draw(pen, pose) {
    const P = turnedBy(pen, pose);
    P.part(P.ell(0, -18, 20, 18), C.slime, { b: 2 });
    P.part(P.ell(0, -40, 14, 13), C.slime, { b: 3 });
    for (const way of [-1, 1]) P.part(P.poly([way * 7, -50, way * 16, -64, way * 12, -47]), C.orange, { b: 3 });
    eyes(P, 0, -42, pose, 6);
    talks(P, 0, -32, pose, C.maroon);
    for (const way of [-1, 1]) P.part(P.cap(way * 16, -24, way * 24, -10, 4), C.slime, { b: 3 });
    P.part(P.rect(-7, -30, 14, 3), C.red, { b: 3 }); // Somebody has given him a scarf.
  },
};
const doll = (dress: Ramp, hair: Ramp): Costume => ({
  h: 40,
  shadow: 8,
  moves: { '*': [2, 4] },
  draw(pen, pose) {
    const P = turnedBy(pen, pose);
    // A frame other than the first lifts shoulders, head and hair by 1, while legs and hem stay,
    // so the doll bounces without leaving the ground.
    const up = pose.anim ? 1 : 0;
    for (const way of [-1, 1]) P.part(P.rect(way * 4 - 2, -8, 4, 8), C.plimbw, { b: 3 });
    P.part(P.path(`M-7 ${-22 - up} L7 ${-22 - up} L11 -7 L-11 -7 Z`), dress, { b: 2 });
    P.part(P.ell(0, -29 - up, 7, 7), C.cream, { b: 4 });
    P.part(
      P.path(
        `M-8 ${-29 - up} Q-9 ${-40 - up} 0 ${-39 - up} Q9 ${-40 - up} 8 ${-29 - up} L4 ${-34 - up} L-4 ${-34 - up} Z`,
      ),
      hair,
      { b: 2 },
    );
    eyes(P, 0, -29 - up, pose, 3);
    for (const way of [-1, 1]) {
      P.part(P.ell(way * 4, -26 - up, 1.6, 1), C.pink, flat(3));
      // Just the right glove punches: its centre goes from 12, -16 to 22, -20. Turned west, the
      // punch goes left with the rest of the figure.
      const hit = pose.act === 'punch' && way > 0 ? 10 : 0;
      P.part(P.cap(way * 7, -20, way * 11 + hit, -16 - hit * 0.4, 2), C.cream, { b: 3 });
      P.part(P.ell(way * 12 + hit, -16 - hit * 0.4, 4, 3.6), C.red, { b: 3 });
    }
  },
});
const gromble = person({
  height: 62,
  wide: 8,
  hem: 8,
  face: {
    rx: 8,
    ry: 9.4,
    brow: C.grey[0],
    over(pen, view, x, y) {
      pen.part(
        pen.path(
          `M${x - 9} ${y - 3} Q${x - 8} ${y - 14} ${x + 2} ${y - 13} Q${x + 12} ${y - 13} ${x + 9} ${y - 3} L${x + 5} ${y - 6} L${x - 5} ${y - 6} Z`,
        ),
        C.grey,
        { b: 0 },
      );
      if (view === 'front') for (const way of [-1, 1]) pen.line(x + way * 2, y + 4, x + way * 6, y + 3, C.grey[0]);
    },
  },
  top: C.night,
  topB: 2,
  trousers: C.night,
  dress(pen, view, { shoulder }) {
    if (view === 'front') pen.part(pen.poly([-4, shoulder, 4, shoulder, 0, shoulder + 14]), C.plimbw, flat(4));
    if (view === 'front') pen.part(pen.ell(0, shoulder + 2, 3, 2), C.red, { b: 3 });
  },
});
/** He commands a tree, by radio. */
const dorry = person({
  height: 44,
  wide: 6.4,
  hem: 6.6,
  face: {
    rx: 7,
    ry: 7.6,
    over(pen, _, x, y) {
      // The view is ignored here, so helmet, earpiece and microphone arm look the same from each
      // direction.
      pen.part(pen.path(`M${x - 8} ${y - 2} Q${x} ${y - 15} ${x + 8} ${y - 2} Z`), C.olive, { b: 3 });
      pen.part(pen.ell(x - 8, y + 1, 2, 3), C.grey, { b: 1 });
      pen.line(x - 7, y + 4, x - 3, y + 6, C.grey[1]);
    },
  },
  top: C.olive,
  trousers: C.olive,
});
/** A beetle in a bow tie: he always presses the same button. */
const beetle: Costume = {
  h: 34,
  shadow: 9,
  draw(pen, pose) {
    const P = turnedBy(pen, pose);
    // Three pairs of legs, painted before the shell so that it hides where they start.
    for (const way of [-1, 1]) for (const y of [-6, -11, -16]) P.line(way * 8, y, way * 14, y + 4, C.grey[0]);
    P.part(P.ell(0, -12, 10, 12), C.teal, { b: 2 });
    P.line(0, -22, 0, -2, C.teal[0]);
    P.part(P.ell(0, -26, 6, 5), C.grey, { b: 1 });
    eyes(P, 0, -27, pose, 3);
    for (const way of [-1, 1]) P.curve(`M${way * 2} -30 Q${way * 6} -38 ${way * 9} -35`, C.grey[1]);
    P.part(P.poly([0, -20, -5, -23, -5, -17]).or(P.poly([0, -20, 5, -23, 5, -17])), C.red, { b: 3 });
  },
};

/** A voice out of what is painted behind everybody. */
const unseen: Costume = { h: 0, shadow: 0, draw: () => undefined };

/**
 * Betty and doll are one drawing in two sets of ramps, and so are elf1 and elf2, so a change in
 * either factory alters both of its figures.
 */
export const costumes: Readonly<Record<string, Costume>> = {
  robotv: unseen,
  machine: unseen,
  mary21: mary,
  timmy21: timmy,
  fplimb21: oldPlimb,
  ynibbet: youngNibbet,
  gpast,
  gpres,
  gfut,
  santa,
  demon,
  betty: doll(C.pink, C.yellow),
  doll: doll(C.teal, C.oak),
  gromble,
  dorry,
  bug: beetle,
  elf1: elf(C.green, C.olive),
  elf2: elf(C.sky, C.teal),
};
