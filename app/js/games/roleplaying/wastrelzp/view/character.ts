/*
 * Shapes one person's head by bending a common head surface with small traits drawn from how he
 * looks. The same look gives the same seed, so the face comes out the same as long as the draws
 * keep their order. headOf returns a point function over angle and height, and a normal function
 * that measures slopes on that point function, so the two agree. netNormals does the like for
 * places already laid out as a grid.
 */
import { rng, smooth } from '../rules/core.ts';
import type { Look, Triple3 } from '../rules/records.ts';
import { G2, HC, headPoint, noseAt } from './head.ts';
import { vec } from './m4.ts';

export const isGrey = ({ hairCol }: Look): boolean => {
  const [r, g, b] = hairCol ?? [0, 0, 0];
  return r > 120 && Math.max(r, g, b) - Math.min(r, g, b) < 14;
};

/** What makes one head differ from the next, all around 0. */
function traits(look: Look) {
  const letters = `${look.top}${look.hair}${look.topCol}${look.hairCol}`;
  // A rolling sum kept below 9973; without a faceSeed it starts from 5.
  const seed = [...letters].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, look.faceSeed ?? 5);
  const draw = rng(seed * 7 + 3);
  const about = (size: number) => (draw() + draw() - 1) * size;
  const isChild = !!look.age && look.age < 14;
  const [plump, old] = [isChild ? 0.3 : (look.build ?? 0.5) - 0.45, isGrey(look) ? 1 : 0];
  // Each about() takes two draws, so the order of these fields is part of the face: moving one
  // changes the later ones.
  return {
    long: about(0.09) - plump * 0.04 - (isChild ? 0.08 : 0),
    jaw: about(0.2) + plump * 0.2,
    temple: about(0.09),
    cheek: about(0.006) + plump * 0.013 - old * 0.002,
    jowl: old * 0.0045 + Math.max(0, plump) * 0.008,
    nose: isChild ? -0.9 : about(0.9) + old * 0.25,
    broad: about(0.5) + plump * 0.4,
    hump: about(0.006),
    tip: about(0.011) - old * 0.004,
    brow: about(0.005),
    chin: about(0.013) - plump * 0.006,
    lips: about(0.004) - old * 0.0015,
    hollow: Math.max(0, -plump) * 0.006 + old * 0.0015,
  };
}

/** The ways out of a net of places, by their neighbours; its rows go up, its columns around. */
export function netNormals(net: readonly (readonly Triple3[])[]): Triple3[][] {
  return net.map((row, r) =>
    row.map((at, i) => {
      // Edge rows and columns stand in for their own missing neighbour, so the slope there is
      // one-sided, and the columns do not wrap.
      const [above, below] = [net[Math.min(net.length - 1, r + 1)]![i]!, net[Math.max(0, r - 1)]![i]!];
      const around = vec.sub(row[Math.min(row.length - 1, i + 1)]!, row[Math.max(0, i - 1)]!);
      const n = vec.cross(vec.sub(above, below), around);
      // Where neighbours coincide the cross product is near zero and has no direction, so the way
      // out from HC, tipped up a little, is used.
      return vec.norm(vec.len(n) >= 1e-9 ? n : vec.add(vec.sub(at, HC), [0, 0.02, 0]));
    }),
  );
}

export interface Head {
  point(ph: number, dy: number): Triple3;
  normal(ph: number, dy: number): Triple3;
}

/** Somebody's own head: the common one, drawn longer, broader, with his nose and his chin. */
export function headOf(look: Look): Head {
  const own = traits(look);
  const fem = look.sex === 'f';
  const mild = fem ? 0.7 : 1;
  const point = (ph: number, dy: number): Triple3 => {
    const [px, , pz] = vec.sub(headPoint(ph, dy, fem), HC);
    const front = Math.max(0, Math.cos(ph));
    const side = Math.abs(px);
    const wide = 1 + own.jaw * mild * smooth(-0.01, -0.085, dy) + own.temple * smooth(0.01, 0.06, dy);
    const y = HC[1] + dy * (1 + own.long * mild);
    // Everything below fades out with front, so leaving here for the back half makes no seam at
    // the sides.
    if (front === 0) return [HC[0] + px * wide, y, HC[2] + pz];
    const broad = 1 + own.broad * 0.35 * front * G2(side, dy, 0.008, -0.036, 0.014, 0.013);
    const [cheek, hollow] = [
      own.cheek * G2(side, dy, 0.05, -0.03, 0.03, 0.026),
      own.hollow * G2(side, dy, 0.05, -0.055, 0.02, 0.02),
    ];
    const jowl = own.jowl * G2(side, dy, 0.04, -0.088, 0.03, 0.02);
    const out = (cheek - hollow + jowl) * Math.min(1, front * 2);
    const ahead =
      noseAt(px, dy, own.nose * 0.42 * mild) +
      own.hump * mild * G2(side, dy, 0, -0.004, 0.007, 0.012) +
      own.brow * mild * G2(side, dy, 0, 0.024, 0.05, 0.009) +
      own.chin * mild * G2(side, dy, 0, -0.101, 0.024, 0.016) +
      own.lips * G2(side, dy, 0, -0.06, 0.022, 0.011);
    const r = Math.hypot(px, pz) || 1;
    const drop = own.tip * mild * front * G2(side, dy, 0, -0.034, 0.012, 0.01);
    return [
      HC[0] + px * wide * broad + (px / r) * out,
      y + drop,
      HC[2] + pz + (pz / r) * out - ahead * Math.min(1, front * 1.4),
    ];
  };
  const normal = (ph: number, dy: number): Triple3 => {
    const around = vec.sub(point(ph + 0.004, dy), point(ph - 0.004, dy));
    const up = vec.sub(point(ph, dy + 0.0015), point(ph, dy - 0.0015));
    const n = vec.cross(up, around);
    return vec.norm(vec.len(n) >= 1e-9 ? n : vec.add(vec.sub(point(ph, dy), HC), [0, 0.02, 0]));
  };
  return { point, normal };
}
