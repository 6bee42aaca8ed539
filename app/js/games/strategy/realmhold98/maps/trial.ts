/*
 * Judges a map document in two ways: by running real games on it and by following the text of its
 * scenes. readScenes() and playOut() start games from definitionOf() and drive them, with hurry()
 * and settle() clearing the questions and battles that would hold a turn up. leadsTo() and
 * happens() only read: the first gathers each block that can be reached, the second keeps to the
 * branches the present flags and owners would choose. mayBeWon() builds on leadsTo().
 */
import * as Adventure from '../rules/adv.ts';
import { begin, resolve } from '../rules/ai/turn.ts';
import { newGame } from '../rules/new-game.ts';
import { byTag } from '../rules/realm.ts';
import * as Script from '../rules/script.ts';
import { advance, block, eventsOf, proceed } from '../rules/script.ts';
import type { GameEvent, GameState, MapDocument, PlayDefinition } from '../rules/types.ts';
import { answer } from '../rules/visits.ts';

// Tries maps without a screen: every scene is read with every answer, and computers play all seats.

export const definitionOf = (doc: MapDocument, isHuman = false, seed = 7): PlayDefinition => ({
  doc,
  seed,
  difficulty: 'normal',
  slots: doc.players.map(({ factions }, at) => ({
    human: isHuman && at === 0,
    faction: factions[0] ?? 'league',
    color: at,
  })),
});

/** Reads all scenes; answers what is wrong with them. */
export function readScenes(doc: MapDocument): string[] {
  // A Set, because the same fault can turn up under all three choices.
  const wrong = new Set<string>();
  const { state: first } = newGame(definitionOf(doc, true));
  for (const event of eventsOf(first)) {
    if (block(doc.scenes, event.go) === null) wrong.add(`no @${event.go}`);
    for (const choice of [0, 1, 2]) {
      // A new game for each choice, so flags and changes from one reading do not reach the next.
      const { state } = newGame(definitionOf(doc, true));
      // Drops the opening scene and replaces the queue, so that only the block under test runs.
      state.scene = null;
      Object.assign(state.script, { queue: [{ label: event.go, pc: 0, player: 0, hero: null }], run: null });
      const events: GameEvent[] = [];
      proceed(state, events);
      // The same choice answers every question of one reading. The limit of 60 pages ends a scene
      // that goes round in circles, which is then reported as not ending.
      for (let page = 0; state.scene && page < 60; page++) events.push(...advance(state, choice));
      for (const told of events) if (told.t === 'note' && told.text.startsWith('Сцена')) wrong.add(told.text);
      if (state.scene) wrong.add(`@${event.go} does not end`);
    }
  }
  return [...wrong];
}

/** Everything to which a block of the story may lead. */
export function leadsTo(scenes: string, label: string, seen = new Set<string>()): string {
  // seen is shared by the whole recursion: it stops circles and lets each block appear once.
  if (seen.has(label)) return '';
  seen.add(label);
  const text = block(scenes, label) ?? '';
  // The first group catches the target of any arrow, whether of an answer or a condition; the
  // second catches a plain "! go".
  const next = [...text.matchAll(/-> (\S+)|^! go (\S+)/gm)].map((found) => found[1] ?? found[2]!);
  return [text, ...next.map((one) => leadsTo(scenes, one, seen))].join('\n');
}

/** What a block of the story would do now; of every question all answers count. */
export function happens(state: GameState, label: string, depth = 0, flags = { ...state.script.flags }): string {
  const lines = (block(state.map.scenes ?? '', label) ?? '').split('\n');
  const told: string[] = [];
  const answers: string[] = [];
  // Flags may differ on a second pass, so blocks may repeat here and depth, not a seen list, ends
  // circles. Each branch gets its own copy of the flags, so one answer cannot colour another.
  const follow = (go: string) => (depth < 20 ? happens(state, go, depth + 1, { ...flags }) : '');
  for (const line of lines) {
    const [, flag = '', sign = '', value = '', next = ''] = /^! if (\S+) (\S+) (-?\d+) -> (\S+)/.exec(line) ?? [];
    const [, tag, own = ''] = /^! mine (\S+) -> (\S+)/.exec(line) ?? [];
    const [, go] = /^! go (\S+)/.exec(line) ?? [];
    // A missing amount counts as 1: "! add x" raises x by one, and "! set x" makes it 1.
    const [, kind, changed = '', amount = '1'] = /^! (set|add) (\S+) ?(-?\d+)?/.exec(line) ?? [];
    const [, answer] = /^\* .* -> (\S+)/.exec(line) ?? [];
    // Answers are gathered until the first line that is not one; reading then stops. A jump that
    // is taken returns at once, with the lines told so far and the target's text.
    if (answer) answers.push(follow(answer));
    else if (answers.length > 0) break;
    else if (go) return [...told, follow(go)].join('\n');
    else if (next && Script.compare[sign]?.(flags[flag] ?? 0, Number(value))) return [...told, follow(next)].join('\n');
    else if (tag && byTag(state, tag)?.owner === 0) return [...told, follow(own)].join('\n');
    // Changes only the local copy, so a later condition in this block sees the new value while the
    // game state stays untouched.
    if (kind) flags[changed] = (kind === 'add' ? (flags[changed] ?? 0) : 0) + Number(amount);
    told.push(line);
  }
  return [...told, ...answers].join('\n');
}

/** Whether some scene, or a goal of its own, leads to the player's victory. */
export function mayBeWon(doc: MapDocument): boolean {
  const { state } = newGame(definitionOf(doc, true));
  // The scenes are searched as text, without weighing conditions: a win behind an unlikely flag
  // still counts.
  return (
    doc.goals.win.some(({ kind }) => kind !== 'defeat') ||
    eventsOf(state).some(({ go }) => leadsTo(doc.scenes, go).includes('! finishGame win'))
  );
}

/** Clears whatever waits for a person, as somebody in a hurry does. */
export function hurry(state: GameState, choice = 0): void {
  // Answering can raise the next question, hence the loop; 80 tries bound it. A scene goes before
  // a pending question.
  for (let tries = 0; tries < 80 && (state.scene || state.pending) && !state.over; tries++) {
    const { pending } = state;
    if (state.scene) advance(state, choice);
    else if (pending?.kind === 'town') settle(state, Adventure.answerTown(state, true));
    else if (pending?.kind === 'chest') answer(state, 'gold');
    else if (pending) settle(state, answer(state, pending.ai));
  }
}
export function settle(state: GameState, events: readonly GameEvent[]): void {
  // Resolving a battle can itself yield battle events, so these are settled in turn.
  for (const event of events) if (event.t === 'battle') settle(state, resolve(state, event));
}

/** Computers play everybody for some days; answers the state at the end. */
export function playOut(doc: MapDocument, days: number, isHuman = false, seed = 7): GameState {
  const { state } = newGame(definitionOf(doc, isHuman, seed));
  // The opening scene must be gone before the first turn, because endTurn() does nothing while one
  // is open.
  hurry(state);
  while (!state.over && state.day <= days) {
    const runner = begin(state, state.turn);
    // run() may stop at a battle before the turn is complete; it is called again after the battle
    // and any questions are settled.
    for (let done = false; !done && !state.over; ) {
      const progress = runner.run();
      done = progress.done;
      if (progress.battle) settle(state, resolve(state, progress.battle));
      hurry(state);
    }
    hurry(state);
    if (state.over) break;
    Adventure.endTurn(state);
    hurry(state);
  }
  return state;
}
