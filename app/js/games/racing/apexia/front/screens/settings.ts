import { make } from '#lib/make.ts';
import type { Settings } from '../../drive/profile.ts';
import { SKILLS } from '../../festival/rival.ts';
import { STATIONS } from '../../sound/stations.ts';
import type { Menus, Screen } from '../menus.ts';

/** A row: its name, what is kept under which name, and what it may be. */
export type SettingsRow = [label: string, key: string, choices: readonly (readonly [value: unknown, text: string])[]];

const onOff = [
  [true, 'Вкл'],
  [false, 'Выкл'],
] as const;
const levels = Array.from({ length: 11 }, (_, at) => [at / 10, `${at * 10} %`] as const);
const rows: readonly SettingsRow[] = [
  ['Соперники', 'diff', SKILLS.map(({ name }, at) => [at, name])],
  [
    'Повреждения',
    'dmg',
    [
      ['full', 'Полные'],
      ['look', 'Только снаружи'],
      ['off', 'Нет'],
    ],
  ],
  [
    'Линия',
    'line',
    [
      ['full', 'Вся'],
      ['brake', 'Где тормозить'],
      ['off', 'Нет'],
    ],
  ],
  [
    'Машин на улицах',
    'traffic',
    [
      [0, 'Никого'],
      [0.5, 'Мало'],
      [1, 'Обычно'],
      [1.5, 'Много'],
    ],
  ],
  [
    'Руль',
    'steer',
    [
      ['std', 'С помощью'],
      ['raw', 'Как есть'],
    ],
  ],
  ['Автоматическая коробка', 'auto', onOff],
  ['Антиблокировка', 'abs', onOff],
  ['Против пробуксовки', 'tcs', onOff],
  ['Против заноса', 'stm', onOff],
  ['', '', []],
  [
    'Картинка',
    'gfx',
    [
      ['retro', 'Ретро'],
      ['low', 'Простая'],
      ['medium', 'Средняя'],
      ['high', 'Хорошая'],
      ['ultra', 'Лучшая'],
    ],
  ],
  [
    'Строк в картинке',
    'res',
    [
      [0, 'Как экран'],
      [360, '360'],
      [480, '480'],
      [720, '720'],
      [1080, '1080'],
    ],
  ],
  [
    'Видно на',
    'draw',
    [
      [500, '500 м'],
      [700, '700 м'],
      [900, '900 м'],
      [1400, '1400 м'],
    ],
  ],
  [
    'Зелень',
    'flora',
    [
      [0, 'Мало'],
      [1, 'Обычно'],
      [2, 'Много'],
    ],
  ],
  [
    'Угол обзора',
    'fov',
    [
      [-6, 'Уже'],
      [0, 'Обычный'],
      [8, 'Шире'],
      [16, 'Ещё шире'],
    ],
  ],
  ['Точки вместо полутонов', 'dither', onOff],
  ['Зеркало', 'mirror', onOff],
  [
    'Скорость',
    'units',
    [
      ['kmh', 'км/ч'],
      ['mph', 'mph'],
    ],
  ],
  [
    'Осмотр мышью',
    'mlook',
    [
      ['hold', 'Пока держу'],
      ['off', 'Нет'],
    ],
  ],
  [
    'Взгляд возвращается',
    'mret',
    [
      ['fast', 'Сразу'],
      ['slow', 'Не спеша'],
      ['never', 'Сам'],
    ],
  ],
  [
    'Скорость мыши',
    'msens',
    [
      [0.5, 'Медленно'],
      [1, 'Обычно'],
      [2, 'Быстро'],
    ],
  ],
  ['Мышь наоборот', 'minv', onOff],
  ['', '', []],
  ['Громкость', 'vol', levels],
  ['Музыка', 'music', levels],
  ['Мотор', 'engine', levels],
  ['Эффекты', 'sfx', levels],
  ['Улица', 'ambient', levels],
  ['Радио', 'radio', [[0, 'Выкл'], ...STATIONS.map(({ name }, at) => [at + 1, name] as const)]],
];

export function settingsScreen(menus: Menus, fromTitle: boolean): void {
  const { ui } = menus;
  const values = () => ui.settings() as unknown as Record<string, unknown>;
  const set = (key: string, value: unknown) => {
    Object.assign(ui.settings(), { [key]: value } as Partial<Settings>);
    ui.applySettings();
  };
  const row = ([label, key, choices]: SettingsRow): HTMLElement => {
    if (!key) return label ? make('h3', '', label) : make('hr');
    const shown = make('b');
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
