import type { Brush } from './cartridge.ts';

/** Rows of palette letters; a letter without a colour is transparent. */
export type Rows = readonly string[];
export type Palette = Readonly<Record<string, string>>;

/** A short-lived thing that only decorates. */
export interface Particle {
  kind: string;
  x: number;
  y: number;
  vx?: number;
  vy?: number;
  gravity?: number;
  timer?: number;
  maxTimer?: number;
  color: string;
}

/** Text art as rows. */
export const rowsOf = (art: string): Rows => art.trim().split(/\s+/);

/** Cells of a fractional size overlap by up to a pixel, so that no gaps show. */
export function drawPixelSprite(
  context: Brush,
  rows: Rows,
  palette: Palette,
  x: number,
  y: number,
  scale = 2,
  flipX = false,
  flipY = false,
): void {
  const side = Math.ceil(scale);
  for (let j = 0; j < rows.length; j++) {
    const row = rows[flipY ? rows.length - 1 - j : j] ?? '';
    for (let i = 0; i < row.length; i++) {
      const colour = palette[row.charAt(flipX ? row.length - 1 - i : i)];
      if (!colour) continue;
      context.fillStyle = colour;
      context.fillRect(Math.round(x + i * scale), Math.round(y + j * scale), side, side);
    }
  }
}

const turned = new WeakMap<Rows, Rows[]>();

/** Quarter turns clockwise, made once for each sprite. */
function turn(rows: Rows, direction: number): Rows {
  let turns = turned.get(rows);
  if (!turns) {
    turns = [rows];
    for (let quarter = 1; quarter < 4; quarter++) turns.push(quarterTurn(turns[quarter - 1] ?? rows));
    turned.set(rows, turns);
  }
  return turns[direction] ?? rows;
}

function quarterTurn(rows: Rows): Rows {
  const width = Math.max(...rows.map((row) => row.length));
  return Array.from({ length: width }, (_, column) =>
    Array.from({ length: rows.length }, (_, row) => rows[rows.length - 1 - row]?.charAt(column) || '.').join(''),
  );
}

/** Direction 0 is up, as the sprite is drawn; 1 right, 2 down, 3 left. */
export function drawDirectionalSprite(
  context: Brush,
  rows: Rows,
  palette: Palette,
  x: number,
  y: number,
  scale?: number,
  direction = 0,
): void {
  drawPixelSprite(context, turn(rows, direction), palette, x, y, scale);
}

const fire: Palette = { w: '#fcfcfc', y: '#fce000', o: '#fc7400', r: '#d82800' };
const smallBlast = rowsOf(`
  ..royor.
  .royyyor
  roywwyo.
  .oywwyor
  royyyor.
  .r.oor..
`);
const bigBlast = rowsOf(`
  r.oyyo.r
  .oyyyyo.
  oywwwwyo
  ywwwwwwy
  oywwwwyo
  .oyyyyo.
  r.oyyo.r
`);

export function drawExplosionSprite(context: Brush, x: number, y: number, frame: number): void {
  drawPixelSprite(context, frame < 6 ? smallBlast : bigBlast, fire, x - 8, y - 8, 2);
}

/** One step for every particle; from the end, so that removing is safe. */
export function stepFxList(list: Particle[]): void {
  for (let index = list.length - 1; index >= 0; index--) {
    const particle = list[index]!;
    particle.timer = (particle.timer ?? 0) + 1;
    if (particle.vx) particle.x += particle.vx;
    if (particle.vy !== undefined) {
      particle.y += particle.vy;
      if (particle.gravity) particle.vy += particle.gravity;
    }
    if (particle.timer >= (particle.maxTimer ?? 24)) list.splice(index, 1);
  }
}
