/*
 * Paints seven figures for one cast: four people, a cow, a toy bear and a car full of rats. The
 * people are settings handed to person, with hooks that add hats, scarves and hair for each view;
 * two of them wrap the result in a draw of their own to change the pose or add effects. The cow,
 * the bear and the car are painted shape by shape, later shapes over earlier ones. The only thing
 * kept between calls is a store of robed figures by colour.
 */
import { C, type Ramp } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume, Pose } from '../records.ts';
import { nibbetHead } from './creatures.ts';
import { eye, flat, gaitOf, limb, seenFrom, whirl } from './figure.ts';
import { oddrickFace, tavraFace } from './heads.ts';
import { type Face, person } from './person.ts';

// Those who live in the television building.

/** He has produced everything, and regrets some of it. */
export const directorFace: Face = {
  rx: 8.6,
  ry: 8.4,
  brow: C.hair[0],
  mood: -1,
  nose: [2.4, 2],
  mouth: { y: 5, w: 3 },
  over(pen, view, x, y) {
    if (view !== 'back') {
      const front = x + (view === 'side' ? 3.6 : 0);
      // In profile one lens is left, pushed forward to the edge of the face.
      for (const gx of view === 'side' ? [x + 5] : [x - 4, x + 4]) {
        pen.part(pen.ell(gx, y - 1, 3.4, 2.8), C.night, { b: 0, sh: 0, hi: 0 });
        pen.dot(gx - 2, y - 2.4, 2, 1, C.night[4]);
      }
      pen.part(pen.path(`M${front - 3} ${y + 6.4} Q${front} ${y + 13} ${front + 3} ${y + 6.4} Z`), C.hair, {
        b: 1,
        sh: 0,
      });
    }
    // The cap is outside the test above, as it is the one piece that also shows from behind.
    pen.part(pen.ell(x - 1, y - 7.4, 11, 4, -0.16), C.red, { b: 1, sh: 1 });
    pen.dot(x - 1, y - 13, 2, 2, C.red[1]);
  },
};
const director = person({
  height: 54,
  legs: 0.34,
  wide: 8.4,
  hem: 10.4,
  face: directorFace,
  top: C.grey,
  topB: 1,
  trousers: C.olive,
  dress(pen, view, { shoulder }) {
    pen.part(pen.rect(-7, shoulder - 3, 14, 4), C.gold, { b: 2, sh: 0 });
    // The band round the neck goes all the way round, but its loose end hangs in front and is left
    // out from behind.
    if (view !== 'back')
      pen.part(pen.poly([2, shoulder, 6, shoulder, 7, shoulder + 11, 3, shoulder + 11]), C.gold, { b: 3, sh: 0 });
  },
  holds(pen, view, x, y) {
    if (view === 'back') return;
    pen.part(pen.poly([x - 2, y - 3, x + 8, y - 6, x + 8, y + 4, x - 2, y + 1]), C.cream, { b: 3, sh: 1 });
    pen.dot(x + 8, y - 5, 1, 8, C.red[2]);
  },
});

/** Everything he says could be heard in the last row, and usually is. */
export const tamselFace: Face = {
  rx: 7,
  ry: 9.6,
  brow: C.hair[1],
  mood: 1,
  nose: [1.8, 2.6],
  mouth: { y: 6, w: 2.8, colour: C.red[1] },
  // Together with over this wraps the head in hair: one mass behind the face, one fringe on top of
  // it. From behind a single shape in over covers everything, so there is nothing to do here.
  behind(pen, view, x, y) {
    if (view !== 'back') pen.part(pen.ell(x - 1, y + 3, 9.4, 9), C.hair, { b: 2 });
  },
  over(pen, view, x, y) {
    if (view === 'back') {
      pen.part(pen.ell(x, y + 1, 9.6, 11), C.hair, { b: 3 });
      return;
    }
    pen.part(
      pen.path(
        `M${x - 8.6} ${y + 1} Q${x - 11} ${y - 12} ${x + 1} ${y - 12} Q${x + 11} ${y - 12} ${x + 8} ${y - 2} Q${x + 6} ${y - 8} ${x - 1} ${y - 6} Q${x - 7} ${y - 5} ${x - 8.6} ${y + 1} Z`,
      ),
      C.hair,
      { b: 3 },
    );
    pen.curve(`M${x - 4} ${y - 9} Q${x + 2} ${y - 11} ${x + 6} ${y - 6}`, C.hair[4]);
    pen.dot(x + (view === 'side' ? 3 : 3), y + 3, 1, 1, C.black); // Painted on, every morning.
  },
};
const tamsel = person({
  height: 65,
  wide: 7,
  hem: 6.8,
  face: tamselFace,
  top: C.purple,
  trousers: C.stone,
  shoe: C.night,
  dress(pen, view, { shoulder, hip }) {
    if (view === 'back') return;
    // In profile the middle of the chest moves 2 forward, and seam, lapels and scarf are all
    // measured from it.
    const x = view === 'side' ? 2 : 0;
    pen.line(x, shoulder + 8, x, hip, C.purple[0]);
    pen.part(pen.poly([x - 5, shoulder, x - 1, shoulder - 1, x, shoulder + 12, x - 4, shoulder + 6]), C.purple, {
      b: 3,
      sh: 0,
    });
    pen.part(pen.poly([x + 5, shoulder, x + 1, shoulder - 1, x, shoulder + 12, x + 4, shoulder + 6]), C.purple, {
      b: 3,
      sh: 0,
    });
    // Painted last, so that the scarf lies over the inner edges of both lapels.
    pen.part(
      pen.path(
        `M${x - 3.4} ${shoulder - 2} Q${x} ${shoulder + 1} ${x + 3.4} ${shoulder - 2} L${x + 2.4} ${shoulder + 6} Q${x} ${shoulder + 9} ${x - 2.4} ${shoulder + 6} Z`,
      ),
      C.cream,
      { b: 4, sh: 1 },
    );
  },
});

/** His skin is a matter of breathing. */
export const ODDRICK_SKIN: Readonly<Record<string, Ramp>> = {
  blue: C.sky,
  red: C.red,
  green: C.slime,
  yellow: C.yellow,
  purple: C.lilac,
};

/**
 * One skin colours the face, the legs and the gap at the neck, so the whole figure has to be built
 * anew for each colour.
 */
const robe = (skin: Ramp) =>
  person({
    height: 63,
    legs: 0.36,
    wide: 6.6,
    hem: 8.4,
    face: oddrickFace(skin),
    top: C.cream,
    topB: 3,
    trousers: skin,
    shoe: C.oak,
    shoeB: 2,
    skirt: 14,
    dress(pen, view, { shoulder, hip, hem }) {
      pen.part(pen.rect(-hem, hip - 6, hem * 2, 2.4), C.orange, { b: 2, sh: 0 });
      if (view === 'back') return;
      const x = view === 'side' ? 2 : 0;
      pen.part(pen.poly([x - 3, shoulder - 1, x + 3, shoulder - 1, x, shoulder + 6]), skin, flat(2));
      pen.part(pen.poly([x + 2, hip - 4, x + 5, hip - 4, x + 5, hip + 7, x + 3, hip + 7]), C.orange, { b: 2, sh: 0 });
      // The beads hang in a curve: the middle one 13 below the shoulder, the outer two 8.2.
      for (const bead of [-2, -1, 0, 1, 2])
        pen.dot(x + bead * 2 - 0.5, shoulder + 13 - Math.abs(bead) * 2.4, 2, 2, C.teal[2]);
    },
  });
/**
 * Figures already built, by colour name. Without the store, every picture drawn would build a
 * person again.
 */
const robes = new Map<string, Costume>();
const oddrick: Costume = {
  ...robe(C.skin),
  moves: { magic: [8, 8], hypno: [8, 6] },
  draw(pen, pose, art) {
    const colour = pose.v ?? '';
    let costume = robes.get(colour);
    // A pose without a colour is kept under the empty name. A name that is not in the table gets
    // plain skin, and its own entry in the store.
    if (!costume) robes.set(colour, (costume = robe(ODDRICK_SKIN[colour] ?? C.skin)));
    if (pose.act !== 'magic') {
      costume.draw(pen, pose, art);
      return;
    }
    // He stands a hand above the floor, which costs extra.
    const turn = pose.anim ?? 0;
    // He floats at 4, then 5 for three pictures, 4 again, then 3 for three, which closes the round
    // of eight.
    const up = 4 + Math.round(Math.sin((turn / 8) * Math.PI * 2));
    // The trick overrules the pose: whichever way he was turned and whatever he was saying, he
    // faces front, silent, with his eyes shut.
    costume.draw(pen.moved(0, -up), { ...pose, act: 'scared', dir: 's', talk: false, blink: true }, art);
    for (let spark = 0; spark < 8; spark++) {
      // Eight sparks sit evenly on an oval 40 wide and 60 high and move on by 22.5 degrees a
      // picture. They use the unmoved pen, so the ring stays level while he bobs inside it.
      const angle = ((spark + turn * 0.5) / 8) * Math.PI * 2;
      pen.dot(Math.cos(angle) * 20, -42 + Math.sin(angle) * 30, 2, 2, C.cycle[(spark + turn) % 8]!);
    }
  },
};

const tavraBody = person({
  height: 62,
  wide: 7,
  hem: 6.4,
  face: tavraFace,
  top: C.pistachio,
  topB: 3,
  trousers: C.skin,
  shoe: C.orchid,
  shoeB: 2,
  skirt: 10,
  dress(pen, view, { shoulder, waist }) {
    pen.part(pen.rect(-6, waist + 2, 12, 2.4), C.orchid, { b: 2, sh: 0 });
    if (view === 'back') return;
    const x = view === 'side' ? 2 : 0;
    for (let bead = -2; bead <= 2; bead++) pen.dot(x + bead * 2 - 1, shoulder + 3 - Math.abs(bead), 2, 2, C.orchid[3]);
  },
});
const tavra: Costume = {
  ...tavraBody,
  h: 88,
  draw(pen, pose, art) {
    const { act = '' } = pose;
    // Returns early, so neither body nor head is painted behind the feet.
    if (act === 'faint') {
      // Only her feet are to be seen, and they are polite.
      for (const side of [-1, 1]) {
        pen.part(pen.cap(side * 4, -10, side * 5, -22, 3, 2.6), C.skin, { b: 3 });
        pen.part(pen.ell(side * 5.4, -25, 3, 4.6), C.orchid, { b: 2 });
      }
      return;
    }
    // Translates her own acts into ones the body is given. The empty entry must be read with ??,
    // as || would take it for missing and pass "frazzled" on.
    const acts: Readonly<Record<string, string>> = { up: 'scared', frazzled: '', point: 'point' };
    tavraBody.draw(pen, { ...pose, act: acts[act] ?? act, blink: pose.blink || act === 'frazzled' }, art);
    if (act !== 'frazzled') return;
    // Three wisps rising from the hair, painted after the body so they lie on top.
    for (const [x, y] of [
      [-9, -92],
      [7, -96],
      [12, -84],
    ] as const)
      pen.curve(`M${x} ${y} Q${x + 3} ${y - 4} ${x} ${y - 8}`, C.grey[4]);
  },
};

/** The cow is an actress of the old school: she waits for her cue and chews. */
const mulva: Costume = {
  h: 58,
  shadow: 30,
  moves: { moo: [2, 3], '': [4, 2] },
  draw: seenFrom({
    // All three views give the same picture, because the cow is only ever painted from her side.
    side: (pen, pose) => cow(pen, pose),
    front: (pen, pose) => cow(pen, pose),
    back: (pen, pose) => cow(pen, pose),
  }),
};

function cow(pen: Pen, pose: Pose): void {
  const { swing, isWalking } = gaitOf(pose);
  const hide = C.grey;
  const spots = C.night;
  // The legs at -19 and 20 step one way while those at -14 and 15 step the other. The first two
  // are the far pair, painted earlier and a shade lower.
  for (const [x, way, b] of [
    [-19, -1, 3],
    [15, 1, 3],
    [-14, 1, 4],
    [20, -1, 4],
  ] as const) {
    const foot = x + (isWalking ? way * swing * 4 : 0);
    pen.part(limb(pen, [x, -18, foot, -3], 3.4, 2.8), hide, { b });
    pen.part(pen.rect(foot - 3, -4, 6, 4), C.hair, { b: 1, sh: 0 });
  }
  pen.part(pen.ell(-7, -17, 6, 4), C.pink, { b: 3 });
  for (const x of [-10, -5]) pen.dot(x, -14, 2, 2, C.pink[1]);
  // The tail hangs at 0, 2, 0 and -2 over four pictures, and its tuft uses the same number to stay
  // attached.
  const sway = Math.sin(((pose.anim ?? 0) / 4) * Math.PI * 2) * 2;
  pen.part(limb(pen, [-26, -38, -31, -28, -30 + sway, -18], 1.3, 1), hide, { b: 4, sh: 0 });
  pen.part(pen.ell(-30 + sway, -15, 2, 3), spots, { b: 0 });
  // The painted region is kept, because the spots below are cut to it; a spot reaching over the
  // edge would otherwise colour the air beside her.
  const body = pen.part(
    pen.path('M-27 -36 Q-24 -43 -2 -41 Q18 -43 24 -38 L25 -22 Q18 -14 -4 -15 Q-24 -14 -27 -22 Z'),
    hide,
    { b: 5, sh: 1, hi: 0 },
  );
  for (const [x, y, rx, ry] of [
    [-18, -33, 7, 6],
    [4, -36, 8, 5],
    [12, -22, 6, 5],
    [-6, -22, 4, 4],
  ] as const)
    pen
      .ell(x, y, rx, ry)
      .and(body)
      .each((px, py) => pen.b.set(px, py, spots[0]));
  const lift = pose.act === 'moo' ? 4 : 0;
  // Neck, head, horns, eyes and ornaments are all measured from this line, so a moo raises them
  // together by 4. The collar and the bell have fixed places and stay down.
  const y = -46 - lift;
  pen.part(limb(pen, [20, -34, 27, y + 4], 8, 6), hide, { b: 5, sh: 1, hi: 0 });
  for (const side of [-1, 1]) {
    pen.part(pen.ell(30 + side * 10, y - 4, 5, 2.6, side * 0.4), hide, { b: 4 });
    pen.part(pen.cap(30 + side * 5, y - 8, 30 + side * 7, y - 13, 1.6, 0.9), C.cream, { b: 3, sh: 0 });
  }
  pen.part(pen.ell(30, y, 8, 9), hide, { b: 5, sh: 1, hi: 0 });
  pen.part(pen.ell(25, y - 3, 3.4, 5), spots, flat(0));
  const open = pose.talk || pose.act === 'moo' ? 3 : 0;
  // The mouth goes under the muzzle painted next, which covers its upper half and leaves a red lip
  // of about 2.4 below.
  if (open) pen.part(pen.ell(31, y + 11, 5, 3.4), C.red, { b: 0, sh: 0, hi: 0 });
  pen.part(pen.ell(31, y + 7, 8, 5), C.pink, { b: 3, hi: 1 });
  for (const x of [28, 33]) pen.dot(x, y + 6, 2, 1, C.pink[1]);
  for (const [x, out] of [
    [26, -1],
    [34.4, 1],
  ] as const) {
    eye(pen, x, y - 2, pose, { w: 2.4, h: 3, look: 0.4, lid: C.black, rim: C.grey[2] });
    // Two lashes on the outer side of each eye, left out when the eyes whirl.
    if (!pose.hypno) for (const lash of [0, 2]) pen.dot(x + out * (1 + lash), y - 6 + lash * 0.5, 1, 1, C.black);
  }
  pen.part(pen.rect(18, -31, 9, 3), C.red, { b: 2, sh: 0 });
  pen.part(pen.ell(23, -26, 3.4, 3.6), C.gold, { b: 3 });
  dressCow(pen, pose.v ?? '', y);
}

/** What turns a cow into a personality. */
function dressCow(pen: Pen, v: string, y: number): void {
  // A name that matches none of these leaves her undressed.
  if (v === 'lampshade') {
    pen.part(pen.path(`M18 ${y - 4} L24 ${y - 18} L37 ${y - 18} L43 ${y - 4} Z`), C.orange, { b: 3 });
    for (let x = 19; x < 43; x += 3) pen.dot(x, y - 4, 1, 3, C.gold[2]);
  } else if (v === 'plate') {
    pen.part(pen.ell(30, y - 10, 13, 3.4), C.cream, { b: 4 });
    pen.part(pen.ell(30, y - 11, 7, 1.6), C.sky, { b: 3, sh: 0, hi: 0 });
  } else if (v === 'cream') {
    // The four blobs are joined before painting, so the beard is treated as one shape and not as
    // four overlapping ones.
    const beard = pen
      .ell(25, y + 12, 5, 4)
      .or(pen.ell(32, y + 14, 6, 5), pen.ell(37, y + 11, 4, 4), pen.ell(31, y + 18, 4, 4));
    pen.part(beard, C.mint, { b: 4 });
  }
}

/** Stuffed with the latest electronics. */
const bear: Costume = {
  h: 30,
  shadow: 0,
  moves: { '': [8, 5] },
  draw(pen, pose) {
    // Being fried changes three things: grey fur, a lower shade, and crosses in place of the
    // whirling eyes.
    const isFried = pose.v === 'fried';
    const fur = isFried ? C.grey : C.oak;
    const b = isFried ? 1 : 3;
    for (const side of [-1, 1]) {
      pen.part(pen.ell(side * 6, -3, 4, 3.4), fur, { b });
      pen.part(pen.ell(side * 8, -11, 3, 4, side * 0.5), fur, { b });
      pen.part(pen.ell(side * 6, -26, 3.4, 3.4), fur, { b });
    }
    pen.part(pen.ell(0, -9, 7, 7.4), fur, { b });
    pen.part(pen.ell(0, -20, 8, 7), fur, { b });
    pen.part(pen.ell(0, -17, 4, 3), C.cream, { b: isFried ? 1 : 3, sh: 0, ol: fur[0]! });
    pen.dot(-1, -19, 2, 1, C.black);
    for (const side of [-1, 1]) {
      if (isFried) {
        pen.line(side * 3.4 - 1.4, -23, side * 3.4 + 1.4, -20, C.black);
        pen.line(side * 3.4 + 1.4, -23, side * 3.4 - 1.4, -20, C.black);
      } else whirl(pen, side * 3.4, -21.4, 2.4, pose.anim ?? 0);
    }
    pen.part(pen.poly([-4, -13, 0, -11.6, 4, -13, 4, -9.6, 0, -11, -4, -9.6]), C.orchid, { b: 3, sh: 0 });
  },
};

/** A toy hot rod with three of them in it; from behind when it flees up the road. */
const ratcar: Costume = {
  h: 40,
  shadow: 24,
  moves: { '*': [2, 8] },
  draw(pen, pose) {
    const shake = (pose.anim ?? 0) % 2;
    // The view from behind is a picture of its own and ends here; every other direction uses the
    // side view below.
    if (pose.dir === 'n') {
      for (const side of [-1, 1]) pen.part(pen.rect(side * 15 - 5, -14, 10, 14), C.grey, { b: 0 });
      for (const [x, y] of [
        [-8, -24],
        [8, -24],
        [0, -28],
      ] as const) {
        for (const side of [-1, 1]) pen.part(pen.ell(x + side * 4, y - 4, 3, 3.2), C.rat, { b: 2 });
        pen.part(pen.ell(x, y + shake, 5, 4.6), C.rat, { b: 3 });
      }
      // The body comes after the rats in both views, which is what seats them inside the car.
      pen.part(pen.path('M-17 -6 L-15 -20 Q0 -24 15 -20 L17 -6 Z'), C.orange, { b: 2 });
      pen.part(pen.poly([-12, -18, -4, -15, -12, -12]), C.yellow, flat(3));
      pen.part(pen.poly([12, -18, 4, -15, 12, -12]), C.yellow, flat(3));
      for (const x of [-7, 4]) pen.part(pen.rect(x, -8, 4, 4), C.grey, { b: 4, sh: 0 });
      return;
    }
    const p = pose.dir === 'w' ? pen.turned() : pen;
    // The front rat is down when the other two are up: with shake at 1 it moves by 1 and they by
    // 0, and in the next picture it is the reverse.
    for (const [x, y] of [
      [-19, -26],
      [-5, -28],
      [9, -25],
    ] as const)
      nibbetHead(p.scaled(x, y, 0.85), x, y + (x > 0 ? shake : 1 - shake), pose, false);
    p.part(p.path('M-26 -8 L-26 -18 Q-20 -21 10 -20 L16 -13 Q28 -13 30 -8 L30 -5 L-26 -5 Z'), C.orange, { b: 2 });
    p.part(p.poly([-6, -15, 14, -14, 24, -10, 8, -9, -4, -10]), C.yellow, flat(3));
    for (const x of [14, 19, 24]) p.part(p.cap(x, -13, x - 3, -20, 1.2, 1.4), C.grey, { b: 4, sh: 0 });
    p.part(p.ell(-16, -7, 8, 8), C.grey, { b: 0 });
    p.part(p.ell(-16, -7, 3.4, 3.4), C.red, { b: 3 });
    p.part(p.ell(22, -5, 5.4, 5.4), C.grey, { b: 0 });
    p.part(p.ell(22, -5, 2.2, 2.2), C.red, { b: 3 });
  },
};
export const station = { director, tamsel, oddrick, tavra, mulva, bear, ratcar } satisfies Record<string, Costume>;
