/*
 * Opens a dialog of shortcuts for a running town: jumping ahead in time, filling needs, giving
 * money and changing the weather. Each entry of the table becomes a button that carries out its
 * act. The time jumps only ask ui.skip for a later moment; skipped swaps the dialog, if it is
 * still open, for a short message with the new time.
 */
import { make } from '#lib/make.ts';
import { DAY, fmtClock, fmtMoney, HOUR } from '../rules/core.ts';
import { NEED_KEYS } from '../rules/sim.ts';
import { setWeather } from '../rules/weather.ts';
import type { UI } from '../ui.ts';
import { spend } from './buy.ts';

/**
 * Goes to spend as a negative sum.
 */
const gift = 10_000;

/** What the studio has forgotten to take out. */
export function debug(ui: UI): void {
  if (ui.mode !== 'live' || ui.dialogs.isOpen) return;
  const { game } = ui;
  // The handler reads game.t on the click, so the jump counts from that moment and not from the
  // opening of the dialog.
  const later = (minutes: number) => () => ui.skip.to(game.t + minutes);
  const deeds: readonly { name: string; what: string; act: () => void }[] = [
    { name: 'Пять часов', what: 'Соседи успеют поужинать', act: later(5 * HOUR) },
    { name: 'Сутки', what: 'Соседи успеют поссориться', act: later(DAY) },
    { name: 'Неделя', what: 'Соседи успеют помириться', act: later(7 * DAY) },
    {
      name: 'Всем хорошо',
      what: 'Сыты, умыты, выспались. Подозрительно',
      act: () => {
        for (const sim of game.active ? game.members(game.active) : [])
          for (const key of NEED_KEYS) sim.needs[key] = 100;
        ui.hud.refresh(true);
      },
    },
    { name: `+${fmtMoney(gift)}`, what: 'От дальней родни. Очень дальней', act: () => spend(ui, -gift) },
    { name: 'Гроза', what: 'Бельё снимут все, кроме вас', act: () => setWeather(game, 'storm') },
    { name: 'Ясно', what: 'Как на открытке', act: () => setWeather(game, 'clear') },
  ];
  const list = make('div', 'dhm3-choices');
  for (const { name, what, act } of deeds) {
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
  // Found by the class that debug adds after opening; the message opened below does not carry it.
  const open = ui.dialogs.find('is-debug');
  if (!open) return;
  open.close();
  ui.dialogs.open({ title: 'Отладка', body: `Готово: ${fmtClock(ui.game.t)}.`, buttons: [{ label: 'Спасибо' }] });
}
