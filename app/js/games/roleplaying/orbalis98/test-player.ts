import { ITEMS } from './data/items.ts';
import { POWERS } from './data/tables.ts';
import { rest } from './rules/area.ts';
import { defaultAttrs, defaultFeats } from './rules/character.ts';
import { nearestHostileTo } from './rules/combat.ts';
import { cmdItem, cmdMove, cmdPower, interact } from './rules/commands.ts';
import { Game } from './rules/game.ts';
import { buy, closeShop, countItem, equip, sell } from './rules/goods.ts';
import { endSkimrace, endTwentic } from './rules/outcomes.ts';
import { deserialize, type SavedGame, serialize } from './rules/saved.ts';
import { choose, runAct } from './rules/story.ts';
import { closeLoot, takeLoot } from './rules/things.ts';
import { advise } from './rules/twentic.ts';
import type { Creature, Door, Thing } from './rules/types.ts';
import { AREAS } from './story/index.ts';

const step = 0.1;

/** Somebody who plays without a page: walks, talks, fights, and never looks into the rules. */
export class Player {
  game: Game;
  /** Where the lift stops, as its panel calls it. */
  private readonly stops: Readonly<Record<string, string>> = {
    quay: 'Первый',
    parts_market: 'Четвёртый',
    arc: 'Девятый',
    upper_cantina: 'Двенадцатый',
    orbit_dock: 'Двадцатый',
  };

  constructor(cls: string, seed: number, seenEndings: readonly string[] = []) {
    this.game = new Game({ seed, headless: true, autoLevel: true, seenEndings, settings: { difficulty: 1 } });
    const skills = {
      broker: { per: 4, awa: 4, tre: 3 },
      wayfarer: { sec: 4, awa: 4, rep: 4, dem: 4 },
      sentinel: { awa: 4, tre: 4 },
    }[cls];
    const feat = defaultFeats(cls)[0]!;
    this.game.newGame({
      cls,
      fem: seed % 2 === 0,
      name: 'Бот',
      attrs: defaultAttrs(cls),
      skin: 1,
      hair: 1,
      skills: skills ?? {},
      feat,
    });
    this.answer([]);
  }

  /** Puts the game away and takes it up again. */
  reload(): void {
    const saved = JSON.parse(JSON.stringify(serialize(this.game)));
    this.takeUp(saved);
  }
  takeUp(saved: SavedGame): void {
    const { seenEndings } = this.game;
    this.game = new Game({ seed: 1, headless: true, autoLevel: true, seenEndings });
    deserialize(this.game, saved);
  }

  /** Called in each step and at each answer. */
  atAnyMoment?: () => void;

  run(until: () => boolean, seconds = 60): boolean {
    for (let t = 0; t < seconds; t += step) {
      if (until()) return true;
      this.atAnyMoment?.();
      const { game } = this;
      game.update(step);
      if (game.mode === 'gameover')
        throw new Error(`The party has fallen in ${game.area?.id}: ${game.log.slice(-5).map(({ text }) => text)}`);
      if (game.combat) this.careInFight();
    }
    return until();
  }

  /** Whoever sees an arm drawn back does not stay where it will come down. */
  isCareful = true;
  private stepBack(): void {
    const { game } = this;
    const { leader } = game;
    const foe = game.creatures.find(({ heavy, dead }) => heavy?.isDrawn && heavy.victim === leader?.uid && !dead);
    if (!leader || !foe || leader.path) return;
    const away = Math.atan2(leader.x - foe.x, leader.z - foe.z);
    for (const turn of [0, 0.7, -0.7, 1.4, -1.4, 2.1, -2.1])
      if (cmdMove(game, foe.x + Math.sin(away + turn) * 3, foe.z + Math.cos(away + turn) * 3)) return;
  }

  private careInFight(): void {
    const { game } = this;
    if (this.isCareful) this.stepBack();
    for (const c of game.partyCreatures()) {
      if (c.dead || c.queue.length > 0) continue;
      const kit = ['medpac2', 'medpac'].find((id) => countItem(game, id) > 0);
      const healing = c.powers.find((id) => POWERS[id]!.heal && POWERS[id]!.fp <= c.fp);
      if (c.hp < c.maxHp * 0.45 && healing) cmdPower(game, healing, c);
      else if (c.hp < c.maxHp * 0.45 && kit) cmdItem(game, kit, c, c);
      else if (countItem(game, 'frag') > 0 && c === game.leader) {
        const foe = nearestHostileTo(game, c, 8);
        if (foe && foe.hp > 20) cmdItem(game, 'frag', c, foe);
      }
    }
  }

  fight(): void {
    this.run(() => !this.game.combat && this.game.strikes.length === 0, 400);
    if (this.game.combat) throw new Error(`A fight in ${this.game.area?.id} does not end`);
    if (this.game.mode !== 'play') return;
    rest(this.game);
    for (const corpse of this.game.objects.filter(({ type }) => type === 'corpse')) {
      interact(this.game, corpse);
      this.run(() => this.game.mode === 'loot' || this.game.combat, 20);
      takeLoot(this.game);
      closeLoot(this.game);
    }
    this.dress();
  }

  /** Walks there and uses it. */
  use(thing: Thing | Creature | Door): void {
    const { game } = this;
    for (let tries = 0; tries < 6; tries++) {
      const before = game.area;
      if (game.mode !== 'play') return;
      interact(game, thing);
      this.run(() => game.leader?.interact === null || game.mode !== 'play' || game.area !== before || game.combat, 40);
      this.run(() => !game.travelTo, 1);
      if (game.combat) {
        this.fight();
        continue;
      }
      return;
    }
  }

  /** Chooses what matches, in the order of its wishes; without a wish it goes on, or takes its leave. */
  answer(wishes: readonly string[]): void {
    const { game } = this;
    for (let turn = 0; game.dialog && turn < 60; turn++) {
      this.atAnyMoment?.();
      const { replies } = game.dialog;
      const wish = wishes.find((text) => replies.some((reply) => reply.text.includes(text)));
      const at = wish ? replies.findIndex((reply) => reply.text.includes(wish)) : replies.length - 1;
      choose(game, at);
    }
    if (game.dialog) throw new Error(`${game.dialog.id} does not end`);
    this.run(() => !game.travelTo, 1);
    if (game.combat) this.fight();
  }

  private readonly said = new Set<string>();
  /** Says what has not been said yet, plays what is offered, and takes what he is given. */
  private chat(): void {
    const { game } = this;
    for (let turn = 0; game.dialog && turn < 60; turn++) {
      const { id, node, replies } = game.dialog;
      const keys = replies.map(({ text }) => `${id} ${node} ${text}`);
      const fresh = keys.findIndex((key) => !this.said.has(key));
      const at = fresh < 0 ? replies.length - 1 : fresh;
      this.said.add(keys[at]!);
      choose(game, at);
      if (game.mode === 'shop') closeShop(game);
    }
    this.answer([]);
    if (game.twentic) this.cards();
    if (game.skimrace) this.race();
    if (game.duel) this.run(() => !game.duel, 200);
    if (game.mode === 'loot') takeLoot(game);
    if (game.mode === 'loot') closeLoot(game);
  }

  /** Through the whole town in this company, with a word for everybody and a hand in everything. */
  roam(...company: string[]): void {
    const { game } = this;
    for (const one of company) runAct(game, `active ${one}`);
    for (const id of Object.keys(AREAS)) {
      if (['duel_ring', 'velt_hall'].includes(id)) continue;
      this.go(id);
      for (const one of [...game.creatures, ...game.objects, ...game.doors]) {
        if (game.area!.id !== id || ('faction' in one && one.faction === 'hostile')) continue;
        if ('type' in one && one.type === 'exit') continue;
        this.use(one);
        this.chat();
      }
    }
  }

  talk(id: string, ...wishes: string[]): void {
    const c = this.game.npc(id) ?? this.game.creatures.find(({ pid, benchOf }) => pid === id || benchOf === id);
    if (!c) throw new Error(`${id} is not in ${this.game.area?.id}`);
    this.use(c);
    this.answer(wishes);
  }

  thing(name: string): Thing {
    const found = this.game.objects.find(({ n }) => n === name);
    if (!found) throw new Error(`No ${name} in ${this.game.area?.id}`);
    return found;
  }
  door(name: string): boolean {
    const found = this.game.doors.find(({ n }) => n === name)!;
    if (!found.open) this.use(found);
    return found.open;
  }
  open(name: string): boolean {
    const { game } = this;
    this.use(this.thing(name));
    if (game.mode !== 'loot') return false;
    takeLoot(game);
    closeLoot(game);
    return true;
  }

  /** By exits and the lift, as anybody would go. */
  go(to: string): void {
    for (let legs = 0; this.game.area!.id !== to; legs++) {
      if (legs > 14) throw new Error(`No way from ${this.game.area!.id} to ${to}`);
      const { id } = this.game.area!;
      const next = this.nextArea(id, to);
      if (id === 'lift') {
        this.use(this.thing('Панель лифта'));
        this.answer([this.stops[next]!]);
      } else {
        const exit = this.game.objects.find(({ type, def }) => type === 'exit' && def.to === next);
        if (!exit) throw new Error(`${id} has no exit to ${next}`);
        this.use(exit);
        this.answer([]);
      }
    }
  }
  private nextArea(from: string, to: string): string {
    const ways = (id: string) =>
      id === 'lift' ? Object.keys(this.stops) : Object.values(AREAS[id]!.marks).flatMap(({ obj }) => obj?.to ?? []);
    const first = new Map(ways(from).map((id) => [id, id]));
    for (const [id, start] of first) {
      if (id === to) return start;
      for (const next of ways(id)) if (!first.has(next) && next !== from) first.set(next, start);
    }
    throw new Error(`${to} cannot be reached from ${from}`);
  }

  /** Seeks out all of a kind that quarrel, and what they leave. */
  hunt(id: string): void {
    const { game } = this;
    for (let foe = game.npc(id); foe?.faction === 'hostile'; foe = game.npc(id)) {
      cmdMove(game, foe.x, foe.z);
      this.run(() => game.combat || !game.leader?.path, 40);
      if (game.combat) this.fight();
      else break;
    }
  }

  sellSpare(): void {
    const { game } = this;
    for (const { id, n } of [...game.inv])
      if (ITEMS[id]!.k === 'g' && id !== 'sec_spike') for (let one = 0; one < n; one++) sell(game, id);
  }

  /** Buys what helps in a fight, and puts it on. */
  shop(id: string, wish: string, ...wanted: string[]): void {
    this.talk(id, wish);
    const { game } = this;
    if (game.mode !== 'shop') throw new Error(`${id} sells nothing`);
    this.sellSpare();
    for (const item of wanted) buy(game, item);
    closeShop(game);
    this.dress();
  }
  dress(): void {
    const { game } = this;
    const worth = (item: string | undefined) => ITEMS[item ?? '']?.pr ?? 0;
    for (const c of game.partyCreatures()) {
      for (const { id } of [...game.inv]) {
        const item = ITEMS[id]!;
        const slot = item.k === 'w' ? 'r' : item.k === 'a' || item.k === 'e' ? (item.slot ?? 'body') : undefined;
        if (!slot || worth(id) <= worth(c.equip[slot]) || (c.mech && slot === 'body')) continue;
        const isRanged = item.wt === 'ranged';
        if (slot === 'r' && isRanged !== c.attrs.dex > c.attrs.str) continue;
        equip(game, c, id, slot);
      }
    }
  }

  /** A careful match; what is said afterwards is answered. */
  cards(): void {
    const { game } = this;
    for (let move = 0; game.twentic && !game.twentic.winner && move < 200; move++) {
      const { player, opp } = game.twentic.state;
      for (const one of advise(player, opp)) game.twentic.play(one);
    }
    endTwentic(game);
    this.answer([]);
  }

  /** Keeps to the gaps and shifts in the green. */
  race(): void {
    const { skimrace } = this.game;
    while (skimrace && !skimrace.finished) {
      const next = skimrace.hurdles.find(
        ({ at, isUsed }) => !isUsed && at > skimrace.at && at < skimrace.at + skimrace.speed * 0.9 + 6,
      );
      const wanted = !next
        ? skimrace.x * 0.5
        : next.kind === 'boost'
          ? next.x
          : next.x + (next.x > skimrace.x || next.x > 0.6 ? -0.42 : 0.42);
      const off = wanted - skimrace.x;
      skimrace.step(0.05, Math.abs(off) < 0.05 ? 0 : Math.sign(off));
      if (skimrace.revs > 0.84) skimrace.shift();
    }
    endSkimrace(this.game);
    this.answer([]);
  }
}
