/*
 * Holds the talks with the agent at two doors, his song, and the ribbon that makes him a
 * secretary. The talks are data whose options show or hide by story flags, while the longer turns
 * are generator scripts that those options start. Asking twice about the war room leads into the
 * number, after which he stands in another room. The ribbon script opens the choice of a title,
 * and the chosen title comes back later as a line in his second talk.
 */
import type { Conversation, Script } from '../kit/records.ts';
import { bye, round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { olvaris } from './number/olvaris.ts';

/** Before the front door. */
export const harnicTalk: Conversation = {
  start: round(
    'harnic.hello',
    'harnic: Агент Харник. Стою. Проходите мимо.',
    'harnic: Вы опять. Отмечу: «опять».',
    'harnic: Говорите кратко. Я моргаю по графику.',
  ),
  options: [
    {
      id: 'in',
      text: 'Нам к президенту.',
      icon: 'pres',
      run: [
        lines`
          harnic: Президент принимает всех. Я не пускаю никого. Система сдержек.
          drovik: И как к нему попасть?
          harnic: По звонку. Если зазвонит будка, я обязан взять трубку. Больше от двери меня ничего не отвлекает. Даже бабочка.
        `,
        'harnic: Только по звонку. В будку. Номер на диске. Я вам этого не говорил, это написано.',
      ],
    },
    {
      id: 'face',
      text: 'Вы всегда в очках?',
      icon: 'harnic',
      run: [
        lines`
          harnic: Снимал один раз. Было светло.
        `,
        lines`
          plimb: А вы улыбаетесь?
          harnic: Сейчас.
          plimb: Не видно!
          harnic: Служба.
        `,
      ],
    },
    {
      id: 'more',
      text: 'Сколько вас тут?',
      icon: 'q',
      run: [
        lines`
          harnic: Один.
          drovik: Я видел ещё одного за углом.
          harnic: Это тоже я. Нас много, но каждый один.
          plimb: А вы поёте?
          harnic: …Кто сказал?
        `,
        'harnic: Мы не поём. Мы репетируем тишину. На четыре голоса.',
      ],
    },
    {
      id: 'dream',
      text: 'О чём вы мечтаете?',
      icon: 'cloud',
      run: [
        lines`
          harnic: Сесть.
          drovik: И всё?
          harnic: Один раз. Недолго. Чтобы было с чем сравнить.
        `,
        lines`
          harnic: Ещё я хотел бы, чтобы мне позвонили. Не по делу. Просто: «Алло, Харник?» А я: «Да».
          plimb: И что дальше?
          harnic: Дальше я не придумал. Меня сменили.
        `,
      ],
    },
    {
      id: 'statue',
      text: 'Памятник сзади шевелится.',
      icon: 'gavelton',
      // This flag is election, while the second talk tests elected. They are separate flags and
      // must not be swapped.
      when: ({ flags }) => !flags.election,
      run: [
        'harnic: Ему положено стоять. Раз он шевелится, значит, это не он.',
        'harnic: Доложил наверх. Наверху согласились.',
      ],
    },
    { ...bye, text: 'Стойте дальше.', run: lines`harnic: Это приказ? Хорошо бы. Давно не было.` },
  ],
};

/** What does not exist needs a whole chorus. */
export function* perform(g: Game): Script {
  // The dialog that started this script is closed first, so that the scene does not play under its
  // options.
  g.endDialog();
  const agent = g.actor('harnic');
  yield* lines`
    drovik: Агент. За вами дверь. Над дверью написано «Военная комната». Оно мигает.
    harnic: Вы спросили второй раз.
    drovik: И что?
    harnic: По инструкции на второй раз я обязан ответить развёрнуто.
  `(g);
  agent.act = 'sing';
  yield 0.5;
  // Waiting for the dark matters: the interface vanishes only when nobody can see it go. The same
  // holds after the song, where the close-up, the flag, the music and his new place all change
  // between fadeOut and fadeIn.
  yield g.fadeOut(3);
  g.hideUI = true;
  g.fadeIn(3); // The music does not wait for the light.
  // Delegated with yield*, so the lines below wait until the whole number is over or has been
  // skipped.
  yield* olvaris(g);
  yield g.fadeOut(g.skipping ? 8 : 2);
  g.closeup = null;
  g.hideUI = false;
  g.flags.harnicGone = true;
  g.music('oval');
  // He is moved to the oval room while the screen is dark; the talk after the fade already treats
  // the door as free.
  g.place('harnic', 'oval', 376, 178, 's');
  // Takes back the singing pose set before the number, otherwise he would go on singing in his new
  // place.
  Object.assign(agent, { act: '', keepAct: false });
  yield g.fadeIn(2);
  yield* lines`
    plimb: Ещё раз! Дровик, скажи им «ещё раз»!
    drovik: Они ушли. Все сорок. Через дверь, которой нет.
    harnic: Теперь вы понимаете, что никакой комнаты там нет.
    drovik: Понимаю. Вы отошли от двери.
    harnic: …Ой. Хореография.
  `(g);
}

/** At the door that does not exist. */
export const harnic2: Conversation = {
  start: round('harnic2.hello', 'harnic: Стойте. Дальше ничего нет.', 'harnic: Тут стена. Похожая на дверь.'),
  options: [
    {
      id: 'war',
      text: 'Пустите нас в военную комнату.',
      icon: 'q',
      // Three cases in a fixed order: not elected yet, asked at least twice, asked for the first
      // time. The count stands after the election check, so questions put before the election do
      // not bring the song nearer. The first valid question counts 1 and gets the warning, the
      // second counts 2 and starts perform.
      *run(g: Game): Script {
        if (!g.flags.elected) {
          yield g.say('harnic', 'Справки о несуществующих комнатах выдаёт президент. Его сейчас тоже не существует.');
          return;
        }
        if (g.count('askedWar') > 1) {
          yield* perform(g);
          return;
        }
        yield* lines`
          harnic: Военной комнаты нет.
          plimb: А вывеска?
          harnic: Это картина.
          plimb: А лампочка мигает!
          harnic: Живая картина. Спросите второй раз, и пожалеете. Или полюбите.
        `(g);
      },
    },
    {
      id: 'statue',
      text: 'Статуя топчет страну!',
      icon: 'gavelton',
      run: 'harnic: Видел в сводке. «Памятник перемещается». Графа «ущерб» не предусмотрена, он же украшение.',
    },
    {
      id: 'head',
      text: 'Вы нашли голову президента?',
      icon: 'head',
      when: ({ flags }) => !flags.elected,
      run: [
        'harnic: Ищу. На уровне глаз. Ниже президентов не бывает.',
        'harnic: Президент у себя. Частично. Прошу говорить с ним короче.',
      ],
    },
    {
      id: 'secretary',
      text: 'Как служба, секретарь?',
      icon: 'ribbon',
      when: ({ flags }) => flags.harnicSec,
      // Built when the option is chosen, because the title is not known earlier. The condition
      // above guarantees one: harnicSec and secTitle are set together in sectitle.
      run: (g: Game) => `harnic: «${String(g.flags.secTitle)}». Я повторяю это на ночь. Два раза.`,
    },
    { ...bye, text: 'Мы просто смотрим.', run: lines`harnic: Смотрите. Тут не на что. Я прослежу.` },
  ],
};

/**
 * The id names the option, the text is both what the player picks and what is stored as the title.
 * Adding a pair here is enough to offer another one.
 */
const titles = [
  ['clips', 'Секретарь по скрепкам'],
  ['silence', 'Секретарь по неловким паузам'],
  ['clouds', 'Секретарь по облакам, кроме грозовых'],
  ['thursday', 'Секретарь по четвергам'],
] as const;

/** A title without duties, for somebody who has only had the opposite. */
export const sectitle: Conversation = {
  options: titles.map(([id, title]) => ({
    id,
    text: title,
    icon: 'ribbon',
    // Each option closes over its own title. The flags are set before he speaks, so the
    // appointment already stands while the lines play. No farewell is among the options, for
    // giveRibbon has dropped the ribbon by the time this talk opens.
    *run(g: Game): Script {
      g.endDialog();
      Object.assign(g.flags, { harnicSec: true, secTitle: title });
      yield g.say('harnic', `«${title}». «${title}»! А что мне делать?`);
      yield* lines`
        plimb: Ничего! Это самое лучшее!
        harnic: Записываю в личное дело. И в календарь: двадцать четвёртое, день почётных секретарей. Буду отмечать стоя.
        drovik: И подпись ваша теперь годится для бюджета.
        harnic: У меня есть подпись. Я тренировал её на запотевшем стекле.
      `(g);
    },
  })),
};

export function* giveRibbon(g: Game): Script {
  // Leaves before anything is dropped, so a second ribbon stays with the player and the first
  // title is not overwritten.
  if (g.flags.harnicSec) {
    yield g.say('harnic', 'Один уже есть. Второй перевесит.');
    return;
  }
  yield* lines`
    drovik: Агент Харник. Именем президента жалую вас лентой почётного секретаря.
    harnic: Меня? За что?
    plimb: За то, что стоите!
    harnic: …Я знал, что кто-нибудь заметит.
  `(g);
  yield g.anim('drovik', 'reach', 0.5);
  // The ribbon leaves the inventory after the reaching gesture and just before his look changes,
  // so it is seen to pass from hand to hand. The title is still open here; harnicSec follows when
  // one is picked in sectitle.
  g.drop('ribbon');
  g.actor('harnic').v = 'sec';
  g.sfx('pickup');
  yield g.say('harnic', 'Секретарь чего?');
  yield g.talkTo('sectitle');
}
