/*
 * Draws a zone's sky fixed in place, then its layers over it, each shifted by the scroll times its
 * own speed.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { repeat } from '../../kit/scenery.ts';
import { layerOf, looks, skyOf } from './looks.ts';

export function paintBack(context: Brush, zone: number, scrollX: number, scrollY: number): void {
  context.drawImage(skyOf(zone), 0, 0);
  looks[zone]!.layers.forEach(({ speed }, layer) => {
    repeat(context, layerOf(zone, layer), scrollX * speed, Math.round(20 - scrollY * speed * 0.5), 256);
  });
}
