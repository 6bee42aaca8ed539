import { ACHIEVEMENTS, CREDITS } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { button, make } from './parts.ts';
import { painted } from './scenes.ts';

export function paintTitle(ui: UI): void {
  const { isThere } = ui.bookmark;
  const { onExit } = ui.stage.host;
  const entries = [
    ...(isThere ? [button('Продолжить', () => ui.bookmark.goOn())] : []),
    button('Новая история', () => ui.showCreate()),
    ...(isThere ? [button('Загрузить', () => ui.openSlots(false))] : []),
    button('Настройки', () => ui.openSettings()),
    button('Профиль', () => showProfile(ui)),
    button('Создатели', () => showCredits(ui)),
    ...(onExit ? [button('Выход', () => onExit())] : []),
  ];
  ui.layer.replaceChildren(
    make(
      'div',
      'ember-title',
      painted(960, 600, 'camp'),
      make(
        'header',
        '',
        make('h1', '', 'EMBERLORE'),
        make('h2', '', 'Origins 98'),
        make('p', '', 'Шесть начал, одна ложка и собака'),
      ),
      make('nav', '', ...entries),
    ),
  );
  entries[0]!.focus({ preventScroll: true });
}

function showProfile(ui: UI): void {
  const { ach } = ui.profile();
  const panel = make('div', 'ember-wide');
  const rows = Object.entries(ACHIEVEMENTS).map(([id, { name, desc }]) =>
    make('p', ach[id] ? 'is-earned' : '', make('b', '', name), ` ${desc}`),
  );
  const back = button('Назад', () => stepBack(ui));
  panel.append(make('section', '', make('h2', '', 'Профиль игрока'), make('div', 'ember-list', ...rows), back));
  ui.layer.append(panel);
  back.focus({ preventScroll: true });
}

export function showCredits(ui: UI): void {
  // Whoever presses the key once more has read them.
  if (ui.layer.querySelector('.ember-credits')) {
    stepBack(ui);
    return;
  }
  const overlay = make('div', 'ember-credits');
  const lines = CREDITS.flatMap(([head, text]) => [make('h3', '', head), make('p', '', text)]);
  overlay.append(
    make(
      'section',
      '',
      make('h1', '', 'Emberlore: Origins 98'),
      make('p', '', 'История о компании, которая шла мимо'),
      ...lines,
      make('small', '', 'Щелчок — закрыть'),
    ),
  );
  overlay.addEventListener('click', () => stepBack(ui));
  ui.layer.append(overlay);
}

/** From a page of the menu back to it. */
export function stepBack(ui: UI): void {
  const over = ui.layer.querySelector('.ember-wide, .ember-credits');
  if (over) {
    over.remove();
    ui.layer.querySelector<HTMLElement>('button')?.focus({ preventScroll: true });
  } else if (ui.screen === 'create') ui.showTitle();
}
