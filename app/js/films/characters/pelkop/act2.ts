// From the barn to the hand on his chest.
import { ease } from '#kits/films/frame.ts';
import { rand } from '#lib/gpu/chance.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { burst, field } from './fx.ts';
import { at, lieDown, runner } from './poses.ts';
import { blank, cam, clamp, type FigurePose, lerp, ramp, type Shot, type Sprite } from './stage.ts';

const { sin, cos, PI, floor, min, max } = Math;

/**
 * Eye and target slide by the same -0.25 a second, so the view moves sideways without turning.
 * Keep the two terms equal, or the slide becomes a pan.
 */
export const barn: Shot = (t) => {
  const tt = t - 30.28;
  // This ramp is only compared with 0.5 and blends nothing: the low pose with planted feet and
  // knees is exchanged for the standing one within a single frame.
  const up = ramp(t, 30.6, 31);
  return blank({
    env: 'day',
    set: 'barn',
    camera: cam([3.6 - 0.25 * tt, 1.6, 8.5], [-1.4 - 0.25 * tt, 2.9, -8], 46),
    cast: [
      at('tobiruJ', -0.45, -4.5, { yaw: 0.6, nk: [0, 0.4, 0], mouth: 'flat' }),
      up < 0.5
        ? {
            who: 'nimbeth',
            pose: {
              pos: [0.4, 0.3, -4.4],
              yaw: -0.8,
              lean: 0.1,
              eyes: 'open',
              mouth: 'open',
              // Her left is where the higher x is.
              fLw: [0.55, 0.07, -4.2],
              fRw: [0.25, 0.07, -4.2],
              kLw: [0.6, 0.25, -4],
              kRw: [0.35, 0.25, -4],
              hL: [0.18, -0.2, 0.15],
              hR: [-0.18, -0.2, 0.15],
            },
          }
        : at('nimbeth', 0.4, -4.4, {
            yaw: -0.7,
            eyes: 'open',
            mouth: 'open',
            hL: [0.4, 0.05, 0.15],
            eL: [0.6, 0, -0.4],
            hR: [-0.4, 0.05, 0.15],
            eR: [-0.6, 0, -0.4],
          }),
    ],
  });
};

export const tobiruKnife: Shot = (t) => {
  const tt = t - 31.906;
  // Camera, runner and streaks all take this x, so he stays framed while the meadow passes. At tt
  // = 1 he is at -2.2 and the eye at -1.75. The stride phase makes 2.4 turns a second, about 0.92
  // units of ground per turn; change speed and phase together, or his feet will slide.
  const x = -2.2 * tt;
  return blank({
    env: 'bright',
    set: 'meadow',
    world: { ground: 'grass', panoSpin: 0.1 },
    camera: cam([x + 0.45, 1.35, 1.35], [x - 0.16, 0.84, 0], 52),
    cast: [
      runner('tobiruJ', x, 0, -PI / 2 + 0.35, 2 * PI * 2.4 * tt, {
        lean: 0.45,
        sp: [0.25, 0.25, 0],
        nk: [-0.25, -0.2, 0],
        eyes: 'open',
        mouth: 'grit',
        hR: [-0.1, -0.02, 0.42],
        eR: [-0.5, -0.4, -0.4],
        hL: [0.25, -0.15, -0.2],
        props: [{ kind: 'dagger', hand: 'R', dir: [-0.9, 0.15, 0.3] }],
      }),
    ],
    lines: field(3191, 10, [x, 0.6, 0.2], [3, 1.2, 1.5], tt, { size: 0.02 }).map(({ p }) => ({
      a: p,
      b: V3.add(p, [0.9, 0, 0]),
      w: 0.012,
      color: [0.85, 1, 0.9],
      alpha: 0.35,
      tex: 'streakTex',
    })),
  });
};

/**
 * The camera looks almost straight down, from a height of 3.4 to the ground. Its up vector
 * therefore lies flat, [0.3, 0, -1]: a vertical one would run nearly along the view and leave the
 * roll of the picture badly defined.
 */
export const lyingField: Shot = (t) => {
  const tt = t - 33.908;
  return blank({
    env: 'day',
    set: 'goldField',
    camera: cam([0.1 + 0.1 * tt, 3.4, 0.5], [0.05, 0, 0], 44, { up: [0.3, 0, -1] }),
    cast: [
      lieDown('nimbeth', -0.6, 0, 1.2, {
        faceUp: true,
        eyes: 'sleep',
        mouth: 'open',
        hLw: [-1.1, 0.08, 0.5],
        hRw: [-0.2, 0.08, -0.6],
      }),
      lieDown('tobiruJ', 0.7, 0.1, -2, {
        eyes: 'shut',
        mouth: 'flat',
        nk: [0, 1.2, 0],
        hLw: [0.35, 0.08, 0.6],
        hRw: [1.2, 0.08, -0.3],
      }),
    ],
    grade: [1.08, 1, 0.88, 0],
    colorAdd: [0.04, 0.02, 0],
  });
};

export const garvelleStreet: Shot = (t) => {
  // Only the target rises, from 0.95 to 1.5 within 0.9 s. The eye stays at 0.62, so this is a tilt
  // and not a lift.
  const tilt = ease((t - 37.203) / 0.9);
  return blank({
    env: 'day',
    set: 'street',
    camera: cam([0.42, 0.62, 1.15], [0.02, lerp(0.95, 1.5, tilt), 0], 54),
    cast: [
      at('garvelle', 0, 0, {
        yaw: -0.35,
        nk: [0.12, 0.2, 0],
        gaze: [0.2, 0.3],
        eyes: 'open',
        mouth: 'smile',
        hRw: [-0.24, 1, 0.25],
        eRw: [-0.45, 0.9, -0.1],
        hL: [0.24, -0.2, 0.08],
        props: [{ kind: 'greatsword', hand: 'R', dir: [0.05, -1, 0.12] }],
      }),
      at('crowdA', -3.2, -7.5, { yaw: 0.4 }),
      at('crowdB', -2.5, -9, { yaw: 0.4 }),
      at('guildman', -4, -11, { yaw: 0.4 }),
    ],
  });
};

/**
 * Spread into the dance shots. Without `as const` both values would widen to plain strings.
 */
const onStage = { env: 'stage', set: 'stage' } as const;

export const footstep: Shot = (t) => {
  const tt = t - 44.335;
  const down = ease(tt / 0.35);
  // The ring starts 0.3 s into the shot, just before the foot's 0.35 s descent is over, so the
  // light seems to come from the step. It is spent at 0.75 s.
  const ring = clamp((tt - 0.3) / 0.45);
  const sprites: Sprite[] = [];
  if (ring > 0)
    for (let i = 0; i < 24; i++)
      [0.25, 0.5].forEach((rr, j) => {
        const a = (2 * PI * i) / 24;
        // The first circle grows from 0 to 0.25, the second from 0.15 to 0.65, because j gives it
        // a head start of 0.3. On the floor z is flattened to 0.7 of that. Alpha reaches 0 as the
        // ring reaches 1, so the 48 sprites can stay in the list unseen.
        const far = rr * (ring + 0.3 * j);
        sprites.push({
          p: [-0.08 + cos(a) * far, 0.02, 0.25 + sin(a) * far * 0.7],
          size: 0.03,
          color: [0.7, 0.85, 1],
          alpha: 0.7 * (1 - ring),
        });
      });
  return blank({
    ...onStage,
    camera: cam([0.35, 0.28, 1.2], [-0.05, 0.2, 0.2], 40),
    cast: [
      at('nimbeth', 0, 0, {
        yaw: -0.3,
        dy: 0,
        fR: [-0.08, -0.7 + 0.12 * (1 - down), 0.25],
        kR: [-0.1, 0, 1],
        fL: [0.08, -0.82, -0.2],
        kL: [0.05, 0, 1],
        aR: 0.75,
      }),
    ],
    sprites,
  });
};

/** The dance, by the time since it began: across the stage, a hop, and a turn to the public. */
export function nimbethDancePose(tt: number): ReturnType<typeof at> {
  const x = lerp(-1.2, 1.4, ease(tt / 1.3));
  // Until 1.3 s she faces roughly the way she travels. Then the yaw jumps at once to a sway
  // between -1.4 and -0.6.
  const yaw = tt < 1.3 ? 1.4 : -1 + 0.4 * sin(2 * tt);
  // Half a wave of this sine lasts PI / 3.4, about 0.92 s, so she leaves the floor at 1.3 and is
  // back at about 2.22. The window ends at 2.25, before the next half wave could start another
  // hop, and max cuts off the small negative rest.
  const jump = tt > 1.3 && tt < 2.25 ? max(0, sin((tt - 1.3) * 3.4)) : 0;
  const arm = sin(3.5 * tt);
  const pose: FigurePose = {
    yaw,
    dy: 0.25 * jump,
    lean: -0.05,
    eyes: 'open',
    mouth: 'smile',
    nk: [-0.05, 0.2, 0.05],
    hL: [0.55, 0.15 + 0.1 * arm, 0.1],
    hR: [-0.5, 0.25 - 0.1 * arm, 0.2],
    eL: [0.5, 0.2, -0.4],
    eR: [-0.5, 0.2, -0.4],
    fL: [0.08, -0.8 + 0.2 * jump, 0],
    kL: [0.05, 0, 1],
    fR: [-0.1, -0.55 - 0.2 * (1 - jump), -0.3],
    kR: [-0.05, 0.6, 1],
  };
  return at('nimbeth', x, 0, pose);
}

export const nimbethSpin: Shot = (t) => {
  const tt = t - 48.756;
  // Time is cut into steps of 0.083 s, so the camera jumps instead of gliding. The small addend
  // keeps a time right on a step's edge from rounding down into the step before.
  const step = floor(tt / 0.083 + 1e-6);
  // From 3 to -1.2 the turn goes on the same way round, since -1.2 is 5.08 less a full circle.
  // After that the headings creep, and min holds the last one. Nothing bounds the index from
  // below, so t must not lie before the shot's start. At tt = 0.4 the step is 4: heading -1, eyes
  // half shut.
  const heading = [0.9, 2.2, 3, -1.2, -1, -0.9, -0.85, -0.8, -0.75, -0.7][min(step, 9)]!;
  return blank({
    ...onStage,
    camera: cam([0.75 * sin(heading), 1.42, 0.75 * cos(heading)], [0, 1.36, 0], 42),
    cast: [
      at('nimbeth', 0, 0, {
        yaw: 0,
        nk: [0.05, 0.1, 0.05],
        eyes: step < 4 ? 'open' : 'half',
        mouth: step < 4 ? 'open' : 'smile',
        hLw: [0.08, 1.15, 0.22],
        hRw: [-0.06, 1.12, 0.24],
        eL: [0.4, -0.3, -0.5],
        eR: [-0.4, -0.3, -0.5],
      }),
    ],
    sprites: field(4871, 26, [0, 1.1, 0], [1.2, 0.8, 1.2], tt, { rise: 0.2, size: 0.03, kind: 'bubble', alpha: 0.8 }),
    vignette: 0.3,
  });
};

export const nimbethArms: Shot = (t) => {
  const tt = t - 49.507;
  const open = ease(tt / 0.15);
  // The bubbles wait 0.12 s, until the arms, which take 0.15 s, are nearly open. The same k later
  // carries them up to 1.2 forward in z, towards the camera at 1.9; while it is 0 the shot has no
  // sprites.
  const k = clamp((tt - 0.12) / 0.35);
  const bubbles = burst(4951, 60, [-0.7, 1.2, 0.3], 1.4, k, {
    kind: 'bubble',
    size: 0.12,
    grow: true,
    zs: 2.2,
    alpha: 0.9,
  });
  return blank({
    ...onStage,
    camera: cam([-0.35, 1.3, 1.9], [-0.1, 1.2, 0], 44),
    cast: [
      at('nimbeth', 0, 0, {
        yaw: 0.35,
        nk: [-0.05, -0.2, 0],
        eyes: 'half',
        mouth: 'smile',
        hL: [lerp(0.3, 0.72, open), 0.25, 0.12],
        hR: [lerp(-0.3, -0.72, open), 0.25, 0.18],
        eL: [0.5, 0, -0.4],
        eR: [-0.5, 0, -0.4],
        grips: { L: 'open', R: 'open' },
      }),
    ],
    sprites: k > 0 ? bubbles.map((each) => ({ ...each, p: V3.add(each.p, [0, 0, 1.2 * k]) })) : [],
    vignette: 0.3,
  });
};

/**
 * Takes the time of the film, not of a shot, because two shots draw it. The press runs from 50.8
 * to 51.3 and chestHand counts from 51.175, so a clock restarted there would make the hand jump
 * back at the cut.
 */
export function chestPose(t: number): ReturnType<typeof at> {
  const press = ease((t - 50.8) / 0.5);
  return at('tobiruJ', 0, 0, {
    yaw: 0,
    nk: [0.1, 0, 0],
    eyes: 'shut',
    mouth: 'flat',
    hRw: [lerp(-0.25, -0.04, press), lerp(0.85, 1.14, press), lerp(0.3, 0.17, press)],
    eRw: [-0.3, 0.95, 0.1],
    wR: [0.5, 0, 0.2],
    hL: [0.2, -0.25, 0.03],
  });
}

export const bubbleChest: Shot = (t) => {
  const clear = ease((t - 50) / 0.7);
  // Seeded anew for each frame, so every bubble draws the same numbers again and keeps its place.
  // Each takes four draws: angle, distance, depth, size. Another draw in between would rearrange
  // all that follow.
  const g = rand(5003);
  return blank({
    bg: [0.05, 0.06, 0.08],
    vignette: 0.2,
    camera: cam([0, 1.13, 0.5], [0, 1.11, 0], 36),
    cast: [chestPose(t)],
    sprites: Array.from({ length: 46 }, () => {
      const a = 2 * PI * g();
      // While `clear` goes from 0 to 1 the cloud spreads to 2.5 times its width, and the bubbles
      // shrink to 0.4 of their size and fade out, which uncovers the chest.
      const rr = 0.5 * g() * (1 + 1.5 * clear);
      return {
        p: [cos(a) * rr, 1.1 + sin(a) * rr * 0.6, 0.25 + 0.1 * g()],
        size: (0.05 + 0.1 * g()) * (1 - 0.6 * clear),
        kind: 'bubble',
        alpha: 0.9 * (1 - clear),
      };
    }),
  });
};

export const chestHand: Shot = (t) => {
  const tt = t - 51.175;
  // One value drives the light on the chest and the flash over the picture, so they swell
  // together. Half way the sprite is 0.55 large and the flash stands at 0.275.
  const glow = ramp(t, 51.9, 52.9);
  return blank({
    bg: [0.08, 0.08, 0.1],
    vignette: 0.2,
    camera: cam([0.02, 1.13, 0.5 - 0.02 * tt], [0, 1.11, 0], 36),
    cast: [chestPose(t)],
    sprites: [{ p: [0, 1.1, 0.2], size: 0.1 + 0.9 * glow, color: [1, 0.8, 0.5], alpha: glow }],
    flash: 0.55 * glow,
    flashColor: [1, 0.85, 0.6],
  });
};
