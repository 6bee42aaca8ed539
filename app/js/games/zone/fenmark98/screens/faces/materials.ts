/*
 * Makes materials: functions that take a point and return its colour `c` with the shine values
 * `spec` and `shin`. The factories fix colour and options once, then vary brightness by noise at
 * the point, so the pattern belongs to the place on the solid. Colours are triples from 0 to 1,
 * usually parsed by `tint`.
 */
import { smooth as smoothstep } from '#lib/numbers.ts';
import { fbm3, type Material, noise3, type Vec } from './solids.ts';

const hairShine = 0.28;
/**
 * Nothing is clamped, so a factor above 1 may push a part past 1.
 */
const times = ([r, g, b]: Vec, k: number): Vec => [r * k, g * k, b * k];
export const blend = (a: Vec, b: Vec, t: number): Vec => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
];

/** `#rrggbb` as three parts from 0 to 1. */
export const tint = (text: string): Vec => {
  // Needs exactly six digits, as the top part is not masked. '#ff8000' gives 1, about 0.502 and 0.
  const value = Number.parseInt(text.slice(1), 16);
  return [(value >> 16) / 255, ((value >> 8) & 255) / 255, (value & 255) / 255];
};

export function hair(colour: Vec, scale = 1, length = 1): Material {
  return (x, y, z) => {
    // The frequency along z is far lower than across it, which draws the noise out into strands; a
    // larger `length` stretches them further.
    const strand = noise3(3200 * scale * x, 3200 * scale * y, (700 * scale * z) / length);
    const lock = noise3(260 * x, 260 * y, 260 * z);
    return { c: times(colour, 0.72 + 0.42 * strand * (0.7 + 0.5 * lock)), spec: hairShine, shin: 14 };
  };
}

interface Fabric {
  color: Vec;
  camo?: readonly [Vec, Vec];
  knit?: boolean;
  ribs?: number;
  folds?: boolean;
  spec?: number;
}

export function fabric({ color, camo, knit = false, ribs = 70, folds = false, spec = 0.04 }: Fabric): Material {
  return (x, y, z) => {
    let colour = color;
    if (camo) {
      if (fbm3(16 * x + 3, 16 * y, 16 * z, 3) > 0.56) colour = camo[0];
      // Runs second, so `camo[1]` wins where both patches overlap.
      if (fbm3(22 * x + 9, 22 * y + 4, 22 * z, 3) > 0.6) colour = camo[1];
    }
    let k = 0.93 + 0.1 * noise3(1500 * x, 1500 * y, 1500 * z);
    // `ribs` counts the ridges round the vertical axis. A whole number lets the pattern close
    // where the angle jumps from π to -π.
    if (knit) k *= 0.72 + 0.34 * (0.5 + 0.5 * Math.sin(Math.atan2(x, z) * ribs));
    if (folds) k *= 0.86 + 0.28 * fbm3(40 * x, 12 * y, 40 * z, 2);
    return { c: times(colour, k), spec, shin: 8 };
  };
}

export function leather(colour: Vec, wear = 0.5): Material {
  return (x, y, z) => {
    const crease = fbm3(22 * x, 22 * y, 22 * z, 2);
    const fine = noise3(500 * x, 500 * y, 500 * z);
    const worn = smoothstep(0.55, 0.75, fbm3(11 * x + 5, 11 * y, 11 * z, 2)) * wear;
    // With the default wear of 0.5, a worn spot goes at most 0.225 of the way to the lighter
    // colour.
    const c = blend(times(colour, 0.8 + 0.3 * crease), times(colour, 1.3), 0.45 * worn);
    return { c: times(c, 0.97 + 0.05 * fine), spec: 0.3, shin: 16 };
  };
}

export function plate(colour: Vec, grooves = 0): Material {
  return (x, y, z) => {
    // Grooves repeat every π / `grooves` in height; 0 turns them off.
    const groove = grooves ? smoothstep(0.82, 0.95, Math.abs(Math.sin(y * grooves))) : 0;
    const scratch = noise3(400 * x, 60 * y, 400 * z);
    const dirt = fbm3(30 * x, 30 * y, 30 * z, 2);
    return {
      c: times(colour, (0.85 + 0.25 * dirt) * (1 - 0.45 * groove) * (0.95 + 0.1 * scratch)),
      spec: 0.3,
      shin: 30,
    };
  };
}

export const plain =
  (colour: Vec, spec = 0.05, shin = 10): Material =>
  () => ({ c: colour, spec, shin });
