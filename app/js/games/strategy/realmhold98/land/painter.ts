/*
 * Paints one level of the map into a clipped window, back to front: ground, glitter on water and
 * lava, the planned route, standing things sorted by depth, and fog last. The caller passes
 * everything that changes in a Shown record, while the painter itself keeps only caches: ground
 * chunks with the time they were last used, and a small fog picture. Positions are worked out in
 * map pixels and shifted by the view origin minus the camera. The fog must come after the items,
 * since it is what darkens places that are explored but out of sight.
 */
import { createSurface } from '#lib/canvas.ts';
import * as MapData from '../rules/map-data.ts';
import type { Caravan, GameState, Hero, MapObject } from '../rules/types.ts';
import { PLAYER_COLORS } from '../tables/constants.ts';
import { OBJ } from '../tables/objects.ts';
import { UNITS } from '../tables/units.ts';
import { drawImageOf } from '../view/art.ts';
import type { Figures, Sprite } from '../view/figures.ts';
import { type Camera, type Chunks, type Rect, T, terrain } from './ground.ts';
import { markHeart } from './heart-marks.ts';
import { flagAt } from './models.ts';
import { placeSprite, riderSprite } from './pictures.ts';
import { caravan, flag, type Route, steps } from './sprites.ts';

type Pen = CanvasRenderingContext2D;

/** How a hero is drawn who is between two cells. */
export interface Ride {
  /**
   * The id of the hero who is riding; the offsets below are added to his cell. With c at 5 and dc
   * at 0.25 his middle is drawn at 5.75 cells.
   */
  hero: number;
  /** In cells. */
  dc: number;
  dr: number;
  frame: number;
}

export interface Shown {
  state: GameState;
  level: number;
  /** Whose eyes; −1 sees everything. */
  pid: number;
  /**
   * One entry per cell of the level, indexed like the map; 1 means the cell is in sight right now,
   * as opposed to merely explored.
   */
  inSight: ArrayLike<number>;
  camera: Camera;
  view: Rect;
  time: number;
  selected?: number | null;
  plan?: Route | null;
  ride?: Ride | null;
  /** Others may have been seen elsewhere than where they stand now. */
  placeOf?(hero: Hero): { c: number; r: number; dir: 1 | -1 } | null;
  text(text: string, x: number, y: number): void;
}

interface Item {
  y: number;
  draw(): void;
}

/**
 * An owner is an index into the players, whose colour is then looked up. Without such a player the
 * owner number itself serves as the colour index, and when that finds nothing either, as with −1
 * for nobody, the result is grey.
 */
export const colourOf = ({ players }: Pick<GameState, 'players'>, owner: number): string =>
  PLAYER_COLORS[players[owner]?.color ?? owner] ?? '#a8a090';

/**
 * The sprite's own x and y are its anchor, which lands on px, py. The plain case draws directly on
 * whole pixels. Otherwise the origin is moved to the anchor before scaling, so that a mirrored
 * figure turns about its anchor and does not jump sideways.
 */
const put = (pen: Pen, { picture, x, y }: Sprite, px: number, py: number, isMirrored = false, scale = 1): void => {
  if (!isMirrored && scale === 1) {
    pen.drawImage(picture, Math.round(px - x), Math.round(py - y));
    return;
  }
  pen.save();
  pen.translate(Math.round(px), Math.round(py));
  pen.scale(isMirrored ? -scale : scale, scale);
  pen.imageSmoothingEnabled = scale !== 1;
  pen.drawImage(picture, -x, -y);
  pen.restore();
};

/** Keeps pieces of ground for a while after they were last seen. */
const patience = 40;

/** Draws a level through a window: ground, ways, whatever stands on it, and the fog. */
export class MapPainter {
  readonly chunks: Chunks = new Map();
  /**
   * When each chunk was last on screen, in the same clock as Shown.time.
   */
  private readonly seenAt = new Map<string, number>();
  private readonly figures: Figures;
  private fog: { key: string; canvas: HTMLCanvasElement } | null = null;

  constructor(figures: Figures) {
    this.figures = figures;
  }

  draw(pen: Pen, shown: Shown): void {
    const { state, level, camera, view, time } = shown;
    pen.save();
    pen.beginPath();
    pen.rect(view.x, view.y, view.w, view.h);
    pen.clip();
    pen.fillStyle = '#05060c';
    pen.fillRect(view.x, view.y, view.w, view.h);
    const used = terrain(pen, this.chunks, state.map, level, camera, view);
    // This has to follow terrain, which reports the chunks it has just used.
    this.forget(used, time);
    this.glitter(pen, shown);
    steps(pen, shown.plan, camera, view, shown.text);
    const items = this.items(pen, shown);
    // Things whose base is lower on the map are painted later and so cover what stands behind
    // them.
    items.sort((a, b) => a.y - b.y);
    for (const item of items) item.draw();
    // With pid at −1 everything is visible, and there is no player whose explored cells could be
    // looked up.
    if (shown.pid >= 0) {
      this.drawFog(pen, shown);
      markHeart(pen, shown);
    }
    pen.restore();
  }

  /**
   * Evicts the chunks that have gone unseen longest once there are more than the limit. With 45
   * chunks, 10 of them in use, the 5 oldest of the other 35 go. Chunks in use are not candidates,
   * so a very large view may hold more than the limit instead of rebuilding its ground every
   * frame.
   */
  private forget(used: ReadonlySet<string>, time: number): void {
    for (const key of used) this.seenAt.set(key, time);
    if (this.chunks.size <= patience) return;
    const old = [...this.chunks.keys()].filter((key) => !used.has(key));
    old.sort((a, b) => (this.seenAt.get(a) ?? 0) - (this.seenAt.get(b) ?? 0));
    for (const key of old.slice(0, this.chunks.size - patience)) this.chunks.delete(key);
  }

  /**
   * Turns the window into an inclusive range of cells, clamped to the map so that callers can
   * index cells without further checks.
   */
  private cellsIn({ state, camera, view }: Shown, margin = 0) {
    return {
      left: Math.max(0, Math.floor(camera.x / T) - margin),
      top: Math.max(0, Math.floor(camera.y / T) - margin),
      right: Math.min(state.map.w - 1, Math.floor((camera.x + view.w) / T) + margin),
      bottom: Math.min(state.map.h - 1, Math.floor((camera.y + view.h) / T) + margin),
    };
  }

  /** Light wanders over water, and lava breathes. */
  private glitter(pen: Pen, shown: Shown): void {
    const { state, level, camera, view, time } = shown;
    const { left, top, right, bottom } = this.cellsIn(shown);
    for (let r = top; r <= bottom; r++)
      for (let c = left; c <= right; c++) {
        const { id } = MapData.terrainAt(state.map, level, c, r);
        if (id !== 'water' && id !== 'lava') continue;
        // Each cell runs through a cycle of about 2.9 seconds, shifted by its position so that
        // neighbours do not flash together. Light shows only in the first 45 percent. Cell 1, 0 is
        // shifted by 7/11: at time 0 its phase is 0.64 and it stays dark, at time 2 it is 0.34 and
        // it glints.
        const phase = (time * 0.35 + ((c * 7 + r * 13) % 11) / 11) % 1;
        if (phase > 0.45) continue;
        const x = view.x + c * T - camera.x + ((c * 17 + r * 5) % 20) + phase * 14;
        const y = view.y + r * T - camera.y + ((c * 11 + r * 23) % 26);
        // Half a sine wave, so a glint fades in from nothing, peaks at half opacity and fades out
        // again.
        pen.globalAlpha = Math.sin((phase / 0.45) * Math.PI) * 0.5;
        pen.fillStyle = id === 'water' ? '#a8d4ec' : '#ffe070';
        pen.fillRect(Math.round(x), Math.round(y), 7, 1);
        pen.fillRect(Math.round(x) + 2, Math.round(y) + 2, 5, 1);
      }
    pen.globalAlpha = 1;
  }

  /**
   * Collects what stands in the window as a sort height and a deferred draw, so that objects,
   * heroes and caravans can be ordered together before anything is painted. Objects need only one
   * explored cell and stay visible from memory. Heroes and caravans of others must be in sight
   * now.
   */
  private items(pen: Pen, shown: Shown): Item[] {
    const { state, level, camera, view, pid, inSight, time } = shown;
    const { map } = state;
    const seen = state.players[pid]?.seen[level];
    // Without a player there is no explored layer and everything counts as known. The bounds check
    // comes first because a column outside the map would otherwise index a cell of another row.
    const isKnown = (c: number, r: number) =>
      !seen || (MapData.inside(map, c, r) && seen[MapData.idx(map, c, r)] === 1);
    const isSeen = (c: number, r: number) => pid < 0 || inSight[MapData.idx(map, c, r)] === 1;
    const [ox, oy] = [view.x - camera.x, view.y - camera.y];
    // The margins are uneven because pictures rise above their cells: something whose base lies a
    // few rows below the window may still reach into it.
    const isNear = (c: number, r: number, w = 1, h = 1) =>
      (c + w + 2) * T + ox > view.x &&
      (c - 2) * T + ox < view.x + view.w &&
      (r + h + 1) * T + oy > view.y &&
      (r - 4) * T + oy < view.y + view.h;
    const items: Item[] = [];
    for (const object of map.objs) {
      if (object.gone || object.l !== level) continue;
      const [w, h] = OBJ[object.t]?.foot ?? [1, 1];
      if (!isNear(object.c, object.r, w, h)) continue;
      const cells = w * h === 1 ? [object] : MapData.cells(object);
      if (!cells.some(({ c, r }) => isKnown(c, r))) continue;
      // Sort heights are in map pixels, measured from the lower edge of the footprint. Within one
      // row the deductions put large objects first (20), then single cells (6), caravans (4) and
      // heroes (3), so a hero is painted over the thing he stands on.
      items.push({
        y: (object.r + h) * T - (w * h === 1 ? 6 : 20),
        draw: () => this.place(pen, shown, object, (object.c + w / 2) * T + ox, (object.r + h) * T + oy),
      });
    }
    for (const hero of state.heroes) {
      const spot = shown.placeOf?.(hero) ?? hero;
      // A hero who fell during the turn being replayed is still drawn as long as placeOf has a
      // place for him.
      if ((!hero.alive && !shown.placeOf?.(hero)) || hero.l !== level) continue;
      if (!isNear(spot.c, spot.r) || !(hero.owner === pid || isSeen(spot.c, spot.r))) continue;
      const ride = shown.ride?.hero === hero.id ? shown.ride : null;
      const x = (spot.c + 0.5 + (ride?.dc ?? 0)) * T + ox;
      const y = (spot.r + 1 + (ride?.dr ?? 0)) * T + oy - 7;
      items.push({
        y: (spot.r + 1 + (ride?.dr ?? 0)) * T - 3,
        draw: () => {
          if (shown.selected === hero.id) this.ring(pen, x, y, time);
          put(pen, riderSprite(hero, colourOf(state, hero.owner), ride?.frame ?? 0), x, y, spot.dir < 0);
          if (hero.heart) {
            pen.fillStyle = '#ff5078';
            pen.fillRect(x - 3, y - 58, 6, 6);
          }
        },
      });
    }
    for (const one of state.caravans) {
      if (one.l !== level || !isNear(one.c, one.r) || !(one.owner === pid || isSeen(one.c, one.r))) continue;
      items.push({ y: (one.r + 1) * T - 4, draw: () => this.caravan(pen, shown, one, one.c * T + ox, one.r * T + oy) });
    }
    return items;
  }

  private caravan(pen: Pen, { state, time }: Shown, one: Caravan, x: number, y: number): void {
    caravan(pen, one, x, y, colourOf(state, one.owner), time);
  }

  private ring(pen: Pen, x: number, y: number, time: number): void {
    pen.strokeStyle = `rgba(255,240,140,${0.65 + 0.3 * Math.sin(time * 4)})`;
    pen.lineWidth = 2;
    pen.beginPath();
    pen.ellipse(x, y, 17, 7, 0, 0, 2 * Math.PI);
    pen.stroke();
  }

  /** `x` is the middle of its cells, `y` their lower edge. */
  private place(pen: Pen, shown: Shown, object: MapObject, x: number, y: number): void {
    const { state, time } = shown;
    const type = OBJ[object.t]!;
    const [w, h] = type.foot;
    if (type.kind === 'monster') {
      this.monster(pen, object, x, y, time);
      if (object.owner >= 0) flag(pen, Math.round(x + 9), Math.round(y - 34), colourOf(state, object.owner), time);
      return;
    }
    if (object.t === 'artifact') {
      this.artifact(pen, object, x, y, time);
      return;
    }
    const sprite = placeSprite(object);
    if (!sprite) return;
    const foot = w * h === 1 ? y - 9 : type.entry ? y - 30 : y - (h * T) / 2 + 4;
    put(pen, sprite, x, foot);
    if (!type.flagged || (object.owner < 0 && object.t !== 'town')) return;
    // Objects without an entry of their own get an offset from their width: two cells give 22 to
    // the right and 34 up.
    const [dx, up] = flagAt[object.t] ?? [w * 15 - 8, 34];
    if (object.owner >= 0) flag(pen, Math.round(x + dx), Math.round(foot - up), colourOf(state, object.owner), time);
  }

  private monster(pen: Pen, { unit = 'wolves', c, r }: MapObject, x: number, y: number, time: number): void {
    if (!UNITS[unit]) return;
    // Two standing frames alternate about every 0.7 seconds. The cell adds a shift in fifths of a
    // step, so that monsters standing side by side do not all move at once.
    const frame = Math.floor(time * 1.4 + ((c * 3 + r) % 5) / 5) % 2;
    const sprite = this.figures.get(unit, 'stand', frame);
    // Fits the figure into 50 by 50 pixels but never above 0.82 of its size. A picture 100 wide
    // and 80 high gets 0.5, while one of 40 by 40 would allow 1.25 and is held at 0.82.
    const scale = Math.min(0.82, 50 / sprite.picture.height, 50 / sprite.picture.width);
    pen.fillStyle = 'rgba(12,14,8,0.3)';
    pen.beginPath();
    pen.ellipse(x + 2, y - 6, 14, 5, 0, 0, 2 * Math.PI);
    pen.fill();
    put(pen, sprite, x, y - 6, (c + r) % 2 === 0, scale);
  }

  private artifact(pen: Pen, { art = '' }: MapObject, x: number, y: number, time: number): void {
    const bob = Math.round(Math.sin(time * 2 + x) * 1.5);
    pen.fillStyle = 'rgba(12,14,8,0.35)';
    pen.beginPath();
    pen.ellipse(x, y - 6, 11, 4, 0, 0, 2 * Math.PI);
    pen.fill();
    const shine = pen.createRadialGradient(x, y - 18, 2, x, y - 18, 20);
    shine.addColorStop(0, 'rgba(255,240,160,0.6)');
    shine.addColorStop(1, 'rgba(255,240,160,0)');
    pen.fillStyle = shine;
    pen.fillRect(x - 20, y - 38, 40, 40);
    // As a medal, so that nobody takes it for a button.
    pen.save();
    pen.beginPath();
    pen.arc(x, y - 19 + bob, 12, 0, 2 * Math.PI);
    pen.clip();
    drawImageOf(pen, `art/${art}`, x - 14, y - 33 + bob, 28);
    pen.restore();
    pen.strokeStyle = '#f0c850';
    pen.lineWidth = 2;
    pen.beginPath();
    pen.arc(x, y - 19 + bob, 12, 0, 2 * Math.PI);
    pen.stroke();
  }

  // ── Fog ──

  private drawFog(pen: Pen, { state, level, pid, inSight, camera, view }: Shown): void {
    const { map } = state;
    const key = `${state.ver} ${level} ${pid}`;
    if (this.fog?.key !== key) {
      const [w, h] = [map.w + 2, map.h + 2];
      const { canvas, context } = createSurface(w, h);
      const picture = context.createImageData(w, h);
      const seen = state.players[pid]!.seen[level]!;
      for (let r = -1; r <= map.h; r++)
        for (let c = -1; c <= map.w; c++) {
          // The picture has a border one cell wide around the map. Border pixels copy the nearest
          // real cell, so smoothing at the map's edge blends with the same fog and not with
          // nothing.
          const [x, y] = [Math.max(0, Math.min(map.w - 1, c)), Math.max(0, Math.min(map.h - 1, r))];
          const cell = y * map.w + x;
          const at = ((r + 1) * w + c + 1) * 4;
          picture.data[at] = 7;
          picture.data[at + 1] = 8;
          picture.data[at + 2] = 20;
          // Opacity: clear in sight, a veil of 92 over explored cells, and solid over unexplored
          // ones.
          picture.data[at + 3] = seen[cell] ? (inSight[cell] ? 0 : 92) : 255;
        }
      context.putImageData(picture, 0, 0);
      this.fog = { key, canvas };
    }
    pen.imageSmoothingEnabled = true;
    // Only the part under the view, and a little more, or its edges would be harder than the rest.
    const { canvas } = this.fog;
    // These are pixels of the fog picture, where pixel 0 is map cell −1, hence the left − 1 below.
    // With the camera at cell 5, left is 4, which is map cell 3, and the drawing starts two cells
    // before the window.
    const [left, top] = [camera.x, camera.y].map((at) => Math.max(0, Math.floor(at / T) - 1)) as [number, number];
    const w = Math.min(canvas.width - left, Math.ceil(view.w / T) + 5);
    const h = Math.min(canvas.height - top, Math.ceil(view.h / T) + 5);
    const [x, y] = [view.x - camera.x + (left - 1) * T, view.y - camera.y + (top - 1) * T];
    pen.drawImage(canvas, left, top, w, h, x, y, w * T, h * T);
    // Later drawing in this frame expects sharp pixels again.
    pen.imageSmoothingEnabled = false;
  }
}
