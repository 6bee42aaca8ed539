// One crate, nine polite people, a dragon, and a sheep that has its own opinion.
import { GlimmetCast } from '../../kit/cast.ts';
import { also, between, posed, prone, run, supine } from '../acting.ts';
import { danceSlinque, dragon, faceCam, leap, PILE_LAIR, penCrew, pile } from '../lair.ts';
import { HAY, PEN, PILE } from '../places.ts';
import {
  type Actor,
  cam,
  clamp,
  lerp,
  M4,
  man,
  type Scene,
  type SceneCard,
  type SceneProp,
  says,
  V3,
  zcam,
  zp,
  zpose,
  zprop,
} from '../scene.ts';
import type { Shot } from '../timeline.ts';

// ── After you ──

const crateAt = zprop('barn', 'crate', PILE[0], 0, PILE[1], { yaw: 0.3 });
/**
 * The numbers are places in the array that pile returns, and they must run from 0 without gaps for
 * the test in oneCrate to hold.
 */
const speakers = { korvash: 0, hulmar: 1, salvik: 2 } as const;
/**
 * The order of the returned actors matters: the close-ups pick their face by index, 1 for hulmar
 * and 2 for salvik.
 */
function oneCrate(t: number): Actor[] {
  const ring = pile(t, true);
  return ring.map((actor, at) => {
    // The in operator asks whether the list has an entry at that index, not whether it holds that
    // value. With three speakers it is true for 0, 1 and 2 and false from 3 on.
    const isHead = at in Object.values(speakers);
    const who = actor.cls as keyof typeof speakers;
    const face = isHead
      ? says(who, t, { mouth: 'shut', brows: 'flat' })
      : { mouth: 'shut' as const, eyes: 'half' as const };
    // From the cut at 170.3 the heads come up from 0.3 to 0, except for the one at index 1, who
    // keeps his bowed.
    const looksUp = t > 170.3 && at !== 1 ? 0.3 : 0;
    // hulmar's gesture lasts exactly as long as his close-up, 170.3 to 173.1. salvik starts 0.1 s
    // before his own, so his hands are already out when the cut comes. The empty object leaves the
    // arms as pile set them.
    const gesture =
      who === 'hulmar' && t > 170.3 && t < 173.1
        ? { hR: [-0.3, 0.05, 0.55] as const }
        : who === 'salvik' && t > 173
          ? { hR: [-0.34, 0.1, 0.5] as const, hL: [0.2, 0.02, 0.4] as const }
          : {};
    return also(actor, { face, pose: { nk: [0.3 - looksUp, 0, 0], ...gesture } });
  });
}
/**
 * The camera function receives the finished actors, so that a close-up can be aimed at a face
 * where it really is at that moment.
 */
const ring =
  (camera: (actors: Actor[], lt: number) => NonNullable<Scene['camera']>) =>
  (t: number, lt: number): Scene => {
    const actors = oneCrate(t);
    return { set: 'barn', actors, props: [crateAt], camera: camera(actors, lt) };
  };
/**
 * The nine puffs sit on a circle of 1.1 around the pile, 2.1 radians apart, so that neighbours in
 * time are far apart in space. They start every 0.55 s from the cut at 174.9, the last at 179.3.
 */
function brawl(t: number, lt: number): Scene {
  // The mouths flip between wide and half open every half second, all together.
  const shouts = t % 1 < 0.5 ? 0.9 : 0.5;
  return {
    set: 'barn',
    actors: pile(t, false).map((actor) => also(actor, { face: { open: shouts } })),
    props: [crateAt],
    blasts: Array.from({ length: 9 }, (_, k) => ({
      kind: 'dust' as const,
      at: zp('barn', PILE[0] + Math.sin(k * 2.1) * 1.1, 0.15, PILE[1] + Math.cos(k * 2.1) * 1.1),
      from: 174.9 + k * 0.55,
      size: 1.1,
    })),
    camera: zcam('barn', [0.4 - 0.1 * lt, 1.55, 5.2], [-1.15, 0.85, 0.2], 42, { shake: 0.08, shakeT: t * 5 }),
  };
}
/**
 * Solves the actor's pose to find the chest and hangs the crate 0.46 in front of it, so the crate
 * follows each lean and step. The actor must already have a pose.
 */
const carried = (actor: Actor): SceneProp => {
  const { chest } = GlimmetCast.solve(actor.cls, actor.pose!);
  return { kind: 'crate', M: M4.chain(chest, M4.translate(0, -0.05, 0.46), M4.scale(0.86)) };
};
/**
 * Spread this after the run pose, or the swinging arms would win and the crate would float between
 * them.
 */
const holding = { hL: [0.27, 0.06, 0.4], hR: [-0.27, 0.06, 0.4] } as const;
/** While they are busy, somebody takes the crate, and pays for it. */
function quietly(t: number, lt: number): Scene {
  // He moves 0.62 a second and the camera's target only 0.26, so he slowly crosses the picture:
  // after 6 s he is at 3.12 and the target at 1.86.
  const x = -0.6 + lt * 0.62;
  const sneaks = run('man', x, 3.1, Math.PI / 2, lt * 0.8, { lean: 0.12 });
  // He glances to the side whenever the sine rises above 0.2, and otherwise looks nearly ahead.
  const thief = man('tovrin', {
    face: { eyes: 'half', mouth: 'smirk' },
    grips: { L: 'open', R: 'open' },
    pose: zpose('barn', { ...sneaks, ...holding, nk: [0, Math.sin(lt * 2) > 0.2 ? 0.9 : 0.2, 0] }),
  });
  return {
    set: 'barn',
    actors: [thief, ...pile(t, false)],
    props: [carried(thief), zprop('barn', 'bacon', -0.9, 0.04, 3.6, { pitch: -Math.PI / 2, yaw: 1.2 })],
    blasts: [0, 1, 2, 3, 4].map((k) => ({
      kind: 'dust',
      at: zp('barn', PILE[0], 0.2, PILE[1] + 0.6),
      from: 180 + k * 1.1,
      size: 1,
    })),
    camera: zcam('barn', [0.5 + 0.22 * lt, 1.25, 7.6], [0.3 + 0.26 * lt, 0.95, 2.4], 38),
  };
}
function smellsBacon(t: number, lt: number): Scene {
  // Nearly four times the pace of the sneaking, with the stride rate raised to go with it.
  const x = -3.6 + lt * 2.3;
  const runs = run('man', x, 1.4, Math.PI / 2, lt * 1.9);
  const thief = man('tovrin', {
    face: { eyes: 'wide', mouth: 'scream', open: 0.7 },
    grips: { L: 'open', R: 'open' },
    pose: zpose('barn', { ...runs, ...holding, nk: [-0.5, 0.3, 0] }),
  });
  return {
    set: 'barn',
    actors: [thief],
    props: [carried(thief), ...dragon(t)],
    camera: zcam('barn', [1.2 + 0.3 * lt, 0.75, 8], [0.4 + 0.5 * lt, 3, -2.6], 58),
  };
}
function intoTheHay(t: number, lt: number): Scene {
  const flying = leap(lt);
  // The same 2.3 starts the first dust cloud below, which covers the change from the flying pose
  // to the legs. Change both together.
  const isDown = lt >= 2.3;
  const leaper = man('tovrin', { face: { eyes: 'wide', mouth: 'scream', open: 0.9 }, pose: flying });
  // The up vector points down, so he is stuck in head first, and the two feet kick in opposite
  // phase.
  const shown = isDown
    ? posed(leaper, {
        // Only his legs are left to be seen.
        p: [HAY[0], 1.15, HAY[2] + 0.2],
        up: [0.1, -1, 0.25],
        fwd: [0, 0.2, 1],
        fL: [0.2, -0.8, 0.2 * Math.sin(lt * 7)],
        fR: [-0.2, -0.8, -0.2 * Math.sin(lt * 7)],
      })
    : leaper;
  // In flight the camera aims a fifth of the way from him to the hay and a little lower, so it
  // leads him. Once he is down it stays on the hay.
  const far = isDown ? [HAY[0], 0.9, HAY[2]] : V3.add(V3.lerp(flying.p!, [HAY[0], 0.9, HAY[2]], 0.2), [0, -0.3, 0]);
  // The crate tumbles beside him until 3.1 s, then lies still where the second cloud goes up.
  // Blasts are timed on the film's clock, and t - lt is the start of the shot, so adding 2.3 or
  // 3.1 gives the same moment in each frame.
  return {
    set: 'barn',
    actors: [{ ...shown, shadow: false }],
    props: [
      ...dragon(t),
      ...(lt > 3.1
        ? [zprop('barn', 'crate', HAY[0] + 1.7, 0, HAY[2] + 1.2, { yaw: 0.7 })]
        : [{ kind: 'crate', at: V3.add(flying.p!, [0.9, 0.5 + lt * 0.1, 0.4]), pitch: lt * 3, roll: lt * 2 }]),
    ],
    blasts: [
      { kind: 'dust', at: [HAY[0], 1, HAY[2]], from: t - lt + 2.3, size: 1.7, colour: [0.95, 0.8, 0.4] },
      { kind: 'dust', at: [HAY[0] + 1.7, 0.1, HAY[2] + 1.2], from: t - lt + 3.1, size: 0.8 },
    ],
    camera: cam([5.4, 1.7 + 0.15 * far[1]!, 10.4], far, lerp(24, 34, between(lt, 1.2, 2.4))),
  };
}
/**
 * The blot stays centred on 480, 270 as it grows. At k = 1 it is 2600 wide, far more than the
 * frame's diagonal, so its turning shows no corner.
 */
const inkSpot = (k: number): SceneCard[] =>
  k > 0 ? [{ tex: 'ink', x: 480 - 1300 * k, y: 270 - 1300 * k, w: 2600 * k, h: 2600 * k, rot: 0.4 * k }] : [];
/** Attention is drawn away. Then it comes from above. */
function diversion(t: number, lt: number): Scene {
  // The moment of the strike. The flattened pose, the dragon's path, the dust, the flash and the
  // camera change all hang on it, so the gag can be retimed here.
  const swoops = 5.6;
  const isFlat = lt >= swoops;
  const him = danceSlinque(t, isFlat);
  const since = lt - swoops;
  // The square makes the dive a parabola: height 4.4 at 1.1 s before the strike, 1.5 at the strike
  // and 4.4 again 1.1 s after, while it crosses at 9 a second.
  const base = M4.chain(
    M4.translate(1.6 + since * 9, 1.5 + 2.4 * since * since, 4.4 - since * 2),
    M4.rotY(Math.PI / 2 + 0.2),
    M4.scale(2.2),
  );
  const flap = 0.7 * Math.sin(14 * t);
  // The second wing is mirrored before it is turned, so one flap angle moves both wings up and
  // down together.
  const swoop: SceneProp[] =
    Math.abs(since) < 1.1
      ? [
          { kind: 'dragonBody', M: base },
          { kind: 'dragonWing', M: M4.chain(base, M4.translate(0.08, 0.1, 0.05), M4.rotZ(flap)) },
          { kind: 'dragonWing', M: M4.chain(base, M4.translate(-0.08, 0.1, 0.05), M4.scale(-1, 1, 1), M4.rotZ(flap)) },
        ]
      : [];
  // He hurries past behind slinque, the other way this time, and is at -1 when he and his crate
  // are taken out at 6 s. Both tests on lt must agree, or one would stay without the other.
  const x = 5.6 - lt * 1.1;
  const behind = man('tovrin', {
    grips: { L: 'open', R: 'open' },
    pose: zpose('barn', { ...run('man', x, 1.2 - lt * 0.2, -Math.PI / 2, lt), ...holding }),
  });
  // The flash peaks at 0.5 on the strike and is gone 0.1 s to either side, just where pose and
  // camera jump. The ink starts at 9.2 s and is full at 9.6, the very end of the shot.
  return {
    set: 'barn',
    actors: [
      isFlat
        ? also(him, { face: says('slinque', t, { mouth: 'o', eyes: 'crazy' }) })
        : also(him, { face: says('slinque', t, { mouth: 'grin', eyes: 'half' }) }),
      ...(lt < 6 ? [behind] : []),
    ],
    props: [...swoop, ...(lt < 6 ? [carried(behind)] : [])],
    blasts: [{ kind: 'dust', at: [1.6, 0.1, 4.4], from: t - lt + swoops, size: 1 }],
    camera: isFlat
      ? zcam('barn', [-0.7, 1.25, 7.3], [1.4, 0.35, 4.3], 38)
      : zcam('barn', [0.9, 1.3, 8.9], [1.95, 1.2, 4.2], 38),
    cards: inkSpot(clamp((lt - 9.2) / 0.4)),
    post: { flash: clamp(0.5 - Math.abs(since) * 5) },
  };
}

// ── Grounded ──

const night = { grade: [0.66, 0.74, 1.08, 0.25] } as const;
const sheepAt = (x: number, z: number, yaw: number) => ({
  thing: 'woolly' as const,
  at: [PEN[0] + x, 0, PEN[2] + z],
  yaw,
});
/**
 * Nothing here moves but the camera, so the film time is ignored. The poses are used without
 * zpose, unlike those at the pile.
 */
function grounded(_: number, lt: number): Scene {
  return {
    set: 'barn',
    actors: PILE_LAIR.map(({ cls, team, x, z, yaw, sup }) => ({
      cls,
      team,
      face: { eyes: 'shut', mouth: 'frown' },
      pose: sup ? supine(cls, x, z, yaw) : prone(cls, x, z, yaw, { nk: [-0.2, 0.6, 0] }),
    })),
    things: [sheepAt(2.1, -2, -0.7)],
    camera: cam([PEN[0] + 0.4, 3.1, PEN[2] + 6.3 - 0.12 * lt], [PEN[0] + 0.1, 0.3, PEN[2] - 0.2], 44),
    ...night,
  };
}
function judged(t: number, lt: number): Scene {
  const crew = penCrew(t);
  // The cast promises four actors in this order, zippet first and hulmar third. The map below
  // finds them by identity, so it must run over this same array and not over a second call of
  // penCrew.
  const [first, , brute] = crew as [Actor, Actor, Actor, Actor];
  return {
    set: 'barn',
    actors: crew.map((actor) => {
      if (actor === brute)
        return also(actor, { face: says('hulmar', t, { ...actor.face }), pose: { nk: [0.1, lt > 0.3 ? 0.55 : 0, 0] } });
      // The head starts to rise at 2.7 s and is level at 3.1, with the eyes half opening in
      // between, at 2.8.
      if (actor === first)
        return also(actor, {
          face: says('zippet', t, { eyes: lt > 2.8 ? 'half' : 'shut', mouth: 'frown' }),
          pose: { nk: [0.3 - 0.3 * between(lt, 2.7, 3.1), -0.2, 0] },
        });
      return actor;
    }),
    things: [sheepAt(0.1, -1.55, 0.05)],
    camera: cam([PEN[0] - 0.1, 1.05, PEN[2] + 2.5 - 0.05 * lt], [PEN[0], 0.62, PEN[2] - 1.5], 46),
    ...night,
  };
}

/**
 * The rows join without gaps, and several scenes count on their lengths or starts: the dust of
 * brawl and quietly is set to 174.9 and 180, and the ink needs diversion to last 9.6 s.
 */
export const shots: readonly Shot[] = [
  [167, 170.3, 'oneCrate', ring((_, lt) => zcam('barn', [0.6, 3.5 - 0.1 * lt, 5.8], [-1.2, 0.6, 0.1], 46))],
  [170.3, 173.1, 'youSit', ring((actors, lt) => faceCam(actors[1]!, 2 - 0.06 * lt, 0.02, 0.35, 36, { lu: -0.12 }))],
  [173.1, 174.9, 'noYou', ring((actors) => faceCam(actors[2]!, 1.5, 0.02, -0.3, 36, { lu: -0.08 }))],
  [174.9, 180, 'afterYou', brawl],
  [180, 186, 'quietly', quietly],
  [186, 191, 'dragon', smellsBacon],
  [191, 196.4, 'hay', intoTheHay],
  [196.4, 206, 'diversion', diversion],
  [206, 209.4, 'grounded', grounded],
  [209.4, 216, 'judged', judged],
];
