/*
 * Decides who is in the picture at a given moment, where they stand and what they do. WORLDS maps
 * the scene of a shot to a function that takes the time in seconds, the beat and the shot, and
 * returns the players. These functions branch on `cam` and mostly reckon in seconds since the shot
 * began; some moves hang on fixed bars and must agree with SHOTS. Poses are computed afresh from
 * the arguments and nothing is remembered between calls. Bands and props are drawn later, through
 * the `carries` callbacks, once the bones are known.
 */
import type { Pose } from '#kits/films/figure/bones.ts';
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { carried } from '#kits/films/staged.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { bonesOf } from '../kit/company.ts';
import type { Player, Tools } from '../kit/theatre.ts';
import { LOOKS } from './cast.ts';
import { backOf, band, harness, type Stretch } from './elastic.ts';
import { antenna, atFridge, caught, fridgeYaw, slit, tableAt } from './places/flat.ts';
import { doorSlit, post } from './places/outside.ts';
import { surface } from './places/pool.ts';
import {
  arm,
  base,
  bendOver,
  both,
  cheer,
  cool,
  flex,
  flyAway,
  mood,
  pulled,
  seated,
  skank,
  walk,
  writhe,
} from './poses.ts';
import { bar, type Shot, song } from './shots.ts';

const { abs, cos, exp, floor, max, min, PI, sin } = Math;
type Point = readonly number[];

/** The hero, and what he hangs on. */
const hero = (
  pose: Pose,
  more: Partial<Player> = {},
  to?: Point | ((t: number) => Point),
  stretch: Stretch = {},
): Player => ({
  id: 'pelvan',
  look: 'pelvan',
  name: 'hero',
  pose,
  ...more,
  ...(to && {
    // With a `to`, this callback replaces the one spread in from `more`, which is why it calls
    // that one itself after the harness; without the call, a jar or a sheet would vanish as soon
    // as he hangs on something. A function given as `to` is asked at drawing time. A `t` in
    // `stretch` would win over the present one.
    carries: (tools, one, now) => {
      harness(tools, one, typeof to === 'function' ? to(now.t) : to, { t: now.t, ...stretch });
      more.carries?.(tools, one, now);
    },
  }),
});
/**
 * Extras share the id 'folk' and are silent unless `more` says otherwise, since it is spread last.
 * `patients` relies on that id to tell them from the hero.
 */
const folk = (look: string, pose: Pose, more: Partial<Player> = {}): Player => ({
  id: 'folk',
  look,
  pose,
  isSilent: true,
  ...more,
});

// ── At home ──

/** Both thumbs under the braces: out, and let go on the beat. */
function snapping(t: number): Pick<Player, 'holds' | 'grips' | 'carries'> {
  // The fraction of the beat drives everything. Up to 0.12 the braces lie still, then the thumbs
  // move out and arrive at 0.72, where (0.72 - 0.12) / 0.6 = 1. They stay there until the next
  // whole beat, when the fraction falls to 0 and `out` with it, without easing: that jump is the
  // snap.
  const beat = song.beatAt(t);
  const k = beat - floor(beat);
  const out = k < 0.12 ? 0 : ease((k - 0.12) / 0.6) * 0.13;
  // Gives a function of the bones instead of a point, so the hands follow the chest when he bends.
  // Side 1 is his left. Fully drawn, with `out` at 0.13, the thumb sits 0.1025 to the side and
  // 0.255 to the front of the chest's origin.
  const thumb = (side: 1 | -1) => (m: Parameters<NonNullable<Player['carries']>>[1]['m']) =>
    M4.point(m.chest, [side * (0.07 + 0.25 * out), 0.08, 0.125 + out]);
  return {
    holds: { L: thumb(1), R: thumb(-1) },
    grips: 'hold',
    // Two bands run from each thumb, one to the upper and one to the lower fastening on the chest.
    // They use the same `thumb` as the hands do, so band and hand can't drift apart. While `out`
    // is 0.02 or less, nothing is drawn.
    carries: (tools, { m }) => {
      for (const side of [1, -1] as const)
        for (const [x, y, z] of [
          [0.075, 0.29, 0.06],
          [0.062, -0.11, 0.1],
        ] as const)
          if (out > 0.02) band(tools, thumb(side)(m), M4.point(m.chest, [side * x, y, z]), { thick: 0.008 });
    },
  };
}

const jar =
  (size = 1): NonNullable<Player['carries']> =>
  ({ draw, T }, { m }) => {
    // The offset stands before the scale in the chain, so it is measured in the hand's own units
    // and a larger jar is still held at the same spot.
    const place = M4.chain(carried(m, 'R'), M4.translate(0, -0.05, 0.015), M4.scale(size));
    draw('jar', place, { texture: T.get('mustard') });
    draw('jarTop', place);
  };

/**
 * The shots at home. The short ones are posed right here, the television goes to `watching`, and
 * whatever has no case of its own falls through to the party in `together`. A misspelt camera
 * therefore shows guests instead of failing.
 */
function worldFlat(t: number, b: number, { cam, start }: Shot): Player[] {
  const since = t - start;
  const beats = since / song.beat;
  switch (cam) {
    // SHOTS uses this camera twice, at the very beginning and again from bar 4. The time tells
    // them apart: before bar 2 he stretches, later he stands there and lifts his right arm.
    case 'sunrise': {
      const p = base(-0.2, -1.55, 0.12);
      if (t < bar(2)) {
        // Goes from 1 down to 0 between 2.6 and 3.3 seconds and scales arms, back and neck
        // together, so they come to rest at the same moment. The yawning face gives way when half
        // of it is done.
        const up = 1 - rise(t, 2.6, 3.3);
        both(p, 'sh', [2.75 * up, 0, 0.5 * up]);
        both(p, 'el', [0.5, 0, 0]);
        p.spine = [-0.12 * up, 0, 0.06 * sin(t * 2)];
        p.neck = [-0.15 * up, 0, 0];
        return [hero(mood(p, up > 0.5 ? 'shut|open' : 'happy'))];
      }
      // `cool` comes first because it poses the body; the right arm is then blended over it from
      // 0.2 to 0.6 seconds into the shot. The other way round, `cool` could undo the arm.
      cool(p, b);
      arm(p, 'R', [1.3, -0.5, 0.8], 0.35, rise(t, start + 0.2, start + 0.6));
      return [hero(mood(p, 'proud'), { grips: { R: 'open' } })];
    }
    case 'snap': {
      const p = base(-0.2, -1.55, 0.12);
      p.spine = [-0.05, 0, 0];
      return [hero(mood(p, song.punch(t) > 0.4 ? 'surprised' : 'happy'), snapping(t))];
    }
    case 'proud': {
      const p = mood(cool(base(-0.2, -1.55, 0.12), b), 'smug');
      return [hero(p)];
    }
    case 'blind': {
      // The shot runs from bar 5.5 to bar 8, so this moment lies inside it. Position, neck, hand
      // and face are all timed from it; moving the shot in SHOTS means moving this bar too.
      const bang = bar(7);
      const p = base(0.3, -1.75, lerp(-0.4, -0.12, rise(t, bang + 0.3, bang + 0.7)));
      p.neck = t < bang ? [0, -0.3, 0] : [0.06, lerp(-1, 0.1, rise(t, bang + 0.55, bang + 0.8)), 0];
      // The pull begins 0.35 seconds before the bang and is complete 0.05 seconds before it, with
      // the hand down from 1.32 to 1.2. At the bang it is 0 at once, while the hand holds on for
      // another 0.05 seconds, so the hand is jerked up before it lets go.
      const pull = t < bang ? 0.12 * ease((t - bang + 0.35) / 0.3) : 0;
      return [
        hero(mood(p, t < bang ? 'proud' : t < bang + 0.5 ? 'surprised' : 'tired'), {
          ...(t < bang + 0.05 && { holds: { R: [-0.02, 1.32 - pull, -2.42] }, grips: { R: 'hold' } }),
        }),
      ];
    }
    case 'fridge': {
      // The arguments are measured from the fridge and come back as a place in the room; the
      // height is dropped because `base` wants only x and z. With half a turn added to the
      // fridge's yaw he faces it, whereas in `frozen` he sits inside and takes the yaw as it is.
      const [x, , z] = atFridge(0.02, 0, 1.02);
      const p = base(x, z, fridgeYaw + PI);
      const lean = rise(since, 0.5, 1);
      p.spine = [0.32 * lean, 0, 0.05 * sin(PI * b)];
      p.neck = [-0.1 * lean, 0.2 * sin(t * 2.2) * lean, 0.1 * lean];
      arm(p, 'L', [0.9, 0, 0.5], 0.6);
      return [hero(mood(p, since < 0.9 ? 'happy' : since < 1.9 ? 'surprised' : 'sad'), { gaze: [0, -0.3] })];
    }
    case 'note': {
      const [x, , z] = atFridge(-0.12, 0, 0.78);
      const p = base(x, z, fridgeYaw + PI);
      p.spine = [0.2, 0, 0];
      // Reaching in ends at bar 11 and drawing back begins at bar 11.1, so the two moves don't
      // overlap. The jar appears in his hand exactly at bar 11, when the hand is deepest in the
      // fridge, and so is not seen to pop up.
      const takes = rise(t, bar(10.6), bar(11));
      const back = rise(t, bar(11.1), bar(11.5));
      // The inner blend leads from the waiting hand to the shelf, the outer one from there to a
      // place before his face. Because the first has finished when the second starts, the hand
      // really passes the shelf.
      const place = V3.lerp(
        V3.lerp(atFridge(0.2, 1.1, 0.5), atFridge(0.13, 1.28, 0.1), takes),
        atFridge(0.2, 1.4, 0.62),
        back,
      );
      return [
        hero(mood(p, 'thinking'), {
          holds: { R: place },
          grips: { R: 'hold' },
          ...(t >= bar(11) && { carries: jar() }),
        }),
      ];
    }
    case 'clip': {
      // He stands for half a second and then takes 2.4 seconds to cross the room. The strength of
      // the step is 0 during the wait, otherwise his legs would be walking on the spot.
      const go = ease((since - 0.5) / 2.4);
      const from = atFridge(0.5, 0, 0.75);
      const p = walk(
        base(lerp(from[0], 0.2, go), lerp(from[2], -0.35, go), lerp(1.1, 1.25, go)),
        b,
        since > 0.5 ? 0.9 : 0,
      );
      return [hero(mood(p, 'happy'), {}, caught, { thick: 0.012 })];
    }
    case 'snow':
    case 'match':
    case 'leg':
      // `watching` returns the first three arguments of `hero` as a tuple: pose, extras and the
      // point he hangs on.
      return [hero(...watching(t, b, cam, since))];
    case 'crash':
      return crashing(since);
    case 'frozen':
      return frozen(t, since);
    default:
      return together(t, b, cam, since, beats);
  }
}

/** The television wants to be held by somebody who stands on one leg. */
function watching(t: number, b: number, cam: string, since: number): [Pose, Partial<Player>, Point] {
  const p = base(3.12, -1.2, -0.62);
  if (cam === 'snow') {
    const hit = song.punch(t);
    p.neck = [0.2, -0.6, 0];
    p.spine = [0.12, -0.2, 0];
    // The hand comes down with the punch of the song: at 1 it lies at a height of 1.3, at 0 it
    // hovers at 1.65. The face turns angry with the same value, above one half.
    const top: Point = [2.72, 1.3 + 0.35 * (1 - hit), -1.62];
    return [mood(p, hit > 0.5 ? 'angry' : 'determined'), { holds: { R: top }, grips: { R: 'flat' } }, caught];
  }
  // Returning early for the goal also lets go of the antenna and puts the leg down, since neither
  // has been set yet.
  const isGoal = cam === 'leg' && since > 3.6;
  if (isGoal) {
    cheer(p, b);
    return [mood(p, 'laughing'), {}, caught];
  }
  // In 'match' this stays 0, which gives the very pose and place with which 'leg' begins, so the
  // cut between the two doesn't make him jump.
  const up = cam === 'leg' ? rise(since, 0.2, 0.6) : 0;
  // A raised leg sways between 0.7 and 1 of its full height, once in two beats. With `up` at 0 the
  // sway is gone as well, so it can't stir the leg before it is lifted.
  const higher = up * (0.85 + 0.15 * sin(PI * b));
  p.hipL = [0.95 * higher, 0, 1.15 * higher];
  p.knL = [0.12, 0, 0];
  p.spine = [-0.18 * up, -0.25, 0.12 * up];
  p.neck = [0.1, -0.85 * up, 0.1];
  arm(p, 'L', [0.7, 0, 1.3], 0.4, up);
  return [
    mood(p, up > 0.8 ? 'determined' : 'thinking'),
    { holds: { R: [antenna[0] + 0.12, antenna[1] + 0.04, antenna[2] + 0.03] }, grips: { R: 'pinch' } },
    caught,
  ];
}

/** Back where it began: into the fridge, and the door shuts. */
function crashing(since: number): Player[] {
  // The flight takes 0.95 seconds, and he is hidden after a full second, at which moment SHOTS
  // lets the word come (`wordAt: 1`). The two numbers belong together.
  const k = clamp(since / 0.95);
  const goal = atFridge(0, 0.4, -0.02);
  const at = V3.lerp([-1.75, 1.45, 0.2], goal, k ** 1.2);
  const p = base(at[0], at[2], fridgeYaw);
  // In the air his height is set by hand and he isn't put on the ground. Tilt and roll are written
  // so that they reach 0 together with the flight: he sets out leaning by -0.7 and arrives upright
  // in the fridge.
  Object.assign(p, { ground: false, y: at[1] - 0.75, pivot: 0.9, rx: -0.7 + 0.7 * k, rz: 0.5 * (1 - k) });
  both(p, 'sh', [1.5, -0.2, 0.5]);
  both(p, 'hip', [1.4, 0, 0.2]);
  both(p, 'kn', [0.5, 0, 0]);
  return [
    hero(
      mood(p, 'scared'),
      { isHidden: since > 1, grips: 'spread', ...(since < 1 && { carries: () => {} }) },
      since < 1 ? atFridge(0.1, 0.9, -0.1) : undefined,
    ),
  ];
}

const grandmother = (pose: Pose, more: Partial<Player> = {}): Player => ({
  id: 'granny',
  look: 'granny',
  name: 'granny',
  pose,
  ...more,
});

/**
 * The order is told in seconds: the hidden man appears at 0.5, her hand leaves the handle at 0.75,
 * her face brightens at 0.9. He is built without `hero`, so no harness is drawn for him.
 */
function frozen(t: number, since: number): Player[] {
  const [x, , z] = atFridge(0, 0, 0.06);
  const p = seated(base(x, z, fridgeYaw), 0.32);
  // Both hips share one array, as do both knees on the next line. Changing an element of one would
  // move the other, so give each its own array before posing them apart.
  p.hipL = p.hipR = [2.05, 0, 0.1];
  p.knL = p.knR = [1.9, 0, 0];
  both(p, 'sh', [1, 0.25, 0.05]);
  both(p, 'el', [1.7, 0, 0]);
  // The shiver: a very small roll, about nine and a half times a second.
  p.rz = 0.012 * sin(t * 60);
  const [gx, , gz] = atFridge(1.02, 0, 0.62);
  const granny = base(gx, gz, fridgeYaw - 1.35);
  granny.neck = [0.25, 0.2, 0];
  granny.spine = [0.1, 0, 0];
  const handle = since < 0.75 ? atFridge(0.32, 1.1, 0.4) : undefined;
  return [
    { id: 'pelvan', look: 'frozen', name: 'hero', pose: mood(p, 'scared'), isHidden: since < 0.5, isSilent: true },
    grandmother(mood(granny, since < 0.9 ? 'determined' : 'happy'), {
      ...(handle && { holds: { R: handle }, grips: { R: 'hold' } }),
    }),
  ];
}

/**
 * Derived from the table, like the bowl, the pot and the spoon further down, so moving the table
 * takes the whole meal along.
 */
const chairAt = [tableAt[0] - 0.8, tableAt[1] - 0.04] as const;

/** Everybody whom the day has brought with it. */
const company = ['friend', 'doctor', 'cashier', 'guard', 'doctor2', 'janitor', 'girl', 'girl2'] as const;
/**
 * Typed by the names in `company`, so a guest without a place doesn't compile. The order of that
 * list counts too: the index sets when a guest comes in, on which beat he dances and which face he
 * wears.
 */
const placesAtParty: Readonly<Record<(typeof company)[number], readonly [number, number]>> = {
  friend: [-1.75, -0.75],
  doctor: [-0.95, -0.1],
  cashier: [2.1, -0.45],
  guard: [2.75, 0.1],
  doctor2: [-2.2, 0.35],
  janitor: [1.35, 0.2],
  girl: [0.35, 0.65],
  girl2: [-0.45, 0.85],
};

function together(t: number, b: number, cam: string, since: number, _beats: number): Player[] {
  // Built before the cameras are told apart because nearly all of them use it; 'guests' hides it,
  // and 'bye' sets up a standing hero instead.
  const eats = hero(
    mood(
      seated(base(chairAt[0], chairAt[1], PI / 2 - 0.35), 0.45),
      cam === 'borsch' && since < 0.7 ? 'tired' : 'happy',
    ),
    {},
  );
  // At 0 the spoon is down at the bowl, at 1 up before his mouth, and it goes there and back in
  // two beats. The hand holds the same point at which the spoon is drawn.
  const dip = 0.5 + 0.5 * sin(PI * b);
  const spoon: V = V3.lerp(
    [tableAt[0] - 0.35, 0.92, tableAt[1] + 0.06],
    [chairAt[0] + 0.2, 1.2, chairAt[1] + 0.12],
    dip,
  );
  // Setting `carries` afterwards is harmless here because `hero` was called without a point to
  // hang on. With one, this would throw away the callback that draws the harness.
  Object.assign(eats, {
    holds: { R: spoon, L: [tableAt[0] - 0.45, 0.8, tableAt[1] - 0.25] },
    grips: { R: 'pinch', L: 'flat' },
    isSilent: true,
    carries: ({ draw }: Tools) => {
      draw('bowl', M4.translate(tableAt[0] - 0.28, 0.76, tableAt[1] + 0.05));
      draw('spoon', M4.chain(M4.translate(...spoon), M4.rotZ(-1.2 + dip), M4.rotX(0.3)));
      draw('bigPot', M4.translate(tableAt[0] + 0.32, 0.745, tableAt[1] - 0.1));
    },
  } satisfies Partial<Player>);
  if (cam === 'borsch') {
    const p = base(tableAt[0] + 0.15, tableAt[1] - 0.72, -0.35);
    p.neck = [0.2, -0.2, 0.08];
    both(p, 'sh', [0.7, 0.4, 0.1]);
    both(p, 'el', [1.5, 0, 0]);
    return [eats, grandmother(mood(p, 'in love'), { grips: 'relax' })];
  }
  const granny = mood(skank(base(tableAt[0] + 0.15, tableAt[1] - 0.72, -0.15), b, 0.35), 'happy');
  if (cam === 'guests') {
    const line = company.map((look, at) => {
      // How far a guest has come from the door at x = 3.1, at 1.5 a second; a negative value means
      // still outside and hidden. Each starts 0.52 behind the one before. The cashier, third in
      // line, begins after 1.04 / 1.5 = 0.69 seconds and stops at x = 2.1 after 1.36. The clamp
      // takes that stopping place from the party, so nobody walks past it.
      const k = since * 1.5 - at * 0.52;
      const p = walk(base(clamp(3.1 - k, placesAtParty[look][0], 3.1), 0.85 - 0.12 * at + 0.1, -1.2), b + at, 1);
      return folk(look, mood(p, at % 2 ? 'happy' : 'surprised'), { isHidden: k < 0 });
    });
    return [...line, { ...eats, isHidden: true }];
  }
  if (cam === 'bye') {
    const p = walk(base(0.5 + 0.75 * since, 0.35 + 0.18 * since, 1.2), b, 0.8);
    arm(p, 'R', [2.3, -0.2, 0.5], 0.5 + 0.4 * sin(t * 14));
    p.neck = [0, -0.9, 0.1];
    // `base` wants x and z but `atFridge` gives three numbers, so the little function drops the
    // height before spreading.
    const hip = hero(mood(cool(base(...(([x, , z]: V) => [x, z] as const)(atFridge(0.72, 0, 0.8)), 0.7), b), 'smug'));
    return [
      grandmother(mood(p, 'happy'), {
        // The band now hangs on her, and the hero beside her gets none. In the street she trails
        // it on in the same colour, from the same point at her back, so the two places must be
        // changed together.
        carries: (tools, one) =>
          band(tools, M4.point(one.m.pelvis, [0, 0.08, -0.13]), caught, {
            thick: 0.012,
            sag: 0.12,
            colour: [0.97, 0.94, 0.86],
          }),
      }),
      hip,
    ];
  }
  const dancing = company.map((look, at) => {
    // The yaw grows with the distance from the middle and has the opposite sign, so everybody is
    // turned inwards: at x = -1.75 it is 0.28, at x = 2.75 it is -0.44.
    const [x, z] = placesAtParty[look];
    // Neighbours are a beat apart, and the strength runs through 0.75, 1 and 1.25, which keeps the
    // row from moving as one body.
    return folk(
      look,
      mood(skank(base(x, z, -x * 0.16), b + (at % 2), 0.75 + 0.25 * (at % 3)), ['happy', 'laughing', 'proud'][at % 3]!),
    );
  });
  return [...dancing, eats, grandmother(granny)];
}

// ── In the yard ──

/** How much he leans by now. */
const leanAt = (t: number) => clamp(0.15 + (0.75 * (t - bar(20))) / (bar(28) - bar(20)));

function worldStreet(t: number, b: number, { cam, start }: Shot): Player[] {
  const since = t - start;
  if (cam === 'granny' || cam === 'end') {
    const p = pulled(walk(base(0.1, -3.4, 0), b, 0.7), 0.62 + 0.1 * sin(PI * b));
    arm(p, 'L', [0.4, 0, 0.5], 1.2);
    return [
      grandmother(mood(p, cam === 'end' && since > 1.4 ? 'smug' : 'happy'), {
        // Drawn by hand because only `hero` brings a harness: from her back to the slit of the
        // door, trembling with the punch of the song.
        carries: (tools, one, now) =>
          band(tools, M4.point(one.m.pelvis, [0, 0.08, -0.13]), doorSlit, {
            thick: 0.024,
            colour: [0.97, 0.94, 0.86],
            pluck: 0.03 * song.punch(now.t),
            t: now.t,
          }),
      }),
    ];
  }
  if (cam === 'sheet') {
    const k = clamp(since / 0.75);
    const p = flyAway(base(0.2, 4), 0);
    // Set after `flyAway`, so these values replace its height and turns. With the square, he
    // starts slowly at z = 0.8 and is at -6.2 after 0.75 seconds.
    Object.assign(p, { z: 0.8 - 7 * k * k, y: 0.45, rx: -0.9, ry: 0 });
    both(p, 'sh', [2.4, 0, 0.5]);
    // Chained to the head, so the sheet stays on his face however he tumbles.
    const carries: Player['carries'] = ({ draw }, { m }) =>
      draw('sheet', M4.chain(m.head, M4.translate(0, 0.2, 0.16), M4.rotX(0.3)));
    return [hero(mood(p, 'surprised'), { carries }, doorSlit), ...yardPeople(t, b, true)];
  }
  // `leanAt` goes by the time of the whole song, not of the shot: 0.15 at bar 20, 0.525 at bar 24,
  // 0.9 at bar 28. The strain thus grows on across the cuts. Other cameras than 'lean' show four
  // fifths of it.
  const lean = leanAt(t) * (cam === 'lean' ? 1 : 0.8);
  // One slip backwards near the end of 'lean', which lasts from bar 26 to 28. The first factor
  // takes him back by 0.5 from bar 27.4, the second brings him home from bar 27.8; between them he
  // stays where he slid to.
  const slip = cam === 'lean' ? -0.5 * ease((t - bar(27.4)) / 0.25) * (1 - ease((t - bar(27.8)) / 0.3)) : 0;
  const p = pulled(walk(base(0.1, -2.2 + 0.5 * sin(since * 0.6) + slip, 0), b, 1), lean);
  if (cam === 'lean') both(p, 'sh', [1.2, -0.1, 0.3]);
  const walker = hero(
    mood(p, lean > 0.7 ? 'determined' : 'happy'),
    { grips: cam === 'lean' ? 'claw' : 'relax' },
    doorSlit,
    { thick: 0.014, pluck: 0.012 },
  );
  // In the close shots of the neighbours he remains in the list but is hidden.
  return [{ ...walker, isHidden: cam === 'folk' || cam === 'girls' }, ...yardPeople(t, b, cam === 'wide', cam)];
}

/** Whoever lives there finds a use for a band: one hops over it, one hangs up his socks. */
function yardPeople(t: number, b: number, areAll: boolean, cam = 'wide'): Player[] {
  // One hop a beat, with the feet on the ground at whole beats. Height, hips, knees and arms all
  // take it as their measure, so the legs are tucked up most at the top.
  const hop = abs(sin(PI * b));
  const girl = base(-0.1 + 0.35 * sin((PI * b) / 2), -8.3, 0.3);
  Object.assign(girl, { lift: 0.62 * hop ** 0.8 });
  both(girl, 'hip', [1.2 * hop, 0, 0.15]);
  both(girl, 'kn', [1.7 * hop, 0, 0]);
  both(girl, 'sh', [0.5 + hop, 0, 0.5]);
  const other = cheer(base(-1.15, -7.7, 0.7), b, 0.4);
  const janitor = base(-1.35, -4.4, 0.5);
  janitor.spine = [0.05, 0.1 * sin(PI * b), 0];
  // Shared by the right hand and the broom itself; the left hand is placed 0.12 below it. Swaying
  // this one point sweeps with everything.
  const broomAt: V = [-1.42 + 0.05 * sin(PI * b), 1.05, -4.02];
  // The near end of the band, whose far end is the slit of the door. The socks hang along this
  // stretch, and in 'girls', where the hero is hidden, the hopping girl draws it herself.
  const line: V = [0.1, 1.1, -2.3];
  const washing: Player['carries'] = ({ draw }) => {
    for (const [at, k] of [0.62, 0.67, 0.72, 0.8].entries()) {
      // The fractions lead from the door to the near end, so the socks sit between 62 and 80
      // percent of the way. If either end moves, they stay on the line.
      const [x, y, z] = V3.lerp(doorSlit, line, k);
      draw('sock', M4.chain(M4.translate(x, y, z), M4.rotY(1.2), M4.rotZ(0.12 * sin(t * 5 + at))), {
        tint: [1, at % 2 ? 1 : 0.5, 1],
      });
    }
  };
  // True means hidden: in a shot that doesn't show the whole yard, people appear only under their
  // own camera. For 'face', 'face2' and 'lean' that leaves nobody.
  const isIn = (own: string) => !areAll && cam !== own;
  return [
    folk('girl', mood(girl, 'laughing'), {
      isSilent: cam !== 'girls',
      isHidden: isIn('girls'),
      ...(cam === 'girls' && { carries: (tools) => band(tools, doorSlit, line, { thick: 0.014, t, pluck: 0.02 }) }),
    }),
    folk('girl2', mood(other, 'happy'), { isSilent: cam !== 'girls', isHidden: isIn('girls') }),
    folk('janitor', mood(janitor, 'happy'), {
      isSilent: cam !== 'folk' && cam !== 'wide',
      isHidden: isIn('folk'),
      grips: 'hold',
      holds: { R: broomAt, L: V3.add(broomAt, [0.02, -0.12, 0]) },
      carries: ({ draw }) => draw('broom', M4.chain(M4.translate(...broomAt), M4.rotZ(0.06))),
    }),
    folk('cashier', mood(base(0.82, -4.5, -1.3), 'calm'), {
      isHidden: !areAll,
      holds: { L: [0.4, 0.9, -4.35], R: [0.4, 0.88, -4.65] },
      grips: 'pinch',
      carries: washing,
    }),
  ];
}

// ── Short blows ──

const shopDoor: V = [-3.3, 1, 2.4];
const clinicDoor: V = [-0.1, 1.1, -1.85];

/**
 * Sorts the short shots by camera name, partly by prefix, so 'nani2' and 'bzdyn2' go where their
 * first halves go. Anything not caught lands in the shop with `customers`, and a new name must not
 * begin with a prefix used here by accident.
 */
function worldBurst(t: number, b: number, { cam, start }: Shot): Player[] {
  const since = t - start;
  if (cam.startsWith('cool')) {
    // The bare 'cool' leaves an empty string and counts as 1. 'cool3' gives 3: he stands at x =
    // -0.75, leans by 0.6, and the band trembles by 0.036. Odd and even steps mirror each other,
    // so each cut throws him to the other side.
    const step = Number(cam.slice(4) || 1);
    const side = step % 2 ? 1 : -1;
    const p = pulled(cool(base(-side * 0.25 * step, 0, side * 1.05), b), step * 0.2);
    return [
      hero(mood(p, 'smug'), { look: 'shades' }, [-side * 6, 1.5 + 0.1 * step, -1.6], {
        thick: 0.016,
        pluck: 0.012 * step,
      }),
    ];
  }
  if (cam.startsWith('nani') || ['belly', 'face', 'back'].includes(cam)) return patients(t, cam, since);
  if (['flex', 'hammer', 'prize', 'gone'].includes(cam) || cam.startsWith('bzdyn')) return atTheFair(b, cam, since);
  return customers(t, b, cam, since, start);
}

/**
 * The same three people serve the whole shop. In 'stare' they stand in a row without the hero and
 * turn disgusted one after another, the cashier first at 0.5 seconds. Elsewhere they keep to the
 * edges and are hidden in close shots.
 */
function customers(t: number, b: number, cam: string, since: number, start: number): Player[] {
  const stares = (look: string, x: number, z: number, yaw: number, face: string, show: boolean): Player => {
    const p = base(x, z, yaw);
    p.neck = [0.05, 0, 0.04 * sin(PI * b)];
    return folk(look, mood(p, face), { isHidden: !show });
  };
  const isStare = cam === 'stare';
  const isWide = ['shop', 'bow', 'puk2', 'puk4'].includes(cam);
  const jump = cam === 'puk4' ? 'surprised' : cam === 'bow' || cam === 'puk2' ? 'happy' : 'calm';
  const others = isStare
    ? [
        stares('shopper', -0.62, 0.2, 0.1, since > 0.75 ? 'disgusted' : 'surprised', true),
        stares('cashier', 0, -0.05, 0, since > 0.5 ? 'disgusted' : 'surprised', true),
        stares('shopper2', 0.6, 0.2, -0.1, since > 1 ? 'disgusted' : 'surprised', true),
      ]
    : [
        stares('shopper', 1.25, -0.75, cam === 'shop' ? 2.6 : -0.9, jump, isWide),
        stares('cashier', 2.65, -0.05, -1, jump, isWide),
        stares('shopper2', -2.15, -0.7, cam === 'shop' ? -2.8 : 0.9, jump, isWide),
      ];
  if (isStare) return others;
  if (cam === 'puk4') {
    // Home again, through everything that was piled up there.
    const k = clamp(since / 0.75);
    // He comes in at z = 3.2 and would reach -2.2 after 0.75 seconds, but is hidden beyond four
    // fifths of that, after 0.6 seconds at z = -1.12.
    const p = base(0, 3.2 - 5.4 * k, 0);
    Object.assign(p, { ground: false, y: 0.35, pivot: 0.9, rx: -1.1 });
    both(p, 'sh', [2.2, 0, 0.6]);
    both(p, 'hip', [0.6, 0, 0.3]);
    return [
      ...others,
      hero(
        mood(p, 'mad'),
        {
          isHidden: k > 0.8,
          // The burst gets a fixed moment of the song, `start + 0.42`, and not the time since the
          // cut. The call is repeated with the same moment whenever he is drawn.
          carries: ({ fx }) =>
            fx.debris([0.1, 1.2, -1.3], start + 0.42, {
              count: 46,
              speed: 4.5,
              size: 0.13,
              lasting: 2,
              towards: [0, 0.5, 1],
              colours: [
                [0.85, 0.25, 0.18],
                [0.95, 0.72, 0.16],
                [0.24, 0.5, 0.78],
                [0.92, 0.9, 0.84],
              ],
            }),
        },
        [0, 1, -4],
      ),
    ];
  }
  // Nothing before `from`, then at once 0.07, fading to about 0.0013 within a second. The `max`
  // keeps the exponent from growing while the time is still negative.
  const twang = (from: number) => 0.07 * exp(-max(0, since - from) * 4) * (since > from ? 1 : 0);
  if (cam === 'shop' || cam.startsWith('puk')) {
    const isBass = cam === 'puk2';
    // In 'shop' he bends down between 1 and 1.9 seconds; the later cameras find him already bent.
    const k = cam === 'shop' ? rise(since, 1, 1.9) : 1;
    if (isBass) {
      const p = base(0, -0.2, 0.25);
      p.spine = [0.08, 0.15, 0.05 * sin(PI * b)];
      p.knL = p.knR = [0.25 + 0.15 * cos(2 * PI * b), 0, 0];
      const pluck = 0.05 * song.punch(t);
      const top: V = [0.62, 1.62, 0.05];
      return [
        ...others,
        hero(mood(p, 'smug'), {
          holds: { L: [0.48, 1.42, 0.12], R: [-0.08, 1.02 + 0.05 * song.punch(t), 0.14] },
          grips: { L: 'hold', R: 'pinch' },
          // There is no point to hang on here, so the band is drawn as the string of a bass: from
          // the top past his hip, and from there to his back. The upper piece trembles by the same
          // punch that moves the plucking hand.
          carries: (tools, one) => {
            band(tools, top, [-0.3, 0.72, 0.1], { pluck, t, thick: 0.012 });
            band(tools, [-0.3, 0.72, 0.1], backOf(one), { thick: 0.012 });
          },
        }),
      ];
    }
    const p = bendOver(
      base(cam === 'shop' ? -0.35 : 0, cam === 'shop' ? -0.75 : -0.3, cam === 'shop' ? 2.7 : 0.75 * PI),
      k,
    );
    p.hipL = p.hipR = [0.35 * k * 0.5, 0, 0.08];
    // Still in 'shop', because the band is first heard in the shots after it; there it twangs 0.03
    // seconds after the cut.
    const pluck = cam === 'shop' ? 0 : twang(0.03);
    return [...others, hero(mood(p, 'thinking'), { grips: { R: 'pinch' } }, shopDoor, { pluck, thick: 0.012 })];
  }
  const p = base(0, 0.2, 0.05);
  if (cam === 'bow') {
    p.spine = [0.75 * ease(since / 0.4), 0, 0];
    arm(p, 'R', [0.9, 0.9, 0.1], 1.5);
    // The others are copied with clapping hands put over whatever they held.
    return [...others.map((one) => ({ ...one, holds: clapping(t) })), hero(mood(p, 'proud'), {}, shopDoor)];
  }
  // What is left is 'show'. `snapping` brings its own `carries`, which `hero` runs after the
  // harness, so both sets of bands are seen.
  return [...others, hero(mood(p, since < 0.4 ? 'scared' : 'proud'), snapping(t), shopDoor)];
}

const clapping = (t: number): Player['holds'] => {
  // Each hand swings between 0.03 and 0.13 from the middle of the chest, so they meet about three
  // and a half times a second but don't pass through one another.
  const apart = 0.03 + 0.1 * abs(sin(t * 11));
  return { L: (m) => M4.point(m.chest, [apart, 0.14, 0.34]), R: (m) => M4.point(m.chest, [-apart, 0.14, 0.34]) };
};

function patients(t: number, cam: string, since: number): Player[] {
  const raised = (look: string, x: number, z: number, yaw: number, late = 0): Player => {
    const p = base(x, z, yaw);
    const up = ease((since - late) / 0.16);
    both(p, 'sh', [2.7 * up, 0, 0.45]);
    both(p, 'el', [0.5, 0, 0]);
    p.spine = [-0.12 * up, 0, 0];
    p.neck = [-0.1 * up, 0, 0.06 * sin(t * 30) * up];
    // A half wave over 0.35 seconds: it starts and ends at 0, so the little jump lands by itself,
    // whatever delay `late` gives.
    p.lift = 0.12 * sin(PI * clamp((since - late) / 0.35));
    return folk(look, mood(p, 'surprised'), { grips: 'spread', name: look });
  };
  if (cam === 'nani') return [raised('doctor', 0.15, -0.8, 0.05)];
  if (cam === 'nani2') {
    // He crosses the room from 0.35 to 0.9 seconds and is hidden before and after. The doctors
    // throw up their arms at 0.4, 0.48 and 0.55, the first just after he has come in.
    const k = clamp((since - 0.35) / 0.55);
    const p = base(0, 3.4 - 5 * k, 0);
    Object.assign(p, { ground: false, y: 0.5, pivot: 0.9, rx: -1.1 });
    both(p, 'sh', [2.3, 0, 0.5]);
    return [
      raised('doctor', -1, -0.8, 0.2, 0.4),
      raised('doctor2', 0.95, -0.7, -0.2, 0.48),
      raised('doctor3', 1.8, -0.2, -0.4, 0.55),
      hero(mood(p, 'happy'), { isHidden: k <= 0 || k >= 1 }, clinicDoor),
    ].map((one) => (one.id === 'folk' ? { ...one, isSilent: false } : one));
  }
  // 'belly', 'face' and 'back' show one patient in one place; only his face and the doctors
  // change, so the cuts fit together.
  const p = pulled(base(0.25, -0.1, 0.1), 0.42);
  const patient = hero(
    mood(p, cam === 'face' ? 'happy' : 'determined'),
    { holds: { L: [0.73, 0.97, 0.7], R: [-0.08, 0.97, 0.74] }, grips: 'hold' },
    clinicDoor,
    { thick: 0.013 },
  );
  const isBelly = cam === 'belly';
  const doc = base(isBelly ? -0.58 : 0.98, isBelly ? 0.22 : -0.45, isBelly ? 1.15 : -1.1);
  doc.spine = [0.2, 0, 0];
  // In 'belly' the one who listens has the look 'doctor', which is why the onlooker of that look
  // is hidden there; otherwise he would be in the room twice.
  const ear = isBelly ? 'doctor' : 'doctor2';
  const touches: Point = isBelly ? [-0.02, 0.98, 0.22] : [0.4, 1.16, -0.25];
  return [
    { ...patient, isSilent: cam !== 'face' },
    folk(ear, mood(doc, 'thinking'), {
      isSilent: false,
      isHidden: cam === 'face',
      holds: { [isBelly ? 'L' : 'R']: touches },
      grips: { L: 'point', R: 'point' },
    }),
    folk('doctor', mood(base(-1.25, -1, 0.6), 'thinking'), { isHidden: isBelly }),
  ];
}

/** Two hands on a handle, from his shoulder down to the plate. */
function hammering(since: number, end: number): { holds: NonNullable<Player['holds']>; tilt: number } {
  // The blow begins 1.25 beats before the end and takes 0.35 of a beat. In the one bar that
  // 'hammer' lasts, this is from beat 2.75 to 3.1, and the rest of the bar is left for the hammer
  // to lie on the plate.
  const hit = ease((since - (end - song.beat * 1.25)) / (song.beat * 0.35));
  const up = ease(since / 0.5) * (1 - hit);
  // The lift takes half a second and is multiplied away by the blow, so one value leads both hands
  // up and down. The tilt follows it from -1.9 to 0.5.
  const at = V3.lerp([0.28, 0.92, -0.5], [0.05, 1.72, 0.05], up);
  return { holds: { R: at, L: V3.add(at, [0.02, -0.12, 0.02]) }, tilt: lerp(-1.9, 0.5, up) };
}

function atTheFair(b: number, cam: string, since: number): Player[] {
  const anchor: V = [-6, 1.2, -9];
  if (cam === 'flex') {
    const p = flex(base(-0.25, -0.1, 0.15), b);
    p.knL = p.knR = [0.2 + 0.12 * cos(2 * PI * b), 0, 0];
    p.spine = [-0.08, 0.12 * sin((PI * b) / 2), 0];
    return [hero(mood(p, 'proud'), { grips: 'fist' }, anchor, { thick: 0.014 })];
  }
  if (cam === 'hammer') {
    const { holds, tilt } = hammering(since, bar(1) - bar(0));
    const p = base(0.1, -0.1, 2.5);
    // Follows from the swing and not from the clock: he stands bent while the hammer is low, and
    // straightens once it has come up a little more than halfway.
    p.spine = [tilt < -0.5 ? 0.45 : -0.15, 0, 0];
    return [
      hero(
        mood(p, 'determined'),
        {
          holds,
          grips: 'hold',
          carries: ({ draw }, { m }) => {
            // The hammer takes only its place from the hand. Its direction comes from `tilt`, so a
            // twist of the wrist doesn't turn it.
            const hand = M4.point(m.handR, [0, -0.07, 0]);
            draw(
              'hammer',
              M4.chain(M4.translate(...hand), M4.rotY(2.75), M4.rotX(-tilt + 0.3), M4.translate(0, 0.1, 0)),
            );
          },
        },
        anchor,
      ),
    ];
  }
  if (cam === 'bzdyn2') {
    const k = clamp(since / 0.9);
    const p = base(0.9, 4 - 7.4 * k, 0);
    Object.assign(p, { ground: false, y: 2.9 + 0.8 * sin(PI * k), pivot: 0.9, rx: -1.5 + k });
    both(p, 'sh', [2.3, 0, 0.6]);
    return [hero(mood(p, 'mad'), {}, [0.9, 2, -30]), folk('friend', mood(cheer(base(-0.9, -0.4, 0.2), b), 'laughing'))];
  }
  const p = cheer(base(-0.15, 0.1, 0.1), b);
  if (cam === 'bzdyn') return [hero(mood(p, 'a'), { grips: 'fist' }, anchor)];
  // A prize as large as himself.
  const leaves = cam === 'gone' ? ease((since - 0.55) / 0.35) : 0;
  // From 0.55 seconds into 'gone' he is pulled 4.5 to the side and 6 back, towards the anchor of
  // the band. In 'prize' `leaves` stays 0 and he remains where he is.
  const q = base(-0.15 - 4.5 * leaves, 0.1 - 6 * leaves, 0.1);
  if (leaves > 0) Object.assign(q, { ground: false, y: 0.5 * sin(PI * leaves), pivot: 0.9, rx: -0.8 * leaves });
  const holds: Player['holds'] = leaves > 0 ? {} : { L: [0.1, 0.72, 0.4], R: [-0.4, 0.72, 0.4] };
  return [
    hero(
      mood(q, leaves > 0 ? 'scared' : cam === 'gone' && since > 0.3 ? 'surprised' : 'in love'),
      {
        holds,
        grips: 'spread',
        carries: ({ draw }) => {
          // While he holds the duck it rocks gently with the beat. Once he is gone it sways by
          // itself, and the exponent lets this die down.
          const rocks = leaves > 0 ? 0.16 * sin((since - 0.6) * 14) * exp(-(since - 0.6) * 3) : 0.04 * sin(PI * b);
          // The duck has a place of its own and isn't tied to his hands, so it stays behind when
          // he is pulled away. From 0.6 to 0.78 seconds it drops from 0.42 to the ground and grows
          // from 0.78 to 0.98.
          const sinks = ease((since - 0.6) / 0.18) * (cam === 'gone' ? 1 : 0);
          draw(
            'duck',
            M4.chain(
              M4.translate(-0.15, 0.42 * (1 - sinks), 0.55 + 0.1 * sinks),
              M4.rotY(0.25),
              M4.rotZ(rocks),
              M4.scale(0.78 + 0.2 * sinks),
            ),
          );
        },
      },
      anchor,
    ),
  ];
}

// ── In the water ──

function worldPool(t: number, b: number, { cam, start }: Shot): Player[] {
  const u = t - start;
  if (cam === 'skip') {
    // Like a flat stone: three times, and the water is still yellow.
    const k = clamp(u / 1.4);
    // Three arcs, with the water touched after one third and two thirds of the way. The last
    // factor lowers them little by little.
    const hops = abs(sin(PI * 3 * k)) * (1 - 0.25 * k);
    const p = base(0.9 - 1.2 * k, 0.6 - 9 * k, 0);
    Object.assign(p, { ground: false, y: surface - 0.55 + 1.5 * hops, pivot: 0.9, rx: -1.35 + 0.3 * sin(9 * k) });
    both(p, 'sh', [2.4, 0, 0.6]);
    both(p, 'hip', [0.4, 0, 0.3]);
    const splashes: Player['carries'] = ({ fx }) => {
      // Place and time repeat the path above at those thirds. For the first, x is 0.9 - 1.2 / 3 =
      // 0.5, z is 0.6 - 9 / 3 = -2.4 and the time is 1.4 / 3 seconds after the start. If the
      // flight changes, these numbers have to change with it, or the splashes miss him.
      for (const hit of [1, 2])
        fx.dust([0.9 - 0.4 * hit, surface + 0.05, 0.6 - 3 * hit], start + (1.4 * hit) / 3, 1.1, [1, 0.9, 0.5]);
    };
    const rider = hero(mood(p, 'laughing'), { carries: splashes }, [-1, 6.4, -20]);
    return [rider, ...onTheEdge(b, 'laughing')];
  }
  if (cam === 'deck' || cam === 'nobody') {
    const p = base(0.4, -2.6, 0.1);
    Object.assign(p, { ground: false, y: surface - 1.12 + 0.04 * sin(t * 2.2) });
    p.neck = [-0.05, cam === 'nobody' ? 0.5 * sin(u * 2) : 0, 0];
    arm(p, 'L', [0.8, 0, 1], 0.5 + 0.2 * sin(t * 5));
    // The raised hand is measured from the surface, so the jar stays above the water while he
    // bobs.
    const up: V = [0.1, surface + 0.62 + 0.06 * song.punch(t), -2.4];
    return [
      hero(
        mood(p, cam === 'deck' ? 'happy' : u > 1.6 ? 'sad' : 'shy'),
        { look: 'swimmer', holds: { R: up }, grips: { R: 'hold' }, carries: jar(1.3) },
        [1.5, surface + 1.4, 8],
      ),
      ...onTheEdge(b, u > 1.2 ? 'disgusted' : 'surprised'),
    ];
  }
  const isUp = cam === 'surface';
  const p = base(0.4, -1 - 0.4 * u, PI);
  // Reckoned at the pivot; the next assignment takes its 0.9 off again. Under water he drifts
  // about 3.8, and in 'surface' he climbs by 1.8 a second.
  const y = isUp ? 3 + 1.8 * u : 3.8 + 0.3 * sin(t);
  // Flat in the water, and in `surface` on his way up.
  Object.assign(p, { ground: false, pivot: 0.9, y: y - 0.9, rx: isUp ? 0.4 : 1.15 });
  // One stroke takes four beats. At its start the arms are stretched ahead and close together,
  // with 2.8 at the shoulder and 0.2 at the elbow; two beats later they are at 1 and 1.2 and
  // spread wide. The legs kick against each other at twice that pace.
  const stroke = (PI * b) / 2;
  both(p, 'sh', [1.9 + 0.9 * cos(stroke), 0, 0.5 - 0.45 * cos(stroke)]);
  both(p, 'el', [0.7 - 0.5 * cos(stroke), 0, 0]);
  p.hipL = [0.15 + 0.45 * sin(2 * stroke), 0, 0.12];
  p.hipR = [0.15 - 0.45 * sin(2 * stroke), 0, 0.12];
  both(p, 'kn', [0.45, 0, 0]);
  p.neck = [isUp ? -0.3 : -0.85, 0, 0];
  const isStill = cam === 'peeSwim';
  const face = isStill ? (u < 1.1 ? 'calm' : u < 2 ? 'surprised' : 'scared') : 'happy';
  const legs = ['bather', 'bather2'].map((look, at) => {
    // In 'peeSwim' the bathers leave at 1.5 and 1.8 seconds, half a second each, and kick four
    // times as fast as soon as they start. 'surface' comes later, so there the value is 1 from the
    // beginning and they are hidden; in 'swim' it is 0.
    const flees = isStill ? ease((u - 1.5 - at * 0.3) / 0.5) : isUp ? 1 : 0;
    const q = base(at ? -1.7 : 1.9, -3.7 - at * 0.6, at * 2);
    Object.assign(q, { ground: false, y: surface - 1.25 + 1.7 * flees });
    q.hipL = [0.5 * sin(t * (flees ? 16 : 4) + at), 0, 0.1];
    q.hipR = [-0.5 * sin(t * (flees ? 16 : 4) + at), 0, 0.1];
    both(q, 'kn', [0.5, 0, 0]);
    both(q, 'sh', [0.4, 0, 0.9]);
    return folk(look, q, { isHidden: flees >= 1 });
  });
  return [
    hero(
      mood(p, face),
      {
        look: 'swimmer',
        isSilent: isStill,
        ...(isUp && { holds: { R: (m) => M4.point(m.chest, [-0.1, 0.76, 0.15]) }, carries: jar(1.2) }),
      },
      [1.6, surface + 0.3, 6],
      { thick: 0.012 },
    ),
    ...legs,
  ];
}

function onTheEdge(b: number, face: string): Player[] {
  // The edge lies this much above the water. It is used as lift, so the three stand on it and not
  // on the ground of `base`.
  const floorY = surface + 0.22;
  return (
    [
      ['bather', -1.5, -10, 0.15],
      ['guard', 0.15, -10.1, 0],
      ['bather2', 1.7, -9.9, -0.15],
    ] as const
  ).map(([look, x, z, yaw], at) => {
    const p = base(x, z, yaw);
    p.lift = floorY;
    if (look === 'guard') arm(p, 'R', [1.45, 0.1, 0], 0.1);
    else both(p, 'el', [1.9, 0, 0]);
    p.neck = [0.12, 0, 0.05 * sin(PI * b + at)];
    return folk(look, mood(p, face), { grips: { R: look === 'guard' ? 'point' : 'fist' } });
  });
}

// ── On the bridge ──

const far: V = [0.1, 1.1, -44];
/**
 * Fixed places on the post, the left hand 0.16 above the right. They don't move with the body, so
 * the wind can shake him without loosening his grip.
 */
const hug: Record<'L' | 'R', V> = {
  L: [post[0] + 0.03, 1.36, post[1] - 0.06],
  R: [post[0] - 0.03, 1.2, post[1] - 0.05],
};

/** Like a flag: both hands on the post, everything else in the wind. */
function flagPose(t: number, b: number, wild = 1): Pose {
  const p = base(post[0] - 0.12, post[1] - 0.89, 0.08);
  const wave = sin(t * 5) * wild;
  // A tilt of 1.32 is nearly a quarter turn, so he lies in the air. `wild` scales the waving of
  // body and legs but not the knees, which go with the beat.
  Object.assign(p, { ground: false, pivot: 0.9, y: 0.36 + 0.03 * wave, rx: 1.32, rz: 0.05 * wave });
  p.neck = [-1, 0.12, 0];
  p.spine = [-0.16, 0.06 * wave, 0];
  p.hipL = [-0.12 + 0.2 * wave, 0, 0.12];
  p.hipR = [-0.12 - 0.2 * wave, 0, 0.12];
  both(p, 'kn', [0.3 + 0.1 * sin(PI * b), 0, 0]);
  return p;
}

/**
 * The cameras are told apart one by one, and what remains at the bottom shares the pose at the
 * post: 'pluck', 'flag', 'split', 'hold' and 'fingers'. The grandmother's shots belong to this
 * scene as well.
 */
function worldBridge(t: number, b: number, { cam, start }: Shot): Player[] {
  const since = t - start;
  if (cam.startsWith('granny')) return [grannyCalls(t, b, cam, since)];
  if (cam === 'friend') {
    const p = writhe(base(-0.75, 1.5, 0.5), t);
    return [folk('friend', mood(p, 'laughing'), { grips: 'open' }), clinging(t, b)];
  }
  if (cam === 'step' || cam === 'back' || cam === 'town') {
    // A swing of eight beats, up to 0.5 forward and 0.5 back. The lean follows it between 0.27 and
    // 0.63. 'town' holds it at 0.2, so that the turning of his head is what moves.
    const steps = cam === 'town' ? 0.2 : sin((PI * b) / 4);
    const p = pulled(walk(base(0.1, 0.1 + 0.5 * steps, 0), b * (steps > 0 ? 1 : -1), 0.9), 0.45 + 0.18 * steps);
    if (cam === 'town') p.neck = [-0.2, 1.1 * rise(since, 0.5, 0.9) - 0.9 * rise(since, 2.1, 2.4), 0];
    const friend = cam === 'back' ? cool(base(-1.4, -1.9, 0.9), b) : cool(base(-1.25, 0.7, 0.6), b);
    return [
      hero(mood(p, steps > 0 ? 'determined' : 'surprised'), { grips: 'claw' }, far, { thick: 0.02, pluck: 0.02 }),
      folk('friend', mood(friend, since > 1.5 ? 'laughing' : 'happy'), { isHidden: cam === 'town' }),
    ];
  }
  if (cam === 'away') {
    const f = clamp((since - 0.12) / 1.35);
    const p = flyAway(base(post[0] - 0.3, post[1] - 0.9, 0), f);
    // On top of what `flyAway` does. With the square he hardly leaves at first: half of the time
    // takes him 2.25 away, the whole of it 9.
    p.z -= 9 * f * f;
    both(p, 'sh', [1.9, 0, 0.8]);
    both(p, 'hip', [0.7, 0, 0.35]);
    const q = base(post[0] + 0.95, post[1] - 0.2, 2.9);
    arm(q, 'R', [2.4, 0, 0.3], 0.4);
    return [
      hero(mood(p, 'surprised'), { grips: 'spread' }, far, { thick: 0.02 }),
      folk('friend', mood(q, 'surprised'), { isSilent: false }),
    ];
  }
  // The telephone is held by a friend: both of his hands are needed elsewhere.
  const shudder = cam === 'pluck' ? exp(-max(0, since - 0.25) * 2.2) * (since > 0.25 ? 1 : 0) : 0;
  const p = flagPose(t, b, cam === 'hold' || cam === 'fingers' ? 0.35 : 1);
  // The shudder is the answer to the plucked band in 'grannyBand', just before: nothing for a
  // quarter of a second, then full, then fading. The same value shakes the band, from 0.015 up to
  // 0.235.
  p.rz += 0.1 * shudder * sin(t * 60);
  // Beside the post, not behind it: one wants to see his face.
  if (cam === 'hold' || cam === 'fingers') p.x! -= 0.1;
  // Only the fingers open; the hand keeps its place at the post, since `holds` doesn't change.
  const opens = cam === 'fingers' ? (since > 1.05 ? 'open' : 'hold') : 'hold';
  // Seconds since bar 74, two bars into 'hold'. He thinks from 0.9, is surprised from 3 and happy
  // from 4.6, the face that 'fingers' goes on with. Elsewhere -1 fails all these comparisons.
  const asked = cam === 'hold' ? t - bar(74) : -1;
  const face =
    cam === 'fingers'
      ? 'happy'
      : asked > 4.6
        ? 'happy'
        : asked > 3
          ? 'surprised'
          : asked > 0.9
            ? 'thinking'
            : shudder > 0.2
              ? 'mad'
              : 'determined';
  const held = hero(
    mood(p, face),
    { holds: hug, grips: { L: 'hold', R: opens }, ...(asked > 0.9 && asked < 2.6 && { gaze: [0.35, 0.3] }) },
    far,
    { thick: 0.02, pluck: 0.015 + 0.22 * shudder },
  );
  // The hero's bones are worked out here, ahead of the drawing, because the telephone has to be at
  // his ear. He must therefore be complete before the friend is placed.
  const { head } = bonesOf(held, LOOKS);
  const ear = M4.point(head, [-0.17, 0.02, 0.03]);
  // The friend's feet, his left hand and the telephone are all measured from the ear, so they go
  // along with the swaying head.
  const friend = base(ear[0] - 0.55, ear[2] - 0.36, 0.75);
  friend.spine = [0.16, 0, 0];
  friend.neck = [0.05, 0.1, 0.1];
  return [
    held,
    folk('friend', mood(friend, asked > 0 ? 'thinking' : 'happy'), {
      holds: { L: V3.add(ear, [-0.05, 0, 0]) },
      grips: { L: 'hold' },
      carries: ({ draw }) =>
        draw('mobile', M4.chain(M4.translate(...ear), M4.rotY(-1.2), M4.rotZ(0.25), M4.scale(1.25))),
    }),
  ];
}

const clinging = (t: number, b: number): Player =>
  hero(mood(flagPose(t, b), 'determined'), { holds: hug, grips: 'hold' }, far, { thick: 0.02, pluck: 0.015 });

/** She has come to see whether he eats, and stands before his fridge. */
function grannyCalls(t: number, b: number, cam: string, since: number): Player {
  const plucks = cam === 'grannyBand';
  const p = base(plucks ? -1.5 : -1.35, plucks ? -1.3 : -1.15, plucks ? -0.35 : 0.1);
  p.neck = [0.05, plucks ? -0.25 : 0.12 * sin(t * 1.3), 0.14];
  p.spine = [0.03, 0.05 * sin((PI * b) / 2), 0.03];
  p.mouth = 0.3 + 0.6 * abs(sin(9 * t));
  // A spot on the band, 16 percent of the way from where it is caught to the antenna.
  const on = V3.lerp(caught, antenna, 0.16);
  // She draws the band from 0.9 seconds on and lets go at 1.6, when the value falls to 0 at once
  // and her face changes. Her hand stays near it until 2.2.
  const pull = plucks ? 0.16 * ease((since - 0.9) / 0.6) * (since < 1.6 ? 1 : 0) : 0;
  return grandmother(mood(p, plucks && since > 1.6 ? 'surprised' : 'happy'), {
    holds: {
      // The offset is turned with her head, so the hand with the receiver stays at her ear when
      // she looks about.
      R: (m) => V3.add(m.pts.head, M4.dir(m.head, [-0.17, -0.03, 0.06])),
      ...(plucks && since > 0.3 && since < 2.2 && { L: [on[0], on[1] - pull, on[2] + pull] }),
    },
    grips: { R: 'hold', L: plucks ? 'pinch' : 'relax' },
    carries: ({ draw }, { m }) =>
      draw('handset', M4.chain(carried(m, 'R'), M4.translate(0.02, 0, 0.02), M4.rotZ(PI / 2))),
  });
}

function worldSky(t: number, _b: number, { cam, start }: Shot): Player[] {
  // He hovers about one point, with the background left to do the flying. Yaw, height, tilt and
  // roll swing at unlike speeds, so they don't fall into one common rhythm.
  const p = base(0, 0, 0.1 * sin(t * 3));
  Object.assign(p, {
    ground: false,
    pivot: 0.9,
    y: 0.15 * sin(t * 4),
    rx: -0.45 + 0.12 * sin(t * 3.3),
    rz: 0.2 * sin(t * 2.6),
  });
  both(p, 'sh', [1.75 + 0.2 * sin(t * 9), -0.25, 0.4]);
  both(p, 'el', [0.25, 0, 0]);
  p.hipL = [1.25 + 0.15 * sin(t * 11), 0, 0.25];
  p.hipR = [1.05 - 0.15 * sin(t * 11), 0, 0.25];
  both(p, 'kn', [0.35, 0, 0]);
  p.neck = [0.32, 0, 0];
  // Between the two shots in the sky lies 'nani2', where he flies past the doctors; the second one
  // shows what has stayed hanging on his chest.
  const more =
    cam === 'face2'
      ? { carries: (({ draw }, { m }) => draw('stethoscope', m.chest)) as NonNullable<Player['carries']> }
      : {};
  return [hero(mood(p, start < t ? 'happy' : 'surprised'), { grips: 'spread', ...more }, [0, 2, -40], { thick: 0.02 })];
}

/**
 * The keys are the scene names used in SHOTS. They are plain strings here, so the compiler doesn't
 * notice a scene without a function.
 */
export const WORLDS: Readonly<Record<string, (t: number, b: number, shot: Shot) => Player[]>> = {
  flat: worldFlat,
  street: worldStreet,
  burst: worldBurst,
  pool: worldPool,
  bridge: worldBridge,
  sky: worldSky,
};
export { min, slit };
