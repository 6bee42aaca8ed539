/*
 * Makes the portrait picture of one sim, with the first name as alt text and native dragging
 * switched off.
 */
import { make } from '#lib/make.ts';
import type { Sim } from '../rules/sim.ts';
import type { UI } from '../ui.ts';

export function face(ui: UI, sim: Sim, size = 64): HTMLImageElement {
  const picture = make('img', 'dhm3-face');
  Object.assign(picture, { src: ui.photo.portrait(sim, size), alt: sim.first, draggable: false });
  return picture;
}
