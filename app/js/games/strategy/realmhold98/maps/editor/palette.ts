/*
 * Builds the palette from which the editor's current tool is picked. Nothing is kept here between
 * renderings: tab, search, tool, brush and placing options live on the editor, and renderPalette
 * reads them to build new buttons. A click writes its choice back and usually calls
 * editor.refresh, because a button's highlight is settled when it is built. The tab chooses one
 * filler, which puts its entries into the list before bar and list replace the old content
 * together.
 */
import { make } from '#lib/make.ts';
import { eventText } from '../../rules/script.ts';
import type { Mood } from '../../rules/types.ts';
import { PLAYER_NAMES } from '../../tables/constants.ts';
import { FACTION_ORDER, FACTIONS } from '../../tables/factions.ts';
import { FIELDS, RIVERS, ROADS, TERRAINS } from '../../tables/grounds.ts';
import { HEROES } from '../../tables/heroes.ts';
import { OBJ } from '../../tables/objects.ts';
import { UNITS } from '../../tables/units.ts';
import { askEvent, askScenes } from './dialogs.ts';
import type { Editor, Tool } from './editor.ts';
import { button, type Choice, field, heading, note, number, row, select } from './parts.ts';

/**
 * The keys are the tab ids and their order here is the order of the buttons. A new key also needs
 * a filler in renderPalette, or the code does not compile.
 */
const tabs = {
  terrain: 'Земля',
  towns: 'Города',
  heroes: 'Герои',
  guards: 'Стража',
  mines: 'Копи',
  finds: 'Находки',
  places: 'Места',
  scenery: 'Виды',
  events: 'События',
} as const;
export type Tab = keyof typeof tabs;

const finds = ['resource', 'artifact', 'scroll', 'campfire', 'chest', 'loot'];
/**
 * Sorts object kinds into the four tabs that objects() fills; a name missing here would fail
 * there.
 */
const kindsOf: Readonly<Record<string, (kind: string) => boolean>> = {
  mines: (kind) => kind === 'mine' || kind === 'weekly' || kind === 'dwelling' || kind === 'ruin',
  finds: (kind) => finds.includes(kind),
  scenery: (kind) => kind === 'scenery',
  // Takes whatever the others leave, so a new kind turns up here by itself. Towns and monsters are
  // left out because they have tabs of their own.
  places: (kind) =>
    !finds.includes(kind) && !['mine', 'weekly', 'dwelling', 'ruin', 'scenery', 'town', 'monster'].includes(kind),
};

/**
 * The first of each pair is stored as a Mood by an unchecked cast, so it must be a valid one.
 */
export const moods: readonly Choice[] = [
  ['friendly', 'Дружелюбны'],
  ['calm', 'Спокойны'],
  ['wary', 'Насторожены'],
  ['hostile', 'Враждебны'],
  ['fierce', 'Свирепы'],
];
/**
 * The value is the seat's index as text, which the hero tab turns back into a number. Seats beyond
 * the named players are counted from one: index 8 would read «Игрок 9».
 */
export const seatChoices = (editor: Editor): Choice[] =>
  editor.doc.players.map((_, at) => [String(at), PLAYER_NAMES[at] ?? `Игрок ${at + 1}`]);

/**
 * Compares as text, so the order of keys matters: a tool made elsewhere with the same fields in
 * another order would not be highlighted.
 */
const isSame = (a: Tool, b: Tool) => JSON.stringify(a) === JSON.stringify(b);

type MakeTool = (label: string, next: Tool, title?: string) => HTMLButtonElement;

/** Brushes, grounds, fields, roads and rivers. */
function grounds(editor: Editor, list: HTMLElement, tool: MakeTool): void {
  const refresh = () => editor.refresh();
  const sizes = make('div', 'tools');
  for (const size of [1, 3, 5, 9])
    sizes.append(
      button(
        `${size}×${size}`,
        () => {
          editor.brush = size;
          // Choosing a size leaves fill mode, whereas toggling the fill keeps the size, so
          // switching it off brings the former brush back.
          editor.fillMode = false;
          refresh();
        },
        { isOn: editor.brush === size && !editor.fillMode },
      ),
    );
  sizes.append(
    button(
      'Залить',
      () => {
        editor.fillMode = !editor.fillMode;
        refresh();
      },
      { isOn: editor.fillMode },
    ),
  );
  list.append(heading('Кисть'), sizes, heading('Земля'));
  for (const { id, name, color } of TERRAINS) {
    const element = tool(name, { kind: 'terrain', id });
    element.style.borderLeft = `12px solid ${color}`;
    list.append(element);
  }
  list.append(heading('Поверх земли'));
  for (const { id, name, about } of FIELDS) list.append(tool(name, { kind: 'field', id }, about));
  list.append(heading('Дороги'));
  // The tool carries the index in the table, so the order of the table matters. Entry 0 is offered
  // as the eraser instead of under its own name; rivers work alike.
  for (const [v, { name }] of ROADS.entries()) list.append(tool(v ? name : 'Стереть дорогу', { kind: 'road', v }));
  list.append(heading('Реки'));
  for (const [v, { name }] of RIVERS.entries()) list.append(tool(v ? name : 'Стереть реку', { kind: 'river', v }));
}

/** What can be put on the map. */
export function renderPalette(editor: Editor, root: HTMLElement): void {
  // Read before the content is replaced, which could lose the position, and put back at the end.
  const top = root.scrollTop;
  const refresh = () => editor.refresh();
  const tool = (label: string, next: Tool, title = '') =>
    button(
      label,
      () => {
        editor.tool = next;
        refresh();
      },
      { isOn: isSame(editor.tool, next), title },
    );
  // An empty search matches everything, since every string includes the empty one. Case and outer
  // spaces do not count.
  const matches = (name: string) => name.toLowerCase().includes(editor.search.trim().toLowerCase());
  const searchBox = () => {
    const element = field(editor.search, () => {}, 'search');
    element.placeholder = 'Найти';
    // Filters at each keystroke. Rendering puts a new field in place of the one being typed in, so
    // the field is looked up in root again and focused; otherwise typing would stop after one
    // letter.
    element.addEventListener('input', () => {
      editor.search = element.value;
      refresh();
      root.querySelector<HTMLInputElement>('input[type=search]')?.focus();
    });
    return element;
  };
  const list = make('div', 'list');
  // Functions rather than ready lists, so that just the open tab is built.
  const fill: Readonly<Record<Tab, () => void>> = {
    terrain: () => grounds(editor, list, tool),
    towns: () => {
      list.append(note('Выберите народ и щёлкните по карте. Свойства города появятся справа.'));
      for (const faction of FACTION_ORDER) list.append(tool(FACTIONS[faction].name, { kind: 'town', faction }));
    },
    heroes: () => {
      list.append(
        row(
          'Игрок',
          select(seatChoices(editor), String(editor.placeOwner), (owner) => {
            // Stored without a refresh, as no entry in the list depends on the owner. Count and
            // mood of the guards are handled the same way.
            editor.placeOwner = Number(owner);
          }),
        ),
        tool('Случайный герой', { kind: 'hero', hid: null }),
        searchBox(),
      );
      for (const { id, name, life } of Object.values(HEROES))
        if (matches(name)) list.append(tool(name, { kind: 'hero', hid: id }, life));
    },
    guards: () => {
      list.append(
        row(
          'Сколько',
          number(editor.placeCount, 1, 9999, (count) => {
            editor.placeCount = count;
          }),
        ),
        row(
          'Нрав',
          select(moods, editor.placeMood, (mood) => {
            editor.placeMood = mood as Mood;
          }),
        ),
        searchBox(),
      );
      // Machines are not offered as guards. The search looks at the plural name, which is also the
      // label.
      for (const { id, many, faction } of Object.values(UNITS))
        if (faction !== 'machine' && matches(many)) list.append(tool(many, { kind: 'object', t: 'monster', unit: id }));
    },
    mines: () => objects('mines'),
    finds: () => objects('finds'),
    places: () => objects('places'),
    scenery: () => objects('scenery'),
    events: () => {
      list.append(
        button('Новое событие...', () => askEvent(editor, null)),
        button('Все сцены текстом...', () => askScenes(editor)),
      );
      const { events } = editor.doc;
      if (events.length === 0)
        list.append(
          note('Событий пока нет. Выберите объект на карте и нажмите «Событие», чтобы связать его со сценой.'),
        );
      for (const event of events) list.append(button(eventText(event), () => askEvent(editor, event)));
    },
  };
  const objects = (tab: string) => {
    list.append(searchBox());
    for (const { id, name, kind, about } of Object.values(OBJ))
      if (kindsOf[tab]!(kind) && matches(name)) list.append(tool(name, { kind: 'object', t: id }, about));
  };
  // Has to stay below objects: four of the fillers use that constant, and calling one before it is
  // set would throw.
  fill[editor.tab]();
  const bar = make('div', 'tabs');
  for (const [id, label] of Object.entries(tabs) as [Tab, string][])
    bar.append(
      button(
        label,
        () => {
          editor.tab = id;
          // The search is shared by the tabs, so an old word would go on filtering the next one.
          editor.search = '';
          // Must come before the refresh, since rendering takes over the position it finds; the
          // new tab then opens at its top.
          root.scrollTop = 0;
          refresh();
        },
        { isOn: id === editor.tab },
      ),
    );
  root.replaceChildren(bar, list);
  root.scrollTop = top;
}
