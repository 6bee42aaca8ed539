// Drawn things: round, in flat colours, with a black line around them.
import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import type { Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { outlineOf } from '#lib/gpu/shapes.ts';

/** A drawn colour is partly of light, partly of its own. */
export const TOON = (colour: Colour, own = 0.25): number[] => [...readColour(colour).slice(0, 3), own];

export interface Toon {
  body: Mesh;
  line: Mesh;
}
/** `shell` is an outline of its own for shapes whose small parts want no line. */
export function toonOf(
  r: Renderer,
  build: (b: Builder) => unknown,
  width = 0.018,
  shell?: (b: Builder) => unknown,
): Toon {
  const [shape, larger] = [new Builder(), new Builder()];
  build(shape);
  shell?.(larger);
  return { body: r.mesh(shape), line: r.mesh(outlineOf(shell ? larger : shape, shell ? 0 : width, 0x14100c)) };
}

/** The line is a larger shell of which only the far side is drawn. */
export function drawToon(
  r: Renderer,
  { body, line }: Toon,
  place: Matrix,
  options?: DrawOptions,
  colour: readonly number[] = [0.06, 0.05, 0.05, 1],
): void {
  const { gl } = r;
  r.draw(body, place, options);
  if (options?.flat) return;
  gl.enable(gl.CULL_FACE);
  gl.cullFace(gl.BACK);
  r.draw(line, place, { flat: colour, noFog: true });
  gl.disable(gl.CULL_FACE);
}
