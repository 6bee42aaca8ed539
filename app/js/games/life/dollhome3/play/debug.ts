import { make } from '#lib/make.ts';
import { DAY, fmtClock, fmtMoney, HOUR } from '../rules/core.ts';
import { NEED_KEYS } from '../rules/sim.ts';
import { setWeather } from '../rules/weather.ts';
import type { UI } from '../ui.ts';
import { spend } from './buy.ts';

const gift = 10_000;

/** What the studio has forgotten to take out. */
export function debug(ui: UI): void {
  if (ui.mode !== 'live' || ui.dialogs.isOpen) return;
  const { game } = ui;
  const later = (minutes: number) => () => ui.skip.to(game.t + minutes);
  const deeds: readonly (readonly [name: string, what: string, act: () => void])[] = [
    ['Пять часов', 'Соседи успеют поужинать', later(5 * HOUR)],
    ['Сутки', 'Соседи успеют поссориться', later(DAY)],
    ['Неделя', 'Соседи успеют помириться', later(7 * DAY)],
    [
      'Всем хорошо',
      'Сыты, умыты, выспались. Подозрительно',
      () => {
        for (const sim of game.active ? game.members(game.active) : [])
          for (const key of NEED_KEYS) sim.needs[key] = 100;
        ui.hud.refresh(true);
      },
    ],
    [`+${fmtMoney(gift)}`, 'От дальней родни. Очень дальней', () => spend(ui, -gift)],
    ['Гроза', 'Бельё снимут все, кроме вас', () => setWeather(game, 'storm')],
    ['Ясно', 'Как на открытке', () => setWeather(game, 'clear')],
  ];
  const list = make('div', 'dhm3-choices');
  for (const [name, what, act] of deeds) {
    const button = make('button', 'dhm3-choice', make('b', '', name), make('span', '', what));
    button.onclick = () => {
      ui.audio.ui('click');
      act();
    };
    list.append(button);
  }
  ui.dialogs.open({ title: 'Отладка. Убрать перед сдачей!', body: list, wide: true }).el.classList.add('is-debug');
  list.querySelector('button')!.focus();
}

/** The hours that were asked for have passed. */
export function skipped(ui: UI): void {
  const open = ui.dialogs.find('is-debug');
  if (!open) return;
  open.close();
  ui.dialogs.open({ title: 'Отладка', body: `Готово: ${fmtClock(ui.game.t)}.`, buttons: [{ label: 'Спасибо' }] });
}
