import { needed } from '../rules/party.ts';
import { CHAPTERS } from '../tables/chapters.ts';
import { DIFFICULTY } from '../tables/groups.ts';
import { HEROES } from '../tables/heroes.ts';
import { ITEMS, SKILLS } from '../tables/skills.ts';
import type { Options, UI } from '../ui.ts';
import { Input } from './input.ts';
import type { List } from './screens/menu.ts';
import type { Entry } from './screens/title.ts';

const back = { name: 'Назад' };

const aboutTails =
  'Вессил показывает чувство. Сначала выберите слова, потом что сделает вессил: те, кто умеет читать, поверят ему.';

function helpTexts(ui: UI): string[] {
  if (ui.battle) {
    return [
      'Ходит тот, кто в очереди первый. Полоса наверху меняется вместе с командой: медленный удар отодвигает вас назад.',
      'Клинок достаёт передний ряд, пока там кто-то есть. Толчок двигает назад, Притяжение вперёд.',
      'Справа наверху написано, когда вмешается само место.',
      'Людей можно спросить, ели ли они. Иногда этого хватает.',
    ];
  }
  if (ui.flight) {
    return [
      'Стрелки или WASD: лететь. Пробел: огонь.',
      'Shift: рывок. Пока он длится, выстрелы проходят насквозь.',
      'Розовая машина слева своя.',
    ].map((text) => Input.told(text, ui.device));
  }
  if (ui.device === 'pad') {
    return [
      'A: дальше. Крестовина или стик: выбирать. B: вернуться. Start: меню и запись.',
      aboutTails,
      'L2: журнал реплик. L3: убрать слова. R3: читать само. R2: пропускать прочитанное.',
      'На карте: стик ведёт, L красться, A говорить и открывать.',
      'R: прислушаться. X: Толчок. Y: Притяжение. Там, где светится кокон, можно танцевать и отдохнуть.',
    ];
  }
  return [
    'Enter, пробел или щелчок: дальше. Стрелки: выбирать.',
    aboutTails,
    'Backspace: журнал реплик. H: убрать слова. A: читать само. Ctrl: пропускать прочитанное.',
    'На карте: стрелки, WASD или щелчок ведут, Shift красться, Enter говорить и открывать.',
    'Q: прислушаться. Z: Толчок. X: Притяжение. Там, где светится кокон, можно танцевать и отдохнуть.',
    'F5: быстрая запись. F9: вернуться к ней. Esc: меню. На геймпаде B возвращает, Start открывает меню.',
  ];
}

export const helpTitle = 'Как играть';
export const helpList = (ui: UI, leave = () => ui.restore()): List => ({
  title: helpTitle,
  text: helpTexts(ui),
  rows: [{ ...back, fn: leave }],
  back: leave,
});

const clock = (time: number): string => {
  const minutes = Math.floor(time / 60);
  return `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, '0')}`;
};
const slotName = (slot: number | string) =>
  typeof slot === 'number' ? `Место ${slot + 1}` : ({ auto: 'Сама', quick: 'Быстрая' }[slot] ?? 'Отложенная');

export function loadList(ui: UI, leave: () => void): List {
  const rows = ui.store.list.map(({ slot, name, picture, isDamaged }) => ({
    ...(picture && { picture }),
    name: `${slotName(slot)}: ${isDamaged ? 'не читается' : name}`,
    note: clock(ui.store.load(slot)?.meta.time ?? 0),
    isEnabled: !isDamaged,
    fn: () => void ui.bookmark.goOn(slot),
  }));
  return {
    title: 'Загрузить',
    ...(rows.length === 0 && { text: ['Записей пока нет.'] }),
    rows: [...rows, { ...back, fn: leave }],
    back: leave,
  };
}

function saveList(ui: UI, leave: () => void): List {
  const taken = new Map(ui.store.list.map(({ slot, name }) => [slot, name]));
  return {
    title: 'Сохранить',
    rows: [
      ...Array.from({ length: ui.store.slots }, (_, at) => ({
        name: `${slotName(at)}: ${taken.get(at) ?? 'пусто'}`,
        fn: () => {
          ui.keeping.saveTo(at, 'slot', slotName(at));
          leave();
        },
      })),
      { ...back, fn: leave },
    ],
    back: leave,
  };
}

export function optionList(ui: UI, leave: () => void): List {
  const { sound, music, difficulty } = ui.options.values;
  const change = (part: Partial<Options>) => {
    ui.options.change(part);
    ui.setVolumes();
    const at = ui.menuIndex;
    ui.box.open(optionList(ui, leave));
    ui.menuIndex = at;
  };
  const names = Object.keys(DIFFICULTY);
  return {
    title: 'Настройки',
    rows: [
      { name: 'Звук', note: `${sound} из 10`, fn: () => change({ sound: (sound + 1) % 11 }) },
      { name: 'Музыка', note: `${music} из 10`, fn: () => change({ music: (music + 1) % 11 }) },
      {
        name: 'Сложность',
        note: DIFFICULTY[difficulty]?.name ?? '',
        fn: () => {
          const next = names[(names.indexOf(difficulty) + 1) % names.length]!;
          ui.state.difficulty = next;
          change({ difficulty: next });
        },
      },
      { ...back, fn: leave },
    ],
    back: leave,
  };
}

function partyList(ui: UI, leave: () => void): List {
  const { party, items, credits, chapter, restraint } = ui.state;
  const about = party.flatMap(({ id, level, xp, hp, maxhp, skills }) => [
    `${HEROES[id]!.name}: уровень ${level}, здоровье ${Math.round(hp)} из ${maxhp}, до нового ${Math.max(0, needed(level + 1) - xp)}`,
    `  ${skills.map((skill) => SKILLS[skill]?.name).join(', ') || 'руки помнят только клинок'}`,
  ]);
  const bag = Object.entries(items)
    .filter(([id, count]) => count > 0 && ITEMS[id])
    .map(([id, count]) => `${ITEMS[id]!.name} × ${count}`);
  return {
    title: CHAPTERS[chapter]?.name ?? '',
    text: [
      ...about,
      `В сумке: ${bag.join(', ') || 'крошки'}. Кредитов: ${credits}`,
      `Выдержка вессила: ${restraint} из 3`,
    ],
    rows: [
      ...party.slice(1).map((one, at) => ({
        name: HEROES[one.id]!.name,
        note: at < 3 ? 'идёт' : 'ждёт',
        isEnabled: party.length > 4 && !ui.battle,
        fn: () => {
          // Four fight; whoever is chosen changes places with the last of them.
          party.splice(at + 1, 1);
          party.splice(at < 3 ? party.length : 3, 0, one);
          ui.box.open(partyList(ui, leave));
        },
      })),
      { ...back, fn: leave },
    ],
    back: leave,
  };
}

export function pauseList(ui: UI): List {
  const leave = () => ui.restore();
  const again = () => ui.box.open(pauseList(ui));
  const canSave = ui.canSave;
  return {
    title: 'Пауза',
    rows: [
      { name: 'Дальше', fn: leave },
      { name: 'Кто с нами и что в сумке', fn: () => ui.box.open(partyList(ui, again)) },
      {
        name: 'Журнал реплик',
        fn: () => {
          leave();
          ui.vn.openLog();
        },
        isEnabled: !ui.battle && !ui.flight && !ui.overlay,
      },
      {
        name: 'Сохранить',
        ...(!canSave && { note: 'начнётся сначала' }),
        fn: () => ui.box.open(saveList(ui, again)),
      },
      { name: 'Загрузить', fn: () => ui.box.open(loadList(ui, again)) },
      { name: 'Настройки', fn: () => ui.box.open(optionList(ui, again)) },
      { name: helpTitle, fn: () => ui.box.open(helpList(ui, again)) },
      {
        name: 'В главное меню',
        fn: () => ui.toTitle(),
      },
    ],
    back: leave,
  };
}

function newGameList(ui: UI): List {
  const names = Object.keys(DIFFICULTY);
  const about: Readonly<Record<string, string>> = {
    easy: 'драки коротки',
    normal: 'как задумано',
    hard: 'помощи не будет',
  };
  return {
    title: 'Какая погода?',
    rows: [
      ...names
        .toSorted((one, other) => Number(other === 'normal') - Number(one === 'normal'))
        .map((id) => ({
          name: DIFFICULTY[id]!.name,
          note: about[id]!,
          fn: () => ui.bookmark.begin(() => ui.newGame(id)),
        })),
      { ...back, fn: () => ui.restore() },
    ],
    back: () => ui.restore(),
  };
}

function aboutList(ui: UI): List {
  const seen = ui.options.values.endings.split(' ').filter(Boolean).length;
  return {
    title: 'Об игре',
    text: [
      'Ciriel 98. Студия «Тихая вода», 1998.',
      'История о сапогах, которые надо вернуть, и о людях, которые говорят о погоде.',
      `Концовок увидено: ${seen} из 3.`,
    ],
    rows: [{ ...back, fn: () => ui.restore() }],
    back: () => ui.restore(),
  };
}

export function titleEntries(ui: UI): Entry[] {
  const { newest } = ui.store;
  const leave = () => ui.restore();
  const { host } = ui.stage;
  return [
    ...(ui.bookmark.isThere ? [{ name: 'Продолжить', fn: () => ui.bookmark.goOn() }] : []),
    { name: 'Новая игра', fn: () => ui.box.open(newGameList(ui)) },
    { name: 'Загрузить', isEnabled: newest !== undefined, fn: () => ui.box.open(loadList(ui, leave)) },
    { name: 'Настройки', fn: () => ui.box.open(optionList(ui, leave)) },
    { name: helpTitle, fn: () => ui.box.open(helpList(ui)) },
    { name: 'Об игре', fn: () => ui.box.open(aboutList(ui)) },
    ...(host.onExit ? [{ name: 'Выход', fn: () => host.onExit!() }] : []),
  ];
}
