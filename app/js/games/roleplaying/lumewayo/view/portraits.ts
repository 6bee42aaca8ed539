/*
 * Makes small pictures of models on demand, using the renderer and canvas that also draw the
 * world. `of` answers from the finished pictures or notes the wish, and each call of `take`
 * fulfils at most one, so that a long list is spread over many frames. Callers ask again until a
 * picture is there.
 */
import { samplePose } from './models.ts';
import type { Renderer } from './renderer.ts';
import type { Stand } from './stand.ts';

const size = 96;

/** Whoever has no painted face is photographed once, in a corner of the picture that is drawn over right after. */
export class Portraits {
  private readonly taken = new Map<string, HTMLCanvasElement>();
  private readonly asked = new Map<string, number>();
  private readonly renderer: Renderer;
  private readonly stand: Stand;
  private readonly canvas: HTMLCanvasElement;

  constructor(renderer: Renderer, stand: Stand, canvas: HTMLCanvasElement) {
    this.renderer = renderer;
    this.stand = stand;
    this.canvas = canvas;
  }

  /** The picture of a model, once there is one. */
  of(model: string, height: number): HTMLCanvasElement | undefined {
    const picture = this.taken.get(model);
    if (!picture) this.asked.set(model, height);
    return picture;
  }

  /** One at a time, before the world is drawn. */
  take(): void {
    for (const [id, height] of this.asked) {
      // Whoever is not ready stays on the list and does not hold up those behind him.
      if (!this.stand.has(id)) continue;
      this.asked.delete(id);
      this.taken.set(id, this.photograph(id, height));
      return;
    }
  }

  private photograph(id: string, height: number): HTMLCanvasElement {
    const model = this.renderer.modelOf(id)!;
    const figure = {
      id,
      x: 0,
      y: 0,
      z: 0,
      yaw: Math.PI + 0.4,
      scale: 1,
      height,
      parts: [],
      hasShadow: false,
      pose: model.bones ? samplePose(model, 'stand', 0.3) : undefined,
      light: [1.1, 1.05, 1] as const,
    };
    this.renderer.renderInset(
      {
        eye: [0, height * 0.75, height * 2.3],
        target: [0, height * 0.56, 0],
        fov: 30,
        time: 0,
        figures: [figure],
        sprites: [],
        fans: [],
        openGates: new Set(),
      },
      [0, 0, size, size],
    );
    const picture = Object.assign(document.createElement('canvas'), { width: size, height: size });
    // The inset counts from the lower left corner, but `drawImage` from the top, hence `height -
    // size`. The copy must follow the drawing at once, since WebGL does not keep its picture after
    // it has been shown.
    picture.getContext('2d')!.drawImage(this.canvas, 0, this.canvas.height - size, size, size, 0, 0, size, size);
    return picture;
  }
}
