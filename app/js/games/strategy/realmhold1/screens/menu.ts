import type { GameScreen, GameUI } from '../game-ui.ts';
import type { FactionId } from '../rules/types.ts';
import { DIFFICULTIES } from '../tables/constants.ts';
import { FACTION_ORDER, FACTIONS } from '../tables/factions.ts';
import { CAMPAIGN, MAPS, mapPlan } from '../tables/maps.ts';
import { drawCreature } from '../view/creatures.ts';
import { fillRect } from '../view/sprites.ts';
import { paintTown } from '../view/town-picture.ts';
import { button, ink, panel, write } from './desk.ts';

export interface MenuState {
  page: 'title' | 'campaign' | 'maps' | 'story' | 'help';
  mapId: string;
  difficulty: string;
  faction: FactionId;
}

let backdrop: HTMLCanvasElement | undefined;

function drawBackdrop(ui: GameUI): void {
  const pen = ui.ctx!;
  const buildings = Object.fromEntries(['castle', 'dwell_5'].map((id) => [id, true]));
  backdrop ??= paintTown({
    id: '',
    name: '',
    x: 0,
    y: 0,
    owner: null,
    faction: 'knight',
    garrison: [],
    buildings,
    guildSpells: {},
    available: {},
    hasBuilt: false,
    coastal: true,
  });
  pen.imageSmoothingEnabled = false;
  pen.drawImage(backdrop, 200, 0, 333, 250, 0, 0, 640, 480);
  fillRect(pen, 0, 0, 640, 480, 'rgba(24,16,8,0.28)');
}

/** Letters of gold with a dark edge. */
function title(ui: GameUI): void {
  const pen = ui.ctx!;
  pen.textAlign = 'center';
  pen.lineJoin = 'round';
  for (const [text, size, y] of [
    ['REALMHOLD', 62, 92],
    ['CLASSIC 98', 24, 124],
  ] as const) {
    pen.font = `bold ${size}px Georgia, "Times New Roman", serif`;
    pen.strokeStyle = '#2c180c';
    pen.lineWidth = size / 6;
    pen.strokeText(text, 320, y);
    const gold = pen.createLinearGradient(0, y - size * 0.75, 0, y);
    gold.addColorStop(0, '#fff4b8');
    gold.addColorStop(0.5, '#f0b830');
    gold.addColorStop(1, '#a86418');
    pen.fillStyle = gold;
    pen.fillText(text, 320, y);
  }
  pen.textAlign = 'left';
}

const begin = (ui: GameUI, mapId: string) =>
  ui.beginWar({ mapId, difficulty: ui.menu.difficulty, faction: ui.menu.faction });

const go = (ui: GameUI, page: MenuState['page']) => () => void (ui.menu.page = page);

function difficultyRow(ui: GameUI, x: number, y: number): void {
  Object.entries(DIFFICULTIES).forEach(([key, { name, about }], index) => {
    button(ui, x + index * 116, y, 112, 24, name, () => void (ui.menu.difficulty = key), {
      isActive: ui.menu.difficulty === key,
      tip: about,
    });
  });
}

/** How one wages war here: a page of the menu, and F1 in play. */
export const rules = [
  'Щёлкните по карте — герой покажет дорогу. Щёлкните ещё раз — пойдёт.',
  'Жёлтые точки — сегодня, красные — завтра и позже.',
  'Каждый день город строит одно здание. Рудники дают доход, если над ними ваш флаг.',
  'Раз в неделю в города приходят новобранцы. Наймите их, пока не нанял сосед.',
  'Кто стоит рядом с добычей, тот её сторожит. Внизу сказано, справитесь ли вы.',
  'В бою щёлкайте по врагу. Стрелки рядом с врагом стрелять не могут.',
  'Мост крепости опускают защитники, когда выходят. Или ваша катапульта, когда попадёт.',
  'E — конец дня, пробел — в путь или следующий герой, F5 — сохранить, F9 — загрузить.',
];

const pages: Readonly<Record<MenuState['page'], (ui: GameUI) => void>> = {
  title(ui) {
    title(ui);
    const bob = Math.round(Math.sin(ui.tick / 30) * 2);
    drawCreature(ui.ctx!, 'lion', 120, 440 + bob, 3.4);
    drawCreature(ui.ctx!, 'goose', 530, 440 - bob, 2.6, true);
    const loud = (what: 'effects' | 'music') => (!ui.audio.isQuiet && ui.audio.levels[what]) || 'нет';
    const entries: readonly (readonly [string, () => void, boolean?])[] = [
      ['Продолжить', () => ui.goOn(), !ui.canGoOn],
      ...(ui.wars.list.length > 1 ? ([['Другие войны', () => ui.load()]] as const) : []),
      ['Кампания «Дядино наследство»', go(ui, 'campaign')],
      ['Одна карта', go(ui, 'maps')],
      ['Как здесь воюют', go(ui, 'help')],
      [`Звук: ${loud('effects')}`, () => ui.audio.raise('effects')],
      [`Музыка: ${loud('music')}`, () => ui.audio.raise('music')],
      ...(ui.stage.host.onExit ? ([['Выход', () => ui.stage.host.onExit!()]] as const) : []),
    ];
    entries.forEach(
      ([label, act, isDisabled], index) =>
        void button(ui, 210, 162 + index * 38, 220, 32, label, act, { isDisabled: isDisabled ?? false }),
    );
  },

  campaign(ui) {
    panel(ui, 40, 30, 560, 420, '#4a3624');
    write(ui, 'Дядино наследство', 320, 60, ink.gold, { bold: true, serif: true, size: 18, align: 'center' });
    CAMPAIGN.forEach(({ id, name }, index) => {
      const isOpen = index < ui.chronicle.opened;
      const score = ui.chronicle.scores[id];
      const label = `${index + 1}. ${isOpen ? name : '…'}${score ? ` — ${score}` : ''}`;
      button(
        ui,
        70 + (index % 2) * 256,
        84 + Math.floor(index / 2) * 40,
        244,
        32,
        label,
        () => void (ui.menu.mapId = id),
        { isActive: ui.menu.mapId === id, isDisabled: !isOpen, tip: isOpen ? '' : 'Откроется после предыдущей.' },
      );
    });
    const plan = CAMPAIGN.find(({ id }) => id === ui.menu.mapId) ?? CAMPAIGN[0]!;
    if (ui.menu.mapId !== plan.id) ui.menu.mapId = plan.id;
    ui.blocks!.wrap(plan.about, 320, 274, 480, { align: 'center', colour: ink.text, shadow: false });
    write(
      ui,
      `Земля ${plan.size[0]} × ${plan.size[1]}, лордов: ${plan.lords.length}, обычный срок: ${plan.par} дней`,
      320,
      312,
      ink.dim,
      { align: 'center' },
    );
    difficultyRow(ui, 90, 334);
    write(ui, DIFFICULTIES[ui.menu.difficulty]!.about, 320, 378, ink.dim, { align: 'center', most: 520 });
    button(ui, 180, 400, 150, 32, 'В поход', go(ui, 'story'), { isActive: true });
    button(ui, 340, 400, 110, 32, 'Назад', go(ui, 'title'));
  },

  story(ui) {
    const plan = mapPlan(ui.menu.mapId)!;
    panel(ui, 80, 70, 480, 330, '#4a3624');
    write(ui, plan.name, 320, 106, ink.gold, { bold: true, serif: true, size: 20, align: 'center' });
    ui.blocks!.wrap(plan.story?.[0] ?? plan.about, 320, 150, 464, {
      align: 'center',
      colour: ink.text,
      shadow: false,
      size: 13,
    });
    write(ui, plan.aim?.text ?? 'Цель: остаться единственным лордом на карте.', 320, 320, ink.gold, {
      bold: true,
      align: 'center',
      most: 440,
    });
    button(ui, 180, 350, 170, 32, 'Начать', () => begin(ui, plan.id), { isActive: true });
    button(ui, 360, 350, 110, 32, 'Назад', go(ui, plan.story ? 'campaign' : 'maps'));
  },

  maps(ui) {
    panel(ui, 30, 20, 580, 440, '#4a3624');
    write(ui, 'Одна карта', 320, 48, ink.gold, { bold: true, serif: true, size: 18, align: 'center' });
    MAPS.forEach(({ id, name, story }, index) => {
      const isOpen = !story || CAMPAIGN.findIndex((plan) => plan.id === id) < ui.chronicle.opened;
      const [x, y] = [50 + (index % 3) * 182, 64 + Math.floor(index / 3) * 36];
      button(ui, x, y, 176, 30, isOpen ? name : '…', () => void (ui.menu.mapId = id), {
        isActive: ui.menu.mapId === id,
        isDisabled: !isOpen,
        tip: isOpen ? '' : 'Сначала дойдите до неё в кампании.',
      });
    });
    const plan = mapPlan(ui.menu.mapId)!;
    write(ui, plan.about, 320, 228, ink.text, { align: 'center', most: 550 });
    write(ui, `Земля ${plan.size[0]} × ${plan.size[1]}, лордов: ${plan.lords.length}`, 320, 246, ink.dim, {
      align: 'center',
    });
    const isFree = plan.lords[0]!.faction === null;
    FACTION_ORDER.forEach((id, index) => {
      const { name } = FACTIONS[id]!;
      button(
        ui,
        50 + (index % 3) * 182,
        258 + Math.floor(index / 3) * 30,
        176,
        26,
        name,
        () => void (ui.menu.faction = id),
        { isActive: isFree && ui.menu.faction === id, isDisabled: !isFree },
      );
    });
    const people = FACTIONS[isFree ? ui.menu.faction : plan.lords[0]!.faction!]!;
    ui.blocks!.wrap(people.about, 320, 334, 540, { align: 'center', colour: ink.text, shadow: false });
    difficultyRow(ui, 90, 376);
    button(ui, 180, 416, 150, 32, 'Начать', () => begin(ui, plan.id), { isActive: true });
    button(ui, 340, 416, 110, 32, 'Назад', go(ui, 'title'));
  },

  help(ui) {
    panel(ui, 40, 30, 560, 420, '#4a3624');
    write(ui, 'Война за десять минут', 320, 62, ink.gold, { bold: true, serif: true, size: 18, align: 'center' });
    rules.forEach(
      (line, index) => void ui.blocks!.wrap(line, 64, 96 + index * 38, 510, { colour: ink.text, shadow: false }),
    );
    button(ui, 265, 404, 110, 32, 'Понятно', go(ui, 'title'), { isActive: true });
  },
};

export const menu: GameScreen = {
  draw(ui) {
    drawBackdrop(ui);
    pages[ui.menu.page](ui);
  },

  key(ui, code) {
    const { page } = ui.menu;
    if (code === 'F1') ui.menu.page = 'help';
    else if (code === 'Escape' && page !== 'title') ui.menu.page = 'title';
    else if (code === 'Escape' && ui.world && !ui.world.gameOver) ui.goOn();
    else if (code === 'Enter' && page === 'title') ui.canGoOn ? ui.goOn() : (ui.menu.page = 'campaign');
    else if (code === 'Enter' && page === 'campaign') ui.menu.page = 'story';
    else if (code === 'Enter' && page === 'story') begin(ui, ui.menu.mapId);
    else return false;
    return true;
  },
};
