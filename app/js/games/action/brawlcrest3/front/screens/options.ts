/*
 * Changes the settings and the two key tables. The rows are closures over the live save, so a
 * change is written into it and persisted at once, with no step to confirm or cancel. The key
 * screen has a second way in for input: choosing a row only sets waiting, and the next call of
 * rawKey does the assignment.
 */
import { DEFAULT_KEYS, KEY_NAMES, type KeyName } from '../../rules/save.ts';
import { keyText } from '../key-text.ts';
import { type Choice, MenuList } from '../menu-list.ts';
import type { UI } from '../ui.ts';

import { type Back, ListScreen } from './list-screen.ts';

const levels = ['ученик', 'любитель', 'боец', 'мастер', 'всё видел'];

export class OptionsScreen extends ListScreen {
  protected readonly title = 'НАСТРОЙКИ';
  protected list: MenuList;
  constructor(ui: UI, { onBack }: Back) {
    super(ui, onBack);
    const { opts } = ui.save;
    const keep = () => {
      ui.setVolumes();
      ui.persist();
    };
    const number = (
      label: string,
      name: 'sfx' | 'music' | 'voice' | 'rounds' | 'level',
      least: number,
      most: number,
      text = (value: number) => String(value),
    ): Choice => ({
      label,
      value: () => text(opts[name]),
      change: (way) => {
        // Stops at the ends and does not wrap: sfx at 10 with way 1 gives min(10, 11) = 10.
        opts[name] = Math.max(least, Math.min(most, opts[name] + way));
        keep();
      },
    });
    const flag = (label: string, name: 'announcer' | 'hints'): Choice => ({
      label,
      value: () => (opts[name] ? 'да' : 'нет'),
      change: () => {
        opts[name] = !opts[name];
        keep();
      },
    });
    const times = [30, 45, 60, 90, 0];
    this.list = new MenuList(
      ui,
      [
        number('Звук', 'sfx', 0, 10),
        number('Музыка', 'music', 0, 10),
        number('Голоса', 'voice', 0, 10),
        flag('Ведущий', 'announcer'),
        number('Соперники', 'level', 1, 5, (value) => levels[value - 1]!),
        number('Раундов до победы', 'rounds', 1, 5),
        {
          label: 'Время раунда',
          value: () => (opts.time ? `${opts.time} с` : 'без часов'),
          change: (way) => {
            // Goes round, with 0 meaning no clock. From 30 with way -1: (0 - 1 + 5) % 5 = 4, the
            // entry 0. Adding the length keeps the index from going negative.
            opts.time = times[(times.indexOf(opts.time) + way + times.length) % times.length]!;
            keep();
          },
        },
        flag('Названия приёмов', 'hints'),
        {
          label: 'Клавиши игрока 1',
          // The first onBack is passed along, so the reopened settings still lead back to where
          // they were opened from.
          act: () => ui.go('keys', { player: 'p1', onBack: () => ui.go('options', { onBack }) }),
        },
        {
          label: 'Клавиши игрока 2',
          act: () => ui.go('keys', { player: 'p2', onBack: () => ui.go('options', { onBack }) }),
        },
        { label: 'Назад', act: onBack },
      ],
      { row: 38 },
    );
  }
}

const keyNames: Readonly<Record<KeyName, string>> = {
  up: 'Вверх',
  down: 'Вниз',
  left: 'Влево',
  right: 'Вправо',
  b1: '1: левая рука',
  b2: '2: правая рука',
  b3: '3: левая нога',
  b4: '4: правая нога',
  start: 'Пауза',
};

export class KeysScreen extends ListScreen {
  protected readonly title: string;
  protected list: MenuList;
  private waiting: KeyName | undefined;
  private readonly player: 'p1' | 'p2';
  constructor(ui: UI, { player, onBack }: Back & { player: 'p1' | 'p2' }) {
    super(ui, onBack);
    this.player = player;
    this.title = player === 'p1' ? 'КЛАВИШИ ИГРОКА 1' : 'КЛАВИШИ ИГРОКА 2';
    const keys = ui.save.keys[player];
    this.list = new MenuList(
      ui,
      [
        ...KEY_NAMES.map(
          (name): Choice => ({
            label: keyNames[name],
            value: () => (this.waiting === name ? 'нажмите клавишу…' : keyText(keys[name])),
            act: () => {
              this.waiting = name;
            },
          }),
        ),
        {
          label: 'Как было',
          act: () => {
            // Copies into the existing table, because the rows above hold a reference to that
            // object.
            Object.assign(keys, DEFAULT_KEYS[player]);
            ui.persist();
          },
        },
        { label: 'Назад', act: onBack },
      ],
      { row: 38 },
    );
  }
  /** The next key is the new one; whoever had it before takes the old one. */
  rawKey(code: string): boolean {
    const { waiting, ui } = this;
    if (!waiting) return false;
    // Cleared before the checks below, so a refused key ends the wait too.
    this.waiting = undefined;
    if (code === 'F1' || code.startsWith('Pad') || code.startsWith('SecondPad')) return true;
    const { keys } = ui.save;
    const old = keys[this.player][waiting];
    // Must run before the new key is written, or the loop would find that entry and put the old
    // key back. If up has KeyW and is given KeyS, which down has, down receives KeyW. Both tables
    // are searched, so no key is taken from the other player without a replacement.
    for (const table of [keys.p1, keys.p2]) for (const name of KEY_NAMES) if (table[name] === code) table[name] = old;
    keys[this.player][waiting] = code;
    ui.persist();
    ui.audio.play('ok');
    return true;
  }
}
