/*
 * Works out how a material looks at one point. `lookAt` starts from the material's own values,
 * lets the surface's image replace the colour, then runs the texture channels in order. Each
 * channel finds its coordinates, reads its texture and changes the parts of the look that `mapto`
 * selects, so later channels build on earlier results. The two texels at module level are
 * overwritten by each read, so values are copied out first.
 */
import { clamp } from '#lib/numbers.ts';
import type { Material, MTex } from '../data/types.ts';
import { apply, applyTurn, cross, invert, type Mat4, normalize, type Vec3 } from '../math.ts';
import { readImage } from '../textures/image-texture.ts';
import { blendCol, texmap } from '../textures/mapping.ts';
import { newTexel, textureAt } from '../textures/texture.ts';
import type { Surface } from './database.ts';

/** A point of a surface that is to be shaded. */
export class SurfacePoint {
  place: Vec3 = [0, 0, 0];
  /** Towards the viewer's side. */
  normal: Vec3 = [0, 0, 1];
  /** From the eye to the point, of length 1. */
  view: Vec3 = [0, 0, -1];
  orco: Vec3 = [0, 0, 0];
  uv: [number, number] = [0, 0];
  sticky: [number, number] = [0, 0];
  colour: Vec3 = [1, 1, 1];
  /** Its place in the picture, −1 to 1. */
  window: [number, number] = [0, 0];
}

/** What a material is like at one point, after its textures. */
export interface Look {
  colour: Vec3;
  spec: Vec3;
  mirror: Vec3;
  reflected: Vec3;
  ref: number;
  shine: number;
  hard: number;
  alpha: number;
  emit: number;
  normal: Vec3;
}

const texel = newTexel();
const beside = newTexel();

/** Where a channel looks in its texture. */
function coordinates({ texco, object }: MTex, point: SurfacePoint, surface: Surface | null): Vec3 {
  switch (texco) {
    case 'orco':
      return point.orco;
    case 'object':
      // Without an object to refer to, the point's place is used unchanged.
      return object ? apply(inverseOf(object.obmat), point.place) : point.place;
    case 'uv':
      // Moves 0 to 1 onto −1 to 1, so 0.75 becomes 0.5.
      return [point.uv[0] * 2 - 1, point.uv[1] * 2 - 1, 0];
    case 'sticky':
      return [...point.sticky, 0];
    case 'win':
      return [...point.window, 0];
    case 'nor':
      return point.normal;
    case 'refl': {
      const { view: v, normal: n } = point;
      // Mirrors the view at the normal, which must have length 1: (0, 0, −1) on a normal of (0, 0,
      // 1) becomes (0, 0, 1).
      const twice = 2 * (v[0] * n[0] + v[1] * n[1] + v[2] * n[2]);
      return [v[0] - twice * n[0], v[1] - twice * n[1], v[2] - twice * n[2]];
    }
    case 'view':
      return point.view;
    default:
      return surface ? point.place : point.orco;
  }
}

/**
 * Keyed by the matrix object, not its numbers: a matrix changed in place would still get its old
 * inverse. The weak keys let an entry go together with its matrix.
 */
const inverses = new WeakMap<Mat4, Mat4>();
function inverseOf(matrix: Mat4): Mat4 {
  let inverse = inverses.get(matrix);
  if (!inverse) inverses.set(matrix, (inverse = invert(matrix)));
  return inverse;
}

/** How much the texture rises along each axis of its own space. */
function slope(channel: MTex, co: Vec3, value: number): Vec3 {
  // The rise is the difference over a small step: 0.5 here and 0.51 beside it give 0.01 / 0.02 =
  // 0.5. `value` must therefore be the unturned reading at `co`.
  const step = 0.02;
  return [0, 1, 2].map((axis) => {
    const near = [...co] as Vec3;
    near[axis]! += step;
    const [x, y, z] = texmap(channel, near);
    textureAt(channel.tex!, x, y, z, beside);
    return (beside.value - value) / step;
  }) as Vec3;
}

/** Tilts the normal so that light parts of the texture stand out. */
function bump(
  channel: MTex,
  point: SurfacePoint,
  surface: Surface | null,
  co: Vec3,
  value: number,
  share: number,
  look: Look,
): void {
  const rise = slope(channel, co, value);
  let tilt: Vec3;
  // These coordinates are flat and have no directions in space, so the rise is laid along two
  // directions built across the normal.
  if (['uv', 'sticky', 'win'].includes(channel.texco)) {
    // A normal close to the z axis needs another helper, since the cross product of parallel
    // vectors is zero and gives no direction.
    const up: Vec3 = Math.abs(point.normal[2]) > 0.95 ? [0, 1, 0] : [0, 0, 1];
    const right = normalize(cross(up, point.normal));
    const above = cross(point.normal, right);
    tilt = [0, 1, 2].map((i) => right[i]! * rise[0] + above[i]! * rise[1]) as Vec3;
  } else tilt = surface && channel.texco === 'orco' ? applyTurn(surface.object.obmat, rise) : rise;
  // `neg` acts here as a sign because the slope comes from unturned values.
  const strength = 0.12 * share * (channel.neg ? -1 : 1);
  // Starting from `look.normal` rather than `point.normal` lets the tilts of several channels add
  // up.
  look.normal = normalize([0, 1, 2].map((i) => look.normal[i]! - tilt[i]! * strength) as Vec3);
}

/** The material at a point with all its texture channels laid over each other. */
export function lookAt(material: Material, point: SurfacePoint, surface: Surface | null): Look {
  const { r, g, b, specr, specg, specb, mirr, mirg, mirb, ref, spec, hard, alpha, emit, mode } = material;
  // The look begins with the point's own colour and normal arrays, so later steps assign new
  // arrays instead of writing into these.
  const look: Look = {
    colour: mode.vcolPaint ? point.colour : [r, g, b],
    spec: [specr, specg, specb],
    mirror: [mirr, mirg, mirb],
    reflected: [0, 0, 0],
    ref,
    shine: spec,
    hard,
    alpha,
    emit,
    normal: point.normal,
  };
  if (surface?.image?.pix) {
    // Wrapping repeats the image: 1.25 reads at 0.25, and −0.25 at 0.75.
    readImage(surface.image, wrap(point.uv[0]), wrap(point.uv[1]), true, true, texel);
    look.colour = [texel.r, texel.g, texel.b];
    look.alpha *= texel.alpha;
  }
  // Stencil channels multiply: two with a value of 0.5 leave 0.25 for the channels after them. A
  // channel is not weakened by its own stencil.
  let open = 1;
  for (const channel of material.mtex)
    if (channel?.tex && channel.tex.type !== 'none') open *= applyChannel(channel, open);
  return look;

  /** Gives how much of the following channels still shows. */
  function applyChannel(channel: MTex, stencil: number): number {
    const { mapto, colfac, varfac, norfac, def_var, blendtype, neg, noRGB } = channel;
    const co = coordinates(channel, point, surface);
    const [x, y, z] = texmap(channel, co);
    textureAt(channel.tex!, x, y, z, texel);
    // Kept before `neg` and `noRGB` change the value, because `bump` compares it with fresh
    // readings.
    const raw = texel.value;
    let { value, coloured } = texel;
    let colour: Vec3 = [texel.r, texel.g, texel.b];
    if (neg) {
      value = 1 - value;
      colour = [1 - colour[0], 1 - colour[1], 1 - colour[2]];
    }
    if (noRGB && coloured) {
      // The weights add up to 1, so white stays 1. From here the texture counts as uncoloured, and
      // the channel's own colour is laid on with this value as its share.
      value = 0.35 * colour[0] + 0.45 * colour[1] + 0.2 * colour[2];
      coloured = false;
    }
    const share = (coloured ? texel.alpha : value) * stencil;
    const own: Vec3 = coloured ? colour : [channel.r, channel.g, channel.b];
    if (mapto.col) look.colour = blendCol(blendtype, look.colour, own, share * colfac);
    if (mapto.csp) look.spec = blendCol(blendtype, look.spec, own, share * colfac);
    if (mapto.cmir) {
      const { mirror, reflected } = look;
      // Reflections are summed from zero, tinted by the mirror colour as it stands after this
      // channel's `csp` and earlier steps; `blendtype` plays no part.
      look.reflected = [0, 1, 2].map((i) => reflected[i]! + own[i]! * mirror[i]! * share * colfac) as Vec3;
    }
    const strength = clamp(value * stencil * varfac, 0, 1);
    // Moves a number towards `def_var`, scaled to its range: a hardness of 50 with `def_var` 0.5
    // and strength 0.5 heads for 64 and ends at 57.
    const towards = (now: number, range = 1) => now + (def_var * range - now) * strength;
    if (mapto.ref) look.ref = towards(look.ref);
    if (mapto.spec) look.shine = towards(look.shine);
    if (mapto.hard) look.hard = towards(look.hard, 128);
    if (mapto.alpha) look.alpha = towards(look.alpha);
    if (mapto.emit) look.emit = towards(look.emit);
    if (mapto.nor) bump(channel, point, surface, co, raw, norfac * stencil, look);
    // A channel that is no stencil gives 1 and so leaves the following ones untouched.
    return channel.stencil ? value : 1;
  }
}

const wrap = (value: number) => value - Math.floor(value);
