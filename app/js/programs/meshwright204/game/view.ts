/*
 * Draws one frame of the running game into the raster. drawGame first works out the view from the
 * camera, or from the editor's window if there is none, then paints sky, objects and shadows in
 * that order. It draws the world's copies of the objects, so their movement shows while the scene
 * keeps its own state. The sky is a plain background, while the shadows depend on the depth left
 * by the objects.
 */
import type { Camera, Mesh, SceneObject } from '../data/types.ts';
import { axisOf, invert, multiply, normalize, placeOf, scale, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { blend, rgb, rgbf } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import { pointInPoly } from '../view3d/geometry.ts';
import { headlight, sceneLight } from '../view3d/light.ts';
import { cameraExtents, projection } from '../view3d/matrices.ts';
import { ring } from '../view3d/shapes.ts';
import { drawTexFaces } from '../view3d/tex-faces.ts';
import type { View } from '../view3d/view.ts';
import type { Mover } from './physics.ts';
import type { World } from './world.ts';

/** What the camera sees fills the whole picture. */
function gameView(world: World, r: Raster, instead: View): View {
  const { camera } = world;
  const win = { x1: 0, y1: 0, x2: r.w - 1, y2: r.h - 1 };
  const shape = { ...instead, win, winx: r.w, winy: r.h };
  const data = camera?.data as unknown as Camera | undefined;
  if (!camera || !data) {
    // Without a camera the window's own view is the player's; it may have another shape.
    const wide = (instead.winx / instead.winy) * (r.h / r.w);
    // Scales x alone to keep proportions. A window of 800 by 400 in a picture of 640 by 480 gives
    // 1.5, so its sides are cut off instead of squeezed.
    const fit = [wide, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];
    return { ...shape, persmat: multiply(fit, instead.persmat) };
  }
  // Made length 1, so a scaled camera object does not stretch the picture.
  const axes = [0, 1, 2].map((axis) => normalize(axisOf(camera.obmat, axis)));
  const viewinv = [...axes.flatMap((axis) => [...axis, 0]), ...placeOf(camera.obmat), 1];
  const viewmat = invert(viewinv);
  const { hx, hy } = cameraExtents(data.lens, r.w / r.h);
  return { ...shape, viewinv, viewmat, persmat: multiply(projection(1 / hx, 1 / hy, 8, data.ortho), viewmat) };
}

function drawSky(world: World, r: Raster): void {
  const { world: sky } = world.ctx.scene;
  // A scene without a world gets black.
  const horizon = sky ? rgbf(sky.horr, sky.horg, sky.horb) : rgb(0, 0, 0);
  const zenith = sky?.skytype.blend ? rgbf(sky.zenr, sky.zeng, sky.zenb) : horizon;
  // Without a blend both colours are the same value and no mixing is needed. Otherwise row 0 has
  // the horizon's colour, and row 240 of 480 is an even mix.
  for (let y = 0; y < r.h; y++) r.hline(0, r.w - 1, y, horizon === zenith ? horizon : blend(horizon, zenith, y / r.h));
}

/** A text object with a property called "Text" shows its value. */
function withText({ object, props }: World['entities'][number]): SceneObject {
  const text = props.get('Text');
  if (object.type !== 'font' || text === undefined || !object.data) return object;
  // Numbers keep two decimals at most, so 3.14159 shows as 3.14.
  const str = typeof text === 'number' ? String(Math.round(text * 100) / 100) : String(text);
  // The entity's object is a copy but its data is still shared with the scene, so it is replaced,
  // not written to. The stamp goes up only when the text has changed.
  if (object.data.str !== str) object.data = { ...object.data, str, stamp: object.data.stamp + 1 };
  return object;
}

/** A round shadow beneath whatever moves tells how high it is. */
function drawShadow({ tris }: World, r: Raster, view: View, { place, balls }: Mover): void {
  const radius = Math.max(...balls.map((ball) => ball.radius + Math.hypot(ball.at[0], ball.at[1])));
  let ground = Number.NEGATIVE_INFINITY;
  let normal: Vec3 = [0, 0, 1];
  for (const { a, b, c, n } of tris) {
    // Steep faces are no ground for a shadow, and skipping them also keeps the division by n[2]
    // below away from zero.
    if (Math.abs(n[2]) < 0.3 || !pointInPoly(place[0], place[1], [a, b, c])) continue;
    // Solves the triangle's plane for the height straight beneath the mover.
    const height = a[2] - ((place[0] - a[0]) * n[0] + (place[1] - a[1]) * n[1]) / n[2];
    // Keeps the highest surface that is still below the mover's centre, so a bridge hides the
    // floor under it.
    if (height < place[2] && height > ground) [ground, normal] = [height, n];
  }
  // The shadow shrinks with height and is gone at 12 units: radius 1 at height 3 gives 0.75. Where
  // no ground was found, its height of minus infinity makes the size 0.
  const size = radius * Math.max(0, 1 - (place[2] - ground) / 12);
  if (!(size > 0)) return;
  r.mvp = view.persmat;
  r.sieve = r.depthTest = true;
  const rim = ring(16, size).map(([x, y]): Vec3 => {
    // Each rim point follows the slope of the ground, so the shadow lies flat on it.
    const height = ground - (x * normal[0] + y * normal[1]) / normal[2];
    // Lifted slightly, or the depth test would have it fight with the ground it lies on.
    return [place[0] + x, place[1] + y, height + 0.02];
  });
  r.polyClip(rim, rgb(10, 14, 20));
  // Both switches belong to the shared raster and are put back for what is drawn next.
  r.sieve = r.depthTest = false;
}

export function drawGame(world: World, r: Raster, instead: View): void {
  const view = gameView(world, r, instead);
  const { ctx } = world;
  r.resetClip();
  r.setViewport(0, 0, r.w, r.h);
  drawSky(world, r);
  r.clearDepth();
  // The light is worked out from the game's copies, so a lamp that moves in the game lights from
  // its current place.
  const bases = world.entities.map(({ object }) => ({ object, sel: false }));
  const viewer = headlight(view.viewinv);
  // Nobody sets up lamps for every corner of a game: what they do not reach is still seen.
  const light = sceneLight({ scene: { bases } }, ctx.scene.lay, (place, normal) => scale(viewer(place, normal), 1.7));
  for (const entity of world.entities) {
    const object = withText(entity);
    const mesh = object.type === 'mesh' ? (MW204.displayMesh(object, ctx) as Mesh) : null;
    if (mesh?.tfaces) {
      r.depthTest = true;
      drawTexFaces(r, view, object, mesh, light);
    } else MW204.View3D.drawGameObject(ctx, r, view, object, light);
  }
  // Shadows come after all objects, since their depth test needs the finished depths to hide them
  // behind things.
  for (const { mover } of world.entities) if (mover) drawShadow(world, r, view, mover);
}
