/*
 * Builds a sound studio and plays one long script in which the player supplies noises to a
 * broadcast. The steps follow the announcer's text: breaking glass, cans from a machine, a heavy
 * throw, a broken melon and at last silence. Each wait looks at a tag or a flag that belongs to a
 * prop placed in the room, so props and script have to be changed together. When the silence has
 * been kept the door opens, and a small script behind it leads on.
 */
import type { Legend } from '../../rules/records.ts';
import { type Build, goal, hint, inArea, say } from '../util.ts';

export const letters: Readonly<Record<string, Partial<Legend>>> = {
  f: { t: 'parquet', w: 'cloth_blue', c: 5, walled: true },
  x: { t: 'metal', w: 'dominion_wall', c: 3.2, walled: true },
};

/** The noise studio. The forecast has a picture but no sound, and whoever is there lends a hand. */
export function noiseStudio(b: Build): void {
  // The bottles stand at 0.97 on a bench 0.95 high, so they begin just above the wood. The
  // machine's id 'rain' matters as much as a tag here, because the script waits on the flag
  // 'soda:rain'; change the id and the three cans would no longer be noticed.
  b.gap(22, 13, 'n', { at: 2, wide: 2.4 })
    .lamp(20, 14, 4.6)
    .lamp(22.6, 15.4, 4.6)
    .unlisted(21.3, 13, 'n', 2.4)
    .hand('ШУМОВАЯ. ЛЁША, ТИШЕ!', 19.6, 13, 'n', { y: 3, w: 3, h: 0.7 })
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

  // The order is the plot: a spoken cue comes before its wait, so the player hears what is wanted
  // first. The rockfall goes by the kind of thing thrown, 'threw:washer' or 'threw:radiator', and
  // not by the tags 'heavy' and 'heavy 2', and either one will do. The pause of 1 after it lets
  // the crash be heard before the announcer goes on. Near the end, ['open', 'sound'] means the
  // door with that tag, while ['sound', 'bell'] plays a noise, so the word has two uses. The bell
  // comes after the six seconds of hush and cannot disturb them.
  b.script('noise studio', inArea(18, 13, 24, 17), [
    ['save'],
    ['music', 'studio'],
    goal('Озвучить прогноз', 'Give the forecast its sounds'),
    say(
      'announcer',
      'Мы в эфире, а звука нет. Лёшу вчера увели, шумовика. Я читаю, ты шуми. За него.',
      "We're on air, and no sound. They took Lyosha yesterday, our noise man. I read, you make the noise. For him.",
      6,
    ),
    say('announcer', '«Местами град». Стекло!', '"Hail in places." Glass!', 2),
    hint('Разбейте бутылку.', 'Break a bottle.', 4),
    ['until', ['broken', 'glass']],
    say(
      'announcer',
      'Хорошо… «Дождь». Он его из автомата с газировкой делал. Тряс.',
      'Good… "Rain." He did that with the soda machine. Shook it.',
      4.2,
    ),
    goal('Дождь: три банки из автомата', 'Rain: three cans from the machine'),
    ['until', ['flag', 'soda:rain', 3]],
    say(
      'announcer',
      'Льёт. «Возможен обвал». Что-нибудь тяжёлое. Лёша стиральную машину ронял.',
      'It\'s pouring. "Danger of landslides." Something heavy. Lyosha used to drop a washing machine.',
      5.4,
    ),
    goal('Обвал: бросить стиральную машину или батарею', 'Rockfall: throw the washing machine or the radiator'),
    ['until', ['any', ['flag', 'threw:washer'], ['flag', 'threw:radiator']]],
    ['wait', 1],
    say(
      'announcer',
      'Звонят уже, спрашивают, все ли живы. «Слово политическому обозревателю». Это арбуз. Он всегда брал арбуз.',
      "They're ringing in, asking if anyone's hurt. \"And now our political observer.\" That's a melon. He always used a melon.",
      6.6,
    ),
    goal('Обозреватель: разбить арбуз', 'The observer: break a melon'),
    ['until', ['broken', 'head']],
    say(
      'announcer',
      'Похоже. Последнее. «Минута молчания». Дали шесть секунд. Помолчи. Это по Лёше.',
      'Just like him. Last one. "A minute\'s silence." They gave us six seconds. Be quiet now. It\'s for Lyosha.',
      5.8,
    ),
    goal('Тишина в эфире', 'Silence on the air'),
    ['until', ['hush', 6]],
    ['open', 'sound'],
    ['sound', 'bell'],
    ['save'],
    say(
      'announcer',
      'Спасибо. …Дорогие жители, это была погода! Лифт вниз за дверью.',
      "Thanks. …Dear residents, that was the weather! The lift's outside.",
      4.4,
    ),
    goal('К лифту вниз', 'To the lift down'),
  ]).script('leave', inArea(21, 17.2, 22, 18), [['wait', 0.5], ['next']]);
}
