/*
 * Fills the faces of a mesh with pictures and colours, following the settings that a face carries
 * in `tf`. drawTexFaces places the corners in the world, finds out which side is seen, multiplies
 * the corner colours by the light and hands them to polyClip. Where a face has a picture, a shader
 * goes along that looks up the texel and multiplies it by the colour it is given.
 */
import type { Face, MeshData, SceneObject } from '../data/types.ts';
import { faceNormal } from '../edit/mesh-shape.ts';
import { apply, applyTurn, axisOf, dot, normalize, placeOf, scale, sub, type Vec3 } from '../math.ts';
import { rgb, rgbf } from '../raster/colour.ts';
import type { Raster, Shader } from '../raster/raster.ts';
import type { Light } from './light.ts';
import { normalMatrix, obMaterial } from './solid.ts';
import type { View } from './view.ts';

/** Whether pictures lie on a mesh. */
export const hasPictures = ({ faces }: MeshData): boolean =>
  faces.some(({ tf, uv }) => uv && tf?.mode.tex && tf.image?.pix);

/** Samples a picture; coordinates beyond its edge begin anew. */
function pictureShader(face: Face): Shader | null {
  const pix = face.tf?.mode.tex ? face.tf.image?.pix : null;
  if (!pix) return null;
  const { w, h, buf, flipY } = pix;
  const { transp, mode } = face.tf!;
  const count = mode.tiles ? 2 : 1;
  return (u, v, red, green, blue) => {
    // A `u` of -0.25 becomes 0.75, which is column 48 of 64. The remainder catches a fraction that
    // rounding has lifted to a full 1.
    const x = Math.floor((u * count - Math.floor(u * count)) * w) % w;
    const up = Math.floor((v * count - Math.floor(v * count)) * h) % h;
    // `v` runs upwards, so without `flipY` the rows are counted back from the last one.
    const word = buf[(flipY ? up : h - 1 - up) * w + x]!;
    if (transp === 'alpha' && word >>> 24 < 128) return 0;
    return rgb((word & 255) * red, ((word >>> 8) & 255) * green, ((word >>> 16) & 255) * blue);
  };
}

/** A mesh with texture faces: pictures, painted colours and what its faces are set to. */
export function drawTexFaces(
  r: Raster,
  view: View,
  object: SceneObject,
  mesh: MeshData,
  light: Light,
  partial = false,
): void {
  r.mvp = view.persmat;
  const points = mesh.verts.map(({ co }) => apply(object.obmat, co));
  const eye = placeOf(view.viewinv);
  const turned = normalMatrix(object.obmat);
  for (const face of mesh.faces) {
    const { tf, v, uv } = face;
    if (v.length < 3 || (partial && face.hideFace) || tf?.mode.invisible) continue;
    const corners = turnedCorners(
      face,
      v.map((at) => points[at]!),
      view,
    );
    const normal = normalize(applyTurn(turned, faceNormal(mesh, face)));
    const away = dot(normal, sub(eye, corners[0]!)) < 0;
    // A halo is exempt, since `normal` belongs to the face as modelled and not to the corners
    // turned to the viewer.
    if (away && tf && !tf.mode.twoside && !tf.mode.halo) continue;
    const lit = tf?.mode.light ? light(corners[0]!, away ? scale(normal, -1) : normal) : ([1, 1, 1] as Vec3);
    const material = tf?.mode.obcolor ? obMaterial(object, face.mat ?? 0) : null;
    const colours = v.map((at, corner) => {
      // The first source present wins: the object's material, the face's own colours, the vertex
      // colours, then white.
      const painted = material
        ? [material.r, material.g, material.b]
        : (face.col?.[corner] ?? mesh.vcols?.[at] ?? [1, 1, 1]);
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
    // The sign comes from the world's z, so what stood above the middle line stays above it on the
    // screen; where z is 0, y decides, then x.
    const high = Math.hypot(...rest) * Math.sign(rest[2] || rest[1] || rest[0]);
    return middle.map((part, axis) => part + right[axis]! * along + up[axis]! * high) as Vec3;
  });
}
