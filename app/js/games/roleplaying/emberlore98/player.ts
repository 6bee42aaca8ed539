/*
 * Plays the game without a page, by simulated time. Everything rests on run, which steps the game
 * forward and answers dialogs, slides and shops as they come up, until a condition holds or the
 * time is spent. Upon it stand settle, which waits for quiet, then use and go, which handle a
 * thing or travel to an area, and goOn, which does one deed for the journal's goal; until repeats
 * such deeds. A planned break swaps the game for one loaded from a bookmark and throws, so that no
 * caller goes on with the old one.
 */
import { autoLevel, type PlayerOptions } from './rules/character.ts';
import { Game } from './rules/game.ts';
import { isAlive } from './rules/states.ts';
import type { AreaObject, Creature } from './rules/types.ts';
import { nextArea } from './rules/ways.ts';
import { QUESTS, WORLD } from './story/index.ts';
import { CLASSES } from './tables/people.ts';

/**
 * Simulated seconds in one update, so the usual 60 seconds of run are about 600 updates, however
 * fast the machine.
 */
const step = 0.1;
/**
 * One shared object, known by identity: until swallows this very error and passes on any other.
 */
const hasLeft = new Error('The window was closed');
const away = (a: { x: number; z: number }, b: { x: number; z: number }) => Math.hypot(a.x - b.x, a.z - b.z);

export interface Manner {
  origin: string;
  cls: string;
  race?: string;
  sex?: string;
  seed?: number;
  /** Words of answers that are wished for, the dearest first. */
  wishes?: readonly string[];
}

const beginnings: Readonly<Record<string, Pick<PlayerOptions, 'skills' | 'abilities'>>> = {
  warrior: { skills: { speech: 1 }, abilities: ['shieldwall', 'secondwind'] },
  mage: { skills: { herbs: 1, listening: 1 }, abilities: ['spark', 'mend'] },
  rogue: { skills: { stealing: 1, locks: 1, speech: 1 }, abilities: ['dirty', 'dual_training'] },
};

/** Somebody who plays without a page: he follows the journal, walks, talks and fights, and never looks into the rules. */
export class Player {
  game: Game;
  wishes: readonly string[];
  readonly told: string[] = [];

  constructor({ origin, cls, race = 'human', sex = 'f', seed = 1, wishes = [] }: Manner) {
    this.game = new Game({ seed, headless: true, autoPause: false });
    this.wishes = wishes;
    const alloc = Object.fromEntries(
      Object.keys(CLASSES[cls]!.attr)
        .slice(0, 2)
        .map((key) => [key, 2]),
    );
    this.game.newGame({ origin, cls, race, sex, name: 'Бот', alloc, autoLevel: true, ...beginnings[cls] });
    this.settle();
  }

  /** He closes the window after these steps of time, wherever he is, and goes on by "Continue". */
  isRestlessAt(steps: readonly number[]): void {
    this.leavings = [...steps];
    this.watch();
  }
  private leavings: number[] = [];
  private steps = 0;
  private bookmark = '';
  private watch(): void {
    const { game } = this;
    game.beforeScene = () => {
      // Kept as text, so later play cannot change it. When the game cannot be saved, the older
      // bookmark stays.
      if (game.canSave) this.bookmark = JSON.stringify(game.serialize());
    };
  }
  private grewRestless(): void {
    this.steps++;
    if (this.steps % 600 === 0) this.game.beforeScene();
    // Without a bookmark the leaving waits, and its step number stays in the list until it can be
    // honoured.
    if (!this.bookmark || this.steps < (this.leavings[0] ?? Infinity)) return;
    this.leavings.shift();
    this.game = Game.load(JSON.parse(this.bookmark), { headless: true, autoPause: false });
    this.watch();
    // Callers up the stack hold the old game in their constants; the throw takes them all down,
    // and until catches it and begins a fresh deed.
    throw hasLeft;
  }

  /** Puts the game away and takes it up again. */
  reload(): void {
    const { game } = this;
    this.run(() => game.canSave, 30);
    if (!game.canSave)
      throw new Error(`${game.areaId} cannot be saved: ${game.mode} ${game.coros.map(({ id }) => id)}`);
    this.game = Game.load(JSON.parse(JSON.stringify(game.serialize())), { headless: true, autoPause: false });
  }

  get isOver(): boolean {
    return this.game.mode === 'end';
  }

  run(until: () => boolean, seconds = 60): boolean {
    for (let t = 0; t < seconds; t += step) {
      // Asked before each step, and once more after the last, so a condition that already holds
      // costs no time.
      if (until()) return true;
      if (this.leavings.length > 0) this.grewRestless();
      const { game } = this;
      if (game.pendingGoto) game.finishGoto();
      if (game.mode === 'dead') throw new Error(`The party has fallen in ${game.areaId}, level ${game.pc.lvl}`);
      if (game.dialog) this.answer();
      while (game.slides) game.nextSlide();
      if (game.shop) game.closeShop();
      this.listen();
      game.update(step);
      this.grow();
    }
    return until();
  }

  /** In a fight he does what he has been told about: rings the bell, once. */
  private listen(): void {
    const { combat, leader, objs } = this.game;
    if (!combat) {
      this.isHeard = false;
      return;
    }
    if (this.isHeard || !leader || !isAlive(leader)) return;
    const near = objs.filter((obj) => obj.opts?.fight && this.game.objOn(obj) && away(obj, leader) < 30);
    near.sort((a, b) => away(a, leader) - away(b, leader));
    if (near[0]) this.game.interact(near[0]);
    // Still walking there leaves a use order, so the matter stays open and is taken up again at
    // the next step. With nothing near, or with the thing already within reach, it is closed for
    // this fight.
    this.isHeard = !near[0] || leader.order?.type !== 'use';
  }
  private isHeard = false;

  private grow(): void {
    const { game } = this;
    if (game.pc.points.attr > 0) autoLevel(game.pc);
  }

  /** Until nobody speaks, fights or is on the way. */
  settle(): void {
    // An open map counts as calm as well: go must be able to settle there and then choose a place.
    const { game } = this;
    const isCalm = () =>
      (game.mode === 'play' || game.mode === 'map') &&
      !game.combat &&
      game.coros.length === 0 &&
      game.soon.length === 0 &&
      !game.slides &&
      !game.dialog;
    if (!this.run(() => this.isOver || isCalm(), 400))
      throw new Error(
        `No rest in ${game.areaId}: ${game.mode} ${game.coros.map(({ id }) => id)} ${game.ents.filter((c) => c.aware && isAlive(c)).map(({ name }) => name)}`,
      );
  }

  answer(): void {
    const { game } = this;
    for (let turn = 0; game.dialog; turn++) {
      if (turn > 400) throw new Error(`${game.dialog.id} ${game.dialog.node} does not end`);
      // Replies are asked for only when moreLines says no; with none to choose from, the talk is
      // moved on.
      const offered = game.moreLines() ? [] : game.replies();
      if (offered.length === 0) game.advance();
      else
        game.choose(
          this.choice(
            offered.map(({ label }) => label),
            offered.map(({ key }) => key),
          ),
        );
    }
  }
  /** What is wished for; else what has not been said yet. */
  private choice(labels: readonly string[], keys: readonly string[]): number {
    // The order of the wishes decides, not that of the answers: a later answer that fits the first
    // wish beats an earlier one that fits the second.
    for (const wish of this.wishes) {
      const at = labels.findIndex((label) => label.includes(wish));
      if (at >= 0) return at;
    }
    const fresh = keys.findIndex((key, at) => !this.game.chosen[key] && !labels[at]!.startsWith('Посмотрим'));
    return fresh >= 0 ? fresh : labels.length - 1;
  }

  find(id: string): AreaObject | Creature | undefined {
    const { game } = this;
    return (
      game.npcEnt(id) ?? game.objs.find((obj) => obj.id === id && obj.t !== 'npc' && obj.t !== 'foe' && game.objOn(obj))
    );
  }

  use(thing: AreaObject | Creature): void {
    const { game } = this;
    const { areaId } = game;
    // A quest that moves on while he settles counts as success, so the thing is not touched again.
    const spoken = JSON.stringify(game.quests);
    for (let tries = 0; tries < 5; tries++) {
      this.settle();
      if (this.isOver || game.areaId !== areaId || JSON.stringify(game.quests) !== spoken) return;
      game.interact(thing);
      this.run(() => game.leader?.order?.type !== 'use' || game.mode !== 'play', 60);
      // Something came of it: a talk, a scene, loot or goods. Otherwise he may have been stopped
      // on the way and tries again, at most five times in all.
      const isDone = game.mode !== 'play' || game.loot !== null || game.shop !== null || game.coros.length > 0;
      if (game.loot) {
        game.takeLoot();
        game.closeLoot();
      }
      this.settle();
      if (isDone || game.areaId !== areaId) return;
      // Within reach but without result, he just tries again; out of reach, a shut door is tried
      // first, and with none left he gives up.
      if (!game.isWithinReach(game.leader!, thing) && !this.openWay()) return;
    }
  }
  /** A closed door may stand in the way; each is tried now and then. */
  private openWay(): boolean {
    const { objs, leader } = this.game;
    const closed = objs.filter((obj) => obj.t === 'door' && !obj.open);
    // Least tried first, then nearest: an untried door nine units off comes before one at two that
    // was tried once.
    closed.sort((a, b) => (this.tried.get(a) ?? 0) - (this.tried.get(b) ?? 0) || away(leader!, a) - away(leader!, b));
    const [door] = closed;
    if (!door) return false;
    // Counted before use, because use may come back to openWay, which should then prefer another
    // door.
    this.tried.set(door, (this.tried.get(door) ?? 0) + 1);
    // Entering an area makes a new list of objects, so a changed list means the party has left and
    // this door no longer matters.
    for (let tries = 0; tries < 3 && !door.open && this.game.objs === objs; tries++) this.use(door);
    return true;
  }
  /**
   * Keyed by the door objects themselves, which are made anew on each entry, so the counts start
   * again there.
   */
  private readonly tried = new WeakMap<AreaObject, number>();

  /** Where the journal says that the main matter goes on. */
  goal(): [id: string, area: string, thing: string] | undefined {
    const { game } = this;
    for (const id of game.questLog) {
      const quest = QUESTS[id]!;
      const stage = game.quests[id]!;
      if (!quest.main || (quest.done !== undefined && stage >= quest.done)) continue;
      const entry = quest.stages[stage];
      // Entries that are plain text name no place. In others the second part reads like 'area
      // thing thing': in that area the first thing that can be found is taken, elsewhere simply
      // the first.
      if (entry && typeof entry !== 'string') {
        const [area = '', ...things] = entry[1].split(' ');
        return [id, area, things.find((thing) => area !== game.areaId || this.find(thing)) ?? things[0] ?? ''];
      }
    }
    return undefined;
  }

  /** By exits, and over the map of the land. */
  go(to: string): void {
    for (let legs = 0; this.game.areaId !== to; legs++) {
      const { game } = this;
      if (legs > 12 || this.isOver) throw new Error(`No way from ${game.areaId} to ${to}`);
      const next = this.nextArea(game.areaId, to);
      const exits = game.objs.filter((obj) => obj.t === 'exit' && obj.to === next && game.objOn(obj));
      const exit = exits.sort((a, b) => away(a, game.leader!) - away(b, game.leader!))[0];
      if (!exit) throw new Error(`${game.areaId} has no exit to ${next}, on the way to ${to}`);
      const told = JSON.stringify(game.quests);
      this.use(exit);
      // The journal has moved on, so the old aim may no longer hold. A return from here does not
      // mean that the area was reached; the caller must look again.
      if (JSON.stringify(this.game.quests) !== told) return;
      if (next !== 'map') continue;
      if (game.mode !== 'map') continue; // Something came between.
      const place = Object.entries(WORLD).find(
        ([id, { area }]) =>
          area === this.nextArea('map', to) && game.travel!.dests.some((one) => one.id === id && one.open),
      );
      if (!place) throw new Error(`The map does not lead to ${to}`);
      game.travelTo(place[0]);
      this.settle();
      // Something came between, and nobody comes there again.
      for (let round = 0; this.isCurious && round < 4 && game.areaId !== WORLD[place[0]]!.area; round++)
        this.lookAround();
    }
  }
  private nextArea(from: string, to: string): string {
    const next = nextArea(from, to);
    if (!next) throw new Error(`${to} cannot be reached from ${from}`);
    return next;
  }

  /** Talks to everybody here and takes a hand in everything, but for what leads the tale on. */
  lookAround(): void {
    const { areaId } = this.game;
    const { ents, objs } = this.game;
    // Names are noted, not the objects, as creatures may come or go during a talk; each is looked
    // up again just before use.
    const people = ents.map(({ key }) => key);
    const things = objs.filter(({ t }) => !['exit', 'foe', 'npc', 'trig'].includes(t)).map(({ id }) => id);
    for (const id of new Set([...people, ...things])) {
      const thing = id && id !== this.goal()?.[2] && this.find(id);
      if (thing) this.use(thing);
      if (this.game.areaId !== areaId || this.isOver) return;
    }
  }

  /** Through the whole land, with these companions, for whom he has time, too. */
  roam(companions: readonly string[]): void {
    this.isCurious = true;
    const { game } = this;
    game.setActiveParty(companions);
    for (const [key, one] of Object.entries(game.roster)) {
      this.settle();
      game.startDialog(key, one);
      this.settle();
    }
    for (const { area, if: condition } of Object.values(WORLD)) {
      if (area === 'wyrmhall' || (condition && !game.cond(condition))) continue;
      const rooms = new Set([area]);
      // A Set being walked also yields what is added meanwhile, and nothing twice: with exits from
      // A to B and back, both are visited once.
      for (const room of rooms) {
        this.go(room);
        this.lookAround();
        for (const { t, to } of game.objs.filter((obj) => game.objOn(obj)))
          if (t === 'exit' && to && to !== 'map') rooms.add(to);
      }
    }
    this.runErrands();
    this.isCurious = false;
  }
  private isCurious = false;

  /** Wherever the journal says that a smaller matter goes on. */
  runErrands(): void {
    const { game } = this;
    for (const id of game.questLog) {
      // Goes on as long as the stage moves: if it was 2 before the visit and is 3 after, the next
      // entry is followed; if it is still 2, the next quest has its turn.
      for (let stage = -1; stage !== game.quests[id]; ) {
        stage = game.quests[id]!;
        const entry = QUESTS[id]!.main ? '' : QUESTS[id]!.stages[stage]!;
        if (typeof entry === 'string') break;
        const [area = '', ...things] = entry[1].split(' ');
        const isShut = Object.values(WORLD).some((one) => one.area === area && one.if && !game.cond(one.if));
        if (isShut || (area !== game.areaId && !nextArea(game.areaId, area))) break;
        this.go(area);
        for (const thing of things) if (game.areaId === area && this.find(thing)) this.use(this.find(thing)!);
      }
    }
  }

  /** One deed towards what the journal asks for; false when it asks for nothing more. */
  goOn(): boolean {
    this.settle();
    const goal = this.goal();
    if (this.isOver || !goal) return false;
    const [, area, id] = goal;
    if (this.game.areaId !== area) {
      this.go(area);
      return true;
    }
    const thing = this.find(id);
    if (!thing) throw new Error(`${id} is not in ${area}: ${JSON.stringify(goal)}`);
    this.use(thing);
    return true;
  }

  /** Until a quest has come to a stage, or the story has ended. */
  until(isDone: (game: Game) => boolean, most = 120): void {
    let same = 0;
    for (let deeds = 0; !this.isOver && !isDone(this.game); deeds++) {
      const before = JSON.stringify([this.game.quests, this.game.areaId, this.game.flags]);
      try {
        if (deeds > most || !this.goOn()) break;
      } catch (error) {
        if (error !== hasLeft) throw error;
      }
      // A deed that changes no quest, area or flag counts as idle; any change sets the count back,
      // and the seventh idle one in a row is an error.
      same = JSON.stringify([this.game.quests, this.game.areaId, this.game.flags]) === before ? same + 1 : 0;
      if (same > 6) throw new Error(`Stuck in ${this.game.areaId}: ${JSON.stringify(this.goal())}`);
    }
    if (!this.isOver && !isDone(this.game))
      throw new Error(`The journal ends too soon: ${JSON.stringify(this.game.quests)}`);
  }
}
