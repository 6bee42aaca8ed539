import { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { Meshes } from '#lib/gpu/meshes.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import type { Prop } from './level-builder.ts';

/** Draws a prop where it stands; `on` gives the meshes of a texture to draw into. */
export type PropPainter = (on: (texture: string) => Meshes, prop: Prop) => void;

interface BakedProps {
  mesh: Mesh;
  texture: string;
  /** Where one of them stands: the others are no farther off than the side of a neighbourhood. */
  x: number;
  z: number;
}

/** All props of a level as few meshes, one for each texture and neighbourhood. */
export function bakeProps(
  r: Renderer,
  props: readonly Prop[],
  painters: Readonly<Record<string, PropPainter>>,
  side = 45,
): BakedProps[] {
  const builders = new Map<string, { builder: Builder; texture: string; x: number; z: number }>();
  for (const prop of props) {
    const { x, y, z, rot, tilt } = prop;
    const upright = M4.mul(M4.translate(x, y, z), M4.rotY(rot));
    const place = typeof tilt === 'number' ? M4.mul(upright, M4.rotX(tilt)) : upright;
    const pushed = new Map<string, Meshes>();
    const on = (texture: string) => {
      let meshes = pushed.get(texture);
      if (meshes) return meshes;
      const key = `${texture} ${Math.floor(x / side)} ${Math.floor(z / side)}`;
      let entry = builders.get(key);
      if (!entry) builders.set(key, (entry = { builder: new Builder(), texture, x, z }));
      meshes = new Meshes({ builder: entry.builder });
      meshes.builder.push(place);
      pushed.set(texture, meshes);
      return meshes;
    };
    const paint = painters[prop.kind];
    if (!paint) throw new Error(`Nobody can draw the prop ${prop.kind}`);
    paint(on, prop);
    for (const { builder } of pushed.values()) builder.pop();
  }
  return [...builders.values()].map(({ builder, ...rest }) => ({ ...rest, mesh: r.mesh(builder) }));
}
