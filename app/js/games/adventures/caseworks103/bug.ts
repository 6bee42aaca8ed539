/*
 * Lets a carried bug record rooms and play them back. eavesdrop writes the room's id to the flag
 * bugRec, bugLook reads it and passes it to bugReplay, and the table of tapes decides on both
 * sides what counts as a recording. One id is kept, so a newer room with a tape replaces the
 * older.
 */
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

type Tape = readonly (readonly [speaker: string, line: string])[];

/** What the sergeant overheard, by the room in which he was last. */
export const BUG_TAPES: Readonly<Record<string, Tape>> = {
  vottle: [
    ['vottle', 'Девяносто восемь… девяносто девять… сто. Спокойной ночи, мои хорошие.'],
    ['vottle', 'Сто один! Ты где был?!'],
  ],
  quenna: [
    ['quenna', 'Запись для себя. Пациент в шляпе опять не плакал. Я плакала. Счёт выставила ему.'],
    ['quenna', 'Кушетка, а что чувствуете вы? Ничего? Вот и мой бывший муж.'],
  ],
  casino: [
    ['banda', 'Тебе как обычно?'],
    ['guard', 'Тёплое. С пенкой.'],
    ['banda', 'Тяжёлый день?'],
    ['guard', 'Стоял.'],
  ],
  backroom: [
    ['pabbet', 'Дебет обнимает кредит. Кредит вырывается.'],
    ['pabbet', 'Мама? Да, я в фирме. Нет, мягкая. Да, шапку ношу.'],
  ],
  playland: [
    ['rats', 'Ребята, может, споём новую?'],
    ['rats', 'Мы и старую не знаем.'],
  ],
  office: [
    ['nibbet', 'Бюро «Дровик И». Нет, их нет. Я? Я «И».'],
    ['nibbet', 'Сколько возьмём? А сколько вы боитесь?'],
  ],
  factory: [
    ['borrel', 'Баю-баю, мой завод. Кто не любит, тот умрёт.'],
    ['borrel', 'Нет. Грубо. Кто не любит, тот придёт. И полюбит. Вот!'],
  ],
};

/** The sergeant remembers where he has been. */
export function eavesdrop({ f, roomId, inv }: Game): void {
  // A room without a tape leaves the flag alone: after the casino and then such a room, the casino
  // is still what one hears.
  if (inv.includes('bug') && BUG_TAPES[roomId]) f.bugRec = roomId;
}

/**
 * This returns the line without playing it, so callers have to yield it.
 */
const sergeant = (g: Game, text: string) => g.line('roachvoice', text);

export function* bugReplay(g: Game, id: string): Script {
  for (const [speaker, text] of BUG_TAPES[id] ?? []) {
    // A speaker with no actor, or an actor with no colour, takes the episode's roach colour. If
    // that is missing too, the key is left out altogether. An unknown id gives no lines, just the
    // closing words.
    const color = g.actors[speaker]?.color ?? g.ep.COLORS?.roach;
    yield g.say(null, text, { key: 'bugplay', ...(color !== undefined && { color }) });
  }
  yield sergeant(g, 'Конец записи, сэр!');
}

export function* bugLook(g: Game): Script {
  // Before the first recording the id matches no tape, and the idle talk at the end is played.
  const id = String(g.f.bugRec ?? '');
  if (BUG_TAPES[id]) {
    yield g.say('drovik', g.rng.pick(['Сержант, доложите.', 'Что слышно, сержант?', 'Сержант. Плёнку.']));
    yield* bugReplay(g, id);
    return;
  }
  yield* lines`
    drovik: Жучок и таракан в одном корпусе. Подарок Воттла. Утверждает, что воевал.
  `(g);
  yield sergeant(g, 'Жду приказа, сэр! Усы навострены!');
}
