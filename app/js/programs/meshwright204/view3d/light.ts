/*
 * Works out how brightly and in what colour a surface is lit. headlight and sceneLight each build
 * a Light, a function from place and normal to red, green and blue, so the costly setup is done
 * once and the result can be called for many points. strength gives one lamp's share for a point,
 * and shine then combines the light with a material. The normals are taken to have length 1.
 */
import { clamp } from '#lib/numbers.ts';
import { whereIs } from '../data/data.ts';
import type { Lamp, Material, Scene } from '../data/types.ts';
import { axisOf, dot, length, normalize, placeOf, scale, sub, type Vec3 } from '../math.ts';

export type Light = (place: Vec3, normal: Vec3) => Vec3;

/** Two lamps that stand beside the viewer. */
export function headlight(viewinv: number[]): Light {
  // The first three axes of the inverse view matrix are the viewer's right, up and backward
  // directions in the world, so these lamps turn along with the view.
  const [right, up, back] = [0, 1, 2].map((axis) => axisOf(viewinv, axis)) as [Vec3, Vec3, Vec3];
  const beside = (x: number, y: number, z: number) =>
    normalize([0, 1, 2].map((i) => right[i]! * x + up[i]! * y + back[i]! * z) as Vec3);
  const main = beside(-0.75, 0.62, 0.55);
  const fill = beside(0.8, -0.25, 0.4);
  return (_place, normal) => {
    // A face turned away from both lamps keeps 0.2. One turned straight at the main lamp gets 0.2
    // + 0.78 = 0.98, since the fill lamp then lies behind it.
    const lit = 0.2 + 0.78 * Math.max(0, dot(normal, main)) + 0.22 * Math.max(0, dot(normal, fill));
    return [lit, lit, lit];
  };
}

interface Source {
  lamp: Lamp;
  place: Vec3;
  towards: Vec3;
}

/** The lamps of the scene, without their shadows. Without a lamp the viewer's own light remains. */
export function sceneLight({ scene }: { scene: Pick<Scene, 'bases'> }, layers: number, instead: Light): Light {
  const sources = scene.bases.flatMap(({ object }): Source[] => {
    // Both are bit masks, so a lamp counts as soon as it shares one layer with those asked for.
    if (object.type !== 'lamp' || !(object.lay & layers)) return [];
    const matrix = whereIs(object);
    const lamp = object.data as unknown as Lamp;
    return lamp.mode.onlyshadow ? [] : [{ lamp, place: placeOf(matrix), towards: normalize(axisOf(matrix, 2)) }];
  });
  if (sources.length === 0) return instead;
  return (place, normal) => {
    const sum = scale(instead(place, normal), 0.35); // Some of the viewer's own light, or what is in shade has no shape.
    for (const source of sources) {
      const { lamp } = source;
      // A negative lamp takes light away. The sum is not held within bounds here and may fall
      // below 0 or rise above 1.
      const share = strength(source, place, normal) * lamp.energy * (lamp.mode.negative ? -1 : 1);
      sum[0] += share * lamp.r;
      sum[1] += share * lamp.g;
      sum[2] += share * lamp.b;
    }
    return sum;
  };
}

function strength({ lamp, place: from, towards }: Source, place: Vec3, normal: Vec3): number {
  if (lamp.type === 'sun') return Math.max(0, dot(normal, towards));
  // Runs from 0 for a face turned away to 1 for one turned towards the lamp, with 0.5 at right
  // angles, so there is no hard edge of shade.
  if (lamp.type === 'hemi') return 0.5 + 0.5 * dot(normal, towards);
  const way = sub(from, place);
  // A point exactly at the lamp would divide by zero. With 1 instead, the direction stays a zero
  // vector and the share comes out as 0.
  const far = length(way) || 1;
  const direction = scale(way, 1 / far);
  // Light falls to half at the distance lamp.dist: with dist 20 and far 20 the factor is 20 / 40.
  let share = Math.max(0, dot(normal, direction)) * (lamp.dist / (lamp.dist + far));
  if (lamp.type === 'spot') {
    // spotsize is the full angle of the cone in degrees, and 360 instead of 180 halves it. A size
    // of 90 gives the cosine of 45 degrees, about 0.71.
    const edge = Math.cos((lamp.spotsize * Math.PI) / 360);
    // The least width of 0.001 keeps the division below from meeting zero when spotblend is 0, and
    // gives a nearly sharp edge.
    const soft = Math.max(0.001, (1 - edge) * lamp.spotblend);
    share *= clamp((dot(direction, towards) - edge) / soft, 0, 1);
  }
  return share;
}

const plain = { r: 0.8, g: 0.8, b: 0.8, emit: 0, ref: 0.8 };

/** The colour that a material sends back in this light. */
export function shine(material: Material | null | undefined, [red, green, blue]: Vec3): Vec3 {
  const { r, g, b, emit, ref } = material ?? plain;
  if (material?.mode.shadeless) return [r, g, b];
  // A ref of 0.8 makes the share 1, so a surface without a material sends back its full colour in
  // light of strength 1.
  const share = ref * 1.25;
  return [r * (red * share + emit), g * (green * share + emit), b * (blue * share + emit)];
}
