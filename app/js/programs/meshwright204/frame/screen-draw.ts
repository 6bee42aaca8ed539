/*
 * Paints the lines between areas and the background of headers, and builds the two buttons that
 * headers share: the window-type menu and the full-screen toggle. Coordinates count upwards, so y1
 * is the bottom row of a header. The drawing functions read the areas' corners and rectangles and
 * change nothing in them. Importing the module puts the functions and the menu order on MW204.
 */
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { iconAt } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import type { Block } from '../ui/block.ts';
import type { Area, Screen } from './screen.ts';

/** The order of the window-type menu; type i has icon i of the sheet's row 0. */
const SPACE_ORDER = ['info', 'view3d', 'buts', 'file', 'ipo', 'text', 'oops', 'image', 'seq', 'sound'];

const LIGHT = rgb(212, 212, 212);
const MIDDLE = rgb(153, 153, 153);
const DARK = rgb(40, 40, 40);

export function drawEdges(r: Raster, screen: Screen): void {
  r.resetClip();
  // The fill covers the whole raster, so the contents of areas have to be drawn after it. It also
  // supplies the middle line of each edge.
  r.rect(0, 0, r.w, r.h, MIDDLE);
  if (screen.full) return;
  for (const { v1, v3 } of screen.areas) {
    // Each area draws its upper and right side only, so a shared edge is not painted from below
    // and above; the canvas border is skipped. An edge at y 100 has light at 101, the fill at 100
    // and dark at 99.
    if (v3.y < screen.h - 1) {
      r.hline(v1.x, v3.x, v3.y + 1, LIGHT);
      r.hline(v1.x, v3.x, v3.y - 1, DARK);
    }
    if (v3.x < screen.w - 1) {
      r.vline(v3.x - 1, v1.y, v3.y, LIGHT);
      r.vline(v3.x + 1, v1.y, v3.y, DARK);
    }
  }
}

export function drawHeaderBack(r: Raster, { hdr: { x1, y1, x2, y2 } }: Area, active: boolean): void {
  // x2 and y2 still belong to the header, while rect stops before its second corner, hence the +
  // 1.
  r.rect(x1, y1, x2 + 1, y2 + 1, active ? rgb(165, 165, 165) : rgb(140, 140, 140));
  r.hline(x1, x2, y1, rgb(0, 0, 0));
  r.hline(x1, x2, y1 + 1, rgb(64, 64, 64));
  r.hline(x1, x2, y1 + 2, rgb(128, 128, 128));
  r.hline(x1, x2, y2 - 1, rgb(176, 176, 176));
  r.hline(x1, x2, y2, rgb(220, 220, 220));
}

/** The buttons with which every header begins; gives the next free x. */
export function stdHeaderButtons(block: Block, area: Area, ctx: Ctx): number {
  block.quiet = true;
  const row = block.iconrow({
    icon: iconAt(0, 0),
    icons: SPACE_ORDER.length,
    x: 6,
    y: HEADER_BUTTON_Y,
    w: 21,
    h: 22,
    get: () => SPACE_ORDER.indexOf(area.type),
    // A position outside the list keeps the present type.
    set: (at) => ctx.setSpaceType(area, SPACE_ORDER[at] ?? area.type),
    tip: 'Current window type',
  });
  // A type without a registered space leaves an empty title, so the later titles stay in step with
  // their icons.
  row.menu = SPACE_ORDER.map((type) => MW204.SPACES[type]?.title ?? '').join('|');
  const full = area.screen.full !== null;
  block.icon(
    iconAt(full ? 1 : 0, 8),
    45,
    HEADER_BUTTON_Y,
    21,
    22,
    () => ctx.toggleFull(area),
    full ? 'Restore smaller windows (CTRL+Up arrow)' : 'Make fullscreen window (CTRL+Down arrow)',
  );
  block.quiet = false;
  // The second button ends at 45 + 21 = 66, which leaves a gap of 20 before the caller's first
  // button.
  return 86;
}

/** Buttons of a header stand on its three dark rows. */
const HEADER_BUTTON_Y = 3;

const ScreenDraw = { stdHeaderButtons, drawHeaderBack, drawEdges };

MW204.SPACE_ORDER = SPACE_ORDER;
MW204.ScreenDraw = ScreenDraw;

declare module '../mw204.ts' {
  interface Suite {
    SPACE_ORDER: string[];
    ScreenDraw: typeof ScreenDraw;
  }
}
