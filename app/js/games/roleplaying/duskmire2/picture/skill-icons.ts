/** Pictures of what one can do: a glyph on a field in the colour of its element. */
import { skillById } from '../rules/character.ts';
import { shade, TAU } from '../rules/core.ts';
import type { SkillKind } from '../rules/types.ts';
import { line, mk, oval, type Pen, type Point, trace, whenDensityChanges } from './shapes.ts';

const kept = new Map<string, HTMLCanvasElement>();
whenDensityChanges(() => kept.clear());

type Glyph = (c: Pen, s: number) => void;
const fill = (c: Pen, s: number, ...points: readonly Point[]) => {
  trace(
    c,
    points.map(([x, y]) => [x * s, y * s] as const),
    true,
  );
  c.fill();
};
const cut = (c: Pen, s: number, width: number, ...points: readonly Point[]) => {
  c.lineWidth = width * s;
  trace(
    c,
    points.map(([x, y]) => [x * s, y * s] as const),
  );
  c.stroke();
};
const disc = (c: Pen, s: number, x: number, y: number, r: number, ry = r) => {
  c.beginPath();
  c.ellipse(x * s, y * s, r * s, ry * s, 0, 0, TAU);
  c.fill();
};
const arc = (c: Pen, s: number, width: number, x: number, y: number, r: number, from = 0, to = TAU) => {
  c.lineWidth = width * s;
  c.beginPath();
  c.arc(x * s, y * s, r * s, from, to);
  c.stroke();
};
/** In the colour of the field: eyes and gaps. */
const hollow = (c: Pen, draw: () => void) => {
  const { fillStyle, strokeStyle } = c;
  c.fillStyle = c.strokeStyle = 'rgba(10,6,8,.85)';
  draw();
  c.fillStyle = fillStyle;
  c.strokeStyle = strokeStyle;
};
const rays = (c: Pen, s: number, count: number, from: number, to: number, width: number, turn = 0) => {
  for (let at = 0; at < count; at++) {
    const angle = (at / count) * TAU + turn;
    cut(
      c,
      s,
      width,
      [0.5 + Math.cos(angle) * from, 0.5 + Math.sin(angle) * from],
      [0.5 + Math.cos(angle) * to, 0.5 + Math.sin(angle) * to],
    );
  }
};
const beast = (c: Pen, s: number, ear: number, snout: number) => {
  for (const side of [-1, 1]) {
    if (ear > 0.1) fill(c, s, [0.5 + side * 0.08, 0.34], [0.5 + side * 0.3, 0.14], [0.5 + side * 0.28, 0.46]);
    else disc(c, s, 0.5 + side * 0.22, 0.3, 0.1);
  }
  disc(c, s, 0.5, 0.46, 0.25, 0.22);
  fill(c, s, [0.34, 0.5], [0.66, 0.5], [0.5 + snout, 0.84], [0.5 - snout, 0.84]);
  hollow(c, () => {
    for (const side of [-1, 1]) disc(c, s, 0.5 + side * 0.11, 0.44, 0.036);
    disc(c, s, 0.5, 0.76, 0.05, 0.035);
  });
};

export const GLYPH: Readonly<Record<string, Glyph>> = {
  sword: (c, s) => {
    fill(c, s, [0.78, 0.14], [0.84, 0.2], [0.42, 0.66], [0.34, 0.58]);
    cut(c, s, 0.06, [0.26, 0.5], [0.5, 0.74]);
    cut(c, s, 0.07, [0.36, 0.64], [0.2, 0.8]);
  },
  axe: (c, s) => {
    cut(c, s, 0.07, [0.26, 0.84], [0.66, 0.2]);
    fill(c, s, [0.56, 0.2], [0.7, 0.12], [0.88, 0.36], [0.78, 0.54], [0.58, 0.4]);
  },
  hammer: (c, s) => {
    cut(c, s, 0.08, [0.26, 0.84], [0.6, 0.34]);
    fill(c, s, [0.44, 0.12], [0.82, 0.38], [0.7, 0.54], [0.32, 0.28]);
  },
  spear: (c, s) => {
    cut(c, s, 0.05, [0.18, 0.84], [0.7, 0.3]);
    fill(c, s, [0.86, 0.12], [0.78, 0.4], [0.58, 0.24]);
  },
  arrow: (c, s) => {
    for (const off of [-0.14, 0, 0.14]) {
      cut(c, s, 0.035, [0.2 + off, 0.8 + off], [0.7 + off, 0.3 + off]);
      fill(c, s, [0.8 + off, 0.2 + off], [0.76 + off, 0.36 + off], [0.64 + off, 0.24 + off]);
    }
  },
  shield: (c, s) => {
    fill(c, s, [0.5, 0.12], [0.8, 0.22], [0.76, 0.58], [0.5, 0.88], [0.24, 0.58], [0.2, 0.22]);
    hollow(c, () => cut(c, s, 0.05, [0.5, 0.24], [0.5, 0.74]));
    hollow(c, () => cut(c, s, 0.05, [0.32, 0.42], [0.68, 0.42]));
  },
  fire: (c, s) => {
    c.beginPath();
    c.moveTo(0.5 * s, 0.1 * s);
    c.bezierCurveTo(0.62 * s, 0.34 * s, 0.84 * s, 0.42 * s, 0.76 * s, 0.68 * s);
    c.bezierCurveTo(0.7 * s, 0.94 * s, 0.3 * s, 0.94 * s, 0.24 * s, 0.68 * s);
    c.bezierCurveTo(0.2 * s, 0.52 * s, 0.34 * s, 0.46 * s, 0.34 * s, 0.3 * s);
    c.bezierCurveTo(0.44 * s, 0.36 * s, 0.48 * s, 0.24 * s, 0.5 * s, 0.1 * s);
    c.fill();
    hollow(c, () => disc(c, s, 0.5, 0.74, 0.1, 0.13));
  },
  ice: (c, s) => {
    rays(c, s, 6, 0, 0.37, 0.05, 0.52);
    for (let at = 0; at < 6; at++) {
      const angle = (at / 6) * TAU + 0.52;
      const [x, y] = [0.5 + Math.cos(angle) * 0.24, 0.5 + Math.sin(angle) * 0.24];
      for (const side of [-0.7, 0.7])
        cut(c, s, 0.035, [x, y], [x + Math.cos(angle + side) * 0.12, y + Math.sin(angle + side) * 0.12]);
    }
  },
  bolt: (c, s) => fill(c, s, [0.58, 0.08], [0.26, 0.54], [0.46, 0.54], [0.38, 0.92], [0.76, 0.4], [0.54, 0.4]),
  poison: (c, s) => {
    fill(c, s, [0.5, 0.12], [0.72, 0.56], [0.28, 0.56]);
    disc(c, s, 0.5, 0.64, 0.24);
    hollow(c, () => disc(c, s, 0.42, 0.62, 0.05));
    hollow(c, () => disc(c, s, 0.58, 0.7, 0.035));
  },
  eye: (c, s) => {
    c.beginPath();
    c.moveTo(0.1 * s, 0.5 * s);
    c.quadraticCurveTo(0.5 * s, 0.12 * s, 0.9 * s, 0.5 * s);
    c.quadraticCurveTo(0.5 * s, 0.88 * s, 0.1 * s, 0.5 * s);
    c.fill();
    hollow(c, () => disc(c, s, 0.5, 0.5, 0.16));
    disc(c, s, 0.5, 0.5, 0.07);
  },
  star: (c, s) => {
    const points = Array.from({ length: 10 }, (_, at): Point => {
      const far = at % 2 ? 0.16 : 0.4;
      return [0.5 + Math.sin(at * 0.628) * far, 0.5 - Math.cos(at * 0.628) * far];
    });
    fill(c, s, ...points);
  },
  foot: (c, s) => {
    fill(c, s, [0.34, 0.14], [0.58, 0.14], [0.56, 0.54], [0.84, 0.68], [0.84, 0.82], [0.3, 0.82]);
    for (const up of [0.3, 0.46, 0.62]) cut(c, s, 0.035, [0.08, up], [0.26, up]);
  },
  ghost: (c, s) => {
    c.beginPath();
    c.arc(0.5 * s, 0.4 * s, 0.27 * s, Math.PI, 0);
    for (let at = 0; at <= 6; at++) c.lineTo((0.77 - at * 0.09) * s, (at % 2 ? 0.74 : 0.88) * s);
    c.fill();
    hollow(c, () => {
      for (const x of [0.4, 0.6]) disc(c, s, x, 0.42, 0.05, 0.07);
    });
  },
  wall: (c, s) => {
    for (const [x, high] of [
      [0.16, 0.4],
      [0.33, 0.6],
      [0.5, 0.72],
      [0.67, 0.6],
      [0.84, 0.4],
    ] as const)
      fill(c, s, [x - 0.09, 0.86], [x, 0.86 - high], [x + 0.09, 0.86]);
  },
  rock: (c, s) => {
    fill(c, s, [0.3, 0.5], [0.46, 0.36], [0.68, 0.44], [0.74, 0.68], [0.56, 0.86], [0.32, 0.78]);
    for (const off of [0, 0.14, 0.28]) cut(c, s, 0.04, [0.62 + off * 0.7, 0.34 + off], [0.8 + off * 0.4, 0.1 + off]);
  },
  swirl: (c, s) => {
    c.lineWidth = 0.07 * s;
    c.beginPath();
    for (let at = 0; at < 40; at++)
      c.lineTo((0.5 + Math.cos(at * 0.36) * at * 0.0098) * s, (0.5 + Math.sin(at * 0.36) * at * 0.0098) * s);
    c.stroke();
  },
  nova: (c, s) => {
    arc(c, s, 0.05, 0.5, 0.5, 0.2);
    rays(c, s, 10, 0.27, 0.41, 0.05);
    disc(c, s, 0.5, 0.5, 0.07);
  },
  wolf: (c, s) => beast(c, s, 0.2, 0.07),
  bear: (c, s) => beast(c, s, 0, 0.14),
  heart: (c, s) => {
    c.beginPath();
    c.moveTo(0.5 * s, 0.86 * s);
    c.bezierCurveTo(0.02 * s, 0.5 * s, 0.2 * s, 0.08 * s, 0.5 * s, 0.32 * s);
    c.bezierCurveTo(0.8 * s, 0.08 * s, 0.98 * s, 0.5 * s, 0.5 * s, 0.86 * s);
    c.fill();
  },
  wind: (c, s) => {
    for (const [y, wide] of [
      [0.24, 0.62],
      [0.42, 0.5],
      [0.58, 0.36],
      [0.72, 0.24],
      [0.84, 0.12],
    ] as const) {
      c.lineWidth = 0.06 * s;
      c.beginPath();
      c.ellipse((0.5 + (0.5 - y) * 0.1) * s, y * s, (wide / 2) * s, 0.06 * s, -0.1, 0.2, 5.6);
      c.stroke();
    }
  },
  bird: (c, s) => {
    fill(
      c,
      s,
      [0.5, 0.42],
      [0.2, 0.14],
      [0.06, 0.44],
      [0.28, 0.44],
      [0.42, 0.62],
      [0.5, 0.86],
      [0.58, 0.62],
      [0.72, 0.44],
      [0.94, 0.44],
      [0.8, 0.14],
    );
  },
  plant: (c, s) => {
    cut(c, s, 0.05, [0.5, 0.9], [0.5, 0.3]);
    for (const [x, y, side] of [
      [0.5, 0.7, 1],
      [0.5, 0.56, -1],
      [0.5, 0.42, 1],
    ] as const)
      fill(c, s, [x, y], [x + side * 0.14, y - 0.2], [x + side * 0.36, y - 0.18], [x + side * 0.2, y - 0.02]);
    disc(c, s, 0.5, 0.22, 0.09);
  },
  trap: (c, s) => {
    cut(c, s, 0.06, [0.12, 0.78], [0.88, 0.78]);
    for (let at = 0; at < 5; at++)
      fill(c, s, [0.14 + at * 0.15, 0.76], [0.21 + at * 0.15, at % 2 ? 0.3 : 0.18], [0.28 + at * 0.15, 0.76]);
  },
  aura: (c, s) => {
    disc(c, s, 0.5, 0.5, 0.13);
    rays(c, s, 8, 0.19, 0.3, 0.06);
  },
  crown: (c, s) =>
    fill(c, s, [0.16, 0.78], [0.12, 0.3], [0.32, 0.5], [0.5, 0.18], [0.68, 0.5], [0.88, 0.3], [0.84, 0.78]),
  hand: (c, s) => {
    fill(c, s, [0.3, 0.5], [0.7, 0.46], [0.7, 0.74], [0.58, 0.88], [0.4, 0.88], [0.3, 0.74]);
    for (const [x, top] of [
      [0.35, 0.26],
      [0.46, 0.16],
      [0.57, 0.18],
      [0.67, 0.28],
    ] as const)
      cut(c, s, 0.085, [x, 0.54], [x, top]);
    cut(c, s, 0.09, [0.32, 0.72], [0.16, 0.52]);
  },
  shout: (c, s) => {
    fill(c, s, [0.14, 0.42], [0.32, 0.42], [0.52, 0.22], [0.52, 0.78], [0.32, 0.58], [0.14, 0.58]);
    for (const r of [0.14, 0.26, 0.38]) arc(c, s, 0.05, 0.54, 0.5, r, -0.8, 0.8);
  },
  skull: (c, s) => {
    disc(c, s, 0.5, 0.42, 0.3, 0.28);
    fill(c, s, [0.34, 0.62], [0.66, 0.62], [0.62, 0.86], [0.38, 0.86]);
    hollow(c, () => {
      for (const x of [0.39, 0.61]) disc(c, s, x, 0.46, 0.08, 0.09);
      fill(c, s, [0.5, 0.54], [0.54, 0.64], [0.46, 0.64]);
      for (const x of [0.44, 0.5, 0.56]) cut(c, s, 0.02, [x, 0.72], [x, 0.86]);
    });
  },
  bone: (c, s) => {
    cut(c, s, 0.12, [0.3, 0.7], [0.7, 0.3]);
    for (const [x, y] of [
      [0.22, 0.68],
      [0.32, 0.78],
      [0.68, 0.22],
      [0.78, 0.32],
    ] as const)
      disc(c, s, x, y, 0.1);
  },
  golem: (c, s) => {
    c.fillRect(0.35 * s, 0.3 * s, 0.3 * s, 0.35 * s);
    for (const x of [0.25, 0.65]) c.fillRect(x * s, 0.33 * s, 0.1 * s, 0.3 * s);
    for (const x of [0.37, 0.53]) c.fillRect(x * s, 0.65 * s, 0.1 * s, 0.22 * s);
    disc(c, s, 0.5, 0.22, 0.08);
  },
  web: (c, s) => {
    rays(c, s, 8, 0, 0.4, 0.025);
    for (const r of [0.14, 0.26, 0.38]) {
      const points = Array.from(
        { length: 9 },
        (_, at): Point => [0.5 + Math.cos(at * 0.785) * r, 0.5 + Math.sin(at * 0.785) * r],
      );
      cut(c, s, 0.025, ...points);
    }
  },
  bomb: (c, s) => {
    disc(c, s, 0.46, 0.6, 0.27);
    cut(c, s, 0.05, [0.62, 0.38], [0.72, 0.24], [0.84, 0.26]);
    for (const [x, y] of [
      [0.84, 0.12],
      [0.94, 0.2],
      [0.94, 0.34],
    ] as const)
      cut(c, s, 0.03, [0.85, 0.25], [x, y]);
    hollow(c, () => disc(c, s, 0.38, 0.52, 0.05));
  },
};

export function aura(c: Pen, s: number): void {
  c.save();
  c.globalAlpha = 0.6;
  arc(c, s, 2 / s, 0.5, 0.5, 0.4);
  rays(c, s, 12, 0.36, 0.46, 1 / s);
  c.restore();
}

const fields: Readonly<Record<string, readonly [ground: string, glyph: string]>> = {
  fire: ['#5a1c0c', '#ffb050'],
  cold: ['#16305a', '#b8e4ff'],
  light: ['#26265a', '#d8dcff'],
  poison: ['#1c3a14', '#a0e860'],
  magic: ['#3a1c4a', '#e4b8ff'],
  nature: ['#22381c', '#c0e090'],
  holy: ['#4a3a14', '#ffeaa0'],
  phys: ['#3c2c20', '#e8d4b0'],
};

/** A flame may fly, pour, fall from above or sit on a blade: the same glyph is told apart by how it comes. */
const elements = new Set(['fire', 'ice', 'bolt', 'poison']);
const small = (c: Pen, s: number, glyph: Glyph, x: number, y: number, size: number) => {
  c.save();
  c.translate(x * s, y * s);
  glyph(c, s * size);
  c.restore();
};
const ways: Readonly<Partial<Record<SkillKind, (c: Pen, s: number, glyph: Glyph, isLarge: boolean) => void>>> = {
  bolt: (c, s, glyph, isLarge) => {
    small(c, s, glyph, isLarge ? 0.2 : 0.34, isLarge ? 0.02 : 0.08, isLarge ? 0.78 : 0.62);
    for (const off of [0, 0.15, 0.3]) cut(c, s, 0.045, [0.08 + off, 0.62 + off * 0.8], [0.24 + off, 0.5 + off * 0.8]);
  },
  stream: (c, s, glyph) => {
    for (const [x, y, size] of [
      [0.04, 0.6, 0.32],
      [0.24, 0.34, 0.42],
      [0.48, 0.02, 0.52],
    ] as const)
      small(c, s, glyph, x, y, size);
  },
  storm: (c, s, glyph) => {
    small(c, s, glyph, 0.24, 0.4, 0.54);
    for (const x of [0.18, 0.42, 0.66, 0.9]) cut(c, s, 0.05, [x, 0.1], [x - 0.08, 0.34]);
  },
  nova: (c, s, glyph) => {
    small(c, s, glyph, 0.24, 0.24, 0.52);
    arc(c, s, 0.05, 0.5, 0.5, 0.4);
  },
  passive: (c, s, glyph) => {
    small(c, s, glyph, 0.2, 0.14, 0.6);
    cut(c, s, 0.05, [0.16, 0.84], [0.84, 0.84]);
  },
  strike: (c, s, glyph) => {
    small(c, s, GLYPH.sword!, 0.02, 0.32, 0.66);
    small(c, s, glyph, 0.46, 0.04, 0.5);
  },
  shot: (c, s, glyph) => {
    small(c, s, GLYPH.arrow!, 0.0, 0.3, 0.7);
    small(c, s, glyph, 0.48, 0.04, 0.5);
  },
  throw: (c, s, glyph) => {
    small(c, s, GLYPH.spear!, 0.02, 0.28, 0.72);
    small(c, s, glyph, 0.46, 0.04, 0.5);
  },
  summon: (c, s, glyph) => {
    small(c, s, glyph, 0.26, 0.04, 0.48);
    cut(c, s, 0.07, [0.2, 0.9], [0.5, 0.54], [0.8, 0.9]);
    cut(c, s, 0.07, [0.5, 0.54], [0.5, 0.9]);
  },
};

export function skillIcon(id: string, size: number): HTMLCanvasElement {
  const name = `${id}|${size}`;
  const known = kept.get(name);
  if (known) return known;
  const skill = skillById(id);
  const own = skill?.el ?? (Object.keys(skill?.dmg ?? {})[0] || (skill?.kind === 'aura' ? 'holy' : 'phys'));
  const [ground, colour] = fields[own] ?? fields.phys!;
  const made = mk(size, size, (c) => {
    const light = c.createRadialGradient(size * 0.4, size * 0.35, 1, size / 2, size / 2, size * 0.75);
    light.addColorStop(0, shade(ground, 0.25));
    light.addColorStop(1, shade(ground, -0.6));
    c.fillStyle = light;
    c.fillRect(0, 0, size, size);
    c.lineCap = c.lineJoin = 'round';
    const draw = (tone: string) => {
      c.fillStyle = c.strokeStyle = tone;
      if (skill?.kind === 'aura') aura(c, size);
      const glyph = GLYPH[skill?.icon ?? 'star'] ?? GLYPH.star!;
      const way = skill && elements.has(skill.icon) ? ways[skill.kind] : undefined;
      if (way) way(c, size, glyph, Boolean(skill?.blast));
      else glyph(c, size);
    };
    c.save();
    c.translate(1.2, 1.4);
    draw('rgba(0,0,0,.75)');
    c.restore();
    draw(colour);
    line(c, shade(ground, 0.5), 1, [0.5, size - 0.5], [0.5, 0.5], [size - 0.5, 0.5]);
    line(c, '#0a0604', 1, [size - 0.5, 0.5], [size - 0.5, size - 0.5], [0.5, size - 0.5]);
    if (skill?.kind === 'passive') oval(c, shade(colour, -0.3), size - 6, size - 6, 2.4);
  });
  kept.set(name, made);
  return made;
}
