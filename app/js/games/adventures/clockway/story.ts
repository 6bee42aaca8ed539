// What all scripts of the tale share: chapters, voices from elsewhere, cards of text, clothes.
import type { Script, Wait } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';

export const CHAPTERS = [
  { id: 0, date: 'ночь', name: 'Две ёлки' },
  { id: 1, date: '26 октября 1986', name: 'Продаётся всё' },
  { id: 2, date: '26 октября 1986', name: 'Повод переодеться' },
  { id: 3, date: '12 июня 1931', name: 'Доставка на вчера' },
  { id: 4, date: '13 июня 1931', name: 'Четверть четвёртого' },
  { id: 5, date: '13 июня 1931', name: 'Минус' },
  { id: 6, date: '13 июня 1931, вечер', name: 'Вечер трезвости' },
  { id: 7, date: '13 июня 1931, ночь', name: 'Верхняя дорога' },
  { id: 8, date: '27 октября 1986', name: 'Задержался' },
] as const;

export const chapterOf = ({ flags }: Pick<Game, 'flags'>): number =>
  typeof flags.chapter === 'number' ? flags.chapter : 0;
export function setChapter(g: Game, chapter: number): void {
  g.flags.chapter = chapter;
  dress(g);
}

/** Somebody who is not on the stage speaks from a point of the picture. */
export const voice = (g: Game, key: string, text: string, x: number, y: number): Wait =>
  g.line(key, text, { x, y, width: 300 });

/** Nobody speaks from beside the picture, but voices without a body do. */
export function isSeen(g: Game, who: string): boolean {
  const actor = g.actors[who];
  return !actor || (actor.room === g.roomId && actor.x > g.camX && actor.x < g.camX + g.look.w);
}

/** Words on black; a click leads on. */
export function* card(g: Game, title: string, paragraphs: readonly string[]): Script {
  yield g.fadeOut(4);
  g.closeup = { kind: 'card', t0: g.time, title };
  yield g.fadeIn(4);
  for (const text of paragraphs) yield g.line('card', text, { x: 320, y: 270, width: 460 });
  yield g.fadeOut(4);
  g.closeup = null;
  yield g.fadeIn(4);
}

/** Clothes follow the story: whoever loads a game finds everybody as he was. */
export function dress(g: Game): void {
  const { flags } = g;
  const chapter = chapterOf(g);
  const { kettrin, vorn, beckel, vornel, kid, sulko } = g.actors;
  if (kettrin) kettrin.costume = flags.dressed ? 'cwy_kettrin31' : 'cwy_kettrin';
  if (vorn) vorn.costume = chapter >= 3 ? 'cwy_vorn31' : 'cwy_vorn85';
  if (beckel) beckel.v = flags.served ? '' : 'nohat';
  if (vornel) vornel.v = chapter === 6 ? 'apron' : '';
  // They have driven off with the prisoner.
  if (flags.jailFailed) for (const gone of [kid, sulko]) if (gone?.room === 'square') gone.room = null;
}

export const cast = {
  vorn: 'Ворн',
  vornel: 'Ворнель',
  gorvey: 'Горви, отец',
  grell: 'Грелл',
  breldaOld: 'Старая Брельда',
  brelda: 'Брельда',
  beckel: 'Бекель',
  kid: 'Кид Бракнер',
  sulko: 'Сулко',
  baldry: 'Болдри',
  guard31: 'Дежурный',
  woffle: 'Вуффл',
} as const;
