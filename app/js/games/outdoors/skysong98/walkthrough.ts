import { mulberry32, type Random } from '#lib/random.ts';
import { scenes } from './rules/data.ts';
import type { Hearing } from './rules/hearing.ts';
import { Tale, type TaleState } from './rules/tale.ts';

/** Gives somebody what he wants, in time; answers how many words were read meanwhile. */
export function hearOut(hearing: Hearing, motifs: readonly string[], random: Random, isPatient: boolean): string {
  let read = hearing.foe.intro;
  for (let deed = 0; !hearing.isOver; deed++) {
    if (deed > 400)
      throw new Error(`Nobody can help ${hearing.id}: ${JSON.stringify(hearing.wanted)} out of ${motifs.join(' ')}`);
    const needsEar = hearing.foe.twist === 'listen' || hearing.foe.twist === 'shy' || isPatient;
    if (needsEar && hearing.listened < 3) {
      read += ` ${hearing.listen()}`;
      continue;
    }
    hearing.step(1);
    const fitting = motifs.filter((id) => hearing.judge(id) === 'fits');
    if (fitting.length) hearing.offer(fitting[Math.floor(random() * fitting.length)]!);
  }
  return `${read} ${hearing.foe.thanks.join(' ')}`;
}

export interface Way {
  /** Talks that were held, and how many words were read. */
  talks: number;
  words: number;
  hearings: number;
  /** Where somebody was after each chapter, and now and then between. */
  saves: TaleState[];
}

const wordsIn = (text: string) => text.split(/\s+/).filter(Boolean).length;

/**
 * Plays the tale to its end without knowing it: talks to everybody, answers what was not answered yet, and goes through
 * every door. `isPatient` listens to all; else only what the way needs is done, as far as one can tell.
 */
export function playTale(
  seed: number,
  start?: ConstructorParameters<typeof Tale>[0],
  isPatient = true,
): Way & { tale: Tale } {
  const random = mulberry32(seed);
  const tale = new Tale(start);
  const way: Way = { talks: 0, words: 0, hearings: 0, saves: [] };
  const read = (text: string) => void (way.words += wordsIn(text));
  const goOn = () => {
    for (let next = tale.coming.shift(); next; next = tale.coming.shift()) {
      if (next.kind === 'scene') for (const { says } of scenes[next.id]!) read(says);
      if (next.kind === 'chapter') {
        tale.turnPage(next.number);
        way.saves.push(structuredClone(tale.state));
      }
      if (next.kind !== 'hearing') continue;
      const hearing = tale.hear(next.foe);
      read(hearOut(hearing, tale.state.motifs, random, isPatient));
      tale.thank(hearing);
      way.hearings++;
    }
  };
  goOn();
  for (let round = 0; !tale.state.isOver; round++) {
    if (round > 900) {
      const { chapter, map, flags, done } = tale.state;
      throw new Error(`Stuck in chapter ${chapter} at ${map}: ${flags.join(' ')}, heard ${done.join(' ')}`);
    }
    const { things } = tale;
    const ids = things.filter(({ kind }) => kind !== 'wall' && kind !== 'prop' && kind !== 'exit');
    const doors = things.filter(
      ({ kind, x }) => kind === 'exit' && !things.some((wall) => wall.blocks && wall.x < x && tale.state.x < wall.x),
    );
    const door = doors[Math.floor(random() * doors.length)];
    const thing = random() < 0.25 && door ? door : ids[Math.floor(random() * ids.length)];
    if (!thing) continue;
    if (thing.kind === 'exit') tale.go(thing.to!, thing.at!);
    else if (thing.kind === 'foe') tale.coming.push({ kind: 'hearing', foe: thing.id });
    else {
      const id = tale.talkOf(thing);
      if (!id) continue;
      const talk = tale.talk(id);
      way.talks++;
      for (let page = 0; !talk.isOver && page < 40; page++) {
        read(talk.says);
        const { answers } = talk;
        if (answers.length) talk.answer(Math.floor(random() * answers.length));
        else talk.next();
      }
    }
    goOn();
    if (round % 40 === 0) way.saves.push(structuredClone(tale.state));
  }
  return { ...way, tale };
}
