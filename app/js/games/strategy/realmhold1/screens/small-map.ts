import { channelsOf } from '#lib/colour.ts';
import type { GameUI } from '../game-ui.ts';
import { inBounds, tileIndex } from '../rules/rules.ts';
import type { World } from '../rules/world.ts';
import { VIEW_TILES } from '../tables/constants.ts';
import { mapColour } from '../view/ground.ts';
import { colourOf, fillRect, strokeBevel } from '../view/sprites.ts';
import { fogOf, layersOf } from './map-view.ts';

const small = { x: 474, y: 8, side: 144 };

export function drawSmallMap(ui: GameUI, world: World): void {
  const { map } = world;
  const layer = layersOf(ui).small;
  if (layer.canvas.width !== map.w || layer.canvas.height !== map.h)
    Object.assign(layer.canvas, { width: map.w, height: map.h });
  if (layer.key !== Math.floor(ui.tick / 20)) {
    layer.key = Math.floor(ui.tick / 20);
    paintSmallMap(layer.context, world);
  }
  const pen = ui.ctx!;
  const scale = small.side / Math.max(map.w, map.h);
  const [left, top] = [small.x + (small.side - map.w * scale) / 2, small.y + (small.side - map.h * scale) / 2];
  fillRect(pen, small.x, small.y, small.side, small.side, '#14100c');
  pen.imageSmoothingEnabled = false;
  pen.drawImage(layer.canvas, left, top, map.w * scale, map.h * scale);
  strokeBevel(pen, small.x - 2, small.y - 2, small.side + 4, small.side + 4, '#1c140e', '#8c7450');
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = 1;
  pen.strokeRect(
    left + ui.camX * scale + 0.5,
    top + ui.camY * scale + 0.5,
    VIEW_TILES * scale - 1,
    VIEW_TILES * scale - 1,
  );
  const look = (x: number, y: number) => ui.lookAt(Math.floor((x - left) / scale), Math.floor((y - top) / scale));
  ui.blocks!.hit({ x: small.x, y: small.y, width: small.side, height: small.side }, 'small map', {
    act: () => look(ui.pointer.x, ui.pointer.y),
  });
}

function paintSmallMap(pen: CanvasRenderingContext2D, world: World): void {
  const { map } = world;
  const fog = fogOf(world);
  const image = pen.createImageData(map.w, map.h);
  const pixels = new Uint32Array(image.data.buffer);
  const pixelOf = (colour: string) => {
    const [r, g, b] = channelsOf(colour);
    return (255 << 24) | (b! << 16) | (g! << 8) | r!;
  };
  const known = new Map<string, number>();
  const kept = (colour: string) => {
    if (!known.has(colour)) known.set(colour, pixelOf(colour));
    return known.get(colour)!;
  };
  for (let cell = 0; cell < pixels.length; cell++)
    pixels[cell] = !fog[cell]
      ? kept('#201810')
      : map.blocked[cell]
        ? kept('#3c4c30')
        : kept(mapColour(map.tiles[cell]!));
  const dot = (x: number, y: number, colour: string) => {
    const cell = tileIndex(map, x, y);
    if (inBounds(map, x, y) && fog[cell]) pixels[cell] = kept(colour);
  };
  for (const { x, y, owner } of world.mines) dot(x, y, colourOf(owner));
  for (const { x, y, owner } of world.towns)
    for (const [dx, dy] of [
      [0, 0],
      [1, 0],
      [0, -1],
      [1, -1],
    ] as const)
      dot(x + dx, y + dy, colourOf(owner));
  for (const { x, y, owner } of world.heroes) dot(x, y, owner === 'blue' ? '#ffffff' : colourOf(owner));
  pen.putImageData(image, 0, 0);
}
