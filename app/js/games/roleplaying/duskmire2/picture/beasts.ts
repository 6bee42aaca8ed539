/** Who has another number of legs than two. */
import type { Animation } from '../rules/types.ts';
import { between, from } from './biped.ts';
import type { Body, Joint } from './body.ts';
import type { FigureModel } from './models.ts';
import { additive, clear, INK, line, oval, shade } from './shapes.ts';

/**
 * Draws the figures that are not bipeds, from a model, an animation and its phase. drawBeast turns
 * the phase into a Moment, four numbers that tell how far the beast is in its stride, blow or
 * fall, and picks the painter by the model's shape. The painters keep nothing between frames: they
 * work out joints from those numbers and give them to the body as limbs, balls, polygons and
 * marks. Joints are counted ahead, aside and up from the figure's own place.
 */
interface Moment {
  /**
   * In radians: a phase from 0 to 1 makes one full round.
   */
  turn: number;
  /**
   * Either 0 or 1; it multiplies the swing of the legs, so that they rest unless the beast walks
   * or runs.
   */
  step: number;
  /**
   * Goes from 0 up to 1 and back within one attack or cast.
   */
  strike: number;
  /**
   * 0 stands, 1 lies on the ground.
   */
  fall: number;
}

function momentOf(anim: Animation['n'], phase: number): Moment {
  const turn = phase * Math.PI * 2;
  // The blow is fastest at the front: it peaks at phase 0.36, is over at 0.71 and then rests.
  // Death is complete at 0.77 and holds, while appearing runs the fall backwards, from 1 to 0.
  return {
    turn,
    step: anim === 'walk' || anim === 'run' ? 1 : 0,
    strike: anim === 'attack' || anim === 'cast' ? Math.sin(Math.min(1, phase * 1.4) * Math.PI) : 0,
    fall: anim === 'death' ? Math.min(1, phase * 1.3) : anim === 'appear' ? 1 - phase : 0,
  };
}

export function drawBeast(body: Body, model: FigureModel, anim: Animation['n'], phase: number): void {
  const moment = momentOf(anim, phase);
  const painters = { quad, spider, bat, ghost, leech, goose, crag, sentry };
  // The shape must be set and be one of these names, or there is no function to call.
  painters[model.shape!](body, model, moment);
}

const eyesAt = (body: Body, head: Joint, ahead: number, aside: number, up: number, colour: string, size = 1.2) => {
  for (const side of [-1, 1]) {
    const eye = from(head, ahead, side * aside, up);
    // An eye is left out unless it lies nearer to the onlooker than the head by a fifth of its
    // distance ahead. So both vanish from behind, and one may from the side.
    if (body.depth(eye) < body.depth(head) + ahead * 0.2) continue;
    body.mark(eye, 4, 0.12, (pen, [x, y]) => {
      oval(pen, INK, x, y, size + 0.4);
      oval(pen, colour, x, y, size * 0.75);
    });
  }
};

function quad(body: Body, model: FigureModel, { turn, step, strike, fall }: Moment): void {
  const { skin, torso, wide, tail, horns, hair, spines, eyes = '#ffd040', head: kind } = model;
  // The back sinks from 0.62 to 0.18 in the fall. The absolute sine lifts it twice in a round,
  // once for each pair of legs.
  const up = 0.62 - fall * 0.44 + Math.abs(Math.sin(turn)) * 0.03 * step;
  const back: Joint = [-0.42, fall * 0.1, up];
  const front: Joint = [0.34 + strike * 0.12, fall * 0.1, up + 0.05 + strike * 0.12];
  // Legs that stand crosswise share a sign and move together, as in a trot; the other two are half
  // a round behind.
  for (const [root, sign, side] of [
    [front, 1, -1],
    [front, -1, 1],
    [back, -1, -1],
    [back, 1, 1],
  ] as const) {
    const swing = Math.sin(turn) * sign * 0.24 * step;
    // Past half the fall the feet are flung out sideways at once. Until then a foot lifts only
    // while it swings ahead: at turn 0 the legs with sign 1 pass the middle at a height of 0.12,
    // and on the way back they stay at 0.04.
    const foot: Joint =
      fall > 0.5
        ? [root[0] + 0.2, side * 0.5, 0.05]
        : [
            root[0] + swing + (root === front ? strike * 0.2 : 0),
            side * 0.14 * wide,
            0.04 + Math.max(0, Math.cos(turn) * sign) * 0.08 * step,
          ];
    // The knee sits a little past halfway and is bent back in front and ahead behind. The test is
    // for the very same array, so root must be front itself and not a copy.
    const knee = from(between(root, foot, 0.55), root === front ? -0.04 : 0.08, 0, 0);
    body.limb(from(root, 0, side * 0.11 * wide, -0.05), knee, 0.09 * wide, 0.055, skin);
    body.limb(knee, foot, 0.055, 0.038, shade(skin, -0.15));
  }
  body.limb(back, front, 0.17 * wide, 0.2 * wide, torso, 0.03);
  // Models without a head kind carry it 0.12 lower.
  const head = from(front, 0.34 + strike * 0.14, 0, 0.17 - fall * 0.2 - (kind ? 0 : 0.12));
  body.limb(from(front, 0.06, 0, 0.04), head, 0.16 * wide, 0.11, torso, 0.04);
  body.ball(head, 0.135 * Math.min(1.2, wide), skin, 0.05);
  const nose = from(head, 0.24, 0, -0.07);
  body.limb(from(head, 0.04, 0, -0.02), nose, 0.09, 0.05, skin, 0.07);
  body.ball(from(nose, 0.03, 0, 0.02), 0.03, '#16100e', 0.1);
  for (const side of [-1, 1] as const) {
    body.limb(from(head, -0.05, side * 0.08, 0.08), from(head, -0.1, side * 0.1, 0.22), 0.045, 0.012, skin, 0.05);
    if (horns)
      body.limb(from(nose, -0.04, side * 0.06, -0.02), from(nose, 0.06, side * 0.1, 0.1), 0.024, 0.006, horns, 0.12);
  }
  eyesAt(body, head, 0.1, 0.07, 0.05, eyes);
  if (hair)
    for (const at of [0, 0.25, 0.5, 0.75, 1])
      body.limb(
        from(between(back, front, at), 0, 0, 0.15 * wide),
        from(between(back, front, at), -0.08, 0, 0.3 * wide),
        0.05,
        0.008,
        hair,
        0.05,
      );
  if (spines)
    for (let at = 0; at < 22; at++) {
      // Remainders instead of chance keep a spine in its place from frame to frame. Number 7
      // stands a fifth of the way along the back, 0.135 aside, and rises 0.32.
      const root = from(between(back, front, (at % 6) / 5), 0, ((at % 4) - 1.5) * 0.09, 0.12);
      body.limb(
        root,
        from(root, -0.2 - strike * 0.1, ((at % 4) - 1.5) * 0.1, 0.26 + (at % 3) * 0.06),
        0.014,
        0.004,
        spines,
        0.05,
      );
    }
  if (tail)
    body.limb(
      from(back, -0.14, 0, 0.06),
      from(back, -0.5, Math.sin(turn) * 0.08, 0.02 + strike * 0.2),
      0.06,
      0.025,
      tail,
    );
}

function spider(
  body: Body,
  { skin, torso, eyes = '#ff4040' }: FigureModel,
  { turn, step, strike, fall }: Moment,
): void {
  const up = 0.38 - fall * 0.22;
  const middle: Joint = [0.05 + strike * 0.16, 0, up];
  for (const side of [-1, 1])
    for (let leg = 0; leg < 4; leg++) {
      // Each leg is 1.6 radians behind the one before it, and the two sides differ as well, so
      // they do not step all together.
      const wave = Math.sin(turn + leg * 1.6 + side) * 0.09 * step;
      // Spreads the four legs from 0.42 ahead to 0.42 behind.
      const ahead = 0.42 - leg * 0.28 + wave;
      const knee: Joint = [middle[0] + ahead * 0.7, side * 0.42, up + 0.34 - fall * 0.1];
      // In death the feet fold inwards and end above the knees. Alive, they follow the wave but
      // never go below the ground.
      const foot: Joint =
        fall > 0.5
          ? [middle[0] + ahead * 0.4, side * 0.2, up + 0.42]
          : [middle[0] + ahead * 1.3, side * 0.78, Math.max(0, wave)];
      body.limb(from(middle, ahead * 0.2, side * 0.08, 0), knee, 0.04, 0.032, skin);
      body.limb(knee, foot, 0.032, 0.012, shade(skin, -0.1));
    }
  body.ball(from(middle, -0.34, 0, 0.12), 0.28, torso, 0, { flat: 0.86 });
  body.mark(from(middle, -0.38, 0, 0.3), 8, 0.1, (pen, [x, y]) =>
    line(pen, clear('#e0c080', 0.7), 1.6, [x - 4, y + 3], [x, y], [x + 4, y + 3]),
  );
  body.ball(middle, 0.16, skin, 0.02);
  // Two pairs: large eyes in front, smaller ones farther out and higher.
  eyesAt(body, middle, 0.15, 0.05, 0.04, eyes, 1.3);
  eyesAt(body, middle, 0.12, 0.1, 0.08, eyes, 0.8);
}

function bat(body: Body, { skin, wings = skin, eyes = '#ffd040' }: FigureModel, { turn, strike, fall }: Moment): void {
  // Two beats to a round, in whatever animation, since step is not read. The fall stills them.
  const flap = Math.sin(turn * 2) * 0.3 * (1 - fall);
  // It hovers about 1.15 high and drops to 0.1. Cosine against the sine of the wings puts the body
  // a quarter beat apart from them.
  const middle: Joint = [strike * 0.24, 0, (1.05 + Math.cos(turn * 2) * 0.06) * (1 - fall) + 0.1];
  for (const side of [-1, 1] as const)
    body.poly(
      [
        from(middle, 0.06, side * 0.06, 0.05),
        from(middle, 0.12, side * 0.4, 0.2 + flap),
        from(middle, 0, side * 0.82, 0.06 + flap * 1.4),
        from(middle, -0.16, side * 0.6, -0.08 + flap),
        from(middle, -0.12, side * 0.36, -0.04 + flap * 0.4),
        from(middle, -0.16, side * 0.12, -0.1),
      ],
      wings,
      -0.03,
      { stroke: shade(wings, -0.5) },
    );
  body.ball(middle, 0.13, skin);
  const head = from(middle, 0.12, 0, 0.1);
  body.ball(head, 0.095, skin, 0.03);
  for (const side of [-1, 1] as const)
    body.limb(from(head, 0, side * 0.05, 0.05), from(head, -0.02, side * 0.09, 0.2), 0.035, 0.008, skin, 0.03);
  eyesAt(body, head, 0.08, 0.04, 0.02, eyes);
}

function ghost(
  body: Body,
  { skin, torso, apron, eyes = '#203050' }: FigureModel,
  { turn, strike, fall }: Moment,
): void {
  // Sinks from 1.35 to 0.27 as it falls.
  const high = (1.35 + Math.sin(turn) * 0.05) * (1 - fall * 0.8);
  const chest: Joint = [strike * 0.2, 0, high];
  const hem = 7;
  // The outline starts with the shoulders from -0.2 to 0.2, and the hem must then run back from
  // 0.28 to -0.28, or the shroud would cross itself.
  const points: Joint[] = [from(chest, 0, -0.2, 0.05), from(chest, 0, 0.2, 0.05)];
  for (let at = 0; at <= hem; at++)
    points.push([-0.12 + Math.sin(turn + at) * 0.05, 0.28 - (at / hem) * 0.56, at % 2 ? 0.34 : 0.1]);
  body.limb(chest, [-0.06, 0, 0.5 * (1 - fall)], 0.19, 0.27, torso, 0.02);
  body.poly(points, torso, -0.02);
  if (apron)
    body.poly(
      [from(chest, 0.2, -0.1, -0.05), from(chest, 0.2, 0.1, -0.05), [0.22, 0.15, 0.5], [0.22, -0.15, 0.5]],
      apron,
      0.06,
    );
  for (const side of [-1, 1] as const) {
    const hand = from(
      chest,
      0.4 + strike * 0.25,
      side * (0.26 - strike * 0.1),
      0.05 + strike * 0.2 + Math.sin(turn + side) * 0.05,
    );
    body.limb(from(chest, 0, side * 0.18, 0.05), hand, 0.08, 0.035, torso, 0.04);
    body.ball(hand, 0.045, skin, 0.06);
  }
  const head = from(chest, 0.04, 0, 0.3);
  body.ball(head, 0.15, skin, 0.05);
  if (apron) body.ball(from(head, -0.02, 0, 0.1), 0.13, apron, 0.08, { flat: 0.5 });
  eyesAt(body, head, 0.13, 0.06, 0.02, eyes, 1.7);
  // The depth of a point straight ahead tells which way the ghost faces; turned away, it shows no
  // mouth. A blow opens it from 2.2 to 4.2.
  body.mark(
    from(head, 0.14, 0, -0.06),
    3,
    0.14,
    (pen, [x, y]) => body.depth([1, 0, 0]) > -0.2 && oval(pen, eyes, x, y, 1.5, 2.2 + strike * 2),
  );
}

function leech(body: Body, { skin, torso, eyes = '#ffd0a0' }: FigureModel, { turn, step, strike, fall }: Moment): void {
  // From the tail, 6, to the front, 0, so that the front rings are given to the body last.
  for (let at = 6; at >= 0; at--) {
    const hump = Math.max(0, Math.sin(turn + at * 0.9)) * 0.16 * (0.4 + step);
    // A blow stretches the body: the tail stays where it is and the front ring goes 0.24 ahead,
    // just as far as the mouth below.
    const ahead = 0.5 - at * 0.17 + strike * 0.1 * (6 - at) * 0.4;
    // Rings 2 and 3 are the thickest, and the first two rear up with the blow.
    body.ball(
      [ahead, Math.sin(turn + at * 0.7) * 0.05, 0.13 + (hump + (at < 2 ? 0.1 + strike * 0.3 : 0)) * (1 - fall)],
      0.15 - Math.abs(at - 2.5) * 0.014,
      at % 2 ? skin : torso,
      0,
      { gloss: 0.7 },
    );
  }
  const mouth: Joint = [0.63 + strike * 0.24, 0, 0.2 + (0.08 + strike * 0.3) * (1 - fall)];
  body.ball(mouth, 0.085, '#3a0c14', 0.06);
  body.mark(mouth, 5, 0.1, (pen, [x, y]) => {
    // The teeth stand one radian apart, so six of them nearly close the circle.
    for (let tooth = 0; tooth < 6; tooth++) oval(pen, eyes, x + Math.cos(tooth) * 2.4, y + Math.sin(tooth) * 2.4, 0.7);
  });
}

function goose(body: Body, { skin, boots }: FigureModel, { turn, step, strike }: Moment): void {
  // Shared by body, wings, neck and head, which waddle as one above the feet.
  const sway = Math.sin(turn) * 0.05 * step;
  for (const side of [-1, 1] as const) {
    const foot: Joint = [
      Math.sin(turn) * side * 0.09 * step,
      side * 0.08,
      0.02 + Math.max(0, Math.cos(turn) * side) * 0.05 * step,
    ];
    // Legs, feet and beak all take their colour from boots.
    body.limb([0, side * 0.07, 0.26], foot, 0.025, 0.018, boots);
    body.limb(foot, from(foot, 0.11, 0, -0.01), 0.03, 0.04, boots);
  }
  body.limb([-0.22, sway, 0.4], [0.14, sway, 0.42], 0.15, 0.18, skin);
  body.limb([-0.3, sway, 0.46], [-0.46, sway, 0.58], 0.09, 0.02, skin);
  for (const side of [-1, 1] as const)
    body.limb(
      [0.06, side * 0.14 + sway, 0.46],
      [-0.3, side * 0.15 + sway, 0.5 + strike * 0.3],
      0.1,
      0.03,
      shade(skin, -0.08),
      0.04,
    );
  // A blow thrusts the head 0.14 ahead and lowers it by 0.12.
  const head: Joint = [0.34 + strike * 0.14, sway, 0.88 - strike * 0.12];
  body.limb([0.2, sway, 0.5], from(head, -0.04, 0, -0.04), 0.085, 0.05, skin, 0.04);
  body.ball(head, 0.08, skin, 0.05);
  body.limb(from(head, 0.05, 0, -0.01), from(head, 0.19, 0, -0.03), 0.042, 0.02, boots, 0.06);
  eyesAt(body, head, 0.05, 0.06, 0.03, '#f8f8f8', 0.9);
}

/** Asleep it is a stone among stones. */
function crag(body: Body, { skin, torso, eyes = '#ffb030' }: FigureModel, { turn, step, strike, fall }: Moment): void {
  // Idle it stays between 0.12 and 0.18, with a short stir near the top of the sine. That is below
  // the 0.2 that shows the eyes and the 0.5 that shows the feet, so nothing gives it away.
  const awake = step || strike ? 1 : 0.12 + Math.max(0, Math.sin(turn) - 0.9) * 0.6;
  // 0.8 when awake, about 0.36 when asleep, and 0.3 once fallen.
  const high = 0.3 + 0.5 * awake * (1 - fall);
  for (const side of [-1, 1] as const) {
    if (awake > 0.5) body.ball([Math.sin(turn) * side * 0.2 * step, side * 0.2, 0.15], 0.17, skin, 0, { flat: 0.9 });
    // The fists lie low beside the stone and rise to 0.5 on waking; a blow brings them to 1.05 and
    // well ahead.
    const fist: Joint = [0.16 + strike * 0.4, side * (0.42 + 0.1 * awake), 0.2 + awake * 0.3 + strike * 0.55];
    body.ball(fist, 0.17, skin, 0.03, { flat: 0.85 });
    body.limb([0, side * 0.3, high], fist, 0.12, 0.13, torso);
  }
  body.ball([0, 0, high], 0.36, torso, 0.02, { flat: 0.88 });
  body.ball([-0.08, 0.14, high + 0.2], 0.2, skin, 0.03, { flat: 0.8 });
  const head: Joint = [0.14, -0.04, high + 0.3 * awake + 0.08];
  body.ball(head, 0.2, skin, 0.05, { flat: 0.82 });
  if (awake > 0.2) eyesAt(body, head, 0.18, 0.07, 0.02, eyes, 1.6);
  body.mark([0.2, 0.1, high - 0.1], 8, 0.12, (pen, [x, y]) =>
    line(pen, clear('#3a4a24', 0.8), 3, [x - 6, y], [x, y + 2], [x + 5, y - 1]),
  );
}

function sentry(body: Body, { skin, torso, eyes = '#ffc060' }: FigureModel, { turn, strike }: Moment): void {
  // 2.1 radians are about a third of a circle, so three legs stand evenly.
  for (let leg = 0; leg < 3; leg++)
    body.limb([0, 0, 0.5], [Math.cos(leg * 2.1) * 0.28, Math.sin(leg * 2.1) * 0.28, 0], 0.03, 0.025, '#5a4430');
  body.ball([0, 0, 0.62], 0.17, torso, 0.04, { gloss: 0.7 });
  // A blow draws the far end back by 0.1.
  body.limb([0, 0, 0.66], [0.3 - strike * 0.1, 0, 0.78], 0.08, 0.06, skin, 0.06);
  body.ball([0, 0, 0.82], 0.06, skin, 0.05, { gloss: 0.8 });
  // Glows between 0.3 and 0.7 of full strength, once a round.
  body.mark([0, 0, 0.94], 8, 0.1, (pen, [x, y]) =>
    additive(pen, () => oval(pen, clear(eyes, 0.5 + 0.2 * Math.sin(turn)), x, y, 5)),
  );
}
