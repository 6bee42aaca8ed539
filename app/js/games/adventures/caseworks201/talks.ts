/*
 * Holds the conversations of this adventure as data and joins them into one table, talks. A
 * conversation has an opening and a list of options; an option's when reads the story flags to
 * decide whether it is offered, and its run supplies the answer as text, a list or a script. Some
 * runs also move the story on: they set mazeGot, raceAsked or santaUnder, which other conditions
 * here and in story.ts read back. The fight, the quiz, the race and the gift choices come in from
 * the room modules. At the end the extra topics are merged in and conversations are matched to
 * faces.
 */
import type { Conversation, DialogOption, Script } from '../kit/records.ts';
import { bye, round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { withFaces, withTopics } from '../kit/stage/topics.ts';
import { plimbHint } from './advice.ts';
import { phone } from './phone.ts';
import { box } from './rooms/street.ts';
import { quiz, race } from './rooms/town.ts';
import { giftOptions } from './rooms/workshop.ts';
import { northTalks } from './talks-north.ts';
import { topics } from './topics.ts';

/**
 * Builds the closing option of a talk from the kit's bye. The spread comes first, so text and run
 * replace whatever bye holds under those names. The run key is added only when one was passed: a
 * plain run: undefined would wipe out a run that bye might bring along.
 */
const leave = (text: string, run?: DialogOption['run']): DialogOption => ({ ...bye, text, ...(run && { run }) });

/**
 * Shows the forms a run takes in these talks: a lines script, a bare "speaker: words" string, a
 * function, or a list mixing scripts and strings. The 'next' option uses a function so that
 * plimbHint reads the game at the moment of asking; a plain template string would have fixed the
 * hint when the module loaded.
 */
const plimb: Conversation = {
  start: round(
    'plimb.hello',
    'plimb: Я слушаю! Правым ухом тебя, левым колокольчики!',
    'plimb: Да? Ты хотел сказать мне что-то праздничное!',
    'plimb: С наступающим, Дровик! Опять!',
  ),
  options: [
    { id: 'next', text: 'Что делаем дальше?', icon: 'q', run: (g: Game) => `plimb: ${plimbHint(g)}` },
    {
      id: 'wish',
      text: 'Что ты попросил у Санты?',
      run: [
        lines`
          plimb: Я написал: «Дорогой Санта, спасибо, у меня всё есть». И три страницы, что именно!
          drovik: И что там на первом месте?
          plimb: Ты! На втором бутерброд! На третьем тоже ты, но в шапке!
        `,
        lines`
          plimb: А ты что попросил?
          drovik: Тишины.
          plimb: Её уже попросил Громбл! Возьми что-нибудь другое! Возьми шум!
        `,
        'plimb: Я каждый год прошу одно и то же! Чтобы было опять!',
      ],
    },
    {
      id: 'believe',
      text: 'Ты правда веришь в Санту?',
      run: [
        lines`
          plimb: Конечно! А он в меня! Мы переписываемся! Он пока не отвечал!
          drovik: Сколько лет?
          plimb: Все!
        `,
        lines`
          drovik: Я в шесть лет просил у него отца. Прислал галстук.
          plimb: Папин?
          drovik: …Не думал об этом.
        `,
        'plimb: Если бы его не было, кто бы тогда на нас стрелял?',
      ],
    },
    {
      id: 'nose',
      text: 'Как твой насморк?',
      // Gives back the raw flag, so a flag that was never set is undefined and counts as no.
      when: ({ flags }) => flags.sick,
      run: [
        lines`
          plimb: Отлично! Он уже ходит сам!
          drovik: Платок возьми.
          plimb: Он потом опять грязный! Бедный платок!
        `,
        'plimb: Апчхи! Это я тебя поздравил!',
      ],
    },
    {
      id: 'old',
      text: 'Про того… с бородой.',
      // Needs futureSeen, because the answers speak of the bearded one as somebody already met.
      when: ({ flags }) => flags.futureSeen,
      run: [
        lines`
          plimb: Он был я! Он сидел и ждал, что зазвонит!
          drovik: Я позвоню.
          plimb: Ты же тут!
          drovik: И оттуда тоже.
        `,
        lines`
          plimb: А давай ты мне позвонишь сейчас, а я возьму ухо!
          drovik: Дзынь.
          plimb: Алло! Дровик?! Откуда у тебя мой номер!
        `,
      ],
    },
    leave('Пошли.', lines`plimb: Идём! Снег уже пошёл, а мы стоим!`),
  ],
};

/**
 * Belongs to the stretch that ledgeHere in story.ts describes: warGot is set and mazeGot is not.
 * The 'maze' option ends that stretch itself by setting mazeGot.
 */
const ledge: Conversation = {
  start: round(
    'ledge.hello',
    'nibbet: О, жильцы. Вид с карниза платный. Вы внутри, вам скидка.',
    'nibbet: Опять окно. Дует от вас бедностью.',
  ),
  options: [
    {
      id: 'city',
      text: 'Что ты там делаешь?',
      once: true,
      run: lines`
        nibbet: Смотрю на город. Вон тот фонарь мой. И тень от него. Тень сдаю.
        drovik: А снег?
        nibbet: Снег общий. Пока.
      `,
    },
    {
      id: 'mother',
      text: 'Встречаешь праздник один?',
      run: [
        lines`
          nibbet: Я деловая крыса. У деловых праздника нет, есть спрос.
          nibbet: …Мама раньше пирог пекла. Ушла в нору за сыром и вот. Тридцать лет выбирает.
          plimb: Какой, наверное, вкусный сыр!
        `,
        'nibbet: Не лезь. Я на карнизе, мне туда-сюда полсантиметра.',
      ],
    },
    {
      id: 'maze',
      text: 'Что это у тебя за ящик?',
      // Closes with the same flag the run below sets, so the box cannot be handed over twice.
      when: ({ flags }) => !flags.mazeGot,
      // Written as a generator because the gift has to fall between two pieces of speech. The
      // lines tag returns a function of the game, hence the trailing (g), and yield* plays that
      // speech to its end before the next statement runs.
      *run(g: Game): Script {
        yield* lines`
          nibbet: Лабиринт. Мне его мама купила, чтобы я сидел дома. Я вышел за минуту и открыл кассу на выходе.
          drovik: Отдашь?
          nibbet: Даром?! …Забирай. Не могу смотреть. Там в тупике её крошка лежит.
        `(g);
        // The item and its flag change together, with no yield between them, so no frame can see
        // the maze in hand while mazeGot is still unset.
        g.give('maze');
        // From here ledgeHere is false, although he still has his parting words to say. Code that
        // asks ledgeHere during that speech already gets no.
        g.flags.mazeGot = true;
        g.sfx('pickup');
        yield* lines`nibbet: Всё. Ушёл. Не смотрите так, это снег. В глазу.`(g);
        // Comes last on purpose: he is the speaker of the line before, so he has to stay where he
        // is until it has been said.
        g.place('nibbet', 'nowhere');
      },
      end: true,
    },
    leave('Не упади.', lines`nibbet: Упасть могу только в цене.`),
  ],
};

/**
 * The fight is offered on possession alone: Betty must be in hand, and no flag for a fight already
 * won is looked at here. The option says nothing aloud and passes control to box from the street
 * module, which settles the outcome.
 */
const ring: Conversation = {
  start: round(
    'ring.hello',
    'nibbet: Бокс! Настоящий! Никто не притворяется, только ринг!',
    'nibbet: Публика замёрзла, публика ждёт крови! Или хотя бы опилок!',
  ),
  options: [
    { id: 'box', text: 'Выставляем Бетти.', when: (g) => g.has('betty'), say: false, end: true, run: box },
    {
      id: 'prize',
      text: 'Какой приз?',
      run: [
        lines`
          nibbet: Всадник «Война»! Литьё, магнит, взгляд! Я его сам выиграл. У того, кто спал.
          drovik: А если проиграем?
          nibbet: Тогда приз я. Обниматься не буду.
        `,
        'nibbet: «Война». Ставлю, потому что не могу проиграть. Я же ещё и судья.',
      ],
    },
    {
      id: 'rules',
      text: 'Правила?',
      run: lines`
        nibbet: Замахнулся, закройся. Дразнится, бей. Стоит просто так, не бей, это хамство.
        plimb: Какие добрые правила!
      `,
    },
    {
      id: 'me',
      text: 'Я сам выйду.',
      once: true,
      run: lines`
        nibbet: Весовая категория «плащ». Не потяну по страховке.
        drovik: Спасибо.
        nibbet: Это не комплимент, это тариф.
      `,
    },
    leave('Потом.', lines`nibbet: «Потом» уже занято. Там очередь.`),
  ],
};

/**
 * Makes one destination for the car. The id does double duty as the option's id and as the room
 * name given to goRoom, so it must be spelt exactly like the room. The word is a whole line with
 * its speaker in front, such as 'drovik: …', not just the words.
 */
const go = (id: string, text: string, spot: { x: number; y: number }, word: string): DialogOption => ({
  id,
  text,
  end: true,
  say: false,
  // Hides the place one is already in. In the street only the pole is offered, at the pole only
  // the street, and in a third room both would be.
  when: (g) => g.roomId !== id,
  *run(g: Game): Script {
    g.sfx('engine');
    yield* lines`${word}`(g);
    // The journey is delegated with yield*, so the option's script is not over until goRoom has
    // finished. The spot gives only x and y; dir is added after it, so one arrives facing 's' at
    // either end, for instance at 126, 178 at the pole.
    yield* g.goRoom(id, { ...spot, dir: 's' });
  },
});
/**
 * Has no start, unlike the other talks here, so it goes straight to its choices. It also has no
 * entry among the topics and none among the faces.
 */
const trip: Conversation = {
  options: [
    go('pole', 'Северный полюс', { x: 126, y: 178 }, 'plimb: На север! А где он? Там, где у компаса нос!'),
    go('street', 'Домой, на улицу', { x: 452, y: 178 }, 'drovik: Домой. Печка дует в лицо, совесть в спину.'),
    leave('Никуда. Посидим.', lines`plimb: Мы сидим в машине! Она стоит! Мы отдыхаем втроём!`),
  ],
};

/**
 * Mixes options that stay with ones that go: 'rider' depends on a flag, 'sock' is marked once, and
 * 'cold' carries neither. More questions for him are kept in topics.ts under the same key.
 */
const vottle: Conversation = {
  start: round(
    'vottle.hello',
    'vottle: А… апчхи. С вас за «будьте здоровы». Вы не сказали? Штраф.',
    'vottle: Ближе не подходите. Дальше тоже. Ходите ровно.',
  ),
  options: [
    {
      id: 'cold',
      text: 'Где простудились?',
      run: [
        lines`
          vottle: Открывал дверь покупателям. Три раза. За что и получил.
          plimb: Бедненький! Хотите, я подышу на вас?
          vottle: Почём?
        `,
        'vottle: Это лицензионный вирус. Копировать нельзя, заражаться можно.',
      ],
    },
    {
      id: 'rider',
      text: 'Всадник на полке.',
      // The answer tells how the figure is to be had, so it is withdrawn as soon as plagueGot is
      // set.
      when: ({ flags }) => !flags.plagueGot,
      run: lines`
        vottle: «Чума». Товар особый. Отпускаю только больным, по справке или по звуку.
        drovik: По какому звуку?
        vottle: Апчхи. Вот по такому.
      `,
    },
    {
      id: 'sock',
      text: 'Что подарили себе?',
      once: true,
      run: lines`
        vottle: Чек. На ноль. Красивый такой. Повесил на ёлку.
        vottle: …Касса пикает, а спасибо не говорит. Сорок лет пикает.
      `,
    },
    leave('Выздоравливайте.', lines`vottle: За пожелание спасибо. Ой. Вырвалось. Верните.`),
  ],
};

/**
 * The quiz itself is the quiz script of the town module; this talk only opens the door to it. The
 * option stays until quizWon is set, so a lost round can be tried again, while 'rules' explains
 * the trick and can be asked before or after.
 */
const gromble: Conversation = {
  start: round(
    'gromble.hello',
    'gromble: В эфире я! Вы тоже, но сбоку!',
    'gromble: Вопрос: кто это такой красивый? Время! Правильно, я!',
  ),
  options: [
    { id: 'quiz', text: 'Мы играть.', say: false, end: true, when: ({ flags }) => !flags.quizWon, run: quiz },
    {
      id: 'rules',
      text: 'Как тут выигрывают?',
      run: lines`
        gromble: Есть четыре ответа. Правильный тот, которого никто не назвал! Я люблю быть умнее.
        drovik: А если назвали все четыре?
        gromble: …Тогда мне придётся выбрать самый красивый. То есть про меня.
      `,
    },
    {
      id: 'quiet',
      text: 'А когда камера выключена?',
      run: [
        lines`
          gromble: Тогда я репетирую, как она включится.
          gromble: Однажды было тихо. Секунды две. Я вёл сам у себя интервью, и мне не понравился гость.
        `,
        'gromble: Не выключайте. Пожалуйста. Шутка! Аплодисменты!',
      ],
    },
    {
      id: 'quenna',
      text: 'Почему студия у доктора?',
      once: true,
      run: lines`
        gromble: Она пустила нас до того, как мы попросили.
        quenna: Я знала, что вы не заплатите. Зато теперь не тянет угадывать.
      `,
    },
    leave('Не переключаемся.', lines`gromble: Вот! Это и есть правильный ответ!`),
  ],
};

/**
 * Leads through the race in three states. With neither flag set, 'case' is offered; once raceAsked
 * is set, 'race' takes its place; once raceWon is set as well, both are gone. The remaining
 * options do not affect this order.
 */
const brommet: Conversation = {
  start: round(
    'brommet.hello',
    'brommet: Стоять. Стоите? Хорошо. Вольно стоять.',
    'brommet: Опять вы. Запишу как «опять».',
  ),
  options: [
    {
      id: 'case',
      text: 'Что случилось?',
      // Steps aside for 'race' below, which needs the very flag that this run sets.
      when: ({ flags }) => !flags.raceAsked,
      *run(g: Game): Script {
        yield* lines`
          brommet: Побег. Шесть кукол. Изъяты как вещдоки, вещдоки вышли. По одной. Улыбались.
          drovik: Почему не догнали?
          brommet: За рулём я пишу протокол. Либо еду, либо пишу. Писать приятнее.
          plimb: Мы догоним! Дровик водит, а я буду «уи-у»!
          brommet: Берите машину. Едет за мышкой. Порода такая.
        `(g);
        // Set after the speech, so the race is not on offer until the whole case has been
        // explained. The option has no end, and 'race' can follow within the same talk.
        g.flags.raceAsked = true;
      },
    },
    {
      id: 'race',
      text: 'Едем за куклами.',
      say: false,
      end: true,
      // Losing leaves raceWon unset, so the option remains and the race can be run again.
      when: ({ flags }) => flags.raceAsked && !flags.raceWon,
      run: race,
    },
    {
      id: 'pale',
      text: 'Кто там в тумбочке?',
      // The figure is in the drawer until the race is won; after that the 'pale' entry in
      // topics.ts speaks of the empty place.
      when: ({ flags }) => !flags.raceWon,
      run: [
        lines`
          brommet: Фигурка. Бледная. Сдали в феврале, хозяин не явился.
          brommet: Я ей говорю: часы приёма до шести. А она смотрит, будто приём у неё.
        `,
        'brommet: Не открывайте тумбочку. Она оттуда тикает.',
      ],
    },
    {
      id: 'robot',
      text: 'Робот на стоянке ваш?',
      once: true,
      run: lines`
        brommet: Оштрафован. За стоянку, за рост и за «привет» после двадцати трёх.
        brommet: Квитанцию не взял. Пальцы квадратные.
      `,
    },
    leave('Служите.', lines`brommet: Служу. Отойдите, я служу.`),
  ],
};

/**
 * Changes no flags and has no conditions of its own. Its farewell is a bare string, which leave
 * accepts just as it accepts a lines script.
 */
const gpast: Conversation = {
  start: round(
    'gpast.hello',
    'gpast: Раньше здоровались теплее.',
    'gpast: Вы уже подходили. Я помню. Я только это и умею.',
  ),
  options: [
    {
      id: 'what',
      text: 'Что там, в прошлом?',
      run: [
        lines`
          gpast: Рождество одного мальчика. С хвостом. Он ждёт маму у норы.
          gpast: Её нужно выманить, потом забрать, потом вернуть. Так записано. Я не спорю, я конспект.
        `,
        'gpast: Идите и испортите. Аккуратно. Как в тот раз.',
      ],
    },
    {
      id: 'santa',
      text: 'А Санта каким был?',
      run: [
        lines`
          gpast: Молодым. Колени обе. Читал каждое письмо до конца и отвечал от руки.
          gpast: Потом пришло письмо: «Дорогой Санта, пришли ещё». Без «как дела». Потом таких стал мешок.
        `,
        'gpast: В тридцать втором к нему на колено сел мальчик. С усами. С этого дня он считает ступеньки.',
      ],
    },
    leave('Мы быстро.', 'gpast: Все так говорили. Раньше.'),
  ],
};

/**
 * Santa's talk as the returns department, after turnEvil in story.ts. His words are in capitals
 * here. The option that matters to the story is 'plane', which lures him to another spot.
 */
const returns: Conversation = {
  start: round(
    'returns.hello',
    'santa: ОТДЕЛ ВОЗВРАТА. ЧТО ВОЗВРАЩАЕТЕ? ДЕТСТВО? БЕЗ ЧЕКА НЕ БЕРЁМ.',
    'santa: СЛЕДУЮЩИЙ. А, ЭТО ОПЯТЬ ВЫ. ПРЕДЫДУЩИЙ.',
  ),
  options: [
    {
      id: 'why',
      text: 'За что вы так?',
      run: [
        lines`
          santa: СТО ЛЕТ. МИЛЛИАРД КОРОБОК. ПЕЧЕНЬЕ. НИ ОДНОГО «САДИСЬ, УСТАЛ, НАВЕРНОЕ».
          drovik: Садитесь.
          santa: ПОЗДНО. Я УЖЕ СТОЮ ИЗ ПРИНЦИПА.
        `,
        'santa: ВЫ РАЗОСЛАЛИ ВСЁ БЕЗ МЕНЯ. ЗНАЧИТ, МОЖНО БЫЛО И ТАК. ВСЕГДА. ПОНИМАЕТЕ?',
      ],
    },
    {
      id: 'plane',
      text: 'У вас самолётик над головой сломался.',
      // Offered until he stands there; the run sets the flag, so he is lured only once while it
      // holds.
      when: ({ flags }) => !flags.santaUnder,
      end: true,
      // The order carries the scene: he answers, walks, and only then does santaUnder become true.
      // Set any earlier, the flag would claim he is in place while he is still on his way.
      // turnEvil puts him at x 330, so from there the walk to 286 takes him 44 to the side.
      *run(g: Game): Script {
        yield* lines`santa: ЧТО? ГДЕ? Я ЕГО САМ… НЕ ТРОГАТЬ. Я ПОСМОТРЮ.`(g);
        yield g.walkTo('santa', 286, 160);
        g.flags.santaUnder = true;
        yield* lines`
          santa: ПРОПЕЛЛЕР. ЗАЕЛО. КТО ЖЕ ТАК КРЕПИТ… А, ЭТО Я.
          plimb: Он чинит! Он злой и чинит!
        `(g);
      },
    },
    {
      id: 'gift',
      text: 'Мы пришли вернуть носки.',
      once: true,
      run: lines`
        santa: НОСКИ ВОЗВРАТУ НЕ ПОДЛЕЖАТ. ИХ ДАРЯТ, ЧТОБЫ ЧЕЛОВЕК СТОЯЛ КРЕПЧЕ.
        drovik: Мне было семь.
        santa: …И КАК, СТОИТЕ?
        drovik: Стою.
      `,
    },
    leave('Мы ещё посмотрим.', 'santa: СМОТРЕТЬ БЕСПЛАТНО. ДЫШАТЬ ПО ЧЕКУ.'),
  ],
};

/**
 * Its choices are built in the workshop module, and only the opening and the clearing up are kept
 * here.
 */
const gifts: Conversation = {
  start: 'machine: КОМУ?',
  options: giftOptions,
  // Forgets giftTo when the talk ends, so the next talk does not begin with an old choice. The
  // void makes the arrow return nothing instead of the assigned value.
  end: (g: Game) => void (g.visit.giftTo = undefined),
};

/**
 * The names here become the keys of the table, and topics.ts uses the same ones to say whose talk
 * its questions join. Renaming one means renaming it there too. trip and gifts have no topics.
 */
const all = { plimb, ledge, ring, trip, vottle, gromble, brommet, gpast, returns, gifts };
/**
 * Only the talks in all pass through withTopics; the northern ones and the phone are added
 * afterwards, and on a shared key the later one would win. The second argument maps a talk to a
 * face. Two lists map names to themselves, so 'plimb' gives plimb: 'plimb'; the last four differ
 * because the talk is named after a place or an event, so ledge and ring both show nibbet.
 */
export const talks = withFaces(
  { ...withTopics(all, topics), ...northTalks, phone },
  {
    ...Object.fromEntries(
      ['plimb', 'vottle', 'quenna', 'gavelton', 'phone', 'gromble', 'brommet'].map((id) => [id, id]),
    ),
    ...Object.fromEntries(['elf1', 'elf2', 'demon', 'gpast', 'gfut', 'ynibbet'].map((id) => [id, id])),
    ledge: 'nibbet',
    ring: 'nibbet',
    returns: 'santa',
    siege: 'santa',
  },
);
