import { Iso } from '#kits/games/iso.ts';
import { paint } from '#kits/games/pictures.ts';
import { Pops } from '#kits/games/pops.ts';
import type { Game } from '../rules/game.ts';
import { baseOf, itemColor, itemName } from '../rules/items.ts';
import { cheb, type House, type Level, tile } from '../rules/level.ts';
import { hasNews } from '../rules/talk.ts';
import { isUseful } from '../rules/things.ts';
import type { Effect, FloorItem, Hero, Monster, Npc, Projectile, Thing } from '../rules/types.ts';
import { MONSTERS } from '../tables/monsters.ts';
import { drawBat, drawBeast, drawWings } from './beasts.ts';
import { additive, arc, box, glow, oval, type Pen, shade, shape, stroke } from './brush.ts';
import { humanoid } from './figures.ts';
import { itemIcon } from './icons.ts';
import { animState, bodyOf, facing, heroLook, monsterSize, people } from './looks.ts';
import { drawCorpse, drawHouse, drawPillar, drawSmoke, drawThing, drawTorch, drawTree } from './things.ts';
import { ACROSS, DOWN, doorTile, floorTile, poolTile, put, stairsTile, WALL_H, wallTile } from './tiles.ts';

export const stageWidth = 640;
export const stageHeight = 480;
/** Where the control panel begins. */
export const panelTop = 392;

/** What lies under the pointer: one of these at most. */
export interface Pick {
  m?: Monster;
  n?: Npc;
  o?: Thing;
  f?: FloorItem;
  stairs?: { x: number; y: number };
  tile?: { x: number; y: number };
}

interface Spot {
  x: number;
  y: number;
}

interface Shown extends Spot {
  depth: number;
  draw(): void;
}

/** How dark it is away from all light, and its tint. */
const nights: Readonly<Record<string, readonly [colour: string, hero: number]>> = {
  town: ['rgba(16,14,40,.34)', 330],
  cathedral: ['rgba(6,5,16,.82)', 285],
  catacombs: ['rgba(4,3,6,.92)', 225],
  caves: ['rgba(2,10,10,.82)', 255],
  hell: ['rgba(24,4,2,.68)', 290],
  basement: ['rgba(10,8,4,.72)', 190],
};

const lightScale = 4;
/** Of the field in which single figures are put together. */
const asideSize = 260;

const beastly: ReadonlySet<string> = new Set(['rat', 'slime', 'spider', 'hound', 'mushroom']);
/** What shines around those who are more than usual. */
const auras = {
  fire: 'rgba(255,100,20,.4)',
  strong: 'rgba(255,40,80,.35)',
  quick: 'rgba(80,255,160,.3)',
  stout: 'rgba(120,140,255,.35)',
};

/** On which sides the paving of a tile ends. */
function bareSides({ paving, w }: Level, x: number, y: number): number {
  if (paving?.[y * w + x] !== 1) return 0;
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
  R = 1;
  time = 0;
  hover: Pick = {};
  labelBoxes: { x: number; y: number; w: number; h: number; f: FloorItem }[] = [];
  heroScreen: Spot = { x: stageWidth / 2, y: 210 };
  readonly iso = new Iso({ across: ACROSS, down: DOWN }, stageWidth, panelTop + 34);
  private readonly pops = new Pops({ most: 260 });
  private readonly houses = new WeakMap<House, HTMLCanvasElement>();
  private readonly light = document.createElement('canvas');
  private readonly lightPen: Pen;
  private readonly aside: Pen = document.createElement('canvas').getContext('2d')!;
  private shake = 0;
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
    return this.iso.toScreen(x, y);
  }

  toTile(x: number, y: number): Spot {
    const ground = this.iso.toGround(x, y);
    return { x: Math.round(ground.x), y: Math.round(ground.y) };
  }

  /** A frame of the running game. `middle` is where the hero stands when panels take a half of the stage. */
  draw(game: Game, seconds: number, middle = stageWidth / 2): void {
    const { ctx } = this;
    const { hero, level } = game;
    this.time += seconds;
    this.shownMiddle += (middle - this.shownMiddle) * Math.min(1, seconds * 12);
    if (Math.abs(middle - this.shownMiddle) < 1) this.shownMiddle = middle;
    this.shake = Math.max(0, this.shake - seconds * 14);
    this.iso.width = this.shownMiddle * 2 + Math.sin(this.time * 70) * this.shake;
    this.iso.camera = { x: hero.x, y: hero.y };
    ctx.setTransform(this.R, 0, 0, this.R, 0, 0);
    ctx.imageSmoothingEnabled = true;
    ctx.globalAlpha = 1;
    box(ctx, level.theme.id === 'town' ? '#141c14' : '#050308', 0, 0, stageWidth, stageHeight);
    ctx.save();
    ctx.beginPath();
    ctx.rect(0, 0, stageWidth, panelTop);
    ctx.clip();
    const standing = this.drawGround(game);
    this.gather(game, standing);
    standing.sort((a, b) => a.depth - b.depth);
    for (const one of standing) one.draw();
    for (const shot of level.projectiles) this.drawProjectile(shot);
    for (const effect of level.effects) if (effect.kind !== 'text') this.drawEffect(effect);
    this.drawLight(game);
    this.pops.step(seconds);
    this.pops.draw(ctx);
    for (const effect of level.effects) if (effect.kind === 'text') this.drawEffect(effect);
    this.drawLabels(game);
    this.drawNewsMarks(game);
    ctx.restore();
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
        const alpha = visible[at] ? 1 : 0.42;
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
          const [left, right] = [isKnownFloor(x, y + 1), isKnownFloor(x + 1, y)];
          const isEdge =
            left ||
            right ||
            isKnownFloor(x - 1, y) ||
            isKnownFloor(x, y - 1) ||
            isKnownFloor(x + 1, y + 1) ||
            isKnownFloor(x - 1, y - 1);
          if (!isEdge) continue;
          // Walls before a room, and those before the hero, are cut low.
          const [dx, dy] = [x - hero.x, y - hero.y];
          const isBefore = dx > -1.6 && dy > -1.6 && dx + dy > 0.4 && dx + dy < 5 && Math.abs(dx - dy) < 2.6;
          const isLow = isBefore || !(left || right || isKnownFloor(x + 1, y + 1));
          stand(() =>
            put(ctx, wallTile(theme, x, y, { left: left || isLow, right: right || isLow, isLow }, R), spot.x, spot.y),
          );
          continue;
        }
        ctx.globalAlpha = alpha;
        if (kind === tile.POOL) put(ctx, poolTile(theme.id, x, y, Math.floor(this.time * 5) % 6, R), spot.x, spot.y);
        else put(ctx, floorTile(theme.id, x, y, R, level.paving?.[at] ?? 0, bareSides(level, x, y)), spot.x, spot.y);
        ctx.globalAlpha = 1;
        if (kind === tile.DOOR || kind === tile.DOOR_OPEN) {
          const along = level.get(x - 1, y) === tile.WALL && level.get(x + 1, y) === tile.WALL;
          stand(() => put(ctx, doorTile(theme, along, kind === tile.DOOR_OPEN, R), spot.x, spot.y));
        } else if (kind === tile.UP || kind === tile.DOWN) {
          const picture = stairsTile(theme, kind === tile.DOWN, R);
          if (kind === tile.DOWN) put(ctx, picture, spot.x, spot.y);
          else stand(() => put(ctx, picture, spot.x, spot.y));
        } else if (kind === tile.PILLAR) stand(() => drawPillar(ctx, theme, spot));
        else if (kind === tile.TREE) {
          const isNear = Math.abs(x - hero.x - 1) < 2.4 && Math.abs(y - hero.y - 1) < 2.4;
          stand(() => drawTree(ctx, x, y, spot, isNear));
        }
      }
    }
    for (const { x, y } of level.torches) {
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

  private gather(game: Game, standing: Shown[]): void {
    const { ctx } = this;
    const { level, hero } = game;
    const isSeen = (x: number, y: number) => level.visible[y * level.w + x] === 1;
    const isKnown = (x: number, y: number) => level.explored[y * level.w + x] === 1;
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
          if (isHot) this.asOne(spot, (pen) => drawThing(pen, thing, spot, this.time), { isLit: true });
          else drawThing(ctx, thing, spot, this.time);
          ctx.globalAlpha = 1;
        },
        isFlat ? -0.8 : 0,
      );
    }
    for (const floor of level.items)
      if (isSeen(floor.x, floor.y))
        add(floor.x, floor.y, (spot) => this.drawFloorItem(floor, spot, this.hover.f === floor), -0.5);
    for (const house of level.houses) {
      const [x, y] = [house.x + (house.w - 1) / 2, house.y + (house.h - 1) / 2];
      const spot = this.toScreen(x, y);
      const picture = this.housePicture(house);
      const [width, height] = [picture.width / 2, picture.height / 2];
      if (spot.x + width / 2 < 0 || spot.x - width / 2 > stageWidth || spot.y - height > panelTop) continue;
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
    for (const npc of level.npcs) add(npc.x, npc.y, (spot) => this.drawNpc(npc, spot, game));
    for (const monster of level.monsters)
      if (isSeen(monster.tx, monster.ty)) add(monster.x, monster.y, (spot) => this.drawMonster(monster, spot));
    add(hero.x, hero.y, (spot) => this.drawHero(hero, spot, game), 0.01);
  }

  /** Draws something whole before it is laid into the picture: with a light around it, or turned to stone. */
  private asOne({ x, y }: Spot, draw: (pen: Pen) => void, { isLit = false, isStone = false }): void {
    const { ctx, R, aside } = this;
    const { canvas } = aside;
    if (canvas.width !== asideSize * R) canvas.width = canvas.height = asideSize * R;
    const [left, top] = [x - asideSize / 2, y - asideSize * 0.78];
    aside.setTransform(R, 0, 0, R, 0, 0);
    aside.clearRect(0, 0, asideSize, asideSize);
    aside.translate(-left, -top);
    draw(aside);
    if (isStone) ctx.filter = 'grayscale(1) brightness(1.15)';
    if (isLit) {
      ctx.shadowColor = '#ffe9a0';
      ctx.shadowBlur = 6 * R;
    }
    ctx.drawImage(canvas, left, top, asideSize, asideSize);
    ctx.shadowBlur = 0;
    ctx.shadowColor = 'transparent';
    ctx.filter = 'none';
  }

  // ── Who stands there ──

  drawHero(hero: Hero, spot: Spot, game: { hero: Hero }): void {
    const { ctx, time } = this;
    this.heroScreen = spot;
    const look = heroLook(game);
    if (hero.dead) {
      drawCorpse(ctx, { x: hero.tx, y: hero.ty, color: look.body }, spot);
      return;
    }
    if (hero.manaShield > 0) {
      ctx.strokeStyle = `rgba(100,130,255,${0.4 + 0.2 * Math.sin(5 * time)})`;
      ctx.lineWidth = 2;
      ctx.beginPath();
      ctx.ellipse(spot.x, spot.y - 26, 20, 32, 0, 0, 2 * Math.PI);
      ctx.stroke();
    }
    const { f, back } = facing(hero);
    humanoid(ctx, spot, look, { facing: f, back, st: animState(hero, time), scale: 1.05 });
  }

  private drawNpc(npc: Npc, spot: Spot, { hero }: Game): void {
    const { ctx, time } = this;
    const isNear = cheb(npc, hero) < 4;
    const st = animState(npc, time + npc.tx);
    const draw = (pen: Pen) => {
      if (npc.id === 'goose') {
        // Now and then it looks at you.
        const isLooking = time % 23 < 2.6 || (isNear && time % 7 < 1.5);
        const pose = { ...st, attack: isLooking ? 0 : -1 };
        drawBeast(pen, 'goose', { ...spot, scale: 0.95, facing: hero.x > npc.x ? 1 : -1, st: pose, phase: 0 }, '#fff');
        return;
      }
      const way = isNear ? { ...npc, dirX: hero.x - npc.x, dirY: hero.y - npc.y } : npc;
      const { f, back } = facing(way);
      const isHammering = npc.id === 'brandoc' && !isNear && time % 1.1 < 0.7;
      const pose = isHammering ? { ...st, attack: (time % 1.1) / 0.7 } : st;
      const scale = npc.id === 'tobble' ? 0.82 : 1;
      humanoid(pen, spot, people[npc.id]!, { facing: f, back: back && isNear, st: pose, scale });
    };
    if (this.hover.n === npc) this.asOne(spot, draw, { isLit: true });
    else draw(ctx);
  }

  drawMonster(monster: Monster, spot: Spot): void {
    const { ctx, time } = this;
    const kind = MONSTERS[monster.id]!;
    const scale = monsterSize(monster);
    if (monster.asleep && ['skull', 'plain'].includes(kind.figure)) {
      drawCorpse(ctx, { x: monster.tx, y: monster.ty, color: kind.color }, spot);
      return;
    }
    const isStone = monster.stoneT > 0 || (monster.asleep && monster.id === 'gargoyle');
    const { f, back } = facing(monster);
    const st = animState(monster, isStone ? 0 : time + monster.uidm);
    const stance = { ...spot, scale, facing: f, st, phase: monster.uidm };
    const draw = (pen: Pen) => {
      if (kind.figure === 'bat') drawBat(pen, { ...stance, st: { ...st, time: isStone ? 0 : time } }, kind.color);
      else if (beastly.has(kind.figure)) drawBeast(pen, kind.figure, stance, kind.color);
      else {
        const wings = () => kind.wings && drawWings(pen, spot, scale, shade(kind.color, -0.35), st);
        if (!back) wings();
        const { look, head } = bodyOf(kind);
        humanoid(pen, spot, look, { facing: f, back, st, scale }, head);
        if (back) wings();
      }
    };
    if (monster.mod) additive(ctx, () => glow(ctx, spot.x, spot.y - 22, 34, auras[monster.mod!]));
    const isLit = this.hover.m === monster;
    if (isLit || isStone) this.asOne(spot, draw, { isLit, isStone });
    else draw(ctx);
    if (monster.life < monster.maxLife) {
      const [high, wide] = [spot.y - 54 * scale, kind.boss ? 30 : 13];
      box(ctx, '#000', spot.x - wide, high, wide * 2, 4);
      box(
        ctx,
        '#b81818',
        spot.x - wide + 1,
        high + 1,
        ((wide * 2 - 2) * Math.max(0, monster.life)) / monster.maxLife,
        2,
      );
    }
  }

  drawFloorItem(floor: FloorItem, { x, y }: Spot, isLit: boolean): void {
    const { ctx, R } = this;
    const { item, t } = floor;
    const base = baseOf(item);
    const isGold = base.id === 'gold';
    const k = isGold ? 0.7 : Math.min(0.75, 30 / (28 * Math.max(base.w, base.h)));
    const [w, h] = [28 * k * base.w, 28 * k * base.h];
    const bounce = t < 1 ? -20 * Math.sin(Math.PI * t) : 0;
    oval(ctx, 'rgba(0,0,0,.35)', x, y + 2, w / 2, 4);
    ctx.save();
    ctx.translate(x, y - h / 2 + bounce);
    if (!isGold && base.cls !== 'potion') ctx.rotate(0.9);
    if (isLit) {
      ctx.shadowColor = '#fff';
      ctx.shadowBlur = 8 * R;
    }
    ctx.drawImage(itemIcon(item), -w / 2, -h / 2, w, h);
    ctx.restore();
  }

  // ── What flies and flashes ──

  private drawProjectile({ kind, x, y, vx, vy, t }: Projectile): void {
    const { ctx } = this;
    const spot = this.toScreen(x, y);
    const turn = Math.atan2((vx + vy) * DOWN, (vx - vy) * ACROSS);
    ctx.save();
    ctx.translate(spot.x, spot.y - 24);
    ctx.rotate(turn);
    const ball = (size: number, outer: string, core: string) => {
      for (let tail = 3; tail > 0; tail--)
        oval(
          ctx,
          outer,
          -tail * size * 0.8,
          Math.sin(t * 30 + tail) * 1.5,
          size * (1 - tail * 0.2),
          size * (0.9 - tail * 0.2),
        );
      oval(ctx, outer, 0, 0, size, size * 0.85);
      oval(ctx, core, size * 0.2, 0, size * 0.55, size * 0.5);
      additive(ctx, () => glow(ctx, 0, 0, size * 5, `${outer}80`));
    };
    const spark = (long: number, colour: string) => {
      const kinks = [0, 1, 2, 3, 4, 5].map((at) => [-at * long, at ? Math.sin(t * 90 + at * 4.1) * 5 : 0] as const);
      stroke(ctx, colour, 4, kinks);
      stroke(ctx, '#ffffff', 1.6, kinks);
      additive(ctx, () => glow(ctx, 0, 0, 34, `${colour}80`));
    };
    if (kind === 'arrow') {
      stroke(ctx, '#c8b088', 1.6, [
        [-14, 0],
        [4, 0],
      ]);
      shape(ctx, '#e0e4ec', [
        [3, -2.4],
        [9, 0],
        [3, 2.4],
      ]);
      shape(ctx, '#a03030', [
        [-15, -3],
        [-9, 0],
        [-15, 3],
      ]);
    } else if (kind === 'lightning' || kind === 'bolt') spark(9, '#80a0ff');
    else if (kind === 'nova') spark(4, '#a0d0ff');
    else if (kind === 'fireball') ball(8, '#ff6018', '#fff0a0');
    else if (kind === 'acid') ball(5, '#70c030', '#e0ff90');
    else if (kind === 'magma') ball(7, '#e04010', '#ffd040');
    else if (kind === 'bloodstar') ball(5.5, '#d02040', '#ffc0d0');
    else ball(5, '#ff8020', '#fff0a0');
    ctx.restore();
  }

  private drawEffect({ kind, x, y, t, dur, color = '#ff7020', text }: Effect): void {
    const { ctx } = this;
    const spot = kind === 'text' ? { x: this.heroScreen.x, y: this.heroScreen.y } : this.toScreen(x, y);
    const share = Math.min(1, t / dur);
    if (kind === 'text') {
      ctx.font = 'bold 13px "Times New Roman", serif';
      ctx.textAlign = 'center';
      ctx.globalAlpha = Math.min(1, (1 - share) * 3);
      ctx.fillStyle = '#000';
      ctx.fillText(text!, spot.x + 1, spot.y - 63 - share * 8);
      ctx.fillStyle = color;
      ctx.fillText(text!, spot.x, spot.y - 64 - share * 8);
      ctx.globalAlpha = 1;
      return;
    }
    additive(ctx, () => {
      ctx.globalAlpha = 1 - share;
      if (kind === 'explosion') {
        glow(ctx, spot.x, spot.y - 14, 30 + share * 62, `${color}d0`);
        glow(ctx, spot.x, spot.y - 14, 14 + share * 30, 'rgba(255,255,220,.9)');
        for (let ray = 0; ray < 9; ray++) {
          const angle = ray * 0.7 + x;
          oval(
            ctx,
            color,
            spot.x + Math.cos(angle) * share * 60,
            spot.y - 14 + Math.sin(angle) * share * 32 - share * 14,
            4 * (1 - share) + 1,
            4 * (1 - share) + 1,
          );
        }
      } else {
        const colour = { levelup: '#ffe070', summon: '#c040ff', teleport: '#80a0ff', heal: '#70ffa0' }[kind];
        for (let ring = 0; ring < 3; ring++) {
          const high = (share * 60 + ring * 18) % 62;
          ctx.strokeStyle = colour;
          ctx.lineWidth = 2.4;
          ctx.beginPath();
          ctx.ellipse(spot.x, spot.y - high, 24 - high * 0.2, 11 - high * 0.1, 0, 0, 2 * Math.PI);
          ctx.stroke();
        }
        glow(ctx, spot.x, spot.y - 24, 52, `${colour}90`);
      }
      ctx.globalAlpha = 1;
    });
  }

  /** Blood, sparks and trembling: what the picture adds to a blow. */
  react(kind: string, data: Readonly<Record<string, unknown>>): void {
    if (kind === 'hurt') {
      const { tx, ty, id } = data.monster as Monster;
      const { x, y } = this.toScreen(tx, ty);
      const isBony = ['skull', 'crowned', 'slime', 'helmet'].includes(MONSTERS[id]!.figure);
      const colour =
        data.element === 'fire'
          ? '#ff9030'
          : data.element === 'light'
            ? '#a0c0ff'
            : isBony
              ? MONSTERS[id]!.color
              : '#a01818';
      this.pops.puff(x, y - 26, 6, { colour, speed: 70, gravity: 260, size: 2.6, seconds: 0.45 });
    } else if (kind === 'wound') {
      this.pops.puff(this.heroScreen.x, this.heroScreen.y - 28, 5, {
        colour: '#c01818',
        speed: 60,
        gravity: 260,
        size: 2.6,
        seconds: 0.45,
      });
      this.shake = Math.min(4, this.shake + 1.6);
    } else if (kind === 'crit') {
      const { x, y } = this.toScreen(data.x as number, data.y as number);
      this.pops.text('Вдвойне!', x, y - 50, { colour: '#ffd060', size: 12, seconds: 0.9 });
      this.shake = Math.min(4, this.shake + 2);
    } else if (kind === 'xp') {
      this.pops.text(`+${String(data.v)}`, this.heroScreen.x + 22, this.heroScreen.y - 44, {
        colour: '#b0a0e0',
        size: 10,
        seconds: 0.9,
      });
    }
  }

  // ── Light ──

  private drawLight({ level, hero }: Game): void {
    const { lightPen, light } = this;
    const [night, reach] = nights[level.theme.id]!;
    lightPen.setTransform(1, 0, 0, 1, 0, 0);
    lightPen.globalCompositeOperation = 'copy';
    lightPen.fillStyle = night;
    lightPen.fillRect(0, 0, light.width, light.height);
    lightPen.globalCompositeOperation = 'destination-out';
    lightPen.scale(1 / lightScale, 1 / lightScale);
    const shine = (x: number, y: number, radius: number, strength: number) => {
      if (x < -radius || y < -radius || x > stageWidth + radius || y > panelTop + radius) return;
      lightPen.globalAlpha = strength;
      glow(lightPen, x, y, radius, '#ffffff');
      lightPen.globalAlpha = 1;
    };
    const flicker = level.theme.id === 'town' ? 0 : Math.sin(this.time * 9) * 3 + Math.sin(this.time * 23) * 2;
    const own = this.toScreen(hero.x, hero.y);
    const wide = reach + hero.stats.sight * 22 + (hero.lightT > 0 ? 90 : 0) + flicker;
    shine(own.x, own.y - 14, wide, 1);
    shine(own.x, own.y - 14, wide * 0.6, 0.8);
    for (const { x, y } of level.torches) {
      if (!level.explored[y * level.w + x]) continue;
      const spot = this.toScreen(x, y + 0.7);
      shine(spot.x, spot.y - 16, 130 + flicker, 0.85);
    }
    for (const { type, x, y, used } of level.objects) {
      const size = {
        candles: 80,
        mushrooms: 90,
        portal: 150,
        lamp: 230,
        shrine: used ? 0 : 100,
        altar: used ? 0 : 130,
      }[type as string];
      if (!size || !level.explored[y * level.w + x]) continue;
      const spot = this.toScreen(x, y);
      shine(spot.x, spot.y - 14, size, 0.75);
    }
    for (const { x, y, kind } of level.projectiles) {
      if (kind === 'arrow') continue;
      const spot = this.toScreen(x, y);
      shine(spot.x, spot.y - 20, 90, 0.8);
    }
    for (const { kind, x, y, t, dur } of level.effects) {
      if (kind === 'text') continue;
      const spot = this.toScreen(x, y);
      shine(spot.x, spot.y - 14, 150, Math.max(0, 1 - t / dur));
    }
    this.ctx.drawImage(light, 0, 0, stageWidth, panelTop);
  }

  // ── Names ──

  drawLabels(game: Game): void {
    const { ctx, hover } = this;
    const { level, hero } = game;
    this.labelBoxes = [];
    ctx.font = '11px "Times New Roman", serif';
    ctx.textAlign = 'center';
    ctx.textBaseline = 'middle';
    for (const f of level.items) {
      if (!level.visible[f.y * level.w + f.x]) continue;
      const text = itemName(f.item);
      const spot = this.toScreen(f.x, f.y);
      const w = ctx.measureText(text).width + 8;
      const label = { x: spot.x - w / 2, y: spot.y - 34, w, h: 14, f };
      const isOver = (other: typeof label) =>
        label.x < other.x + other.w &&
        other.x < label.x + label.w &&
        label.y < other.y + other.h &&
        other.y < label.y + label.h;
      for (let move = 0; move < 8 && this.labelBoxes.some(isOver); move++) label.y -= 15;
      this.labelBoxes.push(label);
      box(ctx, hover.f === f ? 'rgba(60,40,20,.9)' : 'rgba(0,0,0,.72)', label.x, label.y, w, 14);
      ctx.fillStyle = itemColor(f.item, hero);
      ctx.fillText(text, spot.x, label.y + 7.5);
    }
    ctx.textBaseline = 'alphabetic';
  }

  /** Over those who have an errand. */
  private drawNewsMarks(game: Game): void {
    const { ctx, time } = this;
    for (const npc of game.level.npcs) {
      if (!hasNews(game, npc.id)) continue;
      const { x, y } = this.toScreen(npc.x, npc.y);
      ctx.font = 'bold 22px "Times New Roman", serif';
      ctx.textAlign = 'center';
      const high = y - 58 + Math.sin(time * 3) * 2;
      ctx.fillStyle = '#000';
      ctx.fillText('!', x + 1.4, high + 1.4);
      ctx.fillStyle = '#ffd860';
      ctx.fillText('!', x, high);
    }
  }

  /** The map over the picture, as far as it has been seen. */
  drawAutomap({ level, hero }: Game): void {
    const { ctx } = this;
    const side = 5;
    const middleX = this.iso.width / 2;
    const at = (x: number, y: number) =>
      [middleX + (x - hero.x - y + hero.y) * side, 196 + (x - hero.x + y - hero.y) * (side / 2)] as const;
    const isOpen = (x: number, y: number) =>
      level.inb(x, y) &&
      level.explored[y * level.w + x] === 1 &&
      ![tile.WALL, tile.HOUSE, tile.TREE].includes(level.get(x, y) as 0);
    ctx.save();
    ctx.beginPath();
    ctx.rect(0, 0, stageWidth, panelTop);
    ctx.clip();
    ctx.globalAlpha = 0.85;
    ctx.strokeStyle = '#c8a860';
    ctx.lineWidth = 1.2;
    ctx.beginPath();
    for (let y = 0; y < level.h; y++) {
      for (let x = 0; x < level.w; x++) {
        if (!isOpen(x, y)) continue;
        const edges = [
          [0, -1, -0.5, -0.5, 0.5, -0.5],
          [0, 1, -0.5, 0.5, 0.5, 0.5],
          [-1, 0, -0.5, -0.5, -0.5, 0.5],
          [1, 0, 0.5, -0.5, 0.5, 0.5],
        ] as const;
        for (const [dx, dy, ax, ay, bx, by] of edges) {
          if (isOpen(x + dx, y + dy)) continue;
          ctx.moveTo(...at(x + ax, y + ay));
          ctx.lineTo(...at(x + bx, y + by));
        }
      }
    }
    ctx.stroke();
    const mark = (x: number, y: number, colour: string, size = 4) => {
      const [px, py] = at(x, y);
      shape(ctx, colour, [
        [px, py - size],
        [px + size * 1.6, py],
        [px, py + size],
        [px - size * 1.6, py],
      ]);
    };
    for (let cell = 0; cell < level.tiles.length; cell++) {
      if (!level.explored[cell]) continue;
      const kind = level.tiles[cell];
      const [x, y] = [cell % level.w, Math.floor(cell / level.w)];
      if (kind === tile.DOOR || kind === tile.DOOR_OPEN) mark(x, y, '#a06030', 2.4);
      if (kind === tile.UP) mark(x, y, '#80c0ff');
      if (kind === tile.DOWN) mark(x, y, '#ff7050');
    }
    for (const { type, x, y } of level.objects) if (type === 'portal') mark(x, y, '#60a0ff');
    for (const npc of level.npcs) mark(npc.tx, npc.ty, '#70e080', 2.4);
    const [x, y] = at(hero.x, hero.y);
    arc(ctx, '#ffffff', 2, x, y, 3, 0, 2 * Math.PI);
    ctx.restore();
  }

  // ── What lies under the pointer ──

  pick(game: Game, x: number, y: number): Pick {
    const { level } = game;
    const label = this.labelBoxes.find((one) => x >= one.x && x <= one.x + one.w && y >= one.y && y <= one.y + one.h);
    if (label) return { f: label.f };
    const isSeen = (tx: number, ty: number) => level.visible[ty * level.w + tx] === 1;
    const isOn = (spot: Spot, wide: number, high: number, below = 6) =>
      Math.abs(x - spot.x) <= wide && y <= spot.y + below && y >= spot.y - high;
    const nearest = <One extends { x: number; y: number }>(
      list: readonly One[],
      test: (one: One, spot: Spot) => boolean,
    ) => {
      let best: One | undefined;
      for (const one of list)
        if (test(one, this.toScreen(one.x, one.y)) && (!best || one.x + one.y > best.x + best.y)) best = one;
      return best;
    };
    const m = nearest(level.monsters, (one, spot) => {
      const scale = monsterSize(one);
      return !one.asleep && isSeen(one.tx, one.ty) && isOn(spot, 15 * scale, 50 * scale);
    });
    if (m) return { m };
    const n = nearest(level.npcs, (one, spot) => isOn(spot, 16, one.id === 'goose' ? 34 : 48));
    if (n) return { n };
    const f = nearest(level.items, (one, spot) => isSeen(one.x, one.y) && isOn(spot, 14, 20));
    if (f) return { f };
    const o = nearest(level.objects, (one, spot) => {
      const [wide, high] = { portal: [20, 62], board: [28, 62], well: [28, 60], rack: [18, 36], shrine: [14, 54] }[
        one.type as string
      ] ?? [18, 32];
      return isUseful(one) && level.explored[one.y * level.w + one.x] === 1 && isOn(spot, wide!, high!);
    });
    if (o) return { o };
    const at = this.toTile(x, y);
    for (const step of [
      [0, 0],
      [1, 1],
    ] as const) {
      const stairs = { x: at.x + step[0], y: at.y + step[1] };
      const kind = level.get(stairs.x, stairs.y);
      if ((kind === tile.DOWN && step[0] === 0) || kind === tile.UP)
        if (level.explored[stairs.y * level.w + stairs.x]) return { stairs };
    }
    return { tile: at };
  }
}
