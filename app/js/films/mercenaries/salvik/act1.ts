// The field at dusk: somebody flies, somebody crawls, and whoever falls is looked at by a dove.
import { ease, lerp } from '#kits/films/frame.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikZippet } from '../kit/heroes/zippet.ts';
import type { HeroFace, Point } from '../kit/types.ts';
import { zippetFace } from './faces.ts';
import { CROW, ENV, ground, H } from './places.ts';
import { fieldItems } from './sets/sets.ts';
import { bodyOf, cam, guestState, headPos, poseAir, poseSupine, seg, shaken } from './shots.ts';
import type { Boom, Glow, GuestState, Item, Partly, SalvikStage } from './stage-types.ts';
import type { Dove } from './things/props.ts';

/**
 * `part` comes last, so a shot may bring another light or set; what it leaves out is dusk in the
 * field.
 */
export const field = (part: Partly): SalvikStage => ({ kind: '3d', set: 'field', env: ENV.dusk, ...part });

const treeItem = (): Item => ({ kind: 'tree', M: fieldItems.tree });
const perchRock = (): Item => ({ kind: 'rock', i: 1, M: fieldItems.rock });
/**
 * The sun is a wide, faint glow with a small bright one inside it. A shot's own lights are added
 * behind these two.
 */
const sunGlow = (list: readonly Glow[] = []): Glow[] => [
  { p: [-7, 3.4, -46], s: 30, a: 0.75, tint: [1, 0.72, 0.36] },
  { p: [-7, 3.2, -46], s: 9, a: 1, tint: [1, 0.92, 0.7] },
  ...list,
];
/** Far behind the tree somebody is always at it. */
export function boomBehind(t: number): Boom[] {
  // Three blasts, each repeating every 1.9 and set 0.37 of a round apart. The whole part of
  // `whole` picks the place and the fraction is the age, so a blast stays put until it is over. At
  // t = 3.8 the first is new in round 2 and the second is at 0.37. As it all follows from t, a cut
  // does not disturb them.
  return [0, 1, 2].flatMap((at) => {
    const whole = t / 1.9 + at * 0.37;
    const g = rand(Math.floor(whole) * 7 + at);
    const [x, z] = [-14 + 28 * g(), -26 - 10 * g()];
    return [{ p: [x, 0.4, z], u: whole % 1, s: 3.2, seed: at + 3 }];
  });
}

/** A dove that comes down to whoever has fallen, and walks up to him. */
export function mourner(to: Point, t: number, lands: number, yaw = 0, from: Point = [0.7, 0.9, -0.5]): Dove {
  // It comes in two moves: down in the 0.55 before `lands`, then on foot from 0.15 to 0.7 after
  // it. At touchdown 0.35 of the sideways offset is left, with the default about 0.25 and -0.18,
  // and the walk uses that up. Pecking waits until it has arrived, and `flap` is left out once it
  // is down.
  const down = ease(seg(t, lands - 0.55, lands));
  const near = ease(seg(t, lands + 0.15, lands + 0.7));
  const place = V3.add(to, V3.add(V3.mul(from, 1 - down), V3.mul([from[0]! * 0.35, 0, from[2]! * 0.35], 1 - near)));
  const peck = near >= 1 ? Math.max(0, Math.sin(t * 5.2)) * 0.35 : 0.12 * Math.sin(t * 16) * (1 - near);
  return {
    M: M4.chain(M4.translate(...place), M4.rotY(yaw + 0.15 * Math.sin(3 * t)), M4.rotX(peck)),
    ...(down < 1 && { flap: 0.8 * Math.sin(34 * t) }),
  };
}

export function crowAt(t: number): Item {
  // A small hop first, then off at 5.1, before the trooper is thrown at 5.55. The flight is added
  // on top of the perch height of 0.95, so both moves start from the same spot.
  const [hop, fly] = [seg(t, 3.4, 3.7), seg(t, 5.1, 6.4)];
  const place = V3.add(ground(...CROW), [-2.5 * fly, 0.95 + 0.12 * Math.sin(Math.PI * hop) + 2.2 * fly, 1.5 * fly]);
  return { kind: 'crow', M: M4.chain(M4.translate(...place), M4.rotY(0.9 + 0.8 * fly), M4.scale(2.2)) };
}

/** The trooper, blown through the air. */
export function flung(t: number): GuestState {
  // One path for two shots: the cut from `dusk` to `flung` falls in mid-flight, and both read it
  // from t. He is highest, at 3.6, at t = 6.4, and is down at 7.25, where `landed` takes over.
  const k = seg(t, 5.55, 7.25);
  const spin = 4.5 * k;
  const p: V = [lerp(-2.4, 2.6, k), 1.8 + 1.8 * Math.sin(Math.PI * k), lerp(-6.4, -3.6, k)];
  const pose = GlimmetPose.airborne('korvash', p, [Math.sin(spin), Math.cos(spin), 0.2], [0.3, -0.4, 1], {
    hL: [0.5, 0.35, 0.2],
    hR: [-0.45, 0.4, 0.1],
  });
  return guestState('korvash', pose, null, { face: { jaw: 0.9, wide: 0.6 }, team: 'red' });
}

export function bombs(t: number, from: Point, to: Point, t0: number, t1: number): { items: Item[]; glows: Glow[] } {
  const items: Item[] = [];
  const glows: Glow[] = [];
  for (let i = 0; i < 3; i++) {
    // Each bomb sets out 0.08 after the one before and takes as long. With 12.6 and 15.4 the third
    // is in the air from 12.76 to 15.56.
    const k = seg(t, t0 + 0.08 * i, t1 + 0.08 * i);
    // A bomb not yet thrown or already arrived is left out together with its glow; otherwise it
    // would hang at one end of its path.
    if (k <= 0 || k >= 1) continue;
    const a = V3.add(from, [0.5 * i - 0.5, 0.3 * i, 0]);
    const b = V3.add(to, [0.7 * i - 0.7, 0, 0.4 * i]);
    const place = V3.add(V3.lerp(a, b, k), [0, 0.8 * Math.sin(Math.PI * k), 0]);
    items.push({ kind: 'bomb', M: M4.chain(M4.translate(...place), M4.rotX(9 * t + i), M4.scale(1.3)) });
    glows.push({ p: V3.add(place, [0.02, 0.18, 0]), s: 0.35, a: 0.9, tint: [1, 0.6, 0.25] });
  }
  return { items, glows };
}

/** He crawls towards the camera on elbows and knees; `pace` is metres a second. */
export function crawlState(t: number, pace: number, face: HeroFace = {}): { at: V; sc: GuestState } {
  // He is at z = -0.5 at 12.6 and further back before that, so the earlier shot can use the same
  // line. Shots that follow each other must pass the same pace, or he jumps at the cut.
  const at = ground(0, -0.5 + (t - 12.6) * pace);
  const { D } = VossikZippet;
  const reach = Math.sin(t * 4.4);
  // The bob runs at 8.8, twice the 4.4 of the reach: one dip for each arm.
  const p: V = [at[0] + 0.03 * reach, at[1] + 0.29 + 0.015 * Math.cos(t * 8.8), at[2]];
  // k mirrors one side into the other. As a hand goes forward the foot of the same side goes back,
  // so opposite limbs move together. The cosine lifts a hand just while it travels forward, by up
  // to 0.07, and leaves it on the ground while the body passes over it.
  const side = (k: 1 | -1) => {
    const ahead = k * reach;
    return {
      hand: [0.24 * k, at[1] + 0.05 + 0.07 * Math.max(0, Math.cos(t * 4.4) * k), at[2] + 0.72 + 0.17 * ahead] as V,
      foot: [0.16 * k, at[1] + 0.07, at[2] - 0.66 - 0.12 * ahead] as V,
      knee: [0.5 * k, at[1] + 0.02, at[2] - 0.1] as V,
    };
  };
  const [L, R] = [side(1), side(-1)];
  const pose = {
    p,
    up: V3.norm([0, 0.3, 1]),
    fwd: [0, -1, 0.3],
    sp: [-0.34, 0.1 * reach, 0.08 * reach],
    nk: [-0.95, 0, 0.08 * reach],
    hLw: L.hand,
    hRw: R.hand,
    eL: [1, 0.1, 0.2],
    eR: [-1, 0.1, 0.2],
    fLw: L.foot,
    fRw: R.foot,
    kLw: L.knee,
    kRw: R.knee,
    hL: [D.shX, 0.4, 0.1],
  };
  return { at, sc: guestState('zippet', pose, null, { face }) };
}

// ── Shots ──

export function shotDusk(t: number): SalvikStage {
  const k = ease(seg(t, 0, 6.38));
  // Full at 5.5, then down to half by 6.38. The next shot starts its own light from 1 and fades
  // that, so the two levels are set separately.
  const flash = seg(t, 4.95, 5.5) * (1 - 0.5 * seg(t, 5.9, 6.38));
  return field({
    shot: 'dusk',
    camera: cam(V3.lerp([-0.3, 0.75, -0.6], [0, 0.95, -1.5], k), [0.9, 1.7, -5.5], 44),
    items: [treeItem(), perchRock(), crowAt(t)],
    ...(t > 5.55 && { korvash: flung(t) }),
    actorOpts: { tint: [0.35, 0.3, 0.3] },
    booms: boomBehind(t),
    glows: sunGlow([{ p: [1.2, 3, -12], s: 30 * flash, a: flash, tint: [1, 0.95, 0.8] }]),
    fade: 1 - seg(t, 0.2, 1.3),
  });
}

export const shotFlung = (t: number): SalvikStage =>
  field({
    shot: 'flung',
    camera: cam([0.5, 1.3, -1.2], [0.9, 2.7, -5.2], 46),
    items: [treeItem()],
    korvash: flung(t),
    actorOpts: { tint: [0.3, 0.27, 0.27] },
    booms: boomBehind(t),
    glows: sunGlow([{ p: [1.2, 3, -12], s: 26, a: 1 - 0.6 * seg(t, 6.4, 7.25), tint: [1, 0.95, 0.8] }]),
  });

/** Where the trooper comes down. */
export function shotLanded(t: number): SalvikStage {
  const at = ground(1.2, -2.2);
  // He drops the last 1.7 in 0.17, and the dust starts at 7.42, when he is down.
  const drop = 1 - seg(t, 7.25, 7.42);
  const { D } = bodyOf('korvash');
  const pose = poseSupine(D, {
    at: V3.add(at, [0, 0.06 + 1.7 * drop, 0]),
    yaw: -1.35,
    nk: [0.45, 0.5, 0],
    sp: [0.05, 0, 0],
    hL: [0.52, 0.2, 0.02],
    hR: [-0.5, 0.12, 0.05],
  });
  const state = guestState('korvash', pose, null, { face: { jaw: t > 8.3 && t < 8.95 ? 0.35 : 0.05 } });
  const head = headPos(state);
  // Taken from the solved chest, so the dove stands on him and not on the field. It lands at 8.05,
  // and his jaw moves from 8.3, while it is walking up.
  const breast = M4.point(state.m.chest, [0, 0.2, 0.23]);
  return field({
    shot: 'landed',
    camera: cam([head[0] - 0.35, at[1] + 0.52, head[2] + 1.25], [head[0] + 0.3, at[1] + 0.3, head[2]], 44),
    korvash: state,
    doves: [mourner(V3.add(breast, [0, 0.07, 0]), t, 8.05, -1.2, [0.5, 0.8, -0.5])],
    dust: [{ p: V3.add(at, [0, 0.1, 0]), u: seg(t, 7.42, 8.5), s: 1.3, a: 0.7 }],
    glows: sunGlow(),
    booms: boomBehind(t),
  });
}

/** A long way off somebody comes crawling with a question. */
export function shotFar(t: number): SalvikStage {
  const { at, sc } = crawlState(t, 0.18, zippetFace(t, 'yell'));
  return field({
    shot: 'far',
    camera: cam([1.75, 0.55, at[2] + 2.5], [-0.25, 0.5, at[2] - 1], 42),
    zippet: sc,
    items: [treeItem(), perchRock()],
    glows: sunGlow(),
    booms: boomBehind(t),
  });
}

export function shotCrawl(t: number): SalvikStage {
  const { at, sc } = crawlState(
    t,
    0.18,
    zippetFace(t, t < 12.6 ? 'yell' : t < 14.3 ? { browUp: 0.8, lidU: 0.9 } : 'scream', {
      look: t < 12.8 ? [0, -0.1] : [0.3, 0.3],
    }),
  );
  const head = headPos(sc);
  // `at` is where he is now, so the bombs follow him and come down on him although he crawls on.
  // The next shot passes the same start and times, which keeps them in the same place across the
  // cut.
  const { items, glows } = bombs(t, [-3.2, 2.6, -1.6], at, 12.6, 15.4);
  // A hard change of camera just after 12.9: first his face from the front, then over his head
  // towards the bombs.
  const isBack = seg(t, 12.9, 13.3) > 0;
  const camera = isBack
    ? cam(V3.add(head, [0.42, 0.16, 0.28]), V3.add(head, [-1.6, 0.35, -0.9]), 50)
    : cam(V3.add(head, [0.45, -0.05, 0.85]), V3.add(head, [0.45, -0.1, 0]), 46);
  return field({
    shot: 'crawl',
    camera: shaken(camera, t, 0.01, 7),
    zippet: sc,
    items: [treeItem(), ...items],
    glows: sunGlow(glows),
    dust: [{ p: V3.add(at, [0, 0.05, 0]), u: (1.3 * t) % 1, s: 0.3, a: 0.5 }],
  });
}

export function shotCrawlWide(t: number): SalvikStage {
  const { at, sc } = crawlState(t, 0.18, zippetFace(t, 'scream', { look: [0.2, 0.4] }));
  const { items, glows } = bombs(t, [-3.2, 2.6, -1.6], at, 12.6, 15.4);
  // Eye, target and lens share one push, from a wide view to 0.5 in front of his face in 0.31. The
  // end point is taken from the head matrix, so it meets the head as it sways.
  const push = ease(seg(t, 14.45, 14.76));
  const eye = V3.lerp(V3.add(at, [1.5, 1.6, 4.2]), M4.point(sc.m.head, [0, 0.06, 0.5]), push);
  return field({
    shot: 'crawlWide',
    camera: cam(eye, V3.lerp(V3.add(at, [0, 0.4, 0]), headPos(sc), push), lerp(44, 36, push)),
    zippet: sc,
    items: [treeItem(), ...items],
    glows: sunGlow(glows),
  });
}

/** What remains of a question: boots, and a good view. */
export function shotBlown(t: number): SalvikStage {
  const k = seg(t, 15.45, 16.75);
  // Frozen at 15.4, the time the first bomb arrives, so the blast and the camera stay where he was
  // hit while he flies off.
  const at = crawlState(15.4, 0.18).at;
  const spin = 9 * k;
  // A throw that tops out about 2.7 up near k = 0.51 and ends 0.2 above its start. The white frame
  // is gone by 15.8 and uncovers him already in the air.
  const p: V = [1.5 * k, at[1] + 0.4 + 10.5 * k - 10.3 * k * k, at[2] - 1.2 * k];
  const pose = poseAir(VossikZippet.D, { p, up: [Math.sin(spin), Math.cos(spin), 0.1], fwd: [0.3, 0, 1], tuck: 0.3 });
  return field({
    shot: 'blown',
    camera: shaken(cam([1, 0.5, at[2] + 4.6], [0.1, 1.25, at[2] - 0.6], 46), t, 0.09 * (1 - k), 11),
    zippet: guestState('zippet', pose, null, { face: zippetFace(t, 'scream') }),
    items: [treeItem()],
    glows: sunGlow(),
    booms: [{ p: V3.add(at, [0, 0.1, -0.1]), u: 0.85 * k, s: 2.8, seed: 9 }],
    white: 1 - seg(t, 15.45, 15.8),
  });
}

export function shotDeadZippet(t: number): SalvikStage {
  const pose = poseSupine(VossikZippet.D, { at: [0, H(0, 0.5), 0.5], yaw: Math.PI / 2, nk: [0.3, 0.75, 0.15] });
  const state = guestState('zippet', pose, null, { face: zippetFace(t, 'dead', { blink: 0.85 }) });
  const walk = ease(seg(t, 17.3, 17.9));
  // The dove walks in from 0.62 to 0.19 beside his head between 17.3 and 17.9. The camera is fixed
  // to the head as well, so turning the neck in the pose moves dove and view with it.
  const place = V3.add(headPos(state), [lerp(0.62, 0.19, walk), -0.1, 0.06]);
  const M = M4.chain(
    M4.translate(...place),
    M4.rotY(-Math.PI / 2 + 0.4 + 0.2 * Math.sin(3 * t)),
    M4.rotX(-0.1 + 0.15 * Math.sin(2 * t)),
  );
  return field({
    shot: 'deadZippet',
    env: ENV.dusk,
    camera: cam(M4.point(state.m.head, [0.06, 0.06, 0.44]), M4.point(state.m.head, [0.02, 0, 0.03]), 46),
    zippet: state,
    doves: [{ M }],
    crack: 0.75,
    glows: sunGlow(),
  });
}
