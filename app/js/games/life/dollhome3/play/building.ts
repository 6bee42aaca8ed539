import { make } from '#lib/make.ts';
import { type Geo, WALL_H } from '../../kit/geo.ts';
import type { Lot, Ob, Wall } from '../rules/world.ts';
import { FLOOR_LIST } from '../tables/build.ts';
import type { UI } from '../ui.ts';
import { buildGhost, showTools } from './build.ts';
import { gridGeo, type Placement, showCatalogue } from './buy.ts';

interface Plain {
  ok: boolean;
  reason?: string | undefined;
  cost: number;
}
export interface Edge {
  o: 'h' | 'v';
  x: number;
  y: number;
}

/** What would happen here if one pressed. */
export type Plan = Plain &
  (
    | { kind: 'place' | 'bplace'; type: string; x: number; y: number; r: number; lv: number; st: Ob['st'] }
    | { kind: 'edges'; tool: string; edges: Edge[] }
    | { kind: 'tiles'; tool: string; tiles: (readonly [number, number])[]; isOff: boolean }
    | { kind: 'opening'; part: 'door' | 'win'; wl: Wall }
    | { kind: 'paint'; faces: (readonly [Wall, 'a' | 'b'])[] }
    | { kind: 'roof'; x: number; y: number; w: number; h: number; lv: number }
    | { kind: 'down'; ob?: Ob | undefined; wl?: Wall | undefined }
  );

export interface Float {
  x: number;
  y: number;
  text: string;
  good: boolean;
  t: number;
}

/** What the player does to his lot, as long as the catalogue or the tools are open. */
export interface BuildMode {
  lot: number;
  sub: 'buy' | 'build';
  tool: string;
  buyTool: string;
  placing: Placement | null;
  rot: number;
  colors: Record<string, string[]>;
  /** Where the pointer was last. */
  mx?: number;
  my?: number;
  drag: { tool: string; from: readonly [number, number] } | null;
  hover: Plan | null;
  fresh: Set<number>;
  floats: Float[];
  changed: boolean;
  changedWalls: boolean;
  stair: string;
  door: string;
  win: string;
  paper: string;
  floor: number;
  ground: number;
  poolMode: 'dig' | 'ladder';
  roof: string;
  /** The open page of the catalogue. */
  page: string;
  draw: (geo: Geo) => void;
}

export function enterBuild(ui: UI, sub: 'buy' | 'build', lot: Lot): void {
  const { r } = ui;
  ui.sight.letGo();
  const bm: BuildMode = {
    lot: lot.id,
    sub,
    tool: 'wall',
    buyTool: 'hand',
    placing: null,
    rot: 2,
    colors: {},
    drag: null,
    hover: null,
    fresh: new Set(),
    floats: [],
    changed: false,
    changedWalls: false,
    stair: 'stairs',
    door: 'door_wood',
    win: 'win_plain',
    paper: 'paint_cream',
    floor: FLOOR_LIST.indexOf('planks'),
    ground: 8,
    poolMode: 'dig',
    roof: 'gable',
    page: sub === 'buy' ? 'comfort' : '',
    draw: (geo) => {
      if (sub === 'build' || bm.placing) gridGeo(geo, lot, ui.sight.storey * WALL_H + 0.03);
      if (bm.hover) buildGhost(ui, geo, bm.hover);
    },
  };
  ui.bm = bm;
  const at = { x: lot.x + lot.w / 2, y: lot.y + lot.h / 2 };
  if (ui.game.world.lotAt(Math.floor(r.cam.tx), Math.floor(r.cam.ty)) !== lot.id) [r.cam.tx, r.cam.ty] = [at.x, at.y];
  ui.root.classList.add('dhm3-building');
  if (ui.queueEl) ui.queueEl.hidden = true;
  r.extra.push(bm.draw);
  const hint = make('span', 'dhm3-build-hint');
  const money = make('b');
  const floor = make('span');
  const el = make('div', 'dhm3-toolbar dhm3-panel', hint, floor, money);
  ui.toolbarEl = { el, hint, money, floor, panel: make('div', 'dhm3-catalogue dhm3-panel') };
  ui.mid.append(el, ui.toolbarEl.panel);
  if (sub === 'buy') showCatalogue(ui);
  else showTools(ui);
  ui.updateToolbar();
}
