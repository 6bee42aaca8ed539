/*
 * Moves the player over the maps and turns steps, looks and answers into talks, fights and
 * rewards. Walking and interacting find the entity on a tile and open a talk, start a fight or
 * carry out its effect; talks and documents act through short deed strings, which do() runs. A
 * talk or fight in progress blocks walking, interacting and travelling. A fight is handed out as a
 * Battle in an event, and once it is over endFight writes its result back. Lasting changes go into
 * the Game's state, while the open talk, fight and waiting techniques live here and are saved
 * under `now`.
 */
import { type GridWays, GridWays as Ways } from '#lib/grid-ways.ts';
import { CONES } from '../data/cones.ts';
import { DOCS } from '../data/docs.ts';
import { ENCOUNTERS } from '../data/encounters.ts';
import { ENEMIES } from '../data/enemies.ts';
import { FOLK } from '../data/folk.ts';
import { LOOKS } from '../data/looks.ts';
import { TILES } from '../data/tiles.ts';
import { Battle } from './battle.ts';
import type { Game } from './game.ts';
import { covers, type Entity, type GameMap, MAPS, tileAt } from './maps.ts';
import { Puzzles } from './puzzles.ts';
import { QuestLog } from './quest-log.ts';
import { type Spoils, takeSpoils } from './spoils.ts';
import type { BegunFight, GameState, Moment } from './state.ts';
import { allHold, breath, creditsText, isErrandStep, itemName, type Reply, TALKS, type TalkPage } from './talk.ts';
import { readRow } from './unit.ts';

/** What the interface shows of what has happened. */
export type JourneyEvent =
  | { kind: 'toast'; text: string }
  | { kind: 'map'; map: string }
  | { kind: 'talk' }
  | { kind: 'doc'; id: string }
  | { kind: 'puzzle'; id: string }
  | { kind: 'fight'; battle: Battle; encounter: string; bg: string; music: string; boss: boolean }
  | { kind: 'quest'; id: string; isDone: boolean; isNew: boolean }
  | { kind: 'join'; who: string }
  | { kind: 'sound'; name: string }
  | { kind: 'end'; ending: string };

interface OpenTalk {
  id: string;
  /** Whom one speaks to. */
  who: string;
  /** The name of the page; empty for what one says to oneself about a thing. */
  node: string;
  /**
   * Looked up in TALKS by id and node, so a record holds only those two and resume finds the page
   * again.
   */
  page: TalkPage;
  /** Afterwards they answer what one has come for. */
  isGreeting: boolean;
}

/**
 * The face of the player is an index into this list: 0 one row on, 1 left, 2 right, 3 one row
 * back. It is kept in the state, so the order must not change; enter also tries the sides in this
 * order.
 */
const steps = [
  [0, 1],
  [-1, 0],
  [1, 0],
  [0, -1],
] as const;
/**
 * The most technique points that can be held. A rest fills them up, and smashing things may add
 * one.
 */
const mostTech = 5;

/** Where one gets off the train. */
const stops = Object.values(MAPS)
  .filter(
    ({ place, entities }) => place !== 'express' && entities.some(({ type, id }) => type === 'exit' && id === 'coach7'),
  )
  .map(({ id }) => id);

/** Walking, talking and whatever comes of it. Runs without a page; what is worth showing lies in `events`. */
export class Journey {
  readonly game: Game;
  readonly puzzles: Puzzles;
  readonly log: QuestLog;
  talk: OpenTalk | undefined;
  /**
   * Events pile up in order until take() fetches them; nothing is called back.
   */
  events: JourneyEvent[] = [];
  /** Whose techniques wait for the next fight. */
  techs: string[] = [];
  /**
   * Stays set after the battle is over, until endFight is called. What it was begun with is kept
   * beside it, so that a record can start the same fight again.
   */
  private fight: { battle: Battle; begun: BegunFight } | undefined;
  /** Whose end is being told, until the interface has told all of it. */
  ending: string | undefined;

  constructor(game: Game) {
    this.game = game;
    // Log and puzzles report back through these functions. Both must exist before the last step
    // below, since begin already starts a quest.
    this.log = new QuestLog(
      game,
      (event) => void this.events.push(event),
      (reward) => this.reward(reward),
    );
    this.puzzles = new Puzzles(game, {
      tell: (text) => this.tell(text),
      sound: (name) => void this.events.push({ kind: 'sound', name }),
      do: (deed) => this.do(deed),
      meet: (id) => void this.events.push({ kind: 'puzzle', id }),
    });
    // A state that already has a map is carried on; otherwise the story begins.
    if (game.state.map) this.resume();
    else this.begin();
  }

  /** As plain values, with the talk or the fight that one is in. */
  record(): GameState {
    const { talk, fight, ending } = this;
    // Only what is going on now is written. A look at a thing has an empty node and is left out,
    // so it is simply over after loading.
    const now: Moment = {
      ...(talk?.node && { talk: { id: talk.id, node: talk.node, isGreeting: talk.isGreeting } }),
      ...(fight && { fight: fight.begun }),
      ...(this.techs.length && { techs: this.techs }),
      ...(ending && { ending }),
    };
    // Lies over the game's own record and is cloned separately, because techs and the begun fight
    // are still live objects here.
    return { ...this.game.record(), ...(Object.keys(now).length && { now: structuredClone(now) }) };
  }

  /** A talk goes on at its page, whose deeds are done; a fight begins again as it began. */
  private resume(): void {
    const { now = {} } = this.game.state;
    // Removed once read, or later records would still carry a talk or fight that has long ended.
    delete this.game.state.now;
    const { talk, fight, techs = [], ending } = now;
    this.techs = [...techs];
    // A talk or page that no longer exists is dropped quietly, and one stands on the map again.
    const page = talk && TALKS[talk.id]?.nodes[talk.node];
    if (page) {
      this.talk = { ...talk, who: talk.id, page };
      this.events.push({ kind: 'talk' });
    }
    // Goes straight to beginFight, so the fight keeps its old seed and techniques and is not
    // counted a second time.
    if (fight && ENCOUNTERS[fight.encounter]) this.beginFight(fight);
    if (ending) this.end(ending);
  }
  private end(ending: string): void {
    this.ending = ending;
    this.events.push({ kind: 'end', ending });
  }

  private begin(): void {
    // The map has to be set first, because whatever asks for `map` reads it from the state.
    this.enter('coach7', 'S');
    this.log.start('ticket');
    this.openTalk('opening');
  }

  get map(): GameMap {
    return MAPS[this.game.state.map]!;
  }

  take(): JourneyEvent[] {
    // Hands over the array itself and puts a new one in its place, so later events do not slip
    // into what the caller is reading.
    const { events } = this;
    this.events = [];
    return events;
  }
  private tell(text: string): void {
    this.events.push({ kind: 'toast', text });
  }

  // ── Where things are ──

  private keyOf = ({ mark, at }: Entity, map = this.map.id) => `${map}_${mark}${at}`;

  /** Whether something stands there now: chests stay, open; beaten foes are gone until one comes back. */
  isThere(entity: Entity): boolean {
    if (!allHold(this.game, entity.when)) return false;
    const { flags } = this.game.state;
    const isSpent = flags[this.keyOf(entity)] !== undefined;
    // For foes and breakable things the flag means gone. Chests and spots remain and are only
    // marked as spent.
    if (entity.type === 'foe' || entity.type === 'destr') return !isSpent;
    return true;
  }
  isSpent = (entity: Entity): boolean => this.game.state.flags[this.keyOf(entity)] !== undefined;

  here(): Entity[] {
    return this.map.entities.filter((entity) => this.isThere(entity));
  }

  at(x: number, y: number): Entity | undefined {
    // The row is compared here because covers looks only along x. Where several things overlap,
    // the first in the map's list wins.
    return this.map.entities.find((entity) => entity.y === y && covers(entity, x) && this.isThere(entity));
  }

  isOpen(x: number, y: number): boolean {
    if (TILES[tileAt(this.map, x, y)]!.solid) return false;
    const entity = this.at(x, y);
    // Where a door is shut, there is wall.
    if (!entity) return this.map.marks[this.map.rows[y]![x]!]?.type !== 'exit';
    // One can stand only on these three. Anything else that is there blocks the tile, foes
    // included, which walk deals with before it asks.
    return ['spawn', 'exit', 'spot'].includes(entity.type);
  }

  /** Whether somebody says at a door why one cannot pass. */
  private isShut(map: string, { mark }: Entity): boolean {
    const start = TALKS[`shut_${map}_${mark}`]?.starts.find(({ conds }) => allHold(this.game, conds));
    // A door counts as shut when its talk has something to say but its start brings about no deed.
    return start !== undefined && start.node !== 'nothing' && start.acts.length === 0;
  }

  /** The way out of this map that leads to another, through as few as there are; through shut doors only if it must be. */
  exitTowards(target: string): Entity | undefined {
    // Tries the ways without shut doors first, so a longer open way is preferred to a short one
    // that is closed.
    return this.wayOut(target, (map, exit) => !this.isShut(map, exit)) ?? this.wayOut(target, () => true);
  }
  private wayOut(target: string, isPassable: (map: string, exit: Entity) => boolean): Entity | undefined {
    const exitsOf = (map: string) =>
      MAPS[map]!.entities.filter((one) => one.type === 'exit' && this.isThere(one) && isPassable(map, one));
    // Searches map by map in widening circles, so the first hit passes through the fewest maps.
    // Each entry carries the exit taken from the current map, which is the answer. The loop also
    // sees what is added to the queue while it runs.
    const seen = new Set([this.map.id]);
    const queue = exitsOf(this.map.id).map((first) => ({ first, map: first.id }));
    for (const { first, map } of queue) {
      if (map === target) return first;
      if (seen.has(map)) continue;
      seen.add(map);
      queue.push(...exitsOf(map).map(({ id }) => ({ first, map: id })));
    }
    return undefined;
  }

  enter(map: string, mark: string): void {
    const target = MAPS[map];
    if (!target) throw new Error(`no map is called ${map}`);
    const entity = target.entities.find((one) => one.mark === mark);
    if (!entity) throw new Error(`${map} has no ${mark}`);
    const { state } = this.game;
    // Must be asked before the state is changed below, or no map would ever look new.
    const isNew = state.map !== map;
    // Foes come back once one has been elsewhere, but for those of the story.
    if (isNew) this.refill(map);
    Object.assign(state, { map, x: entity.x, y: entity.y });
    const exit =
      entity.type === 'exit' ? steps.findIndex(([dx, dy]) => this.isFree(target, entity.x + dx, entity.y + dy)) : -1;
    // Whoever arrives by a door is set on the first free tile beside it and looks away from it.
    // With no free side they stay on the door.
    if (exit >= 0) {
      state.x += steps[exit]![0];
      state.y += steps[exit]![1];
      state.face = exit;
    }
    if (isNew) {
      this.events.push({ kind: 'map', map });
      // The first visit is remembered under 'map:' and brings 30 experience; later ones bring
      // nothing. The list of anchors reads the same mark for the stops of the train.
      if (!state.met.includes(`map:${map}`)) {
        state.met.push(`map:${map}`);
        this.game.addTrailExp(30);
      }
      if (target.place === 'express' && this.hasNews('crew')) this.tell('У самовара кто-то разговаривает');
      const arrival = TALKS[`at_${map}`];
      // Coming back to a map one is already on does not get this far, and a talk already heard is
      // not told again.
      if (arrival && this.hasNews(`at_${map}`)) this.openTalk(`at_${map}`);
    }
  }
  private isFree = (map: GameMap, x: number, y: number) => {
    // Looks only at the tiles, not at what stands on them, and works for a map that one is not on
    // yet.
    const sign = map.rows[y]?.[x];
    return sign !== undefined && TILES[sign] !== undefined && !TILES[sign].solid;
  };

  private refill(map: string): void {
    const { flags } = this.game.state;
    // Forgetting the flag is what brings them back. Foes marked 'once' keep theirs and stay
    // beaten.
    for (const entity of MAPS[map]!.entities)
      if ((entity.type === 'foe' && !entity.args.includes('once')) || entity.type === 'destr')
        delete flags[this.keyOf(entity, map)];
  }

  // ── Walking ──

  /** One tile; answers whether one has moved. */
  walk(face: number): boolean {
    const { state } = this.game;
    if (this.talk || this.fight) return false;
    // One turns even when the way is blocked, which is how one comes to face a wall or a person
    // and can then interact with it.
    state.face = face;
    const [dx, dy] = steps[face]!;
    const [x, y] = [state.x + dx, state.y + dy];
    const entity = this.at(x, y);
    // Running into a foe starts the fight without the bonus for hitting first, and one stays where
    // one is.
    if (entity?.type === 'foe') {
      this.meet(entity);
      return false;
    }
    if (!this.isOpen(x, y)) return false;
    // The position changes before doors and spots take effect, so leaveBy can count on standing on
    // the door's tile.
    state.x = x;
    state.y = y;
    if (entity?.type === 'exit') this.leaveBy(entity);
    else if (entity?.type === 'spot') this.tread(entity);
    return true;
  }

  private leaveBy(entity: Entity): void {
    // The first word of an exit names the mark where one arrives on the next map; without it, that
    // is X.
    const [mark = 'X'] = entity.args;
    const locked = TALKS[`shut_${this.map.id}_${entity.mark}`];
    // If the door has something to say, one does not go through. The step already taken is undone,
    // so one stands before it again.
    if (locked && this.openTalk(`shut_${this.map.id}_${entity.mark}`)) {
      const { state } = this.game;
      const [dx, dy] = steps[state.face]!;
      state.x -= dx;
      state.y -= dy;
      return;
    }
    this.events.push({ kind: 'sound', name: 'door' });
    this.enter(entity.id, mark);
  }

  /** Places where something happens once one stands on them. */
  private tread(entity: Entity): void {
    // Only spots marked 'once' are limited; others work at each step onto them.
    if (entity.args.includes('once') && this.isSpent(entity)) return;
    // A spot named after a fight starts it. It counts as spent only after a victory, when endFight
    // sets its key, so fleeing or losing leaves it in place.
    if (ENCOUNTERS[entity.id]) {
      this.meet(entity);
      return;
    }
    // Spent only if something was really said, so a spot whose conditions do not hold yet waits
    // for a later visit.
    if (this.openTalk(entity.id)) this.spend(entity);
  }
  private spend(entity: Entity): void {
    this.game.state.flags[this.keyOf(entity)] = 1;
  }

  /** What one looks at. */
  get ahead(): Entity | undefined {
    const { x, y, face } = this.game.state;
    const [dx, dy] = steps[face]!;
    return this.at(x + dx, y + dy) ?? undefined;
  }

  /** Talks to somebody, opens a chest, reads, turns a switch, or hits first. */
  interact(): boolean {
    if (this.talk || this.fight) return false;
    const entity = this.ahead;
    if (!entity) return this.lookAtWall();
    const { game } = this;
    switch (entity.type) {
      case 'npc':
        return this.openTalk(entity.id);
      case 'foe':
        // Whoever starts it this way hits first, which gives the party 0.1 more attack in
        // beginFight.
        this.meet(entity, true);
        return true;
      case 'doc':
        this.read(entity.id);
        return true;
      case 'chest':
        if (this.isSpent(entity)) return false;
        this.spend(entity);
        this.events.push({ kind: 'sound', name: 'chest' });
        // The id and the further words are all rewards, such as `credits:50` and then `tea:2`. An
        // empty id is left out.
        this.reward([entity.id, ...entity.args].filter(Boolean));
        game.addTrailExp(12);
        return true;
      case 'destr':
        this.spend(entity);
        this.events.push({ kind: 'sound', name: 'smash' });
        game.state.credits += 12;
        // Four times in ten a technique point comes back, up to the limit.
        if (game.random() < 0.4) game.state.tech = Math.min(mostTech, game.state.tech + 1);
        this.tell('12 кредитов');
        return true;
      case 'anchor':
        // Resting comes first, so the tea is announced before a talk may open over it.
        this.rest();
        this.confide();
        return true;
      case 'switch':
        return this.puzzles.turn(entity);
      case 'decor':
        // Words for this very kind of thing are preferred to the general ones for its id.
        return this.look(LOOKS[`${entity.id}:${entity.args[0]}`] ?? LOOKS[entity.id], entity);
      default:
        return false;
    }
  }

  /** The same thing always looks the same. */
  private look(lines: readonly string[] | undefined, { x, y }: { x: number; y: number }): boolean {
    // The place chooses the line: at x 3, y 2 with four lines, 31 % 4 = 3 gives the last. Without
    // lines there is no text, and nothing opens.
    const text = lines?.[(x * 7 + y * 5) % lines.length];
    if (!text) return false;
    const page = { who: 'me', text, acts: [], replies: [] };
    // The empty node marks it as a mere look. There are no replies and nothing follows, so any
    // answer closes it.
    this.talk = { id: 'look', who: 'me', node: '', page, isGreeting: false };
    this.events.push({ kind: 'talk' });
    return true;
  }
  private lookAtWall(): boolean {
    const { x, y, face } = this.game.state;
    const [dx, dy] = steps[face]!;
    const at = { x: x + dx, y: y + dy };
    // Beyond the edge of the map there is nothing to look at, and it is asked before the tile is
    // read.
    if (!this.map.rows[at.y]?.[at.x]) return false;
    const tile = tileAt(this.map, at.x, at.y);
    return this.look(LOOKS[`${tile}${this.map.place}`] ?? LOOKS[tile], at);
  }

  /** A samovar on a stand: everybody is well again, and one remembers the place. */
  private rest(): void {
    const { state } = this.game;
    // The whole roster recovers, not just the party. Energy is raised to 50, but whoever has more
    // keeps it.
    for (const entry of Object.values(state.roster)) {
      entry.hp = 1;
      entry.energy = Math.max(entry.energy, 50);
    }
    state.tech = mostTech;
    if (!state.met.includes(`anchor:${state.map}`)) {
      state.met.push(`anchor:${state.map}`);
      this.game.addTrailExp(20);
    }
    // There is only ever one home: the old mark goes out as the new one comes in. After a defeat,
    // wake looks for it.
    state.met = [...state.met.filter((one) => !one.startsWith('home:')), `home:${state.map}`];
    this.events.push({ kind: 'sound', name: 'tea' });
    this.tell('Горячий чай. Отряд отдохнул.');
  }
  /** Over tea, whoever has fought at one's side for a while begins in the middle. */
  private confide(): void {
    // The one with the most shared fights speaks first. Sorting does no harm to the party's order,
    // because confiding builds a new list each time.
    const [next] = this.game.confiding.sort((one, other) => this.game.sideBySide(other) - this.game.sideBySide(one));
    // If nobody has anything on their heart, the crew may talk among themselves, but only aboard
    // the express.
    const isSaid = next ? this.openTalk(`heart_${next}`) : this.map.place === 'express' && this.openTalk('crew');
    if (isSaid) this.events.push({ kind: 'sound', name: 'confide' });
  }
  /** Every place with a samovar that one has sat at, and wherever the train has stopped: nobody is left behind for good. */
  get anchors(): string[] {
    const { met, flags } = this.game.state;
    return Object.keys(MAPS).filter(
      (id) =>
        (met.includes(`anchor:${id}`) || (stops.includes(id) && met.includes(`map:${id}`))) &&
        (!flags.dark || MAPS[id]!.place === 'express'), // Nobody gets off in a tunnel.
    );
  }
  travel(map: string): boolean {
    if (!this.anchors.includes(map) || this.talk || this.fight) return false;
    const anchor = MAPS[map]!.entities.find(({ type }) => type === 'anchor')!;
    this.enter(map, anchor.mark);
    const { state } = this.game;
    // Looked for only after entering, since isOpen always asks about the current map. The samovar
    // blocks its own tile, so one is put beside it.
    const free = steps.find(([dx, dy]) => this.isOpen(anchor.x + dx, anchor.y + dy));
    if (free) Object.assign(state, { x: anchor.x + free[0], y: anchor.y + free[1] });
    return true;
  }

  read(id: string): void {
    const { docs } = this.game.state;
    // Experience comes only with the first reading, but the document's deeds are done each time.
    if (!docs.includes(id)) {
      docs.push(id);
      this.game.addTrailExp(10);
    }
    this.events.push({ kind: 'doc', id });
    for (const deed of DOCS[id]?.acts ?? []) this.do(deed);
  }

  // ── Talks ──

  /** Begins on the first page whose conditions hold; answers whether there is anything to say. */
  openTalk(id: string): boolean {
    const talk = TALKS[id];
    const start = talk?.starts.find(({ conds }) => allHold(this.game, conds));
    if (!talk || !start || start.node === 'nothing') return false;
    const { met, flags } = this.game.state;
    // Only people listed in FOLK can be strangers; talks of doors, places and fights never are.
    const isStranger = FOLK[id] !== undefined && !met.includes(id);
    // Whoever is sent to a stranger hears first what strangers always say.
    const greeting =
      isStranger && isErrandStep(start) ? talk.starts.find(({ conds }) => conds.length === 0) : undefined;
    const { node, acts } = greeting ?? start;
    // hasNews reads this flag to tell whether the page has been heard.
    flags[`told_${id}_${node}`] = 1;
    if (isStranger) {
      met.push(id);
      this.game.addTrailExp(8);
    }
    // Set before the deeds are done, because they look at the open talk. A deed may start a fight,
    // which closes the talk again, and then doPage finds no page to do.
    this.talk = { id, who: id, node, page: talk.nodes[node]!, isGreeting: greeting !== undefined };
    this.events.push({ kind: 'talk' });
    for (const act of acts) this.do(act);
    this.doPage();
    return true;
  }

  /** Whether somebody would say what one has not heard yet. */
  hasNews(id: string): boolean {
    // Judges only the start that would be chosen right now. A later one may be unheard and still
    // not count.
    const start = TALKS[id]?.starts.find(({ conds }) => allHold(this.game, conds));
    return (
      start !== undefined &&
      !['nothing', breath].includes(start.node) &&
      !this.game.state.flags[`told_${id}_${start.node}`]
    );
  }

  private doPage(): void {
    const page = this.talk?.page;
    for (const act of page?.acts ?? []) this.do(act);
  }

  /** Answers that can be given now. Without any, one goes on, or the talk is over. */
  get replies(): Reply[] {
    // The numbers given to answer() count within this filtered list, not within the page.
    return this.talk?.page.replies.filter(({ conds }) => allHold(this.game, conds)) ?? [];
  }

  /** Answers with one of `replies`, or goes on. */
  answer(which = 0): void {
    const { talk } = this;
    if (!talk) return;
    const reply = this.replies[which];
    const { cont } = talk.page;
    // A reply without a target ends the talk even if the page itself would go on; `cont` is used
    // only when no reply was picked.
    const next = reply ? reply.to : cont;
    const node = next ? TALKS[talk.id]!.nodes[next] : undefined;
    if (next && !node) throw new Error(`${talk.id} has no page ${next}`);
    if (node) {
      // The same object moves on to the next page, so the comparison further down can tell whether
      // a deed has opened another talk instead.
      Object.assign(talk, { node: next, page: node });
      this.game.state.flags[`told_${talk.id}_${next}`] = 1;
    } else this.talk = undefined;
    // The talk is handed over outright because it may already be closed, and a fight begun here
    // still needs to know where it came from.
    for (const act of reply?.acts ?? []) this.do(act, talk);
    if (node && this.talk === talk) this.doPage();
    // After a greeting the talk opens once more. The person is no stranger by now, so this time
    // the errand is answered. Otherwise an event without an open talk tells the interface to close
    // it.
    if (!this.talk && !this.fight && !(talk.isGreeting && this.openTalk(talk.id))) this.events.push({ kind: 'talk' });
  }

  // ── Deeds ──

  /** `credits:50`, `tea:2`, `cone:kitten`, `relics:1`. */
  private reward(words: readonly string[]): void {
    const things = Object.fromEntries(
      words.map((word) => {
        // A word without a value counts as 1. Numbers become numbers, while a value such as
        // `kitten` stays text, which is how a cone is named.
        const [id = '', value = '1'] = word.split(':');
        return [id, Number.isNaN(Number(value)) ? value : Number(value)];
      }),
    );
    this.game.give(things);
    const names = Object.entries(things).map(([id, count]) =>
      id === 'credits'
        ? creditsText(Number(count))
        : id === 'jade'
          ? `${count} нефрита`
          : id === 'cone'
            ? `световой конус «${CONES[count]!.name}»`
            : id === 'relics'
              ? 'реликвия'
              : `${itemName(id)}${Number(count) > 1 ? ` × ${count}` : ''}`,
    );
    if (names.length) this.tell(`Получено: ${names.join(', ')}`);
  }

  /** What talks, documents and puzzles bring about. */
  do(deed: string, talk = this.talk): void {
    // Verb, id and further words are parted by spaces: `set lamp 2` stores 2 under lamp, and `set
    // lamp` stores 1.
    const [verb = '', id = '', ...rest] = deed.split(/\s+/);
    const { game } = this;
    const { state } = game;
    const count = Number(rest[0] ?? 1);
    const deeds: Readonly<Record<string, () => void>> = {
      // Setting to 0 still leaves the flag in place, which isThere and isSpent would take for
      // present; only `clear` removes it.
      set: () => void (state.flags[id] = rest[0] ? count : 1),
      clear: () => void delete state.flags[id],
      more: () => void (state.flags[id] = (state.flags[id] ?? 0) + 1),
      give: () => this.reward([`${id}:${rest[0] ?? 1}`]),
      // Takes no more than there is, so asking for too much empties the store without an error.
      take: () => game.addItem(id, -Math.min(count, game.itemCount(id))),
      // With a number the quest goes to that step, without one it begins.
      quest: () => (rest[0] ? this.log.step(id, count) : this.log.start(id)),
      done: () => this.log.end(id),
      join: () => {
        game.join(id, Math.max(1, game.avgLevel()));
        this.events.push({ kind: 'join', who: id });
      },
      guest: () => {
        game.join(id, Math.max(1, game.avgLevel()), true);
        this.events.push({ kind: 'join', who: id });
      },
      part: () => game.part(id),
      // Remembers the talk, so that after a victory the conversation can open again.
      fight: () => this.begins({ encounter: id, talk: talk?.id }),
      go: () => this.enter(id, rest[0] ?? 'S'),
      doc: () => this.read(id),
      heal: () => this.rest(),
      path: () => void (state.mcPath = id as 'trail' | 'trail_p'),
      pet: () => {
        if (!state.pets.includes(id)) state.pets.push(id);
        state.pet = id;
        this.tell('С вами кто-то идёт.');
      },
      outfit: () => void (state.outfits.includes(id) || state.outfits.push(id)),
      exp: () => game.addTrailExp(Number(id)),
      sound: () => void this.events.push({ kind: 'sound', name: id }),
      end: () => {
        state.flags[`end_${id}`] = 1;
        this.end(id);
      },
    };
    const act = deeds[verb];
    // A misspelt verb stops with an error instead of being passed over.
    if (!act) throw new Error(`nobody can do ${deed}`);
    act();
  }

  // ── Fights ──

  private meet(entity: Entity, isFirst = false): void {
    // The key ties the fight to the thing on the map, which is marked as beaten after a win.
    // Fights that come from a deed have none.
    this.begins({ encounter: entity.id, key: this.keyOf(entity), isFirst });
  }

  turnTo(face: number): void {
    this.game.state.face = face;
  }

  /** Uses somebody's technique: it waits for the next fight. */
  useTech(who = this.game.state.party[0]!): boolean {
    const { state } = this.game;
    // Costs one point, and each member can wait with only one technique. Nobody outside the party
    // can use one.
    if (state.tech < 1 || this.techs.includes(who) || !state.party.includes(who)) return false;
    state.tech--;
    this.techs.push(who);
    return true;
  }

  private begins(how: Pick<BegunFight, 'encounter' | 'key' | 'talk' | 'isFirst'>): void {
    const { flags } = this.game.state;
    // Counted here and not in beginFight, because a fight resumed from a record goes through that
    // one as well.
    flags.fights = (flags.fights ?? 0) + 1;
    this.beginFight({ ...how, techs: this.techs, seed: Math.floor(this.game.random() * 1e9) + 1 });
  }

  private beginFight(begun: BegunFight): void {
    const { encounter: id, isFirst, techs, seed } = begun;
    const encounter = ENCOUNTERS[id];
    if (!encounter) throw new Error(`no fight is called ${id}`);
    // A fight without waves is one wave of its enemies.
    const { enemies, waves = [enemies ?? []], isFresh, ...rest } = encounter;
    if (isFresh) for (const entry of Object.values(this.game.state.roster)) entry.hp = 1;
    // A crew that trained more finds foes who did, too, but not by all of it.
    const more = Math.max(0, Math.floor((this.game.avgLevel() - readRow(waves[0]![0]!).lvl) / 2));
    // The same number of levels is added to every foe, half the lead of the party over the first
    // one, rounded down: an average of 20 against level 13 gives 3. A weaker party gets no easier
    // foes this way.
    const risen = waves.map((wave) =>
      wave.map((entry) => {
        const row = readRow(entry);
        return { ...row, lvl: row.lvl + more };
      }),
    );
    // Whoever has beaten somebody is tired the next time.
    const tired = Math.min(4, this.game.state.flags[`lost_${id}`] ?? 0);
    // Each earlier defeat shrinks the foes, up to four times: after two they have about 76% of
    // their health and 85% of their attack. The bonus for hitting first goes into a new list, so
    // the encounter's own data stays as it is.
    const battle = new Battle({
      ...rest,
      foeHp: 0.87 ** tired,
      foeAtk: 0.92 ** tired,
      waves: risen,
      party: this.game.partySpecs(),
      techs,
      seed,
      ...(isFirst && { allyBuff: [...(rest.allyBuff ?? []), ['atk', 0.1] as const] }),
    });
    // A new array, not an emptied one: the begun fight still holds the old one, and a record needs
    // it to start again with the same techniques.
    this.techs = [];
    this.talk = undefined;
    this.fight = { battle, begun };
    const { bg = this.map.bg, music = 'battle', boss = false } = encounter;
    this.events.push({ kind: 'fight', battle, encounter: id, bg, music, boss });
  }

  get battle(): Battle | undefined {
    return this.fight?.battle;
  }

  /** After the end of a fight. Whoever has lost wakes at the last samovar. */
  endFight(): Spoils | undefined {
    const { fight, game } = this;
    // Before the battle is over this changes nothing and answers undefined, just as after a defeat
    // or flight.
    if (!fight?.battle.over) return undefined;
    // Cleared first, since travelling is refused while a fight is open and wake relies on it.
    this.fight = undefined;
    const { battle, begun } = fight;
    const { encounter, key, talk } = begun;
    for (const hero of battle.heroes) {
      // Written back however the fight ended, with at least 15% health. Heroes without a roster
      // entry are passed over.
      const entry = game.state.roster[hero.id];
      if (entry) Object.assign(entry, { hp: Math.max(0.15, hp(hero)), energy: Math.round(hero.energy) });
    }
    if (!battle.result.win) {
      // Running away costs nothing more: no defeat is counted, one stays where one was, and the
      // foe is still there.
      if (battle.result.fled) return undefined;
      const { flags } = game.state;
      flags.losses = (flags.losses ?? 0) + 1;
      flags[`lost_${encounter}`] = (flags[`lost_${encounter}`] ?? 0) + 1;
      if (battle.enemies.some(({ id }) => ENEMIES[id]!.mind)) flags.lost_for_words = 1;
      this.wake();
      return undefined;
    }
    if (key) game.state.flags[key] = 1;
    game.state.flags[`won_${encounter}`] = 1;
    if (battle.result.understood) game.state.flags[`heard_${encounter}`] = 1;
    const spoils = takeSpoils(game, battle);
    // Taken before the counts go up, so that only those who have just become ready are announced.
    const before = new Set(game.confiding);
    for (const id of game.state.party) game.state.flags[`side_${id}`] = game.sideBySide(id) + 1;
    for (const id of game.confiding)
      if (!before.has(id)) this.tell(`За чаем: ${game.kitOf(id).name} хочет что-то сказать`);
    // A talk made for after this fight is preferred to the one it came from. Either is opened
    // after the flags are set, so its conditions can already see the victory.
    const after = TALKS[`after_${encounter}`] ? `after_${encounter}` : talk;
    if (after) this.openTalk(after);
    return spoils;
  }

  private wake(): void {
    const { state } = this.game;
    for (const entry of Object.values(state.roster)) entry.hp = 1;
    // Cuts off the five signs of 'home:' to get the map's id. Whoever has never rested is healed
    // and wakes on the spot.
    const home = state.met.find((one) => one.startsWith('home:'))?.slice(5);
    if (home) {
      // Entering puts one on the samovar's own tile; travelling there then moves one to a free
      // tile beside it.
      this.enter(home, MAPS[home]!.entities.find(({ type }) => type === 'anchor')!.mark);
      this.travel(home);
    }
    this.openTalk('lost');
  }

  // ── For whoever wants to know the way ──

  /** Ways over the map as it is now; past foes where there is no other. */
  ways(): GridWays {
    // Foes can be walked through in the plan but cost as much as 60 tiles, so a detour is taken
    // unless it is longer than that.
    const { rows } = this.map;
    const isFoe = (x: number, y: number) => this.at(x, y)?.type === 'foe';
    return new Ways({
      width: rows[0]!.length,
      height: rows.length,
      allowed: (x, y) => this.isOpen(x, y) || isFoe(x, y),
      cost: (x, y) => (isFoe(x, y) ? 60 : 1),
      corners: 'none',
    });
  }
}

/**
 * Turns the points of a battle into the share from 0 to 1 that the roster keeps.
 */
const hp = (hero: { hp: number; maxHp: number }) => hero.hp / hero.maxHp;
