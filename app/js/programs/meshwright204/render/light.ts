/*
 * Works out the colour of surface points under the lamps of a scene. `shade` takes the look of a
 * point from `lookAt`, has `gather` add up what the lamps give, and mixes both with ambient light
 * and exposure. For a lamp, `gather` calls `reachOf` first, because that fills the shared
 * direction `way` which the diffuse and glance sums read afterwards. `texel` and `way` are scratch
 * space, so their values must be used before the next texture or lamp overwrites them.
 */
import { clamp } from '#lib/numbers.ts';
import type { World } from '../data/types.ts';
import { apply, dot, type Vec3 } from '../math.ts';
import { texmap } from '../textures/mapping.ts';
import { newTexel, textureAt } from '../textures/texture.ts';
import type { Surface } from './database.ts';
import { type RenderLamp, shadowFactor } from './shadow.ts';
import { type Look, lookAt, type SurfacePoint } from './surface-look.ts';

const texel = newTexel();

/** The lamp's colour at a point, with the textures it throws. */
function lampColour({ lamp, inverse }: RenderLamp, place: Vec3): Vec3 {
  let colour: Vec3 = [lamp.r, lamp.g, lamp.b];
  for (const channel of lamp.mtex) {
    if (!channel?.tex || channel.tex.type === 'none') continue;
    let co = place;
    if (channel.texco !== 'glob') {
      co = apply(inverse, place);
      // Dividing by the depth times the tangent of half the angle puts a spot's edge at 1 at
      // whatever depth: with 90 degrees, a point 5 aside and 5 deep gives 5 / 5 = 1.
      const reach = lamp.type === 'spot' ? Math.tan((lamp.spotsize * Math.PI) / 360) : 1;
      const far = Math.max(0.001, -co[2]) * reach;
      co = [co[0] / far, co[1] / far, 0];
    }
    const [x, y, z] = texmap(channel, co);
    textureAt(channel.tex, x, y, z, texel);
    const own = texel.coloured ? [texel.r, texel.g, texel.b] : [channel.r, channel.g, channel.b];
    const share = clamp((texel.coloured ? texel.alpha : texel.value) * channel.colfac, 0, 1);
    // The texture multiplies the lamp's colour: 0.8 with a share of 0.5 and a texture value of 0.2
    // becomes 0.8 * 0.6 = 0.48.
    colour = colour.map((value, i) => value * (1 - share + share * own[i]!)) as Vec3;
  }
  return colour;
}

/** Writes the way to the lamp into `way` and gives how strong its light is at a point, without shadows. */
export function reachOf(source: RenderLamp, place: Vec3, way: Vec3): number {
  const { lamp, place: from, towards } = source;
  if (lamp.type === 'sun' || lamp.type === 'hemi') {
    way[0] = towards[0];
    way[1] = towards[1];
    way[2] = towards[2];
    return lamp.energy;
  }
  const dx = from[0] - place[0];
  const dy = from[1] - place[1];
  const dz = from[2] - place[2];
  // At the lamp itself the distance is 0; the tiny fallback leaves `way` at zero instead of NaN,
  // and `gather` then skips the lamp because nothing faces it.
  const far = Math.sqrt(dx * dx + dy * dy + dz * dz) || 1e-6;
  way[0] = dx / far;
  way[1] = dy / far;
  way[2] = dz / far;
  const { dist, mode, quad1, quad2 } = lamp;
  // Without `quad` the light is halved at `dist`: 20 / (20 + 20) = 0.5. With quad1 0 and quad2 1
  // it is halved there too but falls faster beyond: at 40 it is 20 / (20 + 80) = 0.2 instead of
  // 0.33.
  let strength = mode.quad
    ? dist / (dist + quad1 * far + (quad2 * far * far) / Math.max(0.001, dist))
    : dist / (dist + far);
  if (mode.sphere) strength *= clamp((dist - far) / dist, 0, 1);
  if (lamp.type === 'spot') strength *= inCone(source, place, way);
  return strength * lamp.energy;
}

/** How much of a spot's cone a point is in: its edge is soft. */
function inCone(source: RenderLamp, place: Vec3, way: Vec3): number {
  const { lamp, towards, inverse } = source;
  const half = (lamp.spotsize * Math.PI) / 360;
  const edge = Math.cos(half);
  let inside = dot(way, towards);
  if (inside <= 0) return 0;
  // Taking the larger of the two sideways distances makes the cone's cross-section a square.
  if (lamp.mode.square) {
    const [x, y, z] = apply(inverse, place);
    inside = -z / Math.hypot(Math.max(Math.abs(x), Math.abs(y)), z);
  }
  // These are cosines, so larger means nearer the axis. At 90 degrees the edge is 0.707 and a
  // blend of 0.5 makes a rim 0.146 wide, so 0.78 lies half way into it. The floor keeps a blend of
  // 0 from dividing by zero.
  const t = clamp((inside - edge) / Math.max(0.0001, (1 - edge) * lamp.spotblend), 0, 1);
  return t * t * (3 - 2 * t);
}

/** Lights the points of surfaces. */
export class Lighting {
  private readonly lamps: readonly RenderLamp[];
  private readonly world: World | null;
  private readonly way: Vec3 = [0, 0, 0];

  constructor(lamps: readonly RenderLamp[], world: World | null) {
    this.lamps = lamps;
    this.world = world;
  }

  /** Writes red, green, blue and alpha. */
  shade(material: Surface['material'], point: SurfacePoint, surface: Surface | null, out: Float64Array): void {
    const look = lookAt(material, point, surface);
    const { colour, reflected } = look;
    const { mode } = material;
    out[3] = clamp(look.alpha, 0, 1);
    if (mode.shadeless) {
      for (let i = 0; i < 3; i++) out[i] = colour[i]! + reflected[i]!;
      return;
    }
    const sums = this.gather(material, look, point, surface);
    if (mode.onlyshadow) {
      out[0] = out[1] = out[2] = 0;
      // The surface shows where light is blocked: with `open` at 0.25, an alpha of 1 becomes 0.75.
      out[3] *= 1 - sums.open;
      return;
    }
    const { world } = this;
    const ambient: Vec3 = world ? [world.ambr, world.ambg, world.ambb] : [0, 0, 0];
    const exposure = world?.exposure ?? 1;
    for (let i = 0; i < 3; i++) {
      const own = mode.vcolLight ? point.colour[i]! : 0;
      const light = sums.light[i]! * look.ref * 1.25 + look.emit + material.amb * ambient[i]! + own;
      out[i] = (colour[i]! * light + sums.shine[i]! * look.spec[i]! + reflected[i]!) * exposure;
    }
  }

  private gather(material: Surface['material'], look: Look, point: SurfacePoint, surface: Surface | null) {
    const { normal, shine: strengthOfShine, hard } = look;
    const { way } = this;
    const light: Vec3 = [0, 0, 0];
    const shine: Vec3 = [0, 0, 0];
    let all = 0;
    let open = 0;
    for (const source of this.lamps) {
      const { lamp, lay } = source;
      if (lamp.mode.layer && surface && !(lay & surface.lay)) continue;
      let strength = reachOf(source, point.place, way);
      if (strength === 0) continue;
      const facing = dot(normal, way);
      // A hemi wraps round the surface: 1 face on, 0.5 edge on, 0 from behind.
      const diffuse = lamp.type === 'hemi' ? 0.5 + 0.5 * facing : facing;
      if (diffuse <= 0) continue;
      const lit = material.mode.shadow ? shadowFactor(source, point.place) : 1;
      // Weighed before a negative lamp flips the sign, so that it does not cancel other lamps in
      // the ratio.
      all += strength * diffuse;
      open += strength * diffuse * lit;
      if (lamp.mode.negative) strength = -strength;
      // A lamp that only throws shadows takes away what its light would have given.
      const part = lamp.mode.onlyshadow ? lit - 1 : lit;
      if (part === 0) continue;
      const colour = lampColour(source, point.place);
      const glance = lamp.mode.onlyshadow ? 0 : this.glance(normal, way, point.view, hard) * strengthOfShine;
      for (let i = 0; i < 3; i++) {
        light[i]! += colour[i]! * strength * diffuse * part;
        shine[i]! += colour[i]! * strength * glance * part;
      }
    }
    for (let i = 0; i < 3; i++) light[i] = Math.max(0, light[i]!);
    // Where no lamp counted, the point is fully open, which makes a shadow-only surface clear.
    return { light, shine, open: all > 0 ? open / all : 1 };
  }

  /** How brightly the lamp is seen in the surface: a harder one shows it smaller. */
  private glance(normal: Vec3, way: Vec3, view: Vec3, hard: number): number {
    const hx = way[0] - view[0];
    const hy = way[1] - view[1];
    const hz = way[2] - view[2];
    const long = Math.sqrt(hx * hx + hy * hy + hz * hz) || 1;
    const along = (normal[0] * hx + normal[1] * hy + normal[2] * hz) / long;
    // A negative base with a fractional exponent would give NaN. For 0.9, a hardness of 10 leaves
    // 0.35 and one of 50 leaves 0.005.
    return along > 0 ? along ** hard : 0;
  }
}
