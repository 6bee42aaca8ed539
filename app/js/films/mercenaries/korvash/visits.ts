// What he did on the farm: knocked, brought something, and did not stay.
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { cam, clamp, ease, headPos, type Shot, seg, shake } from '../kit/stage.ts';
import type { Actor, Hand, Point } from '../kit/types.ts';
import { boomFx, bridgePlaces, bridgeTarq, eaters, fieldActors, musician, type Plays, rocketFx } from './crowd.ts';
import { BACK_ENV, HUT_ENV, RED_ENV } from './light.ts';
import {
  body,
  carry,
  faceAt,
  flung,
  type Korvash,
  korvashState,
  SHOULDER,
  tarq,
  withHands,
  withLauncher,
} from './moves.ts';
import { BALCONY, DECK, FARM, SILO } from './places.ts';
import type { Made, PlacedThing, ShotRow } from './shot.ts';

/**
 * Gives each shot the set, the red light and his face for the moment t, then spreads `made` last
 * so that a shot can override any of them. A shot that passes `env: BACK_ENV` therefore replaces
 * RED_ENV and keeps the rest.
 */
const farm = (t: number, camera: Shot, made: Partial<Made> = {}): Made => ({
  set: 'farm',
  env: RED_ENV,
  face: faceAt(t),
  camera,
  ...made,
});
/**
 * Moves the eye and leaves the target to the caller, so a shake also swings the view a little. The
 * seed keeps the jitter of one shot apart from that of another.
 */
const shaken = (t: number, eye: Point, amount: number, seed: number): V => V3.add(eye, shake(t, amount, seed));
/** At his shoulder, its muzzle up or down. */
const aims = (pitch: number) => ({ at: SHOULDER.at, rot: [pitch, 0.04, 0] });
/** On his back, while he has to use his hands. */
const BACK = { at: [0.02, 0.1, -0.27], rot: [-1.75, 0, 0] } as const;
/**
 * Takes a point 0.75 along the launcher's own z axis into the world, so smoke and rockets start
 * where the tube really points. The weapon is asserted, so pass a state that came from
 * withLauncher; one with empty hands would throw here.
 */
const muzzle = ({ weapon }: Korvash): V => M4.point(weapon!.M, [0, 0, 0.75]);

// ── One: knock ──

const bang = 19.98;
/** He has seen that somebody is at home. */
function atDoor(t: number): Korvash {
  const pose = body({ p: [0.1, 0.97, 2.86], yaw: Math.PI, sp: [0.05, 0, 0], nk: [0.08, 0, 0] });
  const M = carry(pose, 'launcher', BACK);
  // One knock takes 0.27, so the beats fall at 17.1, 17.37 and 17.64. The cosine is 1 on a beat,
  // which puts the fist at its furthest forward, z 2.22; halfway, at t = 17.235, it is 0 and the
  // fist is drawn back 0.14 to z 2.36. Before and after the knocking the hand waits at 0.3 and
  // 0.4.
  const beat = (t - 17.1) / 0.27;
  const knocks = beat >= 0 && beat < 3 ? 0.5 + 0.5 * Math.cos(2 * Math.PI * beat) : 0;
  const back = t < 17.1 ? 0.3 : t > 17.9 ? 0.4 : 0.14 * (1 - knocks);
  const fist: Hand = { target: [0.26, 1.5, 2.22 + back], fingers: [0, 0.05, -1], palm: [0, -1, 0], pose: 'fist' };
  // The idle hand hangs from the chest, so the pose has to be solved once with withHands to learn
  // where the chest is. The fist has a fixed place in the world instead, because it must meet the
  // door however he stands.
  const rest = { target: M4.point(withHands(pose).m.chest, [0.37, -0.19, 0.08]), pose: 'relax' };
  return korvashState(
    pose,
    { R: fist, L: { ...rest, free: true, fingers: [0, -1, 0], palm: [0, 0, 1] } },
    { weapon: { kind: 'launcher', M } },
  );
}
const guest = (t: number): Korvash => {
  // A negative pitch raises the muzzle, as DOWN with its +1.35 points at the feet. The kick is a
  // triangle around 19.72, the moment the rocket leaves: from 0.06 up to -0.10 at the peak, and
  // back to rest 0.125 later.
  const pose = body({ p: [0.2, 0.97, 5.2], yaw: Math.PI, spread: 0.05, stagger: 0.12, sp: [0.04, 0, 0] });
  return withLauncher(pose, aims(0.06 - 0.16 * clamp(1 - Math.abs(t - 19.72) * 8)));
};
/** The runner is at home: he has a mug, and for a while a wall. */
function runnerAtHome(t: number): { actor: Actor; mug: PlacedThing } {
  // The moment `bang` splits everything about him: turn, lean, face and soot. The shots before and
  // after the blast can therefore call the same function with their own t and need no flag.
  const isBlown = t > bang;
  // The same turn goes into spine and neck, so the two add up and he looks round further than
  // either would take him.
  const turn = isBlown ? -0.15 : -0.5 * ease(seg(t, 18.1, 18.3));
  const pose = GlimmetPose.stand('zippet', 1.42, -0.5, 0.1, {
    dy: -0.42,
    fl: 0.42,
    fr: 0.4,
    hR: [-0.3, 0.12, 0.34],
    hL: [0.2, 0, 0.3],
    sp: [isBlown ? 0.02 : 0.12, turn, 0],
    nk: [0.05, turn, 0],
  });
  const soot = isBlown ? { tint: [0.34, 0.32, 0.32] } : {};
  // Two lines of speech, one inside the shot `who` and one inside `stands`. They are on the film's
  // clock, so if those shots move, these windows have to move with them.
  const talks = (t > 18.15 && t < 18.7) || (t > 22.3 && t < 22.95);
  return {
    actor: {
      cls: 'zippet',
      team: 'tarq',
      pose,
      shadow: false,
      face: isBlown
        ? { mouth: talks ? 'open' : 'o', open: talks ? 0.6 : 0.15, eyes: 'wide', brows: 'sad' }
        : { mouth: talks ? 'open' : 'smile', open: talks ? 0.6 : 0, brows: 'up' },
      ...soot,
    },
    mug: { thing: 'mug', M: M4.translate(0.72, 0.75, -0.42) },
  };
}
/**
 * The rows stand in rising order of `from`. Inside `make`, t is compared with film times such as
 * `bang`, while u drives moves that begin with the shot.
 */
const knocking: readonly ShotRow[] = [
  {
    from: 15.7,
    shot: 'walk',
    make: ({ t, u }) => {
      // Camera and man share z, so the eye stays 2.7 in front of him all the way. Change his speed
      // here and the framing still holds; the run phase of 1.5 * u is separate and would have to
      // be matched by hand.
      const z = 8.4 - 2.6 * u;
      const pose = body({ p: [0.5, 0.95, z], yaw: Math.PI - 0.05, run: 1.5 * u, sp: [0.08, 0, 0] });
      const state = withLauncher(pose, aims(-0.5));
      return farm(t, cam(shaken(t, [-1.5, 0.7, z - 2.7], 0.02, 11), [0.35, 1.2, z], 46), {
        env: BACK_ENV,
        korvash: state,
      });
    },
  },
  {
    from: 16.9,
    shot: 'door',
    make: ({ t, u }) => {
      const korvash = atDoor(t);
      return farm(t, cam(shaken(t, [1.75 - 0.1 * u, 1.72, 3.95], 0.008, 12), [0.1, 1.5, 2.3], 42), { korvash });
    },
  },
  {
    from: 18.15,
    shot: 'who',
    make: ({ t, u }) => {
      const { actor, mug } = runnerAtHome(t);
      return farm(t, cam([-0.5 + 0.1 * u, 1.3, 0.95], [1.25, 0.98, -0.5], 44), {
        env: HUT_ENV,
        actors: [actor],
        things: [mug],
      });
    },
  },
  {
    from: 18.88,
    shot: 'guest',
    make: ({ t, u }) => {
      const korvash = guest(t);
      // Eye and target both hang on the head, so the close-up holds if the pose is altered.
      // Rocket, kick and flash are timed together: off at 19.72, brightest at 19.74, and at the
      // door at `bang`, where the next shot starts.
      const h = headPos(korvash);
      return farm(
        t,
        cam(shaken(t, V3.add(h, [-0.75, -0.22, -1.25 + 0.2 * u]), 0.01, 13), V3.add(h, [-0.1, -0.06, 0]), 36),
        {
          env: BACK_ENV,
          korvash,
          blur: 0.25,
          fx: rocketFx(muzzle(korvash), [0.3, 1.7, 2], 19.72, bang, t),
          flash: 0.35 * clamp(1 - Math.abs(t - 19.74) * 12),
        },
      );
    },
  },
  {
    from: bang,
    shot: 'bang1',
    make: ({ t, u }) => {
      const { actor } = runnerAtHome(t);
      // The blast is started 0.03 before the cut, so the first frame already has fire in it. Flash
      // and streaks are gone by u = 0.3 and 0.35, while the shake runs on until u = 1. By now the
      // kick in guest has died away, so he simply stands there.
      return farm(t, cam(shaken(t, [5.6, 1.9, 8.2], 0.09 * clamp(1 - u), 14), [0.2, 1.5, 1.2], 44), {
        look: { hut: 'open' },
        korvash: guest(t),
        actors: [actor],
        fx: boomFx([0.2, 1.7, 1.7], bang - 0.03, t, 2.6, 20),
        flash: 0.8 * clamp(1 - u / 0.3),
        streaks: clamp(1 - u / 0.35),
      });
    },
  },
  {
    from: 21.2,
    shot: 'stands',
    make: ({ t, u }) => {
      const { actor, mug } = runnerAtHome(t);
      // The smoke is handed a clock that runs 1.2 ahead: at t = 21.2 it is drawn as 2.42 after the
      // bang and not 1.22, and so is further on than the cut alone would make it. `hut: 'open'`
      // has to be repeated in each shot after the blast, since nothing carries over from one row
      // to the next.
      return farm(t, cam([1.5, 1.3, 4.9 - 0.2 * u], [0.72, 1.12, 0.6], 40), {
        look: { hut: 'open' },
        actors: [actor],
        things: [mug],
        fx: boomFx([0.4, 1.7, 1.2], bang, t + 1.2, 1.6, 20),
      });
    },
  },
  {
    from: 22.95,
    shot: 'comein',
    make: ({ t, u }) => {
      // He could walk round it. That would not be polite.
      const { actor, mug } = runnerAtHome(t);
      // Step, door and bow overlap on purpose of timing: he moves in until u = 0.5, the door
      // swings from 0.15 to 0.6, and he bends from 0.5 to 0.7. The wiping of feet starts at 0.55,
      // once the step is done, as a sway fed into `stagger`.
      const k = ease(clamp(u / 0.5));
      const open = 1.25 * ease(clamp((u - 0.15) / 0.45));
      const wipes = u > 0.55 ? 0.1 * Math.sin(22 * u) : 0;
      const pose = body({
        p: [0, 0.97, 3.1 - 0.5 * k],
        yaw: Math.PI,
        sp: [0.12 * ease(seg(u, 0.5, 0.7)), 0, 0],
        nk: [0.3 * ease(seg(u, 0.5, 0.7)), 0, 0],
        stagger: wipes,
      });
      const korvash = withHands(pose, {
        R: [[-0.3, 0.12, 0.5], [0, 0, 1], [0.4, -1, 0], 'open'],
      });
      return farm(t, cam([0.75, 1.62, -1.55], [0.08, 1.25, 2.4], 46), {
        env: BACK_ENV,
        look: { hut: 'open', door: open },
        korvash,
        actors: [actor],
        things: [mug],
      });
    },
  },
];

// ── Two: bring something ──

const [ax, , az] = FARM.alley;
const [bx, , bz] = FARM.balcony;
/**
 * The x difference goes first because yaw 0 looks along +z and a quarter turn looks along +x. The
 * same rule gives sine for x and cosine for z wherever a point is set in front of somebody.
 */
const toAlley = Math.atan2(ax - bx, az - bz);
/** The blast in the alley; the drummer does not see it coming, because of his drum. */
export const drumless = 36.13;
const W: V = [ax - 2.6, 1.5, az - 0.5];
/**
 * Works out to ax - 1.7 and az - 0.3. The marchers, the rocket, the flung drummer and the smoke of
 * the later shots are all measured from this point, so moving W moves the whole accident.
 */
const blast: V = [W[0] + 0.9, 1.3, W[2] + 0.2];

function onBalcony(t: number, pitch: number): Korvash {
  // BALCONY goes into the height of `p` and into `ground`, and the two have to agree. The nod
  // after 40 and the tilt after 40.3 are there for the shot `address`; in `balcony`, at 33 and 34,
  // both are still zero.
  const pose = body({
    p: [bx - 0.25, BALCONY + 0.97, bz],
    yaw: toAlley,
    ground: BALCONY,
    sp: [0.04, 0, 0],
    nk: [t > 40 ? 0.1 : 0, 0, t > 40.3 ? 0.1 : 0],
    stagger: 0.1,
  });
  return withLauncher(pose, aims(pitch));
}
/**
 * Distances along the march, which goes towards +x: the trumpet is 3.5 ahead of the drum, and the
 * drum comes last.
 */
const places: Readonly<Record<Plays, number>> = { drum: 0, tuba: 1.75, trumpet: 3.5 };
function marches(plays: Plays, t: number, duck = 0): ReturnType<typeof musician> {
  // Counted backwards from the accident, so that the drummer stands exactly at the blast at
  // `drumless`. At t = 34.5 he still has 0.9 * 1.63, about 1.47, to go. The min stops the march
  // there, and later times give the same place.
  const x = blast[0] + places[plays] + 0.9 * (Math.min(t, drumless) - drumless);
  const z = blast[2] + (plays === 'tuba' ? 0.35 : plays === 'trumpet' ? -0.2 : 0);
  const walk = GlimmetPose.run('man', x, z, Math.PI / 2, 0.92 * t, { lean: 0.02 });
  const low = GlimmetPose.crouch('man', x, z, Math.PI / 2, { depth: 0.7, nk: [0.4, 0, 0] });
  // `duck` blends from the walk at 0 to the crouch at 1, and past one half the last argument flips
  // as well. The beat of 1.84 is twice the 0.92 of the gait, so music and steps stay in time;
  // change them together.
  return musician(plays, GlimmetPose.blend(walk, low, duck), 1.84 * t, duck > 0.5);
}
/**
 * A musician comes as a body and a list of things, while a shot wants one list of each. flatMap
 * joins the lists, however many things one of them carries.
 */
const played = (band: readonly ReturnType<typeof musician>[]) => ({
  actors: band.map(({ actor }) => actor),
  things: band.flatMap(({ things }) => things),
});
/** The two who are left, and the gap between them and the tune. */
function leftOver(t: number): Made['actors'] & object {
  // The same t given to alone gives the same poses again, so a shot can take the bodies here and
  // the instruments from a second call without the two drifting apart.
  return alone(t).map(({ actor }) => actor);
}
function alone(t: number) {
  const starts = t > 39.75;
  return (['tuba', 'trumpet'] as const).map((plays, at) => {
    const x = blast[0] + (at ? 2.7 : 2.3);
    const look = at ? -1 : 1;
    // Up between 38.9 and 39.2, down between 39.6 and 39.8. While it lasts the heads lift and turn
    // by 0.9 in opposite directions, which is towards each other, as one stands at +0.72 and the
    // other at -0.72. From 39.75 `starts` keeps the heads level; without it they would sink back
    // to 0.3 as the doubt fades.
    const doubt = ease(seg(t, 38.9, 39.2)) * (1 - ease(seg(t, 39.6, 39.8)));
    const pose = GlimmetPose.stand('man', x, blast[2] + (at ? -0.72 : 0.72), Math.PI / 2 + (at ? -0.12 : 0.12), {
      nk: [0.3 * (1 - doubt) * (starts ? 0 : 1), look * 0.9 * doubt, 0],
    });
    return musician(plays, pose, 0, !starts);
  });
}

const presents: readonly ShotRow[] = [
  {
    from: 33.15,
    shot: 'balcony',
    make: ({ t, u }) => {
      const korvash = onBalcony(t, 0.1);
      const from = muzzle(korvash);
      // The tag hangs 0.16 below the muzzle and is built from the same `from` as the rocket. It is
      // dropped from the list at 34.28, the moment the rocket leaves.
      const M = M4.chain(M4.translate(...V3.add(from, [0, -0.16, 0])), M4.rotY(toAlley + Math.PI / 2 + 0.3));
      return farm(
        t,
        cam(
          shaken(t, [bx - 3.4, BALCONY + 1.3, bz + 1.7 - 0.1 * u], 0.012, 15),
          [bx - 0.6, BALCONY + 1.45, bz - 0.1],
          44,
        ),
        {
          env: BACK_ENV,
          korvash,
          things: t < 34.28 ? [{ thing: 'tag', M }] : [],
          fx: rocketFx(from, blast, 34.28, 35.3, t),
          flash: 0.3 * clamp(1 - Math.abs(t - 34.3) * 12),
        },
      );
    },
  },
  {
    from: 34.5,
    shot: 'band',
    make: ({ t, u }) => {
      const band = (['drum', 'tuba', 'trumpet'] as const).map((plays) => marches(plays, t));
      return farm(t, cam([ax + 3.5 + 0.6 * u, 1.15, az - 2.35], [ax - 0.9 + 0.6 * u, 1.3, az + 0.25], 40), {
        env: BACK_ENV,
        ...played(band),
      });
    },
  },
  {
    from: 35.4,
    shot: 'overhead',
    make: ({ t, u }) => {
      // The duck runs down the line from the front: trumpet from u = 0.18 to 0.34, tuba from 0.34
      // to 0.5. The drum gets no duck at all and so walks on upright.
      const band = [
        marches('drum', t),
        marches('tuba', t, ease(seg(u, 0.34, 0.5))),
        marches('trumpet', t, ease(seg(u, 0.18, 0.34))),
      ];
      // This flight has its own start and times, not those of `balcony`. It would arrive 0.05
      // after the cut, so at `drumless` the rocket has used 0.68 of its 0.73 and is still on its
      // way when the next shot takes over.
      return farm(t, cam(shaken(t, [ax + 3, 1.35, az - 2.3], 0.02, 16), [ax - 0.7, 1.3, az - 0.1], 48), {
        env: BACK_ENV,
        ...played(band),
        fx: rocketFx([ax + 9, 2.1, az + 0.1], blast, 35.45, drumless + 0.05, t),
      });
    },
  },
  {
    from: drumless,
    shot: 'boom',
    make: ({ t, u }) => {
      // A throw written out as a parabola: highest near u = 0.62, about 1.3 above the start, and
      // level with it again near 1.24.
      const up = 4.2 * u - 3.4 * u * u;
      const M = M4.chain(
        M4.translate(blast[0] - 0.9 * u, 1.2 + up, blast[2] + 0.5 * u),
        M4.rotX(5 * u),
        M4.rotZ(2.5 * u),
      );
      // The flight is computed with the build of `zippet`, and the class is replaced by `man`
      // afterwards, so the spread has to come before `cls`. He appears after u = 0.06, when the
      // fire is already there to cover him. The seed 361 returns in the next two shots, so that
      // the smoke belongs to the same blast.
      const drummer = flung('zippet', [blast[0] - 0.3, 0, blast[2] + 0.5], drumless, t, 36, { v: [-1.2, 5.4, 0.8] });
      return farm(t, cam(shaken(t, [W[0] + 2.6, 1.3, W[2] - 1.8], 0.08, 10), [W[0] - 0.5, 1.4, W[2] + 0.8], 55), {
        env: BACK_ENV,
        actors: u > 0.06 ? [{ ...drummer, cls: 'man', hat: 'helmet' }] : [],
        things: [{ thing: 'drum', M }],
        fx: [{ kind: 'boom', p: blast, u: u + 0.05, s: 2.4, seed: 361 }],
        flash: 0.6 * clamp(1 - u / 0.42),
        streaks: clamp(1 - u / 0.4),
        motionBlur: 0.5,
      });
    },
  },
  {
    from: 37.3,
    shot: 'drum',
    make: ({ t, u }) => {
      // It has always wanted to march at the head.
      const rolls = ease(clamp(u / 1.05));
      // Squared, so that the drum tips slowly and then drops. It starts at u = 0.95, a little
      // before the rolling ends at 1.05.
      const falls = clamp((u - 0.95) / 0.25) ** 2;
      const x = ax - 1.6 + 3.5 * rolls;
      // Read the turns from the last to the first: spin about the axle, set the axle across the
      // path, then tip over. The spin is distance over radius, 3.5 / 0.34 or about 10.3 radians,
      // so the drum does not slide. Another distance has to go into x and into the spin alike.
      const M = M4.chain(
        M4.translate(x, 0.345 - 0.18 * falls, az - 0.5),
        M4.rotX((-Math.PI / 2) * falls),
        M4.rotY(Math.PI / 2),
        M4.rotX((3.5 * rolls) / 0.34),
      );
      return farm(t, cam([ax + 4.6, 0.62, az - 1.2], [ax + 0.6, 0.5, az - 0.45], 42), {
        env: BACK_ENV,
        things: [{ thing: 'drum', M }],
        fx: boomFx(blast, drumless, t, 2, 361),
      });
    },
  },
  {
    from: 38.7,
    shot: 'two',
    make: ({ t }) => {
      const fall = clamp((t - 38.7) / 1.5);
      // The height of 0.165 and the two turns are what the drum has at the end of the last shot,
      // where 0.345 - 0.18 leaves it flat on its side.
      const drum = M4.chain(M4.translate(blast[0] + 1.9, 0.165, blast[2]), M4.rotX(-Math.PI / 2), M4.rotY(Math.PI / 2));
      // The feather comes down 1.75 in 1.5 and lands at 40.2, just before the cut. Its tilt runs
      // one radian ahead of its swing, so it rocks as it drifts instead of moving like a pendulum.
      const plume = M4.chain(
        M4.translate(blast[0] + 2.7 + 0.16 * Math.sin(7 * fall), 2.1 - 1.75 * fall, blast[2] + 0.1),
        M4.rotZ(0.9 * Math.sin(7 * fall + 1)),
      );
      return farm(t, cam([blast[0] + 5.4, 1.4, blast[2] - 0.25], [blast[0] + 2.5, 1.22, blast[2]], 44), {
        env: BACK_ENV,
        actors: leftOver(t),
        things: [...alone(t).flatMap(({ things }) => things), { thing: 'plume', M: plume }, { thing: 'drum', M: drum }],
        fx: boomFx(blast, drumless, t, 1.6, 361),
      });
    },
  },
  {
    from: 40.25,
    shot: 'address',
    make: ({ t }) => {
      const korvash = onBalcony(t, 0.45);
      const h = headPos(korvash);
      return farm(t, cam(shaken(t, V3.add(h, [-1.05, -0.12, -0.15]), 0.01, 17), V3.add(h, [0, -0.06, 0]), 38), {
        env: BACK_ENV,
        korvash,
        blur: 0.3,
      });
    },
  },
  {
    from: 41.666,
    shot: 'reload',
    make: ({ t, u }) => {
      const yaw = Math.PI / 2 + 0.6;
      const pose = body({
        p: [bx + 2.5 + 1.8 * u, 0.95, bz - 8 - 0.5 * u],
        yaw,
        run: 1.4 * u,
        sp: [0.3, 0, 0],
        nk: [-0.1, 0, 0],
      });
      // He has it in his hands while he runs and puts it on his shoulder at u = 0.9, as a jump and
      // not a blend.
      const korvash = withLauncher(pose, u < 0.9 ? { at: [-0.12, 0.25, 0.42], rot: [0.5, 0.4, 0.2] } : SHOULDER);
      const h = headPos(korvash);
      // Sine and cosine of one angle make a step of length 1, so the eye stays at that distance to
      // his side, 1.2 radians off the way he faces. Being built from `yaw`, it turns with him.
      const eye = V3.add(h, [Math.sin(yaw + 1.2), -0.35, Math.cos(yaw + 1.2)]);
      return farm(t, cam(shaken(t, eye, 0.06, 13), V3.add(h, [0, -0.45, 0]), 46), { korvash, motionBlur: 0.65 });
    },
  },
];

// ── Two, once more: the field ──

const shooter = (t: number): Korvash => {
  const pose = body({ p: [15, 0.7, 23.6], yaw: -Math.PI / 2, crouch: 0.5, sp: [0.06, 0, 0], nk: [-0.02, 0, 0] });
  return withLauncher(pose, aims(-0.05 - 0.2 * clamp(1 - Math.abs(t - 45.24) * 8)));
};
const hitSilo: V = [SILO[0] + 2.5, 3.6, SILO[2] - 0.3];
const harvest = 46.35;
/**
 * One shower for the shots `popcorn` and `tasty`, begun 0.15 after the hit. `yours` moves and
 * narrows it but keeps `from`, so that it goes on falling across the cut.
 */
const snow = { from: harvest + 0.15, at: [1, 0, 24] as V, wide: 19 };
const field: readonly ShotRow[] = [
  {
    from: 43.3,
    shot: 'charge',
    make: ({ t, u }) =>
      farm(t, cam(shaken(t, [16.6 - 0.6 * u, 1.5, 23.6], 0.015, 18), [2, 1.5, 23.4], 34), { actors: fieldActors(t) }),
  },
  {
    from: 44.5,
    shot: 'aim',
    make: ({ t }) => {
      const korvash = shooter(t);
      const h = headPos(korvash);
      const from = muzzle(korvash);
      return farm(t, cam(shaken(t, V3.add(h, [-1.5, -0.15, 0.75]), 0.012, 19), V3.add(h, [0, -0.1, -0.05]), 40), {
        env: BACK_ENV,
        korvash,
        blur: 0.2,
        fx: rocketFx(from, hitSilo, 45.22, harvest, t),
        flash: 0.3 * clamp(1 - Math.abs(t - 45.25) * 12),
      });
    },
  },
  {
    from: 45.4,
    shot: 'follow',
    make: ({ t }) => {
      // The camera rides beside the rocket by repeating its course. Start, end and both times have
      // to equal those given to rocketFx below, or the rocket leaves the picture. At the first
      // frame, 45.4, k is 0.18 / 1.13, about 0.16.
      const k = clamp((t - 45.22) / (harvest - 45.22));
      const p = V3.lerp([14, 1.7, 24.3], hitSilo, k);
      return farm(t, cam(shaken(t, V3.add(p, [3.4, 0.75, 0.5]), 0.03, 20), V3.add(p, [-5, -0.3, 0]), 60), {
        actors: fieldActors(t),
        fx: rocketFx([14, 1.7, 24.3], hitSilo, 45.22, harvest, t),
        motionBlur: 0.15,
      });
    },
  },
  {
    from: harvest,
    shot: 'silo',
    make: ({ t, u }) =>
      farm(t, cam(shaken(t, [-3.2, 1.5, 28.6], 0.07 * clamp(1 - u), 21), [SILO[0] + 2.6, 3.9, SILO[2]], 54), {
        fx: boomFx(hitSilo, harvest - 0.02, t, 3.4, 46),
        flash: 0.7 * clamp(1 - u / 0.3),
        streaks: clamp(1 - u / 0.3),
        popcorn: { from: harvest - 1.6, at: SILO, wide: 1, hole: hitSilo },
      }),
  },
  {
    from: 47.25,
    shot: 'popcorn',
    make: ({ t, u }) => {
      const { actors, drops } = eaters(t);
      return farm(t, cam([10.6 - 0.4 * u, 1.5, 24.6], [2.5, 1.75, 23.2], 46), { actors, drops, popcorn: snow });
    },
  },
  {
    from: 48.05,
    shot: 'tasty',
    make: ({ t, u }) => {
      const { actors, drops } = eaters(t);
      // Relies on eaters putting the big one first. He keeps his place but gets a new pose with
      // both hands up, and goes back into the list ahead of the others so that he is not drawn
      // twice.
      const brute = actors[0]!;
      const [x, , z] = brute.pose!.p as V;
      const pose = GlimmetPose.stand('hulmar', x, z, Math.PI / 2 + 0.25, {
        hL: [0.2, 0.24, 0.46],
        hR: [-0.2, 0.24, 0.46],
        nk: [-0.05, 0, 0.06 * Math.sin(4 * t)],
      });
      // The pose has to be solved before anything can lie in his hands, because the pieces are
      // placed in the space of the chest.
      const chest = GlimmetCast.solve('hulmar', pose).chest;
      const handful = Array.from({ length: 12 }, (_, at): PlacedThing => {
        // A spiral: each piece turns 2.4 radians further and the radius grows with the square
        // root, which spreads twelve pieces evenly and not in a knot. The first lies in the
        // middle, the last about 0.073 out and a little lower, so it makes a heap.
        const [a, out] = [at * 2.4, 0.022 * Math.sqrt(at)];
        const p = M4.point(chest, [out * Math.sin(a) * 1.5, 0.33 - 0.5 * out, 0.52 + out * Math.cos(a)]);
        return { thing: 'popcorn', M: M4.chain(M4.translate(...p), M4.rotY(a), M4.scale(1.2)) };
      });
      const open = t < 49.3 ? 0.3 + 0.5 * Math.abs(Math.sin(11 * t)) : 0.1;
      return farm(t, cam([x + 2.1, 1.85, z - 0.75 + 0.05 * u], [x, 1.72, z], 42), {
        env: BACK_ENV,
        actors: [
          { ...brute, pose, face: { mouth: 'grin', open, brows: 'up' }, grips: { L: 'open', R: 'open' } },
          ...actors.slice(1),
        ],
        drops,
        things: handful,
        popcorn: snow,
      });
    },
  },
  {
    from: 49.4,
    shot: 'yours',
    make: ({ t }) => {
      const pose = body({ p: [15, 0.97, 23.6], yaw: -Math.PI / 2, sp: [0.14, 0, 0], nk: [0.22, 0, 0.05] });
      const korvash = withLauncher(pose, { at: [-0.16, 0.16, 0.3], rot: [0.4, 0.4, 0] });
      const h = headPos(korvash);
      const crumbs = [0, 1, 2, 3, 4, 5, 6].map((at): PlacedThing => {
        // The same spiral on his head, with the height falling by the square of the distance to
        // follow the round of it: about 0.171 for the first crumb and 0.155 for the last. They go
        // through the head matrix, so they nod with him.
        const [a, out] = [at * 2.4, 0.03 + 0.012 * at];
        const top = M4.point(korvash.m.head, [out * Math.sin(a), 0.172 - 1.6 * out * out, 0.01 + out * Math.cos(a)]);
        return { thing: 'popcorn', M: M4.chain(M4.translate(...top), M4.rotY(a)) };
      });
      return farm(t, cam(V3.add(h, [-1.15, -0.05, 0.35]), V3.add(h, [0, -0.04, 0]), 38), {
        env: BACK_ENV,
        korvash,
        blur: 0.2,
        things: crumbs,
        popcorn: { ...snow, at: [14, 0, 24], wide: 9 },
      });
    },
  },
];

// ── Three: do not stay ──

const [gx, , gz] = FARM.bridge;
const [px, , pz] = FARM.pipe;
/**
 * The moments of the three blasts. Pose, smoke, flash and shake are all counted from these, so a
 * try can be shifted here, as long as it stays with its shot.
 */
const tries = [56.72, 57.82, 59.82] as const;
const tires = [{ kind: 'tires' }, { kind: 'post', p: [gx - 6, 0, gz + 6] }] as const;
/** He points it at his feet. */
const DOWN = { at: [-0.18, 0.62, 0.05], rot: [1.35, 0.1, 0] };
const below = (t: number, y = 0, more: Partial<Parameters<typeof body>[0]> = {}): Korvash => {
  const looks = t < tries[0] - 0.25 ? -0.35 : 0.3;
  // `more` is spread last and can replace `p` whole; `y` is then lost, which is why `jump2` passes
  // 0 and writes its own height. The launcher changes from shoulder to feet at 56.4, exactly on a
  // cut, so the switch itself is not seen.
  const pose = body({ p: [gx + 5, 0.97 + y, gz - 1.6], yaw: -Math.PI / 2, nk: [looks, 0, 0], spread: 0.06, ...more });
  return withLauncher(pose, t < 56.4 ? SHOULDER : DOWN);
};
/** They follow with their eyes whatever comes by. */
const watching = (t: number, look: number, up = 0): Actor[] =>
  bridgeTarq(t).map((actor) => ({
    ...actor,
    pose: { ...actor.pose!, nk: [-up, look, 0] },
    face: { mouth: up > 0.2 ? 'o' : 'shut', open: 0.3, brows: 'up', eyes: up > 0.2 ? 'wide' : 'half' },
  }));

// Presents with a cord each.
const presentAt = ([cls, x, z, yaw]: (typeof bridgePlaces)[number]): V => {
  // A present floats in front of its holder, further out and higher for the big one. The points do
  // not depend on t, so presentsHeld is worked out once and shares its order with bridgePlaces.
  const far = cls === 'hulmar' ? 0.5 : 0.4;
  return [x + far * Math.sin(yaw), DECK + (cls === 'hulmar' ? 1.34 : 1.26), z + far * Math.cos(yaw)];
};
const presentsHeld = bridgePlaces.map(presentAt);
const holding = (t: number): Actor[] =>
  bridgePlaces.map(([cls, x, z, yaw], at) => {
    // Each line of speech lies inside one shot, `polite` and then `string`. The heads go down at
    // 66.35, on the cut between the two.
    const speaks = (cls === 'hulmar' && t > 65 && t < 66.2) || (cls === 'salvik' && t > 66.45 && t < 67.3);
    const looksDown = t > 66.35 ? 0.45 : 0.1;
    const pose = GlimmetPose.stand(cls, x, z, yaw, {
      y: DECK,
      hL: [0.1, 0.1, 0.38],
      hR: [-0.1, 0.1, 0.38],
      nk: [looksDown, 0.12 * Math.sin(2 * t + at), 0],
    });
    return tarq(cls, pose, {
      shadow: false,
      face: {
        mouth: speaks ? 'open' : t > 66.9 ? 'o' : 'smile',
        open: speaks ? 0.2 + 0.6 * Math.abs(Math.sin(12 * t)) : 0.2,
        brows: 'up',
      },
      ...(cls === 'torchel' && { tint: [0.62, 0.8, 1.05] }),
    });
  });
const grenadesHeld = (tether: Point) =>
  presentsHeld.map((p, slot) => ({ slot: slot + 1, M: M4.translate(...p), tether }));

const onBridge = (t: number, gives: number): Korvash => {
  // He sinks on landing and is up again at 61.55. The shot opens at 61.4, where 0.16 * 0.75 leaves
  // him 0.12 low.
  const bounce = 0.16 * Math.max(0, 1 - (t - 61.35) * 5);
  const pose = body({
    p: [gx + 0.35, DECK + 0.97 - bounce, gz - 3.45],
    yaw: 0.25,
    ground: DECK,
    sp: [0.08, 0, 0],
    nk: [0, 0, 0.05],
  });
  const state = withHands(
    pose,
    gives
      ? {
          R: [[-0.12, 0.3, 0.62], [0.1, 0.1, 1], [0, 1, 0], 'open'],
          L: [[0.2, 0.3, 0.62], [-0.1, 0.1, 1], [0, 1, 0], 'open'],
        }
      : {
          R: [[-0.42, 0.78, 0.22], [0, 1, 0], [0, 0, 1], 'open'],
        },
    undefined,
    1,
  );
  if (!gives) return state;
  // Cord and presents are placed from the solved bones, so this has to come after withHands. The
  // cords end at the front of his belt here; when he walks off, in `off`, they end at the back.
  const belt = M4.point(state.m.pelvis, [0, 0.12, 0.2]);
  const palms: Point[] = [
    [-0.12, 0.36, 0.56],
    [0.2, 0.36, 0.56],
    [0.13, 0.36, 0.5],
  ];
  return {
    ...state,
    grenades: palms.map((p, slot) => ({
      slot: slot + 1,
      M: M4.translate(...M4.point(state.m.chest, p)),
      tether: belt,
    })),
  };
};

const leaving: readonly ShotRow[] = [
  {
    from: 55.3,
    shot: 'bridge',
    make: ({ t, u }) =>
      farm(t, cam(shaken(t, [gx + 9.2, 1.5, gz - 4.6 + 0.2 * u], 0.012, 26), [gx + 1.4, 2.75, gz - 1], 46), {
        korvash: below(t),
        actors: watching(t, 0, -0.15),
        props: tires,
      }),
  },
  {
    from: 56.4,
    shot: 'jump1',
    make: ({ t }) => {
      // k runs from 0 to 1 in 0.42 and drives a hop of the same height, with its top at t = 56.93.
      // `air` is set strictly between the ends, so he stands before and after. The shake is
      // multiplied by k as well, since its other factor is already 1 before the blast.
      const k = clamp((t - tries[0]) / 0.42);
      const korvash = below(t, 0.42 * Math.sin(Math.PI * k), k > 0 && k < 1 ? { air: true } : {});
      return farm(
        t,
        cam(
          shaken(t, [gx + 8.4, 1.2, gz + 0.6], 0.05 * clamp(1 - (t - tries[0])) * k, 27),
          [gx + 4.8, 1.25, gz - 1.6],
          44,
        ),
        {
          korvash,
          soot: k > 0.3 ? 0.75 : 0,
          props: tires,
          fx: t > tries[0] ? [{ kind: 'boom', p: [gx + 5, 0.1, gz - 1.8], u: t - tries[0], s: 1, seed: 56 }] : [],
          flash: t > tries[0] ? 0.4 * clamp(1 - (t - tries[0]) / 0.2) : 0,
        },
      );
    },
  },
  {
    from: 57.6,
    shot: 'jump2',
    make: ({ t }) => {
      // Held at zero until the blast, so he waits on the ground. Then he rises 15 for each 1 of s;
      // at the cut to `over`, s = 0.48, he is 7.2 up, and the camera has tilted after him as far
      // as it goes.
      const s = Math.max(0, t - tries[1]);
      const korvash = below(t, 0, s > 0 ? { p: [gx + 5 - 4 * s, 0.97 + 15 * s, gz - 1.6], air: true } : {});
      return farm(
        t,
        cam(shaken(t, [gx + 9.6, 0.8, gz - 3], 0.04, 28), [gx + 4, 1.5 + 3.5 * ease(s / 0.5), gz - 1.7], 52),
        {
          korvash,
          soot: 0.75,
          props: tires,
          fx: s > 0 ? boomFx([gx + 5, 0.2, gz - 1.6], tries[1], t, 2.6, 57) : [],
          flash: s > 0 ? 0.6 * clamp(1 - s / 0.2) : 0,
        },
      );
    },
  },
  {
    from: 58.3,
    shot: 'over',
    make: ({ t, u }) => {
      // k reaches 1 at u = 0.9, the distance to the next row. On the way he drops from 6 to 3.8,
      // after a small rise to about 6.3. The look of the others sinks with k, and their eyes stop
      // being wide at k = 0.6.
      const k = u / 0.9;
      const p: V = [gx + 1.4 - 15 * k, 6 + 2.4 * k - 4.6 * k * k, gz - 3.6 + 4 * k];
      const pose = body({ p, yaw: -Math.PI / 2, up: [-0.7 + 0.9 * k, 0.7 - 1.2 * k, 0.2], air: true });
      return farm(t, cam([gx + 4.5, DECK + 1.25, gz - 0.6], [gx - 1, DECK + 1.95, gz - 0.5], 50), {
        korvash: withHands(pose, {
          L: [[0.6, 0.5, 0.1], [0.8, 0.5, 0], [0, 0, 1], 'open'],
          R: [[-0.6, 0.5, 0.1], [-0.8, 0.5, 0], [0, 0, 1], 'open'],
        }),
        soot: 0.75,
        actors: watching(t, 1.1 * ease(k * 1.4) - 0.2, 0.5 * (1 - k)),
      });
    },
  },
  {
    from: 59.2,
    shot: 'fallen',
    make: ({ t }) => {
      // Something on this farm was a rain barrel.
      const at: V = [gx - 15, 0, gz - 4];
      const kick = Math.sin(17 * t);
      // `up` points down, which puts him head first into the barrel. The feet are written after
      // the spread so that they replace those of the body; they take the same `kick` with opposite
      // signs and so kick in turn.
      const pose = {
        ...body({ p: [at[0], 1.05, at[2]], yaw: 0.6, up: [0.05, -1, 0.04], air: true }),
        fL: [0.2, -0.74 + 0.06 * kick, 0.2 + 0.12 * kick],
        fR: [-0.18, -0.8 - 0.05 * kick, -0.1 - 0.12 * kick],
      };
      return farm(t, cam([at[0] + 1.6, 1.15, at[2] + 3.1], [at[0], 1.02, at[2]], 42), {
        korvash: korvashState(pose),
        things: [{ thing: 'barrel', M: M4.translate(...at) }],
      });
    },
  },
  {
    from: 59.856,
    shot: 'pipe',
    make: ({ t, u }) => {
      const T: V = [px, 1.5, pz + 1];
      // He comes out after u = 0.12 and rises 1.7 by j = 0.81. The sine stops at 0.62 of a half
      // turn, so the shot ends just past the top and not with a landing. Until u = 0.08 there is
      // no man at all, just the blast.
      const j = clamp((u - 0.12) / 1.4);
      const pose = body({
        p: [T[0] + 0.3, T[1] + 0.95 + 1.7 * Math.sin(0.62 * Math.PI * j), T[2] + j],
        yaw: -Math.PI / 2 + 0.4,
        sp: [0.1, 0, 0],
        nk: [-0.1, 0, 0],
        air: true,
      });
      return farm(t, cam(shaken(t, [px - 4.6, 1.5, pz + 0.6], 0.03, 18), [px, 2.6 + 0.4 * j, pz + 1.1], 46), {
        env: BACK_ENV,
        korvash: u > 0.08 ? withLauncher(pose, { at: [-0.18, 0.62, 0.05], rot: [-1, 0.1, 0] }) : null,
        soot: 0.4,
        actors: watching(t, 0.9, 0.1),
        fx: boomFx([T[0], T[1] + 0.2, T[2]], tries[2], t, 2.4, 59).map((entry) => ({ ...entry, thin: 0.5 })),
        flash: 0.8 * clamp(1 - u / 0.2),
      });
    },
  },
  {
    from: 61.4,
    shot: 'lands',
    make: ({ t, u }) =>
      farm(t, cam(shaken(t, [gx + 4.7, DECK + 1.5, gz - 2 + 0.1 * u], 0.012, 29), [gx, DECK + 1.15, gz - 1.55], 46), {
        korvash: onBridge(t, 0),
        soot: 0.3,
        actors: watching(t, 0.75, 0),
      }),
  },
  {
    from: 62.6,
    shot: 'gives',
    make: ({ t, u }) => {
      const korvash = onBridge(t, 1);
      const h = headPos(korvash);
      return farm(t, cam(V3.add(h, [1.25, -0.12, 1.05 - 0.06 * u]), V3.add(h, [0.05, -0.26, 0.22]), 42), {
        korvash,
        soot: 0.3,
        blur: 0.15,
      });
    },
  },
  {
    from: 63.6,
    shot: 'off',
    make: ({ t, u }) => {
      const k = clamp((u - 0.45) / 0.75);
      // A straight line from bridge to ground with a hop of 1.1 on top. `ground` changes halfway,
      // while he is in the air and no foot is standing on either.
      const p = V3.add(V3.lerp([gx + 1, DECK + 0.97, gz - 3.3], [gx + 5.4, 0.9, gz - 3.6], k), [
        0,
        1.1 * Math.sin(Math.PI * k),
        0,
      ]);
      const isUp = k > 0 && k < 1;
      const pose = body({
        p,
        yaw: Math.PI / 2 - 0.9 * (1 - k),
        ground: k < 0.5 ? DECK : 0,
        sp: [0.1, 0, 0],
        ...(isUp && { air: true }),
      });
      const state = withHands(pose, {
        R: [[-0.42, 0.8, 0.2], [0, 1, 0], [0, 0, 1], 'open'],
      });
      const belt = M4.point(state.m.pelvis, [0, 0.12, -0.2]);
      return farm(t, cam(shaken(t, [gx + 6.9, 1.5, gz - 0.2], 0.015, 30), [gx + 1.3, 2.95, gz - 1.9], 50), {
        korvash: { ...state, grenades: grenadesHeld(belt) },
        actors: holding(t),
      });
    },
  },
  {
    from: 64.85,
    shot: 'polite',
    make: ({ t, u }) => {
      const end: V = [gx + 9, 0.8, gz - 4.4];
      return farm(t, cam([gx + 3.9 - 0.1 * u, DECK + 1.55, gz - 1.1], [gx + 0.2, DECK + 1.42, gz - 0.75], 46), {
        korvash: { ...withHands(body({ p: [end[0], 0.97, end[2]], yaw: Math.PI / 2 })), grenades: grenadesHeld(end) },
        actors: holding(t),
      });
    },
  },
  {
    from: 66.35,
    shot: 'string',
    make: ({ t }) => {
      // The cord grows tight, and takes something small with it.
      const end: V = [gx + 14, 0.9, gz - 4];
      const flies = clamp((t - 66.95) / 0.4);
      const p = presentsHeld[1]!;
      const gone = V3.lerp(p, end, 0.6 * flies);
      const state = withHands(body({ p: [end[0], 0.97, end[2]], yaw: Math.PI / 2 }));
      // Once the pull begins, the cords are taken off all the presents and a loose one is drawn
      // apart, its near end moving 0.6 of the way to him. It takes 0.4 and ends at 67.35, on the
      // cut. The camera is set on the second present.
      const grenades = grenadesHeld(end).map(({ tether, ...rest }) => (flies > 0 ? rest : { ...rest, tether }));
      return farm(t, cam([p[0] + 0.95, p[1] + 0.34, p[2] - 0.32], [p[0] - 0.02, p[1] + 0.18, p[2]], 46), {
        korvash: { ...state, grenades },
        cords: flies > 0 && flies < 1 ? [[gone, end]] : [],
        actors: holding(t),
        blur: 0.1,
      });
    },
  },
  {
    from: 67.35,
    shot: 'away',
    make: ({ t, u }) => {
      const boomAt = 67.5;
      const x = gx + 11 + 1.9 * u;
      const pose = body({
        p: [x, 0.95, gz - 1.5],
        yaw: Math.PI / 2 + 0.05,
        run: 1.3 * u,
        stride: 0.28,
        sp: [0.02, 0, 0],
        nk: [-0.04, 0, 0],
      });
      // Up to 67.5 they still stand there holding; after that each is thrown from his own place,
      // with his own seed so that they do not fly alike. The tint is given again because the
      // thrown figures are built afresh.
      const thrown: Actor[] =
        t < boomAt
          ? holding(t)
          : bridgePlaces.map(([cls, bX, bZ], at) => ({
              ...flung(cls, [bX, DECK - 0.4, bZ], boomAt, t, 67 + at),
              ...(cls === 'torchel' && { tint: [0.62, 0.8, 1.05] }),
            }));
      return farm(
        t,
        cam(shaken(t, [x + 3.4, 1.45, gz - 2.1], 0.05 * seg(t, boomAt, boomAt + 0.1), 32), [x - 3, 1.9, gz - 1.2], 42),
        {
          korvash: withLauncher(pose, aims(-0.35)),
          actors: thrown,
          fx: boomFx([gx, DECK + 0.9, gz - 0.6], boomAt, t, 4, 67),
          flash: t > boomAt ? 0.5 * clamp(1 - (t - boomAt) / 0.25) : 0,
        },
      );
    },
  },
];

/**
 * The four groups follow each other in time, from 15.7 to 67.35, with gaps between them, such as
 * from `comein` at 22.95 to `balcony` at 33.15. Put a new row where its `from` belongs, to keep
 * the list rising.
 */
export const visits: readonly ShotRow[] = [...knocking, ...presents, ...field, ...leaving];
