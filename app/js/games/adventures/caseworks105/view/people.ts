/*
 * Defines how the cast of this adventure looks, as costumes that a pose drives through its act,
 * direction, variant v and frame counter anim. Many wrap a costume from the kit: they adjust the
 * pose or the pen, let the old drawing run, and add goggles or other things before or after it.
 * Others are drawn from scratch or built from a face and a body. Coordinates start at the feet,
 * with negative y upwards, and whatever is drawn later covers what came before.
 */
import { brommetPhone, cops, tessickSet, vessinSet } from '../../kit/cast/cops.ts';
import { creatures } from '../../kit/cast/creatures.ts';
import { drovikCostume } from '../../kit/cast/drovik.ts';
import { bearMask, family, MOB } from '../../kit/cast/family.ts';
import { flat } from '../../kit/cast/figure.ts';
import { oddrickHead, tavraFace } from '../../kit/cast/heads.ts';
import { people, vottleFace } from '../../kit/cast/people.ts';
import { type Face, person } from '../../kit/cast/person.ts';
import { state } from '../../kit/cast/state.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import type { Costume, Pose } from '../../kit/records.ts';
import { netHead, nibbet5Head, visor, visorSide, vottleBackHead, wizHat } from './faces.ts';

// ── The Internet ──

const internet: Costume = {
  h: 44,
  shadow: 0,
  moves: { '*': [8, 6], '': [8, 6] },
  draw(pen, pose) {
    const { anim = 0, v } = pose;
    // The eight heights match the eight frames in moves. The whole figure hangs on the moved pen,
    // wires included, so nothing comes apart while it bobs.
    const up = [0, 1, 2, 2, 1, 0, -1, -1][anim % 8]!;
    const at = pen.moved(0, -up);
    // What carries it: a bundle of wires, each to somewhere else.
    for (const [x, colour] of [
      [-5, C.neonA[3]],
      [-1, C.neonB[4]],
      [3, C.yellow[3]],
      [7, C.slime[3]],
    ] as const)
      at.curve(`M${x * 0.5} -14 Q${x * 1.8 + (anim % 4) - 2} -7 ${x - (anim % 3) + 1} 0`, colour);
    at.part(at.path('M-8 -20 Q-10 -11 0 -10 Q10 -11 8 -20 Z'), v === 'sick' ? C.lilac : C.neonB, { b: 2 });
    for (const side of [-1, 1]) {
      // Hands as everybody knows them from pointing at things.
      const [hx, hy] = [side * 15, -17 - (pose.talk ? 4 : 0) + (side * up) / 2];
      at.part(at.cap(side * 8, -17, hx, hy, 1.6), C.neonB, { b: 3, sh: 0 });
      at.part(at.rect(hx - 2.4, hy - 2, 5, 4.6), C.grey, { b: 5, sh: 0 });
      at.part(at.rect(hx - 1, hy - 6, 1.6, 4), C.grey, { b: 5, sh: 0 });
    }
    // The head gets the whole pose and finds out from v by itself whether it is sick. The scarf
    // has to follow it, as it lies over the chin.
    netHead(at, 0, -30, pose);
    if (v === 'sick') at.part(at.path('M-9 -21 Q0 -16 9 -21 L9 -17 Q0 -12 -9 -17 Z'), C.red, { b: 2 });
  },
};

// ── Those who are plugged in ──

/** Goggles on a costume of the series; the height is that of the eyes. */
function plugged(pen: Pen, { dir }: Pose, y: number, half = 7): void {
  // From behind there is nothing to see, so 'n' draws nothing. The side view is drawn looking
  // right and the pen is turned for 'w'; a pose without a direction is treated like one looking
  // right.
  if (dir === 's') visor(pen, 0, y, half);
  else if (dir !== 'n') visorSide(dir === 'w' ? pen.turned() : pen, 3, y);
}

/** The ears are of plastic, the passion is not. */
const vottle: Costume = {
  ...people.vottle,
  moves: { sneeze: [6, 8] },
  draw(pen, pose, art) {
    const isSneezing = pose.act === 'sneeze';
    // In frames 0 to 2 he draws himself up by 1, and from frame 3 on he drops by 1.5. The drops
    // further down fly from the same frame on, so the two limits belong together.
    const back = isSneezing && (pose.anim ?? 0) < 3 ? -2 : isSneezing ? 3 : 0;
    const at = pen.moved(0, isSneezing ? back / 2 : 0);
    const y = -51;
    // The back of the head covers that of the usual costume. Returning here keeps ears, nose,
    // goggles and drops of the other views off it.
    if (pose.dir === 'n') {
      people.vottle.draw(at, pose, art);
      vottleBackHead(at, 0, y);
      return;
    }
    const side = pose.dir === 'w' ? -1 : 1;
    // From the front the ears come before the costume, so that the head hides where they are
    // fixed. From the side the one ear comes after it and lies on top.
    if (pose.dir === 's')
      for (const way of [-1, 1]) at.part(at.poly([way * 6, y - 2, way * 20, y - 9, way * 8, y + 4]), C.cream, { b: 3 });
    // The kit's costume is given acts in place of this one's own: a sneeze is played as 'cry' and
    // giving as 'reach'. The mouth opens for a sneeze unless the pose itself says whether he
    // talks.
    people.vottle.draw(
      at,
      { ...pose, act: isSneezing ? 'cry' : pose.act === 'give' ? 'reach' : pose.act, talk: pose.talk ?? isSneezing },
      art,
    );
    if (pose.dir !== 's') at.part(at.poly([side * -3, y - 1, side * -13, y - 10, side * -1, y + 4]), C.cream, { b: 3 });
    if (pose.v === 'vr') plugged(at, pose, y - 1);
    else if (pose.dir === 's') at.part(at.ell(0, y + 2.4, 2.6, 2.4), C.red, { b: 3, sh: 0 });
    if (isSneezing && (pose.anim ?? 0) >= 3)
      for (let drop = 0; drop < 9; drop++)
        at.dot(side * (8 + ((drop * 7) % 19)), y + 4 + ((drop * 5) % 11) - 5, 1, 1, drop % 2 ? C.sky[4] : C.slime[3]);
  },
};

/** Fights what nobody else can see. */
const quenna: Costume = {
  ...people.quenna,
  moves: { flail: [4, 7] },
  draw(pen, pose, art) {
    const step = (pose.anim ?? 0) % 4;
    const isFighting = pose.act === 'flail';
    // The fight borrows one act of the usual costume for each step, and the pen jumps sideways
    // with it. Both lists and the four strokes of 'flail' must keep the same length.
    const act = isFighting ? (['scared', 'reach', 'run', 'point'][step] ?? '') : pose.act;
    const at = isFighting ? pen.moved([0, 3, 1, -2][step]!, [0, 0, -1, 0][step]!) : pen;
    people.quenna.draw(at, { ...pose, act }, art);
    // The goggles hang on the height of the usual costume, 9 below its top; at the fallback of 60
    // that is y -51.
    if (pose.v === 'vr') plugged(at, pose, -(people.quenna.h ?? 60) + 9);
    if (pose.v === 'hero') {
      const front = pose.dir === 'w' ? -1 : 1;
      at.part(at.ell(front * 12, -30, 6, 9), C.gold, { b: 3 });
      at.part(at.ell(front * 12, -30, 2.4, 4), C.red, { b: 3, sh: 0 });
    }
    if (!isFighting) return;
    const side = pose.dir === 'w' ? -1 : 1;
    // The strokes of speed appear only in steps 1 and 3, where the borrowed acts are 'reach' and
    // 'point'. The upper one rises from -40 to -44, the lower one stays level at -36.
    if (step % 2) for (const dy of [0, 4]) at.line(side * 14, -40 + dy, side * 22, -44 + dy * 2, C.neonB[4]);
  },
};

const harnic: Costume = {
  ...state.harnic,
  draw(pen, pose, art) {
    state.harnic.draw(pen, pose, art);
    if (pose.v === 'vr') plugged(pen, pose, -(state.harnic.h ?? 70) + 13, 7.4);
  },
};
const borrel: Costume = {
  ...family.borrel,
  draw(pen, pose, art) {
    family.borrel.draw(pen, pose, art);
    if (pose.v === 'vr') visor(pen, 0, -65, 6);
  },
};
/** The same don, as he has always felt inside. */
const fairy: Costume = {
  h: 40,
  shadow: 0,
  moves: { '*': [8, 8], '': [8, 8] },
  draw(pen, pose) {
    const { anim = 0 } = pose;
    // One swing of the sine takes eight frames, as many as moves allows, so the loop closes
    // without a jerk. Frame 2 is the highest, 2 pixels up.
    const at = pen.moved(0, -Math.round(Math.sin((anim * Math.PI) / 4) * 2));
    // On odd frames the wings shrink to 0.7 in width and also move in: the upper one goes from 13
    // out to 9.1. Their height stays, which makes it look like a beat.
    const beat = anim % 2 ? 0.7 : 1;
    for (const side of [-1, 1]) {
      at.part(at.ell(side * 13 * beat, -24, 9 * beat, 10, side * 0.5), C.neonB, { b: 4, sh: 0, ol: C.neonB[2] });
      at.part(at.ell(side * 10 * beat, -10, 6 * beat, 7, side * -0.4), C.pink, { b: 4, sh: 0, ol: C.pink[1] });
    }
    for (const side of [-1, 1]) {
      at.part(at.ell(side * 4, -1, 3.4, 2.6), C.gold, { b: 2 });
      at.part(at.cap(side * 6, -14, side * 11, -14 + side * 2, 2.2), C.gold, { b: 2 });
    }
    at.part(at.ell(0, -11, 7, 7), C.gold, { b: 2 });
    at.part(at.path('M-12 -4 Q-7 -13 0 -13 Q7 -13 12 -4 Q6 -2 0 -4 Q-6 -2 -12 -4 Z'), C.pink, { b: 3 });
    // The mask is scaled around its own centre, so it shrinks without moving away from y -24.
    bearMask(at.scaled(0, -24, 0.9), 0, -24, MOB.borrel!, pose);
    at.line(11, -14, 18, -24, C.gold[3]);
    at.part(at.ell(18, -25, 2.4, 2.4), C.glow, { b: 4, sh: 0 });
    at.dot(14 + (anim % 4) * 2, -30 - (anim % 3) * 2, 1, 1, C.lamp);
  },
};

/** In his hole; then he is only a head with goggles of his size. */
const nibbet: Costume = {
  ...creatures.nibbet,
  draw(pen, pose, art) {
    // Only 'peek' replaces the figure, with a head low over the ground; every other act goes to
    // the usual creature, without goggles.
    if (pose.act === 'peek') nibbet5Head(pen, 0, -7, pose);
    else creatures.nibbet.draw(pen, pose, art);
  },
};

// ── Three who have become settings ──

/** The sergeant as the net sees him. */
export function pixBug(pen: Pen, x: number, y: number): void {
  // The point given is near the lower edge: the feelers reach 9 above it, the legs only 1 below.
  // Whoever places the bug has to allow for that.
  pen.dot(x - 4, y - 4, 8, 5, C.slime[3]);
  pen.dot(x - 3, y - 5, 6, 1, C.slime[4]);
  for (const dx of [-2, 1]) pen.dot(x + dx, y - 3, 1, 2, C.black);
  for (const side of [-1, 1]) {
    pen.line(x + side * 2, y - 5, x + side * 5, y - 9, C.neonB[4]);
    for (const dy of [-3, 0]) pen.line(x + side * 4, y + dy, x + side * 7, y + dy + 1, C.neonB[3]);
  }
}

/** A tube in which somebody is a slider. */
export function glassTube(pen: Pen, ramp: Ramp, isSunk: boolean, anim = 0): void {
  // Only some of the pixels are set, so that whatever was painted before shows through the glass.
  // Where x is 3 and y is 1 the second test gives 7 and takes ramp[0]; at 2 and 2 neither test
  // holds and the pixel stays.
  pen.rect(-17, -80, 34, 76).each((x, y) => {
    if ((x + y) % 3 === 0) pen.b.set(x, y, ramp[1]!);
    else if ((2 * x + y) % 7 === 0) pen.b.set(x, y, ramp[0]!);
  });
  pen.part(pen.ell(0, -4, 18, 4.4), C.grey, { b: 2 });
  pen.part(pen.ell(0, -5, 14, 2.6), C.glow, { b: 3, sh: 0, ol: C.gold[1] });
  pen.part(pen.ell(0, -80, 18, 4), C.grey, { b: 3, sh: 0 });
  tubeEdges(pen, ramp);
  // The sparks take turns at the heights -90, -92 and -94, since spark plus anim is counted round
  // by three.
  if (isSunk)
    for (let spark = 0; spark < 3; spark++)
      pen.dot(-8 + spark * 7, -90 - ((spark + anim) % 3) * 2, 2, 2, C.cycle[(spark * 3 + anim) % 8]!);
}

/**
 * The ramp needs at least five shades, as the gleam on the left takes number 4.
 */
function tubeEdges(pen: Pen, ramp: Ramp): void {
  for (const x of [-17, 16]) pen.line(x, -79, x, -6, ramp[3]!);
  pen.line(-13, -74, -13, -16, ramp[4]!);
}

/** Somebody floats in his tube, or sits at its bottom with a cockroach in his works. */
export function inTube(pen: Pen, pose: Pose, ramp: Ramp, painter: (pen: Pen, pose: Pose) => void): void {
  const { anim = 0, act } = pose;
  const isSunk = act === 'sunk';
  glassTube(pen, ramp, isSunk, anim);
  // Afloat, he rests at -30 and moves through -28 and -32 in frames 1 and 3, so four frames make a
  // round. When sunk he stays still at -8.
  const y = isSunk ? -8 : -30 + Math.round(Math.sin((anim * Math.PI * 2) / 4) * 1.6);
  painter(pen.moved(0, y).scaled(0, 0, 0.62), pose);
  if (isSunk) pixBug(pen, 0, y - 34);
  // The edges were already drawn with the tube, but the occupant may have covered them. Drawing
  // them once more puts him behind the glass.
  tubeEdges(pen, ramp);
}

const moves = { '*': [4, 4], '': [4, 4] } as const;
/**
 * Height, shadow and moves belong to the costume and not to a pose, so they hold with and without
 * the tube. Only the drawing is chosen by v.
 */
const tube = (usual: Costume, ramp: Ramp, painter: (pen: Pen, pose: Pose) => void): Costume => ({
  ...usual,
  h: 90,
  shadow: 19,
  moves,
  draw: (pen, pose, art) => (pose.v === 'vr' ? inTube(pen, pose, ramp, painter) : usual.draw(pen, pose, art)),
});

// ── Those who live in the net ──

const ears = (ramp: Ramp) => (pen: Pen, x: number, y: number) => {
  for (const side of [-1, 1])
    pen.part(pen.poly([x + side * 6, y - 2, x + side * 20, y - 10, x + side * 8, y + 4]), ramp, { b: 3 });
};

/** A shopkeeper as he would like to be. */
const elfFace: Face = {
  ...vottleFace,
  behind: (pen, view, x, y) => view !== 'back' && ears(C.skin)(pen, x, y),
  over(pen, view, x, y, pose) {
    vottleFace.over?.(pen, view, x, y, pose);
    // The band is cut out of an ellipse a little larger than the head, so its ends follow the
    // curve instead of sticking out as a bar would.
    pen.part(pen.ell(x, y, 8.4, 10.2).and(pen.rect(x - 10, y - 7.4, 20, 3)), C.gold, { b: 3, sh: 0 });
    if (view !== 'back') pen.part(pen.ell(x + (view === 'side' ? 5 : 0), y - 6, 2, 2.2), C.neonB, { b: 3, sh: 0 });
  },
};
const robes = (face: Face, top: Ramp, trim: Ramp): Costume =>
  person({
    height: 62,
    wide: 6.6,
    hem: 9,
    face,
    top,
    trousers: C.olive,
    skirt: 12,
    // Belt and collar are measured from the hem, hip and shoulder that the body hands over, so
    // they move along when its proportions change. The collar is left out from behind.
    dress(pen, view, { shoulder, hip, hem }) {
      pen.part(pen.rect(-hem, hip - 5, hem * 2, 2.6), trim, { b: 3, sh: 0 });
      if (view !== 'back') pen.part(pen.poly([-4, shoulder, 4, shoulder, 0, shoulder + 8]), trim, { b: 3, sh: 0 });
    },
  });
/** And what he leaves behind: it greets, and scans. */
const botFace: Face = {
  rx: 7.4,
  ry: 9,
  skin: C.steel,
  brow: 0,
  behind: (pen, view, x, y) => view !== 'back' && ears(C.steel)(pen, x, y),
  over(pen, view, x, y, { anim = 0 }) {
    pen.line(x, y - 9, x, y - 15, C.grey[3]);
    pen.part(pen.ell(x, y - 16, 2, 2), C.red, { b: 3, sh: 0 });
    // The aerial is seen from all sides, so it comes before this return; the visor with its lights
    // only belongs to the face.
    if (view === 'back') return;
    pen.part(pen.rect(x - 7, y - 4, 14, 5), C.night, { ...flat(0), ol: C.black });
    // One light of three burns at a time and moves on with each frame: at anim 4 it is number 1.
    // The three frames in the elf's moves fit one full run.
    for (let light = 0; light < 3; light++)
      pen.dot(x - 5 + light * 4, y - 2, 2, 2, anim % 3 === light ? C.neonB[4] : C.navy[2]);
  },
};

const elfRobe = robes(elfFace, C.green, C.gold);
const botRobe = robes(botFace, C.steel, C.neonB);
const elf: Costume = {
  ...elfRobe,
  moves: { '': [3, 3], '*': [3, 3] },
  // Both robes are built once and v chooses between them at each drawing. They come from the same
  // measurements, so the height taken from the elf fits the bot too.
  draw: (pen, pose, art) => (pose.v === 'bot' ? botRobe : elfRobe).draw(pen, pose, art),
};

/** Cast iron, for pancakes and for peace. */
export function pan(pen: Pen, x: number, y: number, angle: number): void {
  // Gives the point at a distance from the hand along the handle. At angle 0 the handle ends 9 to
  // the right and the pan is centred at 15, near enough for its rim to cover the end. Negative
  // angles point upwards.
  const at = (far: number): [number, number] => [x + Math.cos(angle) * far, y + Math.sin(angle) * far];
  pen.part(pen.cap(x, y, ...at(9), 1.3), C.wood, { b: 2, sh: 0 });
  pen.part(pen.ell(...at(15), 7.4, 6.6), C.grey, { b: 1 });
  pen.part(pen.ell(...at(15), 5, 4.4), C.grey, { ...flat(0), ol: 0 });
  const [gx, gy] = at(17);
  pen.dot(gx, gy - 3, 2, 1, C.grey[4]);
}

const auntieBody = person({
  height: 60,
  wide: 8,
  hem: 11,
  face: { ...tavraFace, mood: -1 },
  top: C.rose,
  trousers: C.skin,
  shoe: C.pink,
  shoeB: 3,
  skirt: 13,
  dress(pen, view, { shoulder, hip }) {
    if (view === 'back') return;
    // From the side the apron moves 3 forward, and the cross is measured from the same x so that
    // it stays in the middle.
    const x = view === 'side' ? 3 : 0;
    pen.part(
      pen.path(`M${x - 5} ${shoulder + 7} L${x + 5} ${shoulder + 7} L${x + 7} ${hip + 9} L${x - 7} ${hip + 9} Z`),
      C.cream,
      { b: 4 },
    );
    pen.part(pen.rect(x - 1.4, shoulder + 12, 3, 8), C.red, { ...flat(3), ol: 0 });
    pen.part(pen.rect(x - 4, shoulder + 14.6, 8, 3), C.red, { ...flat(3), ol: 0 });
  },
  holds(pen, view, x, y, { v, anim = 0 }) {
    if (view === 'back') return;
    if (v === 'soup') {
      pen.part(
        pen.path(
          `M${x - 7} ${y - 4} L${x + 9} ${y - 4} Q${x + 8} ${y + 5} ${x + 1} ${y + 5} Q${x - 6} ${y + 5} ${x - 7} ${y - 4} Z`,
        ),
        C.sky,
        { b: 4 },
      );
      for (let puff = 0; puff < 3; puff++) pen.dot(x - 3 + puff * 4, y - 9 - ((anim + puff) % 4), 1, 3, C.white);
    } else
      pan(pen, x, y, v === 'swing' ? [-1.9, -1.2, -0.5][anim % 3]! : v === 'guard' ? -1.25 + (anim % 2) * 0.16 : 0.9);
  },
});
const auntie: Costume = {
  ...auntieBody,
  moves: { guard: [4, 3], swing: [3, 10], '': [4, 4] },
  draw(pen, pose, art) {
    const { act = '', v } = pose;
    const isArmed = act === 'guard' || act === 'swing';
    // What the hand holds is decided by v alone, so the names 'guard' and 'swing' are passed on
    // there while the body itself gets 'reach'. An armed act therefore wins over 'soup'.
    auntieBody.draw(pen, { ...pose, act: isArmed || v === 'soup' ? 'reach' : act, v: isArmed ? act : v }, art);
  },
};

/** Strength 2, and the look of somebody who has been left at a station. */
const slime: Costume = {
  h: 24,
  shadow: 13,
  moves: { '': [6, 6], '*': [6, 6] },
  draw(pen, { anim = 0, talk, blink, act }) {
    // Squashing widens the body as it lowers it: at rest it is 12 to each side with its top at
    // -20, when hurt 17 and -12. Eyes and mouth are measured from the top and sink with it.
    const squash = act === 'hurt' ? 5 : [0, 1, 2, 2, 1, 0][anim % 6]!;
    const [w, top] = [12 + squash, -20 + squash * 1.6];
    pen.part(
      pen.path(`M${-w} -1 Q${-w - 1} ${top} -3 ${top} Q0 ${top - 6} 3 ${top} Q${w + 1} ${top} ${w} -1 Q0 2 ${-w} -1 Z`),
      C.slime,
      { b: 2, hi: 2 },
    );
    for (const side of [-1, 1]) {
      if (blink) pen.dot(side * 5 - 2, top + 9, 4, 1, C.slime[0]);
      else {
        pen.part(pen.ell(side * 5, top + 9, 3, 3.6), C.grey, { ...flat(5), ol: C.slime[0] });
        pen.dot(side * 5 - 1, top + 8, 2, 3, C.black);
      }
    }
    if (talk) pen.part(pen.ell(0, top + 14, 2.4, 1.8), C.green, { ...flat(0), ol: C.slime[0] });
    else pen.curve(`M-3 ${top + 14} Q0 ${top + 15.6} 3 ${top + 14}`, C.slime[0]);
    for (const [x, y] of [
      [-7, -5],
      [6, -4],
      [1, -3],
    ] as const)
      pen.dot(x, y, 1, 1, C.slime[4]);
  },
};

/**
 * Spreads the steps evenly over a circle and turns it by a sixteenth for each frame. For step 2 of
 * 6 at frame 4 that is 120 plus 90 degrees. After sixteen frames, as many as netwiz has, the
 * circle is back at its start.
 */
const turn = (steps: number, anim: number, of: number) => (steps * Math.PI * 2) / of + (anim * Math.PI * 2) / 16;

/** The guru gives out quests now. He has kept his hourly rate. */
const netwiz: Costume = {
  h: 66,
  shadow: 0,
  moves: { '*': [16, 6], '': [16, 6] },
  draw(pen, pose) {
    const { anim = 0, act } = pose;
    const at = pen.moved(0, -4 - Math.round(Math.sin((anim * Math.PI * 2) / 4) * 2));
    for (const [x, y, r] of [
      [-13, -3, 9],
      [13, -4, 10],
      [0, 0, 12],
    ] as const)
      at.part(at.ell(x, y, r, r * 0.55), C.lilac, { b: 4 });
    // While doing magic he shuts his eyes, unless the pose says something about blinking itself.
    // The hat follows because it sits on top of the head.
    oddrickHead(at.moved(0, -28).scaled(0, 0, 1.9), 0, 0, { ...pose, blink: pose.blink ?? act === 'magic' });
    wizHat(at.moved(0, -42).scaled(0, 0, 1.5), 0, 0);
    for (let spark = 0; spark < 6; spark++) {
      const angle = turn(spark, anim, 6);
      at.dot(Math.cos(angle) * 27, -26 + Math.sin(angle) * 10, 2, 2, C.cycle[(spark + anim) % 8]!);
      // The negated angle makes this second ring run against the first; it is also narrower and
      // taller.
      if (act === 'magic') at.dot(Math.cos(-angle) * 20, -26 + Math.sin(-angle) * 16, 2, 2, C.lamp);
    }
  },
};

// ── What the settings make of the detective ──

/** He weighs next to nothing, and hops. */
export const light = (base: Costume): Costume => ({
  ...base,
  h: (base.h ?? 60) + 8,
  shadow: 0,
  moves: { ...base.moves, '': [4, 3] },
  draw(pen, pose, art) {
    const { walk = -1, anim = 0 } = pose;
    // Without a walk value he counts as standing and floats 1 to 3 high. Walking gives two hops
    // for each whole unit of walk: 7 high at 0.25, and down again at 0.5.
    const hop = walk >= 0 ? 7 * Math.abs(Math.sin(walk * Math.PI * 2)) : 1 + [0, 1, 2, 1][anim % 4]!;
    // This shadow uses the unmoved pen and stays on the ground while he hops, in place of the
    // costume's own, which is set to 0.
    pen.part(pen.ell(0, 0, 9, 1.6), C.night, flat(0));
    // Standing frames serve the floating here, so the base costume sees anim 0 unless an act needs
    // its frames.
    base.draw(pen.moved(0, -hop), { ...pose, anim: pose.act ? anim : 0 }, art);
  },
});
const small: Costume = {
  ...drovikCostume,
  h: 25,
  shadow: 5,
  draw: (pen, pose, art) => drovikCostume.draw(pen.scaled(0, 0, 0.36), pose, art),
};
/** A picture of himself, without the side that costs extra. */
const flatMan: Costume = {
  ...drovikCostume,
  shadow: 4,
  // The new pen narrows only the width to 0.3 and keeps origin and height. Sideways directions
  // become 's', so he turns his front or his back but never a profile.
  draw: (pen, pose, art) =>
    drovikCostume.draw(
      new Pen(pen.b, pen.ox, pen.oy, pen.sx * 0.3, pen.sy),
      { ...pose, dir: pose.dir === 'n' ? 'n' : 's' },
      art,
    ),
};

/**
 * The three sergeants keep their usual figure until a pose has v 'vr'. Two of their painters get a
 * pen moved 12 down, which sets those figures lower in the tube than tessickSet, which is passed
 * as it is.
 */
export const costumes: Readonly<Record<string, Costume>> = {
  internet,
  vottle,
  quenna,
  nibbet,
  harnic,
  borrel,
  fairy,
  coptessick: tube(cops.coptessick, C.rose, tessickSet),
  copbrommet: tube(cops.copbrommet, C.purple, (pen, pose) => brommetPhone(pen.moved(0, 12), pose)),
  copvessin: tube(cops.copvessin, C.green, (pen, pose) => vessinSet(pen.moved(0, 12), pose)),
  elf,
  auntie,
  slime,
  netwiz,
  drovikLight: light(drovikCostume),
  drovikSmall: small,
  drovikFlat: flatMan,
};
