/*
 * Draws the main menu and opens a screen for each icon on it. One table of entries drives both the
 * picture and the clicks: draw paints an entry's icon and in the same step registers its area with
 * the function that opens its screen. The party's cards and the purse are read from the game's
 * state at each draw, so nothing is kept here between draws. The friends' list is also built here,
 * from closures over the network layer that are handed to a ListScreen.
 */
import type { UI } from '../ui.ts';
import { openBoard } from './board-screen.ts';
import { menuIcon } from './card-pictures.ts';
import { ListScreen } from './list-screen.ts';
import { headPicture, picture } from './pictures.ts';
import * as crafts from './screens/crafts.ts';
import * as crew from './screens/crew.ts';
import * as modes from './screens/modes.ts';
import * as shops from './screens/shops.ts';
import { openTransfer } from './screens/transfer.ts';
import * as world from './screens/world.ts';
import { colours, type Screen } from './ui-kit.ts';
import { VisitScreen } from './visit.ts';

/** Behind each icon a screen; they stand in rows by what one wants. */
const entries: readonly (readonly [id: string, name: string, open: (ui: UI) => void])[] = [
  ['team', 'Отряд', crew.openTeam],
  ['traces', 'Навыки', (ui) => crew.openTraces(ui)],
  ['fusions', 'Слияния', world.openFusions],
  ['outfit', 'Гардероб', crew.openOutfits],
  ['info', 'Билет', world.openInfo],
  ['contract', 'Журнал', world.openContracts],
  ['atlas', 'Атлас', world.openAtlas],
  ['foes', 'Враги', world.openFoes],
  ['ipg', 'Путеводитель', world.openGuide],
  ['chat', 'Переписка', world.openChats],
  ['pass', 'Лишние вагоны', shops.openPasses],
  ['events', 'События', modes.openEvents],
  ['gdaily', 'Поручения', modes.openDaily],
  ['gtreasure', 'Вторые встречи', modes.openTreasure],
  ['friends', 'Друзья', openFriends],
  ['shop', 'Лоток', shops.openShop],
  ['sfood', 'Кухня', crafts.openKitchen],
  ['smat', 'Сплавить', crafts.openSmelter],
  ['sswap', 'Меняться', crafts.openExchange],
  ['synth', 'Мастерская', crafts.openSynth],
  ['rsalv', 'Разобрать', crafts.openRelicSalvage],
  ['csalv', 'Конусы', crafts.openConeSalvage],
  ['disc', 'Патефон', world.openDiscs],
  ['gamepad', 'Клавиши', (ui) => ui.panels.keys()],
  ['transfer', 'Перенос', openTransfer],
];

export class MenuScreen implements Screen {
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /**
   * True means the key was used up here. Tab and M both close the menu; another code gives false
   * and changes nothing.
   */
  key(code: string): boolean {
    if (code !== 'Tab' && code !== 'KeyM') return false;
    this.ui.closeScreen();
    return true;
  }

  draw(): void {
    const { blocks, game } = this.ui;
    // The menu needs a game in progress: without one this line throws before anything is painted.
    const { state } = game!;
    blocks.panel(0, 0, 640, 480);
    // Cards are 86 high and stand 92 apart, so the fourth covers 290 to 376 and ends above the
    // purse at 402. A fifth would run into it.
    state.party.forEach((id, index) => {
      const [x, y] = [14, 14 + index * 92];
      const entry = state.roster[id]!;
      blocks.pen.fillStyle = 'rgba(10,6,28,0.55)';
      blocks.pen.fillRect(x, y, 156, 86);
      blocks.pen.drawImage(headPicture(id, 60), x + 4, y + 6);
      blocks.text(game!.kitOf(id).name, x + 70, y + 22, { bold: true, most: 82 });
      blocks.text(`ур. ${entry.lvl}`, x + 70, y + 38, { size: 11, colour: colours.dim });
      // Health is kept as a share and goes to the bar as it is, while energy is an amount and must
      // first be divided by the kit's full measure. At exactly 0.35 the health bar is already
      // orange.
      blocks.bar(x + 70, y + 46, 78, 6, entry.hp, entry.hp > 0.35 ? '#60d888' : '#f0a050');
      blocks.bar(x + 70, y + 56, 78, 4, entry.energy / game!.kitOf(id).energy, '#9a78f0');
      blocks.bevel(x, y, 156, 86, colours.line);
    });
    blocks.text(`Кредиты: ${state.credits}`, 16, 402, { colour: colours.gold });
    blocks.text(`Звёздный нефрит: ${state.jade}`, 16, 420, { colour: '#90f0c8' });
    blocks.text(`Пропуска: ${game!.itemCount('pass')}`, 16, 438, { colour: '#ff9cc0' });
    blocks.text(`Уровень пути ${game!.trailLevel()}`, 16, 456, { colour: colours.dim });
    entries.forEach(([id, name, open], index) => {
      // Five to a row: index 7 is column 2 of row 1, thus x = 184 + 178 = 362 and y = 12 + 92 =
      // 104. The 25 entries fill five rows, the last ending at 466; a 26th would start at 472 and
      // leave the panel.
      const [x, y] = [184 + (index % 5) * 89, 12 + Math.floor(index / 5) * 92];
      // This id must be the one given to `blocks.hit` below, or the icon would not light up for
      // its own area.
      const isHot = blocks.isHot(id);
      blocks.pen.fillStyle = isHot ? '#5c4cb8' : 'rgba(10,6,28,0.5)';
      blocks.pen.fillRect(x, y, 84, 86);
      blocks.pen.drawImage(menuIcon(id, isHot ? '#ffd070' : '#b8a4f0'), x + 20, y + 12);
      blocks.text(name, x + 42, y + 76, {
        align: 'center',
        size: 10,
        most: 76,
        colour: isHot ? '#ffffff' : colours.text,
      });
      blocks.hit({ x, y, width: 84, height: 86 }, id, { act: () => open(this.ui), isMain: index === 0 });
    });
  }
}

/** Friends of the network of machines, as far as one has agreed to it. */
function openFriends(ui: UI): void {
  // The layer may be absent, which is why each step to it is optional. Without consent, a
  // connection or a friends' list, the screen simply opens empty.
  const layer = window.Orvanet;
  // Taken once, when the screen opens. Rows, detail and deeds search this same array, which is
  // what lets them treat a friend found by a row's id as present.
  const here = layer?.hasConsent() && layer.state === 'online' ? (layer.friends?.list ?? []) : [];
  // Unlike the friends, tables are looked up at each call, so one that is opened or given up
  // meanwhile is noticed.
  const tableOf = (uid: string) => layer?.tables?.find(({ hostUid }) => hostUid === uid);
  ui.show(
    new ListScreen(ui, {
      title: 'Друзья',
      // A status longer than 16 characters would not suit a row's note and gives way to a short
      // phrase; the detail shows it in full.
      rows: () =>
        here.map(({ uid, name, on, status }) => ({
          id: uid,
          name,
          note: on ? (status.length > 16 ? 'на месте' : status) : 'выключен',
          isDim: !on,
        })),
      empty: 'Друзей не видно. Разрешите соединение в «Сетевом окружении», и здесь загорятся окна.',
      detail: ({ id }, { x, y, width }) => {
        const friend = here.find(({ uid }) => uid === id)!;
        ui.blocks.text(friend.name, x, y + 18, { bold: true, serif: true, size: 18, colour: colours.gold });
        ui.blocks.wrap(friend.on ? `${friend.status}.` : 'Свет не горит. Загляните позже.', x, y + 44, width, {
          size: 13,
        });
        const table = tableOf(id);
        if (table) ui.blocks.wrap(`Держит стол ${table.code}, ждёт соседей: ${table.seats}.`, x, y + 84, width);
        ui.blocks.pen.drawImage(
          picture('friends', () => menuIcon('friends', '#b8a4f0', 120)),
          x + 110,
          y + 130,
        );
      },
      deeds: ({ id }) => {
        const isOn = here.find(({ uid }) => uid === id)!.on;
        const table = tableOf(id);
        return [
          { name: 'Навестить', isDisabled: !isOn, act: () => ui.show(new VisitScreen(ui, id)) },
          {
            name: 'Сесть за стол',
            isDisabled: !isOn || !table,
            // The deed is disabled while there is no table, and the assertion here rests on that.
            act: () => openBoard(ui, { code: table!.code, simulation: table!.sim }),
          },
        ];
      },
    }),
  );
}
