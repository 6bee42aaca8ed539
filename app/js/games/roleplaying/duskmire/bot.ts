/*
 * Plays the game without a screen. Each call of act takes one decision and then moves the game's
 * clock on, so a caller repeats it until hasWon is true. In town one decision does the whole
 * round, from talk to shopping, and ends with the way down; below, it takes the first thing that
 * applies in a fixed order: healing, fighting, going home, loot, hunting, the stairs. Between
 * calls the bot keeps a few counters and marks; the rest is read afresh from the game.
 */
import { spendPoint } from './rules/character.ts';
import type { Game } from './rules/game.ts';
import { lastFloor } from './rules/generate.ts';
import { armourOf, baseOf, bookNeeds, meetsReq, propsOf, slotFor } from './rules/items.ts';
import { cheb, DIRS8, shotClear } from './rules/level.ts';
import { attackFrom, cmdAttack, cmdInteract, cmdMove, cmdPickup, cmdStairs } from './rules/orders.ts';
import { autoEquip, dropItem, grid, invRemove } from './rules/pack.ts';
import { beginSpell, cmdCast, heroBusy, manaCost, spellDamage, spellLevel } from './rules/spells.ts';
import { giveQuestItem, hasQuestItem, healAtSaldric, talk } from './rules/talk.ts';
import { allItems, buy, buyPrice, identify, identifyPrice, repair, sell, shopBuys, stockOf } from './rules/trade.ts';
import { respawn, travel, usePortal } from './rules/travel.ts';
import type { Item, Monster, Slot, StatKey, Stock } from './rules/types.ts';
import { useItem } from './rules/use.ts';
import { CLASSES } from './tables/classes.ts';
import { MONSTERS } from './tables/monsters.ts';

const grows: Readonly<Record<string, readonly StatKey[]>> = {
  warrior: ['str', 'str', 'vit', 'vit', 'dex'],
  rogue: ['dex', 'dex', 'vit', 'vit', 'str'],
  mage: ['mag', 'mag', 'vit', 'mag', 'vit'],
};
const arms: Readonly<Record<string, readonly string[]>> = {
  warrior: ['sword', 'axe', 'mace'],
  rogue: ['bow'],
  mage: ['staff'],
};

/** A player without eyes and ears, who is patient and reads prices: it shows that the game can be won. */
export class Bot {
  readonly game: Game;
  /** Floors that it has had enough of. */
  private readonly done = new Set<number>();
  /**
   * Game time in seconds, set on leaving town and when a portal is cast below. It spaces out the
   * trips for potions and limits how long a portal is walked to.
   */
  private lastTrip = 0;
  private stuck = 0;
  private backed = 0;
  private readonly ignored = new Set<unknown>();
  private lastPlace = '';

  constructor(game: Game) {
    this.game = game;
  }

  /** One decision, and the moment that it takes. */
  act(dt = 0.08): void {
    const { game } = this;
    game.events = [];
    if (game.hero.dead) respawn(game);
    else if (!heroBusy(game)) this.decide();
    game.step(dt);
  }

  private decide(): void {
    const { game } = this;
    const { hero, level } = game;
    while (hero.points > 0) {
      const keys = [...grows[hero.cls]!, 'vit', 'dex', 'str', 'mag'] as StatKey[];
      // The number of points left picks the entry, so five points use each of the first five keys
      // once. For a warrior 5 gives str, 4 dex, 3 and 2 vit, 1 str. A stat at its maximum is
      // passed over for the next; when none can be raised the loop breaks, or it would never end.
      const start = hero.points % 5;
      const key = [...keys.slice(start, 5), ...keys].find((one) => hero.base[one] < CLASSES[hero.cls].max[one]);
      if (!key || !spendPoint(game, key)) break;
    }
    if (level.index === 0) this.visitTown();
    else this.goDown();
  }

  // ── Below ──

  private potion(kind: 'heal' | 'mana'): Item | undefined {
    const { hero } = this.game;
    const names = [`potion_${kind}`, `potion_full${kind}`, 'potion_rejuv'];
    return (
      [...hero.belt, ...hero.inv.map(({ item }) => item)].find((item) => item && names.includes(item.base)) ?? undefined
    );
  }

  /**
   * The checks stand in order of urgency, and a branch that gives an order returns, so that later
   * ones do not replace it. Drinking does not return: he drinks and still fights or walks in the
   * same decision. The spell is tried at 65% of life, which saves the potions, wanted only below
   * 50%.
   */
  private goDown(): void {
    const { game } = this;
    const { hero, level } = game;
    const { maxLife, maxMana } = hero.stats;
    if (hero.life < maxLife * 0.65 && hero.spells.heal && hero.mana >= manaCost(game, 'heal')) {
      beginSpell(game, { id: 'heal', src: 'spell' }, undefined);
      return;
    }
    const drink = hero.life < maxLife * 0.5 ? this.potion('heal') : undefined;
    if (drink) useItem(game, drink);
    const refill = hero.cls === 'mage' && hero.mana < maxMana * 0.25 ? this.potion('mana') : undefined;
    if (refill) useItem(game, refill);
    const foe = this.nearestFoe();
    if (foe) {
      this.fight(foe);
      return;
    }
    this.dress();
    // Without a healing potion he goes home, but not within 60 seconds of the last trip, or a hero
    // who could not afford one would turn round at once. A quest item to hand in, or a floor
    // deeper than the first open errand, also sends him up. A boss on the floor forbids all three.
    const isPoor = !this.potion('heal') && game.time - this.lastTrip > 60;
    const hasParcel = hasQuestItem(game, 'magicrock') || hasQuestItem(game, 'anvil');
    const isDone = level.index > this.errand && !hasParcel;
    if ((isPoor || hasParcel || isDone) && !this.boss()) {
      if (beginSpell(game, { id: 'portal', src: 'scroll' }, undefined)) this.lastTrip = game.time;
      else cmdStairs(game, level.up!.x, level.up!.y);
      return;
    }
    const portal = level.objects.find(({ type }) => type === 'portal');
    if (portal && game.time - this.lastTrip < 10) {
      cmdInteract(game, portal);
      return;
    }
    const field = game.heroField;
    const reach = (x: number, y: number) => field[y * level.w + x]!;
    // The nearest of the eight neighbouring tiles counts, not the tile of the thing itself. What
    // cannot be reached is negative in the field and would win the minimum, so it becomes 999.
    const beside = (x: number, y: number) =>
      Math.min(...DIRS8.map(([dx, dy]) => reach(x + dx, y + dy)).map((steps) => (steps < 0 ? 999 : steps)));
    // The same tile and the same number of things on the floor mean that the last order changed
    // nothing. The first such decision leaves stuck at 0, so it passes 3 at the fifth in a row,
    // and the thing aimed at is then ignored. Quest items and altars are never given up.
    const place = `${hero.tx} ${hero.ty} ${level.items.length}`;
    this.stuck = place === this.lastPlace ? this.stuck + 1 : 0;
    this.lastPlace = place;
    const item = level.items.find(
      (floor) =>
        !this.ignored.has(floor) &&
        reach(floor.x, floor.y) >= 0 &&
        reach(floor.x, floor.y) < (baseOf(floor.item).quest ? 999 : 12),
    );
    if (item) {
      if (baseOf(item.item).quest) this.makeRoom();
      else if (this.stuck > 3) this.ignored.add(item);
      cmdPickup(game, item);
      return;
    }
    const chest = level.objects.find(
      (one) =>
        ['chest', 'altar', 'shrine'].includes(one.type) &&
        !one.used &&
        !this.ignored.has(one) &&
        beside(one.x, one.y) < (one.type === 'altar' ? 999 : 14),
    );
    if (chest) {
      if (this.stuck > 3 && chest.type !== 'altar') this.ignored.add(chest);
      cmdInteract(game, chest);
      return;
    }
    const target = this.hunted(reach);
    if (target) cmdMove(game, target.tx, target.ty);
    else this.leave();
  }

  /** What was asked for comes before loot. */
  private makeRoom(): void {
    const { game } = this;
    // Everything is laid into a fresh grid, then the first thing that is not a quest item is
    // dropped. One goes per call; if that was not enough, the next decision drops another. What is
    // dropped is also ignored, or he would pick it up again.
    const pack = grid(game.hero);
    pack.pack(game.hero.inv.map(({ item }) => item));
    game.hero.inv = pack.entries;
    for (const { item } of [...game.hero.inv]) {
      if (baseOf(item).quest) continue;
      invRemove(game, item);
      dropItem(game.level, item, game.hero.tx, game.hero.ty);
      this.ignored.add(game.level.items.at(-1));
      return;
    }
  }

  private boss(): Monster | undefined {
    return this.game.level.monsters.find(({ id }) => MONSTERS[id]!.boss);
  }

  /** Whoever is left on this floor, until it is nearly empty; the one with a name last. */
  private hunted(reach: (x: number, y: number) => number): Monster | undefined {
    const { level } = this.game;
    const others = level.monsters.filter(({ id, tx, ty }) => !MONSTERS[id]!.boss && reach(tx, ty) >= 0);
    const boss = this.boss();
    // Fewer than 3 left on floors 1 to 3, or fewer than 8 further down, counts as nearly empty.
    // Where there is no boss the result is then undefined, and goDown takes the stairs.
    if (others.length < (level.index < 4 ? 3 : 8)) return boss;
    return others.reduce((best, one) => (reach(one.tx, one.ty) < reach(best.tx, best.ty) ? one : best));
  }

  private leave(): void {
    const { game } = this;
    const { down, index } = game.level;
    this.done.add(index);
    if (down) cmdStairs(game, down.x, down.y);
  }

  private nearestFoe(): Monster | undefined {
    const { hero, level } = this.game;
    const near = level.monsters.filter(
      (one) => one.active && cheb(one, hero) <= 9 && (cheb(one, hero) <= 1 || shotClear(level, hero, one)),
    );
    if (near.length === 0) return undefined;
    return near.reduce((best, one) => (cheb(one, hero) < cheb(best, hero) ? one : best));
  }

  /** Those who strike from afar keep their distance, for a few steps at a time. */
  private backsOff(foe: Monster): boolean {
    const { game } = this;
    const { hero, level } = game;
    // While the foe keeps close, four retreats bring backed to 4; the next decision lowers it to 3
    // and fights, and the one after may retreat again. With no better tile it is set to 9, which
    // gives six more decisions of fighting before another try.
    if (hero.cls === 'warrior' || cheb(foe, hero) > 2 || this.backed > 3) {
      this.backed = Math.max(0, this.backed - (cheb(foe, hero) > 2 ? 4 : 1));
      return false;
    }
    const foes = level.monsters.filter((one) => one.active && cheb(one, hero) < 6);
    // Each foe adds 1 / (0.3 + distance): 0.77 from the next tile, 0.43 from two away, 0.30 from
    // three. A step must lower the sum by more than 0.05, so small gains do not move him.
    const danger = (x: number, y: number) =>
      foes.reduce((sum, { tx, ty }) => sum + 1 / (0.3 + Math.max(Math.abs(tx - x), Math.abs(ty - y))), 0);
    let best: readonly [number, number] | undefined;
    let least = danger(hero.tx, hero.ty) - 0.05;
    for (const [dx, dy] of DIRS8) {
      const [x, y] = [hero.tx + dx, hero.ty + dy];
      if (!level.free(x, y) || !level.cornerOk(hero.tx, hero.ty, dx, dy) || danger(x, y) >= least) continue;
      [best, least] = [[x, y], danger(x, y)];
    }
    this.backed = best ? this.backed + 1 : 9;
    if (best) cmdMove(game, ...best);
    return best !== undefined;
  }

  /** The spell that hurts this one most; a stingy one when mana runs low. */
  private bestSpell(foe: Monster): string | undefined {
    const { game } = this;
    const { hero, level } = game;
    const resists = MONSTERS[foe.id]!.resists ?? {};
    const crowd = level.monsters.filter((one) => one.active && cheb(one, hero) < 8).length;
    // A score for comparison, not the damage itself. A fireball of 7 to 47 is worth 54; with three
    // foes about, 75.6; and 37.8 if this one also resists half of the fire. Below 30% of mana the
    // score is divided by the cost, so that a cheap spell can win.
    const worth = (id: string) => {
      const [least, most] = spellDamage(game, id, spellLevel(game, id));
      const many = { chainlightning: Math.min(3, crowd), fireball: crowd > 2 ? 1.4 : 1 }[id] ?? 1;
      const isPoor = hero.mana < hero.stats.maxMana * 0.3;
      return (
        ((least + most) * many * (1 - (resists[id.startsWith('fire') ? 'fire' : 'light'] ?? 0))) /
        (isPoor ? manaCost(game, id) : 1)
      );
    };
    return ['fireball', 'firebolt', 'lightning', 'chainlightning']
      .filter((id) => hero.spells[id] && hero.mana >= manaCost(game, id))
      .sort((a, b) => worth(b) - worth(a))[0];
  }

  private fight(foe: Monster): void {
    const { game } = this;
    const { hero } = game;
    if (this.backsOff(foe)) return;
    if (hero.cls === 'mage') {
      const known = this.bestSpell(foe);
      if (known) {
        hero.ready = { id: known, src: 'spell' };
        cmdCast(game, foe.tx, foe.ty, foe);
        return;
      }
      const staff = hero.equip.weapon;
      if (staff?.charges && ['firebolt', 'fireball', 'lightning'].includes(staff.staffSpell!)) {
        beginSpell(game, { id: staff.staffSpell!, src: 'staff' }, { x: foe.tx, y: foe.ty, monster: foe });
        return;
      }
    }
    cmdAttack(game, foe);
    if (cheb(foe, hero) <= 1) attackFrom(game, foe.tx, foe.ty);
  }

  // ── Things ──

  private worth(item: Item): number {
    const { hero } = this.game;
    const base = baseOf(item);
    const props = item.identified ? propsOf(item) : {};
    const extra =
      (props.life ?? 0) * 0.3 +
      (props.all ?? 0) * 3 +
      (props.vit ?? 0) +
      (props.resAll ?? 0) * 0.4 +
      (props.spell ?? 0) * 15 +
      (props.mag ?? 0) * (hero.cls === 'mage' ? 1 : 0.1);
    if (item.maxDur && !item.dur) return -1;
    if (base.dmg) {
      if (!arms[hero.cls]!.includes(base.cls)) return -1;
      const middle = ((base.dmg[0] + base.dmg[1]) / 2) * (1 + (props.dmgp ?? 0) / 100);
      return middle * 3 + extra + (props.haste ?? 0) * 0.3 - (base.twoHanded && hero.cls === 'warrior' ? 14 : 0);
    }
    return (base.ac ? armourOf(item) : 0) + extra;
  }

  private dress(): void {
    const { game } = this;
    const { hero } = game;
    for (const { item } of [...hero.inv]) {
      const slot = slotFor(baseOf(item));
      if (item.base === 'first_scroll') useItem(game, item);
      if (item.base === 'book' && hero.stats.mag >= bookNeeds(item.spell!, hero.spells[item.spell!] ?? 0))
        useItem(game, item);
      if (!slot || !meetsReq(hero, item)) continue;
      if (slot === 'shield' && hero.cls !== 'warrior') continue;
      const old = hero.equip[slot as Slot];
      if (this.worth(item) > (old ? this.worth(old) : 0)) autoEquip(game, item);
    }
  }

  // ── In town ──

  private visitTown(): void {
    const { game } = this;
    const { hero } = game;
    for (const id of ['marta', 'oldan', 'saldric', 'vessaly', 'brandoc'])
      for (let line = 0; line < 3; line++) talk(game, id);
    for (const id of ['magicrock', 'anvil'] as const) giveQuestItem(game, id);
    healAtSaldric(game);
    for (const item of allItems(game)) if (!item.identified && hero.gold > identifyPrice + 200) identify(game, item);
    this.dress();
    for (const { item } of [...hero.inv])
      for (const dealer of ['brandoc', 'vessaly']) {
        const isKept = item.base.startsWith('potion') || item.base === 'scroll_portal' || item.base === 'book';
        if (!isKept && shopBuys(dealer, item)) sell(game, dealer, item);
      }
    for (const item of Object.values(hero.equip)) repair(game, item);
    this.shop('vessaly', 'scroll_portal', 2);
    this.shop('saldric', game.maxDepth > 7 ? 'potion_fullheal' : 'potion_heal', 10);
    if (hero.cls === 'mage') this.shop('saldric', game.maxDepth > 7 ? 'potion_fullmana' : 'potion_mana', 10);
    this.improve();
    this.lastTrip = game.time;
    // Without a portal he takes the deepest of these floors that neither maxDepth nor the errand
    // forbids: with maxDepth 11 and an errand on 10 that is 9.
    if (game.portal) usePortal(game);
    else travel(game, [13, 9, 5, 1].find((floor) => floor <= Math.min(game.maxDepth, this.errand)) ?? 1);
  }

  /** The first floor on which something is left to do. */
  private get errand(): number {
    const floors = { butcher: 2, osgrave: 4, magicrock: 6, anvil: 10, morvain: 15, duskmire: 16 };
    const open = Object.entries(floors).find(([id]) => this.game.quests[id as 'anvil'] !== 2);
    return open?.[1] ?? lastFloor;
  }

  private shop(stock: Stock, base: string, wanted: number): void {
    const { game } = this;
    const { hero } = game;
    const count = () =>
      [...hero.belt, ...hero.inv.map(({ item }) => item)].filter((item) => item?.base === base).length;
    // The place is looked up once and used for each purchase, so this suits goods that stay in
    // stock when bought. The loop ends at the wanted number or as soon as buy refuses.
    const at = stockOf(game, stock).findIndex((item) => item.base === base);
    while (at >= 0 && count() < wanted && buy(game, stock, at));
  }

  private improve(): void {
    const { game } = this;
    const { hero } = game;
    for (const stock of ['brandoc', 'premium', 'vessaly'] as const) {
      for (const item of [...stockOf(game, stock)]) {
        if (buyPrice(game, item, stock) > hero.gold * 0.6) continue;
        const slot = slotFor(baseOf(item));
        const isBook =
          item.base === 'book' && hero.cls === 'mage' && ['fireball', 'firebolt', 'lightning'].includes(item.spell!);
        // To replace what is worn, a thing must beat it by 15% and 2 more: against 20 it needs
        // over 25. An empty slot takes anything above 0.
        const isBetter =
          slot &&
          meetsReq(hero, item) &&
          (slot !== 'shield' || hero.cls === 'warrior') &&
          this.worth(item) > (hero.equip[slot] ? this.worth(hero.equip[slot]) * 1.15 + 2 : 0);
        // The place is looked up anew, because an earlier purchase may have moved it. Dressing
        // after each offer lets the next one be compared with what was just bought.
        if (isBook || isBetter) buy(game, stock, stockOf(game, stock).indexOf(item));
        this.dress();
      }
    }
  }

  get hasWon(): boolean {
    return this.game.victory && Object.values(this.game.quests).every((state) => state === 2);
  }

  get report(): Record<string, unknown> {
    const { hero, level, time, falls, quests } = this.game;
    const { stats, life, gold, order } = hero;
    return {
      floor: level.index,
      at: [hero.tx, hero.ty],
      minutes: Math.round(time / 60),
      falls,
      level: hero.level,
      life: `${Math.round(life)}/${stats.maxLife}`,
      damage: `${stats.dmgMin}–${stats.dmgMax}`,
      ac: stats.ac,
      gold,
      left: level.monsters.length,
      order: order?.kind,
      quests,
      last: lastFloor,
    };
  }
}
