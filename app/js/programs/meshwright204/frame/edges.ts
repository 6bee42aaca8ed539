/*
 * Lets the user move, split and join areas at the edges between them. A press on an edge either
 * starts a drag or opens a menu, whose choice may start a second tool. Each tool installs itself
 * as `ctx.modal` and ends when a handler answers true. Splitting and joining also open an overlay
 * for their preview, and have to close it themselves on each way out.
 */
import type { SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import type { App, Overlay } from './app.ts';
import { type Area, copyRecord, type Edge } from './screen.ts';

/** The left button moves an edge; another one opens the menu that splits and joins. */
export function dragEdge(ctx: App, edge: Edge, event: SuiteEvent): void {
  if (event.button !== 0) {
    edgeMenu(ctx, edge, event);
    return;
  }
  const start = edge.pos;
  // Keeps the edge from jumping to the pointer: pressed at 203 on an edge at 200, the offset is 3,
  // and a move to 210 puts it at 207.
  const offset = (edge.dir === 'h' ? event.y : event.x) - start;
  const to = (pos: number) => {
    ctx.screen.moveEdge(edge, pos);
    ctx.redrawAll();
  };
  const end = () => {
    ctx.edgeDrag = null;
    return true;
  };
  ctx.edgeDrag = edge;
  ctx.modal = {
    move({ x, y }) {
      to((edge.dir === 'h' ? y : x) - offset);
      return false;
    },
    up: end,
    key({ key }) {
      if (key !== 'ESC') return false;
      // Escape moves the edge back to where the drag began.
      to(start);
      return end();
    },
    cancel: end,
  };
}

async function edgeMenu(ctx: App, edge: Edge, event: SuiteEvent): Promise<void> {
  // The third row exists only where two areas meet, so choice 2 cannot come up otherwise.
  const header = edge.areas.length >= 2 ? '|Add header' : '';
  const choice = await popupMenu(ctx, `Split Area|Join Areas${header}`);
  if (choice === 0) splitTool(ctx, edge, event);
  else if (choice === 1) joinTool(ctx, edge);
  else if (choice === 2) {
    for (const area of edge.areas) if (area.headertype === 'none') area.headertype = 'bottom';
    ctx.screen.layout();
    ctx.redrawAll();
  }
}

/** A picture above the areas that lasts as long as a tool. */
function marking(ctx: App, draw: (raster: Raster) => void): () => void {
  const overlay: Overlay = { draw };
  ctx.openOverlay(overlay);
  return () => ctx.closeOverlay(overlay);
}

/** A line follows the pointer through the area; a press cuts there. Tab turns it. */
function splitTool(ctx: App, edge: Edge, _event: SuiteEvent): void {
  // The cut starts out across the edge: from a horizontal edge it is vertical.
  let dir: 'h' | 'v' = edge.dir === 'h' ? 'v' : 'h';
  // The menu was open in between, so the press that opened it no longer tells where the pointer
  // is.
  let [x, y] = ctx.mouse;
  const target = (): Area | undefined =>
    edge.areas.find(({ v1, v3 }) => x >= v1.x && x <= v3.x && y >= v1.y && y <= v3.y) ?? edge.areas[0];
  const unmark = marking(ctx, (r) => {
    const area = target();
    if (!area) return;
    const { v1, v3 } = area;
    const [black, white] = [rgb(0, 0, 0), rgb(255, 255, 255)];
    if (dir === 'h') {
      r.hline(v1.x, v3.x, y, black);
      r.hline(v1.x, v3.x, y + 1, white);
    } else {
      r.vline(x, v1.y, v3.y, black);
      r.vline(x + 1, v1.y, v3.y, white);
    }
  });
  ctx.modal = {
    move(event) {
      [x, y] = [event.x, event.y];
      ctx.redrawAll();
      return false;
    },
    down({ button }) {
      const area = target();
      unmark();
      if (button !== 0 || !area) return true;
      const made = ctx.screen.split(area, dir, dir === 'h' ? y : x);
      if (made) {
        // The new area starts with a copied record for each space the old one has shown, not just
        // the current one.
        for (const [type, record] of Object.entries(area.spaces)) made.spaces[type] = copyRecord(record);
      }
      ctx.redrawAll();
      return true;
    },
    key({ key }) {
      if (key === 'TAB' || key === 'SPACE') dir = dir === 'h' ? 'v' : 'h';
      ctx.redrawAll();
      // Ending a tool by answering true does not call `cancel`, so the preview is removed here.
      if (key === 'ESC') unmark();
      return key === 'ESC';
    },
    cancel: unmark,
  };
}

/** An arrow shows which area takes the room of which; a press joins them. */
function joinTool(ctx: App, edge: Edge): void {
  // The area under the pointer is the one that goes, and its neighbour across the edge grows. Null
  // while no such pair exists; a press then joins nothing.
  const pointed = (): { keep: Area; gone: Area } | null => {
    const [x, y] = ctx.mouse;
    const gone = edge.areas.find((area) => area.inWin(x, y) || area.inHdr(x, y));
    const keep = edge.areas.find((area) => gone && area !== gone && areNeighbours(area, gone));
    return gone && keep ? { keep, gone } : null;
  };
  const unmark = marking(ctx, (r) => {
    const pair = pointed();
    if (!pair) return;
    const { v1, v3 } = pair.gone;
    r.resetClip();
    for (let y = v1.y; y <= v3.y; y += 2)
      for (let x = v1.x + ((y >> 1) & 1) * 2; x <= v3.x; x += 4) r.px(x, y, rgb(0, 0, 0));
    drawArrow(r, pair.keep, pair.gone);
  });
  ctx.modal = {
    move() {
      ctx.redrawAll();
      return false;
    },
    down({ button }) {
      const pair = pointed();
      unmark();
      if (button === 0 && pair) ctx.screen.join(pair.keep, pair.gone);
      ctx.redrawAll();
      return true;
    },
    key({ key }) {
      if (key === 'ESC') unmark();
      return key === 'ESC';
    },
    cancel: unmark,
  };
}

/**
 * They must share a whole side: 0 to 400 wide above 0 to 400 fits, but 0 to 300 above 0 to 400
 * does not, as the union would be no rectangle.
 */
function areNeighbours(a: Area, b: Area): boolean {
  const sameX = a.v1.x === b.v1.x && a.v3.x === b.v3.x;
  const sameY = a.v1.y === b.v1.y && a.v3.y === b.v3.y;
  return (sameX && (a.v1.y === b.v3.y || a.v3.y === b.v1.y)) || (sameY && (a.v1.x === b.v3.x || a.v3.x === b.v1.x));
}

function drawArrow(r: Raster, keep: Area, gone: Area): void {
  const middle = ({ v1, v3 }: Area) => [(v1.x + v3.x) / 2, (v1.y + v3.y) / 2] as const;
  const [fromX, fromY] = middle(keep);
  const [toX, toY] = middle(gone);
  // The 1 avoids a division by zero if both middles coincide.
  const size = Math.hypot(toX - fromX, toY - fromY) || 1;
  const [dx, dy] = [(toX - fromX) / size, (toY - fromY) / size];
  const length = Math.min(60, size / 2);
  // Half the length beyond the middle, so that the arrow lies centred on the area that goes.
  const [tipX, tipY] = [toX + (dx * length) / 2, toY + (dy * length) / 2];
  // The arrow is made of parallel strokes. The inner eleven run the full length as the shaft, the
  // outer ones end 18 behind the tip as the head. The stroke at 10 begins 11 behind the tip, which
  // gives the slanted sides.
  for (let across = -16; across <= 16; across++) {
    const thin = Math.abs(across) <= 5;
    const back = thin ? length : 18;
    const side = Math.abs(across) * 1.1;
    if (side > back) continue;
    const at = (along: number) => [tipX - dx * along - dy * across, tipY - dy * along + dx * across] as const;
    r.line(...at(side), ...at(back), rgb(255, 255, 255));
    // Drawn again one pixel to the right, to close gaps between slanting strokes.
    r.line(at(side)[0] + 1, at(side)[1], at(back)[0] + 1, at(back)[1], rgb(255, 255, 255));
  }
}
