import { formatMoney } from '../../rules/clock.ts';
import { later } from '../turns.ts';
import { active, back, both, bye, has, off, on, pay, pays, reply, say, talk, trade } from './speak.ts';

const boxPrice = 9000;
const friendly = 7000;

/** The cranes, where one pays, and the station, where one is paid. */
export const camps = {
  sultan: talk((g) => (g.hasItem('grumlet_parcel') ? 'parcel' : 'hello'), {
    hello: say(
      'Султан. Краны мои, берег мой, вид на реку тоже мой, но реки нет, так что смотри бесплатно.',
      reply('Сколько за проход?', 'toll'),
      reply('Вот ваша ладья.', 'rook', both(has('rook'), off('peace')), (g) => {
        g.removeItem('rook');
        g.setFlag('peace');
        g.changeRelation('bandit', 90);
        for (const a of g.actors) if (a.faction === 'bandit') a.angry = false;
        g.completeQuest('chess', 800, 2);
        g.addItem('north');
      }),
      reply('С кем вы играете?', 'chess', off('peace')),
      reply('Что вы знаете о Грамлете?', 'grumlet'),
      bye,
    ),
    toll: say(
      'Сто рублей или хорошая история. Историю надо рассказывать, глядя в глаза. Поэтому все платят.',
      reply('Вот сто.', 'paid', both(pays(100), off('toll_paid')), (g) => {
        pay(g, 100);
        g.setFlag('toll_paid');
        g.changeRelation('bandit', 25);
      }),
      reply('В Центре один человек ждёт от меня одну строчку.', 'story', off('toll_paid'), (g) => {
        g.setFlag('toll_paid');
        g.changeRelation('bandit', 25);
      }),
      back,
    ),
    paid: say('Красиво платишь, без вздоха. Мои тебя не тронут. Чужие тронут, но это уже не ко мне.', back, bye),
    story: say('Одну? И сколько ты её несёшь? ...Да. Проходи. Это дороже ста.', back, bye),
    chess: say(
      'С прапорщиком, по рации. Он думает, что я бандит. Я думаю, что он прапорщик. Оба правы, а партия стоит: ладью мою Кислый проиграл на заправке. Кислого больше не берём.',
      reply(
        'Принесу ладью.',
        'end',
        (g) => !g.quests.has('chess'),
        (g) => g.startQuest('chess'),
      ),
      back,
    ),
    rook: say(
      'Вот она. Знаешь, сколько я без неё не спал? Ребята! Этот человек ходит по берегу, как по своей квартире! Держи «Север». У меня от него компас врёт, а я и так знаю, где я.',
      bye,
    ),
    grumlet: say('Вежливый. Я таких боюсь. Бандит тебя ограбит и забудет, а этот запишет.', back, bye),
    parcel: say(
      'Это от Грамлета? Не открывал? ...Ставь сюда. Осторожно. Скажи ему: поставлю на кран, как просил. Зачем, не знаю, но он заплатил за аренду крана, а кран-то не мой.',
      reply('Передаю.', 'end', undefined, (g) => {
        g.removeItem('grumlet_parcel');
        g.setFlag('parcel_done');
        later(g, g.flag('parcel_dummy') ? 'dummy' : 'jammed', g.flag('parcel_dummy') ? 20 * 60 : 8 * 60);
      }),
      reply('Ещё не передаю.', 'hello'),
    ),
  }),

  kassir: talk('hello', {
    hello: say(
      'Финик. Бухгалтер. Да, у бандитов есть бухгалтер. А ты думал, оно само?',
      trade,
      reply('Выгодно?', 'profit'),
      bye,
    ),
    profit: say(
      'Грабёж в минус, проход в плюс, столовая в ноль. Я им говорю: закройте грабёж. Традиция, говорят.',
      back,
      bye,
    ),
  }),

  bandit: talk('hello', {
    hello: say(
      (actor) => BANDIT[actor.id % BANDIT.length]!,
      reply('Где Султан?', 'where'),
      reply('Как служба?', 'job'),
      bye,
    ),
    where: say('Внутри. Постучи. Если скажет «шах», не входи, обидится.', bye),
    job: say('Стою страшный с восьми до шести. Потом обычный.', back, bye),
  }),

  grumlet: talk((g) => (g.flag('parcel_done') && !g.flag('box_job') && !g.flag('crate_empty') ? 'earned' : 'hello'), {
    hello: say(
      'Грамлет. Садитесь так, чтобы я видел руки. Спасибо. Я слушаю.',
      reply('Мне нужен самописец «Кречет-3».', 'box', (g) => !g.flag('crate_empty') && !g.flag('box_bought') && !g.flag('box_job') && !g.isActive('parcel')), // biome-ignore format: an option
      reply('Насчёт посылки.', 'remind', active('parcel')),
      reply('Чем вы здесь занимаетесь?', 'what'),
      reply('Правда, что вы записываете всех?', 'list'),
      bye,
    ),
    box: say(
      'Нужен. Хорошее слово, честное. Он оранжевый, ему десять дней, и он мне пока не рассказал ничего. Есть два пути. Вы платите, или вы несёте. Третий путь вы тоже обдумываете, я вижу. Не советую, у меня все ящики посчитаны.',
      reply(
        `Плачу. (${formatMoney(boxPrice)})`,
        'bought',
        both(pays(boxPrice), (g) => g.rep < 4),
        (g) => {
          pay(g, boxPrice);
          g.setFlag('box_bought');
          later(g, 'bought', 10 * 60);
        },
      ),
      reply(
        `Плачу. (${formatMoney(friendly)}, о вас хорошо говорят)`,
        'bought',
        both(pays(friendly), (g) => g.rep >= 4),
        (g) => {
          pay(g, friendly);
          g.setFlag('box_bought');
          later(g, 'bought', 10 * 60);
        },
      ),
      reply('Что нести?', 'job'),
      reply('Обдумаю.', 'end'),
    ),
    bought: say('Приятно. Задняя комната, оранжевый ящик. Тире вас пропустит. Чек не даю: чек это улика.', bye),
    job: say(
      'Посылку. Султану, на краны. Не открывать. Я подписал дважды, это не шутка, это характер. Вернётесь, ящик ваш.',
      reply('Несу.', 'end', undefined, (g) => {
        g.addItem('grumlet_parcel');
        g.startQuest('parcel');
      }),
      reply('Что внутри?', 'inside'),
    ),
    inside: say(
      'Тишина. В некотором смысле.',
      reply('Несу.', 'end', undefined, (g) => {
        g.addItem('grumlet_parcel');
        g.startQuest('parcel');
      }),
      reply('Нет.', 'end'),
    ),
    remind: say('Она ещё у вас. Я её слышу. Краны на том берегу, по мосту и налево.', bye),
    earned: say(
      'Султан подтвердил. Вы не спросили, что там. Или спросили не меня. Ящик ваш, задняя комната. Работать с вами было тихо.',
      reply('Спасибо.', 'end', undefined, (g) => {
        g.setFlag('box_job');
        g.completeQuest('parcel', 600, 0);
        g.changeRelation('merc', 30);
      }),
    ),
    what: say('Перерабатываем. Раньше рыбу. Теперь обстоятельства.', back, bye),
    list: say('Вы на букву К. Между Кварцем и краской.', back, bye),
  }),

  pauza: talk('hello', {
    hello: say('Пауза. ...Склад. ...Что?', trade, reply('Почему вас так зовут?', 'why'), bye),
    why: say('...', reply('Понятно.', 'hello'), bye),
  }),

  tikhy: talk((g) => (g.flag('tikhy_out') ? 'out' : 'hello'), {
    hello: say(
      'Тире. Стою у двери. За дверью комната. В комнате ящик. Я этого не говорил.',
      reply('Скучно?', 'bored'),
      reply('Когда ты спишь?', 'sleep'),
      bye,
    ),
    bored: say('Считаю ящики. Восемь. Потом опять восемь. Хорошее число, держится.', back, bye),
    sleep: say('С полуночи до восьми сижу. Это не сплю. Это закрываю глаза, чтобы лучше слышать. Задняя дверь, кстати, не скрипит, я смазал. Сквозило.', back, bye), // biome-ignore format: a text
    out: say(
      'А, это ты. Восемь было. Стало семь. Грамлет не кричал, он никогда не кричит. Сказал: «Вы свободны». Я одиннадцать лет у двери стоял, я не знаю, как это, свободен.',
      reply('Это из-за меня. Вот, возьми. (500 RU)', 'fed', both(pays(500), off('tikhy_fed')), (g) => {
        pay(g, 500);
        g.setFlag('tikhy_fed');
        g.rep++;
      }),
      reply('У трапа «Тавровска» никто не стоит.', 'fed', off('tikhy_fed'), (g) => g.setFlag('tikhy_fed')),
      reply('Бывает.', 'end'),
    ),
    fed: say('У трапа... А ящики там есть? Нет? Ничего. Начну с людей.', bye),
  }),

  merc: talk('hello', {
    hello: say(
      (actor) => MERC[actor.id % MERC.length]!,
      reply('Что вы охраняете?', 'what'),
      reply('Где Грамлет?', 'boss'),
      bye,
    ),
    what: say('Периметр. Внутри периметра ещё один. Дальше не по моей ставке.', back, bye),
    boss: say('В конторе. Говорите негромко. Он слышит, как вы решили соврать.', bye),
  }),

  brackwen: talk((g) => (g.hasItem('looter_pda') || g.flag('knows_grumlet') ? 'after' : 'hello'), {
    hello: say(
      'Браквен. Лес пилим. Какой вертолёт? Я слова такого не знаю. У меня и винтов от него четыре, а не пять.',
      reply('Самописец забрал ты.', 'box', on('kitehawk3_seen')),
      reply('Я из Центра. Просто расскажи.', 'box'),
      bye,
    ),
    box: say(
      'Ну, забрал. Он там один лежал, оранжевый, как сирота. И уже продал. Кому, записано в КПК, а КПК мне дорог. Там шашки и мама.',
      reply('Куплю КПК. (600 RU)', 'sold', pays(600), (g) => {
        pay(g, 600);
        g.addItem('looter_pda');
      }),
      reply(
        'Меняю на две бутылки «Фарватера».',
        'sold',
        (g) => g.countItem('vodka') >= 2,
        (g) => {
          g.removeItem('vodka', 2);
          g.addItem('looter_pda');
        },
      ),
      reply('Мука в кабине тебя не удивила?', 'flour', (g) => g.flag('kitehawk3_seen') > 0 && !g.flag('flour')),
      reply('Потом.', 'end'),
    ),
    flour: say(
      'Ты тоже видел? Ладонь на кресле? ...Я с тех пор сплю со светом. А электричества у нас нет. Бери КПК так. И скажи, если узнаешь, что это был хлеб.',
      reply('Скажу.', 'end', undefined, (g) => {
        g.setFlag('flour');
        g.addItem('looter_pda');
      }),
    ),
    sold: say('Маму я переписал на бумажку. Шашки жалко, я выигрывал.', bye),
    after: say(
      'Всё, что знал, у тебя. Осталось то, чего не знал, этого больше.',
      reply('Это был хлеб. Мельник жив.', 'bread', both(on('crew3'), off('bread_told')), (g) => {
        g.setFlag('bread_told');
        g.addItem('repair_kit', 2);
      }),
      bye,
    ),
    bread: say('Жив? И печёт? ...Ну слава богу. Сегодня свечу не зажгу. Сэкономлю. На, возьми, от души.', bye),
  }),

  looter: talk('hello', {
    hello: say('Пилим. Что пилим, то и стоит потом у кого-нибудь дома.', reply('Браквен здесь?', 'where'), bye),
    where: say('В сарае. С лампой без света. Вы с ним помягче, он вертолёт видел.', bye),
  }),
} as const;

const BANDIT = [
  'Руки из карманов. Из своих.',
  'Проход платный, разговор бесплатный. Пока.',
  'О, майор. Султан сказал не трогать. Я и не трогаю, я смотрю.',
  'Анекдот знаешь? Про водолаза не надо.',
];
const MERC = [
  'Вы записаны. Проходите.',
  'Руки держите там, где они были.',
  'Разговаривать не положено. Говорите.',
  'Шаг влево, шаг вправо. Это у нас зарядка.',
];
