import { type Chance, hash, rng } from '../rules/core.ts';
import { DECALS, decalSize } from './decals.ts';
import { fbm, type Rgb, Tex } from './tex.ts';

type Painter = (rnd: Chance) => Tex;

const rivets = (t: Tex) => {
  for (const qx of [0, 64])
    for (const qy of [0, 64])
      for (const [x, y] of [
        [8, 8],
        [56, 8],
        [8, 56],
        [56, 56],
      ] as const) {
        t.circle(qx + x, qy + y, 2.5, '#8a8078');
        t.circle(qx + x + 0.7, qy + y + 0.7, 1.2, '#2a2420', 0.8);
      }
};

const planks = (rnd: Chance, size: number, count: number, paint: string, seed: number): Tex => {
  const t = new Tex(size).fill(paint);
  const width = size / count;
  const grain = fbm(size, 4, 4, seed);
  for (let y = 0; y < size; y++) {
    const plank = Math.floor(y / width);
    const inside = y - plank * width;
    for (let x = 0; x < size; x++) {
      const value = grain[((y * 5) % size) * size + (((x >> 2) + plank * 37) % size)]!;
      t.mul(x, y, (0.72 + value * 0.6) * (0.9 + ((plank * 7) % 5) * 0.05) * (inside < 2 ? 0.4 : inside < 3 ? 1.2 : 1));
    }
  }
  for (let plank = 0; plank < count; plank++) {
    const x = rnd.int(size);
    t.line(x, plank * width, x, (plank + 1) * width - 1, '#1c120a', 0.7);
    for (const aside of [-5, 5]) t.circle(x + aside, (plank + 0.5) * width, 1.4, '#2a2420', 0.8);
  }
  return t;
};

/** Surfaces, each painted once from its name. */
export const GEN: Readonly<Record<string, Painter>> = {
  gfloor(rnd) {
    const t = new Tex(256).fill('#6e5d4c').blocks(rnd, 2, 2, false, 3, '#6e5d4c', 0.22, 3);
    t.noise(fbm(256, 8, 5, 11), 0.55).tint(fbm(256, 4, 3, 12), '#4a3a2c', 0.5);
    for (let at = 0; at < 9; at++) t.crack(rnd, rnd.int(256), rnd.int(256), 20 + 40 * rnd(), [30, 24, 20]);
    return t;
  },
  gfloor2(rnd) {
    const t = new Tex(128).fill('#5e5046').blocks(rnd, 2, 2, false, 2, '#5e5046', 0.12, 2);
    for (const cx of [32, 96])
      for (const cy of [32, 96])
        for (let y = -14; y <= 14; y++)
          for (let x = -14; x <= 14; x++) {
            const far = Math.abs(x) + Math.abs(y);
            if (far <= 14) t.set(cx + x, cy + y, '#7a3a26', far > 11 ? 0.9 : 0.55);
          }
    return t.noise(fbm(128, 8, 4, 21), 0.45);
  },
  gtrim() {
    const t = new Tex(128, 64).fill('#6c5638').noise(fbm(128, 8, 3, 61), 0.4);
    for (const [row, factor] of [
      [0, 0.5],
      [1, 0.7],
      [8, 1.3],
      [55, 0.7],
      [62, 1.3],
      [63, 0.5],
    ] as const)
      t.mulRow(row, factor);
    for (let at = 0; at < 4; at++) {
      const x = 16 + 32 * at;
      t.circle(x, 32, 12, '#8d7248');
      t.circle(x, 32, 12, '#3a2c1a', 0.35, 2);
      t.circle(x, 32, 7, '#4e3c24');
      t.circle(x - 2, 30, 3, '#b09060', 0.6);
      t.line(x + 16, 14, x + 16, 50, '#3a2c1a', 0.8);
    }
    return t;
  },
  gskull() {
    const t = new Tex(128, 64).fill('#5e4a36').noise(fbm(128, 8, 3, 71), 0.4);
    for (let at = 0; at < 4; at++) {
      const x = 16 + 32 * at;
      t.circle(x, 28, 11, '#c8b890', 1, 2);
      t.rect(x - 6, 36, 12, 7, '#b8a880');
      for (const eye of [-4, 4]) t.circle(x + eye, 27, 3, '#201810');
      for (const tooth of [-5, -2, 1, 4]) t.line(x + tooth, 37, x + tooth, 42, '#302418');
      t.circle(x, 31, 1.5, '#302418');
    }
    t.mulRow(0, 0.5);
    t.mulRow(63, 0.5);
    return t;
  },
  gmetal(rnd) {
    const t = new Tex(128).fill('#4a4440').blocks(rnd, 2, 2, false, 2, '#4a4440', 0.15, 2);
    rivets(t);
    return t.noise(fbm(128, 8, 5, 101), 0.5).tint(fbm(128, 4, 4, 102), '#7a4020', 0.6);
  },
  techfloor() {
    const t = new Tex(64).fill('#545860');
    for (let y = 0; y < 64; y += 8)
      for (let x = (y / 8) % 2 ? 4 : 0; x < 64; x += 8) {
        t.line(x + 1, y + 2, x + 4, y + 5, '#2a2c30', 0.6);
        t.line(x, y + 2, x + 3, y + 5, '#8a9098');
      }
    return t.noise(fbm(64, 4, 3, 161), 0.3);
  },
  tech(rnd) {
    const t = new Tex(128).fill('#4a5058').blocks(rnd, 4, 2, false, 2, '#4a5058', 0.1, 2);
    t.rect(12, 44, 40, 6, '#6ab0ff', 0.9);
    t.rect(76, 108, 30, 4, '#ffb040', 0.9);
    for (let at = 0; at < 6; at++) t.rect(80 + 6 * at, 14, 3, 20, '#2a3038');
    return t.noise(fbm(128, 8, 4, 171), 0.3);
  },
  lava() {
    const t = new Tex(128).fill('#c83808');
    const field = fbm(128, 4, 5, 201);
    field.forEach((v, at) => {
      t.d.set([255 * Math.min(1, 1.6 * v), 200 * Math.max(0, v - 0.35) * 2.2, 40 * Math.max(0, v - 0.6) * 4], at * 4);
    });
    return t;
  },
  marble(rnd) {
    const t = new Tex(128).fill('#8a8078');
    const field = fbm(128, 4, 5, 241);
    for (let y = 0; y < 128; y++)
      for (let x = 0; x < 128; x++) t.mul(x, y, 0.75 + 0.35 * Math.abs(Math.sin((x + 90 * field[y * 128 + x]!) / 9)));
    const joints = new Tex(128).fill('#ffffff').blocks(rnd, 2, 2, false, 1, '#ffffff', 0, 0);
    for (let at = 0; at < t.d.length; at += 4)
      if (joints.d[at]! < 200) for (let part = 0; part < 3; part++) t.d[at + part]! *= 0.5;
    return t;
  },
  slime() {
    const t = new Tex(128).fill('#2c6a14');
    fbm(128, 4, 5, 211).forEach((v, at) => {
      const bubble = v > 0.62 ? 60 : 0;
      t.d.set([40 + 70 * v + bubble, 70 + 150 * v + bubble, 14 + 30 * v + bubble / 2], at * 4);
    });
    return t;
  },
  gwall(rnd) {
    const t = new Tex(256).fill('#6a5a4c').blocks(rnd, 4, 6, true, 3, '#70604f', 0.2, 2);
    t.noise(fbm(256, 16, 4, 31), 0.5).tint(fbm(256, 4, 3, 32), '#3c3428', 0.45);
    for (let at = 0; at < 5; at++) t.crack(rnd, rnd.int(256), rnd.int(256), 18 + 26 * rnd(), [34, 28, 24]);
    return t;
  },
  gbrick(rnd) {
    const t = new Tex(128).fill('#70402c').blocks(rnd, 4, 8, true, 2, '#7c4830', 0.26, 1);
    return t.noise(fbm(128, 16, 3, 41), 0.45).tint(fbm(128, 4, 3, 42), '#2e2420', 0.4);
  },
  gceil(rnd) {
    const t = new Tex(128).fill('#4a4038').blocks(rnd, 1, 1, false, 8, '#50463c', 0, 6);
    t.circle(64, 64, 20, '#5e5244', 1, 2);
    t.circle(64, 64, 12, '#3c342c');
    return t.noise(fbm(128, 8, 4, 51), 0.45);
  },
  gwood: (rnd) => planks(rnd, 128, 4, '#7a5230', 81),
  crate(rnd) {
    const t = planks(rnd, 64, 4, '#a0743c', 82);
    for (const at of [0, 56]) {
      t.rect(at, 0, 8, 64, '#6e4a22', 0.85);
      t.rect(0, at, 64, 8, '#7c5428', 0.85);
    }
    for (let at = 8; at < 56; at++) t.rect(at - 3, at, 7, 1, '#6e4a22', 0.8);
    return t;
  },
  techwall(rnd) {
    const t = new Tex(128).fill('#565c66').blocks(rnd, 2, 2, false, 3, '#5a626e', 0.08, 3);
    t.rect(0, 60, 128, 8, '#c88a20', 0.55);
    for (let x = 0; x < 128; x += 16) for (let y = 0; y < 8; y++) t.rect(x + y, 60 + y, 8, 1, '#1e1e20', 0.8);
    rivets(t);
    return t.noise(fbm(128, 8, 4, 181), 0.35).tint(fbm(128, 4, 3, 182), '#2c3038', 0.4);
  },
  rust(rnd) {
    const t = new Tex(128).fill('#6a4630').blocks(rnd, 1, 4, false, 2, '#74503a', 0.1, 2);
    for (let y = 16; y < 128; y += 32) for (let x = 8; x < 128; x += 16) t.circle(x, y, 2, '#9a7a5c');
    return t.noise(fbm(128, 8, 5, 191), 0.55).tint(fbm(128, 4, 4, 192), '#a0501c', 0.6);
  },
  grate() {
    const t = new Tex(64).fill('#2a2c30');
    for (let at = 0; at < 64; at += 8) {
      t.rect(at, 0, 3, 64, '#767c84');
      t.rect(0, at, 64, 2, '#5e646c');
    }
    return t.noise(fbm(64, 8, 3, 151), 0.4);
  },
  cobble(rnd) {
    const t = new Tex(256).fill('#4a463e');
    for (let row = 0; row < 12; row++)
      for (let column = 0; column < 12; column++) {
        const x = (column + (row % 2) / 2 + 0.5) * (256 / 12) + rnd.crandom() * 1.5;
        const shade = 96 + rnd() * 44;
        t.circle(x, (row + 0.5) * (256 / 12), 9.4, [shade, shade * 0.95, shade * 0.86], 1, 2);
      }
    return t.noise(fbm(256, 16, 4, 131), 0.4).tint(fbm(256, 4, 3, 132), '#4e5a34', 0.35);
  },
  rooftile(rnd) {
    const t = new Tex(128).fill('#3a2420');
    for (let row = 7; row >= 0; row--)
      for (let column = 0; column < 8; column++) {
        const shade = 0.8 + rnd() * 0.4;
        const colour: Rgb = [140 * shade, 62 * shade, 44 * shade];
        t.circle((column + (row % 2) / 2 + 0.5) * 16, row * 16 + 8, 9, colour, 1, 2);
      }
    return t.noise(fbm(128, 8, 4, 141), 0.35);
  },
  organ() {
    const t = new Tex(128).fill('#3a2414');
    for (let pipe = 0; pipe < 8; pipe++) {
      const x = pipe * 16 + 8;
      const top = 14 + Math.abs(pipe - 3.5) * 6;
      for (let dx = -6; dx <= 6; dx++) {
        const shade = 0.55 + 0.5 * Math.cos((dx + 2) / 4.4);
        t.rect(x + dx, top, 1, 112 - top, [214 * shade, 176 * shade, 84 * shade]);
      }
      t.rect(x - 3, 88, 7, 5, '#1a0e06');
    }
    t.rect(0, 112, 128, 16, '#5a3818');
    return t.noise(fbm(128, 8, 3, 311), 0.25);
  },
  /** Only how thick the clouds are. */
  clouds() {
    const t = new Tex(256);
    fbm(256, 4, 6, 301).forEach((v, at) => {
      t.d.set([v * 255, v * 255, v * 255, 255], at * 4);
    });
    return t;
  },
  lamp() {
    const t = new Tex(32).fill('#fff6dc');
    for (const at of [0, 1, 30, 31]) {
      t.rect(at, 0, 1, 32, '#5a5040');
      t.rect(0, at, 32, 1, '#5a5040');
    }
    return t;
  },
};

export const DECALGEN = DECALS;
export const isDecal = (key: string): boolean => Object.hasOwn(DECALS, key);

/** The picture of a name; a name that nobody has painted cannot be overlooked. */
export function genTexture(key: string): Tex {
  const rnd = rng(hash(key));
  if (Object.hasOwn(GEN, key)) return GEN[key]!(rnd);
  if (!isDecal(key)) return new Tex(8).fill('#ff00ff');
  const t = new Tex(...decalSize(key));
  DECALS[key]!(t, rnd);
  return t;
}
