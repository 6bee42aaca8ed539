/*
 * Draws one frame of a running game into a raster. The view is worked out first, from the world's
 * camera or from the window's own view, and everything after it projects through that view's
 * `persmat`. The sky is painted before the depth buffer is cleared, then come the entities, then
 * the shadows of those that move. Meshes with texture faces are drawn here, all other objects by
 * the shared 3D view code. The raster's matrix and switches are shared state, so each step sets
 * what it needs.
 */
import type { Camera, Face, Mesh, SceneObject } from '../data/types.ts';
import { apply, applyTurn, axisOf, dot, invert, multiply, normalize, placeOf, scale, sub, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { blend, rgb, rgbf } from '../raster/colour.ts';
import type { Raster, Shader } from '../raster/raster.ts';
import { pointInPoly } from '../view3d/geometry.ts';
import { headlight, type Light, sceneLight } from '../view3d/light.ts';
import { cameraExtents, projection } from '../view3d/matrices.ts';
import { ring } from '../view3d/shapes.ts';
import type { View } from '../view3d/view.ts';
import type { Mover } from './physics.ts';
import type { World } from './world.ts';

/** What the camera sees fills the whole picture. */
export function gameView(world: World, r: Raster, instead: View): View {
  const { camera } = world;
  const win = { x1: 0, y1: 0, x2: r.w - 1, y2: r.h - 1 };
  const shape = { ...instead, win, winx: r.w, winy: r.h };
  const data = camera?.data as unknown as Camera | undefined;
  if (!camera || !data) {
    // Without a camera the window's own view is the player's; it may have another shape.
    const wide = (instead.winx / instead.winy) * (r.h / r.w);
    // Only x is scaled, to keep proportions. A window of 800 by 400 shown in a picture of 320 by
    // 240 gives 2 × 0.75 = 1.5, so the sides are cut off and nothing is squeezed.
    const fit = [wide, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];
    return { ...shape, persmat: multiply(fit, instead.persmat) };
  }
  // Unit axes keep the camera object's own size out of the view; only its turn and place count.
  const axes = [0, 1, 2].map((axis) => normalize(axisOf(camera.obmat, axis)));
  const viewinv = [...axes.flatMap((axis) => [...axis, 0]), ...placeOf(camera.obmat), 1];
  const viewmat = invert(viewinv);
  const { hx, hy } = cameraExtents(data.lens, r.w / r.h);
  return { ...shape, viewinv, viewmat, persmat: multiply(projection(1 / hx, 1 / hy, 8, data.ortho), viewmat) };
}

function drawSky(world: World, r: Raster): void {
  const { world: sky } = world.ctx.scene;
  const horizon = sky ? rgbf(sky.horr, sky.horg, sky.horb) : rgb(0, 0, 0);
  const zenith = sky?.skytype.blend ? rgbf(sky.zenr, sky.zeng, sky.zenb) : horizon;
  for (let y = 0; y < r.h; y++) r.hline(0, r.w - 1, y, horizon === zenith ? horizon : blend(horizon, zenith, y / r.h));
}

/** Samples a picture; coordinates beyond its edge begin anew. */
function pictureShader(face: Face): Shader | null {
  const pix = face.tf?.mode.tex ? face.tf.image?.pix : null;
  if (!pix) return null;
  const { w, h, buf, flipY } = pix;
  const { transp } = face.tf!;
  return (u, v, red, green, blue) => {
    // Subtracting the floor also wraps negative values: u = -0.25 becomes 0.75, column 48 of 64. A
    // tiny negative u can round to exactly 1, and the remainder brings that back to column 0.
    const x = Math.floor((u - Math.floor(u)) * w) % w;
    const up = Math.floor((v - Math.floor(v)) * h) % h;
    // v counts upwards. Unless `flipY` is set the rows are stored from the top, so v = 0 reads the
    // last row.
    const word = buf[(flipY ? up : h - 1 - up) * w + x]!;
    if (transp === 'alpha' && word >>> 24 < 128) return 0;
    return rgb((word & 255) * red, ((word >>> 8) & 255) * green, ((word >>> 16) & 255) * blue);
  };
}

/** A mesh with texture faces: pictures, painted colours and what its faces are set to. */
function drawTexFaces(r: Raster, view: View, object: SceneObject, mesh: Mesh, light: Light): void {
  r.mvp = view.persmat;
  const points = mesh.verts.map(({ co }) => apply(object.obmat, co));
  const eye = placeOf(view.viewinv);
  const turned = MW204.View3D.normalMatrix(object.obmat);
  for (const face of mesh.faces) {
    const { tf, v, uv } = face;
    if (v.length < 3 || tf?.mode.invisible) continue;
    const corners = turnedCorners(
      face,
      v.map((at) => points[at]!),
      view,
    );
    const normal = normalize(applyTurn(turned, MW204.MeshOps.faceNormal(mesh, face)));
    // Faces seen from behind are dropped only if they have texture settings that ask for neither
    // `twoside` nor `halo`; a face without `tf` is drawn from both sides.
    const away = dot(normal, sub(eye, corners[0]!)) < 0;
    if (away && tf && !tf.mode.twoside && !tf.mode.halo) continue;
    // Light is taken once, at the first corner, and holds for the whole face. Without the `light`
    // mode the factor is 1, which leaves pictures and paint at full strength.
    const lit = tf?.mode.light ? light(corners[0]!, away ? scale(normal, -1) : normal) : ([1, 1, 1] as Vec3);
    const colours = v.map((at, corner) => {
      // Colours painted on the face's own corners win over those of the vertices; with neither,
      // white leaves the picture unchanged.
      const painted = face.col?.[corner] ?? mesh.vcols?.[at] ?? [1, 1, 1];
      return painted.map((part, axis) => part * lit[axis]!);
    });
    r.polyClip(corners, rgbf(...(colours[0] as Vec3)), colours, uv, pictureShader(face));
  }
}

/** A face that is always turned to the viewer. */
function turnedCorners({ tf }: Face, corners: Vec3[], view: View): Vec3[] {
  if (!tf?.mode.halo) return corners;
  const middle = scale(
    corners.reduce((sum, corner) => [sum[0] + corner[0], sum[1] + corner[1], sum[2] + corner[2]]),
    1 / corners.length,
  );
  const [right, up] = [axisOf(view.viewinv, 0), axisOf(view.viewinv, 1)];
  const from = corners.map((corner) => sub(corner, middle));
  const wide = normalize(sub(corners[1]!, corners[0]!));
  return from.map((way) => {
    const along = dot(way, wide);
    const rest = sub(way, scale(wide, along));
    // The length alone has lost its direction, so the sign comes from z, or from y or x where z is
    // zero. In an upright unit square whose first edge runs along x, the first corner lies at -0.5
    // along and -0.5 high, which puts it at the lower left on screen.
    const high = Math.hypot(...rest) * Math.sign(rest[2] || rest[1] || rest[0]);
    return middle.map((part, axis) => part + right[axis]! * along + up[axis]! * high) as Vec3;
  });
}

/** A text object with a property called "Text" shows its value. */
function withText({ object, props }: World['entities'][number]): SceneObject {
  const text = props.get('Text');
  if (object.type !== 'font' || text === undefined || !object.data) return object;
  // Numbers are rounded to two decimals: 3.14159 shows as 3.14.
  const str = typeof text === 'number' ? String(Math.round(text * 100) / 100) : String(text);
  // The stamp rises only when the string really differs, and the earlier data record stays
  // untouched because a copy takes its place.
  if (object.data.str !== str) object.data = { ...object.data, str, stamp: object.data.stamp + 1 };
  return object;
}

/** A round shadow beneath whatever moves tells how high it is. */
function drawShadow({ tris }: World, r: Raster, view: View, { place, balls }: Mover): void {
  // The reach of the ball that extends furthest sideways: radius 0.5 at a distance of 1 gives 1.5.
  const radius = Math.max(...balls.map((ball) => ball.radius + Math.hypot(ball.at[0], ball.at[1])));
  let ground = Number.NEGATIVE_INFINITY;
  let normal: Vec3 = [0, 0, 1];
  for (const { a, b, c, n } of tris) {
    // Steep triangles are skipped, which also keeps the division by `n[2]` below away from zero.
    if (Math.abs(n[2]) < 0.3 || !pointInPoly(place[0], place[1], [a, b, c])) continue;
    const height = a[2] - ((place[0] - a[0]) * n[0] + (place[1] - a[1]) * n[1]) / n[2];
    // Of all surfaces under the mover the highest wins, so on a bridge the shadow falls on the
    // bridge and not on the floor below it.
    if (height < place[2] && height > ground) [ground, normal] = [height, n];
  }
  // The shadow shrinks with height: 3 units up it has 0.75 of its radius, from 12 units on it is
  // gone. With no ground found the distance is infinite and the size 0.
  const size = radius * Math.max(0, 1 - (place[2] - ground) / 12);
  // Written this way round, the test also stops on NaN, which an empty list of balls can produce.
  if (!(size > 0)) return;
  r.mvp = view.persmat;
  r.sieve = r.depthTest = true;
  const rim = ring(16, size).map(([x, y]): Vec3 => {
    // Each rim point follows the slope of the ground, lifted by 0.02 so that the depth test does
    // not lose it in the surface.
    const height = ground - (x * normal[0] + y * normal[1]) / normal[2];
    return [place[0] + x, place[1] + y, height + 0.02];
  });
  r.polyClip(rim, rgb(10, 14, 20));
  r.sieve = r.depthTest = false;
}

export function drawGame(world: World, r: Raster, instead: View): void {
  const view = gameView(world, r, instead);
  const { ctx } = world;
  r.resetClip();
  r.setViewport(0, 0, r.w, r.h);
  drawSky(world, r);
  r.clearDepth();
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
  // A second pass, so that shadows are tested against the depth left by all entities, not just by
  // those earlier in the list.
  for (const { mover } of world.entities) if (mover) drawShadow(world, r, view, mover);
}
