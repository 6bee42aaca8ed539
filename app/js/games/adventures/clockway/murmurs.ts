// What people say to each other while nobody asks them anything.
import type { Room, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { isSeen } from './story.ts';

interface Murmur {
  /**
   * Any truthy result lets the exchange in; with no condition it fits whenever its speakers are
   * seen.
   */
  when?(game: Game): unknown;
  /** `sulko: …|kid: …` */
  said: string;
}
const always = (...said: readonly string[]): Murmur[] => said.map((one) => ({ said: one }));
/**
 * Hangs one condition on a whole group; the lines do come round again. Spreading an undefined
 * `when` adds no key at all, so such an entry equals one from always.
 */
const once = (when: Murmur['when'], ...said: readonly string[]): Murmur[] =>
  said.map((one) => ({ said: one, ...(when && { when }) }));
const isSale = ({ flags }: Game) => !flags.home;
const isHome = ({ flags }: Game) => flags.home;

/**
 * Keyed by room id. A bar parts the lines, and the first colon parts speaker from text, so later
 * colons are harmless: «gorvey: Темно: зажечь.» gives gorvey and «Темно: зажечь.». Speaker ids
 * must be Latin letters, digits or underscores, as \w matches no Cyrillic.
 */
const murmurs: Readonly<Record<string, readonly Murmur[]>> = {
  lab: [
    ...once(
      isSale,
      'buyer: Этот стул шатается?|gorvey: Танцует. Доллар.',
      'buyer: А инструкция к лампе?|gorvey: Темно: зажечь.',
      'buyer: Потолок заверните.|gorvey: Держите угол.',
      'gorvey: Две чашки. Третья моя. Нет. Ладно. Три.',
      'buyer: Оно работает?|gorvey: Оно старается.',
      'buyer: Сколько времени?|gorvey: Пятнадцать центов.',
      'gorvey: Шлем говорит, вы не купите.|buyer: Откуда он…|gorvey: Вот.',
      'buyer: Это что?|gorvey: Не знаем.|buyer: Беру.',
    ),
    ...once(
      isHome,
      'vorn: Горви! Соль!|gorvey: У тебя.|vorn: А. Да. Привычка!',
      'gorvey: Омлет. Вслух. Впервые за полгода.',
      'vorn: Кто переставил вчера?! А, это я!',
    ),
  ],
  labback: [
    ...once(
      isSale,
      'grell: Беру. Беру. Это не беру. Это беру.',
      'grell: «Физика». Фи. Зика.',
      'grell: Кубик. Дай красный. Ну дай.',
    ),
    ...once(
      isHome,
      'grell: Вилка, одна тысяча девятьсот семьдесят девятый, возвращена владельцу. Владелец обнял. Вношу в ведомость.',
    ),
  ],
  brelda86: always(
    'breldaOld: Шуршишь.',
    'breldaOld: Сорок восьмой скрипит. К дождю.',
    'breldaOld: Тихо. Слушаю дорогу.',
  ),
  square: [
    ...always(
      'sulko: Шеф, а можно мне мороженое, если я никого не напугаю?|kid: Можно, если напугаете мороженщика.',
      'kid: Мистер Сулко, вы загораживаете мне перспективу.|sulko: Простите, шеф. Я подвинусь. Теперь я загораживаю вам дверь.',
      'brelda: Жертвуйте, господа! Кто дал вчера, может дать сегодня: привычка, говорят, вторая добродетель!',
      'sulko: Шеф, вон то облако на нас смотрит.|kid: Запишите номер.',
      'kid: Какой прекрасный день, мистер Сулко.|sulko: Мне уже пора огорчаться, шеф?|kid: Я скажу.',
      'brelda: Благодарю вас, сударь! Пуговица! У нас их теперь почти на пальто!',
      'woffle: Гав. (Никто не спросил, но я согласен.)',
      'sulko: Шеф, почему люди переходят на другую сторону?|kid: Там тень, мистер Сулко.|sulko: Но тень же наша.',
    ),
  ],
  jail: always(
    'vorn: Шах! Сам себе! Какая низость!',
    'guard31: Не кричите, прошу вас, я от этого чувствую себя начальством.',
    'vorn: Дежурный! Который час?|guard31: Не положено.|vorn: А если приблизительно?|guard31: Приблизительно четверть.',
    'vorn: Семьдесят три кирпича! Семьдесят четвёртый притворяется!',
    'guard31: Вам удобно?|vorn: Нет!|guard31: И мне.',
    'vorn: Тут дует из тридцать второго!',
  ),
  kitchen: always(
    'baldry: Немного соли… немного совести… нет, совести довольно.',
    'baldry: Следующий! …Никого. Прекрасно. Никто и не жалуется.',
    'baldry: Кастрюля, сударыня, не бурлите, пока я думаю.',
    'baldry: Лаврушка моя, лаврушечка, где ты теперь…',
  ),
  clayverlab: once(
    ({ flags }) => !flags.fuel,
    'vornel: Если скрипнет третья ступенька, это тётушка. Если седьмая, это конец.',
    'upstairs: «Тише, господа, кажется, под нами наука!» «Не может быть, у судьи приличный дом».',
    'vornel: Суп, пар, искра. Суп, пар, искра. Как спокойно это звучит, если не вдумываться.',
  ),
  road31: always(
    'vornel: Мисс Талвик, я хотел бы… нет, ничего. Видите ли, трава…|brelda: Зелёная?|vornel: Да.|brelda: Я тоже заметила.',
    'vorn: Не смотри на меня так! Ты ещё поблагодаришь!|vornel: Кого, позвольте узнать?|vorn: МЕНЯ! То есть себя! То есть…',
    'woffle: Гав. (Лапы замёрзли. Поедем?)',
  ),
};

const pause = 15;
/** Somebody speaks up after a while of silence, and stops when there is something to do. */
function* murmur(g: Game, all: readonly Murmur[]): Script {
  // The room of this visit is remembered, because g.roomId changes under the running script and
  // that is what ends the loop.
  const { roomId } = g;
  let quiet = 0;
  while (g.roomId === roomId) {
    yield 0.5;
    // The young inventor's own muttering must be heard.
    const isAwaited = g.roomId === 'square' && g.flags.vornelMet && !g.flags.vornelHelps;
    const isTaken = g.busy || g.dialog || g.closeup || g.mode !== 'room';
    // Any disturbance sets the silence back to zero instead of halting it, so a full 15 seconds,
    // thirty undisturbed steps of 0.5, must pass anew before somebody speaks.
    quiet = isTaken || g.invOpen || g.speech.length || isAwaited ? 0 : quiet + 0.5;
    if (quiet < pause) continue;
    quiet = 0;
    const speakers = (said: string) => said.split('|').map((line) => line.split(':')[0]!);
    // All speakers of an exchange must be seen before it starts, otherwise a question could be
    // left without its answer.
    const fits = all.filter(({ when, said }) => (!when || when(g)) && speakers(said).every((who) => isSeen(g, who)));
    // The count belongs to the room and goes on over later visits, so the talk continues where it
    // stopped: with five that fit, the sixth turn gives (6 - 1) % 5 = 0, the first again. If none
    // fits, the index is NaN, next is undefined and nobody speaks.
    const next = fits[(g.count(`murmur.${g.roomId}`) - 1) % fits.length];
    for (const line of next?.said.split('|') ?? []) {
      const [, who = '', text = ''] = /^(\w+): (.*)$/.exec(line) ?? [];
      // Asked again before each line, since the one before took time and the player may have begun
      // something. The rest is then dropped, and as the count has already moved on, another
      // exchange may come next.
      if (g.busy || g.dialog || g.mode !== 'room' || !isSeen(g, who)) break;
      // A voice without an actor has nobody to stand over, so it gets a fixed place in the
      // picture.
      yield g.line(who, text, g.actors[who] ? {} : { x: 130, y: 150, width: 220 });
    }
  }
}

export const withMurmurs = (rooms: Readonly<Record<string, Room>>): Record<string, Room> =>
  Object.fromEntries(
    Object.entries(rooms).map(([id, room]) => {
      const all = murmurs[id];
      if (!all) return [id, room];
      // A room holds a single ambient script. Where it is free the murmur takes it; otherwise the
      // murmur runs beside the room's own as a task that does not block the player.
      const ambient = (g: Game) => {
        if (!room.ambient) return murmur(g, all);
        g.run(murmur(g, all), { blocking: false, name: 'murmur' }); // It ends with the visit.
        return room.ambient(g);
      };
      return [id, { ...room, ambient }];
    }),
  );
