// What the menu's panels hold: settings, saves, and the words to a party that has fallen.
import type { Panels } from '#kits/games/panels.ts';
import type { Slot } from '#kits/games/saves.ts';
import { isSpared, namedSlots } from '#kits/games/spared.ts';
import { type Settings, shelf } from '../stored.ts';
import type { UI } from '../ui.ts';
import { button, make } from './parts.ts';

/**
 * Slots count from 0, while the menu shows them from 1.
 */
const numbered: readonly Slot[] = Array.from({ length: shelf.slots }, (_, at) => at);
/**
 * A named slot other than 'quick' and 'auto' falls through to the last name.
 */
const slotName = (slot: Slot): string =>
  typeof slot === 'number' ? String(slot + 1) : ({ quick: 'Быстрая', auto: 'Сама' }[slot] ?? 'Отложенная');

/**
 * The caller is given a function that alters the settings, and decides itself when to run it.
 */
type Change = (change: (settings: Settings) => void) => void;

/**
 * Getters read the settings object passed in, while setters hand their change to the caller. The
 * nested game settings are replaced by a copy with one field changed, so the old object is left as
 * it was.
 */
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
    // The choices are keyed by strings, so the number is turned into text here and back into a
    // number when set.
    get: () => String(settings.game.difficulty),
    set: (value: string) => set((all) => void (all.game = { ...all.game, difficulty: Number(value) })),
  },
];

/**
 * One list serves both saving and loading. Saving offers only the numbered slots; loading puts the
 * named and the spared ones before them.
 */
export function slotMenu(ui: UI, menus: Panels, isSaving: boolean): Parameters<Panels['open']>[0] {
  const { list } = shelf;
  const row = (slot: Slot) => {
    const save = list.find((one) => one.slot === slot);
    const time = save?.time ? new Date(save.time).toLocaleString('ru', { dateStyle: 'short', timeStyle: 'short' }) : '';
    // Damage is checked first, so a save that cannot be read does not show its name or time.
    const told = save?.isDamaged ? 'не читается' : save ? [save.name, time].filter(Boolean).join(', ') : 'пусто';
    const act = () => {
      if (!isSaving) {
        void ui.bookmark.goOn(slot);
        return;
      }
      // The old name is offered first. An empty one counts as missing, and the place's name is
      // offered instead.
      menus.ask('Название', save?.name || ui.placeName, (name) => ui.writeSave(slot, name), 48);
    };
    // When saving, every slot is open, even a damaged one, which can thus be written over. When
    // loading, empty and damaged slots are off.
    return { label: `${slotName(slot)}: ${told}`, act, isDisabled: !isSaving && (!save || save.isDamaged === true) };
  };
  // Spared slots are listed only if a save exists in them. The other named slots appear even when
  // empty, and the filter below keeps a slot from being listed twice.
  const spared = list.map(({ slot }) => slot).filter(isSpared);
  const own = namedSlots.filter((slot) => !isSpared(slot));
  return {
    title: isSaving ? 'Сохранить игру' : 'Загрузить игру',
    className: 'orb-slots',
    actions: [...(isSaving ? [] : [...own, ...spared]), ...numbered].map(row).concat({
      label: 'Назад',
      act: () => {},
      isDisabled: false,
    }),
  };
}

/** Nobody of the party stands any more. */
export function showFallen(ui: UI): void {
  // With nothing to go back to, the player gets a message and the panel stays.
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
