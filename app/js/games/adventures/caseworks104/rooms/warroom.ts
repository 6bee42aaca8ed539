/*
 * Presents the war room: a console and a button that share their handlers, monitors, a world map,
 * a telephone, a periscope and a door back to the oval room. Progress is kept in g.flags, and the
 * descriptions are chosen from it at the moment of looking. The serum has the same effect on the
 * console and on the button, since drink decides for both whether the oath is still to be taken.
 * Looking at the monitors also changes state, as it records that the silo is known.
 */
import { C } from '../../kit/paint/palette.ts';
import type { Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { swear, useConsole } from '../government.ts';
import { computer, lookOut } from '../launches.ts';
import { warroom, warSet } from '../view/warroom.ts';

/**
 * Once sworn is set, the serum just gets a spoken answer, so the oath is not played twice. That
 * answer is yielded as a single step, whereas swear is a whole script and needs yield*, which runs
 * its steps here and waits for its end.
 */
function* drink(g: Game): Script {
  if (g.flags.sworn) yield computer(g, 'Второй правды не требуется. Первая ещё действует.');
  else yield* swear(g);
}

export const warRoom: Room = {
  ...warSet(() => ({})),
  name: 'Военная комната',
  music: 'war',
  *enter(g): Script {
    // The g.first key keeps this exchange to the first entry; later visits start without a scene.
    if (g.first('warroom'))
      yield* lines`
        plimb: Кнопка! Дровик! Красная! Круглая! Она меня ждала!
        drovik: Плимб. Лапы за спину. Нос тоже.
        plimb: А уши?
        drovik: Уши могут посмотреть.
      `(g);
  },
  hot: [
    {
      id: 'exit',
      ...warroom.exit,
      name: 'В кабинет',
      look: 'Дверь. С этой стороны на ней написано «МИР». Мелко.',
      talk: 'Выпустите. Мы передумали воевать руками.',
      exit: (g: Game) => {
        g.sfx('gate');
        return { room: 'oval', x: 390, y: 152, dir: 'w' };
      },
    },
    {
      id: 'console',
      ...warroom.console,
      name: 'Пульт',
      look: ({ flags }: Game) =>
        flags.sworn
          ? 'Пульт верит президенту. Это пугает больше, чем ракеты.'
          : 'Четыре ключа, одна кнопка, табличка «НЕ». Остальное слово стёрли пальцами.',
      use: useConsole,
      talk: (g: Game) => g.talkTo('console'),
      items: {
        serum: drink,
        beacon: 'Положить маяк на пульт? Ракета вылетит, развернётся и войдёт в дверь. Вежливо.',
        gun: 'computer: Оружие против оружия. Как трогательно.',
        weenie: 'Между «Антарктидой» и «Кселдором» как раз её размер. Нет. Так начинаются учебники.',
        bug: 'roachvoice: Командование принял, сэр! Какая кнопка моя?',
        plimb: 'plimb: Можно? А сейчас? А СЕЙЧАС?',
        glove: 'plimb: Я нажму в перчатке! Мягко! Никто не заметит!',
      },
    },
    {
      id: 'button',
      ...warroom.button,
      name: 'Кнопка',
      look: 'Красная. Тёплая. Кто-то её гладил.',
      use: useConsole,
      talk: 'plimb: Здравствуй! Я тебя ещё не нажал! Не обижайся!',
      items: { serum: drink },
    },
    {
      id: 'monitors',
      ...warroom.monitors,
      name: 'Мониторы',
      *look(g: Game): Script {
        // Set before the first yield, so the knowledge is already recorded when the speech begins.
        // Repeated looks set it again without harm, while the hint that follows is limited by its
        // own key.
        g.flags.knowSilo = true;
        yield g.say('drovik', 'Шахта номер один. Над ней наш белый монумент. Из-под него идёт пар.');
        if (g.first('siloHint')) yield g.say('plimb', 'Монумент заправляют! Он не стоит! Он ждёт!');
      },
      use: 'Переключил канал. Везде монументы. Страна очень памятливая.',
      talk: 'Приём. Мониторы сделали вид, что они аквариумы.',
    },
    {
      id: 'map',
      ...warroom.map,
      name: 'Карта мира',
      // The latest stage is tested first. If beaconTaken is still set when beaconOn becomes true,
      // the map shows the light walking the highway and not the one in the pocket.
      look: ({ flags }: Game) =>
        flags.beaconOn
          ? 'Огонёк номер один идёт по шоссе девяносто пять. Топает.'
          : flags.beaconTaken
            ? 'Огонёк номер один стоит прямо здесь. Карманы втянул.'
            : 'Четыре огонька. Первый на нашей улице. Лавка Воттла. Я так и знал.',
      use: 'Ткнул в океан. Мокро. Плимб чай пролил.',
      talk: 'Мир, как ты? …Понятно. Занято.',
    },
    {
      id: 'redPhone',
      ...warroom.redPhone,
      name: 'Красный телефон',
      look: 'Красный телефон. Для последнего разговора. Счёт приходит первым.',
      *use(g: Game): Script {
        yield g.anim('drovik', 'reach', 0.4);
        g.sfx('beep');
        // The voice on the line has no actor in the room, so the speaker is null and the key and
        // colour are given by hand.
        yield g.say(
          null,
          'Вы позвонили на горячую линию. Если началось, нажмите один. Если кончилось, говорите после сигнала.',
          { key: 'phone', color: C.red[4] },
        );
        yield g.say('drovik', 'Автоответчик. Мир держится на автоответчике.');
      },
      talk: 'Алло? Рано. Пока можно письмом.',
      items: { bug: 'roachvoice: На том конце тоже таракан, сэр! Договорились: никто не нажимает первым!' },
    },
    {
      id: 'periscope',
      ...warroom.periscope,
      name: 'Перископ',
      look: 'Перископ. Уходит в потолок. Сверху капает чем-то дорогим.',
      use: lookOut,
      talk: 'Эй, наверху! …Бульк.',
      items: { plimb: 'plimb: Я смотрю! Темно! Ой, это мой же нос!' },
    },
    {
      id: 'extinguisher',
      ...warroom.extinguisher,
      name: 'Огнетушитель',
      look: '«На случай войны». Один. Маленький. Оптимистичный.',
      use: 'Взвесил. Пустой. Кто-то уже что-то потушил и не сказал.',
      talk: 'Ты-то хоть веришь в себя?',
    },
  ],
};
