import type { IpoCurve, Keyframe, Pair } from '../data/types.ts';

const SAME = 0.0001;

/** Sets a key on a curve; one that stands at that frame moves with its handles. */
export function insertKey(curve: IpoCurve, frame: number, value: number): void {
  const there = curve.bezt.find(({ vec }) => Math.abs(vec[1][0] - frame) < SAME);
  if (there) {
    const by = value - there.vec[1][1];
    for (const point of there.vec) point[1] += by;
  } else {
    const vec: Keyframe['vec'] = [
      [frame - 1, value],
      [frame, value],
      [frame + 1, value],
    ];
    curve.bezt.push({ vec, h1: 'auto', h2: 'auto', sel: false });
  }
  calcHandles(curve);
}

/** Puts the keys in the order of their frames, and the handles that look after themselves where they belong. */
export function calcHandles({ bezt }: IpoCurve): void {
  bezt.sort((a, b) => a.vec[1][0] - b.vec[1][0]);
  if (bezt.length < 2) return;
  bezt.forEach((key, at) => {
    const [left, [frame, value], right] = key.vec;
    const before = bezt[at - 1]?.vec[1];
    const after = bezt[at + 1]?.vec[1];
    const back = (before ? frame - before[0] : after![0] - frame) / 3;
    const ahead = (after ? after[0] - frame : frame - before![0]) / 3;
    const slope = slopeAt(before, [frame, value], after);
    place(left, key.h1, -back, slope, before);
    place(right, key.h2, ahead, slope, after);

    function place(handle: Pair, type: Keyframe['h1'], by: number, steep: number, towards: Pair | undefined): void {
      if (type === 'auto') [handle[0], handle[1]] = [frame + by, value + by * steep];
      else if (type === 'vect' && towards)
        [handle[0], handle[1]] = [frame + (towards[0] - frame) / 3, value + (towards[1] - value) / 3];
    }
  });
}

/** A curve lies flat at its ends and where it turns round, so that it never swings past a key. */
function slopeAt(before: Pair | undefined, [frame, value]: Pair, after: Pair | undefined): number {
  if (!before || !after) return 0;
  const rise = (value - before[1]) / (frame - before[0] || 1);
  const next = (after[1] - value) / (after[0] - frame || 1);
  if (rise * next <= 0) return 0;
  const steep = (after[1] - before[1]) / (after[0] - before[0]);
  return Math.sign(steep) * Math.min(Math.abs(steep), 3 * Math.abs(rise), 3 * Math.abs(next));
}

/** The value of one segment at a frame: its parameter is found by halving. */
export function bezierY(p0: Pair, p1: Pair, p2: Pair, p3: Pair, x: number): number {
  const at = (axis: 0 | 1, t: number) => {
    const s = 1 - t;
    return s * s * s * p0[axis] + 3 * s * s * t * p1[axis] + 3 * s * t * t * p2[axis] + t * t * t * p3[axis];
  };
  let low = 0;
  let high = 1;
  let t = 0;
  for (let step = 0; step < 30; step++) {
    t = (low + high) / 2;
    if (at(0, t) < x) low = t;
    else high = t;
  }
  return at(1, t);
}

/** Handles that reach over the whole segment together would send the curve back in time. */
function shortened(key: Pair, handle: Pair, room: number, both: number): Pair {
  if (both <= room || both === 0) return handle;
  const share = room / both;
  return [key[0] + (handle[0] - key[0]) * share, key[1] + (handle[1] - key[1]) * share];
}

function segment(curve: IpoCurve, a: Keyframe, b: Keyframe, frame: number): number {
  const [from, to] = [a.vec[1], b.vec[1]];
  if (curve.ipo === 'constant') return from[1];
  const room = to[0] - from[0];
  if (curve.ipo === 'linear') return from[1] + ((to[1] - from[1]) * (frame - from[0])) / (room || 1);
  const both = Math.abs(a.vec[2][0] - from[0]) + Math.abs(to[0] - b.vec[0][0]);
  return bezierY(from, shortened(from, a.vec[2], room, both), shortened(to, b.vec[0], room, both), to, frame);
}

function beyond(curve: IpoCurve, frame: number, end: Keyframe, handle: Pair): number {
  const [at, value] = end.vec[1];
  if (curve.extrap !== 'linear') return value;
  const run = handle[0] - at;
  return value + (run === 0 ? 0 : ((handle[1] - value) / run) * (frame - at));
}

/** The value of a curve at a frame; a curve without keys is 0. */
export function evalCurve(curve: IpoCurve, frame: number): number {
  const { bezt, extrap } = curve;
  const [first, last] = [bezt[0], bezt.at(-1)];
  if (!first || !last) return 0;
  const [[start, low], [end, high]] = [first.vec[1], last.vec[1]];
  let offset = 0;
  if ((extrap === 'cyclic' || extrap === 'cyclicOffset') && end > start && (frame < start || frame > end)) {
    const rounds = Math.floor((frame - start) / (end - start));
    frame -= rounds * (end - start);
    if (extrap === 'cyclicOffset') offset = rounds * (high - low);
  }
  if (frame <= start) return offset + (frame === start ? low : beyond(curve, frame, first, first.vec[0]));
  if (frame >= end) return offset + (frame === end ? high : beyond(curve, frame, last, last.vec[2]));
  const next = bezt.findIndex(({ vec }) => vec[1][0] >= frame);
  return offset + segment(curve, bezt[next - 1]!, bezt[next]!, frame);
}
