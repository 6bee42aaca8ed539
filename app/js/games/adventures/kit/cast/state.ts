/*
 * Paints a man in a grey suit and a large marble figure, and offers the man's head, suit, sleeve
 * and lying picture for use elsewhere. For the man seen from front or back, the act is first
 * turned into a stance of hands, feet, sinking and lean, and the painters then work from that; his
 * side view has a smaller table of its own. The marble figure looks its hands up by act as well.
 * In both, the act also decides whether arms are painted before or after the chest, which is what
 * puts them behind or in front of it. Legs are drawn with the plain pen and the upper body with a
 * moved one, so a body can bob or sink over feet that stay put.
 */
import { C } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume, Point, Pose } from '../records.ts';
import { flat, type Gait, gaitOf, legsSide, limb, seenFrom, stars } from './figure.ts';
import { gaveltonHead } from './heads.ts';
import { type Face, head } from './person.ts';

// Those who guard the state, and those who want to be it.

/** Two dark lenses with a light on each, and a bar between them. */
export function shades(pen: Pen, x: number, y: number, wide = 5, apart = 3.6): void {
  for (const side of [-1, 1]) {
    pen.part(pen.rect(x + side * apart - wide / 2, y - 1.6, wide, 4), C.night, { b: 0, sh: 0, hi: 0 });
    pen.dot(x + side * apart - wide / 2 + 0.6, y - 1, 1, 1, C.night[4]);
  }
  // The bar spans both lenses from outer edge to outer edge: with the defaults it starts 6.1 left
  // of the middle and is 12.2 long.
  pen.dot(x - apart - wide / 2, y - 2, apart * 2 + wide, 1, C.black);
}

/** He has a face, too; it is in another file. */
export const harnicFace: Face = {
  rx: 7.6,
  ry: 10.2,
  brow: C.hair[0],
  mood: -1,
  nose: [1.9, 2.6],
  mouth: { y: 6, w: 3 },
  over(pen, view, x, y, { act, talk }) {
    // In profile the features sit 3.4 further forward than the middle of the head.
    const front = x + (view === 'side' ? 3.4 : 0);
    if (view !== 'back') {
      if (view === 'side') {
        pen.part(pen.rect(x + 1.6, y - 3, 7.4, 4.6), C.night, { b: 0, sh: 0, hi: 0 });
        pen.dot(x - 3, y - 2.6, 5, 1, C.black);
      } else shades(pen, x, y - 1);
      // The wide mouth needs both the act and talk, so it closes between the words of a song.
      if (talk && act === 'sing') {
        pen.part(pen.ell(front, y + 6, 3.6, 3), C.red, { ...flat(0), ol: C.skin[0] });
        pen.dot(front - 2, y + 3.8, 4, 1, C.white);
        pen.dot(front - 1.4, y + 7.4, 3, 1, C.red[3]);
      }
    }
    // Cut with a ruler, by somebody of the same service.
    pen.part(
      view === 'back'
        ? pen.path(`M${x - 8} ${y + 2} L${x - 8} ${y - 10} L${x + 8} ${y - 10} L${x + 8} ${y + 2} Z`)
        : pen.path(
            `M${x - 8} ${y - 3} L${x - 7.4} ${y - 11.4} L${x + 7.4} ${y - 11.4} L${x + 8} ${y - 3} L${x + 6.4} ${y - 6.4} L${x - 6.4} ${y - 6.4} Z`,
          ),
      C.hair,
      { b: 2 },
    );
    // The earpiece shows from all sides, but its curly wire is left out in profile.
    const ear = x + (view === 'side' ? -2 : 7.6);
    pen.dot(ear, y + 1, 1, 2, C.grey[4]);
    if (view !== 'side')
      pen.curve(
        `M${ear} ${y + 2} Q${ear + 2.4} ${y + 5} ${ear} ${y + 7} Q${ear - 2} ${y + 9} ${ear} ${y + 11}`,
        C.grey[4],
      );
  },
};

/** His head around a point; `act: 'sing'` opens the mouth wide. */
export const harnicHead = (pen: Pen, x: number, y: number, pose: Pose = {}): void => head(pen, x, y, harnicFace, pose);

/** A suit from one height to another: white shirt, red tie, lapels. */
export function suit(
  pen: Pen,
  top: number,
  bottom: number,
  wide: number,
  ramp = C.grey as readonly number[],
  b = 1,
): void {
  // The outline is built around x = 0, so a caller who wants the suit elsewhere has to move the
  // pen first.
  const middle = (top + bottom) / 2;
  pen.part(
    pen.path(
      `M${-wide + 2} ${top} Q0 ${top - 3.4} ${wide - 2} ${top} Q${wide + 2.6} ${middle} ${wide} ${bottom} L${-wide} ${bottom} Q${-wide - 2.6} ${middle} ${-wide + 2} ${top} Z`,
    ),
    ramp,
    { b },
  );
  // Shirt, tie and lapels are measured by this depth, which a long coat can't stretch beyond twice
  // its half width. For the agent, 30 high and 9.6 wide, it is 19.2, and the shirt ends in a point
  // about 14.6 below the top of the suit's side.
  const deep = Math.min(bottom - top, wide * 2);
  pen.part(pen.poly([-wide * 0.42, top - 1, wide * 0.42, top - 1, 0, top + deep * 0.76]), C.grey, flat(5));
  pen.part(
    pen.poly([-1.6, top + 0.6, 1.6, top + 0.6, 2, top + deep * 0.5, 0, top + deep * 0.66, -2, top + deep * 0.5]),
    C.red,
    flat(2),
  );
  // The lapel lines are one step lower in the ramp than the cloth; the clamp keeps b = 0 from
  // reaching for index -1.
  for (const side of [-1, 1])
    pen.curve(
      `M${side * wide * 0.46} ${top - 1} L${side * wide * 0.6} ${top + deep * 0.34} L0 ${top + deep * 0.8}`,
      ramp[Math.max(0, b - 1)]!,
    );
  pen.line(-wide + 1, bottom - 1, wide - 1, bottom - 1, C.black);
}

/** An arm in a sleeve, from its shoulder to the hand; the elbow hangs down as far as there is slack. */
export function sleeve(pen: Pen, [x, y]: Point, [toX, toY]: Point, b = 1, ramp = C.grey as readonly number[]): void {
  // An arm counts as 25 long. From shoulder (9, -58) to hand (11.4, -37) is about 21.1, which
  // leaves a slack of 1.6 and puts the elbow near (11.5, -46.7). A hand 25 or more away gives no
  // slack, and the elbow lies on the straight line.
  const slack = Math.max(0, 25 - Math.hypot(toX - x, toY - y)) * 0.42;
  // The elbow goes out to the side the hand is on. A hand at exactly 0 leaves the choice to the
  // shoulder, and if that is 0 too, it goes right; without the last step the elbow would not move
  // out at all.
  const out = Math.sign(toX || x) || 1;
  const elbow = [(x + toX) / 2 + out * slack * 0.8, (y + toY) / 2 + slack * 0.5] as const;
  // The hand is painted first so that the end of the sleeve lies over the wrist.
  pen.part(pen.ell(toX, toY, 2.7, 2.6), C.skin, { b: 3 });
  const cuff = [x + (toX - x) * 0.9, elbow[1] + (toY - elbow[1]) * 0.86] as const;
  // The cloth stops 86% of the way from elbow to hand, which leaves the hand showing.
  pen.part(limb(pen, [x, y, ...elbow, elbow[0] + (toX - elbow[0]) * 0.86, cuff[1]], 3.4, 2.7), ramp, { b });
}

/**
 * Hands are measured on the upper body and move with its sinking and leaning. Feet are measured
 * from the floor and don't.
 */
interface Stance {
  /** Left and right, as we see them. */
  hands: readonly [Point, Point];
  /**
   * A negative y lifts a foot. Left out, both feet stand on the floor at -5 and 5.
   */
  feet?: readonly [Point, Point];
  /** How far the hips sink, and where they lean. */
  drop?: number;
  lean?: number;
}

/** What an agent does with four limbs; `turn` goes round once in each of his eight pictures. */
function stanceOf({ act, frame = 0 }: Pose, { swing, isWalking }: Gait): Stance {
  // Picture 0 gives sin 0 and cos 1, picture 2 gives sin 1, and picture 6 gives sin -1.
  const turn = (frame / 8) * Math.PI * 2;
  const [sin, cos] = [Math.sin(turn), Math.cos(turn)];
  // At most one of these two is above zero, so one foot works while the other carries him: the
  // right one in pictures 1 to 3, the left one in 5 to 7.
  const kick = Math.max(0, sin);
  const other = Math.max(0, -sin);
  switch (act) {
    case 'phone':
      return {
        hands: [
          [-11, -37],
          [8.6, -68],
        ],
      };
    // The hands change sides here, which crosses the arms over the chest.
    case 'block':
      return {
        hands: [
          [5, -51],
          [-5, -49],
        ],
      };
    // As cos is taken without its sign, he dips twice in each round while the hands go up and down
    // once, in opposition.
    case 'sing':
      return {
        hands: [
          [-17, -47 - sin * 3],
          [17, -47 + sin * 3],
        ],
        drop: Math.abs(cos),
      };
    case 'point':
      return {
        hands: [
          [-10, -39],
          [22, -72 + sin * 2],
        ],
        lean: 1.4,
      };
    // In picture 2 the left hand is down at -45 and the right up at -75, the right foot is out at
    // (11, -4), and the body leans 4 to the right at its full height.
    case 'dance':
      return {
        hands: [
          [-16, -60 + sin * 15],
          [16, -60 - sin * 15],
        ],
        feet: [
          [-6 - other * 5, -other * 4],
          [6 + kick * 5, -kick * 4],
        ],
        drop: Math.abs(cos) * 3,
        lean: sin * 4,
      };
    // The feet stay wide and flat while the hips sink by 8 to 14.
    case 'squat':
      return {
        hands: [
          [-14, -36 + sin * 2],
          [14, -36 - sin * 2],
        ],
        feet: [
          [-12, 0],
          [12, 0],
        ],
        drop: 11 + sin * 3,
      };
    // In picture 2 the right foot is at (22, -32) and the body leans 2 the other way, as a
    // counterweight.
    case 'kick':
      return {
        hands: [
          [-20, -57],
          [20, -57],
        ],
        feet: [
          [-5 - other * 17, -other * 32],
          [5 + kick * 17, -kick * 32],
        ],
        drop: Math.abs(cos) * 2,
        lean: -sin * 2,
      };
    case 'up':
      return {
        hands: [
          [-13, -89 + sin * 2],
          [13, -89 - sin * 2],
        ],
      };
    case 'wave':
      return {
        hands: [
          [-11, -37],
          [16 + sin * 5, -82],
        ],
      };
    case 'thumb':
      return {
        hands: [
          [-11, -37],
          [13, -56],
        ],
      };
    case 'reach':
      return {
        hands: [
          [-11, -37],
          [10, -54],
        ],
      };
    // Unknown or absent acts end up here, the only case that uses the gait. With swing at 1 the
    // right foot rises by 4 and the left hand by 2, so opposite limbs go together.
    default:
      return {
        hands: [
          [-11.4, -37 - swing * 2],
          [11.4, -37 + swing * 2],
        ],
        feet: isWalking
          ? [
              [-5, -Math.max(0, -swing) * 4],
              [5, -Math.max(0, swing) * 4],
            ]
          : [
              [-5, 0],
              [5, 0],
            ],
      };
  }
}

function shoesAndLegs(
  pen: Pen,
  {
    feet = [
      [-5, 0],
      [5, 0],
    ],
    drop = 0,
    lean = 0,
  }: Stance,
): void {
  for (const [at, [x, y]] of feet.entries()) {
    const side = at ? 1 : -1;
    // The hips take only half of the lean, between the upper body, which takes all of it, and the
    // feet, which take none.
    const [hipX, hipY] = [side * 4 + lean * 0.5, -33 + drop];
    // Sinking pushes the knees outwards. In a squat with drop 11 and the right foot at 12, the hip
    // is at (4, -22) and the knee at about (14, -12).
    const knee = [(hipX + x) / 2 + side * (1 + drop * 0.45), (hipY + y) / 2 - 1] as const;
    pen.part(pen.ell(x + side * 1.2, y - 1.8, 4.4, 2.6), C.night, { b: 0 });
    pen.part(limb(pen, [hipX, hipY, ...knee, x, y - 4.6], 4.4, 3.3), C.grey, { b: at ? 1 : 1 });
  }
}

function wornBy(pen: Pen, { v }: Pose, top: number): void {
  if (v !== 'sec') return;
  // An order that has no duties.
  pen.part(pen.poly([4, top + 7, 9, top + 7, 8, top + 15, 6.4, top + 12, 5, top + 15]), C.blue, { b: 3, sh: 0 });
  pen.part(pen.ell(6.4, top + 7, 2.8, 2.8), C.gold, { b: 3 });
}

const agentStands = seenFrom({
  front(pen, pose, gait) {
    const stance = stanceOf(pose, gait);
    const { hands, drop = 0, lean = 0 } = stance;
    // Sinking is subtracted, so a drop of 11 moves the upper body down as far as the hips go in
    // the legs. The bob lifts the upper body alone.
    const up = gait.bob - drop;
    shoesAndLegs(pen, stance);
    const body = pen.moved(lean, -up);
    const shoulders = [
      [-9, -58],
      [9, -58],
    ] as const;
    // In these acts the hands are in front of the chest or face, so the arms must wait until suit
    // and head are done. Any other act has them painted first and partly covered.
    const isBefore = ['block', 'phone', 'thumb', 'reach'].includes(pose.act ?? '');
    const arms = () => {
      for (const [at, hand] of hands.entries()) sleeve(body, shoulders[at]!, hand, at ? 1 : 2);
    };
    if (!isBefore) arms();
    suit(body, -61, -31, 9.6);
    wornBy(body, pose, -61);
    harnicHead(body, 0, -72, pose);
    if (isBefore) arms();
    // The phone and the thumb belong to the right hand and use the same moved pen, so they stay
    // with it when the body moves.
    const [x, y] = hands[1];
    if (pose.act === 'phone') body.part(body.cap(x + 1, y - 6, x + 1, y + 5, 1.8), C.night, { b: 1 });
    if (pose.act === 'thumb') body.part(body.cap(x, y, x, y - 5, 1.2), C.skin, { b: 4, sh: 0 });
  },
  side(pen, pose, gait) {
    const up = gait.bob;
    const { act, frame = 0 } = pose;
    const sway = Math.sin((frame / 8) * Math.PI * 2);
    legsSide(pen, gait, -32, { trousers: C.grey, shoe: C.night, shoeB: 0, length: 28, b: 1 });
    // Hands for the near arm only, before the bob. An act that is not listed here, such as a
    // dance, looks like plain standing or walking from the side.
    const reach: Readonly<Record<string, Point>> = {
      point: [20, -64],
      sing: [15, -50 + sway * 3],
      reach: [15, -56],
      wave: [13 + sway * 4, -82],
      up: [6, -88],
      block: [9, -50],
    };
    const hand = reach[act ?? ''];
    // The far arm is painted only when no act has claimed the near one. The two then swing against
    // each other, with the body between them.
    if (!hand) sleeve(pen, [0, -57 - up], [1 + gait.swing * 9, -37 - up], 0);
    pen.part(
      pen.path(
        `M-6 ${-61 - up} Q0 ${-64 - up} 6 ${-61 - up} Q9.4 ${-48 - up} 8 -30 L-8 -30 Q-9 ${-48 - up} -6 ${-61 - up} Z`,
      ),
      C.grey,
      { b: 1 },
    );
    pen.part(pen.poly([3, -62 - up, 6.4, -61 - up, 7.6, -48 - up]), C.grey, flat(5));
    pen.line(6, -60 - up, 7.6, -50 - up, C.red[2]);
    head(pen, 1, -72 - up, harnicFace, pose, 'side');
    // The bob is taken off the listed hand as well, or the arm would stretch and shrink at every
    // step.
    sleeve(pen, [-1, -57 - up], hand ? [hand[0], hand[1] - up] : [1 - gait.swing * 9, -37 - up], 2);
  },
  back(pen, pose, gait) {
    const stance = stanceOf(pose, gait);
    const up = gait.bob - (stance.drop ?? 0);
    shoesAndLegs(pen, stance);
    const body = pen.moved(0, -up);
    // From behind, the arms come before the coat whatever the act is, so hands held at the chest
    // vanish behind his back.
    for (const [at, hand] of stance.hands.entries()) sleeve(body, [at ? 9 : -9, -58], hand, 1);
    body.part(body.path('M-8 -61 Q0 -64 8 -61 Q12 -46 9.6 -31 L-9.6 -31 Q-12 -46 -8 -61 Z'), C.grey, { b: 1 });
    body.line(0, -42, 0, -32, C.grey[0]);
    head(body, 0, -72, harnicFace, pose, 'back');
  },
});

/** The agent, out for the count: he lies with his head to the left, and files it under "rest". */
export function harnicLying(pen: Pen, pose: Pose = {}): void {
  // The lying man is put together from shapes of his own, not from the standing figure laid on its
  // side; a change to the suit above does not reach him.
  for (const y of [-5, -9]) {
    pen.part(pen.ell(33, y, 3, 4.4), C.night, { b: 0 });
    pen.part(pen.cap(8, y, 29, y, 4, 3.2), C.grey, { b: 1 });
  }
  pen.part(pen.path('M-14 -14 Q-2 -17 10 -13 L10 -2 Q-2 0 -14 -1 Z'), C.grey, { b: 1 });
  pen.part(pen.poly([-14, -11, -14, -5, -1, -8]), C.grey, flat(5));
  pen.line(-13, -8, -3, -8, C.red[2]);
  sleeve(pen, [-9, -4], [6, -1], 2);
  sleeve(pen, [-10, -12], [-18, -27], 2);
  // Talk is switched off so that a line spoken in the meantime can't move his lips.
  head(pen.moved(-23, -9), 0, 0, harnicFace, { ...pose, talk: false });
}

/** The agent who guards the house. There are as many of him as are needed. */
const harnic: Costume = {
  h: 86,
  moves: { ko: [12, 6] },
  draw(pen, pose) {
    if (pose.act !== 'ko') {
      agentStands(pen, pose);
      return;
    }
    harnicLying(pen, pose);
    // The stars circle 15 above the middle of the lying head at (-23, -9); move one and the other
    // has to follow.
    stars(pen, -23, -24, pose.anim ?? 0);
  },
};

/** Six metres of marble in a frock coat. The painter is the same from both sides: he turns as a whole, or not at all. */
function marble(pen: Pen, pose: Pose): void {
  const { swing, bob, isWalking } = gaitOf(pose);
  const isBack = pose.dir === 'n';
  const stone = C.stone;
  const up = isWalking ? bob * 2 : 0;
  for (const side of [-1, 1]) {
    // Only the leg that swing points to is lifted, by up to 7, and the shin shortens with the foot
    // because the top of the leg stays at -46.
    const lift = isWalking ? Math.max(0, side * swing) * 7 : 0;
    pen.part(pen.ell(side * 11, -4 - lift, 10, 4.6), stone, { b: 2 });
    pen.part(pen.cap(side * 9, -46, side * 10, -9 - lift, 8, 7), stone, { b: 2 });
  }
  // Everything from here on rides on this pen and rocks from side to side with the step, while the
  // legs above keep to the floor.
  const body = pen.moved(isWalking ? swing * 2 : 0, -up);
  const arms: Readonly<Record<string, readonly [Point, Point]>> = {
    lapel: [
      [-10, -80],
      [10, -80],
    ],
    rage: [
      [-34, -122],
      [34, -122],
    ],
    point: [
      [-27, -58],
      [40, -100],
    ],
    think: [
      [-12, -64],
      [8, -98],
    ],
  };
  // An act without an entry gets hanging arms that swing in opposition.
  const hands = arms[pose.act ?? ''] ?? [
    [-28, -56 - swing * 5],
    [28, -56 + swing * 5],
  ];
  // Decides two things at once: arms painted after the coat, and elbows held at a fixed point out
  // to the side, since halfway to the chest would leave them inside the body.
  const isBefore = pose.act === 'lapel' || pose.act === 'think';
  const drawArms = () => {
    for (const [at, [x, y]] of hands.entries()) {
      const side = at ? 1 : -1;
      // For a hanging right hand at (28, -56) this gives an elbow at (29.5, -75), pushed 4 out
      // from the middle.
      const elbow = isBefore ? ([side * 30, -74] as const) : ([(side * 23 + x) / 2 + side * 4, (-94 + y) / 2] as const);
      body.part(body.ell(x, y, 5, 5), stone, { b: 4 });
      body.part(
        limb(body, [side * 21, -94, ...elbow, x + (elbow[0] - x) * 0.2, y + (elbow[1] - y) * 0.2], 7.4, 5.6),
        stone,
        {
          b: 3,
        },
      );
    }
  };
  if (!isBefore) drawArms();
  body.part(
    body.path('M-20 -101 Q0 -108 20 -101 Q28 -82 22 -62 L27 -32 Q0 -27 -27 -32 L-22 -62 Q-28 -82 -20 -101 Z'),
    stone,
    { b: 3, sh: 2 },
  );
  for (const x of [-17, -9, 9, 17]) body.curve(`M${x * 0.8} -60 Q${x} -46 ${x * 1.2} -33`, stone[1]);
  if (isBack) {
    body.line(0, -64, 0, -31, stone[0]);
    body.curve('M-12 -98 Q0 -92 12 -98', stone[1]);
  } else {
    // Under the coat, breeches that no chisel has finished.
    body.part(body.path('M-4 -67 L4 -67 L13 -30 L-13 -30 Z'), stone, { b: 1, sh: 1, hi: 0, ol: stone[0] });
    body.part(body.poly([-8, -104, 8, -104, 5, -66, -5, -66]), stone, { b: 4, sh: 0, ol: stone[1] });
    for (const y of [-92, -83, -74]) body.dot(-1, y, 2, 2, stone[1]);
    for (const side of [-1, 1])
      body.part(body.poly([side * 7, -105, side * 14, -98, side * 5, -68]), stone, { b: 3, sh: 0, ol: stone[1] });
  }
  if (isBack) {
    body.part(body.ell(0, -117, 11, 13), stone, { b: 3 });
    body.part(body.path('M-13 -108 Q-15 -132 0 -132 Q15 -132 13 -108 Q0 -100 -13 -108 Z'), stone, { b: 4 });
    for (const y of [-124, -117, -110]) body.curve(`M-10 ${y} Q0 ${y + 4} 10 ${y}`, stone[1]);
    if (pose.v === 'beacon') {
      body.part(body.ell(0, -86, 4.4, 4.4), C.grey, { b: 2 });
      // The lamp changes between two shades with each picture, dark on odd ones. It sits on the
      // back and shows in that view only.
      body.part(body.ell(0, -86, 2.6, 2.6), C.red, flat((pose.anim ?? 0) % 2 ? 1 : 4));
    }
  } else {
    // The head is drawn around its own origin, so that enlarging it by 1.16 does not move it off
    // the neck. The cheeks below use the same pen and grow along with it.
    const face = body.moved(0, -118).scaled(0, 0, 1.16);
    gaveltonHead(face, 0, 0, pose);
    if (pose.v === 'love' || pose.v === 'crack')
      for (const side of [-1, 1]) face.part(face.ell(side * 6.4, 3, 2.4, 1.6), C.pink, flat(2));
    if (pose.v === 'crack') {
      // It runs from where the heart would be.
      const crack = 'M-14 -99 L-6 -92 L-11 -84 L-2 -76 L-7 -68 L3 -58 L-2 -48';
      body.curve(crack, C.black);
      // The same line once more, one pixel to the right in stone, gives the black crack an edge.
      body.moved(1, 0).curve(crack, C.stone[0]);
      body.part(body.ell(-8, -88, 2.6, 2.4), C.red, flat(3));
    }
  }
  if (isBefore) drawArms();
}

const gavelton: Costume = {
  h: 140,
  shadow: 27,
  // West is the east picture on a turned pen, so the lopsided arms and the crack turn along with
  // the rest.
  draw: (pen, pose) => marble(pose.dir === 'w' ? pen.turned() : pen, pose),
};

/**
 * The check with satisfies holds each entry to Costume and still keeps the exact names as keys.
 */
export const state = { harnic, gavelton } satisfies Record<string, Costume>;
