/*
 * Paints one frame of the game and remembers where the pointer can touch it. The camera is aimed
 * first, since all later screen places follow from it; then the ground is laid, and whatever
 * stands on it is gathered as closures with a depth, sorted, and run from far to near. Gathering
 * and painting also leave lamps behind, which the night layer afterwards burns out of its
 * darkness, so night must come after them and before the words. Hit boxes are left by the same
 * painting, so a pick answers for the frame drawn last.
 */
import { Iso } from '#kits/games/iso.ts';
import type { Place } from '#lib/cells.ts';
import { FONT, H, hash2, W } from '../rules/core.ts';
import { baseOf, itemName, nameColor } from '../rules/items.ts';
import { WK } from '../rules/land/area.ts';
import { hasErrand } from '../rules/speech.ts';
import { isUsable } from '../rules/things.ts';
import type { Animation, Area, Effect, Ent, FloorItem, Game, Missile, Npc, Theme, Thing } from '../rules/types.ts';
import { AREAS } from '../tables/areas.ts';
import { CURSES, drawEffect, drawGroundEffect, drawMissile, drawPortal, flame, glow } from './effects.ts';
import { ACROSS, DOWN, drawGround } from './ground.ts';
import { itemIcon } from './icons.ts';
import { entModel } from './models.ts';
import { COL } from './palette.ts';
import { additive, clear, line, oval, type Pen, put, type Sprite } from './shapes.ts';
import { beginFrame, spriteSoon } from './sprites.ts';
import {
  cliffSprite,
  fenceSprite,
  lowCliffSprite,
  type ObjectSprite,
  objSprite,
  pillarSprite,
  ruinSprite,
  wallSprite,
} from './terrain.ts';
import { drawWeather } from './weather.ts';

export interface Box {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
}
/**
 * A box in screen units with the thing it stands for. `d` is depth in cells, x + y, and larger
 * means nearer; `score` is filled in by `pick` on a copy.
 */
export interface Hit extends Box {
  kind: 'ent' | 'item' | 'corpse' | 'obj';
  ref: Ent | FloorItem | Thing;
  d: number;
  score?: number;
}
export interface Overhead {
  id: number;
  text: string;
  c?: string;
  t: number;
}
export interface FrameOptions {
  /**
   * Compared by `ref`, not by the hit itself, so a hit taken from the previous frame still lights
   * its thing although the hits are built anew.
   */
  hover?: Hit | null | undefined;
  overheads?: readonly Overhead[];
  /** Where the hero stands on the screen when panels take a half of it. */
  middle?: number;
  labels?: boolean;
  lowLight?: boolean;
}
/**
 * A postponed piece of painting. Smaller `d` is painted earlier and so lies underneath; the screen
 * place is already fixed when the closure is made.
 */
interface Shown {
  d: number;
  f(): void;
}

/** Where the hero's feet are. */
const feet = 300;
const rise = 38;
/**
 * The darkness is painted at a quarter of the width and height, a sixteenth of the pixels, and
 * stretched over the picture. Its edges are soft gradients, so the coarse grid hardly shows.
 */
const lightScale = 4;
/** How dark it is away from all light: colour, strength, and how far the hero's own light reaches. */
const nights: Readonly<Record<Theme, readonly [string, number, number]>> = {
  town: ['18,16,46', 0.34, 1.5],
  wild: ['12,16,40', 0.46, 1.45],
  desert: ['40,20,20', 0.18, 1.6],
  cave: ['5,4,7', 0.9, 1.2],
  brick: ['7,4,8', 0.88, 1.2],
  monastery: ['6,6,12', 0.82, 1.3],
  jail: ['4,5,10', 0.89, 1.2],
  catacomb: ['10,3,4', 0.88, 1.2],
};
/**
 * Offsets are in screen units from the thing's foot. A size of 0 gives light without a flame, as
 * at the window of a house; `light` is the radius of the lamp.
 */
const fires: Readonly<
  Partial<Record<Thing['type'], readonly (readonly [dx: number, dy: number, size: number, light: number])[]>>
> = {
  firepit: [[0, -2, 1.5, 210]],
  tripod: [[0, -54, 0.7, 140]],
  altar: [
    [-26, -44, 0.3, 90],
    [26, -44, 0.3, 90],
  ],
  house: [[43, -40, 0, 90]],
  tower: [[40, -10, 0, 80]],
};
/**
 * These lie on the ground: a million is taken off their depth, so whoever walks over them is
 * painted later.
 */
const flat = new Set<Thing['type']>(['wp', 'stairs_down', 'corpse', 'runecircle']);
const mouths = new Set<Thing['type']>(['cave', 'tower']);

/**
 * Worked out once for an area and then kept, so stairs or gates added to `objs` after the first
 * frame there would not be noticed. The weak key lets the set go together with its area.
 */
const niches = new WeakMap<Area, ReadonlySet<number>>();
/** Walls that would hide stairs and gates in their niches. */
function beforeNiches(area: Area): ReadonlySet<number> {
  let cells = niches.get(area);
  if (!cells) {
    const ways = area.dungeon
      ? area.objs.filter(({ type }) => ['stairs_up', 'stairs_down', 'gate'].includes(type))
      : [];
    // Stairs at (10.5, 7.5) mark the nine cells with x from 11 to 13 and y from 6 to 8, which lie
    // on the viewer's side of them. Outside dungeons the set is empty.
    cells = new Set(
      ways.flatMap(({ x, y }) =>
        [1, 2, 3].flatMap((east) => [-1, 0, 1].map((south) => area.i(Math.floor(x) + east, Math.floor(y) + south))),
      ),
    );
    niches.set(area, cells);
  }
  return cells;
}

export class Renderer {
  c: Pen;
  t = 0;
  hits: Hit[] = [];
  labelRects: Hit[] = [];
  readonly iso = new Iso({ across: ACROSS, down: DOWN, rise }, W, feet * 2);
  private readonly light = document.createElement('canvas');
  private readonly lightPen: Pen;
  /**
   * The sprite each creature was last painted with, offered to `spriteSoon` again on the next
   * frame. Weak, so a creature that has left the game does not hold on to its picture.
   */
  private readonly last = new WeakMap<Ent, Sprite>();
  private middle = W / 2;
  private shake = 0;
  /**
   * The hero's feet on the screen, not his cell, renewed in each `draw` once the camera is set.
   * Walls and objects compare themselves with it to see whether they hide him.
   */
  private hero: Place = { x: 0, y: 0 };
  /**
   * Screen units throughout. Emptied at the start of a frame, filled while things are gathered and
   * moments are drawn, and read by `drawNight`.
   */
  private lamps: (readonly [x: number, y: number, radius: number, strength: number])[] = [];

  constructor(pen: Pen) {
    this.c = pen;
    Object.assign(this.light, { width: W / lightScale, height: H / lightScale });
    this.lightPen = this.light.getContext('2d', { willReadFrequently: true })!;
  }

  /** A blow that one feels. */
  tremble(strength: number): void {
    // Blows add up, but to no more than 6 pixels. `aim` takes 16 off per second, so even the
    // strongest shake is over in 0.375 seconds.
    this.shake = Math.min(6, this.shake + strength);
  }

  // ── A frame ──

  draw(g: Game, seconds: number, o: FrameOptions = {}): void {
    const { c, iso } = this;
    const { hero, area } = g;
    this.t += seconds;
    this.hits = [];
    this.labelRects = [];
    this.lamps = [];
    beginFrame();
    this.aim(hero, o.middle ?? W / 2, seconds);
    // The corner of the ground picture, in the same flattened units the camera is rounded to. With
    // the camera at (10, 4) it is 6 * ACROSS - W / 2 and 14 * DOWN - 300, which puts that point at
    // the feet line in the middle of the screen.
    const [left, top] = [(iso.camera.x - iso.camera.y) * ACROSS - W / 2, (iso.camera.x + iso.camera.y) * DOWN - feet];
    drawGround(c, area, Math.round(left), Math.round(top), W, H);
    this.hero = this.iso.toScreen(hero.x, hero.y);
    const list: Shown[] = [];
    for (const effect of g.effects) {
      const s = this.iso.toScreen(effect.x, effect.y);
      if (!this.isNear(s, 200)) continue;
      const isFlat = effect.k === 'web' || effect.k === 'warn';
      // Webs and warnings lie above flat things, which sit near minus a million, and below
      // everything that stands.
      list.push({ d: isFlat ? -500_000 : effect.x + effect.y, f: () => drawGroundEffect(c, effect, s.x, s.y, this.t) });
      if (effect.k === 'firewall') this.lamps.push([s.x, s.y - 10, 110, 0.6]);
    }
    this.collectWalls(g, list);
    this.collectObjects(g, list, o);
    this.collectEnts(g, list, o);
    for (const lying of area.items) this.collectItem(lying, list, o);
    for (const missile of g.missiles) this.collectMissile(missile, list);
    // The sort is stable, so at equal depth the order of gathering decides: effects, walls,
    // objects, creatures, items, missiles.
    list.sort((a, b) => a.d - b.d);
    for (const { f } of list) f();
    // Moments lie over everything sorted, whatever their depth, and must precede the night because
    // they add lamps of their own.
    for (const effect of g.vfx) this.drawMoment(g, effect);
    drawWeather(this.c, area, this.iso.camera, this.t);
    // Night covers the weather too. The words come after it, so they stay readable in the darkest
    // cave.
    this.drawNight(g, o.lowLight ?? false);
    this.drawLabels(area, o);
    if (area.def.town) this.drawErrands(g);
    if (!area.dungeon) this.drawWays(g);
    this.drawOverhead(g, o);
  }

  private aim({ x, y }: Place, middle: number, seconds: number): void {
    // The hero slides to his new place when panels open: at 1/60 second a frame he covers a sixth
    // of the remaining way, and a frame of a tenth of a second or longer covers all of it.
    this.middle += (middle - this.middle) * Math.min(1, seconds * 10);
    // Easing alone would creep toward the goal without arriving, so the last pixel is jumped. A
    // frame of no time at all also goes straight there.
    if (Math.abs(middle - this.middle) < 1 || seconds === 0) this.middle = middle;
    this.shake = Math.max(0, this.shake - seconds * 16);
    const off = this.middle - W / 2 + Math.sin(this.t * 71) * this.shake;
    // Whole pixels, or the ground would swim.
    const across = Math.round((x - y) * ACROSS - off) / ACROSS;
    const down = Math.round((x + y) * DOWN) / DOWN;
    // Turns the sum and the difference of the coordinates back into a cell. A hero at (10, 4)
    // gives down 14 and across 6, hence (20 / 2, 8 / 2), the same place again when nothing shifts
    // or shakes.
    this.iso.camera = { x: (down + across) / 2, y: (down - across) / 2 };
  }

  private isNear({ x, y }: Place, margin: number): boolean {
    return x > -margin && x < W + margin && y > -margin && y < H + margin;
  }

  /**
   * Both ends are inclusive and held within the area, so a loop over them may index the cell
   * arrays without checking. The margin is in screen units and is there for things whose foot is
   * outside the picture.
   */
  visibleCells(g: Game, margin: number): Box {
    const { x0, y0, x1, y1 } = this.iso.cells(margin, 3 * margin);
    const { w, h } = g.area;
    const inside = (value: number, most: number) => Math.max(0, Math.min(most, value));
    return { x0: inside(x0, w - 1), y0: inside(y0, h - 1), x1: inside(x1, w - 1), y1: inside(y1, h - 1) };
  }

  // ── Walls ──

  private collectWalls(g: Game, list: Shown[]): void {
    const { c, hero } = this;
    const { area } = g;
    const { w, wall, def } = area;
    const { x0, y0, x1, y1 } = this.visibleCells(g, 60);
    // Ground that can be seen as floor: within the area, with terrain above 0 and no wall. Cells
    // past the edge count as closed, so the neighbour tests below need no care at the border.
    const isOpen = (x: number, y: number) => area.in(x, y) && area.ter[y * w + x]! > 0 && !wall[y * w + x];
    const before = beforeNiches(area);
    for (let y = y0; y <= y1; y++)
      for (let x = x0; x <= x1; x++) {
        const kind = wall[y * w + x]!;
        if (!kind || kind === WK.water) continue;
        const s = this.iso.toScreen(x + 0.5, y + 0.5);
        if (s.x < -50 || s.x > W + 50 || s.y < -20 || s.y > H + 100) continue;
        // Taken from the cell and not from chance, so a wall keeps its look from frame to frame.
        // It runs from 0 to 3; `v % 3` folds it to three looks, with the first one twice as
        // frequent.
        const v = Math.floor(hash2(x, y, 77) * 4);
        // Whether the wall may cover the hero. With his feet at (400, 300) this holds for wall
        // centres between 296 and 396 down and less than 58 to either side.
        const isBefore = s.y > hero.y - 4 && s.y < hero.y + 96 && Math.abs(s.x - hero.x) < 58;
        // Floor on the viewer's side of the wall. A dungeon wall without it has its floor behind
        // it, if anywhere, and is asked for in the same form as one that stands before the hero or
        // a niche.
        const isBack = isOpen(x + 1, y) || isOpen(x, y + 1) || isOpen(x + 1, y + 1);
        let sprite: ObjectSprite;
        if (kind === WK.dwall)
          sprite = wallSprite(kind, def.theme, v % 3, !isBack || isBefore || before.has(y * w + x));
        else if (kind === WK.wall) sprite = wallSprite(kind, def.theme, v % 3, isBefore);
        else if (kind === WK.pillar) sprite = pillarSprite(def.theme);
        else if (kind === WK.ruin) sprite = ruinSprite(v + 4 * Math.floor(hash2(x, y, 78) * 2));
        else if (kind === WK.fence) sprite = fenceSprite(v);
        else {
          // Looks up to three cells away from the viewer, because a tall cliff would cover open
          // ground that far behind it. Such a cliff is painted low.
          const isFront = [1, 2, 3].some(
            (step) => isOpen(x - step, y) || isOpen(x, y - step) || isOpen(x - step, y - step),
          );
          sprite = isFront ? lowCliffSprite(v) : cliffSprite(v + 4 * Math.floor(hash2(x, y, 79) * 2));
        }
        const foot = kind === WK.ruin || kind === WK.fence ? DOWN : 0;
        const isThin = isBefore && (kind === WK.pillar || kind === WK.ruin);
        list.push({
          d: x + y + 1,
          f: () => {
            if (isThin) c.globalAlpha = 0.55;
            put(c, sprite, s.x, s.y + foot);
            c.globalAlpha = 1;
          },
        });
        // About one in eleven of the dungeon walls that face open floor to the south, picked by
        // the cell so that torches stay where they are. The extra 0.02 of depth puts the torch
        // just over its own wall.
        if (kind === WK.dwall && isBack && !isBefore && isOpen(x, y + 1) && hash2(x, y, 80) < 0.09)
          this.torch(s, x + y + 1.02, list);
      }
  }

  private torch({ x, y }: Place, d: number, list: Shown[]): void {
    const { c } = this;
    // The lamp is left at once, while the flame waits for its turn in the list. Adding x to the
    // time keeps neighbouring torches from flickering in step.
    this.lamps.push([x - 14, y - 26, 130 + Math.sin(this.t * 11 + x) * 5, 0.85]);
    list.push({
      d,
      f: () => {
        line(c, '#2a1c10', 4, [x - 17, y - 22], [x - 14, y - 36]);
        line(c, '#6a4a28', 2, [x - 17, y - 22], [x - 14, y - 36]);
        flame(c, x - 13, y - 37, 0.62, this.t + x);
      },
    });
  }

  // ── Things ──

  collectObjects(g: Game, list: Shown[], o: FrameOptions): void {
    const { x0, y0, x1, y1 } = this.visibleCells(g, 200);
    for (const ob of [...g.area.objs, ...g.area.dyn]) {
      if (ob.x < x0 - 3 || ob.x > x1 + 3 || ob.y < y0 - 3 || ob.y > y1 + 3) continue;
      const s = this.iso.toScreen(ob.x, ob.y);
      // Far more room is left below than above: a tall thing whose foot is under the lower edge
      // can still reach into the picture.
      if (s.x < -160 || s.x > W + 160 || s.y < -60 || s.y > H + 300) continue;
      const isFlat = flat.has(ob.type);
      const own = ob.x + ob.y;
      // Things that take more than four cells are moved 0.8 nearer, since their place alone says
      // too little about how far forward they reach. `collectEnts` relies on this number.
      const d = isFlat ? own - 1_000_000 : own + ((ob.cells?.length ?? 0) > 4 ? 0.8 : 0);
      list.push({ d, f: () => this.drawObject(g, ob, s, o.hover?.ref === ob) });
      for (const [dx, dy, , light] of fires[ob.type] ?? [])
        this.lamps.push([s.x + dx, s.y + dy, light + Math.sin(this.t * 9 + ob.x) * 4, 0.9]);
      if (ob.type === 'portal' || ob.type === 'redportal') this.lamps.push([s.x, s.y - 30, 130, 0.8]);
      if (ob.type === 'wp' && g.prog.wp[g.area.id]) this.lamps.push([s.x, s.y - 20, 120, 0.6]);
      if (ob.type === 'shrine' && !ob.open) this.lamps.push([s.x, s.y - 34, 80, 0.6]);
    }
  }

  private drawObject(g: Game, ob: Thing, s: Place, isLit: boolean): void {
    const { c } = this;
    const state = ob.open ? 'open' : ob.lit ? 'lit' : '';
    const spr = ob.type === 'portal' || ob.type === 'redportal' ? undefined : objSprite(ob.type, ob.v, state);
    if (ob.type === 'portal') drawPortal(c, s.x, s.y, this.t, '#5080ff');
    else if (ob.type === 'redportal') drawPortal(c, s.x, s.y, this.t, '#ff4030');
    if (spr) {
      // What stands before the hero lets him be seen.
      const isHiding =
        spr.tall > 50 &&
        s.y > this.hero.y + 2 &&
        s.y - spr.tall < this.hero.y &&
        Math.abs(s.x - this.hero.x) < spr.w / 2 - 6;
      c.globalAlpha = isHiding ? 0.45 : 1;
      put(c, spr, s.x, s.y);
      c.globalAlpha = 1;
      if (isLit) this.highlight(spr, s);
    }
    for (const [dx, dy, size] of fires[ob.type] ?? []) if (size) flame(c, s.x + dx, s.y + dy, size, this.t + ob.x);
    if (ob.type === 'wp') this.drawWpGlow(g, ob, s);
    // What cannot be used is still painted, but leaves no box and so cannot be picked.
    if (!isUsable(ob)) return;
    const [x0, y0, x1, y1] = this.objBox(ob, s, spr);
    this.hits.push({ kind: 'obj', ref: ob, x0, y0, x1, y1, d: ob.x + ob.y });
  }

  private highlight(spr: Sprite, s: Place): void {
    const { c } = this;
    // The same sprite is added to itself, so only its own pixels grow brighter and no frame or box
    // shows around it.
    additive(c, () => {
      c.globalAlpha = 0.4;
      put(c, spr, s.x, s.y);
      c.globalAlpha = 1;
    });
  }

  /**
   * Fixed boxes serve things whose picture is a poor guide to where one clicks. The rest follow
   * the sprite, at most 30 to either side: width 44 with `oy` 90 gives 22 each way, from 78 above
   * the foot to 10 below.
   */
  objBox(ob: Thing, s: Place, spr?: Sprite): [x0: number, y0: number, x1: number, y1: number] {
    const around = (
      left: number,
      top: number,
      right: number,
      bottom: number,
      at = s,
    ): [number, number, number, number] => [at.x - left, at.y - top, at.x + right, at.y + bottom];
    const { type, mouth } = ob;
    if (type === 'wp') return around(55, 30, 55, 28);
    if (type === 'portal' || type === 'redportal') return around(22, 70, 22, 6);
    // One clicks the entrance and not the whole hill, so the box is laid around the mouth where
    // the thing has one.
    if (mouths.has(type)) return around(40, 60, 40, 20, mouth ? this.iso.toScreen(mouth.x, mouth.y) : s);
    if (type === 'quellith') return around(40, 120, 50, 10);
    if (type === 'gate') return around(50, 110, 50, 10);
    if (type === 'stairs_down') return around(40, 20, 40, 20);
    if (type === 'corpse') return around(30, 20, 30, 10);
    if (!spr) return around(20, 40, 20, 8);
    const half = Math.min(spr.w / 2, 30);
    return [s.x - half, s.y + 12 - spr.oy, s.x + half, s.y + 10];
  }

  // ── Who is there ──

  collectEnts(g: Game, list: Shown[], o: FrameOptions): void {
    const { x0, y0, x1, y1 } = this.visibleCells(g, 150);
    const large = g.area.objs.filter(({ cells }) => cells);
    for (const e of g.ents) {
      if (e.x < x0 - 2 || e.x > x1 + 2 || e.y < y0 - 2 || e.y > y1 + 2) continue;
      const s = this.iso.toScreen(e.x, e.y);
      if (s.x < -120 || s.x > W + 120 || s.y < -40 || s.y > H + 200) continue;
      // The dead are sorted a little farther away, so that the living who stand on the same spot
      // are painted over them.
      let d = e.x + e.y - (e.dead ? 0.3 : 0);
      // A house is sorted by its front corner; whoever stands along its front walls is nearer all the same.
      for (const { x, y } of large) {
        // For a house at (20, 20), painted at 40.8, someone at (18, 20.7) has only 38.7 and would
        // vanish behind it. He stands along the front wall, so he is raised to 40.85, just over
        // the house.
        const isBeside =
          (e.y > y + 0.5 && e.x > x - 3.2 && e.x < x + 1) || (e.x > x + 0.5 && e.y > y - 3.2 && e.y < y + 1);
        if (isBeside && Math.abs(e.x - x) < 4 && Math.abs(e.y - y) < 4) d = Math.max(d, x + y + 0.85);
      }
      list.push({ d, f: () => this.drawEnt(g, e, s, o.hover?.kind === 'ent' && o.hover.ref === e) });
    }
  }

  /**
   * Where in its cycle an animation is, from 0 to just under 1. Walking and running follow
   * `stepPhase` instead of the clock; idling and spinning loop in time. Other animations run once
   * and hold their last moment: 0.3 of 0.4 seconds gives 0.75, and a missing or zero `dur` counts
   * as 1 second.
   */
  phaseOf({ anim: { n, t, dur }, stepPhase }: Pick<Ent, 'anim' | 'stepPhase'>): number {
    if (n === 'walk') return ((stepPhase || 0) / 1.7) % 1;
    if (n === 'run') return ((stepPhase || 0) / 2.6) % 1;
    if (n === 'idle') return (t / 2.4) % 1;
    if (n === 'spin') return (t / 0.5) % 1;
    return Math.min(0.999, t / (dur || 1));
  }

  private drawEnt(g: Game, e: Ent, s: Place, isHovered: boolean): void {
    const { c } = this;
    // The bodies that leave nothing end here, without a hit box. The 0.6 seconds match the fade
    // further down, which has reached zero by then.
    if (e.dead && (e.exploded || (e.noCorpse && e.deathT > 0.6))) return;
    const model = entModel(e);
    const { fx } = e;
    // One tint at a time: frost hides chill, and chill hides poison. Poison no longer shows on the
    // dead.
    const tint = fx.freeze > 0 ? '#90c8ff' : fx.chill > 0 ? '#6090e0' : fx.poison && !e.dead ? '#50a030' : '';
    const habit = e.kind === 'npc' && e.anim.n === 'idle' && g.talking !== e ? this.habitOf(e) : undefined;
    const anim: Animation['n'] = e.dead ? 'death' : (habit?.anim ?? e.anim.n);
    const phase = e.dead ? Math.min(0.999, e.deathT / 0.7) : (habit?.phase ?? this.phaseOf(e));
    const spr = spriteSoon(model, anim, phase, habit?.dir ?? e.dir, tint, this.last.get(e));
    this.last.set(e, spr);
    // Half a sine wave, 46 pixels high in the middle of the leap. The shadow stays at `s` on the
    // ground while the body, its marks and its hit box go up with `at`.
    const leap = e.act?.leap ? Math.sin(Math.min(1, e.act.t / e.act.dur) * Math.PI) * 46 : 0;
    if (!e.dead) {
      this.drawAuras(e, s);
      oval(
        c,
        'rgba(0,0,0,.34)',
        s.x + 2,
        s.y + 1,
        15 * Math.max(0.7, e.r / 0.34) * model.scale ** 0.5,
        6.5 * Math.max(0.7, e.r / 0.34),
      );
    }
    if (e.kind === 'mon' && e.mods.length && !e.dead) glow(c, s.x, s.y - 26, 40, '#8070ff', 0.3);
    const at = { x: s.x, y: s.y - leap };
    if (e.dead && e.noCorpse) c.globalAlpha = Math.max(0, 1 - e.deathT / 0.6);
    put(c, spr, at.x, at.y);
    c.globalAlpha = 1;
    if (isHovered) this.highlight(spr, at);
    if (!e.dead) this.drawBlessings(e, at);
    if (fx.curse && !e.dead) this.curseIcon(e, at, model);
    if (fx.stun > 0 && !e.dead)
      for (let star = 0; star < 3; star++)
        oval(
          c,
          '#ffe060',
          at.x + Math.cos(this.t * 5 + star * 2.1) * 12,
          at.y - 76 * model.scale + Math.sin(this.t * 5 + star * 2.1) * 4,
          1.8,
        );
    // Checked after the painting, so the hero and untargetable creatures are seen but cannot be
    // picked.
    if (e.untargetable || e === g.hero) return;
    const half = Math.min(26, Math.max(13, spr.ox * 0.6));
    const [x0, x1, y0, y1] = [at.x - half, at.x + half, at.y - Math.min(spr.oy, 92 * model.scale), at.y + 8];
    this.hits.push({ kind: e.dead ? 'corpse' : 'ent', ref: e, x0, y0: e.dead ? at.y - 18 : y0, x1, y1, d: e.x + e.y });
  }

  /** The smith hammers. The goose looks at you now and then. */
  private habitOf({ npc, dir }: Npc): { anim: Animation['n']; phase: number; dir: number } | undefined {
    const { t } = this;
    // A stroke takes 1.4 seconds: 1.1 of movement, then a short rest on the last frame.
    if (npc === 'kelmra' && t % 9 < 5.6) return { anim: 'attack', phase: Math.min(0.999, (t % 1.4) / 1.1), dir };
    if (npc === 'goose' && t % 17 < 3) return { anim: 'idle', phase: (t / 2.4) % 1, dir: Math.PI / 4 };
    return undefined;
  }

  /** Over those who wait for one. */
  private drawErrands(g: Game): void {
    const { c, t } = this;
    for (const e of g.ents) {
      if (e.kind !== 'npc' || g.talking === e || !hasErrand(g, e.npc)) continue;
      const s = this.iso.toScreen(e.x, e.y);
      c.font = `bold 26px ${FONT}`;
      c.textAlign = 'center';
      const high = s.y - 84 + Math.sin(t * 3) * 2.5;
      c.strokeStyle = 'rgba(0,0,0,.85)';
      c.lineWidth = 4;
      c.strokeText('!', s.x, high);
      c.fillStyle = '#ffd860';
      c.fillText('!', s.x, high);
    }
  }

  /** Where a road leads on, its end says. */
  private drawWays({ area, hero }: Game): void {
    const { c, t } = this;
    for (const { zone, to, gate } of area.exits) {
      // The middle cell stands for the whole exit; an empty zone gives `undefined` and is passed
      // over on the next line.
      const cell = zone[Math.floor(zone.length / 2)];
      if (gate || cell === undefined || AREAS[to].dungeon) continue;
      // A cell number is row * width + column: in an area 50 wide, 1234 is column 34 in row 24,
      // with its centre at (34.5, 24.5).
      const [x, y] = [(cell % area.w) + 0.5, Math.floor(cell / area.w) + 0.5];
      const away = Math.hypot(x - hero.x, y - hero.y);
      if (away > 15) continue;
      const s = this.iso.toScreen(x, y);
      const name = AREAS[to].name;
      c.font = `bold 14px ${FONT}`;
      c.textAlign = 'center';
      const half = c.measureText(name).width / 2 + 8;
      // The name is held inside the picture, so a road whose end is still off the screen is
      // announced at the edge nearest to it.
      const [px, py] = [Math.max(half, Math.min(W - half, s.x)), Math.max(60, Math.min(480, s.y - 26))];
      // Full strength up to 12 cells away, then fading to nothing at 15; at 13.5 it is half. A
      // slow pulse takes up to two fifths more.
      c.globalAlpha = Math.min(1, (15 - away) / 3) * (0.8 + 0.2 * Math.sin(t * 2.4));
      c.strokeStyle = 'rgba(0,0,0,.8)';
      c.lineWidth = 3;
      c.strokeText(name, px, py);
      c.fillStyle = COL.tan;
      c.fillText(name, px, py);
      c.globalAlpha = 1;
    }
  }

  private drawAuras(e: Ent, { x, y }: Place): void {
    const { c, t } = this;
    if (e.kind === 'mon') return;
    for (const { id } of e.kind === 'hero' ? e.auras : []) {
      // The length of the id picks the colour, so an aura keeps its own: seven letters give 7 % 5
      // = 2, the third. Auras with equally long names look alike.
      const colour = ['#ffd060', '#ff7040', '#80c0ff', '#c0ffa0', '#d090ff'][id.length % 5]!;
      c.strokeStyle = clear(colour, 0.5 + 0.2 * Math.sin(t * 3));
      c.lineWidth = 2;
      c.beginPath();
      // An end angle of 7 is more than a full turn, which closes the ellipse.
      c.ellipse(x, y, 32, 15, 0, 0, 7);
      c.stroke();
      for (let mark = 0; mark < 8; mark++) {
        const angle = mark * 0.785 + t * 0.8;
        line(
          c,
          clear(colour, 0.7),
          1.4,
          [x + Math.cos(angle) * 27, y + Math.sin(angle) * 12.6],
          [x + Math.cos(angle) * 38, y + Math.sin(angle) * 18],
        );
      }
    }
  }

  private drawBlessings(e: Ent, { x, y }: Place): void {
    const { c, t } = this;
    const { buffs } = e.fx;
    // Spreads `count` dots evenly over a flattened ring that turns around the body at the given
    // height.
    const orbit = (colour: string, count: number, high: number) => {
      for (let at = 0; at < count; at++) {
        const angle = t * 2.4 + (at / count) * 6.283;
        oval(c, colour, x + Math.cos(angle) * 22, y - high + Math.sin(angle) * 8, 3, 2);
      }
    };
    if (buffs.bone_armor) orbit('#e0d8c0', 5, 30);
    if (buffs.frozen_armor) orbit('#b0e0ff', 4, 40);
    if (buffs.holy_shield) glow(c, x, y - 34, 34, '#ffe090', 0.22);
    if (Object.keys(buffs).some((id) => id.startsWith('shrine_'))) orbit('#80c0ff', 2, 84);
  }

  curseIcon(e: Ent, s: Place, m: { scale?: number }): void {
    const { c } = this;
    const y = s.y - 78 * (m.scale ?? 1);
    const colour = CURSES[e.fx.curse?.type ?? ''] ?? '#ff4040';
    c.globalAlpha = 0.85;
    line(c, colour, 1.5, [s.x - 5, y - 5], [s.x + 5, y + 5]);
    line(c, colour, 1.5, [s.x + 5, y - 5], [s.x - 5, y + 5]);
    c.beginPath();
    c.arc(s.x, y, 7, 0, 7);
    c.stroke();
    c.globalAlpha = 1;
  }

  // ── What lies, flies and flashes ──

  private collectItem(lying: FloorItem, list: Shown[], o: FrameOptions): void {
    const { c } = this;
    // A dropped item flies for 0.45 seconds from where it fell out to where it will lie. Half way
    // through, it is midway between both and at the top of its arc, 1.1 high.
    const flight = Math.min(1, lying.t / 0.45);
    const [x, y] = [lying.fromX + (lying.x - lying.fromX) * flight, lying.fromY + (lying.y - lying.fromY) * flight];
    const s = this.iso.toScreen(x, y, Math.sin(flight * Math.PI) * 1.1);
    if (!this.isNear(s, 30)) return;
    list.push({
      d: x + y - 0.4,
      f: () => {
        const isLit = o.hover?.ref === lying;
        if (lying.gold) {
          // More gold shows as more coins, but slowly: 100 pieces make 9 coins, and from 511 on it
          // stays at 12. The scatter comes from the coin's number, so the heap does not jitter.
          const coins = Math.min(12, 3 + Math.floor(Math.log2(lying.gold + 1)));
          for (let coin = 0; coin < coins; coin++) {
            const [dx, dy] = [(hash2(coin, 1, 6) - 0.5) * (8 + coins), (hash2(coin, 2, 6) - 0.5) * (4 + coins / 2)];
            oval(c, '#6a4a10', s.x + dx, s.y + dy + 1, 3, 2);
            oval(c, isLit ? '#fff0a0' : '#e8c040', s.x + dx, s.y + dy, 3, 1.9);
          }
        } else {
          const icon = itemIcon(lying.item);
          const { w, h } = baseOf(lying.item);
          // An icon has 28 pixels to a cell and is shrunk until its longer side is at most 40. An
          // item of 1 by 3 cells would be 84 high and is drawn at 40 / 84, about 0.48.
          const size = Math.min(1, 40 / (28 * Math.max(w, h)));
          oval(c, 'rgba(0,0,0,.35)', s.x, s.y + 2, 12, 5);
          c.save();
          c.translate(s.x, s.y - 5);
          // Long items tumble about one full turn in the air and come to rest slanted.
          if (h > 1) c.rotate(1.1 + (1 - flight) * 7);
          c.drawImage(icon, -14 * w * size, -14 * h * size, 28 * w * size, 28 * h * size);
          if (isLit)
            additive(c, () => {
              c.globalAlpha = 0.5;
              c.drawImage(icon, -14 * w * size, -14 * h * size, 28 * w * size, 28 * h * size);
              c.globalAlpha = 1;
            });
          c.restore();
        }
        this.hits.push({ kind: 'item', ref: lying, x0: s.x - 15, y0: s.y - 18, x1: s.x + 15, y1: s.y + 8, d: x + y });
      },
    });
  }

  private collectMissile(missile: Missile, list: Shown[]): void {
    const s = this.iso.toScreen(missile.x, missile.y, missile.z);
    if (!this.isNear(s, 60)) return;
    list.push({ d: missile.x + missile.y + 0.2, f: () => drawMissile(this.c, missile, s.x, s.y, this.t) });
    if (missile.def.el && missile.def.el !== 'phys' && missile.def.shape !== 'wave')
      this.lamps.push([s.x, s.y, 90, 0.6]);
  }

  private drawMoment(g: Game, effect: Effect): void {
    // An effect tied to a creature moves with it; once that creature is no longer in the game, the
    // effect's own place is used.
    const followed = effect.follow === undefined ? undefined : g.ents.find(({ id }) => id === effect.follow);
    const s = this.iso.toScreen(followed?.x ?? effect.x, followed?.y ?? effect.y, effect.z ?? 0);
    if (!this.isNear(s, 300)) return;
    drawEffect(this.c, effect, s, (x, y, z) => this.iso.toScreen(x, y, z));
    // Plain hits give no light unless they are of fire or lightning. The lamp weakens steadily and
    // is out when the effect ends.
    if (effect.k !== 'hit' || ['fire', 'light'].includes(effect.el ?? ''))
      this.lamps.push([s.x, s.y, 130, Math.max(0, 1 - effect.t / effect.dur)]);
  }

  drawWpGlow(g: Game, _ob: Thing, s: Place): void {
    const { c, t } = this;
    if (!g.prog.wp[g.area.id]) return;
    additive(c, () => {
      const light = c.createLinearGradient(0, s.y - 90, 0, s.y);
      light.addColorStop(0, 'rgba(60,100,255,0)');
      light.addColorStop(1, 'rgba(90,140,255,0.35)');
      c.fillStyle = light;
      c.beginPath();
      // From 0 to pi the pen passes along the lower half of the ellipse, from right to left, so
      // the two lines that follow close the beam above it.
      c.ellipse(s.x, s.y - 2, 36, 16, 0, 0, Math.PI);
      c.lineTo(s.x - 36, s.y - 90);
      c.lineTo(s.x + 36, s.y - 90);
      c.closePath();
      c.fill();
      c.fillStyle = 'rgba(160,200,255,0.6)';
      // Six sparks start 15 apart and wrap after 90, so they stay evenly spread as they rise.
      for (let i = 0; i < 6; i++) c.fillRect(s.x + 28 * Math.cos(1.5 * t + i), s.y - ((30 * t + 15 * i) % 90), 2, 2);
    });
  }

  private drawNight({ area, hero }: Game, isDarker: boolean): void {
    const { lightPen: pen, light } = this;
    const [colour, strength, own] = nights[area.def.theme];
    pen.setTransform(1, 0, 0, 1, 0, 0);
    // Copying replaces the darkness of the last frame; painted in the ordinary way, the half-clear
    // layers would add up. After that the pen takes darkness away instead of adding colour, which
    // is why the lamps below are given as black.
    pen.globalCompositeOperation = 'copy';
    pen.fillStyle = `rgba(${colour},${Math.min(0.97, strength + (isDarker ? 0.14 : 0))})`;
    pen.fillRect(0, 0, light.width, light.height);
    pen.globalCompositeOperation = 'destination-out';
    // From here on lamps can be given in screen units, although the canvas is smaller.
    pen.scale(1 / lightScale, 1 / lightScale);
    // A lamp takes away a share of the darkness that is left, so overlapping lamps brighten each
    // other without overshooting. At the centre, strength 0.6 turns a darkness of 0.9 into 0.36.
    const shine = (x: number, y: number, radius: number, alpha: number) => {
      if (x < -radius || y < -radius || x > W + radius || y > H + radius) return;
      const spot = pen.createRadialGradient(x, y, 0, x, y, radius);
      spot.addColorStop(0, `rgba(0,0,0,${alpha})`);
      spot.addColorStop(0.5, `rgba(0,0,0,${alpha * 0.6})`);
      spot.addColorStop(1, 'rgba(0,0,0,0)');
      pen.fillStyle = spot;
      pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
    };
    // In a cave, with a light radius of 8, this is 8 * 36 * 1.2, about 346 pixels, with a flicker
    // of 3 either way.
    const reach = (hero.lightR ?? 8) * 36 * own * (isDarker ? 0.86 : 1) + Math.sin(this.t * 8) * 3;
    shine(this.hero.x, this.hero.y - 20, reach, 1);
    shine(this.hero.x, this.hero.y - 20, reach * 0.7, 0.85);
    for (const lamp of this.lamps) shine(...lamp);
    this.c.drawImage(light, 0, 0, W, H);
    if (!area.dungeon && area.def.theme !== 'town') return;
    // Larger lamps also tint what they light. Radii of 100 and less, such as those of missiles and
    // altar candles, only thin the dark.
    for (const [x, y, radius, alpha] of this.lamps)
      if (radius > 100 && this.isNear({ x, y }, 40)) glow(this.c, x, y, radius * 0.55, '#ff9040', 0.1 * alpha);
  }

  // ── Words over the picture ──

  private drawLabels(area: Area, o: FrameOptions): void {
    const { c } = this;
    c.font = `12px ${FONT}`;
    c.textAlign = 'center';
    const rows: { x0: number; x1: number; y0: number }[] = [];
    // The nearest come first and keep their places; labels of things farther back give way upward.
    for (const lying of [...area.items].sort((a, b) => b.x + b.y - a.x - a.y)) {
      const isLit = o.hover?.ref === lying;
      if ((!o.labels && !isLit) || lying.t < 0.3) continue;
      const s = this.iso.toScreen(lying.x, lying.y);
      if (!this.isNear(s, 10)) continue;
      const text = lying.gold
        ? `${lying.gold} золота`
        : lying.item.idf
          ? itemName(lying.item)
          : baseOf(lying.item).name;
      const width = c.measureText(text).width + 10;
      const label = { x0: s.x - width / 2, x1: s.x + width / 2, y0: s.y - 36 };
      for (
        let tries = 0;
        tries < 12 && rows.some((row) => label.x0 < row.x1 && row.x0 < label.x1 && Math.abs(row.y0 - label.y0) < 16);
        tries++
      )
        label.y0 -= 16;
      rows.push(label);
      c.fillStyle = isLit ? 'rgba(50,60,140,.85)' : 'rgba(0,0,0,.68)';
      c.fillRect(label.x0, label.y0, width, 15);
      c.fillStyle = lying.gold ? COL.gold : COL[nameColor(lying.item)];
      c.fillText(text, s.x, label.y0 + 11.5);
      // Gold is taken in passing: its name never stands between a hero and his enemy.
      (lying.gold ? this.hits : this.labelRects).push({
        kind: 'item',
        ref: lying,
        x0: label.x0,
        y0: label.y0,
        x1: label.x1,
        y1: label.y0 + 15,
        d: lying.x + lying.y,
      });
    }
  }

  drawOverhead(g: Game, { overheads }: FrameOptions): void {
    if (!overheads) return;
    const { c } = this;
    c.font = `13px ${FONT}`;
    c.textAlign = 'center';
    for (const { id, text, c: colour = '#e0e0e0' } of overheads) {
      // Words whose speaker is no longer among the creatures are skipped.
      const e = g.ents.find((one) => one.id === id);
      if (!e) continue;
      const s = this.iso.toScreen(e.x, e.y);
      const width = c.measureText(text).width + 10;
      c.fillStyle = 'rgba(0,0,0,0.5)';
      c.fillRect(s.x - width / 2, s.y - 92 - 13, width, 17);
      c.fillStyle = colour;
      c.fillText(text, s.x, s.y - 92);
    }
  }

  // ── What lies under the pointer ──

  pick(mx: number, my: number): Hit | undefined {
    const isIn = ({ x0, y0, x1, y1 }: Box) => mx >= x0 && mx <= x1 && my >= y0 && my <= y1;
    // Searched from the end because later labels are painted over earlier ones. A label wins over
    // any box in the picture itself.
    const label = this.labelRects.findLast(isIn);
    if (label) return label;
    let best: Hit | undefined;
    for (const hit of this.hits) {
      if (!isIn(hit)) continue;
      // Kind goes before depth: an enemy at depth 40 scores 3040 and beats an item at depth 90
      // with 2090. Depth decides between equals, as long as it differs by less than the 500 that
      // the smallest step of priority is worth.
      const score = 1000 * priority(hit) + hit.d;
      if (!best || score > best.score!) best = { ...hit, score };
    }
    return best;
  }
}

/**
 * What a click most likely means: team 1 first, then team 2, items, usable things, other creatures
 * and last the corpses. Other creatures stay below things, so a companion in the way does not
 * block a door.
 */
function priority({ kind, ref }: Hit): number {
  if (kind === 'item') return 2;
  if (kind === 'corpse') return 0.5;
  if (kind !== 'ent') return 1.5;
  const { team } = ref as Ent;
  return team === 1 ? 3 : team === 2 ? 2.5 : 1;
}
