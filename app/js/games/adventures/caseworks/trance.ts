import type { Handler, Hotspot, Room } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';

/** What he says of things while the Master thinks for him; somebody is missing, and he nearly knows who. */
export const remarks = [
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

/** What he says to nobody while his partner sits in a cage, or waits outside a dream. */
export const lonely = [
  'Обычно после этого меня перебивают.',
  '…Плимб? А. Да.',
  'Вот она, тишина, которую я у него просил. Забирайте обратно.',
  'Плимб бы это обнял. Я не стану. Ладно, один раз. Никто не видел.',
  'Шутить одному неловко. Вдруг кто-нибудь засмеётся.',
  'Обернулся сказать, чтобы не трогал руками. Некому не трогать.',
  'В кармане одни крошки. Раньше с ними кто-то дружил.',
  'Запомню и расскажу ему. Он любит, когда ему рассказывают.',
  'Он спросил бы, можно ли это взять домой. Можно, Плимб. Всё можно.',
] as const;

const absent =
  (handler: Handler): Handler =>
  (g: Game) =>
    g.flags.drovikHypno ? remarks[(g.count('trance') - 1) % remarks.length] : handler;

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
