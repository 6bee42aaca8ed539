/** A player who knows the way: it wins the game by the same commands that a hand gives. */

import { type Plan, plans } from './player-plans.ts';
import { deserializeChar, invGrid, SLOTS, saveState, slotAccepts } from './rules/character.ts';
import { identifyWith, useBelt, useItem } from './rules/drinks.ts';
import { newGame, revive, update } from './rules/game.ts';
import { dropHeld } from './rules/ground.ts';
import { armourOf, baseOf, effectiveStats, makeItem, value, weaponDamage } from './rules/items.ts';
import { losLine } from './rules/land/area.ts';
import { addStatPoint, bindSkill, canLearn, learnSkill } from './rules/learning.ts';
import { hireMerc, mercCost, mercList, reviveMerc } from './rules/mercenary.ts';
import { cmdMove, cmdPick, cmdSkill, cmdTalk, cmdUse } from './rules/orders.ts';
import { equipHeld, mayWear, putInGrid, take } from './rules/pack.ts';
import { q } from './rules/progress.ts';
import { castTownPortal, travelWp } from './rules/quests.ts';
import { identifyAll, imbue, npcMenu, travelEast } from './rules/services.ts';
import { talk } from './rules/speech.ts';
import { numberOf } from './rules/stats.ts';
import { buy, buyPrice, repairAll, sell, stock } from './rules/trade.ts';
import { goOn } from './rules/travel.ts';
import type { AreaId, Difficulty, Ent, Game, Item, Monster, NpcId, ObjectType, Thing } from './rules/types.ts';
import { LINKS } from './tables/links.ts';
import { CAIRN_ORDER } from './tables/quests.ts';

/**
 * Work spread over many steps of the game: each bare `yield` hands control back to `win`, which
 * lets one step pass before it resumes the task.
 */
type Task<Result = void> = Generator<undefined, Result, undefined>;
/**
 * Seconds of the game per update; the waits below count in these, so twelve yields last one
 * second.
 */
const step = 1 / 12;
const far = (one: { x: number; y: number }, other: { x: number; y: number }) =>
  Math.hypot(one.x - other.x, one.y - other.y);

/**
 * Plays by nested generators: `story` names the goals, `toward` repeats until a goal is met, and
 * `live` may cut in with something more urgent. Saving or dying replaces `game` with a new object,
 * so a task that goes on after `live` must read `this.game` again and not keep an old reference.
 */
export class Player {
  game: Game;
  deaths = 0;
  /** What happened, for those who watch the watchman. */
  readonly log: string[] = [];
  private readonly plan: Plan;
  /**
   * Raised before each new game, so that a restart does not build the same one again.
   */
  private seed: number;

  constructor(game: Game) {
    this.game = game;
    this.seed = game.seed;
    this.plan = plans[game.char.cls];
  }

  /**
   * Plays one difficulty to its end; false when it took longer than `most` seconds of the game's time. Whenever `leaves`
   * says so, he goes to bed, and comes back another evening.
   */
  win(most = 20_000, leaves = (_game: Game): boolean => false): boolean {
    let story = this.story();
    // The limit counts steps, not real time: 20,000 seconds at a twelfth each are about 240,000
    // rounds.
    for (let left = Math.ceil(most / step); left > 0; left--) {
      if (leaves(this.game)) {
        this.again();
        // The old generator may hold things of the game that was just left, so the tale is told
        // anew from its first line.
        story = this.story();
      }
      if (story.next().done) return true;
      update(this.game, step);
      // The events go unread here; without this the list would grow through the whole run.
      this.game.events.length = 0;
    }
    return false;
  }

  private note(text: string): void {
    const { game } = this;
    this.log.push(`${Math.round(game.time)} s, level ${game.char.level}, ${this.deaths} deaths: ${text}`);
  }

  /** Saves, ends, and begins again: so does everybody who wants his trousers back. */
  private again(diff: Difficulty = this.game.diff): void {
    // The round trip through JSON gives the new game a plain copy that shares no object with the
    // old one, as a stored save would.
    this.game = newGame(deserializeChar(JSON.parse(JSON.stringify(saveState(this.game)))), diff, ++this.seed);
  }

  /* The whole tale */

  private *story(): Task {
    // After a restart the tale runs again from here. Goals whose test reads quest progress end at
    // once, while the talks, the hiring and the tempering are done again.
    yield* this.speak('orsela');
    yield* this.shop();
    yield* this.clear('den', () => q(this.game, 'den') >= 2);
    yield* this.speak('orsela');
    yield* this.speak('tarrin');
    this.note('the den is empty');
    yield* this.hunt('burial', 'gorewing');
    yield* this.speak('tarrin');
    yield* this.hire();
    this.note('the graveyard is quiet');
    yield* this.speak('orsela');
    yield* this.use('quellwood', 'quellith', () => q(this.game, 'elderan') >= 2);
    yield* this.speak('orsela');
    // The stones are taken one after the other in the order of the table: each `use` lasts until
    // its own stone is lit, and only then the next begins.
    for (const order of CAIRN_ORDER)
      yield* this.use(
        'stonyfield',
        'cairn',
        (thing) => thing?.lit === true,
        (thing) => thing.order === order,
      );
    yield* this.use('harrowmere', 'cage', () => q(this.game, 'elderan') >= 5);
    yield* this.speak('elderan');
    this.note('the sage is home');
    yield* this.speak('kelmra');
    yield* this.speak('dunmarl');
    yield* this.use('marsh', 'tome', () => q(this.game, 'tower') >= 1);
    yield* this.hunt('cellar', 'countess');
    this.note('the cellar is empty');
    yield* this.use('monastery', 'brakkum', () => q(this.game, 'tools') >= 2);
    yield* this.speak('kelmra');
    yield* this.temper();
    this.note('the hammer is back');
    yield* this.hunt('lair', 'scathera');
    this.note('Scathera is dead');
    yield* this.speak('dunmarl');
    travelEast(this.game);
    yield;
    // The test ignores the stairs themselves and looks at the character: a higher difficulty
    // reached, or the win already seen.
    yield* this.use(
      'desert',
      'stairs_down',
      () => this.game.char.reached > this.game.diff || this.game.char.seen.won === 1,
    );
    goOn(this.game);
  }

  /**
   * Takes the same character into a new game of the given difficulty; the tale begins only with
   * the next call of `win`.
   */
  next(diff: Difficulty): void {
    this.again(diff);
  }

  /* Ways */

  /** Until `isDone`, whatever comes between: fights, wounds, death. */
  private *toward(id: AreaId, isDone: () => boolean, go: () => void): Task {
    let stuck = 0;
    let before = { x: 0, y: 0 };
    while (!isDone()) {
      // True means that time has passed or the game was even replaced, so the goal and the place
      // are tested again before anything else.
      if (yield* this.live()) continue;
      if (this.game.area.id !== id) {
        yield* this.travel(id);
        continue;
      }
      const { hero } = this.game;
      // A new command is given only when the last one has run out, or he would begin afresh at
      // every step and finish nothing.
      if (!hero.order && !hero.act) go();
      // Counts the steps in a row in which he moved less than 0.02. A long fight does not count,
      // since `live` skips this line.
      stuck = far(hero, before) < 0.02 ? stuck + 1 : 0;
      before = { x: hero.x, y: hero.y };
      if (stuck > 60) {
        // Gets here at 61, after about five seconds: 427 % 5 - 2 is 0 and 183 % 5 - 2 is 1, so he
        // is sent one unit along y and has ten steps to get there.
        cmdMove(this.game, hero.x + ((stuck * 7) % 5) - 2, hero.y + ((stuck * 3) % 5) - 2);
        stuck = 0;
        for (let left = 10; left > 0; left--) yield;
      }
      yield;
    }
  }

  /** One step nearer to another place: by waypoint from the town, by portal to it, else on foot. */
  private *travel(to: AreaId): Task {
    const { game } = this;
    const { area, prog } = game;
    if (to === 'town') {
      yield* this.home();
      return;
    }
    if (area.def.town) {
      const way = route('town', to);
      // The known waypoint nearest to the goal: on a way town, A, B, C with A and B known, he goes
      // to B and walks the rest.
      const known = [...way].reverse().find((id) => id !== 'town' && prog.wp[id]);
      if (known) {
        travelWp(game, known);
        yield;
        return;
      }
    }
    // Entry 0 is the place he stands in. Without an entry 1 there is no way on from here, and he
    // goes home to start from the town.
    const next = route(area.id, to)[1];
    if (!next) {
      yield* this.home();
      return;
    }
    // This passage is a portal and not an exit of the map, so the search for an exit below would
    // find nothing; `route` adds the same link by hand.
    if (area.id === 'stonyfield' && next === 'harrowmere') {
      const portal = area.dyn.find(({ type }) => type === 'redportal');
      if (portal && !game.hero.order) cmdUse(game, portal);
      yield;
      return;
    }
    const exit = area.exits.find((one) => one.to === next)!;
    // A cell is a single number, row times width plus column. The middle one of the zone is taken:
    // with a width of 80, cell 1650 is column 50, row 20, and he heads for 50.5, 20.5.
    const cell = exit.zone[Math.floor(exit.zone.length / 2)]!;
    const wp = area.objs.find(({ type }) => type === 'wp');
    // A waypoint not yet known comes before the exit, because later journeys from the town can
    // then begin here.
    if (wp && !prog.wp[area.id]) cmdMove(game, wp.x, wp.y);
    else cmdMove(game, (cell % area.w) + 0.5, Math.floor(cell / area.w) + 0.5);
    yield;
  }

  private *home(): Task {
    const { game } = this;
    if (game.area.def.town) return;
    // With an enemy in sight within 7 no new portal is opened, though one that stands already may
    // still be used.
    const awake = this.enemies(7).length > 0;
    const isOpen = game.area.dyn.find(({ type, to }) => type === 'portal' && to === 'town');
    if (!isOpen && !awake) {
      const scroll = [...game.char.belt, ...game.char.inv.map(({ item }) => item)].find(
        (item) => item?.base === 'tp_scroll',
      );
      if (scroll) useItem(game, scroll, game.char.belt.includes(scroll) ? 'belt' : 'inv');
      else castTownPortal(game); // Somebody lent a page.
    }
    // Searched again, because the scroll or the spell above may just have added it. If it is not
    // there yet, the next call finds it.
    const portal = game.area.dyn.find(({ type, to }) => type === 'portal' && to === 'town');
    if (portal && !game.hero.order) cmdUse(game, portal);
    yield;
  }

  private *use(
    id: AreaId,
    type: ObjectType,
    isDone: (thing?: Thing) => boolean,
    isIt: (thing: Thing) => boolean = () => true,
  ): Task {
    // Looks in the present game at every call, since a death puts new areas in place of the old.
    // Until the area exists the result is undefined, and `isDone` must bear that.
    const find = () => this.game.areas.get(id)?.objs.find((thing) => thing.type === type && isIt(thing));
    yield* this.toward(
      id,
      () => isDone(find()),
      () => {
        const thing = find();
        if (thing) cmdUse(this.game, thing);
        const isNear = thing && far(thing, this.game.hero) < 2.8;
        // The quest item serves as a measure: within 2.8 of the thing, the pack must have room for
        // one of its size, or the cheapest item goes first.
        if (isNear && !invGrid(this.game.char).room(makeItem('q_brakkum'))) this.makeRoom();
      },
    );
  }

  /** What is worth least stays on the road. */
  private makeRoom(): void {
    const { game } = this;
    if (game.held) dropHeld(game);
    // Quest items are kept out of the choice, as the tale could not go on without them.
    const things = game.char.inv.map(({ item }) => item).filter((item) => baseOf(item).type !== 'quest');
    const least = things.sort((a, b) => value(a) - value(b))[0];
    // The dropped item is taken to be the last in the area's list; its id is remembered so that
    // `gather` does not pick it up again at once.
    if (least && take(game, least, 'inv') && dropHeld(game)) this.left.add(game.area.items.at(-1)!.id);
  }

  private *speak(id: NpcId): Task {
    const find = () => this.game.ents.find((one) => one.kind === 'npc' && one.npc === id);
    yield* this.toward(
      'town',
      () => this.game.talking?.npc === id,
      () => {
        const npc = find();
        if (npc?.kind === 'npc') cmdTalk(this.game, npc);
      },
    );
    const before = { ...this.game.prog.q };
    // No step of the game passes between the end of `toward` and these calls, so the talk that
    // ended the walk is still the current one.
    npcMenu(this.game, id);
    for (let left = 3; left > 0; left--) talk(this.game, this.game.talking!);
    void before;
    yield* this.shop();
  }

  private *hunt(id: AreaId, su: string): Task {
    // Gone and dead are different answers: a body in the area ends the hunt, while a missing boss
    // ends it only if the quest says so. Otherwise an area not yet entered would count as won.
    const find = () => this.game.areas.get(id)?.ents.find((one) => one.kind === 'mon' && one.su === su);
    yield* this.toward(
      id,
      () => find()?.dead === true || (!find() && this.hasEnded(su)),
      () => {
        const boss = find();
        if (boss) cmdMove(this.game, boss.x, boss.y);
      },
    );
    yield* this.gather();
  }
  private hasEnded(su: string): boolean {
    // A name without a quest here gives undefined and so false; a new boss to be hunted needs its
    // entry, or a restart would send him out again.
    const quest = ({ gorewing: 'burial', countess: 'tower', scathera: 'scathera' } as const)[su];
    return quest !== undefined && q(this.game, quest) >= 2;
  }

  private *clear(id: AreaId, isDone: () => boolean): Task {
    yield* this.toward(id, isDone, () => {
      const { game } = this;
      // Chosen by distance alone, seen or not: he only walks there, and `live` begins the fight
      // once the monster is in sight.
      const alive = game.ents
        .filter((one) => one.kind === 'mon' && !one.dead)
        .sort((a, b) => far(a, game.hero) - far(b, game.hero));
      if (alive[0]) cmdMove(game, alive[0].x, alive[0].y);
    });
  }

  /* Staying alive */

  private enemies(reach: number): Monster[] {
    // Only what can be seen in a straight line counts, nearest first; `fight` relies on that order
    // and takes the first as its target.
    const { area, ents, hero } = this.game;
    return ents
      .filter(
        (one): one is Monster =>
          one.kind === 'mon' &&
          !one.dead &&
          !one.untargetable &&
          far(one, hero) <= reach &&
          losLine(area, hero.x, hero.y, one.x, one.y),
      )
      .sort((a, b) => far(a, hero) - far(b, hero));
  }

  /** True while there is something more urgent than the way. */
  private *live(): Task<boolean> {
    // The order is that of urgency: death, a drink, flight, a fight, then buffs and things on the
    // ground. In town nothing after the drink matters, so it ends there.
    const { game, plan } = this;
    const { hero, char } = game;
    if (hero.dead) {
      this.deaths++;
      this.note(`died in ${game.area.id}`);
      // Revived first, because `again` saves the hero as he stands. Afterwards the local `game`
      // and `hero` are the old ones, so nothing here may use them any more.
      revive(game);
      this.again();
      yield* this.shop();
      return true;
    }
    this.drink();
    if (game.area.def.town) return false;
    // Those who fight from afar begin at 9, the others at 7. Monsters in the state `home` are let
    // go, or he would follow them instead of his way.
    const enemies = this.enemies(char.cls === 'huntress' || plan.isCaster ? 9 : 7).filter(
      (one) => one.ai.st !== 'home',
    );
    // Below 30% of life it is a reason to flee only when no healing potion is left in the belt;
    // with one there, `drink` deals with it.
    const isWounded = hero.hp < hero.hpMax * 0.3 && !char.belt.some((item) => item && baseOf(item).heal);
    const isSpent = isWounded || (hero.st.ranged && !hero.st.ammo?.qty);
    if (isSpent && hero.hp > 0) {
      if (!game.area.dyn.some(({ type, to }) => type === 'portal' && to === 'town')) castTownPortal(game);
      const portal = game.area.dyn.find(({ type }) => type === 'portal');
      if (portal) cmdUse(game, portal);
      yield;
      if (game.area.def.town) {
        yield* this.rest();
        yield* this.shop();
        const back = game.area.dyn.find(({ type }) => type === 'portal');
        // Back through the same portal, so he need not walk the way again. The order is repeated
        // whenever it has run out, until he is out of the town.
        if (back)
          while (game.area.def.town) {
            if (!hero.order) cmdUse(game, back);
            yield;
          }
      }
      return true;
    }
    if (enemies.length) {
      yield* this.fight(enemies);
      return true;
    }
    // Buffs and summons wait until no enemy is near and the last action is over.
    if (!hero.act && (yield* this.prepare())) return true;
    return yield* this.gather();
  }

  /** A few words with the healer, and with the smith, who lends arrows. */
  private *rest(): Task {
    const { game } = this;
    const { hero } = game;
    // Goes to somebody again and again for as long as the need lasts; it is tested at each step,
    // so a visit without need costs no time.
    const visit = function* (id: NpcId, needs: () => boolean): Task {
      const npc = game.ents.find((one) => one.kind === 'npc' && one.npc === id);
      while (npc?.kind === 'npc' && needs() && game.area.def.town) {
        if (!hero.order) cmdTalk(game, npc);
        yield;
      }
    };
    yield* visit('orsela', () => hero.hp < hero.hpMax);
    // Only for a shooter without ammunition and with less than 80 gold, stash included; whoever
    // has more buys arrows in `shop`.
    yield* visit('kelmra', () => hero.st.ranged && !hero.st.ammo?.qty && game.char.gold + game.char.stash.gold < 80);
  }

  private drink(): void {
    const { game } = this;
    const { hero, char } = game;
    const find = (key: 'heal' | 'mana') =>
      [0, 1, 2, 3].find((column) => {
        const item = char.belt[column];
        return item && (baseOf(item)[key] || baseOf(item).rejuv);
      });
    const heal = find('heal');
    const isHealing = hero.pots.some((pot) => pot.hp);
    // The second potion waits while the first still works: with 200 life he drinks below 110, but
    // below 50 if one is already healing him.
    if (heal !== undefined && hero.hp < hero.hpMax * (isHealing ? 0.25 : 0.55)) useBelt(game, heal);
    const mana = find('mana');
    // The smaller of a fifth and 30: with 100 mana he drinks below 20, with 400 below 30.
    if (mana !== undefined && hero.mp < Math.min(hero.mpMax * 0.2, 30) && !hero.pots.some((pot) => pot.mp))
      useBelt(game, mana);
  }

  private *fight(enemies: readonly Monster[]): Task {
    const { game, plan } = this;
    const { hero, char } = game;
    // The last learned one wins: a sorceress throws `firebolt` until she knows `fireball`. With
    // none learned it is the plain attack.
    const skill = plan.attacks.filter((id) => char.skills[id]).at(-1) ?? 'attack';
    const target: Ent = enemies[0]!;
    const isShifted = char.cls !== 'druid' || hero.form;
    // Only a druid has to change shape before he fights. The change takes this turn, and the
    // attack follows in a later one.
    if (!isShifted && char.skills.werewolf && !hero.act && hero.mp > 14) {
      cmdSkill(game, 'werewolf', { x: hero.x, y: hero.y });
      yield;
      return;
    }
    const corpse = plan.summons?.includes('raiseskeleton')
      ? game.ents.find((one) => one.dead && one.kind === 'mon' && !one.noCorpse && far(one, hero) < 9)
      : undefined;
    // How many skeletons are worth having at once: level 1 gives 1, level 4 gives 2 (2.02 rounded
    // down), level 20 gives 7.
    const most = Math.floor(1 + ((char.skills.raiseskeleton ?? 1) - 1) * 0.34);
    const mayRaise =
      corpse &&
      char.skills.raiseskeleton &&
      hero.mp > 14 &&
      game.pets.filter(({ unit, dead }) => unit === 'skeleton' && !dead).length < most;
    if (!hero.act) {
      if (mayRaise) cmdSkill(game, 'raiseskeleton', { target: corpse, x: corpse.x, y: corpse.y });
      else {
        // With 10 mana a caster strikes plainly and saves up, while another class still uses its
        // skill, for which more than 6 is enough.
        const hasMana = hero.mp >= 12 || !plan.isCaster;
        cmdSkill(game, hasMana && hero.mp > 6 ? skill : 'attack', { target, x: target.x, y: target.y });
      }
    }
    yield;
  }

  private *prepare(): Task<boolean> {
    const { game, plan } = this;
    const { hero, char } = game;
    // One buff for each call, then a second of waiting for the cast to end. True sends the caller
    // round again, and the next missing buff gets its turn.
    for (const id of plan.buffs ?? [])
      if (char.skills[id] && !hero.fx.buffs[id] && hero.mp > 15 && !hero.form) {
        cmdSkill(game, id, { x: hero.x, y: hero.y });
        for (let left = 12; left > 0; left--) yield;
        return true;
      }
    // From the skill to the name its creature bears among the pets; the two differ for `ravens`
    // and `grizzly`, and the test for a living one needs the second.
    const units: Record<string, string> = {
      claygolem: 'claygolem',
      spiritwolf: 'spiritwolf',
      ravens: 'raven',
      grizzly: 'bearfriend',
      squire: 'squire',
    };
    for (const id of plan.summons ?? []) {
      const unit = units[id];
      if (
        !unit ||
        !char.skills[id] ||
        hero.mp < 50 ||
        hero.form ||
        game.pets.some((pet) => pet.unit === unit && !pet.dead)
      )
        continue;
      cmdSkill(game, id, { x: hero.x, y: hero.y });
      for (let left = 12; left > 0; left--) yield;
      return true;
    }
    return false;
  }

  private *gather(): Task<boolean> {
    const { game } = this;
    const { hero, area, char } = game;
    // The nearest thing within 7 that is gold or wanted and has not been tried before.
    const wanted = area.items
      .filter((lying) => far(lying, hero) < 7 && !this.left.has(lying.id) && (lying.gold || this.wants(lying.item)))
      .sort((a, b) => far(a, hero) - far(b, hero))[0];
    if (!wanted) return false;
    // Marked before the attempt: a thing that cannot be picked up is tried once and does not hold
    // him for ever.
    this.left.add(wanted.id);
    cmdPick(game, wanted);
    // At most 50 steps, about four seconds; an enemy in sight within 5 ends the wait early, so
    // that `live` can turn to it.
    for (let left = 50; left > 0 && hero.order?.k === 'pick' && !hero.dead && this.enemies(5).length === 0; left--)
      yield;
    void char;
    return true;
  }
  /**
   * The ids of things already tried or thrown away, shared by `gather` and `makeRoom`.
   */
  private readonly left = new Set<string>();
  private wants(item: Item): boolean {
    const base = baseOf(item);
    // Counts potions in the pack only, not in the belt; from six on, more are left lying.
    const potions = this.game.char.inv.filter((entry) => baseOf(entry.item).type.endsWith('pot')).length;
    // A belt full of blue is of no use to somebody who bleeds.
    if (base.mana && this.game.char.belt.filter((one) => one && baseOf(one).mana).length > 1 && !this.plan.isCaster)
      return false;
    if (base.type.endsWith('pot')) return potions < 6;
    if (base.type === 'rune' || item.base === 'tp_scroll') return true;
    // Anything wearable above `normal` is taken, if only to be sold; a normal piece must beat what
    // he wears.
    return base.cat !== 'misc' && (item.q !== 'normal' || this.score(item) > this.worn(item));
  }

  /* Clothes and money */

  private score(item: Item): number {
    const base = baseOf(item);
    const stats = effectiveStats(item);
    const { plan } = this;
    // One point to all skills adds 40 for a caster and 12 for the others, so a caster prefers it
    // to much armour.
    const skills = numberOf(stats, 'allSkills') + numberOf(stats, `cls:${this.game.char.cls}`);
    const gifts =
      ['str', 'dex', 'vit', 'resAll', 'lifeSteal', 'mf'].reduce((sum, key) => sum + numberOf(stats, key), 0) +
      numberOf(stats, 'hp') +
      numberOf(stats, 'allStats') * 3;
    const sum = gifts * 0.5 + skills * (plan.isCaster ? 40 : 12);
    // The 0.1 lets a piece without armour or gifts still beat an empty slot, which counts as 0.
    if (base.cat !== 'weapon') return armourOf(item) + sum * 1.5 + 0.1;
    if (
      !plan.weapons.includes(base.type) ||
      base.tdmg ||
      (base.hands === 2 && base.type !== 'bow' && base.type !== 'staff')
    )
      return -1;
    // Damage by time: 4 to 8 at speed 0.5 gives 6 / 0.5 = 12, which counts 24 for a fighter and
    // 2.4 for a caster.
    const damage = weaponDamage(item)!;
    return ((damage.min + damage.max) / 2 / (base.speed ?? 0.7)) * (plan.isCaster ? 0.2 : 2) + sum;
  }
  private slotsOf(item: Item) {
    const base = baseOf(item);
    // Of the slots ending in 2 only the second ring is used, and the left hand takes nothing but a
    // shield here; arrows go there through `buyArrows`.
    return SLOTS.filter((slot) => !slot.endsWith('2') || slot === 'ring2').filter(
      (slot) => slotAccepts(slot, base) && !(slot === 'lh' && base.type !== 'shield'),
    );
  }
  private worn(item: Item): number {
    const scores = this.slotsOf(item).map((slot) =>
      this.game.char.equip[slot] ? this.score(this.game.char.equip[slot]) : 0,
    );
    // The weakest of the possible slots is the one to beat: with rings of 10 and 4, a new one
    // needs more than 4. An item that fits nowhere meets infinity and is not worn.
    return scores.length ? Math.min(...scores) : Number.POSITIVE_INFINITY;
  }

  private dress(): void {
    const { game } = this;
    const { char } = game;
    // A copy, because taking an item and laying another down change the pack during the loop.
    for (const { item } of [...char.inv]) {
      if (!item.idf || !mayWear(game, item)) continue;
      const slots = this.slotsOf(item);
      const slot = slots.sort(
        (a, b) => (char.equip[a] ? this.score(char.equip[a]) : 0) - (char.equip[b] ? this.score(char.equip[b]) : 0),
      )[0];
      if (!slot || this.score(item) <= this.worn(item)) continue;
      // A shield is left out beside a two-handed weapon, and for the huntress, whose left hand
      // holds the arrows.
      if (baseOf(item).type === 'shield' && (char.cls === 'huntress' || baseOf(char.equip.rh ?? item).hands === 2))
        continue;
      if (!take(game, item, 'inv')) continue;
      equipHeld(game, slot);
      // What was worn before may now be in the hand and needs a place before the next item can be
      // taken.
      if (game.held) this.layDown();
    }
  }
  private layDown(): void {
    const { game } = this;
    for (let y = 0; y < 4 && game.held; y++)
      for (let x = 0; x < 10 && game.held; x++)
        if (!game.char.inv.some((entry) => entry.x === x && entry.y === y)) putInGrid(game, 'inv', x, y);
    // After all forty cells, what is still held is given up, so that the hand is empty for the
    // next exchange.
    game.held = null;
  }

  private grow(): void {
    const { game, plan } = this;
    const { char } = game;
    while (char.statPts > 0) addStatPoint(game, plan.stats[char.statPts % plan.stats.length]!);
    for (let isGrowing = true; isGrowing && char.skillPts > 0; ) {
      const next = plan.skills.find(([id, most]) => (char.skills[id] ?? 0) < most && canLearn(game, id));
      // Stops when nothing on the list can be learned or the learning is refused; the points then
      // wait for a higher level instead of holding the loop.
      isGrowing = next !== undefined && learnSkill(game, next[0]);
    }
    const aura = plan.right?.filter((id) => char.skills[id]).at(-1);
    if (aura) bindSkill(game, 'right', aura);
  }

  /** In town: learn, put on, sell, mend, drink tea, buy potions. */
  private *shop(): Task {
    const { game } = this;
    const { char } = game;
    this.grow();
    // Points can be spent anywhere, so a hero who has just come back from death grows first; all
    // that follows needs the town.
    if (!game.area.def.town) return;
    if (q(game, 'elderan') >= 5) identifyAll(game);
    for (const { item } of [...char.inv]) {
      if (item.idf) continue;
      const scroll = stock(game, 'orsela').find(({ base }) => base === 'id_scroll');
      // A scroll may cost at most a third of his gold: at a price of 80 he stops below 240 and
      // keeps the rest for potions.
      if (!scroll || char.gold < buyPrice(scroll) * 3) break;
      const own =
        char.inv.find((entry) => entry.item.base === 'id_scroll')?.item ??
        char.belt.find((one) => one?.base === 'id_scroll');
      if (!own && !buy(game, 'orsela', scroll)) break;
      const paper = own ?? char.inv.find((entry) => entry.item.base === 'id_scroll')?.item;
      if (!paper) break;
      useItem(game, paper, char.belt.includes(paper) ? 'belt' : 'inv');
      identifyWith(game, item);
    }
    // Before the sale, because whatever is still in the pack afterwards and not kept goes to the
    // smith.
    this.dress();
    stock(game, 'kelmra');
    for (const { item } of [...char.inv]) {
      const { cat, type } = baseOf(item);
      // Among `misc` only gems, runes and keys are sold; charms stay while the pack holds fewer
      // than 12 things, and everything else goes.
      const isKept = cat === 'misc' ? !['gem', 'rune', 'key'].includes(type) : cat === 'charm' && char.inv.length < 12;
      if (!isKept) sell(game, 'kelmra', item);
    }
    repairAll(game);
    this.buyArrows();
    for (const item of [...stock(game, 'kelmra')]) {
      const base = baseOf(item);
      if (base.cat === 'misc' || base.cat === 'charm' || !mayWear(game, item) || buyPrice(item) > char.gold * 0.5)
        continue;
      // A purchase must be better by a quarter, since it costs money: against a worn 40 it needs
      // more than 50. For a find, `dress` is content with any gain.
      if (this.score(item) > this.worn(item) * 1.25 && !(base.type === 'shield' && char.cls === 'huntress')) {
        if (buy(game, 'kelmra', item)) this.dress();
      }
    }
    const potions = stock(game, 'orsela').filter((item) => baseOf(item).type.endsWith('pot'));
    const want = (key: 'heal' | 'mana', count: number) => {
      // Strongest first; the loop then takes the first that costs less than 40% of the gold left,
      // so he falls back on weaker ones as the purse empties.
      const best = potions.filter((item) => baseOf(item)[key]).sort((a, b) => baseOf(b)[key]! - baseOf(a)[key]!);
      for (let left = 16; left > 0 && char.belt.filter((item) => item && baseOf(item)[key]).length < count; left--) {
        const potion = best.find((item) => buyPrice(item) < char.gold * 0.4);
        if (!potion || char.belt.filter(Boolean).length >= 16 || !buy(game, 'orsela', potion)) break;
        // A potion of this kind in the pack is the sign that the belt takes no more of it, and
        // buying on would only fill the pack.
        if (char.inv.some(({ item }) => item.base === potion.base)) break;
      }
    };
    want('heal', this.plan.isCaster ? 6 : 10);
    want('mana', this.plan.isCaster ? 8 : 2);
    if (char.merc?.dead) reviveMerc(game);
    yield;
  }

  private buyArrows(): void {
    const { game } = this;
    const { char, hero } = game;
    // More than 250 arrows in the left hand are enough; an empty hand counts as none.
    if (!hero.st.ranged || (char.equip.lh?.qty ?? 0) > 250) return;
    const arrows = stock(game, 'kelmra').find(({ base }) => base === 'arrows');
    if (!arrows || !buy(game, 'kelmra', arrows)) return;
    const own = char.inv.find(({ item }) => item.base === 'arrows')?.item;
    if (!own || !take(game, own, 'inv')) return;
    equipHeld(game, 'lh');
    // The old quiver may have come into the hand by the exchange; its rest is given up.
    game.held = null;
  }

  private *hire(): Task {
    const { game } = this;
    const offer = mercList(game)[0];
    if (offer && mercCost(game, offer) <= game.char.gold) hireMerc(game, offer);
    yield;
  }

  private *temper(): Task {
    const { game } = this;
    const isPlain = (item: Item | undefined): item is Item =>
      item !== undefined &&
      ['normal', 'superior', 'socketed'].includes(item.q) &&
      ['weapon', 'armor'].includes(baseOf(item).cat);
    // Worn things come before the pack, so that the improved piece is, if possible, one he already
    // uses.
    const own = [...Object.values(game.char.equip), ...game.char.inv.map(({ item }) => item)].find(isPlain);
    if (own) imbue(game, own);
    else {
      // With nothing plain of his own he buys the cheapest such piece, and one thing is thrown out
      // first to make room for it.
      this.makeRoom();
      const cheapest = stock(game, 'kelmra')
        .filter(isPlain)
        .sort((one, other) => buyPrice(one) - buyPrice(other))[0];
      if (cheapest && buy(game, 'kelmra', cheapest)) imbue(game, cheapest);
    }
    yield* this.shop();
  }
}

/** The places between two others, both included. */
function route(from: AreaId, to: AreaId): AreaId[] {
  // Remembers for each place the one it was reached from, and so also which were seen already. The
  // start has none, which ends the walk back below.
  const before = new Map<AreaId, AreaId | undefined>([[from, undefined]]);
  const waiting: AreaId[] = [from];
  // The list grows while it is walked, and the loop sees the new entries: near places come before
  // far ones, so the first way found has the fewest steps.
  for (const id of waiting) {
    const next = [...LINKS[id].map((link) => link.to), ...(id === 'stonyfield' ? (['harrowmere'] as const) : [])];
    for (const one of next)
      if (!before.has(one)) {
        before.set(one, id);
        waiting.push(one);
      }
  }
  const way: AreaId[] = [];
  // Built from the goal backwards. An unreachable goal gives an empty list, and a goal equal to
  // the start gives just that one place.
  for (let id: AreaId | undefined = before.has(to) ? to : undefined; id; id = before.get(id)) way.unshift(id);
  return way;
}
