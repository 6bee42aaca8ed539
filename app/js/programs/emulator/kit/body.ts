/** A box that falls, walks and bumps; `x` and `y` are its upper left corner. */
export interface Body {
  x: number;
  y: number;
  vx: number;
  vy: number;
  ground: boolean;
}

/** What bodies stand on, in cells of sixteen pixels. */
export interface Ground {
  /** 0 air, 1 solid, 2 solid from above only. */
  solidAt(column: number, row: number): 0 | 1 | 2;
  /** Where the first row begins, if not at 0. */
  readonly top?: number;
}

export interface Touch {
  /** Stopped by something at its side. */
  side: boolean;
  /** The cell that its head struck, the one nearest to its middle. */
  head: { column: number; row: number } | undefined;
}

const cell = 16;

/** Moves a body by its speed and stops it at the cells in its way. No speed may exceed a cell a step. */
export function moveBody(body: Body, width: number, height: number, ground: Ground): Touch {
  const side = moveAcross(body, width, height, ground);
  const head = body.vy < 0 ? rise(body, width, ground) : fall(body, width, height, ground);
  return { side, head };
}

const rowAt = (y: number, { top = 0 }: Ground): number => Math.floor((y - top) / cell);

function moveAcross(body: Body, width: number, height: number, ground: Ground): boolean {
  if (body.vx === 0) return false;
  body.x += body.vx;
  const column = Math.floor((body.vx > 0 ? body.x + width - 0.01 : body.x) / cell);
  const last = rowAt(body.y + height - 0.01, ground);
  for (let row = rowAt(body.y, ground); row <= last; row++) {
    if (ground.solidAt(column, row) !== 1) continue;
    body.x = body.vx > 0 ? column * cell - width : (column + 1) * cell;
    body.vx = 0;
    return true;
  }
  return false;
}

function rise(body: Body, width: number, ground: Ground): Touch['head'] {
  body.ground = false;
  body.y += body.vy;
  const row = rowAt(body.y, ground);
  const middle = (body.x + width / 2) / cell - 0.5;
  let struck: number | undefined;
  for (let column = Math.floor(body.x / cell); column <= Math.floor((body.x + width - 0.01) / cell); column++) {
    if (ground.solidAt(column, row) !== 1) continue;
    if (struck === undefined || Math.abs(column - middle) < Math.abs(struck - middle)) struck = column;
  }
  if (struck === undefined) return undefined;
  body.y = (row + 1) * cell + (ground.top ?? 0);
  body.vy = 0;
  return { column: struck, row };
}

function fall(body: Body, width: number, height: number, ground: Ground): undefined {
  const before = body.y + height;
  body.y += body.vy;
  body.ground = false;
  const row = rowAt(body.y + height, ground);
  const top = row * cell + (ground.top ?? 0);
  const isNew = before <= top + 0.01; // From above only what was not yet passed holds.
  for (let column = Math.floor(body.x / cell); column <= Math.floor((body.x + width - 0.01) / cell); column++) {
    const solid = ground.solidAt(column, row);
    if (solid === 0 || (solid === 2 && !isNew)) continue;
    body.y = top - height;
    body.vy = 0;
    body.ground = true;
    return undefined;
  }
  return undefined;
}

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const touches = (one: Box, other: Box): boolean =>
  one.x < other.x + other.width &&
  other.x < one.x + one.width &&
  one.y < other.y + other.height &&
  other.y < one.y + one.height;
