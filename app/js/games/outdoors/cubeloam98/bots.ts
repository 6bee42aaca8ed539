/*
 * Plays the game without a screen, by sending wishes tick by tick and clicking slots as a player
 * would. Below lies a search for ways over numbered cells around the player, which travel turns
 * into steps, digging and fighting; on it rest gathering, crafting, smelting and digging in for
 * the night. Time passes through step, which throws when the player dies, so a failed plan ends
 * with a reason instead of running on. The function at the end strings these together into one
 * whole game, and its order matters, as later things are made with earlier ones.
 */
import { Ways } from '#lib/ways.ts';
import { BLOCKS, ITEMS, idOf, RECIPES, type Recipe } from './rules/blocks.ts';
import type { Game } from './rules/game.ts';
import { clickSlot, closeScreen, openAt, takeResult } from './rules/inventory.ts';
import { Mob } from './rules/mobs.ts';
import { still, type Wishes } from './rules/walk.ts';

/** Side of the piece of land in which it looks for a way. */
const side = 64;
/**
 * Levels in a column. A cell number is (dx * 64 + dz) * 64 + y: with dx 32, dz 32 and y 40 that is
 * 133160, and at() takes the same three numbers out again.
 */
const level = 64;
const ways4 = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;
type Place = readonly [x: number, y: number, z: number];

/** Plays with the same wishes, looks and clicks as somebody at the keyboard; it only knows better where things lie. */
export class Bot {
  readonly game: Game;
  ticks = 0;
  /**
   * Corner of the piece of land that cell numbers refer to. A number means nothing once this has
   * moved, so travel sets it before a search and leaves it alone until that way is walked.
   */
  private origin: Place = [0, 0, 0];
  private readonly ways = new Ways(side * side * level, (cell, visit) => this.next(cell, visit));

  constructor(game: Game) {
    this.game = game;
    this.load(3);
  }

  load(radius: number): void {
    const { x, z } = this.game.player;
    this.game.world.makeReady(Math.floor(x), Math.floor(z), radius);
  }

  step(wishes: Partial<Wishes> = {}): void {
    this.ticks++;
    this.game.tick({ ...still, ...wishes });
    // Events would pile up here, as nobody takes them away; those of type 'open' stay.
    this.game.events = this.game.events.filter(({ type }) => type === 'open');
    if (this.game.player.dead) throw new Error(`Died after ${this.ticks} ticks: ${this.game.deathReason}`);
    // Eating may leave food in the hand, so whoever needs a tool has to take it again; dig does so
    // on every round.
    if (this.ticks % 20 === 0 && this.game.player.food < 12) this.eat();
  }
  /**
   * Lasts longer than asked when a monster comes, since defend runs ticks of its own.
   */
  wait(ticks: number): void {
    for (let tick = 0; tick < ticks; tick++) {
      this.step();
      if (tick % 5 === 4) this.defend();
    }
  }

  get place(): Place {
    const { x, y, z } = this.game.player;
    // The hundredth keeps a height of 49.995 from counting as 49 for somebody who really stands on
    // 50.
    return [Math.floor(x), Math.floor(y + 0.01), Math.floor(z)];
  }
  count(key: string): number {
    return this.game.inventory.reduce((sum, stack) => sum + (stack?.id === idOf(key) ? stack.count : 0), 0);
  }

  /** Takes a thing into the hand, from wherever it lies. */
  hold(test: (key: string) => boolean): boolean {
    const { game } = this;
    const at = game.inventory.findIndex((stack) => stack && test(ITEMS[stack.id]!.key));
    if (at < 0) return false;
    // The hand reaches slots 0 to 8. A thing from further back, say slot 20, changes places with
    // slot 8: it is picked up, set down there, and what lay in slot 8 goes back to 20.
    if (at > 8) {
      clickSlot(game, 'inv', at, 0, false);
      clickSlot(game, 'inv', 8, 0, false);
      clickSlot(game, 'inv', at, 0, false);
    }
    game.selected = Math.min(at, 8);
    return true;
  }
  private eat(): void {
    if (this.hold((key) => (ITEMS[idOf(key)]!.food ?? 0) > 0)) {
      const { pitch } = this.game.player;
      // Almost straight up, so that using the food does not open or strike something that stands
      // ahead. The old pitch comes back afterwards.
      this.game.player.pitch = 1.5;
      this.game.updateTarget();
      this.game.use();
      this.game.player.pitch = pitch;
    }
  }

  look(x: number, y: number, z: number): void {
    const { player } = this.game;
    const [dx, dy, dz] = [x - player.x, y - player.eye, z - player.z];
    // Yaw 0 looks towards smaller z: for dx 0 and dz -1 this is atan2(0, 1). The target must be
    // found anew after each turn, as dig and use act on what was found last.
    player.yaw = Math.atan2(-dx, -dz);
    player.pitch = Math.atan2(dy, Math.hypot(dx, dz));
    this.game.updateTarget();
  }

  /** Breaks a block and whatever stands before it. */
  dig([x, y, z]: Place): boolean {
    const { game } = this;
    // What another block may replace counts as gone, except for things of the 'cross' model, which
    // still have to be broken.
    const isThere = () =>
      !BLOCKS[game.world.getBlock(x, y, z)]!.replaceable || BLOCKS[game.world.getBlock(x, y, z)]!.model === 'cross';
    for (let tick = 0; tick < 400 && isThere(); tick++) {
      const box = game.world.blockBox(x, y, z)!;
      // Aims at the middle of the block's own box, not of its cell, as a low or thin block would
      // be missed otherwise.
      this.look(x + (box.x0 + box.x1) / 2, y + (box.y0 + box.y1) / 2, z + (box.z0 + box.z1) / 2);
      const { target } = game;
      // Nothing is within reach along this line, so more ticks would not help.
      if (!target) return false;
      if ('entity' in target) {
        game.attack();
        this.step();
        continue;
      }
      // The target may be another block that stands before the wanted one; the tool has to suit
      // that one.
      this.holdFor(target.id);
      this.step({ attack: true });
    }
    return !isThere();
  }
  private holdFor(id: number): void {
    const { tool } = BLOCKS[id]!;
    if (!tool) return;
    // From best to worst: for a block whose tool is 'pick', the first of diamond_pick, iron_pick
    // and so on that is in the pockets gets taken.
    const order = ['diamond', 'iron', 'copper', 'stone', 'wood'].map((made) => `${made}_${tool}`);
    const best = order.find((key) => this.game.inventory.some((stack) => stack && ITEMS[stack.id]!.key === key));
    if (best) this.hold((key) => key === best);
  }

  // ── Ways ──

  private at(cell: number): Place {
    const [ox, , oz] = this.origin;
    return [ox + Math.floor(cell / (side * level)), cell % level, oz + (Math.floor(cell / level) % side)];
  }
  private cellOf([x, y, z]: Place): number {
    const [ox, , oz] = this.origin;
    const [dx, dz] = [x - ox, z - oz];
    // Minus one means outside. The limits for y leave room for the looks at neighbours: somebody
    // at 61 has the head at 62 and the block above it at 63, the last level; at 1 the floor is
    // level 0.
    return dx < 0 || dz < 0 || dx >= side || dz >= side || y < 1 || y > 61 ? -1 : (dx * side + dz) * level + y;
  }

  /** What it costs to clear a cell; fire and the weight of water above one's head are never worth it. */
  private clearing(x: number, y: number, z: number): number {
    const { world } = this.game;
    const kind = BLOCKS[world.getBlock(x, y, z)]!;
    // The middle part reads (hard < 0) === !liquid: a block of negative hardness closes the way
    // unless it is liquid. Block 8 gets past this and costs 3 on the next line.
    if (kind.id === 9 || kind.hard < 0 === !kind.liquid || kind.key === 'cactus') return Number.POSITIVE_INFINITY;
    if (kind.id === 8) return 3;
    if (!kind.solid) return kind.hard === 0 ? 0 : 1;
    // Hardness 1.5 gives 6.5, and 14.5 with something above that falls. Walking around is thus
    // preferred to digging as long as the detour is short.
    let weight = 2 + kind.hard * 3;
    for (const [dx, dy, dz] of [
      [1, 0, 0],
      [-1, 0, 0],
      [0, 1, 0],
      [0, 0, 1],
      [0, 0, -1],
    ] as const) {
      const beside = BLOCKS[world.getBlock(x + dx, y + dy, z + dz)]!;
      // Opening this cell would let the liquid in.
      if (beside.liquid) return Number.POSITIVE_INFINITY;
      if (dy && beside.falls) weight += 8; // All that lies above comes down.
    }
    return weight;
  }

  /**
   * Gives the search the cells one can step to: four directions, each one up, level, one down or
   * two down. A level step through free air costs 1, a step up at least 1.5.
   */
  private next(cell: number, visit: (next: number, cost: number) => void): void {
    const { world } = this.game;
    const [x, y, z] = this.at(cell);
    for (const [dx, dz] of ways4)
      for (const rise of [1, 0, -1, -2]) {
        const [nx, ny, nz] = [x + dx, y + rise, z + dz];
        const to = this.cellOf([nx, ny, nz]);
        if (to < 0) continue;
        const floor = BLOCKS[world.getBlock(nx, ny - 1, nz)]!;
        const isWater = world.getBlock(nx, ny, nz) === 8;
        // Water carries whoever swims, anything else needs firm ground that does not sting.
        if (!isWater && (!floor.solid || floor.key === 'cactus')) continue;
        let cost = 1 + Math.abs(rise) * 0.5;
        // Clears from the new feet to one above the higher of both floors. Going down from 40 to
        // 38 that is 38, 39, 40 and 41, since the body passes over the edge at its old height.
        for (let up = ny; up <= Math.max(ny, y) + 1; up++) cost += this.clearing(nx, up, nz);
        // A jump also needs the cell above one's own head.
        if (rise > 0) cost += this.clearing(x, y + 2, z);
        // This also drops the infinite costs, so a closed cell never reaches the search.
        if (cost < 60) visit(to, cost);
      }
  }

  /** Walks, climbs, swims and digs until `isNear`; answers whether it came there. */
  travel(isNear: (place: Place) => boolean, towards: Place, tries = 40): boolean {
    for (let attempt = 0; attempt < tries; attempt++) {
      if (isNear(this.place)) return true;
      const [x, y, z] = this.place;
      // The player starts in the middle, with 32 blocks or nearly so to every side. A goal further
      // off is reached over several attempts, each with a new piece of land.
      this.origin = [x - side / 2, 0, z - side / 2];
      this.load(2);
      const estimate = (cell: number) => {
        const [cx, cy, cz] = this.at(cell);
        return Math.abs(cx - towards[0]) + Math.abs(cz - towards[2]) + Math.abs(cy - towards[1]) * 0.6;
      };
      const way = this.ways.find(this.cellOf([x, y, z]), (cell) => isNear(this.at(cell)), {
        estimate,
        partial: true,
        budget: 9000,
      });
      // Without a way, or with an empty one, standing still would only give the same answer again;
      // a blind run changes the starting place.
      if (!way?.cells.length) {
        this.shuffle();
        continue;
      }
      // Only the first 26 cells are walked before a new search, and a failed step ends the walk,
      // because digging, falling blocks and fights change what the way was reckoned from.
      for (const cell of way.cells.slice(0, 26)) if (!this.stepTo(this.at(cell))) break;
    }
    return isNear(this.place);
  }
  private shuffle(): void {
    // About 109 degrees, so runs that follow one another go in different directions.
    this.game.player.yaw += 1.9;
    for (let tick = 0; tick < 16; tick++) this.step({ forward: 1, jump: true });
  }

  /** Whoever comes too near is met with whatever is best in the pockets. */
  private defend(): void {
    const { game } = this;
    const { player } = game;
    const foe = () =>
      game.entities.find(
        (one) =>
          one instanceof Mob &&
          one.def.hostile &&
          one.hp > 0 &&
          Math.hypot(one.x - player.x, one.z - player.z) < 3.6 &&
          game.canSee(one, player),
      );
    // The foe is looked for anew on each round, so the next one is met when the first falls. The
    // loop uses step and not wait, which would call defend again.
    for (let tick = 0, other = foe(); other && tick < 200; tick++, other = foe()) {
      this.hold((key) => /_(sword|axe|pick)$/.test(key));
      this.look(other.x, other.y + other.height * 0.6, other.z);
      game.attack();
      this.step({ forward: -1 });
    }
  }

  private stepTo([x, y, z]: Place): boolean {
    const { game } = this;
    this.defend();
    const [px, py, pz] = this.place;
    const { world, player } = game;
    const cells: Place[] = [];
    if (y > py) cells.push([px, py + 2, pz]);
    // From the top down to the new feet, the same cells whose clearing was paid for in next.
    for (let up = Math.max(y, py) + 1; up >= y; up--) cells.push([x, up, z]);
    for (const cell of cells) if (BLOCKS[world.getBlock(...cell)]!.solid && !this.dig(cell)) return false;
    for (let tick = 0; tick < 45; tick++) {
      const away = Math.hypot(player.x - x - 0.5, player.z - z - 0.5);
      // Arrived means near the middle of the cell and standing or swimming at about the right
      // height; going on from an edge or in mid-air would miss the next cell.
      if (away < 0.28 && (player.onGround || player.inWater) && Math.abs(player.y - y) < 1.1) return true;
      player.yaw = Math.atan2(-(x + 0.5 - player.x), -(z + 0.5 - player.z));
      // Stops pushing in the last fifth of a block so as not to run past the middle. In water the
      // jump is held all the time to stay up.
      this.step({ forward: away > 0.2 ? 1 : 0, jump: player.inWater || (y > player.y + 0.2 && player.onGround) });
    }
    return false;
  }

  // ── Work ──

  /** The nearest block of one of these kinds that can be seen from somewhere or dug up to. */
  find(keys: readonly string[], lost: ReadonlySet<string>): Place | undefined {
    const ids = new Set(keys.map(idOf));
    const { world, player } = this.game;
    let [best, least]: [Place | undefined, number] = [undefined, Number.POSITIVE_INFINITY];
    for (const chunk of world.chunks.values()) {
      if (chunk.stage !== 2) continue;
      for (let cell = 0; cell < chunk.blocks.length; cell++) {
        if (!ids.has(chunk.blocks[cell]!)) continue;
        // A cell number holds x above bit 10, z in the four bits below it and y in the lowest six:
        // 5000 is x 4, z 14, y 8.
        const place: Place = [chunk.cx * 16 + (cell >> 10), cell & 63, chunk.cz * 16 + ((cell >> 6) & 15)];
        // Height weighs two and a half times as much: a block four below counts like one ten to
        // the side.
        const away =
          Math.abs(place[0] - player.x) + Math.abs(place[2] - player.z) + Math.abs(place[1] - player.y) * 2.5;
        if (away >= least || lost.has(place.join())) continue;
        const isHigh = place[1] > world.gen.heightAt(place[0], place[2]) + 3; // Nobody climbs a tree for its top.
        if (isHigh) continue;
        [best, least] = [place, away];
      }
    }
    return best;
  }

  /** Until it has so many; what cannot be reached is left. */
  gather(keys: readonly string[], item: string, count: number): void {
    const lost = new Set<string>();
    // The count is a total in the pockets, not an addition. For 16 pieces the search gives up
    // after 139 rounds.
    for (let attempt = 0; this.count(item) < count; attempt++) {
      if (attempt > 90 + count * 3) throw new Error(`Only ${this.count(item)} of ${count} ${item} at ${this.place}`);
      this.sleepIfDark();
      const place = this.find(keys, lost);
      if (!place) {
        this.explore();
        continue;
      }
      // Noted before the walk, so a place that fails is not chosen again and again.
      lost.add(place.join());
      const [x, y, z] = place;
      // Near enough to reach, but never from right above, where the block dug out would be one's
      // own floor.
      const isNear = ([px, py, pz]: Place) =>
        Math.hypot(px - x, py + 1.1 - y, pz - z) < 3 && !(px === x && pz === z && py > y);
      if (!this.travel(isNear, place, 8) || !this.dig(place)) continue;
      this.fetch(place);
    }
  }
  private fetch([x, _y, z]: Place): void {
    // Gives the thing time to drop and come to rest. If it was picked up meanwhile, there may be
    // nothing left to look for.
    this.wait(12);
    const item = this.game.entities.find((one) => 'stack' in one && Math.hypot(one.x - x, one.z - z) < 5);
    if (!item) return;
    const [ix, iy, iz] = [Math.floor(item.x), Math.floor(item.y), Math.floor(item.z)];
    this.travel(([px, py, pz]) => Math.abs(px - ix) + Math.abs(pz - iz) < 2 && Math.abs(py - iy) < 2, [ix, iy, iz], 2);
    this.wait(4);
  }
  private explore(): void {
    const [x, , z] = this.place;
    this.travel(([px, , pz]) => Math.hypot(px - x, pz - z) > 24, [x + 40, 32, z + 7], 4);
    this.load(3);
  }

  // ── Hands ──

  craft(key: string, times = 1): void {
    const { game } = this;
    const has = (recipe: Recipe) => {
      const wanted = (recipe.shaped ? recipe.grid : recipe.items).filter(Boolean);
      // Asks of each kind as many as the recipe has cells of it: four cells of planks need four
      // planks, wherever they are split up.
      return wanted.every((id) => this.count(ITEMS[id]!.key) >= wanted.filter((one) => one === id).length);
    };
    for (let time = 0; time < times; time++) {
      const recipe = RECIPES.find((one) => one.result === idOf(key) && has(one));
      if (!recipe)
        throw new Error(
          `Nothing to make ${key} of: ${game.inventory.flatMap((stack) => (stack ? `${stack.count} ${ITEMS[stack.id]!.key}` : []))}`,
        );
      const cells = recipe.shaped ? recipe.grid : recipe.items;
      const width = recipe.shaped ? recipe.w : game.craftSize;
      for (const [at, id] of cells.entries()) {
        if (!id) continue;
        const from = game.inventory.findIndex((stack) => stack?.id === id);
        clickSlot(game, 'inv', from, 0, false);
        // Turns a place in the recipe into one in the open grid. Cell 3 of a pattern two wide lies
        // at row 1, column 1, which is cell 4 in a grid of three.
        clickSlot(game, 'craft', Math.floor(at / width) * game.craftSize + (at % width), 2, false);
        // The rest of the stack goes back before the next cell, as every cell starts by picking up
        // from the pockets.
        if (game.cursor) clickSlot(game, 'inv', from, 0, false);
      }
      takeResult(game, true);
    }
  }

  /** Puts a block down beside itself, somewhere where it holds. */
  put(key: string): Place {
    const { game } = this;
    const [x, y, z] = this.place;
    for (const [dx, dz] of ways4) {
      const place: Place = [x + dx, y, z + dz];
      if (game.world.kindAt(...place).solid) this.dig(place);
      if (game.world.kindAt(x + dx, y + 1, z + dz).solid) this.dig([x + dx, y + 1, z + dz]);
      if (!this.hold((one) => one === key)) throw new Error(`No ${key} to put down`);
      // Just below the top of the floor beside, so that the ray ends on that block and the new one
      // is set upon it.
      this.look(x + dx + 0.5, y - 0.02, z + dz + 0.5);
      game.use();
      // The world decides whether it worked; if something stood in the way, the next side is
      // tried.
      if (game.world.getBlock(...place) === idOf(key)) return place;
    }
    throw new Error(`Nowhere to put ${key} at ${this.place}`);
  }

  /** Stands at a table or a furnace while it works there, and takes it along again. */
  workAt(key: 'table' | 'furnace', work: () => void): void {
    const { game } = this;
    if (key === 'table' && this.count(key) === 0) this.craft(key); // Somebody has tidied it away.
    const place = this.put(key);
    // Whether a look at this height of the block really meets it and nothing before it.
    const isSeen = (aim: number) => {
      this.look(place[0] + 0.5, place[1] + aim, place[2] + 0.5);
      return game.target && 'id' in game.target && game.target.id === idOf(key);
    };
    for (let tick = 0; tick < 40 && ![0.5, 0.9, 0.2].some(isSeen); tick++) {
      if (game.target && 'entity' in game.target) game.attack(); // Somebody stands before it.
      this.step();
    }
    // step keeps 'open' events, so older ones must go, or the search below might find another
    // block's.
    game.events = [];
    game.use();
    const open = game.events.find((event) => event.type === 'open');
    if (open?.type !== 'open' || open.what === 'sign') throw new Error(`The ${key} does not open`);
    // No window listens here, so the bot opens the screen itself. The slots that work clicks
    // belong to it.
    openAt(game, open.what, open.x, open.y, open.z);
    work();
    closeScreen(game);
    const isNear = ([px, py, pz]: Place) => Math.hypot(px - place[0], py - place[1], pz - place[2]) < 3;
    // Waiting and fighting may have pushed the player away; the block has to be within reach
    // again.
    this.travel(isNear, place, 4);
    this.dig(place);
    this.fetch(place);
  }

  smelt(raw: string, done: string, count: number): void {
    this.sleepIfDark();
    this.workAt('furnace', () => {
      const { game } = this;
      for (const [key, slot] of [
        [raw, 0],
        [this.count('coal') ? 'coal' : 'planks', 1],
      ] as const) {
        const from = game.inventory.findIndex((stack) => stack?.id === idOf(key));
        clickSlot(game, 'inv', from, 0, false);
        clickSlot(game, 'furnace', slot, 0, false);
        if (game.cursor) clickSlot(game, 'inv', from, 0, false);
      }
      // 201 ticks for each piece and ten to spare: eight pieces take 1618.
      this.wait(count * 201 + 10);
      clickSlot(game, 'furnace', 2, 0, true);
      // Raw things and fuel that are left come out, too, before the furnace is dug up.
      for (const slot of [0, 1]) clickSlot(game, 'furnace', slot, 0, true);
    });
    if (this.count(done) < count) throw new Error(`Only ${this.count(done)} ${done}`);
  }

  /** Three blocks down, one above the head, and patience. */
  sleepIfDark(): void {
    const { game } = this;
    const isDark = () => game.time % 24000 > 12300 || game.time % 24000 < 900;
    if (!isDark()) return;
    const { world } = game;
    // Not beside water, nor in sand, which would not stay above one's head, nor at a slope, where one side is open.
    const isLoose = ([x, y, z]: Place) =>
      world.kindAt(x, y - 1, z).falls ||
      [2, 3].some((down) => ways4.some(([dx, dz]) => !world.kindAt(x + dx, y - down, z + dz).opaque)) ||
      [0, 1, 2, 3, 4].some((down) =>
        [[0, 0], ...ways4].some(([dx, dz]) => world.kindAt(x + dx!, y - down, z + dz!).liquid),
      );
    // Looks for better ground at most six times. The aim shifts from 8 blocks in one direction
    // over 5 and 2 to 7 in the other.
    for (let tries = 0; tries < 6 && isLoose(this.place); tries++) {
      const from = this.place;
      this.travel(
        (place) => !isLoose(place) && world.kindAt(place[0], place[1] - 1, place[2]).solid,
        [from[0] + 8 - tries * 3, 34, from[2] + 5],
        3,
      );
    }
    for (let down = 0; down < 3; down++) {
      const [x, y, z] = this.place;
      // Better a shallow hole than a fall into a cave or into water.
      if (!world.kindAt(x, y - 1, z).solid || world.kindAt(x, y - 2, z).liquid) break;
      this.dig([x, y - 1, z]);
      this.wait(8);
    }
    const [x, y, z] = this.place;
    if (!world.kindAt(x, y + 2, z).solid && this.hold((key) => ['dirt', 'cobble', 'planks', 'sand'].includes(key)))
      for (const [dx, dz] of ways4) {
        // A lid needs a wall at its own height to be set against.
        if (!world.kindAt(x + dx, y + 2, z + dz).opaque) continue;
        // Half a block and a little more from the middle lands just inside the neighbour, on the
        // side that faces the hole.
        this.look(x + 0.5 + dx * 0.505, y + 2.4, z + 0.5 + dz * 0.505);
        game.use();
        if (world.kindAt(x, y + 2, z).solid) break;
      }
    while (isDark()) this.step();
  }

  /** Jumps, and puts a block where it stood. */
  rise(key: string): void {
    const { game } = this;
    const { player } = game;
    const from = Math.floor(player.y + 0.01);
    // Standing one higher takes up the cell at 2, and the top of the jump reaches into the one at
    // 3.
    for (const up of [2, 3]) {
      const [x, , z] = this.place;
      if (game.world.kindAt(x, from + up, z).solid) this.dig([x, from + up, z]);
    }
    this.hold((one) => one === key);
    for (let tick = 0; tick < 60 && Math.floor(player.y + 0.01) === from; tick++) {
      player.pitch = -1.55;
      this.step({ jump: true });
      // The block goes in once the feet have left its cell. The loop ends with this round, because
      // the height has changed.
      if (player.y > from + 1.02) {
        game.updateTarget();
        game.use();
      }
    }
    // Lets the player come down on the new block before the next jump.
    this.wait(14);
  }
}

/** From bare hands to a lighthouse whose lamp burns. */
export function lightTheLamp(game: Game, tell: (stage: string) => void = () => {}): Bot {
  const bot = new Bot(game);
  const logs = ['log', 'birch_log', 'spruce_log'];
  const allLogs = () => logs.reduce((sum, key) => sum + bot.count(key), 0);
  while (allLogs() < 9) {
    // One log at a time, choosing the kind anew, since a wood that was near may have been used up.
    const wanted = logs.find((key) => bot.find([key], new Set())) ?? 'log';
    bot.gather([wanted], wanted, bot.count(wanted) + 1);
  }
  tell('wood');
  for (let log = allLogs(); log > 0; log--) bot.craft('planks');
  bot.craft('table');
  bot.craft('stick', 3);
  bot.workAt('table', () => {
    bot.craft('wood_pick');
    bot.craft('wood_sword');
    bot.craft('wood_shovel');
  });
  tell('table');
  bot.gather(['stone', 'cobble'], 'cobble', 16);
  bot.workAt('table', () => {
    bot.craft('stone_pick', 2);
    bot.craft('furnace');
  });
  tell('stone');
  bot.gather(['coal_ore'], 'coal', 6);
  bot.craft('torch');
  tell('coal');
  bot.gather(['copper_ore'], 'copper_ore', 8);
  tell('copper');
  bot.gather(['sand'], 'sand', 8);
  bot.smelt('sand', 'glass', 8);
  bot.smelt('copper_ore', 'copper_ingot', 8);
  tell('glass and copper');
  bot.gather(['stone', 'cobble'], 'cobble', 14);
  const clear = ['crystal', 'fulgurite'].find((key) => bot.find([key], new Set())) ?? 'crystal';
  bot.gather([clear], clear, 2);
  tell(clear);
  bot.workAt('table', () => {
    bot.craft('lens', 2);
    bot.craft('lantern');
    bot.craft('lamp');
  });
  tell('lamp');
  for (let up = 0; up < 9; up++) bot.rise('cobble');
  bot.rise('lamp');
  // The lamp is to burn in the dark, so it waits up there for evening, then looks down at the lamp
  // under its feet and uses it.
  while (game.dayFactor() > 0.4) bot.step();
  game.player.pitch = -1.55;
  game.updateTarget();
  game.use();
  bot.step();
  return bot;
}
