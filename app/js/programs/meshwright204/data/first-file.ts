import { scale, toEuler, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { trackAxes } from './data.ts';
import {
  fillMesh,
  idUser,
  newCamera,
  newLamp,
  newMaterial,
  newMesh,
  newObject,
  newScene,
  newWorld,
} from './defaults.ts';
import type { Main } from './main.ts';
import type { ObjectData, SceneObject } from './types.ts';

/** A cube of side 2, its faces outwards. */
export const cubePoints: [number, number, number][] = [
  [-1, -1, -1],
  [1, -1, -1],
  [1, 1, -1],
  [-1, 1, -1],
  [-1, -1, 1],
  [1, -1, 1],
  [1, 1, 1],
  [-1, 1, 1],
];
export const cubeFaces = [
  [0, 3, 2, 1],
  [4, 5, 6, 7],
  [0, 1, 5, 4],
  [1, 2, 6, 5],
  [2, 3, 7, 6],
  [3, 0, 4, 7],
];

/** Puts a lamp or a camera at a place, looking at the middle of the world. */
function standAndLook(object: SceneObject, place: Vec3): void {
  const axes = trackAxes(scale(place, -1), object.trackaxis, object.upaxis);
  object.loc = place;
  object.rot = toEuler([...axes.flatMap((axis) => [...axis, 0]), 0, 0, 0, 1]);
}

/** What the suite begins with: a cube, a lamp that throws its shadow, and a camera that sees both. */
export function firstFile(): Main {
  const main = new MW204.Main();
  const scene = newScene(main, 'Scene');
  main.curscene = scene;
  scene.world = idUser(Object.assign(newWorld(main, 'World'), { ambr: 0.2, ambg: 0.2, ambb: 0.24 }));
  const put = (type: string, name: string, data: ObjectData): SceneObject => {
    const object = newObject(main, type, name, data);
    object.us = 1;
    scene.bases.push({ object, sel: false });
    return object;
  };
  const mesh = fillMesh(newMesh(main, 'Cube'), cubePoints, cubeFaces);
  mesh.mats = [idUser(newMaterial(main, 'Material'))];
  put('mesh', 'Cube', mesh);
  const lamp = newLamp(main, 'Lamp');
  lamp.type = 'spot';
  lamp.spotsize = 60;
  lamp.energy = 1.2;
  const light = put('lamp', 'Lamp', lamp);
  standAndLook(light, [1.9, -5.2, 5.4]);
  const camera = put('camera', 'Camera', newCamera(main, 'Camera'));
  standAndLook(camera, [4.5, -4.8, 3.6]);
  scene.camera = camera;
  scene.r.mode.osa = scene.r.mode.shadow = true;
  const [cube] = scene.bases;
  scene.basact = cube!;
  cube!.sel = true;
  return main;
}
