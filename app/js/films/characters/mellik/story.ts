// What nobody notices at first: she wants to draw him, and he has to sneeze.
import { ease, lerp } from '#kits/films/frame.ts';
import { hash } from '#kits/films/tracks.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import {
  bolt,
  burst,
  catFace,
  confetti,
  crown,
  ecg,
  endCard,
  loops,
  mouseFace,
  type Pen,
  SHEET,
  shape,
  solid,
  sparkle,
  stroke,
  wave,
} from './art.ts';
import { marker, petals, ringText, seg, TITLE } from './cards.ts';
import { who } from './cast.ts';
import { morikumo, senpai, tamsy } from './faces.ts';
import { inHand, senPose, senStand } from './people.ts';
import { faceCam, L5, layer, look, type Painter, type Prop, type Shot, type ShotFrame, walkLegs } from './shots.ts';

const PAPER = '#f7f1e2';
const LEAD = '#3c3a4c';

/** The wire that holds the leaves of her block. */
export function binding(pen: Pen): void {
  // Gives 26 holes, from x = 20 to x = 620.
  for (let x = 20; x < 640; x += 24) {
    pen.fillStyle = '#2a2a38';
    pen.beginPath();
    pen.arc(x, 15, 5, 0, 2 * Math.PI);
    pen.fill();
    pen.strokeStyle = '#a8b0c0';
    pen.lineWidth = 3;
    pen.beginPath();
    // Less than a full ellipse: the wire comes down on the right and its lower end, near y = 16,
    // lands inside the hole at y = 15, so it seems to pass through the paper.
    pen.ellipse(x, 4, 4, 12, 0, -0.4 * Math.PI, 0.55 * Math.PI);
    pen.stroke();
  }
}

/** The leaf that was shown is turned over the wire. */
export function turnLeaf(pen: Pen, k: number, colour: string): void {
  // A finished turn paints nothing, not even the wire, so the picture beneath has to bring its own
  // binding.
  if (k >= 1) return;
  // How far down the leaf still reaches; it starts a little below the lower border and travels up
  // to the wire.
  const low = 372 * (1 - ease(k));
  // The bulge is 0 at both ends of the turn and 70 in the middle, so the leaf lies flat when it
  // starts and when it is gone.
  const curl = 70 * Math.sin(Math.PI * k);
  // Outlines the leaf from beyond the top down to a free edge at y. The two ends of that edge are
  // raised by different amounts while the middle sags, which makes it look like bending paper and
  // not like a blind.
  const edge = (y: number, bend: number) => {
    pen.beginPath();
    pen.moveTo(-5, -5);
    pen.lineTo(645, -5);
    pen.lineTo(645, y - bend * 0.5);
    pen.quadraticCurveTo(320, y + bend, -5, y - bend * 0.2);
    pen.closePath();
  };
  // Back to front: a shadow 16 lower, the paper, then the coloured face. The face ends higher by
  // up to 63, and the strip of paper left below it reads as the curled underside.
  pen.fillStyle = 'rgba(0,0,0,0.28)';
  edge(low + 16, curl);
  pen.fill();
  pen.fillStyle = PAPER;
  edge(low, curl);
  pen.fill();
  pen.fillStyle = colour;
  edge(low - curl * 0.9, curl * 0.4);
  pen.fill();
  // The three fills run over the top edge, so the wire has to be drawn again on top of them.
  binding(pen);
}

/**
 * An eyeglass around x, in units of the head, which portrait scales. Dividing by 14 for 15 points
 * makes the last point fall on the first and closes the ring; the mouth does the same with 16 and
 * 17.
 */
const glass = (x: number) =>
  Array.from({ length: 15 }, (_, at) => {
    const a = (at / 14) * 2 * Math.PI;
    return [x + Math.cos(a) * 0.27, -0.08 + Math.sin(a) * 0.24];
  });
const mouth = Array.from({ length: 17 }, (_, at) => {
  const a = (at / 16) * 2 * Math.PI;
  return [Math.cos(a) * 0.2, 0.52 + Math.sin(a) * 0.22];
});
/** His head, drawn in the order in which she draws. */
const features = [
  shape('-0.78,-0.3 -0.8,0.2 -0.62,0.68 -0.22,0.98 0.02,1.03 0.26,0.97 0.64,0.66 0.8,0.2 0.78,-0.3'),
  shape(
    '-0.8,-0.2 -1.08,-0.5 -0.82,-0.62 -0.98,-1.02 -0.56,-0.92 -0.44,-1.32 -0.08,-1 0.2,-1.36 0.4,-0.96 0.86,-1.1 0.8,-0.66 1.1,-0.52 0.8,-0.2',
  ),
  shape('-0.66,-0.42 -0.4,-0.56 -0.3,-0.4 0,-0.6 0.16,-0.42 0.46,-0.58 0.66,-0.42'),
  glass(-0.34),
  glass(0.34),
  shape('0.02,0.14 0.08,0.24 -0.02,0.25'),
  mouth,
  shape('-0.2,1.02 -0.22,1.3 -0.8,1.5 -1.1,2.2'),
  shape('0.2,1.02 0.22,1.3 0.8,1.5 1.1,2.2'),
];
/**
 * One arm and three fingers that start at the hand. The other side is mirrored from these in
 * portrait, so a change here shows on both.
 */
const arms = [
  shape('-0.8,1.5 -1.5,1.2 -2.05,0.5'),
  shape('-2.05,0.5 -2.3,0.2'),
  shape('-2.05,0.5 -2.05,0.08'),
  shape('-2.05,0.5 -1.8,0.18'),
];

export interface Portrait {
  /** As often as he moved while she drew. */
  tries?: number;
  /** How much of it is there. */
  k?: number;
  seed?: number;
  colour?: string;
  /**
   * Left out, it follows tries: a single try has no arms, and from two on they wave.
   */
  hasArms?: boolean;
}
/**
 * Draws the head around x, y with s as its unit. The lines of all tries are first gathered in
 * drawing order and then cut off at the share k, so the picture grows line by line and one try is
 * finished before the next begins.
 */
export function portrait(pen: Pen, x: number, y: number, s: number, look: Portrait = {}): void {
  const { tries = 1, k = 1, seed = 1, colour = LEAD, hasArms = tries > 1 } = look;
  const lines: { points: number[][]; own: number }[] = [];
  for (let at = 0; at < tries; at++) {
    // The first try sits exactly in place; the later ones are shifted and turned. The amounts are
    // hashed from the number of the try, so the heads stay where they are from one frame to the
    // next.
    const [dx, dy, turn] = at
      ? [(hash(at, 1) - 0.5) * 1.5, (hash(at, 2) - 0.5) * 0.7, (hash(at, 3) - 0.5) * 0.9]
      : [0, 0, 0];
    const [c, n] = [Math.cos(turn), Math.sin(turn)];
    // Turns the point, shifts it and scales it last, so dx and dy count in heads and a small
    // portrait scatters in proportion.
    const place = ([px, py]: readonly number[]) => [x + (px! * c - py! * n + dx) * s, y + (px! * n + py! * c + dy) * s];
    const flipped = arms.map((line) => line.map(([px, py]) => [-px!, py!]));
    for (const line of [...features, ...(hasArms ? [...arms, ...flipped] : [])])
      lines.push({ points: line.map(place), own: lines.length });
  }
  // A count with a fraction: whole lines, then a part of the next one. With one try and k = 0.85
  // it is 9 × 0.85 = 7.65, so seven lines are complete and the eighth shows three of its four
  // points.
  const shown = lines.length * clamp(k);
  for (const { points, own } of lines.slice(0, Math.ceil(shown))) {
    const part = Math.min(1, shown - own);
    // At least two points, since a line that has just begun would otherwise have no length.
    const some = points.slice(0, Math.max(2, Math.ceil(points.length * part)));
    // The line's number is added to the seed so that neighbours do not tremble alike. A caller
    // that passes a constant seed gets a drawing that holds still.
    stroke(pen, some, { color: colour, width: s * 0.035 + 1, amp: 1, seed: seed + own });
  }
}

/** The tip that draws. */
function pencilAt(pen: Pen, x: number, y: number): void {
  pen.save();
  // The tip becomes the origin and the shaft runs along x, so callers give the point being drawn
  // and need not know the pencil's length or slant.
  pen.translate(x, y);
  pen.rotate(-0.9);
  pen.fillStyle = '#20202c';
  pen.fillRect(0, -3, 8, 6);
  pen.fillStyle = '#ffe2b8';
  pen.beginPath();
  // No moveTo is needed: on an empty path the first lineTo merely sets the starting point.
  for (const [px, py] of shape('6,-4 26,-11 26,11 6,4')) pen.lineTo(px!, py!);
  pen.fill();
  pen.fillStyle = '#ffc81e';
  pen.fillRect(26, -11, 190, 22);
  pen.fillStyle = '#e09a00';
  pen.fillRect(26, 3, 190, 8);
  pen.fillStyle = '#ff7a9a';
  pen.fillRect(216, -11, 30, 22);
  pen.restore();
}

/** The lid of the block: she begins, full of hope. */
export const firstLeaf: Shot = (_, lt) => ({
  bg: PAPER,
  front(pen, { f }) {
    binding(pen);
    // The seed alternates between two values, so the lines flicker between two versions. At 0.85
    // the last shoulder is still missing when the shot ends.
    portrait(pen, 320, 190, 92, { k: lt * 0.85, seed: f % 2 });
    // About three rounds, narrowing from 80 to 40 sideways. The factor 0.77 puts height and width
    // out of step, so the hand roams instead of circling; it does not follow the line that is
    // growing.
    const a = lt * 19;
    pencilAt(pen, 320 + Math.cos(a) * (80 - 40 * lt), 190 + Math.sin(a * 0.77) * 80);
  },
});

/** What came of it. Each time he has more heads. */
export const drawing =
  (tries: number, word: string): Shot =>
  (_, lt) => ({
    bg: PAPER,
    front(pen, { f }) {
      binding(pen);
      // The scale shrinks as the tries grow, 64, 61 and 55 for 2, 5 and 11, to leave room for the
      // scattered heads.
      portrait(pen, 300, 176, 66 - tries, { tries, seed: 3 });
      // In the margin somebody else does not keep still, either.
      const gap = 118 - 7 * tries;
      // The gap is 104, 83 and 41 on the leaves with 2, 5 and 11 tries, so the cat, which stays
      // put, has closed in on the mouse each time a leaf returns.
      mouseFace(pen, 46 + gap, 318, 13, LEAD, 37 + (f % 3));
      catFace(pen, 40, 312, 20, LEAD, 31 + (f % 3));
      // The leaf comes in three stages: the drawing alone, from 0.35 the red cross, from 0.6 the
      // mark with its underline. The soundtrack has offsets that match these thresholds.
      if (lt < 0.35) return;
      // Crossed out, and marked by herself.
      const red = { color: '#e8203a', width: 7, amp: 3, seed: f % 3 };
      stroke(pen, shape('90,320 540,70'), red);
      stroke(pen, shape('110,60 520,330'), red);
      if (lt < 0.6) return;
      solid(pen, word, 566, 286, 74, '#e8203a', { rot: -0.12 });
      stroke(pen, shape('520,330 612,318'), red);
    },
  });

/** One eye shut, the pencil upright: how large is he? */
export const measure =
  (isLost = false): Shot =>
  (_, lt) => {
    // A small up and down of the raised hand, as if she slid along the pencil to take the measure.
    const step = Math.sin(lt * 6) * 0.012;
    const she = who('morikumo', {
      nk: [0.02, 0.06, 0.1 + 0.04 * Math.sin(5 * lt)],
      face: isLost ? { ...morikumo.measure, brows: 'worry', mouth: 'wave' } : morikumo.measure,
      hRw: [-0.2, 1.1 + step, 0.25],
      eR: [-0.5, -1, 0],
      handR: 'fist',
      hLw: [0.14, 0.98, 0.2],
    });
    // Taken from the bones of the posed actor, so the pencil follows every movement of the hand.
    // The actor therefore has to be made first.
    const pencil: Prop = { kind: 'pencil', matrix: inHand(she.bones.handR, 0.08), scale: 1.3 };
    return {
      bg: isLost ? '#ff6a3a' : '#ff9ad0',
      layers: [
        layer({
          camera: faceCam(she, 0.78, { off: [-0.02, -0.07, 0], yaw: -0.12, fov: 32, roll: isLost ? 0.14 : -0.05 }),
          cast: [she],
          props: [pencil],
          lut: isLost
            ? L5('#3a0a3a', '#a01a8a', '#3a70e0', '#ffe0b8', '#ffffff')
            : L5('#2a1060', '#5a3ae0', '#20b8c8', '#ffe8d0', '#ffffff'),
          rim: { px: 3 },
          ink: { color: '#2a1060', px: 1.5 },
        }),
      ],
      back(pen, { f }) {
        for (let line = 0; line < 7; line++)
          stroke(
            pen,
            [
              [-10, 40 + line * 52],
              [650, 30 + line * 52],
            ],
            { color: '#ffffff55', width: 2, seed: f + line },
          );
        stroke(pen, shape('420,-10 420,370'), { color: '#ffffff88', width: 3, seed: f });
      },
    };
  };

/** The friend has seen it coming. She never hurries. */
export const friend =
  (from: number, to: number, bg: string): Shot =>
  (t, lt) => {
    // Runs on film time and not on lt, so the walk keeps its pace whatever the length of the shot.
    // Arm and neck use 5.9 radians a second, which is the same 0.94 cycles a second.
    const legs = walkLegs(t * 0.94, 0.17, 0.07);
    // The calls take her from -22 to -19, then -11 to -9, -4.5 to -3 and -0.8 to 1.15. She is
    // nearer at every return, while the camera stays at 3.2.
    const z = lerp(from, to, lt);
    const she = who('tamsy', {
      p: [0, 0.84 + legs.bob, z],
      fL: legs.fL,
      fR: legs.fR,
      hR: [-0.13, 0.09, 0.27],
      eR: [-0.7, -0.8, 0],
      handR: 'fist',
      hL: [0.17, -0.2, -0.04 + 0.12 * Math.sin(t * 5.9)],
      nk: [0, 0, 0.03 * Math.sin(t * 5.9)],
      face: tamsy.calm,
    });
    return {
      bg,
      layers: [
        layer({
          camera: look([0, 1.25, 3.2], [0, 1.06, 0], 36),
          cast: [she],
          props: [cloth(she.bones.handR)],
          lut: L5('#10104a', '#3a3ad0', '#f070b0', '#ffe6d2', '#ffffff'),
          rim: { px: z > -2 ? 3 : 1 },
          ink: { color: '#10104a', px: 1 },
        }),
      ],
      back(pen, { f }) {
        // A corridor as long as the film.
        pen.strokeStyle = '#ffffff';
        pen.lineWidth = 2;
        // The vanishing point. The door frames below are laid around the same 320, 158, and both
        // must move together or the corridor falls apart.
        const eye = [320, 158];
        for (const corner of shape('-60,-40 700,-40 -60,420 700,420 150,420 490,420'))
          stroke(pen, [eye, corner], { width: 3, amp: 1, seed: f % 4 });
        for (let door = 1; door < 7; door++) {
          // The frames shrink away from the viewer, one place every 4 seconds. Door 1 goes from k
          // = 1 / 1.55 to 1 / 2.1, which is where door 2 began, so the jump of the fraction back
          // to 0 is not seen in between.
          const k = 1 / (1 + (door + ((t * 0.25) % 1)) * 0.55);
          const [w, h] = [340 * k, 210 * k];
          // Four fifths of h lie above the vanishing point and six fifths below it, so the eye is
          // above the middle of the corridor.
          pen.strokeRect(320 - w, 158 - h * 0.8, 2 * w, 2 * h);
        }
      },
    };
  };
/**
 * Takes just the position from the hand's matrix, elements 12 to 14, and sets the cloth slightly
 * below and in front. It hangs upright however the hand is turned.
 */
const cloth = (hand: Float32Array): Prop => ({
  kind: 'handkerchief',
  matrix: M4.chain(M4.translate(hand[12]!, hand[13]! - 0.03, hand[14]! + 0.07), M4.scale(1.1)),
});

/** He looks at the tip of his nose. It comes, and goes. */
export const itch =
  (isOver = false): Shot =>
  (_, lt) => {
    // In the version that comes to nothing the change is a hard switch at 0.35: face, colours,
    // distance and background all depend on this one flag.
    const now = isOver && lt > 0.35;
    // Drives tilt, trembling and camera together. Set to 0 the head drops back at once, without
    // easing, and that is the disappointment.
    const rise = now ? 0 : ease(lt);
    const he = who('senpai', {
      nk: [-0.28 * rise, 0, 0.006 * Math.sin(90 * lt) * rise],
      face: now ? senpai.flat : senpai.itch,
    });
    return {
      bg: now ? '#d8e4ea' : '#20c8d8',
      layers: [
        layer({
          camera: faceCam(he, now ? 0.52 : 0.36 - 0.06 * rise, { off: [0, -0.04, 0], fov: 32 }),
          cast: [he],
          lut: now
            ? L5('#2a3a4a', '#7a8a9a', '#a8b8c4', '#eef2f4', '#ffffff')
            : L5('#5a0a2a', '#f0305a', '#ff8a2a', '#ffe8a8', '#ffffff'),
          rim: { px: 3 },
          ink: { color: now ? '#2a3a4a' : '#5a0a2a', px: 1 },
        }),
      ],
      ...(!now && {
        // Spreading false adds nothing, so after the switch the picture has no back painter at all
        // and the loops and the pulse vanish with the itch.
        back(pen: Pen, { f }: { f: number }) {
          loops(pen, 20, 20, 600, 320, { color: '#ffffff', width: 3, n: 90, turns: 7, seed: f % 5 });
          // His pulse, as it rises.
          ecg(pen, -10, 650, 300, 20 + 46 * lt, '#ffffff', 4);
        },
      }),
    };
  };

/** Drawn from life, at last without a model. */
export const dream: Shot = (t, lt) => {
  // The hand is moved by two sines of 17 and 23 radians a second. As they do not keep step, it
  // scribbles and does not run along one fixed loop.
  const she = who('morikumo', {
    yaw: 0.3,
    nk: [0.26, 0.04 * Math.sin(4 * t), 0.06],
    face: morikumo.draw,
    hRw: [-0.08 + 0.012 * Math.sin(t * 17), 1.09 + 0.006 * Math.sin(t * 23), 0.22],
    eR: [-0.8, -0.6, 0],
    handR: 'fist',
    hLw: [0.23, 1, 0.2],
    eL: [0.8, -0.6, 0],
    handL: 'cup',
  });
  return {
    bg: '#ffd0ea',
    layers: [
      layer({
        camera: look([0.1, 1.36, 1.15], [0.02, 1.22, 0], 36),
        cast: [she],
        props: [
          { kind: 'pencil', matrix: inHand(she.bones.handR, 2.7, -0.3), scale: 1.3 },
          // Her block: one sees its back.
          { kind: 'board', matrix: M4.chain(M4.translate(0.08, 1.02, 0.3), M4.rotY(0.3), M4.rotX(-0.35)) },
        ],
        lut: L5('#4a1a6a', '#b050e0', '#ff70a8', '#ffe8e0', '#ffffff'),
        rim: { px: 3 },
        ink: { color: '#4a1a6a', px: 1.5 },
      }),
    ],
    back(pen) {
      pen.fillStyle = '#ffffff';
      pen.beginPath();
      pen.ellipse(320, 190, 214, 158, 0, 0, 2 * Math.PI);
      pen.fill();
      // The title is written twice to fill the ring, and it turns with film time.
      ringText(pen, 320, 190, 236, 160, `${TITLE}・${TITLE}・`, '#e050a0', t * 0.25);
      crown(pen, 320, 32 + 3 * Math.sin(6 * t), 26, '#ffc81e');
    },
    front: (pen) => petals(pen, lt * 6, 26),
  };
};

// ── The moment ──

/** Nobody breathes. */
export const hush: Shot = (_, lt) => {
  // For the first 0.6 of the shot he is motionless and flat. The face changes at the very moment
  // the neck starts to tilt; shift one threshold without the other and the itch comes before or
  // after its movement.
  const he = who('senpai', {
    p: [0, 0.84, 0],
    face: lt > 0.6 ? senpai.itch : senpai.flat,
    nk: [-0.1 * seg(lt, 0.6, 1), 0, 0],
  });
  return {
    bg: '#ffffff',
    layers: [
      layer({
        camera: look([0, 1.1, 4.4 - 0.5 * lt], [0, 0.88, 0], 32),
        cast: [he],
        lut: L5('#202030', '#c8c8d4', '#dcdce6', '#f6f6fa', '#ffffff'),
        ink: { color: '#202030', px: 1.2 },
        wob: 0,
      }),
    ],
  };
};

/** He holds still: one line, and it is right. */
export const oneLine: Shot = (_, lt) => ({
  bg: PAPER,
  front(pen) {
    binding(pen);
    // Divided by the number of features, the share never gets past the first of them, the outline
    // of the face. It is done at 0.8, and the rest of the shot is left for looking at it.
    const k = ease(lt / 0.8) / features.length;
    portrait(pen, 320, 176, 104, { k, seed: 1 });
    const along = features[0]!;
    // Picks the corner that the line has just reached. With the eased value at 0.5 portrait shows
    // ceil(4.5) = 5 of the 9 points, and the index is round(0.5 × 8) = 4, the fifth point at the
    // chin. The Math.min keeps the index inside the list.
    const at = along[Math.min(along.length - 1, Math.round(ease(lt / 0.8) * (along.length - 1)))]!;
    // Must use the same centre and scale as the portrait above, or the tip leaves the line.
    pencilAt(pen, 320 + at[0]! * 104, 176 + at[1]! * 104);
  },
});

export const sneeze: Shot = (_, lt) => {
  // The throw forward is over at 0.3 of the shot, about a quarter of a second; body, neck and arms
  // all hang on this value, so they start and stop together.
  const k = ease(lt / 0.3);
  const he = who('senpai', {
    p: [0, 0.8, 0.1 * k],
    sp: [0.5 * k, 0, 0],
    nk: [-0.25 * k, 0, 0.05 * Math.sin(60 * lt)],
    hL: [0.34, -0.12, -0.24 * k],
    hR: [-0.34, -0.12, -0.24 * k],
    eL: [0.6, 0.1, -0.8],
    eR: [-0.6, 0.1, -0.8],
    handL: 'spread',
    handR: 'spread',
    face: senpai.shutYell,
  });
  return {
    bg: '#ffe600',
    layers: [
      layer({
        camera: look([0.1, 0.86, 1.25 - 0.2 * lt], [0, 1.14, 0.2], 44, 0.1 * Math.sin(50 * lt)),
        cast: [he],
        lut: L5('#1a0a3a', '#e0108a', '#ff4a2a', '#fff0c0', '#ffffff'),
        rim: { px: 4 },
        ink: { color: '#1a0a3a', px: 2.5 },
        wob: 0.7,
      }),
    ],
    back(pen, { f }) {
      // The step counter is the seed, so the rays are scattered anew ten times a second. The
      // second burst adds 9 so that it does not repeat the pattern of the first.
      burst(pen, 320, 170, 60, 520, 60, { color: '#ff3a6a', width: 13, jit: 0.2, seed: f });
      burst(pen, 320, 170, 120, 520, 40, { color: '#ffffff', width: 7, jit: 0.4, seed: f + 9 });
    },
    wash: ['#ffffff', 1 - seg(lt, 0, 0.35)],
  };
};

/** The title had stood so firmly. */
export const blownTitle: Shot = (_, lt) => ({
  bg: '#00d8f8',
  front(pen, { f }) {
    // Stays 0 for the first tenth, 0.24 s of this shot, so the title can be read before it goes.
    // At 0 all the terms below vanish and every sign stands upright in its row.
    const flown = seg(lt, 0.1, 1);
    burst(pen, 90, 330, 60, 760, 46, { color: '#ffffff', width: 6, jit: 0.3, seed: f });
    const rows = ['モコりぽんで', '森雲さん'];
    const colours = ['#ff3a7a', '#ffe020', '#8a30f0', '#ff8a10', '#18b060'];
    let index = 0;
    rows.forEach((row, line) => {
      [...row].forEach((sign, at, all) => {
        const size = line ? 104 : 80;
        // Centres the row on 320. The four signs of the second row, 104 large, stand about 108
        // apart, from 158 to 482.
        const x = 320 + (at - (all.length - 1) / 2) * size * 1.04;
        const y = line ? 246 : 118;
        // Counts on across both rows, so that signs in the same column do not share a colour or a
        // path. It starts from 0 on every frame, which keeps a sign's number fixed.
        const own = index++;
        // Away from a point outside the lower left corner, at -60, 420, with some scatter. From
        // there everything is blown up and to the right.
        const way = Math.atan2(y - 420, x + 60) + (hash(own, 4) - 0.5) * 0.5;
        // The power of 0.7 makes the signs leave fast and slow down. The fall added to y grows
        // with the square, so at half time it is 60 of its 240 and takes over late.
        const far = flown ** 0.7 * (260 + 560 * hash(own, 5));
        marker(
          pen,
          sign,
          x + Math.cos(way) * far,
          y + Math.sin(way) * far + 240 * flown * flown,
          size * (1 + flown * 1.3 * hash(own, 6)),
          colours[own % colours.length]!,
          { rot: flown * (hash(own, 7) - 0.5) * 12 },
        );
      });
    });
    confetti(pen, 40, '#ffffff', f);
  },
});

const sheetColours = ['#fb0992', '#fcdd01', '#01f3fc', '#8c00c8', '#07fd36', '#f9b0fd', PAPER, '#ff8a00'];
/** Everything that she has drawn so far. */
function flyingLeaves(pen: Pen, k: number, count: number, seed: number): void {
  // A fresh generator from the same seed on every frame, so a leaf has the same place, speed and
  // size each time. The five draws below must keep their number and order, or all the following
  // leaves change.
  const g = rand(seed);
  for (let at = 0; at < count; at++) {
    const x0 = g();
    const y0 = g();
    const speed = 0.7 + g();
    const size = 34 + 50 * g();
    const turn = g() * 6;
    // Wraps around a width of 900, and the second modulo covers a negative k. With x0 = 0.5, speed
    // 1 and k = 0.8 it is 450 + 720 = 1170, so 270, drawn at 140 after the shift by 130. That
    // shift lets leaves appear and vanish outside the picture.
    const x = (((x0 * 900 + k * speed * 900) % 900) + 900) % 900;
    pen.save();
    pen.translate(x - 130, y0 * 380 - 10 + 26 * Math.sin(k * 9 + at));
    // Leaves with odd and even numbers spin in opposite directions.
    pen.rotate(turn + k * 5 * (at % 2 ? 1 : -1));
    // Flattening a leaf and opening it again looks like tumbling. The 0.45 keeps it from thinning
    // to a line.
    pen.scale(1, 0.45 + 0.55 * Math.abs(Math.cos(k * 7 + at)));
    pen.fillStyle = sheetColours[at % sheetColours.length]!;
    pen.fillRect(-size, -size * 0.62, 2 * size, 1.24 * size);
    portrait(pen, 0, 0, size * 0.4, { tries: 1, colour: at % 4 === 1 ? '#ffffff' : LEAD });
    pen.restore();
  }
}

export const aftermath: Shot = (_, lt) => {
  const she = who('morikumo', {
    yaw: -0.2,
    nk: [-0.05, -0.1, 0.22],
    face: { eyes: 'wide', brows: 'up', mouth: 'flat' },
    hRw: [-0.16, 1.17, 0.2],
    eR: [-0.8, -0.6, 0],
    handR: 'fist',
  });
  return {
    bg: '#ff7ab8',
    layers: [
      layer({
        camera: faceCam(she, 0.74, { off: [0, -0.07, 0], yaw: -0.1, fov: 34, roll: 0.1 }),
        cast: [she],
        props: [{ kind: 'pencil', matrix: inHand(she.bones.handR, 0.3), scale: 1.3 }],
        lut: L5('#2a0a5a', '#6a30e0', '#20c0d0', '#fff0d8', '#ffffff'),
        rim: { px: 3 },
        ink: { color: '#2a0a5a', px: 1.5 },
      }),
    ],
    // Two swarms with different seeds and a head start of 0.2 for the smaller one, so the few
    // leaves in front do not repeat those behind.
    back: (pen) => flyingLeaves(pen, lt * 0.8, 16, 4),
    front: (pen) => flyingLeaves(pen, lt * 0.8 + 0.2, 5, 9),
  };
};

/** She has arrived. */
export const offer: Shot = (_, lt) => {
  // One value moves all three coordinates of the hand and the nod. The smile waits until 0.6,
  // after the arm has arrived at 0.45.
  const reach = ease(seg(lt, 0.1, 0.45));
  const she = who('tamsy', {
    yaw: 0.1,
    hRw: [lerp(-0.2, -0.11, reach), lerp(1, 1.28, reach), lerp(0.1, 0.33, reach)],
    eR: [-0.8, -0.5, 0],
    handR: 'fist',
    nk: [0.05, 0, 0.08 * reach],
    face: lt > 0.6 ? tamsy.smile : tamsy.calm,
  });
  return {
    bg: '#5a48f0',
    layers: [
      layer({
        camera: look([0, 1.34, 1.1], [0, 1.26, 0], 34),
        cast: [she],
        props: [cloth(she.bones.handR)],
        lut: L5('#10104a', '#20a0e0', '#ff90c0', '#ffe6d2', '#ffffff'),
        rim: { px: 3 },
        ink: { color: '#10104a', px: 1.5 },
      }),
    ],
    back(pen, { f }) {
      burst(pen, 320, 170, 150, 420, 26, { color: '#8a7cff', width: 12, jit: 0.05 });
      // The same point notation with a third number, which is the size of the star.
      for (const [x, y, s] of shape('90,80,26 560,70,34 520,280,20 120,270,18'))
        sparkle(pen, x!, y!, s! * (f % 2 ? 1 : 0.8), { rot: f * 0.1 });
    },
  };
};

export const relief: Shot = (_, lt) => {
  // About two and a half dabs. The hand moves, and the cloth follows since it is placed from the
  // bones of that hand.
  const dab = 0.012 * Math.sin(16 * lt);
  const he = who('senpai', {
    nk: [0.08, 0.1, 0.12],
    yaw: -0.15,
    face: senpai.relief,
    hLw: [0.17, 1.21 + dab, 0.19],
    eL: [0.9, -0.5, 0],
    handL: 'fist',
  });
  return {
    bg: '#b8f0d0',
    layers: [
      layer({
        camera: faceCam(he, 0.68, { off: [0.02, -0.09, 0], fov: 32 }),
        cast: [he],
        props: [cloth(he.bones.handL)],
        lut: L5('#1a4a4a', '#20a088', '#70d0a0', '#fff4dc', '#ffffff'),
        rim: { px: 3 },
        ink: { color: '#1a4a4a', px: 1 },
      }),
    ],
    back: (pen, { f }) => wave(pen, -20, 60, 660, 70, 12, 6, { width: 4, seed: f, phase: lt * 4 }),
    front: (pen) => petals(pen, lt * 5, 18, 8),
  };
};

/** The leaf on which everybody else's leaves are drawn. */
function classroom(t: number, lt: number, phase?: number): ShotFrame {
  // Whether a phase is given decides between two scenes in one room: without it he is relieved and
  // she draws, with it she sneezes and the colours turn to evening. The test is against undefined
  // because phase 0 is a valid pose.
  const sneezing = phase !== undefined;
  const he = who('senpai', {
    p: [0.55, 0.52, -0.32],
    yaw: -0.35,
    fLw: [0.52, 0.075, 0.16],
    fRw: [0.34, 0.075, 0.1],
    hLw: [0.6, 0.6, 0.1],
    hRw: [0.36, 0.6, 0.06],
    nk: [0, 0.1, 0],
    face: sneezing ? { eyes: 'wide', brows: 'up', mouth: 'flat' } : senpai.relief,
  });
  // These are the poses that stampede gives to him, now handed to her.
  const pose = sneezing ? senPose(phase, t) : undefined;
  // The face stands after the spread pose and therefore wins over one that the pose may contain.
  // In the quiet version her face changes to the itch at 0.6, which prepares herTurn.
  const she = who('morikumo', {
    p: [-0.62, 0.83, 0.05],
    yaw: 0.62,
    ...(pose
      ? { ...pose, face: { eyes: 'shut', brows: 'worry', mouth: 'yell' } as const }
      : {
          hRw: [-0.42, 1.16 + 0.03 * Math.sin(t * 9), 0.2],
          eR: [-0.6, -0.8, 0],
          handR: 'fist' as const,
          nk: [0, 0.2, 0.05],
          face: lt > 0.6 ? morikumo.itch : morikumo.draw,
        }),
  });
  const her = who('tamsy', {
    p: [1.22, 0.83, 0],
    yaw: -0.45,
    hR: [-0.12, 0.08, 0.25],
    eR: [-0.7, -0.8, 0],
    handR: 'fist',
    face: tamsy.calm,
  });
  // Shared by all four layers. They are separate so that room, easel, canvas and people can have
  // their own colours, and with different cameras they would no longer fit together.
  const camera = look([0.2 - 0.1 * lt, 1.3, 3.1 - 0.25 * lt], [0.2, 0.94, 0], 36);
  const canvas: Prop = {
    kind: 'sketch',
    matrix: M4.chain(M4.translate(-0.19, 1.122, 0.135), M4.rotY(-0.3), M4.scale(0.96)),
    tex: {
      key: 'result',
      w: 256,
      h: 200,
      // The drawing on the easel is the single outline from oneLine, cut off by the same share of
      // 1 / features.length. It depends on nothing but the size, so it is the same on every frame.
      draw(pen, w, h) {
        pen.fillStyle = PAPER;
        pen.fillRect(0, 0, w, h);
        portrait(pen, w / 2, h * 0.44, 46, { k: 1 / features.length });
      },
    },
  };
  return {
    bg: PAPER,
    layers: [
      layer({
        camera,
        props: [{ kind: 'room' }, { kind: 'furniture' }],
        // By the end it has become evening.
        lut: sneezing
          ? L5('#141040', '#2a2878', '#4a3a98', '#5a4ab0', '#ff9a5a')
          : L5('#2a6a5a', '#4a9a80', '#f0a868', '#ffdca0', '#eafaff'),
        env: 'room',
      }),
      layer({
        camera,
        props: [{ kind: 'easel', matrix: M4.chain(M4.translate(-0.16, 0, 0.02), M4.rotY(-0.3)) }],
        lut: sneezing
          ? L5('#201050', '#4a3aa0', '#6a60c8', '#a098f0', '#d8d0ff')
          : L5('#5a3a2a', '#b07040', '#d89a5a', '#fff4e0', '#fffdf8'),
        env: 'room',
      }),
      layer({ camera, props: [canvas] }),
      layer({
        camera,
        props: [
          cloth(her.bones.handR),
          ...(sneezing ? [] : [{ kind: 'pencil', matrix: inHand(she.bones.handR, -1.2) }]),
        ],
        cast: [he, she, her],
        lut: L5('#2a1a4a', '#d0407a', '#4a80e0', '#ffe6d0', '#ffffff'),
        rim: { px: 1.5 },
        ink: { color: '#2a1a4a', px: 1 },
      }),
    ],
    front: binding,
  };
}
/**
 * Without a phase, so this is the quiet version of the room.
 */
export const lastLeaf: Shot = (t, lt) => classroom(t, lt);

/** Now it is she who has to. */
export const herTurn: Shot = (_, lt) => {
  // The same tilt and trembling as his in itch, with nearly the same numbers, so that one
  // recognises what is coming.
  const she = who('morikumo', { nk: [-0.3 * ease(lt), 0, 0.008 * Math.sin(90 * lt)], face: morikumo.itch });
  return {
    bg: '#ffe000',
    layers: [
      layer({
        camera: faceCam(she, 0.42 - 0.05 * lt, { off: [0, -0.04, 0], fov: 32 }),
        cast: [she],
        lut: L5('#3a0a5a', '#a020d0', '#f04090', '#ffe8d8', '#ffffff'),
        rim: { px: 3 },
        ink: { color: '#3a0a5a', px: 1.5 },
      }),
    ],
    back(pen, { f }) {
      // The seed goes through five values and then repeats, as in itch.
      loops(pen, 20, 20, 600, 320, { width: 4, n: 90, turns: 7, seed: f % 5 });
      for (const [x, turn] of [
        [62, -0.3],
        [578, 0.35],
      ] as const)
        bolt(pen, x, 96, 44 + (f % 2) * 6, turn, { fill: '#ff2a7a', width: 3, seed: 17 + (f % 3) });
    },
  };
};

/** The end screen lies over the next eighty seconds. */
export const ending: Shot = (t, lt) => {
  // Ten changes of pose within the shot, 0.48 s each over its 4.8 s: 0 to 5, then 0 to 3.
  const phase = Math.min(5, Math.floor(lt * 10) % 6);
  // Passing 1 for lt keeps the camera where lastLeaf left it, while the pose goes on with film
  // time.
  const seen = classroom(t, 1, phase);
  const front: Painter = (pen) => endCard(pen, ...SHEET, lt * 8);
  // The order matters: front comes after the spread and replaces the wire of the classroom with
  // the end card.
  return { ...seen, front, blur: 1.6 };
};

/** Somebody who moves so much fits on no leaf. */
export const stampede =
  (phase: number, bg: string): Shot =>
  (_, lt) => {
    // The pose may override the stand, and yaw comes last so that it holds against both. Odd
    // phases turn him one way and even ones the other, and the camera steps to the same side.
    const he = who('senpai', { ...senStand(phase), ...senPose(phase, lt * 2), yaw: 0.3 * (phase % 2 ? 1 : -1) });
    return {
      bg,
      layers: [
        layer({
          camera: look(
            [0.4 * (phase % 2 ? 1 : -1), he.bones.pts.head[1] - 0.05, 1.05],
            [0, he.bones.pts.head[1] - 0.1, 0],
            40,
          ),
          cast: [he],
          lut: L5('#101030', '#101030', '#ffffff', '#ffffff', '#ffffff'),
        }),
      ],
      // The sign is put somewhere else for every phase: 90, 187, 284, 381 and 478 for 0 to 4, and
      // for 5 the remainder of 485 by 460 brings it back to 115. It hops between two heights with
      // the step counter.
      front: (pen, { f }) =>
        solid(pen, 'は', 90 + ((phase * 97) % 460), 80 + 40 * (f % 2), 90, '#ffffff', { outline: '#101030' }),
    };
  };
