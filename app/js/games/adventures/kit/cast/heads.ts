/*
 * Gathers heads that can be painted around any point, for use in other pictures. Most come from a
 * `Face` record handed to the shared `head` painter; the two heads of state paint every part
 * themselves and read only a few fields of the pose. Within each painter the order of the calls is
 * the order of the layers, so what comes later covers what came before. Nothing is remembered
 * between calls: movement comes from the pose alone.
 */
import { C, type Ramp } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Pose } from '../records.ts';
import { flat } from './figure.ts';
import { ofreyFace, quennaFace, tollupFace, vottleFace, zenockFace } from './people.ts';
import { type Face, head } from './person.ts';

/** Heads that other pictures borrow: each is painted around a point and looks at us. */
const of =
  (face: Face) =>
  (pen: Pen, x: number, y: number, pose: Pose = {}): void =>
    head(pen, x, y, face, pose);

export { nibbetHead } from './creatures.ts';
export { flinderHead } from './flinder.ts';
export { plimbHead } from './plimb.ts';
/**
 * The pose may be left out, which gives a head at rest. That lets these painters be passed on as
 * plain functions of pen, x and y.
 */
export const vottleHead = of(vottleFace);
export const quennaHead = of(quennaFace);
export const ofreyHead = of(ofreyFace);
export const zenockHead = of(zenockFace);
export const tollupHead = of(tollupFace);

/** Three who shared one armchair, as the news show them; 28 by 17. */
export function portrait(pen: Pen): void {
  pen.part(pen.rect(0, 0, 28, 17), C.rose, flat(1));
  pen.part(pen.path('M3 17 L3 9 Q14 0 25 9 L25 17 Z'), C.rose, { ...flat(2), ol: C.rose[0] });
  // The point that the pen shrinks around has to be the point where the head is painted; otherwise
  // the head would slide away from its seat as well as shrink. The middle head comes last and
  // overlaps its neighbours.
  const small = (x: number, y: number) => pen.scaled(x, y, 0.5);
  ofreyHead(small(5, 11), 5, 11);
  zenockHead(small(23, 10), 23, 10);
  tollupHead(small(14, 9), 14, 9);
}

// ── The hostess and the guru of a talk show ──

/** Hair like a firework that has been told to wait. */
export function tavraFrizz(pen: Pen, x: number, y: number): void {
  // Thirteen strands fan out: the roots are 1.3 apart, the tips 2.2. Tips sink by 1.6 for each
  // step from the middle, and odd ones stand 2.6 higher, which makes the edge ragged: i = 0 ends
  // at y - 26, i = 1 at y - 27, i = 6 at y - 16.4. The test for odd works for negative i too, as
  // -1 % 2 is -1 and counts as true.
  for (let i = -6; i <= 6; i++) {
    const [tipX, tipY] = [x + 2.2 * i, y - 26 + 1.6 * Math.abs(i) - (i % 2 ? 2.6 : 0)];
    pen.part(pen.cap(x + 1.3 * i, y - 4, tipX, tipY, 1.8, 1), C.orchid, { b: 3, sh: 0 });
    pen.px(tipX, tipY, C.grey[1]);
  }
  // Covers the roots of all the strands, so it must come after them.
  pen.part(pen.ell(x, y - 5, 9.4, 6.4), C.orchid, { b: 3 });
  for (const [dx, dy] of [
    [-4, -30],
    [1, -32],
    [5, -30],
  ] as const)
    pen.px(x + dx, y + dy, C.grey[3]);
}

export const tavraFace: Face = {
  rx: 7.6,
  ry: 9,
  brow: C.orchid[0],
  mood: 1,
  nose: [1.3, 1.5],
  eyes: { w: 2, h: 2.4 },
  mouth: { y: 5.6, w: 3, colour: C.red[1] },
  behind: (pen, _view, x, y) => tavraFrizz(pen, x, y),
  over(pen, view, x, y, { blink, hypno }) {
    if (view === 'back') return;
    // The coloured lids belong to open eyes only. In the two other states `eye` paints a closed
    // line or a whirl, and a lid above it would not fit.
    if (!blink && !hypno) for (const side of [-1, 1]) pen.dot(x + side * 3.7 - 2, y - 4, 4, 1, C.teal[3]);
    pen.part(
      pen.path(
        `M${x - 8} ${y - 2} Q${x - 8} ${y - 10} ${x} ${y - 10} Q${x + 8} ${y - 10} ${x + 8} ${y - 2} Q${x} ${y - 8} ${x - 8} ${y - 2} Z`,
      ),
      C.orchid,
      { b: 3, sh: 0 },
    );
    for (const side of [-1, 1]) pen.part(pen.ell(x + side * 8.6, y + 5, 1.5, 2), C.pistachio, { b: 3, sh: 0 });
  },
};
export const tavraHead = of(tavraFace);

/** Her shoulders and dress, down to `depth`: a desk may hide the rest. */
export function tavraBust(pen: Pen, depth: number): void {
  // `depth` is counted from the pen's origin, not from the top of the dress, which starts at 11
  // and ends at 39. A depth of 39 or more shows all of it. The cut applies to the dress alone:
  // neck and beads are painted whole and reach down to about 19.7, so a smaller depth leaves beads
  // below the edge.
  const torso = pen.path('M-6 11 Q-14 11 -15 15 Q-18 28 -13 39 L13 39 Q18 28 15 15 Q14 11 6 11 Z');
  pen.part(torso.and(pen.rect(-24, 0, 48, depth)), C.pistachio, { b: 3, sh: 0 });
  pen.part(pen.rect(-4.8, 6, 9.6, 8.4), C.skin, { b: 2 });
  for (let bead = 0; bead <= 6; bead++) {
    // u runs from -1 to 1, and the parabola lets the necklace sag: bead 0 hangs at (-8.2, 14),
    // bead 3 in the middle at (0, 18.4), bead 6 at (8.2, 14).
    const u = bead / 3 - 1;
    pen.part(pen.ell(8.2 * u, 14 + 4.4 * (1 - u * u), 1.3, 1.3), C.orchid, { ...flat(3), ol: C.orchid[1] });
  }
}

/** He has found himself, and charges for the way. `skin` follows his mood, which is a question of colour. */
export const oddrickFace = (skin: Ramp = C.skin): Face => ({
  rx: 7.4,
  ry: 9,
  skin,
  brow: C.hair[1],
  nose: [2, 2.4],
  mouth: { y: 6, w: 2.2 },
  behind(pen, view, x, y) {
    // Seen from behind, the hair lies over the head instead of behind it, so that view is left to
    // `over`.
    if (view !== 'back')
      pen.part(
        pen.path(
          `M${x - 9} ${y - 3} Q${x - 13} ${y + 10} ${x - 9} ${y + 16} L${x + 9} ${y + 16} Q${x + 13} ${y + 10} ${x + 9} ${y - 3} Z`,
        ),
        C.hair,
        { b: 2 },
      );
  },
  over(pen, view, x, y, { talk }) {
    if (view === 'back') {
      pen.part(
        pen.path(`M${x - 9} ${y - 4} Q${x} ${y - 14} ${x + 9} ${y - 4} L${x + 10} ${y + 15} L${x - 10} ${y + 15} Z`),
        C.hair,
        { b: 2 },
      );
      return;
    }
    // Beard, mouth and jewel move forward together in the side view; the hair on top and the
    // headband stay centred on the head.
    const front = x + (view === 'side' ? 2.6 : 0);
    pen.part(
      pen.path(
        `M${front - 7} ${y + 3} Q${front - 6} ${y + 14} ${front} ${y + 18} Q${front + 6} ${y + 14} ${front + 7} ${y + 3} Q${front} ${y + 5} ${front - 7} ${y + 3} Z`,
      ),
      C.hair,
      { b: 3 },
    );
    // The beard fills the middle from y + 4 to y + 18 and so covers the place of the mouth. That
    // is why a mouth is painted here, on top of it.
    if (talk) pen.part(pen.ell(front, y + 7, 2.2, 1.8), C.red, { ...flat(0), ol: C.hair[0] });
    else pen.dot(front - 2, y + 6, 4, 1, C.hair[0]);
    pen.part(pen.path(`M${x - 8} ${y - 5} Q${x} ${y - 13} ${x + 8} ${y - 5} Z`), C.hair, { b: 2, sh: 0 });
    pen.part(pen.rect(x - 8, y - 7, 16, 2.4), C.gold, { b: 3, sh: 0 });
    pen.part(pen.ell(front, y - 6, 1.6, 1.6), C.mint, { b: 3, sh: 0 });
  },
});
/**
 * The face is built anew for each call because the skin is part of it. `skin` comes after the
 * pose, so whoever wants another colour has to pass a pose too.
 */
export const oddrickHead = (pen: Pen, x: number, y: number, pose: Pose = {}, skin: Ramp = C.skin): void =>
  head(pen, x, y, oddrickFace(skin), pose);

// ── Heads of state ──

/** Six metres of marble, of which this is the part that thinks. */
export function gaveltonHead(pen: Pen, x: number, y: number, pose: Pose = {}): void {
  const stone = C.stone;
  // The curls come first, so that the block of the face covers their inner halves and they seem to
  // sit behind it. Everything is the same stone; only the brightness tells the parts from each
  // other.
  for (const side of [-1, 1])
    for (const [dy, r] of [
      [-5, 4.4],
      [2, 4.8],
      [8, 3.6],
    ] as const) {
      pen.part(pen.ell(x + side * 11, y + dy, r, r * 0.9), stone, { b: 4 }); // Curls of a wig.
      pen.part(pen.ell(x + side * 11.4, y + dy + 0.4, r * 0.36, r * 0.34), stone, flat(1));
    }
  pen.part(
    pen.path(
      `M${x - 9} ${y - 8} Q${x - 10} ${y - 14} ${x} ${y - 14} Q${x + 10} ${y - 14} ${x + 9} ${y - 8} L${x + 9} ${y + 8} Q${x + 7} ${y + 16} ${x} ${y + 16} Q${x - 7} ${y + 16} ${x - 9} ${y + 8} Z`,
    ),
    stone,
    { b: 3 },
  );
  pen.part(
    pen.path(
      `M${x - 11} ${y - 5} Q${x - 12} ${y - 17} ${x} ${y - 17} Q${x + 12} ${y - 17} ${x + 11} ${y - 5} Q${x + 7} ${y - 11} ${x} ${y - 10} Q${x - 7} ${y - 11} ${x - 11} ${y - 5} Z`,
    ),
    stone,
    { b: 4 },
  );
  for (const side of [-1, 1]) {
    const eye = x + side * 4.4;
    pen.part(pen.ell(eye, y - 2, 3, 2.4), stone, flat(1));
    // The dark socket stays when he blinks; a single line takes the place of eyeball and pupil.
    if (pose.blink) pen.dot(eye - 2, y - 2, 4, 1, stone[0]);
    else {
      pen.part(pen.ell(eye, y - 1.6, 2.2, 1.7), stone, flat(4));
      pen.dot(eye - 0.5, y - 2.4, 1.4, 1.6, stone[0]);
    }
    // The inner end is lower than the outer one on both sides, which gives him his frown.
    pen.line(eye - side * 3, y - 4.6, eye + side * 3, y - 6.2, stone[0]);
  }
  pen.part(pen.poly([x - 1.4, y - 3, x + 1.4, y - 3, x + 3, y + 4.6, x - 3, y + 4.6]), stone, { b: 4, ol: stone[1] });
  if (pose.talk) pen.part(pen.rect(x - 4.4, y + 7, 9, 5), stone, { ...flat(0), ol: C.black });
  else {
    pen.dot(x - 4.4, y + 8.6, 9, 1, stone[0]);
    pen.dot(x - 2.6, y + 11, 5.4, 1, stone[1]);
  }
  pen.curve(`M${x + 6} ${y - 15} L${x + 4} ${y - 10} L${x + 6} ${y - 7}`, stone[0]); // A crack, from the last crisis.
  pen.dot(x - 8, y - 16, 4, 2, C.white); // Pigeons have an opinion, too.
}

/** A president with strings: one can hear the wood when he agrees. */
export function presHead(pen: Pen, x: number, y: number, pose: Pose = {}): void {
  // One swing between -0.8 and 0.8 moves both the upper ends of the strings and the pupils, so
  // they stay in step. Without a time it is 0 and he hangs still.
  const turn = Math.sin((pose.t ?? 0) * 5) * 0.8;
  for (const side of [-1, 1]) pen.line(x + side * 6, y - 11, x + side * 7 + turn, y - 24, C.grey[4]);
  pen.part(pen.ell(x, y, 9, 10), C.sand, { b: 3 });
  for (const side of [-1, 1]) {
    pen.part(pen.ell(x + side * 5.4, y + 2.6, 2.2, 1.8), C.pink, flat(2));
    pen.part(pen.ell(x + side * 3.8, y - 2, 2.4, 2.8), C.grey, { ...flat(5), ol: C.sand[0] });
    // A blink only recolours the pupil to wood; the white of the eye stays.
    pen.dot(x + side * 3.8 - 0.6 + turn, y - 3, 1.6, 2, pose.blink ? C.sand[1] : C.black);
    pen.line(x + side * 3.6, y + 4, x + side * 3.6, y + 9, C.sand[0]); // Where the jaw is hinged.
  }
  pen.part(pen.ell(x, y + 1.4, 1.8, 1.8), C.red, { b: 3 });
  // The jaw drops by 3: the lip goes from y + 4.4 to y + 7.4, and the red behind it fills the gap.
  // With the mouth shut there is no gap, and so no red.
  const open = pose.talk ? 3 : 0;
  if (open) pen.part(pen.rect(x - 3, y + 4.6, 6.4, 3), C.red, { ...flat(0), ol: C.sand[0] });
  pen.dot(x - 3, y + 4.4 + open, 6, 1, C.sand[0]);
  pen.part(
    pen.path(
      `M${x - 9.6} ${y - 2} Q${x - 10} ${y - 12} ${x + 2} ${y - 12} Q${x + 11} ${y - 11} ${x + 9.6} ${y - 2} Q${x + 6} ${y - 8} ${x - 4} ${y - 7} Q${x - 8} ${y - 6} ${x - 9.6} ${y - 2} Z`,
    ),
    C.grey,
    { b: 4 },
  );
}
