/*
 * Plays a computer player's whole turn as nested generators, which `begin` wraps in a runner. A
 * yielded null is a mere pause, while a yielded battle is one against a person and stops the run.
 * The caller must bring that battle to its end before it runs on, because the generator continues
 * right behind the yield. Towns act first, then heroes with the leader in front, then towns with a
 * visitor once more. All of them share one `Turn`, whose events are handed out after each run.
 */
import { choose, fightOut, isOver } from '../../battle/ai.ts';
import { act, begin as begun, create, result } from '../../battle/battle.ts';
import { afterBattle, answerTown, engage, step } from '../adv.ts';
import { type PlannedWay, path } from '../ground.ts';
import * as Heroes from '../heroes.ts';
import * as Holdings from '../holdings.ts';
import { isFoe } from '../realm.ts';
import type { BattleOrigin, Caravan, GameEvent, GameState, Hero, MapObject } from '../types.ts';
import { answer } from '../visits.ts';
import { chooseWay, handOver, isWarned, leader, leaveGarrison, leaveGate, mustStay, takeGarrison } from './heroes.ts';
import { AI, type Errands, type Turn } from './plan.ts';
import { threatened, townTurn } from './towns.ts';

// A computer player's turn, in pieces: between two of them the map may be drawn.

type BattleEvent = Extract<GameEvent, { t: 'battle' }>;

export interface Progress {
  /**
   * What has happened since the run before; each event is handed over once.
   */
  events: GameEvent[];
  /** A person is attacked: the interface lets this battle be fought, calls `afterBattle`, and goes on. */
  battle: BattleEvent | null;
  done: boolean;
}
export interface Runner {
  /** Goes on for some milliseconds. */
  run(ms?: number): Progress;
}

/**
 * For a hero the target is an index into `state.heroes`, otherwise the id of a map object. A place
 * without an owner, or with a negative one, counts as undefended by a person.
 */
const isDefended = (state: GameState, { kind, target }: BattleOrigin): boolean => {
  const owner = kind === 'hero' ? state.heroes[target]?.owner : state.map.objs.find(({ id }) => id === target)?.owner;
  return owner !== undefined && owner >= 0 && state.players[owner]?.human === true;
};

/** Fights it out at once, for whoever does not watch. */
export function resolve(state: GameState, { setup, from }: BattleEvent): GameEvent[] {
  const battle = create(setup);
  fightOut(battle);
  return afterBattle(state, battle, result(battle), from);
}

/** A town that was just won hires whom it can: it will be asked for again. */
function takeOver(turn: Turn, id: number): void {
  const town = Holdings.list(turn.state, turn.pid).find((one) => one.id === id);
  if (!town) return;
  // The list from the start of the turn was made before this town was won, so it is drawn up anew
  // before the town acts on it.
  turn.threats = threatened(turn);
  townTurn(turn, town);
  const hero = Holdings.visitor(turn.state, town);
  if (hero) leaveGarrison(hero, town);
}

/** Deals with all that a deed has brought: questions are answered, battles fought. */
function* settle(turn: Turn, events: readonly GameEvent[]): Generator<BattleEvent | null> {
  const { state } = turn;
  turn.events.push(...events);
  for (const event of events) {
    if (event.t === 'townTaken' && event.player === turn.pid) takeOver(turn, event.town);
    if (event.t !== 'battle') continue;
    // The outcome of a person's battle is not settled here, as it is fought outside. Other battles
    // are played action by action with a pause after each, and what they bring goes through
    // `settle` again.
    if (isDefended(state, event.from)) yield event;
    else {
      const battle = create(event.setup);
      begun(battle);
      while (!isOver(battle)) {
        act(battle, choose(battle));
        yield null;
      }
      yield* settle(turn, afterBattle(state, battle, result(battle), event.from));
    }
  }
  // Read after the events, because a battle among them may have raised the question. Each answer
  // is settled in turn, so a chain of questions is worked off to its end.
  const { pending } = state;
  if (!pending || state.heroes[pending.hero]!.owner !== turn.pid) return;
  if (pending.kind === 'town') yield* settle(turn, answerTown(state, true));
  else if (pending.kind === 'chest')
    yield* settle(turn, answer(state, state.players[turn.pid]!.res.gold < AI.rich ? 'gold' : 'xp'));
  else yield* settle(turn, answer(state, pending.ai));
}

function* follow(turn: Turn, hero: Hero, way: PlannedWay): Generator<BattleEvent | null> {
  const { state } = turn;
  for (const { c, r, day } of way.steps) {
    // Steps with a day above 0 belong to later turns. The other tests are repeated before each
    // step because settling the one before may have killed the hero or ended the game.
    if (day > 0 || !hero.alive || state.over || isWarned(turn, hero, way)) return;
    const done = step(state, hero, c, r);
    if (!done.ok) return;
    // Noted after the step but before its events are settled, so a difference later on means that
    // an event moved the hero, not the step itself.
    const [l, x, y] = [hero.l, hero.c, hero.r];
    yield* settle(turn, done.ev);
    yield null;
    // Thrown elsewhere, or held up.
    if (hero.l !== l || hero.c !== x || hero.r !== y || done.ev.some(({ t }) => t === 'battle' || t === 'pending'))
      return;
  }
  // Visits and walks are complete on arrival; the other kinds still need a deed at the goal.
  if (!hero.alive || !way.target || way.kind === 'visit' || way.kind === 'walk') return;
  // Diagonal neighbours count as beside, since the larger of the two distances is taken.
  const isBeside = Math.max(Math.abs(way.target.c - hero.c), Math.abs(way.target.r - hero.r)) <= 1;
  if (way.kind === 'meet') handOver(hero, way.target as Hero);
  else if (isBeside) yield* settle(turn, engage(state, hero, way.target as MapObject | Hero | Caravan, way.kind));
}

/** Whoever keeps a place leaves it only for enemies who come too near, and goes back. */
function* keepPlace(turn: Turn, hero: Hero): Generator<BattleEvent | null> {
  const { state } = turn;
  const { c, r, l, rad } = hero.patrol!;
  const foe = state.heroes.find(
    (other) =>
      other.alive &&
      other.l === l &&
      isFoe(state, hero.owner, other.owner) &&
      Math.max(Math.abs(other.c - c), Math.abs(other.r - r)) <= rad,
  );
  // The foe is sought in a square around the post, not around the hero. With none there, the post
  // itself is the goal, which brings a strayed hero back.
  const goal = foe ?? { c, r };
  const way = path(state, hero, goal.c, goal.r, { knowsAll: true });
  if (way) yield* follow(turn, hero, way);
  Heroes.autoUp(state, hero);
}

function* heroTurn(turn: Turn, hero: Hero): Generator<BattleEvent | null> {
  const { state } = turn;
  if (hero.patrol) {
    yield* keepPlace(turn, hero);
    return;
  }
  // Goals already chosen this turn, handed to `chooseWay` with each decision.
  const tried = new Set<string>();
  for (let decision = 0; decision < AI.heroDecisions && hero.alive && !state.over; decision++) {
    const home = Holdings.list(state, turn.pid).find((town) => Holdings.visitor(state, town) === hero);
    if (home) {
      takeGarrison(turn, hero, home);
      leaveGarrison(hero, home);
    }
    yield* settle(turn, leaveGate(turn, hero));
    // Leaving the gate can bring on a battle, so hero and game are checked again.
    if (!hero.alive || state.over) return;
    const way = yield* chooseWay(turn, hero, tried);
    // A duel is allowed even to a hero who would otherwise have to stay and hold the town.
    if (!way || (home && way.kind !== 'duel' && mustStay(turn, hero, home))) return;
    const goal = way.steps.at(-1);
    const before = `${hero.c},${hero.r}`;
    if (way.target)
      tried.add(
        `${way.kind === 'visit' && goal ? goal.c : way.target.c},${way.kind === 'visit' && goal ? goal.r : way.target.r}`,
      );
    else if (goal) tried.add(`${goal.c},${goal.r}`);
    yield* follow(turn, hero, way);
    Heroes.autoUp(state, hero);
    // Ends a hero who neither moved nor has a full step left. One who stood still with steps to
    // spare may decide again, within the limit of the loop.
    if (before === `${hero.c},${hero.r}` && hero.steps < 1) return;
    yield null;
  }
}

function* wholeTurn(turn: Turn): Generator<BattleEvent | null> {
  const { state, pid } = turn;
  for (const hero of Heroes.heroesOf(state, pid)) {
    Heroes.autoUp(state, hero);
    Heroes.wearBest(hero);
    Heroes.collect(state, hero);
  }
  turn.threats = threatened(turn);
  for (const town of Holdings.list(state, pid)) {
    townTurn(turn, town);
    yield null;
  }
  // Chosen anew, because the towns may have hired heroes or changed armies since `begin`.
  turn.main = leader(state, pid)?.id ?? null;
  // The difference is nonzero only for the leader, who moves to the front; the stable sort keeps
  // the others in order.
  const order = Heroes.heroesOf(state, pid).sort((a, b) => Number(b.id === turn.main) - Number(a.id === turn.main));
  for (const hero of order) yield* heroTurn(turn, hero);
  // Whoever came home brings work for the town.
  for (const town of Holdings.list(state, pid)) {
    if (Holdings.visitor(state, town)) townTurn(turn, town);
    yield null;
  }
}

/** Starts a computer player's turn. Whoever runs it calls `endTurn` when it is done. */
export function begin(state: GameState, pid: number, errands: Errands = {}): Runner {
  const main = leader(state, pid)?.id ?? null;
  const turn: Turn = { state, pid, main, threats: [], level: { days: 2 }, events: [], errands };
  const deeds = wholeTurn(turn);
  let isDone = false;
  return {
    run(ms = Number.POSITIVE_INFINITY) {
      const until = performance.now() + ms;
      let battle: BattleEvent | null = null;
      // Time is looked at between pieces, so a piece that has begun runs past the limit. With 0
      // milliseconds nothing is done, and without a limit the run goes on to a battle or the end.
      while (!isDone && !battle && performance.now() < until) {
        const { done, value } = deeds.next();
        if (done) isDone = true;
        else battle = value;
      }
      const { events } = turn;
      // A new array, not an emptied one, so the list being returned stays as it is when the turn
      // goes on.
      turn.events = [];
      return { events, battle, done: isDone };
    },
  };
}

/** Nothing of the ground is remembered from one decision to the next. */
export const forget = (_map: GameState['map']): void => {};
