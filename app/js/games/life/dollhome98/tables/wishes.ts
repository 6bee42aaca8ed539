/*
 * Small goals, long-term dreams and priced rewards are parsed here from three text tables into
 * records keyed by id. Wishes and dreams share a goal notation, kind, key and number with colons
 * between, so code that follows progress can read both alike. They part at the id: a wish's is
 * made from its goal, while dreams and rewards have theirs written in the first column. Conditions
 * for a wish sit in one marks cell whose first word is the icon. All three are built once at load;
 * progress and purchases are not kept here.
 */
import { rows } from '../rules/core.ts';
import type { Age } from '../rules/types.ts';

interface Wish {
  /**
   * Derived from the goal, not written in the table, so editing a goal also changes the id, and
   * any place that stores ids would no longer find the wish.
   */
  id: string;
  name: string;
  icon: string;
  group: string;
  /**
   * Ids from `traits=`, kept apart from those in `likes=`; an empty list means the row names none.
   * No row in this table fills both.
   */
  traits: string[];
  likedBy: string[];
  /**
   * Read `n` by its kind: minutes under `quiet`, a level under `skill`, a sum of money under
   * `funds`. `deed:cooked:3` gives kind `deed`, key `cooked` and n 3.
   */
  goal: { kind: string; key: string; n: number; abs: boolean };
  points: number;
  /**
   * Defaults to `child` when the row has no `age` mark, where the socials table defaults to
   * `toddler`. The upper end is `max`, held separately.
   */
  age: Age;
}

/**
 * Name | group | goal | points | marks. Goals: `act` an action, `deed` a counted deed, `soc` something said (`+` that went
 * well), `skill` and `funds` are reached, `quiet` leaves something alone for so many minutes.
 */
const text = `
Посмотреть телевизор, не споря|daily|act:tv_watch:1|100|tv
Доесть вчерашнее|daily|act:eat_leftovers:1|120|fridge
Сварить одно яйцо|daily|deed:egg:1|150|egg
Приготовить что-нибудь горячее|daily|deed:cooked:1|150|pot age=teen
Приготовить три раза|daily|deed:cooked:3|350|pot age=teen traits=naturalCook
Приготовить без мяса|daily|deed:vegMeal:1|200|leaf age=teen likes=vegetarian
Помыть посуду|daily|act:wash_dishes:1|150|drop likes=neat
Вынести мусор с достоинством|daily|act:trash_out:1|120|trash likes=neat
Вытереть лужу, пока не спросили|daily|act:mop:1|150|broom
Сделать три дела по дому|daily|deed:chores:3|400|broom likes=neat,perfectionist
Принять ванну|daily|act:bath_take:1|120|shower
Спеть в душе|daily|act:shower_sing:1|200|note traits=artistic,excitable,goodHumor
Выспаться до утра|daily|act:bed_sleep:1|150|moon
Вздремнуть днём|daily|act:bed_nap:1|120|moon likes=lazy
Почитать газету до последней полосы|daily|act:paper_read:1|150|news age=teen
Почитать книгу|daily|act:book_read:1|150|book likes=bookworm
Прочитать четыре книги|daily|act:book_read:4|500|book traits=bookworm
Поговорить с цветком|daily|act:plant_talk:1|150|leaf traits=loner,greenThumb,goodTrait
Выпить чаю без спешки|daily|act:drink_tea:1|120|cup
Послушать музыку|daily|act:radio_listen:1|120|note
Потанцевать дома|daily|act:stereo_dance:1|150|note likes=partyAnimal,excitable
Полежать и посмотреть в потолок|daily|act:bed_think:1|100|star likes=lazy,calmSoul
Проверить почту|daily|act:mailbox_check:1|80|mail
Оплатить счета до красного|daily|deed:bills:1|250|coin age=teen
Не убираться до вечера|daily|quiet:chore:480|200|broom likes=slob,lazy
Не подходить к компьютеру полдня|daily|quiet:computer:480|220|pc
День без плохого настроения|daily|quiet:badMood:600|350|star
Поиграть в игрушки|daily|act:toy_play:2|200|toy max=child
Попрыгать на кровати|daily|act:bed_jump:1|150|star max=teen
Сделать уроки вовремя|daily|deed:homework:1|250|book max=teen
Покачаться на качелях|places|act:swing_ride:1|150|star
Прыгнуть на батуте|places|act:trampoline_jump:1|180|star
Бросить монету в фонтан|places|act:fountain_coin:1|150|coin
Посмотреть на статую как знаток|places|act:statue_view:1|150|brush likes=artistic
Посидеть на скамейке|places|act:sofa_sit:1|100|chair
Полежать на пляже|places|act:hammock_lie:1|180|chair
Побывать в кино|places|deed:in_cinema:1|250|tv
Побывать в музее|places|deed:in_museum:1|250|brush likes=artistic,genius
Заглянуть в библиотеку|places|deed:in_library:1|200|book likes=bookworm
Выпить кофе в «Пенке»|places|deed:in_cafe:1|220|cup
Поужинать в «Камбале»|places|deed:in_restaurant:1|350|food
Зайти в «Утро»|places|deed:in_shop:1|120|basket
Сходить на рынок|places|deed:in_market:1|150|basket
Посмотреть на маяк вблизи|trips|deed:at_lighthouse:1|400|star
Подняться на горку с видом|trips|deed:at_lookout:1|350|star
Побывать на обоих пляжах|trips|deed:at_beach2:1|300|chair
Пройти пешком через парк|trips|deed:at_park:1|200|leaf
Постоять на площади Поправки|trips|deed:at_square:1|180|news
Навестить поляну|trips|deed:at_glade:1|350|leaf likes=loner
Поймать рыбу|trips|deed:fish:1|200|fish likes=angler
Поймать пять рыб|trips|deed:fish:5|500|fish traits=angler
Поймать окуня|trips|deed:fish_perch:1|250|fish
Поймать камбалу|trips|deed:fish_flounder:1|350|fish
Поймать сома, не Петра|trips|deed:fish_catfish:1|900|fish level=fishing:5
Отпустить рыбу|trips|deed:fishFreed:1|200|fish likes=goodTrait,vegetarian
Поселить рыбу в аквариуме|trips|deed:tank:1|350|fish
Найти что-нибудь на земле|trips|deed:found:1|180|basket
Найти пять вещей|trips|deed:found:5|450|basket
Найти то, чего ещё не находил|trips|deed:newFind:1|250|basket
Найти камень|trips|deed:set_stones:1|220|star
Поймать бабочку|trips|deed:set_butterflies:1|220|leaf
Найти гриб, которому можно верить|trips|deed:set_mushrooms:1|240|leaf
Найти древность|trips|deed:set_old:1|350|star likes=genius
Пробежаться по городу|trips|go:jog:1|200|ball age=teen likes=athleticSoul
Погулять без цели|trips|go:walk:1|120|walk
Рассказать анекдот удачно|social|soc:joke+:1|200|laugh likes=goodHumor
Рассказать три анекдота|social|soc:joke+:3|450|laugh traits=goodHumor
Рассказать длинный анекдот до конца|social|soc:joke_long+:1|350|laugh age=child
Посмешить незнакомого|social|soc:joke+@:1|250|laugh
Посплетничать так, чтобы поверили|social|soc:gossip+:1|220|talk age=teen
Доверить секрет|social|soc:secret+:1|250|talk age=child
Обнять кого-нибудь|social|soc:hug+:1|180|heart
Извиниться первым|social|soc:apologize+:1|300|talk age=child
Подбодрить того, кому грустно|social|soc:cheer_up+:1|220|talk likes=goodTrait
Похвалить соседа|social|soc:compliment+@:1|180|talk
Поговорить с тремя горожанами|social|strangers:x:3|300|talk likes=friendly
Завести друга|social|deed:friend:1|500|talk likes=friendly
Стать лучшими друзьями|social|deed:best:1|1200|star
Позвать гостей|social|deed:invites:1|250|home
Устроить вечеринку, о которой напишут|social|deed:party:1|900|star age=teen likes=partyAnimal
Поболтать по телефону|social|act:phone_chat:1|120|phone
Разыграть кого-нибудь|social|soc:prank+:1|250|mask likes=evil,goodHumor
Поссориться с чувством|social|soc:yell:1|200|storm traits=hotHeaded,evil
Обозвать и уйти|social|soc:insult:1|200|storm traits=evil,hotHeaded
Состроить глазки|social|soc:flirt+:1|250|heart age=teen likes=flirty
Первый поцелуй|social|soc:kiss+:1|600|heart age=adult
Сходить на свидание|social|soc:date+:1|500|heart age=adult
Стать парой|social|deed:couple:1|900|heart age=adult
Пожениться|social|deed:wedding:1|2500|heart age=adult
Почитать стихи вслух|social|soc:love_poem+:1|400|heart age=teen likes=artistic
Рассказать сказку ребёнку|social|soc:tell_tale+:1|250|book age=teen likes=familyOriented
Поиграть с ребёнком|social|soc:play_child+:1|250|toy age=teen likes=familyOriented
Узнать чужую черту|social|quietless:learn:1|150|eye
Найти работу|work|deed:hired:1|400|job age=teen
Отработать смену|work|deed:shifts:1|200|job age=teen
Отработать пять смен|work|deed:shifts:5|700|job age=teen traits=workaholic
Получить повышение|work|deed:promoted:1|900|job age=teen
Заработать §500|work|deed:earned:500|500|coin age=teen
Скопить §5000|work|funds:x:5000|900|coin age=teen
Скопить §20000|work|funds:x:20000|2500|coin age=adult
Продать находку|work|deed:sold:1|150|coin
Продать десять вещей|work|deed:sold:10|500|coin
Сыграть за монеты|work|act:music_concert:1|300|note age=teen likes=artistic
Нарисовать картину|hobby|deed:painted:1|350|brush age=child likes=artistic
Нарисовать портрет|hobby|deed:paint_portrait:1|700|brush level=painting:3
Продать картину|hobby|deed:paintingSold:1|450|brush age=teen
Продать картину дорого|hobby|deed:paintingBig:1|1200|brush level=painting:5
Дописать роман|hobby|deed:novel:1|900|pen age=teen likes=bookworm
Увидеть свою фамилию в «Переплёте»|hobby|deed:published:1|1000|pen age=teen
Посадить что-нибудь|hobby|deed:planted:1|200|leaf likes=greenThumb
Полить грядки|hobby|deed:watered:1|120|drop
Собрать урожай|hobby|deed:harvest:1|350|basket likes=greenThumb
Собрать урожай четыре раза|hobby|deed:harvest:4|800|basket traits=greenThumb
Победить в шахматы|hobby|deed:chessWins:1|250|chess likes=genius
Выиграть пять партий|hobby|deed:chessWins:5|700|chess traits=genius
Сыграть на гитаре|hobby|act:guitar_play:1|180|note
Сыграть на пианино|hobby|act:piano_play:1|180|note
Посмотреть на звёзды|hobby|act:telescope_look:1|200|star
Починить сломанное|hobby|deed:repaired:1|350|wrench age=teen likes=handy
Улучшить вещь|hobby|deed:upgraded:1|500|wrench age=teen likes=handy
Смастерить что-нибудь лишнее|hobby|deed:gadget:1|300|wrench age=teen
Потренироваться до пота|hobby|deed:workout:40|250|ball age=teen likes=athleticSoul
Потушить пожар|hobby|deed:fireOut:1|600|fire age=teen likes=brave
Прогнать вора|hobby|deed:catchThief:1|1200|badge age=teen likes=brave
Найти кошелёк|hobby|deed:wallet:1|200|coin likes=lucky
Освоить новый уровень навыка|growth|deed:level:1|250|book
Поднять три уровня|growth|deed:level:3|700|book likes=genius
Пройти вызов навыка|growth|deed:challenge:1|900|star
Готовить на тройку|growth|skill:cooking:3|450|pot age=child
Готовить на шесть|growth|skill:cooking:6|1000|pot age=teen
Ремонт на четвёрку|growth|skill:handiness:4|650|wrench age=teen
Логика на пять|growth|skill:logic:5|800|chess age=child
Обаяние на четыре|growth|skill:charisma:4|650|talk age=child
Атлетика на пять|growth|skill:athletic:5|800|ball age=teen
Гитара на четыре|growth|skill:guitar:4|650|note age=child
Рисование на пять|growth|skill:painting:5|800|brush age=child
Рыбалка на пять|growth|skill:fishing:5|800|fish age=child
Садоводство на пять|growth|skill:gardening:5|800|leaf age=child
Сочинительство на четыре|growth|skill:writing:4|650|pen age=teen
Танцевать на три|growth|skill:dance:3|400|star age=child
`;

/**
 * Reads one `key=value` mark: from `broom likes=neat,perfectionist` the key `likes` gives
 * `neat,perfectionist`, which the caller splits at the comma. Only the start or a space may come
 * before the key, so it is not found inside another word. Without a match the result is undefined,
 * which lets the callers supply their defaults with `??`.
 */
const pick = (marks: string, key: string): string | undefined => new RegExp(`(?:^| )${key}=(\\S+)`).exec(marks)?.[1];

/**
 * Two rows with the same goal would collapse into the later one, even with different names,
 * because the goal makes the key. The number is part of it, so `deed:cooked:1` and `deed:cooked:3`
 * live side by side. `max` is an empty string where there is no upper age, and `level` is null
 * where no skill is asked for.
 */
export const WISHES: Readonly<Record<string, Wish & { max: string; level: [string, number] | null }>> =
  Object.fromEntries(
    rows(text).map(([name, group, goal, points, marks]) => {
      // A kind that needs no key still fills the middle with `x`, as in `funds:x:5000`; without it
      // the number would be read as the key and `n` would fall back to 1. `n` is still text here,
      // and the id uses it as it stands.
      const [kind = '', key = '', n = '1'] = goal!.split(':');
      // These two are met by standing at a value, the others by what is done or left undone:
      // `funds:x:5000` asks for 5000 in hand, `deed:earned:500` counts earnings. A new kind of the
      // first sort has to be added here, or its `abs` comes out false.
      const isAbsolute = kind === 'skill' || kind === 'funds';
      // Plus and at sign are spelt out for the id only: `soc:joke+@:1` gives `soc_jokeOkNew_1`,
      // while `goal.key` keeps `joke+@`. With a plain string `replace` swaps just the first
      // occurrence, which is enough while a key holds at most one of each sign.
      const id = `${kind}_${key.replace('+', 'Ok').replace('@', 'New')}_${n}`;
      // `level=fishing:5` splits into `fishing` and `5`. A row without the mark falls to the empty
      // list, so both names are undefined and `level` ends up null instead of a pair with NaN.
      const [skill, needed] = pick(marks!, 'level')?.split(':') ?? [];
      // The goal's kind is copied except for `quietless`, which becomes `last`; the id is made
      // before that, so it stays `quietless_learn_1`. From `brush level=painting:3` come icon
      // `brush`, level painting 3, age `child` and an empty `max`.
      return [
        id,
        {
          id,
          name: name!,
          icon: marks!.split(' ')[0]!,
          group: group!,
          traits: pick(marks!, 'traits')?.split(',') ?? [],
          likedBy: pick(marks!, 'likes')?.split(',') ?? [],
          goal: { kind: kind === 'quietless' ? 'last' : kind, key, n: Number(n), abs: isAbsolute },
          points: Number(points),
          age: (pick(marks!, 'age') ?? 'child') as Age,
          max: pick(marks!, 'max') ?? '',
          level: skill ? [skill, Number(needed)] : null,
        },
      ];
    }),
  );

export const OFFER_SLOTS = 4;
export const OFFER_LIFE = 900;
/**
 * Four mood ids in fixed order, with indexes 0 to 3. Index 4 gives undefined, so a count that can
 * grow further has to be capped before it is used here.
 */
export const STREAK_MOODS = ['promise1', 'promise2', 'promise3', 'promise4'] as const;

interface Dream {
  id: string;
  name: string;
  her: string;
  text: string;
  /**
   * The same three parts as a wish's goal but without `abs`, so whether `n` is a value to stand at
   * has to be told from `kind`. The kinds `friends`, `career`, `finds` and `masters` occur among
   * dreams and not among wishes.
   */
  goal: { kind: string; key: string; n: number };
  points: number;
  stage: number;
}
/**
 * Columns run id, his form, her form, goal, points and words. The goal is fourth here and third
 * among wishes, so a row cannot be moved between the tables unchanged.
 */
const dreams = `
chef|Повар, которому хлопают|Повариха, которой хлопают|skill:cooking:10|25000|Готовка до самого верха.
fisher|Тот, кто поймал того самого|Та, кто поймала того самого|deed:fish_monster:1|40000|Он там. Он ждёт с четверга.
rich|Сто тысяч под матрасом|Сто тысяч под матрасом|funds:x:100000|40000|Спать будет высоко.
author|Пять книг на одной полке|Пять книг на одной полке|deed:published:5|30000|Продавец пусть плачет.
painter|Художник с очередью|Художница с очередью|deed:paintingBig:5|30000|Пять картин дороже трёхсот.
gardener|Сад, который виден из порта|Сад, который виден из порта|deed:harvest:40|25000|Сорок урожаев и одна спина.
friends|Город, где все здороваются|Город, где все здороваются|friends:x:15|30000|Пятнадцать друзей сразу.
editor|Последнее слово города|Последнее слово города|career:press:10|35000|Верх газеты.
mayor|Памятник при жизни|Памятник при жизни|career:politics:10|35000|Верх ратуши.
doctor|Светило с грелкой|Светило с грелкой|career:medicine:10|35000|Верх больницы.
police|Легенда участка|Легенда участка|career:police:10|35000|Верх полиции.
storm|Хозяин погоды|Хозяйка погоды|career:science:10|35000|Верх института.
banker|Остров в рассрочку|Остров в рассрочку|career:business:10|35000|Верх банка.
cook|Автор соуса|Автор соуса|career:cook:10|35000|Верх кухни.
maestro|Зал встаёт сам|Зал встаёт сам|career:music:10|35000|Верх сцены.
star|Стадион имени себя|Стадион имени себя|career:sport:10|35000|Верх трибун.
shadow|О нём не пишут|О ней не пишут|career:crime:10|35000|Верх склада. Дно, по словам мамы.
chess|Гроссмейстер скамейки|Гроссмейстер скамейки|deed:chessWins:40|25000|Сорок побед и одна логика.
finder|Музей в коробке из-под обуви|Музей в коробке из-под обуви|finds:x:50|30000|Пятьдесят разных находок.
master|Трижды мастер|Трижды мастер|masters:x:3|45000|Три навыка до верха.
`;
/**
 * The key is the written id, so a goal can be retuned without changing what the dream is called
 * elsewhere. `author` with `deed:published:5` becomes kind `deed`, key `published` and n 5, worth
 * 30000.
 */
export const DREAMS: Readonly<Record<string, Dream>> = Object.fromEntries(
  rows(dreams).map(([id, name, her, goal, points, words]) => {
    const [kind = '', key = '', n = '1'] = goal!.split(':');
    return [
      id!,
      {
        id: id!,
        name: name!,
        her: her!,
        text: words!,
        goal: { kind, key, n: Number(n) },
        points: Number(points),
        stage: 1,
      },
    ];
  }),
);

export interface Reward {
  id: string;
  name: string;
  price: number;
  icon: string;
  /**
   * True for rows marked `item`, such as `feast`; the rest leave the cell blank and get false.
   */
  item: boolean;
  /**
   * Figures in it, such as the 15 % for `raise`, are not parsed, so changing them here alters what
   * is read and not what the reward does.
   */
  text: string;
}
/**
 * The fifth cell is empty in rows without a mark, hence the doubled separator; dropping it would
 * put the description where the mark is read.
 */
const rewards = `
ironBladder|Железное терпение|4000|wc||В туалет вдвое реже.
lightSleeper|Короткая ночь|6000|moon||Силы кончаются медленнее.
hardlyHungry|Малый аппетит|7000|food||Голод приходит позже и извиняется.
fresher|Не пахнет|3000|shower||Душ удивлён.
ownCompany|Сам себе гость|4500|talk||Одиночество не находит адреса.
neverBored|Нескучный|6500|star||Даже очередь в радость.
fastLearner|Быстрый ум|8000|book||Навыки растут на треть скорее.
guiltFreeVacation|Отпуск без совести|5000|job||Прогулы прощаются.
raise|Прибавка шёпотом|9000|coin||Зарплата выше на 15 %.
haggler|Язык торговца|4000|coin||В «Утре» дают больше.
charmer|Приятное лицо|7000|heart||Знакомые теплеют быстрее.
comedian|Смешная фамилия|5000|laugh||Шутки удаются чаще.
goodHost|Хороший хозяин|5500|home||Вечеринки считаются щедрее.
steelNerves|Стальные нервы|9000|badge||Плохое настроение слабее.
longSmile|Долгая улыбка|9000|star||Хорошее держится дольше.
sharpEye|Острый глаз|4000|eye||Находки видны издалека.
luckyHook|Счастливый крючок|6000|fish||Клюёт чаще.
greenHand|Зелёная рука|6000|leaf||Грядки сохнут медленнее.
quickHand|Быстрая рука|5000|brush||Всё делается чуть скорее.
noBills|Письмо из ниоткуда|12000|mail||Счета вдвое меньше.
fireFriend|Друг пожарных|3000|fire||Огонь ждёт вас.
windfall|Конверт с тысячей|2500|coin|item|§1000 сразу. Не спрашивайте.
feast|Обед из воздуха|1200|pot|item|Шесть порций на столе.
fullRest|Ночь в таблетке|1800|moon|item|Выспались все.
cleanSweep|Генеральная уборка|1500|broom|item|Дом блестит. Чужими руками.
seedBox|Ящик редких семян|3000|leaf|item|Денежное дерево и другие.
makePeace|Письмо с извинениями|2000|talk|item|Враги становятся знакомыми.
copier|Копир блюд|5000|pot|item|Повторяет последний обед. Иногда правильно.
moodRemover|Убиратель настроения|8000|star||Стирает плохое. Иногда всё.
changeDream|Другая мечта|3000|moon||Прежняя не обидится. Обидится.
`;
/**
 * The mark is compared as a whole cell, unlike the marks of wishes, so it can hold `item` and no
 * further word. A price that is no number would load as NaN without complaint.
 */
export const REWARDS: Readonly<Record<string, Reward>> = Object.fromEntries(
  rows(rewards).map(([id, name, price, icon, mark, words]) => [
    id!,
    { id: id!, name: name!, price: Number(price), icon: icon!, item: mark === 'item', text: words! },
  ]),
);
