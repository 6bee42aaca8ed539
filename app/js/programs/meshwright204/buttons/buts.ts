import { clamp } from '#lib/numbers.ts';
import type { SceneObject } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { ICON } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { idBrowse } from './id-browse.ts';
import { column, PANEL_HEIGHT, panelFrame, panelKit, split } from './kit.ts';

export { PANEL_HEIGHT } from './kit.ts';

/** One group of panels in the buttons window. */
interface ButsContext {
  icon: string;
  tip: string;
  /** How many units its panels are wide: at home they fit into the window, if they can be read then. */
  width?: number;
  /** Adds to the header from `x` and gives the next free x. */
  header?(ctx: Ctx, area: Area, block: Block, x: number): number;
  /** Adds the panels. The block's (0, 0) is the lower left; `PANEL_HEIGHT` units are seen at home. */
  draw?(ctx: Ctx, area: Area, block: Block, raster: Raster): void;
  /** Called when the active object has changed. */
  activeChanged?(ctx: Ctx): void;
  /** Keys and presses beside the buttons; answers whether they were taken. */
  event?(ctx: Ctx, area: Area, event: SuiteEvent): boolean;
}

export interface ButsSpace {
  context: string;
  panx: number;
  pany: number;
  zoom: number;
  /** Show the panels from their beginning, at the size that fits. */
  home: boolean;
  /** Whose textures are shown. */
  texfrom?: 'MA' | 'WO' | 'LA';
  /** Which of a material's colours the sliders change. */
  matcolour?: 'colour' | 'specular' | 'mirror';
  /** What previews are drawn on. */
  shape?: 'sphere' | 'plane' | 'cube';
}

/** In the order of the header. */
const contexts: Record<string, ButsContext> = {
  view: { icon: 'ctxView', tip: 'View buttons' },
  lamp: { icon: 'ctxLamp', tip: 'Lamp buttons (F4)' },
  material: { icon: 'ctxMaterial', tip: 'Material buttons (F5)' },
  texture: { icon: 'ctxTexture', tip: 'Texture buttons (F6)' },
  anim: { icon: 'ctxAnim', tip: 'Animation buttons (F7)' },
  game: { icon: 'ctxGame', tip: 'Real time buttons (F8)' },
  edit: { icon: 'ctxEdit', tip: 'Edit buttons (F9)' },
  world: { icon: 'ctxWorld', tip: 'World buttons' },
  paint: { icon: 'ctxPaint', tip: 'Paint buttons' },
  radio: { icon: 'ctxRadio', tip: 'Radiosity buttons' },
  display: { icon: 'ctxDisplay', tip: 'Display buttons (F10)' },
};

export const Buts = {
  contexts,
  /** Gives a context its header and panels: `Buts.fill('world', { header, draw })`. */
  fill(name: string, parts: Partial<ButsContext>): void {
    const context = contexts[name];
    if (!context) throw new Error(`no button context is called ${name}`);
    Object.assign(context, parts);
  },
  idBrowse,
  panelFrame,
  panelKit,
  column,
  split,
  activeOb: (ctx: Ctx): SceneObject | null => ctx.scene.basact?.object ?? null,
  activeChanged(ctx: Ctx): void {
    for (const context of Object.values(contexts)) context.activeChanged?.(ctx);
    ctx.redrawType('buts');
  },
  header,
};

function goHome(ctx: Ctx, area: Area): void {
  const space = area.space as ButsSpace;
  space.home = true;
  space.panx = space.pany = 0;
  ctx.redraw(area);
}

function header(ctx: Ctx, area: Area, block: Block): void {
  const space = area.space as ButsSpace;
  const y = 3;
  block.quiet = true;
  block.icon(ICON('home'), 65, y, 21, 22, () => goHome(ctx, area), 'Home (HOMEKEY)');
  block.col = COL.GREY;
  Object.entries(contexts).forEach(([name, { icon, tip }], at) => {
    const set = (chosen: string) => {
      space.context = chosen;
      space.home = true;
    };
    const w = name === 'display' ? 51 : 31;
    block.add('ROW', {
      icon: ICON(icon),
      x: 125 + 30 * at,
      y,
      w,
      h: 22,
      get: () => space.context,
      set,
      rowValue: name,
      tip,
    });
  });
  block.quiet = false;
  const next = contexts[space.context]?.header?.(ctx, area, block, 546) ?? 546;
  block.col = COL.GREY;
  const setFrame = (frame: number) => {
    ctx.scene.cfra = frame;
    MW204.Anim?.frameChanged(ctx);
  };
  block.num({
    label: '',
    x: next + 20,
    y,
    w: 61,
    h: 22,
    get: () => ctx.scene.cfra,
    set: setFrame,
    min: 1,
    max: 18000,
    step: 1,
    prec: 0,
    tip: 'Current Frame',
  }).quiet = true;
}

MW204.SPACES.buts = {
  title: 'Buttons Window',
  headerTop: true,
  create: (): ButsSpace => ({ context: 'edit', panx: 0, pany: 0, zoom: 1, home: true }),
  header,
  draw(ctx, area, raster, block) {
    const space = area.space as ButsSpace;
    const { win, winx, winy } = area;
    if (space.home) {
      const width = contexts[space.context]?.width ?? 1;
      space.zoom = clamp(Math.min(winy / PANEL_HEIGHT, winx / width), 1, 1.6);
      space.panx = space.pany = 0;
      space.home = false;
    }
    raster.rect(win.x1, win.y1, win.x1 + winx, win.y1 + winy, rgb(122, 122, 122));
    block.zoom = space.zoom;
    block.ox = win.x1 - space.panx * space.zoom;
    block.oy = win.y2 + 1 - PANEL_HEIGHT * space.zoom - space.pany * space.zoom;
    contexts[space.context]?.draw?.(ctx, area, block, raster);
  },
  event(ctx, area, event: SuiteEvent) {
    const space = area.space as ButsSpace;
    if (contexts[space.context]?.event?.(ctx, area, event)) return true;
    if (event.type === 'key' && event.key === 'HOME') {
      goHome(ctx, area);
      return true;
    }
    if (event.type === 'wheel') {
      if (event.ctrl) space.zoom = clamp(space.zoom * 1.1 ** -event.button, 0.7, 2.5);
      else if (event.shift || area.winy >= PANEL_HEIGHT * space.zoom)
        space.panx = clamp(space.panx + event.button * 60, -100, 1200);
      else {
        // The window is too low for the panel: the wheel shows the rest first.
        const hidden = PANEL_HEIGHT - area.winy / space.zoom;
        space.pany = clamp(space.pany - event.button * 24, -hidden, 0);
      }
      ctx.redraw(area);
      return true;
    }
    if (event.type !== 'down' || event.button !== 1) return false;
    let { x, y } = event;
    ctx.modal = {
      move(now) {
        if (now.ctrl) space.zoom = clamp(space.zoom * 1.01 ** (now.y - y), 0.7, 2.5);
        else {
          space.panx = clamp(space.panx - (now.x - x) / space.zoom, -100, 1200);
          space.pany = clamp(space.pany + (now.y - y) / space.zoom, -200, 200);
        }
        ({ x, y } = now);
        ctx.redraw(area);
        return false;
      },
      up: () => true,
    };
    return true;
  },
};

MW204.Buts = Buts;

declare module '../mw204.ts' {
  interface Suite {
    Buts: typeof Buts;
  }
}
