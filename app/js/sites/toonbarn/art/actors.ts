/*
 * Draws the cast from simple shapes, with the point between the feet as origin and heights as
 * negative y. drawActor looks up a posture, moves the origin through `Pen.around` and hands over
 * to that character's function in `draws`. The people are painted from back to front: legs, back
 * arm, body, head, face and last the front arm, so a later shape hides the joints of earlier ones.
 * Movement is worked out from `pen.tick`, so nothing is remembered between pictures.
 */
import type { CastId } from '../cast.ts';
import type { Ink, Pen } from './pen.ts';

type Eyes = 'open' | 'wide' | 'shut' | 'tired';
type Mouth = 'smile' | 'flat' | 'sad' | 'round';
type Thing = 'cup' | 'paper' | 'box' | 'spoon';

/**
 * What a pose leaves out is filled in later: open eyes, a smile, no brows, no lean, no hop.
 */
interface Posture {
  /** Degrees: 0 hangs down, 90 points outwards, 180 up. First the arm at the back, then the one that shows. */
  arms: readonly [number, number];
  eyes?: Eyes;
  mouth?: Mouth;
  brows?: 'angry' | 'worried';
  /**
   * Degrees; a positive lean tips the head towards the side the character faces, a negative one
   * tips it back.
   */
  lean?: number;
  /** Hops so high while the film runs. */
  hops?: number;
  holds?: Thing;
  scarf?: boolean;
}

/**
 * `satisfies` checks the entries against Posture yet keeps their names, from which Pose is made.
 */
export const poses = {
  stand: { arms: [14, 14] },
  happy: { arms: [118, 118], mouth: 'smile', hops: 6 },
  wave: { arms: [14, 150], mouth: 'smile' },
  point: { arms: [20, 92] },
  think: { arms: [20, 158], eyes: 'tired', mouth: 'flat' },
  sad: { arms: [6, 6], eyes: 'tired', mouth: 'sad', brows: 'worried', lean: 4 },
  shock: { arms: [130, 130], eyes: 'wide', mouth: 'round', brows: 'worried' },
  angry: { arms: [64, 128], mouth: 'flat', brows: 'angry', lean: 5 },
  calm: { arms: [30, 30], eyes: 'shut', mouth: 'smile' },
  hush: { arms: [20, 152], eyes: 'tired', mouth: 'round' },
  type: { arms: [62, 74], mouth: 'flat' },
  tea: { arms: [20, 84], mouth: 'smile', holds: 'cup' },
  sip: { arms: [20, 136], eyes: 'shut', mouth: 'flat', holds: 'cup' },
  feed: { arms: [20, 86], mouth: 'smile', holds: 'spoon' },
  read: { arms: [60, 84], eyes: 'tired', mouth: 'flat', holds: 'paper' },
  carry: { arms: [82, 82], mouth: 'flat', eyes: 'wide', lean: -5, holds: 'box' },
  snowy: { arms: [50, 96], mouth: 'smile', scarf: true },
  scarf: { arms: [20, 20], mouth: 'flat', scarf: true },
} as const satisfies Record<string, Posture>;
export type Pose = keyof typeof poses;

/**
 * `x` and `y` are the middle of the hand, except for a box, which drawArm shifts first.
 */
function drawThing(pen: Pen, thing: Thing, x: number, y: number): void {
  if (thing === 'cup') {
    // The handle goes first, so that the cup covers its inner part and a loop is left sticking
    // out.
    pen.oval(undefined, x + 13, y - 4, 5);
    pen.box('white', x - 4, y - 13, 16, 15, 3);
    pen.curve(x + 1, y - 18, x - 3, y - 23 + pen.swing(8) * 2, x + 2, y - 29);
  } else if (thing === 'spoon') {
    pen.line(undefined, x, y, x + 18, y - 4);
    pen.oval('gray', x + 23, y - 5, 6, 4);
  } else if (thing === 'paper') {
    pen.box('white', x - 9, y - 26, 24, 30);
    for (const row of [-19, -13, -7]) pen.line(undefined, x - 4, y + row, x + 9, y + row);
  } else {
    pen.box('floor', x - 26, y - 34, 48, 40);
    pen.line(undefined, x - 2, y - 34, x - 2, y + 6);
  }
}

interface Face {
  eyes: Eyes;
  mouth: Mouth;
  talks: boolean;
  brows: Posture['brows'];
  /** Half the distance between the eyes, and their size. */
  apart: number;
  size: number;
  /** How far below the eyes the mouth lies. */
  below: number;
}

function drawFace(pen: Pen, x: number, y: number, { eyes, mouth, talks, brows, apart, size, below }: Face): void {
  // One picture in 34 has closed eyes. Tick 0 is not among them, so a still picture does not catch
  // a blink.
  const blinks = pen.tick % 34 === 33;
  for (const side of [-1, 1]) {
    const at = x + side * apart;
    if (eyes === 'shut' || blinks) pen.curve(at - size * 0.8, y, at, y + size * 0.7, at + size * 0.8, y);
    else {
      const tall = eyes === 'wide' ? 1.5 : 1.2;
      pen.oval('white', at, y, size, size * tall);
      // The pupil sits a quarter of the eye's size to the right, the side everybody faces until
      // mirrored.
      pen.dot('ink', at + size * 0.25, y + size * 0.15, eyes === 'wide' ? size * 0.3 : size * 0.46);
      // A lid is the eye's own oval again in skin colour, clipped to end 0.3 of its size above the
      // middle, with a line along that edge. A clip can only be undone by restoring, hence the
      // save.
      if (eyes === 'tired') {
        pen.context.save();
        pen.context.beginPath();
        pen.context.rect(at - size - 2, y - size * 2, size * 2 + 4, size * 1.7);
        pen.context.clip();
        pen.oval('skin', at, y, size, size * tall);
        pen.context.restore();
        pen.line(undefined, at - size, y - size * 0.3, at + size, y - size * 0.3);
      }
    }
    // The fallback to 'angry' merely keeps the lookup valid, as nothing is drawn without brows.
    // Angry brows have their inner ends 2 lower and outer ends 2 higher; worried ones the reverse.
    const tilt = { angry: 4, worried: -4 }[brows ?? 'angry'];
    if (brows)
      pen.line(undefined, at - size, y - size * 2 - side * tilt * -0.5, at + size, y - size * 2 + side * tilt * -0.5);
  }
  const lips = y + below;
  // Speech overrides the mouth of the pose. The half height runs 3, 7.3, 7.3 over three ticks and
  // then repeats.
  if (talks) pen.oval('red', x, lips, 6, 3 + Math.abs(pen.swing(3)) * 5);
  else if (mouth === 'round') pen.oval('red', x, lips, 4, 5);
  else if (mouth === 'flat') pen.line(undefined, x - 6, lips, x + 6, lips);
  else
    pen.curve(
      x - 8,
      lips + (mouth === 'sad' ? 3 : -2),
      x,
      lips + (mouth === 'sad' ? -5 : 7),
      x + 8,
      lips + (mouth === 'sad' ? 3 : -2),
    );
}

interface Build {
  /** Heights above the ground. */
  shoulders: number;
  hips: number;
  /** Half the width at the shoulders. */
  width: number;
  arm: number;
  sleeve: Ink;
}

function drawArm(
  pen: Pen,
  side: -1 | 1,
  degrees: number,
  { shoulders, width, arm, sleeve }: Build,
  holds?: Thing,
): void {
  // Canvas y grows downwards, so the cosine lowers the hand: 0 degrees puts it a full arm below
  // the shoulder, 90 level with it, 180 above.
  const angle = (degrees * Math.PI) / 180;
  const [x, y] = [side * width, -shoulders];
  const [hx, hy] = [x + side * Math.sin(angle) * arm, y + Math.cos(angle) * arm];
  const { context } = pen;
  // A thick black stroke under a coloured one of 6 leaves an outline of 3 on both sides.
  context.lineWidth = 12;
  pen.line(undefined, x, y, hx, hy);
  context.lineWidth = 6;
  // These repeat the palette's values, so a changed colour has to be changed here too. Inks not
  // listed become white.
  context.strokeStyle =
    { red: '#e8231b', blue: '#2b4fd8', gray: '#8c8c8c', suit: '#5a5a66' }[sleeve as 'red'] ?? '#ffffff';
  pen.line(undefined, x, y, hx, hy);
  // Pen sets its stroke once, in the constructor, so whatever is drawn next relies on black and 3
  // being put back.
  context.strokeStyle = '#000000';
  context.lineWidth = 3;
  pen.oval('skin', hx, hy, 5);
  // A box is pulled in front of the body. With Pufka's `carry` the hand is near 43 and the box
  // spans about -5 to 43.
  if (holds) drawThing(pen, holds, hx + (holds === 'box' ? -width - 8 : 0), hy);
}

/**
 * `hips` lies 2 to 4 above the lower edge of the body painted afterwards, so no gap shows. Both
 * shoes are shifted 3 towards the facing side.
 */
function drawLegs(pen: Pen, hips: number, apart: number, shoes: Ink): void {
  for (const side of [-1, 1]) {
    pen.line(undefined, side * apart, -hips, side * apart, -5);
    pen.oval(shoes, side * apart + 3, -4, 8, 5);
  }
}

type Draw = (pen: Pen, posture: Posture, talks: boolean) => void;

const face = ({ eyes = 'open', mouth = 'smile', brows }: Posture, talks: boolean) => ({ eyes, mouth, brows, talks });

const scarfOn = (pen: Pen, y: number, width: number): void => {
  pen.box('red', -width, y - 5, width * 2, 11, 5);
  pen.box('red', width - 10, y + 2, 10, 24, 3);
};

const drawPufka: Draw = (pen, posture, talks) => {
  const build: Build = { shoulders: 54, hips: 20, width: 14, arm: 29, sleeve: 'blue' };
  const [back, front] = posture.arms;
  drawLegs(pen, 22, 9, 'red');
  drawArm(pen, -1, back, build);
  pen.line('blue', -13, -60, 13, -60, 25, -18, -25, -18);
  pen.dot('white', 0, -42, 3);
  pen.dot('white', 0, -30, 3);
  const bob = pen.swing(12) * 1.2;
  // Hair behind, then the face, then the fringe over the forehead. Both pieces of hair share
  // `bob`, so they move as one while the face keeps still.
  pen.fluff('red', 0, -94 + bob, 32, 29, 11);
  pen.oval('skin', 0, -80, 25, 22);
  pen.fluff('red', 0, -101 + bob, 22, 9, 7);
  drawFace(pen, 0, -82, { ...face(posture, talks), apart: 10, size: 7, below: 14 });
  if (posture.scarf) scarfOn(pen, -58, 17);
  drawArm(pen, 1, front, build, posture.holds);
};

const drawTobrik: Draw = (pen, posture, talks) => {
  const build: Build = { shoulders: 82, hips: 34, width: 12, arm: 36, sleeve: 'gray' };
  const [back, front] = posture.arms;
  drawLegs(pen, 36, 7, 'ink');
  drawArm(pen, -1, back, build);
  pen.box('gray', -13, -90, 26, 58, 8);
  pen.line(undefined, -13, -58, 13, -58);
  pen.line(undefined, -13, -50, 13, -50);
  pen.box('skin', -15, -134, 30, 46, 14);
  pen.oval('skin', 17, -108, 12, 5);
  pen.line('blue', -18, -122, 15, -122, 12, -140, -13, -140);
  pen.line('blue', 12, -122, 30, -120, 30, -125, 12, -127);
  drawFace(pen, 0, -112, { ...face(posture, talks), apart: 6, size: 5, below: 17 });
  if (posture.scarf) scarfOn(pen, -89, 15);
  drawArm(pen, 1, front, build, posture.holds);
};

const drawBoss: Draw = (pen, posture, talks) => {
  const build: Build = { shoulders: 78, hips: 16, width: 36, arm: 34, sleeve: 'suit' };
  const [back, front] = posture.arms;
  drawLegs(pen, 18, 18, 'ink');
  drawArm(pen, -1, back, build);
  pen.box('suit', -40, -94, 80, 78, 22);
  pen.line('white', -14, -93, 14, -93, 0, -56);
  pen.line('red', -4, -88, 4, -88, 7, -54, 0, -44, -7, -54);
  pen.oval('skin', 0, -112, 22, 21);
  for (const hair of [-5, 0, 5]) pen.curve(hair, -132, hair - 3, -140, hair + 6, -142);
  drawFace(pen, 0, -116, { ...face(posture, talks), apart: 8, size: 5, below: 16 });
  pen.line('ink', -13, -107, 0, -110, 13, -107, 0, -104);
  if (posture.scarf) scarfOn(pen, -91, 24);
  drawArm(pen, 1, front, build, posture.holds);
};

const drawSeller: Draw = (pen, posture, talks) => {
  const build: Build = { shoulders: 74, hips: 24, width: 20, arm: 34, sleeve: 'red' };
  const [back, front] = posture.arms;
  drawLegs(pen, 26, 10, 'ink');
  drawArm(pen, -1, back, build);
  pen.box('red', -22, -84, 44, 60, 12);
  pen.box('white', -15, -68, 30, 44, 4);
  pen.oval('skin', 0, -104, 21, 24);
  pen.line('ink', -20, -116, 20, -116, 14, -129, -14, -129);
  drawFace(pen, 0, -106, { ...face(posture, talks), apart: 8, size: 5, below: 17 });
  pen.curve(-3, -96, -14, -90, -22, -99);
  pen.curve(3, -96, 14, -90, 22, -99);
  drawArm(pen, 1, front, build, posture.holds);
};

/**
 * Has no arms, so of the posture it heeds only shut eyes and the scarf; a held thing is not drawn.
 */
const drawModem: Draw = (pen, posture, talks) => {
  const shakes = talks ? pen.swing(2) * 2 : 0;
  pen.around(shakes, 0, () => {
    for (const side of [-1, 1]) {
      pen.line(undefined, side * 18, -16, side * 18, -5);
      pen.oval('ink', side * 18 + 3, -4, 7, 4);
    }
    pen.curve(-34, -30, -58, -20, -54, -2);
    pen.box('gray', -36, -50, 72, 34, 6);
    for (const [index, lamp] of [-26, -17, -8, 1].entries()) {
      // While it talks, two neighbouring lamps are lit and the pair walks right, wrapping round:
      // first and last at tick 0, first and second at tick 1. In silence only the first one burns.
      const isLit = talks ? (pen.tick + index * 3) % 4 < 2 : index === 0;
      pen.oval(isLit ? 'red' : 'suit', lamp, -24, 3);
    }
    for (const slot of [12, 18, 24]) pen.line(undefined, slot, -29, slot, talks ? -21 : -26);
    for (const side of [-1, 1]) {
      pen.line(undefined, side * 12, -50, side * 12, -58);
      pen.oval('white', side * 12, -64, 9, 10);
      if (posture.eyes === 'shut') pen.line(undefined, side * 12 - 7, -63, side * 12 + 7, -63);
      else pen.dot('ink', side * 12 + 2, -62, 4);
    }
    if (posture.scarf) scarfOn(pen, -46, 32);
  });
};

/**
 * Typed by CastId, so a new member of the cast will not compile until it has a function here and a
 * height below.
 */
const draws: Record<CastId, Draw> = {
  pufka: drawPufka,
  tobrik: drawTobrik,
  boss: drawBoss,
  seller: drawSeller,
  modem: drawModem,
};

/** From the ground to the top of the head. */
export const heights: Record<CastId, number> = { pufka: 128, tobrik: 142, boss: 142, seller: 130, modem: 76 };

export function drawActor(pen: Pen, who: CastId, pose: Pose, x: number, flipped: boolean, talks: boolean): void {
  const posture: Posture = poses[pose];
  // The absolute value keeps the feet from sinking below the ground and makes two hops out of each
  // round of 8 ticks. Starting from `x` puts characters at different places out of step.
  const hop = posture.hops ? Math.abs(pen.swing(8, x)) * posture.hops : 0;
  const lean = (posture.lean ?? 0) + (talks ? pen.swing(6) * 1.4 : 0);
  // The mirroring happens inside the rotation, so the lean changes sign to keep tipping the way
  // the character faces. drawFrame counts on the same 22 for the ground.
  pen.around(x, pen.height - 22 - hop, () => draws[who](pen, posture, talks), flipped ? -lean : lean, flipped);
}
