import { createSurface } from '#lib/canvas.ts';
import { speck } from '#lib/noise.ts';
import type { GameUI } from '../game-ui.ts';
import { terrainAt } from '../rules/path.ts';
import { inBounds, tileIndex } from '../rules/rules.ts';
import type { World } from '../rules/world.ts';
import { TERRAINS, VIEW_TILES } from '../tables/constants.ts';
import { drawCreature } from '../view/creatures.ts';
import { drawGround, drawGrowth, edgeSides, TILE, unseenEdge, unseenTile } from '../view/ground.ts';
import {
  drawBoat,
  drawFlag,
  drawHeroOnMap,
  drawMineOnMap,
  drawTownOnMap,
  fillRect,
  objectPicture,
} from '../view/sprites.ts';

export const view = { x: 4, y: 4, side: VIEW_TILES * TILE };
export const fogOf = (world: World) => world.getPlayer('blue')!.fog!;

// ── The ground lies on a picture of its own, made anew only when the view moves or more is seen ──

interface Layer {
  key: number;
  /** Two games may look alike to the key. */
  of?: unknown;
  canvas: HTMLCanvasElement;
  context: CanvasRenderingContext2D;
}
const layers = new WeakMap<GameUI, { ground: Layer; small: Layer }>();

export function layersOf(ui: GameUI) {
  let own = layers.get(ui);
  if (!own) {
    const make = (width: number, height: number): Layer => ({ key: -1, ...createSurface(width, height) });
    own = { ground: make(view.side, view.side), small: make(1, 1) };
    layers.set(ui, own);
  }
  return own;
}

function drawGroundLayer(ui: GameUI, world: World): void {
  const { map } = world;
  const { ground } = layersOf(ui);
  const fog = fogOf(world);
  let key = (ui.camX * 97 + ui.camY) * 31;
  for (let row = 0; row < VIEW_TILES; row++)
    for (let column = 0; column < VIEW_TILES; column++)
      if (fog[tileIndex(map, ui.camX + column, ui.camY + row)]) key += (row * VIEW_TILES + column + 1) * 7919;
  if (ground.key !== key || ground.of !== map) {
    Object.assign(ground, { key, of: map });
    paintGround(ground.context, ui, world, fog);
  }
  ui.ctx!.drawImage(ground.canvas, view.x, view.y);
}

function paintGround(pen: CanvasRenderingContext2D, ui: GameUI, world: World, fog: Uint8Array): void {
  const { map } = world;
  const underTowns = new Set(
    world.towns.flatMap(({ x, y }) =>
      [-1, 0, 1].flatMap((dx) => [tileIndex(map, x + dx, y - 1), tileIndex(map, x + dx, y)]),
    ),
  );
  for (let pass = 0; pass < 2; pass++) {
    for (let row = 0; row < VIEW_TILES; row++) {
      for (let column = 0; column < VIEW_TILES; column++) {
        const [x, y] = [ui.camX + column, ui.camY + row];
        const cell = tileIndex(map, x, y);
        const [left, top] = [column * TILE, row * TILE];
        if (pass === 0) {
          if (fog[cell]) drawGround(pen, map, x, y, left, top);
          else pen.drawImage(unseenTile(Math.floor(speck(x, y) * 4)), left, top);
        } else if (fog[cell]) {
          if (map.blocked[cell] && !underTowns.has(cell)) drawGrowth(pen, map, x, y, left, top);
          edgeSides.forEach(([dx, dy], side) => {
            if (inBounds(map, x + dx, y + dy) && !fog[tileIndex(map, x + dx, y + dy)])
              pen.drawImage(unseenEdge(side), left, top);
          });
        }
      }
    }
  }
}

// ── What stands on it ──

interface Thing {
  y: number;
  draw(): void;
}

function thingsInView(ui: GameUI, world: World): Thing[] {
  const pen = ui.ctx!;
  const fog = fogOf(world);
  const things: Thing[] = [];
  const add = (place: { x: number; y: number }, draw: (x: number, y: number) => void, room = 0) => {
    const [column, row] = [place.x - ui.camX, place.y - ui.camY];
    if (column < -room || row < 0 || column >= VIEW_TILES + room || row >= VIEW_TILES + room * 2) return;
    if (!fog[tileIndex(world.map, place.x, place.y)]) return;
    things.push({ y: place.y, draw: () => draw(view.x + column * TILE, view.y + row * TILE) });
  };
  for (const boat of world.map.boats) if (!boat.occupied) add(boat, (x, y) => drawBoat(pen, x, y));
  for (const mine of world.mines) add(mine, (x, y) => drawMineOnMap(pen, mine, x, y));
  for (const object of world.map.objects) {
    if (object.removed) continue;
    add(object, (x, y) => {
      if (object.type !== 'monster') {
        pen.drawImage(objectPicture(object), x - 1, y - 1);
        if (object.owner) drawFlag(pen, object.owner, x + 2, y + 2);
      } else
        drawCreature(
          pen,
          object.unit!,
          x + 16,
          y + 31 + Math.round(Math.sin(ui.tick / 22 + object.x)),
          1,
          object.x % 2 === 0,
        );
    });
  }
  for (const town of world.towns) add(town, (x, y) => drawTownOnMap(pen, town, x, y), 2);
  const rider = ui.riders?.rider;
  if (rider) add(rider, (x, y) => drawHeroOnMap(pen, rider, x, y));
  for (const hero of world.heroes) {
    const seen = ui.riders?.placeOf(hero.id);
    if (!seen || seen !== rider)
      add(seen ?? hero, (x, y) =>
        drawHeroOnMap(pen, seen ?? hero, x, y, hero.id === world.selectedHeroId && hero.owner === 'blue'),
      );
  }
  return things.sort((one, other) => one.y - other.y);
}

function drawWaves(ui: GameUI, world: World): void {
  const pen = ui.ctx!;
  const fog = fogOf(world);
  pen.fillStyle = '#6ca0d0';
  for (let row = 0; row < VIEW_TILES; row++) {
    for (let column = 0; column < VIEW_TILES; column++) {
      const [x, y] = [ui.camX + column, ui.camY + row];
      const cell = tileIndex(world.map, x, y);
      if (world.map.tiles[cell] !== 'water' || !fog[cell] || speck(x, y, 5) > 0.6) continue;
      const phase = (ui.tick / 90 + speck(x, y, 6)) % 1;
      const width = Math.round(9 * Math.sin(phase * Math.PI));
      pen.fillRect(
        view.x + column * TILE + 4 + speck(x, y, 7) * 14 + phase * 4,
        view.y + row * TILE + 6 + speck(x, y, 8) * 20,
        width,
        1,
      );
    }
  }
}

/** Dots for today, rings for the days after, a cross where it ends. */
function drawPath(ui: GameUI, world: World): void {
  const { selectedHero: hero } = ui;
  const { path } = ui.journey;
  if (!path?.reachable || !hero) return;
  const pen = ui.ctx!;
  let left = hero.move;
  let [fromX, fromY] = [hero.x, hero.y];
  path.steps.forEach(({ x, y }, index) => {
    const isToday = left > 0;
    const isDiagonal = x !== fromX && y !== fromY;
    const isShift = (terrainAt(world.map, x, y) === 'water') !== (terrainAt(world.map, fromX, fromY) === 'water');
    left -= isShift
      ? Math.max(100, left)
      : Math.trunc(TERRAINS[terrainAt(world.map, x, y)].moveCost * (isDiagonal ? 1.41 : 1));
    [fromX, fromY] = [x, y];
    const [column, row] = [x - ui.camX, y - ui.camY];
    if (column < 0 || row < 0 || column >= VIEW_TILES || row >= VIEW_TILES) return;
    const [middleX, middleY] = [view.x + column * TILE + 16, view.y + row * TILE + 16];
    const colour = isToday ? '#ffe888' : '#e07058';
    if (index === path.steps.length - 1) {
      for (const [colourOf, width] of [
        ['#241a12', 5],
        [colour, 3],
      ] as const) {
        pen.strokeStyle = colourOf;
        pen.lineWidth = width;
        pen.beginPath();
        pen.moveTo(middleX - 6, middleY - 6);
        pen.lineTo(middleX + 6, middleY + 6);
        pen.moveTo(middleX + 6, middleY - 6);
        pen.lineTo(middleX - 6, middleY + 6);
        pen.stroke();
      }
      return;
    }
    fillRect(pen, middleX - 3, middleY - 3, 7, 7, '#241a12');
    fillRect(pen, middleX - 2, middleY - 2, 5, 5, colour);
  });
}

export const tileUnder = (ui: GameUI, x: number, y: number) => {
  const [column, row] = [Math.floor((x - view.x) / TILE), Math.floor((y - view.y) / TILE)];
  const isInside = column >= 0 && row >= 0 && column < VIEW_TILES && row < VIEW_TILES;
  return isInside ? { x: ui.camX + column, y: ui.camY + row } : undefined;
};

/** The map as the blue lord knows it, with everything that stands on it. */
export function drawMap(ui: GameUI, world: World): void {
  drawGroundLayer(ui, world);
  drawWaves(ui, world);
  for (const thing of thingsInView(ui, world)) thing.draw();
  drawPath(ui, world);
}
