/*
 * Draws a frame of the game from back to front onto a stage of fixed size. It first moves the
 * camera to the hero, then paints the flat ground at once while collecting what stands up, sorts
 * that by depth and draws it, and lays projectiles, light, texts and labels over it. Walls,
 * pillars, trees and houses that would hide the hero are cut low or drawn faint. The camera and
 * shift set at the start of a frame serve the helpers during it, and pointer tests until the next
 * one.
 */
import { Iso } from '#kits/games/iso.ts';
import { paint } from '#kits/games/pictures.ts';
import { Pops } from '#kits/games/pops.ts';
import type { Game } from '../rules/game.ts';
import { DIRS8 as besides, type House, type Level, tile } from '../rules/level.ts';
import type { FloorItem } from '../rules/types.ts';
import { asOne, drawFloorItem, drawHero, drawMonster, drawNpc } from './actors.ts';
import { box, type Pen } from './brush.ts';
import { drawEffect, drawProjectile } from './flying.ts';
import { drawHouse, drawSmoke } from './houses.ts';
import { drawLabels, drawNewsMarks } from './labels.ts';
import { drawLight, lightScale } from './light.ts';
import { type Pick, panelTop, type Spot, stageHeight, stageWidth } from './measures.ts';
import { drawCorpse, drawPillar, drawThing, drawTorch, drawTree } from './things.ts';
import { ACROSS, DOWN, doorTile, floorTile, poolTile, put, stairsTile, WALL_H, wallTile } from './tiles.ts';

/**
 * Something upright whose drawing waits for the sort. A greater depth is nearer the viewer and is
 * drawn later.
 */
interface Shown extends Spot {
  depth: number;
  draw(): void;
}

/** On which sides the paving of a tile ends. */
function bareSides({ paving, w }: Level, x: number, y: number): number {
  if (paving?.[y * w + x] !== 1) return 0;
  // The place in this list is the bit that is set: bare ground at y - 1 and at x - 1 gives 1 + 8 =
  // 9. A tile that is not paved itself gives 0.
  const sides = [
    [0, -1],
    [1, 0],
    [0, 1],
    [-1, 0],
  ] as const;
  return sides.reduce((bits, [dx, dy], side) => bits | (paving[(y + dy) * w + x + dx] ? 0 : 1 << side), 0);
}

export class Renderer {
  readonly ctx: Pen;
  /**
   * Canvas pixels to one stage pixel.
   */
  R = 1;
  time = 0;
  hover: Pick = {};
  /**
   * Refilled by drawLabels on each frame and read by pick.
   */
  labelBoxes: { x: number; y: number; w: number; h: number; f: FloorItem }[] = [];
  heroScreen: Spot = { x: stageWidth / 2, y: 210 };
  readonly iso = new Iso({ across: ACROSS, down: DOWN }, stageWidth, panelTop + 34);
  readonly pops = new Pops({ most: 260 });
  /**
   * House pictures are costly to paint, so they are kept; the weak keys let them go together with
   * their house.
   */
  private readonly houses = new WeakMap<House, HTMLCanvasElement>();
  readonly light = document.createElement('canvas');
  readonly lightPen: Pen;
  readonly aside: Pen = document.createElement('canvas').getContext('2d')!;
  shake = 0;
  private shift: Spot = { x: 0, y: 0 };
  private shownMiddle = stageWidth / 2;

  constructor(pen: Pen) {
    this.ctx = pen;
    this.light.width = stageWidth / lightScale;
    this.light.height = panelTop / lightScale;
    this.lightPen = this.light.getContext('2d')!;
  }

  setResolution(ratio: number): void {
    this.R = ratio;
  }

  toScreen(x: number, y: number): Spot {
    const { x: left, y: top } = this.iso.toScreen(x, y);
    return { x: left + this.shift.x, y: top + this.shift.y };
  }

  /**
   * Leaves out the shift, which is at most half a canvas pixel and too small to matter for a whole
   * tile.
   */
  toTile(x: number, y: number): Spot {
    const ground = this.iso.toGround(x, y);
    return { x: Math.round(ground.x), y: Math.round(ground.y) };
  }

  /** A frame of the running game. `middle` is where the hero stands when panels take a half of the stage. */
  draw(game: Game, seconds: number, middle = stageWidth / 2): void {
    const { ctx } = this;
    const { hero, level } = game;
    this.time += seconds;
    // Closes a fifth of the gap in a frame of a sixtieth of a second. The cap at 1 keeps a slow
    // frame from overshooting.
    this.shownMiddle += (middle - this.shownMiddle) * Math.min(1, seconds * 12);
    if (Math.abs(middle - this.shownMiddle) < 1) this.shownMiddle = middle;
    this.shake = Math.max(0, this.shake - seconds * 14);
    // The hero stands at half this width, so widening and narrowing it both slides the view for a
    // panel and shakes it.
    this.iso.width = this.shownMiddle * 2 + Math.sin(this.time * 70) * this.shake;
    this.iso.camera = { x: hero.x, y: hero.y };
    // The ground moves by whole pixels, or its joints would shimmer.
    const origin = this.iso.toScreen(0, 0);
    // Gives the correction, not the rounded place: at 10.3 with R of 2 it is 10.5 - 10.3 = 0.2.
    const whole = (at: number) => Math.round(at * this.R) / this.R - at;
    this.shift = { x: whole(origin.x), y: whole(origin.y) };
    ctx.setTransform(this.R, 0, 0, this.R, 0, 0);
    ctx.imageSmoothingEnabled = true;
    ctx.globalAlpha = 1;
    box(ctx, level.theme.id === 'town' ? '#141c14' : '#050308', 0, 0, stageWidth, stageHeight);
    // The clip keeps the picture off the control panel; the restore at the end lifts it again.
    ctx.save();
    ctx.beginPath();
    ctx.rect(0, 0, stageWidth, panelTop);
    ctx.clip();
    const standing = this.drawGround(game);
    this.gather(game, standing);
    // The sort is stable, so among equal depths what was collected first is drawn first.
    standing.sort((a, b) => a.depth - b.depth);
    for (const one of standing) one.draw();
    for (const shot of level.projectiles) drawProjectile(this, shot);
    for (const effect of level.effects) if (effect.kind !== 'text') drawEffect(this, effect);
    // Comes after the projectiles and effects so that darkness falls on them too, and before texts
    // and pops, which must stay readable.
    drawLight(this, game);
    this.pops.step(seconds);
    this.pops.draw(ctx);
    for (const effect of level.effects) if (effect.kind === 'text') drawEffect(this, effect);
    // With 15 of 100 life the danger is 1 - 15 / 30 = 0.5; it nears 1 as life runs out.
    if (!hero.dead && hero.life < hero.stats.maxLife * 0.3) this.drawAlarm(1 - hero.life / (hero.stats.maxLife * 0.3));
    drawLabels(this, game);
    drawNewsMarks(this, game);
    ctx.restore();
  }

  /** The edges of the picture beat like a heart when little life is left. */
  private drawAlarm(danger: number): void {
    const { ctx, time } = this;
    // Dropping the lower half of the wave and cubing the rest gives a short beat followed by a
    // pause.
    const beat = Math.max(0, Math.sin(time * 7)) ** 3;
    const edge = ctx.createRadialGradient(stageWidth / 2, panelTop / 2, 150, stageWidth / 2, panelTop / 2, 380);
    edge.addColorStop(0, 'rgba(160,0,0,0)');
    // At danger 0.5 the edge swings between 0.25 * 0.7 = 0.175 and 0.6 * 0.7 = 0.42.
    edge.addColorStop(1, `rgba(160,0,0,${(0.25 + 0.35 * beat) * (0.4 + danger * 0.6)})`);
    ctx.fillStyle = edge;
    ctx.fillRect(0, 0, stageWidth, panelTop);
  }

  // ── The ground and what is built on it ──

  private drawGround({ level, hero }: Game): Shown[] {
    const { ctx, R } = this;
    const { theme, visible, explored, w } = level;
    const standing: Shown[] = [];
    const { x0, y0, x1, y1 } = this.iso.cells(40, WALL_H + 40);
    const isKnownFloor = (x: number, y: number) =>
      level.inb(x, y) && explored[y * w + x] === 1 && level.get(x, y) !== tile.WALL;
    for (let y = Math.max(0, y0); y <= Math.min(level.h - 1, y1); y++) {
      for (let x = Math.max(0, x0); x <= Math.min(w - 1, x1); x++) {
        const at = y * w + x;
        if (!explored[at]) continue;
        const spot = this.toScreen(x, y);
        if (spot.x < -40 || spot.x > stageWidth + 40 || spot.y < -24 || spot.y > panelTop + WALL_H + 30) continue;
        const kind = level.get(x, y);
        // A wall is as bright as the floor before it.
        const isSeen =
          visible[at] || (kind === tile.WALL && besides.some((step) => visible[at + step[1] * w + step[0]]));
        // Tiles explored earlier but out of sight now are shown faint, as remembered.
        const alpha = isSeen ? 1 : 0.42;
        // The drawing runs only after the sort, so it must set its own alpha then and put it back
        // to 1 for the next one.
        const stand = (draw: () => void) => {
          standing.push({
            ...spot,
            depth: x + y,
            draw: () => {
              ctx.globalAlpha = alpha;
              draw();
              ctx.globalAlpha = 1;
            },
          });
        };
        if (kind === tile.WALL) {
          // The two faces of a wall that are turned to the viewer, each wanted only when known
          // floor lies before it.
          const [left, right] = [isKnownFloor(x, y + 1), isKnownFloor(x + 1, y)];
          const isEdge =
            left ||
            right ||
            isKnownFloor(x - 1, y) ||
            isKnownFloor(x, y - 1) ||
            isKnownFloor(x + 1, y + 1) ||
            isKnownFloor(x - 1, y - 1);
          // Walls with no known floor beside them are left out, so unexplored rooms do not show
          // through.
          if (!isEdge) continue;
          // Walls before a room, and those before the hero, are cut low.
          const [dx, dy] = [x - hero.x, y - hero.y];
          // With the hero at 10,10 a wall at 11,11 is cut low (sum 2, difference 0), while one at
          // 13,10 stays high because its difference of 3 is past 2.6.
          const isBefore = dx > -1.6 && dy > -1.6 && dx + dy > 0.4 && dx + dy < 5 && Math.abs(dx - dy) < 2.6;
          const isLow = isBefore || !(left || right || isKnownFloor(x + 1, y + 1));
          stand(() =>
            put(ctx, wallTile(theme, x, y, { left: left || isLow, right: right || isLow, isLow }, R), spot.x, spot.y),
          );
          continue;
        }
        ctx.globalAlpha = alpha;
        // Six pictures at five a second, so the water repeats every 1.2 seconds.
        if (kind === tile.POOL) put(ctx, poolTile(theme.id, x, y, Math.floor(this.time * 5) % 6, R), spot.x, spot.y);
        else put(ctx, floorTile(theme.id, x, y, R, level.paving?.[at] ?? 0, bareSides(level, x, y)), spot.x, spot.y);
        ctx.globalAlpha = 1;
        if (kind === tile.DOOR || kind === tile.DOOR_OPEN) {
          // Walls on both x sides mean the door lies in a wall running along x.
          const along = level.get(x - 1, y) === tile.WALL && level.get(x + 1, y) === tile.WALL;
          stand(() => put(ctx, doorTile(theme, along, kind === tile.DOOR_OPEN, R), spot.x, spot.y));
        } else if (kind === tile.UP || kind === tile.DOWN) {
          const picture = stairsTile(theme, kind === tile.DOWN, R);
          if (kind === tile.DOWN) put(ctx, picture, spot.x, spot.y);
          else stand(() => put(ctx, picture, spot.x, spot.y));
        } else if (kind === tile.PILLAR) {
          const [dx, dy] = [x - hero.x, y - hero.y];
          const isHiding = dx + dy > 0 && dx + dy < 5 && Math.abs(dx - dy) < 1.1;
          stand(() => {
            // Multiplies instead of setting, so a pillar that is only remembered keeps its dimming
            // too: 0.42 * 0.4 is about 0.17.
            if (isHiding) ctx.globalAlpha *= 0.4;
            drawPillar(ctx, theme, spot);
          });
        } else if (kind === tile.TREE) {
          // Measured from one tile in front of the hero, where a tree would cover him.
          const isNear = Math.abs(x - hero.x - 1) < 2.4 && Math.abs(y - hero.y - 1) < 2.4;
          stand(() => drawTree(ctx, x, y, spot, isNear));
        }
      }
    }
    for (const { x, y } of level.torches) {
      // A torch hangs on the face towards y + 1 and is hidden until the floor there is known. The
      // 0.1 in its depth puts it just after its own wall.
      if (!explored[y * w + x] || !isKnownFloor(x, y + 1)) continue;
      const spot = this.toScreen(x, y);
      standing.push({
        ...spot,
        depth: x + y + 0.1,
        draw: () => drawTorch(ctx, spot.x - 16, spot.y - WALL_H * 0.42, this.time),
      });
    }
    return standing;
  }

  /**
   * Painted on first use at twice the stage size, whatever R is, so gather halves its measures.
   * The house's middle lies (w + h) * DOWN / 2 + 10 above the picture's lower edge; gather adds
   * the same amount back, and the two must change together.
   */
  private housePicture(house: House): HTMLCanvasElement {
    let picture = this.houses.get(house);
    if (!picture) {
      const [across, high] = [(house.w + house.h) * ACROSS + 60, 300];
      picture = paint(across * 2, high * 2, (pen) => {
        pen.imageSmoothingEnabled = true;
        pen.scale(2, 2);
        pen.translate(across / 2, high - (house.w + house.h) * (DOWN / 2) - 10);
        drawHouse(pen, house);
      });
      this.houses.set(house, picture);
    }
    return picture;
  }

  /**
   * Adds corpses, things, items, houses and living figures to the standing parts. Actors and items
   * are skipped by sight, things by whether their tile was explored, while people and houses are
   * not tested for either.
   */
  private gather(game: Game, standing: Shown[]): void {
    const { ctx } = this;
    const { level, hero } = game;
    const isSeen = (x: number, y: number) => level.visible[y * level.w + x] === 1;
    const isKnown = (x: number, y: number) => level.explored[y * level.w + x] === 1;
    // The last argument shifts the depth within a tile: on 5,5 a corpse lies at 9.1, an item at
    // 9.5 and a figure at 10, so figures stand over what is on the floor.
    const add = (x: number, y: number, draw: (spot: Spot) => void, before = 0) => {
      const spot = this.toScreen(x, y);
      if (spot.x > -70 && spot.x < stageWidth + 70 && spot.y > -40 && spot.y < panelTop + 110)
        standing.push({ ...spot, depth: x + y + before, draw: () => draw(spot) });
    };
    for (const corpse of level.corpses)
      if (isSeen(corpse.x, corpse.y)) add(corpse.x, corpse.y, (spot) => drawCorpse(ctx, corpse, spot), -0.9);
    for (const thing of level.objects) {
      if (!isKnown(thing.x, thing.y)) continue;
      const isHot = this.hover.o === thing;
      const isFlat = thing.type === 'bones' || (thing.type === 'barrel' && thing.used);
      add(
        thing.x,
        thing.y,
        (spot) => {
          if (!isSeen(thing.x, thing.y)) ctx.globalAlpha = 0.45;
          if (isHot) asOne(this, spot, (pen) => drawThing(pen, thing, spot, this.time), { isLit: true });
          else drawThing(ctx, thing, spot, this.time);
          ctx.globalAlpha = 1;
        },
        isFlat ? -0.8 : 0,
      );
    }
    for (const floor of level.items)
      if (isSeen(floor.x, floor.y))
        add(floor.x, floor.y, (spot) => drawFloorItem(this, floor, spot, this.hover.f === floor), -0.5);
    for (const house of level.houses) {
      const [x, y] = [house.x + (house.w - 1) / 2, house.y + (house.h - 1) / 2];
      const spot = this.toScreen(x, y);
      const picture = this.housePicture(house);
      const [width, height] = [picture.width / 2, picture.height / 2];
      if (spot.x + width / 2 < 0 || spot.x - width / 2 > stageWidth || spot.y - height > panelTop) continue;
      // True while the hero is behind the house and near its middle line. For a 3 by 3 house at
      // 4,4 a hero at 4,3 passes all four tests.
      const isHiding =
        hero.x < house.x + house.w &&
        hero.y < house.y + house.h &&
        hero.x + hero.y > x + y - house.w - house.h - 4 &&
        Math.abs(hero.x - hero.y - x + y) < 4;
      standing.push({
        ...spot,
        depth: house.x + house.w + house.y + house.h - 2.6,
        draw: () => {
          if (isHiding) ctx.globalAlpha = 0.4;
          ctx.drawImage(
            picture,
            spot.x - width / 2,
            spot.y - height + (house.w + house.h) * (DOWN / 2) + 10,
            width,
            height,
          );
          ctx.globalAlpha = 1;
          drawSmoke(ctx, house, spot, this.time);
        },
      });
    }
    for (const npc of level.npcs) add(npc.x, npc.y, (spot) => drawNpc(this, npc, spot, game));
    for (const monster of level.monsters)
      if (isSeen(monster.tx, monster.ty)) add(monster.x, monster.y, (spot) => drawMonster(this, monster, spot));
    // The small extra depth draws the hero over others at exactly his depth.
    add(hero.x, hero.y, (spot) => drawHero(this, hero, spot, game), 0.01);
  }
}
