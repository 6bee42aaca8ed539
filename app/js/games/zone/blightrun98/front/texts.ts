import type { Line } from '#kits/games/words.ts';
import { lines } from '../story/lines.ts';

/** What menus, windows and the display say. */
export const t = {
  noPicture: ['Не удалось запустить 3D-графику (WebGL). ', 'Could not start 3D graphics (WebGL). '],
  saved: ['Сохранено', 'Saved'],
  noQuickSave: ['Быстрого сохранения ещё нет', 'There is no quick save yet'],
  noSave: ['Здесь нет сохранения', 'There is no saved game here'],
  loaded: ['Загружено', 'Loaded'],
  loading: ['Идём по нитке…', 'Along the thread…'],
  dead: ['мёртв', 'dead'],
  wounded: ['ранен', 'wounded'],
  enemy: ['враг', 'enemy'],
  friend: ['свой', 'friend'],
  neutral: ['нейтрален', 'neutral'],
  motto: ['Каждый, кто вошёл, завязал узел.', 'Everyone who goes in ties a knot.'],
  continue: ['Продолжить', 'Continue'],
  newGame: ['Новая игра', 'New game'],
  load: ['Загрузить', 'Load'],
  save: ['Сохранить', 'Save'],
  options: ['Настройки', 'Options'],
  controls: ['Управление', 'Controls'],
  keys: ['Назначить клавиши', 'Change the keys'],
  credits: ['Титры', 'Credits'],
  exit: ['Выход', 'Exit'],
  skill: ['Сложность', 'Difficulty'],
  back: ['Назад', 'Back'],
  next: ['Дальше', 'Next'],
  skip: ['Пропустить', 'Skip'],
  paused: ['Привал', 'A Rest'],
  resume: ['Встать и идти', 'Get up and walk'],
  mainMenu: ['В главное меню', 'Main menu'],
  leaveLevel: ['Уйти отсюда?', 'Leave this place?'],
  yes: ['Да', 'Yes'],
  no: ['Нет', 'No'],
  youDied: ['Вы остались здесь', 'You stayed here'],
  deadHint: [
    'Узел у калитки никто не развяжет. Так принято.',
    'Nobody will untie your knot at the wicket. It isn’t done.',
  ],
  loadLast: ['Загрузить последнее', 'Load the last save'],
  theEnd: ['Плужный Знак', 'Ploughmark'],
  continueFree: ['Вернуться к костру', 'Back to the fire'],
  inventory: ['Рюкзак', 'Backpack'],
  worn: ['На себе', 'Worn'],
  belt: ['Пояс', 'Belt'],
  use: ['Использовать', 'Use'],
  equip: ['Взять', 'Take'],
  wear: ['Надеть', 'Put on'],
  takeOff: ['Убрать', 'Put away'],
  drop: ['Выбросить', 'Drop'],
  reveal: ['Прочитать', 'Read'],
  trade: ['Торговля', 'Trade'],
  howToTrade: ['Щелчок покупает слева и продаёт справа.', 'A click buys on the left and sells on the right.'],
  sellWorn: ['Это на вас надето. Щёлкните ещё раз, если решили.', 'You’re wearing this. Click again if you mean it.'],
  searching: ['Обыск', 'Search'],
  opened: ['Находка', 'A Find'],
  yours: ['Ваше', 'Yours'],
  money: ['Деньги', 'Money'],
  takeAll: ['Взять всё', 'Take all'],
  close: ['Закрыть', 'Close'],
  empty: ['Пусто', 'Empty'],
  pda: ['КПК', 'PDA'],
  map: ['Карта', 'Map'],
  tasks: ['Задачи', 'Tasks'],
  diary: ['Дневник', 'Diary'],
  rank: ['О себе', 'About you'],
  noTasks: [
    'Никто ни о чём не просил. Посидите у костра.',
    'Nobody has asked you for anything. Sit by the fire a while.',
  ],
  follow: ['следить', 'follow'],
  done: ['сделано', 'done'],
  otherLevel: ['не здесь:', 'elsewhere:'],
  newTask: ['Новая задача', 'New task'],
  taskDone: ['Задача выполнена', 'Task completed'],
  taskStage: ['Задача изменилась', 'The task has changed'],
  talk: ['поговорить', 'talk'],
  help: ['помочь', 'help'],
  search: ['обыскать', 'search'],
  open: ['открыть', 'open'],
  take: ['взять', 'take'],
  answer: ['…', '…'],
  spawner: ['Смотритель', 'The Warden'],
  spawned: ['Вызвать', 'Summon'],
  on: ['вкл.', 'on'],
  off: ['выкл.', 'off'],
  // What the page about somebody tells.
  rankName: ['Звание', 'Standing'],
  rating: ['Очки', 'Points'],
  kills: ['Людей убито', 'People killed'],
  mutants: ['Зверей убито', 'Beasts killed'],
  arts: ['Артефактов найдено', 'Artifacts found'],
  stashes: ['Тайников вскрыто', 'Stashes opened'],
  bolts: ['Болтов брошено', 'Bolts thrown'],
  walked: ['Пройдено, км', 'Walked, km'],
  yesterdays: ['Вчерашних дней', 'Yesterdays'],
} as const;

export const help: readonly Line[] = lines(`
  {forward} {left} {back} {right}: идти. {sprint}: бежать. {crouch} или {creep}: пригнуться. {jump}: прыгнуть. | {forward} {left} {back} {right}: walk. {sprint}: run. {crouch} or {creep}: crouch. {jump}: jump.
  {leanLeft} и {leanRight}: выглянуть. {fire}: стрелять. {aim}: целиться. | {leanLeft} and {leanRight}: lean. {fire}: fire. {aim}: aim.
  {use}: говорить, обыскивать, брать. | {use}: talk, search, take.
  {knife} нож, {pistol} пистолет, {rifle} ружьё, {grenade} граната, {bolt} болт, {binoc} бинокль. Колесо листает. | {knife} knife, {pistol} pistol, {rifle} rifle, {grenade} grenade, {bolt} bolt, {binoc} binoculars. The wheel goes through them.
  {reload}: перезарядить. {mode}: режим огня. {rounds}: другие патроны. | {reload}: reload. {mode}: fire mode. {rounds}: other rounds.
  {quick1} аптечка, {quick2} бинт, {quick3} от радиации, {quick4} поесть. | {quick1} first aid, {quick2} bandage, {quick3} against radiation, {quick4} eat.
  {bag}: рюкзак. {pda}: КПК с картой. {save}: сохранить, {load}: загрузить. | {bag}: backpack. {pda}: PDA with the map. {save}: save, {load}: load.`);

export const slides: readonly Line[] = lines(`
  Осенью восемьдесят шестого из Зольной вывезли людей. Сказали: на три дня. Утром автобусы ушли, а вечером города на месте не было. | In the autumn of 1986 they took the people out of Cindervale. For three days, they said. In the morning the buses left, and in the evening the town was not there.
  Потом вокруг стало пропадать остальное. Сперва вещи. За ними те, кто пошёл искать. | Then the rest began to go. Things first. After them, those who went to look.
  Поставили забор. По ночам за ним горит окно, на втором этаже, и никто из местных в ту сторону не смотрит. | They put up a fence. At night there’s a window lit behind it, on a second floor, and nobody from around here looks that way.
  Через годы людям начали приходить квитанции. «Ваша вещь найдена. Явиться лично. Окно 4». Кто получил, тот обычно едет. | Years later people began to get slips by post. “Your thing has been found. Appear in person. Window 4.” Those who get one mostly go.
  Ваша девяносто восьмая. Вы не помните, чтобы что-то теряли. Но заполнено вашей рукой, и рука торопилась. | Yours is number ninety-eight. You don’t remember losing anything. But it’s filled in by your hand, and the hand was in a hurry.`);

export const endHint: Line = [
  'Поле вспахано этой ночью. По борозде кто-то уже прошёл: след ваш, и он ведёт вам навстречу. Вдалеке, на втором этаже, горит окно. Ту дорогу рассказывают буквами.',
  'The field was ploughed last night. Somebody has walked the furrow already: the tracks are yours, and they are coming towards you. Far off, on a second floor, a window is lit. That road is told in letters.',
];

/** How the zone will remember him: one line for whoever mostly gave back, one for whoever mostly swapped, one for whoever passed by. */
export const characters: Readonly<Record<'returns' | 'swaps' | 'passes', Line>> = {
  returns: [
    'Гоша Вторник каждый вечер щупает ваш узел, не ослаб ли. Рая ставит на бревно ещё одну миску.',
    'Every evening Gosha Tuesday feels your knot, to see if it’s come loose. Raya puts one more bowl on the log.',
  ],
  swaps: [
    'О вас у костра спорят до утра, правильно вы сделали или нет. Потом кто-нибудь говорит: «А ты бы смог?» И все молчат.',
    'At the fire they argue about you till morning, whether you did right. Then somebody says: “Could you have done it?” And nobody speaks.',
  ],
  passes: [
    'У костра вас помнят со спины. Кто-то спросил, как вас звали. Никто не спросил у вас вовремя.',
    'At the fire they remember your back. Somebody asked what you were called. Nobody had asked you in time.',
  ],
};
export const saying: Line = ['О вас говорят:', 'What is said of you:'];

export const credits: readonly Line[] = lines(`
  Студия Marshlight, Чернолесск, 1998 | Marshlight, Chernolessk, 1998
  Туман и дороги: Р. Кочка | Fog and roads: R. Kochka
  Собаки и люди: Д. Осока | Dogs and people: D. Osoka
  Костёр: Л. Ряска | The fire: L. Ryaska
  Гитара записана с двумя порванными струнами, в ноябре, на улице. | The guitar was recorded in November, out of doors, with two strings broken.
  Голоса в овраге мы не записывали. | We did not record the voices in the ravine.
  Анекдоты рассказали: охотник Семёныч, две поварихи и водитель автобуса до Зольной. | The jokes were told by Semyonych the hunter, two cooks, and the driver of the Cindervale bus.
  Тем, кто ушёл за дровами. | For those who went to get firewood.`);
