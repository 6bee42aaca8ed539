/*
 * Offers the sample scenes a short way to make a complete file. The shape functions return plain
 * points and faces; `SceneBuilder` turns these into meshes, adds materials, lamps, cameras and
 * keys, and collects everything in one `Main` with one scene. Objects enter the scene through
 * `put`, which the more specific methods call. `file` comes last: it picks the active object from
 * those already put in, sets up the screen and returns the `Main`.
 */
import { insertKey } from '../anim/curves.ts';
import { trackAxes, whereIs } from '../data/data.ts';
import {
  idUser,
  newCamera,
  newLamp,
  newMaterial,
  newMesh,
  newMTex,
  newObject,
  newScene,
  newTexture,
  newWorld,
} from '../data/defaults.ts';
import { Main } from '../data/main.ts';
import type {
  Camera,
  IpoCurve,
  Lamp,
  Material,
  Mesh,
  MTex,
  ObjectData,
  RenderSettings,
  SceneObject,
  Texture,
  World,
} from '../data/types.ts';
import { defaultScreen } from '../frame/screen.ts';
import { add, cross, normalize, scale, sub, toEuler, type Vec3 } from '../math.ts';

/**
 * Faces are lists of indices into `points`. The shapes here list corners counterclockwise as seen
 * from the outer side, and a new shape should do the same so that its faces point outward.
 */
export interface Shape {
  points: Vec3[];
  faces: number[][];
}

type Look = Partial<Omit<Material, 'mode'>> & { modes?: (keyof Material['mode'])[]; textures?: MTex[] };
type Place = Partial<Pick<SceneObject, 'loc' | 'rot' | 'size' | 'parent'>>;

/** Puts a scene together by words. */
export class SceneBuilder {
  readonly main = new Main();
  /**
   * Field initializers run in order, so `main` has to stand above `scene`, which is created in it.
   */
  readonly scene = newScene(this.main, 'Scene');

  constructor(render: Partial<Omit<RenderSettings, 'mode'>> = {}, world: Partial<World> = {}) {
    this.main.curscene = this.scene;
    Object.assign(this.scene.r, render);
    this.scene.r.mode.osa = this.scene.r.mode.shadow = true;
    this.scene.world = idUser(Object.assign(newWorld(this.main, 'World'), world));
  }

  put(type: string, name: string, data: ObjectData | null, place: Place): SceneObject {
    // The values of `place` replace the defaults, and its arrays are stored as they are, not
    // copied. `whereIs` comes after that, so that it works from the final place.
    const object = Object.assign(newObject(this.main, type, name, data), place);
    object.us = 1;
    this.scene.bases.push({ object, sel: false });
    whereIs(object);
    return object;
  }

  material(name: string, { modes = [], textures = [], ...fields }: Look): Material {
    const material = Object.assign(newMaterial(this.main, name), fields);
    // Modes can be switched on here but not off; whatever `newMaterial` sets stays. Textures fill
    // the channels from 0 in the order given.
    for (const mode of modes) material.mode[mode] = true;
    textures.forEach((channel, at) => {
      material.mtex[at] = channel;
    });
    return material;
  }

  texture(
    name: string,
    fields: Partial<Texture>,
    channel: Partial<Omit<MTex, 'mapto'>> & { to?: (keyof MTex['mapto'])[] },
  ): MTex {
    const texture = Object.assign(newTexture(this.main, name), fields);
    const { to = ['col'], ...rest } = channel;
    const made = Object.assign(newMTex(idUser(texture)), rest);
    // Every target is set, not just the named ones, so a list replaces the default: `to: ['nor']`
    // leaves `col` off.
    for (const target of Object.keys(made.mapto) as (keyof MTex['mapto'])[]) made.mapto[target] = to.includes(target);
    return made;
  }

  /** A round mesh shows the smooth surface that its faces hold in. */
  mesh(
    name: string,
    { points, faces }: Shape,
    materials: Material | Material[],
    place: Place = {},
    round = 0,
  ): SceneObject {
    const mesh: Mesh = newMesh(this.main, name);
    // Coordinates are rounded to four places, so 2/3 is stored as 0.6667. Vertices are new
    // objects, but the index arrays of the faces are shared with the shape, so do not change them
    // in place.
    mesh.verts = points.map((co) => ({
      co: co.map((value) => Number(value.toFixed(4))) as Vec3,
      sel: false,
      hide: false,
    }));
    mesh.faces = faces.map((v) => ({ v, mat: 0, smooth: round > 0 }));
    // One material or a list is accepted. All faces begin with `mat` 0, so further materials show
    // only after the caller sets `mat` on some faces.
    mesh.mats = [materials].flat().map((material) => idUser(material));
    mesh.smesh = round > 0;
    // `round` is also the subdivision level. With 0 the faces are flat and `smesh` is off, yet the
    // level is still held at 1 or more.
    mesh.subdiv = Math.max(1, round);
    return this.put('mesh', name, mesh as unknown as ObjectData, place);
  }

  /** A large plane of small, smoothly shaded squares. */
  ground(name: string, w: number, d: number, material: Material, place: Place = {}): SceneObject {
    const object = this.mesh(name, tiled(w, d, 14), material, place);
    for (const face of (object.data as unknown as Mesh).faces) face.smooth = true;
    return object;
  }

  /** Lamps and cameras look from a place at another one. */
  private looking(type: string, name: string, data: ObjectData, loc: Vec3, at: Vec3): SceneObject {
    // The -Z axis points at the target and Y is up. The three axes, each padded with a 0, and the
    // last four numbers make the sixteen of a 4 x 4 matrix, from which `toEuler` takes the
    // rotation.
    const axes = trackAxes(sub(at, loc), '-Z', 'Y');
    return this.put(type, name, data, { loc, rot: toEuler([...axes.flatMap((axis) => [...axis, 0]), 0, 0, 0, 1]) });
  }

  lamp(
    name: string,
    fields: Partial<Omit<Lamp, 'mode'>>,
    loc: Vec3,
    at: Vec3 = [0, 0, 0],
    modes: Partial<Lamp['mode']> = {},
  ): SceneObject {
    const lamp = Object.assign(newLamp(this.main, name), fields);
    Object.assign(lamp.mode, modes);
    return this.looking('lamp', name, lamp as unknown as ObjectData, loc, at);
  }

  camera(loc: Vec3, at: Vec3, fields: Partial<Camera> = {}): SceneObject {
    const camera = Object.assign(newCamera(this.main, 'Camera'), fields);
    this.scene.camera = this.looking('camera', 'Camera', camera as unknown as ObjectData, loc, at);
    return this.scene.camera;
  }

  empty(name: string, loc: Vec3): SceneObject {
    return this.put('empty', name, null, { loc });
  }

  /**
   * Sets keys on one channel: frame, value and, where the curve does not lie flat, its slopes before and after the key.
   */
  keys(
    object: SceneObject,
    channel: string,
    keys: readonly (readonly [frame: number, value: number, ...slopes: number[]])[],
  ): IpoCurve {
    // The first channel creates the block of curves, and later calls for the same object add to
    // it.
    object.ipo ??= idUser(this.main.add('IP', `${object.name}Ipo`, { curves: [] }));
    const curve: IpoCurve = { name: channel, bezt: [], sel: false, hide: false, ipo: 'bezier' };
    object.ipo.curves.push(curve);
    for (const [frame, value] of keys) insertKey(curve, frame, value);
    // Slopes are set in a second pass, once all keys are in. It pairs the given keys with `bezt`
    // by index, so the list has to stand in the order in which the curve holds its keys, by rising
    // frame and without repeats.
    for (const [at, [frame, value, before, after = before]] of keys.entries()) {
      if (before === undefined) continue;
      const key = curve.bezt[at]!;
      // The handles keep their distance in frames and just change in height. A key at frame 10
      // with value 2, slope 0.5 and handles 3 frames away gets 0.5 on the left and 3.5 on the
      // right. One slope serves both sides when the second is left out.
      const [left, right] = [frame - key.vec[0][0], key.vec[2][0] - frame];
      key.vec[0] = [frame - left, value - before * left];
      key.vec[2] = [frame + right, value + after! * right];
      key.h1 = key.h2 = 'free';
    }
    return curve;
  }

  /** The finished file, with one object active. */
  file(active: SceneObject): Main {
    // The object must have been made by this builder; otherwise no base is found and the next line
    // throws.
    const base = this.scene.bases.find(({ object }) => object === active)!;
    base.sel = true;
    this.scene.basact = base;
    const screen = defaultScreen(1000, 700, this.scene);
    for (const area of screen.areas) {
      if (area.type === 'view3d') area.space = { persp: 2, drawtype: 'shaded' }; // Through the camera.
      if (area.type === 'buts') area.space = { context: 'display' };
    }
    this.main.screensUI = [screen];
    return this.main;
  }
}

/** Turns a profile of radius and height around the upright axis. A radius of 0 closes it. */
export function lathe(profile: readonly (readonly [radius: number, height: number])[], steps: number): Shape {
  const points: Vec3[] = [];
  const rings = profile.map(([radius, height]) => {
    // `push` returns the new length, so one less is the index of the point just added. A radius of
    // exactly 0 gives a ring of one point.
    if (radius === 0) return [points.push([0, 0, height]) - 1];
    return Array.from({ length: steps }, (_, at) => {
      const angle = (at / steps) * 2 * Math.PI;
      return points.push([radius * Math.cos(angle), radius * Math.sin(angle), height]) - 1;
    });
  });
  const faces = rings.slice(1).flatMap((upper, ring) => {
    const lower = rings[ring]!;
    return Array.from({ length: steps }, (_, at) => {
      const next = (at + 1) % steps;
      // The remainder sends every step of a one-point ring to that point, and the filter drops the
      // repeat, so such a band consists of triangles. The coin's four rings with 14 steps give 1 +
      // 14 + 14 + 1 = 30 points and 42 faces. List the outer side from below upward, or the faces
      // point inward.
      const corners = [
        lower[at % lower.length]!,
        lower[next % lower.length]!,
        upper[next % upper.length]!,
        upper[at % upper.length]!,
      ];
      return corners.filter((corner, i) => corners.indexOf(corner) === i);
    });
  });
  return { points, faces };
}

/** A tube along points; its ends stay open. */
export function tube(way: readonly Vec3[], radius: number, sides = 6): Shape {
  const points: Vec3[] = [];
  way.forEach((place, at) => {
    // The direction runs from the point before to the point after, and at the ends from or to the
    // point itself. A single point has no direction, so a path needs at least two.
    const along = normalize(sub(way[Math.min(at + 1, way.length - 1)]!, way[Math.max(0, at - 1)]!));
    // The cross product needs an axis that is not nearly parallel to the path, so X steps in for Y
    // where the path runs mostly along Y.
    const aside = normalize(cross(along, Math.abs(along[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0]));
    const above = cross(aside, along);
    for (let side = 0; side < sides; side++) {
      const angle = (side / sides) * 2 * Math.PI;
      points.push(add(place, add(scale(aside, radius * Math.cos(angle)), scale(above, radius * Math.sin(angle)))));
    }
  });
  const faces = way.slice(1).flatMap((_, ring) =>
    Array.from({ length: sides }, (_, side) => {
      // The last side joins the first again. With 6 sides, ring 1 and side 5 give the corners 11,
      // 6, 12 and 17.
      const next = (side + 1) % sides;
      return [ring * sides + side, ring * sides + next, (ring + 1) * sides + next, (ring + 1) * sides + side];
    }),
  );
  return { points, faces };
}

export function box(w: number, d: number, h: number): Shape {
  const [x, y, z] = [w / 2, d / 2, h / 2];
  // Points 0 to 3 are the lower corners and 4 to 7 the upper ones. The faces are the bottom, the
  // top and then the four walls; `tall` in the crooked street drops the first two by position, so
  // keep this order.
  const points = [-z, z].flatMap((up): Vec3[] => [
    [-x, -y, up],
    [x, -y, up],
    [x, y, up],
    [-x, y, up],
  ]);
  return {
    points,
    faces: [
      [0, 3, 2, 1],
      [4, 5, 6, 7],
      [0, 1, 5, 4],
      [1, 2, 6, 5],
      [2, 3, 7, 6],
      [3, 0, 4, 7],
    ],
  };
}

/** A plane of small squares: the 3D window lights only the corners of faces. */
function tiled(w: number, d: number, count: number): Shape {
  const side = count + 1;
  const points = Array.from({ length: side * side }, (_, at): Vec3 => {
    return [((at % side) / count - 0.5) * w, (Math.floor(at / side) / count - 0.5) * d, 0];
  });
  const faces = Array.from({ length: count * count }, (_, at) => {
    // A row has one more point than squares, so each finished row skips one index. With 14
    // squares, number 13 begins at point 13 and number 14 at point 15.
    const corner = at + Math.floor(at / count);
    return [corner, corner + 1, corner + side + 1, corner + side];
  });
  return { points, faces };
}

export const plane = (w: number, d = w): Shape => ({
  points: [
    [-w / 2, -d / 2, 0],
    [w / 2, -d / 2, 0],
    [w / 2, d / 2, 0],
    [-w / 2, d / 2, 0],
  ],
  faces: [[0, 1, 2, 3]],
});

export function join(...shapes: readonly Shape[]): Shape {
  const whole: Shape = { points: [], faces: [] };
  for (const { points, faces } of shapes) {
    // The offset is taken before the points are added. With 8 points already there, face index 3
    // becomes 11. Points that coincide are not merged.
    const first = whole.points.length;
    whole.points.push(...points);
    whole.faces.push(...faces.map((face) => face.map((at) => at + first)));
  }
  return whole;
}
