// What the menu's panels hold: settings, saves, and the words to a party that has fallen.
import type { Panels } from '#kits/games/panels.ts';
import type { Settings } from '../stored.ts';
import type { UI } from '../ui.ts';
import { button, make } from './parts.ts';

const slotIds = ['quick', 'auto', '1', '2', '3', '4', '5', '6'] as const;
const slotNames: Readonly<Record<string, string>> = { quick: 'Быстрая', auto: 'Сама' };

type Change = (change: (settings: Settings) => void) => void;

export const settingRows = (settings: Settings, set: Change): Parameters<Panels['options']>[1] => [
  {
    label: 'Звуки',
    get: () => settings.sound,
    set: (value: boolean) => set((all) => void (all.sound = value)),
  },
  {
    label: 'Музыка',
    get: () => settings.music,
    set: (value: boolean) => set((all) => void (all.music = value)),
  },
  {
    label: 'Пауза в начале боя',
    get: () => settings.game.autoPause,
    set: (value: boolean) => set((all) => void (all.game = { ...all.game, autoPause: value })),
  },
  {
    label: 'Отряд дерётся сам',
    get: () => settings.game.autoFight,
    set: (value: boolean) => set((all) => void (all.game = { ...all.game, autoFight: value })),
  },
  {
    label: 'Сложность',
    choices: { 0: 'Прогулка', 1: 'Обычная', 2: 'Шторм' },
    get: () => String(settings.game.difficulty),
    set: (value: string) => set((all) => void (all.game = { ...all.game, difficulty: Number(value) })),
  },
];

export function slotMenu(ui: UI, menus: Panels, isSaving: boolean): Parameters<Panels['open']>[0] {
  const saves = ui.saves();
  const row = (slot: string) => {
    const save = saves[slot];
    const time = save?.savedAt
      ? new Date(save.savedAt).toLocaleString('ru', { dateStyle: 'short', timeStyle: 'short' })
      : '';
    const label = `${slotNames[slot] ?? slot}: ${save ? `${save.label ?? slot}${time && `, ${time}`}` : 'пусто'}`;
    const act = () => {
      if (!isSaving) {
        ui.loadSave(slot);
        return;
      }
      const { game } = ui;
      menus.ask(
        'Название',
        save?.label ?? `${game!.area!.def.n} — ${game!.player!.name}`,
        (name) => ui.writeSave(slot, name),
        48,
      );
    };
    return { label, act, isDisabled: isSaving ? slot === 'auto' : !save };
  };
  return {
    title: isSaving ? 'Сохранить игру' : 'Загрузить игру',
    className: 'orb-slots',
    actions: [...slotIds.map(row), { label: 'Назад', act: () => {} }],
  };
}

/** Nobody of the party stands any more. */
export function showFallen(ui: UI): void {
  const load = () => (ui.bookmark.isThere ? ui.bookmark.goOn() : ui.overlay.tell('Сохранений нет'));
  const first = button('Загрузить последнее сохранение', load);
  ui.layer.replaceChildren(
    make(
      'section',
      'orb-panel is-small orb-dead',
      make('h2', '', 'Накрыло с головой'),
      make(
        'p',
        '',
        'Вы лежите, и слышно, как здесь тихо без моря. Дальше эту историю рассказывать некому. На причале в таких случаях возвращаются туда, где ещё стояли на ногах.',
      ),
      make(
        'nav',
        '',
        first,
        button('Главное меню', () => ui.showTitle()),
      ),
    ),
  );
  first.focus({ preventScroll: true });
}
