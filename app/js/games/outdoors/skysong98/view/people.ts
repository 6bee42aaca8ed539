/*
 * Paints people and a goose out of simple shapes, afresh from a look and an acting at each call.
 * No state is kept between calls: steps, breath, blinking and swaying all follow from the time
 * passed in. A person is built in layers from back to front, legs, back arm, body, head, front arm
 * and held thing, and later layers cover earlier ones, so the order of calls is part of the
 * drawing. Shapes are laid out facing right, with y growing downwards and the feet at 0; the head
 * has an origin of its own.
 */
import { Brush, ink, type Pen, type Point, tone } from './brush.ts';

/**
 * A new mood needs an entry in both tables of paintFace, for the brows and for the mouth. The
 * goose shows only 'sad' and 'angry'; the other moods look alike on him.
 */
export type Mood = 'joy' | 'sad' | 'angry' | 'calm' | 'brave' | 'laugh';
/**
 * Each pose needs its arms in armsOf. Lean, head tilt, eyes and mouth fall back to a resting form
 * for poses they do not mention.
 */
export type PoseName = 'rest' | 'walk' | 'sing' | 'gasp' | 'point' | 'conduct';

export interface PersonLook {
  skin: string;
  hair: string;
  /** How the hair is worn. */
  style: 'braid' | 'bun' | 'bald' | 'short' | 'mane' | 'curls' | 'none';
  /**
   * Each kind also gets the moustache; 'moustache' means that and nothing more.
   */
  beard?: 'long' | 'round' | 'moustache' | 'whiskers';
  hat?: 'scarf' | 'cap' | 'conductor' | 'top' | 'wreath' | 'felt';
  /**
   * Red when left out.
   */
  hatColour?: string;
  /** A sarafan, a long coat, a tailcoat, an apron over a shirt. */
  dress: 'sarafan' | 'coat' | 'tails' | 'apron' | 'bride';
  /**
   * Its third character also shifts the moment of blinking, so a new colour can change that too.
   */
  cloth: string;
  trim: string;
  /** Against somebody of usual size. */
  tall?: number;
  /**
   * Widens the trunk, the shoulders and the resting elbows, but not the head, hands or feet.
   */
  wide?: number;
  old?: boolean;
  /**
   * Held in the front hand, whatever the pose.
   */
  holds?: 'fork' | 'baton' | 'sticks' | 'lantern' | 'keys' | 'hammer' | 'bowl';
  glasses?: boolean;
}

export interface Acting {
  pose: PoseName;
  mood: Mood;
  /** Seconds that run on. */
  time: number;
  /** How far the mouth is open, 0 to 1; nothing while silent. */
  mouth?: number;
  /** 1 looks right, −1 left. */
  flip?: number;
}

const turn = 2 * Math.PI;

/** Paints somebody whose feet stand at the pen's origin, 190 high when of usual size. */
export function paintPerson(pen: Pen, look: PersonLook, acting: Acting): void {
  const brush = new Brush(pen, 2.4);
  const { tall = 1, wide = 1 } = look;
  // Phase of the step in radians. 0 stands for not walking, and paintLegs tests for just that.
  const walk = acting.pose === 'walk' ? acting.time * 7.4 : 0;
  const breath = Math.sin(acting.time * 2.1) * 1.1;
  // A walker rises up to 4 twice in each full stride, as the sine loses its sign; the others only
  // breathe, by about half a unit.
  const bob = acting.pose === 'walk' ? -Math.abs(Math.sin(walk)) * 4 : breath * 0.5;
  pen.save();
  // A flip of −1 mirrors the whole figure, so nothing further down needs to know which way it
  // looks.
  pen.scale((acting.flip ?? 1) * tall, tall);
  // Legs come before the bob and the lean are applied, so the feet stay on the ground while the
  // rest moves.
  paintLegs(brush, look, walk);
  pen.translate(0, bob);
  const lean =
    acting.pose === 'gasp'
      ? -0.09
      : acting.pose === 'sing'
        ? -0.03 + Math.sin(acting.time * 3) * 0.02
        : acting.pose === 'walk'
          ? 0.05
          : 0;
  // Moving to the hips, turning and moving back makes the body lean about a point 44 above the
  // ground. Turned about the origin, it would tip over its feet and slide off its legs. A positive
  // lean goes forwards.
  pen.translate(0, -44);
  pen.rotate(lean);
  pen.translate(0, 44);
  const arms = armsOf(acting, wide);
  // The back arm must come before the body, which hides its shoulder; the front arm comes after
  // body and head, so a raised hand passes before them.
  paintArm(brush, look, arms[0]);
  paintBody(brush, look, wide, walk);
  paintHead(brush, look, acting, -134);
  paintArm(brush, look, arms[1]);
  paintHeld(brush, look, arms[1][2]!, acting);
  pen.restore();
}

function paintLegs(brush: Brush, look: PersonLook, walk: number): void {
  const isLong = look.dress === 'sarafan' || look.dress === 'bride';
  for (const side of [-1, 1]) {
    // The two feet are half a turn apart. With the phase at a quarter turn the left foot is at −9
    // + 13 = 4 and the right one at 9 − 13 = −4, so they cross.
    const swing = walk ? Math.sin(walk + (side > 0 ? Math.PI : 0)) : 0;
    // The cosine is positive just while the foot swings forwards, so it is lifted then, by at most
    // 7, and stays down on its way back.
    const lift = walk ? Math.max(0, Math.cos(walk + (side > 0 ? Math.PI : 0))) * 7 : 0;
    const x = side * 9 + swing * 13;
    // Long skirts hide the legs, so only the shoes are painted.
    if (!isLong)
      brush.limb(tone(look.trim, 0.55), 11, [
        [side * 9, -50],
        [x, -10 - lift],
      ]);
    brush.soft(isLong ? '#8a5a34' : '#4a2e2a', [
      [x - 8, -14 - lift],
      [x + 4, -15 - lift],
      [x + 17, -5 - lift],
      [x + 15, 1 - lift],
      [x - 8, 1 - lift],
    ]);
  }
}

type Arm = readonly [shoulder: Point, elbow: Point, hand: Point];

function armsOf({ pose, time }: Acting, wide: number): readonly [back: Arm, front: Arm] {
  const beat = Math.sin(time * 4);
  // Runs at the same 7.4 as the step in paintPerson, and the two must change together. Each arm
  // swings against the leg on its own side. Here it is the sine itself, not the phase.
  const walk = Math.sin(time * 7.4);
  const [left, right]: [Point, Point] = [
    [-21 * wide, -104],
    [19 * wide, -104],
  ];
  // Each row holds back elbow, back hand, front elbow, front hand. The Record type makes the
  // compiler ask for a row for each pose. Only the resting elbows follow the width; the other
  // points are fixed.
  const shapes: Record<PoseName, readonly [Point, Point, Point, Point]> = {
    rest: [
      [-30 * wide, -82],
      [-24, -62],
      [29 * wide, -82],
      [25, -62 + beat],
    ],
    walk: [
      [-28 - walk * 6, -82],
      [-24 - walk * 16, -64],
      [26 + walk * 6, -82],
      [24 + walk * 16, -64],
    ],
    sing: [
      [-40, -96],
      [-50, -118 + beat * 4],
      [40, -94],
      [54, -114 - beat * 4],
    ],
    gasp: [
      [-36, -92],
      [-20, -122],
      [34, -92],
      [20, -122],
    ],
    point: [
      [-31, -82],
      [-22, -64],
      [46, -106],
      [76, -114 + beat * 2],
    ],
    conduct: [
      [-42, -100],
      [-48 - beat * 8, -124 - beat * 9],
      [40, -100],
      [56 + beat * 12, -126 + beat * 12],
    ],
  };
  const [backElbow, backHand, elbow, hand] = shapes[pose];
  return [
    [left, backElbow, backHand],
    [right, elbow, hand],
  ];
}

function paintArm(brush: Brush, { dress, cloth, trim, skin }: PersonLook, [shoulder, elbow, hand]: Arm): void {
  // Sarafan, bride and apron are worn over a white shirt, so the sleeves do not take the colour of
  // the cloth.
  const sleeve = dress === 'sarafan' || dress === 'bride' || dress === 'apron' ? '#f6efe0' : cloth;
  brush.limb(sleeve, 13, [shoulder, elbow]);
  // The sleeve ends 72 hundredths of the way from elbow to hand. From an elbow at (29, −82) to a
  // hand at (25, −62) that is (26.12, −67.6).
  const wrist: Point = [elbow[0] + (hand[0] - elbow[0]) * 0.72, elbow[1] + (hand[1] - elbow[1]) * 0.72];
  brush.limb(sleeve, 12, [elbow, wrist]);
  // The cuff starts 4 hundredths of the way back towards the elbow, which gives it the direction
  // of the forearm.
  brush.stroke(trim, 12, [[wrist[0] * 0.96 + elbow[0] * 0.04, wrist[1] * 0.96 + elbow[1] * 0.04], wrist]);
  brush.oval(skin, hand[0], hand[1], 6.6);
}

function paintBody(brush: Brush, look: PersonLook, wide: number, walk: number): void {
  // The skirt takes the bare width factor, while the coat takes a half-width already multiplied by
  // 24. The sway is 0 for anybody who stands.
  if (look.dress === 'sarafan' || look.dress === 'bride') paintSkirt(brush, look, wide, Math.sin(walk) * 3);
  else paintCoat(brush, look, 24 * wide, Math.sin(walk) * 3);
}

function paintSkirt(brush: Brush, { dress, cloth, trim }: PersonLook, wide: number, sway: number): void {
  const w = 24 * wide;
  const shadow = tone(cloth, 0.78);
  // The blouse goes first, as the skirt's upper edge and the straps lie over it.
  brush.soft('#f6efe0', [
    [-w, -112],
    [w, -112],
    [w * 1.05, -78],
    [-w * 1.05, -78],
  ]);
  const hem = dress === 'bride' ? 50 : 40;
  // Only the four hem points take the sway, so the waist stays still while the skirt swings.
  const skirt: Point[] = [
    [-w * 0.74, -102],
    [w * 0.74, -102],
    [w * 0.86, -72],
    [hem * wide + sway, -12],
    [hem * wide * 0.5 + sway, -7],
    [-hem * wide * 0.5 + sway, -7],
    [-hem * wide + sway, -12],
    [-w * 0.86, -72],
  ];
  brush.poly(cloth, skirt);
  // The shaded strip sways along with the hem and keeps within it: at usual width its lower corner
  // is at −37, the skirt's at −40.
  brush.poly(
    shadow,
    [
      [-w * 0.66, -100],
      [-w * 0.3, -100],
      [-hem * wide * 0.46 + sway, -9],
      [-hem * wide + 3 + sway, -13],
      [-w * 0.8, -72],
    ],
    0,
  );
  brush.stroke(trim, 4, [
    [-hem * wide + 5 + sway, -18],
    [sway, -10],
    [hem * wide - 5 + sway, -18],
  ]);
  brush.stroke(trim, 3, [
    [0, -100],
    [sway * 0.5, -16],
  ]);
  // Five dots centred on the swaying hem, since 0.62 is twice 0.31: with a hem of 40 they sit at
  // −24.8, −12.4, 0, 12.4 and 24.8.
  for (let at = 0; at < 5; at++) brush.oval(trim, -hem * wide * 0.62 + at * hem * wide * 0.31 + sway, -26, 2.6, 2.6, 0);
  brush.stroke(cloth, 6, [
    [-w * 0.55, -102],
    [-w * 0.45, -114],
  ]);
  brush.stroke(cloth, 6, [
    [w * 0.55, -102],
    [w * 0.45, -114],
  ]);
}

function paintCoat(brush: Brush, { dress, cloth, trim }: PersonLook, w: number, sway: number): void {
  const shadow = tone(cloth, 0.78);
  // Height of the lower edge; nearer to 0 is longer. The tailcoat is cut short in front because
  // its tails are separate.
  const long = dress === 'tails' ? -52 : dress === 'apron' ? -44 : -26;
  // The tails come before the coat, which then covers their upper ends.
  if (dress === 'tails')
    brush.poly(shadow, [
      [-w, -70],
      [-w * 0.2, -60],
      [-w * 0.9 + sway, -18],
      [-w * 1.5 + sway, -24],
    ]);
  brush.poly(cloth, [
    [-w * 0.95, -113],
    [w * 0.95, -113],
    [w * 1.16, -76],
    [w * 1.28 + sway, long],
    [-w * 1.28 + sway, long],
    [-w * 1.16, -76],
  ]);
  brush.poly(
    shadow,
    [
      [-w * 0.9, -111],
      [-w * 0.45, -111],
      [-w * 0.6 + sway, long + 2],
      [-w * 1.22 + sway, long + 2],
      [-w * 1.1, -76],
    ],
    0,
  );
  if (dress === 'apron') {
    brush.poly(trim, [
      [-w * 0.62, -104],
      [w * 0.62, -104],
      [w * 0.9, -38],
      [-w * 0.9, -38],
    ]);
    brush.stroke(tone(trim, 0.75), 2, [
      [-w * 0.4, -66],
      [w * 0.4, -66],
    ]);
  } else if (dress === 'tails') {
    brush.poly(
      '#f6efe0',
      [
        [-w * 0.34, -112],
        [w * 0.34, -112],
        [0, -70],
      ],
      1.6,
    );
    // The corners are listed crosswise on purpose: the edges meet in the middle and make a bow.
    // Listed round the rim they would make a plain rectangle.
    brush.poly(
      trim,
      [
        [-8, -110],
        [8, -104],
        [8, -110],
        [-8, -104],
      ],
      1.4,
    );
  } else {
    brush.stroke(trim, 5, [
      [-w * 1.08, -72],
      [w * 1.08, -72],
    ]);
    // Buttons at −102, −88 and −74, the last one just above the belt.
    for (let at = 0; at < 3; at++) brush.oval(trim, 3, -102 + at * 14, 2.6, 2.6, 1);
  }
}

// ── The head ──

function paintHead(brush: Brush, look: PersonLook, acting: Acting, y: number): void {
  const { pen } = brush;
  const { skin, hair, style } = look;
  pen.save();
  pen.translate(2, y);
  // Sadness wins over singing: a sad singer hangs his head and does not sway it.
  pen.rotate(
    acting.mood === 'sad'
      ? 0.07
      : acting.pose === 'sing'
        ? -0.08 + Math.sin(acting.time * 3) * 0.03
        : Math.sin(acting.time * 0.9) * 0.015,
  );
  // Braid, mane and curls are painted before the face so that they lie behind it.
  if (style === 'braid') {
    const swing = Math.sin(acting.time * 1.7) * 2;
    // The swing grows with each link, so the root stays at the head while the sixth link moves up
    // to 3 to either side.
    for (let at = 0; at < 6; at++)
      brush.oval(
        at % 2 ? hair : tone(hair, 0.82),
        -27 - at * 1.5 + swing * at * 0.3,
        4 + at * 10,
        7.5 - at * 0.5,
        7,
        1.8,
      );
    brush.poly(
      look.trim,
      [
        [-40 + swing, 62],
        [-29 + swing, 62],
        [-32 + swing, 74],
        [-39 + swing, 74],
      ],
      1.6,
    );
  }
  if (style === 'mane')
    brush.soft(hair, [
      [-36, -18],
      [-20, -40],
      [18, -40],
      [34, -12],
      [30, 22],
      [12, 26],
      [-18, 28],
      [-38, 20],
    ]);
  if (style === 'curls') for (const [cx, cy] of curls) brush.oval(hair, cx, cy, 12, 12, 2);
  brush.limb(tone(skin, 0.86), 13, [
    [0, 18],
    [0, 28],
  ]);
  brush.soft(skin, [
    [-26, -24],
    [0, -34],
    [26, -24],
    [30, 2],
    [22, 24],
    [0, 32],
    [-22, 24],
    [-30, 2],
  ]);
  brush.oval(tone(skin, 0.9), -26, 3, 5, 7, 1.8);
  // Cheeks, eyes, nose and mouth all sit a little right of the middle, which turns the face the
  // way the person looks.
  for (const side of [-1, 1]) brush.oval('#e8796a', side * 15 + 3, 11, 6, 3.6, 0);
  // The order matters: hair falls over the forehead, a beard covers the mouth just painted, and
  // the hat goes over everything.
  paintFace(brush, look, acting);
  paintHair(brush, look);
  paintBeard(brush, look, acting);
  paintHat(brush, look);
  pen.restore();
}

/**
 * Centres of the curls, measured from the head's origin.
 */
const curls: readonly Point[] = [
  [-26, -14],
  [-20, -28],
  [-4, -35],
  [12, -34],
  [26, -22],
  [30, -6],
  [-31, 2],
];

function paintFace(brush: Brush, look: PersonLook, { mood, time, mouth, pose }: Acting): void {
  // The eyes close for about 0.11 seconds every 3.2 seconds. The colour code shifts the start, so
  // people in different cloth need not blink together: a third character '0' shifts the cycle by
  // 0.36, a 'c' by 0.93.
  const blink = (time * 0.31 + look.cloth.charCodeAt(2) * 0.07) % 1 < 0.035;
  const isShut = blink || mood === 'laugh' || (pose === 'sing' && mood === 'calm');
  // Widens the eyes in a gasp; it has nothing to do with the width of the body.
  const wide = pose === 'gasp' ? 1.25 : 1;
  for (const side of [-1, 1]) {
    const x = side * 10.5 + 5;
    if (isShut)
      brush.stroke(ink, 2.4, [
        [x - 5, -1],
        [x, mood === 'laugh' || mood === 'joy' ? -6 : 3],
        [x + 5, -1],
      ]);
    else {
      brush.oval('#fffaf0', x, -2, 5.6 * wide, 7.2 * wide, 1.7);
      brush.oval('#3a2230', x + 1.4, -1.4, 2.9, 4, 0);
      brush.oval('#ffffff', x + 2.4, -3.2, 1.1, 1.3, 0);
    }
    // Positive values lower the inner end of the brow and raise the outer one. Angry, at 5, gives
    // −10 inside and −17 outside, a frown; sad, at −4, gives −15.4 and −11.6.
    const tilt = { joy: -1, sad: -4, angry: 5, calm: 0, brave: 3, laugh: -2 }[mood];
    brush.stroke(tone(look.hair, 0.7), 3, [
      [x - 6 * side, -13 + tilt * 0.6],
      [x + 5 * side, -14 - tilt * 0.6],
    ]);
    if (look.glasses) {
      brush.pen.beginPath();
      brush.pen.arc(x, -2, 8.4, 0, turn);
      brush.pen.strokeStyle = '#6a4a20';
      brush.pen.lineWidth = 1.8;
      brush.pen.stroke();
    }
  }
  brush.stroke(tone(look.skin, 0.7), 2.4, [
    [6, 3],
    [look.old ? 14 : 11, 9],
    [5, 10],
  ]);
  if (look.old)
    for (const side of [-1, 1])
      brush.stroke(tone(look.skin, 0.78), 1.4, [
        [5 + side * 13, 13],
        [5 + side * 11, 18],
        [5 + side * 12, 20],
      ]);
  // A mouth of 0 counts as given and stays shut even in a gasp; only a missing one lets the gasp
  // open it.
  const open = mouth ?? (pose === 'gasp' ? 0.7 : 0);
  if (open > 0.08) {
    // The wider it opens, the narrower it gets: at 0.7 it is 5.8 across and 6.55 down, measured
    // from the centre.
    brush.oval('#7a2434', 5, 19, 6.5 - open, 2 + open * 6.5, 1.8);
    if (open > 0.4) brush.oval('#e8796a', 5, 22 + open * 2, 3.6, 2, 0);
  } else {
    // The middle goes down by the curve and the corners go up by 0.3 of it. Joy puts them at 23
    // and 16.5, a smile; a negative curve turns it over.
    const curve = { joy: 5, sad: -4, angry: -3, calm: 1.5, brave: 2, laugh: 7 }[mood];
    brush.stroke(ink, 2.2, [
      [-2, 18 - curve * 0.3],
      [5, 18 + curve],
      [12, 18 - curve * 0.3],
    ]);
  }
}

function paintHair(brush: Brush, { hair, style, hat }: PersonLook): void {
  // A scarf covers the hair, so none is painted under it. Mane and curls do pass on and get the
  // same fringe as the others.
  if (style === 'bald' || style === 'none' || hat === 'scarf') return;
  // The bun goes first so that the hair covers its lower edge.
  if (style === 'bun') brush.oval(hair, -8, -41, 12, 10);
  brush.soft(hair, [
    [-31, -4],
    [-30, -28],
    [-6, -40],
    [22, -34],
    [31, -12],
    [22, -20],
    [2, -21],
    [-18, -17],
    [-26, -2],
  ]);
  brush.stroke(tone(hair, 1.3), 2, [
    [-18, -27],
    [-4, -34],
    [12, -31],
  ]);
}

function paintBeard(brush: Brush, { beard, hair, old }: PersonLook, { mouth = 0 }: Acting): void {
  const colour = old ? tone(hair, 1.15) : hair;
  // Moves only the lower points of a long or round beard, so it hangs from still cheeks and
  // follows the jaw.
  const drop = mouth * 5;
  if (beard === 'long')
    brush.soft(colour, [
      [-24, 8],
      [-14, 20],
      [5, 14],
      [24, 18],
      [30, 6],
      [28, 34 + drop],
      [10, 66 + drop],
      [2, 66 + drop],
      [-18, 40 + drop],
    ]);
  if (beard === 'round')
    brush.soft(colour, [
      [-27, 4],
      [-16, 17],
      [5, 13],
      [24, 16],
      [30, 4],
      [29, 26 + drop],
      [10, 41 + drop],
      [-14, 38 + drop],
    ]);
  if (beard === 'whiskers')
    for (const side of [-1, 1])
      brush.soft(
        colour,
        [
          [side * 27 + 2, -6],
          [side * 32 + 2, 8],
          [side * 27 + 2, 26],
          [side * 17 + 3, 18],
          [side * 21 + 3, 4],
        ],
        2,
      );
  if (beard) {
    // Long and round beards have covered the mouth from paintFace, so it is painted again on top,
    // from the same opening of 0.08 on. At 0.6 it sits at 21.5, lowered along with the beard.
    if (mouth > 0.08 && beard !== 'moustache' && beard !== 'whiskers')
      brush.oval('#7a2434', 5, 20 + drop * 0.5, 5.5, 2 + mouth * 5, 1.5);
    for (const side of [-1, 1])
      brush.soft(
        tone(colour, 0.94),
        [
          [5, 11],
          [5 + side * 12, 10],
          [5 + side * 20, 17],
          [5 + side * 9, 18],
          [5, 16],
        ],
        1.8,
      );
  }
}

function paintHat(brush: Brush, { hat, hatColour = '#c8403c', trim }: PersonLook): void {
  const c = hatColour;
  if (hat === 'scarf') {
    brush.soft(c, [
      [-33, 6],
      [-33, -26],
      [-6, -43],
      [24, -36],
      [33, -12],
      [24, -22],
      [2, -24],
      [-18, -16],
      [-24, 8],
      [-30, 26],
    ]);
    // The knot lies under the chin, whose lowest point is at 32.
    brush.soft(
      c,
      [
        [-14, 28],
        [4, 34],
        [18, 30],
        [12, 42],
        [2, 39],
        [-10, 44],
      ],
      2,
    );
    for (const [x, y] of [
      [-24, -10],
      [-16, -27],
      [2, -33],
      [20, -29],
      [-27, 8],
    ] as const)
      brush.oval(trim, x, y, 2.8, 2.8, 0);
  } else if (hat === 'cap' || hat === 'conductor') {
    // Both caps share this shape, band and peak; the conductor's gets a badge as well.
    brush.soft(c, [
      [-33, -20],
      [-30, -44],
      [0, -50],
      [30, -42],
      [33, -20],
      [0, -16],
    ]);
    brush.stroke(trim, 5, [
      [-30, -22],
      [0, -17],
      [32, -22],
    ]);
    brush.soft(
      '#2c2430',
      [
        [2, -20],
        [34, -24],
        [46, -14],
        [30, -12],
        [6, -13],
      ],
      2,
    );
    if (hat === 'conductor') brush.oval('#f0c040', 6, -33, 5, 5, 1.6);
  } else if (hat === 'top') {
    brush.box(c, -21, -76, 46, 46, 2.4, 3);
    brush.box(trim, -21, -42, 46, 8, 1.5);
    // The brim comes last and covers the foot of the crown.
    brush.soft(c, [
      [-40, -30],
      [2, -38],
      [44, -30],
      [2, -24],
    ]);
  } else if (hat === 'wreath') {
    for (let at = 0; at < 7; at++) {
      // The flowers follow half a sine wave: the first and last at −24, the fourth highest at −39.
      const [x, y] = [-28 + at * 9.8, -24 - Math.sin((at / 6) * Math.PI) * 15];
      brush.oval(['#f4f0e4', '#e8796a', '#f0c040'][at % 3]!, x, y, 6.6, 6.6, 1.8);
      brush.oval('#f0c040', x, y, 2.2, 2.2, 0);
    }
    // The veil hangs down behind the head, on the side turned away from the face.
    brush.poly(
      '#fffaf0',
      [
        [-30, -20],
        [-40, 10],
        [-46, 66],
        [-30, 60],
        [-24, 6],
      ],
      1.6,
    );
  } else if (hat === 'felt')
    brush.soft(c, [
      [-34, -16],
      [-25, -38],
      [-8, -56],
      [18, -54],
      [28, -34],
      [36, -16],
      [2, -22],
    ]);
}

/**
 * The point is the front hand as armsOf placed it, so the thing follows the pose. Without anything
 * to hold, no case matches and nothing is painted.
 */
function paintHeld(brush: Brush, { holds }: PersonLook, [x, y]: Point, { time }: Acting): void {
  switch (holds) {
    case 'fork':
      brush.limb('#c8ccd8', 3, [
        [x, y + 4],
        [x + 2, y - 12],
      ]);
      // The same line is drawn twice, wide in ink and then narrower in metal, which leaves an edge
      // of about 2 on either side. Both lists of points must stay alike.
      brush.stroke(ink, 7.5, [
        [x - 4, y - 34],
        [x - 5, y - 15],
        [x + 2, y - 12],
        [x + 9, y - 15],
        [x + 8, y - 34],
      ]);
      brush.stroke('#c8ccd8', 3.6, [
        [x - 4, y - 34],
        [x - 5, y - 15],
        [x + 2, y - 12],
        [x + 9, y - 15],
        [x + 8, y - 34],
      ]);
      break;
    case 'baton':
      brush.limb('#f6efe0', 2.4, [
        [x, y],
        [x + 22, y - 22],
      ]);
      break;
    case 'sticks':
      brush.limb('#c89058', 3.4, [
        [x, y],
        [x + 20, y - 26],
      ]);
      brush.oval('#f6efe0', x + 21, y - 28, 6);
      break;
    case 'lantern':
      // The glow goes under the lantern and flickers between 0.37 and 0.53, about once in 0.9
      // seconds.
      brush.glow('#ffd870', x + 2, y + 18, 44, 0.45 + 0.08 * Math.sin(time * 7));
      brush.limb('#5a4038', 2, [
        [x, y],
        [x + 2, y + 8],
      ]);
      brush.box('#ffd870', x - 6, y + 8, 16, 20, 2.2, 3);
      break;
    case 'keys':
      brush.stroke(ink, 4, [
        [x, y],
        [x + 3, y + 10],
      ]);
      for (const side of [-1, 1])
        brush.limb('#d8a838', 3, [
          [x + 3, y + 9],
          [x + 3 + side * 5, y + 22],
        ]);
      break;
    case 'hammer':
      brush.limb('#8a5a34', 5, [
        [x, y + 8],
        [x + 6, y - 26],
      ]);
      brush.box('#6a707c', x - 8, y - 40, 30, 15, 2.4, 2);
      break;
    case 'bowl':
      brush.soft('#c8784a', [
        [x - 16, y - 6],
        [x + 18, y - 6],
        [x + 10, y + 10],
        [x - 8, y + 10],
      ]);
      brush.oval('#f6e6c0', x + 1, y - 7, 15, 6, 2);
  }
}

/** Goose Arkady, who is a person in all that matters. */
export function paintGoose(pen: Pen, { time, mouth = 0, pose, flip = 1, mood }: Acting): void {
  const brush = new Brush(pen, 2.4);
  pen.save();
  pen.scale(flip, 1);
  // Stays 0 unless he walks; standing, only his neck sways.
  const step = pose === 'walk' ? Math.sin(time * 9) : 0;
  for (const side of [-1, 1]) {
    // Both feet move outwards and inwards together: at a step of 1 they are at −13 and 13, at −1
    // they nearly meet at −1 and 1.
    brush.limb('#e8862c', 4, [
      [side * 7, -20],
      [side * 7 + step * side * 6, -3],
    ]);
    brush.soft(
      '#e8862c',
      [
        [side * 7 + step * side * 6 - 4, -3],
        [side * 7 + step * side * 6 + 12, -3],
        [side * 7 + step * side * 6 + 8, 2],
        [side * 7 + step * side * 6 - 4, 2],
      ],
      1.8,
    );
  }
  // Turned only after the feet are painted, so the body waddles above feet that stay level.
  pen.rotate(step * 0.05);
  brush.soft('#f8f4ea', [
    [-46, -44],
    [-30, -58],
    [4, -58],
    [26, -48],
    [28, -28],
    [8, -14],
    [-22, -16],
    [-38, -28],
  ]);
  brush.soft(
    '#e6dccc',
    [
      [-30, -46],
      [4, -46],
      [2, -30],
      [-26, -28],
    ],
    2,
  );
  // Shifts the upper end of the neck and everything on the head by the same amount. A new part of
  // the head must add it too, or it would drift off.
  const neck = Math.sin(time * 1.4) * 3;
  brush.limb('#f8f4ea', 13, [
    [18, -44],
    [34, -70],
    [24 + neck, -94],
  ]);
  brush.oval('#f8f4ea', 27 + neck, -98, 12, 10);
  // The upper half of the beak rises as the lower one sinks. At the tip the gap grows from 3 when
  // shut to 14 at a mouth of 1.
  brush.poly(
    '#e8862c',
    [
      [36 + neck, -104 - mouth * 4],
      [56 + neck, -98 - mouth * 5],
      [36 + neck, -97],
    ],
    2,
  );
  brush.poly(
    '#d8701c',
    [
      [36 + neck, -96],
      [53 + neck, -95 + mouth * 6],
      [36 + neck, -91 + mouth * 3],
    ],
    2,
  );
  if (mood === 'sad')
    brush.stroke(ink, 2, [
      [27 + neck, -100],
      [30 + neck, -98],
      [33 + neck, -100],
    ]);
  else brush.oval(ink, 30 + neck, -101, 2.2, 2.8, 0);
  if (mood === 'angry')
    brush.stroke(ink, 2.4, [
      [25 + neck, -108],
      [35 + neck, -104],
    ]);
  // Painted last, so that it lies across the root of the neck.
  brush.soft(
    '#c8403c',
    [
      [14, -60],
      [34, -62],
      [36, -55],
      [18, -52],
    ],
    2,
  );
  pen.restore();
}
