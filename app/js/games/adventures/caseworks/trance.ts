import type { Handler, Hotspot, Room } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';

/** What he says of things while the Master thinks for him; somebody is missing, and he nearly knows who. */
const remarks = [
  'Красиво крутится. Это вещь или глаза?',
  'Мастеру это понравилось бы.',
  'Тихо. Обычно тут кто-то говорит «ура».',
  'Перематывать не надо.',
  'Кто-то же должен был сказать «ура». Я подожду.',
  'Кассеты. Воттл. Сыр. И ещё кто-то. С ушами.',
  'Мастер говорит, никого с ушами не было.',
  'А кто же тогда смеялся в кармане? …Перематывать не надо.',
  'Ура, сказал я сам. Не то «ура».',
] as const;

const absent =
  (handler: Handler): Handler =>
  (g: Game) =>
    g.f.drovikHypno ? g.exec(remarks, 'trance') : handler;

/** In a trance nothing is worth a joke, except where the errand leads: what `errand` names can still be looked at and used. */
export const entranced = (room: Room, ...errand: readonly string[]): Room => ({
  ...room,
  hot: room.hot.map((spot): Hotspot => {
    const { id, look, use, talk, items } = spot;
    const dull = { ...spot, ...(talk && { talk: absent(talk) }) };
    if (errand.includes(id)) return dull;
    return {
      ...dull,
      ...(look && { look: absent(look) }),
      ...(use && { use: absent(use) }),
      ...(items && { items: Object.fromEntries(Object.entries(items).map(([item, said]) => [item, absent(said)])) }),
    };
  }),
});
