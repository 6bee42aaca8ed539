/*
 * Plays a case by chance and by exhaustion, starting from its own solution. Two players replay a
 * random stretch of the steps and then go on at random, one by raw clicks, one by deeds; a third
 * does deeds as told but now and then falls back to an earlier save. The exhaustive part restores
 * one saved game again and again, tries one deed on one target in each copy and collects what got
 * no answer. Chance comes in as a generator, so a seeded one makes the choices repeatable.
 */
import type { Random } from '#lib/random.ts';
import type { Case, Verb } from '../records.ts';
import { Game, type SavedGame } from './game.ts';
import { act, type Target } from './pointer.ts';
import { type Played, type Step, Walkthrough } from './walkthrough.ts';

/** What a case's `solution.ts` exports for its trials. */
export interface Solved extends Played {
  steps: readonly Step[];
}

/** Somebody who clicks anywhere, from some point of the story on. */
export function clickAround(solved: Solved, random: Random, clicks = 2000): Walkthrough {
  const player = new Walkthrough(solved, Math.floor(random() * 1000));
  player.play(solved.steps.slice(0, Math.floor(random() * solved.steps.length)));
  for (let done = 0; done < clicks && !player.game.ended; done++) {
    const { game } = player;
    const { w, h } = game.look;
    game.click(Math.floor(random() * w), Math.floor(random() * h), random() < 0.25 ? 2 : 0, random() < 0.1);
    if (random() < 0.5) game.skipScene();
    game.update(0.05 + random() * 0.6);
  }
  player.settle();
  return player;
}

/** Somebody who does anything that can be done, with whatever he has. */
export function doAnything(solved: Solved, random: Random, deeds = 400): Walkthrough {
  const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)]!;
  const player = new Walkthrough(solved, Math.floor(random() * 1000));
  player.play(solved.steps.slice(0, Math.floor(random() * solved.steps.length)));
  for (let done = 0; done < deeds && !player.game.ended; done++) {
    // Taken anew in each round: a deed may end in a reload, which puts another Game into the
    // player.
    const { game } = player;
    if (game.mode !== 'room') player.do('drive');
    else if (game.dialog) player.do(`say ${pick(game.dialogOptions).id}`);
    else {
      const target = pick(targetsOf(game)).id;
      const verb = pick(['look', 'use', 'talk', 'exit']);
      player.do(random() < 0.45 && game.inv.length ? `${pick(game.inv)} > ${target}` : `${verb} ${target}`);
    }
  }
  return player;
}

/** Somebody who closes the window in the middle of scenes and talks, and comes back to where the bookmark was. */
export class Leaver extends Walkthrough {
  /** How often he has left. */
  times = 0;
  private readonly random: Random;

  constructor(solved: Solved, random: Random) {
    super(solved);
    // The base constructor has already settled a game before this is set. That works because
    // settling performs no deed, and only `deed` draws from the generator.
    this.random = random;
  }

  protected override deed(deed: string): boolean {
    const before = this.game.canSave && this.random() < 0.15 ? this.game.saveState() : undefined;
    const isDone = super.deed(deed);
    if (!before) return isDone;
    for (let frame = Math.floor(this.random() * 40); frame > 0; frame--) this.game.update(0.1);
    // If the game can be saved at this point, no scene was cut short and the deed stands.
    // Otherwise the earlier state comes back and the deed still counts as done, since `restore`
    // returns true; `play` repeats a step while its goal is unmet.
    if (this.game.canSave) return isDone;
    this.times++;
    return this.restore(before);
  }
}

export function targetsOf(game: Game): Target[] {
  const actors = game.visibleActors.flatMap((a): Target[] => {
    const h = game.actorHot(a);
    return h ? [{ kind: 'actor', id: a.id, h, a }] : [];
  });
  const hots = (game.room?.hot ?? []).filter(({ when }) => !when || when(game));
  return [...actors, ...hots.map((h): Target => ({ kind: 'hot', id: h.id, h })), ...game.inv.map(itemTarget)];
}
const itemTarget = (id: string): Target => ({ kind: 'item', id });

/** Every verb and every item on everything, as the story stands in a saved game: whatever gets no answer is told. */
export function unanswered({ ep, art }: Solved, saved: SavedGame): string[] {
  const silent: string[] = [];
  const first = restore(ep, saved, art);
  for (const { kind, id } of targetsOf(first)) {
    for (const deed of ['look', 'use', 'talk', ...Object.keys(ep.ITEMS)]) {
      if (deed === id) continue;
      // A fresh copy for each pair keeps the effects of one deed out of the next. The target must
      // therefore be looked up again in the copy, by kind as well as id.
      const game = restore(ep, saved, first.art);
      const isVerb = deed === 'look' || deed === 'use' || deed === 'talk';
      if (!isVerb) game.give(deed);
      const target = targetsOf(game).find((one) => one.kind === kind && one.id === id);
      if (!target) continue;
      act(game, isVerb ? (deed as Verb) : 'use', target, isVerb ? null : deed);
      hurryThrough(game);
      const happened = game.log.length > 0 || game.dialog || game.roomId !== saved.room || game.mode !== 'room';
      // An error line fills the log too, so without this search it would pass for an answer.
      const failure = game.log.find((entry) => entry.startsWith('script error'));
      if (!happened || failure) silent.push(`${saved.room}: ${deed} ${id} ${failure ?? ''}`.trim());
    }
  }
  return silent;
}

function restore(ep: Case, saved: SavedGame, art?: Game['art']): Game {
  const game = new Game(saved.seed, ep, art);
  ep.newGame(game);
  game.loadState(saved); // It takes a copy.
  return game;
}

function hurryThrough(game: Game): void {
  // Two rounds run even if the game looks idle; then it stops once nothing is under way, at the
  // latest after 400 rounds, which are 40 seconds of play.
  for (let step = 0; step < 400 && (step < 2 || game.busy || game.isApproaching); step++) {
    game.skipScene();
    game.update(0.1);
  }
}
