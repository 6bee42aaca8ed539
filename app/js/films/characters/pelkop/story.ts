// What nobody had planned: where the bun went, the cheese, the tomato, the lettuce, and what the stone head was about.
import { ease } from '#kits/films/frame.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { lyingField, nimbethDancePose } from './act2.ts';
import { burst, field } from './fx.ts';
import { type LandName, landNames } from './lands.ts';
import { glyphsAt } from './logo.ts';
import { at, runner, solve } from './poses.ts';
import {
  type Band,
  beat,
  blank,
  cam,
  clamp,
  type Dish,
  type Figure,
  lerp,
  lerpV,
  type Point,
  pulse,
  ramp,
  type Shot,
  type Sprite,
} from './stage.ts';

const { sin, cos, PI, abs, max } = Math;

/** Streams behind whoever runs. */
const scarf = (from: Point, way: Point, t: number) => ({
  pts: Array.from({ length: 9 }, (_, i) => V3.add(from, V3.add(V3.mul(way, i * 0.1), [0, 0.035 * sin(14 * t + i), 0]))),
  w: 0.085,
  color: [0.42, 0.62, 0.24],
});
/**
 * The clock is set 3 s ahead. The cloud is three times as high as wide, and its middle lies 1.4
 * sizes above the given place.
 */
const steam = (seed: number, at: Point, tt: number, size = 0.5, count = 9): Sprite[] =>
  field(seed, count, V3.add(at, [0, size * 1.4, 0]), [size, size * 3, size], tt + 3, {
    kind: 'smoke',
    size,
    rise: size * 1.2,
    alpha: 0.3,
  });

// ── The bun ──

export const lastBun: Shot = (t) => {
  const tt = t - beat(20);
  // The shot lasts two beats, 0.984 s, so the thief crosses the whole way just before the cut.
  const x = lerp(-2.6, 3.4, tt / 0.98);
  // The bun leaves the table and appears in the hand within the same picture, after about 0.41 s.
  // Both places ask this one flag, so there are never two buns or none.
  const isGone = x > -0.1;
  return blank({
    env: 'day',
    set: 'market',
    camera: cam([0.62 - 0.1 * tt, 1.62, 1.75], [-0.04, 1.3, -0.6], 44),
    food: isGone ? [] : [{ kind: 'bun', pos: [0, 1.1, -0.42], scale: 0.34 }],
    cast: [
      at('tobiruJ', -0.72, 0.42, {
        yaw: 2.5,
        lean: 0.2,
        nk: [0.1, 0, 0],
        hLw: [lerp(-0.5, -0.16, ease(tt / 0.5)), 1.22, -0.3],
        grips: { L: 'spread' },
      }),
      runner('tessik', x, -1.35, PI / 2 - 0.2, 16 * tt, {
        mouth: 'smile',
        dy: 0.14,
        hR: [-0.2, 0.02, 0.4],
        ...(isGone && { props: [{ kind: 'bun', hand: 'R' }] }),
      }),
    ],
    ribbons: [scarf([x - 0.1, 1.36, -1.35], [-1, 0, 0.1], t)],
  });
};

export const thief: Shot = (t) => {
  const tt = t - beat(22);
  // The camera and the pursuer are placed from `z` as well, so the thief keeps his place in the
  // picture while the street goes by.
  const z = -7 + 3.4 * tt;
  // Made before the picture, as the scarf needs to know where the chest is. `solve` remembers its
  // answer by the pose record; the same record goes into the cast, so it has to be handed on as it
  // is and not copied.
  const run = runner('tessik', 0.35, z, 0.05, 15 * tt, {
    mouth: 'happy',
    nk: [-0.1, 0, 0],
    hR: [-0.16, 0.16, 0.3],
    eR: [-0.6, -0.4, 0],
    props: [{ kind: 'bun', hand: 'R', s: 1.2 }],
  });
  return blank({
    env: 'day',
    set: 'street',
    camera: cam([0.05, 1.05, z + 2.2], [0.3, 1.12, z], 42),
    cast: [
      run,
      runner('tobiruJ', -0.75, z - 2.6, 0.05, 14 * tt + 1, {
        mouth: 'scream',
        hR: [-0.2, 0.3, 0.4],
        hL: [0.2, 0.25, 0.45],
      }),
    ],
    ribbons: [scarf(V3.add(solve('tessik', run.pose).pts.chest, [0, 0.24, -0.1]), [0.25, 0.02, -1], t)],
  });
};

/** What is left in his hand. */
export const crumb: Shot = (t) => {
  const tt = t - beat(23.5);
  // One place for the hand, the crumb and its spark; moved here, all three stay together.
  const hand = [-0.02, 1.16, 0.36];
  return blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyBright', spin: 1.2 },
    camera: cam([0.1, 1.5, 1.15 - 0.1 * tt], [-0.02, 1.28, 0.05], 42),
    cast: [
      at('tobiruJ', 0, 0, {
        yaw: 0.05,
        nk: [0.22, -0.04, 0],
        gaze: [-0.05, -0.35],
        eyes: tt > 0.35 ? 'wide' : 'open',
        mouth: 'flat',
        hRw: hand,
        eRw: [-0.4, 0.95, 0.1],
        wR: [0.1, 1.3, 0],
        grips: { R: 'open' },
      }),
    ],
    food: [{ kind: 'bun', pos: V3.add(hand, [0.05, 0.045, 0.05]), scale: 0.075 }],
    sprites: [{ p: V3.add(hand, [0.05, 0.06, 0.06]), size: 0.09 + 0.05 * sin(9 * tt), kind: 'spark', alpha: 0.35 }],
  });
};

// ── The land behind the title ──

const landLight: Partial<Record<LandName, Partial<ReturnType<Shot>>>> = {
  islands: { env: 'bright' },
  pancakes: { env: 'waste' },
  scoops: { env: 'bright' },
  mash: { env: 'vista' },
};
/**
 * Eight starts, one for each land and in the same order as `landNames`. They lie three beats
 * apart, about 1.48 s, but the first comes at 12.3, slightly before beat 25 at 12.343.
 */
export const LAND_STARTS = [25, 28, 31, 34, 37, 40, 43, 46].map((count) => (count === 25 ? 12.3 : beat(count)));
/** Slowly past one wonder after another, while the title stands before them. */
export const landShot =
  (index: number): Shot =>
  (t) => {
    const tt = t - LAND_STARTS[index]!;
    // Even lands are passed from right to left, odd ones from left to right, so the movement turns
    // round at each cut.
    const side = index % 2 ? -1 : 1;
    const name = landNames[index]!;
    return blank({
      env: 'day',
      set: name,
      camera: cam([side * (7 - 3.4 * tt), 15 + 0.6 * tt, 34 - 1.4 * tt], [side * -1.5, 10, -14], 48, { far: 500 }),
      logo: glyphsAt(t),
      flash: 0.5 * pulse(t, LAND_STARTS[index]!, 0.14),
      copyright: ramp(t, 15.2, 15.8) * (1 - ramp(t, 22.2, 22.8)),
      ...landLight[name],
    });
  };

// ── The hill ──

/** Two stomachs say the same. */
export const growl: Shot = (t) => {
  const tt = t - beat(54);
  // The pulse lets the camera tremble for 0.42 s on either side of beat 55.2 and keeps it still
  // otherwise. The growls themselves are heard on beats 55 and 56.
  const shake = 0.012 * sin(70 * tt) * pulse(t, beat(55.2), 0.42);
  // Heads, eyes and hands glide with this one number within 0.4 beats. Faces are names and cannot
  // be blended, so they switch when it passes one half.
  const looks = ramp(t, beat(55), beat(55.4));
  return blank({
    env: 'day',
    set: 'hill',
    world: { panoSpin: 2 },
    camera: cam([0.34 + shake, 1.05 + shake, 2.6], [0.34, 0.98, 0], 40, { far: 600 }),
    cast: [
      at('tobiruJ', -0.1, 0, {
        yaw: 0.25,
        nk: [0.32 * looks, 0.3 * looks, 0],
        eyes: 'open',
        gaze: [0.2 * looks, -0.3 * looks],
        mouth: looks > 0.5 ? 'flat' : 'smile',
        hL: [0.06, lerp(-0.26, -0.06, looks), 0.16],
        hR: [-0.06, lerp(-0.26, -0.1, looks), 0.16],
        eL: [0.7, 0, -0.1],
        eR: [-0.7, 0, -0.1],
      }),
      at('nimbeth', 0.75, 0.05, {
        yaw: -0.3,
        nk: [0.1 * looks, 0.4 * looks, 0.06],
        eyes: looks > 0.5 ? 'wide' : 'shut',
        mouth: looks > 0.5 ? 'flat' : 'smile',
        blush: looks > 0.5,
        hL: [0.08, lerp(-0.2, -0.05, looks), 0.16],
        hR: [-0.08, lerp(-0.2, -0.08, looks), 0.16],
      }),
    ],
  });
};

/** Birds leave the wood; they have heard it, too. */
export const birds: Shot = (t) => {
  const tt = t - beat(57);
  const lines: Band[] = [];
  for (let bird = 0; bird < 22; bird++) {
    // Way and place come from the bird's number, not from chance: the same moment has to give the
    // same picture whenever it is asked for.
    const way = [sin(bird * 2.4) * 5, 2.4 + (bird % 5) * 0.7, -1 + cos(bird * 1.7) * 2];
    // Already 0.15 s under way when the shot begins.
    const place = V3.add([sin(bird * 7.1) * 9, 2.2 + (bird % 4) * 0.8, -20], V3.mul(way, tt + 0.15));
    const flap = 0.45 * sin(17 * tt + bird);
    // Two bands from one point, one for each wing; the tips go up and down together.
    for (const side of [1, -1])
      lines.push({ a: place, b: V3.add(place, [0.55 * side, 0.12 + flap, 0]), w: 0.14, color: [0.2, 0.17, 0.26] });
  }
  return blank({
    env: 'day',
    set: 'hill',
    camera: cam([0.4, 0.9, 4.2], [0.4, 3.4 + tt, -20], 38, { far: 600 }),
    lines,
  });
};

/** The only ones who have something to eat. */
export const ants: Shot = (t) => {
  const tt = t - beat(59);
  const lines: Band[] = [];
  for (let ant = 0; ant < 16; ant++) {
    const x = 0.62 - ant * 0.062 - 0.13 * tt;
    // The bend depends on `x` alone, so every ant follows the same trail; only the small last term
    // lets each one wriggle by itself.
    const z = 0.72 + 0.05 * sin(x * 9) + 0.006 * sin(40 * tt + ant * 2);
    // Three short bands make an ant, and the middle one is thinner: a waist.
    for (const part of [0, 1, 2])
      lines.push({
        a: [x + part * 0.012, 0.085, z],
        b: [x + part * 0.012 + 0.009, 0.085, z],
        w: part === 1 ? 0.008 : 0.012,
        color: [0.13, 0.07, 0.06],
      });
  }
  // The formula for `x` above with ant number 5, who carries the bun; it begins at 0.31. Change
  // spacing or speed in both lines, or the bun loses its carrier.
  const lead = 0.62 - 5 * 0.062 - 0.13 * tt;
  return blank({
    env: 'day',
    set: 'hill',
    camera: cam([0.2 - 0.06 * tt, 0.62, 1.5], [0.16 - 0.06 * tt, 0.05, 0.7], 34),
    food: [
      { kind: 'plate', pos: [0.2, 0.03, 0.7], scale: 0.62 },
      { kind: 'bun', pos: [lead, 0.097, 0.72 + 0.05 * sin(lead * 9)], scale: 0.075 },
    ],
    lines,
  });
};

// ── The cheese ──

const wheel = (x: number, z: number, turn: number, size: number, y = 0): Dish => ({
  kind: 'cheese',
  pos: [x, size * 0.5 + y, z - size * 0.13],
  pitch: PI / 2,
  spin: turn,
  scale: size,
});

export const cheeseRolls: Shot = (t) => {
  const tt = t - beat(67);
  // Wheel, runner, dust and camera all hang on `x`, so they travel as one. The way leads to the
  // left, which puts the runner, 1.75 further right, behind the cheese.
  const x = -3 - 3 * tt;
  return blank({
    env: 'bright',
    set: 'meadow',
    camera: cam([x - 0.9, 0.55, 2.7], [x + 0.75, 0.62, 0], 48),
    food: [wheel(x, 0.2, 8 * tt, 0.8, 0.1 * abs(sin(9 * tt)))],
    cast: [
      runner('tobiruJ', x + 1.75, -0.1, -PI / 2 + 0.3, 15 * tt, {
        mouth: 'scream',
        hR: [-0.12, 0.1, 0.45],
        hL: [0.12, 0.1, 0.45],
        props: [{ kind: 'dagger', hand: 'R', dir: [-0.6, 0.8, 0.1] }],
      }),
    ],
    sprites: field(3301, 8, [x + 0.6, 0.15, 0.1], [1.2, 0.3, 0.4], tt, {
      kind: 'dust',
      size: 0.3,
      drift: [1.4, 0.3, 0],
      alpha: 0.6,
    }),
  });
};

/** It comes back for them, takes a look, and goes on. */
export const cheesePasses: Shot = (t) => {
  const tt = t - beat(72);
  // Asked with the film's time, the earlier shot runs on from where it was before the cut, so
  // nobody jumps.
  const still = lyingField(t);
  // The order matters: first her, then him. The cast only tells the compiler that there are two;
  // if `lyingField` changes its figures, this has to follow.
  const [her, him] = still.cast as [Figure, Figure];
  // From in front of them to behind them in 0.98 s, nearly the whole shot.
  const z = lerp(1.75, -1.9, tt / 0.98);
  // Over their heads, as it has manners.
  const y = 0.3 + 0.75 * max(0, cos(z * 1.7));
  // Copies with other eyes, so the record from `lyingField` stays as it was. The new eyes must
  // come after the spread pose, or the old ones would win. The cheese rolls at 0.3, half its size,
  // and rises to 1.05 at `z` 0; the cosine lifts it only within about 0.92 of there.
  return {
    ...still,
    cast: [
      { ...her, pose: { ...her.pose, eyes: tt > 0.3 ? 'wide' : 'sleep' } },
      { ...him, pose: { ...him.pose, eyes: tt > 0.45 ? 'wide' : 'shut' } },
    ],
    food: [{ kind: 'cheese', pos: [0.02, y, z], yaw: PI / 2, pitch: PI / 2, spin: 7 * tt, scale: 0.6 }],
  };
};

export const overTheHill: Shot = (t) => {
  const tt = t - beat(74);
  const x = 1 - 2.6 * tt;
  // Both keep their distance to the wheel, as they are placed from the same `x`. The phase keeps
  // them out of step.
  const run = (who: 'tobiruJ' | 'nimbeth', far: number, phase: number): Figure =>
    runner(who, x + far, -2.2, -PI / 2, 15 * tt + phase, {
      dy: -0.05,
      hL: [0.12, 0.15, 0.42],
      hR: [-0.12, 0.15, 0.42],
    });
  // The fade ends on beat 75.5, at 37.191, just before the street comes at 37.203; the cut happens
  // in the dark.
  return blank({
    env: 'dawn',
    set: 'hill',
    world: { sky: 'skyDawn', panoSpin: 1 },
    camera: cam([-0.4, 0.5, 4.6], [-0.4, 1.05, -2], 46, { far: 600 }),
    food: [wheel(x, -2.2, 8 * tt, 0.75, 0.12 * abs(sin(8 * tt)))],
    cast: [run('tobiruJ', 1.3, 0), run('nimbeth', 2.3, 2)],
    grade: [1.1, 0.94, 0.9, 0],
    fade: 1 - ramp(t, beat(75.2), beat(75.5)),
  });
};

// ── Whoever dances ──

export const notice: Shot = (t) => {
  const tt = t - beat(79);
  // Not a depth but a magnification: all three layers grow by the same share, so a flat picture
  // seems to come nearer. The middle one is a dark copy of the notice, shifted a little, as its
  // shadow.
  const z = 1 + 0.14 * tt;
  return blank({
    env: 'shop',
    bg: [0.3, 0.18, 0.1],
    front: [
      { tex: 'darkPlanks', w: 1.1 * z, h: 1.6 * z, rot: 0.02 },
      { w: 0.42 * z, h: 0.93 * z, x: 0.012, y: -0.02, rot: -0.03, flat: [0.08, 0.04, 0.02], alpha: 0.5 },
      { tex: 'notice', w: 0.42 * z, h: 0.93 * z, rot: -0.03 },
    ],
  });
};

export const purse: Shot = (t) => {
  const tt = t - beat(81);
  // 0 for the first 0.3 s, then up to 1 at one second. It moves the head, the eyes and the moth
  // together, and the wings are drawn only once it is above 0.
  const out = clamp((tt - 0.3) / 0.7);
  const hand = [0.1, 1.22, 0.38];
  // Flutters sideways with the sine while it drifts up and away from the hand that holds the
  // purse.
  const moth = V3.add(hand, [0.05 * sin(9 * tt) + 0.2 * out, 0.06 + 0.3 * out, 0.03]);
  const flap = 0.02 * sin(34 * tt);
  return blank({
    env: 'day',
    set: 'street',
    camera: cam([0.3, 1.44, 1.25], [0.04, 1.36, 0], 42),
    cast: [
      at('garvelle', 0, 0, {
        yaw: 0.2,
        nk: [lerp(0.25, -0.06, out), 0.05, 0],
        gaze: [0.15, lerp(-0.35, 0.2, out)],
        eyes: out > 0.05 ? 'wide' : 'open',
        mouth: out > 0.05 ? 'flat' : 'smile',
        hLw: hand,
        eLw: [0.5, 1, 0.1],
        hRw: [-0.06, 1.16, 0.36],
        eRw: [-0.5, 1, 0.1],
        props: [{ kind: 'purse', hand: 'L', s: 1.25 }],
      }),
    ],
    lines:
      out > 0
        ? [1, -1].map((side) => ({
            a: moth,
            b: V3.add(moth, [0.035 * side, 0.012 + flap, 0]),
            w: 0.035,
            color: [0.86, 0.8, 0.66],
          }))
        : [],
  });
};

/** One head after the other; all of them have the same idea. */
export const idea: Shot = (t) => {
  // Half a beat from one head to the next, and 0.3 beats, about 0.15 s, for each turn. The pops in
  // `sound.ts` fall on the same three beats. The list goes by the order of the people below.
  const turns = [83.5, 84, 84.5].map((count) => ramp(t, beat(count), beat(count + 0.3)));
  const people = (['garvelle', 'tobiruJ', 'kabooma'] as const).map((who, i) =>
    at(who, -0.62 + i * 0.62, -0.12 * i, {
      yaw: 0.1,
      nk: [0, 0.85 * turns[i]!, 0],
      gaze: [0.5 * turns[i]!, 0],
      eyes: turns[i]! > 0.5 ? 'half' : 'open',
      mouth: turns[i]! > 0.5 ? 'smirk' : 'flat',
      hat: who === 'kabooma',
    }),
  );
  return blank({
    env: 'day',
    set: 'street',
    camera: cam([0.1, 1.36, 2.35], [0.02, 1.3, 0], 38),
    cast: people,
  });
};

export const whoMe: Shot = (t) => {
  const tt = t - beat(85.5);
  // A quarter of a second brings the pointing hand up, and the head tips along with it.
  const point = ease(tt / 0.25);
  return blank({
    env: 'day',
    set: 'street',
    camera: cam([-0.2, 1.42, 1.15 - 0.25 * ease(tt / 0.7)], [0, 1.34, 0], 40),
    cast: [
      at('nimbeth', 0, 0, {
        yaw: -0.25,
        nk: [0.04, 0, 0.08 * point],
        eyes: 'wide',
        mouth: tt > 0.3 ? 'open' : 'flat',
        hRw: [lerp(-0.25, -0.05, point), lerp(0.9, 1.13, point), lerp(0.2, 0.2, point)],
        eRw: [-0.5, 1, 0.1],
        hL: [0.2, -0.24, 0.05],
        grips: { R: 'point' },
      }),
    ],
  });
};

/** A public that has brought its own forks. */
export const forks: Shot = (t) => {
  const tt = t - beat(87);
  const people = (['crowdA', 'crowdB', 'guildman', 'staffGirl', 'guildman2'] as const).map((who, i) => {
    // 0.246 s is half a beat. The sine is positive for one half beat and cut off for the next, so
    // the forks go up by 0.12 and rest once in each beat. That fits the music because the shot
    // begins on a beat.
    const bang = 0.12 * max(0, sin((tt / 0.246) * PI));
    const high = dimsTop[who] + bang;
    const x = -1.5 + i * 0.75;
    // Every other guest stands 0.3 further back. Hands are given as places in the world and do not
    // follow the body, so they are set back by the same amount.
    return at(who, x, -0.3 * (i % 2), {
      yaw: 0.1 - 0.1 * i,
      eyes: 'open',
      mouth: i % 2 ? 'happy' : 'smile',
      hRw: [x - 0.2, high, 0.3 - 0.3 * (i % 2)],
      eRw: [x - 0.5, 0.9, 0.1],
      props: [{ kind: 'fork', hand: 'R', s: 1.5 }],
    });
  });
  return blank({
    env: 'guild',
    set: 'guild',
    camera: cam([0.1, 1.4, 3.2 - 0.3 * tt], [0, 1.28, 0], 42),
    cast: people,
  });
};
/**
 * How high each fork is held at rest; `forks` needs an entry for everybody it names. It may stand
 * below that shot, since a shot is run only after the whole module has been read.
 */
const dimsTop = { crowdA: 1.25, crowdB: 1.2, guildman: 1.32, staffGirl: 1.18, guildman2: 1.26 };

/**
 * Light and place for curtain, dance and ovation. It has nothing to do with the function `stage`
 * in `script.ts`.
 */
const stage = { env: 'stage', set: 'stage' } as const;
export const curtain: Shot = (t) => {
  const tt = t - beat(88.5);
  // Comes on within a tenth of a second, from beat 89, where the switch is heard. Until then the
  // picture is dark and bluish (0.2, 0.2, 0.36), and her eyes are shut.
  const lamp = ramp(t, beat(89), beat(89.2));
  return blank({
    ...stage,
    camera: cam([0, 1.5, 6.4 - 0.5 * tt], [0, 1.5, 0], 44),
    cast: [at('nimbeth', 0, 0, { yaw: 0.1, nk: [0.16, 0, 0], eyes: lamp > 0.5 ? 'wide' : 'shut', mouth: 'flat' })],
    grade: [lerp(0.2, 1, lamp), lerp(0.2, 1, lamp), lerp(0.36, 1, lamp), 0],
    front: [{ tex: 'rays', y: 0.05, w: 0.62, h: 1.1, alpha: 0.5 * lamp, additive: true, tint: [1, 0.95, 0.8] }],
    vignette: 0.34,
  });
};

/**
 * The dance counts from here in all three shots that show it. `danceNear` joins it after 0.98 s
 * and `ovation` after 1.97 s; with clocks of their own she would start again at each cut.
 */
const DANCE = beat(92);
const bubbles = (tt: number): Sprite[] =>
  field(4601, 30, [0, 1.2, -0.6], [5, 2.4, 2.4], tt, { kind: 'bubble', size: 0.09, rise: 0.35, alpha: 0.7 });

/** Somebody has washed the stage: she slides, and leaves foam behind. */
const foam = (x: number, tt: number): Sprite[] =>
  Array.from({ length: 26 }, (_, i): Sprite => {
    const way = -1.2 + i * 0.1;
    // Nothing is remembered from earlier pictures: a bubble shows once she is beyond its spot and
    // is full 0.3 further on. With her at 0, the one at -0.2 has reached two thirds, and those
    // ahead of her are not seen.
    const passed = clamp((x - way) / 0.3);
    const size = 0.07 + 0.05 * abs(sin(i * 2.3));
    return {
      p: [way, size * 0.5 + 0.03 * abs(sin(3 * tt + i)), 0.1 + 0.12 * sin(i * 5.1)],
      size,
      kind: 'bubble',
      color: [0.9, 0.95, 1],
      alpha: 0.85 * passed,
    };
  });

export const danceWide: Shot = (t) => {
  const tt = t - DANCE;
  const dancer = nimbethDancePose(tt);
  return blank({
    ...stage,
    camera: cam([0.5 * sin(tt), 1.15, 4.6], [0.25 * tt - 0.2, 1.02, 0], 40),
    cast: [dancer],
    sprites: [...bubbles(tt), ...foam(dancer.pose.pos![0]!, tt)],
  });
};
export const danceNear: Shot = (t) => {
  const tt = t - DANCE;
  const dancer = nimbethDancePose(tt);
  const [x = 0] = dancer.pose.pos!;
  // When she leaps, the camera goes up by 0.6 of the height and its aim by 0.8, so she stays in
  // the picture and the leap can still be seen.
  const high = dancer.pose.dy ?? 0;
  return blank({
    ...stage,
    camera: cam([x - 0.9, 1.35 + 0.6 * high, 1.9], [x, 1.16 + 0.8 * high, 0], 44),
    cast: [dancer],
    sprites: [...bubbles(tt), ...foam(x, tt)],
    vignette: 0.25,
  });
};

/** An ovation. Nobody throws flowers here. */
export const ovation: Shot = (t) => {
  const tt = t - beat(96);
  const food = Array.from({ length: 9 }, (_, i): Dish => {
    // Below 0 it has not been thrown yet, from 0 to 1 it is in the air, and from 1 on it lies on
    // the stage.
    const k = (tt - i * 0.13) / 0.8;
    // 7 and 5 share no factor with 9, so the remainders give each of the nine numbers once: mixed
    // up, but no two things start or land in the same column.
    const [fromX, toX] = [-2.4 + ((i * 7) % 9) * 0.6, -0.6 + ((i * 5) % 9) * 0.42];
    const z = lerp(3.6, -1.2 + 0.3 * (i % 3), clamp(k));
    // A straight way down from 0.8 with an arch on top; halfway that makes 0.4 + 0.88 = 1.28. What
    // still waits for its turn is kept at -5, below the stage.
    const y = k < 1 ? lerp(0.8, 0, clamp(k)) + 4.4 * clamp(k) * (1 - clamp(k)) * 0.8 : 0;
    return {
      kind: i % 3 === 2 ? 'lettuce' : 'tomato',
      pos: [lerp(fromX, toX + 1.2, clamp(k)), k < 0 ? -5 : y, z],
      pitch: k < 1 ? 7 * tt + i : 0,
      scale: i % 3 === 2 ? 0.36 : 0.22,
    };
  });
  return blank({
    ...stage,
    camera: cam([0.5, 1.5, 4.2], [1.1, 1, 0], 42),
    cast: [nimbethDancePose(t - DANCE)],
    food,
    sprites: bubbles(t - DANCE),
  });
};

// ── The stone head ──

const HEAD = { kind: 'golemHead', yaw: 0, scale: 1.3 } as const;
/**
 * Spread first into the shots with the stone head, so that what a shot sets itself, such as
 * another `world`, comes after it.
 */
const waste = { env: 'waste', set: 'waste' } as const;

export const altar: Shot = (t) => {
  const tt = t - beat(112);
  return blank({
    ...waste,
    camera: cam([0.7 - 0.2 * tt, 1.25, 4.4 - 0.9 * tt], [0.1, 1, -1], 42),
    foes: [
      { kind: 'debris', pos: [0, 0.2, 0.2], scale: 2.6 },
      { ...HEAD, pos: [0, 0.95, -3.4] },
    ],
    food: [{ kind: 'cutlet', pos: [0, 0.83, 0.2], yaw: 0.3 * tt, scale: 0.9 }],
    sprites: [
      { p: [0, 1.1, -0.5], size: 2.6, color: [1, 0.66, 0.5], alpha: 0.4 },
      ...field(551, 12, [0, 1.2, 0.2], [1.8, 1, 1], tt, { kind: 'spark', size: 0.1, twinkle: true, alpha: 0.8 }),
    ],
  });
};

/** It has taken the sword for a spoon. */
export const stuck: Shot = (t) => {
  const tt = t - beat(116.5);
  // One full tug every half beat, the time between the squeaks. Head, body and both hands move by
  // the same amount, so the sword stays in the mouth and in the grip.
  const pull = 0.05 * sin((tt / 0.246) * PI * 2);
  return blank({
    ...waste,
    camera: cam([0.1, 1.35, 4.1], [0.3, 1.12, 0], 42),
    foes: [{ ...HEAD, pos: [1.75 - pull, 0.92, -0.2], yaw: -1.15, scale: 1.05, open: 0.12 }],
    cast: [
      at('garvelle', -0.62 - pull, 0, {
        yaw: 1.35,
        lean: -0.28,
        nk: [0.1, -0.5, 0],
        eyes: 'wide',
        mouth: 'grit',
        hLw: [-0.12 - pull, 1.08, 0.06],
        hRw: [-0.18 - pull, 1.06, 0.1],
        eLw: [-0.3, 0.8, -0.3],
        eRw: [-0.3, 0.8, 0.4],
        grips: { L: 'hold' },
        props: [{ kind: 'greatsword', hand: 'R', dir: [1, 0.02, -0.08], up: [0, 0.3, 1] }],
      }),
    ],
  });
};

const inhale = (tt: number, mouth: Point, strength: number): Band[] =>
  Array.from({ length: 26 }, (_, i) => {
    // Each streak goes from 0 far out to 1 at the mouth, 1.7 times a second, and then begins
    // again. The share of 0.381 for each one spreads them along the way. `tt` must not be
    // negative, or the remainder would be, too.
    const k = (tt * 1.7 + i * 0.381) % 1;
    const angle = i * 2.4;
    const far = 5 * (1 - k);
    // Both ends lie on one ray, which is flattened in height; `more` is how much further out. With
    // nothing left to go, the point is 0.2 above the mouth.
    const place = (more: number) =>
      V3.add(mouth, [cos(angle) * (far + more) * 0.5, sin(angle) * (far + more) * 0.26 + 0.2, (far + more) * 0.85]);
    // The further in, the clearer: a streak that begins again does so unseen, and no jump shows.
    return { a: place(0), b: place(0.7), w: 0.05, color: [1, 0.94, 0.82], alpha: strength * k, tex: 'streakTex' };
  });

export const wakes: Shot = (t) => {
  const tt = t - beat(118.5);
  // The mouth opens from 0.1 to 0.6 s, and the streaks take their strength from it, so no wind is
  // seen while it is shut.
  const open = ease((tt - 0.1) / 0.5);
  return blank({
    ...waste,
    camera: cam([-0.5, 1.2, 6.6 - 0.5 * tt], [0, 1.75, 0], 42),
    foes: [{ ...HEAD, pos: [0, 1.3, 0], open }],
    lines: inhale(tt, [0, 1, 0.9], 0.7 * open),
  });
};

export const allRun: Shot = (t) => {
  const tt = t - beat(120);
  // Nobody gets ahead: `x` and `z` stay as given, and only the legs and arms move. The head that
  // comes nearer and the dust that drifts back make it a flight.
  const run = (who: 'tobiru' | 'nimbeth' | 'garvelle', x: number, z: number, phase: number) =>
    runner(who, x, z, 0.05, 15 * tt + phase, {
      eyes: 'wide',
      mouth: 'scream',
      nk: [-0.25, 0, 0],
      hL: [0.3, 0.42 + 0.06 * sin(15 * tt), 0.1],
      hR: [-0.3, 0.42 - 0.06 * sin(15 * tt), 0.1],
    });
  return blank({
    ...waste,
    world: { panoSpin: 0.5 },
    camera: cam([0.1, 0.85, 3.2], [0, 1.2, 0], 46),
    cast: [run('tobiru', -0.78, 0, 0), run('nimbeth', 0.05, 0.25, 2), run('garvelle', 0.85, -0.15, 4)],
    foes: [{ ...HEAD, pos: [0.1, 2.3 + 0.35 * abs(sin(7 * tt)), -5.2 + 0.7 * tt], scale: 2.1, open: 0.7 }],
    sprites: field(991, 12, [0, 0.3, -1.6], [4, 0.5, 2], tt, {
      kind: 'dust',
      size: 1,
      drift: [0, 0.2, -2],
      alpha: 0.6,
    }),
    speed: 0.22,
    speedRot: PI / 2,
  });
};

/** Everything comes back: the bun with its thief, the cheese, the tomato, the lettuce. */
export const everything: Shot = (t) => {
  const tt = t - beat(122);
  // Runs to 0.98 by the cut, as the shot lasts three beats, 1.476 s. All delays in `fly` are
  // shares of this.
  const k = tt / 1.5;
  const mouth = [2.5, 1.35, -0.6];
  const fly = (kind: Dish['kind'], from: Point, late: number, scale: number): Dish => {
    // A flight takes 0.42 of `k`, which is 0.63 s. The bun is the last with 0.44 and arrives at
    // 0.86, still before the cut.
    const own = ease((k - late) / 0.42);
    const place = lerpV(from, mouth, own);
    // An arch of 1.3 is laid over the straight way. From 0.7 of the way on the thing shrinks, and
    // at the mouth it is gone; the tiny addition keeps the scale from being exactly 0.
    return {
      kind,
      pos: [place[0], place[1] + 1.3 * sin(own * PI), place[2]],
      pitch: 6 * tt + late * 9,
      roll: 3 * tt,
      scale: scale * (1 - 0.7 * max(0, own - 0.7)) * (own >= 1 ? 0 : 1) + 1e-4,
    };
  };
  const x = lerp(-2.6, -0.7, ease(tt / 0.7));
  // After 0.63 s the hand is empty and the bun joins the flying food. With the same flag the thief
  // stops in mid-stride, leans back and screams, and the scarf turns towards the mouth.
  const hasBun = k < 0.42;
  return blank({
    ...waste,
    camera: cam([0, 1.5, 6.2], [0.2, 1.3, 0], 42),
    foes: [{ ...HEAD, pos: [3.1, 1.5, -1], yaw: -0.95, scale: 1.35, open: 1 }],
    food: [
      fly('cutlet', [0.4, 0.6, 0.6], 0, 0.8),
      fly('cheese', [-3.4, 0.5, 0.8], 0.12, 0.75),
      fly('tomato', [-2.6, 0.2, 1.4], 0.26, 0.42),
      fly('lettuce', [-3.4, 1.6, -0.6], 0.36, 0.55),
      ...(hasBun ? [] : [fly('bun', [x + 0.3, 1.2, 0.3], 0.44, 0.34)]),
    ],
    cast: [
      runner('tessik', x, 0, 1.2, hasBun ? 15 * tt : 0.6, {
        lean: hasBun ? 0.3 : -0.2,
        eyes: hasBun ? 'open' : 'wide',
        mouth: hasBun ? 'smile' : 'scream',
        nk: [0, -0.35, 0],
        hR: [-0.06, 0.12, 0.4],
        hL: [0.16, 0.12, 0.38],
        ...(hasBun && { props: [{ kind: 'bun', hand: 'R', s: 1.2 }] }),
      }),
    ],
    ribbons: [scarf([x + 0.1, 1.26, 0], hasBun ? [-1, 0.05, 0] : [1, 0.12, -0.1], t)],
    lines: inhale(tt, mouth, 0.4).map((each) => ({
      ...each,
      a: V3.add(each.a, [-1.5, 0, 0]),
      b: V3.add(each.b, [-2.3, 0, 0]),
    })),
  });
};

/** Too fast. */
export const hiccup: Shot = (t) => {
  const tt = t - beat(125);
  const grow = 1 + 0.22 * ease(tt / 0.7);
  // The trembling grows from nothing to 0.03 during the first half second, while the head swells
  // by up to 22 percent.
  const shake = 0.03 * ease(tt / 0.5) * sin(63 * tt);
  // The flash is full at 62.27, exactly where the smoke of the explosion cuts in; move both
  // together.
  return blank({
    ...waste,
    camera: cam([0.3, 1.3, 5.6 - 0.6 * tt], [0, 1.45, 0], 42),
    foes: [{ ...HEAD, pos: [shake, 0.6 + shake * 0.6, 0], scale: 1.3 * grow }],
    sprites: steam(1251, [0, 2.9, 0], tt, 0.5),
    flash: ramp(t, beat(126.2), 62.27),
    flashColor: [1, 0.95, 0.7],
  });
};

// ── High up ──

export const watching: Shot = (t) => {
  // All three heads go back with this one number, within 1.2 beats.
  const up = ramp(t, beat(131), beat(132.2));
  const people = (['tobiru', 'nimbeth', 'tessik'] as const).map((who, i) =>
    at(who, -0.6 + i * 0.6, -0.1 * (i % 2), {
      yaw: 0.12 - 0.12 * i,
      nk: [-0.75 * up, 0.12 * sin(i), 0],
      gaze: [0, 0.3],
      eyes: 'wide',
      mouth: 'open',
    }),
  );
  return blank({
    ...waste,
    world: { panoSpin: 1 },
    camera: cam([0, 1.75, 2.2], [0, 1.34, 0], 42),
    cast: people,
  });
};

export const highUp: Shot = (t) => {
  const tt = t - beat(132.5);
  // The same five things that the stone head swallowed in `everything`. Every other one stands
  // further back and tumbles the other way.
  const kinds = ['bun', 'lettuce', 'tomato', 'cheese', 'cutlet'] as const;
  return blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyDay', spin: 0.6 + 0.2 * tt },
    camera: cam([0, -1.4, 5.2], [0, 0.4 + 0.2 * tt, 0], 50),
    food: kinds.map((kind, i) => ({
      kind,
      pos: [-2.5 + i * 1.25, 0.5 + 0.9 * sin(i * 2.1) + 0.5 * tt, -0.8 * (i % 2)],
      yaw: 1.6 * tt + i,
      pitch: 0.5 + 1.3 * tt * (i % 2 ? 1 : -1),
      scale: 1.05,
    })),
    sprites: field(133, 24, [0, 0.6, 0], [8, 5, 3], tt, { kind: 'spark', size: 0.16, twinkle: true, alpha: 0.8 }),
  });
};

// ── Done to a turn ──

export const white: Shot = (t) => {
  // The start is written out here, in the flash below and in the timeline. `blast` ends with a
  // full flash and this begins with one, so the cut is hidden in it.
  const tt = t - 71.1;
  return blank({
    env: 'white',
    bg: [1, 1, 0.97],
    vignette: 0,
    front: [
      {
        tex: 'feather',
        x: 0.05 * sin(3 * tt),
        y: 0.36 - 0.42 * tt,
        w: 0.07,
        h: 0.125,
        rot: 0.7 * sin(3 * tt),
        tint: [0.82, 0.86, 0.92],
      },
    ],
    flash: 1 - ramp(t, 71.1, 71.4),
    flashColor: [1, 0.95, 0.55],
  });
};

/**
 * Shared by both shots of the crater, so the burger neither moves nor grows when the camera comes
 * near.
 */
const BURGER: Dish = { kind: 'burger', pos: [0, -2.55, 0], scale: 2.3 };
export const crater: Shot = (t) => {
  const tt = t - beat(146.5);
  // Two seconds for the way down, about as long as the four beats of the shot. The flash takes the
  // first one and a half beats to clear.
  return blank({
    env: 'waste',
    set: 'crater',
    camera: cam(lerpV([0, 13, 17], [1.6, 2.6, 7.6], ease(tt / 2)), lerpV([0, -2, 0], [0, -1.4, 0], ease(tt / 2)), 42),
    food: [BURGER],
    sprites: steam(1461, [0, -0.6, 0], tt, 1.3, 12),
    flash: 1 - ramp(t, beat(146.5), beat(148)),
  });
};

export const burgerNear: Shot = (t) => {
  const tt = t - beat(150.5);
  // The camera goes round the burger on a circle of 3.5, from -0.5 to about -0.08 by the cut, with
  // its aim on the middle.
  const yaw = -0.5 + 0.34 * tt;
  return blank({
    env: 'waste',
    set: 'crater',
    camera: cam([sin(yaw) * 3.5, -1.1, cos(yaw) * 3.5], [0, -1.55, 0], 44),
    food: [BURGER],
    sprites: [
      ...steam(1501, [0, -0.7, 0], tt, 0.9, 9),
      ...field(1502, 16, [0, -1.3, 0.4], [3, 2, 2.6], tt, { kind: 'spark', size: 0.16, twinkle: true, alpha: 0.8 }),
    ],
    front: [{ tex: 'rays', w: 1.2, h: 1.2, alpha: 0.28, additive: true, tint: [1, 0.92, 0.7] }],
  });
};

/** Three come over the edge, one from above. */
export const rim: Shot = (t) => {
  // 0 to 1 within 0.22 s from a given beat.
  const up = (count: number) => ease((t - beat(count)) / 0.22);
  const heads = (['tobiru', 'nimbeth', 'kabooma'] as const).map((who, i) => {
    // Beats 153, 153.5 and 154, where the pops are heard. Each head starts 1.5 too low, behind the
    // edge, and opens its mouth when it has nearly arrived.
    const own = up(153 + i * 0.5);
    return at(who, -1.3 + i * 1.15, -8.3, {
      dy: lerp(-1.5, who === 'kabooma' ? 0.22 : 0, own),
      yaw: 0.12 - 0.12 * i,
      nk: [0.2, 0, 0],
      gaze: [0, -0.25],
      eyes: 'wide',
      mouth: own > 0.9 ? 'open' : 'flat',
      hat: who === 'kabooma',
    });
  });
  const land = beat(155);
  // The fall takes the 0.35 s before beat 155: 0 means not there yet, 1 means landed.
  const fall = clamp((t - land + 0.35) / 0.35);
  // Squared, so that it gets faster like a real fall. Halfway through the time it has come down
  // only a quarter of the way, from 7 to 5.3.
  const y = lerp(7, 0.2, fall * fall);
  // The jolt lasts from 0.05 s before the landing to 0.35 s after it and is strongest at 0.15 s.
  // Eye and aim get the same shift, so the picture jumps without tilting.
  const shake = 0.05 * sin(60 * t) * max(0, 1 - abs(t - land - 0.15) / 0.2);
  // The fourth is left out before his fall, hangs head down during it and stands from the landing
  // on, when `at` takes over from the pose written out by hand. The dust begins only after the
  // landing and has its progress clamped to 1.
  return blank({
    env: 'waste',
    set: 'crater',
    camera: cam([0.35, 1 + shake, -4.4], [0.3, 1.32 + shake, -8], 44),
    cast: [
      ...heads,
      ...(fall > 0
        ? [
            fall < 1
              ? ({
                  who: 'garvelle',
                  pose: {
                    pos: [2.15, y + 0.9, -8],
                    up: [0.2, -1, 0.1],
                    fwd: [0, 0.1, 1],
                    eyes: 'wide',
                    mouth: 'scream',
                  },
                } satisfies Figure)
              : at('garvelle', 2.15, -8.2, { yaw: -0.25, dy: 0, eyes: 'half', mouth: 'smile', nk: [0, 0, 0.2] }),
          ]
        : []),
    ],
    sprites:
      t > land
        ? burst(1551, 16, [2.15, 0.9, -7.9], 1.6, clamp((t - land) / 0.7), {
            kind: 'dust',
            size: 0.5,
            grow: true,
            up: true,
            ys: 0.5,
            alpha: 0.8,
            fade: true,
          })
        : [],
  });
};

/** The title of the next part stands over the end of this one. */
export const lastView = (t: number, view: ReturnType<Shot>): ReturnType<Shot> => ({
  ...view,
  episode: ramp(t, 87.3, 87.7) * (1 - ramp(t, 90.5, 90.9)),
  copyright: ramp(t, 86, 86.4) * (1 - ramp(t, 90.5, 90.9)),
});

/** Everybody has gone; the picture before the last one runs on behind the card. */
export const endScreen: Shot = (t) =>
  blank({ replay: 68.5 + (t - 91), fade: ramp(t, 91, 91.3) * (1 - ramp(t, 99.3, 99.9)) });
