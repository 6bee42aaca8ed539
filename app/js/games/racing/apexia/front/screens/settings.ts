/*
 * Builds the settings page from a table of rows, each tying one stored key to the values it may
 * take. A row looks its value up in the live settings whenever it needs it, and a step writes the
 * neighbouring choice back, applies the settings and redraws the text. There is no draft to
 * confirm: a change counts at once, and leaving the page does not undo it. Rows supplied for touch
 * are built in the same way as the table's own.
 */
import { make } from '#lib/make.ts';
import type { Settings } from '../../drive/profile.ts';
import { SKILLS } from '../../festival/rival.ts';
import { STATIONS } from '../../sound/stations.ts';
import type { Menus, Screen } from '../menus.ts';

/** A row: its name, what is kept under which name, and what it may be. */
export interface SettingsRow {
  label: string;
  /**
   * An empty key marks a row that holds no setting and becomes a heading or a dividing line, so
   * its choices are not read.
   */
  key: string;
  choices: readonly (readonly [value: unknown, text: string])[];
}

const onOff = [
  [true, 'Вкл'],
  [false, 'Выкл'],
] as const;
/**
 * Eleven steps from 0 to 1: at 3 gives the value 0.3 and the text "30 %". Dividing by ten yields
 * the same number as the literal 0.3, where adding 0.1 three times would not, so exact matching
 * works.
 */
const levels = Array.from({ length: 11 }, (_, at) => [at / 10, `${at * 10} %`] as const);
/**
 * For 'diff' the value kept is the position in SKILLS, and for 'radio' it is the position in
 * STATIONS plus one, because 0 means off. Reordering either list therefore changes what an already
 * stored number selects.
 */
const rows: readonly SettingsRow[] = [
  { label: 'Соперники', key: 'diff', choices: SKILLS.map(({ name }, at) => [at, name]) },
  {
    label: 'Повреждения',
    key: 'dmg',
    choices: [
      ['full', 'Полные'],
      ['look', 'Только снаружи'],
      ['off', 'Нет'],
    ],
  },
  {
    label: 'Линия',
    key: 'line',
    choices: [
      ['full', 'Вся'],
      ['brake', 'Где тормозить'],
      ['off', 'Нет'],
    ],
  },
  {
    label: 'Машин на улицах',
    key: 'traffic',
    choices: [
      [0, 'Никого'],
      [0.5, 'Мало'],
      [1, 'Обычно'],
      [1.5, 'Много'],
    ],
  },
  {
    label: 'Руль',
    key: 'steer',
    choices: [
      ['std', 'С помощью'],
      ['raw', 'Как есть'],
    ],
  },
  { label: 'Автоматическая коробка', key: 'auto', choices: onOff },
  { label: 'Антиблокировка', key: 'abs', choices: onOff },
  { label: 'Против пробуксовки', key: 'tcs', choices: onOff },
  { label: 'Против заноса', key: 'stm', choices: onOff },
  { label: '', key: '', choices: [] },
  {
    label: 'Картинка',
    key: 'gfx',
    choices: [
      ['retro', 'Ретро'],
      ['low', 'Простая'],
      ['medium', 'Средняя'],
      ['high', 'Хорошая'],
      ['ultra', 'Лучшая'],
    ],
  },
  {
    label: 'Строк в картинке',
    key: 'res',
    choices: [
      [0, 'Как экран'],
      [360, '360'],
      [480, '480'],
      [720, '720'],
      [1080, '1080'],
    ],
  },
  {
    label: 'Видно на',
    key: 'draw',
    choices: [
      [500, '500 м'],
      [700, '700 м'],
      [900, '900 м'],
      [1400, '1400 м'],
    ],
  },
  {
    label: 'Зелень',
    key: 'flora',
    choices: [
      [0, 'Мало'],
      [1, 'Обычно'],
      [2, 'Много'],
    ],
  },
  {
    label: 'Угол обзора',
    key: 'fov',
    choices: [
      [-6, 'Уже'],
      [0, 'Обычный'],
      [8, 'Шире'],
      [16, 'Ещё шире'],
    ],
  },
  { label: 'Точки вместо полутонов', key: 'dither', choices: onOff },
  { label: 'Зеркало', key: 'mirror', choices: onOff },
  {
    label: 'Скорость',
    key: 'units',
    choices: [
      ['kmh', 'км/ч'],
      ['mph', 'mph'],
    ],
  },
  {
    label: 'Осмотр мышью',
    key: 'mlook',
    choices: [
      ['hold', 'Пока держу'],
      ['off', 'Нет'],
    ],
  },
  {
    label: 'Взгляд возвращается',
    key: 'mret',
    choices: [
      ['fast', 'Сразу'],
      ['slow', 'Не спеша'],
      ['never', 'Сам'],
    ],
  },
  {
    label: 'Скорость мыши',
    key: 'msens',
    choices: [
      [0.5, 'Медленно'],
      [1, 'Обычно'],
      [2, 'Быстро'],
    ],
  },
  { label: 'Мышь наоборот', key: 'minv', choices: onOff },
  { label: '', key: '', choices: [] },
  { label: 'Громкость', key: 'vol', choices: levels },
  { label: 'Музыка', key: 'music', choices: levels },
  { label: 'Мотор', key: 'engine', choices: levels },
  { label: 'Эффекты', key: 'sfx', choices: levels },
  { label: 'Улица', key: 'ambient', choices: levels },
  { label: 'Радио', key: 'radio', choices: [[0, 'Выкл'], ...STATIONS.map(({ name }, at) => [at + 1, name] as const)] },
];

export function settingsScreen(menus: Menus, fromTitle: boolean): void {
  const { ui } = menus;
  const values = () => ui.settings() as unknown as Record<string, unknown>;
  // The value is written into the live settings object first, so applySettings already finds it
  // there.
  const set = (key: string, value: unknown) => {
    Object.assign(ui.settings(), { [key]: value } as Partial<Settings>);
    ui.applySettings();
  };
  const row = ({ label, key, choices }: SettingsRow): HTMLElement => {
    if (!key) return label ? make('h3', '', label) : make('hr');
    const shown = make('b');
    // Finds which choice to show. An exact match wins; a number that is not on the list falls to
    // the nearest choice, and anything else to the first. A 'draw' of 800 is 100 away from both
    // 700 and 900, and the strict comparison keeps the earlier one, 700.
    const at = () => {
      const value = values()[key];
      const exact = choices.findIndex(([own]) => own === value);
      if (exact >= 0 || typeof value !== 'number') return Math.max(0, exact);
      return choices.reduce(
        (best, [own], index) =>
          Math.abs(Number(own) - value) < Math.abs(Number(choices[best]![0]) - value) ? index : best,
        0,
      );
    };
    const show = () => (shown.textContent = choices[at()]?.[1] ?? '');
    // Goes one choice on or back and wraps at the ends. The length is added because % keeps the
    // sign in JavaScript: from the first of five choices, back gives (0 - 1 + 5) % 5 = 4, the
    // last.
    const step = (way: 1 | -1) => {
      set(key, choices[(at() + way + choices.length) % choices.length]![0]);
      ui.audio.play('blip');
      show();
    };
    show();
    const button = make('button', 'apxa-set', make('span', '', label), ...menus.arrows(shown));
    button.type = 'button';
    return menus.nav(button, () => step(1), step);
  };
  // Without touch controls there is nothing to add, and the page ends with the table's own rows.
  const more = ui.touch?.settingsRows() ?? [];
  const scr: Screen = {
    el: menus.page(
      'Настройки',
      'apxa-settings',
      make('div', 'apxa-list', ...[...rows, ...more].map(row)),
      menus.hints(['↑↓', 'Пункт'], ['←→', 'Изменить'], ['Esc', 'Назад']),
      menus.button('Назад', () => menus.pop()),
    ),
  };
  if (fromTitle) scr.el.classList.add('apxa-from-title');
  menus.push(scr);
}
