/*
 * Parses a table of timed tasks into records once, as the module loads. Each row is cut into
 * cells, the kind, goal and reward cells are then read by small notations of their own, and the
 * finished record goes into a lookup under an id made of its kind and its position in the table.
 * Places in goals are ids from the places table and skills in rewards are ids from the skills
 * table, so renaming one there means editing the text here as well.
 */
import { rows } from '../rules/core.ts';

export interface Opp {
  id: string;
  kind: string;
  /**
   * Filled only in `career` rows, where it names the job, as `press` in `career:press`. The other
   * kinds have no colon and leave it empty.
   */
  key: string;
  title: string;
  text: string;
  days: number;
  /**
   * Four slots whatever the goal: even `friend:any` becomes ['friend', 'any', 1, '']. An empty
   * place means the row names none, so test for it before looking the place up.
   */
  goal: [kind: string, key: string, n: number, place: string];
  /**
   * Holds only what the row pays; the rest have no key at all. In the table `items` stands only
   * beside `deliver` goals, whose keys `fish`, `produce` and `find` are also the keys of PAY, so a
   * new sort of goods needs a share there too.
   */
  reward: { money?: number; items?: boolean; perf?: number; skill?: [string, number]; grade?: number; mood?: string };
}
/** Kind (and job) | title | days | goal | reward | text. Saves name them by their place: new ones come last. */
const text = `
career:press|Погода для погоды|2|visit:lab:3|money=140 perf=15|Институт обещает дождь. Узнайте, кому.
career:press|Интервью с камбалой|2|visit:restaurant:2|money=120 perf=14|Молчит. Напишите, что интригует.
career:press|Кто у нас в гостинице|2|visit:hotel:2|money=130 perf=14|Постоялец записан как «Я». Проверьте.
career:medicine|Лекция о насморке|2|visit:school:2|money=130 perf=15|Слушатели чихают в такт.
career:medicine|Подменить в аптеке|2|visit:pharmacy:3|money=150 perf=15|От всего. Запивать.
career:police|Ночь на складе|3|visit:warehouse:3|money=190 perf=18|Там закрыто. Тем интереснее.
career:police|Беседа со школой|2|visit:school:2|money=120 perf=14|Про спички, заборы и спички у забора.
career:cook|Рыба к юбилею|3|deliver:fish:3:restaurant|items perf=16|Юбиляр камбалу не ест. Приходит она сама.
career:cook|Укроп в беде|3|deliver:produce:5:restaurant|items perf=16|Соус остался один.
career:science|Послушать маяк|3|deed:at_lighthouse:1|money=160 perf=18|Он мигает не по графику.
career:science|Книги по облакам|2|visit:library:3|money=120 perf=14|Том третий улетел.
career:business|Обед с ратушей|2|visit:townhall:2|money=180 perf=15|Обедает ратуша, платит банк.
career:business|Аудит рынка|3|visit:market:3|money=170 perf=16|Огурец не сходится с накладной.
career:politics|Руки горожан|2|soc:handshake+:3|money=130 perf=15|Пожать три. Разные.
career:politics|Открыть открытое|2|visit:museum:2|money=150 perf=15|Ленточка та же, ножницы новые.
career:music|Сыграть для рыб|2|visit:cannery:2|money=140 perf=15|Смена просит что-нибудь солёное.
career:music|Час в гостинице|2|visit:hotel:2|money=150 perf=15|Пианино настроено против гостей.
career:sport|Показать класс классу|2|visit:school:2|money=130 perf=15|Физкультура боится сама себя.
career:sport|Три литра пота|3|deed:workout:90|money=120 perf=18|Тренер считает в банках.
career:crime|Посмотреть на музей|2|visit:museum:2|money=220 perf=16|Просто посмотреть. Просто запомнить окна.
career:crime|Поговорить с банком|3|visit:bank:2|money=260 perf=18|Вежливо. Он вежливость помнит.
skill|Рыба для аквариума школы|3|deliver:fish:2:school|money=90 skill=fishing:60|Золотая не обязательно, но чтобы слушалась.
skill|Рыбный день в больнице|3|deliver:fish:4:hospital|items skill=fishing:80|Больные согласны, рыба думает.
skill|Огурцы на выставку|4|deliver:produce:6:market|items skill=gardening:90|Самый преданный получит ленточку.
skill|Урожай для кафе|3|deliver:produce:4:cafe|items skill=gardening:70|Пенка просит витаминов.
skill|Жуки для музея|3|deliver:find:4:museum|items skill=logic:50|Прежние ушли сами.
skill|Камни в фундамент науки|4|deliver:find:5:lab|items skill=logic:70|Фундамент просел от открытий.
skill|Стенгазета|2|visit:school:2|money=70 skill=writing:80|Половина будет о вас.
skill|Помочь в мастерской|2|visit:repair:3|money=100 skill=handiness:90|Часы снова тостер.
skill|Партия в «Пате»|2|visit:chess_club:3|money=60 skill=logic:90|Противник ходит редко.
skill|Подпеть хору|2|visit:hall:2|money=80 skill=charisma:70|Второй ряд потерял ноту.
skill|Дать концерт на площади|3|act:music_concert:2|money=110 skill=guitar:90|Голуби уже заняли места.
skill|Разгрузить баржу|2|visit:pier:3|money=150 skill=athletic:90|Баржа довольна, спина пишет отказ.
skill|Накормить пожарных|2|visit:fire:2|money=90 skill=cooking:90|Борщ должен быть негорючим.
visit|Подержать очередь|1|visit:post:2|money=60|Очередь тёплая, отдавать жалко.
visit|Понюхать хлеб|1|visit:bakery:1|money=40 mood|Пекарь сомневается в запахе.
visit|Выслушать ветеринара|2|visit:vet:2|money=80|Кот его не слушает.
visit|Погреть баню|2|visit:sauna:2|money=90 mood|Первая сгорела, вторая боится.
visit|Побыть публикой|1|visit:cinema:2|money=50 mood|Фильму нужен хоть кто-нибудь.
visit|Посторожить носки|1|visit:laundry:2|money=60|Уходят по одному.
visit|Найти автобус|2|visit:depot:2|money=110|Ушёл в среду. Жёлтый, обидчивый.
visit|Помолчать в библиотеке|1|visit:library:2|money=50 mood|Библиотекарь хочет послушать.
visit|Голова для стажёра|1|visit:barber:1|money=70|Вихор не обещаем.
visit|Разобрать почерк|2|visit:pharmacy:2|money=90|Рецепт или стихи?
deliver|Находка для площади|3|deliver:find:3:townhall|items mood|Мэр хочет закопать капсулу.
deliver|Рыба на удачу|3|deliver:fish:2:pier|items|Лодка №4 просит подношение.
deliver|Салат для хора|3|deliver:produce:3:hall|items|Тенор на диете, бас против.
deliver|Грибы и доверие|3|deliver:find:2:restaurant|items|Повар попробует первым.
feat|Три удачных анекдота|2|soc:joke+:3|money=90|Город не смеётся с понедельника.
feat|Помирить улицу|3|soc:apologize+:2|money=130 mood|Начните с себя. Потом с забора.
feat|Завести друга|4|deed:friend:1|money=150|Объявление «нужен друг» дал фонтан.
feat|Десять дел по дому|3|deed:chores:6|money=120|Газета ищет образцовую тряпку.
feat|Пять рыб подряд|3|deed:fish:5|money=130|Спорят рынок и пляж.
feat|Пять находок|3|deed:found:5|money=120|Город теряет быстрее, чем находит.
feat|Испечь доверие|2|deed:cooked:3|money=90|Три обеда, ноль пожарных.
feat|Выиграть у скамейки|3|deed:chessWins:2|money=110|Скамейка играет белыми.
feat|Написать портрет забора|4|deed:painted:1|money=160|Забор согласен позировать.
feat|Полить чужую надежду|2|deed:watered:3|money=70|Свои грядки тоже считаются.
feat|Утренний круг|2|go:jog:2|money=80 mood|Автобус нужно кем-то обгонять.
grade|Доклад о камбале|2|visit:library:2|grade=15|С рисунком. Второй глаз не забыть.
grade|Экскурсия в музей|2|visit:museum:2|grade=15|Якорь руками не поднимать.
career:press|Дружба с источником|4|friend:any|money=150 perf=15|Источник молчит. Друзьям врёт охотно.
career:medicine|Коллега не болеет|4|friend:coworker|money=130 perf=15|Подозрительно. Подружитесь и спросите.
career:business|Свой человек наверху|5|friend:boss|money=200 perf=16|Наверху одиноко, там только стул.
career:politics|Голос из кулуаров|5|friend:politics|money=180 perf=16|Кулуары просят подойти поближе.
feat|Письмо без адреса|4|friend:any|money=140 mood|Почта знает, от кого. Остальное за вами.
`;
/**
 * The `!` marks check nothing at run time. A row without a goal cell throws on `split` and stops
 * the module from loading, while a `days` cell that is not a number slips through as NaN.
 */
export const OPPS: Readonly<Record<string, Opp>> = Object.fromEntries(
  rows(text).map(([type, title, days, goal, reward, words], at) => {
    const [kind = '', key = ''] = type!.split(':');
    // The default of one is what `friend:boss` relies on. A plus sign stays part of the key:
    // `soc:joke+:3` gives 'soc', 'joke+' and '3', with no place.
    const [what = '', of = '', n = '1', place = ''] = goal!.split(':');
    // The index runs through the whole table, not within a kind: the first `skill` row follows 21
    // careers and becomes `skill21`. A row put in the middle would shift the ids of all rows below
    // it, and changing a row's kind changes its own id.
    const id = `${kind}${at}`;
    // Tells three cases apart: a value, an empty string for a bare flag, and undefined when the
    // name is absent. In `items perf=16`, `perf` gives '16', `items` gives '' and `money` gives
    // undefined. The name must start the cell or follow a space, but nothing marks its end, so no
    // reward name may begin with another one.
    const part = (name: string) => new RegExp(`(?:^| )${name}=?(\\S*)`).exec(reward!)?.[1];
    // `skill=fishing:60` gives 'fishing' and '60'. Without a skill the empty array lets both
    // defaults apply, and the empty name then keeps the skill out of the reward.
    const [skill = '', minutes = '0'] = part('skill')?.split(':') ?? [];
    // Spreading undefined or an empty string adds no key, which is how unpaid parts stay out. Bare
    // flags are compared with undefined because their empty string would fail a plain truth test.
    // `mood` carries no value in the text and becomes 'amused' in each row that has it.
    return [
      id,
      {
        id,
        kind,
        key,
        title: title!,
        text: words!,
        days: Number(days),
        // What is handed over goes to a place; a visit is the place.
        goal: [what, of, Number(n), place || (what === 'visit' ? of : '')],
        reward: {
          ...(part('money') && { money: Number(part('money')) }),
          ...(part('items') !== undefined && { items: true }),
          ...(part('perf') && { perf: Number(part('perf')) }),
          ...(skill && { skill: [skill, Number(minutes)] as [string, number] }),
          ...(part('grade') && { grade: Number(part('grade')) }),
          ...(part('mood') !== undefined && { mood: 'amused' }),
        },
      } satisfies Opp,
    ];
  }),
);
/** What each kind of delivered thing is paid with, as a share of its worth. */
export const PAY: Readonly<Record<string, number>> = { fish: 1.8, produce: 1.9, find: 1.6 };
/**
 * `as const` keeps the exact names, so a union type can be drawn from the list. `jog` and
 * `music_concert` are also spelt out in the goals `go:jog:2` and `act:music_concert:2`; rename
 * them together.
 */
export const SELF = [
  'walk_town',
  'jog',
  'stretch',
  'sing_yard',
  'tell_jokes',
  'cloud_watch',
  'meditate',
  'music_concert',
] as const;
