/*
 * Plays the game without a screen, one deed per call of `step`. A battle that is open comes first,
 * then a talk, then, for a curious player, whatever stands about, and last the journal's goal.
 * Walking stops as soon as a talk, a battle or another map comes up, and the next `step` deals
 * with that. `step` answers false when there is no goal left, and an error is thrown when a goal
 * cannot be reached, so a broken map does not pass for a finished journey.
 */
import { mostTrace } from './data/costs.ts';
import { ENEMIES } from './data/enemies.ts';
import { FOLK } from './data/folk.ts';
import { playOn } from './rules/auto.ts';
import type { Battle } from './rules/battle.ts';
import { Game } from './rules/game.ts';
import { Journey } from './rules/journey.ts';
import type { Entity } from './rules/maps.ts';
import { applyUp, ascend, ascInfo, learn } from './rules/progression.ts';

/**
 * The index is the facing that `journey.walk` takes, so the order matters: from (4, 4) to (4, 5)
 * is 0, to (3, 4) is 1.
 */
const steps = [
  [0, 1],
  [-1, 0],
  [1, 0],
  [0, -1],
] as const;

/** Somebody who follows the journal, answers what leads on, and teaches the crew whatever there are books for. */
export class TestPlayer {
  journey: Journey;
  deeds = 0;
  losses = 0;
  readonly log: string[] = [];
  /**
   * How often each reply was given, by talk and text; `speak` uses it to get out of circles.
   */
  private readonly answered = new Map<string, number>();

  /** Talks to everybody, opens chests, reads and fights whatever stands about. */
  isCurious = false;
  private readonly seen = new Set<string>();

  constructor(seed = 1, isCurious = false) {
    this.journey = new Journey(new Game({ seed }));
    this.isCurious = isCurious;
  }

  /** How it ended, or nothing yet. */
  get ending(): string {
    return ['out', 'on', 'gift'].find((end) => this.game.state.flags[`end_${end}`]) ?? '';
  }

  get game(): Game {
    return this.journey.game;
  }

  /** Puts the journey aside as a save, and goes on from it. */
  reload(): void {
    // Going through JSON gives the new game a copy that shares no objects with the old one and
    // holds only what a written save could. `answered` and `seen` stay with the player.
    const record = JSON.parse(JSON.stringify(this.journey.record()));
    this.journey = new Journey(new Game({ state: record }));
  }

  /** One deed; answers whether there was anything to do. */
  step(quest?: string): boolean {
    this.deeds++;
    const { journey } = this;
    journey.take();
    if (journey.battle) return this.fight();
    if (journey.talk) return this.speak();
    if (this.isCurious && this.lookAround()) return true;
    const goal = quest ? this.goalOf(quest) : journey.log.goal;
    if (!goal) return false;
    return this.go(goal.map, goal.mark);
  }

  private lookAround(): boolean {
    const { journey } = this;
    const kinds = ['anchor', 'chest', 'npc', 'doc', 'destr', 'foe'];
    for (const entity of journey.here()) {
      const key = `${journey.map.id}${entity.mark}${entity.at}`;
      if (!kinds.includes(entity.type) || this.seen.has(key) || (entity.type === 'foe' && this.isHurt())) continue;
      // Whoever leads on is spoken to when the journal says so.
      if (FOLK[entity.id]?.foe || !this.wayTo(entity)) continue;
      // Noted before the walk, so one cut short by a talk or a fight is not begun again.
      this.seen.add(key);
      return this.walkTo(entity);
    }
    return false;
  }
  private isHurt(): boolean {
    const { party, roster } = this.game.state;
    const isLow = party.some((key) => roster[key]!.hp < 0.5);
    if (isLow && this.journey.anchors.includes(this.journey.map.id)) this.journey.do('heal');
    // Read again, because the heal may have changed it; without an anchor here the crew stays hurt
    // and `lookAround` passes foes by.
    return isLow && party.some((key) => roster[key]!.hp < 0.5);
  }

  private goalOf(quest: string) {
    const { flags } = this.game.state;
    // The pin steers the journal to this quest for one reading and is then removed. The goal may
    // still belong to another quest, hence the comparison below.
    flags[`pin_${quest}`] = 1;
    const { goal } = this.journey.log;
    delete flags[`pin_${quest}`];
    return goal?.quest === quest ? goal : undefined;
  }

  private fight(): boolean {
    const { journey } = this;
    const battle = journey.battle!;
    battle.start();
    while (battle.canAct()) if (!this.understand(battle)) playOn(battle);
    const { win, understood } = battle.result;
    if (!win) this.losses++;
    const foes = battle.foes.map(({ id, lvl }) => `${id}:${lvl}`).join(' ');
    this.log.push(
      `${understood ? 'heard' : win ? 'won' : 'LOST'} ${battle.clock.turns}t lvl ${this.game.avgLevel()} down ${battle.fh.down} ${foes}`,
    );
    journey.endFight();
    this.learn();
    return true;
  }

  /** Says what a boss waits for, if whoever's turn it is can say it. */
  private understand(battle: Battle): boolean {
    const foe = battle.enemies.find(({ id }) => ENEMIES[id]!.mind);
    // `understood` is the index of the tag wanted next: with two tags and `understood` at 1 it is
    // the second. Past the end there is none, and `playOn` takes the turn.
    const tag = foe && ENEMIES[foe.id]!.mind!.need[foe.understood];
    if (!tag || !battle.actor!.kit!.contact.some((one) => one.tag === tag)) return false;
    battle.act({ kind: 'talk', tag, target: foe.n });
    return true;
  }

  /** Books, phases and traces, as far as they go. */
  learn(): void {
    const { game } = this;
    for (const key of game.state.party) {
      const info = ascInfo(game, key)!;
      // What is missing is smelted.
      for (const id of info.synth ? info.short : [])
        while (game.itemCount(id) < info.cost!.items[id]!) if (!game.synth(id)) break;
      ascend(game, key);
      const { lvl } = game.state.roster[key]!;
      // Highest first: at level 10 with a cap of 12 it tries 12, then 11, and stops at the first
      // that works.
      for (let target = Math.min(lvl + 3, game.levelCap(key)); target > lvl; target--)
        if (applyUp(game, key, target)) break;
    }
    // One level of each ability after the other.
    for (let level = 1; level < mostTrace; level++)
      for (const key of game.state.party)
        for (const which of [0, 1, 2, 3] as const)
          if (game.state.roster[key]!.traces[which] === level) learn(game, key, which);
    const { party, roster } = game.state;
    // Four who go well together, once there are more.
    const wanted = ['sabrel', 'ilyena', 'kestrin', 'trail', 'pellin', 'orlec'].filter((key) => roster[key]).slice(0, 4);
    // The party is replaced when somebody wanted is missing, not for a different order alone.
    if (wanted.length > party.length || wanted.some((key) => !party.includes(key))) game.state.party = wanted;
  }

  private speak(): boolean {
    const { journey } = this;
    const { talk, replies } = journey;
    // A reply with acts is worth 2, one that leads on 1, any other 0, less 3 for each time it was
    // given. Used once, the best falls to -1, behind a fresh 0.
    const worth = replies.map(({ acts, to, text }) => {
      const times = this.answered.get(`${talk!.id}:${text}`) ?? 0;
      return (acts.length ? 2 : to ? 1 : 0) - times * 3;
    });
    // Without replies `indexOf` gives -1, which becomes 0, so the talk is still answered.
    const best = Math.max(0, worth.indexOf(Math.max(...worth)));
    if (replies[best]) {
      const key = `${talk!.id}:${replies[best].text}`;
      this.answered.set(key, (this.answered.get(key) ?? 0) + 1);
    }
    journey.answer(best);
    return true;
  }

  /** On foot, or by the samovars that are known. */
  private go(map: string, mark: string): boolean {
    const { journey } = this;
    if (journey.map.id !== map) {
      const exit = journey.exitTowards(map);
      if (exit) return this.walkTo(exit);
      if (journey.travel(map)) return true;
      // Travel comes first in the condition, since the exit is looked up from the map where one
      // then stands.
      for (const stop of journey.anchors) if (journey.travel(stop) && journey.exitTowards(map)) return true;
      throw new Error(`no way from ${journey.map.id} to ${map}`);
    }
    const entities = journey.here().filter((entity) => entity.mark === mark);
    const entity = entities.find((one) => this.wayTo(one));
    if (!entity) throw new Error(`${map} has no ${mark} within reach`);
    return this.walkTo(entity);
  }

  private wayTo({ x, y }: Entity) {
    const { state } = this.game;
    // Already beside it, so the way is empty; a diagonal neighbour counts 2 and still needs a
    // step.
    if (Math.abs(state.x - x) + Math.abs(state.y - y) === 1) return [];
    const isBeside = (px: number, py: number) => Math.abs(px - x) + Math.abs(py - y) === 1;
    return this.journey.ways().find(state, isBeside, { isBlocked: (px, py) => this.isTrap(px, py) });
  }
  /**
   * Spots and exits are kept off the way, so that none is set off in passing. An exit can still be
   * the target, since the way ends beside it.
   */
  private isTrap(x: number, y: number): boolean {
    const entity = this.journey.at(x, y);
    return entity?.type === 'spot' || entity?.type === 'exit';
  }

  private walkTo(entity: Entity): boolean {
    const { journey } = this;
    const { state } = this.game;
    const way = this.wayTo(entity);
    if (!way) throw new Error(`no way to ${entity.mark} in ${journey.map.id}`);
    const map = journey.map.id;
    for (const place of way) {
      const face = steps.findIndex(([dx, dy]) => state.x + dx === place.x && state.y + dy === place.y);
      if (!journey.walk(face)) return true; // Somebody stood in the way.
      if (journey.talk || journey.battle || journey.map.id !== map) return true;
    }
    // The last step goes at the entity itself. That alone may open a talk or change the map, so
    // `interact` follows only if nothing happened.
    const face = steps.findIndex(([dx, dy]) => state.x + dx === entity.x && state.y + dy === entity.y);
    journey.walk(face);
    if (!journey.talk && !journey.battle && journey.map.id === map) journey.interact();
    return true;
  }
}
