import type { Art } from '../art.ts';
import type { Case, Verb } from '../records.ts';
import { Game, type SavedGame } from './game.ts';
import { act, type Target } from './pointer.ts';

/** Something the story needs, and what one does for it, line by line; see `Walkthrough`. */
export interface Step {
  name: string;
  isDone(game: Game): unknown;
  deeds: string;
}

/** From a room to another: the hotspot that leads there, and what is answered when it asks (`car say north`). */
export type Routes = Readonly<Record<string, Readonly<Record<string, string>>>>;

export interface Played {
  ep: Case;
  routes: Routes;
  /** Pictures that others have painted already. */
  art?: Art;
}

/**
 * Plays a case without a page. A deed is a line:
 *
 *     at street            goes there, by the case's routes
 *     look door            look, use, talk, exit: a hotspot, an actor or an item
 *     gun > cheesePile     one's item on a hotspot, an actor or another item
 *     say swiss            gives an answer of the open conversation; `bye` also ends any
 *     wait 3               lets seconds pass
 *     drive                plays the game within the game to its end
 *     reload               saves, closes the window and comes back
 *
 * `… if flag`, `… if !flag`, `… if has item`, `… if !has item` make it depend. What cannot be done is passed over, so that
 * the same lines finish a game that somebody else has begun.
 */
export class Walkthrough {
  game: Game;
  /** Saves and loads at every change of the room. */
  reloads = true;
  /** What could not be done, for whoever looks for a fault. */
  missed: string[] = [];
  private readonly ep: Case;
  private readonly routes: Routes;
  private lastRoom = '';
  /** Where the game had kept itself when the window was closed. */
  private readonly cameBack = new Set<string>();

  constructor({ ep, routes, art }: Played, seed = 1) {
    this.ep = ep;
    this.routes = routes;
    this.game = new Game(seed, ep, art);
    ep.newGame(this.game);
    this.settle();
  }

  /** Does all steps in their order, each as often as it needs. */
  play(steps: readonly Step[], tries = 4): void {
    for (const { name, isDone, deeds } of steps) {
      for (let attempt = 0; !isDone(this.game); attempt++) {
        this.finishOthers();
        if (attempt === tries) throw new Error(`Stuck at "${name}": ${this.describe()}`);
        this.do(deeds, () => Boolean(isDone(this.game)));
      }
    }
  }

  /** Ends what somebody else has begun: a drive, a conversation. */
  private finishOthers(): void {
    if (this.game.mode !== 'room') this.playMode();
    this.leaveTalk();
    this.settle();
  }

  describe(): string {
    const { roomId, inv, flags, log, dialog } = this.game;
    const said = log.slice(-12).join('\n');
    return `${roomId}, ${dialog?.id}, ${inv}\n${JSON.stringify(flags)}\nmissed: ${this.missed.slice(-8).join('; ')}\n${said}`;
  }

  do(deeds: string, isEnough: () => boolean = () => false): void {
    for (const line of deeds.split('\n')) {
      const [deed = '', condition] = line.split('#')[0]!.trim().split(' if ');
      if (!deed || (condition && !this.holds(condition.trim()))) continue;
      if (!this.deed(deed.trim())) this.missed.push(`${this.game.roomId}: ${deed}`);
      this.settle();
      if (isEnough()) return;
    }
  }

  private holds(condition: string): boolean {
    const isNot = condition.startsWith('!');
    const [word, item] = condition.replace('!', '').split(' ');
    const { game } = this;
    return (word === 'has' ? game.has(item!) : Boolean(game.flags[word!])) !== isNot;
  }

  protected deed(deed: string): boolean {
    const { game } = this;
    const [item, on] = deed.split(' > ');
    if (on) {
      const target = this.find(on);
      if (!target || !game.has(item!)) return false;
      act(game, 'use', target, item!);
      return true;
    }
    const [verb = '', id = ''] = deed.split(' ');
    if (verb === 'at') return this.goTo(id);
    if (verb === 'say') return this.answer(id);
    if (verb === 'drive') return this.playMode();
    if (verb === 'reload') return this.game.canSave && this.restore();
    if (verb === 'wait') {
      for (let passed = 0; passed < Number(id); passed += 0.1) game.update(0.1);
      return true;
    }
    const target = this.find(id);
    if (target) act(game, verb as Verb, target);
    return target !== undefined;
  }

  protected answer(id: string): boolean {
    const { game } = this;
    if (id !== 'bye') return game.talks.choose(id);
    const options = game.dialogOptions;
    const last = options.find(({ id: one }) => one === 'bye') ?? options.find(({ end }) => end) ?? options.at(-1);
    return last !== undefined && game.talks.choose(last.id);
  }

  protected playMode(): boolean {
    for (let step = 0; step < 6000 && this.game.mode !== 'room'; step++) {
      this.game.drive?.autoplay?.();
      this.game.skipScene();
      this.game.update(0.05);
    }
    return this.game.mode === 'room';
  }

  /** What the player could click on. */
  find(id: string): Target | undefined {
    const { game } = this;
    if (game.dialog || game.mode !== 'room') return undefined;
    const actor = game.visibleActors.find((one) => one.id === id);
    const h = actor && game.actorHot(actor);
    if (h) return { kind: 'actor', id, h, a: actor };
    const hot = game.room?.hot.find((one) => one.id === id && (!one.when || one.when(game)));
    if (hot) return { kind: 'hot', id, h: hot };
    return game.has(id) ? { kind: 'item', id } : undefined;
  }

  protected goTo(room: string): boolean {
    this.leaveTalk();
    for (let doors = 0; this.game.roomId !== room && doors < 8; doors++) {
      const [door, answer] = this.doorTo(room);
      const target = door && this.find(door);
      if (!target) return false;
      const before = this.game.roomId;
      act(this.game, 'exit', target);
      this.settle();
      this.tell(answer);
      if (this.game.roomId === before) return false;
    }
    return this.game.roomId === room;
  }

  /** Tells the driver where to go, or whoever asks nothing more. */
  protected tell(answer?: string): void {
    if (answer && this.game.dialog && this.answer(answer)) this.settle();
    this.leaveTalk();
  }

  protected leaveTalk(): void {
    for (let tries = 0; this.game.dialog && tries < 4; tries++) {
      if (!this.answer('bye')) return;
      this.settle();
    }
  }

  /** The first door on the shortest way, and the answer that opens it. */
  protected doorTo(goal: string): string[] {
    const reached = new Map<string, string>();
    const waiting = [this.game.roomId];
    for (const room of waiting) {
      for (const [next, door] of Object.entries(this.routes[room] ?? {})) {
        if (reached.has(next) || next === this.game.roomId) continue;
        reached.set(next, reached.get(room) ?? door);
        waiting.push(next);
      }
    }
    return reached.get(goal)?.split(' say ') ?? [];
  }

  /** Hurries through scenes until the player has something to decide. */
  settle(): void {
    for (let step = 0; step < 3000; step++) {
      const { game } = this;
      const isUnderWay = game.isApproaching || game.actors[game.player]?.path || game.drive?.passes;
      const isOver = !game.busy && !isUnderWay && game.fade <= 0;
      if (isOver && step > 0) break;
      game.skipScene();
      game.update(0.1);
      this.comeBack();
    }
    if (this.reloads && this.game.roomId !== this.lastRoom && this.game.canSave) this.restore();
  }

  /** Whoever closes the window in the middle of a scene begins again where the game has kept itself. */
  private comeBack(): void {
    const { events } = this.game;
    const kept = events.find((event) => event.t === 'autosave');
    this.game.events = [];
    const state = JSON.stringify([kept?.state.room, kept?.state.f]);
    if (!kept || !this.reloads || this.cameBack.has(state)) return;
    this.cameBack.add(state);
    this.restore(kept.state);
  }

  protected restore(state = this.game.saveState()): boolean {
    const { game } = this;
    const saved = JSON.parse(JSON.stringify(state)) as SavedGame;
    const loaded = new Game(saved.seed, this.ep, game.art);
    this.ep.newGame(loaded);
    loaded.loadState(saved);
    loaded.bubbles.log = [...game.log];
    this.lastRoom = loaded.roomId;
    this.game = loaded;
    return true;
  }
}
