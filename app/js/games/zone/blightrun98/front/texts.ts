import type { Line } from '#kits/games/words.ts';
import { lines } from '../story/lines.ts';

/** What menus, windows and the display say. */
export const t = {
  noPicture: ['Не удалось запустить 3D-графику (WebGL). ', 'Could not start 3D graphics (WebGL). '],
  saveFail: ['Сохранить не удалось: нет места', 'The game could not be saved: no room'],
  saved: ['Сохранено', 'Saved'],
  noSave: ['Здесь нет сохранения', 'There is no saved game here'],
  loaded: ['Загружено', 'Loaded'],
  loading: ['Дорога занимает время…', 'The road takes its time…'],
  dead: ['мёртв', 'dead'],
  wounded: ['ранен', 'wounded'],
  enemy: ['враг', 'enemy'],
  friend: ['свой', 'friend'],
  neutral: ['нейтрален', 'neutral'],
  motto: ['Выйти в зону легко: калитка там.', 'It is easy to walk into the zone: the wicket is over there.'],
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
  paused: ['Перекур', 'A Break'],
  resume: ['Вернуться в зону', 'Back to the zone'],
  mainMenu: ['В главное меню', 'Main menu'],
  leaveLevel: ['Уйти отсюда?', 'Leave this place?'],
  yes: ['Да', 'Yes'],
  no: ['Нет', 'No'],
  youDied: ['Вас больше не ищут', 'Nobody is looking for you any more'],
  deadHint: ['Квитанция № 98 возвращена в очередь.', 'Receipt No. 98 has been returned to the queue.'],
  loadLast: ['Загрузить последнее', 'Load the last save'],
  theEnd: ['Плужный Знак', 'Ploughmark'],
  continueFree: ['Вернуться и погулять', 'Go back and stroll'],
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
  sellWorn: ['Это на вас. Ещё щелчок, и будет не на вас.', 'You are wearing this. Click again and you are not.'],
  searching: ['Обыск', 'Search'],
  opened: ['Находка', 'A Find'],
  yours: ['Ваше', 'Yours'],
  money: ['Деньги', 'Money'],
  takeAll: ['Взять всё', 'Take all'],
  close: ['Закрыть', 'Close'],
  empty: ['Пусто. Кто-то уже был.', 'Empty. Somebody has been here.'],
  pda: ['КПК', 'PDA'],
  map: ['Карта', 'Map'],
  tasks: ['Задачи', 'Tasks'],
  diary: ['Дневник', 'Diary'],
  rank: ['О себе', 'About you'],
  noTasks: ['Задач нет. Наслаждайтесь, это ненадолго.', 'No tasks. Enjoy it while it lasts.'],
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
  kills: ['Людей обижено', 'People offended'],
  mutants: ['Зверья упокоено', 'Beasts laid to rest'],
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
  В районе Зольной пропадают вещи. Сапоги, вертолёты, вторники. Никто не жалуется: жалобы пропали первыми. | Things vanish in the district of Cindervale. Boots, helicopters, Tuesdays. Nobody complains: the complaints vanished first.
  В восемьдесят шестом бюро находок закрылось на обед. Очередь осталась. | In 1986 the lost property office closed for lunch. The queue stayed.
  Вокруг поставили забор, солдат и табличку. Табличку унесли. | They put up a fence, some soldiers and a sign. Somebody took the sign.
  А потом людям стали приходить квитанции: «Ваша вещь найдена. Явиться лично. Окно 4». | Then people began to get receipts by post: “Your thing has been found. Appear in person. Window 4.”
  Ваша девяносто восьмая. Вы не помните, что потеряли. Но почерк ваш. | Yours is number ninety-eight. You do not remember what you have lost. But the handwriting is yours.`);

export const endHint: Line = [
  'Поле вспахано. Борозда вчерашняя, следы на ней ваши, и ведут они сюда. До окна 4 ещё далеко, но это уже другая история, её рассказывают буквами.',
  'The field has been ploughed. The furrow is yesterday’s, the footprints in it are yours, and they lead here. Window 4 is still far away, but that is another story, and it is told in letters.',
];

/** How the zone will remember him: one line for whoever mostly gave back, one for whoever mostly swapped, one for whoever passed by. */
export const characters: Readonly<Record<'returns' | 'swaps' | 'passes', Line>> = {
  returns: ['Вы возвращали вещи тем, кто их потерял. Зона записала вас в сотрудники и ждёт понедельника.', 'You gave things back to those who had lost them. The zone has put you on its staff and is waiting for Monday.'], // biome-ignore format: a line
  swaps: ['Вы каждый раз находили третий ответ из двух. В окне 4 таких любят и побаиваются.', 'Given two answers, you kept finding the third. At window 4 they love such people, and fear them a little.'], // biome-ignore format: a line
  passes: ['Вы прошли мимо многих. Они не в обиде, они тоже шли мимо.', 'You passed many people by. They do not mind; they were passing, too.'], // biome-ignore format: a line
};
export const saying: Line = ['О вас говорят:', 'What is said of you:'];

export const credits: readonly Line[] = lines(`
  Студия Marshlight, Чернолесск, 1998 | Marshlight, Chernolessk, 1998
  Туман и его побочные действия: Р. Кочка | Fog and its side effects: R. Kochka
  Собаки, ходящие кругами, и лечение: Д. Осока | Dogs that walk in circles, and their cure: D. Osoka
  Костёр в двенадцать треугольников: Л. Ряска | A campfire of twelve triangles: L. Ryaska
  Болт: 31 штука, каждый в первый раз | Bolt: 31 of them, each for the first time
  Лягушка: сама | Frog: herself
  Левый сапог: по договору | Left boot: under contract
  Второй компьютер грел чай. | The second computer warmed the tea.
  Анекдот про генерала и баню не закончен. Ищем рассказчика. | The joke about the general and the bathhouse is unfinished. We are looking for the man who told it.`);
