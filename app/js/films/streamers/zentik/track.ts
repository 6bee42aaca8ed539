// Places of shoulders, elbows and wrists in the picture, as somebody has marked them frame by frame.
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Camera } from '#lib/gpu/camera.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Body } from '../kit/blogger/pose.ts';
import type { Who } from '../kit/blogger/zentik.ts';
import { ZentikCast } from '../kit/blogger/zentik.ts';

/** Across and down, 0 to 1, and how sure it is. */
export type Keypoint = readonly [x: number, y: number, sure: number];
/**
 * Positions in the list that Track.at returns. They must follow the order of the columns in Row,
 * because the points are only known by their place.
 */
export const [shL, shR, elL, elR, wrL, wrR] = [0, 1, 2, 3, 4, 5] as const;

type Place = readonly [x: number, y: number];
type Row = readonly [t: number, shL: Place, shR: Place, elL: Place, elR: Place, wrL: Place, wrR: Place];
/**
 * Rows must rise in time within a track, since the search takes the first later row. Where one
 * track ends and another begins at the same time, as at 1.97, the points may jump, because nothing
 * is blended across tracks.
 */
const tracks = {
  stream: [
    [0, [0.545, 0.56], [0.405, 0.56], [0.6, 0.74], [0.345, 0.74], [0.62, 0.6], [0.33, 0.6]],
    [0.35, [0.55, 0.55], [0.41, 0.57], [0.64, 0.56], [0.32, 0.6], [0.68, 0.36], [0.3, 0.4]],
    [0.7, [0.54, 0.57], [0.4, 0.55], [0.63, 0.58], [0.32, 0.56], [0.64, 0.36], [0.27, 0.36]],
    [1, [0.545, 0.56], [0.405, 0.56], [0.64, 0.55], [0.31, 0.57], [0.69, 0.35], [0.29, 0.37]],
  ],
  street: [
    [1, [0.6, 0.1], [0.42, 0.1], [0.68, 0.3], [0.34, 0.3], [0.6, 0.44], [0.42, 0.46]],
    [1.5, [0.6, 0.1], [0.42, 0.1], [0.68, 0.32], [0.34, 0.28], [0.58, 0.42], [0.46, 0.36]],
    [1.97, [0.6, 0.11], [0.42, 0.1], [0.68, 0.32], [0.34, 0.3], [0.6, 0.44], [0.48, 0.44]],
  ],
  bend: [
    [1.97, [0.58, 0.36], [0.42, 0.36], [0.64, 0.56], [0.4, 0.56], [0.6, 0.68], [0.47, 0.6]],
    [2.5, [0.57, 0.38], [0.41, 0.38], [0.63, 0.58], [0.4, 0.57], [0.62, 0.68], [0.47, 0.62]],
    [3, [0.57, 0.38], [0.41, 0.38], [0.63, 0.58], [0.4, 0.57], [0.62, 0.68], [0.47, 0.62]],
  ],
  greece: [
    [15, [0.32, 0.42], [0.254, 0.42], [0.345, 0.52], [0.225, 0.38], [0.31, 0.55], [0.22, 0.27]],
    [16.5, [0.405, 0.42], [0.337, 0.42], [0.43, 0.52], [0.31, 0.38], [0.395, 0.55], [0.325, 0.27]],
    [18, [0.485, 0.42], [0.415, 0.42], [0.512, 0.52], [0.386, 0.52], [0.48, 0.46], [0.4, 0.58]],
    [19.2, [0.54, 0.42], [0.468, 0.42], [0.568, 0.5], [0.44, 0.54], [0.522, 0.36], [0.45, 0.6]],
    [20.8, [0.6, 0.42], [0.526, 0.42], [0.63, 0.5], [0.5, 0.53], [0.58, 0.36], [0.5, 0.6]],
    [21.8, [0.63, 0.42], [0.554, 0.42], [0.665, 0.52], [0.52, 0.37], [0.63, 0.56], [0.53, 0.25]],
    [23, [0.66, 0.42], [0.582, 0.42], [0.695, 0.52], [0.55, 0.37], [0.66, 0.56], [0.542, 0.24]],
  ],
  towel: [
    [39, [0.55, 0.34], [0.45, 0.34], [0.58, 0.48], [0.42, 0.48], [0.54, 0.55], [0.46, 0.56]],
    [40, [0.56, 0.32], [0.44, 0.32], [0.6, 0.48], [0.4, 0.48], [0.54, 0.56], [0.45, 0.56]],
    [40.7, [0.58, 0.28], [0.41, 0.28], [0.65, 0.5], [0.34, 0.48], [0.54, 0.62], [0.38, 0.3]],
    [41.3, [0.66, 0.2], [0.36, 0.2], [0.78, 0.56], [0.24, 0.5], [0.6, 0.76], [0.24, 0.16]],
    [41.8, [0.66, 0.2], [0.36, 0.2], [0.78, 0.56], [0.24, 0.5], [0.6, 0.76], [0.2, 0.16]],
  ],
} satisfies Record<string, readonly Row[]>;
export type TrackName = keyof typeof tracks;

export const Track = {
  /** All points at a time, between the rows beside it; before and after a track its ends hold. */
  at(name: string, t: number): Keypoint[] | undefined {
    // The cast lets any string be asked for; an unknown name gives undefined instead of an error.
    const rows = (tracks as Record<string, readonly Row[]>)[name];
    if (!rows) return undefined;
    const next = rows.findIndex(([at]) => at > t);
    // Past the last row both ends are the last row, and before the first both are the first.
    const [a, b] = next < 0 ? [rows.at(-1)!, rows.at(-1)!] : [rows[Math.max(0, next - 1)]!, rows[next]!];
    // With the same row at both ends the span is zero, and the test avoids dividing by it. In the
    // stream track t = 0.175 gives u = 0.5, so the left shoulder lies at 0.5475 across and 0.555
    // down.
    const u = b[0] > a[0] ? clamp((t - a[0]) / (b[0] - a[0])) : 0;
    const places = (row: Row) => row.slice(1) as unknown as Place[];
    return places(a).map(([x, y], at) => [lerp(x, places(b)[at]![0], u), lerp(y, places(b)[at]![1], u), 1]);
  },
};
/** How far the shoulders are tilted in the picture. */
export const trackRoll = (name: TrackName, t: number, aspect = 16 / 9): number => {
  const points = Track.at(name, t)!;
  const [l, r] = [points[shL]!, points[shR]!];
  // Across is multiplied by the aspect so that both sides count in picture heights. Down is
  // positive, so a lower left shoulder gives a positive angle: the stream track at 0.35 gives
  // atan2(-0.02, 0.249), about -0.08 radians.
  return Math.atan2(l[1] - r[1], (l[0] - r[0]) * aspect);
};
const middleOf = (points: readonly Keypoint[]): Place => [
  (points[shL]![0] + points[shR]![0]) / 2,
  (points[shL]![1] + points[shR]![1]) / 2,
];

type View = Camera & { eye: V; fov: number };

/** Where a body of so wide shoulders stands, so that they fill their place in the picture. */
export function trackDepth(
  cam: View,
  name: TrackName,
  t: number,
  width: number,
  aspect = 16 / 9,
): { mid: V; kp: Keypoint[] } {
  const kp = Track.at(name, t)!;
  const w = Math.hypot((kp[shL]![0] - kp[shR]![0]) * aspect, kp[shL]![1] - kp[shR]![1]);
  // At distance d the picture is 2 d tan(fov / 2) high, with fov in degrees, and this is solved
  // for d. The floor of 0.02 keeps shoulders seen edge-on from sending the body off to infinity;
  // the distance stays within 50 times the width.
  const far = width / Math.max(0.02, 2 * w * Math.tan((cam.fov * Math.PI) / 360));
  return { mid: V3.add(cam.eye, V3.mul(K.ray(cam, ...middleOf(kp)), far)), kp };
}
/** Where the middle of the shoulders meets an upright plane. */
export function trackOnPlane(cam: View, name: TrackName, t: number, z: number): V {
  const way = K.ray(cam, ...middleOf(Track.at(name, t)!));
  // Stretches the ray until its z reaches the plane, so the ray must not run parallel to it:
  // way[2] is the divisor.
  return V3.add(cam.eye, V3.mul(way, (z - cam.eye[2]) / way[2]));
}

export type Depth = 'front' | 'mid' | 'back';
/** The point of a ball that is seen at a place of the picture, or the nearest to it. */
export function sphereHit(cam: View, sx: number, sy: number, centre: V, radius: number, depth: Depth): V {
  const d = K.ray(cam, sx, sy);
  const from = V3.sub(cam.eye, centre);
  const b = V3.dot(d, from);
  // Negative when the ray misses the ball. The short form of the equation relies on a ray of
  // length one.
  const disc = b * b - (V3.dot(from, from) - radius * radius);
  // A miss and mid both take the point of the ray nearest the centre; front and back take the two
  // crossings. With the eye 5 away, radius 0.3 and a ray through the centre, they lie at 4.7 and
  // 5.3.
  const s = disc < 0 || depth === 'mid' ? -b : depth === 'back' ? -b + Math.sqrt(disc) : -b - Math.sqrt(disc);
  const off = V3.sub(V3.add(cam.eye, V3.mul(d, s)), centre);
  // Pushes the point out to the exact radius, which a miss or mid would not have. If it falls on
  // the centre there is no direction to push, and the point straight below is taken.
  return V3.len(off) < 1e-5 ? V3.add(centre, [0, -radius, 0]) : V3.add(centre, V3.mul(V3.norm(off), radius));
}

/** Lets arms go where the picture shows them. */
export function fitArms(who: Who, pose: Body, cam: View, name: TrackName, t: number, depth: Depth): Body {
  const kp = Track.at(name, t)!;
  // The shoulders come from the solved pose, so the body must already stand in its place before
  // its arms are fitted.
  const { pts } = ZentikCast.solve(who, pose);
  const { upper, fore } = ZentikCast.sizeOf(who);
  // The elbow is sought on a ball around the shoulder, then the wrist on a ball around that elbow.
  // Both bones thus keep their length even where the marked points are out of reach. The hand is
  // returned first, the elbow second.
  const arm = (shoulder: V, elbow: Keypoint, wrist: Keypoint) => {
    const mid = sphereHit(cam, elbow[0], elbow[1], shoulder, upper, depth);
    return [sphereHit(cam, wrist[0], wrist[1], mid, fore, depth), mid] as const;
  };
  const [hLw, eLw] = arm(pts.shoulderL, kp[elL]!, kp[wrL]!);
  const [hRw, eRw] = arm(pts.shoulderR, kp[elR]!, kp[wrR]!);
  // A copy with the four arm points replaced; the pose passed in stays as it was.
  return { ...pose, hLw, eLw, hRw, eRw };
}
