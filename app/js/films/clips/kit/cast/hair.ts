import { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { loft } from '#lib/gpu/shapes.ts';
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
        const [x, y, z] = headPoint(lock * 0.24, 0.72, 1.07);
        head.push(M4.translate(x, y, z), M4.rotY(lock * 0.2), M4.rotX(2.5));
        head.prism(4, 0.022, 0.014, 0, 0.002, 0.002, 0.055, lock % 2 ? palette.mid : palette.hi);
        head.pop();
      }
    },
  },
  crop: { low: -0.3, tip: 0.76, k: 1.04, flare: 0 },
};

/** The cap of hair, lower in the neck than above the face. */
export function hairShell(b: Builder, palette: Palette, { low, tip, k, flare }: Shell): void {
  const border = (yaw: number) => {
    const share = Math.max(0, Math.min(1, (Math.abs(yaw) - 0.75) / 0.6));
    return tip + (low - tip) * share * share * (3 - 2 * share);
  };
  const whole = [-Math.PI, Math.PI] as const;
  skinPatch(b, k + flare, whole, [border, Math.PI / 2], [28, 8], palette.mid);
  skinPatch(b, k - 0.05, whole, [border, 0.9], [28, 2], palette.dark);
  // A band of light around the crown.
  skinPatch(b, k + flare + 0.006, [-2.2, 2.2], [1, 1.14], [18, 1], palette.hi);
}

/** Locks beside the face: where they grow, how long and wide they are, and whether they curl. */
export function sideLocks(
  b: Builder,
  palette: Palette,
  yaw: number,
  length: number,
  width: number,
  curls: number,
): void {
  for (const side of [-1, 1]) {
    const [x, y, z] = headPoint(yaw * side, 0.42, 1.07);
    b.push(M4.translate(x, y, z), M4.rotY(side * 0.5), M4.rotZ(side * 0.05));
    const rings = Array.from({ length: 7 }, (_, at) => {
      const down = at / 6;
      const wave = curls ? 0.012 * Math.sin(down * 9) : 0;
      return {
        y: -length * down,
        rx: width * (0.36 + 0.28 * Math.sin(down * 3.1)) * (1 - 0.75 * down ** 4),
        rz: width * 0.24,
        cx: wave,
        cz: wave,
      };
    }).reverse();
    loft(b, rings, 7, side > 0 ? palette.mid : palette.dark);
    b.pop();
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
  const strands = 9;
  for (let at = 0; at < strands; at++) {
    const away = (at / (strands - 1)) * 2 - 1;
    const yaw = Math.PI + away * spread * 1.7;
    const [x, y, z] = headPoint(yaw, 0.1, 0.98);
    b.push(M4.translate(x, y, z), M4.rotZ(-Math.sign(Math.cos(yaw) || 1) * away * widens * 0.3), M4.rotX(0.05));
    const reach = length * (1 - 0.18 * away * away);
    const rings = Array.from({ length: 7 }, (_, ring) => {
      const down = ring / 6;
      const wave = curls ? 0.012 * Math.sin(down * 8 + at) : 0;
      return { y: -reach * down, rx: R * 0.3 * (1 - 0.7 * down ** 3), rz: R * 0.2, cx: wave, cz: wave * 0.6 };
    }).reverse();
    loft(b, rings, 7, [palette.mid, palette.dark, palette.hi][at % 3]!);
    b.pop();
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
