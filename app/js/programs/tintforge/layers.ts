/*
 * Creates layers and turns them into history steps and back. `keep` copies the pixels but reuses
 * equal ones from the step before, and `restore` paints kept pixels onto new canvases, so later
 * drawing does not touch the history.
 */
import { createSurface, type Surface } from '#lib/canvas.ts';

export interface Layer extends Surface {
  name: string;
  visible: boolean;
  /** 0 to 1. */
  opacity: number;
  isBackground: boolean;
}

/** A layer as a step of the history keeps it. Steps share the pixels of layers that did not change between them. */
export interface KeptLayer extends Pick<Layer, 'name' | 'visible' | 'opacity' | 'isBackground'> {
  data: ImageData;
}

export function makeLayer(name: string, width: number, height: number, isBackground = false): Layer {
  const surface = createSurface(width, height, { willReadFrequently: true });
  if (isBackground) {
    surface.context.fillStyle = '#ffffff';
    surface.context.fillRect(0, 0, width, height);
  }
  return { name, ...surface, visible: true, opacity: 1, isBackground };
}

export const pixelsOf = ({ canvas, context }: Surface): ImageData =>
  context.getImageData(0, 0, canvas.width, canvas.height);

function isSame(one: ImageData, other: ImageData): boolean {
  // Compares the four bytes of a pixel as one number, a quarter of the comparisons.
  const [a, b] = [new Uint32Array(one.data.buffer), new Uint32Array(other.data.buffer)];
  return a.length === b.length && a.every((pixel, at) => pixel === b[at]);
}

export function keep(layers: readonly Layer[], before: readonly KeptLayer[]): KeptLayer[] {
  return layers.map((layer) => {
    const { name, visible, opacity, isBackground } = layer;
    const data = pixelsOf(layer);
    // Searches all earlier layers and not just the same place, so a layer that was moved or
    // duplicated still shares its pixels.
    const known = before.find((kept) => isSame(kept.data, data));
    return { name, visible, opacity, isBackground, data: known?.data ?? data };
  });
}

export function restore(kept: readonly KeptLayer[]): Layer[] {
  return kept.map(({ data, ...rest }) => {
    // `rest` comes last to replace the defaults of `makeLayer`, visibility and opacity among them.
    const layer = { ...makeLayer(rest.name, data.width, data.height), ...rest };
    layer.context.putImageData(data, 0, 0);
    return layer;
  });
}
