import type { Gender } from '../rules/records.ts';

type Pair = readonly [ru: string, en: string];
export type LineKind = 'greet' | 'kill' | 'death' | 'chat' | 'win' | 'lose';

/** How somebody is built: what he has on his head and his back, and in which colours. */
export interface Body {
  head:
    | 'cap'
    | 'helmet'
    | 'beetle'
    | 'diva'
    | 'lamp'
    | 'diver'
    | 'samovar'
    | 'box'
    | 'bonnet'
    | 'pigeon'
    | 'kerchief'
    | 'visor';
  /** Shares of the usual measure. */
  tall: number;
  wide: number;
  skin: number;
  main: number;
  second: number;
  light: number;
}
export interface BotDef {
  name: string;
  tag: Pair;
  gender: Gender;
  /** The weapon with which he is at home. */
  fav: number;
  /** How much he looks for company rather than for armour. */
  fierce: number;
  /** How readily he talks, 0 to 1. */
  talk: number;
  /** Says aloud where he goes, as a good teacher does. */
  tellsGoals?: boolean;
  body: Body;
  lines: Readonly<Record<LineKind, readonly Pair[]>>;
}

export const BOTS = {
  plimsoll: {
    name: 'Plimsoll',
    tag: [
      'Учитель физкультуры. Всегда говорит, куда бежит, чтобы все успели.',
      'Teaches physical education. Always says where he is running, so that everybody can keep up.',
    ],
    ...{ gender: 'm', fav: 3, fierce: 0.7, talk: 1, tellsGoals: true },
    body: { head: 'cap', tall: 1, wide: 1.05, skin: 0xd8a27a, main: 0x2a4fa8, second: 0xe8e8ec, light: 0xffd040 },
    lines: {
      greet: [
        [
          'Становись! Разминка: бегаем, прыгаем, не стоим в лаве.',
          'Line up! Warm-up: run, jump, do not stand in the lava.',
        ],
        ['Освобождение от врача есть? Нет? Тогда стреляем.', "Anyone with a doctor's note? No? Then we shoot."],
      ],
      kill: [
        ['Не спим! Двигаемся!', 'No dozing! Keep moving!'],
        ['Три с минусом. Пересдача через секунду.', 'A weak C. You may sit it again in a second.'],
      ],
      death: [
        ['Вот! Вот это зачёт!', 'There! That was a pass!'],
        ['Молодец. Дышим носом.', 'Well done. Breathe through the nose.'],
      ],
      chat: [
        ['Мяч никто не брал? Он был зелёный и взрывался.', 'Has anybody seen my ball? It was green and went off.'],
        [
          'Кто-то опять помыл арену после отбоя. Узнаю кто, поставлю пять.',
          'Somebody has mopped the arena after hours again. When I find out who, she gets an A.',
        ],
      ],
      win: [['Всем спасибо, в раздевалку.', 'Thank you all. Changing rooms.']],
      lose: [['Сдал. Сам сдал, без шпаргалки!', 'You passed. And without a crib!']],
    },
  },
  gruffjaw: {
    name: 'Gruffjaw',
    tag: [
      'Отставной сержант. Болит зуб, виноваты все.',
      'A retired sergeant. His tooth hurts, and everybody is to blame.',
    ],
    ...{ gender: 'm', fav: 5, fierce: 1.2, talk: 0.7 },
    body: { head: 'helmet', tall: 1.02, wide: 1.25, skin: 0xb98462, main: 0x5a6238, second: 0x39402a, light: 0xff5030 },
    lines: {
      greet: [
        ['Фтой! Кто идёт?', 'Halt! Who goef there?'],
        ['Говорить не могу. Фтрелять могу.', "Can't talk. Can fhoot."],
      ],
      kill: [
        ['Фледующий!', 'Nekft!'],
        ['Это за пломбу.', 'That waf for the filling.'],
      ],
      death: [
        ['Ай! Прямо в зуб!', 'Ow! Right in the tooth!'],
        ['Зато не болит.', 'At leaft it ftopped hurting.'],
      ],
      chat: [
        ['У кого-нибудь есть гвоздика? Не цветок.', 'Anybody got a clove? For chewing.'],
        ['Ведро у входа не трогать. Это ЕЁ ведро.', "Don't touch the bucket at the door. It'f HER bucket."],
      ],
      win: [['Вольно. Кто тут врач?', 'At eafe. Who here if a dentift?']],
      lose: [['Признаю. Теперь признайте зуб.', 'I admit it. Now admit the tooth.']],
    },
  },
  chitterz: {
    name: 'Chitterz',
    tag: ['Жук. Считает всё, что шевелится, и вычитает.', 'A beetle. Counts whatever moves, and subtracts.'],
    ...{ gender: 'n', fav: 8, fierce: 1, talk: 0.6 },
    body: { head: 'beetle', tall: 0.92, wide: 0.95, skin: 0x2f7a4a, main: 0x1e4a3a, second: 0xc8a030, light: 0x60ff90 },
    lines: {
      greet: [
        ['Цк-цк. Вас несколько. Будет меньше.', 'Tsk-tsk. There are several of you. There will be fewer.'],
        ['Лапы помыл. Все шесть.', 'Hands washed. All six.'],
      ],
      kill: [
        ['Минус один. Цк.', 'Minus one. Tsk.'],
        ['Сошлось.', 'It adds up.'],
      ],
      death: [
        ['Хрустнуло. Это я.', 'Something crunched. It was me.'],
        ['Ошибка в расчётах. Пересчитаю.', 'An error in my sums. I shall recount.'],
      ],
      chat: [
        ['Полов помыто: все. Следов: ноль. Не цк.', 'Floors mopped: all. Footprints: none. Not tsk.'],
        ['Кто включил свет? Я летел не туда.', 'Who switched the light on? I was flying elsewhere.'],
      ],
      win: [['Итого: я.', 'Total: me.']],
      lose: [['Цк. Столбик не сошёлся.', 'Tsk. The column does not balance.']],
    },
  },
  vixtra: {
    name: 'Vixtra',
    tag: [
      'Звезда экрана. Дублёров не держит: кончились.',
      'A star of the screen. Employs no stunt doubles: she has run out of them.',
    ],
    ...{ gender: 'f', fav: 7, fierce: 0.9, talk: 0.7 },
    body: { head: 'diva', tall: 1.03, wide: 0.84, skin: 0xe8b898, main: 0xa01848, second: 0xe8c860, light: 0xff70c0 },
    lines: {
      greet: [
        ['Свет на меня. На него не надо.', 'Lights on me. Not on him.'],
        ['Автографы после. Если будет кому.', 'Autographs afterwards. If anybody is left.'],
      ],
      kill: [
        ['Снято!', 'Cut!'],
        ['Вы были неподражаемы. Недолго.', 'You were inimitable. Briefly.'],
      ],
      death: [
        ['Это был не мой ракурс!', 'That was not my good side!'],
        ['Дубль два, дорогой.', 'Take two, darling.'],
      ],
      chat: [
        [
          'Говорят, финальную сцену играет женщина с ведром. Интриганка.',
          'They say the last scene belongs to a woman with a bucket. The schemer.',
        ],
        ['Кто поставил лаву в моей гримёрке?', 'Who put lava in my dressing room?'],
      ],
      win: [['И Оскар уходит. Я за ним.', 'And the prize leaves. So do I, with it.']],
      lose: [['Критики ответят за это.', 'The critics will pay for this.']],
    },
  },
  norbert: {
    name: 'Norbert',
    tag: ['Бухгалтер. На каждый фраг есть накладная.', 'From accounts. There is a receipt for every frag.'],
    ...{ gender: 'm', fav: 2, fierce: 0.7, talk: 0.7 },
    body: { head: 'visor', tall: 0.98, wide: 0.9, skin: 0xe0b090, main: 0x6a6e78, second: 0xd8d4c0, light: 0x80c0ff },
    lines: {
      greet: [
        ['Патроны под роспись.', 'Bullets must be signed for.'],
        ['Добрый день. Я по вашему вопросу.', 'Good afternoon. I am here about your account.'],
      ],
      kill: [
        ['Списан.', 'Written off.'],
        ['Проведено. Копия вам.', 'Booked. Here is your copy.'],
      ],
      death: [
        ['Это неучтённая ракета!', 'That rocket was not in the books!'],
        ['Оформите как командировку.', 'Put it down as a business trip.'],
      ],
      chat: [
        ['Расход швабр за квартал: одна. Феноменально.', 'Mops used this quarter: one. Phenomenal.'],
        ['Кто брал красную броню, верните красную броню.', 'Whoever took the red armour, return the red armour.'],
      ],
      win: [['Сальдо в мою пользу.', 'The balance is in my favour.']],
      lose: [['Я это обжалую в трёх экземплярах.', 'I shall appeal, in triplicate.']],
    },
  },
  mothilda: {
    name: 'Mothilda',
    tag: ['Летит на свет. Свет обычно против.', 'Flies towards the light. The light is usually against it.'],
    ...{ gender: 'f', fav: 6, fierce: 1.1, talk: 0.6 },
    body: { head: 'lamp', tall: 1, wide: 0.86, skin: 0xc8c0b0, main: 0x7a6a9a, second: 0x4a3e62, light: 0xfff0a0 },
    lines: {
      greet: [
        ['Ой, как тут светло!', 'Oh, how bright it is here!'],
        ['Я ненадолго. На один вечер.', 'I am not staying. One evening only.'],
      ],
      kill: [
        ['Погас!', 'You went out!'],
        ['Мягко стелю.', 'Soft landing.'],
      ],
      death: [
        ['Тёплый был свет…', 'It was a warm light…'],
        ['Опять лампочка.', 'A light bulb again.'],
      ],
      chat: [
        ['Шубу никто не терял? Я случайно.', 'Has anybody lost a fur coat? It was an accident.'],
        [
          'Она протирает плафоны. Каждый. Я её люблю и боюсь.',
          'She dusts the lampshades. Every one. I love her, and I fear her.',
        ],
      ],
      win: [['Выключите, пожалуйста, за мной.', 'Please switch off after me.']],
      lose: [['Пойду посижу на шторах.', 'I shall go and sit on the curtains.']],
    },
  },
  kelpo: {
    name: 'Kelpo',
    tag: [
      'Водолаз. Воды здесь нет, но он заплатил за костюм.',
      'A diver. There is no water here, but he has paid for the suit.',
    ],
    ...{ gender: 'm', fav: 4, fierce: 0.8, talk: 0.5 },
    body: { head: 'diver', tall: 0.98, wide: 1.2, skin: 0xc08a5a, main: 0x8a6a30, second: 0x4a3a24, light: 0x70e0e0 },
    lines: {
      greet: [
        ['Буль.', 'Blub.'],
        ['Погружаюсь!', 'Going down!'],
      ],
      kill: [
        ['Буль-буль.', 'Blub blub.'],
        ['На дно!', 'To the bottom!'],
      ],
      death: [
        ['Я предупреждал про шланг.', 'I did warn you about the hose.'],
        ['Кессон…', 'The bends…'],
      ],
      chat: [
        ['В слизи кто-то оставил тряпку. Чистую!', 'Somebody left a cloth in the slime. A clean one!'],
        ['Рыбы где?', 'Where are the fish?'],
      ],
      win: [['Всплываю с победой.', 'I surface, victorious.']],
      lose: [['Спишем на давление.', 'Let us blame the pressure.']],
    },
  },
  samovarr: {
    name: 'Samovarr',
    tag: [
      'Самоходный самовар. Закипает от несправедливости.',
      'A self-propelled samovar. Injustice brings him to the boil.',
    ],
    ...{ gender: 'n', fav: 9, fierce: 1.2, talk: 0.6 },
    body: { head: 'samovar', tall: 1, wide: 1.3, skin: 0xd8a030, main: 0xb87820, second: 0x6a4414, light: 0xff9040 },
    lines: {
      greet: [
        ['Чаю?', 'Tea?'],
        ['Заварка свежая. Вы тоже.', 'The brew is fresh. So are you.'],
      ],
      kill: [
        ['С сахаром.', 'With sugar.'],
        ['Пар лёгкий!', 'May your steam be light!'],
      ],
      death: [
        ['Остыл.', 'Gone cold.'],
        ['Кто открыл кран?!', 'Who opened the tap?!'],
      ],
      chat: [
        ['Её вёдра кипячу я. Горжусь.', 'I boil the water for her buckets. I am proud of it.'],
        ['Бублики не трогать, это магазин.', 'Hands off the pretzels, that is the magazine.'],
      ],
      win: [['Самовар выиграл, самовар и разливает.', 'The samovar has won, the samovar pours.']],
      lose: [['Накипело.', 'I have scaled up.']],
    },
  },
  crateman: {
    name: 'Crateman',
    tag: ['Человек-ящик. Все ждут, что из него выпадет.', 'A man in a crate. Everybody waits for what will fall out.'],
    ...{ gender: 'm', fav: 3, fierce: 0.9, talk: 0.5 },
    body: { head: 'box', tall: 0.95, wide: 1.15, skin: 0xa87840, main: 0x8a5c2c, second: 0x5c3c1c, light: 0xffc060 },
    lines: {
      greet: [
        ['Не кантовать!', 'This side up!'],
        ['Я просто ящик. Проходите.', 'I am only a crate. Walk on by.'],
      ],
      kill: [
        ['Доставлено.', 'Delivered.'],
        ['Распишитесь.', 'Sign here.'],
      ],
      death: [
        ['Внутри ничего не было!', 'There was nothing inside!'],
        ['Осторожно, стекло…', 'Fragile…'],
      ],
      chat: [
        ['Меня опять протёрли от пыли. Было приятно.', 'I have been dusted again. It was nice.'],
        ['Ящики во всех играх бьют. Пора ответить.', 'In every game people smash crates. Time to reply.'],
      ],
      win: [['Место на складе: первое.', 'Place in the warehouse: first.']],
      lose: [['Возврат отправителю.', 'Return to sender.']],
    },
  },
  lullabeth: {
    name: 'Lullabeth',
    tag: ['Няня с рекомендациями. Рекомендует лечь.', 'A nanny with references. She recommends lying down.'],
    ...{ gender: 'f', fav: 7, fierce: 1, talk: 0.8 },
    body: { head: 'bonnet', tall: 1, wide: 0.95, skin: 0xf0c8a8, main: 0x28344a, second: 0xf0f0f4, light: 0xa0d0ff },
    lines: {
      greet: [
        ['Руки мыли?', 'Have we washed our hands?'],
        ['Кто сегодня ляжет вовремя?', 'Who is going to bed on time tonight?'],
      ],
      kill: [
        ['Баю-бай.', 'Night night.'],
        ['И чтобы ни звука.', 'And not a sound.'],
      ],
      death: [
        ['Как не стыдно!', 'For shame!'],
        ['Я всё расскажу маме.', 'I shall tell your mother.'],
      ],
      chat: [
        ['Она моет под лавой. Вот это воспитание.', 'She mops under the lava. That is what I call an upbringing.'],
        ['Сопли вытираем сами, гильзы собираем вместе.', 'We wipe our own noses, we pick up the shells together.'],
      ],
      win: [['Все съели кашу? Умницы.', 'Has everybody finished their porridge? Good.']],
      lose: [['Можно ещё пять минут. Только пять.', 'Five more minutes, then. Only five.']],
    },
  },
  coombert: {
    name: 'Coombert',
    tag: ['Голубь в броне. Принёс письмо, остался.', 'An armoured pigeon. Brought a letter, stayed.'],
    ...{ gender: 'n', fav: 8, fierce: 1.1, talk: 0.5 },
    body: { head: 'pigeon', tall: 0.88, wide: 1, skin: 0x8a94a8, main: 0x5a6478, second: 0xb0b8c8, light: 0xffa040 },
    lines: {
      greet: [
        ['Курлык.', 'Coo.'],
        ['Вам письмо. Ложитесь читать.', 'A letter for you. Lie down and read it.'],
      ],
      kill: [
        ['Курлык!', 'Coo!'],
        ['Ответ не требуется.', 'No reply needed.'],
      ],
      death: [
        ['Перья! Новые!', 'My feathers! They were new!'],
        ['Кур…', 'Co…'],
      ],
      chat: [
        ['После меня она не ругается. Молча смотрит.', 'She never scolds me for the mess. She just looks.'],
        ['Хлеб есть?', 'Got any bread?'],
      ],
      win: [['Мир. Курлык.', 'Peace. Coo.']],
      lose: [['Пойду сяду на памятник.', 'I shall go and sit on a statue.']],
    },
  },
  klavdia: {
    name: 'Klavdia',
    tag: [
      'Уборщица. Знает каждый угол каждой арены, потому что моет их одиннадцать лет. Играет впервые.',
      'The cleaner. Knows every corner of every arena, having mopped them for eleven years. This is her first match.',
    ],
    ...{ gender: 'f', fav: 5, fierce: 1.1, talk: 1 },
    body: {
      head: 'kerchief',
      tall: 0.94,
      wide: 1.15,
      skin: 0xe0b090,
      main: 0x3a6ab0,
      second: 0xf0e8d0,
      light: 0x80ffff,
    },
    lines: {
      greet: [
        ['Куда по мытому?', 'Not on my wet floor.'],
        ['Ноги вытерли? Тогда начнём.', 'Have you wiped your feet? Then let us begin.'],
      ],
      kill: [
        ['Ходят тут.', 'Coming and going all day.'],
        ['Потом подмету.', 'I shall sweep you up later.'],
      ],
      death: [
        ['А ведро-то осталось.', 'But the bucket still stands.'],
        ['Ничего, я и это отмою.', 'Never mind, that will wash out, too.'],
      ],
      chat: [
        ['Пыль за колонной видели? И я нет.', 'See any dust behind the pillar? Neither do I.'],
        ['Портрет мой во второй части повесили. В темноте!', 'They hung my portrait in the second part. In the dark!'],
      ],
      win: [['Всё. Закрываю. Свет гасить?', 'That is all. I am locking up. Lights out?']],
      lose: [['Ну вот. Есть кому швабру передать.', 'There we are. Somebody to hand the mop to.']],
    },
  },
} as const satisfies Record<string, BotDef>;

export type BotKey = keyof typeof BOTS;
export const botKeys = Object.keys(BOTS) as BotKey[];
