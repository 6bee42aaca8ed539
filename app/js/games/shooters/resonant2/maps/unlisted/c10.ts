import type { Legend } from '../../rules/records.ts';
import { type Build, goal, hint, inArea, say } from '../util.ts';

export const letters: Readonly<Record<string, Partial<Legend>>> = {
  f: { t: 'parquet', w: 'cloth_blue', c: 5, walled: true },
  x: { t: 'metal', w: 'dominion_wall', c: 3.2, walled: true },
};

/** The noise studio. The forecast has a picture but no sound, and whoever is there lends a hand. */
export function noiseStudio(b: Build): void {
  b.gap(22, 13, 'n', { at: 2, wide: 2.4 })
    .lamp(20, 14, 4.6)
    .lamp(22.6, 15.4, 4.6)
    .unlisted(21.3, 13, 'n', 2.4)
    .sign('ШУМОВОЙ ЦЕХ', 19.6, 13, 'n', { y: 3, w: 3, h: 0.7 })
    .decor('camera', 20.6, 14.6, { yaw: -0.6 })
    .poster(18, 14.6, 'w', 'screen', 2.4, 1.6, 1.4)
    .poster(18, 15.6, 'w', 'screen', 2.4, 1.6, 1.4)
    .block(19, 13.3, 5, 0.8, 0.95, 'wood')
    .prop('bottle', 18.6, 13.3, { y: 0.97, tag: 'glass' })
    .prop('bottle', 18.9, 13.3, { y: 0.97, tag: 'glass' })
    .prop('bottle', 19.2, 13.3, { y: 0.97, tag: 'glass' })
    .prop('bottle', 19.5, 13.3, { y: 0.97, tag: 'glass' })
    .prop('washer', 23.5, 14, { yaw: -1.57, tag: 'heavy' })
    .prop('radiator', 23.5, 14.8, { yaw: 1.57, tag: 'heavy 2' })
    .prop('soda', 18.5, 16.6, { yaw: Math.PI, frozen: true, id: 'rain' })
    .prop('melon', 22.6, 16.6, { tag: 'head' })
    .prop('melon', 22.3, 16.7, { tag: 'head' })
    .prop('stool', 21.4, 14)
    .prop('crate', 23.5, 16.5, { contains: 'medkit' })
    .door(21, 17, 'n', { tag: 'sound', type: 'slide', locked: true, use: false, at: 2 })
    .lamp(21.5, 17.5, 2.8, { reach: 7 });

  b.script('noise studio', inArea(18, 13, 24, 17), [
    ['save'],
    ['music', 'studio'],
    goal('Озвучить прогноз', 'Give the forecast its sounds'),
    say(
      'announcer',
      'Мы в эфире, а звука нет. Шумовик уволился, хлопнув дверью. Это было лучшее из его работ.',
      'We are on the air without sound. The noise man has quit, slamming the door. It was his finest work.',
      5,
    ),
    say('announcer', '«Местами град». Нужно стекло!', '"Hail in places." I need glass!', 2),
    hint('Разбейте бутылку.', 'Break a bottle.', 4),
    ['until', ['broken', 'glass']],
    say(
      'announcer',
      'Прекрасный град. Теперь «дождь». У нас его делает автомат с газировкой.',
      'Splendid hail. Now "rain". The soda machine does it for us.',
      3.6,
    ),
    goal('Дождь: три банки из автомата', 'Rain: three cans from the machine'),
    ['until', ['flag', 'soda:rain', 3]],
    say(
      'announcer',
      'Льёт! «Возможен обвал». Бросьте что-нибудь тяжёлое. Лучше то, что стирает.',
      'It pours! "Possible rockfall." Throw something heavy. Preferably something that washes.',
      4,
    ),
    goal('Обвал: бросить стиральную машину или батарею', 'Rockfall: throw the washing machine or the radiator'),
    ['until', ['any', ['flag', 'threw:washer'], ['flag', 'threw:radiator']]],
    ['wait', 1],
    say(
      'announcer',
      'Зрители звонят, у них упало тоже. «Политический обозреватель»: арбуз.',
      'The viewers are ringing; theirs fell, too. "Our political observer": a melon.',
      3.8,
    ),
    goal('Обозреватель: разбить арбуз', 'The observer: break a melon'),
    ['until', ['broken', 'head']],
    say(
      'announcer',
      'Очень похоже. И последнее: «минута молчания». У нас шесть секунд.',
      'A close likeness. And finally, a minute of silence. We have six seconds.',
      3.6,
    ),
    goal('Тишина в эфире', 'Silence on the air'),
    ['until', ['hush', 6]],
    ['open', 'sound'],
    ['sound', 'bell'],
    ['save'],
    say(
      'announcer',
      'Спасибо. Вы были погодой. Лифт вниз за дверью.',
      'Thank you. You have been the weather. The lift down is behind the door.',
      3.4,
    ),
    goal('К лифту вниз', 'To the lift down'),
  ]).script('leave', inArea(21, 17.2, 22, 18), [['wait', 0.5], ['next']]);
}
