/*
 * Gives five characters their measures, colours and hooks and lets person turn each into a
 * costume. A face paints hair, hats and whiskers in over, after the features are done; dress adds
 * the clothes, and three of the five also have something to hold. The hooks measure from the
 * points they are given, the middle of the head, the hand or the lines of the body, with y growing
 * downwards. Later strokes cover earlier ones, so the order of calls inside a hook is part of the
 * picture.
 */
import { C, type Ramp } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume } from '../records.ts';
import { flat } from './figure.ts';
import { type Build, type Face, person, type View } from './person.ts';

// ── The shopkeeper ──

export const vottleFace: Face = {
  rx: 7.4,
  ry: 9.6,
  brow: C.grey[2],
  nose: [2.2, 2.6],
  mouth: { y: 6.4, w: 3 },
  // In the side view the face looks towards larger x, so the hair at the back of the head goes to
  // x - 5 there.
  over(pen, view, x, y) {
    const tuft = (side: number) => pen.part(pen.ell(x + side * 7.4, y - 1.5, 2.4, 3.6), C.grey, { b: 4 });
    if (view === 'back')
      pen.part(
        pen.path(
          `M${x - 8} ${y - 2} Q${x} ${y + 3} ${x + 8} ${y - 2} L${x + 7} ${y + 5} Q${x} ${y + 9} ${x - 7} ${y + 5} Z`,
        ),
        C.grey,
        { b: 4 },
      );
    else if (view === 'side') pen.part(pen.ell(x - 5, y - 0.5, 3, 4), C.grey, { b: 4 });
    else for (const side of [-1, 1]) tuft(side);
    // A green eyeshade: whoever counts money does not look up.
    const band = pen.ell(x, y, 8, 10).and(pen.rect(x - 10, y - 7, 20, 2.6));
    // The band is an ellipse cut down to a strip from y - 7 to y - 4.4, so its ends follow the
    // curve of the skull. It shows from behind too; the peak does not.
    pen.part(band, C.green, { b: 1, sh: 0, hi: 0 });
    if (view === 'front')
      pen.part(
        pen.path(
          `M${x - 8.4} ${y - 5} Q${x} ${y - 8.4} ${x + 8.4} ${y - 5} Q${x + 7} ${y - 1.6} ${x} ${y - 2.4} Q${x - 7} ${y - 1.6} ${x - 8.4} ${y - 5} Z`,
        ),
        C.slime,
        { b: 2, sh: 1, hi: 1 },
      );
    if (view === 'side')
      pen.part(pen.poly([x + 3, y - 6.4, x + 14, y - 3.4, x + 13, y - 1.8, x + 3, y - 4]), C.slime, { b: 2, sh: 0 });
    if (view === 'back') return;
    const mx = x + (view === 'side' ? 4 : 0);
    pen.part(
      pen.path(`M${mx - 5} ${y + 5.6} Q${mx} ${y + 2.4} ${mx + 5} ${y + 5.6} Q${mx} ${y + 4.8} ${mx - 5} ${y + 5.6} Z`),
      C.grey,
      { b: 3, sh: 0 },
    );
  },
};

const vottle = person({
  height: 62,
  wide: 6.6,
  hem: 7,
  face: vottleFace,
  top: C.cream,
  topB: 3,
  trousers: C.olive,
  // From behind only the straps and the band of the apron show, so that branch leaves before the
  // bib is drawn.
  dress(pen, view, { hip, shoulder, waist }) {
    if (view === 'back') {
      pen.line(-5, shoulder, 3, waist, C.teal[1]);
      pen.line(5, shoulder, -3, waist, C.teal[1]);
      pen.dot(-7, hip - 4, 14, 2, C.teal[1]);
      return;
    }
    const shift = view === 'side' ? 1.5 : 0;
    // The apron hangs to hip + 7, below the shirt, whose trunk ends at the hips because this
    // person has no skirt. It covers the tops of the legs since dress runs after legs and trunk.
    pen.part(
      pen.path(
        `M${-4 + shift} ${shoulder + 5} L${4 + shift} ${shoulder + 5} Q${5 + shift} ${waist} ${6.6 + shift * 0.3} ${waist + 1} L${6.4 + shift * 0.4} ${hip + 7} L-6 ${hip + 7} L${-6.4 + shift} ${waist + 1} Q${-5 + shift} ${waist} ${-4 + shift} ${shoulder + 5} Z`,
      ),
      C.teal,
      { b: 2, sh: 1, ol: C.teal[0] },
    );
    pen.part(pen.rect(-3 + shift, waist + 4, 7, 5), C.teal, { b: 1, sh: 0, hi: 0, ol: C.teal[0] });
    // Both things start above the pocket's edge at waist + 4, and they are drawn after it, so
    // their lower ends lie over the cloth.
    pen.dot(-1 + shift, waist + 2, 1, 4, C.yellow[3]);
    pen.dot(1 + shift, waist + 3, 1, 3, C.red[3]);
    pen.part(
      pen.poly([
        -2.6 + shift,
        shoulder + 0.6,
        0 + shift,
        shoulder + 2,
        2.6 + shift,
        shoulder + 0.6,
        2.6 + shift,
        shoulder + 4,
        0 + shift,
        shoulder + 2.6,
        -2.6 + shift,
        shoulder + 4,
      ]),
      C.red,
      { b: 2, sh: 0 },
    );
  },
});

// ── The doctor ──

export const quennaFace: Face = {
  rx: 7.6,
  ry: 8.6,
  skin: C.dskin,
  brow: C.black,
  nose: [1.4, 1.4],
  mouth: { y: 5, w: 2.6, colour: C.red[1] },
  // The bun goes on before the skull, which then hides its lower part. From behind nothing may
  // cover it, so over paints it there instead.
  behind(pen, view, x, y) {
    if (view !== 'back') pen.part(pen.ell(x - (view === 'side' ? 5 : 0), y - 10.5, 5.4, 4.6), C.night, { b: 1 });
  },
  over(pen, view, x, y, pose) {
    if (view === 'back') {
      pen.part(pen.ell(x, y - 0.6, 8.6, 9), C.night, { b: 1 });
      pen.part(pen.ell(x, y - 9.5, 5.4, 4.6), C.night, { b: 1 });
      pen.line(x - 5, y - 13, x + 6, y - 7, C.gold[3]);
      return;
    }
    const isSide = view === 'side';
    const hair = isSide
      ? pen.path(
          `M${x - 8.6} ${y + 3} Q${x - 10} ${y - 9} ${x + 1} ${y - 9.6} Q${x + 7} ${y - 9} ${x + 7.6} ${y - 4} Q${x + 2} ${y - 6} ${x - 1} ${y - 1} Q${x - 3} ${y + 4} ${x - 8.6} ${y + 3} Z`,
        )
      : pen.path(
          `M${x - 8.6} ${y + 1} Q${x - 9} ${y - 9.6} ${x} ${y - 9.6} Q${x + 9} ${y - 9.6} ${x + 8.6} ${y + 1} Q${x + 7} ${y - 4} ${x + 1} ${y - 6.4} Q${x - 6} ${y - 5} ${x - 8.6} ${y + 1} Z`,
        );
    pen.part(hair, C.night, { b: 1, hi: 1 });
    // A pencil holds it all together.
    pen.line(x - (isSide ? 10 : 6), y - 13, x + (isSide ? 2 : 7), y - 8, C.gold[4]);
    // Under hypnosis she loses glasses and earrings. The same happens when she is knocked out,
    // because person draws that state with hypno set.
    if (pose.hypno) return;
    // The lenses must sit where head puts the eyes. With rx 7.6 that is 7.6 * 0.48 = 3.65 to each
    // side, or 7.6 * 0.42 + 1.4 = 4.59 in the side view, so a new rx needs new numbers here too.
    for (const gx of isSide ? [x + 4.6] : [x - 3.7, x + 3.7]) {
      const rim = pen.ell(gx, y - 1, 3.4, 3);
      // The smaller ellipse taken from the larger leaves a thin ring. Setting only its pixels
      // keeps the eye inside untouched.
      rim.minus(pen.ell(gx, y - 1, 2.4, 2)).each((px, py) => pen.b.set(px, py, C.rose[3]));
    }
    if (isSide) pen.line(x - 1, y - 1.6, x + 1.6, y - 1.4, C.rose[3]);
    else pen.dot(x - 0.8, y - 1.6, 2, 1, C.rose[3]);
    for (const side of isSide ? [-1] : [-1, 1]) pen.dot(x + (isSide ? -1.6 : side * 8.4 - 0.5), y + 4, 1, 2, C.gold[4]);
  },
};

const quenna = person({
  height: 60,
  legs: 0.42,
  wide: 6.4,
  hem: 6.4,
  face: quennaFace,
  top: C.rose,
  trousers: C.dskin,
  shoe: C.plum,
  shoeB: 2,
  skirt: 9,
  dress(pen, view, { hip, shoulder, waist }) {
    // The skirt ends at hip + 9, the same depth that skirt: 9 gives the trunk. Change both
    // together, or one cloth hangs out below the other.
    pen.part(pen.path(`M-6.4 ${waist + 5} L6.4 ${waist + 5} L8 ${hip + 9} L-8 ${hip + 9} Z`), C.plum, { b: 1, sh: 1 });
    pen.dot(-6.4, waist + 3, 13, 2, C.gold[2]);
    if (view === 'back') return;
    const x = view === 'side' ? 2.4 : 0;
    pen.part(pen.poly([x - 3, shoulder - 1, x + 3, shoulder - 1, x, shoulder + 8]), C.cream, flat(4));
    pen.line(x - 4, shoulder - 1, x, shoulder + 9, C.rose[1]);
    pen.line(x + 3, shoulder - 1, x, shoulder + 9, C.rose[1]);
    pen.dot(x - 0.5, shoulder + 12, 1, 1, C.gold[4]);
  },
  holds(pen, view, x, y, { act, anim = 0 }) {
    if (view === 'back') return;
    if (act === 'write') {
      pen.part(pen.poly([x - 3, y + 2, x + 5, y - 1, x + 7, y + 6, x - 1, y + 9]), C.cream, { b: 4, sh: 0 });
      // The lower end stays in place while the top hops one pixel on each odd anim, which reads as
      // writing.
      pen.line(x + (anim % 2), y - 4, x + 2, y + 3, C.yellow[3]);
      return;
    }
    pen.part(pen.rect(x - 3, y - 4, 6, 8), C.cream, { b: 4, sh: 0 });
    for (const row of [-2, 0, 2]) pen.dot(x - 2, y + row, 4, 1, C.sky[2]);
  },
});

// ── Three who were children on television, and still wear what the contract says ──

/** Striped shirts from the same wardrobe, each in its own colour. */
function striped(pen: Pen, view: View, { hip, shoulder, wide, hem }: Build, ramp: Ramp): void {
  // The half breadth runs in a straight line from wide at the shoulder to hem at the hip. With
  // shoulder -32.7, hip -17.68, wide 8 and hem 10, stripes fall at -29.7, -25.7 and -21.7; the
  // middle one gets (8 + 2 * 7 / 15.02) * 0.96, about 8.6.
  for (let y = shoulder + 3; y < hip - 3; y += 4) {
    const half = (wide + ((hem - wide) * (y - shoulder)) / (hip - shoulder)) * (view === 'side' ? 0.8 : 0.96);
    pen.dot(-half + 0.6, y, half * 2 - 1.2, 2, ramp[4]!);
  }
}

function braces(pen: Pen, view: View, { hip, shoulder, hem }: Build, ramp: Ramp, colour: number): void {
  // The trunk uses the same 0.86 for its waist in the side view, so the band keeps to the body.
  // Call this after striped, or the last stripe would cross the band.
  const half = hem * (view === 'side' ? 0.86 : 1);
  pen.part(pen.rect(-half, hip - 4, half * 2, 6), ramp, { b: 2, sh: 0 });
  for (const side of view === 'side' ? [0.4] : [-1, 1]) pen.line(side * 3.6, shoulder, side * 4.2, hip - 4, colour);
  if (view !== 'back')
    for (const side of view === 'side' ? [0.4] : [-1, 1]) pen.dot(side * 4.2 - 1, hip - 4, 2, 2, C.gold[4]);
}

/** What shaving cannot hide after twenty years. */
function stubble(pen: Pen, view: View, x: number, y: number, rx: number, ry: number): void {
  if (view === 'back') return;
  // Cutting away what lies above y + 2 leaves the jaw. The callers write rx and ry out by hand,
  // and these must follow the radii of their face.
  const chin = pen.ell(x, y, rx, ry).minus(pen.rect(x - 12, y - 12, 24, 14));
  chin.each((px, py) => {
    // Takes every second pixel, like a chessboard. Pixels that are already C.black or C.red[0]
    // stay, so whatever has those colours must be painted before.
    if ((px + py) % 2 === 0 && pen.b.get(px, py) !== C.black && pen.b.get(px, py) !== C.red[0])
      pen.b.set(px, py, C.skin[1]);
  });
}

export const ofreyFace: Face = {
  rx: 9,
  ry: 8.4,
  brow: C.orange[1],
  nose: [2.2, 1.8],
  mouth: { y: 5, w: 3.4 },
  over(pen, view, x, y, pose) {
    stubble(pen, view, x, y, 9, 8.4);
    if (view === 'back') pen.part(pen.ell(x, y - 1, 9.4, 7), C.orange, { b: 2 });
    else
      for (const side of view === 'side' ? [-1] : [-1, 1])
        pen.part(pen.ell(x + side * 8, y - 3, 2.2, 3), C.orange, { b: 2 });
    // A cap with a propeller that has not flown since the ninth season.
    const cap = pen.ell(x, y - 4, 9.4, 7.6).minus(pen.rect(x - 14, y - 4.4, 28, 14));
    // The cap is the part of the ellipse above y - 4.4, a dome with a straight lower edge. The
    // yellow panel is cut from the same shape and so cannot stick out of it.
    pen.part(cap, C.red, { b: 2 });
    cap.and(pen.rect(x - 3, y - 14, 6, 12)).each((px, py) => pen.b.set(px, py, C.yellow[3]));
    pen.dot(x - 9.5, y - 5, 19, 1, C.red[0]);
    if (view === 'side') pen.part(pen.ell(x + 9, y - 4.4, 5, 1.6), C.yellow, { b: 2 });
    pen.line(x, y - 14, x, y - 11, C.grey[1]);
    // Odd and even anim swap long blades for short ones, so the propeller seems to turn. Without
    // anim they stay long, which is why undefined is tested apart from 0: 0 gives 3.
    const spread = pose.anim === undefined || pose.anim % 2 ? 7 : 3;
    pen.line(x - spread, y - 14.4, x + spread, y - 14.4, C.sky[3]);
    pen.dot(x - 0.5, y - 15, 1, 1, C.red[3]);
  },
};

const ofrey = person({
  height: 52,
  legs: 0.34,
  wide: 8,
  hem: 10,
  face: ofreyFace,
  top: C.sky,
  isShort: true,
  hasShorts: true,
  trousers: C.navy,
  shoe: C.red,
  dress(pen, view, build) {
    striped(pen, view, build, C.sky);
    braces(pen, view, build, C.navy, C.navy[2]);
    // His own work.
    for (const [dx, dy, colour] of [
      [-5, -6, C.orange[3]],
      [3, -9, C.green[3]],
      [5, -3, C.yellow[4]],
    ] as const)
      pen.dot(dx, build.hip + dy, 2, 1, colour);
  },
  holds(pen, view, x, y, { act, anim = 0 }) {
    if (act !== 'spray' && act !== 'hold') return;
    pen.part(pen.rect(x - 1.6, y - 6, 4, 7), C.orange, { b: 2 });
    pen.dot(x - 0.6, y - 7.4, 2, 2, C.grey[4]);
    if (act !== 'spray' || view === 'front') return;
    // The drops depend on drop and anim alone, so a frame looks the same each time. With anim 1,
    // drop 2 gets dx = 13 % 9 = 4 and dy = 19 % 8 = 3, which in the side view is x + 7, y - 11.
    for (let drop = 0; drop < 7; drop++) {
      const [dx, dy] = [(drop * 5 + anim * 3) % 9, (drop * 7 + anim * 5) % 8];
      pen.px(x + (view === 'side' ? 3 + dx : dx - 4), y - 8 - dy, C.orange[drop % 2 ? 4 : 3]);
    }
  },
});

export const zenockFace: Face = {
  rx: 6.8,
  ry: 10,
  brow: C.hair[1],
  nose: [1.8, 2.6],
  mouth: { y: 6.4, w: 2.6 },
  over(pen, view, x, y) {
    stubble(pen, view, x, y, 6.8, 10);
    // A haircut made round a bowl, once for all.
    if (view === 'back') {
      pen.part(
        pen.path(
          `M${x - 8.4} ${y + 3} L${x - 8.4} ${y - 5} Q${x - 7} ${y - 12} ${x} ${y - 12} Q${x + 7} ${y - 12} ${x + 8.4} ${y - 5} L${x + 8.4} ${y + 3} Z`,
        ),
        C.hair,
        { b: 2 },
      );
      return;
    }
    const fringe =
      view === 'side'
        ? pen.path(
            `M${x - 8} ${y + 3} L${x - 8} ${y - 5} Q${x - 7} ${y - 12} ${x} ${y - 12} Q${x + 7} ${y - 12} ${x + 8} ${y - 4.4} L${x} ${y - 4.4} L${x - 2} ${y + 3} Z`,
          )
        : pen.path(
            `M${x - 8.4} ${y + 2} L${x - 8.4} ${y - 5} Q${x - 7} ${y - 12} ${x} ${y - 12} Q${x + 7} ${y - 12} ${x + 8.4} ${y - 5} L${x + 8.4} ${y + 2} L${x + 6} ${y + 2} L${x + 6} ${y - 4.4} L${x - 6} ${y - 4.4} L${x - 6} ${y + 2} Z`,
          );
    // The fringe ends at y - 4.4, the height where head puts a calm brow with the default eyes.
    // Raised brows go to y - 5.8 and disappear under it, because over runs last.
    pen.part(fringe, C.hair, { b: 2, sh: 1 });
    pen.dot(x + 3, y - 9, 1, 4, C.grey[4]);
    pen.dot(x - 4, y - 8, 1, 3, C.grey[4]);
  },
};

/** A shopping basket with what television recommends. */
export function basket(pen: Pen, x: number, y: number): void {
  // The goods reach down to y + 2 and the basket begins at y, painted after them, so they seem to
  // sit inside. b also picks the colour: only the middle one, with 3, is red.
  for (const [dx, b] of [
    [-6, 1],
    [-1, 3],
    [4, 1],
  ] as const)
    pen.part(pen.rect(x + dx, y - 4, 5, 6), b === 3 ? C.red : C.grey, { b, sh: 0 });
  pen.part(pen.poly([x - 9, y, x + 11, y, x + 8, y + 9, x - 6, y + 9]), C.oak, { b: 3, sh: 1 });
  for (let row = 0; row < 3; row++)
    for (let column = 0; column < 6; column++)
      if ((row + column) % 2) pen.dot(x - 6 + column * 2.6, y + 1.4 + row * 2.6, 1.6, 1, C.oak[1]);
}

const zenock = person({
  height: 66,
  legs: 0.44,
  wide: 6.4,
  hem: 6.2,
  face: zenockFace,
  top: C.green,
  isShort: true,
  hasShorts: true,
  trousers: C.sand,
  shoe: C.green,
  dress(pen, view, build) {
    striped(pen, view, build, C.green);
    const { shoulder } = build;
    if (view === 'back') pen.part(pen.rect(-6, shoulder - 1, 12, 7), C.navy, { b: 2, sh: 0 });
    else {
      const x = view === 'side' ? 1.6 : 0;
      pen.part(
        pen.poly([
          x - 6,
          shoulder,
          x,
          shoulder + 8,
          x + 6,
          shoulder,
          x + 3,
          shoulder - 2,
          x,
          shoulder + 2,
          x - 3,
          shoulder - 2,
        ]),
        C.navy,
        { b: 2, sh: 0 },
      );
      pen.dot(x - 1, shoulder + 6, 2, 3, C.red[3]);
    }
  },
  holds(pen, view, x, y, { act, v }) {
    if (v === 'nobasket') return;
    // Frightened, he lifts the basket over his head. From the front the hand is at 6 + 3 = 9, so x
    // - 10 brings the basket, whose middle lies at x + 1, exactly over 0.
    if (act === 'scared') basket(pen, view === 'side' ? x - 1 : x - 10, y - 17);
    else {
      // A quadratic curve gets only halfway to its control point, so the handle peaks at y - 0.5,
      // right in the hand. It comes first so that the goods hide what passes behind them.
      pen.curve(`M${x - 7} ${y + 6} Q${x} ${y - 7} ${x + 9} ${y + 6}`, C.oak[1]);
      basket(pen, x, y + 5);
    }
  },
});

export const tollupFace: Face = {
  rx: 8,
  ry: 9,
  brow: C.black,
  mood: 1,
  nose: [2.4, 2],
  mouth: { y: 6.4, w: 2.6 },
  // The same v that chooses the body in tollup chooses here what is on the head, so both must test
  // for the same word.
  over(pen, view, x, y, { v }) {
    const isSide = view === 'side';
    const mx = x + (isSide ? 4.4 : 0);
    if (view !== 'back') {
      pen.part(
        pen.path(
          `M${mx} ${y + 2.6} Q${mx + 3} ${y + 2.4} ${mx + 6.6} ${y + 5.4} Q${mx + 2} ${y + 6} ${mx} ${y + 4.6} Q${mx - 2} ${y + 6} ${mx - 6.6} ${y + 5.4} Q${mx - 3} ${y + 2.4} ${mx} ${y + 2.6} Z`,
        ),
        C.night,
        { b: 0, sh: 0, hi: 0 },
      );
    }
    if (v !== 'wig') {
      // One hair, carefully combed.
      pen.curve(`M${x - 3} ${y - 9} Q${x} ${y - 13} ${x + 4} ${y - 10}`, C.black);
      return;
    }
    // The wig sits the wrong way round: the bun looks at us.
    pen.part(
      pen.path(
        `M${x - 9} ${y + 4} Q${x - 11} ${y - 11} ${x} ${y - 11} Q${x + 11} ${y - 11} ${x + 9} ${y + 4} Q${x + 6} ${y - 3} ${x} ${y - 5.6} Q${x - 6} ${y - 3} ${x - 9} ${y + 4} Z`,
      ),
      C.night,
      { b: 2 },
    );
    pen.part(pen.ell(x + (isSide ? 8 : 1), y - 10, 5, 4.4), C.night, { b: 2 });
    // From behind we see the side of the wig that was meant for a face, so bare skin goes over it.
    if (view === 'back') pen.part(pen.ell(x, y, 8, 8), C.skin, { b: 2 });
  },
};

const tollupShirt = person({
  height: 56,
  legs: 0.38,
  wide: 7.4,
  hem: 8,
  face: tollupFace,
  top: C.lilac,
  isShort: true,
  hasShorts: true,
  trousers: C.plum,
  shoe: C.night,
  dress(pen, view, build) {
    striped(pen, view, build, C.lilac);
    braces(pen, view, build, C.plum, C.plum[1]);
    if (view === 'back') return;
    const [x, y] = [view === 'side' ? 3 : 0, build.shoulder + 1.4];
    pen.part(pen.poly([x - 5, y - 2, x, y, x + 5, y - 2, x + 5, y + 3, x, y + 1, x - 5, y + 3]), C.yellow, {
      b: 2,
      sh: 0,
    });
  },
});

const tollupDoctor = person({
  height: 56,
  legs: 0.38,
  wide: 7.6,
  hem: 8.4,
  face: tollupFace,
  top: C.grey,
  topB: 4,
  trousers: C.skin,
  shoe: C.rose,
  skirt: 10,
  dress(pen, view, { hip, shoulder }) {
    if (view === 'back') return;
    const x = view === 'side' ? 2.6 : 0;
    pen.part(pen.poly([x - 3, shoulder - 1, x + 3, shoulder - 1, x, shoulder + 7]), C.rose, flat(3));
    pen.line(x, shoulder + 7, x, hip + 9, C.grey[2]);
    for (const y of [11, 16, 21]) pen.dot(x + 2, shoulder + y, 1, 1, C.grey[1]);
    pen.part(pen.rect(x - 6, shoulder + 8, 5, 5), C.grey, { b: 5, sh: 0, hi: 0, ol: C.grey[3] });
    pen.dot(x - 5, shoulder + 6, 1, 4, C.red[3]);
    // The curve dips halfway towards shoulder + 14, that is to shoulder + 7, where the grey dot
    // closes it.
    pen.curve(`M${x - 5} ${shoulder} Q${x} ${shoulder + 14} ${x + 5} ${shoulder}`, C.grey[1]);
    pen.dot(x - 0.5, shoulder + 7, 2, 2, C.grey[3]);
  },
});

const tollup: Costume = {
  ...tollupShirt,
  // Both bodies have height 56, so h and moves taken from the shirt fit the wig as well. Any other
  // v, or none, gives the shirt.
  draw: (pen, pose, art) => (pose.v === 'wig' ? tollupDoctor : tollupShirt).draw(pen, pose, art),
};

/**
 * satisfies checks each entry as a Costume and still keeps the exact names as keys.
 */
export const people = { vottle, quenna, ofrey, zenock, tollup } satisfies Record<string, Costume>;
