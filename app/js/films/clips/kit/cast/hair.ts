import { Builder } from '#lib/gpu/builder.ts';
import { readColour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { headPoint, R, skinPatch } from './head.ts';

export interface Palette {
  dark: number;
  mid: number;
  hi: number;
}
export interface Shell {
  /** How far down the hair reaches in the neck, and at the forehead; its thickness; how much its edge stands off. */
  low: number;
  tip: number;
  k: number;
  flare: number;
  extra?(head: Builder, back: Builder, palette: Palette): void;
}

/** Colours of hair by style; cast files add their own. */
export const HAIR: Record<string, Palette> = {
  corvella: { dark: 0x3a1c5c, mid: 0x5c2f8a, hi: 0x8a56b8 },
  rissan: { dark: 0x6a1f2e, mid: 0x9c3040, hi: 0xd0566a },
  ondrea: { dark: 0x8a5a20, mid: 0xc08a38, hi: 0xe8c070 },
  witch: { dark: 0x1c2a24, mid: 0x2f4a3c, hi: 0x567a64 },
  boy: { dark: 0x2a1c14, mid: 0x4a3222, hi: 0x6a4a32 },
  crop: { dark: 0x18181c, mid: 0x2c2c34, hi: 0x484854 },
  bald: { dark: 0, mid: 0, hi: 0 },
};

export const SHELLS: Record<string, Shell> = {
  corvella: { low: -0.5, tip: 0.62, k: 1.1, flare: 0.03 },
  rissan: { low: -0.45, tip: 0.56, k: 1.09, flare: 0.02 },
  ondrea: { low: -0.5, tip: 0.7, k: 1.1, flare: 0.03 },
  witch: { low: -0.55, tip: 0.5, k: 1.08, flare: 0.03 },
  boy: {
    low: -0.35,
    tip: 0.66,
    k: 1.09,
    flare: 0.02,
    extra(head, _back, palette) {
      for (let lock = -3; lock <= 3; lock++) {
        const [x, y, z] = headPoint(lock * 0.24, 0.78, 1.1);
        head.push(M4.translate(x, y, z), M4.rotY(lock * 0.22 + 0.1), M4.rotX(2.62));
        head.prism(6, 0.021, 0.011, -0.012, 0.002, 0.002, 0.056, lock % 2 ? palette.mid : palette.hi);
        head.pop();
      }
    },
  },
  crop: { low: -0.3, tip: 0.76, k: 1.04, flare: 0 },
};

/** Tones of single strands side by side, with a ring of light around the crown. */
function tone(palette: Palette, place: number, height: number): number[] {
  const [dark, mid, hi] = [palette.dark, palette.mid, palette.hi].map((colour) => readColour(colour)) as unknown as [
    number[],
    number[],
    number[],
  ];
  const strand = 0.5 + 0.3 * Math.sin(place * 21) + 0.2 * Math.sin(place * 47 + 1);
  const light = Math.exp(-(((height - 1.02) * 5.5) ** 2)) * 0.75 + strand * 0.25;
  const depth = Math.max(0, 0.4 - strand) * 0.8 + Math.max(0, 0.25 - height) * 0.4;
  const mix = (from: readonly number[], to: readonly number[], k: number) =>
    from.map((part, at) => part + (to[at]! - part) * Math.min(1, k));
  return [...mix(mix(mid, dark, depth), hi, light).slice(0, 3), -0.25];
}

/** The cap of hair, lower in the neck than above the face; its edge falls in points. */
export function hairShell(b: Builder, palette: Palette, { low, tip, k, flare }: Shell): void {
  const border = (yaw: number) => {
    const share = Math.max(0, Math.min(1, (Math.abs(yaw) - 0.75) / 0.6));
    const jag = flare > 0 ? 0.07 * Math.abs(Math.sin(yaw * 4.5 + 0.6)) : 0;
    return tip + (low - tip) * share * share * (3 - 2 * share) - jag;
  };
  const [columns, rows] = [44, 9];
  const place = (yaw: number, pitch: number, from: number) => {
    const up = Math.max(0, Math.min(1, (pitch - from) / 0.35));
    const thick = k - 0.045 + (flare + 0.075) * Math.sqrt(up) + 0.011 * Math.abs(Math.sin(yaw * 10)) * (1 - up * 0.6);
    return headPoint(yaw, pitch, thick);
  };
  b.grid(columns, rows, (u, v) => {
    const yaw = (u * 2 - 1) * Math.PI;
    const from = border(yaw);
    const pitch = from + (Math.PI / 2 - from) * v;
    const across = V3.sub(place(yaw + 0.04, pitch, from), place(yaw - 0.04, pitch, from));
    const up = V3.sub(place(yaw, Math.min(1.56, pitch + 0.04), from), place(yaw, Math.min(1.5, pitch - 0.04), from));
    const normal = v > 0.97 ? [0, 1, 0] : V3.cross(across, up);
    return b.vertex(place(yaw, pitch, from), normal, tone(palette, yaw, pitch));
  });
  // Nobody looks under its edge.
  skinPatch(b, k - 0.06, [-Math.PI, Math.PI], [(yaw) => border(yaw) + 0.02, 0.9], [28, 2], palette.dark);
}

/** A lock that hangs from the head: full above, pointed below. */
function hangingLock(
  b: Builder,
  palette: Palette,
  root: V,
  length: number,
  width: number,
  deep: number,
  curls: number,
  seed: number,
): void {
  const steps = 7;
  const away = V3.norm([root[0], 0, root[2]]);
  const across: V = [away[2], 0, -away[0]];
  b.grid(6, steps, (u, v) => {
    const down = 1 - v;
    const wave = (curls ? 0.013 : 0.004) * Math.sin(down * (curls ? 10 : 4) + seed) * down;
    const full = Math.min(1, 0.55 + down * 1.6) * (1 - down ** 3) + 0.02;
    const angle = u * 2 * Math.PI;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    // It falls over the round of the head first, then straight.
    const out = 0.012 * Math.sin(Math.min(1, down * 3) * 1.57) + wave * 0.5;
    const centre = V3.add(V3.add(root, V3.mul(away, out)), V3.add(V3.mul(across, wave), [0, -length * down, 0]));
    const point = V3.add(centre, V3.add(V3.mul(across, s * width * full), V3.mul(away, c * deep * full)));
    return b.vertex(
      point,
      V3.add(V3.mul(across, s), V3.mul(away, c)),
      tone(palette, seed + u * 0.5, 0.55 - down * 0.5 + c * 0.25),
    );
  });
}

/** Locks beside the face: where they grow, how long and wide they are, and whether they curl. */
export function sideLocks(
  b: Builder,
  palette: Palette,
  yaw: number,
  length: number,
  width: number,
  curls: number | boolean,
): void {
  for (const side of [-1, 1]) {
    const root = headPoint((yaw + 0.28) * side, 0.36, 1.05);
    hangingLock(b, palette, root, length * 0.86, width * 0.48, width * 0.3, Number(curls), side * 2);
    const second = headPoint((yaw + 0.02) * side, 0.45, 1.06);
    hangingLock(b, palette, second, length * 0.52, width * 0.3, width * 0.2, Number(curls), side * 3);
  }
}

/** What falls down the back: how far around it reaches, how long it is, whether it curls, how much it widens. */
export function backHair(
  b: Builder,
  palette: Palette,
  spread: number,
  length: number,
  curls: number,
  widens: number,
): void {
  const strands = 11;
  for (let at = 0; at < strands; at++) {
    const away = (at / (strands - 1)) * 2 - 1;
    const yaw = Math.PI + away * spread * 1.75;
    const [x, y, z] = headPoint(yaw, 0.15, 1);
    const root: V = [x * (1 + widens * 0.12), y, z];
    hangingLock(b, palette, root, length * (1.12 - 0.26 * away * away), R * 0.3, R * 0.2, curls, at * 1.7);
  }
}

const locks: Record<string, { side?: [number, number, number, number]; back: [number, number, number, number] }> = {
  corvella: { side: [0.95, 0.4, 0.06, 1], back: [0.8, 0.3, 1, 0.35] },
  rissan: { side: [0.86, 0.34, 0.05, 0], back: [0.62, 0.27, 0, 0.1] },
  ondrea: { side: [0.9, 0.5, 0.065, 1], back: [0.95, 0.34, 1, 0.45] },
  witch: { back: [0.5, 0.26, 0, 0.1] },
};

/** Hair that moves with the head, and hair that swings behind it. */
export function buildHair(style: string): { head: Builder; back: Builder } {
  const [head, back] = [new Builder(), new Builder()];
  const [palette, shell] = [HAIR[style], SHELLS[style]];
  if (!palette || !shell) return { head, back };
  hairShell(head, palette, shell);
  const own = locks[style];
  if (own?.side) sideLocks(head, palette, ...own.side);
  if (own) backHair(back, palette, ...own.back);
  shell.extra?.(head, back, palette);
  return { head, back };
}
