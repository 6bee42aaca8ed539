/*
 * Defines how this adventure's cast is drawn, as a table of costumes looked up by name. Some
 * costumes wrap one from the kit: they call its `draw` and add extra pieces when `pose.v` holds a
 * certain word. The president is drawn from scratch, and the voters come from one factory that
 * varies colours and height. Heights are negative, because y grows downwards from the figure's
 * origin. Drawing order decides what covers what, so extras come before or after the base figure
 * on purpose.
 */
import { flat } from '../../kit/cast/figure.ts';
import { nibbetHead, presHead } from '../../kit/cast/heads.ts';
import { people } from '../../kit/cast/people.ts';
import { type Face, person } from '../../kit/cast/person.ts';
import { plimbCostume } from '../../kit/cast/plimb.ts';
import { sleeve, suit } from '../../kit/cast/state.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Costume } from '../../kit/records.ts';
import { sash } from './props.ts';

/** He governs from the waist up. Below the desk there is only a shaft. */
const pres: Costume = {
  h: 88,
  shadow: 0,
  moves: { '*': [8, 6], '': [8, 6] },
  draw(pen, pose) {
    // Eight steps of `anim` make one full nod. Step 2 gives t 0.25 and a nod of 1, step 6 gives
    // -1, and a missing `anim` counts as 0.
    const t = (pose.anim ?? 0) / 8;
    const nod = Math.round(Math.sin(t * Math.PI * 2));
    const isDown = pose.v === 'headless';
    if (!isDown) for (const x of [-15, 15]) pen.line(x, -44, x * 1.3, -142, C.grey[4]);
    sleeve(pen, [-12, -46], [-17, -31], 2, C.navy);
    // This hand moves against the head: a nod of 1 lowers the head by one pixel and lifts the hand
    // by two. Without a head it hangs level with the other one.
    sleeve(pen, [12, -46], [17, isDown ? -31 : -35 - nod * 2], 1, C.navy);
    suit(pen, -51, -22, 13, C.navy, 2);
    // The headless pose ends here with a neck plate and a bare spring, so the return must stay
    // ahead of `presHead`.
    if (isDown) {
      pen.part(pen.ell(0, -52, 4.4, 1.8), C.wood, { b: 0, sh: 0 });
      pen.curve('M-3 -53 L3 -56 L-3 -59 L3 -62 L-3 -65 L2 -68', C.grey[4]);
      return;
    }
    presHead(pen.moved(0, -65 + nod).scaled(0, 0, 1.2), 0, 0, { ...pose, t });
  },
};

/** The shop has declared itself a country, and its owner a population. */
const vottle: Costume = {
  ...people.vottle,
  draw(pen, pose, art) {
    // The kit's own `draw` has to be called by name, since this method replaces the one that came
    // with the spread.
    people.vottle.draw(pen, pose, art);
    if (pose.v !== 'free') return;
    const y = -(people.vottle.h ?? 60) + 3;
    const x = pose.dir === 'e' ? 1.5 : pose.dir === 'w' ? -1.5 : 0;
    pen.part(pen.ell(x, y + 1, 10.4, 6.4), C.fur, { b: 2 });
    pen.part(pen.rect(x - 10.4, y + 1, 21, 5), C.fur, { b: 3, sh: 1 });
    // From behind only the fur shows, so the badge on the front is left out.
    if (pose.dir === 'n') return;
    pen.part(pen.rect(x - 3, y + 1, 7, 5), C.grey, { ...flat(5), ol: C.grey[2] });
    pen.dot(x - 1, y + 2, 3, 1, C.red[2]);
    pen.dot(x - 1, y + 4, 3, 1, C.red[2]);
  },
};

/** With a veil and a bouquet, which have waited in her handbag for this. */
const quenna: Costume = {
  ...people.quenna,
  draw(pen, pose, art) {
    const isBride = pose.v === 'veil';
    const y = -(people.quenna.h ?? 60) + 4;
    // The veil is painted before the figure so that it hangs behind her. Moved below the next
    // call, it would cover her face and dress.
    if (isBride && pose.dir !== 'n')
      pen.part(
        pen.path(`M-9 ${y} Q0 ${y - 8} 9 ${y} Q15 ${y + 20} 14 ${y + 36} L-14 ${y + 36} Q-15 ${y + 20} -9 ${y} Z`),
        C.plimbw,
        { b: 4, ol: C.plimbw[1] },
      );
    people.quenna.draw(pen, pose, art);
    if (!isBride) return;
    // The minus signs cancel out, so the outer flowers sit lower: y - 0.4 at 2 pixels from the
    // middle and y + 0.8 at 6. That bends the wreath round the head.
    for (const x of [-6, -2, 2, 6]) pen.part(pen.ell(x, y - 1 - Math.abs(x) * -0.3, 2.4, 2), C.plimbw, { b: 4, sh: 0 });
    const side = pose.dir === 'w' ? -1 : 1;
    // Mirroring is applied only when drawing, so each flower keeps its colour whichever way she
    // faces. Only the odd x, 13, comes out pink.
    for (const [x, dy] of [
      [10, -28],
      [13, -25],
      [8, -24],
      [12, -31],
    ] as const)
      pen.part(pen.ell(x * side, dy, 2.4, 2.4), x % 2 ? C.pink : C.red, { b: 3, sh: 0 });
  },
};

/** Elected by a large number of small people. */
const plimb: Costume = {
  ...plimbCostume,
  draw(pen, pose, art) {
    plimbCostume.draw(pen, pose, art);
    // The sash belongs on the chest, so it is skipped from behind and for the `head` act. It is
    // mirrored when he faces west.
    if (pose.v !== 'pres' || pose.act === 'head' || pose.dir === 'n') return;
    const side = pose.dir === 'w' ? -1 : 1;
    sash(pen, [-5 * side, -14.6], [5.6 * side, -4.4], 4);
  },
};

/** Whoever comes to an election has a placard and a sandwich. */
const voterFace = (hat: Ramp, mood: number): Face => ({
  rx: 7.4,
  ry: 8.6,
  brow: C.hair[0],
  mood,
  over(pen: Pen, view, x, y) {
    pen.part(
      pen.path(`M${x - 9} ${y - 3} Q${x - 8} ${y - 12} ${x} ${y - 12} Q${x + 8} ${y - 12} ${x + 9} ${y - 3} Z`),
      hat,
      { b: 2 },
    );
    // In side view the brim runs from x - 5 to x + 12 and so sticks out ahead. In the other views
    // it is even, 10 pixels each way.
    pen.part(pen.rect(x - (view === 'side' ? 5 : 10), y - 4.6, view === 'side' ? 17 : 20, 2.4), hat, { b: 3, sh: 0 });
  },
});
/**
 * Height also sets the mood: above 55 it is 1, otherwise 0. Among the voters below, only the one
 * of height 58 gets 1.
 */
const voter = (ramp: Ramp, hat: Ramp, height: number, sign: Ramp): Costume =>
  person({
    height,
    wide: 7,
    hem: 8,
    face: voterFace(hat, height > 55 ? 1 : 0),
    top: ramp,
    trousers: C.stone,
    holds(pen, view, x, y, { v }) {
      if (view === 'back') return;
      pen.part(pen.rect(x - 1, y - 34, 2, 36), C.wood, { b: 2, sh: 0 });
      pen.part(pen.rect(x - 12, y - 50, 25, 17), sign, { b: 4, sh: 0 });
      // The variant `ears` changes just the picture on the placard, while pole and board stay the
      // same. The ears lean outwards, from 3 pixels off the middle at the base to 4.2 at the tip.
      if (v === 'ears') {
        for (const dx of [-3, 3])
          pen.part(pen.cap(x + dx, y - 41, x + dx * 1.4, y - 47, 1.6), C.plimbw, { b: 3, sh: 0 });
        pen.part(pen.ell(x, y - 39, 5, 3.6), C.plimbw, { b: 3, sh: 0 });
      } else {
        pen.part(pen.rect(x - 4, y - 48, 9, 12), C.stone, { b: 3, sh: 0 });
        pen.dot(x - 2, y - 44, 2, 1, C.stone[0]);
        pen.dot(x + 2, y - 44, 2, 1, C.stone[0]);
      }
    },
  });

/** The rat, as holidays have made him. */
export function bathingNibbet(pen: Pen, x: number, y: number, isTalking = false): void {
  pen.part(pen.ell(x, y + 2, 11, 4), C.red, { b: 3 });
  pen.part(pen.ell(x, y + 1, 6, 1.8), C.teal, flat(2));
  nibbetHead(pen, x, y - 6, { talk: isTalking });
  // These dark marks go on after the head, or it would hide them. Each is 4 wide, with a gap of 2
  // between them.
  for (const side of [-1, 1]) pen.dot(x + side * 3 - 2, y - 8, 4, 2, C.night[0]);
}

export const costumes: Readonly<Record<string, Costume>> = {
  pres,
  vottle,
  quenna,
  plimb,
  voter1: voter(C.sky, C.red, 54, C.cream),
  voter2: voter(C.rose, C.gold, 58, C.cream),
  voter3: voter(C.green, C.plum, 50, C.cream),
};
