// What all acts are written with: heroes in their poses, hands on things, cameras.
import type { Dimensions } from '#kits/films/rig.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { handBasis } from '../kit/body.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { heroModelOf } from '../kit/guests.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import { salvikHeight, VossikSalvik } from '../kit/heroes/salvik.ts';
import { cam, type Hands, headPos, heroState, legsStanding, type Shot, seg, shake } from '../kit/stage.ts';
import type { CastHand, ClassId, Hand, HeroModule, HeroState, Point, PoseRecord } from '../kit/types.ts';
import { BACK_DIR, BACK_N, backPoint } from './places.ts';
import type { GuestState, HulmarState, SalvikState } from './stage-types.ts';
import type { Grip } from './things/tools.ts';

export { cam, headPos, heroState, seg };

type Body = Pick<HeroModule, 'solve' | 'handBasis'>;
type Lengths = Dimensions & Readonly<Record<string, number>>;
const round = Math.PI * 2;
const ahead = (yaw: number): V => [Math.sin(yaw), 0, Math.cos(yaw)];
const leftOf = (yaw: number): V => [Math.cos(yaw), 0, -Math.sin(yaw)];

// ── Who has which bones ──

/** A guest's own model, or the body of the cast until there is one. */
export function bodyOf(cls: ClassId): Body & { D: Lengths } {
  const own = heroModelOf(cls);
  return own ?? { solve: (pose) => GlimmetCast.solve(cls, pose), handBasis, D: GlimmetCast.D[cls] as Lengths };
}
const standing = ({ thigh, shin, hipY = 0 }: Dimensions): number => 0.075 + (thigh + shin) * 0.985 - hipY;

// ── Poses ──

export interface StandOptions {
  at?: Point;
  yaw?: number;
  sp?: Point;
  nk?: Point;
  spread?: number;
  eL?: Point;
  eR?: Point;
}
export function poseStand(D: Dimensions, o: StandOptions = {}): PoseRecord {
  const { at = [0, 0, 0], yaw = 0, sp = [0.03, 0, 0], nk = [0, 0, 0], spread = 0.03, eL, eR } = o;
  const height = standing(D);
  const lean = sp[0] ?? 0;
  // Who bends forward keeps his feet below his weight.
  const p = V3.add([at[0]!, at[1]! + height, at[2]!], V3.mul(ahead(yaw), -0.1 * Math.max(0, lean)));
  const pose: PoseRecord = { p, fwd: ahead(yaw), up: [0, 1, 0], sp, nk, ...(eL && { eL }), ...(eR && { eR }) };
  return legsStanding(pose, [at[0]!, at[1]! + height, at[2]!], yaw, spread, height, D.hipX);
}

export interface WalkOptions {
  at?: Point;
  yaw?: number;
  /** Counts double steps. */
  phase?: number;
  lean?: number;
  nk?: Point;
}
/** A foot at a share of its double step: forward, up, toes down. */
function stepAt(phase: number, onGround: number): readonly [number, number, number] {
  const k = phase - Math.floor(phase);
  if (k < onGround) return [0.5 - k / onGround, 0, 0.35 * Math.max(0, (k / onGround) * 4 - 3)];
  const u = (k - onGround) / (1 - onGround);
  return [-0.5 + u * u * (3 - 2 * u), Math.sin(Math.PI * u), 0.35 * (1 - u) - 0.25 * Math.sin(Math.PI * u)];
}
function gait(D: Dimensions, o: WalkOptions, stride: number, lift: number, onGround: number): PoseRecord {
  const { at = [0, 0, 0], yaw = 0, phase = 0, lean = 0.08, nk = [-lean, 0, 0] } = o;
  const [d, side] = [ahead(yaw), leftOf(yaw)];
  const swing = Math.cos(round * phase);
  const bob = 0.018 * Math.cos(2 * round * phase) - 0.03 - 0.1 * stride * stride;
  const foot = (k: 1 | -1): readonly [V, number] => {
    const [forward, up, toes] = stepAt(phase + (k > 0 ? 0 : 0.5), onGround);
    const place = V3.add(V3.add(at, V3.mul(side, k * D.hipX)), V3.mul(d, forward * stride));
    return [[place[0], at[1]! + 0.075 + lift * up, place[2]], toes];
  };
  const [[fLw, aL], [fRw, aR]] = [foot(1), foot(-1)];
  const arm = (k: 1 | -1): V => [k * (D.shX + 0.05), -0.2 + 0.06 * lift, 0.08 - 0.22 * k * swing];
  return {
    p: [at[0]!, at[1]! + standing(D) + bob, at[2]!],
    fwd: d,
    up: V3.norm([d[0] * lean * 0.5, 1, d[2] * lean * 0.5]),
    sp: [lean, 0.1 * swing, 0],
    nk,
    fLw,
    fRw,
    aL,
    aR,
    hL: arm(1),
    hR: arm(-1),
  };
}
export const poseWalk = (D: Dimensions, o: WalkOptions): PoseRecord => gait(D, o, 0.5, 0.1, 0.6);
export const poseRun = (D: Dimensions, o: WalkOptions): PoseRecord => ({
  ...gait(D, { lean: 0.25, ...o }, 0.95, 0.34, 0.38),
  hL: [D.shX + 0.02, 0.04, 0.2 - 0.16 * Math.cos(round * (o.phase ?? 0))],
  hR: [-D.shX - 0.02, 0.04, 0.2 + 0.16 * Math.cos(round * (o.phase ?? 0))],
});
export const salvikStand = (o: StandOptions): PoseRecord => poseStand(VossikSalvik.D, o);
export const salvikWalk = (o: WalkOptions): PoseRecord => poseWalk(VossikSalvik.D, o);
export { salvikHeight };

export interface LyingOptions {
  at: Point;
  yaw?: number;
  h?: number;
  tilt?: number;
  sp?: Point;
  nk?: Point;
  hL?: Point;
  hR?: Point;
}
/** On his back; `yaw` is where his head lies. */
export function poseSupine(D: Dimensions, o: LyingOptions): PoseRecord {
  const { at: g, yaw = 0, h = 0.16, tilt = 0.05, sp = [0, 0, 0], nk = [0.2, 0, 0] } = o;
  const [dir, side] = [ahead(yaw), leftOf(yaw)];
  const p: V = [g[0]!, g[1]! + h, g[2]!];
  const foot = (k: 1 | -1): V => {
    const at = V3.sub(V3.sub(p, V3.mul(dir, D.thigh + D.shin)), V3.mul(side, k * (D.hipX + 0.1)));
    return [at[0], g[1]! + 0.08, at[2]];
  };
  return {
    p,
    up: V3.norm([dir[0], tilt, dir[2]]),
    fwd: [0, 1, 0],
    sp,
    nk,
    fLw: foot(1),
    fRw: foot(-1),
    kL: [0.3, 0, 1],
    kR: [-0.3, 0, 1],
    hL: o.hL ?? [D.shX + 0.25, -0.1, -0.05],
    hR: o.hR ?? [-(D.shX + 0.25), -0.1, -0.05],
  };
}

export interface AirOptions {
  p: Point;
  fwd?: Point;
  up?: Point;
  tuck?: number;
  sp?: Point;
  nk?: Point;
  fL?: Point;
  fR?: Point;
  hL?: Point;
  hR?: Point;
}
export function poseAir(D: Dimensions, o: AirOptions): PoseRecord {
  const { p, fwd = [0, 0, 1], up = [0, 1, 0], tuck = 0.5, sp = [0.3, 0, 0], nk = [-0.2, 0, 0] } = o;
  const L = D.thigh + D.shin;
  const mix = (a: number, b: number) => a + (b - a) * tuck;
  return {
    p,
    fwd: V3.norm(fwd),
    up: V3.norm(up),
    sp,
    nk,
    fL: o.fL ?? [D.hipX + 0.06, -L * mix(0.95, 0.5), mix(0.1, 0.35)],
    fR: o.fR ?? [-(D.hipX + 0.06), -L * mix(0.9, 0.65), mix(-0.3, -0.2)],
    kL: [0.1, 0, 1],
    kR: [-0.1, 0, 1],
    hL: o.hL ?? [D.shX + 0.25, 0.1, 0.1],
    hR: o.hR ?? [-(D.shX + 0.2), -0.05, 0.25],
    eL: [0.6, -0.3, -0.5],
    eR: [-0.6, -0.3, -0.5],
  };
}

export interface SitOptions extends StandOptions {
  seat?: number;
  up?: Point;
  /** Feet moved aside and forward. */
  fL?: Point;
  fR?: Point;
  hL?: Point;
  hR?: Point;
}
export function poseSit(D: Dimensions, o: SitOptions): PoseRecord {
  const { at: g = [0, 0, 0], yaw = 0, seat = 0.48, up = [0, 1, 0], sp = [0.08, 0, 0], nk = [0, 0, 0] } = o;
  const [d, side] = [ahead(yaw), leftOf(yaw)];
  const leg = (k: 1 | -1, [aside = 0, forward = 0]: Point = []) => {
    const out = k * (D.hipX + 0.08) + aside;
    const f = V3.add(g, V3.add(V3.mul(side, out), V3.mul(d, 0.95 * D.thigh + forward)));
    const foot: V = [f[0], g[1]! + 0.075, f[2]];
    return [foot, V3.add(f, [1.2 * d[0] + 0.2 * k * side[0], 1, 1.2 * d[2] + 0.2 * k * side[2]])] as const;
  };
  const [[fLw, kLw], [fRw, kRw]] = [leg(1, o.fL), leg(-1, o.fR)];
  return {
    p: [g[0]!, g[1]! + seat + 0.1, g[2]!],
    fwd: d,
    up: V3.norm(up),
    sp,
    nk,
    eL: o.eL ?? [0.7, -0.4, -0.3],
    eR: o.eR ?? [-0.7, -0.4, -0.3],
    fLw,
    fRw,
    kLw,
    kRw,
    ...(o.hL && { hL: o.hL }),
    ...(o.hR && { hR: o.hR }),
  };
}

export interface TableOptions {
  /** 0 lies back, 1 sits upright. */
  sit?: number;
  sp?: Point;
  nk?: Point;
  eL?: Point;
  eR?: Point;
  hL?: Point;
  hR?: Point;
}
export function hulmarOnTable(o: TableOptions = {}): PoseRecord {
  const lift = o.sit ?? 0;
  return {
    p: V3.add(backPoint(-0.16, 0.23), [0.1 * lift, 0.05 * lift, 0]),
    up: V3.norm(V3.lerp(BACK_DIR, [0.35, 1, 0], lift)),
    // He goes on facing his feet while he rises.
    fwd: V3.norm(V3.lerp(BACK_N, [-1, 0.35, 0], lift)),
    sp: o.sp ?? [0.02 + 0.2 * lift, 0, 0],
    nk: o.nk ?? [-0.32, 0.25, 0],
    eL: o.eL ?? [0.9, -0.2, -0.6],
    eR: o.eR ?? [-0.9, -0.2, -0.6],
    fLw: [-0.88, 0.9, 0.2],
    fRw: [-0.88, 0.9, -0.2],
    kLw: [-0.5, 1.5, 0.32],
    kRw: [-0.5, 1.5, -0.32],
    hL: o.hL ?? [0.42, -0.25, 0.12],
    hR: o.hR ?? [-0.42, -0.25, 0.12],
  };
}

// ── Hands ──

export const hand = (p: Point, fingers: Point, palm: Point, pose: string): Hand => {
  const f = V3.norm(fingers);
  return { target: V3.sub(p, V3.mul(f, 0.09)), fingers: f, palm: V3.norm(palm), pose };
};
/** Finger tips at a place. */
export const tip = (p: Point, fingers: Point, palm: Point, pose: string): Hand => {
  const f = V3.norm(fingers);
  const reach = pose === 'pinch' ? 0.13 : pose === 'cup' || pose === 'claw' ? 0.125 : 0.16;
  return { target: V3.sub(p, V3.mul(f, reach)), fingers: f, palm: V3.norm(palm), pose };
};
/** Around a handle; its axis lies `d` before the palm. */
export const gripHand = ({ p, fingers, palm, pose }: Grip, d: number): Hand => ({
  target: V3.sub(V3.sub(p, V3.mul(fingers, 0.075)), V3.mul(palm, d)),
  fingers,
  palm,
  pose,
});
export const chestOf = (hero: Pick<HeroModule, 'solve'>, pose: PoseRecord): Matrix => hero.solve({ ...pose }).chest;

// ── States ──

export const makeState = <Extra extends object>(
  hero: Body,
  pose: PoseRecord,
  hands: Hands | null,
  extra: Extra,
): HeroState & Extra => heroState(hero, pose, hands ?? {}, extra);

export const salvikState = (
  pose: PoseRecord,
  hands: Hands | null,
  extra: Omit<SalvikState, keyof HeroState> & Pick<SalvikState, 'face'>,
): SalvikState => makeState(VossikSalvik, pose, hands, extra);
export const hulmarState = (
  pose: PoseRecord,
  hands: Hands | null,
  extra: Omit<HulmarState, Exclude<keyof HeroState, 'gun' | 'face'>>,
): HulmarState => makeState(VossikHulmar, pose, hands, extra);

const castHands: Readonly<Record<string, CastHand>> = {
  grip: 'grip',
  fist: 'fist',
  open: 'open',
  relax: 'relax',
  point: 'point',
};
export function guestState(
  cls: ClassId,
  pose: PoseRecord,
  hands: Hands | null,
  extra: Omit<GuestState, keyof HeroState | 'cls'> & Pick<GuestState, 'face'>,
): GuestState {
  const state = makeState(bodyOf(cls), pose, hands, { cls, ...extra });
  const grips = Object.fromEntries(
    (['L', 'R'] as const).map((side) => [side, castHands[hands?.[side]?.pose ?? 'relax'] ?? 'grip']),
  );
  return { ...state, as: { grips, ...extra.as } };
}

// ── Cameras ──

/** Eye and target are places of somebody's head. */
export const faceCam = ({ m }: Pick<HeroState, 'm'>, eye: Point, at: Point, fov: number, roll = 0): Shot =>
  cam(M4.point(m.head, eye), M4.point(m.head, at), fov, roll);
export function shaken(camera: Shot, t: number, amp: number, freq: number): Shot {
  const away = shake((t * freq) / 2.4, amp, 5);
  return { ...camera, eye: V3.add(camera.eye, away), at: V3.add(camera.at, V3.mul(away, 0.4)) };
}
/** A smooth way through keyed places; ends are held. */
export function spline(keys: readonly (readonly [at: number, value: Point])[]): (k: number) => V {
  return (k) => {
    const next = keys.findIndex(([at]) => at >= k);
    if (next === 0) return [...keys[0]![1]] as V;
    if (next < 0) return [...keys.at(-1)![1]] as V;
    const [before, a, b, after] = [keys[next - 2], keys[next - 1]!, keys[next]!, keys[next + 1]];
    const u = (k - a[0]) / (b[0] - a[0]);
    const pull = (from: typeof a, to: typeof a) => V3.mul(V3.sub(to[1], from[1]), (b[0] - a[0]) / (to[0] - from[0]));
    const [m0, m1] = [pull(before ?? a, b), pull(a, after ?? b)];
    const [u2, u3] = [u * u, u * u * u];
    const parts = [V3.mul(a[1], 2 * u3 - 3 * u2 + 1), V3.mul(m0, u3 - 2 * u2 + u)];
    return V3.add(V3.add(parts[0]!, parts[1]!), V3.add(V3.mul(b[1], -2 * u3 + 3 * u2), V3.mul(m1, u3 - u2)));
  };
}
