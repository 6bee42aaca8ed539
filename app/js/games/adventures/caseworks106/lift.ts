/*
 * Plays the ride between two rooms: fades out, shows a rainbow close-up, lets the pair talk, and
 * changes the room under a second fade. What they say depends on husk, on the direction and on
 * whether it was said before.
 */
import type { Script, Spot } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { husk } from './facts.ts';

const first = {
  up: lines`
    plimb: Мы едем на РАДУГЕ! Красный этаж! Тут все красные! Здравствуйте!
    drovik: Красный: гнев. Оранжевый: рыжие. Жёлтый: желток. Зелёный: тоска по даче.
    plimb: Голубой! Тут наше небо! Оно отстало от Земли!
    drovik: Синий: понедельник. Фиолетовый. Приехали.
  `,
  down: lines`
    plimb: Вниз щекотнее! Цвета идут задом наперёд!
    drovik: Каждый охотник желает назад.
  `,
};
const calm = lines`
  plimb: Цвета. Их семь. Раньше у меня был любимый.
  drovik: Какой?
  plimb: Не помню. Все хорошие.
`;

/** A rainbow in place of a lift. */
export function* ride(g: Game, isUp: boolean, room: string, spot: Spot): Script {
  g.sfx('whoosh');
  yield g.fadeOut(5);
  g.closeup = { kind: 'rainbow', t0: g.time, up: isUp, words: { x: 160, y: 196 } };
  yield g.fadeIn(5);
  // husk is asked first, so an ordinary ride does not use up the calm talk.
  if (husk(g) && g.first('rainbowCalm')) yield* calm(g);
  else if (!husk(g) && g.first(isUp ? 'rainbowUp' : 'rainbowDown')) yield* first[isUp ? 'up' : 'down'](g);
  else yield 1.1;
  yield g.fadeOut(5);
  // Removed while the picture is dark, before the room changes.
  g.closeup = null;
  yield* g.goRoom(room, spot, { fade: 5 });
}
